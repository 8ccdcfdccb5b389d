#include "core/common/XReads.h"

#include "core/common/Numbers.h"

namespace vyr {

namespace {

std::string NameOf(XElement element) {
    std::string name(element.Name());
    for (const std::string& attribute : element.AttributeNames()) {
        bool isKey = attribute == "ClassId" || attribute == "Id" || attribute == "Key";
        if (isKey) return name + " " + element.Attribute(attribute.c_str());
    }
    return name;
}

XElement RowOf(XElement element) {  // below the root, with this element in it
    XElement above = element.Parent();
    return above && above.Parent() ? RowOf(above) : element;
}

}  // namespace

XReads::XReads() { current = this; }
XReads::~XReads() { current = nullptr; }

void XReads::Add(XElement element, char kind, const char* name) {
    std::string asked = std::string(element.Name()) + kind + name;
    std::lock_guard lock(_mutex);
    _asked.insert(std::move(asked));
}

void XReads::CheckMember(XElement element, const char* name, std::string_view text,
                         const engine::EnumTable& table) {
    while (!text.empty()) {
        size_t end = text.find_first_of(",|");
        std::string_view part = engine::Trim(text.substr(0, end));
        text = end == std::string_view::npos ? std::string_view() : text.substr(end + 1);
        if (part.empty()) continue;
        std::optional<int64_t> value = table.Parse(part);
        if (value && table.FindValue(*value)) continue;
        AddBadValue(element, name, part, "member of " + std::string(table.Type()));
    }
}

void XReads::AddBadValue(XElement element, const char* name, std::string_view text, std::string_view wanted) {
    XElement row = RowOf(element);
    std::string what = row == element ? name : std::string(element.Name()) + "@" + name;
    std::string fault = NameOf(row) + ": " + what + " " + std::string(text) + " is no " + std::string(wanted);
    std::lock_guard lock(_mutex);
    _badValues.insert(std::move(fault));
}

void XReads::FindUnread(XElement element, const std::string& row, std::set<std::string>& told,
                        std::vector<std::string>& faults) const {
    const std::string name(element.Name());
    auto check = [&](const std::string& asked, const std::string& what) {
        if (_asked.contains(asked)) return true;
        if (told.insert(asked).second) faults.push_back(row + ": nobody reads " + what);
        return false;
    };
    for (const std::string& attribute : element.AttributeNames())
        check(name + "@" + attribute, (row.starts_with(name) ? "" : name + "@") + attribute);
    for (XElement child : element.Elements()) {
        const std::string childName(child.Name());
        bool isRead = _asked.contains(name + "/") || check(name + "/" + childName, childName);
        if (isRead) FindUnread(child, element.Parent() ? row : NameOf(child), told, faults);
    }
}

std::vector<std::string> XReads::FindUnread(XElement root) const {
    std::vector<std::string> faults;
    std::set<std::string> told;
    XReads* watching = current.exchange(nullptr);  // its own reading is none
    if (root) FindUnread(root, std::string(root.Name()), told, faults);
    current = watching;
    return faults;
}

}  // namespace vyr
