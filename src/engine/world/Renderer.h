// Things in the world that are drawn with a material: meshes, lines, pictures; see also Figure.h.
#pragma once
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "engine/Component.h"
#include "engine/draw/Color.h"
#include "engine/world/Visible.h"

namespace engine {

class Material;
struct Mesh;
struct Order;
class Texture;
struct Vertex;

class Renderer : public Component, public Visible {
  public:
    Renderer() : Visible(static_cast<Component&>(*this)) {}

    const std::shared_ptr<Material>& SharedMaterial() const { return _material; }  // may be none
    void SetSharedMaterial(std::shared_ptr<Material> material);
    Material& OwnMaterial();  // copied from the shared one at its first use

    void OnCopy(const Component& original) override;

  protected:
    // Where the material puts something at this place: by its queue, and its "_Depth" if it has one.
    Order OrderAt(glm::vec3 place, const View& view) const;
    void DrawTriangles(Painter& painter, const View& view, std::span<const Vertex> corners,
                       std::span<const uint32_t> triangles) const;

    // While it lives, only what lies in the material's "_ClipScreen" (viewport left, lower, right, upper) is
    // drawn.
    class Clipped {
      public:
        Clipped(const Renderer& renderer, Painter& painter, const View& view);
        ~Clipped();

      private:
        Painter* _painter = nullptr;
    };

  private:
    std::shared_ptr<Material> _material;
    bool _isOwn = false;
};

class MeshRenderer : public Renderer {
  public:
    std::shared_ptr<engine::Mesh> Mesh;  // may be shared
    float Nearer = 0;                    // metres: it hides what stands so far before it, and looks the same

    void Draw(Painter& painter, const View& view) override;
    void OnCopy(const Component& original) override;
};

// A band through points, facing the viewer.
class LineRenderer : public Renderer {
  public:
    std::vector<glm::vec3> Points;
    bool IsInWorld = true;  // or the points are in the object's axes
    float Width = 0.1f;
    Color Start, End;

    void Draw(Painter& painter, const View& view) override;
    void OnCopy(const Component& original) override;
};

// Letters in the world. They face the viewer.
class TextRenderer : public Renderer {
  public:
    std::string Text;
    float Height = 0.3f;
    Color Tint;

    void Draw(Painter& painter, const View& view) override;
    void OnCopy(const Component& original) override;
};

// A picture in the plane of its object, for what stands or lies in the world.
class PictureRenderer : public Renderer {
  public:
    std::shared_ptr<const Texture> Picture;  // none: the plain colour
    Rect Uv{0, 0, 1, 1};                     // its part that is shown
    glm::vec2 Size{1.0f}, Pivot{0.5f};       // the pivot lies on the object: (0, 0) is the lower left corner
    bool IsFlipped = false;
    Color Tint;

    void SetPicture(std::shared_ptr<const Texture> picture, float pixelsPerUnit = 100);  // with its size
    struct Box {
        glm::vec3 Min, Max;
    };
    Box Bounds() const;  // in the world, along its axes
    void Draw(Painter& painter, const View& view) override;
    void OnCopy(const Component& original) override;

  private:
    glm::vec3 Corner(int index) const;
};

// A white disc with a soft edge: for shadows on the ground.
std::shared_ptr<Texture> MakeDiscPicture(int size = 64);

}  // namespace engine
