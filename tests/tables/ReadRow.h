// Rows out of texts, for what the small set of tables does not show:
//
//   ReadRow<BuffInfo>("<Buff ClassId='1' State='GoodBuff'/>")                 one row
//   PutRows<UnitInfo>("<Unit ClassId='1'/><Unit ClassId='2'/>");              a whole table in place of the loaded one
#pragma once
#include <deque>

#include "core/common/CommonBases.h"
#include "core/common/Log.h"
#include "core/common/XElement.h"
#include "data/tables/InfoManager.h"

namespace vyr {

template <class T>
std::unique_ptr<T> ReadRow(std::string text) {
    Log::SetQuiet(true);
    XDocument document = XDocument::Parse(std::move(text));
    auto row = std::make_unique<T>();
    row->Set(document.Root());
    return row;
}

template <class T>
void PutRows(const std::string& text) {
    XDocument document = XDocument::Parse("<Category>" + text + "</Category>");
    auto rows = std::make_shared<std::deque<T>>();
    auto table = std::make_shared<InfoDict<T>>("the table", rows);
    for (XElement e : document.Root().Elements()) {
        rows->emplace_back().Set(e);
        table->Add(rows->back().ClassId, &rows->back());
    }
    InfoManager::Replace<InfoDict<T>>(std::move(table));
}

}  // namespace vyr
