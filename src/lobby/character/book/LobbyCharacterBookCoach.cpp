/*
 * Shows one coach in the book at a chosen level and rank. Init takes these from the player's own
 * coach, if there is one, and the popup opened by ClickPreviewBtn can change them through
 * CloseCustomPopup. Both lead to StatRefresh, which starts a routine that fills the texts first
 * and moves the overall gauge only after the manager's timeline has ended. Name, school and type
 * do not depend on level or rank and are set apart, in ShowFacts.
 */
#include "lobby/character/book/LobbyCharacterBookCoach.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/CoachInstance.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/ExpTableInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/SchoolInfo.h"
#include "engine/Bound.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Sprite.h"
#include "lobby/character/book/LobbyCharacterBookManager.h"
#include "lobby/character/book/PopupCoachCustomStat.h"
#include "lobby/character/popups/StatSheet.h"
#include "lobby/squad/CoachBuffText.h"
#include "ui/ResourceManager.h"
#include "ui/icon/CommonCoachIcon.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::LobbyCharacterBookCoach)

namespace vyr {

void LobbyCharacterBookCoach::Init(LobbyCharacterBookManager* manager, const CoachInfo& coach) {
    _manager = manager;
    // Only the address is kept, so the coach's record must outlive this object.
    _coach = &coach;
    // A coach that is not owned or not born leaves the preview at its initial level and rank.
    if (std::shared_ptr<CoachInstance> own = MyPlayer()->GetCoachByClassId(coach.ClassId);
        own && own->IsBorned()) {
        _previewLevel = own->Level();
        _previewRank = own->Rank();
    }
    _icon = MakeIcon<CommonCoachIcon>(iconObj, 20, 0.92f, false, nullptr);
    _icon->nameLabel->Off();
    _overallGauge.Init(this, overallProgressSprite, overallLabel);
    _overallGauge.Set(0, 0, OverallGauge::Type::Coach);
    ShowFacts();
    StatRefresh();
}

void LobbyCharacterBookCoach::ShowFacts() {
    nameLabel->SetText(LanguageManager::GetTypeText(LanguageType::CoachName, _coach->ClassId));
    schoolLabel->SetText(StatSheet::Fact(
        LanguageKey::School, LanguageManager::GetTypeText(LanguageType::SchoolName, _coach->School)));
    bool isHead = _coach->CoachType == CoachType::HeadCoach;
    typeLabel->SetText(StatSheet::Fact(
        LanguageKey::CoachTypeName,
        LanguageManager::GetText(isHead ? LanguageKey::CoachTypeHeadCoach : LanguageKey::CoachTypeCoach)));
    // A school that is not found leaves the picture as it is.
    if (const SchoolInfo* school = InfoManager::SchoolInfos().Find(_coach->School))
        ResourceManager::SetSchoolIconTexture(*schoolTexture, school->ImgId);
}

void LobbyCharacterBookCoach::StatRefresh() {
    // Ends a routine that may still wait for the timeline, so that it does not move the gauge
    // alongside the new one.
    _coStatRefresh.Stop();
    StartRoutine(_coStatRefresh, CoStatRefresh());
}

Routine LobbyCharacterBookCoach::CoStatRefresh() {
    const ExpTableInfo& levels = *InfoManager::ExpTableInfos().At(ConstantInfo::Coach.ExpTableId);
    // The icon takes total experience, not a level, so the level is converted by the coaches'
    // table.
    _icon->Set(_coach, levels.LevelToTotalExp(_previewLevel), _previewRank, 0, false);
    _icon->SetShowPieceProgressObj(false);
    levelLabel->SetText(LanguageManager::GetText(LanguageKey::CollectionLevelText, _previewLevel));
    rankLabel->SetText(LanguageManager::GetText(LanguageKey::CollectionRankText, _previewRank));
    statDetailLabel->SetText(CoachBuffLines(*_coach, _previewLevel, _previewRank));
    while (!_manager->IsTimelineEnd()) co_await NextFrame();
    int32_t overall = CoachInstance::GetOverall(_coach->ClassId, _previewLevel, _previewRank);
    // Moves from the overall shown last to the new one and remembers the new: after 50, a result
    // of 62 calls Set with 50 and 62. A routine stopped during the wait leaves _shownOverall as it
    // was.
    _overallGauge.Set(std::exchange(_shownOverall, overall), overall, OverallGauge::Type::Coach);
}

void LobbyCharacterBookCoach::ClickPreviewBtn() {
    PopupManager::Show<PopupCoachCustomStat>(
        {.coach = _coach,
         .level = _previewLevel,
         .rank = _previewRank,
         .closed = Bound(this, &LobbyCharacterBookCoach::CloseCustomPopup)});
}

void LobbyCharacterBookCoach::CloseCustomPopup(int32_t level, int32_t rank) {
    _previewLevel = level;
    _previewRank = rank;
    StatRefresh();
}

}  // namespace vyr
