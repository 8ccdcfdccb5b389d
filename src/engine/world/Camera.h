// Several cameras make one picture: each draws the layers of its mask over what those of lower depth drew.
//
// Points of the screen are pixels from its lower left corner, their z is the distance from the camera;
// points of the viewport go from (0, 0) to (1, 1).
#pragma once
#include <functional>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <memory>
#include <optional>
#include <vector>

#include "engine/Component.h"
#include "engine/draw/View.h"

namespace engine {

class Painter;
class Texture;

struct Ray {
    glm::vec3 Origin{0.0f}, Direction{0, 0, 1};  // of length 1
};

class Camera : public Component {
  public:
    Camera();
    ~Camera() override;

    bool IsOrthographic = Authored("isOrthographic", false);
    float FieldOfView = Authored("fieldOfView", 60.0f);  // from the lower to the upper edge, in degrees
    float Size = Authored("size", 5.0f);                 // half the height of what an orthographic one sees
    float Near = Authored("near", 0.3f), Far = Authored("far", 1000.0f);
    float Depth = Authored("depth", 0.0f);
    uint32_t Layers = uint32_t(Authored("layers", -1));  // one bit each
    Rect Viewport{0, 0, 1, 1};                           // its part of the picture
    glm::vec2 Shift{0.0f};  // what lies straight ahead is drawn so far beside the middle; 1: at the edge
    std::optional<Color> Background;  // none: what lies below stays. In layouts RRGGBB

    std::shared_ptr<Texture> Target;       // none: the screen
    std::function<void(Texture&)> Effect;  // works on the picture when this camera has drawn

    bool Sees(int layer) const { return Layers >> layer & 1; }
    View GetView() const;
    void Render();  // at once, into its target; also while it is switched off

    glm::vec3 ToScreen(glm::vec3 place) const;
    glm::vec3 FromScreen(glm::vec3 point) const;
    glm::vec3 ToViewport(glm::vec3 place) const;
    glm::vec3 FromViewport(glm::vec3 point) const;
    glm::vec3 ScreenToViewport(glm::vec3 point) const;
    glm::vec3 ViewportToScreen(glm::vec3 point) const;
    Ray RayThrough(glm::vec3 screenPoint) const;

    static const std::vector<Camera*>& All() { return _all; }  // running or not, as they were made
    static std::vector<Camera*> Running();                     // the lowest depth first
    static Camera* Drawing(int layer);                         // the topmost one that sees it, or none

    void OnCopy(const Component& original) override;

  private:
    void DrawWith(Painter& painter, const View& view) const;
    friend void DrawCameras(Painter& painter);

    static std::vector<Camera*> _all;
    std::unique_ptr<Painter> _painter;  // of its target
};

// The picture of a frame.
void DrawCameras(Painter& painter);

}  // namespace engine
