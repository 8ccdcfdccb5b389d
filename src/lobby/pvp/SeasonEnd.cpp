/*
 * Works out when the current season of a content ends, whether that is so near that it counts as
 * locked, and shows both to the player. IsLocked and ShowTime both go by the time that Of gives.
 */
#include "lobby/pvp/SeasonEnd.h"

#include "client/rules/TimeTexts.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/SeasonInstances.h"
#include "data/tables/ClientConstantInfo.h"
#include "data/tables/LanguageManager.h"
#include "ui/front/FrontUiManager.h"
#include "ui/pieces/Countdown.h"

namespace vyr {

DateTime SeasonEnd::Of(RankContentType content) {
    // A season ends when the next one starts: the end of season 12 is the start of 13.
    uint32_t season = SeasonBasicInstance::GetPvpSeasonId(content, InfoManager::Now());
    return SeasonBasicInstance::GetSeasonStartTime(content, season + 1);
}

bool SeasonEnd::IsLocked(RankContentType content) {
    // The limit itself counts as locked.
    return (Of(content) - InfoManager::Now()).TotalMinutes() <= ClientConstantInfo::PvP.PvPEndLockMinutes;
}

void SeasonEnd::Tell() {
    FrontUiManager::CloseLoading();
    FrontUiManager::ShowCommonPopup(
        "", LanguageManager::GetText(LanguageKey::NewSeasonStartSoon, ClientConstantInfo::PvP.PvPEndLockMinutes));
}

void SeasonEnd::ShowTime(Countdown& label, RankContentType content) {
    // Write is set before Start, so the countdown has its wording from the beginning.
    label.Write = [](TimeSpan left) {
        return left > TimeSpan() ? TimeTexts::GetRemainTimeString(left)
                                 : LanguageManager::GetText(LanguageKey::End);
    };
    label.Start(Of(content));
}

}  // namespace vyr
