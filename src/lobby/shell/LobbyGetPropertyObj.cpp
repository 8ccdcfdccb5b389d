/*
 * Plays one reward icon: it picks the sprite for the good, places it at the start, lets it burst
 * outwards and then flies it to its target. Show sets up the picture and hands the motion to the
 * CoPlay routine, which waits out each leg, reports the arrival and turns the object off.
 */
#include "lobby/shell/LobbyGetPropertyObj.h"

#include <glm/gtc/constants.hpp>

#include "data/tables/LanguageManager.h"
#include "data/tables/RewardGood.h"
#include "engine/Random.h"
#include "engine/Tween.h"
#include "engine/widgets/Sprite.h"

COMPONENT(vyr::LobbyGetPropertyObj)

namespace vyr {

namespace {

struct Icon {
    const char* Name;
    float Width, Height;
};

// A type without a picture gives an Icon whose Name is null, and Show tests for that before it
// touches the sprite.
Icon IconOfProperty(PropertyType type) {
    switch (type) {
        case PropertyType::Gold: return {"gold", 80, 80};
        case PropertyType::RubyFree:
        case PropertyType::RubyPaid:
        case PropertyType::RubyCommon: return {"wing", 80, 80};
        case PropertyType::BettingGold: return {"lightstick", 75, 75};
        case PropertyType::LiveCoin: return {"live_point", 55, 70};
        case PropertyType::MyRoomCoin: return {"myroomcoin", 85, 85};
        case PropertyType::PvpCoin: return {"pvppoint_icon", 66, 94};
        case PropertyType::GachaMileage: return {"mileage_pink", 85, 85};
        case PropertyType::TournamentCoin: return {"tournamentcoin", 80, 80};
        case PropertyType::RealPvpCoin: return {"realpvpcoin", 80, 76};
        case PropertyType::FanCoin: return {"teamfancoin2", 80, 80};
        default: return {};
    }
}

Icon IconOf(const RewardGoodFixed& good) {
    if (good.Type == GoodType::Property) return IconOfProperty(PropertyType(good.TypeValue));
    if (good.Type == GoodType::ActEventGold) return {"actevent_gold", 80, 80};
    // TypeValue has a meaning only together with Type, so both are compared; the same number under
    // another type is a different good.
    if (good.Type == GoodType::PlayerValue && good.TypeValue == int32_t(PlayerValueType::AddExp)) {
        bool isJapanese = LanguageManager::Code() == LanguageManager::LanguageCode::Jpn;
        return {isJapanese ? "player_exp_jpn" : "player_exp", 70, 65};
    }
    if (good.Type == GoodType::PlayerValue && good.TypeValue == int32_t(PlayerValueType::AddPassPoint))
        return {"vyrpoint_icon_whiteline", 70, 70};
    return {};  // it keeps the one before
}

}  // namespace

void LobbyGetPropertyObj::Show(const RewardGoodFixed& good, glm::vec3 from, glm::vec3 to, float scatterTime,
                               float flightTime, std::function<void()> arrived) {
    Tween::CancelAll(GetObject());
    On();
    if (Icon icon = IconOf(good); icon.Name) {
        iconSprite->SetName(icon.Name);
        iconSprite->SetSize(icon.Width, icon.Height);
    }
    GetObject()->SetPosition(from);
    StartRoutine(CoPlay(to, scatterTime, flightTime, std::move(arrived)));
}

Routine LobbyGetPropertyObj::CoPlay(glm::vec3 to, float scatterTime, float flightTime,
                                    std::function<void()> arrived) {
    constexpr float Nearest = 50, Farthest = 250;
    float angle = Random::Between(0.0f, glm::two_pi<float>()), distance = Random::Between(Nearest, Farthest);
    // Tweens work in the parent's space, so this is a point 50 to 250 units from the parent's
    // origin: angle 0 and distance 100 give (100, 0, 0).
    glm::vec3 scattered = distance * glm::vec3(std::cos(angle), std::sin(angle), 0);
    TweenPosition(GetObject(), scattered, scatterTime).Ease(EaseType::easeOutExpo);
    co_await Seconds(scatterTime);

    // The target comes in world space and is converted only now, after the scatter, so it fits
    // where the parent stands at this moment.
    TweenPosition(GetObject(), GetObject()->Parent()->ToLocal(to), flightTime).Ease(EaseType::easeInExpo);
    co_await Seconds(flightTime);
    // The callback may be empty. It runs before the object is turned off, at the moment when the
    // icon has reached the target.
    if (arrived) arrived();
    Off();
}

}  // namespace vyr
