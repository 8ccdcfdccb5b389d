// The seasons of the ranked contents, and who stands where in them.
#pragma once
#include "data/records/RankInstances.h"
#include "server/account/PlayerAccount.h"

namespace vyr {

class LocalServer;

class Rankings {
  public:
    explicit Rankings(LocalServer& server) : _server(server) {}

    // The player's standing. With the first look at a new season the old one ends.
    const std::shared_ptr<SeasonPvpInstance>& PvpSeason(PlayerAccount& account) const;
    const std::shared_ptr<SeasonPvpInstance>& DailySeason(PlayerAccount& account) const;
    const std::shared_ptr<SeasonRealPvpInstance>& RealSeason(PlayerAccount& account) const;
    std::shared_ptr<SeasonBasicInstance> SeasonOf(PlayerAccount& account, RankContentType content) const;

    static std::vector<RewardGoodFixed> GetRewards(const EndedSeason& season, RankContentType content);

    using Players = std::vector<std::shared_ptr<PlayerPvpTargetInstance>>;
    Players List(RankContentType content, int32_t division, size_t start, size_t count) const;  // best first
    // None without a place in the ranking.
    std::shared_ptr<PlayerPvpTargetInstance> Find(RankContentType content, int32_t division,
                                                  uint32_t playerId, bool isBot) const;

    // Whom the player can beat more often than not; the same ones for the same seed.
    Players FindOpponents(const PlayerAccount& account, int32_t seed) const;
    // Who wins a few times in a row meets stronger opponents, and the other way round.
    static float GetStreakFactor(const Contests& contests);
    static int32_t PointOf(const SeasonRealPvpInstance& season);  // in his tier, or in the league above them

    // Of a player among those who were offered: the computer's players stand below 0.
    static int64_t KeyOf(uint32_t playerId, bool isBot) { return isBot ? -int64_t(playerId) : playerId; }

  private:
    struct Place {
        uint32_t PlayerId;
        bool IsBot;
        int32_t Point;
    };
    std::vector<Place> Sort(RankContentType content, uint32_t seasonId, int32_t division) const;
    std::optional<int32_t> PointsIn(const PlayerAccount& account, RankContentType content, uint32_t seasonId,
                                    int32_t division) const;
    std::shared_ptr<PlayerPvpTargetInstance> Describe(const Place& place, size_t ranking) const;
    int32_t PowerOf(const Place& place) const;  // of the squad that defends
    const EndedSeason& End(PlayerAccount& account, RankContentType content, const SeasonBasicInstance& season,
                           int32_t points, int32_t division) const;

    LocalServer& _server;
};

}  // namespace vyr
