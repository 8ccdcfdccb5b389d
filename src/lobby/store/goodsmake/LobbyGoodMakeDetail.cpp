/*
 * Shows one recipe: what it makes, how long it lasts and, depending on UseOverall, either the
 * materials view or the players view. Set must come before Show, since Show and the helpers read
 * the schedule and its table row. Both child views get this object in Init and call back into it:
 * RefreshMaxCount for the title, Check before making, ShowTarget after it. When the countdown
 * ends, a popup hands control to the callback that Init was given.
 */
#include "lobby/store/goodsmake/LobbyGoodMakeDetail.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/ScheduleInstances.h"
#include "data/tables/GoodsMakeInfo.h"
#include "data/tables/LanguageManager.h"
#include "engine/Bound.h"
#include "engine/widgets/Label.h"
#include "lobby/store/goodsmake/LobbyGoodMakeMaterial.h"
#include "lobby/store/goodsmake/LobbyGoodMakeOverall.h"
#include "lobby/store/goodsmake/LobbyGoodMakeSchedule.h"
#include "lobby/store/goodsmake/target/LobbyGoodMakeDetailType.h"
#include "ui/front/FrontUiManager.h"
#include "ui/pieces/Countdown.h"

COMPONENT(vyr::LobbyGoodMakeDetail)

namespace vyr {

void LobbyGoodMakeDetail::Init(std::function<void()> ended) {
    _ended = std::move(ended);
    makeMaterial->Init(this);
    makeOverall->Init(this);
}

void LobbyGoodMakeDetail::Set(std::shared_ptr<GoodsMakeScheduleInstance> schedule) {
    _currentSchedule = std::move(schedule);
    _currentInfo = InfoManager::GoodMakeInfos().At(_currentSchedule->GoodsMakeClassId);
}

void LobbyGoodMakeDetail::Show() {
    // A recipe that needs an overall of 1 or more is paid in players, one with 0 in materials. The
    // title isn't set here: the chosen view calls RefreshMaxCount while it refreshes.
    bool isOfUnits = _currentInfo->UseOverall >= 1;
    ShowTarget();
    makeMaterial->SetActive(!isOfUnits);
    makeOverall->SetActive(isOfUnits);
    isOfUnits ? makeOverall->Refresh() : makeMaterial->Show();
    // With a UseOverallCount of 5 the text gets that 5 as its argument. With 0 there is no limit
    // to name, so another text is taken.
    bool hasMost = isOfUnits && _currentInfo->UseOverallCount > 0;
    textLabel->SetText(
        hasMost ? LanguageManager::GetText(LanguageKey::MakeOverallText, _currentInfo->UseOverallCount)
                : LanguageManager::GetText(isOfUnits ? LanguageKey::OverallUseUnitEmpty
                                                     : LanguageKey::MakeMaterialText));
    LobbyGoodMakeScheduleObj::ShowTime(*remainTimeObj, *remainTime, _currentSchedule->EndDate,
                                       Bound(this, &LobbyGoodMakeDetail::ShowEnd));
}

void LobbyGoodMakeDetail::ShowTarget() {
    const RewardGoodFixed& target = _currentInfo->TargetGoods.at(0);
    // All go off first, or the view for the last recipe's kind of good could stay on beside the
    // new one.
    for (LobbyGoodMakeDetailType& type : detailTypes) type.Off();
    LobbyGoodMakeDetailType& detail = GetDetail(target.Type);
    detail.On();
    detail.SetDetail(target);
}

LobbyGoodMakeDetailType& LobbyGoodMakeDetail::GetDetail(GoodType type) const {
    // These values index detailTypes, so their order must match the Each list in the header. Kinds
    // without a case of their own use Normal.
    enum DetailType { Normal, Unit, Skill, Equipment, Coach };
    switch (type) {
        case GoodType::Unit:
        case GoodType::UnitOrPiece: return detailTypes[Unit];
        case GoodType::Equipment: return detailTypes[Equipment];
        case GoodType::SkillPiece: return detailTypes[Skill];
        case GoodType::Coach:
        case GoodType::CoachOrPiece: return detailTypes[Coach];
        default: return detailTypes[Normal];
    }
}

void LobbyGoodMakeDetail::ShowEnd() {
    FrontUiManager::ShowCommonPopup("", LanguageManager::GetText(LanguageKey::ScheduleUpdate), _ended);
}

// ---- how often, and until when ----

bool LobbyGoodMakeDetail::IsMaxMake() const {
    int32_t most = _currentSchedule->MakeMaxCount;
    // A MakeMaxCount of 0 means no limit, and the player's count isn't looked up then.
    return most > 0 && MyPlayer()->GetPlayerGoodMakeCount(_currentSchedule->Id) >= most;
}

void LobbyGoodMakeDetail::RefreshMaxCount() {
    std::string title = LanguageManager::GetTypeText(LanguageType::GoodMakeName, _currentInfo->ClassId);
    std::string count = LobbyGoodMakeScheduleObj::RemainCountText(*_currentSchedule);
    // The count is empty for a recipe without a limit, and then no brackets are shown. With a
    // limit of 5 and 2 made, the brackets end in 3/5.
    titleLabel->SetText(count.empty() ? title : FormatText("{0} ({1})", title, count));
}

bool LobbyGoodMakeDetail::Check(bool hasAll, LanguageKey lack) const {
    // The clock is read at the tap, since time can run out while the recipe is open. At exactly
    // EndDate it can still be made.
    bool isOver = InfoManager::Now() > _currentSchedule->EndDate;
    if (!IsMaxMake() && hasAll && !isOver) return true;
    // One reason is told: the limit goes before missing goods, and the end is named only if
    // neither of those applies.
    FrontUiManager::ShowToast(IsMaxMake() ? LanguageKey::GoodMakeMaxCount
                              : hasAll    ? LanguageKey::GoodMakeScheduleEnd
                                          : lack);
    return false;
}

}  // namespace vyr
