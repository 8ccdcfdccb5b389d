/*
 * Compares the player as the client knows it with the account that the server keeps, and returns
 * the differences as text, which is empty if there are none. What depends on the time is first
 * brought up to date on both sides, so a call changes the two players it compares. After that
 * StateComparison goes through values and lists one by one and collects what differs. The rooms
 * have a function of their own, which works in the same way.
 */
#include "PlayerState.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/load/InfoManager.h"
#include "server/LocalServer.h"
#include "server/account/PlayerAccount.h"

namespace vyr {
namespace {

// Collects differences instead of stopping at the first, so one failed test shows all that has
// gone apart. Plain values are compared directly and shared records by their bytes.
class StateComparison {
  public:
    template <class T>
    void Add(const std::string& name, const T& game, const T& server) {
        if (!IsSame(game, server))
            Differences += name + ":\n  game   " + TextOf(game) + "\n  server " + TextOf(server) + "\n";
    }
    // The first pass takes the server's keys and the second only those the server lacks, so no key
    // is reported twice. With 1 and 2 in the game and 2 and 3 on the server, the first pass
    // compares 2 and 3, and the second adds 1. A missing entry counts as T(): for a number that is
    // 0, so an amount of 0 equals no entry, and for a record it is null.
    template <class GameKey, class ServerKey, class T>
    void AddAll(const std::string& name, const Dict<GameKey, T>& game, const Dict<ServerKey, T>& server) {
        for (const auto& [key, value] : server) {
            // The two sides may use different key types for the same list, hence the cast.
            const T* known = game.Find(static_cast<GameKey>(key));
            Add(name + " " + KeyText(key), known ? *known : T(), value);
        }
        for (const auto& [key, value] : game) {
            if (!server.Contains(static_cast<ServerKey>(key))) Add(name + " " + KeyText(key), value, T());
        }
    }
    std::string Differences;

  private:
    template <class T>
    static std::string TextOf(const T& value) {
        if constexpr (std::is_arithmetic_v<T>)
            return std::to_string(value);
        else if constexpr (HasFields<T>)
            return LogText::Of(value);
        else
            return value.ToString();
    }
    // Chosen over the general one for shared pointers, so a record that one side lacks is written
    // as "none" and not dereferenced.
    template <class T>
    static std::string TextOf(const std::shared_ptr<T>& record) {
        return record ? TextOf(*record) : "none";
    }

    template <class T>
    static bool IsSame(const T& a, const T& b) {
        return a == b;
    }
    template <class T>
    static bool IsSame(const std::shared_ptr<T>& a, const std::shared_ptr<T>& b) {
        // The two sides hold separate objects, so comparing the pointers would tell nothing about
        // their content. Only if one of them is null are the pointers compared: two nulls are the
        // same, while null and a record differ.
        return a && b ? ToBytes(*a) == ToBytes(*b) : a == b;
    }
};

// What may be bought again comes back with the time, and each side counts it when it asks.
void ForgetOldPurchases(ClientPlayerInstance& game, PlayerAccount& server) {
    // Both sides are refreshed with the same moment and the same events, so a limit cannot run out
    // on one side only.
    DateTime now = InfoManager::Now();
    auto events = game.ActEventScheduleList.Values();
    for (const auto* limits : {&game.StoreBuyLimitList, &server.Bought->Limits}) {
        for (const auto& limit : limits->Values()) limit->RefreshDate(now, events);
    }
    for (const auto* packages : {&game.PackageList, &server.Packages->Bought}) {
        // The schedules of the client serve for both sides. A purchase whose package has no
        // schedule there is left as it is.
        for (const auto& schedule : game.PackageScheduleList.Values()) {
            if (const auto* bought = packages->Find(schedule->PackageId))
                (*bought)->RefreshBuyCount(schedule->ResetType, now, schedule->BuyVer, events);
        }
    }
}

}  // namespace

std::string FindDifferences(ClientPlayerInstance& game, PlayerAccount& server) {
    StateComparison all;
    PlayerInstance& player = *server.Player;
    // This has to come before the comparisons, or a purchase that one side has already forgotten
    // would show up as a difference.
    ForgetOldPurchases(game, server);
    // It grows with the time, and each side counts it when it asks.
    game.UpdateStamina(InfoManager::Now());
    player.UpdateStamina(InfoManager::Now());
    all.Add("experience", game.TotalExp, player.TotalExp);
    // The type is given because it cannot be deduced if the two sides declare the value
    // differently.
    all.Add<int32_t>("level reward", game.RewardLevel, player.RewardLevel);
    all.AddAll("property", game.Property->Properties, player.Property->Properties);
    // How they recover in their rooms is told there.
    for (const auto& [id, unit] : game.UnitList) {
        // The server's value is copied over the client's, so it cannot differ below. A unit that
        // the server lacks is skipped here and reported by the comparison of the units.
        if (const auto* stored = server.Units.Find(id)) unit->SetMyRoomHealth((*stored)->MyRoomHealth());
    }
    all.AddAll("unit", game.UnitList, server.Units);
    all.AddAll("coach", game.CoachList, server.Coaches);
    all.AddAll("squad", game.DeckList, server.Decks);
    all.AddAll("stage", game.StageClearList, server.StageClears);
    all.AddAll("item", game.StackItemList, server.StackItems);
    all.AddAll("gear", game.EquipmentList, server.Equipments);
    all.AddAll("skill piece", game.SkillPieceList, server.SkillPieces);
    all.AddAll("master piece", game.MasterSkillPieceList, server.MasterSkillPieces);
    all.AddAll("title item", game.PlayerTitleItemList, server.TitleItems);
    all.AddAll("mail", game.MailList, server.Mails);
    all.Add("pass", game.VyrPass, server.Pass);
    all.Add("guide", game.GuideQuest, server.GuideQuest);
    all.Add("training", game.Training, server.Training);
    all.AddAll("emoticon", game.EmoticonList, server.Emoticons);
    // These are fetched late.
    if (!game.CharmList.empty()) all.AddAll("charm", game.CharmList, server.Charms);
    // An empty list is taken as not fetched yet, whatever the server has.
    if (!game.PieceRecycleList.empty())
        all.AddAll("recycled", game.PieceRecycleList, server.Bought->Recycles);
    all.AddAll("cool time", game.CoolTimeRewardList, server.CoolTimeRewards);
    all.AddAll("draw", game.PlayerGachaList, server.Bought->Draws);
    // Only the client's entries are gone through, as AddAll would also report those that the
    // server alone has.
    for (const auto& [schedule, make] : game.PlayerGoodMakeList) {  // of those that are over only the server knows
        const auto* stored = server.Bought->GoodsMakes.Find(schedule);
        all.Add("made " + std::to_string(schedule), make, stored ? *stored : nullptr);
    }
    all.AddAll("limit", game.StoreBuyLimitList, server.Bought->Limits);
    all.AddAll("package", game.PackageList, server.Packages->Bought);
    all.AddAll("offer", game.PackagePopupList, server.Packages->Offers);
    all.AddAll("step package", game.StepPackageList, server.Packages->Steps);
    game.DailyProperty->LoginDate = player.DailyProperty->LoginDate;  // each side has its own clock
    all.Add("day", game.DailyProperty, player.DailyProperty);
    all.Add("titles", game.PlayerTitle, player.PlayerTitle);
    all.Add("squad level", game.Squad, player.Squad);
    // The shop is compared only once the client has one.
    if (game.PlayerShop) all.Add("shop", game.PlayerShop, server.Bought->Shop);
    all.Add("attendance", game.Attendance, server.Attendance);
    // The client spreads its quests over several lists, while the server keeps them in one, by
    // class id. AddAll would therefore report the quests of all other lists as missing. Each quest
    // of the client is looked up instead, and quests that only the server has are not reported.
    for (const auto* quests : {&game.DailyQuestList, &game.WeeklyQuestList, &game.NormalQuestList,
                               &game.PassDailyQuestList, &game.PassSeasonQuestList, &game.GuideQuestList,
                               &game.QuestMissionEventClearList, &game.ClanQuestList, &game.TitleQuestList}) {
        for (const auto& [classId, quest] : *quests) {
            const auto* stored = server.Quests.Find(classId);
            all.Add("quest " + std::to_string(classId), quest, stored ? *stored : nullptr);
        }
    }
    return all.Differences;
}

// Coins and goods grow with the time, and are counted when somebody asks.
std::string FindDifferences(LocalServer& server) {
    // The account is asked for with the present time, so the server can count up to now before the
    // comparison.
    return FindDifferences(*MyPlayer(), *server.Accounts().Get(MyPlayer()->Id, InfoManager::Now()));
}

std::string FindRoomDifferences(ClientPlayerInstance& game, PlayerAccount& server) {
    StateComparison all;
    const Rooms& rooms = *server.Home;
    // Whether a room is open depends on the time, so both sides work it out anew before the rooms
    // are compared.
    game.RefreshMyRoomOpenState();
    for (const auto& [roomId, room] : rooms.Spaces) room->RefreshOpenState(InfoManager::Now());
    all.AddAll("room", game.MyRoomList, rooms.Spaces);
    all.AddAll("furniture", game.MyRoomObjectList, rooms.Objects);
    all.AddAll("stored furniture", game.MyRoomInventoryList, rooms.Inventory);
    // From here on single values are compared and not the whole property records, so other fields
    // of these may differ unnoticed.
    all.Add("background", game.MyRoomProperty->BackGround, rooms.Property->BackGround);
    all.Add("beauty", game.MyRoomProperty->BestBeautyPoint, rooms.Property->BestBeautyPoint);
    all.Add("beauty step", game.MyRoomProperty->BeautyRewardStep, rooms.Property->BeautyRewardStep);
    return all.Differences;
}

}  // namespace vyr
