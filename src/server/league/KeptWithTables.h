// What the server has worked out from the tables and works out only once, also when it begins anew: it lives
// as long as they do.
//
//     auto& played = KeptWithTables<std::map<Day, Games>>();
#pragma once
#include <memory>

#include "data/load/InfoManager.h"

namespace vyr {

template <class T>
T& KeptWithTables() {
    struct Kept {
        std::weak_ptr<const void> Tables;
        mutable T Value;
    };
    std::shared_ptr<const void> tables = InfoManager::Hold();
    const Kept* kept = InfoManager::Find<Kept>();
    if (!kept || kept->Tables.lock() != tables)
        InfoManager::Replace(std::make_shared<const Kept>(Kept{tables, {}}));
    return InfoManager::Find<Kept>()->Value;
}

}  // namespace vyr
