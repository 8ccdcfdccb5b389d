/*
 * Draws one tier as a bar with a mark for each point, rewards above some of them, and the leader
 * standing at the player's point. Show lays all of this out for a given tier and point.
 * HasNewPoint compares the last checked tier and point with the season's, and CoPlayTierPointUp
 * then plays the step from one to the other. That routine works on the rows and the bar Show has
 * laid out, so Show must come first, with the tier and point last checked. If the season's tier is
 * higher by then, CoPlayTierUp changes the crest at the end.
 */
#include "lobby/realtimepvp/LobbyRealtimePvpMainTier.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/records/ClientRankContents.h"
#include "client/rules/ContentRules.h"
#include "data/enums/ExceptionSfxType.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/SeasonInstances.h"
#include "data/tables/LanguageManager.h"
#include "engine/Clock.h"
#include "engine/Tween.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Sprite.h"
#include "lobby/pvp/SeasonEnd.h"
#include "lobby/realtimepvp/LobbyRealtimePvpMain.h"
#include "ui/SoundManager.h"
#include "ui/effect/CommonEffect.h"
#include "ui/figure/CommonUnitAnimator.h"
#include "ui/figure/UnitAnimator.h"
#include "ui/icon/CommonItemIcon.h"
#include "ui/pieces/Countdown.h"

COMPONENT(vyr::LobbyRealtimePvpMainTierRewardObj)
COMPONENT(vyr::LobbyRealtimePvpMainTier)

namespace vyr {

static ClientRankContentRealtimePvPInstance& Content() { return *MyPlayer()->RealPvP; }

void LobbyRealtimePvpMainTier::Init(LobbyRealtimePvpMain* main) {
    _main = main;
    leaderUnit->Init(nullptr);
    leaderUnit->isRandomAni = false;
    leaderUnit->SetMyLeader();
}

void LobbyRealtimePvpMainTier::SetTierIndex(int32_t tierIndex) {
    iconSprite->SetName(ContentRules::GetRealPvpTierIconName(tierIndex));
    tierNameLabel->SetText(LanguageManager::GetTypeText(LanguageType::RealPvpTierName2, tierIndex));
}

void LobbyRealtimePvpMainTier::Show(int32_t tierIndex, int32_t tierPoint) {
    On();
    SeasonEnd::ShowTime(*remainTime, RankContentType::RealPvp);
    SetTierIndex(tierIndex);
    nextTierSprite->SetName(ContentRules::GetRealPvpTierIconName(tierIndex + 1));
    // The next crest stands at the full end of the bar, which is also the place of the last point.
    nextTierSprite->GetObject()->SetLocalPosition(PlaceOf(1));
    const RealPvpInfo::TierBasic& tier = InfoManager::RealPvpInfo().GetTierData(uint8_t(tierIndex));
    // Must be set before the rows and MoveTo, since both divide by it. At 0 no rows are made, and
    // MoveTo has its own check.
    _maxPoint = tier.MaxPoint;
    int32_t reached = 0, count = 0;
    _tierRewardObjList.Show(*rewardPattern, _maxPoint, [&](int i, LobbyRealtimePvpMainTierRewardObj& obj) {
        // Row i stands for point i + 1, as point 0 is the bare start of the bar. With MaxPoint 5,
        // row 0 lies at 0.2 of the bar and row 4 at its end.
        int32_t point = i + 1;
        auto step = std::ranges::find(tier.Steps, point, &RealPvpInfo::Step::Point);
        bool hasStep = step != tier.Steps.end(), isReached = tierPoint >= point;
        // Only points with a reward count in the progress text. With steps at 2 and 5 and a
        // tierPoint of 3, count becomes 2 and reached 1.
        count += hasStep;
        reached += hasStep && isReached;
        // The last point hides its own mark, because the next tier's crest is already there. Its
        // reward is still shown.
        obj.Set(hasStep ? &*step : nullptr, isReached, point < _maxPoint);
        obj.GetObject()->SetLocalPosition(PlaceOf(float(point) / float(_maxPoint)));
    });
    stepRewardProgressLabel->SetText(
        LanguageManager::GetText(LanguageKey::RealPvpStepRewardProgressText, reached, count));
    MoveTo(float(tierPoint));
    if (auto* figure = leaderUnit->UnitAnimator()) figure->PlayAni(UnitAniType::Run);
}

// Turns a share of the bar, 0 to 1, into a position on its middle line. The marks, the next crest
// and the leader all use it, so they stay in line with each other.
glm::vec3 LobbyRealtimePvpMainTier::PlaceOf(float part) const {
    Rect bar = tierPointProgressBar->Area();
    return {bar.x + bar.width * part, bar.y + bar.height / 2, 0};
}

// Takes fractions of a point as well, which lets CoPlayTierPointUp slide the leader between two
// marks.
void LobbyRealtimePvpMainTier::MoveTo(float point) {
    float part = _maxPoint > 0 ? point / float(_maxPoint) : 0;
    tierPointProgressBar->SetValue(part);
    currentTierPointObj->SetLocalPosition(PlaceOf(part));
}

// ---- one more point ----

// With the last one of a tier the next tier begins at 0.
bool LobbyRealtimePvpMainTier::HasNewPoint() const {
    const ClientRankContentRealtimePvPInstance& content = Content();
    const RealPvpInfo& info = InfoManager::RealPvpInfo();
    int32_t tier = content.LastCheckTierIndex, point = content.LastCheckTierPoint;
    // Tier 0 is what CoPlayTierPointUp leaves behind, so it means there is nothing to play. A tier
    // above the final one has no points of this kind.
    if (tier == 0 || tier > info.FinalTier->TierIndex || !content.Season()) return false;
    if (content.Season()->TierIndex == tier) return point < content.Season()->TierPoint;
    // After a tier change only the step that ended the old tier counts. With MaxPoint 5 the last
    // checked point must be 4; with 3 the answer is no.
    return content.Season()->TierIndex > tier && info.GetTierData(uint8_t(tier)).MaxPoint - 1 == point;
}

Routine LobbyRealtimePvpMainTier::CoPlayTierPointUp() {
    constexpr float slide = 0.5f, least = 2;
    auto content = MyPlayer()->RealPvP;
    // Both values are copied before the reset below, which wipes them. The reset comes before the
    // first wait, so HasNewPoint already says no while the show is still running.
    int32_t tier = content->LastCheckTierIndex, last = content->LastCheckTierPoint;
    content->SetLastCheckTier(0, 0);
    co_await Until([this] { return _main->HasEntered(); });
    for (float time = 0; time < slide; time += Clock::RealDelta()) {
        // From point 3, after 0.25 of the 0.5 seconds, this gives 3.5. The loop may stop short of
        // the end, so the exact point is set after it.
        MoveTo(float(last) + time / slide);
        co_await NextFrame();
    }
    MoveTo(float(last + 1));
    if (auto* figure = leaderUnit->UnitAnimator()) figure->PlayAni(UnitAniType::EmoteNice);
    // Row `last` is the mark of point last + 1, the one just reached.
    LobbyRealtimePvpMainTierRewardObj& point = _tierRewardObjList[last];
    constexpr int32_t withReward = 90275, plain = 90276;
    CommonEffect::Make(point.GetObject(), point.HasStep() ? withReward : plain)->Play();
    float begin = float(Clock::RealTime());
    co_await point.CoPlayReached();
    co_await _main->CoPlayRealPvpCoinReward(point.GetObject()->Position());
    // Marks without a reward finish at once, so this fills the show up to 2 seconds from `begin`.
    // If the reward and coins took longer, the wait is 0.
    co_await RealSeconds(std::max(0.0f, least - (float(Clock::RealTime()) - begin)));
    if (content->Season()->TierIndex > tier) co_await CoPlayTierUp(content->Season()->TierIndex);
}

Routine LobbyRealtimePvpMainTier::CoPlayTierUp(int32_t tierIndex) {
    constexpr int32_t usual = 90278;  // the next ones are greater
    const std::vector<RealPvpInfo::TierData>& tiers = InfoManager::RealPvpInfo().Tiers;
    auto tier = std::ranges::find(tiers, tierIndex, &RealPvpInfo::TierData::TierIndex);
    // A tier that is not found gets the usual effect, and the clamp keeps the id within 90278 to
    // 90281.
    int32_t effect = tier == tiers.end() ? 0 : std::clamp(tier->TierUpEffectIndex, 0, 3);
    SoundManager::PlaySfxSound(ExceptionSfxType::UiShuffle01);
    Object* icon = iconSprite->GetObject();
    TweenScaleX(icon, 0, 0.1f).ThereAndBack(3).RealTime();
    co_await RealSeconds(0.6f);
    // Puts the crest back to full width after the turning, whatever width the tween left.
    icon->SetLocalScale({1, 1, 1});
    CommonEffect::Make(icon, usual + effect)->Play();
    co_await RealSeconds(0.15f);
    // The crest and name change 0.15 seconds after the effect has begun, so the swap happens while
    // it plays.
    SetTierIndex(tierIndex);
    co_await RealSeconds(0.85f);
}

// --- a point of the way

// Where the tier ends, the next crest stands.
void LobbyRealtimePvpMainTierRewardObj::Set(const RealPvpInfo::Step* step, bool isReached, bool isShown) {
    // Must be set before ShowPoint, which picks the sprite and size by it.
    _hasStep = step != nullptr;
    pointSprite->SetActive(isShown);
    ShowPoint(isReached);
    iconObj->SetActive(step && !isReached);
    if (!step) return;
    // The icon is made once, at the first reward this row has to show, and kept when the row is
    // used again.
    if (!_itemIcon) _itemIcon = MakeIcon<CommonItemIcon>(iconObj, 10, 0.4f, nullptr, false);
    // Undoes what CoPlayReached did to the icon. The tweens stop first, or a running one would
    // move it away from the place set next.
    Tween::CancelAll(iconObj);
    iconObj->SetLocalPosition({0, 150, 0});
    iconObj->SetLocalScale({1, 1, 1});
    _itemIcon->countLabel->On();
    _itemIcon->Set(step->Reward);
}

void LobbyRealtimePvpMainTierRewardObj::ShowPoint(bool isReached) {
    pointSprite->SetName(std::string("point_") + (_hasStep ? "l" : "s") + (isReached ? "_b" : "_w"));
    float size = _hasStep ? 51 : 27;
    pointSprite->SetSize(size, size);
}

// Its reward rises, turns, and is gone.
Routine LobbyRealtimePvpMainTierRewardObj::CoPlayReached() {
    constexpr int32_t burst = 90277;
    ShowPoint(true);
    // A point without a reward may never have had an icon made, so nothing below may run for it.
    if (!_hasStep) co_return;
    _itemIcon->countLabel->Off();
    SoundManager::PlaySfxSound(ExceptionSfxType::UiShuffle02);
    TweenY(iconObj, 300, 0.5f).Ease(EaseType::easeOutBack).RealTime();
    TweenScaleX(iconObj, -1, 0.15f).ThereAndBack(3).RealTime();
    co_await RealSeconds(1);
    CommonEffect::Make(iconObj, burst)->Play();
    co_await RealSeconds(0.2f);
    iconObj->Off();
}

}  // namespace vyr
