/*
 * Turns the components that can be seen into triangles, quads, images and letters for a Painter.
 * The base class holds the material, shared or owned, and derives from it the drawing order, the
 * paint and the clipped area. Meshes and lines build their corners in world space and pass them to
 * the common triangle path; text and pictures call the painter's side themselves but take their
 * order from the same place. Copying a component goes through the base first, so that the
 * material's ownership carries over.
 */
#include "engine/world/Renderer.h"

#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include "engine/draw/Painter.h"
#include "engine/draw/Texture.h"
#include "engine/world/Facing.h"
#include "engine/world/Material.h"
#include "engine/world/Mesh.h"

COMPONENT(engine::Renderer)
COMPONENT(engine::MeshRenderer)
COMPONENT(engine::LineRenderer)
COMPONENT(engine::TextRenderer)
COMPONENT(engine::PictureRenderer)

namespace engine {

// Clearing the mark makes the next OwnMaterial copy again, so changes made there don't reach
// others who use this material.
void Renderer::SetSharedMaterial(std::shared_ptr<Material> material) {
    _material = std::move(material);
    _isOwn = false;
}

// The mark is set only here or copied along with a material, so an owned material is never null.
// The reference holds until the material is replaced.
Material& Renderer::OwnMaterial() {
    if (!_isOwn)
        _material = _material ? std::make_shared<Material>(*_material) : std::make_shared<Material>();
    _isOwn = true;
    return *_material;
}

void Renderer::OnCopy(const Component& original) {
    const Renderer& other = static_cast<const Renderer&>(original);
    // An owned material is cloned, or changing one object would change its copy; a shared one
    // stays shared.
    _material = other._isOwn ? std::make_shared<Material>(*other._material) : other._material;
    _isOwn = other._isOwn;
}

Order Renderer::OrderAt(glm::vec3 place, const View& view) const {
    Order order;
    if (_material) order.Queue = _material->Queue;
    if (_material && _material->Has("_Depth"))
        order.Distance = -_material->GetFloat("_Depth");
    else
        order.Distance = DistanceTo(view, place);
    return order;
}

Renderer::Clipped::Clipped(const Renderer& renderer, Painter& painter, const View& view) {
    // Without the setting no painter is remembered, and the destructor leaves the clip alone.
    if (!renderer._material || !renderer._material->Has("_ClipScreen")) return;
    glm::vec4 clip = renderer._material->GetVector("_ClipScreen");
    const Rect& area = view.Area;
    // The setting counts from the bottom and the area from the top, hence 1 - clip.w. For (0.25,
    // 0.5, 0.75, 1) in an area of 800 by 600 at the origin this gives x 200, y 0, width 400,
    // height 300.
    painter.SetClip({area.x + clip.x * area.width, area.y + (1 - clip.w) * area.height,
                     (clip.z - clip.x) * area.width, (clip.w - clip.y) * area.height});
    _painter = &painter;
}

Renderer::Clipped::~Clipped() {
    if (_painter) _painter->ClearClip();
}

void Renderer::DrawTriangles(Painter& painter, const View& view, std::span<const Vertex> corners,
                             std::span<const uint32_t> triangles) const {
    Paint paint = _material ? _material->GetPaint() : Paint();
    if (paint.Tint.a <= 0) return;
    // With "_Depth" the order alone decides what covers what, so depth is neither tested nor
    // written.
    if (_material && _material->Has("_Depth")) paint.TestsDepth = paint.HidesOthers = false;
    // Has to live until the triangles are handed over, since its end lifts the clip.
    Clipped clipped(*this, painter, view);
    Order order = OrderAt(GetObject()->Position(), view);
    if (paint.HidesOthers) {  // by its farthest corner: grounds and walls come before the letters on what
                              // stands there
        for (const Vertex& corner : corners)
            order.Distance = std::max(order.Distance, DistanceTo(view, corner.Place));
    }
    painter.Triangles(order, paint, corners, triangles);
}

void MeshRenderer::OnCopy(const Component& original) {
    Renderer::OnCopy(original);
    const MeshRenderer& other = static_cast<const MeshRenderer&>(original);
    // Copies the pointer, so both objects show the same mesh and a change to it appears in both.
    Mesh = other.Mesh, Nearer = other.Nearer;
}

void MeshRenderer::Draw(Painter& painter, const View& view) {
    if (!Mesh || Mesh->Triangles.empty()) return;
    const glm::mat4& world = GetObject()->WorldMatrix();
    glm::mat3 turn(world);
    // Becomes a share of the way to the eye, the same for each corner. Shrinking the mesh towards
    // the eye brings it nearer without changing how it looks: at a share of 0.1, a corner 10
    // metres away comes to 9.
    float nearer = Nearer > 0 ? PartToEye(view, GetObject()->Position(), Nearer) : 0;
    std::vector<Vertex> corners(Mesh->Places.size());
    for (size_t i = 0; i < corners.size(); ++i) {
        corners[i].Place = world * glm::vec4(Mesh->Places[i], 1);
        if (nearer > 0) corners[i].Place = glm::mix(corners[i].Place, glm::vec3(view.Eye), nearer);
        // Uvs, colours and normals may be absent, but if present they need an entry for each
        // place.
        if (!Mesh->Uvs.empty()) corners[i].Uv = Mesh->Uvs[i];
        if (!Mesh->Colors.empty()) corners[i].Tint = Mesh->Colors[i];
        if (Mesh->Normals.empty()) continue;
        glm::vec3 normal = turn * Mesh->Normals[i];
        // Light from above: faces turned up get 1, upright ones 0.8, those turned down 0.6. The
        // lower bound on the length avoids dividing by zero.
        float light = 0.8f + 0.2f * normal.y / std::max(glm::length(normal), 1e-6f);
        corners[i].Tint = corners[i].Tint * Color::Grey(light);
    }
    DrawTriangles(painter, view, corners, Mesh->Triangles);
}

void LineRenderer::OnCopy(const Component& original) {
    Renderer::OnCopy(original);
    const LineRenderer& other = static_cast<const LineRenderer&>(original);
    Points = other.Points, IsInWorld = other.IsInWorld, Width = other.Width, Start = other.Start,
    End = other.End;
}

void LineRenderer::Draw(Painter& painter, const View& view) {
    // One point has no direction, and the division by the number of points less one would fail.
    if (Points.size() < 2) return;
    std::vector<glm::vec3> places = Points;
    if (!IsInWorld) {
        for (glm::vec3& place : places) place = GetObject()->ToWorld(place);
    }
    std::vector<Vertex> corners;
    std::vector<uint32_t> triangles;
    for (size_t i = 0; i < places.size(); ++i) {
        // Taken from the neighbour before to the one after, so the band turns evenly at a bend;
        // the end points use their single neighbour.
        glm::vec3 along = places[std::min(i + 1, places.size() - 1)] - places[i > 0 ? i - 1 : 0];
        glm::vec3 side = SideOf(view, places[i], along) * (Width / 2);
        // Counts points, not length: the second of five is at 0.25 however far away it lies.
        float part = float(i) / float(places.size() - 1);
        corners.push_back({places[i] - side, {part, 0}, Lerp(Start, End, part)});
        corners.push_back({places[i] + side, {part, 1}, Lerp(Start, End, part)});
        if (i == 0) continue;
        uint32_t at = uint32_t(i * 2);
        // Two triangles join this pair of corners to the previous one; for the second point they
        // are 0, 1, 2 and 1, 3, 2.
        for (uint32_t corner : {at - 2, at - 1, at, at - 1, at + 1, at}) triangles.push_back(corner);
    }
    DrawTriangles(painter, view, corners, triangles);
}

void TextRenderer::OnCopy(const Component& original) {
    Renderer::OnCopy(original);
    const TextRenderer& other = static_cast<const TextRenderer&>(original);
    Text = other.Text, Height = other.Height, Tint = other.Tint;
}

void TextRenderer::Draw(Painter& painter, const View& view) {
    const Object& object = *GetObject();
    // The material's tint multiplies the text's own, so white in either leaves the other as it is.
    Color tint = SharedMaterial() ? Tint * SharedMaterial()->Tint() : Tint;
    DrawLetters(painter, view, OrderAt(object.Position(), view), Text, object.Position(),
                Height * object.WorldScale().y, tint);
}

void PictureRenderer::OnCopy(const Component& original) {
    Renderer::OnCopy(original);
    const PictureRenderer& other = static_cast<const PictureRenderer&>(original);
    Picture = other.Picture, Uv = other.Uv, Size = other.Size, Pivot = other.Pivot,
    IsFlipped = other.IsFlipped, Tint = other.Tint;
}

void PictureRenderer::SetPicture(std::shared_ptr<const Texture> picture, float pixelsPerUnit) {
    Picture = std::move(picture);
    // Uses the shown part, so Uv has to be set before. A picture of 200 by 100 pixels at 100 per
    // unit becomes 2 by 1, or 1 by 1 if Uv covers half its width. Without a picture the size
    // stays.
    if (Picture) Size = glm::vec2(Picture->Width() * Uv.width, Picture->Height() * Uv.height) / pixelsPerUnit;
}

glm::vec3 PictureRenderer::Corner(int index) const {
    // Runs round from the lower left: lower right, upper right, upper left. With size (2, 1) and
    // the pivot in the middle, corner 2 lies at (1, 0.5) in the object's axes.
    glm::vec2 side(index == 1 || index == 2 ? 1 : 0, index >= 2 ? 1 : 0);
    return GetObject()->ToWorld(glm::vec3((side - Pivot) * Size, 0));
}

PictureRenderer::Box PictureRenderer::Bounds() const {
    Box box{Corner(0), Corner(0)};
    // All four corners count, because the object may be turned and any of them can then be the
    // outermost.
    for (int i = 1; i < 4; ++i)
        box.Min = glm::min(box.Min, Corner(i)), box.Max = glm::max(box.Max, Corner(i));
    return box;
}

void PictureRenderer::Draw(Painter& painter, const View& view) {
    bool isFlat = view.Eye.w == 0;  // seen from nowhere near, so it keeps its shape
    if (isFlat && Picture && Picture->GetDrawing() && !SharedMaterial()) {  // sharp in any size
        painter.Keep(Picture);
        return painter.Image(OrderAt(GetObject()->Position(), view), painter.PlaneOf(GetObject()->WorldMatrix()),
                             {-Pivot.x * Size.x, -Pivot.y * Size.y, Size.x, Size.y}, *Picture, Uv, Tint);
    }
    Vertex corners[4];
    for (int i = 0; i < 4; ++i) {
        // Flipping swaps the picture's left and right, while the corners keep their places and
        // order.
        bool isRight = (i == 1 || i == 2) != IsFlipped;
        corners[i] = {Corner(i), {isRight ? Uv.Right() : Uv.x, i >= 2 ? Uv.Top() : Uv.y}, Tint};
    }
    Material plain;
    const Material& material = SharedMaterial() ? *SharedMaterial() : plain;
    Paint paint = material.GetPaint();
    // This local pointer holds the texture until the quad is handed over, as the paint has only a
    // plain pointer to it.
    std::shared_ptr<const Texture> picture = material.Apply(Picture);
    if (picture) paint.Picture = picture.get();
    paint.HidesOthers = false;
    if (material.Has("_Depth")) paint.TestsDepth = false;
    Clipped clipped(*this, painter, view);
    painter.Quad(OrderAt(GetObject()->Position(), view), paint, corners);
}

std::shared_ptr<Texture> MakeDiscPicture(int size) {
    auto picture = std::make_shared<Texture>(size, size);
    for (int y = 0; y < size; ++y) {
        for (int x = 0; x < size; ++x) {
            // Measured from the pixel's middle, as a share of the radius: 0 at the centre, 1 at
            // the edge, more in the corners.
            float out = glm::distance(glm::vec2(x + 0.5f, y + 0.5f), glm::vec2(size * 0.5f)) / (size * 0.5f);
            // Solid up to three quarters of the radius, then fading to nothing at the edge: at 0.9
            // the alpha is 0.4. The clamp keeps the corners clear.
            picture->SetPixel(x, y, {1, 1, 1, std::clamp((1 - out) * 4, 0.0f, 1.0f)});
        }
    }
    return picture;
}

}  // namespace engine
