/*
 * Lists all that a draw brought, fills the mileage bar, tells the extra rewards and offers the
 * same draw again. One of the two Set methods has to come before Show: the one with a schedule
 * brings the bar, the place for the bonus and the next draw, the other leaves them out. Show
 * starts CoPlay, which reveals the icons under a screen lock and hands the gains to the common
 * reward display; its callback, PlayEnd, brings the buttons. The points and cycle from before the
 * draw are kept apart, so that the bar can move from the old state to the new one.
 */
#include "lobby/gacha/show/GachaShowTotalResult.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/Gains.h"
#include "client/MyPlayer.h"
#include "client/rules/RewardDisplay.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/enums/PopupType.h"
#include "data/load/InfoManager.h"
#include "data/records/GachaInstances.h"
#include "data/records/ScheduleInstances.h"
#include "data/tables/GachaInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/UnitInfo.h"
#include "engine/Bound.h"
#include "engine/Clock.h"
#include "engine/input/Input.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/WidgetTween.h"
#include "lobby/gacha/film/GachaBackdrop.h"
#include "lobby/gacha/screen/GachaDraw.h"
#include "lobby/gacha/screen/PopupGachaConfirm.h"
#include "lobby/gacha/show/GachaCharacter.h"
#include "lobby/gacha/show/GachaShowManager.h"
#include "lobby/gacha/show/GachaShowTotalResultIcon.h"
#include "lobby/gacha/show/GachaShowTotalResultMileageIcon.h"
#include "story/tutorial/TutoButton.h"
#include "story/tutorial/TutoSceneManager.h"
#include "ui/front/FrontUiManager.h"
#include "ui/front/FrontUiQuestProgress.h"
#include "ui/front/FrontUiSceneChange.h"
#include "ui/pieces/Price.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::GachaShowTotalResult)

namespace vyr {

void GachaShowTotalResult::Init(GachaShowManager* manager) {
    _manager = manager;
    TutoButton::InitTutoButton(closeBtnObj->GetObject(), TutoButton::Type::GachaTotalResultClose);
    Off();
}

// ---- what it shows ----

const GachaInfo& GachaShowTotalResult::Gacha() const {
    // Needs a schedule: callers test _schedule first or are reached only with one.
    return *InfoManager::GachaInfos().At(_schedule->ClassId);
}

void GachaShowTotalResult::Set(std::shared_ptr<GachaScheduleInstance> schedule, GachaBuyType buyType,
                               const Goods& gachaList, const std::vector<int32_t>& changeRewardIndexList,
                               std::vector<RewardGoodShowData> rewardList,
                               const RewardGoodFixed& mileageReward) {
    _schedule = std::move(schedule);
    _currBuyType = buyType;
    _mileageReward = mileageReward;
    _rewardList = std::move(rewardList);
    // SetGoods reads _schedule and _currBuyType for the bonus place, so both are stored before it.
    SetGoods(_schedule->ClassId, gachaList, changeRewardIndexList);
    mileageObj->SetActive(MileageEnd(_prevRewardCycle) > 0);
    // Draws the bar as it stood before the draw; CoPlay lets it fill later.
    RefreshMileageReward(false);
}

void GachaShowTotalResult::Set(int32_t gachaClassId, const Goods& gachaList,
                               const std::vector<int32_t>& changeRewardIndexList,
                               std::vector<RewardGoodShowData> rewardList) {
    // Without a schedule the stored buy type and cycle no longer matter, since every use of them
    // asks for the schedule first.
    _schedule = nullptr;
    _mileageReward = RewardDisplay::NoneRewardGood;
    _rewardList = std::move(rewardList);
    mileageObj->Off();
    SetGoods(gachaClassId, gachaList, changeRewardIndexList);
}

// Only where nothing but whole players and coaches can come, or where somebody was chosen.
bool GachaShowTotalResult::ShowsDuplicates(const GachaInfo* gacha) const {
    // A class that is not in the table counts as one where somebody was chosen.
    return !gacha || std::ranges::all_of(gacha->GroupDatas, [](const GachaInfo::GroupData& group) {
        return std::ranges::all_of(group.Goods, [](const RewardGoodFixed& good) {
            return good.Type == GoodType::Unit || good.Type == GoodType::Coach;
        });
    });
}

// The one on top of ten has a place of its own.
void GachaShowTotalResult::SetGoods(int32_t gachaClassId, const Goods& gachaList,
                                    const std::vector<int32_t>& changed) {
    // Holds the goods as the player really got them: a duplicate is replaced by its piece gold, or
    // by an empty good if it has none. FindGainBesides subtracts these from the gains.
    _became = gachaList;
    for (int32_t i : changed) {
        auto who = GachaCharacter::Of(gachaList.at(size_t(i)));
        _became[size_t(i)] = who ? who->PieceGold().value_or(RewardGoodFixed()) : RewardGoodFixed();
    }
    titleLabel->SetActive(gachaClassId > 0);
    if (gachaClassId > 0)
        titleLabel->SetText(LanguageManager::GetTypeText(LanguageType::GachaText, gachaClassId));
    bool showsDuplicates = ShowsDuplicates(InfoManager::GachaInfos().Find(gachaClassId));
    auto set = [&](size_t i, GachaShowTotalResultIcon& icon) {
        bool isChanged = showsDuplicates && std::ranges::count(changed, static_cast<int32_t>(i)) > 0;
        icon.Set(gachaList[i], isChanged, _manager->IsNew(i));
    };
    // The test for an empty list also keeps the subtraction below from running under zero.
    _hasBonus = _schedule && _currBuyType == GachaBuyType::Tenth && !gachaList.empty();
    size_t inGrid = gachaList.size() - size_t(_hasBonus);
    // Two lines at most, with no fewer than 5 places each. Ten goods make 5 per line at full
    // scale; eleven make 6, and the grid shrinks to 5/6 to keep its width.
    int perLine = std::max(5, int(inGrid + 1) / 2);
    _gachaRewardIconList.Show(*iconPattern, int(inGrid), [&](int i, GachaShowTotalResultIcon& icon) {
        set(size_t(i), icon);
        icon.GetObject()->SetLocalPosition(PlaceOf(i, int(inGrid), perLine));
    });
    resultGrid->SetLocalScale(glm::vec3(5.0f / float(perLine)));
    bonusObj->SetActive(_hasBonus);
    if (_hasBonus) set(gachaList.size() - 1, *bonusGachaResultObj);
    LayOutAgain(*rowObj);
    rowObj->SetLocalPosition({0, _schedule ? 120.0f : 60.0f, 0});

    // Looks up the type whose points equal the highest rarity found. If none matches, the backdrop
    // stays at Normal.
    UnitType best = UnitType::Normal;
    int32_t rank = 1;
    for (const RewardGoodFixed& good : gachaList)
        rank = std::max(rank, GachaShowTotalResultIcon::GetRewardRarity(good));
    for (const auto& [type, points] : UnitInfo::UnitTypePoints) {
        if (points == rank) best = type;
    }
    bgTexture->Set(FilmGrade::Of(best));
}

// In full lines around the middle.
glm::vec3 GachaShowTotalResult::PlaceOf(int index, int count, int perLine) {
    constexpr float Width = 228, Height = 240;
    int line = index / perLine, lines = (count + perLine - 1) / perLine;
    int inLine = std::min(perLine, count - line * perLine);
    return {(float(index % perLine) - float(inLine - 1) / 2) * Width,
            (float(lines - 1) / 2 - float(line)) * Height, 0};
}

// The bonus goes last, so CoShowIcons, which follows this order, reveals it after the grid.
std::vector<GachaShowTotalResultIcon*> GachaShowTotalResult::Icons() const {
    std::vector<GachaShowTotalResultIcon*> icons;
    for (int i = 0; i < _gachaRewardIconList.Count(); i++) icons.push_back(&_gachaRewardIconList[i]);
    if (_hasBonus) icons.push_back(bonusGachaResultObj);
    return icons;
}

// ---- how it goes ----

void GachaShowTotalResult::Show() {
    _isShow = true;
    _canClose = false;
    FrontUiManager::GetInstance()->sceneChange->HideAtOnce();
    On();
    closeBtnObj->Off();
    reGachaBtnObj->Off();
    StartRoutine(CoPlay());
}

void GachaShowTotalResult::Hide() {
    // Before _canClose is set, CoPlay may still hold the screen lock, which would otherwise
    // outlast the list.
    if (_isShow && !_canClose) FrontUiManager::SetScreenLock(false);
    _isShow = _canClose = false;
    Off();
}

void GachaShowTotalResult::ClickCloseBtn() { Hide(); }

Routine GachaShowTotalResult::CoPlay() {
    FrontUiManager::SetScreenLock(true);
    FrontUiManager::GetInstance()->questProgress->SetShowLock(false);
    for (GachaShowTotalResultIcon* icon : Icons()) icon->ResetEffect();
    co_await NextFrame();
    co_await CoShowIcons();
    // CoShowIcons only starts the icons, and the last ones may still be moving when it returns.
    co_await While([this] { return std::ranges::any_of(Icons(), &GachaShowTotalResultIcon::IsPlayShow); });
    co_await Seconds(0.5f);
    for (GachaShowTotalResultIcon* icon : Icons()) icon->PlayFirstRotate();
    // Has to run before the list is tested and handed over below, because it rewrites _rewardList
    // and the indices that go with it.
    FindMileageReward();
    if (_schedule) RefreshMileageProgress();
    // Leaves time to watch the bar, whose tween takes half a second, before the gains come up over
    // it.
    if (!_rewardList.empty()) co_await Seconds(1.2f);
    // The locks go before the gains are shown, so that the player can answer them. The close
    // button comes only with PlayEnd.
    FrontUiManager::SetScreenLock(false);
    FrontUiManager::SetEscapeKeyLock(false);
    FrontUiManager::ShowCommonReward(Gains{.Goods = _rewardList}, Bound(this, &GachaShowTotalResult::PlayEnd),
                                     PopupRewardType::Normal, _mileageRewardIndexList);
}

// One after the other, until the player taps: then all that are left at once, with one sound.
Routine GachaShowTotalResult::CoShowIcons() {
    constexpr float Step = 0.3f;
    bool isSkipped = false, isHeard = true;
    for (size_t i = 0; i < Icons().size(); i++) {
        Icons()[i]->PlayShow(isHeard);
        // Set after the icon has started, so one more is heard. With a tap after icon 3, icon 4
        // still sounds, and 5 and later start silently in the same frame.
        if (isSkipped) isHeard = false;
        for (float waited = 0; waited < Step && !isSkipped; waited += Clock::Delta()) {
            co_await NextFrame();
            isSkipped = std::ranges::any_of(
                Input::Touches(), [](const Touch& touch) { return touch.Phase == TouchPhase::Began; });
        }
    }
}

// A step may bring somebody by chance, or one who is there already: what came of it is among the gains.
std::optional<RewardGoodFixed> GachaShowTotalResult::FindGainBesides() const {
    for (const auto& [gain, isMail] : _rewardList) {
        if (gain.Type == GoodType::Property) continue;
        RewardGoodFixed left = gain;
        for (const RewardGoodFixed& drawn : _became) {
            if (drawn.IsSameGood(gain)) left.Count -= drawn.Count;
        }
        if (left.Count > 0 || gain.Count == 0) return left;  // 0: there was no more room for it
    }
    return std::nullopt;
}

// Of what the draw brought besides, the points and the reward of a step that was reached are told.
void GachaShowTotalResult::FindMileageReward() {
    // Such a reward is taken as it stands: FindGainBesides skips Property, and for others the
    // gains tell better what really arrived.
    bool isMoney =
        _mileageReward.Type == GoodType::Property || _mileageReward.Type == GoodType::VyrTvProperty;
    std::optional<RewardGoodFixed> shown;
    if (isMoney)
        shown = _mileageReward;
    else if (_mileageReward.Type != GoodType::None)
        shown = FindGainBesides();
    // Only the mileage points stay in the list. This must follow FindGainBesides, which needs all
    // the gains.
    std::erase_if(_rewardList, [](const RewardGoodShowData& gain) {
        return gain.Reward.Type != GoodType::Property ||
               gain.Reward.TypeValue != static_cast<int32_t>(PropertyType::GachaMileage);
    });
    _mileageRewardIndexList.clear();
    if (!shown) return;
    // The size before the push is the index of the new entry: with one gain of points left, the
    // reward gets index 1.
    _mileageRewardIndexList.push_back(int(_rewardList.size()));
    _rewardList.push_back({*shown, false});
}

void GachaShowTotalResult::PlayEnd() {
    for (GachaShowTotalResultIcon* icon : Icons()) icon->PlayRotate();
    closeBtnObj->On();
    ShowNextDraw();
    // Done once it is settled whether the button for the next draw is there, since that changes
    // the row.
    LayOutAgain(*btnGrid);
    closeBtnObj->GetObject()->SetLocalScale(glm::vec3(0));
    TweenScale(closeBtnObj->GetObject(), glm::vec3(1), 0.1f).Ease(EaseType::easeOutBack).Then([this] {
        StartRoutine([this]() -> Routine {
            co_await Seconds(0.2f);
            // Comes about 0.3 seconds after the button appears: 0.1 for its growth and 0.2 of
            // waiting. The tutorial starts only then.
            _canClose = true;
            TutoSceneManager::TutoLock(TutorialInfo::TutoSceneType::LobbyGachaTotalResult);
            TutoSceneManager::Play(TutorialInfo::TutoSceneType::LobbyGachaTotalResult);
        });
    });
}

// ---- the same once more ----

GachaDraw GachaShowTotalResult::NextDraw() const {
    // A free draw is offered again as a single one, so label, price and check all go by Once.
    return {_schedule, _currBuyType == GachaBuyType::Free ? GachaBuyType::Once : _currBuyType};
}

void GachaShowTotalResult::ShowNextDraw() {
    // The schedule is tested first because Gacha() reads through it.
    bool isPossible = _schedule && Gacha().GachaType != GachaType::TutoGacha;
    reGachaBtnObj->SetActive(isPossible);
    if (!isPossible) return;
    GachaDraw draw = NextDraw();
    reGachaLabel->SetText(LanguageManager::GetText(
        draw.BuyType == GachaBuyType::Tenth ? LanguageKey::ReGachaTenth : LanguageKey::ReGachaOnce));
    reGachaPrice->Set(draw.Price());
}

void GachaShowTotalResult::ClickReGachaBtn() {
    // Runs before the draw is put together and checked, so that both see what it has refreshed.
    if (_manager->RegachaRefreshAction) _manager->RegachaRefreshAction();
    GachaDraw draw = NextDraw();
    if (!draw.Check(Bound(this, &GachaShowTotalResult::ShowBuyPropertyPopup))) return;
    // The confirmation keeps its own copy of the draw, as it is answered after this method has
    // returned.
    PopupManager::Show<PopupGachaConfirm>(
        {.draw = draw, .confirmed = Bound(this, [this, draw] { draw.Send(*_manager); })});
}

void GachaShowTotalResult::ShowBuyPropertyPopup() {
    StoreTabType tab = Gacha().PriceType == PropertyType::Gold ? StoreTabType::Gold : StoreTabType::Ruby;
    PopupManager::ShowAddPopup(PopupType::BuyProperty, tab);
}

// ---- the bar that fills with draws ----

int32_t GachaShowTotalResult::MileageEnd(uint8_t rewardCycle) const {
    // The end is the Step of the last entry. 0 stands for no schedule, no steps or an empty list,
    // and callers stop there before they divide by it.
    const auto* steps = _schedule ? Gacha().GetMileageSteps(rewardCycle) : nullptr;
    return steps && !steps->empty() ? steps->back().Step : 0;
}

void GachaShowTotalResult::RefreshMileageReward(bool fixProgress) {
    int32_t end = MileageEnd(_prevRewardCycle);
    if (end <= 0) return;
    const PlayerGachaInstance* own = GachaDraw::FindOwn(_schedule->Id);
    int32_t point = !own ? 0 : fixProgress ? own->Point : _prevMileagePoint;
    // Once the draw reaches the end, the bar is shown full whatever the player's own points say
    // now. With 95 before, 10 added and an end of 100, it stands at 100.
    if (fixProgress && _prevMileagePoint + PlayerGachaInstance::GetAddBonusPointForBuy(_currBuyType) >= end)
        point = end;
    const auto& steps = *Gacha().GetMileageSteps(_prevRewardCycle);
    Rect bar = mileageProgressBar->Area();
    _mileageRewardIconList.Show(
        *mileagePattern, int(steps.size()), [&](int i, GachaShowTotalResultMileageIcon& icon) {
            const GachaInfo::MileageStep& step = steps[size_t(i)];
            icon.Set(step, size_t(i) + 1 == steps.size());
            icon.SetIcon(step.Step, _prevMileagePoint, point);
            // Places each icon along the bar by its share of the end: a step of 50 out of 200 sits
            // a quarter of the way.
            icon.GetObject()->SetLocalPosition(
                {bar.x + bar.width * float(step.Step) / float(end), bar.y + bar.height / 2, 0});
        });
    ShowMileage(float(point), end);
}

void GachaShowTotalResult::RefreshMileageProgress() {
    const PlayerGachaInstance* own = GachaDraw::FindOwn(_schedule->Id);
    int32_t end = MileageEnd(_prevRewardCycle), point = own ? own->Point : 0;
    if (end <= 0) return;
    bool isFull = _prevMileagePoint + PlayerGachaInstance::GetAddBonusPointForBuy(_currBuyType) >= end;
    // With no change in points and no full bar there is nothing to animate, so the final state is
    // set at once.
    if (point == _prevMileagePoint && !isFull) return RefreshMileageReward(true);
    // The tween moves only bar and label; the refresh that follows brings the step icons to their
    // final state.
    TweenValue(mileageObj, float(_prevMileagePoint), float(isFull ? end : point), 0.5f,
               [this, end](float value) { ShowMileage(value, end); })
        .Then([this] { RefreshMileageReward(true); });
    TweenAlpha(mileageProgressBar->GetObject(), 0.5f, 0.25f).ThereAndBack(1);
}

void GachaShowTotalResult::ShowMileage(float point, int32_t end) {
    // The end must be above 0, which both callers have checked. The label drops fractions, so a
    // tween at 47.8 of 100 reads 47/100.
    mileageProgressBar->SetValue(point / float(end));
    currentMileageLabel->SetText(FormatText("{0}/{1}", int32_t(point), end));
}

}  // namespace vyr
