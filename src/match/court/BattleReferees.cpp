/*
 * Builds the referees that a map lists and passes commands on to them. Make replaces the whole
 * set, and the other calls work on whatever it left in the dictionary. Whether line judges are
 * wanted is remembered apart from the referees, so it outlasts both hiding and a new Make.
 */
#include "match/court/BattleReferees.h"

#include "app/GameManager.h"
#include "core/client/ToGlm.h"
#include "data/tables/BattleMapInfo.h"
#include "match/court/BattleGround.h"
#include "ui/SoundManager.h"

COMPONENT(vyr::BattleReferees)

namespace vyr {

void BattleReferees::Make(const BattleMapInfo& map) {
    for (const auto& [type, referee] : _referees) referee->GetObject()->Destroy();
    _referees.Clear();
    for (const BattleMapInfo::RefereeUnit& unit : map.RefereeUnits) {
        RefereeType type = static_cast<RefereeType>(unit.RefereeType);
        BattleReferee* referee = BattleReferee::MakeNew(unit.ExtraUnitId, type);
        Object& object = *referee->GetObject();
        // The parent comes first, since attaching puts the object at the parent's origin and would
        // undo a position set before.
        object.SetParentAtOrigin(GetObject());
        object.SetLocalScale(glm::vec3(BattleGround::PersonScale()));
        object.SetPosition(ToGlm(unit.Position));
        object.SetLocalAngles(ToGlm(unit.Rotation));
        object.SetLayerOfAll(GameManager::GetLayer(CameraLayer::BattleMap));
        _referees.Add(type, referee);
    }
}

void BattleReferees::ShowReferee() {
    for (const auto& [type, referee] : _referees) {
        if (type == RefereeType::Main || _hasLineJudges) referee->Show();
    }
}

void BattleReferees::HideReferee() {
    for (const auto& [type, referee] : _referees) referee->Hide();
}

void BattleReferees::ShowLineJudges(bool isShown) {
    _hasLineJudges = isShown;
    for (const auto& [type, referee] : _referees) {
        if (type != RefereeType::Main) isShown ? referee->Show() : referee->Hide();
    }
}

void BattleReferees::Follow(Object* target) {
    for (const auto& [type, referee] : _referees) referee->Follow(target);
}

void BattleReferees::PlayReferee(RefereeType type, RefereeAniType aniType) {
    // A type that the map lacks gives a null referee; the routine then skips the signal but still
    // whistles.
    const Ref<BattleReferee>* referee = _referees.Find(type);
    StartRoutine(CoPlayReferee(referee ? *referee : nullptr, aniType));
}

Routine BattleReferees::CoPlayReferee(Ref<BattleReferee> referee, RefereeAniType aniType) {
    constexpr float delay = 0.5f;
    co_await Seconds(delay);
    if (referee) referee->PlayAni(aniType);
    // For a serve the signal comes after 0.5 s and the whistle after 1 s. From Ball_In upwards
    // both come at 0.5 s, which relies on the order of the enum's values.
    if (aniType == RefereeAniType::ReadyServe_1 || aniType == RefereeAniType::ReadyServe_2) {
        co_await Seconds(delay);
        SoundManager::PlaySfxSound(ExceptionSfxType::RefereeWhistle01, false);
    } else if (aniType >= RefereeAniType::Ball_In) {
        SoundManager::PlaySfxSound(ExceptionSfxType::RefereeWhistle02, false);
    }
}

}  // namespace vyr
