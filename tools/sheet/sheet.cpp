// Draws the whole picture book side by side, to judge whether it is of one style.
//
//     sheet OUT.png               people, faces, postures, gestures, clothes and all other pictures
//     sheet OUT.png --size 2 ...  at twice the size; further words say what to draw instead: a kind
//                                 ("faces"), or a picture
//     sheet OUT.png --film ...    a film strip: every second tick, two seconds of each picture, from one to the next

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <iterator>
#include <memory>
#include <sstream>

#include <SDL_image.h>
#include <SDL_ttf.h>

#include "pictures/PictureBook.h"
#include "pictures/Troupe.h"
#include "platform/Drawing.h"

namespace fs = std::filesystem;

namespace {

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;
using Font = std::unique_ptr<TTF_Font, decltype(&TTF_CloseFont)>;

std::string read(const fs::path& path) {
    std::ifstream in(path, std::ios::binary);
    return {std::istreambuf_iterator<char>(in), {}};
}

void addFolder(PictureBook& book, const fs::path& folder) {
    for (const fs::directory_entry& file : fs::directory_iterator(folder)) {
        if (file.path().extension() != ".svg" && file.path().extension() != ".yaml") continue;
        const std::string text = read(file);
        book.add(file.path(), text);
        if (file.path().filename() != "things.yaml") continue;
        std::istringstream in(text);
        for (std::string word; in >> word;)
            if (const fs::path drawing = fs::path(DRAWINGS) / (word + ".svg"); fs::exists(drawing))
                book.add(drawing, read(drawing));
    }
}

struct Item {
    std::string label;
    std::shared_ptr<const Shapes> shapes;
    Box box;
};

class Sheet {
public:
    explicit Sheet(double size)
        : size_(size), font_(TTF_OpenFont(FONT, 13), TTF_CloseFont),
          page_(SDL_CreateRGBSurfaceWithFormat(0, 1800, 30000, 32, SDL_PIXELFORMAT_ARGB8888), SDL_FreeSurface) {
        if (!font_ || !page_) throw std::runtime_error(SDL_GetError());
        SDL_FillRect(page_.get(), nullptr, SDL_MapRGB(page_->format, 0xE8, 0xF3, 0xF8));
    }

    // The next row, with pictures at most so high.
    void show(const std::vector<Item>& items, double highest) {
        for (std::size_t first = 0; first < items.size();) {
            int x = gap;
            int rowHeight = 0;
            std::vector<std::pair<SDL_Rect, Surface>> row;
            for (; first < items.size(); ++first) {
                Surface picture = draw(items[first], highest);
                Surface label(TTF_RenderUTF8_Blended(font_.get(), items[first].label.c_str(), {90, 74, 66, 255}),
                              SDL_FreeSurface);
                const int width = std::max(picture->w, label ? label->w : 0);
                if (x + width + gap > page_->w && !row.empty()) break;
                rowHeight = std::max(rowHeight, picture->h);
                row.emplace_back(SDL_Rect{x + (width - picture->w) / 2, 0, picture->w, picture->h}, std::move(picture));
                if (label)
                    row.emplace_back(SDL_Rect{x + (width - label->w) / 2, -1, label->w, label->h}, std::move(label));
                x += width + gap;
            }
            for (auto& [place, surface] : row) {
                place.y = place.y < 0 ? y_ + rowHeight + 2 : y_ + rowHeight - place.h;
                SDL_BlitSurface(surface.get(), nullptr, page_.get(), &place);
            }
            y_ += rowHeight + 30;
        }
    }

    void save(const std::string& file) {
        Surface cut(SDL_CreateRGBSurfaceWithFormatFrom(page_->pixels, page_->w, std::min(y_, page_->h), 32,
                                                       page_->pitch, SDL_PIXELFORMAT_ARGB8888),
                    SDL_FreeSurface);
        if (IMG_SavePNG(cut.get(), file.c_str()) != 0) throw std::runtime_error(SDL_GetError());
    }

private:
    static constexpr int gap = 14;

    Surface draw(const Item& item, double highest) {
        const double scale = std::min(size_, highest * size_ / item.box.height);
        return Surface(::draw(*item.shapes, item.box, Matrix::placed({}, scale, scale)).surface.release(),
                       SDL_FreeSurface);
    }

    double size_;
    Font font_;
    Surface page_;
    int y_ = gap;
};

std::shared_ptr<const Picture> find(const PictureBook& book, const std::string& words) {
    std::string why;
    if (auto picture = book.find(words, &why)) return picture;
    throw std::runtime_error(words + ": " + why);
}

Item itemOf(const PictureBook& book, const std::string& words, const std::string& label) {
    const auto picture = find(book, words);
    return {label, {picture, &picture->shapes()}, picture->box().joined(picture->shapes().box())};
}

// What is seen in the same place, one picture after the other.
std::vector<Item> film(const PictureBook& book, const std::vector<std::string>& all) {
    constexpr int length = 2 * 25;
    Troupe troupe;
    long now = 100;
    Box frame;
    std::vector<Item> items;
    for (const std::string& words : all) {
        const auto picture = find(book, words);
        Role role;
        for (int age = 0; age < length; ++age, ++now) {
            auto shapes = std::make_shared<Shapes>();
            if (picture->figure()) *shapes = *troupe.play(role, *picture->figure(), {}, age, now);
            else shapes->add(picture->shapes(), picture->motionAt(age));
            frame = frame.joined(shapes->box());
            if (age % 2 == 0) items.push_back({age == 0 ? words : std::to_string(age), shapes, {}});
        }
    }
    for (Item& item : items) item.box = frame;
    return items;
}

// A kind of words, each within the words before and after it.
struct Row {
    std::string kind, before, after;
    double highest = 260;
};

const Row rows[] = {
    {"people", "", ""},
    {"faces", "quenby arms down, ", ""},
    {"faces", "quenby ", ""},
    {"views", "pirra ", ""},
    {"postures", "quenby ", ""},
    {"postures", "renjo ", ""},
    {"postures", "mom ", ""},
    {"actions", "quenby ", ""},
    {"actions with things", "quenby ", " lolly"},
    {"actions with things", "renjo sits, ", " teddy"},
    {"actions with somebody", "mom ", " quenby"},
    {"actions with somebody", "quenby ", " tobrin sits"},
    {"clothes", "sennet wears ", ""},
    {"pictures", "", "", 110},
};

void show(Sheet& sheet, const PictureBook& book, const Row& row) {
    const std::vector<std::string> names = book.vocabulary()[row.kind];
    std::vector<Item> items;
    for (const std::string& name : names) items.push_back(itemOf(book, row.before + name + row.after, name));
    sheet.show(items, row.highest);
}

} // namespace

int main(int count, char** words) {
    try {
        if (count < 2 || words[1][0] == '-') throw std::runtime_error("sheet OUT.png [--size FACTOR] [--film] [PICTURE...]");
        if (TTF_Init() != 0) throw std::runtime_error(SDL_GetError());
        PictureBook book;
        addFolder(book, MOVIES "/cast");
        addFolder(book, MOVIES "/pictures");
        std::vector<std::string> asked(words + 2, words + count);
        double size = 1;
        if (asked.size() > 1 && asked[0] == "--size") {
            size = std::stod(asked[1]);
            asked.erase(asked.begin(), asked.begin() + 2);
        }
        Sheet sheet(size);
        if (!asked.empty() && asked[0] == "--film") {
            asked.erase(asked.begin());
            sheet.show(film(book, asked), 1000);
            sheet.save(words[1]);
            return 0;
        }
        std::vector<Item> items;
        for (const Row& row : rows)
            if (asked.empty() || std::ranges::count(asked, row.kind) > 0) show(sheet, book, row);
        for (const std::string& picture : asked)
            if (!book.vocabulary().contains(picture)) items.push_back(itemOf(book, picture, picture));
        sheet.show(items, 1000);
        sheet.save(words[1]);
        return 0;
    } catch (const std::exception& error) {
        std::cerr << "sheet: " << error.what() << '\n';
        return 1;
    }
}
