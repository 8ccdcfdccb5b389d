/*
 * Shows the packages of one scheduled bundle and orders the one the player picks. SetDetail keeps
 * the schedule's id, and RefreshPackage builds the rows from the bundle's table and the player's
 * record. A click goes from the row through its _buyAction to BuyPackage, which checks the end
 * date and the record before it sends the order. ResultBuy shows the gains and draws the rows
 * again, as does news of the store.
 */
#include "lobby/home/offers/PopupBundlePackage.h"

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/records/ScheduleInstances.h"
#include "data/records/StoreInstances.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Placement.h"
#include "net/packets/BundlePackagePackets.h"
#include "ui/ResourceManager.h"
#include "ui/front/FrontUiManager.h"
#include "ui/pieces/Badge.h"
#include "ui/pieces/ButtonLook.h"

COMPONENT(vyr::PopupBundlePackage)
COMPONENT(vyr::PopupBundlePackageObj)

namespace vyr {

// What the player has taken today; none before the first one.
static std::shared_ptr<BundlePackageInstance> FindRecord(uint32_t scheduleId) {
    // The record is brought up to the present before it is returned, so IsBought is not asked
    // about a stale day.
    const auto* record = MyPlayer()->BundlePackageList.Find(scheduleId);
    if (!record) return nullptr;
    (*record)->Refresh(InfoManager::Now());
    return *record;
}

void PopupBundlePackage::InitDetail() {
    PlayerNews::Listen(this, {PlayerPart::Store}, &PopupBundlePackage::RefreshPackage);
}

void PopupBundlePackage::SetDetail(const Values& values) {
    // Must come before RefreshPackage, which looks the schedule up by this id.
    _values = values;
    int32_t classId = MyPlayer()->BundlePackageScheduleList.At(values.scheduleId)->BundlePackageClassId;
    titleLabel->SetText(LanguageManager::GetTypeText(LanguageType::BundlePackageName, classId));
    subtitleLabel->SetText(LanguageManager::GetTypeText(LanguageType::BundlePackageSubtitle, classId));
    RefreshPackage();
}

void PopupBundlePackage::RefreshPackage() {
    // News can come when the player or the schedule is gone. The rows then stay as they are.
    const auto* schedule =
        MyPlayer() ? MyPlayer()->BundlePackageScheduleList.Find(_values.scheduleId) : nullptr;
    if (!schedule) return;
    const BundlePackageInfo& info = *InfoManager::BundlePackageInfos().At((*schedule)->BundlePackageClassId);
    std::shared_ptr<BundlePackageInstance> record = FindRecord(_values.scheduleId);
    // A row's number is not the package's index: with the keys 1 and 3, row 1 stands for package
    // 3.
    std::vector<uint8_t> indexes = info.Packages.Keys();
    _objs.Show(*objPref, static_cast<int>(indexes.size()), [&](int i, PopupBundlePackageObj& obj) {
        uint8_t index = indexes[static_cast<size_t>(i)];
        obj.Init([this](uint8_t chosen) { BuyPackage(chosen); });
        // No record means that nothing was taken, so the row is open.
        obj.Set(info.Packages.At(index), record && record->IsBought(index));
    });
    LayOutAgain(*packageRow);
}

void PopupBundlePackage::BuyPackage(uint8_t index) {
    const auto& schedule = MyPlayer()->BundlePackageScheduleList.At(_values.scheduleId);
    // The popup may still be open after the bundle has ended, so the date is compared at the
    // click. The exact end moment still passes.
    if (schedule->EndDate < InfoManager::Now())
        return FrontUiManager::ShowToast(LanguageKey::PackageScheduleEnd);
    // The row's lock dates from the last refresh, so the record is asked again before ordering.
    if (auto record = FindRecord(_values.scheduleId); record && record->IsBought(index))
        return FrontUiManager::ShowToast(LanguageKey::CannotBuyDailyLimit);
    RequestBundlePackageBuy order;
    order.BundleScheduleId = _values.scheduleId;
    order.BundlePackageIndex = index;
    Ask(this, order, &PopupBundlePackage::ResultBuy);
}

void PopupBundlePackage::ResultBuy(const Gains& gains) {
    FrontUiManager::ShowCommonReward(gains, nullptr, PopupRewardType::NormalBuy);
    RefreshPackage();
}

void PopupBundlePackage::CloseDetail() {
    // Emptied before the call, so that a second close can't run it again.
    if (auto closed = std::exchange(_values.closed, nullptr)) closed();
}

// ---- a package ----

void PopupBundlePackageObj::Init(std::function<void(uint8_t)> buyAction) {
    _buyAction = std::move(buyAction);
}

void PopupBundlePackageObj::Set(const BundlePackageInfo::Package& package, bool isLock) {
    // This index goes into the order, while the lock was looked up by the table's key. The two
    // must be the same for the right row to lock.
    _index = package.Index;
    _isLock = isLock;
    ResourceManager::SetStorePackageImgTexture(*packageTexture, package.IconId);
    newBadge->ShowNew(!isLock);
    lockObj->SetActive(isLock);
    SetButtonLook(*buyButton, *buyLabel, isLock ? "grey button" : "sky button",
                  isLock ? LanguageKey::GetRewardCompleted : LanguageKey::Free);
    _goods.Show(*goodPattern, static_cast<int>(package.Goods.size()), [&](int i, Label& label) {
        const RewardGoodFixed& good = package.Goods[static_cast<size_t>(i)];
        label.SetText(FormatText("{0} x{1:n0}", GameTexts::GetGoodName(good), good.Count));
    });
    LayOutAgain(*goodColumn);
}

void PopupBundlePackageObj::ClickBuy() {
    // A locked row stops here, so BuyPackage hears nothing of the click.
    if (_isLock) return FrontUiManager::ShowToast(LanguageKey::PackageMaxBuy);
    _buyAction(_index);
}

}  // namespace vyr
