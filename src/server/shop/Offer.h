// A package that is offered to one player alone: it opens once, when he has come so far.
#pragma once
#include <vector>

#include "core/common/DateTime.h"
#include "data/enums/GameEnums.h"

namespace vyr {

struct PlayerAccount;

struct Offer {
    int32_t PackageClassId;
    PopupTriggerType Trigger;
    int32_t Value;  // a level, a stage, what is left of something, a kind of unit or a package
    int32_t Hours;  // for which it is open

    static std::vector<Offer> ReadAll();
    bool IsReached(const PlayerAccount& account, DateTime now) const;
};

}  // namespace vyr
