/*
 * Shows a placed piece through the shared card and adds a line of text on its effect, chosen from
 * its battle buff, its timed reward and whether an operator is assigned.
 */
#include "lobby/myroom/objects/PopupMyRoomObjectEffectObj.h"

#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/MyRoomInstances.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "lobby/myroom/objects/RoomObjectTexts.h"

COMPONENT(vyr::PopupMyRoomObjectEffectObj)

namespace vyr {

static std::string EffectText(const MyRoomObjectInfo& info, const MyRoomObjectInstance& object) {
    // A battle buff with a valid id takes precedence, so a piece that also has a timed reward
    // shows only the buff's text.
    if (info.BattleBuff && info.BattleBuff->BuffClassId > 0)
        return LanguageManager::GetTypeText(LanguageType::BuffSimpleText, info.BattleBuff->BuffClassId);
    if (!info.CoolTimeReward) return "";
    // A timed reward with no operator assigned asks for one instead of naming the reward.
    if (object.OperatorId == 0) return LanguageManager::GetText(LanguageKey::MyRoomObjectEffectNeedOperator);
    return RoomObjectTexts::RewardText(info, object);
}

void PopupMyRoomObjectEffectObj::Set(const MyRoomObjectInstance& object) {
    const MyRoomObjectInfo& info = *InfoManager::MyRoomObjectInfos().At(object.ClassId);
    ShowObject(info);
    textLabel->SetText(EffectText(info, object));
    // Runs last, once the name and effect text that the layout has to fit are in place.
    LayOutAgain(*GetObject());
}

}  // namespace vyr
