/*
 * Fills the page of a draw that is sold as a package, and buys it. InitDetail goes from the
 * scene's argument to the schedule, the package, its gacha and the store row, and the other
 * methods work on these fields. Refresh renews what a purchase can change. A tap on the draw
 * button passes the checks of ClickGachaBtn and a confirmation before Buy sends the order; the
 * answer ends in the draw show or in a plain reward popup, and after either one Refresh runs.
 */
#include "lobby/gacha/offer/LobbyPackageGachaManager.h"

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/StoreRules.h"
#include "client/rules/TimeTexts.h"
#include "client/rules/UnitStats.h"
#include "client/scenes/SceneArgs.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/records/ScheduleInstances.h"
#include "data/records/UnitInstance.h"
#include "data/tables/GachaInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/PackageGachaInfo.h"
#include "data/tables/PackageInfo.h"
#include "data/tables/SchoolInfo.h"
#include "data/tables/UnitInfo.h"
#include "engine/Bound.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"
#include "lobby/gacha/chances/PopupGachaProbability.h"
#include "lobby/gacha/screen/GachaDraw.h"
#include "lobby/gacha/screen/LobbyGachaPickup.h"
#include "lobby/gacha/show/GachaShowManager.h"
#include "lobby/shell/LobbyManager.h"
#include "lobby/store/StorePurchase.h"
#include "net/packets/StorePackets.h"
#include "ui/ResourceManager.h"
#include "ui/figure/CommonUnitAnimator.h"
#include "ui/front/FrontUiManager.h"
#include "ui/icon/CommonUnitIcon.h"
#include "ui/pieces/Countdown.h"
#include "ui/pieces/Price.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::LobbyPackageGachaManager)
COMPONENT(vyr::LobbyPackageGachaUnitDataObj)

namespace vyr {

ShowLobbyContainerType LobbyPackageGachaManager::ShowLobbyMenuType() const {
    return ShowLobbyContainerType::Property | ShowLobbyContainerType::Menu | ShowLobbyContainerType::Bottom;
}
std::string LobbyPackageGachaManager::BackMainText() const {
    return LanguageManager::GetText(LanguageKey::LobbyMainMenuLobbyGacha);
}
void LobbyPackageGachaManager::BackDetail() { LobbyManager::GetInstance()->GoToLobbyHome(); }

void LobbyPackageGachaManager::InitDetail() {
    auto* arg = GetSceneArg<SceneLobbyPackageGacha>();
    const auto* schedule = arg ? MyPlayer()->PackageScheduleList.Find(arg->ScheduleId) : nullptr;
    // With no argument, or a schedule that the player does not have, the page stays unfilled and
    // the popup leads back home. The fields stay null, which is why Refresh tests the schedule
    // first.
    if (!schedule)
        return FrontUiManager::ShowCommonPopup("", LanguageManager::GetText(LanguageKey::PackageScheduleEnd),
                                               Bound(this, &LobbyPackageGachaManager::BackDetail));
    _packageSchedule = *schedule;
    _packageInfo = InfoManager::PackageInfos().At(_packageSchedule->PackageClassId);
    // The package's first good carries the id of the gacha, so a package shown here must list its
    // draw first.
    _gachaInfo = InfoManager::GachaInfos().At(_packageInfo->Goods.at(0).TypeValue);
    // May find nothing; then the price is hidden and a tap on the draw button is refused.
    _sale = StoreRules::FindSaleOf(GoodType::Package, _packageInfo->ClassId);
    titleLabel->SetText(LanguageManager::GetTypeText(LanguageType::PackageName, _packageInfo->ClassId));
    textLabel->SetText(LanguageManager::GetTypeText(LanguageType::PackageGachaText, _gachaInfo->ClassId));
    ShowUnits();
    Refresh();
}

void LobbyPackageGachaManager::ShowUnits() {
    // The page is looked up by the package's id, not the gacha's. Its ImgId completes the
    // picture's name: 3 loads packagegachamainimg_3.
    const PackageGachaInfo& page = *InfoManager::PackageGachaInfos().At(_packageInfo->ClassId);
    ResourceManager::SetExternalTexture(
        *imgTexture, FormatText("PackageGachaMainImg/packagegachamainimg_{0}", page.ImgId));
    ShowSchool(page.SchoolId);
    _objList.Show(*unitDataPattern, int(page.UnitDatas.size()),
                  [&](int i, LobbyPackageGachaUnitDataObj& obj) {
                      const PackageGachaInfo::UnitData& unit = page.UnitDatas[size_t(i)];
                      obj.Set(unit.UnitClassId);
                      obj.GetObject()->SetLocalPosition({unit.Pos.x, unit.Pos.y, 0});
                  });
}

void LobbyPackageGachaManager::ShowSchool(int32_t school) {
    // Ids below 1 mean no school and are not looked up. An id that the table lacks is treated the
    // same way: the whole group is hidden.
    const SchoolInfo* info = school < 1 ? nullptr : InfoManager::SchoolInfos().Find(school);
    schoolObj->SetActive(info != nullptr);
    if (!info) return;
    ResourceManager::SetSchoolIconTexture(*schoolTexture, info->ImgId);
    schoolLabel->SetText(LanguageManager::GetTypeText(LanguageType::SchoolBattleName, school));
}

void LobbyPackageGachaManager::Refresh() {
    if (!_packageSchedule) return;
    int32_t most = _packageSchedule->MaxBuyCount;
    // With a maximum of 0 the label is hidden; with a maximum of 3 and two left it ends in "2/3".
    remainCntLabel->SetActive(most > 0);
    remainCntLabel->SetText(FormatText("{0} {1}/{2}", LanguageManager::GetText(LanguageKey::BuyLimitCount),
                                       StoreRules::GetLeftCount(*_packageSchedule), most));
    // Set before Start, so the countdown has its wording when it begins. Zero or less time left
    // gives the text of an ended sale instead of a time.
    remainTime->Write = [](TimeSpan left) {
        return left.TotalSeconds() > 0
                   ? LanguageManager::GetText(LanguageKey::RemainTime, TimeTexts::GetTimeString(left))
                   : LanguageManager::GetText(LanguageKey::PackageScheduleEnd);
    };
    remainTime->Start(_packageSchedule->EndDate);
    // Grey is only a look here: a tap still reaches ClickGachaBtn, which tells the player why it
    // cannot be bought.
    gachaButton->GetComponent<Sprite>()->SetGrey(!StoreRules::IsCanBuyPackage(*_packageSchedule));
    price->SetActive(_sale != nullptr);
    if (_sale) price->Set(StorePurchase(*_sale).Price());
    // Comes after the price, which lies inside the button and may have changed its width or gone.
    LayOutAgain(*gachaButton->GetObject());
}

void LobbyPackageGachaManager::ClickProbabilityBtn() {
    PopupManager::Show<PopupGachaProbability>({.gacha = _gachaInfo});
}

// ---- buying ----

void LobbyPackageGachaManager::ClickGachaBtn() {
    // The end date itself is already too late. A package without a store row gets the same answer,
    // and the test must come first because the sale is dereferenced below.
    if (InfoManager::Now() >= _packageSchedule->EndDate || !_sale)
        return FrontUiManager::ShowToast(LanguageKey::PackageScheduleEnd);
    if (!StoreRules::IsCanBuyPackage(*_packageSchedule))
        return FrontUiManager::ShowToast(LanguageKey::PackageMaxBuy);
    StorePurchase purchase(*_sale);
    // One draw is bought at a time: this 1, the "1" in the question and the 1 in Buy's order
    // belong together.
    if (!purchase.Check(1)) return;
    RewardGoodFixed cost = purchase.Price();
    FrontUiManager::ShowCommonPopup(
        titleLabel->GetText(),
        LanguageManager::GetText(LanguageKey::GachaConfirmText, GameTexts::GetCountedName(cost),
                                 FormatText("{0:n0}", cost.Count), "1"),
        Bound(this, &LobbyPackageGachaManager::Buy), nullptr);
}

void LobbyPackageGachaManager::Buy() {
    // Drops goods left by an earlier answer, which DrawnGoods would otherwise count as part of
    // this draw.
    MyPlayer()->ClearRewardArrayList();
    Ask(this, StorePurchase(*_sale).Order(1), [this](Held<ResponseStoreBuy> answer) {
        // All that the show needs is read before Take gives the goods to the player. Afterwards a
        // newly drawn unit would look like one already owned, and the duplicates would come out
        // wrong.
        std::vector<RewardGoodFixed> drawn = GachaDraw::DrawnGoods();
        std::vector<int32_t> duplicates = MyPlayer()->GetGachaChangeRewardIndex(drawn);
        Gains gains = answer.Gains();
        answer.Take();
        MyPlayer()->ClearRewardArrayList();
        // An answer that drew nothing has no show to play, so its gains are told in the common
        // popup.
        if (drawn.empty())
            return FrontUiManager::ShowCommonReward(gains, Bound(this, &LobbyPackageGachaManager::Refresh));
        GachaShowManager* show = GachaShowManager::GetInstance(rootObj);
        show->Play(_gachaInfo->GachaType, _gachaInfo->ClassId, drawn, duplicates, gains.Goods);
        show->SetEndAction(Bound(this, &LobbyPackageGachaManager::Refresh));
    });
}

// ---- a player ----

void LobbyPackageGachaUnitDataObj::Set(int32_t unitClassId) {
    _unitClassId = unitClassId;
    // This unit exists only for display, with id 0, and is not added to the player's units. It is
    // raised to its maximum before the attack and defence are read, so the card shows grown
    // values.
    auto unit = std::make_shared<UnitInstance>();
    unit->Set(0, unitClassId);
    unit->InitInfo();
    unit->SetBorned(true);
    UnitStats::SetMaxUnit(*unit);
    // Made on the first call only; when the row is shown again, the same icon gets the new unit.
    if (!_unitIcon) _unitIcon = MakeIcon<CommonUnitIcon>(iconObj, 20, 0.5f, false);
    _unitIcon->Set(unit);
    _unitIcon->SetShowPieceProgressObj(false);
    _unitIcon->nameLabel->Off();
    unitAnimator->Init(nullptr);
    unitAnimator->SetUnit(unitClassId, 0, 0);
    nameLabel->SetText(LanguageManager::GetTypeText(LanguageType::UnitName, unitClassId));
    atkLabel->SetText(FormatText("{0} {1:n0}", LanguageManager::GetText(LanguageKey::StatAttack),
                                 UnitStats::GetAtk(*unit)));
    defLabel->SetText(FormatText("{0} {1:n0}", LanguageManager::GetText(LanguageKey::StatDefence),
                                 UnitStats::GetDef(*unit)));
    LobbyGachaPickup::ShowOriginalSkill(*unit->Info, *skillObj, *skillSprite, *skillLabel);
}

void LobbyPackageGachaUnitDataObj::ClickInfoBtn() {
    LobbyManager::GetInstance()->AddLobbyScene(
        SceneType::LobbyCharacterBook,
        SceneLobbyCharacterBookArg{.InitClassId = _unitClassId, .BookType = CharacterBookType::Unit});
}

}  // namespace vyr
