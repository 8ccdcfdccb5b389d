// What a table's static set-up finds out for the whole class: replaced, kept and dropped like the tables.
#pragma once
#include "data/load/InfoManager.h"

namespace vyr {

template <class T>
const T& IndexOf() {
    static const T none;
    const T* index = InfoManager::Find<T>();
    return index ? *index : none;
}

template <class T>
void ReplaceIndex(T index) {
    InfoManager::Replace(std::make_shared<const T>(std::move(index)));
}

}  // namespace vyr
