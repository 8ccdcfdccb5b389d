/*
 * Fetches and keeps what watching the on-air games needs: the schedule, the recorded games,
 * line-ups, records and day results. Each check calls its end function at once if the data is
 * held, and otherwise when the request is done. ShowGame chains them: first the schedule, then the
 * time of the game, then its notices, and only then the replay starts. Answers are written into
 * the members of this object, so it has to outlive its requests.
 */
#include "match/play/OnAirData.h"

#include "client/Ask.h"
#include "client/rules/OnAirTimes.h"
#include "core/common/Log.h"
#include "data/enums/LanguageKey.h"
#include "data/enums/WebPacketResult.h"
#include "data/load/InfoManager.h"
#include "net/NetworkManager.h"
#include "net/packets/OnAirPackets.h"
#include "net/web/OnAirMessages.h"
#include "ui/front/FrontUiManager.h"

namespace vyr {

namespace {

constexpr double MinutesOfTest = 10;

bool IsToday(const ResponseOnAirGetInfo* info) {
    if (!info || !info->Season) return false;
    DateTime start = OnAirTimes::GetCurrentStartGameDate(*info);
    // The schedule holds until the longest game is over, and also before the start. With a start
    // at 18:00 and 5400 seconds of play it is good up to 19:30.
    return InfoManager::Now() <= start.AddSeconds(OnAirTimes::GetLongestPlayTime(*info));
}

}  // namespace

void OnAirData::Forget() {
    // The schedule is kept in OnAirTimes, so resetting this object alone would leave it behind.
    OnAirTimes::SetCurrentOnAirInfo(nullptr);
    *this = {};
}

// ---- The schedule ----

void OnAirData::CurrentOnAirCheck(End end) {
    if (IsToday(OnAirTimes::CurrentOnAirInfo())) return end(true);
    // If Begin returns false, no second request is sent.
    if (!_info.Begin(std::move(end))) return;
    auto take = [this, waiting = _info.Running()](const ResponseOnAirGetInfo& answer) {
        // Games and records belong to the old schedule. Line-ups and day results carry their own
        // season or day and are checked against it when asked for.
        _games.Clear();
        _unitRecords.reset();
        _schoolRecords.reset();
        OnAirTimes::SetCurrentOnAirInfo(std::make_shared<ResponseOnAirGetInfo>(answer));
        // An answer without a season is stored but reported as a failure, and IsToday will turn it
        // down next time.
        waiting->End(answer.Season != nullptr);
    };
    Ask(RequestOnAirGetInfo(), take, [waiting = _info.Running()] { waiting->End(false); });
}

// ---- Watching ----

void OnAirData::ShowOnAir(uint32_t gameId) { ShowGame(gameId, false); }
void OnAirData::ShowOnAirTest(uint32_t gameId) { ShowGame(gameId, true); }

// Empty means the game can be watched now. For a start at 18:00 and a PlayTime of 3600, 17:59 is
// too early and 19:01 too late. The start is tested before the id, so an unknown game also gets
// the start-time error before 18:00.
static std::optional<LanguageKey> WhyNotOnAir(const ResponseOnAirGetInfo& info, uint32_t gameId) {
    DateTime now = InfoManager::Now(), start = OnAirTimes::GetCurrentStartGameDate(info);
    if (now < start) return LanguageKey::OnAirGameStartTimeError;
    for (const auto& game : info.Games) {
        if (game->GameId != gameId) continue;
        if (start.AddSeconds(game->PlayTime) < now) return LanguageKey::OnAirGameEndTimeError;
        return std::nullopt;
    }
    return LanguageKey::NotExistOnAirGame;
}

void OnAirData::ShowGame(uint32_t gameId, bool isTest) {
    CurrentOnAirCheck([this, gameId, isTest](bool isSuccess) {
        if (!isSuccess) return FrontUiManager::ShowToast(LanguageKey::CheckNetwork);
        // Success means that a schedule with a season is in place, so the pointer can be followed.
        const ResponseOnAirGetInfo& info = *OnAirTimes::CurrentOnAirInfo();
        auto why = isTest ? std::nullopt : WhyNotOnAir(info, gameId);
        if (why) return FrontUiManager::ShowToast(*why);
        // A test ignores the schedule's times and pretends that the game began ten minutes ago: at
        // 12:00 the start is 11:50.
        DateTime start = isTest ? InfoManager::Now().AddMinutes(-MinutesOfTest)
                                : OnAirTimes::GetCurrentStartGameDate(info);
        auto show = [this, gameId, start](bool hasData) {
            if (!hasData) return FrontUiManager::ShowToast(LanguageKey::CheckNetwork);
            // True is only passed on when the game is in the cache, so At finds it.
            BattleEntry::Now().StartReplay(start, BattleType::OnAir, 0, _games.At(gameId));
        };
        OnAirGameDataCheck(gameId, show, isTest);
    });
}

void OnAirData::OnAirGameDataCheck(uint32_t gameId, End end, bool isTest) {
    if (_games.Contains(gameId)) return end(true);
    const ResponseOnAirGetInfo* info = OnAirTimes::CurrentOnAirInfo();
    uint32_t seasonId = info && info->Season ? info->Season->SeasonId : 0;
    auto take = [this, gameId, end](const WebResponseOnAirGetPlayData& answer) {
        // A game that can't be read is logged and not kept, so the next try asks for it again. The
        // call of end(true) stands after the try, so an Error from it isn't taken for a bad
        // answer.
        try {
            auto notices = answer.GetNoticeList();
            if (notices.empty()) return end(false);  // such a match would load for ever
            _games.Set(gameId, {notices.begin(), notices.end()});
        } catch (const Error& error) {
            Log::Warning("The game " + std::to_string(gameId) + " can't be read: " + error.what());
            return end(false);
        }
        end(true);
    };
    Ask(WebRequestOnAirGetPlayData{seasonId, gameId, isTest}, take, [end] { end(false); });
}

const BattleEntry::Notices* OnAirData::GetOnAirGameData(uint32_t gameId) const { return _games.Find(gameId); }

// ---- Line-ups ----

void OnAirData::OnAirPreviewDataCheck(uint32_t seasonId, uint32_t gameId, std::function<void(int32_t)> end) {
    // Line-ups are kept by game id alone, so only those of one season may be held at a time.
    if (_previewSeasonId != seasonId) _previews.Clear();
    _previewSeasonId = seasonId;
    // The result is an error code here, with 0 for success.
    if (_previews.Contains(gameId)) return end(0);
    auto take = [this, gameId, end](const WebResponseOnAirGetDayMatchUnits& answer) {
        _previews.Set(gameId, std::make_shared<WebResponseOnAirGetDayMatchUnits>(answer));
        end(0);
    };
    Ask(WebRequestOnAirGetDayMatchUnits{seasonId, gameId}, take, [end](int32_t error) {
        ShowRefusal(error);
        end(error);
    });
}

// Null if the line-up hasn't been loaded. The cache owns the object, so the pointer is good only
// until the line-ups are cleared or this one is replaced.
const WebResponseOnAirGetDayMatchUnits* OnAirData::GetOnAirPreviewData(uint32_t gameId) const {
    const auto* preview = _previews.Find(gameId);
    return preview ? preview->get() : nullptr;
}

// ---- Records ----

template <class Message, class Records>
static void RefreshRecords(std::shared_ptr<const Records>& held, uint32_t seasonId, uint8_t dayId,
                           OnAirData::End end) {
    // Held records count as current as long as their CheckDayId is the day asked for.
    if (held && held->CheckDayId == dayId) return end(true);
    auto take = [&held, end](const Records& answer) {
        held = std::make_shared<Records>(answer);
        end(true);
    };
    Ask(Message{seasonId}, take, [end] { end(false); });
}

void OnAirData::RefreshUnitRecords(uint32_t seasonId, uint8_t dayId, End end) {
    RefreshRecords<WebRequestOnAirGetSeasonUnitRecords>(_unitRecords, seasonId, dayId, std::move(end));
}
void OnAirData::RefreshSchoolRecords(uint32_t seasonId, uint8_t dayId, End end) {
    RefreshRecords<WebRequestOnAirGetSeasonSchoolRecords>(_schoolRecords, seasonId, dayId, std::move(end));
}

// ---- Results ----

bool OnAirData::IsRefreshDayResult(uint32_t seasonId, uint8_t dayId) const {
    // True if the results have to be fetched, either because another day is held or because the
    // answer never came.
    return !_day.Answer || !_day.IsOf(seasonId, dayId);
}
void OnAirData::RefreshDayResult(uint32_t seasonId, uint8_t dayId, End end) {
    if (!IsRefreshDayResult(seasonId, dayId)) return end(true);
    AskForResults(_day, seasonId, dayId, std::move(end));
}
void OnAirData::RefreshPrevDayResult(uint32_t seasonId, uint8_t dayId, End end) {
    // Season and day alone decide here, while RefreshDayResult also wants an answer to be held.
    if (_prevDay.IsOf(seasonId, dayId)) return end(true);
    AskForResults(_prevDay, seasonId, dayId, std::move(end));
}

// Those of another day are gone at once: they must not pass for what was asked for.
void OnAirData::AskForResults(Results& results, uint32_t seasonId, uint8_t dayId, End end) {
    // The season and day are noted before the request goes out, so that the answer can be compared
    // with what is wanted by then.
    results = {seasonId, dayId, nullptr};
    auto take = [&results, seasonId, dayId, end](const WebResponseOnAirGetDayResult& answer) {
        // If day 4 has been asked for in the meantime, a late answer for day 3 isn't stored, but
        // its end function is still called.
        if (results.IsOf(seasonId, dayId))
            results.Answer = std::make_shared<WebResponseOnAirGetDayResult>(answer);
        end(true);
    };
    Ask(WebRequestOnAirGetDayResult{seasonId, dayId}, take, [end](int32_t error) {
        // If the server says the game hasn't started, its time is fetched again before the failure
        // is passed on. Other errors are passed on at once.
        if (error != static_cast<int32_t>(WebPacketResult::OnAirGameIsNotStartedYet)) return end(false);
        NetworkManager::GetInstance()->RequestServerTimeGet([end] { end(false); });
    });
}

}  // namespace vyr
