// The client's tables as tools change them. Rows are read-only: a tool edits copies, and what it saves is what the
// game reads from then on.
//
//   std::map<int32_t, UnitBackInfo> changed;
//   SaveClientTable("UnitBackInfos", InfoManager::UnitBackInfos(), changed);
#pragma once
#include <map>
#include <string_view>

#include "core/common/XElement.h"
#include "data/load/InfoDict.h"

namespace vyr {

void UseOwnTables();  // those that come with the program, whatever a patch has brought

// An error leaves the old file whole.
void WriteClientTable(std::string_view table, const XDocument& document);

// All rows by their class ids, the changed ones in place of the old.
template <class Info>
void SaveClientTable(std::string_view table, const InfoDict<Info>& rows, const std::map<int32_t, Info>& changed) {
    std::map<int32_t, const Info*> all(rows.begin(), rows.end());
    for (const auto& [id, row] : changed) all[id] = &row;
    XDocument document;
    XElement root = document.AddRoot("Category");
    for (const auto& [id, row] : all) row->ToXElement(root);
    WriteClientTable(table, document);
}

}  // namespace vyr
