/*
 * Fills the row of one piece of furniture: picture and texts, the state of its work, and a card
 * for whoever works there. Init hands the popup's tap handler to that card and so has to run
 * before Set. Set combines the object's record with its table entry, then lets the popup mark the
 * card and say whether the picked one suits the object. Lack of coins or health, a full store and
 * a running level-up all end in one state label.
 */
#include "lobby/myroom/deploy/PopupMyRoomDeploySpecialObjectObj.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/RoomRules.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/MyRoomInstances.h"
#include "data/tables/LanguageManager.h"
#include "engine/Bound.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"
#include "lobby/myroom/deploy/PopupMyRoomDeploy.h"
#include "lobby/myroom/deploy/PopupMyRoomDeployOperatorListObj.h"
#include "lobby/myroom/objects/RoomObjectTexts.h"
#include "ui/ResourceManager.h"

COMPONENT(vyr::PopupMyRoomDeploySpecialObjectObj)

namespace vyr {

void PopupMyRoomDeploySpecialObjectObj::Init(PopupMyRoomDeploy& manager) {
    _manager = &manager;
    operatorObj->Init(Bound(&manager, &PopupMyRoomDeploy::ClickUnitIcon));
}

void PopupMyRoomDeploySpecialObjectObj::Set(const MyRoomObjectInstance& object) {
    const MyRoomObjectInfo& info = *InfoManager::MyRoomObjectInfos().At(object.ClassId);
    ResourceManager::SetMyRoomObjectIconTexture(*imgTexture, info.ImgId);
    nameLabel->SetText(RoomObjectTexts::NameWithLevel(info));
    textLabel->SetText(RoomObjectTexts::WorkText(info, object));
    ShowState(info, object);
    // Seq goes along with the room so that two pieces in the same room remain different places.
    operatorObj->Set({object.OperatorType, object.OperatorId, object.RoomId, 0, object.Seq});
    _manager->ShowState(*operatorObj);
    bonusObj->SetActive(_manager->IsPickGoodAt(info));
    lockCoverObj->SetActive(!MyPlayer()->IsOpenMyRoom(object.RoomId));
    // Last, since the texts and the pieces switched on or off above change what has to be laid
    // out.
    LayOutAgain(*GetObject());
}

void PopupMyRoomDeploySpecialObjectObj::ShowState(const MyRoomObjectInfo& info,
                                                  const MyRoomObjectInstance& object) {
    const ClientPlayerInstance& player = *MyPlayer();
    int32_t coins = player.GetGoodCount(GoodType::Property, int32_t(PropertyType::MyRoomCoin), 0);
    bool isLackCoin = RoomRules::IsCoolTimeRewardLackMyRoomCoin(object, coins);
    bool isStopped =
        isLackCoin || RoomRules::IsCoolTimeRewardLackHealth(object, player.UnitList, player.CoachList);
    // Looked up by class, not by Seq, so all pieces of one class show the level-up together.
    const auto* item = player.MyRoomInventoryList.Find(object.ClassId);
    bool isLevelUp = item && (*item)->IsPlayingLevelUp();
    // A running level-up takes precedence, here as in the label below.
    lackMyRoomCoinObj->SetActive(isLackCoin && !isLevelUp);
    stateSprite->SetName(isLevelUp ? "kit/tag:coral" : "kit/tag");

    // Reads CoolTimeReward without a check, so Set may be given only furniture that has one.
    std::string count = FormatText("{0}/{1}", object.SaveCount, info.CoolTimeReward->MaxSaveCount);
    bool isReady = isStopped || RoomRules::IsCoolTimeRewardMaxSaveCount(object);
    // The later tests override the earlier ones. Stopped at 3 of 10, the text is the complete one
    // with "3/10"; stopped at 0, it says that work has halted; during a level-up it says that
    // instead, whatever the count.
    LanguageKey key =
        isReady ? LanguageKey::MyRoomObjectSaveCountComplete : LanguageKey::MyRoomObjectSaveCount;
    if (isStopped && object.SaveCount == 0) key = LanguageKey::MyRoomObjectSaveStop;
    if (isLevelUp) key = LanguageKey::PlayingLevelUp;
    stateLabel->SetText(LanguageManager::GetText(key, count));
}

}  // namespace vyr
