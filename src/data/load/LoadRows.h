// The rows of a data table out of its document.
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "core/common/CommonBases.h"
#include "core/common/XElement.h"
#include "data/load/InfoDict.h"

namespace vyr {

// Several new rows in one piece.
struct RowBlock {
    std::shared_ptr<void> Owner;
    CommonInfo* First;
    size_t RowSize;
    CommonInfo* At(size_t i) const {
        return reinterpret_cast<CommonInfo*>(reinterpret_cast<char*>(First) + i * RowSize);
    }
};
template <class T>
RowBlock MakeRowBlock(size_t count) {
    std::shared_ptr<T[]> rows(new T[count]);
    return {rows, rows.get(), sizeof(T)};
}

struct ReadRows {
    std::shared_ptr<std::vector<RowBlock>> Owner;
    std::vector<CommonInfo*> Rows;  // in the order of the document
};
ReadRows ReadRowsOf(const XElement& category, const std::string& element,
                    RowBlock (*makeBlock)(size_t count));
[[noreturn]] void ThrowBadRow(const std::string& element, int32_t classId, const std::string& what);

// One row for each element of that name. Without a document there are none.
template <class T>
std::shared_ptr<const InfoDict<T>> LoadRows(std::string_view table, const std::string& element,
                                            const XElement& category) {
    ReadRows read = ReadRowsOf(category, element, &MakeRowBlock<T>);
    auto dict = std::make_shared<InfoDict<T>>(table, read.Owner);
    dict->reserve(read.Rows.size());
    for (CommonInfo* row : read.Rows) {
        bool isNew = dict->TryAdd(row->ClassId, static_cast<T*>(row));
        if (!isNew) ThrowBadRow(element, row->ClassId, "there are two of them");
    }
    return dict;
}

}  // namespace vyr
