/*
 * Pages through a list of offers with a countdown for the page in view. SetDetail stores the
 * offers and draws the first page, and must come before ShowDetail, whose routine reads them.
 * Turning a page moves _values.index, draws again and restarts the countdown. CloseDetail reports
 * the package last seen, and AfterCloseDetail runs the closing callback.
 */
#include "lobby/home/offers/PopupPackagePopup.h"

#include "client/rules/TimeTexts.h"
#include "client/scenes/SceneArgs.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/records/StoreInstances.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/PackageInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Sprite.h"
#include "lobby/shell/LobbyManager.h"
#include "ui/ResourceManager.h"
#include "ui/icon/CommonItemIcon.h"

COMPONENT(vyr::PopupPackagePopupRewardObj)
COMPONENT(vyr::PopupPackagePopup)

namespace vyr {

void PopupPackagePopupRewardObj::Set(const RewardGoodFixed& good) {
    // Made once and kept, as the row is filled again when the page turns.
    if (!_icon) _icon = MakeIcon<CommonItemIcon>(iconObj, 10, 0.65f, nullptr, false);
    _icon->Set(good);
    // The row has a count label of its own, so the icon's is switched off.
    _icon->countLabel->Off();
    nameLabel->SetText(GameTexts::GetGoodName(good));
    countLabel->SetText(FormatText("x{0:n0}", good.Count));
}

void PopupPackagePopup::SetDetail(const Values& values) {
    _values = values;
    Refresh();
}

void PopupPackagePopup::ShowDetail() {
    // Stops the old countdown first, or two of them would write to the same label.
    _coRemainTimeCheck.Stop();
    StartRoutine(_coRemainTimeCheck, CoRemainTimeCheck());
}

void PopupPackagePopup::Refresh() {
    int pages = int(_values.offers.size());
    // The list must hold an offer at this index: an empty list throws here.
    const PackageInfo& package =
        *InfoManager::PackageInfos().At(_values.offers.at(size_t(_values.index))->PackageClassId);
    titleLabel->SetText(
        LanguageManager::GetTypeText(LanguageManager::LanguageType::PackageName, package.ClassId));
    ResourceManager::SetExternalTexture(
        *bgTexture, "PackagePopupBg/packagepopupbg_" + std::to_string(package.PopupPackageImgId));
    _rewards.Show(*rewardPattern, int(package.Goods.size()),
                  [&](int i, PopupPackagePopupRewardObj& row) { row.Set(package.Goods[size_t(i)]); });
    // The buttons keep the index in range, as Turn doesn't check it. Of three pages the first has
    // just next and the last just previous; a single page has neither.
    prevButton->SetActive(_values.index > 0);
    nextButton->SetActive(_values.index < pages - 1);
    _dots.Show(*dotPattern, pages,
               [this](int i, Sprite& dot) { dot.SetName(i == _values.index ? "kit/dot:sun" : "kit/dot"); });
}

Routine PopupPackagePopup::CoRemainTimeCheck() {
    while (true) {
        // Worked out anew from the end date on each pass, so waits that run long add no error. An
        // offer that is already over skips the loop and shows the end text.
        TimeSpan left = _values.offers[size_t(_values.index)]->ExpireDate - InfoManager::Now();
        if (left.Ticks() <= 0) break;
        remainTimeLabel->SetText(TimeTexts::GetTimeString(left));
        co_await Seconds(1);
    }
    remainTimeLabel->SetText(LanguageManager::GetText(LanguageKey::End));
}

void PopupPackagePopup::Turn(int pages) {
    _values.index += pages;
    Refresh();
    // The countdown may have ended on an expired page, so the new page needs its own. It also
    // shows the new time without waiting out the second.
    ShowDetail();
}

void PopupPackagePopup::ClickStore() {
    int32_t classId = _values.offers[size_t(_values.index)]->PackageClassId;
    LobbyManager::GetInstance()->ChangeLobbyScene(
        SceneType::LobbyStore, SceneLobbyStoreArg{.InitTabType = StoreTabType::Package, .ClassId = classId});
}

void PopupPackagePopup::CloseDetail() {
    _coRemainTimeCheck.Stop();
    // Lets the row behind scroll to the page seen last. The automatic round passes no callback,
    // and then nothing moves.
    if (auto focused = std::exchange(_values.focused, nullptr))
        focused(_values.offers[size_t(_values.index)]->PackageClassId);
}

void PopupPackagePopup::AfterCloseDetail() {
    // Kept apart from CloseDetail because this callback may open the next popup, as the automatic
    // round does.
    if (auto closed = std::exchange(_values.closed, nullptr)) closed();
}

}  // namespace vyr
