#include "engine/world/FigureShape.h"

#include <glm/geometric.hpp>

#include "engine/draw/Painter.h"
#include "engine/world/Facing.h"
#include "engine/world/Material.h"

namespace engine {
namespace {

// Collects the shapes, and hands them over from far to near: so they need no depth among themselves.
class Shapes {
  public:
    Shapes(const View& view, float scale, float rim, Color rimColor)
        : _view(view), _scale(scale), _rim(rim * scale), _rimColor(rimColor) {}

    // Half as wide as given at each end. Where limbs meet they have no rim.
    void Band(glm::vec3 from, glm::vec3 to, float fromWidth, float toWidth, Color color,
              bool hasRimmedEnds = false) {
        glm::vec3 along = to - from,
                  end = hasRimmedEnds ? along * (_rim / std::max(glm::length(along), 1e-5f)) : glm::vec3(0);
        glm::vec3 side = SideOf(_view, (from + to) * 0.5f, along);
        fromWidth *= _scale, toWidth *= _scale;
        glm::vec3 back = Behind(from);
        AddQuad({from - side * (fromWidth + _rim) - end + back, from + side * (fromWidth + _rim) - end + back,
                 to + side * (toWidth + _rim) + end + back, to - side * (toWidth + _rim) + end + back},
                _rimColor);
        AddQuad({from - side * fromWidth, from + side * fromWidth, to + side * toWidth, to - side * toWidth},
                color);
    }

    void Disc(glm::vec3 middle, float radius, Color color, bool hasRim = true) {
        radius *= _scale;
        glm::vec3 back = Behind(middle);
        if (hasRim) AddDisc(middle + back, radius + _rim, _rimColor);
        AddDisc(middle, radius, color);
    }

    void Draw(Painter& painter, const Order& order, const Paint& paint) {
        std::stable_sort(_shapes.begin(), _shapes.end(),
                         [](const Shape& a, const Shape& b) { return a.Distance > b.Distance; });
        std::vector<uint32_t> triangles;
        // So that shapes that meet, like the two halves of a limb, don't cut into each other
        float nearer = 0;
        for (const Shape& shape : _shapes) {
            glm::vec3 shift = ToEye(_view, _corners[shape.First].Place) * (nearer += 0.003f * _scale);
            for (uint32_t i = 0; i < shape.Count; ++i) _corners[shape.First + i].Place += shift;
            for (uint32_t i = 2; i < shape.Count; ++i) {
                for (uint32_t corner : {shape.First, shape.First + i - 1, shape.First + i})
                    triangles.push_back(corner);
            }
        }
        painter.Triangles(order, paint, _corners, triangles);
    }

  private:
    struct Shape {
        float Distance;
        uint32_t First, Count;
    };

    glm::vec3 Behind(glm::vec3 place) const { return ToEye(_view, place) * -0.03f * _scale; }

    void AddQuad(std::array<glm::vec3, 4> corners, Color color) {
        _shapes.push_back(
            {DistanceTo(_view, (corners[0] + corners[2]) * 0.5f), uint32_t(_corners.size()), 4});
        for (glm::vec3 corner : corners) _corners.push_back({corner, {}, color});
    }

    void AddDisc(glm::vec3 middle, float radius, Color color) {
        constexpr int Sides = 16;
        glm::vec3 right = SideOf(_view, middle, {0, 1, 0}), up = glm::cross(ToEye(_view, middle), right);
        _shapes.push_back({DistanceTo(_view, middle), uint32_t(_corners.size()), Sides});
        for (int i = 0; i < Sides; ++i) {
            float angle = i * 6.2831853f / Sides;
            _corners.push_back(
                {middle + (right * std::cos(angle) + up * std::sin(angle)) * radius, {}, color});
        }
    }

    const View& _view;
    float _scale, _rim;
    Color _rimColor;
    std::vector<Shape> _shapes;
    std::vector<Vertex> _corners;
};

void DrawShadow(Painter& painter, const View& view, Order order, const FigurePlace& place, float alpha) {
    glm::vec3 middle = place.Bones[int(Bone::Pelvis)].Place;
    float height = std::max(middle.y - place.Ground, 0.0f) / place.Scale;
    float radius = place.Scale * std::max(0.3f - 0.05f * height, 0.15f);
    middle.y = place.Ground + 0.01f;
    std::vector<Vertex> corners;
    std::vector<uint32_t> triangles;
    for (uint32_t i = 0; i < 10; ++i) {
        float angle = i * 0.62831853f;
        corners.push_back({middle + glm::vec3(std::cos(angle), 0, std::sin(angle) * 0.8f) * radius,
                           {},
                           {0, 0, 0, alpha * 0.35f}});
        if (i >= 2) triangles.insert(triangles.end(), {0, i - 1, i});
    }
    order.Queue = std::max(order.Queue, 2450);  // after all that is solid
    Paint paint;
    paint.HidesOthers = false;
    painter.Triangles(order, paint, corners, triangles);
}

}  // namespace

void DrawFigure(Painter& painter, const View& view, const Order& order, const FigurePlace& place,
                const FigureLook& look, const Material& material) {
    Paint paint = material.GetPaint();
    if (paint.Tint.a <= 0) return;
    paint.Picture = nullptr;
    if (material.Has("_Depth")) paint.TestsDepth = paint.HidesOthers = false;
    bool hasOutline = material.Has("_OutLineColor") && material.GetColor("_OutLineColor").a > 0;
    Color rim = hasOutline ? material.GetColor("_OutLineColor") : Color{0.08f, 0.08f, 0.12f};
    auto at = [&](Bone bone) { return place.Bones[int(bone)].Place; };
    Color shirt = material.Apply(look.Shirt), trousers = material.Apply(look.Trousers),
          skin = material.Apply(look.Skin);

    Shapes shapes(view, place.Scale, hasOutline ? 0.05f : 0.018f, rim);
    for (Bone thigh : {Bone::LeftThigh, Bone::RightThigh}) {
        glm::vec3 hip = at(thigh), knee = at(Bone(int(thigh) + 1)), foot = at(Bone(int(thigh) + 2));
        shapes.Band(hip, knee, 0.095f, 0.07f, trousers);
        shapes.Band(knee, foot, 0.065f, 0.045f, skin);
        glm::vec3 ahead = place.Bones[int(thigh) + 2].Turn * glm::vec3(0, 1, 0) * 0.09f * place.Scale;
        shapes.Band(foot - ahead * 0.3f, foot + ahead, 0.05f, 0.045f,
                    material.Apply(Color{0.95f, 0.95f, 0.95f}), true);
    }
    glm::vec3 neck = (at(Bone::LeftUpperArm) + at(Bone::RightUpperArm)) * 0.5f;
    shapes.Band(at(Bone::Pelvis), neck, 0.13f, 0.185f, shirt, true);
    for (Bone arm : {Bone::LeftUpperArm, Bone::RightUpperArm}) {
        glm::vec3 elbow = at(Bone(int(arm) + 1)), hand = at(Bone(int(arm) + 2));
        shapes.Band(at(arm), elbow, 0.065f, 0.055f, shirt);
        shapes.Band(elbow, hand, 0.048f, 0.038f, skin);
        shapes.Disc(hand, 0.055f, skin);
    }
    // The hair is a ball around the head, and the face a smaller one in front of it. One wants to see faces:
    // who looks away turns his head as far towards the viewer as it takes.
    const Joint& head = place.Bones[int(Bone::Head)];
    glm::vec3 ahead = head.Turn * glm::vec3(0, 1, 0), up = head.Turn * glm::vec3(-1, 0, 0);
    constexpr float least = 0.45f;
    float facing = glm::dot(ahead, ToEye(view, head.Place));
    if (facing < least) ahead = glm::normalize(ahead + ToEye(view, head.Place) * (least - facing) * 1.4f);
    glm::vec3 right = glm::cross(up, ahead);
    float radius = BodySize::HeadRadius;
    glm::vec3 face = head.Place + (ahead * 0.35f - up * 0.12f) * radius * place.Scale;
    shapes.Disc(head.Place, radius, material.Apply(look.Hair));
    shapes.Disc(face, radius * 0.82f, skin, false);
    bool isFaceSeen = glm::dot(ahead, ToEye(view, face)) > 0.2f;
    if (isFaceSeen) {
        // The face is a flat disc: seen from the side, the eyes still lie on it.
        glm::vec3 toEye = ToEye(view, face);
        auto across = [&](glm::vec3 way) { return way - toEye * glm::dot(way, toEye); };
        glm::vec3 shift = across(ahead);
        shift *= std::min(1.0f, 0.34f / std::max(glm::length(shift), 1e-5f));
        for (float side : {-0.38f, 0.38f}) {
            glm::vec3 eye =
                face + (shift + across(right * side + up * 0.1f) + toEye * 0.9f) * radius * place.Scale;
            shapes.Disc(eye, 0.025f, material.Apply(Color{0.1f, 0.1f, 0.2f}), false);
        }
    }
    shapes.Draw(painter, order, paint);

    if (look.HasShadow) DrawShadow(painter, view, order, place, paint.Tint.a);
    Color ink = look.Shirt.r + look.Shirt.g + look.Shirt.b > 1.9f ? Color{0.1f, 0.1f, 0.1f} : Color{};
    // They keep to the trunk, which looks short when it bows.
    glm::vec3 pelvis = at(Bone::Pelvis), trunk = (neck - pelvis) / (BodySize::Trunk * place.Scale);
    float seen = glm::length(trunk - ToEye(view, neck) * glm::dot(trunk, ToEye(view, neck)));
    float size = std::clamp(seen, 0.6f, 1.0f) * place.Scale;
    DrawLetters(painter, view, order, look.Number, glm::mix(pelvis, neck, 0.68f), 0.24f * size,
                ink.WithAlpha(paint.Tint.a));
    DrawLetters(painter, view, order, look.Label, glm::mix(pelvis, neck, 0.2f), 0.17f * size,
                ink.WithAlpha(paint.Tint.a));
}

}  // namespace engine
