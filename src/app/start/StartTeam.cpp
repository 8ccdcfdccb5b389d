/*
 * Sets six figures on the title and moves a ball, a star and a trail by the clip of one of them,
 * the hitter. OnWake builds the figures and keeps where ball, trail and star were laid out;
 * OnLateStep needs both, so it must come later. Each late step turns the hitter's progress into
 * seconds, finds his hand, and places the ball, then star and trail. No clock of its own runs
 * here, so the ball stays in step with the hitter.
 */
#include "app/start/StartTeam.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

#include "core/client/RenderQueueModifier.h"
#include "engine/Ease.h"
#include "engine/widgets/Sprite.h"
#include "engine/world/Animator.h"
#include "engine/world/Figure.h"
#include "engine/world/Material.h"

COMPONENT(vyr::StartTeam)

namespace vyr {
namespace {

constexpr float FigureHeight = 1.8f;  // in its own units, with some room above
constexpr const char* Only = "Only";  // the state of each: he does one thing for ever

struct Player {
    const char* Number;
    uint32_t Shirt, Hair;
    int Person;
    const char* Clip;
    Mood Face;
    uint32_t Rim = 0;
    bool IsMirrored = false;
};
// Those behind first.
constexpr int Hitter = 2, Blocker = 3;
// Entry i fills places[i], so there must be one for each of the six places, and Hitter and Blocker
// must follow when the order changes.
constexpr Player Players[] = {{"1", 0x337755, 0x1D9E75, 0, "win_6", Mood::Glad},
                              {"5", 0x11AABB, 0x6A1F8A, 1, "title_Step", Mood::Amazed},
                              {"10", 0x225599, 0x4A5A8A, 4, "title_Spike", Mood::Shouting, 0xFFD45C},
                              {"8", 0x667788, 0x6A1F8A, 5, "title_Block", Mood::Shouting, 0xC9E6FF},
                              {"7", 0x8855CC, 0x4A5A8A, 2, "title_Dig", Mood::Calm},
                              {"9", 0xEE7722, 0xB03A5A, 3, "title_Dig", Mood::Eager, 0, true}};

// In seconds of the hitter's clip: the ball falls from above the name, is hit, and flies back.
constexpr float Fall = 7.7f, Hit = 0.82f, Back = Hit + 0.35f, Shown = Hit + 0.07f;
constexpr float StarFades = 3.8f, StarGone = 4.1f, TrailFades = 4, TrailGone = 4.4f;

// 0 up to from, 1 after to, and linear between: from Hit (0.82) to Back (1.17), second 0.995 gives
// 0.5. The two ends must differ.
float PartBetween(float from, float to, float now) {
    return std::clamp((now - from) / (to - from), 0.0f, 1.0f);
}

}  // namespace

void StartTeam::OnWake() {
    for (int i = 0; i < places.Count(); i++) {
        Animator* player = MakePlayer(i);
        if (i == Hitter) _hitter = player;
    }
    // Read before the first late step moves all three, since the later sums start from the layout.
    _ballPlace = ball->GetObject()->LocalPosition();
    _trailPlace = trail->GetObject()->LocalPosition();
    _starPlace = star->GetObject()->LocalPosition();
}

Animator* StartTeam::MakePlayer(int index) {
    const Player& player = Players[index];
    FigureLook look = FigureLook::Somebody(player.Person);
    look.Shirt = Color::Hex(player.Shirt);
    look.Hair = Color::Hex(player.Hair);
    look.Number = player.Number;
    look.Face = static_cast<int>(player.Face);
    Widget& place = places[index];
    Animator* animator = MakeFigure("player", place.GetObject(), look);
    animator->IsMirrored = player.IsMirrored;
    animator->IsRealTime = true;
    Rect area = place.Area();
    Object& object = *animator->GetObject();
    object.SetLocalPosition({area.x + area.width / 2, area.y, 0});
    object.SetLocalScale(glm::vec3(area.height / FigureHeight));
    object.SetLocalAngles({0, 180, 0});
    object.SetLayerOfAll(GetObject()->Layer());
    Material& material = animator->GetObject()->GetComponentInChildren<Figure>(true)->OwnMaterial();
    material.SetFloat("_Depth", 0);  // the interface is flat: what comes later lies above
    // A Rim of 0 leaves the material's outline as it is, so pure black cannot be chosen as a rim.
    if (player.Rim) {
        constexpr float Thin = 5;
        material.SetColor("_OutLineColor", Color::Hex(player.Rim));
        material.SetFloat("_OutLineSize", Thin);
    }
    auto* queue = object.AddComponent<RenderQueueModifier>();
    queue->SetDepthGap(0);
    queue->Set(&place, RenderQueueModifier::RenderType::FRONT, true);
    animator->AddState(Only, player.Clip, true);
    constexpr float ReadyToJump = 0.9f;
    animator->Play(Only, index == Hitter || index == Blocker ? ReadyToJump : 0);
    return animator;
}

// ---- The ball ----

glm::vec2 StartTeam::HittingHand() const {
    constexpr float Above = 16;
    glm::vec3 hand = GetObject()->ToLocal(_hitter->GetBone(Bone::RightHand)->Position());
    return glm::vec2(hand) + glm::vec2(0, Above);
}

void StartTeam::OnLateStep() {
    // Only the fraction of Part counts: with a clip of 8 seconds, 2.25 gives second 2.
    float second = std::fmod(_hitter->Part(), 1.0f) * _hitter->SecondsOf(Only);
    glm::vec2 hand = HittingHand();
    // ShowBall goes first, because ShowHit reads the position that the ball has just been given.
    ShowBall(second, hand);
    ShowHit(second, hand);
}

void StartTeam::ShowBall(float second, glm::vec2 hand) {
    constexpr float ArcHeight = 150, SizeAtHand = 0.3f;
    float length = _hitter->SecondsOf(Only);
    bool isFalling = second < Hit || second > Fall;
    // The fall runs across the clip's end. With a clip of 8 seconds it lasts from 7.7 to 8.82, so
    // second 0.26 counts as 8.26 and way is 0.5. After the hit way runs from 1 back to 0, and
    // stays there until the next fall.
    float way = isFalling ? PartBetween(Fall, length + Hit, second < Hit ? second + length : second)
                          : 1 - Ease(EaseType::easeOutCubic, PartBetween(Hit, Back, second));
    // A parabola that is 0 at both ends and 150 halfway; the flight back has no arc.
    float arc = isFalling ? ArcHeight * 4 * way * (1 - way) : 0;
    // hand is a copy, so ShowHit still gets the true height.
    hand.y = std::max(hand.y, _starPlace.y);  // it falls to where he will be
    glm::vec2 place = glm::mix(_ballPlace, hand, way) + glm::vec2(0, arc);
    ball->GetObject()->SetLocalPosition({place, 0});
    ball->GetObject()->SetLocalScale(glm::vec3(glm::mix(1.0f, SizeAtHand, way)));
    // The glow belongs to the resting ball: it is gone once way reaches 0.25.
    ballGlow->SetAlpha(1 - std::min(way * 4, 1.0f));
}

// The trail is painted from the star to the ball's place: it is turned and stretched to where both are now.
void StartTeam::ShowHit(float second, glm::vec2 hand) {
    // Star and trail appear together within 0.07 seconds of the hit, then each fades by its own
    // times.
    float shown = second < Hit ? 0 : PartBetween(Hit, Shown, second);
    star->GetObject()->SetLocalPosition({hand, 0});
    star->SetAlpha(shown * (1 - PartBetween(StarFades, StarGone, second)));
    trail->SetAlpha(shown * (1 - PartBetween(TrailFades, TrailGone, second)));

    // Ball and star must be laid out apart, as the length of painted is a divisor: painted 200
    // long and now 100 apart gives size 0.5.
    glm::vec2 painted = _ballPlace - _starPlace, way = glm::vec2(ball->GetObject()->LocalPosition()) - hand;
    float size = glm::length(way) / glm::length(painted);
    float turn = std::atan2(way.y, way.x) - std::atan2(painted.y, painted.x);
    // The trail's offset from the star is scaled and turned like the trail itself, or its end
    // would leave the hand. A quarter turn takes (10, 0) to (0, 10).
    glm::vec2 middle = (_trailPlace - _starPlace) * size;
    glm::vec2 turned(middle.x * std::cos(turn) - middle.y * std::sin(turn),
                     middle.x * std::sin(turn) + middle.y * std::cos(turn));
    trail->GetObject()->SetLocalPosition({hand + turned, 0});
    trail->GetObject()->SetLocalAngles({0, 0, glm::degrees(turn)});
    trail->GetObject()->SetLocalScale(glm::vec3(size));
}

}  // namespace vyr
