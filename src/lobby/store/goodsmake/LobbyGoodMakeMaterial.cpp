/*
 * Shows a recipe that is paid in materials, with a row for each material and the button that makes
 * it. Refresh rebuilds the rows and decides whether enough is there, and that result is kept for
 * the button. A tap on the button passes the detail's Check, then a confirmation, then goes out as
 * a request. The answer shows the reward and refreshes target and materials, so the recipe can be
 * made again from the same screen.
 */
#include "lobby/store/goodsmake/LobbyGoodMakeMaterial.h"

#include <algorithm>

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/records/ClientStoreRandomGoodsInstance.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/records/GameTexts.h"
#include "data/records/ScheduleInstances.h"
#include "data/tables/GoodsMakeInfo.h"
#include "engine/Bound.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Sprite.h"
#include "lobby/character/routes/ItemRoute.h"
#include "lobby/character/routes/PopupItemGet.h"
#include "lobby/store/goodsmake/LobbyGoodMakeDetail.h"
#include "lobby/store/goodsmake/PopupGoodMakeRecipeConfirm.h"
#include "net/packets/GoodsMakePackets.h"
#include "ui/front/FrontUiManager.h"
#include "ui/icon/CommonItemIcon.h"
#include "ui/pieces/ButtonLook.h"
#include "ui/pieces/ShortRow.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::LobbyGoodMakeMaterial)
COMPONENT(vyr::LobbyGoodMakeMaterialObj)

namespace vyr {

void LobbyGoodMakeMaterial::Show() {
    // The rows must exist before the scroll position is reset and a short row is centred. The
    // store check may answer later, so its callback only updates the buttons of the rows that are
    // there.
    Refresh();
    scrollPanel->Stop();
    scrollPanel->ResetPosition();
    CenterShortRow(*materialGrid, *scrollPanel);
    // With a new day the stores have other goods.
    MyPlayer()->StoreRandomGoods->RefreshCheck(Bound(this, [this](bool) { RefreshGetWays(); }));
}

void LobbyGoodMakeMaterial::Refresh() {
    _manager->RefreshMaxCount();
    const std::vector<RewardGoodFixed>& materials = _manager->CurrentInfo().Materials;
    int all = int(materials.size());
    _materialObjList.Show(*materialPattern, all, [&](int i, LobbyGoodMakeMaterialObj& obj) {
        obj.Init(Bound(this, &LobbyGoodMakeMaterial::ClickGetWay));
        obj.Set(materials[size_t(i)]);
    });
    // Counts materials, not pieces: with 3 of 4 materials there, the label reads 3 / 4 and the bar
    // stands at 0.75.
    int held = int(std::ranges::count_if(
        materials, [](const RewardGoodFixed& material) { return MyPlayer()->IsExistGood(material); }));
    // A recipe without materials gives 0 == 0 and counts as ready, which fits the full bar below.
    _isMakeAble = held == all;
    // The limit greys the button but doesn't change its words: LackMaterial is shown only when
    // something is missing.
    bool isOpen = _isMakeAble && !_manager->IsMaxMake();
    SetButtonLook(*makeButton, *makeBtnLabel, isOpen ? "main big button" : "grey big button",
                  _isMakeAble ? LanguageKey::Make : LanguageKey::LackMaterial);
    materialCountLabel->SetText(
        FormatText("[{0}]{1}[-] / {2}", _isMakeAble ? "FFFFFF" : "F15395", held, all));
    materialCountProgress->SetValue(all > 0 ? float(held) / float(all) : 1);
}

void LobbyGoodMakeMaterial::RefreshGetWays() {
    for (int i = 0; i < _materialObjList.Count(); i++) _materialObjList[i].OnGetWayBtn();
}

void LobbyGoodMakeMaterial::ClickGetWay(const RewardGoodFixed& material) {
    // The popup is told which good is meant, but not how much the recipe needs. Closing it through
    // stageReadyClosed runs Show, so the amounts are read again and the list goes back to its
    // start.
    PopupManager::Show<PopupItemGet>({.good = {material.Type, material.TypeValue, material.TypeValue2, 0},
                                      .stageReadyClosed = Bound(this, &LobbyGoodMakeMaterial::Show)});
}

// ---- making ----

void LobbyGoodMakeMaterial::ClickMakeBtn() {
    // Whether the materials suffice comes from the last Refresh, while the limit and the end time
    // are checked at the tap.
    if (!_manager->Check(_isMakeAble, LanguageKey::LackMaterialText)) return;
    PopupManager::Show<PopupGoodMakeRecipeConfirm>({.materials = _manager->CurrentInfo().Materials,
                                                    .ok = Bound(this, &LobbyGoodMakeMaterial::RequestMake)});
}

void LobbyGoodMakeMaterial::RequestMake() {
    RequestGoodsMakePlay order;
    // The schedule id is enough here. The list of units in the same packet is filled only for
    // recipes of players.
    order.ScheduleId = _manager->CurrentSchedule().Id;
    Ask(this, order, &LobbyGoodMakeMaterial::ResultGoodsMakePlay);
}

void LobbyGoodMakeMaterial::ResultGoodsMakePlay(const Gains& gains) {
    FrontUiManager::ShowCommonReward(gains);
    // Making changes what the player has of the target as well as of the materials, so both sides
    // are read again.
    _manager->ShowTarget();
    Refresh();
}

// ---- a material ----

void LobbyGoodMakeMaterialObj::Set(const RewardGoodFixed& material) {
    // A copy is kept, because the way button hands it on long after this call.
    _material = material;
    // Rows are filled again on each refresh, so the icon is made once and then reused.
    if (!_icon) _icon = MakeIcon<CommonItemIcon>(iconObj.Get(), 10, 0.9f, nullptr, true);
    _icon->Set(material);
    // Goes off after the icon is set, as the row has its own label for the amounts.
    _icon->countLabel->Off();
    goodTypeLabel->SetText(GameTexts::GetGoodTypeName(material.Type));
    nameLabel->SetText(GameTexts::GetGoodName(material));
    int32_t have = MyPlayer()->GetGoodCount(material);
    bool isEnough = have >= material.Count;
    // The colour is passed last but used first, as argument 2. With 3 of 5 the text reads 3/5 and
    // the 3 has the colour for too few.
    countLabel->SetText(
        FormatText("[{2}]{0:n0}[-][4C4C4C]/{1:n0}[-]", have, material.Count, isEnough ? "479CFF" : "F15395"));
    bgSprite->SetColor(isEnough ? Color::Hex(0xFFF08F) : Color());
    OnGetWayBtn();
}

void LobbyGoodMakeMaterialObj::OnGetWayBtn() { getWayButton->SetActive(!ItemRoute::Find(_material).empty()); }

}  // namespace vyr
