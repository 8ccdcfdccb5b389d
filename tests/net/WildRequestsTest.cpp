// Sends every request that the game knows, with numbers that nearly make sense: the server refuses what it
// can't do, and then nothing has changed. It fails at nothing, answers each one, and nobody owes anything
// afterwards.
#include <random>
#include <set>

#include "ServerFixture.h"
#include "core/common/Log.h"
#include "data/tables/GachaInfo.h"
#include "data/tables/StoreInfo.h"
#include "net/packets/DeckPackets.h"
#include "net/packets/GachaPackets.h"
#include "net/packets/PieceRecyclePackets.h"
#include "net/packets/ServerPackets.h"
#include "net/packets/StorePackets.h"
#include "server/EmptyAnswer.h"
#include "server/Schedules.h"
#include "server/account/TestAccount.h"
#include "server/clan/Clans.h"
#include "server/clan/Neighbours.h"

namespace vyr {
namespace {

using Numbers = std::vector<int64_t>;

// What fits into the fields whose names end so.
struct Meaning {
    // Compared with the end of the field's name, capitals included: "EventId" also fits
    // StoreEventId.
    std::string_view Ending;
    Numbers Values;
};

template <class Records>
Numbers KeysOf(const Records& records) {
    Numbers keys;
    for (const auto& [key, value] : records) keys.push_back(static_cast<int64_t>(key));
    return keys;
}

// 0 stands for no event, which is as common as all others.
template <class... S>
Numbers SchedulesOf(const LocalServer& server, DateTime now) {
    Numbers ids;
    auto add = [&](const auto& schedules) {
        for (const auto& schedule : schedules) {
            // Some kinds of schedule have a ScheduleId and the others an Id; which one to take is
            // settled for each type when compiling.
            if constexpr (requires { schedule->ScheduleId; })
                ids.push_back(schedule->ScheduleId);
            else
                ids.push_back(schedule->Id);
        }
    };
    (add(server.Schedules().Get<S>(now)), ...);
    // The new half is filled with zeros: three ids become three ids and three zeros, so every
    // second pick is 0. Without schedules the list stays empty.
    ids.resize(ids.size() * 2);
    return ids;
}

// Collects the numbers that exist for this account at this moment. They aren't renewed during a
// round, so later requests may name things that are used up by then, such as a mail already taken.
std::vector<Meaning> MeaningsFor(LocalServer& server, const PlayerAccount& account, DateTime now) {
    Numbers events =
        SchedulesOf<ActEventScheduleInstance, AttendanceEventScheduleInstance, BundlePackageScheduleInstance,
                    EventStageScheduleInstance, GachaScheduleInstance, GoodsMakeScheduleInstance,
                    MiniGachaGameScheduleInstance, QuestMissionEventScheduleInstance,
                    StoreEventScheduleInstance>(server, now);
    Numbers units = KeysOf(account.Units), members = units, unitClasses;
    // A target can be a unit or a coach, so members holds the ids of both.
    for (int64_t id : KeysOf(account.Coaches)) members.push_back(id);
    for (const auto& [id, unit] : account.Units) unitClasses.push_back(unit->ClassId());
    // The own clan stands in twice, which makes it likelier than a neighbour's; 0 stands for none.
    Numbers players{account.Player->Id}, clans{0, account.Clan->ClanId, account.Clan->ClanId};
    for (uint32_t id : Neighbours::Ids(server.Accounts())) {
        players.push_back(id);
        clans.push_back(server.Accounts().Get(id, now)->Clan->ClanId);
    }
    Numbers stages = KeysOf(account.StageClears);
    // Adds three stages to those already cleared, so that there are some to choose even without a
    // clear.
    for (int64_t stage : {110103, 500201, 700101}) stages.push_back(stage);
    Numbers seasons{1};
    for (auto content : {RankContentType::Pvp, RankContentType::DailyMatch, RankContentType::RealPvp})
        seasons.push_back(SeasonBasicInstance::GetPvpSeasonId(content, now));
    return {{"UnitId", units},
            {"UnitIds", units},
            {"UnitClassId", unitClasses},
            {"typeValue", unitClasses},
            {"TargetId", members},
            {"CoachId", KeysOf(account.Coaches)},
            {"StageClassId", stages},
            {"QuestClassId", KeysOf(account.Quests)},
            {"QuestId", KeysOf(account.Quests)},
            {"QuestIds", KeysOf(account.Quests)},
            {"SkillClassId", KeysOf(InfoManager::SkillInfos())},
            {"CharmClassId", KeysOf(InfoManager::CharmInfos())},
            {"ItemClassId", KeysOf(InfoManager::StackItemInfos())},
            {"TicketClassId", KeysOf(InfoManager::StackItemInfos())},
            {"ObjectClassId", KeysOf(InfoManager::MyRoomObjectInfos())},
            {"Seq", KeysOf(account.Home->Objects)},
            {"Seqs", KeysOf(account.Home->Objects)},
            {"GoodClassId", KeysOf(InfoManager::StoreInfos())},
            {"EquipmentClassId", KeysOf(InfoManager::EquipmentInfos())},
            {"MailId", KeysOf(account.Mails)},
            {"SeasonId", seasons},
            {"ScheduleId", events},
            {"EventId", events},
            {"ClanId", clans},
            {"PlayerId", players}};
}

// Fills a request by posing as the reader of its fields: Field looks at the name and keeps the
// fitting numbers, and the Value calls that follow draw from them. The elements of a list come
// without a new name, so they draw from the same numbers. It refers to the generator and the
// meanings, which must outlive it.
class WildFiller : public EmptyAnswer {
  public:
    WildFiller(std::mt19937& random, const std::vector<Meaning>& meanings, DateTime now)
        : _random(random), _meanings(meanings), _now(now) {}
    bool Field(std::string_view name) override {
        // A meaning without numbers is passed over, because drawing from an empty list would
        // divide by zero. The field then gets small numbers like one without a meaning.
        auto meaning = std::ranges::find_if(
            _meanings, [&](const Meaning& one) { return name.ends_with(one.Ending) && !one.Values.empty(); });
        _known = meaning == _meanings.end() ? nullptr : &meaning->Values;
        _isMostlyFirst = name.ends_with("DeckType") || name == "TargetType";
        return name != "OrderData";
    }
    void Value(bool& value) override { value = Below(2); }
    // May be too large for a narrower field; the Error that follows is caught in Make, which tries
    // again.
    void Value(int64_t& value) override { value = Number(); }
    void Value(uint64_t& value) override { value = static_cast<uint64_t>(std::abs(Number())); }
    // Four texts in five have five letters, the others 2000, to meet the limits on length.
    void Value(Text& value) override { value = std::string(Below(5) ? 5 : 2000, 'm'); }
    void Value(DateTime& value) override { value = _now; }
    void Value(const EnumTable& table, int64_t& value) override {
        // One time in nine the value is 99, whether or not the table has it; otherwise it is a
        // member of the table.
        value = Below(9) ? table.Members()[Below(table.Members().size())].Value : 99;
        // For kinds of deck and target, five times in six the second member of the table replaces
        // what was drawn. So the table needs at least two.
        if (_isMostlyFirst && Below(6)) value = table.Members()[1].Value;
    }
    // The count goes up and not down again, so a filler enters four objects at most, nested or
    // side by side. That also ends records that contain each other.
    bool BeginObject(bool) override { return ++_depth < 5; }
    // Sets a count from 0 to 3 and then tells whether the list is there at all, which it is seven
    // times in eight.
    bool BeginList(bool, size_t& count) override { return count = Below(4), Below(8) > 0; }
    bool BeginMap(bool, size_t& count) override { return count = Below(3), Below(8) > 0; }
    void Key(std::string& key) override { key = std::to_string(std::abs(Number())); }

  private:
    // count must not be 0, as it is the divisor.
    size_t Below(size_t count) { return _random() % count; }
    int64_t Number() {
        constexpr int64_t odd[] = {0, -1, -100, 100, 250, INT32_MAX, INT32_MIN};
        // One number in seven is an odd one, even where fitting ones are known. The rest come from
        // the known ones, or are 0 to 5 if the name told nothing.
        if (!Below(7)) return odd[Below(std::size(odd))];
        return _known ? (*_known)[Below(_known->size())] : static_cast<int64_t>(Below(6));
    }

    std::mt19937& _random;
    const std::vector<Meaning>& _meanings;
    DateTime _now;
    const Numbers* _known = nullptr;
    bool _isMostlyFirst = false;
    int _depth = 0;
};

class WildRequests : public ServerFixture {
  protected:
    WildRequests() {
        for (PacketType type : EnumMembers<PacketType>()) {
            std::string name = EnumName(type);
            // Requests of these two groups are left out: they would end the visit or change the
            // account in ways the tests don't mean.
            bool endsVisit = name.starts_with("Account") || name.starts_with("Cheat");
            if (endsVisit || !Packet::MakeRequestPacket(type)) continue;
            types.push_back(type);
            // Kinds without a response of their own aren't expected to be answered in SendAlone.
            if (Packet::MakeResponsePacket(type)) answered.insert(type);
        }
    }

    void BeginRound() {  // with everything as it was at first
        // The server goes before its files are removed, so that it can't write them again. The
        // account, and then the meanings drawn from it, belong to the new server; those of the
        // last round are no longer valid.
        server.reset();
        RemoveFiles();
        Start();
        AccountStore::NewAccount created = MakeTestAccount(server->Accounts(), now, true);
        login = {created.Id, created.IdKey};
        account = server->Accounts().Get(created.Id, now);
        meanings = MeaningsFor(*server, *account, now);
        // Each round sends the kinds in another order, since what one request does decides what
        // the next can meet.
        std::ranges::shuffle(types, random);
    }

    PacketPtr Make(PacketType type) {
        for (int tries = 0;; tries++) {
            PacketPtr order = Packet::MakeRequestPacket(type);
            try {
                WildFiller filler(random, meanings, now);
                order->VisitFields(filler);
            } catch (const Error&) {  // a number too large for its field
                // A request that failed halfway is thrown away and filled afresh, up to 50 times.
                // If the next try fails too, the request goes out with its defaults, so the loop
                // ends.
                if (tries < 50) continue;
                order = Packet::MakeRequestPacket(type);
            }
            MakeLikely(*order);
            return order;
        }
    }
    // What chance alone doesn't hit.
    void MakeLikely(IPacketData& order) {
        if (auto* buy = dynamic_cast<RequestStoreBuy*>(&order)) {
            const StoreInfo* row = InfoManager::StoreInfos().Find(buy->GoodClassId);
            // The price must match the goods for the purchase to get further: three pieces at 30
            // need 90. The limit on the count keeps the product small; beyond it the wild price
            // stays.
            if (row && 0 < buy->BuyCount && buy->BuyCount < 300)
                buy->BuyPrice = row->PriceCount * buy->BuyCount;
            // Two times in three it is a purchase outside an event.
            if (random() % 3) buy->StoreEventId = 0;
        }
        if (auto* edit = dynamic_cast<RequestDeckEdit*>(&order)) {
            const DeckInstance* squad = account->FindDeck(DeckType::Normal_1);
            // A deck filled by chance would hardly ever be valid. So the account's own squad is
            // sent with one place taken from the wild deck, if that is there and long enough.
            std::shared_ptr<DeckInstance> wild =
                std::exchange(edit->Deck, std::make_shared<DeckInstance>(*squad));
            size_t place = random() % DeckInstance::SlotCount;
            if (wild && place < wild->UnitIds.size()) edit->Deck->UnitIds[place] = wild->UnitIds[place];
        }
        if (auto* draw = dynamic_cast<RequestGachaBuy*>(&order)) {
            auto open = server->Schedules().GetOpen<GachaScheduleInstance>(now);
            const GachaScheduleInstance& schedule = *open[random() % open.size()];
            draw->ScheduleId = schedule.Id;
            // The pick-up changes with time, so the index is worked out from the schedule's start
            // and now, as for a draw that is really open.
            draw->CurrentPickUpIndex =
                InfoManager::GachaInfos().At(schedule.ClassId)->GetPickUpIndex(schedule.StartDate, now);
        }
        if (auto* recycle = dynamic_cast<RequestPieceRecyclePlay*>(&order)) {
            // Keeps the drawn pieces and counts but makes them pieces of units.
            for (auto& [piece, count] : recycle->UsePieceList) piece.type = GoodType::UnitPiece;
        }
    }

    // True: it was not refused.
    bool SendAlone(ServerGuest& guest, const PacketPtr& order) {
        guest.Received.clear();
        uint32_t id = guest.Send(order);
        // The request for the time goes over the same connection behind the order. Its answer
        // therefore means that the order has been dealt with, and what came before it lies in
        // Received.
        guest.Get<ResponseServerTimeGet>(RequestServerTimeGet());  // by then it is done
        bool isAnswered = !answered.contains(order->DataType()), isGranted = true;
        for (const ResponsePacket& packet : guest.Received) {
            bool isItsAnswer = packet.AnswerPacketId == id && id != 0;
            // Only an answer with the order's own number can refuse it. Without one the order
            // counts as granted, also when its data came as a message sent by the server itself;
            // that has no number but the same type.
            if (isItsAnswer) isGranted = packet.Code == ResultCode::Success;
            isAnswered |= isItsAnswer || (packet.Data && packet.Data->DataType() == order->DataType());
        }
        EXPECT_TRUE(isAnswered) << order->Name() << order->ToString();
        return isGranted;
    }

    // The account as bytes, followed by its clan if it has one, as a request may change either.
    // Two results can be compared to find a change in a field that Goods doesn't count.
    std::vector<uint8_t> Everything() {
        std::vector<uint8_t> bytes = ToBytes(*account);
        if (account->Clan->ClanId == 0) return bytes;
        std::vector<uint8_t> clan = ToBytes(Clans(server->Accounts(), now).Of(*account));
        bytes.insert(bytes.end(), clan.begin(), clan.end());
        return bytes;
    }
    // What is kept by the number, and which match was entered.
    Numbers Goods() {
        // The order of the counts is fixed by the calls below, so two lists can be compared place
        // by place. Equipment goes in twice, once with its count and once with its pieces, and a
        // mail counts as 1, so that a lost or added one changes the length.
        Numbers counts;
        auto add = [&](const auto& records, auto countOf) {
            for (const auto& [key, record] : records) counts.push_back(countOf(record));
        };
        auto itself = [](auto count) { return int64_t{count}; };
        auto count = [](const auto& record) { return int64_t{record->Count}; };
        auto piece = [](const auto& record) { return int64_t{record->Piece}; };
        add(account->Player->Property->Properties, itself);
        add(account->SkillPieces, itself);
        add(account->MasterSkillPieces, itself);
        add(account->StackItems, count);
        add(account->Charms, count);
        add(account->Equipments, count);
        add(account->Equipments, piece);
        add(account->Units, piece);
        add(account->Coaches, piece);
        add(account->ActEvents, [](const auto& event) { return int64_t{event->Purse->ActEventGold}; });
        add(account->Mails, [](const auto&) { return 1; });
        counts.push_back(account->EnteredStage);
        counts.push_back(static_cast<int64_t>(account->EnteredMatch.Get()));
        return counts;
    }
    void CheckLogAndDebts() {
        for (const Log::Line& line : Log::Lines()) EXPECT_NE(line.Level, LogLevel::Error) << line.Text;
        // Cleared so that the next check blames its own request and not an earlier one.
        Log::Clear();
        // A count below 0 would be a debt: something was paid for that wasn't there. The list has
        // at least the two numbers at its end, so there is a smallest one.
        EXPECT_GE(std::ranges::min(Goods()), 0);
    }

    // For a longer search than the build has time for.
    static int Rounds(int usual) {
        const char* wish = std::getenv("WILD_ROUNDS");
        // A wish that isn't a number becomes 0, and then no round is run.
        return wish ? std::atoi(wish) : usual;
    }

    // The fixed seed gives the same draws on each run, so a failure can be repeated.
    std::mt19937 random{11};
    Login login;
    std::shared_ptr<PlayerAccount> account;
    std::vector<Meaning> meanings;
    std::vector<PacketType> types;
    std::set<PacketType> answered;  // of which kinds each one has an answer
};

TEST_F(WildRequests, HarmNobody) {
    for (int round = 0; round < Rounds(3); round++) {
        BeginRound();
        std::unique_ptr<ServerGuest> guest = LogIn(login);
        Log::Clear();
        for (size_t i = 0; i < types.size(); i++) {
            guest->Send(Make(types[i]));
            // Twenty requests pile up before the server moves on, so it also has to cope with many
            // at once. Nothing is waited for here.
            if (i % 20 == 19) Step();
            // A wild request may cost the connection in this test; the rest are then sent over a
            // new one.
            if (!guest->IsConnected()) guest = LogIn(login);
        }
        // Logging in once more shows that the account can still be opened after all that, before
        // its log and counts are checked.
        guest = LogIn(login);
        CheckLogAndDebts();
    }
}

TEST_F(WildRequests, ChangeNothingWhenTheyAreRefused) {
    std::erase(types, PacketType::RealPvpStart);  // its answer comes when somebody else is there
    for (int round = 0; round < Rounds(1); round++) {
        BeginRound();
        // With the clock still, a difference in the account can't come from time passing, such as
        // a refill or a new day, and must come from the request.
        ServerGuest guest(*server, [this] { server->Step(now, 0.0005); });  // the time stands still
        guest.Get<ResponseAccountLogin>(LoginOrder(login));
        Log::Clear();
        for (PacketType type : types) {
            PacketPtr order = Make(type);
            SCOPED_TRACE(order->Name() + order->ToString());
            // Taken before the first sending, which must already leave the counts alone if it is
            // refused.
            Numbers goods = Goods();
            if (!SendAlone(guest, order)) {
                EXPECT_EQ(Goods(), goods);
                // The first one may have begun the day in a store, the next one finds nothing new.
                std::vector<uint8_t> before = Everything();
                // The same request goes out a second time and must be refused again, now with
                // every byte compared.
                EXPECT_FALSE(SendAlone(guest, order));
                EXPECT_TRUE(Everything() == before);
            }
            CheckLogAndDebts();
            // Here, unlike above, a request must not cost the connection, whether it is granted or
            // refused.
            ASSERT_TRUE(guest.IsConnected());
        }
    }
}

}  // namespace
}  // namespace vyr
