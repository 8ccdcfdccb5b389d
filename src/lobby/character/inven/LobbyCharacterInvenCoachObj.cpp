/*
 * Fills one card of the coach list. Init makes the icon and ties the tap to it, and must come
 * before Set, which can then show one coach after another on the same card.
 */
#include "lobby/character/inven/LobbyCharacterInvenCoachObj.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/records/CoachInstance.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/ConstantInfo.h"
#include "lobby/alarm/AlarmRules.h"
#include "ui/icon/CommonCoachIcon.h"

COMPONENT(vyr::LobbyCharacterInvenCoachObj)

namespace vyr {

void LobbyCharacterInvenCoachObj::Init(bool isBook, std::function<void(const CoachInfo&)> clickAction) {
    _icon = MakeIcon<CommonCoachIcon>(iconObj, 5, 0.7f, true, nullptr);
    // Once for each card: in the album InitCard adds its offsets to the present positions. The tap
    // reads the icon's Info when it happens, so it reports the coach shown then.
    InitCard(_icon, isBook, [icon = _icon, clickAction] {
        if (icon->Info) clickAction(*icon->Info);
    });
}

void LobbyCharacterInvenCoachObj::Set(const CoachInfo& info) {
    std::shared_ptr<CoachInstance> coach = MyPlayer()->GetCoachByClassId(info.ClassId);
    // From here on, one not yet born is treated like one the player lacks.
    if (coach && !coach->IsBorned()) coach = nullptr;
    if (coach)
        _icon->Set(coach, false);
    else
        _icon->Set(&info, 0, 1, 0, false);
    ShowOwned(coach.get(), ConstantInfo::Coach.MaxRank, coach && AlarmRules::IsMarkedNew(*coach));
    ShowKind(info.Type);
    ShowOverall(
        CoachInstance::GetOverall(info.ClassId, coach ? coach->Level() : 1, coach ? coach->Rank() : 1));
}

}  // namespace vyr
