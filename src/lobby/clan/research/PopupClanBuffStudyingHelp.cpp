/*
 * Follows a running study second by second and offers two ways to shorten it: asking others for
 * help, or paying rubies. SetDetail sets up the fixed parts, ShowDetail starts a routine that
 * calls Refresh while the popup is shown, and Refresh closes the popup once the study is no longer
 * running. The buff is looked up anew by classId each time, so changes from elsewhere show up.
 */
#include "lobby/clan/research/PopupClanBuffStudyingHelp.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/ClanRules.h"
#include "client/rules/TimeTexts.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/ClanInstances.h"
#include "data/tables/LanguageManager.h"
#include "engine/Bound.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Sprite.h"
#include "lobby/clan/research/ClanBuffFacts.h"
#include "ui/front/FrontUiManager.h"

COMPONENT(vyr::PopupClanBuffStudyingHelp)

namespace vyr {

void PopupClanBuffStudyingHelp::InitDetail() {
    // These two captions depend on no bonus, so they are set here and not in SetDetail.
    const std::string& ruby = LanguageManager::GetText(LanguageKey::Ruby);
    needCountTextLabel->SetText(LanguageManager::GetText(LanguageKey::PricePropertyCountText, ruby));
    haveCountTextLabel->SetText(LanguageManager::GetText(LanguageKey::CurrentPropertyCountText, ruby));
}

void PopupClanBuffStudyingHelp::SetDetail(const Values& values) {
    constexpr float HeightOfMine = 774, HeightOfClans = 627;
    _values = values;
    clanBuffNameLabel->SetText(ClanBuffFacts::NameOf(values.classId));
    step->Set(values.classId, values.kind.LevelOf(values.classId));
    // The ruby block and the finish button belong to the player's own bonuses; for the clan's they
    // are hidden and the background is made shorter.
    mineObj->SetActive(values.kind.IsMine);
    finishLevelUpButton->SetActive(values.kind.IsMine);
    GetComponent<Sprite>()->SetHeight(values.kind.IsMine ? HeightOfMine : HeightOfClans);
    LayOutAgain(*GetObject());
    Refresh();
}

void PopupClanBuffStudyingHelp::ShowDetail() {
    // Stopping the former routine first keeps two of them from running side by side when the popup
    // is shown again.
    _coRefresh.Stop();
    StartRoutine(_coRefresh, CoRefresh());
}

Routine PopupClanBuffStudyingHelp::CoRefresh() {
    while (IsShow()) {
        Refresh();
        // Waits in real time, then tests again whether the popup is still shown.
        co_await RealSeconds(1);
    }
}

// Help shortens it meanwhile. At its end it costs nothing more.
void PopupClanBuffStudyingHelp::Refresh() {
    auto buff = _values.kind.Find(_values.classId);
    // The study has ended or the buff is gone, so there is nothing left to count.
    if (!buff || !buff->IsStartedLevelUp()) return Close();
    // The end is never put before now, so the remaining time cannot turn negative.
    DateTime now = InfoManager::Now(), end = std::max(now, buff->GetEndDate());
    double total = (buff->GetEndDate() - buff->LevelUpStart).TotalSeconds();
    double left = (end - now).TotalSeconds();
    remainTimeLabel->SetText(TimeTexts::GetTimeString(end - now));
    // A study from 10:00 to 11:00 seen at 10:45 has total 3600 and left 900, which gives 0.75. A
    // total of zero counts as full and avoids the division.
    timeProgress->SetValue(total > 0 ? static_cast<float>((total - left) / total) : 1);
    needCountLabel->SetText(FormatText("{0:n0}", NeededRubies()));
    haveCountLabel->SetText(FormatText("{0:n0}", MyPlayer()->Ruby()));
    if (mineObj->IsActive()) LayOutAgain(*mineObj);
}

int32_t PopupClanBuffStudyingHelp::NeededRubies() const {
    auto buff = _values.kind.Find(_values.classId);
    // The cost depends on the current time, so two calls can differ.
    return buff ? buff->GetUseRubyForFinishLevelUp(InfoManager::Now()) : 0;
}

void PopupClanBuffStudyingHelp::ClickFinishLevelUpBtn() {
    if (!ClanRules::CheckClanMember()) return Close();
    // With nothing to pay the question is skipped.
    if (NeededRubies() == 0) return FinishLevelUp();
    FrontUiManager::ShowCommonPopup(
        "", LanguageManager::GetText(LanguageKey::ClanBuffStudyFinishRubyConfirm, NeededRubies()),
        Bound(this, &PopupClanBuffStudyingHelp::FinishLevelUp), nullptr);
}

void PopupClanBuffStudyingHelp::FinishLevelUp() {
    // The price is worked out again here, since time may have passed while the question was open.
    if (MyPlayer()->Ruby() < NeededRubies()) return FrontUiManager::ShowToast(LanguageKey::LackRuby);
    Close();
    _values.finish(_values.classId);
}

void PopupClanBuffStudyingHelp::ClickRequestHelpBtn() {
    Close();
    if (ClanRules::CheckClanMember()) _values.requestHelp(_values.classId);
}

}  // namespace vyr
