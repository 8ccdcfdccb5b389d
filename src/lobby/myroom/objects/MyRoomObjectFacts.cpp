/*
 * Fills a panel with the facts about one piece of furniture and tells how high that panel is. Set
 * writes the plain facts and lets ShowEffect choose which of the lower parts are on; Height then
 * adds up those same parts, so it is right only after Set. ShowHaveCount also belongs after Set,
 * because Set switches the count off. The list of those with a bonus reads its icons from
 * _bonusGoods by index.
 */
#include "lobby/myroom/objects/MyRoomObjectFacts.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/RoomRules.h"
#include "core/common/FormatText.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/records/MostHeld.h"
#include "data/tables/SchoolInfo.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Placement.h"
#include "lobby/myroom/objects/RoomObjectTexts.h"
#include "lobby/myroom/objects/WorkerBonus.h"
#include "ui/ResourceManager.h"
#include "ui/icon/CommonItemIcon.h"
#include "ui/pieces/RowList.h"

COMPONENT(vyr::MyRoomObjectFacts)

namespace vyr {

void MyRoomObjectFacts::OnReady() {
    // The first function prepares an icon, the second fills it for an index. The count is cleared
    // after Set, as these icons stand for who is good at the work and not for an amount.
    bonusUnitList->dragPanel->Init<CommonItemIcon>(
        [](int, CommonItemIcon& icon) { icon.Init(30, 0.575f, nullptr, true); },
        [this](int index, CommonItemIcon& icon) {
            icon.Set(_bonusGoods[size_t(index)]);
            icon.SetCountText("");
        });
}

void MyRoomObjectFacts::Set(const MyRoomObjectInfo& info) {
    ResourceManager::SetMyRoomObjectIconTexture(*iconTexture, info.ImgId);
    nameLabel->SetText(RoomObjectTexts::NameWithLevel(info));
    typeLabel->SetText(GameTexts::GetMyRoomObjectTypeName(info.Type));
    sizeLabel->SetText(RoomRules::GetMyRoomObjectSize(info));
    pointLabel->SetText(FormatText("{0:n0}", info.BeautyPoint));
    haveCountObj->Off();
    ShowEffect(info);
    // Parts have been switched on or off and texts have changed, so the layout is done again at
    // the end.
    LayOutAgain(*GetObject());
}

void MyRoomObjectFacts::ShowHaveCount(const MyRoomObjectInfo& info) {
    haveCountObj->On();
    haveCountLabel->SetText(FormatText("{0:n0}/{1}", MyPlayer()->GetRoomObjectCount(info.ClassId),
                                       GetMostHeld(GoodType::MyRoomObject, info.ClassId)));
    LayOutAgain(*GetObject());
}

// Each part that is on adds its own height and a gap. With effect and bonus that is 252 + 18 + 114
// + 18 + 258 = 660; with effect and description it is 534. The numbers are written by hand, so a
// change in the layout has to be made here too.
float MyRoomObjectFacts::Height() const {
    constexpr float Head = 252, Gap = 18, Effect = 114, Description = 132, Bonus = 258;  // as in the layout
    float height = Head;
    for (auto [part, needed] : {std::pair(effectInfoObj.Get(), Effect),
                                {descObj.Get(), Description},
                                {effectBonusObj.Get(), Bonus}}) {
        // IsActiveSelf asks for the part's own switch, so the height can be had while the panel
        // around it is off.
        if (part->IsActiveSelf()) height += Gap + needed;
    }
    return height;
}

// ---- what it does ----

void MyRoomObjectFacts::ShowEffect(const MyRoomObjectInfo& info) {
    bool isBuff = info.BattleBuff && info.BattleBuff->BuffClassId > 0;
    // A buff goes before goods: an object with both shows only the buff, and so has no bonus list
    // either.
    bool isWork = !isBuff && info.CoolTimeReward && !info.CoolTimeReward->Rewards.empty();
    int32_t level = MyPlayer()->GetMyRoomObjectLevel(info.ClassId);
    effectLabelObj->SetActive(isBuff || isWork);
    actionLabelObj->SetActive(isWork);
    effectInfoObj->SetActive(isBuff || isWork);
    if (isBuff) effectLabel->SetText(RoomRules::GetTextBuffValueMyRoomObject(info, false));
    if (isWork)
        effectLabel->SetText(
            RoomObjectTexts::RewardText(info, LanguageType::MyRoomObjectCoolTimeReward, level));
    // CoolTimeReward may be missing; isWork is tested first, which makes it sure to be there, here
    // and in ShowBonus.
    bool hasBonus = isWork && WorkerBonus::IsAny(*info.CoolTimeReward);
    effectBonusObj->SetActive(hasBonus);
    if (hasBonus) ShowBonus(info);
    // The bonus takes the place of the description, so the two are not on together. An object
    // without a text of its own gets no empty box.
    bool hasText =
        !hasBonus && !LanguageManager::GetTypeTextEmpty(LanguageType::MyRoomObjectText, info.ClassId).empty();
    descObj->SetActive(hasText);
    if (hasText) descLabel->SetText(RoomObjectTexts::RewardText(info, LanguageType::MyRoomObjectText, level));
}

void MyRoomObjectFacts::ShowBonus(const MyRoomObjectInfo& info) {
    // The goods have to be stored before SetCount, since the rows it fills read from _bonusGoods.
    _bonusGoods = WorkerBonus::WhoIsGoodAt(*info.CoolTimeReward);
    bonusUnitList->SetCount(int(_bonusGoods.size()), true);
    // Without a school bonus the id is 0. An id that has no entry in the table switches the
    // school's part off.
    int32_t schoolId = info.CoolTimeReward->UseSchoolBonus ? WorkerBonus::CurrentSchool() : 0;
    const SchoolInfo* school = InfoManager::SchoolInfos().Find(schoolId);
    effectBonusSchoolObj->SetActive(school != nullptr);
    if (school) ResourceManager::SetSchoolIconTexture(*bonusSchoolTexture, school->ImgId);
}

}  // namespace vyr
