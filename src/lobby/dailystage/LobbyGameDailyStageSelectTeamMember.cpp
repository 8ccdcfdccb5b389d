/*
 * Draws one member of a team, on the court, on the bench or as coach, and leads to the member's
 * scene in the lobby. Init wires the tap once; Set can then be called again and again, because the
 * tap reads _id at the time it comes. An id of 0 stands both for a lent member and for an empty
 * place, so Set also looks at the pointer to tell them apart. The owner answers a tap through
 * SetSelect, and the detail button that this turns on opens the scene with the same _id.
 */
#include "lobby/dailystage/LobbyGameDailyStageSelectTeamMember.h"

#include "client/scenes/SceneArgs.h"
#include "data/enums/LanguageKey.h"
#include "data/records/CoachInstance.h"
#include "data/records/UnitInstance.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "lobby/shell/LobbyManager.h"
#include "ui/figure/CommonUnitAnimator.h"
#include "ui/figure/UnitAnimator.h"
#include "ui/icon/CommonCoachIcon.h"
#include "ui/icon/CommonUnitIcon.h"
#include "ui/icon/CommonUnitObj.h"

COMPONENT(vyr::LobbyGameDailyStageSelectTeamUnitObj)
COMPONENT(vyr::LobbyGameDailyStageSelectTeamUnitIcon)
COMPONENT(vyr::LobbyGameDailyStageSelectTeamCoachIcon)

namespace vyr {

namespace {

void OpenUnit(uint64_t id) {
    LobbyManager::GetInstance()->AddLobbyScene(SceneType::LobbyCharacter, SceneLobbyCharacterArg{id, {}, {}});
}

// Grey, and without the stars that nobody has earned.
void ShowLent(CharacterCard& icon, bool isLent) {
    icon.SetHave(!isLent);
    icon.notHaveLabel->SetText(LanguageManager::GetText(LanguageKey::Rental));
    icon.rankGridObj->Off();
}

}  // namespace

// ---- on the court ----

void LobbyGameDailyStageSelectTeamUnitObj::Init(std::function<void(uint64_t id)> clickAction) {
    _clickAction = std::move(clickAction);
    unitObj->Init(20, [this] { _clickAction(_id); });
}

void LobbyGameDailyStageSelectTeamUnitObj::Set(std::shared_ptr<const UnitInstance> unit, int32_t schoolId) {
    constexpr int32_t full = 100;
    _id = unit ? unit->Id() : 0;
    // Three cases: no unit gives false, an own unit with id 57 gives false, a lent unit with id 0
    // gives true.
    bool isLent = unit && _id == 0;
    rentalObj->SetActive(isLent);
    unitObj->Set(unit, schoolId, BattleType::DailyStage, nullptr, 0, 0);
    unitObj->SetGrey(isLent);
    // A lent unit shows 100 health; an own one keeps what unitObj->Set made of it.
    if (isLent) unitObj->SetHealth(full);
}

// SelectMember turns the button on for an id other than 0, so the scene opens with a unit that the
// player owns.
void LobbyGameDailyStageSelectTeamUnitObj::ShowDetail() { OpenUnit(_id); }

// ---- on the bench ----

void LobbyGameDailyStageSelectTeamUnitIcon::Init(std::function<void(uint64_t id)> clickAction) {
    constexpr float Scale = 0.4f;
    _clickAction = std::move(clickAction);
    icon->Init(20, Scale, false);
    icon->SetSmall();
    icon->SetClickAction([this](CommonUnitIcon&) { _clickAction(_id); });
}

void LobbyGameDailyStageSelectTeamUnitIcon::Set(std::shared_ptr<const UnitInstance> unit, int32_t schoolId) {
    _id = unit ? unit->Id() : 0;
    icon->SetActive(unit != nullptr);  // nobody can be put there
    // Without a unit the icon is off by now, and the lines below would have nothing to draw.
    if (!unit) return;
    icon->Set(unit, schoolId, BattleType::DailyStage, nullptr, 0, 0);
    icon->healthProgressObj->Off();
    ShowLent(*icon, _id == 0);
}

void LobbyGameDailyStageSelectTeamUnitIcon::ShowDetail() { OpenUnit(_id); }

void LobbyGameDailyStageSelectTeamCoachIcon::Init(std::function<void(uint64_t id)> clickAction) {
    constexpr float Scale = 0.4f;
    _clickAction = std::move(clickAction);
    icon->Init(20, Scale, false, [this] { _clickAction(_id); });
    icon->SetShowPieceProgressObj(false);
    icon->nameLabel->Off();
}

void LobbyGameDailyStageSelectTeamCoachIcon::Set(std::shared_ptr<const CoachInstance> coach,
                                                 int32_t schoolId) {
    _id = coach ? coach->Id() : 0;
    icon->SetActive(coach != nullptr);
    // An empty place has _id 0 by now, so a later selection can't match it.
    if (!coach) return;
    icon->Set(coach, false, schoolId);
    ShowLent(*icon, _id == 0);
}

void LobbyGameDailyStageSelectTeamCoachIcon::ShowDetail() {
    LobbyManager::GetInstance()->AddLobbyScene(SceneType::LobbyCoach, SceneLobbyCoachArg{_id, {}, {}});
}

}  // namespace vyr
