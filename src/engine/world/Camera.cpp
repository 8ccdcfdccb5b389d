/*
 * Turns the settings of a camera into a View, converts points between world, viewport and screen,
 * and draws the visible things. GetView is the base of it: the conversions from and to the world
 * and the drawing ask it for a new matrix each time, so a changed field counts at once.
 * DrawCameras first renders the cameras that have a target, then draws the others, lowest depth
 * first, with the one painter that it is given.
 */
#include "engine/world/Camera.h"

#include <glm/ext/matrix_clip_space.hpp>
#include <glm/geometric.hpp>
#include <glm/gtc/quaternion.hpp>
#include <glm/matrix.hpp>

#include "core/common/Errors.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Texture.h"
#include "engine/widgets/UiElement.h"
#include "engine/world/Visible.h"

COMPONENT(engine::Camera)

namespace engine {

std::vector<Camera*> Camera::_all;

Camera::Camera() {
    // Left empty unless the layout names a color, because any color here would cover what lower
    // cameras drew.
    if (FindAuthored("background")) Background = AuthoredColor("background", {0, 0, 0});
    _all.push_back(this);
}

Camera::~Camera() { std::erase(_all, this); }

// The copy draws into the same target as the original but gets no painter; Render makes one at its
// first use.
void Camera::OnCopy(const Component& original) {
    const Camera& other = static_cast<const Camera&>(original);
    IsOrthographic = other.IsOrthographic, FieldOfView = other.FieldOfView, Size = other.Size;
    Near = other.Near, Far = other.Far, Depth = other.Depth, Layers = other.Layers;
    Viewport = other.Viewport, Background = other.Background, Target = other.Target, Effect = other.Effect;
    Shift = other.Shift;
}

View Camera::GetView() const {
    float width = float(Target ? Target->Width() : Screen::Width()),
          height = float(Target ? Target->Height() : Screen::Height());
    View view;
    // Viewport counts from the lower edge and Area from the upper one: a viewport whose Top() is 1
    // begins at y 0.
    view.Area = {Viewport.x * width, (1 - Viewport.Top()) * height, Viewport.width * width,
                 Viewport.height * height};
    view.Layers = Layers;
    view.Background = Background;
    const Object& object = *GetObject();
    // Without its scale: an enlarged camera sees no more than others.
    glm::mat4 place = glm::mat4_cast(object.Rotation());
    place[3] = glm::vec4(object.Position(), 1);
    float aspect = view.Area.IsEmpty() ? 1 : view.Area.width / view.Area.height;
    // Keeps the two planes apart, as the projection divides by their distance.
    float far = std::max(Far, Near + 0.01f);
    if (IsOrthographic) {
        float half = std::max(Size, 1e-4f);
        view.ToClip = glm::orthoLH_ZO(-half * aspect, half * aspect, -half, half, Near, far);
        // This column has a w of 0, so Eye is a direction here, back toward the viewer; with
        // perspective it is the camera's place, with a w of 1.
        view.Eye = -place[2];
    } else {
        float angle = std::clamp(FieldOfView, 0.01f, 179.0f);
        view.ToClip = glm::perspectiveLH_ZO(glm::radians(angle), aspect, std::max(Near, 0.01f), far);
        view.Eye = place[3];
    }
    glm::mat4 shift(1.0f);  // by a part of the distance, so that near and far things move alike
    // The matrix multiplies this column by w, and the later division by w takes that out again: a
    // Shift of 0.5 moves a point by 0.5 in clip space at any distance.
    shift[3] = glm::vec4(Shift, 0, 1);
    view.ToClip = shift * view.ToClip * glm::inverse(place);
    return view;
}

glm::vec3 Camera::ToViewport(glm::vec3 place) const {
    glm::vec4 clip = GetView().ToClip * glm::vec4(place, 1);
    // Measured straight ahead, not along the line to the point, and below 0 for a point behind the
    // camera.
    float distance = glm::dot(place - GetObject()->Position(), GetObject()->Forward());
    // Only a w near zero is replaced, so that a point beside the eye gives no division by zero;
    // negative ones keep their sign.
    float w = std::abs(clip.w) > 1e-6f ? clip.w : 1e-6f;
    return {clip.x / w * 0.5f + 0.5f, clip.y / w * 0.5f + 0.5f, distance};
}

glm::vec3 Camera::FromViewport(glm::vec3 point) const {
    Ray ray = RayThrough(ViewportToScreen(point));
    glm::vec3 eye = GetObject()->Position(), ahead = GetObject()->Forward();
    // The ray starts on the near plane, so the distance already covered is taken off, and the rest
    // is stretched by the slant of the ray. With z 10, a start 0.3 ahead and a ray 60 degrees off
    // the middle, it goes 9.7 / 0.5 = 19.4 along.
    return ray.Origin +
           ray.Direction * ((point.z - glm::dot(ray.Origin - eye, ahead)) / glm::dot(ray.Direction, ahead));
}

glm::vec3 Camera::ViewportToScreen(glm::vec3 point) const {
    float width = float(Target ? Target->Width() : Screen::Width()),
          height = float(Target ? Target->Height() : Screen::Height());
    return {(Viewport.x + point.x * Viewport.width) * width,
            (Viewport.y + point.y * Viewport.height) * height, point.z};
}

glm::vec3 Camera::ScreenToViewport(glm::vec3 point) const {
    glm::vec3 from = ViewportToScreen({0, 0, 0}), to = ViewportToScreen({1, 1, 0});
    return {(point.x - from.x) / (to.x - from.x), (point.y - from.y) / (to.y - from.y), point.z};
}

glm::vec3 Camera::ToScreen(glm::vec3 place) const { return ViewportToScreen(ToViewport(place)); }
glm::vec3 Camera::FromScreen(glm::vec3 point) const { return FromViewport(ScreenToViewport(point)); }

Ray Camera::RayThrough(glm::vec3 screenPoint) const {
    glm::vec3 point = ScreenToViewport(screenPoint);
    glm::mat4 toWorld = glm::inverse(GetView().ToClip);
    auto place = [&](float depth) {
        glm::vec4 world = toWorld * glm::vec4(point.x * 2 - 1, point.y * 2 - 1, depth, 1);
        return glm::vec3(world) / world.w;
    };
    // Depth 0 is the near plane. A second point behind it gives the direction, which works for
    // both projections, though orthographic rays share no common eye.
    glm::vec3 from = place(0);
    return {from, glm::normalize(place(0.5f) - from)};
}

std::vector<Camera*> Camera::Running() {
    std::vector<Camera*> cameras;
    std::copy_if(_all.begin(), _all.end(), std::back_inserter(cameras),
                 [](Camera* camera) { return camera->IsRunning(); });
    // Cameras of the same depth stay in the order in which they were made, so the later one draws
    // on top; Drawing searches from the back and finds that one first.
    std::stable_sort(cameras.begin(), cameras.end(),
                     [](Camera* a, Camera* b) { return a->Depth < b->Depth; });
    return cameras;
}

Camera* Camera::Drawing(int layer) {
    std::vector<Camera*> cameras = Running();
    auto found =
        std::find_if(cameras.rbegin(), cameras.rend(), [&](Camera* camera) { return camera->Sees(layer); });
    return found == cameras.rend() ? nullptr : *found;
}

void Camera::DrawWith(Painter& painter, const View& view) const {
    // Leaves before Begin, so the Effect is not run either.
    if (view.Area.IsEmpty()) return;
    painter.Begin(view);
    for (size_t i = 0; i < Visible::All().size(); ++i) {  // drawing may make others
        Visible* visible = Visible::All()[i];
        if (!visible->Self().IsRunning() || !(visible->Layers() & Layers)) continue;
        if (painter.IsListing()) painter.Describe(visible->Self().GetObject()->Path(), "");
        visible->Draw(painter, view);
    }
    painter.End();
    if (Effect && painter.Target()) Effect(*painter.Target());
}

void Camera::Render() {
    if (!Target) throw ArgumentError(Path() + " has no target to draw into");
    if (!_painter) _painter = std::make_unique<Painter>(Target);
    if (_painter->Target() != Target) _painter->SetTarget(Target);
    DrawWith(*_painter, GetView());
}

void DrawCameras(Painter& painter) {
    std::vector<Camera*> cameras = Camera::Running();
    // These come first, so that a texture shown by one of the other cameras already holds the
    // picture of this frame.
    for (Camera* camera : cameras) {
        if (camera->Target) camera->Render();
    }
    std::erase_if(cameras, [](Camera* camera) { return camera->Target; });
    // Only the lowest camera can make the black fill needless, and only with a background over the
    // full picture; otherwise the last frame would show through where nothing is drawn.
    bool isCovered = !cameras.empty() && cameras[0]->Background && cameras[0]->Viewport == Rect{0, 0, 1, 1};
    if (painter.Target() && !isCovered) painter.Target()->Fill({0, 0, 0, 1});
    for (Camera* camera : cameras) camera->DrawWith(painter, camera->GetView());
}

}  // namespace engine
