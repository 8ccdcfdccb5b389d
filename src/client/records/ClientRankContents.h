// Ranked contents as the player sees them: the season, one's own place, the ranking, the opponent.
//
//   player->PvP->RefreshCurrentSeason([…](bool isSuccess) { … });
//
// What they fetch stands in RankFetches.cpp.
#pragma once
#include <functional>
#include <vector>

#include "client/RewardGoodShowData.h"
#include "client/Waiting.h"
#include "core/common/Collections.h"
#include "core/common/DateTime.h"
#include "core/common/Text.h"
#include "data/enums/GameEnums.h"
#include "data/records/RecordNames.h"

namespace vyr {

class ClientPlayerInstance;
class Rewards;
struct ResponsePvpMatchStart;
struct WebResponsePvpGetTargets;
struct WebResponseRankGetPlayer;

class ClientRankContentBase : public std::enable_shared_from_this<ClientRankContentBase> {
  public:
    using End = std::function<void(bool isSuccess)>;

    virtual ~ClientRankContentBase() = default;
    virtual RankContentType Type() const = 0;
    virtual int32_t SeasonIndex() const = 0;  // the division or tier by which rankings are asked for

    uint32_t RewardSeasonId = 0;  // a season whose reward waits; 0: none
    std::shared_ptr<WebResponseRankGetPlayer> MyRank;
    List<std::shared_ptr<PlayerPvpTargetInstance>> RankingList;  // none until it is fetched
    bool IsRankingEndPage = false;

    const std::shared_ptr<SeasonBasicInstance>& GetSeason() const { return _season; }
    void SetSeason(std::shared_ptr<SeasonBasicInstance> season) { _season = std::move(season); }
    // A new login has fetched the season. All else stays as it was, unless that is another one.
    virtual void TakeSeason(const ClientRankContentBase& login);
    void SetRewardSeasonId(uint32_t seasonId) { RewardSeasonId = seasonId; }
    void SetMyRank(std::shared_ptr<WebResponseRankGetPlayer> rank) { MyRank = std::move(rank); }
    void AddRanking(const Sequence<std::shared_ptr<PlayerPvpTargetInstance>>& page);
    void ClearRankingList() { RankingList = {}; }

    // Fetched when they are missing or old.
    void RefreshCurrentSeason(End end);
    void RefreshMyRank(uint32_t seasonId, End end);
    void RefreshRankingListCheck(uint32_t seasonId, End end);
    void FetchNextRanking(uint32_t seasonId, End end);  // more of the list; false: nobody follows

    // ---- nobody uses these so far ----

    void SetIsRankingEndPage(bool isEnd) { IsRankingEndPage = isEnd; }

  protected:
    virtual void RefreshSeasonDetail() {}                           // a new season has come
    virtual bool IsRefreshCheckDetail() const { return false; }     // another reason to fetch it
    virtual int32_t RankingIndex() const { return SeasonIndex(); }  // whose ranking is listed

    std::shared_ptr<SeasonBasicInstance> _season;

  private:
    bool _isSeasonDue = false;  // the latest login could not fetch it
    Waiting<bool> _seasonFetch;
    Waiting<bool> _rankFetch;
    Waiting<bool> _rankingFetch;
    DateTime _lastMyRankTime;
    DateTime _lastRankingTime;
};

class ClientRankContentInstance : public ClientRankContentBase {
  public:
    std::shared_ptr<SeasonPvpInstance> Season() const;  // none before the first fetch
    int32_t SeasonIndex() const override;

  protected:
    bool IsRefreshCheckDetail() const override;
};

class ClientRankContentPvPInstance : public ClientRankContentInstance {
  public:
    RankContentType Type() const override { return RankContentType::Pvp; }

    std::shared_ptr<WebResponsePvpGetTargets> PvPTargetsData;  // the opponents to choose from
    std::shared_ptr<ResponsePvpMatchStart> BattleTargetData;   // the one of the match that starts
    DateTime LastPvPGetDefRecordCheckTime;

    void SetPvPTargetsData(std::shared_ptr<WebResponsePvpGetTargets> data) {
        PvPTargetsData = std::move(data);
    }
    void SetBattleTargetData(const ResponsePvpMatchStart& data);
    void SetLastPvpGetDefRecordCheckTime(DateTime time) { LastPvPGetDefRecordCheckTime = time; }
    void RefreshPvPTargetData(uint32_t seasonId, End end, bool forceRefresh);

  protected:
    void RefreshSeasonDetail() override { PvPTargetsData = nullptr; }

  private:
    Waiting<bool> _targetsFetch;
};

// Who plays against the player in a match that starts.
struct GameStartTargetData {
    Text TargetPlayerName;
    int32_t TargetPlayerTotalExp = 0;
    std::shared_ptr<DeckInstance> TargetDeck;
    std::shared_ptr<CoachInstance> TargetCoach;
    List<std::shared_ptr<UnitInstance>> TargetUnits;
};

class ClientRankContentDailyMatchInstance : public ClientRankContentInstance {
  public:
    RankContentType Type() const override { return RankContentType::DailyMatch; }

    int32_t SchoolId1 = 0;  // today's pair
    int32_t SchoolId2 = 0;
    int32_t SelectSchoolId = 0;  // the one that the player supports; 0: none yet
    GameStartTargetData TargetData;

    void SetMatchSchool(int32_t school1, int32_t school2);
    void SetSelectSchool(int32_t schoolId) { SelectSchoolId = schoolId; }
    void RefreshDailyMatchInfoCheck(End end);      // once a day
    void ChooseSchool(int32_t schoolId, End end);  // of today's pair, for the whole day

  private:
    void RequestInfo(int32_t selectSchool, End end);

    Waiting<bool> _infoFetch;
    DateTime _lastInfoTime;
};

class ClientRankContentRealtimePvPInstance : public ClientRankContentBase {
  public:
    RankContentType Type() const override { return RankContentType::RealPvp; }
    std::shared_ptr<SeasonRealPvpInstance> Season() const;
    int32_t SeasonIndex() const override;

    std::vector<RewardGoodShowData> TierRewardList;
    uint8_t LastCheckTierIndex = 0;  // shown last: from there the next show starts
    int16_t LastCheckTierPoint = 0;

    void TakeSeason(const ClientRankContentBase& login) override;
    void SetTierRewards(const Rewards& rewards, ClientPlayerInstance& player);
    void SetLastCheckTier(uint8_t index, int16_t point);

  protected:
    void RefreshSeasonDetail() override { LastCheckTierIndex = 0; }
    int32_t RankingIndex() const override;
};

}  // namespace vyr
