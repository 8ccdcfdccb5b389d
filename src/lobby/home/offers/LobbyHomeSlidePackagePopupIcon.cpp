/*
 * Keeps the home screen's row of offers and opens their popup. Refresh takes the player's offers
 * that pass IsShown and fills _objList through the slide. That list is the shared state from then
 * on: the time check, the clicks, the scrolling and the automatic round all read it. A click
 * passes the row's offers and position to PopupPackagePopup, which calls MoveScroll when it
 * closes. The automatic round chains popups through their closed callback and ends by calling end.
 */
#include "lobby/home/offers/LobbyHomeSlidePackagePopupIcon.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "client/rules/InterfaceMarks.h"
#include "client/rules/StoreRules.h"
#include "client/rules/TimeTexts.h"
#include "data/load/InfoManager.h"
#include "data/records/StoreInstances.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/PackageInfo.h"
#include "engine/Bound.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "lobby/home/offers/HomeSlide.h"
#include "lobby/home/offers/PopupPackagePopup.h"
#include "ui/ResourceManager.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::LobbyHomePackagePopupObj)
COMPONENT(vyr::LobbyHomeSlidePackagePopupIcon)

namespace vyr {

// ---- one offer ----

void LobbyHomePackagePopupObj::Set(Offer offer, std::function<void()> clicked) {
    _offer = std::move(offer);
    _clicked = std::move(clicked);
    // At can count on the package being there, since Refresh passes in offers for which IsShown
    // has found it.
    const PackageInfo& info = *InfoManager::PackageInfos().At(_offer->PackageClassId);
    ResourceManager::SetExternalTexture(*imgTexture, "PackagePopupLobby/packagepopuplobby_" +
                                                         std::to_string(info.LobbyPopupPackageObjImgId) +
                                                         "_" + EnumName(LanguageManager::Code()));
    nameLabel->SetText(
        LanguageManager::GetTypeText(LanguageManager::LanguageType::PackageName, _offer->PackageClassId));
    Refresh();
}

void LobbyHomePackagePopupObj::Refresh() {
    remainTimeLabel->SetText(TimeTexts::GetTimeString(_offer->ExpireDate - InfoManager::Now()));
}

// ---- the row ----

static bool IsShown(const PackagePopupInstance& offer) {
    // An offer whose package is not in the table, or whose package belongs to a group, stays out
    // of the row.
    const PackageInfo* info = InfoManager::PackageInfos().Find(offer.PackageClassId);
    return info && info->GroupId == PackageGroup::None &&
           StoreRules::IsOpenPackagePopup(offer, InfoManager::Now());
}

void LobbyHomeSlidePackagePopupIcon::OnWake() {
    PlayerNews::Listen(this, {PlayerPart::Store}, &LobbyHomeSlidePackagePopupIcon::Refresh);
}

void LobbyHomeSlidePackagePopupIcon::Refresh() {
    if (!MyPlayer()) return;
    std::vector<std::shared_ptr<PackagePopupInstance>> offers;
    for (const auto& [classId, offer] : MyPlayer()->PackagePopupList) {
        if (IsShown(*offer)) offers.push_back(offer);
    }
    // The fill reads the local offers by reference and so must run inside Show. The click outlives
    // this method, which is why it copies i.
    slide->Show(_objList, offers.size(), [&](size_t i, LobbyHomePackagePopupObj& entry) {
        entry.Set(offers[i], [this, i] { ClickOffer(int(i)); });
    });
}

void LobbyHomeSlidePackagePopupIcon::PackagePopupRemainTimeCheck() {
    DateTime now = InfoManager::Now();
    // An offer that ends exactly now counts as over. One such offer rebuilds the row, otherwise
    // just the times are written again.
    if (std::ranges::any_of(_objList,
                            [now](const auto& entry) { return entry->PackagePopup()->ExpireDate <= now; }))
        return Refresh();
    for (const auto& entry : _objList) entry->Refresh();
}

// ---- their popup ----

void LobbyHomeSlidePackagePopupIcon::ClickOffer(int index) {
    PopupPackagePopup::Values values{.index = index,
                                     .focused = Bound(this, &LobbyHomeSlidePackagePopupIcon::MoveScroll)};
    for (const auto& entry : _objList) values.offers.push_back(entry->PackagePopup());
    PopupManager::Show<PopupPackagePopup>(std::move(values));
}

void LobbyHomeSlidePackagePopupIcon::MoveScroll(int32_t classId) {
    // Searches by package, not by position, as the row may have been rebuilt under the popup. If
    // the first offer has run out, the third one now stands at 1. Without a match the slide stays
    // put.
    for (size_t i = 0; i < _objList.size(); i++) {
        if (_objList[i]->PackagePopup()->PackageClassId == classId) return slide->MoveTo(int(i));
    }
}

void LobbyHomeSlidePackagePopupIcon::AutoShowPackagePopup(std::function<void()> end) {
    for (const auto& entry : _objList) {
        const LobbyHomePackagePopupObj::Offer& offer = entry->PackagePopup();
        // Checked again because an offer can run out while the popup before it is open. The mark
        // is asked about open offers only.
        if (!IsShown(*offer) || !InterfaceMarks::IsAutoShowPackagePopup(offer->PackageClassId)) continue;
        // The next round starts at the front again, so it moves on only if IsAutoShowPackagePopup
        // no longer says yes to what was shown.
        auto next = [this, end] { AutoShowPackagePopup(end); };
        return PopupManager::Show<PopupPackagePopup>({.offers = {offer}, .closed = Bound(this, next)});
    }
    // Reached at once when the row is empty or holds nothing new. It is called unchecked, so end
    // must be set.
    end();
}

}  // namespace vyr
