// Clans: their marks, helps and donations, and errors that mean that the player is no longer in one.
#pragma once
#include <string>

#include "data/enums/ResultCode.h"
#include "data/records/RecordNames.h"

namespace engine {
class Picture;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class ClanRules {
  public:
    static std::string GetClanWebErrorText(int32_t error);  // empty when there is no text for it
    static std::string GetClanErrorText(ResultCode code);
    static bool IsForceClanWebError(int32_t error);
    static bool IsForceClanErrorReset(ResultCode code);
    // For such an error: tells it, loads the clan screen anew, and answers true.
    static bool IsForceClanWebErrorProcessing(int32_t error);
    static bool IsForceClanErrorProcessing(ResultCode code);
    static void ReloadClanScene();
    static bool CheckClanMember();  // otherwise the same: the player has left the clan, or was removed

    static int32_t GetClanMarkId(uint8_t colorIndex, int32_t markClassId) {
        return markClassId + colorIndex * 10000;
    }
    static constexpr uint8_t ClanMarkColorCount = 7;
    static std::pair<uint8_t, int32_t> SplitClanMark(int32_t clanMark);  // its colour, and the mark on it
    static void SetClanMark(Sprite& background, Picture& mark, int32_t clanMark);

    static bool IsAlreadyHelpMember(const ClanMemberHelpInstance& help);
    static bool IsAlreadyHelpClan(const ClanHelpInstance& help);
    static bool HasJoinedToday();  // members take part in most things from the next day on
    static int32_t GetDonationUseCount(int32_t donationClassId);
    static int32_t GetMaxClanMemberCount(const ClanInstance& clan);
};

}  // namespace vyr
