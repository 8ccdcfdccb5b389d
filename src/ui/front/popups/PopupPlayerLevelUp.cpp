/*
 * Celebrates a new level of the player: the numbers before and after, the best characters on the
 * steps, and what has been opened by now. ShowDetail works out the level before, marks the new one
 * as shown and collects in _contents what the player has not yet seen. ShowNextContent then takes
 * one entry at a time from that queue. The callback in _closed runs once, at the close or when a
 * second Show replaces it.
 */
#include "ui/front/popups/PopupPlayerLevelUp.h"

#include <algorithm>
#include <functional>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/UnitInstance.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/PlayerExpRewardInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Sprite.h"
#include "ui/ResourceManager.h"
#include "ui/SoundManager.h"
#include "ui/figure/CommonUnitAnimator.h"
#include "ui/figure/TeamColors.h"
#include "ui/figure/UnitAnimator.h"
#include "ui/front/FrontUiManager.h"
#include "ui/front/popups/PopupHelp.h"
#include "ui/pieces/FallingPaper.h"
#include "ui/popup/PopupGroup.h"

COMPONENT(vyr::PopupPlayerLevelUp)

namespace vyr {

void PopupPlayerLevelUp::InitDetail() {
    titleLabel->SetText(LanguageManager::GetText(LanguageKey::LevelUp));
    levelLabel->SetText(LanguageManager::GetText(LanguageKey::PlayerLevel));
    staminaLabel->SetText(LanguageManager::GetText(LanguageKey::MaxStamina));
    staminaTextLabel->SetText(LanguageManager::GetText(LanguageKey::SquadLevelUpStaminaText));
    openLabel->SetText(LanguageManager::GetText(LanguageKey::Open));
    okLabel->SetText(LanguageManager::GetText(LanguageKey::Ok));
}

void PopupPlayerLevelUp::Show(Values values) {
    PopupGroup& popups = *FrontUiManager::GetInstance()->popups;
    // Holds its own copy of the values, so it doesn't depend on how long Show lasts. The cast fits
    // because the popup is asked for by this same type below.
    auto set = [values = std::move(values)](PopupBase& popup) {
        static_cast<PopupPlayerLevelUp&>(popup).SetDetail(values);
    };
    popups.Open(popups.GetOrMake(TypeOf<PopupPlayerLevelUp>()), set, nullptr, true);
}

// Whoever waits for the level before goes on at once.
void PopupPlayerLevelUp::SetDetail(const Values& values) {
    // The new callback is stored before the old one runs, so whatever the old one starts finds the
    // new state.
    if (std::function<void()> before = std::exchange(_closed, values.closed)) before();
}

static std::string Grown(int32_t before, int32_t now) {
    // From 50 to 55 both numbers appear with an arrow; when nothing has grown, as from 55 to 55,
    // only the present one does.
    return (before < now ? "[BCD0F2]" + std::to_string(before) + " → [-]" : "") + std::to_string(now);
}

void PopupPlayerLevelUp::ShowDetail() {
    ClientPlayerInstance* player = MyPlayer();
    if (!player) return Close();
    const PlayerExpRewardInfo& rewards = InfoManager::PlayerExpRewardInfo();
    // Several levels can be gained at once: last shown at 4 and now at 7, it reads 4 → 7. Without
    // a new level it takes the one below, 6 → 7. This must be read before LevelShown is
    // overwritten in the next line.
    int32_t level = player->Level(), levelBefore = player->HasNewLevel() ? player->LevelShown : level - 1;
    player->LevelShown = level;
    levelNumLabel->SetText(std::to_string(level));
    // The labels go in pairs, two to a level: at level 2 they read 2, 2, 1, 1, and those after
    // that stay empty, as there is no level 0.
    for (int i = 0; i < stepLabels.Count(); i++)
        stepLabels[i].SetText(level > i / 2 ? std::to_string(level - i / 2) : "");
    staminaNumLabel->SetText(Grown(rewards.GetMaxStamina(levelBefore), rewards.GetMaxStamina(level)));
    unitLevelNumLabel->SetText(Grown(levelBefore, level));  // players rise as far as the team

    ShowFigures();
    FrontUiManager::PlayBlink();
    SoundManager::PlaySfxSound(ExceptionSfxType::TierUp);
    _contents.clear();
    for (OpenContentType type : EnumMembers<OpenContentType>()) {
        const bool* isShown = player->FrontUiOpenContentShowDict.Find(type);
        // A type without an entry counts as not seen yet, just like one whose entry is false.
        if (player->IsOpenedContent(type) && !(isShown && *isShown)) _contents.push_back(type);
    }
    // Either the opened content or the level of the characters is shown, never both.
    content->SetActive(!_contents.empty());
    unitLevel->SetActive(_contents.empty());
    if (!_contents.empty()) ShowNextContent();
}

void PopupPlayerLevelUp::ShowFigures() {
    constexpr int Best = 2;  // those on the highest steps
    std::vector<const UnitInstance*> units;
    for (const auto& [id, unit] : MyPlayer()->UnitList) {
        if (unit->IsBorned()) units.push_back(unit.get());
    }
    // Highest level first. Being stable, the sort leaves characters of equal level in the order of
    // the player's list.
    std::ranges::stable_sort(units, std::greater(), &UnitInstance::Level);
    for (int i = 0; i < figures.Count(); i++) {
        // With fewer characters than figures, the figures left over are hidden.
        bool isThere = size_t(i) < units.size();
        figures[i].SetActive(isThere);
        if (!isThere) continue;
        figures[i].SetUnit(units[size_t(i)]->ClassId(), TeamColors::MySchool(), units[size_t(i)]->ModelId);
        figures[i].Cheer(i);
        if (i < Best) figures[i].UnitAnimator()->SetRim(UnitAnimator::Gold);
    }
}

// Each has a page in the help, whose words also tell about it here.
static HelpType HelpOf(OpenContentType type) {
    switch (type) {
        case OpenContentType::VyrTv: return HelpType::VyrTv;
        case OpenContentType::SpecialMission: return HelpType::SpecialEvent;
        case OpenContentType::Tournament: return HelpType::Tournament;
        case OpenContentType::Pvp: return HelpType::PvPMatch;
        case OpenContentType::DailyMatch: return HelpType::DailyMatch;
        case OpenContentType::DayDungeon: return HelpType::DayDungeon;
        case OpenContentType::RealPvp: return HelpType::RealPvP;
        default: return HelpType::None;
    }
}

void PopupPlayerLevelUp::ShowNextContent() {
    // The queue must not be empty here; ShowDetail checks that before its call.
    OpenContentType type = _contents.front();
    _contents.pop_front();
    // Noted as seen as soon as its turn comes, so that the next level up doesn't queue it again.
    MyPlayer()->SetFrontUiOpenContentShow(type);
    const auto* step = InfoManager::PlayerExpRewardInfo().GetOpenContent(type);
    ResourceManager::SetOpenContentImgTexture(*contentPicture, step->OpenImgId);
    // Id 0 asks for the general entry of the topic. Where the help has none, title and pages come
    // back empty, hence the check before the first page is read.
    PopupHelp::Values help = PopupHelp::OfTopic(HelpOf(type), 0);
    contentNameLabel->SetText(help.title);
    contentTextLabel->SetText(help.pages.empty() ? "" : help.pages[0].text);
}

void PopupPlayerLevelUp::AfterCloseDetail() {
    // Emptied before the call, so that a callback which shows the popup again can leave a new one
    // here.
    if (std::function<void()> closed = std::exchange(_closed, nullptr)) closed();
}

}  // namespace vyr
