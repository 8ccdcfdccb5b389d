// A row of a table out of a text: ReadRow<BuffInfo>("<Buff ClassId='1' State='GoodBuff'/>").
#pragma once
#include "core/common/CommonBases.h"
#include "core/common/Log.h"
#include "core/common/XElement.h"

namespace vyr {

template <class T>
std::unique_ptr<T> ReadRow(std::string text) {
    Log::SetQuiet(true);
    XDocument document = XDocument::Parse(std::move(text));
    auto row = std::make_unique<T>();
    row->Set(document.Root());
    return row;
}

}  // namespace vyr
