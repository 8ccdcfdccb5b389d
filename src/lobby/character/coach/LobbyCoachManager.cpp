/*
 * Fills the shared character screen with the player's coaches. InitDetail gathers the ids to step
 * through, readies the viewer and opens the level or rank tab; from then on ShowCharacter runs
 * with each change of coach and sets voice, alarm, ground and viewer. Begin must come before
 * ShowTabs, because ShowTabs shows the first coach at once. The short overrides at the end pass
 * the calls of the tabs on to coachViewer.
 */
#include "lobby/character/coach/LobbyCoachManager.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/ScreenStyles.h"
#include "client/scenes/SceneArgs.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/CoachInstance.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/GachaTextInfo.h"
#include "data/tables/LanguageManager.h"
#include "engine/widgets/Picture.h"
#include "lobby/alarm/NewAlarmManager.h"
#include "lobby/character/coach/LobbyCoachBase.h"
#include "lobby/character/detail/LobbyCharacterUpgrade.h"
#include "lobby/character/detail/OverallRise.h"
#include "ui/SoundManager.h"

COMPONENT(vyr::LobbyCoachManager)

namespace vyr {

std::string LobbyCoachManager::BackMainText() const { return LanguageManager::GetText(LanguageKey::Coach); }

void LobbyCoachManager::InitDetail() {
    // Static, because CharacterScreen keeps only a span over these and reads it again with each
    // tab click, long after this method has returned.
    static constexpr Tab Tabs[] = {
        {UpgradeType::Level, LanguageKey::LevelUp, "kit/glyph arrow-up-bold-circle/F05F"},
        {UpgradeType::Rank, LanguageKey::RankUp, "kit/glyph star/F4CE", AlarmType::CoachRankTab}};
    auto* arg = GetSceneArg<SceneLobbyCoachArg>();
    // Without an argument the wanted id is 0. An id that isn't in the list leaves the index at 0,
    // so the first coach shows.
    Begin(ListCoaches(), arg ? arg->InitCoachId : 0);
    // Before ShowTabs, which ends up in coachViewer->Refresh.
    coachViewer->Init(this);
    bool isRank = arg && arg->InitUpgradeType == CoachUpgradeType::Rank;
    ShowTabs(Tabs, isRank ? UpgradeType::Rank : UpgradeType::Level);
}

void LobbyCoachManager::BackDetail() {
    SoundManager::StopVoice();
    LobbyScene::BackDetail();
}

// The timelines of coaches go by CoachUpgradeType, so the number of UpgradeType can't be passed on
// as the base does. Whatever isn't Rank counts as Level.
int32_t LobbyCoachManager::TimelineOf(UpgradeType type) const {
    return static_cast<int32_t>(type == UpgradeType::Rank ? CoachUpgradeType::Rank : CoachUpgradeType::Level);
}

// Those of the opener in his order, or all.
std::vector<uint64_t> LobbyCoachManager::ListCoaches() {
    std::vector<uint64_t> ids;
    auto add = [&](const std::shared_ptr<CoachInstance>& coach) {
        if (coach && coach->IsKnown() && coach->IsBorned()) ids.push_back(coach->Id());
    };
    if (auto* arg = GetSceneArg<SceneLobbyCoachArg>()) {
        for (const CoachInfo* info : arg->InitCoachList) add(MyPlayer()->GetCoachByClassId(info->ClassId));
    }
    // Also taken when the opener named coaches and none of them passed the test above. Begin gets
    // an empty list only if no coach of the player passes it.
    if (ids.empty()) {
        for (const auto& [id, coach] : MyPlayer()->CoachList) add(coach);
    }
    return ids;
}

std::shared_ptr<CoachInstance> LobbyCoachManager::SelectCoach() const {
    return MyPlayer()->GetCoach(SelectId());
}

void LobbyCoachManager::ShowCharacter() {
    // Only iconic coaches with a text row speak, so for the others nothing further down would end
    // the voice of the one before.
    SoundManager::StopVoice();
    NewAlarmManager::GetInstance().SetSelectCoach(SelectId());
    const CoachInfo& info = *InfoManager::CoachInfos().At(SelectCoach()->ClassId());
    const GachaTextInfo* text = InfoManager::GachaTextInfos().Find(info.GroupId);
    if (text && info.Type == UnitType::Iconic) SoundManager::PlayVoice(text->VoiceFile);
    ScreenStyles::SetUnitBackGroundImg(info.Type, {.Bg = bgTexture});
    Refresh(true);
}

// ---- for its tabs ----

void LobbyCoachManager::Refresh(bool) { coachViewer->Refresh(); }
void LobbyCoachManager::ShowExp(int32_t exp, int32_t prevOverall) { coachViewer->ShowExp(exp, prevOverall); }
void LobbyCoachManager::SetOverallDelay(float seconds) { coachViewer->coachOverall->SetDelay(seconds); }
void LobbyCoachManager::HoldFigure(bool isHeld) { coachViewer->HoldFigure(isHeld); }
Object* LobbyCoachManager::EffectObj() const { return coachViewer->levelUpObj; }
Object* LobbyCoachManager::ViewerObj() const { return coachViewer->GetObject(); }

}  // namespace vyr
