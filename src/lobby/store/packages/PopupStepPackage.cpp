/*
 * Runs the popup of a step package: it shows one page for each package of a chain, sells it and
 * hands out its step rewards. SetDetail builds the chain and picks the page, Turn draws the page,
 * and Refresh redraws only what depends on the player. The rows are filled by ShowReward through
 * the drag panel, from the current page and the owned instance. A tap on the next reward sends a
 * request; its answer plays the effects on the rows before they are redrawn, and then shows the
 * gains.
 */
#include "lobby/store/packages/PopupStepPackage.h"

#include <algorithm>

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/StoreRules.h"
#include "core/client/QzDragPanel.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/enums/UIEffect.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/records/StoreInstances.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/StepPackageInfo.h"
#include "engine/Bound.h"
#include "engine/Tween.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"
#include "lobby/store/PopupBuyConfirm.h"
#include "net/packets/StepPackagePackets.h"
#include "ui/ResourceManager.h"
#include "ui/effect/CommonEffect.h"
#include "ui/front/FrontUiManager.h"
#include "ui/icon/CommonItemIcon.h"
#include "ui/pieces/Price.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::PopupStepPackage)
COMPONENT(vyr::PopupStepPackageRewardObj)

namespace vyr {

// ---- the chain ----

// Those that can follow, each with its own followers.
static void AddFollowers(std::vector<const StepPackageInfo*>& chain, int32_t classId) {
    for (const auto& [id, info] : InfoManager::StepPackageInfos()) {
        // Skipping what is already in the chain also ends the recursion if packages require each
        // other in a circle. The order is depth first: if B and C follow A, and D follows B, the
        // result is A, B, D, C.
        if (info->NeedCompleteStepPackage != classId || std::ranges::count(chain, info)) continue;
        chain.push_back(info);
        AddFollowers(chain, id);
    }
}

static std::vector<const StepPackageInfo*> FindChain(const StepPackageInfo& package) {
    std::vector<const StepPackageInfo*> chain;
    // Walks back through the required packages until there is none or one repeats. From package 3,
    // which needs 2, which needs 1, it collects 3, 2, 1; the reversal below makes that 1, 2, 3,
    // and the followers of 3 come after it.
    for (const StepPackageInfo* one = &package; one && !std::ranges::count(chain, one);)
        one = InfoManager::StepPackageInfos().Find(chain.emplace_back(one)->NeedCompleteStepPackage);
    std::ranges::reverse(chain);
    AddFollowers(chain, package.ClassId);
    return chain;
}

void PopupStepPackage::InitDetail() {
    // The reward that comes at once is not taken by a tap, so it gets no action.
    directReward->Init(nullptr);
    rewardDragPanel->Init<PopupStepPackageRewardObj>(
        [this](int, PopupStepPackageRewardObj& obj) {
            obj.Init([this](int index) { return ClickReward(index); });
        },
        [this](int index, PopupStepPackageRewardObj& obj) { ShowReward(index, obj); });
}

void PopupStepPackage::SetDetail(const Values& values) {
    _values = values;
    _chain = FindChain(*values.package);
    // Always found, because FindChain puts the package itself in first. Values.package must
    // therefore not be null.
    _page = size_t(std::ranges::find(_chain, values.package) - _chain.begin());
    Turn(0);
}

void PopupStepPackage::Turn(int pages) {
    // Signed arithmetic, since pages can be -1. The result has to stay inside the chain; the two
    // arrow buttons see to that by showing only where there is a neighbour.
    _page = size_t(int(_page) + pages);
    ResourceManager::SetExternalTexture(
        *bgTexture, "StepPackagePopup/steppackagepopup_" + std::to_string(Package().ImgId));
    nameLabel->SetText(LanguageManager::GetTypeText(LanguageType::StepPackageName, Package().ClassId));
    textLabel->SetText(LanguageManager::GetTypeText(LanguageType::StepPackageText, Package().ClassId));
    bool isRed = Package().PopupType == 2;
    nameLabel->SetColor(isRed ? Color::Hex(0xA10C53) : Color::Hex(0x7C2C09));
    textLabel->SetColor(isRed ? Color::Hex(0x462B33) : Color::Hex(0x864200));

    auto pageText = [](size_t page) {
        return LanguageManager::GetText(LanguageKey::PopupStepPackagePageMoveBtnLabel, int(page));
    };
    prevButton->SetActive(_page > 0);
    // The player counts pages from 1 and _page counts from 0. On the second of three pages _page
    // is 1, so this label gets 1 and the next one gets 3.
    prevLabel->SetText(pageText(_page));
    nextButton->SetActive(_page + 1 < _chain.size());
    nextLabel->SetText(pageText(_page + 2));
    // Only the first entry is shown, so the list needs at least one.
    directReward->Set(0, LanguageManager::GetText(LanguageKey::DirectGet), Package().FirstRewards.at(0));
    Refresh();
    rewardDragPanel->SetTotalCount(int(Package().StepRewards.size()), true);
}

// ---- what the player has of it ----

std::shared_ptr<StepPackageInstance> PopupStepPackage::Owned() const {
    const auto* owned = MyPlayer()->StepPackageList.Find(Package().ClassId);
    return owned ? *owned : nullptr;
}

ResultCode PopupStepPackage::CheckSale() const {
    return StepPackageInstance::CanBuy(MyPlayer()->StepPackageList, Package());
}

void PopupStepPackage::Refresh() {
    auto owned = Owned();
    ResultCode check = CheckSale();
    // Ticked once bought, but not when the package can be bought again: then the reward is still
    // to come.
    directReward->SetState(owned && check != ResultCode::Success, false);
    needPrevLabel->SetActive(check == ResultCode::StepPackageNeedBefore);
    // Counted from 0, _page is at the same time the number of the page before this one as the
    // player counts.
    needPrevLabel->SetText(LanguageManager::GetText(LanguageKey::NeedPrevStepPackageComplete, int(_page)));
    limitObj->SetActive(Package().OnlyOneTime);
    limitLabel->SetText(FormatText("{0} [6effce]{1} / 1[-]",
                                   LanguageManager::GetText(LanguageKey::BuyLimitCount), owned ? 0 : 1));
    const StoreInfo* sale = StoreRules::FindSaleOf(GoodType::StepPackage, Package().ClassId);
    // Two conditions: the store has a sale for it, and the player is allowed to buy. The first
    // also guarantees that ClickBuyBtn finds a sale when the button can be tapped.
    buyButton->SetActive(sale && check == ResultCode::Success);
    if (sale) price->Set(StoreRules::GetPrice(*sale));
    LayOutAgain(*buyButton->GetObject());
}

void PopupStepPackage::ShowReward(int index, PopupStepPackageRewardObj& obj) const {
    const StepPackageInfo::StepReward& step = Package().StepRewards[size_t(index)];
    bool isOfDays = Package().PackageType == StepPackageInfo::StepPackageType::DailyLogin;
    obj.Set(index,
            isOfDays
                ? LanguageManager::GetText(LanguageKey::DayCount, step.Step)
                : FormatText("{0} {1}", LanguageManager::GetText(LanguageKey::LevelStepPackageObjStepLabel),
                             step.Step),
            step.Rewards.at(0));
    auto owned = CheckSale() == ResultCode::Success ? nullptr : Owned();  // on sale again, it begins anew
    // RewardProgress is the index of the next reward to take. At 2, rows 0 and 1 are complete, row
    // 2 is next if its step was reached, and later rows are plain.
    obj.SetState(owned && index < owned->RewardProgress,
                 owned && index == owned->RewardProgress && owned->CanTakeStepReward());
}

// The next reward stands third, as long as there are others behind it.
void PopupStepPackage::MoveScroll() {
    auto owned = Owned();
    int last = int(Package().StepRewards.size()) - 2;
    // With 10 steps and a progress of 5 this moves to row 3, so row 5 stands third. A progress of
    // 1 would give -1 and is raised to 0; a progress of 10 is held at 8, which leaves the last two
    // rows.
    rewardDragPanel->MoveToRefresh(owned ? std::max(0, std::min(last, owned->RewardProgress - 2)) : 0);
}

// ---- buying and taking ----

void PopupStepPackage::ClickBuyBtn() {
    const StoreInfo* sale = StoreRules::FindSaleOf(GoodType::StepPackage, Package().ClassId);
    PopupManager::ShowAddPopup<PopupBuyConfirm>({.store = sale,
                                                 .isSingle = true,
                                                 .bought = Bound(this, [this] { Turn(0); }),
                                                 .rewarded = _values.rewarded});
}

// All that were reached are taken at once.
bool PopupStepPackage::ClickReward(int index) {
    auto owned = Owned();
    // False leaves the tap to the icon, which then shows the details of the good. Only the row at
    // RewardProgress can start a request.
    if (!owned || index != owned->RewardProgress || !owned->CanTakeStepReward()) return false;
    RequestStepPackageTakeReward order;
    order.StepPackageClassId = Package().ClassId;
    // Counts the steps that the progress has reached. With steps at 1, 5, 10 and 20 and a progress
    // of 10 this is 3: everything before index 3 is asked for, however many were already taken.
    order.NextRewardStep = uint8_t(std::ranges::count_if(
        Package().StepRewards, [&owned](const auto& step) { return step.Step <= owned->Progress; }));
    Ask(this, order, &PopupStepPackage::ResultStepReward);
    return true;
}

void PopupStepPackage::ResultStepReward(const Gains& gains) {
    // The popup can be closed before the answer comes; then there are no rows to play effects on
    // and the gains are shown at once.
    if (!IsActive()) return FrontUiManager::ShowCommonReward(gains);
    StartRoutine(CoPlayGetEffect(gains));
}

// The gains are taken by value because the routine goes on after its caller has returned, when a
// reference could point to nothing.
Routine PopupStepPackage::CoPlayGetEffect(Gains gains) {
    {
        // The lock lives as long as this block, so it is gone before the reward window asks for a
        // tap.
        ScreenLock lock;
        int taken = Owned() ? Owned()->RewardProgress : 0;
        auto objs = rewardDragPanel->GetAll<PopupStepPackageRewardObj>();
        for (auto* obj : objs) {
            // The rows still hold the state from before the request, while RewardProgress is
            // already the new one. If it went from 2 to 5, rows 2, 3 and 4 are not complete yet
            // and lie below 5, so these play. A Refresh or ResetData before this loop would lose
            // that difference.
            if (obj->IsActive() && !obj->IsComplete() && obj->Index() < taken) obj->PlayGetEffect();
        }
        co_await Seconds(1.3f);
        // Hidden before the reset, since a row may be given another index there and would carry
        // the effect along.
        for (auto* obj : objs) obj->HideGetEffect();
        Refresh();
        rewardDragPanel->ResetData(false);
    }
    // Scrolling on and telling the opener wait until the player is done with the reward window.
    FrontUiManager::ShowCommonReward(gains, Bound(this, [this, gains] {
                                         MoveScroll();
                                         if (_values.rewarded) _values.rewarded(gains);
                                     }));
}

// ---- a reward ----

void PopupStepPackageRewardObj::Init(std::function<bool(int)> clickAction) {
    // The index is read at the tap and not here, because Set gives a reused row a new one. Without
    // an action the result is false, as for directReward.
    auto click = [this, clickAction] { return clickAction && clickAction(_index); };
    _icon = MakeIcon<CommonItemIcon>(iconObj.Get(), 10, 0.75f, click, true);
}

void PopupStepPackageRewardObj::Set(int index, const std::string& step, const RewardGoodFixed& reward) {
    _index = index;
    stepLabel->SetText(step);
    _icon->Set(reward);
    // The row has a countLabel of its own, so the icon's would show the number twice.
    _icon->countLabel->Off();
    nameLabel->SetText(GameTexts::GetGoodName(reward));
    countLabel->SetText(FormatText("{0:n0}", reward.Count));
}

void PopupStepPackageRewardObj::SetState(bool isComplete, bool isNext) {
    constexpr float Small = 0.95f, Large = 1.05f, Seconds = 0.5f;
    _isComplete = isComplete;
    completeSprite->SetActive(isComplete);
    nextSprite->SetActive(isNext);
    _icon->SetGrey(isComplete);
    // The pulse has no end of its own. A reused row has to drop it before the scale is set, or a
    // reward already taken would go on pulsing.
    Tween::CancelAll(iconObj.Get());
    iconObj->SetLocalScale(glm::vec3(isNext ? Small : 1));
    if (isNext) TweenScale(iconObj.Get(), glm::vec3(Large), Seconds).ThereAndBack(Tween::Forever);
}

void PopupStepPackageRewardObj::PlayGetEffect() {
    // Made at the first play and kept for later ones, so rows that never play one have none;
    // HideGetEffect checks for that.
    if (!_getEffect) {
        _getEffect = CommonEffect::Make(bgSprite->GetObject(), UIEffect::UIStorePackage);
        _getEffect->SetQueueBeside(*bgSprite, 30);
    }
    _getEffect->Play();
}

void PopupStepPackageRewardObj::HideGetEffect() {
    if (_getEffect) _getEffect->Hide();
}

}  // namespace vyr
