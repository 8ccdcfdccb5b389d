// Draws one picture from what several cameras see.
//
//   painter.Begin(view);                                   // for each camera, the lowest depth first
//   painter.Triangles(order, paint, vertices, indices);    // in any sequence: the painter sorts
//   painter.End();
//
// Parts are drawn by queue, then panel, then depth, then from far to near, then as they came. Shapes in the
// world stand in PainterWorld.cpp, what widgets are made of in PainterPlane.cpp.
#pragma once
#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/Color.h"
#include "engine/draw/View.h"

namespace engine {

class Raster;
class Texture;
struct BoxLook;
struct Emoji;
struct Mask;
struct Slab;
struct TextLayout;

struct Order {
    // What belongs to no panel lies over the widgets of its queue.
    static constexpr int AfterPanels = 1048576;

    int Queue = 2000;  // solid things 2000, see-through ones 3000 and above, where the widgets are too
    int Panel = AfterPanels;
    int Depth = 0;
    float Distance = 0;  // from the camera
};

// A corner of a triangle in the world. Texture places go from (0, 0) at the lower left to (1, 1).
struct Vertex {
    glm::vec3 Place;
    glm::vec2 Uv{0.0f};
    Color Tint;
};

// How triangles are filled.
struct Paint {
    const Texture* Picture = nullptr;  // must live until End
    Color Tint;
    glm::vec2 UvScale{1.0f}, UvOffset{0.0f};
    bool Glows = false;       // adds its colours to those below
    bool TestsDepth = true;   // is hidden by solid things before it
    bool HidesOthers = true;  // is solid itself
};

// The plane of an object in the picture: the pixel of its origin, and one unit to the right and up.
struct Plane {
    glm::vec2 Origin{0.0f}, Right{1.0f, 0.0f}, Up{0.0f, -1.0f};

    glm::vec2 ToPixel(glm::vec2 place) const { return Origin + Right * place.x + Up * place.y; }
    bool IsInSight() const { return Right != glm::vec2(0) && Up != glm::vec2(0); }
};

struct TextPaint {
    enum EffectKind { None, Shadow, Outline };

    Color Tint;          // its opacity also holds for colours in the text
    Color Upper, Lower;  // multiplied with the tint: a gradient over each line
    EffectKind Effect = None;
    Color EffectColor{0, 0, 0};
    glm::vec2 EffectDistance{1.0f};
    int Alignment = -1;  // -1 left, 0 middle, 1 right
};

// A sign of the icon font. "home/F2DC" in assets/looks.txt is 0xF2DC here.
struct SignPaint {
    char32_t Code = 0;
    Color Tint;
    Color Outline{0, 0, 0, 0};
    float OutlineWidth = 0;
};

// One part of the last picture, for tests and tools. Areas are in pixels.
struct DrawnPart {
    struct Ground {
        Rect Area;
        float Opacity;
    };

    std::string Subject;  // the path of what was drawn
    std::string Text;     // of a label; the name of a sprite or picture
    Rect Area;            // cut to what is visible
    Order DrawOrder;
    Rect Clip;                    // what lies outside of it can't be seen
    std::vector<Rect> Letters;    // each of its texts, not cut
    std::vector<Ground> Grounds;  // boxes and pictures: they hide or dim what was drawn before
    bool IsTextCut = false;       // a text had no room for all of its letters
};

class Painter {
  public:
    // Without a target the parts are only listed.
    explicit Painter(std::shared_ptr<Texture> target);
    ~Painter();
    Painter(const Painter&) = delete;

    const std::shared_ptr<Texture>& Target() const { return _target; }
    void SetTarget(std::shared_ptr<Texture> target);

    void Begin(const View& view);
    const View& GetView() const { return _view; }
    void End();

    // In the world. Indices by threes; without them the vertices by threes.
    void Triangles(const Order& order, const Paint& paint, std::span<const Vertex> vertices,
                   std::span<const uint32_t> indices = {});
    void Quad(const Order& order, const Paint& paint, const Vertex (&corners)[4]);  // around its edge
    // Flat shapes with even colours, dents and all, the later ones on top. Their corners go around them one
    // after the other; `ends` tells up to which one each has. Quick ones have harder edges.
    void Shapes(const Order& order, const Paint& paint, std::span<const Vertex> corners,
                std::span<const uint32_t> ends, bool isQuick = false);
    void Line(const Order& order, const Paint& paint, glm::vec3 from, glm::vec3 to, float pixels);

    // On the plane of an object, as widgets are. Areas are in its units, with y upwards. Behind the camera it
    // is out of sight.
    Plane PlaneOf(const glm::mat4& objectToWorld) const;
    void Box(const Order& order, const Plane& plane, Rect area, Color lower, Color upper);
    void Box(const Order& order, const Plane& plane, Rect area, Color color) {
        Box(order, plane, area, color, color);
    }
    void Frame(const Order& order, const Plane& plane, Rect area, float width, Color color);
    void RoundBox(const Order& order, const Plane& plane, Rect area, const BoxLook& look, Color tint = {});
    // Any shape whose edge does not cross itself.
    void Polygon(const Order& order, const Plane& plane, std::span<const glm::vec2> corners, Color lower,
                 Color upper);
    void Polygon(const Order& order, const Plane& plane, std::span<const glm::vec2> corners, Color color) {
        Polygon(order, plane, corners, color, color);
    }
    // A circle's line, or a part of it, clockwise from the top. The radius reaches to its outer edge.
    void Ring(const Order& order, const Plane& plane, glm::vec2 middle, float radius, float width,
              Color color, float part = 1);
    void Image(const Order& order, const Plane& plane, Rect area, const Texture& picture, Rect uv,
               Color tint);
    // The upper corner of the text's first line: left, middle or right by its alignment.
    void Text(const Order& order, const Plane& plane, glm::vec2 at, const TextLayout& text,
              const TextPaint& paint);

    void Sign(const Order& order, const Plane& plane, glm::vec2 middle, float size, const SignPaint& sign);
    // As high as letters of that size.
    void Picture(const Order& order, const Plane& plane, glm::vec2 middle, float size, const Emoji& emoji,
                 Color tint);

    void Keep(std::shared_ptr<const Texture> picture);  // until End

    // Only what lies in this part of the picture is drawn from now on, until the next call or Begin.
    void SetClip(Rect pixels);
    void ClearClip();
    // While it lives, what is drawn shows only inside a box with round corners, or in a part of a turn.
    class Cut {
      public:
        Cut(Painter& painter, const Plane& plane, Rect area, float radius = 0);
        Cut(Painter& painter, const Plane& plane, Rect area, float turned, bool isReversed);
        ~Cut() { _painter._clip = _before; }
        Cut(const Cut&) = delete;

      private:
        Painter& _painter;
        uint32_t _before;
    };

    // What is drawn from now on has no colours, until the next call.
    void SetGrey(bool isGrey) { _isGrey = isGrey; }
    bool IsGrey() const { return _isGrey; }

    // For tests and tools: lists what is drawn. Whoever draws names it first.
    void SetListing(bool isListing) { _isListing = isListing; }
    bool IsListing() const { return _isListing; }
    void Describe(std::string subject, std::string text);
    // Since the list was cleared, the lowest first.
    const std::vector<DrawnPart>& Drawn() const { return _drawn; }

  private:
    struct Parts;
    enum class Kind : uint8_t;

    void Add(const Order& order, Kind kind, size_t first, size_t count);
    void AddClip(Rect pixels, const Mask* mask);
    Color Shade(Color color) const { return _isGrey ? color.ToGrey() : color; }
    // Returns whether there are emoji among them, which AddEmoji draws.
    bool AddLetters(const Plane& plane, glm::vec2 at, const TextLayout& text, const TextPaint& paint,
                    bool isEffect);
    void AddEmoji(const Order& order, const Plane& plane, glm::vec2 at, const TextLayout& text,
                  const TextPaint& paint);
    const Texture* DrawnFor(Slab& place, const Texture& picture, Rect uv);
    void DrawAwaited() const;
    void DrawParts();
    void ListParts();

    std::shared_ptr<Texture> _target;
    View _view;
    std::unique_ptr<Raster> _raster;
    std::unique_ptr<Parts> _parts;  // of this view
    uint32_t _clip = 0;             // the one that holds now
    bool _isListing = false, _isGrey = false;
    std::vector<DrawnPart> _drawn;
};

}  // namespace engine
