// The values by which lists can be filtered, with their names.
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "client/rules/UnitOrder.h"

namespace vyr {

struct FilterValues {
    struct Entry {
        int32_t Value = 0;
        std::string Name, Picture;
    };
    static std::vector<Entry> Of(CharacterFilterType type);  // without the one that stands for all
    static std::string TitleOf(CharacterFilterType type);
    static std::string NameOf(CharacterFilterType type, int32_t value);
    static std::shared_ptr<UnitOrder::Filters> ForUnits();  // those of all lists of players, none chosen
};

}  // namespace vyr
