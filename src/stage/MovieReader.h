#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include <yaml-cpp/yaml.h>

#include "pictures/PictureBook.h"
#include "stage/ClipPlan.h"
#include "stage/Library.h"
#include "stage/Mistakes.h"
#include "stage/PlacementReader.h"

// Reads the files of one movie. It goes on behind a mistake, so that all are told at once; but nothing of a movie
// with mistakes reaches the library.
class MovieReader {
public:
    MovieReader(PictureBook& pictures, Library& library, std::string movie)
        : pictures_(pictures), library_(library), movie_(std::move(movie)) {}

    // Both take every file and leave alone what is not theirs; pictures come first.
    void addPicture(const std::string& file, const std::string& text);
    void addClips(const std::string& file, const std::string& text);
    // Throws a MovieError that tells all mistakes, a line each with file and line.
    void finish();

private:
    using Plan = std::shared_ptr<const ClipPlan>;

    // A clip as the file has it.
    struct Entry {
        Source source;
        YAML::Node body;
        bool inLine = false; // a story that stands in one line of another clip
    };

    // The clip that is being read.
    struct Draft : ClipPlan {
        const Entry* entry;
        Source at(const YAML::Node& node) const;
    };

    // A child or look as its clip tells it.
    struct Told {
        std::string name;
        YAML::Node what;
        Source where;
        std::map<std::string, std::string> with = {}; // words that are others for this one
    };

    // Does it, and notes a mistake that ends it.
    template <class Do>
    bool attempt(const Source& where, Do what);

    Plan plan(const std::string& name);
    Plan knownPlan(const std::string& name);
    Plan read(const std::string& name, const Entry& entry);
    void readLike(Draft& draft, const YAML::Node& like);
    void readChildren(Draft& draft, const YAML::Node& children);
    void readMoods(Draft& draft, const YAML::Node& moods);
    YAML::Node withFace(const YAML::Node& what, const std::string& face) const;
    void readLooks(Draft& draft, const YAML::Node& looks);
    void readPile(Draft& draft, const YAML::Node& pile);
    void readLook(Draft& draft, const Told& look);
    void readFrame(Draft& draft, const std::string& key, const YAML::Node& steps);
    void addSteps(Draft& draft, int frame, const std::string& steps, const Source& where);
    static std::vector<Told> allOf(const Draft& draft, const YAML::Node& entries);
    std::vector<Placement> readTold(Draft& draft, const Told& told);
    // `name` names what has to get an entry of its own.
    std::vector<Placement> readWhat(Draft& draft, const std::string& name, const YAML::Node& what);

    PictureBook& pictures_;
    Library& library_;
    std::string movie_;
    PlacementReader placements_{pictures_, [this](const std::string& name) { return knownPlan(name); }};
    std::map<std::string, Entry> entries_;
    std::map<std::string, Plan> plans_;
    Mistakes mistakes_;
};
