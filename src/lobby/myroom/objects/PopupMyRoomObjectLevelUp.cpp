/*
 * Shows one kind of furniture at its present and its next level, with effect, time and prices, and
 * passes a confirmed upgrade on to the caller. SetDetail fixes the kind and the level aimed at and
 * fills everything once. After that, news of the purse refreshes the price part alone, which reads
 * the same two values again. A click on the button first looks for missing goods, then runs ok,
 * then okClose, and closes the popup last.
 */
#include "lobby/myroom/objects/PopupMyRoomObjectLevelUp.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "client/rules/RewardDisplay.h"
#include "client/rules/RoomRules.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/ProgressBar.h"
#include "lobby/myroom/objects/RoomObjectTexts.h"
#include "ui/ResourceManager.h"
#include "ui/front/FrontUiManager.h"
#include "ui/pieces/Price.h"

COMPONENT(vyr::PopupMyRoomObjectLevelUp)

namespace vyr {

// The result may be null, which ShowPrices takes to mean that there is no such level to buy. The
// kind itself has to exist, since the lookup of it is used without a test.
static const MyRoomObjectInfo::LevelUpData* FindLevelUp(int32_t objectClassId, int32_t nextLevel) {
    return InfoManager::MyRoomObjectInfos().At(objectClassId)->GetLevelUpData(nextLevel);
}

static int32_t HeldProperty(PropertyType type) {
    return MyPlayer()->GetGoodCount(GoodType::Property, int32_t(type), 0);
}

void PopupMyRoomObjectLevelUp::InitDetail() {
    // From here on ShowPrices can be called before SetDetail has filled _values, which is why it
    // begins with a test for class id 0.
    PlayerNews::Listen(this, {PlayerPart::Purse}, &PopupMyRoomObjectLevelUp::ShowPrices);
}

void PopupMyRoomObjectLevelUp::SetDetail(const Values& values) {
    _values = values;
    const MyRoomObjectInfo& info = *InfoManager::MyRoomObjectInfos().At(values.objectClassId);
    int32_t level = MyPlayer()->GetMyRoomObjectLevel(info.ClassId);
    // Has to be set before ShowPrices runs, because the costs are looked up by it: at level 3 the
    // data of level 4 is read.
    _nextLevel = uint8_t(level + 1);
    ResourceManager::SetMyRoomObjectIconTexture(*iconTexture, info.ImgId);
    nameLabel->SetText(RoomObjectTexts::NameOf(info));
    currLevelLabel->SetText(std::to_string(level));
    nextLevelLabel->SetText(std::to_string(level + 1));
    ShowEffect(info, level);
    ShowPrices();
    LayOutAgain(*GetObject());
}

// What it makes now, and so much more at the next level.
void PopupMyRoomObjectLevelUp::ShowEffect(const MyRoomObjectInfo& info, int32_t level) {
    // Furniture without a timed reward gets the text of its buff value, and nothing below applies
    // to it.
    if (!info.CoolTimeReward) return textLabel->SetText(RoomRules::GetTextBuffValueMyRoomObject(info, true));
    std::vector<FormatArgument> counts;
    for (size_t i = 0; i < info.CoolTimeReward->Rewards.size(); i++) {
        double now = RoomObjectTexts::RewardCount(*info.CoolTimeReward, i, level);
        double more = RoomObjectTexts::RewardCount(*info.CoolTimeReward, i, level + 1) - now;
        // A count of 10 with a bonus of 5 percent now and 10 percent next gives 10.5 and 11, so
        // the text is 10.5 with (+0.5) in colour. Where the next level adds nothing, the bracket
        // is left out.
        counts.push_back(more > 0 ? FormatText("{0:#,0.##}[34BD33](+{1:#,0.##})[-]", now, more)
                                  : FormatText("{0:#,0.##}", now));
    }
    textLabel->SetText(
        LanguageManager::GetTypeTextList(LanguageType::MyRoomObjectText, info.ClassId, counts));
}

void PopupMyRoomObjectLevelUp::ShowPrices() {
    if (!MyPlayer() || _values.objectClassId == 0) return;
    const MyRoomObjectInfo::LevelUpData* data = FindLevelUp(_values.objectClassId, _nextLevel);
    // This and the next line come before the return, so that a level without data still disables
    // the button and hides the second price. The time and the first price then keep what they
    // showed before.
    okButton->SetEnabled(data != nullptr);
    soulPriceObj->SetActive(data && data->PriceType2 != PropertyType::None);
    if (!data) return;
    needTimeLabel->SetText(
        LanguageManager::GetText(LanguageKey::MyRoomObjectLevelUpNeedMinutes, data->NeedMinutes));
    price->Set(PropertyType::MyRoomCoin, data->PriceCount1);
    // Reads back what was set above: the widgets inside are filled only when the level has a
    // second price.
    if (!soulPriceObj->IsActiveSelf()) return;
    int32_t held = HeldProperty(data->PriceType2);
    soulPriceSprite->SetName(RewardDisplay::GetGoodImgName(GoodType::Property, int32_t(data->PriceType2), 0));
    soulNameLabel->SetText(GameTexts::GetGoodName(GoodType::Property, int32_t(data->PriceType2), 0));
    // Holding 30 of 120 gives 0.25. A price of zero counts as fully met, which also avoids a
    // division by zero.
    soulPriceProgress->SetValue(data->PriceCount2 > 0 ? float(held) / float(data->PriceCount2) : 1);
    soulPriceLabel->SetText(FormatText("{0:n0}/{1:n0}", held, data->PriceCount2));
}

std::string PopupMyRoomObjectLevelUp::LackText() const {
    // Needs data for the next level. ShowPrices keeps okButton disabled where there is none.
    const MyRoomObjectInfo::LevelUpData& data = *FindLevelUp(_values.objectClassId, _nextLevel);
    std::string names;
    for (auto [type, count] :
         {std::pair(PropertyType::MyRoomCoin, data.PriceCount1), {data.PriceType2, data.PriceCount2}}) {
        // An exact match is enough: 50 held for a price of 50 is skipped, 49 held adds the name. A
        // second price of type None is skipped before its count matters.
        if (type == PropertyType::None || HeldProperty(type) >= count) continue;
        if (!names.empty()) names += ", ";
        names += GameTexts::GetManyName({GoodType::Property, int32_t(type), 0, 0});
    }
    return names;
}

void PopupMyRoomObjectLevelUp::ClickOkBtn() {
    if (std::string lack = LackText(); !lack.empty())
        return FrontUiManager::ShowToast(LanguageManager::GetText(LanguageKey::LackGoods, lack));
    // Works on a copy, so that both callbacks stay alive even if one of them leads to _values
    // being replaced.
    Values values = _values;
    if (values.ok) values.ok(values.objectClassId, _nextLevel);
    if (values.okClose) values.okClose();
    Close();
}

}  // namespace vyr
