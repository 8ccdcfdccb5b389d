/*
 * Draws a whole figure from its joints: shadow, body, number and, if the material asks for it, a
 * rim around everything. DrawFigure chooses the paint and when the shadow comes, and DrawBody sets
 * up a FigurePaper with a FigureSketch on it. The sketch reads the joints once for the trunk and
 * then builds limbs and clothes relative to it. Its Lower half must be painted before the number
 * and its Upper half after, so that arms and head can cover the digits. Within each half the later
 * shape covers the earlier one.
 */
#include "engine/world/FigureShape.h"

#include <array>
#include <cmath>
#include <glm/geometric.hpp>
#include <tuple>

#include "engine/draw/Painter.h"
#include "engine/world/Facing.h"
#include "engine/world/FigureHead.h"
#include "engine/world/FigurePaper.h"
#include "engine/world/Material.h"

namespace engine {
namespace {

// An arm or a leg on the paper.
struct Limb {
    glm::vec2 Start, Middle, End;
    // In figure metres, positive towards the viewer. Arms hold the mean of elbow and hand here,
    // legs the sum of knee and foot, so the two can't be compared with each other.
    float Near;  // how far its lower half is before the trunk
};

// Which parts of a figure an arm lies before.
enum class ArmLayer { BehindTrunk, BeforeTrunk, BeforeFace };

// Keeps references to paper, place, look and material, which must outlive it. Colours pass through
// the material once, in the constructor; _pads is mixed from _shirt and _white, so those two must
// stay declared before it.
class FigureSketch {
  public:
    static constexpr Color Ink = Color::Hex(0x14141F);

    FigureSketch(FigurePaper& paper, const FigurePlace& place, const FigureLook& look,
                 const Material& material)
        : _paper(paper),
          _place(place),
          _look(look),
          _material(material),
          _shirt(material.Apply(look.Shirt)),
          _trousers(material.Apply(look.Trousers)),
          _trim(material.Apply(look.Trim)),
          _skin(material.Apply(look.Skin)),
          _white(material.Apply(Color::Hex(0xF6F8FC))),
          _pads(Lerp(_shirt, _white, 0.15f)),
          _isFine(paper.PixelsPerMetre() > 60) {
        _turn = ShownTurn(paper, place.Bones[int(Bone::Pelvis)]);
        // 1 from ahead or behind, 0.8 from the side: a trunk in profile is narrower, but not flat.
        _width = 0.8f + 0.2f * std::abs(std::cos(_turn));
        _hips = paper.At(At(Bone::Pelvis));
        _neck = paper.At((At(Bone::LeftUpperArm) + At(Bone::RightUpperArm)) * 0.5f);
        glm::vec2 trunk = _neck - _hips;
        float length = glm::length(trunk);
        // When the figure bows towards the viewer, hips and neck nearly meet on the paper and give
        // no direction; upright is used then.
        _up = length > 0.05f ? trunk / length : glm::vec2(0, 1);
        _side = {_up.y, -_up.x};
        // Positive sides lie to the viewer's right, even when the trunk hangs upside down.
        if (_side.x < 0) _side = -_side;
    }

    // How much of the chest one sees, and where its middle lies.
    float Breadth() const { return std::abs(std::cos(_turn)); }
    // The middle of the chest moves the way the figure turns, that of the back the other way: 30
    // degrees gives 0.03, 150 degrees gives -0.03.
    float Middle() const { return 0.06f * std::sin(_turn) * (std::cos(_turn) < 0 ? -1.0f : 1.0f); }
    // The side is in metres, up is a part of the trunk's length with 0 at the hips and 1 at the
    // neck. Values outside that range are meant: the shirt reaches from -0.13 to 1.12.
    glm::vec2 OnTrunk(float side, float up) const { return glm::mix(_hips, _neck, up) + _side * side; }

    // What letters lie on, and what lies before them
    void Lower() {
        Arms(ArmLayer::BehindTrunk);
        Legs();
        Trunk();
    }
    void Upper() {
        // The head comes between the two calls, so a hand at the face covers it while other arms
        // pass behind it.
        Arms(ArmLayer::BeforeTrunk);
        DrawHead(_paper, _place.Bones[int(Bone::Head)], _look, _material);
        Arms(ArmLayer::BeforeFace);
    }

  private:
    void Legs() {
        Limb left = Leg(Bone::LeftThigh, -1), right = Leg(Bone::RightThigh, 1);
        bool isLeftNear = left.Near > right.Near;
        // DrawLeg reads its colours from the members, so they are darkened for the far leg and
        // must be put back before the near one.
        std::array before{_skin, _trousers, _white, _pads, _shirt};
        for (Color* color : {&_skin, &_trousers, &_white, &_pads, &_shirt}) *color = Shaded(*color);
        DrawLeg(isLeftNear ? right : left, isLeftNear ? Bone::RightFoot : Bone::LeftFoot);
        std::tie(_skin, _trousers, _white, _pads, _shirt) = std::tuple_cat(before);
        DrawLeg(isLeftNear ? left : right, isLeftNear ? Bone::LeftFoot : Bone::RightFoot);
        // Closes the gap between the trouser legs, without a line; the shirt drawn next overlaps
        // it.
        _paper.Fill(_paper.Tube(OnTrunk(-0.05f, -0.03f), OnTrunk(0.05f, -0.03f), 0.06f, 0.06f, _trousers));
    }

    void Trunk() {
        glm::vec2 head = _paper.At(At(Bone::Head));
        // Goes first so that the shirt covers its lower end. The darker skin sets it off from the
        // face.
        _paper.Outline(
            {_paper.Tube(_neck, glm::mix(_neck, head, 0.6f), 0.065f, 0.06f, Lerp(_skin, _trousers, 0.16f))});
        // The neckline is lower in front than at the back.
        float dip = std::cos(_turn) > 0 ? 0.99f : 1.07f;
        Form shirt(_shirt);
        // One closed outline: up the right side from hem to collar, through the dip, then down the
        // left side with the table read backwards.
        for (float side : {1.0f, -1.0f}) {
            constexpr glm::vec2 Edge[] = {{0.14f, -0.13f}, {0.132f, 0.3f}, {0.15f, 0.7f},
                                          {0.17f, 0.92f},  {0.15f, 1.04f}, {0.075f, 1.12f}};
            for (size_t i = 0; i < std::size(Edge); ++i) {
                glm::vec2 corner = Edge[side > 0 ? i : std::size(Edge) - 1 - i];
                shirt.Add(OnTrunk(corner.x * side * _width, corner.y));
            }
            if (side > 0) shirt.Add(OnTrunk(0, dip));
        }
        _paper.Outline({shirt});
        // Below 60 pixels per metre, shade and collar are left out.
        if (!_isFine) return;
        // Multiplied by the shirt's alpha, so that the shade fades together with a transparent
        // figure.
        Color shade = _material.Apply(Ink).WithAlpha(0.17f * _shirt.a);
        // The shade stays on the viewer's right, whichever way the figure turns.
        _paper.Fill(Form(shade, {OnTrunk(0.14f * _width, -0.13f), OnTrunk(0.132f * _width, 0.3f),
                                 OnTrunk(0.15f * _width, 0.7f), OnTrunk(0.165f * _width, 0.92f),
                                 OnTrunk(0.09f * _width, 0.9f), OnTrunk(0.05f * _width, 0.3f),
                                 OnTrunk(0.07f * _width, -0.13f)}));
        _paper.Fill(_paper.Oval(OnTrunk(0, 1.02f), {0.1f * _width, 0.035f}, shade));
        if (_look.Clothes == FigureLook::Jacket && std::cos(_turn) > 0)
            _paper.Fill(_paper.Tube(OnTrunk(0, dip), OnTrunk(0, -0.12f), 0.008f, 0.008f, _trim, Ends::Flat));
        // The collar is two strips that meet at the dip, each 0.02 high along the trunk.
        glm::vec2 left = OnTrunk(-0.075f * _width, 1.12f), right = OnTrunk(0.075f * _width, 1.12f),
                  low = OnTrunk(0, dip), down = _up * -0.02f;
        _paper.Fill(Form(_trim, {left, low, low + down, left + down - _side * 0.012f}));
        _paper.Fill(Form(_trim, {low, right, right + down + _side * 0.012f, low + down}));
    }

    void Arms(ArmLayer layer) {
        for (Bone bone : {Bone::LeftUpperArm, Bone::RightUpperArm}) {
            Limb arm = Arm(bone, bone == Bone::LeftUpperArm ? -1.0f : 1.0f);
            // Relies on Bone listing upper arm, elbow and hand directly after one another. An arm
            // has exactly one layer, so the three calls together draw it once.
            if (LayerOf(arm, Bone(int(bone) + 2)) != layer) continue;
            Color skin = _skin, shirt = _shirt;
            // DrawArm takes its colours from the members; they are restored after each arm, so the
            // shade does not carry over to the next.
            if (layer == ArmLayer::BehindTrunk) _skin = Shaded(skin), _shirt = Shaded(shirt);
            DrawArm(arm);
            _skin = skin, _shirt = shirt;
        }
    }

    Color Shaded(Color color) const { return Lerp(color, _material.Apply(Ink), 0.18f).WithAlpha(color.a); }

    glm::vec3 At(Bone bone) const { return _place.Bones[int(bone)].Place; }

    // Shoulders and hips are shown as far apart as the shown turn has them; hands stay where they are,
    // because they meet the ball.
    Limb Arm(Bone bone, float side) const {
        // From ahead the left shoulder lies at the viewer's right, from behind at his left; in
        // profile both meet at the middle of the trunk.
        glm::vec2 shoulder = OnTrunk(-side * std::cos(_turn) * (BodySize::ShoulderWidth - 0.016f), 0.89f);
        // The shoulder takes the full shift, the elbow half of it and the hand none, which spreads
        // the correction along the arm.
        glm::vec2 shift = shoulder - _paper.At(At(bone));
        Bone elbow = Bone(int(bone) + 1), hand = Bone(int(bone) + 2);
        glm::vec3 trunk = (At(Bone::LeftUpperArm) + At(Bone::RightUpperArm)) * 0.5f;
        float near = _paper.Towards((At(elbow) + At(hand)) * 0.5f - trunk) / _place.Scale;
        Limb arm{shoulder, _paper.At(At(elbow)) + shift * 0.5f, _paper.At(At(hand)), near};
        // A raised arm passes beside the head, where one sees it.
        glm::vec2 head = _paper.At(At(Bone::Head)), way = arm.Middle - head;
        constexpr float Beside = BodySize::HeadRadius * 1.2f;
        if (arm.End.y > head.y && glm::length(way) < Beside) {
            // How far to the side the circle around the head reaches at the elbow's height. The
            // length test above keeps the root from going negative.
            float across = std::sqrt(Beside * Beside - way.y * way.y);
            // The hand's offset counts double against the shoulder's, so a hand clearly across the
            // head takes the elbow to its side.
            float side = shoulder.x - _neck.x + 2 * (arm.End.x - head.x);
            // Blends in as the hand rises, so the elbow does not jump: 0.05 above the head's
            // middle gives 0.3, from about 0.17 on it is complete.
            arm.Middle.x = glm::mix(arm.Middle.x, head.x + (side < 0 ? -across : across),
                                    std::min((arm.End.y - head.y) * 6, 1.0f));
        }
        return arm;
    }

    Limb Leg(Bone bone, float side) const {
        // Unlike an arm, the leg moves as a whole with its hip, knee and foot included, so its
        // shape stays as posed.
        glm::vec2 hip = _hips - _side * (side * std::cos(_turn) * 0.075f);
        glm::vec2 shift = hip - _paper.At(At(bone));
        Bone knee = Bone(int(bone) + 1), foot = Bone(int(bone) + 2);
        // Not halved, because Legs only asks which of the two is greater.
        float near = _paper.Towards(At(knee) + At(foot) - At(Bone::Pelvis) * 2.0f) / _place.Scale;
        return {hip, _paper.At(At(knee)) + shift, _paper.At(At(foot)) + shift, near};
    }

    // Only hands that are at the face hide it.
    ArmLayer LayerOf(const Limb& arm, Bone hand) const {
        // An arm must be clearly behind the shoulders to go under the shirt; one hanging at the
        // side stays before it.
        if (arm.Near < -0.12f) return ArmLayer::BehindTrunk;
        // The hand has to be near the head on the paper, not above it, and also at least 0.05
        // before it in depth. A hand raised overhead or behind the head thus stays under the face.
        glm::vec2 fromHead = arm.End - _paper.At(At(Bone::Head));
        float before = _paper.Towards(At(hand) - At(Bone::Head)) / _place.Scale;
        bool isAtFace =
            fromHead.y < 0.04f && glm::length(fromHead) < BodySize::HeadRadius * 1.2f && before > 0.05f;
        return isAtFace ? ArmLayer::BeforeFace : ArmLayer::BeforeTrunk;
    }

    void DrawLeg(const Limb& leg, Bone foot) {
        bool isLong = _look.Clothes != FigureLook::Uniform;
        glm::vec2 ankle = leg.End + glm::vec2(0, 0.03f);
        glm::vec2 sock = glm::mix(leg.Middle, ankle, 0.6f);
        if (isLong) {
            // The shoe goes first here, so that the long trouser leg falls over it. With bare legs
            // it comes after the sock and covers its end.
            Shoe(leg, foot);
            _paper.Outline({_paper.Tube(leg.Start, leg.Middle, 0.088f, 0.072f, _trousers),
                            _paper.Tube(leg.Middle, ankle, 0.072f, 0.058f, _trousers, Ends::OnlyStart)});
            return;
        }
        _paper.Outline({_paper.Tube(leg.Start, leg.Middle, 0.07f, 0.056f, _skin),
                        _paper.Tube(leg.Middle, ankle, 0.056f, 0.04f, _skin)});
        // The sock fills the lower 40 percent of the shin and has no line of its own.
        _paper.Fill(_paper.Tube(sock, ankle, 0.048f, 0.042f, _white, Ends::Flat));
        Shoe(leg, foot);
        // The tiny push downwards keeps the vector from being zero when knee and ankle meet on the
        // paper.
        glm::vec2 shin = glm::normalize(ankle - leg.Middle + glm::vec2(0, -1e-4f));
        _paper.Outline(
            {_paper.Tube(leg.Middle - shin * 0.012f, leg.Middle + shin * 0.02f, 0.057f, 0.054f, _pads)});
        // The shorts end 62 percent down the thigh. They are drawn after the leg, so their open
        // end lies over the skin.
        glm::vec2 hem = glm::mix(leg.Start, leg.Middle, 0.62f);
        _paper.Outline({_paper.Tube(leg.Start, hem, 0.088f, 0.098f, _trousers, Ends::OnlyStart)});
        if (_isFine)
            _paper.Fill(
                _paper.Tube(glm::mix(leg.Start, hem, 0.86f), hem, 0.095f, 0.098f, _shirt, Ends::Flat));
    }

    // On the ground it stands flat; in the air it follows the shin.
    void Shoe(const Limb& leg, Bone foot) {
        // 0 on the ground and 1 from 0.2 figure metres up: a foot at 0.1 follows the shin by half.
        float lift = std::clamp((At(foot).y - _place.Ground) / _place.Scale * 5, 0.0f, 1.0f);
        glm::vec2 shin = leg.Middle - leg.End;
        glm::vec2 up = glm::vec2(0, 1) * (1 - lift * 0.8f);
        if (glm::length(shin) > 0.05f) up += glm::normalize(shin) * lift;
        // With the shin upside down the two parts can cancel each other out; the shoe then stands
        // upright.
        up = glm::length(up) > 0.05f ? glm::normalize(up) : glm::vec2(0, 1);
        glm::vec2 side(up.y, -up.x);
        float turn = ShownTurn(_paper, _place.Bones[int(foot)]), ahead = std::sin(turn);
        // Seen from ahead or behind, a foot would have no length to either side. It gets a little,
        // pointing away from the hips.
        if (std::abs(ahead) < 0.25f) ahead = leg.End.x > _hips.x ? 0.25f : -0.25f;
        // These are the reaches to the right and to the left, not always toe and heel: ahead = -1
        // gives 0.045 and 0.12, a foot pointing left.
        float toe = 0.045f + 0.075f * std::max(ahead, 0.0f), heel = 0.045f + 0.075f * std::max(-ahead, 0.0f);
        auto at = [&](float x, float y) { return leg.End + side * x + up * y; };
        Form shoe(_white, {at(-heel - 0.012f, -0.012f), at(toe + 0.012f, -0.012f), at(toe + 0.012f, 0.016f),
                           at(toe * 0.8f, 0.042f), at(0.046f, 0.062f), at(-0.046f, 0.062f),
                           at(-heel * 0.8f, 0.042f), at(-heel - 0.012f, 0.016f)});
        _paper.Outline({shoe});
        // A sole in the shirt's colour, along the lowest part of the shoe.
        if (_isFine)
            _paper.Fill(Form(_shirt, {at(-heel - 0.012f, -0.012f), at(toe + 0.012f, -0.012f),
                                      at(toe + 0.012f, 0.004f), at(-heel - 0.012f, 0.004f)}));
    }

    void DrawArm(const Limb& arm) {
        glm::vec2 along = arm.End - arm.Middle;
        // A hand on top of its elbow gives no direction; it hangs down then.
        along = glm::length(along) > 1e-3f ? glm::normalize(along) : glm::vec2(0, -1);
        Form hand =
            _paper.Oval(arm.End + along * 0.012f, {0.052f, 0.047f}, _skin, std::atan2(along.y, along.x));
        if (_look.Clothes == FigureLook::Jacket) {
            // The hand has its own outline and the sleeve comes over it, which leaves a line at
            // the cuff. A bare arm is outlined together with its hand below, so the wrist has
            // none.
            _paper.Outline({hand});
            _paper.Outline(
                {_paper.Tube(arm.Start, arm.Middle, 0.064f, 0.05f, _shirt),
                 _paper.Tube(arm.Middle, arm.End - along * 0.03f, 0.05f, 0.048f, _shirt, Ends::OnlyStart)});
        } else {
            Form upper = _paper.Tube(arm.Start, arm.Middle, 0.05f, 0.044f, _skin),
                 lower = _paper.Tube(arm.Middle, arm.End, 0.044f, 0.034f, _skin);
            // A thumb would be only a few pixels on a smaller figure.
            if (_paper.PixelsPerMetre() > 165)
                _paper.Outline({upper, lower, hand, Thumb(arm.End, along)});
            else
                _paper.Outline({upper, lower, hand});
            // The short sleeve covers the upper two thirds of the upper arm, so it must come after
            // the skin.
            glm::vec2 hem = glm::mix(arm.Start, arm.Middle, 0.66f);
            _paper.Outline({_paper.Tube(arm.Start, hem, 0.064f, 0.072f, _shirt, Ends::OnlyStart)});
            if (_isFine)
                _paper.Fill(
                    _paper.Tube(glm::mix(arm.Start, hem, 0.86f), hem, 0.07f, 0.072f, _trim, Ends::Flat));
        }
        JoinSleeve(arm);
    }

    // It points at the trunk.
    Form Thumb(glm::vec2 hand, glm::vec2 along) const {
        glm::vec2 side(-along.y, along.x), palm = hand - along * 0.01f;
        // Of the two directions across the hand, the one towards the trunk is taken.
        if (glm::dot(side, OnTrunk(0, 0.4f) - hand) < 0) side = -side;
        return _paper.Tube(palm, palm + side * 0.052f + along * 0.022f, 0.022f, 0.017f, _skin);
    }

    // It goes over into the shirt without a line.
    void JoinSleeve(const Limb& arm) {
        glm::vec2 inner = glm::mix(arm.Start, OnTrunk(0, 0.9f), 0.25f);
        // Covers the sleeve's line at the shoulder, a quarter of the way in towards the trunk.
        _paper.Fill(_paper.Tube(arm.Start, inner, 0.05f, 0.05f, _shirt));
        // The patch over the shoulder fits only within about 41 degrees of a front or back view;
        // nearer to profile it would stick out of the narrow trunk.
        if (std::abs(std::cos(_turn)) < 0.75f) return;
        // Taken from where the shoulder lies on the paper, because left and right change places
        // when the figure turns round.
        float side = glm::dot(arm.Start - OnTrunk(0, 0.9f), _side) > 0 ? 1.0f : -1.0f;
        Form yoke(_shirt);
        for (glm::vec2 corner :
             {glm::vec2(0.088f, 1.106f), {0.15f, 1.04f}, {0.166f, 0.94f}, {0.15f, 0.87f}, {0.068f, 0.87f}})
            yoke.Add(OnTrunk(corner.x * side * _width, corner.y));
        _paper.Fill(yoke);
    }

    FigurePaper& _paper;
    const FigurePlace& _place;
    const FigureLook& _look;
    const Material& _material;
    Color _shirt, _trousers, _trim, _skin, _white, _pads;
    bool _isFine;
    float _turn, _width;  // of the trunk, against how wide it is from ahead
    glm::vec2 _hips, _neck, _up, _side;
};

// A trunk and a head, away from who jumps.
void CastShadow(Painter& painter, Order order, const FigurePlace& place, glm::vec4 sun, Color color) {
    struct Width {
        float Along, Half;  // parts of its length
    };
    static constexpr Width widths[] = {{-0.1f, 0.05f}, {-0.05f, 0.11f}, {0.05f, 0.16f}, {0.2f, 0.18f},  {0.35f, 0.175f},
                                       {0.5f, 0.14f},  {0.58f, 0.11f},  {0.64f, 0.13f}, {0.74f, 0.16f}, {0.83f, 0.15f},
                                       {0.9f, 0.1f},   {0.93f, 0.04f}};
    constexpr float standing = 0.85f, tall = 1.75f;  // metres: the hips, and all
    // sun.w is the length of the shadow, and both axes carry it, so the table scales in width as
    // well. The direction needs a part along the ground: with x and z both 0 it can't be
    // normalized.
    glm::vec3 along = sun.w * glm::normalize(glm::vec3(sun.x, 0, sun.z)), side(-along.z, 0, along.x),
              feet = place.Bones[int(Bone::Pelvis)].Place;
    // How far the hips are above standing height. At 1.25 this is 0.4, and the shadow slides off
    // by 0.4 / 1.75 of its length.
    float height = std::max((feet.y - place.Ground) / place.Scale - standing, 0.0f);
    // A little above the ground, so that the two do not share one plane.
    feet.y = place.Ground + 0.01f * place.Scale;
    feet += along * (height / tall);
    std::vector<Vertex> corners;
    for (Width width : widths) corners.push_back({feet + along * width.Along + side * width.Half, {}, color});
    // Back along the other side, from the tip to the feet, which closes a single form of 24
    // corners.
    for (size_t i = std::size(widths); i-- > 0;)
        corners.push_back({feet + along * widths[i].Along - side * widths[i].Half, {}, color});
    uint32_t end = uint32_t(corners.size());
    painter.Shapes(order, {.HidesOthers = false}, corners, {&end, 1});
}

void DrawShadow(Painter& painter, const View& view, Order order, const FigurePlace& place, const Material& material,
                float alpha) {
    Color color = material.Has("_ShadowColor") ? material.GetColor("_ShadowColor") : Color{0, 0, 0, 0.35f};
    color.a *= alpha;
    // A sun with a length gives a shadow shaped like a body; otherwise a round spot lies below the
    // hips.
    if (glm::vec4 sun = material.GetVector("_MirrorDir"); sun.w > 0) return CastShadow(painter, order, place, sun, color);
    glm::vec3 middle = place.Bones[int(Bone::Pelvis)].Place;
    float height = std::max(middle.y - place.Ground, 0.0f) / place.Scale;
    // Shrinks as the hips rise: 0.255 at a height of 0.9, and never below 0.15, both times the
    // scale.
    float radius = place.Scale * std::max(0.3f - 0.05f * height, 0.15f);
    middle.y = place.Ground + 0.01f * place.Scale;
    glm::vec3 right = SideOf(view, middle, {0, 1, 0}), back = glm::cross(right, glm::vec3(0, 1, 0)) * 0.8f;
    // In the interface one looks straight ahead, and yet sees some of the ground.
    constexpr float Least = 0.14f;
    // Seen almost level, a spot on the floor would shrink to a line. It is set upright instead,
    // 0.14 of its width high.
    if (std::abs(ToEye(view, middle).y) < Least) back = glm::vec3(0, Least, 0);
    std::vector<Vertex> corners;
    std::vector<uint32_t> triangles;
    for (uint32_t i = 0; i < 24; ++i) {
        // 15 degrees in radians, so 24 corners make a full circle.
        float angle = i * 0.26179939f;
        corners.push_back({middle + (right * std::cos(angle) + back * std::sin(angle)) * radius,
                           {},
                           color});
        // A fan from corner 0, which begins once there are three corners: 22 triangles.
        if (i >= 2) triangles.insert(triangles.end(), {0, i - 1, i});
    }
    Paint paint;
    paint.HidesOthers = false;
    painter.Triangles(order, paint, corners, triangles);
}

}  // namespace

Color FigureLook::HairColor(int number) {
    static constexpr uint32_t colors[] = {0x2B2A33, 0x4A2F27, 0x7A4A2B, 0xB5763C, 0xE0B15A, 0x4A5A92,
                                          0x2F8F86, 0x6D2E8C, 0xB03A4E, 0x8A8F9C, 0xE07A3A, 0x1F3A5F};
    // The cast keeps the index valid for negative numbers too: -1 gives colour 3.
    return Color::Hex(colors[uint32_t(number) % std::size(colors)]);
}

Color FigureLook::SkinColor(int number) {
    static constexpr uint32_t colors[] = {0xFFD9C2, 0xFFCDB0, 0xEDB78F, 0xB97F57};
    return Color::Hex(colors[uint32_t(number) % std::size(colors)]);
}

FigureLook FigureLook::Somebody(int number) {
    FigureLook look;
    look.Hair = HairColor(number);
    // The skin changes with every third number while the hair changes with each: 7 has hair 7 and
    // skin 2. From 0 up, both repeat after 12; the cut, brows and eyes get the number itself.
    look.Skin = SkinColor(number / 3);
    look.HairCut = look.Brows = look.Eyes = number;
    return look;
}

// With raised hands and long hair.
static bool IsInSight(const View& view, const FigurePlace& place, float pixelsPerMetre) {
    // In figure metres around the hips, to each side: at 100 pixels per metre, 180 pixels.
    float reach = 1.8f * pixelsPerMetre;
    glm::vec2 middle = view.ToPixel(place.Bones[int(Bone::Pelvis)].Place);
    return middle.x + reach > view.Area.x && middle.x - reach < view.Area.Right() &&
           middle.y + reach > view.Area.y && middle.y - reach < view.Area.Top();
}

static void DrawBody(Painter& painter, const View& view, const Order& order, const Paint& paint,
                     const FigurePlace& place, const FigureLook& look, const Material& material) {
    FigurePaper paper(view, place, Color::Hex(0x14141F), 0.018f, !paint.TestsDepth);
    // A scale of 0 pixels has to be caught here, before the sketch and the letters use the paper.
    if (paper.PixelsPerMetre() <= 0 || !IsInSight(view, place, paper.PixelsPerMetre())) return;
    if (material.Has("_OutLineColor") && material.GetColor("_OutLineColor").a > 0) {
        constexpr float UsualSize = 10;
        float size = material.Has("_OutLineSize") ? material.GetFloat("_OutLineSize") : UsualSize;
        // A copy, because OnlyLines can't be undone and the body still needs its fills.
        FigurePaper rim = paper;
        // The usual size of 10 gives 0.055, about three times the normal line.
        rim.OnlyLines(material.GetColor("_OutLineColor"), 0.018f + 0.0037f * size);
        FigureSketch around(rim, place, look, material);
        around.Lower();
        around.Upper();
        rim.Draw(painter, order, paint);
        // Brings the body before the rim, so that only what reaches beyond it stays visible. On a
        // flat paper this adds nothing and the order of drawing decides.
        paper.Lift(0.1f);
    }
    FigureSketch sketch(paper, place, look, material);
    sketch.Lower();
    paper.Draw(painter, order, paint);

    Color ink = look.Trim.WithAlpha(paint.Tint.a);
    // They keep to the trunk, which looks short when it bows.
    float seen =
        std::clamp(glm::distance(sketch.OnTrunk(0, 0), sketch.OnTrunk(0, 1)) / BodySize::Trunk, 0.6f, 1.0f);
    float size = seen * place.Scale;
    float narrow = sketch.Breadth();
    // Beyond about 72 degrees from a front or back view the number would be too narrow, and is
    // left out.
    if (narrow > 0.3f) {
        // Must be asked after Lower: its forms have brought the paper forward, so this place lies
        // before the shirt.
        glm::vec3 chest = paper.PlaceOf(sketch.OnTrunk(sketch.Middle(), 0.62f));
        DrawLetters(painter, view, order, look.Number, chest, 0.23f * size, ink, false, narrow);
    }

    sketch.Upper();
    paper.Draw(painter, order, paint);
}

void DrawFigure(Painter& painter, const View& view, const Order& order, const FigurePlace& place,
                const FigureLook& look, const Material& material) {
    Paint paint = material.GetPaint();
    // An invisible figure casts no shadow either.
    if (paint.Tint.a <= 0) return;
    paint.Picture = nullptr;
    // With this property the figure neither tests depth nor hides others by it, and DrawBody
    // therefore gives it a flat paper.
    if (material.Has("_Depth")) paint.TestsDepth = paint.HidesOthers = false;
    constexpr int AfterSolid = 2450;
    bool isFlat = order.Queue >= AfterSolid;  // among widgets, where what comes later lies above
    // Among widgets the shadow has to be painted before the figure, or it would lie on top of the
    // feet.
    if (look.HasShadow && isFlat) DrawShadow(painter, view, order, place, material, paint.Tint.a);
    DrawBody(painter, view, order, paint, place, look, material);
    if (!look.HasShadow || isFlat) return;
    // In the world the shadow gets a queue of its own behind the solid things, whose depth the
    // body can already have filled. The caller's order stays unchanged.
    Order ground = order;
    ground.Queue = AfterSolid;
    DrawShadow(painter, view, ground, place, material, paint.Tint.a);
}

}  // namespace engine
