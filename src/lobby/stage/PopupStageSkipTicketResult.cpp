/*
 * Plays back what a skip has brought: a row or more for each match, then the whole list, while the
 * experience bar grows and the looked-for good is counted up. SetDetail builds the rows with
 * hidden icons, and ShowCompleteDetail starts the routine that reveals them one by one and ends in
 * Finish. Skipping does not stop that routine; it sets _isSkipping, which is read again for each
 * row. _isPlaying and _hasBegun tell OnEnable whether a show was interrupted and has to run again.
 */
#include "lobby/stage/PopupStageSkipTicketResult.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/BattleForm.h"
#include "client/rules/RewardDisplay.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/enums/UIEffect.h"
#include "data/load/InfoManager.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/ExpTableInfo.h"
#include "data/tables/LanguageManager.h"
#include "engine/Tween.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Sprite.h"
#include "ui/SoundManager.h"
#include "ui/effect/CommonEffect.h"
#include "ui/front/popups/PopupPlayerLevelUp.h"
#include "ui/icon/CommonItemIcon.h"
#include "ui/popup/PopupBlind.h"
#include "ui/ports/LobbyPort.h"

COMPONENT(vyr::PopupStageSkipTicketResult)
COMPONENT(vyr::PopupStageSkipTicketResultObj)

namespace vyr {

namespace {

constexpr float IconScale = 0.42f;

// Buffs of the player and events mark what there is more of.
bool IsUp(const RewardGoodFixed& good, const StageEntrance& entrance) {
    auto isProperty = [&](PropertyType type) {
        return good.Type == GoodType::Property && good.TypeValue == static_cast<int32_t>(type);
    };
    auto has = [](PlayerBuffType type) { return MyPlayer()->GetPlayerBuffPower(type, 0) > 0; };
    // Matters for gold alone: the stage gold buff does not mark gold from event stages or day
    // dungeons, while the fan coin buff marks its coins everywhere.
    bool isPlainStage = !entrance.EventStageId && !entrance.IsDayDungeon();
    return (isProperty(PropertyType::FanCoin) && has(PlayerBuffType::FanCoinPer)) ||
           (isProperty(PropertyType::Gold) && isPlainStage && has(PlayerBuffType::AddStageGoldPer)) ||
           (good.Type == GoodType::ActEventGold && BattleForm::IsGetActEventBonus(entrance.ActEventId)) ||
           RewardDisplay::GetDropEventPercent(good, entrance.DropMode(), InfoManager::Now()) > 0;
}

// What one row shows. Who wins more than there is room for gets another row below, without a name.
struct Line {
    std::string Name;
    std::vector<RewardGoodFixed> Goods;
    bool IsFinal;
};

// Cuts goods into rows of six: 14 goods make rows of 6, 6 and 2, and only the first carries the
// name. The loop tests at its end, so a match that brought nothing still gets its named row.
void AddLines(std::vector<Line>& lines, std::string name, std::vector<RewardGoodFixed> goods, bool isFinal) {
    constexpr size_t IconsInRow = 6;
    // Player experience has its own bar in the popup and takes no icon here.
    std::erase_if(goods, RewardDisplay::IsPlayerExp);
    do {
        auto end = goods.begin() + ptrdiff_t(std::min(goods.size(), IconsInRow));
        // The row copies its goods here, before the erase below shifts the rest forward and makes
        // end invalid.
        lines.push_back({std::exchange(name, ""), {goods.begin(), end}, isFinal});
        goods.erase(goods.begin(), end);
    } while (!goods.empty());
}

}  // namespace

// ---- a row ----

void PopupStageSkipTicketResultObj::Set(const std::string& rewardName,
                                        const std::vector<RewardGoodFixed>& rewards,
                                        const RewardGoodFixed& targetGood, const StageEntrance& entrance,
                                        bool isFinal) {
    bgSprite->SetName(isFinal ? "kit/row:on" : "kit/row");
    nameLabel->SetText(rewardName);
    _iconCount = 0;
    _targetGoodCount = 0;
    _targetIndex = -1;
    for (const RewardGoodFixed& reward : rewards) {
        bool isTarget = targetGood.Type != GoodType::None && reward.IsSameGood(targetGood);
        // The final row repeats what the matches brought, so its goods are not counted. With 2 in
        // one match and 3 in the next, the total is 5 and not 10.
        if (isTarget && !isFinal) _targetGoodCount += reward.Count;
        // Icons are made only when a row needs more than it has, and are kept for the next time
        // the row is filled.
        if (_iconCount == int(_icons.size()))
            _icons.push_back(MakeIcon<CommonItemIcon>(iconRow, 10, IconScale, nullptr, true));
        CommonItemIcon& icon = *_icons[size_t(_iconCount)];
        // Icons stand 120 apart, the first with its centre at 60, so the third is at 300.
        icon.GetObject()->SetLocalPosition({120 * float(_iconCount) + 60, 0, 0});
        icon.Set(reward);
        icon.SetDropUp(IsUp(reward, entrance));
        if (isTarget) {
            // If the good stands in a row more than once, the last icon is where the flight
            // starts, though the count adds them all.
            _targetIndex = _iconCount;
            icon.frameSprite->On();
            icon.frameSprite->SetName("wanted_frame");
        }
        _iconCount++;
    }
}

void PopupStageSkipTicketResultObj::HideIcons() {
    // Goes through all icons and not just _iconCount of them: those left from a fuller use of the
    // row must stay hidden, as PlayIcons does not turn them on again.
    for (const Ref<CommonItemIcon>& icon : _icons) icon->Off();
}

void PopupStageSkipTicketResultObj::PlayIcons(bool isAtOnce) {
    for (int i = 0; i < _iconCount; i++) {
        Object* icon = _icons[size_t(i)]->GetObject();
        icon->On();
        // The show can run again over icons that are still growing; an old tween would go on
        // changing the scale set below.
        Tween::CancelAll(icon);
        icon->SetLocalScale(glm::vec3(isAtOnce ? IconScale : 0));
        // Each icon starts 0.02 seconds after the one before, so the sixth is done after 0.1 +
        // 0.12 = 0.22 seconds, within the 0.4 seconds of a row.
        if (!isAtOnce)
            TweenScale(icon, glm::vec3(IconScale), 0.12f).Delay(0.02f * float(i)).Ease(EaseType::easeOutBack);
    }
    if (isAtOnce) return;
    Object* ground = bgSprite->GetObject();
    TweenX(ground, ground->LocalPosition().x - 10, 0.05f).Ease(EaseType::easeInCubic).ThereAndBack(1);
}

Object* PopupStageSkipTicketResultObj::TargetIcon() const {
    // Null if the row holds no looked-for good. A TargetGoodCount other than 0 means that an index
    // was set, which is what CoShowRewardPlay checks before it asks for the icon.
    return _targetIndex < 0 ? nullptr : _icons[size_t(_targetIndex)]->GetObject();
}

// ---- the popup ----

void PopupStageSkipTicketResult::InitDetail() {
    _targetGoodIcon = MakeIcon<CommonItemIcon>(targetIconObj, 10, 0.7f, nullptr, false);
    _targetGoodIcon->countLabel->Off();
    _flight = CommonEffect::Make(_targetGoodIcon->GetObject(), UIEffect::UISkipRewardPuzzleMove);
    _arrival = CommonEffect::Make(_targetGoodIcon->GetObject(), UIEffect::UISkipRewardGet);
}

void PopupStageSkipTicketResult::SetDetail(const Values& values) {
    // Comes first, because the experience, the count and the rows below are all worked out from
    // _values.
    _values = values;
    _currentTargetGoodCount = 0;
    _isSkipping = false;
    playerNameLabel->SetText(MyPlayer()->Name.OrEmpty());
    SetPlusExp(0);
    bool hasTarget = values.targetGood.Type != GoodType::None;
    targetObj->SetActive(hasTarget);
    if (hasTarget) _targetGoodIcon->Set(values.targetGood);
    RefreshTargetGoodCount();
    FillRows();
    okButton->Off();
    skipButton->On();
    // Playing but not begun: OnEnable leaves this state alone, so that the opening of the popup
    // does not start a second show beside the one from ShowCompleteDetail.
    _isPlaying = true;
    _hasBegun = false;
}

// Each match's goods stand in the order of the whole list.
void PopupStageSkipTicketResult::FillRows() {
    std::vector<RewardGoodFixed> all;
    for (const RewardGoodShowData& good : _values.result.rewards) all.push_back(good.Reward);
    auto placeInAll = [&](const RewardGoodFixed& good) {
        auto found = std::ranges::find_if(all, [&](const auto& other) { return good.IsSameGood(other); });
        // A good that is missing from the whole list gets -1 and so comes first in its row. Equal
        // places keep their order, as the sort is stable.
        return found == all.end() ? -1 : int(found - all.begin());
    };
    std::vector<Line> lines;
    int matches = MyPlayer()->GetRewardArrayCount();
    for (int i = 0; i < matches; i++) {
        std::vector<RewardGoodFixed> goods = MyPlayer()->GetRewardArray(i);
        std::ranges::stable_sort(goods, {}, placeInAll);
        AddLines(lines, LanguageManager::GetText(LanguageKey::Repeat, i + 1), std::move(goods), false);
    }
    AddLines(lines, LanguageManager::GetText(LanguageKey::Final), all, true);
    _objList.Show(*_objPref, int(lines.size()), [&](int i, PopupStageSkipTicketResultObj& row) {
        const Line& line = lines[size_t(i)];
        row.Set(line.Name, line.Goods, _values.targetGood, _values.entrance, line.IsFinal);
        row.HideIcons();
    });
    // Only now, when the rows have been filled from these lists, may they go.
    MyPlayer()->ClearRewardArrayList();
    scrollView->Stop();
    scrollView->ResetPosition();
}

void PopupStageSkipTicketResult::RefreshTargetGoodCount() {
    // Counts up from what the player had before the skip, as the goods already belong to him while
    // the show runs. With 3 before, 2 found so far and 10 wanted it reads 5 / 10, in red until the
    // wanted count is reached.
    int32_t count = _values.result.prevTargetGoodCount + _currentTargetGoodCount;
    targetCountLabel->SetText(
        FormatText(count >= _values.targetGood.Count ? "{0} / {1}" : "[FF9A9A]{0}[-] / {1}", count,
                   _values.targetGood.Count));
}

void PopupStageSkipTicketResult::SetPlusExp(float plus) {
    const ExpTableInfo& table = *InfoManager::ExpTableInfos().At(ConstantInfo::Player.ExpTableId);
    // The level is worked out anew from the total, so the bar passes level-ups by itself. If the
    // first level needs 100 and the second 200, then 90 before and 30 more give level 2 with
    // 20/200. A need of 0 stands for the last level and must not be divided by.
    int32_t total = _values.result.prevExp + static_cast<int32_t>(plus), level = table.GetLevel(total),
            current = table.GetCurrentStepExp(total), needed = table.GetStepNeedExp(level);
    playerLevelLabel->SetText(FormatText("Lv.{0}", level));
    playerPlusExpLabel->SetText(FormatText("+{0:n0} EXP", static_cast<int32_t>(plus)));
    playerExpProgressLabel->SetText(needed > 0 ? FormatText("{0:n0}/{1:n0}", current, needed) : "MAX");
    playerExpProgress->SetValue(needed > 0 ? float(current) / float(needed) : 1);  // full at the last level
}

// ---- the show ----

void PopupStageSkipTicketResult::ShowDetail() {
    // A click beside the popup acts like the back key: it cuts the show short, and closes the
    // popup once the show is over.
    if (Blind()) Blind()->ClickAction = Bound(this, &PopupStageSkipTicketResult::PressBackKey);
}

void PopupStageSkipTicketResult::ShowCompleteDetail() {
    if (_isPlaying) StartRoutine(CoShowRewardPlay());
}

// A screen that opened above it has ended the show.
void PopupStageSkipTicketResult::OnEnable() {
    if (_isPlaying && _hasBegun) StartRoutine(CoShowRest());
}

Routine PopupStageSkipTicketResult::CoShowRest() {
    _isSkipping = true;
    // The show starts over from the first row and counts every row again, so what was counted
    // before the break must not stay in the sum.
    _currentTargetGoodCount = 0;
    co_await NextFrame();
    co_await CoShowRewardPlay();
}

Routine PopupStageSkipTicketResult::CoShowRewardPlay() {
    _hasBegun = true;
    auto gained = float(MyPlayer()->TotalExp - _values.result.prevExp);
    int rows = _objList.Count();
    for (int i = 0; i < rows; i++) {
        ShowRow(i);
        // Read for each row, so a skip in the middle speeds up the rows after it. Ten rows take 4
        // seconds without flights, or 0.5 when skipped.
        float seconds = _isSkipping ? 0.05f : 0.4f;
        // Every row gets the same share of the experience, whatever its match brought. With 300
        // gained and 4 rows, the second one runs from 75 to 150.
        TweenValue(GetObject(), gained * float(i) / float(rows), gained * float(i + 1) / float(rows), seconds,
                   [this](float plus) { SetPlusExp(plus); });
        co_await Seconds(seconds);
        int32_t found = _objList[i].TargetGoodCount();
        if (found && !_isSkipping) co_await CoFlyToTarget(_objList[i].TargetIcon());
        // Added after the flight, so the number rises when the piece lands. When skipping there is
        // no flight, but the goods still count.
        _currentTargetGoodCount += found;
        RefreshTargetGoodCount();
    }
    // Skipped rows are silent, and this one sound stands for them.
    if (_isSkipping) SoundManager::PlaySfxSound(ExceptionSfxType::UiSkipResult01);
    co_await Seconds(0.2f);
    Finish();
}

// What was looked for flies from its row to where it is counted.
Routine PopupStageSkipTicketResult::CoFlyToTarget(Ref<Object> found) {
    constexpr float FlightSeconds = 0.4f;
    Object* piece = _flight->GetObject();
    // The place of the found icon is turned into the coordinates of the piece's parent, because
    // the flight below moves in them and ends at their origin.
    piece->SetLocalPosition(piece->Parent()->ToLocal(found->ToWorld({0, 0, 0})));
    _flight->Play();
    TweenPosition(piece, {0, 0, 0}, FlightSeconds).Ease(EaseType::easeInExpo);
    co_await Seconds(FlightSeconds);
    _flight->Hide();
    _arrival->Play();
}

void PopupStageSkipTicketResult::ShowRow(int index) {
    _objList[index].PlayIcons(_isSkipping);
    if (!_isSkipping) SoundManager::PlaySfxSound(ExceptionSfxType::UiSkipResult01);
    // Back to the top before each move, so the distance below is counted from there, wherever the
    // player has scrolled meanwhile.
    scrollView->ResetPosition();
    constexpr int RowsInWindow = 4;
    if (index < RowsInWindow) return;
    float height = objGrid->CellHeight;
    // The newest row becomes the lowest of the four in the window: index 5 moves the list by 6 - 4
    // = 2 rows. The first four rows need no move.
    scrollView->MoveBy({0, height * float(index + 1 - RowsInWindow), 0});
    scrollView->Restrict();
}

void PopupStageSkipTicketResult::Finish() {
    // Must be cleared before the level-up popup can open above this one; otherwise coming back
    // would make OnEnable play the show again.
    _isPlaying = false;
    if (LobbyPort* lobby = LobbyPort::GetInstance()) lobby->UpdatePlayerProperty();  // the gold is told
    // Sets the exact gain at the end, whatever value the last tween has reached.
    SetPlusExp(float(MyPlayer()->TotalExp - _values.result.prevExp));
    skipButton->Off();
    okButton->On();
    if (MyPlayer()->HasNewLevel()) PopupPlayerLevelUp::Show({});
}

void PopupStageSkipTicketResult::ClickSkipBtn() {
    // The row under way still ends its wait, and a flight that has begun still lands; only the
    // rows after it are quick.
    _isSkipping = true;
    skipButton->Off();
}

// While it runs, it can only be cut short.
void PopupStageSkipTicketResult::PressBackKey() { _isPlaying ? ClickSkipBtn() : Close(); }

}  // namespace vyr
