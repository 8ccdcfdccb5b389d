/*
 * Gathers what one camera sees as parts that point by index into lists, one list for each kind of
 * shape, and draws nothing but the background until End. Begin empties the lists and lays down the
 * view's own clip as number 0; after that each part is noted with the clip and the subject that
 * hold at that moment. End sorts the parts by a packed key, lists them if asked, has the raster
 * draw them if there is a target, and clears them. The lowest flat parts may be copied from kept
 * pixels instead of being drawn again.
 */
#include "engine/draw/Painter.h"

#include <algorithm>
#include <atomic>
#include <cmath>
#include <future>
#include <glm/geometric.hpp>
#include <thread>

#include "engine/draw/Font.h"
#include "engine/draw/PainterParts.h"

namespace engine {

// Packs queue, panel and depth into one number, so that a single comparison sorts by all three.
// Adding half the range makes negative values sort before positive ones: panel -1 becomes
// DepthHalf - 1, just below panel 0 at DepthHalf. Values out of range are clamped, as they would
// otherwise spill into the neighbouring field. Panel and depth have 24 bits each.
static uint64_t KeyOf(const Order& order) {
    auto part = [](int value, int half) { return uint64_t(std::clamp(value, -half, half - 1) + half); };
    return part(order.Queue, QueueHalf) << 48 | part(order.Panel, DepthHalf) << 24 |
           part(order.Depth, DepthHalf);
}

// Undoes KeyOf. Distance is not in the key and stays 0, and values that were clamped come back
// clamped.
static Order OrderOf(uint64_t key) {
    return {int(key >> 48) - QueueHalf, int(key >> 24 & 0xFFFFFF) - DepthHalf,
            int(key & 0xFFFFFF) - DepthHalf};
}

static PixelBox Unite(PixelBox a, PixelBox b) {
    return {std::min(a.Left, b.Left), std::min(a.Top, b.Top), std::max(a.Right, b.Right),
            std::max(a.Bottom, b.Bottom)};
}

// Rounds each edge by itself rather than the width, so areas that share an edge still meet without
// a gap. From 10.4 to 20.6 becomes 10 to 21. Pixels count downwards, so the rectangle's Top(), its
// larger y, is the bottom of the box.
static PixelBox BoxOf(Rect area) {
    return {int(std::lround(area.x)), int(std::lround(area.y)), int(std::lround(area.Right())),
            int(std::lround(area.Top()))};
}

Painter::Painter(std::shared_ptr<Texture> target) : _parts(std::make_unique<Parts>()) {
    SetTarget(std::move(target));
}
Painter::~Painter() = default;

// The raster is bound to one texture and is therefore replaced together with it. Without a target
// there is none, and End must not reach DrawParts.
void Painter::SetTarget(std::shared_ptr<Texture> target) {
    _target = std::move(target);
    _raster = _target ? std::make_unique<Raster>(*_target) : nullptr;
}

void Painter::Begin(const View& view) {
    _view = view;
    _parts->Clear();
    // Has to follow Clear: the view's clip is only added while the list of clips is empty, and the
    // background below is filled within it.
    ClearClip();
    if (view.Background && _target) {
        PixelBox area = Intersect(_parts->Clips[0].Box, {0, 0, _target->Width(), _target->Height()});
        for (int y = area.Top; y < area.Bottom; y++) {
            std::fill(_target->Row(y) + area.Left, _target->Row(y) + area.Right,
                      Texture::ToPixel(*view.Background));
        }
    }
}

// Starts from the whole view, not from the clip that holds now, so calls replace each other
// instead of nesting. The last clip is used again if it has the same box and no masks, which keeps
// repeated calls from growing the list.
void Painter::SetClip(Rect pixels) {
    PixelBox clip = Intersect(BoxOf(pixels), _parts->Clips[0].Box);
    if (clip != _parts->Clips.back().Box || _parts->Clips.back().MaskCount > 0)
        _parts->Clips.push_back({clip});
    _clip = uint32_t(_parts->Clips.size() - 1);
}

// Clip 0 is the area of the view, cut to the target if there is one, and has no masks. CountGround
// and DrawParts rely on that number.
void Painter::ClearClip() {
    _clip = 0;
    if (!_parts->Clips.empty()) return;
    PixelBox area = BoxOf(_view.Area);
    if (_target) area = Intersect(area, {0, 0, _target->Width(), _target->Height()});
    _parts->Clips.push_back({area});
}

// Within the clip that holds now.
void Painter::AddClip(Rect pixels, const Mask* mask) {
    // A copy, because the push_back below may move the list.
    Parts::Clip clip = _parts->Clips[_clip];
    clip.Box = Intersect(clip.Box, BoxOf(pixels));
    if (mask) {
        std::vector<Mask>& masks = _parts->Masks;
        // A clip names its masks as one unbroken range, so the outer ones are repeated at the end,
        // with the new one behind them. If the outer clip has mask 0 alone, the new one gets a
        // copy at 1 and its own at 2: FirstMask 1, MaskCount 2. They go through a vector of their
        // own since a vector can't insert a range of itself.
        std::vector<Mask> outer(masks.begin() + clip.FirstMask,
                                masks.begin() + clip.FirstMask + clip.MaskCount);
        clip.FirstMask = uint32_t(masks.size());
        masks.insert(masks.end(), outer.begin(), outer.end());
        masks.push_back(*mask);
        clip.MaskCount++;
    }
    _parts->Clips.push_back(clip);
    _clip = uint32_t(_parts->Clips.size() - 1);
}

// Up usually points to smaller y in pixels, so the corners may change places. On a default plane
// the area from (0, 0) to (10, 5) gives the corners (0, 0) and (10, -5), and so a rectangle at (0,
// -5), 10 wide and 5 high.
static Rect PixelsOf(const Plane& plane, Rect area) {
    glm::vec2 a = plane.ToPixel({area.x, area.y}), b = plane.ToPixel({area.Right(), area.Top()});
    return {std::min(a.x, b.x), std::min(a.y, b.y), std::abs(b.x - a.x), std::abs(b.y - a.y)};
}

// Remembers the clip that held before, which the destructor puts back; nested cuts must therefore
// end in reverse order. The radius is in units of the plane and is scaled by the length of Up, the
// pixels in one unit. Without a radius the box alone is enough, which spares the work of a mask.
Painter::Cut::Cut(Painter& painter, const Plane& plane, Rect area, float radius)
    : _painter(painter), _before(painter._clip) {
    Rect pixels = PixelsOf(plane, area);
    Mask mask{.Area = pixels, .Radius = radius * glm::length(plane.Up)};
    painter.AddClip(pixels, radius > 0 ? &mask : nullptr);
}

Painter::Cut::Cut(Painter& painter, const Plane& plane, Rect area, float turned, bool isReversed)
    : _painter(painter), _before(painter._clip) {
    Rect pixels = PixelsOf(plane, area);
    Mask mask{.Area = pixels, .Part = Sweep(turned, isReversed)};
    painter.AddClip(pixels, &mask);
}

// Parts added from here on belong to this subject, as Add takes the index of the last one.
void Painter::Describe(std::string subject, std::string text) {
    _parts->Subjects.emplace_back(std::move(subject), std::move(text));
}

// `count` is the length of the kind's list after adding, not the number of new things: first 5 and
// count 8 make a part of 3. If nothing was added there is no part, so a part is never empty, which
// BoundsOf needs.
void Painter::Add(const Order& order, Kind kind, size_t first, size_t count) {
    if (count == first) return;
    uint32_t subject = _parts->Subjects.empty() ? 0 : uint32_t(_parts->Subjects.size() - 1);
    _parts->All.push_back(
        {KeyOf(order), order.Distance, uint32_t(first), uint32_t(count - first), subject, _clip, kind});
}

// --- the picture

// Parts of one order are drawn as they came.
void Painter::End() {
    // Greater distances come first within a key, so that near things cover far ones. The sort must
    // be stable to keep the sequence of equal parts.
    auto isBefore = [](const Parts::Part& a, const Parts::Part& b) {
        return a.Key != b.Key ? a.Key < b.Key : a.Distance > b.Distance;
    };
    std::vector<Parts::Part>& all = _parts->All;
    if (!std::is_sorted(all.begin(), all.end(), isBefore)) std::stable_sort(all.begin(), all.end(), isBefore);
    if (_isListing) ListParts();
    if (_target) DrawParts();
    _parts->Clear();
}

// Vector files that are seen for the first time, all at once.
void Painter::DrawAwaited() const {
    std::vector<const Texture*> awaited;
    // Each picture is taken once, so that no two threads draw the same one.
    auto await = [&](const Texture* picture) {
        if (picture && !picture->IsDrawn() && std::ranges::count(awaited, picture) == 0)
            awaited.push_back(picture);
    };
    for (const Parts::ImagePart& image : _parts->Images) await(image.Picture);
    for (const Parts::TrianglePart& triangle : _parts->Triangles) await(triangle.Fill.Picture);
    if (awaited.empty()) return;  // nearly always; the number of cores is read from files
    std::atomic<size_t> next = 0;
    auto work = [&] {
        // Each thread takes the next free index from the shared counter, so a slow picture doesn't
        // hold up the others. Pixels() is called for its effect alone.
        for (size_t i = next++; i < awaited.size(); i = next++) awaited[i]->Pixels();
    };
    // Futures from std::async wait for their thread when they are destroyed, so the function
    // doesn't return before all are done. They are declared after `next` and `awaited`, which the
    // threads use, and so are destroyed before them.
    std::vector<std::future<void>> others;
    size_t count = std::min<size_t>(awaited.size(), std::max(std::thread::hardware_concurrency(), 1u));
    // Starts at 1 because the calling thread works too: three pictures on eight cores need two
    // more threads.
    for (size_t i = 1; i < count; i++) others.push_back(std::async(std::launch::async, work));
    work();
}

// Counts the parts at the start of the sorted list that can be kept as pixels. It stops at the
// first unfit one, since a later part may lie on top of it. Parts that use depth are unfit because
// copied pixels would leave no depth behind.
uint32_t Painter::Parts::CountGround() const {
    constexpr int firstBefore = 1500;  // a queue
    auto usesDepth = [&](const Part& part) {
        for (uint32_t i = part.First; i < part.First + part.Count; i++) {
            const TriangleFill& fill = part.What == Kind::Shapes ? Shapes[i].Fill : Triangles[i].Fill;
            if (fill.TestsDepth || fill.WritesDepth) return true;
        }
        return false;
    };
    uint32_t count = 0;
    for (const Part& part : All) {
        bool isFlat = part.What == Kind::Shapes || part.What == Kind::Triangles;
        // usesDepth comes last: it looks into Shapes or Triangles, and the indices of other kinds
        // don't belong there.
        if (OrderOf(part.Key).Queue >= firstBefore || !isFlat || part.Clip != 0 || usesDepth(part)) break;
        count++;
    }
    return count;
}

// Writes down what the ground looks like in two lists: Fills, which must match exactly, and
// Places, which may differ a little. Texture places and colours are scaled up so that one
// tolerance serves for all: 0.05 then means 0.00005 of a picture's width or 0.0005 of a colour.
Painter::Parts::Ground Painter::Parts::NoteGround(uint32_t count) const {
    constexpr float ofPicture = 1000,
                    ofColor = 100;  // so that what differs less than a part of a pixel is the same
    Ground ground;
    for (uint32_t k = 0; k < count; k++) {
        const Part& part = All[k];
        for (uint32_t i = part.First; i < part.First + part.Count; i++) {
            if (part.What == Kind::Shapes) {
                const ShapePart& shape = Shapes[i];
                // The number of corners goes in as well, so that the same corners divided
                // differently among shapes don't pass as equal.
                ground.Fills.push_back(uint64_t(shape.Count) << 32 | shape.Color);
                for (uint32_t corner = shape.First; corner < shape.First + shape.Count; corner++)
                    for (float value : {ShapeCorners[corner].x, ShapeCorners[corner].y})
                        ground.Places.push_back(value);
                continue;
            }
            // Glows takes the lowest bit of the address, which counts on textures lying at even
            // addresses. Pictures are told apart by address, not by their pixels.
            ground.Fills.push_back(reinterpret_cast<uintptr_t>(Triangles[i].Fill.Picture) |
                                   Triangles[i].Fill.Glows);
            for (const Corner& corner : Triangles[i].Corners) {
                const Color& tint = corner.Tint;
                for (float value :
                     {corner.Place.x, corner.Place.y, corner.Uv.x * ofPicture, corner.Uv.y * ofPicture,
                      tint.r * ofColor, tint.g * ofColor, tint.b * ofColor, tint.a * ofColor})
                    ground.Places.push_back(value);
            }
        }
    }
    return ground;
}

// Lists of different length are never near.
static bool AreNear(const std::vector<float>& a, const std::vector<float>& b) {
    constexpr float unseen = 0.05f;
    return std::ranges::equal(a, b, [](float one, float other) { return std::abs(one - other) < unseen; });
}

// The second time that it is the same it is kept, from then on it is there already.
template <class Parts, class Draw>
static void DrawGround(Texture& target, Parts& parts, uint32_t count, Draw draw) {
    // `last` is a reference into the parts, `now` a value of its own. The type is a template
    // parameter because Painter::Parts is private and can't be named out here.
    auto &last = parts.LastGround, now = parts.NoteGround(count);
    size_t size = size_t(target.Width()) * size_t(target.Height());
    // Keeping and copying concern the whole target, so the view must cover all of it; otherwise
    // what lies beside the view would be overwritten.
    bool isWhole = parts.Clips[0].Box == PixelBox{0, 0, target.Width(), target.Height()},
         isSame = isWhole && now.Fills == last.Fills && AreNear(now.Places, last.Places);
    if (isSame && last.Pixels.size() == size) {
        std::copy(last.Pixels.begin(), last.Pixels.end(), target.Pixels());
        return;
    }
    for (uint32_t i = 0; i < count; i++) draw(parts.All[i]);
    // The pixels are taken before any other part is drawn over the ground. While it stays the same
    // the old note remains, so slow movement adds up against it: at 0.02 pixels a picture, the
    // third step reaches 0.06 and the ground is noted anew, without pixels.
    if (isSame)
        last.Pixels.assign(target.Pixels(), target.Pixels() + size);
    else
        last = std::move(now);
}

void Painter::DrawParts() {
    // Comes first, so that pictures are drawn side by side and not one by one when the raster
    // needs them.
    DrawAwaited();
    bool usesDepth = false;
    for (const Parts::TrianglePart& triangle : _parts->Triangles)
        usesDepth |= triangle.Fill.TestsDepth || triangle.Fill.WritesDepth;
    for (const Parts::ShapePart& shape : _parts->Shapes)
        usesDepth |= shape.Fill.TestsDepth || shape.Fill.WritesDepth;
    if (usesDepth) _raster->ClearDepth();
    uint32_t masked = 0;  // the clip whose mask is at work
    // Ends the mask of the clip before and begins that of the next. Parts in a row with the same
    // clip share one mask, so its edge is applied to them together.
    auto change = [&](uint32_t next) {
        const Parts::Clip &before = _parts->Clips[masked], &now = _parts->Clips[next];
        if (masked == next) return;
        if (before.MaskCount > 0)
            _raster->EndMask({_parts->Masks.data() + before.FirstMask, before.MaskCount}, before.Box);
        if (now.MaskCount > 0) _raster->BeginMask(now.Box);
        masked = next;
    };
    auto draw = [&](const Parts::Part& part) {
        PixelBox clip = _parts->Clips[part.Clip].Box;
        // Must come before `change`, so that a clip with nothing to show doesn't open a mask.
        if (clip.IsEmpty()) return;
        change(part.Clip);
        for (uint32_t i = part.First; i < part.First + part.Count; i++) {
            switch (part.What) {
                case Kind::Triangles: {
                    const Parts::TrianglePart& triangle = _parts->Triangles[i];
                    _raster->Triangle(triangle.Corners[0], triangle.Corners[1], triangle.Corners[2],
                                      triangle.Fill, clip);
                    break;
                }
                case Kind::Shapes: {
                    const Parts::ShapePart& shape = _parts->Shapes[i];
                    _raster->Shape({_parts->ShapeCorners.data() + shape.First, shape.Count}, shape.Color,
                                   shape.Fill, clip);
                    break;
                }
                case Kind::Boxes: {
                    const Parts::BoxPart& box = _parts->Boxes[i];
                    _raster->Fill(box.Place, box.Lower, box.Upper, clip);
                    break;
                }
                case Kind::RoundBoxes: {
                    const Parts::RoundBoxPart& box = _parts->RoundBoxes[i];
                    _raster->Draw(box.Place, box.Look, box.PixelsPerUnit, box.Tint, clip);
                    break;
                }
                case Kind::Arcs: _raster->Draw(_parts->Arcs[i].Place, _parts->Arcs[i].Color, clip); break;
                case Kind::Polygons: {
                    const Parts::PolygonPart& shape = _parts->Polygons[i];
                    _raster->Polygon({_parts->Corners.data() + shape.First, shape.Count}, shape.Upper,
                                     shape.Lower, clip);
                    break;
                }
                case Kind::Images: {
                    const Parts::ImagePart& image = _parts->Images[i];
                    _raster->Draw(image.Place, *image.Picture, image.Uv, image.Tint, clip, image.IsGrey);
                    break;
                }
                case Kind::Letters: {
                    const Parts::LetterPart& letter = _parts->Letters[i];
                    _raster->Draw(*letter.Shape, letter.X, letter.Y, letter.Upper, letter.Lower, clip);
                    break;
                }
                case Kind::SkewedLetters: {
                    const Parts::SkewedLetterPart& letter = _parts->SkewedLetters[i];
                    _raster->Draw(letter.Place, *letter.Shape, letter.Color, clip);
                    break;
                }
            }
        }
    };
    // Without a background the target still holds what was there before, which a copied ground
    // would wipe out.
    uint32_t groundCount = _view.Background ? _parts->CountGround() : 0;
    if (groundCount > 0) DrawGround(*_target, *_parts, groundCount, draw);
    for (size_t i = groundCount; i < _parts->All.size(); i++) draw(_parts->All[i]);
    // Clip 0 has no masks, so this ends the one that may still be open.
    change(0);
}

// The slab starts at the lower left, which has the larger y in pixels, and its second side points
// upwards with a negative y. Needs at least one corner.
template <class Corners>
static PixelBox BoundsOfCorners(const Corners& corners, uint32_t first, uint32_t count) {
    glm::vec2 low = corners[first], high = low;
    for (uint32_t i = first; i < first + count; i++) {
        low = glm::min(low, glm::vec2(corners[i])), high = glm::max(high, glm::vec2(corners[i]));
    }
    return Slab{{low.x, high.y}, {high.x - low.x, 0}, {0, low.y - high.y}}.Bounds();
}

// The index is one into the list of the part's own kind. The box is not cut to the clip here.
PixelBox Painter::Parts::BoundsOf(const Part& part, uint32_t index) const {
    switch (part.What) {
        case Kind::Triangles: {
            const Corner(&corners)[3] = Triangles[index].Corners;
            auto [left, right] = std::minmax({corners[0].Place.x, corners[1].Place.x, corners[2].Place.x});
            auto [top, bottom] = std::minmax({corners[0].Place.y, corners[1].Place.y, corners[2].Place.y});
            return Slab{{left, bottom}, {right - left, 0}, {0, top - bottom}}.Bounds();
        }
        case Kind::Boxes: return Boxes[index].Place.Bounds();
        case Kind::RoundBoxes: return RoundBoxes[index].Place.Bounds();
        case Kind::Arcs: {
            const Arc& arc = Arcs[index].Place;
            // Here the radius runs along the middle of the line, so half the width is added:
            // radius 10 and width 4 reach 12 pixels.
            float reach = arc.Radius + arc.Width / 2;
            return Slab{arc.Middle + glm::vec2(-reach, reach), {2 * reach, 0}, {0, -2 * reach}}.Bounds();
        }
        case Kind::Polygons: return BoundsOfCorners(Corners, Polygons[index].First, Polygons[index].Count);
        case Kind::Shapes: return BoundsOfCorners(ShapeCorners, Shapes[index].First, Shapes[index].Count);
        case Kind::Images: return Images[index].Place.Bounds();
        case Kind::Letters: {
            const LetterPart& letter = Letters[index];
            return {letter.X, letter.Y, letter.X + letter.Shape->Width, letter.Y + letter.Shape->Height};
        }
        case Kind::SkewedLetters: return SkewedLetters[index].Place.Bounds();
    }
    return {};
}

PixelBox Painter::Parts::BoundsOf(const Part& part) const {
    // Starts with the first thing instead of an empty box, which would pull pixel (0, 0) into the
    // result.
    PixelBox bounds = BoundsOf(part, part.First);
    for (uint32_t i = part.First + 1; i < part.First + part.Count; i++)
        bounds = Unite(bounds, BoundsOf(part, i));
    return Intersect(bounds, Clips[part.Clip].Box);
}

// Takes the weaker end of a gradient, so that a box never counts as hiding more than it does at
// its thinnest: 0.5 above and 1 below with a tint of 0.5 give 0.25. Kinds that don't count as
// grounds give 0, and ListParts leaves them out.
float Painter::Parts::OpacityOf(const Part& part, uint32_t index) const {
    switch (part.What) {
        case Kind::Boxes: return std::min(Boxes[index].Lower.a, Boxes[index].Upper.a);
        case Kind::RoundBoxes: {
            const RoundBoxPart& box = RoundBoxes[index];
            return std::min(box.Look.Upper.a, box.Look.Lower.a) * box.Tint.a;
        }
        case Kind::Images: return Images[index].Tint.a;
        default: return 0;
    }
}

static Rect RectOf(PixelBox box) {
    return {float(box.Left), float(box.Top), float(box.Right - box.Left), float(box.Bottom - box.Top)};
}

// Joins parts that follow each other and have the same subject into one entry. If another visible
// subject lies between them after sorting, the subject gets a second entry. Order and clip are
// those of its first visible part. Entries are appended, so those of several cameras stand one
// after the other.
void Painter::ListParts() {
    // Matches no index, so the first visible part always opens an entry.
    uint32_t last = ~0u;
    for (const Parts::Part& part : _parts->All) {
        PixelBox box = _parts->BoundsOf(part);
        // Skipped before `last` is set, so an invisible part doesn't split the entry around it.
        if (box.IsEmpty() || _parts->Subjects.empty()) continue;
        if (part.Subject != last) {
            const auto& [subject, text] = _parts->Subjects[part.Subject];
            _drawn.push_back({.Subject = subject, .Text = text, .DrawOrder = OrderOf(part.Key)});
            _drawn.back().Clip = RectOf(_parts->Clips[part.Clip].Box);
        } else {
            box = Unite(box, BoxOf(_drawn.back().Area));
        }
        last = part.Subject;
        DrawnPart& drawn = _drawn.back();
        drawn.Area = RectOf(box);
        drawn.IsTextCut |= part.IsCut;
        for (uint32_t i = part.First; i < part.First + part.Count; i++) {
            // Not cut, unlike the area of the entry, so a tool can compare it with Clip to see
            // what is missing.
            Rect area = RectOf(_parts->BoundsOf(part, i));
            float opacity = _parts->OpacityOf(part, i);
            if (part.IsText)
                drawn.Letters.push_back(area);
            else if (opacity > 0)
                drawn.Grounds.push_back({area, opacity});
        }
    }
}

}  // namespace engine
