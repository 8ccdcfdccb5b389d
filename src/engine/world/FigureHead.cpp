#include "engine/world/FigureHead.h"

#include <cmath>
#include <glm/geometric.hpp>

#include "engine/world/Material.h"

namespace engine {
namespace {

constexpr float Pi = 3.14159265f;
constexpr float Radians(float degrees) { return degrees * (Pi / 180); }

// A place on the head: degrees from the middle of the face to the viewer's right, and above its middle.
struct OnHead {
    float Side, Height;
};

struct HairCut {
    std::vector<OnHead> Edge;           // around the head from -180 to 180: hair grows above it
    std::vector<glm::vec2> Silhouette;  // around the hair as seen from ahead, in radii of the head
    bool IsRound = true;                // its corners
    bool CoversEars = false;
    glm::vec3 Knot{0.0f};  // a bun or tail: degrees to the side and up, and its size
};

// The upper part of a ring around the head, with points that stand out by turns.
std::vector<glm::vec2> Around(float radius, float teeth, int count, float from = -15) {
    std::vector<glm::vec2> corners;
    for (int i = 0; i <= count; ++i) {
        float angle = Radians(from + (180 - 2 * from) * float(i) / float(count));
        float reach = radius + (i % 2 == 1 ? teeth : 0);
        corners.push_back({reach * std::cos(angle), reach * std::sin(angle)});
    }
    return corners;
}

const std::vector<HairCut>& HairCuts() {
    static const std::vector<HairCut> cuts = {
        // Short, brushed to one side
        {{{-180, -38},
          {-110, -30},
          {-88, -4},
          {-72, 12},
          {-52, 38},
          {-30, 44},
          {-4, 34},
          {24, 22},
          {52, 14},
          {70, 12},
          {88, -4},
          {110, -30}},
         {{1.04f, -0.12f},
          {1.1f, 0.25f},
          {1.06f, 0.6f},
          {0.82f, 0.93f},
          {0.42f, 1.15f},
          {-0.1f, 1.2f},
          {-0.55f, 1.08f},
          {-0.9f, 0.78f},
          {-1.07f, 0.4f},
          {-1.08f, 0.1f},
          {-1.04f, -0.12f}}},
        // Spikes
        {{{-180, -38},
          {-110, -30},
          {-88, -2},
          {-74, 16},
          {-58, 34},
          {-44, 22},
          {-30, 42},
          {-14, 24},
          {2, 42},
          {18, 24},
          {34, 42},
          {48, 24},
          {62, 34},
          {74, 16},
          {88, -2},
          {110, -30}},
         {{1.04f, -0.12f},
          {1.2f, 0.18f},
          {1.04f, 0.34f},
          {1.24f, 0.66f},
          {0.86f, 0.72f},
          {0.92f, 1.12f},
          {0.52f, 1.0f},
          {0.38f, 1.36f},
          {0.08f, 1.08f},
          {-0.24f, 1.4f},
          {-0.38f, 1.04f},
          {-0.8f, 1.2f},
          {-0.8f, 0.8f},
          {-1.2f, 0.74f},
          {-1.02f, 0.38f},
          {-1.2f, 0.2f},
          {-1.04f, -0.12f}},
         false},
        // A straight fringe over the brows, long at the sides
        {{{-180, -46},
          {-110, -44},
          {-86, -30},
          {-72, -18},
          {-62, 14},
          {-40, 17},
          {0, 18},
          {40, 17},
          {62, 14},
          {72, -18},
          {86, -30},
          {110, -44}},
         {{0.98f, -0.62f},
          {1.14f, -0.3f},
          {1.18f, 0.1f},
          {1.1f, 0.52f},
          {0.84f, 0.88f},
          {0.45f, 1.1f},
          {0, 1.17f},
          {-0.45f, 1.1f},
          {-0.84f, 0.88f},
          {-1.1f, 0.52f},
          {-1.18f, 0.1f},
          {-1.14f, -0.3f},
          {-0.98f, -0.62f}},
         true,
         true},
        // Very short
        {{{-180, -34},
          {-110, -26},
          {-90, 2},
          {-72, 24},
          {-54, 46},
          {-28, 52},
          {0, 54},
          {28, 52},
          {54, 46},
          {72, 24},
          {90, 2},
          {110, -26}},
         Around(1.045f, 0, 16, -6)},
        // Curls
        {{{-180, -40},
          {-110, -34},
          {-88, -8},
          {-74, 10},
          {-60, 30},
          {-46, 26},
          {-30, 38},
          {-14, 30},
          {0, 38},
          {14, 30},
          {30, 38},
          {46, 26},
          {60, 30},
          {74, 10},
          {88, -8},
          {110, -34}},
         Around(1.14f, 0.14f, 18, -20)},
        // Parted in the middle, to the chin
        {{{-180, -46},
          {-110, -46},
          {-84, -42},
          {-68, -24},
          {-56, 8},
          {-34, 30},
          {-12, 44},
          {0, 56},
          {12, 44},
          {34, 30},
          {56, 8},
          {68, -24},
          {84, -42},
          {110, -46}},
         {{0.86f, -0.92f},
          {1.14f, -0.66f},
          {1.2f, -0.1f},
          {1.12f, 0.45f},
          {0.86f, 0.88f},
          {0.45f, 1.12f},
          {0.06f, 1.14f},
          {0, 1.06f},
          {-0.06f, 1.14f},
          {-0.45f, 1.12f},
          {-0.86f, 0.88f},
          {-1.12f, 0.45f},
          {-1.2f, -0.1f},
          {-1.14f, -0.66f},
          {-0.86f, -0.92f}},
         true,
         true},
        // Combed back into a knot
        {{{-180, -30},
          {-110, -22},
          {-88, 4},
          {-70, 26},
          {-48, 42},
          {-22, 50},
          {0, 46},
          {22, 50},
          {48, 42},
          {70, 26},
          {88, 4},
          {110, -22}},
         Around(1.07f, 0, 16, -8),
         true,
         false,
         {180, 62, 0.42f}},
        // A tuft over shaved sides
        {{{-180, 10},
          {-110, 16},
          {-84, 34},
          {-64, 42},
          {-44, 36},
          {-24, 28},
          {-6, 36},
          {12, 24},
          {32, 34},
          {50, 42},
          {66, 44},
          {84, 34},
          {110, 16}},
         {{0.9f, 0.5f},
          {0.98f, 0.8f},
          {0.72f, 1.02f},
          {0.66f, 1.3f},
          {0.3f, 1.22f},
          {0, 1.46f},
          {-0.3f, 1.26f},
          {-0.7f, 1.3f},
          {-0.74f, 1.0f},
          {-0.98f, 0.8f},
          {-0.9f, 0.5f}},
         false},
        // Long strands over one eye
        {{{-180, -44},
          {-110, -38},
          {-86, -16},
          {-72, 2},
          {-58, 26},
          {-44, 46},
          {-22, 40},
          {-8, 20},
          {10, 26},
          {22, 6},
          {38, 14},
          {50, -8},
          {64, 4},
          {76, -18},
          {90, -20},
          {110, -38}},
         {{1.0f, -0.5f},
          {1.2f, -0.24f},
          {1.1f, 0.08f},
          {1.22f, 0.4f},
          {1.0f, 0.76f},
          {0.66f, 1.1f},
          {0.2f, 1.22f},
          {-0.3f, 1.18f},
          {-0.74f, 0.96f},
          {-1.04f, 0.58f},
          {-1.1f, 0.2f},
          {-1.16f, -0.1f},
          {-1.0f, -0.3f}}},
        // A tail behind
        {{{-180, -34},
          {-110, -28},
          {-88, 0},
          {-74, 10},
          {-60, 36},
          {-36, 34},
          {-18, 26},
          {0, 40},
          {20, 28},
          {40, 34},
          {60, 36},
          {74, 10},
          {88, 0},
          {110, -28}},
         Around(1.09f, 0, 16, -10),
         true,
         false,
         {150, 26, 0.5f}},
    };
    return cuts;
}

// Turns places on the head into places on the paper.
class Head {
  public:
    Head(FigurePaper& paper, const Joint& joint, const FigureLook& look, const Material& material)
        : _paper(paper), _look(look), _material(material), _turn(ShownTurn(paper, joint)) {
        glm::vec3 up = joint.Turn * glm::vec3(-1, 0, 0);
        glm::vec2 upright = paper.Across(up);
        // Of a head that nods straight at the viewer only little can be seen.
        upright += glm::vec2(0, 0.15f);
        _up = glm::length(upright) > 1e-3f ? glm::normalize(upright) : glm::vec2(0, 1);
        _right = {_up.y, -_up.x};
        _nod = std::clamp(std::asin(std::clamp(paper.Towards(up), -1.0f, 1.0f)), -0.5f, 0.6f);
        _middle = paper.At(joint.Place);
    }

    void Draw() {
        const HairCut& cut = HairCuts()[uint32_t(_look.HairCut) % HairCuts().size()];
        bool isFine = _paper.PixelsPerMetre() > 130;
        Color hair = _material.Apply(_look.Hair), skin = _material.Apply(_look.Skin),
              dark = Lerp(hair, _material.Apply(Color::Hex(0x14141F)), 0.4f);
        Form skull = _paper.Oval(_middle, glm::vec2(R, R * 0.98f), skin, std::atan2(_right.y, _right.x));

        Form silhouette(hair);
        float flip = std::cos(_turn) < 0 ? -1.0f : 1.0f;
        for (glm::vec2 corner : cut.Silhouette)
            silhouette.Add(On({corner.x * flip, corner.y + 0.12f * std::sin(_nod)}));
        if (cut.IsRound && isFine) silhouette = silhouette.Rounded();
        if (cut.Knot.z > 0 && !IsSeen(cut.Knot.x, cut.Knot.y)) DrawKnot(cut.Knot, hair);
        Form near = Ear(skin, true), far = Ear(skin, false);
        _paper.Outline({silhouette, skull, far, near});
        if (std::cos(_turn) > -0.2f) DrawFace(isFine);

        if (isFine) _paper.Fill(Cap(cut, dark, 3));
        _paper.Fill(Cap(cut, hair, 0));
        if (std::abs(std::sin(_turn)) > 0.3f && !cut.CoversEars) {
            if (isFine) _paper.Fill(near.Grown(0.008f, dark));
            _paper.Fill(near);
        }
        if (cut.Knot.z > 0 && IsSeen(cut.Knot.x, cut.Knot.y)) DrawKnot(cut.Knot, hair);
        if (std::cos(_turn) > -0.2f) DrawBrows(dark);
    }

  private:
    static constexpr float R = BodySize::HeadRadius * 0.95f;

    glm::vec2 On(glm::vec2 radii) const { return _middle + (_right * radii.x + _up * radii.y) * R; }
    glm::vec3 Seen(float side, float height) const {  // z: towards the viewer
        float a = Radians(side) + _turn, b = Radians(height), flat = std::cos(b);
        return {flat * std::sin(a), std::sin(b) * std::cos(_nod) - flat * std::cos(a) * std::sin(_nod),
                std::sin(b) * std::sin(_nod) + flat * std::cos(a) * std::cos(_nod)};
    }
    bool IsSeen(float side, float height) const { return Seen(side, height).z > 0; }
    glm::vec2 At(float side, float height) const { return On(Seen(side, height)); }

    // The one that the viewer sees whole, or the one of which only the rim stands out.
    Form Ear(Color skin, bool isNear) const {
        float side = (std::sin(_turn) > 0) == isNear ? -92.0f : 92.0f;
        glm::vec3 seen = Seen(side, -8);
        float stand = seen.z > 0 ? 1.0f : 1.03f;
        return _paper.Oval(On(glm::vec2(seen) * stand), {0.036f, 0.046f}, skin,
                           std::atan2(_right.y, _right.x));
    }

    void DrawKnot(glm::vec3 knot, Color hair) {
        glm::vec2 at = glm::vec2(Seen(knot.x, knot.y)) * 1.2f;
        if (knot.y > 50)
            _paper.Outline({_paper.Oval(On(at), glm::vec2(knot.z * R), hair)});
        else
            _paper.Outline({_paper.Tube(On(at), On(at + glm::vec2(at.x * 0.25f, -0.95f)), knot.z * R * 0.75f,
                                        knot.z * R * 0.35f, hair)});
    }

    // What is seen of the hair: its edge on this side of the head, and back over the top.
    Form Cap(const HairCut& cut, Color hair, float lower) const {
        auto heightAt = [&cut](float side) {
            while (side < -180) side += 360;
            while (side >= 180) side -= 360;
            const std::vector<OnHead>& edge = cut.Edge;
            size_t next = 0;
            while (next < edge.size() && edge[next].Side <= side) ++next;
            OnHead before = edge[next - 1],
                   after = next < edge.size() ? edge[next] : OnHead{180, edge[0].Height};
            return before.Height +
                   (after.Height - before.Height) * (side - before.Side) / (after.Side - before.Side);
        };
        float turned = _turn * (180 / Pi), right = 90 - turned, left = -90 - turned;
        Form cap(hair);
        glm::vec2 start(0), end(0);
        auto add = [&](float side, float height) {
            glm::vec3 seen = Seen(side, height - lower);
            end = seen;
            if (seen.z < 0 && glm::length(end) > 1e-3f) end = glm::normalize(end);
            if (cap.Count == 0) start = end;
            cap.Add(On(end));
        };
        add(left, heightAt(left));
        // The edge's corners between the two sides, which may lie one turn further.
        for (float round : {-360.0f, 0.0f, 360.0f}) {
            for (OnHead corner : cut.Edge) {
                float side = corner.Side + round;
                if (side > left + 2 && side < right - 2 && cap.Count < 16) add(side, corner.Height);
            }
        }
        add(right, heightAt(right));
        float from = std::atan2(end.y, end.x), to = std::atan2(start.y, start.x);
        if (to < from) to += 2 * Pi;
        constexpr int Steps = 8;
        for (int i = 0; i <= Steps; ++i) {
            float angle = from + (to - from) * float(i) / Steps;
            cap.Add(On(glm::vec2(std::cos(angle), std::sin(angle)) * 1.035f));
        }
        return cap;
    }

    Mood MoodOf() const {
        return _look.Face > 0 && _look.Face < int(Mood::Count) ? Mood(_look.Face) : Mood::Calm;
    }

    void DrawFace(bool isFine) {
        Color skin = _material.Apply(_look.Skin), ink = _material.Apply(Color::Hex(0x1B2033));
        Mood mood = MoodOf();
        float roll = std::atan2(_right.y, _right.x);
        if (isFine) {
            Color cheek = Lerp(skin, _material.Apply(Color::Hex(0xFF6F6F)), 0.32f);
            for (float side : {-42.0f, 42.0f}) {
                glm::vec3 seen = Seen(side, -24);
                if (seen.z > 0.25f) _paper.Fill(_paper.Oval(On(seen), {0.03f * seen.z, 0.018f}, cheek, roll));
            }
        }
        for (float side : {-25.0f, 25.0f}) {
            glm::vec3 seen = Seen(side, -5);
            if (seen.z > 0.12f) DrawEye(On(seen), std::min(1.0f, seen.z + 0.15f), mood, ink, roll, isFine);
        }
        glm::vec3 nose = Seen(0, -18);
        if (isFine && nose.z > 0.1f)
            _paper.Fill(_paper.Oval(On(nose), {0.011f, 0.008f}, Lerp(skin, ink, 0.3f), roll));
        DrawMouth(mood, ink);
    }

    void Line(glm::vec2 from, glm::vec2 to, float width, Color color) {
        _paper.Fill(_paper.Tube(from, to, width, width, color, Ends::Flat));
    }

    void DrawEye(glm::vec2 at, float breadth, Mood mood, Color ink, float roll, bool isFine) {
        glm::vec2 across = _right * (0.03f * breadth), up = _up * 0.014f;
        switch (mood) {
            case Mood::Blinking: return Line(at - across, at + across, 0.006f, ink);
            case Mood::Glad:
                Line(at - across - up, at + up, 0.007f, ink);
                return Line(at + up, at + across - up, 0.007f, ink);
            case Mood::Sad:
                Line(at - across, at - up, 0.007f, ink);
                return Line(at - up, at + across, 0.007f, ink);
            default: break;
        }
        constexpr glm::vec2 Sizes[] = {
            {0.024f, 0.031f}, {0.026f, 0.027f}, {0.021f, 0.034f}, {0.027f, 0.034f}};
        glm::vec2 half = Sizes[uint32_t(_look.Eyes) % std::size(Sizes)];
        half.x *= breadth;
        if (mood == Mood::Amazed) half *= 1.2f;
        if (mood == Mood::Tired) half.y *= 0.45f;
        _paper.Fill(_paper.Oval(at, half, ink, roll));
        if (isFine && mood != Mood::Tired) {
            glm::vec2 glint = at + _right * (-0.3f * half.x) + _up * (0.38f * half.y);
            _paper.Fill(_paper.Oval(glint, half * 0.34f, _material.Apply(Color{}), roll));
        }
    }

    void DrawMouth(Mood mood, Color ink) {
        glm::vec3 seen = Seen(0, -36);
        if (seen.z < 0.1f) return;
        float breadth = std::min(1.0f, seen.z + 0.25f);
        glm::vec2 at = On(seen), across = _right * (0.036f * breadth);
        Color inside = _material.Apply(Color::Hex(0x8E2F3C));
        switch (mood) {
            case Mood::Glad:
            case Mood::Shouting: {
                float depth = mood == Mood::Glad ? 0.04f : 0.052f;
                Form open(inside, {at - across * 1.15f + _up * 0.012f, at + across * 1.15f + _up * 0.012f,
                                   at + across * 0.75f - _up * (depth * 0.65f), at - _up * depth,
                                   at - across * 0.75f - _up * (depth * 0.65f)});
                _paper.Fill(open.Grown(0.006f, ink));
                return _paper.Fill(open);
            }
            case Mood::Amazed:
            case Mood::Tired: return _paper.Fill(_paper.Oval(at, {0.018f * breadth, 0.022f}, inside));
            case Mood::Eager: return Line(at - across * 0.8f, at + across * 0.8f, 0.006f, ink);
            default: break;
        }
        glm::vec2 bend = _up * (mood == Mood::Sad ? -0.018f : 0.018f), corner = across * 1.1f + bend;
        glm::vec2 mirrored = bend - across * 1.1f, middle = across * 0.5f, thick = _up * 0.006f;
        _paper.Fill(Form(
            ink, {mirrored + at + thick, at - middle + thick, at + middle + thick, at + corner + thick,
                  at + corner - thick, at + middle - thick, at - middle - thick, at + mirrored - thick}));
    }

    void DrawBrows(Color color) {
        constexpr glm::vec2 Forms[] = {
            {0.008f, 0},
            {0.011f, 0.004f},
            {0.007f, -0.006f},
            {0.012f, -0.002f},
            {0.006f, -0.004f}};  // half as thick as they are, and how far they rise
        glm::vec2 form = Forms[uint32_t(_look.Brows) % std::size(Forms)];
        Mood mood = MoodOf();
        if (mood == Mood::Shouting || mood == Mood::Eager) form.y = 0.014f;
        if (mood == Mood::Sad || mood == Mood::Tired) form.y = -0.014f;
        float height = mood == Mood::Amazed || mood == Mood::Glad ? 26.0f : 18.0f;
        for (float side : {-1.0f, 1.0f}) {
            glm::vec3 inner = Seen(13 * side, height), outer = Seen(37 * side, height);
            if (inner.z < 0.1f || outer.z < 0.05f) continue;
            _paper.Fill(_paper.Tube(On(inner) - _up * form.y, On(outer) + _up * form.y, form.x, form.x * 0.7f,
                                    color, Ends::Flat));
        }
    }

    FigurePaper& _paper;
    const FigureLook& _look;
    const Material& _material;
    float _turn, _nod = 0;
    glm::vec2 _middle{0.0f}, _up{0.0f}, _right{0.0f};
};

}  // namespace

float ShownTurn(const FigurePaper& paper, const Joint& joint) {
    glm::vec3 right = joint.Turn * glm::vec3(0, 0, -1);
    float turn = std::atan2(paper.Towards(right), -paper.Across(right).x), far = std::abs(turn);
    constexpr float Past = Radians(125), Shown = Radians(55);
    far = far < Past ? far * (Shown / Past) : Shown + (far - Past) * ((Pi - Shown) / (Pi - Past));
    return turn < 0 ? -far : far;
}

void DrawHead(FigurePaper& paper, const Joint& head, const FigureLook& look, const Material& material) {
    Head(paper, head, look, material).Draw();
}

}  // namespace engine
