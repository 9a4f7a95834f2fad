#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "platform/FontFiles.h"
#include "stage/Canvas.h"

struct SDL_Rect;
struct SDL_Renderer;
struct Raster;
class Frame;
class LiveTextures;
class TextureCache;
class Writing;

// Draws with SDL, on a window or on a plain surface. The stage is stretched over all of it.
class SdlCanvas : public Canvas {
public:
    // `stage` is what is seen, in stage units.
    SdlCanvas(SDL_Renderer* renderer, const FontFiles& fonts, const Box& stage);
    ~SdlCanvas() override;

    // Comes before everything else in a frame.
    void begin();
    // Draws what has been told since. If not `all`, only what the renderer does not show from the last frame yet.
    // Returns the parts that are new.
    const std::vector<SDL_Rect>& end(bool all);
    // The renderer has lost its textures.
    void renew();

    void picture(const std::shared_ptr<const Picture>& picture, const Paint& paint) override;
    void living(const void* who, const std::shared_ptr<const Shapes>& shapes, const Paint& paint) override;
    void words(const Words& words, const Paint& paint) override;
    void fill(const Box& box, Colour colour, const Paint& paint) override;
    void clip(const std::optional<Box>& box) override;

private:
    int glowPixels() const;
    bool isSeen(const Box& box, const Paint& paint) const;
    void lay(const std::string& what, const Box& box, const Paint& paint, const Matrix& shape, Point at,
             const std::function<Raster()>& draw);

    SDL_Renderer* renderer_;
    Box stage_;
    std::unique_ptr<Writing> writing_;
    std::unique_ptr<TextureCache> textures_;
    std::unique_ptr<LiveTextures> living_;
    std::unique_ptr<Frame> frame_;
    Matrix toPixels_;
    Box output_;
};
