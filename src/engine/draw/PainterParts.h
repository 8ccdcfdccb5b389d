// What a painter keeps of one view until it draws. Only for the files of the painter.
#pragma once
#include "engine/draw/BoxLook.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Raster.h"

namespace engine {

enum class Painter::Kind : uint8_t {
    Triangles,
    Shapes,
    Boxes,
    RoundBoxes,
    Arcs,
    Polygons,
    Images,
    Letters,
    SkewedLetters
};

// What a view is made of: the parts in the order in which they came, and for each kind what they consist of.
struct Painter::Parts {
    struct Clip {
        PixelBox Box;
        uint32_t FirstMask = 0, MaskCount = 0;
    };
    struct Part {
        uint64_t Key;  // queue, panel, depth
        float Distance;
        uint32_t First, Count;
        uint32_t Subject, Clip;
        Kind What;
        bool IsText = false, IsCut = false;  // told only while parts are listed
    };
    struct BoxPart {
        Slab Place;
        Color Lower, Upper;
    };
    struct RoundBoxPart {
        Slab Place;
        BoxLook Look;
        float PixelsPerUnit;
        Color Tint;
    };
    struct ArcPart {
        Arc Place;
        Texture::Pixel Color;
    };
    struct PolygonPart {
        uint32_t First, Count;
        Texture::Pixel Upper, Lower;
    };
    struct ImagePart {
        Slab Place;
        const Texture* Picture;
        Rect Uv;
        Color Tint;
        bool IsGrey;
    };
    struct LetterPart {
        const Glyph* Shape;
        int X, Y;
        Texture::Pixel Upper, Lower;
    };
    struct SkewedLetterPart {
        const Glyph* Shape;
        Slab Place;
        Texture::Pixel Color;
    };
    struct ShapePart {
        uint32_t First, Count;  // corners
        Texture::Pixel Color;
        TriangleFill Fill;
    };
    struct TrianglePart {
        Corner Corners[3];
        TriangleFill Fill;
    };

    std::vector<Part> All;
    std::vector<BoxPart> Boxes;
    std::vector<RoundBoxPart> RoundBoxes;
    std::vector<ArcPart> Arcs;
    std::vector<PolygonPart> Polygons;
    std::vector<glm::vec2> Corners;  // of polygons
    std::vector<ImagePart> Images;
    std::vector<LetterPart> Letters;
    std::vector<SkewedLetterPart> SkewedLetters;
    std::vector<TrianglePart> Triangles;
    std::vector<ShapePart> Shapes;
    std::vector<glm::vec3> ShapeCorners;  // pixels and depth
    std::vector<Clip> Clips;
    std::vector<Mask> Masks;
    std::vector<std::shared_ptr<const Texture>> Kept;
    std::vector<std::pair<std::string, std::string>> Subjects;  // name and text, while parts are listed

    // What lies behind all others, as a court with its hall, mostly stays as it is from picture to picture.
    struct Ground {
        std::vector<float> Places;     // of its corners, and their colours
        std::vector<uint64_t> Fills;   // pictures and colours
        std::vector<uint32_t> Pixels;  // none before it was drawn twice
    };
    Ground LastGround;                        // is kept
    uint32_t CountGround() const;             // the first so many parts
    Ground NoteGround(uint32_t count) const;  // without pixels

    void Clear() {
        All.clear(), Boxes.clear(), RoundBoxes.clear(), Arcs.clear(), Polygons.clear(), Corners.clear();
        Images.clear(), Letters.clear(), SkewedLetters.clear(), Triangles.clear();
        Shapes.clear(), ShapeCorners.clear();
        Clips.clear(), Masks.clear(), Subjects.clear(), Kept.clear();
    }
    void AddShape(std::span<const Corner> corners, const TriangleFill& fill);
    PixelBox BoundsOf(const Part& part) const;  // what can be seen of it
    PixelBox BoundsOf(const Part& part, uint32_t index) const;
    float OpacityOf(const Part& part, uint32_t index) const;  // of boxes and pictures; others hide nothing
};

constexpr int QueueHalf = 1 << 15, DepthHalf = 1 << 23;

}  // namespace engine
