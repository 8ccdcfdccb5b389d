/*
 * Reads the elements of one name into rows without knowing their class: makeBlock makes a block of
 * new rows, and each row fills itself through Set. The rows come back together with the owner of
 * their blocks.
 */
#include "data/load/LoadRows.h"

#include <mutex>

#include "core/common/Parallel.h"

namespace vyr {

void ThrowBadRow(const std::string& element, int32_t classId, const std::string& what) {
    throw DataError(element + " " + std::to_string(classId) + ": " + what);
}

// Large tables are read by several threads. The error of the first bad row is told, whichever was met first.
ReadRows ReadRowsOf(const XElement& category, const std::string& element,
                    RowBlock (*makeBlock)(size_t count)) {
    std::vector<XElement> elements;
    if (category) {
        for (XElement e : category.Elements(element.c_str())) elements.push_back(e);
    }
    constexpr size_t blockSize = 512;
    // 1000 elements need 1000 / 512 + 1 = 2 blocks. Threads write to both lists without a lock,
    // since each part has its own block and rows.
    ReadRows read{std::make_shared<std::vector<RowBlock>>(elements.size() / blockSize + 1),
                  std::vector<CommonInfo*>(elements.size())};
    std::mutex mutex;
    std::map<size_t, std::string> errors;
    InParts(elements.size(), blockSize, [&](size_t first, size_t last) {
        RowBlock& block = (*read.Owner)[first / blockSize] = makeBlock(last - first);
        for (size_t i = first; i < last; i++) {
            read.Rows[i] = block.At(i - first);
            try {
                read.Rows[i]->Set(elements[i]);
            } catch (const Error& error) {
                std::lock_guard lock(mutex);
                errors.emplace(i, error.what());
            }
        }
    });

    if (!errors.empty()) {
        // The map is sorted by index, so its first entry is the bad row nearest the top of the
        // document.
        auto [i, what] = *errors.begin();
        ThrowBadRow(element, read.Rows[i]->ClassId, what);
    }
    return read;
}

}  // namespace vyr
