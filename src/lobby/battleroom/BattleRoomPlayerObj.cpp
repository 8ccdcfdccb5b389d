/*
 * Fills in the card of one player in a battle room from the data of the seat. Derived classes call
 * ShowPlayer when somebody sits there, and use IsMe and IsMaster to decide what else to offer. The
 * master is looked up in the room itself, so the player must still be in one.
 */
#include "lobby/battleroom/BattleRoomPlayerObj.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/records/ClientBattleRoomInstance.h"
#include "client/rules/ContentRules.h"
#include "client/rules/TextChecks.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/RealPvpInfo.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"
#include "lobby/battleroom/BattleRoomOrders.h"

namespace vyr {

// Accepts a seat without a player, which is then nobody's.
bool BattleRoomPlayerObj::IsMe(const RoomPlayerInstance& seat) {
    return seat.Player && seat.Player->Id == MyPlayer()->Id;
}
bool BattleRoomPlayerObj::IsMaster(const RoomPlayerInstance& seat) {
    return seat.Player && BattleRoomOrders::Room().IsMaster(seat.Player->Id);
}

static std::string PowerText(LanguageKey stat, int32_t value) {
    return LanguageManager::GetText(stat, FormatText("{0:n0}", value));
}

// The seat must have a player: unlike IsMe and IsMaster, this reads it without asking.
void BattleRoomPlayerObj::ShowPlayer(const RoomPlayerInstance& seat) {
    const PlayerSimpleInstance& player = *seat.Player;
    bool isMe = IsMe(seat);
    _ground->SetName(isMe ? "kit/row:on" : "kit/row");
    masterSprite->SetActive(IsMaster(seat));
    levelLabel->SetText(FormatText("Lv.{0:n0}", PlayerInstance::GetLevelFromTotalExp(player.TotalExp)));
    nameLabel->SetText(TextChecks::GetPlainName(player.Name.OrEmpty()));
    atkLabel->SetText(PowerText(LanguageKey::SimpleAtk, seat.DeckAtk));
    defLabel->SetText(PowerText(LanguageKey::SimpleDef, seat.DeckDef));
    // The player's own row has another ground, so its texts take darker shades of the same two
    // colours.
    atkLabel->SetColor(Color::Hex(isMe ? 0xB0235A : 0xFF84B8));
    defLabel->SetColor(Color::Hex(isMe ? 0x1F5FA8 : 0x7DB6FF));
    // Above the last tier there are points.
    bool isLeague = seat.RealPvpTierIndex > InfoManager::RealPvpInfo().FinalTier->TierIndex;
    tierSprite->SetName(ContentRules::GetRealPvpTierIconName(seat.RealPvpTierIndex) + "_s");
    // If the final tier had index 20, a player at 20 would see the name of the tier, and one at 21
    // the points.
    pointLabel->SetText(
        isLeague ? FormatText("{0:n0}", seat.RealPvpPoint)
                 : LanguageManager::GetTypeText(LanguageType::RealPvpTierName2, seat.RealPvpTierIndex));
    // Comes last, so that the row is laid out with the new texts.
    LayOutAgain(*playerObj);
}

}  // namespace vyr
