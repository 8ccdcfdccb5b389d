// The rows of a data table out of its document.
#pragma once
#include <memory>
#include <string>

#include "core/common/CommonBases.h"
#include "core/common/XElement.h"
#include "data/tables/InfoDict.h"

namespace vyr {

// One row for each element of that name. Without a document there are none.
template <class T>
std::shared_ptr<const InfoDict<T>> LoadRows(std::string_view table, const std::string& element, const XElement& category) {
    const char* name = element.c_str();
    size_t count = 0;
    for (XElement e = category ? category.FirstElement(name) : XElement(); e; e = e.NextElement(name)) count++;

    std::shared_ptr<T[]> rows(new T[count]);
    auto dict = std::make_shared<InfoDict<T>>(table, rows);
    dict->reserve(count);
    XElement e = count ? category.FirstElement(name) : XElement();
    for (size_t i = 0; i < count; i++, e = e.NextElement(name)) {
        try {
            rows[i].Set(e);
            dict->Add(rows[i].ClassId, &rows[i]);
        } catch (const Error& error) {
            throw DataError(element + " " + std::to_string(rows[i].ClassId) + ": " + error.what());
        }
    }
    return dict;
}

}  // namespace vyr
