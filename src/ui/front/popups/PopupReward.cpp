/*
 * Shows gained goods and unit experience in one reused popup, one set of gains after another. Show
 * queues the values and opens the popup only if it is not already up. SetDetail stores a set in
 * _values; ShowDetail then fills the rows, fits the window to them and starts the growing
 * animation. Closing reports the gains to the lobby, opens the next queued set and at last runs
 * the callback of the closed one. _values belongs to the set on show, so closing has to take what
 * it needs from it before the next one opens.
 */
#include "ui/front/popups/PopupReward.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/records/GameTexts.h"
#include "data/records/UnitInstance.h"
#include "data/tables/LanguageManager.h"
#include "engine/Tween.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Sprite.h"
#include "ui/SoundManager.h"
#include "ui/icon/CommonItemIcon.h"
#include "ui/popup/PopupGroup.h"
#include "ui/popup/PopupManager.h"
#include "ui/ports/LobbyPort.h"

COMPONENT(vyr::PopupReward)
COMPONENT(vyr::PopupRewardGood)

namespace vyr {

constexpr int MostPerLine = 6;  // fewer on a narrow screen

static LanguageKey TitleOf(PopupRewardType type) {
    switch (type) {
        case PopupRewardType::Attendance: return LanguageKey::DailyReward;
        case PopupRewardType::NormalBuy: return LanguageKey::BuyComplete;
        default: return LanguageKey::Reward;
    }
}

void PopupReward::InitDetail() { okLabel->SetText(LanguageManager::GetText(LanguageKey::Ok)); }

// While the popup is up, new values only wait in _next; AfterCloseDetail fetches them one by one.
void PopupReward::Show(PopupGroup& group, Values values) {
    auto& popup = static_cast<PopupReward&>(group.GetOrMake(TypeOf<PopupReward>()));
    popup._next.push_back(std::move(values));
    if (!popup.IsShow()) popup.ShowNext(group);
}

void PopupReward::ShowNext(PopupGroup& group) {
    if (_next.empty()) return;
    // The lambda holds its own copy of the front entry, so it does not depend on the queue once
    // pop_front has removed that entry.
    group.Open(
        *this,
        [values = _next.front()](PopupBase& popup) { static_cast<PopupReward&>(popup).SetDetail(values); },
        nullptr, true);
    _next.pop_front();
}

void PopupReward::SetDetail(const Values& values) { _values = values; }

void PopupReward::ShowDetail() {
    titleLabel->SetText(LanguageManager::GetText(TitleOf(_values.type)));
    const std::vector<RewardGoodShowData>& goods = _values.gains.Goods;
    const auto& exp = _values.gains.UnitExp;
    int count = int(goods.size()) + exp.Count();
    // Whole cells that fit the width: 500 with cells of 120 gives 4, while 900 gives 7, cut to 6.
    // Set before FitTo, which divides by it.
    grid->MaxPerLine =
        std::min(MostPerLine, int(scrollView->GetPanel()->GetPanel()->Area().width / grid->CellWidth));
    _goods.Show(*goodPattern, count, [&](int i, PopupRewardGood& row) {
        if (i < int(goods.size()))
            return row.Set(goods[size_t(i)], std::ranges::count(_values.bonusIndexes, i) > 0);
        // Rows past the goods are units: with 3 goods, row 3 takes the first entry of UnitExp and
        // row 4 the second.
        const auto& [unitId, gained] = *std::next(exp.begin(), i - int(goods.size()));
        row.SetUnitExp(unitId, gained);
    });
    FitTo(count);
    StartRoutine(CoShowGoods());
}

// The band shows one line of goods or two; more can be scrolled to.
void PopupReward::FitTo(int count) {
    constexpr float AroundGoods = 102, ButtonGap = 78;
    // Rounds up: 13 goods at 6 per line are (13 + 5) / 6 = 3 lines. Two of them set the height,
    // and the third turns scrolling on.
    int lines = (count + grid->MaxPerLine - 1) / grid->MaxPerLine;
    float goods = float(std::min(lines, 2)) * grid->CellHeight;
    band->SetHeight(goods + AroundGoods);
    Panel& window = *scrollView->GetPanel();
    window.SetClipRegion({0, 0}, {window.ClipSize().x, goods});
    // The popup is reused, so a scroll position left by an earlier, longer set has to be undone.
    scrollView->Stop();
    scrollView->MoveTo({0, 0, 0});
    scrollView->SetEnabled(lines > 2);
    rays->SetHeight(band->Height());
    float half = band->Height() / 2;
    edges[0].GetObject()->SetLocalPosition({0, half, 0});
    edges[1].GetObject()->SetLocalPosition({0, -half, 0});
    grid->GetObject()->SetLocalPosition({0, goods / 2, 0});
    titleLabel->GetObject()->SetLocalPosition({0, half, 0});
    okButton->GetObject()->SetLocalPosition({0, -half - ButtonGap, 0});
}

// One after the other, but never so slowly that somebody has to wait for the last.
Routine PopupReward::CoShowGoods() {
    constexpr float Gap = 0.08f, Longest = 0.8f, Growth = 0.2f;
    std::vector<Object*> shown = grid->Shown();
    // Up to 10 goods start 0.08 apart; 20 goods get 0.8 / 20 = 0.04, so the last starts at 0.76.
    // The lower bound of 1 keeps an empty list from dividing by zero.
    float gap = std::min(Gap, Longest / float(std::max<size_t>(shown.size(), 1)));
    for (size_t i = 0; i < shown.size(); i++) {
        shown[i]->SetLocalScale({0, 0, 1});
        TweenScale(shown[i], {1, 1, 1}, Growth).Delay(gap * float(i)).Ease(EaseType::easeOutBack).RealTime();
    }
    // Waits until the first good has grown, not the last.
    co_await RealSeconds(Growth);
    SoundManager::PlaySfxSound(ExceptionSfxType::UiRewardCollect02);
}

void PopupReward::AfterCloseDetail() {
    // Taken out before ShowNext, because SetDetail for the next set overwrites _values, callback
    // included. UpdateLobby reads _values too and so must also come first.
    std::function<void()> closed = std::exchange(_values.closed, nullptr);
    UpdateLobby();
    ShowNext(*GetObject()->GetComponentInParents<PopupGroup>());
    if (closed) closed();
}

// What was gained flies into the bar above, where that can be seen.
void PopupReward::UpdateLobby() const {
    LobbyPort* lobby = LobbyPort::GetInstance();
    if (!lobby) return;
    int32_t gold = 0, ruby = 0, exp = 0;
    for (const RewardGoodShowData& good : _values.gains.Goods) {
        const RewardGoodFixed& reward = good.Reward;
        // TypeValue is read as a property only if Type says so; other goods become None, so that
        // an equal number is not counted as gold.
        PropertyType property =
            reward.Type == GoodType::Property ? PropertyType(reward.TypeValue) : PropertyType::None;
        if (property == PropertyType::Gold) gold += reward.Count;
        // Takes the whole range from RubyFree to RubyCommon, so it depends on the order of that
        // enum.
        if (property >= PropertyType::RubyFree && property <= PropertyType::RubyCommon) ruby += reward.Count;
        bool isExp =
            reward.Type == GoodType::PlayerValue && reward.TypeValue == int32_t(PlayerValueType::AddExp);
        if (isExp) exp += reward.Count;
    }
    bool isSeen = !PopupManager::IsShowPopup() && lobby->IsPropertyShown();
    if (isSeen && (gold > 0 || ruby > 0 || exp > 0)) {
        lobby->ShowGetProperty(gold, ruby, exp);
    } else {
        lobby->UpdatePlayerProperty();
    }
}

// --- one good

void PopupRewardGood::OnWake() {
    constexpr float Scale = 0.9f;
    itemIcon->Init(1, Scale, nullptr, true);
    bonusLabel->SetText(LanguageManager::GetText(LanguageKey::Bonus));
}

void PopupRewardGood::Set(const RewardGoodShowData& good, bool isBonus) {
    itemIcon->Set(good.Reward);
    nameLabel->SetText(GameTexts::GetGoodName(good.Reward));
    bonusSprite->SetActive(isBonus);
    mailSprite->SetActive(good.IsMail);
}

void PopupRewardGood::SetUnitExp(uint64_t unitId, int32_t exp) {
    const std::shared_ptr<UnitInstance>* unit = MyPlayer()->UnitList.Find(unitId);
    // A unit that is not in the player's list is shown with class 0. The amount gained goes into
    // the name line.
    itemIcon->Set(GoodType::Unit, unit ? (*unit)->ClassId() : 0, 0, 0);
    nameLabel->SetText(FormatText("EXP +{0:n0}", exp));
    bonusSprite->Off();
    mailSprite->Off();
}

}  // namespace vyr
