/*
 * Keeps the player's matches on the device and reads them back, and takes the broadcast league's
 * screen through its requests. Init picks the player's folder and loads the index; after that
 * SaveReplay adds a data file and an index entry, and GetLocalReplayNoticeList turns an id back
 * into notices. These methods share _folder and _replays, so Init has to come first. CheckOnAir
 * stands apart from them: it works on the league's data and goes on from one reply to the next.
 */
#include "match/play/BattleReplayManager.h"

#include "app/GameManager.h"
#include "client/rules/OnAirTimes.h"
#include "core/common/Enum.h"
#include "core/common/Errors.h"
#include "core/common/Files.h"
#include "core/common/FormatText.h"
#include "core/common/Log.h"
#include "core/common/XElement.h"
#include "core/common/XmlDataExtension.h"
#include "data/load/InfoManager.h"
#include "match/rules/VyrBattleNotice.h"
#include "net/packets/OnAirPackets.h"

namespace vyr {

constexpr int32_t version = 413;      // older notices can't be read
// 4 << 20 is 4,194,304 bytes, and a short match takes as much room as a long one.
constexpr size_t fileSize = 4 << 20;  // of every match, filled up with zeros

void BattleReplayManager::Init(const std::string& folder, const std::string& playerId) {
    // The folder must be set before the index is read from it. Each player id has its own, so
    // accounts on one device don't mix their lists.
    _folder = std::filesystem::path(folder) / "Replay" / playerId;
    ReadIndex();
}

void BattleReplayManager::DestroySelf() {
    _folder.clear();
    _replays.clear();
    OnAirData::Forget();
}

// ---- The broadcast's screen ----

void BattleReplayManager::CheckOnAir(int step, std::function<void(OnAirState)> end) {
    // Makes the handler for a step's reply: success goes on with the following step, failure ends
    // the check with the given state. Step and end are copied, so the handler doesn't depend on
    // this call still running.
    auto next = [this, step, end](OnAirState failure) {
        return [=, this](bool isSuccess) { isSuccess ? CheckOnAir(step + 1, end) : end(failure); };
    };
    if (step == 0) return OnAirData::CurrentOnAirCheck(next(OnAirState::Failed));
    // The later steps all read this info, so step 0 has to have succeeded before.
    const ResponseOnAirGetInfo& info = *OnAirTimes::CurrentOnAirInfo();
    uint32_t season = info.Season->SeasonId;
    uint8_t today = static_cast<uint8_t>(info.CurrentDayId), yesterday = static_cast<uint8_t>(today - 1);
    uint32_t records = OnAirTimes::GetRecordSeasonId(info, InfoManager::Now());
    bool isFirstEver = season == 1 && today == 1;
    bool hasBegun = OnAirTimes::GetCurrentStartGameDate(info) <= InfoManager::Now();
    switch (step) {
        case 1: return RefreshUnitRecords(records, yesterday, next(OnAirState::Failed));
        case 2: return RefreshSchoolRecords(records, yesterday, next(OnAirState::Failed));
        case 3:  // day 0 is the last one of the season before
            // The very first day has no day before it, so the step is passed over. On day 1 of
            // season 3 the request is for season 2, day 0; on day 4 it is for season 3, day 3.
            if (isFirstEver) return CheckOnAir(step + 1, end);
            return RefreshPrevDayResult(today == 1 ? season - 1 : season, yesterday,
                                        next(OnAirState::WrongTime));
        case 4:
            // Before today's match begins there is no result to ask for, and the screen is ready
            // without one.
            if (!hasBegun) return end(OnAirState::Ready);
            return RefreshDayResult(season, today, next(OnAirState::WrongTime));
        default: end(OnAirState::Ready);
    }
}

// ---- The index ----

void BattleReplayManager::ReadIndex() {
    _replays.clear();
    try {
        std::optional<std::string> text = ReadTextFile(_folder / "data.xml");
        if (!text) return;
        XDocument document = XDocument::Parse(std::move(*text), "the list of replays");
        for (XElement e : document.Root().Elements("ReplayData")) {
            _replays.push_back({GetUInt(e, "Id"), GetInt(e, "ClientVersion"),
                                GetEnum<BattleType>(e, "BattleType"), GetInt(e, "StageClassId")});
        }
    } catch (const std::exception& error) {
        Log::Warning(std::string("The replays can't be listed: ") + error.what());
        // Entries read before the failing one go too, so the list is either complete or empty.
        _replays.clear();
    }
}

// Writes the whole list anew. The attribute names must stay the same as those in ReadIndex.
void BattleReplayManager::WriteIndex() const {
    XDocument document;
    XElement root = document.AddRoot("Category");
    for (const ReplayData& replay : _replays) {
        XElement e = root.AddElement("ReplayData");
        e.SetAttribute("Id", std::to_string(replay.Id));
        e.SetAttribute("ClientVersion", std::to_string(replay.ClientVersion));
        e.SetAttribute("BattleType", EnumName(replay.BattleType));
        e.SetAttribute("StageClassId", std::to_string(replay.StageClassId));
    }
    std::string text = document.ToString();
    WriteFile(_folder / "data.xml", BytesOf(text));
}

// ---- Matches ----

// A match that is too long for the file is not kept. The index names only files that are there.
void BattleReplayManager::SaveReplay(BattleType battleType, int32_t stageClassId,
                                     const BattleEntry::Notices& notices) {
    if (_folder.empty()) return;
    // One more than the last entry's id, so the list has to stay in ascending order: after 1, 2
    // and 5 comes 6.
    uint32_t id = _replays.empty() ? 1 : _replays.back().Id + 1;
    try {
        std::vector<uint8_t> bytes(fileSize);
        int32_t index = 0;
        // The number of notices comes first, then the notices one after another; index is the
        // place where the next write begins.
        WriteFields(bytes, index, static_cast<int32_t>(notices.size()));
        for (const auto& notice : notices) notice->Serialize(bytes, index);
        WriteFile(FileOf(id), bytes);
        _replays.push_back({id, version, battleType, stageClassId});
        WriteIndex();
    } catch (const std::exception& error) {
        Log::Warning(std::string("The match is not kept: ") + error.what());
    }
}

// The pointer leads into _replays, so it must not be held across SaveReplay, Init or DestroySelf,
// which change that list.
const BattleReplayManager::ReplayData* BattleReplayManager::GetLocalReplayData(uint32_t id) const {
    auto found = std::ranges::find(_replays, id, &ReplayData::Id);
    if (found != _replays.end()) return &*found;
    if (GameManager::IsDebug()) Log::Info("ReplayData Not Exist : " + std::to_string(id));
    return nullptr;
}

BattleEntry::Notices BattleReplayManager::GetLocalReplayNoticeList(uint32_t id) const {
    const ReplayData* replay = GetLocalReplayData(id);
    if (!replay) return {};
    // A match stored as 412 is refused here, before its bytes are touched; 413 is read.
    if (replay->ClientVersion < version) {
        if (GameManager::IsDebug())
            Log::Info(
                FormatText("Client Version Error : current {0}, replay {1}", version, replay->ClientVersion));
        return {};
    }
    try {
        std::optional<std::vector<uint8_t>> bytes = ReadFile(FileOf(id));
        if (!bytes) return {};
        auto notices = VyrBattleNotice::GetNoticeList(*bytes);
        return {notices.begin(), notices.end()};
    } catch (const std::exception& error) {
        Log::Warning("The replay " + std::to_string(id) + " can't be read: " + error.what());
        return {};
    }
}

}  // namespace vyr
