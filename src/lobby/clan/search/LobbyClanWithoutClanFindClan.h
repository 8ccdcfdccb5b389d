// Finds a clan: those that are recommended, or those whose names have what was typed. Open ones are joined at
// once, others asked.
#pragma once
#include <memory>
#include <vector>

#include "core/common/Collections.h"
#include "data/enums/ResultCode.h"
#include "data/records/ClanInstances.h"
#include "engine/Component.h"

namespace engine {
class Label;
class TextInput;
}  // namespace engine

namespace vyr {
using namespace engine;

class Countdown;
class LobbyClanClanInfoObj;
class LobbyClanManager;
class RowList;
struct WebResponseClanGetInfo;
struct WebResponseClanGetMemberList;
struct WebResponseClanGetRecommendList;
struct WebResponseClanSearch;

class LobbyClanWithoutClanFindClan : public Component {
  public:
    void Init(LobbyClanManager& manager);
    void Show();

  private:
    using Clan = std::shared_ptr<ClanInstance>;
    struct Search {
        std::string Name;
        uint8_t NeedLevel = 0;
        ClanInstance::ClanState State{};  // None: all
        bool operator==(const Search&) const = default;
    };

    void ClickRefreshBtn();
    void AskForClans(bool isKnown);
    void ResultRecommend(const WebResponseClanGetRecommendList& answer);
    void StartCooldown();
    void ClickSearchBtn();
    void ClickOptionBtn();
    void SendSearch(uint32_t lastClanId);
    void ResultSearch(const WebResponseClanSearch& answer);
    void ErrorSearch(int32_t error);
    void CheckNextPage();

    void UpdateClanList(std::vector<Clan> clans, bool isRecommend, bool isAdd);
    void ShowClans(bool refreshPosition);
    void SetRow(const ClanInstance& clan, LobbyClanClanInfoObj& row) const;
    Clan FindClan(uint32_t clanId) const;
    void RemoveClanFromList(uint32_t clanId);
    void RefreshClan();
    void ResultClanGetInfo(const WebResponseClanGetInfo& answer);

    void ShowInfo(uint32_t clanId);
    void ResultClanGetMemberList(const WebResponseClanGetMemberList& answer);
    void ErrorMemberList(int32_t error);
    void ClickJoin(uint32_t clanId);
    void Join();
    void ResultClanJoin();
    void ErrorClanJoin(ResultCode code);
    void RequestJoin(const std::string& text);
    void ResultClanJoinRequest();
    void ErrorClanJoinRequest(int32_t error);

    int32_t RefreshDelaySecond = Authored("refreshDelaySecond", 10);

    Ref<LobbyClanManager> _manager;
    Search _options, _last;          // what is set now, and what was searched for
    uint32_t _searchLastClanId = 0;  // of the list so far; 0: there are no more
    bool _isSearching = false;       // an answer is awaited
    bool _isAddedPage = false;       // it brings more of the same
    bool _isRecommendList = false;
    std::vector<Clan> _showClanList;
    uint32_t _askedClanId = 0;                      // about which the request is that runs
    HashSet<uint32_t> _requestClanIdList{Present};  // that have the player's application
    DateTime _lastRecommendRefreshTime;

    Child<TextInput> NAMED(clanSearchInput);
    Click NAMED(clanSearchButton, &LobbyClanWithoutClanFindClan::ClickSearchBtn);
    Click NAMED(clanSearchOptionButton, &LobbyClanWithoutClanFindClan::ClickOptionBtn);
    Click NAMED(clanRefreshButton, &LobbyClanWithoutClanFindClan::ClickRefreshBtn);
    Child<Countdown> NAMED(clanRefreshTime, Inside(clanRefreshButton));
    Child<RowList> NAMED(clanList);
};

}  // namespace vyr
