/*
 * Turns the joints of a figure into places on a sheet that faces the viewer, builds shapes there
 * from corners, and puts them back into the world as vertices. The constructor settles eye, scale
 * and lean first, because later conversions in both directions depend on them. Outlines and fills
 * end in the same private Add, which stores the corners and brings the sheet a little nearer, so
 * the order of calls decides what covers what. Draw hands over what is stored and empties the
 * store, but the nearness stays.
 */
#include "engine/world/FigurePaper.h"

#include <cmath>
#include <glm/geometric.hpp>

#include "engine/world/Facing.h"
#include "engine/world/FigureShape.h"

namespace engine {

static constexpr float Pi = 3.14159265f;

// ---- Forms ----

void Form::AddArc(glm::vec2 middle, glm::vec2 half, float from, float to, int steps) {
    // Both ends are included, so this adds steps + 1 corners; steps must be above 0 because it
    // divides. Corners past Form::Most are dropped by Add.
    for (int i = 0; i <= steps; ++i) {
        float angle = from + (to - from) * float(i) / float(steps);
        Add(middle + half * glm::vec2(std::cos(angle), std::sin(angle)));
    }
}

// Each corner moves away from both of its sides; sharp ones not too far.
Form Form::Grown(float width, Color fill) const {
    // The sign of the area tells which way the corners run. The normals below point outwards for
    // counterclockwise forms, so the width is negated for clockwise ones.
    Form grown(fill);
    float area = 0;
    for (size_t i = 0; i < Count; ++i) {
        glm::vec2 a = Corners[i], b = Corners[(i + 1) % Count];
        area += a.x * b.y - a.y * b.x;
    }
    float side = area > 0 ? width : -width;
    auto normal = [](glm::vec2 from, glm::vec2 to) {
        glm::vec2 way = to - from;
        float length = glm::length(way);
        return length > 1e-6f ? glm::vec2(way.y, -way.x) / length : glm::vec2(0);
    };
    for (size_t i = 0; i < Count; ++i) {
        glm::vec2 before = normal(Corners[(i + Count - 1) % Count], Corners[i]),
                  after = normal(Corners[i], Corners[(i + 1) % Count]);
        // Two corners at the same place have no direction between them; the other side's normal
        // stands in.
        if (before == glm::vec2(0)) before = after;
        if (after == glm::vec2(0)) after = before;
        // Dividing by 1 + dot moves both sides out by exactly the width: at a right angle the
        // corner moves 1.41 widths. The floor of 0.45 keeps a needle's tip from shooting away, at
        // most about 2.1 widths.
        grown.Add(Corners[i] + (before + after) * (side / std::max(1 + glm::dot(before, after), 0.45f)));
    }
    return grown;
}

// Two corners replace each one, a quarter of the way along its sides. The count doubles, so a form
// with more than 20 corners would lose its last ones in Add.
Form Form::Rounded() const {
    Form rounded(Fill);
    for (size_t i = 0; i < Count; ++i) {
        glm::vec2 corner = Corners[i];
        rounded.Add(glm::mix(corner, Corners[(i + Count - 1) % Count], 0.25f));
        rounded.Add(glm::mix(corner, Corners[(i + 1) % Count], 0.25f));
    }
    return rounded;
}

// ---- The paper ----

FigurePaper::FigurePaper(const View& view, const FigurePlace& place, Color line, float lineWidth, bool isFlat)
    : _middle(place.Bones[int(Bone::Pelvis)].Place),
      _toEye(ToEye(view, _middle)),
      _right(-SideOf(view, _middle, {0, 1, 0})),
      _up(glm::cross(_right, _toEye)),
      _distance(view.Eye.w == 0 ? 0 : DistanceTo(view, _middle)),
      _scale(std::max(place.Scale, 1e-6f)),
      _line(line),
      _lineWidth(lineWidth),
      _isFlat(isFlat) {
    constexpr float Noise = 1e-3f;  // from above, up is a way across the floor
    if (glm::dot(_up, glm::vec3(0, 1, 0)) < -Noise) _up = -_up;
    glm::vec3 lower = view.ToPixel(_middle), upper = view.ToPixel(_middle + _up * _scale);
    // Screen length of one figure metre at the hips. 0 means that one of the two points has a
    // negative depth, and DrawBody then draws nothing.
    _pixels = lower.z < 0 || upper.z < 0 ? 0 : glm::length(glm::vec2(upper) - glm::vec2(lower));
    // At 40 pixels per metre the line becomes 0.025 wide instead of 0.018. Below 10 pixels per
    // metre the minimum stops growing at 0.1.
    _lineWidth = std::max(_lineWidth, 1 / std::max(_pixels, 10.0f));  // at least a pixel
    if (!isFlat) Lean(place);
}

// What is nearer to the eye is spread out: at distance 10, a joint 2 before the hips moves
// outwards by 10 / 8. The floor limits this to ten times for joints close to the eye or behind it.
glm::vec2 FigurePaper::At(glm::vec3 place) const {
    glm::vec3 way = place - _middle;
    glm::vec2 at = Across(way);
    if (_distance > 0) at *= _distance / std::max(_distance - Towards(way), _distance * 0.1f);
    return at / _scale;
}

// On the straight line from the eye through the paper as it would lie without leaning.
glm::vec3 FigurePaper::PlaceOf(glm::vec2 at) const {
    glm::vec3 place = _middle + (_right * at.x + _up * at.y) * _scale;
    // Moving along the line of sight changes the depth but not where the point appears, so At
    // gives the same place back within the limits of both. With distance 10 and near 1 the point
    // ends at 10 / 1.1 from the eye.
    float near = (_near + glm::dot(_slope, at)) * _scale;
    if (_distance <= 0) return place + _toEye * near;
    glm::vec3 eye = _middle + _toEye * _distance;
    return eye + (place - eye) / std::max(1 + near / _distance, 0.1f);
}

// The paper lies as the bones do, and none of them is before it: so floor, net and others cut the figure
// where they should.
void FigurePaper::Lean(const FigurePlace& place) {
    constexpr Bone Ends[] = {Bone::Head,     Bone::LeftHand,  Bone::RightHand,
                             Bone::LeftFoot, Bone::RightFoot, Bone::Pelvis};
    // Added to both diagonal sums below, it also keeps the determinant at 0.0625 or more, so the
    // division works even when all ends lie on one line.
    constexpr float Stiffness = 0.25f;  // what hardly reaches across the paper does not turn it
    std::array<glm::vec2, std::size(Ends)> at;
    std::array<float, std::size(Ends)> near;
    glm::vec2 middle(0);
    float mean = 0;
    for (size_t i = 0; i < at.size(); ++i) {
        glm::vec3 bone = place.Bones[int(Ends[i])].Place;
        at[i] = At(bone), near[i] = Towards(bone - _middle) / _scale;
        middle += at[i] / float(at.size()), mean += near[i] / float(at.size());
    }
    float xx = Stiffness, yy = Stiffness, xy = 0;
    glm::vec2 sum(0);
    for (size_t i = 0; i < at.size(); ++i) {
        glm::vec2 way = at[i] - middle;
        xx += way.x * way.x, yy += way.y * way.y, xy += way.x * way.y;
        sum += way * (near[i] - mean);
    }
    // Least squares for a plane near = _near + slope * at through the six ends, solved by Cramer's
    // rule.
    float area = xx * yy - xy * xy;
    _slope = glm::vec2(sum.x * yy - sum.y * xy, sum.y * xx - sum.x * xy) / area;
    _near = mean - glm::dot(_slope, middle);
    // The sheet comes forward to the end that sticks out furthest, but by no more than 0.3, and
    // then 0.05 further: an end 0.2 before the fitted plane moves it by 0.25.
    float beyond = 0;
    for (size_t i = 0; i < at.size(); ++i)
        beyond = std::max(beyond, near[i] - _near - glm::dot(_slope, at[i]));
    _near += std::min(beyond, 0.3f) + 0.05f;
}

// Of a circle, so that its sides can't be seen.
int FigurePaper::CornersOf(float radius) const {
    // Grows with the root of the radius in pixels: 0.05 at 200 pixels per metre is 10 pixels and
    // gives 18 corners.
    return std::clamp(int(4 + 4.5f * std::sqrt(radius * _pixels)), 6, 32);
}

Form FigurePaper::Tube(glm::vec2 from, glm::vec2 to, float fromWidth, float toWidth, Color fill,
                       Ends ends) const {
    // At most 10 steps, so two round ends have 22 corners and fit into a Form.
    int steps = CornersOf(std::max(fromWidth, toWidth)) / 3;
    glm::vec2 way = to - from;
    // A tube without length points down, so that its ends still have a direction.
    float angle = glm::length(way) > 1e-5f ? std::atan2(way.y, way.x) : -Pi / 2;
    glm::vec2 side(-std::sin(angle), std::cos(angle));
    Form form(fill);
    if (ends == Ends::Flat)
        form.Add(from + side * fromWidth), form.Add(from - side * fromWidth);
    else
        form.AddArc(from, glm::vec2(fromWidth), angle + Pi / 2, angle + Pi * 1.5f, steps);
    if (ends == Ends::Round)
        form.AddArc(to, glm::vec2(toWidth), angle - Pi / 2, angle + Pi / 2, steps);
    else
        form.Add(to - side * toWidth), form.Add(to + side * toWidth);
    return form;
}

Form FigurePaper::Oval(glm::vec2 middle, glm::vec2 half, Color fill, float turn) const {
    // The last step is left out below because it would repeat the first corner.
    int steps = CornersOf(std::max(half.x, half.y));
    glm::vec2 along(std::cos(turn), std::sin(turn)), up(-along.y, along.x);
    Form form(fill);
    for (int i = 0; i < steps; ++i) {
        float angle = 2 * Pi * float(i) / float(steps);
        form.Add(middle + along * (half.x * std::cos(angle)) + up * (half.y * std::sin(angle)));
    }
    return form;
}

void FigurePaper::Outline(std::span<const Form> forms) {
    // All lines go down before the first fill, so the fills cover the lines where forms meet and
    // only the outer edge remains.
    for (const Form& form : forms) Add(form.Grown(_lineWidth, _line));
    for (const Form& form : forms) Fill(form);
}

void FigurePaper::OnlyLines(Color line, float width) {
    // There is no way back, and the one-pixel minimum of the constructor is not applied to this
    // width. DrawBody therefore calls it on a copy.
    _line = line, _lineWidth = width;
    _hasOnlyLines = true;
}

void FigurePaper::Add(const Form& form) {
    // Fewer than three corners enclose nothing. The stored end is the number of corners so far,
    // which is where the next form begins.
    if (form.Count < 3) return;
    for (size_t i = 0; i < form.Count; ++i) _corners.push_back({PlaceOf(form.Corners[i]), {}, form.Fill});
    _ends.push_back(uint32_t(_corners.size()));
    Lift(0.0015f);  // the next one lies on top
}

void FigurePaper::Draw(Painter& painter, const Order& order, const Paint& paint) {
    constexpr float Large = 165;  // whose edges one sees
    painter.Shapes(order, paint, _corners, _ends, _pixels < Large);
    _corners.clear(), _ends.clear();
}

}  // namespace engine
