// Sends every request that the game knows, with numbers that make no sense together: the server refuses what it
// can't do, fails at nothing, and nobody owes anything afterwards.
#include <random>

#include "ServerFixture.h"
#include "core/common/Log.h"
#include "server/EmptyAnswer.h"
#include "server/account/TestAccount.h"

namespace vyr {
namespace {

// What the player owns and has reached, and what the store sells.
std::vector<int64_t> NumbersOf(const PlayerAccount& account) {
    std::vector<int64_t> numbers;
    auto add = [&](const auto& all) {
        for (const auto& [key, value] : all) numbers.push_back(static_cast<int64_t>(key));
    };
    add(account.Units);
    add(account.Coaches);
    add(account.StageClears);
    add(account.StackItems);
    add(account.Quests);
    add(account.Mails);
    add(account.Home->Objects);
    add(InfoManager::StoreInfos());
    add(InfoManager::SkillInfos());
    return numbers;
}

class WildFiller : public EmptyAnswer {
  public:
    WildFiller(std::mt19937& random, const std::vector<int64_t>& known) : _random(random), _known(known) {}
    bool Field(std::string_view name) override { return name != "OrderData"; }
    void Value(bool& value) override { value = Below(2); }
    void Value(int64_t& value) override { value = Number(); }
    void Value(uint64_t& value) override { value = static_cast<uint64_t>(std::abs(Number())); }
    void Value(Text& value) override { value = std::to_string(Number()); }
    void Value(const EnumTable& table, int64_t& value) override {
        value = table.Members()[Below(table.Members().size())].Value;
    }
    bool BeginObject(bool) override { return ++_depth < 5; }
    bool BeginList(bool, size_t& count) override { return count = Below(4), Below(8) > 0; }
    bool BeginMap(bool, size_t& count) override { return count = Below(3), Below(8) > 0; }
    void Key(std::string& key) override { key = std::to_string(Below(1000)); }

  private:
    size_t Below(size_t count) { return _random() % count; }
    int64_t Number() {
        constexpr int64_t odd[] = {0, 1, 2, 3, 5, 10, 100, -1, -100, INT32_MAX, INT32_MIN};
        return Below(3) ? _known[Below(_known.size())] : odd[Below(std::size(odd))];
    }
    std::mt19937& _random;
    const std::vector<int64_t>& _known;
    int _depth = 0;
};

class WildRequests : public ServerFixture {
  protected:
    static std::vector<PacketType> Types() {
        std::vector<PacketType> types;
        for (PacketType type : EnumMembers<PacketType>()) {
            std::string name = EnumName(type);
            bool endsVisit = name.starts_with("Account") || name.starts_with("Cheat");
            if (!endsVisit && Packet::MakeRequestPacket(type)) types.push_back(type);
        }
        return types;
    }
    PacketPtr Make(PacketType type, const std::vector<int64_t>& known) {
        for (int tries = 0;; tries++) {
            PacketPtr order = Packet::MakeRequestPacket(type);
            try {
                WildFiller filler(random, known);
                order->VisitFields(filler);
                return order;
            } catch (const Error&) {  // a number too large for its field
                if (tries > 50) return Packet::MakeRequestPacket(type);
            }
        }
    }
    std::mt19937 random{11};
};

TEST_F(WildRequests, HarmNobody) {
    const char* wish = std::getenv("WILD_ROUNDS");
    int rounds = wish ? std::atoi(wish) : 3;
    AccountStore::NewAccount created = MakeTestAccount(server->Accounts(), now, true);
    std::unique_ptr<ServerGuest> guest = LogIn({created.Id, created.IdKey});
    auto account = server->Accounts().Get(created.Id, now);
    const std::vector<int64_t> known = NumbersOf(*account);
    Log::Clear();
    std::vector<PacketType> types = Types();
    for (int round = 0; round < rounds; round++) {
        std::ranges::shuffle(types, random);
        for (size_t i = 0; i < types.size(); i++) {
            guest->Send(Make(types[i], known));
            if (i % 20 == 19) Step();
            if (!guest->IsConnected()) guest = LogIn({created.Id, created.IdKey});
        }
        guest = LogIn({created.Id, created.IdKey});
        for (const Log::Line& line : Log::Lines()) EXPECT_NE(line.Level, LogLevel::Error) << line.Text;
        Log::Clear();
        for (const auto& [type, count] : account->Player->Property->Properties)
            EXPECT_GE(count, 0) << EnumName(type);
        for (const auto& [classId, item] : account->StackItems) EXPECT_GE(item->Count, 0) << classId;
    }
}

}  // namespace
}  // namespace vyr
