// What readers ask of documents, for the check of the tables: a misspelt name is one that nobody asks for.
//
//   XReads reads;                                      // watches all documents until its end
//   StoreInfo info(category);
//   for (const std::string& what : reads.FindUnread(category)) …   // "Store 7: nobody reads LimitCont"
#pragma once
#include <atomic>
#include <mutex>
#include <set>
#include <string>
#include <vector>

#include "core/common/Enum.h"
#include "core/common/XElement.h"

namespace vyr {

class XReads {
  public:
    XReads();
    ~XReads();
    XReads(const XReads&) = delete;
    XReads& operator=(const XReads&) = delete;

    // Attributes and elements that no reader asked for, each once with the first row that has it. All must
    // have been read.
    std::vector<std::string> FindUnread(XElement root) const;
    // Values that readers could make nothing of, and took the default instead: "Unit 7: Type Nromal is no
    // member of UnitType".
    const std::set<std::string>& BadValues() const { return _badValues; }

    // ---- called by the readers; without somebody who watches they do nothing ----
    static void Attribute(XElement element, const char* name) {
        if (XReads* reads = current.load(std::memory_order_relaxed)) [[unlikely]]
            reads->Add(element, '@', name);
    }
    static void Child(XElement element, const char* name) {  // any child without a name
        if (XReads* reads = current.load(std::memory_order_relaxed)) [[unlikely]]
            reads->Add(element, '/', name ? name : "");
    }
    static void Member(XElement element, const char* name, std::string_view text,
                       const engine::EnumTable& table) {
        if (XReads* reads = current.load(std::memory_order_relaxed)) [[unlikely]]
            reads->CheckMember(element, name, text, table);
    }

    static void BadValue(XElement element, const char* name, std::string_view text, std::string_view wanted) {
        if (XReads* reads = current.load(std::memory_order_relaxed)) [[unlikely]]
            reads->AddBadValue(element, name, text, wanted);
    }

  private:
    void AddBadValue(XElement element, const char* name, std::string_view text, std::string_view wanted);
    void Add(XElement element, char kind, const char* name);
    void CheckMember(XElement element, const char* name, std::string_view text,
                     const engine::EnumTable& table);
    void FindUnread(XElement element, const std::string& row, std::set<std::string>& told,
                    std::vector<std::string>& faults) const;

    static inline std::atomic<XReads*> current = nullptr;

    std::mutex _mutex;                          // several threads read the rows of a large table
    std::set<std::string, std::less<>> _asked;  // "Store@LimitCount", "Store/Reward"
    std::set<std::string> _badValues;
};

}  // namespace vyr
