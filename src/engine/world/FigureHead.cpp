/*
 * Draws a figure's head as flat forms on the paper. The constructor finds where the head is and
 * how it is turned, nodded and rolled. Seen then takes a place on a ball, in degrees, to the
 * picture's plane, and On takes that to the paper. Draw lays the forms over each other from back
 * to front, so the order of its steps decides what hides what. The turn is not the true one:
 * ShownTurn bends it to keep the face in view longer.
 */
#include "engine/world/FigureHead.h"

#include <cmath>
#include <glm/geometric.hpp>

#include "engine/world/HairCuts.h"
#include "engine/world/Material.h"

namespace engine {
namespace {

constexpr float Pi = 3.14159265f;
constexpr float Radians(float degrees) { return degrees * (Pi / 180); }

// Turns places on the head into places on the paper.
class Head {
  public:
    Head(FigurePaper& paper, const Joint& joint, const FigureLook& look, const Material& material)
        : _paper(paper),
          _look(look),
          _material(material),
          _cut(FindHairCut(look.HairCut)),
          _turn(ShownTurn(paper, joint)) {
        // The head bone's negative x axis points to the crown, and in ShownTurn its negative z
        // axis points to the figure's right.
        glm::vec3 up = joint.Turn * glm::vec3(-1, 0, 0);
        glm::vec2 upright = paper.Across(up);
        // Of a head that nods straight at the viewer only little can be seen.
        upright += glm::vec2(0, 0.15f);
        _up = glm::length(upright) > 1e-3f ? glm::normalize(upright) : glm::vec2(0, 1);
        // A quarter turn clockwise from up: (0, 1) gives (1, 0) and a roll of 0.
        _right = {_up.y, -_up.x};
        _roll = std::atan2(_right.y, _right.x);
        // How far the crown leans to the viewer, softened to 0.6 and held within 0.4 radians: a
        // lean of 30 degrees becomes 18. The inner clamp keeps rounding from taking asin out of
        // its range.
        _nod = std::clamp(0.6f * std::asin(std::clamp(paper.Towards(up), -1.0f, 1.0f)), -0.4f, 0.4f);
        _middle = paper.At(joint.Place);
    }

    void Draw() {
        // Small heads go without the details. The face is drawn up to a shown turn of about 101
        // degrees, a little beyond the side view, and its parts then drop out one by one.
        bool isFine = _paper.PixelsPerMetre() > 130, isFaceSeen = std::cos(_turn) > -0.2f;
        Color hair = _material.Apply(_look.Hair), skin = _material.Apply(_look.Skin),
              dark = Lerp(hair, _material.Apply(Color::Hex(0x14141F)), 0.4f);
        Form skull = _paper.Oval(_middle, glm::vec2(R, R * 0.98f), skin, _roll);

        Form silhouette(hair);
        // The outline of the hair is given as seen from the front, so it is mirrored when the back
        // is seen.
        float flip = std::cos(_turn) < 0 ? -1.0f : 1.0f;
        for (glm::vec2 corner : _cut.Silhouette)
            silhouette.Add(On({corner.x * flip, corner.y + 0.12f * std::sin(_nod)}));
        if (!_cut.IsSharp && isFine) silhouette = silhouette.Rounded();

        bool isBackSeen = Seen(180, 40).z > 0;
        // A knot or tail at the back goes under the head while the face is towards the viewer, and
        // over the hair once the back is.
        if (!isBackSeen) DrawKnots(hair);
        Form near = Ear(skin, true);
        if (_cut.CoversEars)
            _paper.Outline({silhouette, skull});
        else
            _paper.Outline({silhouette, skull, Ear(skin, false), near});
        // Before the hair, so that a fringe can fall over the eyes.
        if (isFaceSeen) DrawFace(isFine);

        if (isFine) {
            // Three caps, each with a higher edge than the one before: the shadow reaches 9
            // degrees below the hair and the dark rim 3. What the next one leaves uncovered shows
            // as a strip.
            _paper.Fill(Cap(_material.Apply(Color::Hex(0x14141F)).WithAlpha(0.15f * skin.a), 9));
            _paper.Fill(Cap(dark, 3));
        }
        _paper.Fill(Cap(hair, 0));
        if (isFine) DrawLight(hair);
        if (_cut.HasBand) DrawBand();
        // The hair has just covered the near ear, so it is drawn again once the head is turned
        // more than about 17 degrees from front or back.
        if (std::abs(std::sin(_turn)) > 0.3f && !_cut.CoversEars) {
            if (isFine) _paper.Fill(near.Grown(0.008f, dark));
            _paper.Fill(near);
        }
        if (isBackSeen) DrawKnots(hair);
        // Last, so that brows show even through a fringe.
        if (isFaceSeen) DrawBrows(dark);
    }

  private:
    static constexpr float R = BodySize::HeadRadius * 0.95f;

    // Takes a place in head radii, right and up of the head itself, so what passes through here
    // tilts with the roll.
    glm::vec2 On(glm::vec2 radii) const { return _middle + (_right * radii.x + _up * radii.y) * R; }
    // Side 0 is the middle of the face, 90 and -90 are near the ears and 180 is the back; height
    // counts from the middle line up. Without turn or nod, (0, 0) gives (0, 0, 1) and (90, 0)
    // gives (1, 0, 0).
    glm::vec3 Seen(float side, float height) const {  // z: towards the viewer
        float a = Radians(side) + _turn, b = Radians(height), flat = std::cos(b);
        return {flat * std::sin(a), std::sin(b) * std::cos(_nod) - flat * std::cos(a) * std::sin(_nod),
                std::sin(b) * std::sin(_nod) + flat * std::cos(a) * std::cos(_nod)};
    }

    // The one that the viewer sees whole, or the one of which only the rim stands out.
    Form Ear(Color skin, bool isNear) const {
        // A positive turn brings the negative side to the front. At exactly 0 the two calls still
        // give different ears.
        float side = (std::sin(_turn) > 0) == isNear ? -92.0f : 92.0f;
        glm::vec3 seen = Seen(side, -8);
        // An ear on the far side is moved out by 3 percent, or the head would hide nearly all of
        // it.
        float stand = seen.z > 0 ? 1.0f : 1.03f;
        return _paper.Oval(On(glm::vec2(seen) * stand), {0.036f, 0.046f}, skin, _roll);
    }

    void DrawKnots(Color hair) {
        if (_cut.Knot > 0)
            _paper.Outline(
                {_paper.Oval(On(glm::vec2(Seen(180, 62)) * 1.2f), glm::vec2(_cut.Knot * R), hair)});
        if (_cut.Tail <= 0) return;
        // Starts a little beside the middle of the back, so the tail swings out to one side as the
        // head turns. It hangs along the head's own up, not the world's.
        glm::vec2 start = glm::vec2(Seen(155, 26)) * 1.15f, end = start + glm::vec2(start.x * 0.3f, -0.95f);
        _paper.Outline({_paper.Tube(On(start), On(end), _cut.Tail * R * 0.75f, _cut.Tail * R * 0.35f, hair)});
    }

    // Upon the hair, from the upper left.
    void DrawLight(Color hair) {
        Form light(Lerp(hair, _material.Apply(Color{}), 0.45f).WithAlpha(0.8f * hair.a));
        constexpr int Steps = 6;
        // The outer arc of a crescent, from 100 to 152 degrees. The way back dips from 0.9 to 0.82
        // in the middle and meets it at both ends. The turn is left out, so the light stays in
        // place while the head turns under it.
        for (int i = 0; i <= Steps; ++i) {
            float angle = Radians(100 + 52 * float(i) / Steps);
            light.Add(On(glm::vec2(std::cos(angle), std::sin(angle)) * 0.9f));
        }
        for (int i = Steps; i >= 0; --i) {
            float part = float(i) / Steps, angle = Radians(100 + 52 * part);
            light.Add(On(glm::vec2(std::cos(angle), std::sin(angle)) * (0.9f - 0.32f * part * (1 - part))));
        }
        _paper.Fill(light);
    }

    void DrawBand() {
        Form band(_material.Apply(_look.Shirt));
        // Taking the turn off cancels the one that Seen adds, so the band always spans the half
        // towards the viewer. The upper edge runs one way and the lower one back, which closes the
        // form.
        for (int i = -3; i <= 3; ++i)
            band.Add(On(glm::vec2(Seen(float(i) * 30 - _turn * (180 / Pi), 34)) * 1.08f));
        for (int i = 3; i >= -3; --i)
            band.Add(On(glm::vec2(Seen(float(i) * 30 - _turn * (180 / Pi), 22)) * 1.08f));
        _paper.Outline({band});
    }

    // What is seen of the hair: its edge on this side of the head, and back over the top.
    Form Cap(Color hair, float lower) const {
        // Height of the hair's edge at a side, on a straight line between its corners: between
        // (-30, 20) and (30, 40), side 0 gives 30. The edge needs at least one corner, sorted by
        // side. After the last one it runs to the first one's height at 180.
        auto heightAt = [this](float side) {
            while (side < -180) side += 360;
            while (side >= 180) side -= 360;
            const std::vector<glm::vec2>& edge = _cut.Edge;
            size_t next = 1;
            while (next < edge.size() && edge[next].x <= side) ++next;
            glm::vec2 before = edge[next - 1],
                      after = next < edge.size() ? edge[next] : glm::vec2(180, edge[0].y);
            return glm::mix(before, after, (side - before.x) / (after.x - before.x)).y;
        };
        // The two sides that lie on the rim of the head as seen. At a turn of 30 degrees they are
        // -120 and 60.
        float turned = _turn * (180 / Pi), right = 90 - turned, left = -90 - turned;
        Form cap(hair);
        glm::vec2 start(0), end(0);
        auto add = [&](float side, float height) {
            glm::vec3 seen = Seen(side, height - lower);
            end = seen;
            // The nod can take a corner to the far side. It is then moved out to the rim, where
            // the hair would vanish from sight.
            if (seen.z < 0 && glm::length(end) > 1e-3f) end = glm::normalize(end);
            if (cap.Count == 0) start = end;
            cap.Add(On(end));
        };
        add(left, heightAt(left));
        // The edge's corners between the two sides, which may lie one turn further.
        for (float round : {-360.0f, 0.0f, 360.0f}) {
            for (glm::vec2 corner : _cut.Edge) {
                float side = corner.x + round;
                // Corners within 2 degrees of the rim are left out, as the two ends added outside
                // the loops stand for them.
                if (side > left + 2 && side < right - 2) add(side, corner.y);
            }
        }
        add(right, heightAt(right));
        float from = std::atan2(end.y, end.x), to = std::atan2(start.y, start.x);
        // The arc must run from the right end over the top to the left one. With the right at 0
        // and the left at -170 degrees, the target becomes 190; otherwise it would go round below
        // the chin.
        if (to < from) to += 2 * Pi;
        // Beyond the smooth edge of the head
        float outer = 1.02f + 1.2f / (R * _paper.PixelsPerMetre());
        constexpr int Steps = 12;
        for (int i = 0; i <= Steps; ++i) {
            float angle = from + (to - from) * float(i) / Steps;
            // Only the hair itself goes beyond the head's smooth edge, by a little over a pixel,
            // so no skin shines through around it. Shadow and rim stay inside and are covered
            // there.
            cap.Add(On(glm::vec2(std::cos(angle), std::sin(angle)) * (lower > 0 ? 1.0f : outer)));
        }
        return cap;
    }

    Mood MoodOf() const {
        // Numbers outside the known moods count as calm.
        return _look.Face > 0 && _look.Face < int(Mood::Count) ? Mood(_look.Face) : Mood::Calm;
    }

    void DrawFace(bool isFine) {
        Color skin = _material.Apply(_look.Skin), ink = _material.Apply(Color::Hex(0x1B2033));
        Mood mood = MoodOf();
        if (isFine) {
            Color cheek = Lerp(skin, _material.Apply(Color::Hex(0xFF6F6F)), 0.32f);
            for (float side : {-42.0f, 42.0f}) {
                glm::vec3 seen = Seen(side, -24);
                // The z of a place falls towards the rim. Cheeks disappear below 0.25 and get
                // narrower before that.
                if (seen.z > 0.25f)
                    _paper.Fill(_paper.Oval(On(seen), {0.03f * seen.z, 0.018f}, cheek, _roll));
            }
        }
        for (float side : {-25.0f, 25.0f}) {
            glm::vec3 seen = Seen(side, -5);
            // Seen from the front, z is about 0.9 and the eye has its full breadth; at 0.5 it has
            // 0.65 of it.
            if (seen.z > 0.12f) DrawEye(On(seen), std::min(1.0f, seen.z + 0.15f), mood, ink, isFine);
        }
        glm::vec3 nose = Seen(0, -18);
        if (isFine && nose.z > 0.1f)
            _paper.Fill(_paper.Oval(On(nose), {0.011f, 0.008f}, Lerp(skin, ink, 0.3f), _roll));
        DrawMouth(mood, ink);
    }

    void Line(glm::vec2 from, glm::vec2 to, float width, Color color) {
        _paper.Fill(_paper.Tube(from, to, width, width, color, Ends::Flat));
    }

    void DrawEye(glm::vec2 at, float breadth, Mood mood, Color ink, bool isFine) {
        glm::vec2 across = _right * (0.03f * breadth), up = _up * 0.014f;
        // Blinking, glad and sad eyes are lines and return at once: flat, bent up in the middle,
        // or bent down. The other moods change the oval below.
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
        // The remainder makes any number choose a form, so 5 gives the second. Without the cast a
        // negative number could give a negative index.
        glm::vec2 half = Sizes[uint32_t(_look.Eyes) % std::size(Sizes)];
        half.x *= breadth;
        if (mood == Mood::Amazed) half *= 1.2f;
        if (mood == Mood::Tired) half.y *= 0.45f;
        _paper.Fill(_paper.Oval(at, half, ink, _roll));
        if (isFine && mood != Mood::Tired) {
            // At the upper left of the eye however the head is turned, on the same side as the
            // light on the hair.
            glm::vec2 glint = at + _right * (-0.3f * half.x) + _up * (0.38f * half.y);
            _paper.Fill(_paper.Oval(glint, half * 0.34f, _material.Apply(Color{}), _roll));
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
                // The larger form in ink goes first, and what the inside leaves free is its rim.
                _paper.Fill(open.Grown(0.006f, ink));
                return _paper.Fill(open);
            }
            case Mood::Amazed:
            case Mood::Tired: return _paper.Fill(_paper.Oval(at, {0.018f * breadth, 0.022f}, inside));
            case Mood::Eager: return Line(at - across * 0.8f, at + across * 0.8f, 0.006f, ink);
            default: break;
        }
        // A bow, thin at its ends
        float bend = mood == Mood::Sad ? -0.022f : 0.022f;
        Form bow(ink);
        constexpr int Steps = 4;
        // The upper edge from left to right, then the lower one back. Each loop leaves out its
        // last corner, so a tip is one corner only. A positive bend lifts the ends into a smile, a
        // negative one drops them.
        for (int i = -Steps; i < Steps; ++i) {
            float t = float(i) / Steps;
            bow.Add(at + across * (1.1f * t) + _up * (bend * t * t + 0.005f));
        }
        for (int i = Steps; i > -Steps; --i) {
            float t = float(i) / Steps;
            bow.Add(at + across * (1.1f * t) + _up * (bend * t * t + 0.005f - 0.011f * (1 - t * t * 0.7f)));
        }
        _paper.Fill(bow);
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
        // The mood overrides the tilt of the chosen form. A positive value lowers the inner ends,
        // as in a frown, and a negative one raises them.
        if (mood == Mood::Shouting || mood == Mood::Eager) form.y = 0.014f;
        if (mood == Mood::Sad || mood == Mood::Tired) form.y = -0.014f;
        float height = mood == Mood::Amazed || mood == Mood::Glad ? 22.0f : 18.0f;
        for (float side : {-1.0f, 1.0f}) {
            glm::vec3 inner = Seen(13 * side, height), outer = Seen(37 * side, height);
            // A brow is left out whole when one of its ends comes near the rim.
            if (inner.z < 0.1f || outer.z < 0.05f) continue;
            _paper.Fill(_paper.Tube(On(inner) - _up * form.y, On(outer) + _up * form.y, form.x, form.x * 0.7f,
                                    color));
        }
    }

    FigurePaper& _paper;
    const FigureLook& _look;
    const Material& _material;
    const HairCut& _cut;
    float _turn, _nod = 0, _roll = 0;
    glm::vec2 _middle{0.0f}, _up{0.0f}, _right{0.0f};
};

}  // namespace

float ShownTurn(const FigurePaper& paper, const Joint& joint) {
    glm::vec3 right = joint.Turn * glm::vec3(0, 0, -1);
    // Facing the viewer, the figure's right lies to the left in the picture, hence the minus, and
    // the turn is 0.
    float turn = std::atan2(paper.Towards(right), -paper.Across(right).x), far = std::abs(turn);
    constexpr float Past = Radians(125), Shown = Radians(55);
    // The first 125 degrees are pressed into 55 and the rest stretched to reach 180: 90 becomes
    // about 40 and 150 about 112. Both pieces give 55 at 125, so the head does not jump there.
    far = far < Past ? far * (Shown / Past) : Shown + (far - Past) * ((Pi - Shown) / (Pi - Past));
    return turn < 0 ? -far : far;
}

void DrawHead(FigurePaper& paper, const Joint& head, const FigureLook& look, const Material& material) {
    Head(paper, head, look, material).Draw();
}

}  // namespace engine
