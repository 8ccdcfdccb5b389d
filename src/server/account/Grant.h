// Gives goods to a player and takes them, and keeps what has become of them for the answer.
#pragma once
#include "data/enums/ResultCode.h"
#include "data/tables/Rewards.h"
#include "server/account/PlayerAccount.h"

namespace vyr {

class GachaInfo;

// Thrown by whoever finds that a request cannot be granted; the player gets the code for an answer.
struct Refusal : Error {
    explicit Refusal(ResultCode code) : Error("the server refuses it: " + EnumName(code)), Code(code) {}
    ResultCode Code;
};

class Grant {
  public:
    // The reason stands on what goes by mail.
    Grant(PlayerAccount& account, DateTime now, LogActionType reason = LogActionType::None);

    // An open good is drawn. What the player opens himself, and what he can't hold, comes by mail.
    void Give(const RewardGoodFixed& good);
    void DrawWith(const RewardGoodFixed& coupon);
    // One good of a draw. An index below 0: nothing is in favour.
    void DrawGood(const GachaInfo& gacha, bool useBonusGroup = false, int32_t pickUpIndex = -1);
    void GiveDrawn(const RewardGoodFixed& good);  // as a draw does: the history tells it
    template <class Goods>
    void GiveAll(const Goods& goods) {
        for (const RewardGoodFixed& good : goods) Give(good);
    }
    void GiveExp(int32_t exp);                                             // with the stamina of a new level
    void GiveExp(const std::shared_ptr<UnitInstance>& unit, int64_t exp);  // up to the level of the team
    void GiveExp(const std::shared_ptr<CoachInstance>& coach, int64_t exp);
    void GiveSquadExp(DeckType squad, int32_t exp);
    void Draw(int32_t rewardGroupClassId) { Give(DrawFrom(rewardGroupClassId)); }
    static RewardGoodFixed DrawFrom(int32_t rewardGroupClassId);  // of no type: nothing this time
    void Pay(PropertyType type, int32_t count);                   // Refusal: not enough
    void PayStamina(int32_t count);
    void Take(const std::vector<RewardGoodFixed>& goods);  // all of them; Refusal: none
    int32_t Held(const RewardGoodFixed& good) const;       // of what is kept by the number
    bool HasRoomFor(const RewardGoodFixed& good) const;    // stacks and purses have an end
    bool HasUnit(const RewardGoodFixed& good) const;       // or the coach
    // Units may have changed in other ways.
    void Tell(std::shared_ptr<RewardInstance> good) { _rewards->AddGood(std::move(good)); }

    // What belongs to the player's clan: see Clans::TakeGains.
    int32_t ClanExp() const { return _clanExp; }
    int32_t ClanGold() const { return _clanGold; }

    const std::shared_ptr<Rewards>& Result() const { return _rewards; }
    // What was given since the last call, one by one: for answers that show it in steps.
    std::vector<RewardGoodFixed> TakeGiven() { return std::exchange(_given, {}); }
    // Likewise what was drawn, as the history tells it: who was there already has become common pieces.
    std::vector<RewardGoodFixed> TakeDrawn() { return std::exchange(_drawn, {}); }

  private:
    void SetProperty(PropertyType type, int32_t value);
    template <class Target>
    void GiveExp(const std::shared_ptr<Target>& target, int64_t exp, int32_t highestLevel,
                 QuestInfo::QuestType deed);
    void Add(const RewardGoodFixed& good, int32_t count);
    void SendByMail(LogActionType reason, const RewardGoodFixed& good);
    void SendRestByMail(RewardGoodFixed good, int32_t count);
    void GivePlayerValue(PlayerValueType type, int32_t count);
    void OpenPaidPass();
    void GiveUnit(const RewardGoodFixed& good);
    void GivePieceGold(GoodType good, RewardInstanceType owner, UnitType type);
    void GiveCoach(const RewardGoodFixed& good);

    PlayerAccount& _account;
    DateTime _now;
    LogActionType _reason;
    std::shared_ptr<Rewards> _rewards = std::make_shared<Rewards>();
    std::vector<RewardGoodFixed> _given, _drawn;
    int32_t _clanExp = 0;
    int32_t _clanGold = 0;
};

}  // namespace vyr
