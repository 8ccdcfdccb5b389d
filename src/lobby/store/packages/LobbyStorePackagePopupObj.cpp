/*
 * Fills the card of an offer made to one player and answers a tap on its buy button. Set keeps the
 * offer, and the clock, the badge and the tap all read it from there, so nothing else may run
 * before Set. The purchase itself is left to the action given to Init.
 */
#include "lobby/store/packages/LobbyStorePackagePopupObj.h"

#include "client/rules/InterfaceMarks.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/StoreInstances.h"
#include "data/tables/PackageInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "lobby/alarm/NewAlarmManager.h"
#include "lobby/store/LimitText.h"
#include "ui/front/FrontUiManager.h"
#include "ui/pieces/Badge.h"

COMPONENT(vyr::LobbyStorePackagePopupObj)

namespace vyr {

void LobbyStorePackagePopupObj::Set(std::shared_ptr<PackagePopupInstance> package) {
    _package = std::move(package);
    ShowPackage(*InfoManager::PackageInfos().At(_package->PackageClassId));
    limitLabel->SetText(LimitText(ResetType::None, 1, 1));
    RefreshRemainTime();
    RefreshNewSprite();
}

void LobbyStorePackagePopupObj::RefreshRemainTime() { ShowRemainTime(_package->ExpireDate); }

void LobbyStorePackagePopupObj::RefreshNewSprite() {
    newBadge->ShowNew(InterfaceMarks::IsExistPackagePopupOpenStore(_package->PackageClassId));
}

void LobbyStorePackagePopupObj::ClickBuyBtn() {
    // The mark goes first, since the badge and both alarms are worked out anew after it. This
    // happens for an offer that has run out as well.
    InterfaceMarks::RemovePackagePopupOpenStore(_package->PackageClassId);
    RefreshNewSprite();
    NewAlarmManager::GetInstance().RefreshAlarmType(AlarmType::StorePackage);
    NewAlarmManager::GetInstance().RefreshAlarmType(AlarmType::LobbyStore);
    // The card can still stand there after its time, so the end is checked again at the tap.
    if (InfoManager::Now() > _package->ExpireDate)
        return FrontUiManager::ShowToast(LanguageKey::PackageScheduleEnd);
    _buyAction(*_package);
}

}  // namespace vyr
