// What RewardDisplay tells about the player: what drops more often now, and what becomes pieces.
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/RewardDisplay.h"
#include "core/common/FormatText.h"
#include "data/records/CoachInstance.h"
#include "data/records/UnitInstance.h"
#include "data/tables/Rewards.h"
#include "engine/draw/Texture.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Sprite.h"

namespace vyr {

// Finds out whether the player has the unit or coach already and leaves the choice between it and
// its pieces to Rewards. The type decides which list is searched, since typeValue1 is a class id
// in either. Without a player, or for another type, it counts as not owned.
RewardGoodFixed RewardDisplay::GetFinalUnitOrPiece(GoodType type, int32_t typeValue1, int32_t typeValue2,
                                                   int32_t count) {
    bool isBorned = false;
    if (const ClientPlayerInstance* player = MyPlayer()) {
        std::shared_ptr<const UnitInstance> unit;
        std::shared_ptr<const CoachInstance> coach;
        if (type == GoodType::UnitOrPiece) unit = player->GetUnitByClassId(typeValue1);
        if (type == GoodType::CoachOrPiece) coach = player->GetCoachByClassId(typeValue1);
        // A record alone is not enough: it must also be borned.
        isBorned = (unit && unit->IsBorned()) || (coach && coach->IsBorned());
    }
    return Rewards::GetFinalUnitOrPiece(type, typeValue1, typeValue2, count, isBorned);
}

// Goods of a fixed type come back unchanged, so any good can be passed in.
RewardGoodFixed RewardDisplay::GetFinalUnitOrPiece(const RewardGoodFixed& good) {
    bool isEither = good.Type == GoodType::UnitOrPiece || good.Type == GoodType::CoachOrPiece;
    return isEither ? GetFinalUnitOrPiece(good.Type, good.TypeValue, good.TypeValue2, good.Count) : good;
}

// The first match decides; bonuses of several schedules are not added up. If two running schedules
// of the same mode give 50 and 30 for one good, the answer is the one that comes first in the
// list. Type and both values must match, while the count of the good plays no part. 0 means no
// bonus.
int32_t RewardDisplay::GetDropEventPercent(const RewardGoodFixed& good,
                                           DropEventScheduleInstance::ModeType mode, DateTime now) {
    if (!MyPlayer()) return 0;
    for (const auto& [id, schedule] : MyPlayer()->DropEventScheduleList) {
        if (schedule->Mode != mode || !schedule->IsOnSchedule(now)) continue;
        for (const auto& bonus : schedule->DropBonusList) {
            if (bonus->RewardType == good.Type && bonus->RewardValue == good.TypeValue &&
                bonus->RewardValue2 == good.TypeValue2)
                return bonus->BonusPercent;
        }
    }
    return 0;
}

// Three modes are tied to content that the player has to open first, and without a player they
// count as closed. Other modes are open in any case. The dates of the schedule are not looked at
// here.
bool RewardDisplay::IsOpenSchedule(const DropEventScheduleInstance& schedule) {
    using Mode = DropEventScheduleInstance::ModeType;
    auto isOpen = [](OpenContentType type) { return MyPlayer() && MyPlayer()->IsOpenedContent(type); };
    switch (Mode(schedule.Mode)) {
        case Mode::ActEvent: return isOpen(OpenContentType::SpecialMission);
        case Mode::DailyStage: return isOpen(OpenContentType::DailyMatch);
        case Mode::Tournament: return isOpen(OpenContentType::Tournament);
        default: return true;
    }
}

void RewardDisplay::SetDropEventRewardIcon(GoodType type, int32_t typeValue, int32_t bonusPercent,
                                           Sprite& sprite, Picture& picture, Label& percentLabel) {
    // Both are hidden first, because the widgets may still show an earlier reward and some types
    // below turn neither on.
    sprite.Off();
    picture.Off();
    // With an empty name the sprite is still turned on, but keeps the name and size it had.
    auto show = [&](std::string name, float width, float height) {
        sprite.On();
        if (name.empty()) return;
        sprite.SetName(std::move(name));
        sprite.SetSize(width, height);
    };
    switch (type) {
        case GoodType::Property:
            show(GetGoodImgName(type, typeValue, 0), typeValue == int32_t(PropertyType::PvpCoin) ? 49 : 70,
                 70);
            break;
        case GoodType::PlayerValue:
            // Of the player values only the two for experience have an icon; for the others both
            // widgets stay hidden.
            if (typeValue == int32_t(PlayerValueType::AddExp) ||
                typeValue == int32_t(PlayerValueType::AddExpPer))
                show("tournamentcoin", 70, 65);
            break;
        case GoodType::EquipmentPiece: show("reward_img_EquipmentPiece", 70, 56); break;
        case GoodType::RandomSkillPiece_T1:
        case GoodType::RandomSkillPiece_T2:
        case GoodType::RandomSkillPiece_T3:
        case GoodType::RandomSkillPiece_T4: show("reward_img_SkillPiece", 70, 56); break;
        case GoodType::RandomUnitPiece: show("reward_img_UnitPiece", 70, 56); break;
        case GoodType::ActEventGold: show("actevent_gold", 70, 70); break;
        case GoodType::StackItem:
            // The only case that uses the picture; the sprite stays off.
            picture.On();
            picture.SetSize(70, 70);
            picture.SetTexture(Texture::Placeholder("stackitemicon_101"));
            break;
        default: break;
    }
    // The bonus comes on top of the normal 100 percent, so 50 gives 1.5 and 100 gives 2. The cast
    // comes before the division, which would otherwise drop the fraction. The label is set even
    // when there is no icon.
    percentLabel.SetText(FormatText("x{0:0.##} UP", double(bonusPercent + 100) / 100));
}

}  // namespace vyr
