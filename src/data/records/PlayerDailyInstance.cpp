/*
 * Keeps a player's counters for one day and measures the time played in it. Playing time is the
 * stored seconds plus the time since LoginDate, so both fields must change together. Reward steps
 * and points are chosen by content type, each with its own field.
 */
#include "data/records/PlayerDailyInstance.h"

#include "core/common/Numbers.h"

namespace vyr {

void PlayerDailyInstance::ResetDaily(DateTime now) {
    *this = PlayerDailyInstance();
    // Set after the assignment, which would wipe it.
    LoginDate = now;
}

uint8_t PlayerDailyInstance::GetPvpRewardStep(RankContentType contentType) const {
    if (contentType == RankContentType::DailyMatch) return DailyMatchReward;
    return contentType == RankContentType::Pvp ? PvpReward : 0;
}

int32_t PlayerDailyInstance::GetPvpRewardPoint(RankContentType contentType) const {
    if (contentType == RankContentType::DailyMatch) return DailyMatchPoint;
    return contentType == RankContentType::Pvp ? PvpRewardPoint : 0;
}

void PlayerDailyInstance::SetPvpRewardStep(RankContentType contentType, uint8_t step) {
    if (contentType == RankContentType::DailyMatch) DailyMatchReward = step;
    if (contentType == RankContentType::Pvp) PvpReward = step;
}

void PlayerDailyInstance::SetPvpRewardPoint(RankContentType contentType, int32_t point) {
    if (contentType == RankContentType::DailyMatch) DailyMatchPoint = point;
    if (contentType == RankContentType::Pvp) PvpRewardPoint = point;
}

void PlayerDailyInstance::PauseAt(DateTime now) {
    // The sum must be taken before LoginDate moves, since it is measured from there. With 100
    // seconds stored and 50 since login, 150 are kept. The clamp keeps the value within uint16_t.
    PlayingSecondsBefore = static_cast<uint16_t>(std::clamp(GetPlayingSeconds(now), 0.0, 65535.0));
    LoginDate = now;
}

int32_t PlayerDailyInstance::GetPlayingMinutes(DateTime now) const {
    // Begun minutes are dropped: 119 seconds give 1.
    return Truncate(GetPlayingSeconds(now) / 60);
}

}  // namespace vyr
