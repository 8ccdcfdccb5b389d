/*
 * Keeps small marks of an account in one file-wide object and mirrors them as JSON text in the
 * client's settings. LoadInterfaceMarks fills the object and has to run once the help table is
 * there, since the help pages are built from that table and only then overlaid with what was
 * stored. Later reads go to memory, not to the settings. Changes to helps, packages and the story
 * deck are written out at once, while the title item lists change in memory until
 * SaveNewTitleItemList is called.
 */
#include "client/rules/InterfaceMarks.h"

#include <algorithm>

#include "client/ClientHost.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "core/common/JsonFields.h"
#include "core/common/Log.h"
#include "data/load/InfoManager.h"
#include "data/tables/HelpInfo.h"

namespace vyr {

namespace {

using Ids = std::vector<int32_t>;

// As they are stored. They belong to the account, and are read again with the tables.
struct Marks {
    Ids AutoShowPackages, LastStoryDeck, NewOutlines, NewChatBoxes, NewPackages;
    Dict<HelpType, Dict<int32_t, bool>> FirstHelps{Present};  // the pages that show by themselves: seen?
};
Marks marks;

// A damaged setting counts as none.
template <class T>
T Load(PlayerPrefKey key) {
    T value(Present);
    std::string text = ClientHost::Get().LoadSetting(key);
    if (text.empty()) return value;
    try {
        JsonReader reader(text);
        engine::Visit(reader, value);
        return value;
    } catch (const Error& error) {
        Log::Error("the setting " + EnumName(key) + " is damaged: " + error.what());
        // The reader may have filled part of the value before it threw, so a fresh one goes back.
        return T(Present);
    }
}

// The counterpart of Load: the same Visit walks the value, with a writer in place of a reader.
template <class T>
void Save(PlayerPrefKey key, T value) {
    JsonWriter writer;
    engine::Visit(writer, value);
    ClientHost::Get().SaveSetting(key, writer.Take());
}
void SaveIds(PlayerPrefKey key, const Ids& ids) { Save(key, List<int32_t>(ids)); }
Ids LoadIds(PlayerPrefKey key) { return Load<List<int32_t>>(key).Items(); }

bool Has(const Ids& ids, int32_t id) { return std::ranges::find(ids, id) != ids.end(); }

void AddOnce(Ids& ids, int32_t id) {
    if (!Has(ids, id)) ids.push_back(id);
}

// Erases the first match and tells whether there was one. AddAutoShowPackagePopup appends without
// a check, so an id added twice there takes two calls to go.
bool RemoveOne(Ids& ids, int32_t id) {
    auto place = std::ranges::find(ids, id);
    if (place == ids.end()) return false;
    ids.erase(place);
    return true;
}

// By name and number in decimal, so that help topics can be added.
using StoredHelps = Dict<std::string, Dict<std::string, bool>>;

// Null for a page that doesn't show by itself. The pointer leads into marks, so NoteFirstHelp can
// write through it; don't keep it across a load.
bool* FindFirstHelp(HelpType type, int32_t id) {
    auto* pages = marks.FirstHelps.Find(type);
    return pages ? pages->Find(id) : nullptr;
}

// Pages that have come since the topic was read are no news to who knows it.
void LoadPages(Dict<int32_t, bool>& pages, const Dict<std::string, bool>& stored) {
    for (auto& [id, isSeen] : pages)
        isSeen = stored.Contains(std::to_string(id)) && stored.At(std::to_string(id));
    // Taken before the second pass changes flags. With pages 1, 2 and 3 and a stored 1: true, 2:
    // false, the topic counts as read; page 3, which was not stored, becomes seen, and page 2
    // stays unseen.
    bool isRead = std::ranges::any_of(pages, [](const auto& page) { return page.second; });
    for (auto& [id, isSeen] : pages) isSeen |= isRead && !stored.Contains(std::to_string(id));
}

void LoadFirstHelps() {
    // The table decides which pages exist and each starts unseen, so a stored page that no longer
    // shows by itself has no effect.
    for (const auto& [type, topic] : InfoManager::HelpInfo().DataList) {
        for (const auto& [id, page] : topic.DataList) {
            if (page.IsFirstShow) marks.FirstHelps.GetOrAdd(type).Set(id, false);
        }
    }
    for (const auto& [type, pages] : Load<StoredHelps>(PlayerPrefKey::FirstNewHelpCheck)) {
        // A stored name that is no topic now, or a topic without such pages, is passed over.
        std::optional<HelpType> known = TryParseEnum<HelpType>(type);
        if (auto* marked = known ? marks.FirstHelps.Find(*known) : nullptr) LoadPages(*marked, pages);
    }
}

void SaveFirstHelps() {
    // Built from memory alone, so stored entries that LoadFirstHelps passed over are gone after
    // the next save.
    StoredHelps stored(Present);
    for (const auto& [type, pages] : marks.FirstHelps) {
        auto& storedPages = stored.Add(EnumName(type), Dict<std::string, bool>(Present));
        for (const auto& [id, isSeen] : pages) storedPages.Add(std::to_string(id), isSeen);
    }
    Save(PlayerPrefKey::FirstNewHelpCheck, stored);
}

}  // namespace

void InterfaceMarks::LoadInterfaceMarks() {
    // The whole object is replaced. FirstHelps isn't named, so it starts over from its default and
    // keeps no flags of an earlier load.
    marks = {.AutoShowPackages = LoadIds(PlayerPrefKey::PackagePopupCheck),
             .LastStoryDeck = LoadIds(PlayerPrefKey::LastUseStoryDeck),
             .NewOutlines = LoadIds(PlayerPrefKey::PlayerTitleItemOutline),
             .NewChatBoxes = LoadIds(PlayerPrefKey::PlayerTitleItemChatBox),
             .NewPackages = LoadIds(PlayerPrefKey::PlayerPackagePopupOpenStore)};
    LoadFirstHelps();
}

// ---- helps ----

bool InterfaceMarks::IsShowFirstHelp(HelpType type, int32_t id) {
    constexpr int32_t firstHelpStage = 110103;  // before it there are enough new things
    const bool* isSeen = FindFirstHelp(type, id);
    if (!isSeen || *isSeen) return false;
    if (type == HelpType::Battle) return true;  // its cards can't wait
    // Without a player the stage rule doesn't apply and an unseen page may show.
    return !MyPlayer() || MyPlayer()->StageClearList.Contains(firstHelpStage);
}

void InterfaceMarks::ShowFirstHelpCheck(HelpType type, int32_t id, std::function<void()> close) {
    if (!close) close = [] {};
    if (!IsShowFirstHelp(type, id)) return close();
    // Noted before the popup opens, so a second request for the page meanwhile goes straight to
    // its close action.
    NoteFirstHelp(type, id);
    ClientHost::Get().ShowHelpPopup(type, id, std::move(close));
}

void InterfaceMarks::NoteFirstHelp(HelpType type, int32_t id) {
    bool* isSeen = FindFirstHelp(type, id);
    // Settings are written only when a flag really changes.
    if (!isSeen || *isSeen) return;
    *isSeen = true;
    SaveFirstHelps();
}

// ---- squad and offers ----

const std::vector<int32_t>& InterfaceMarks::LastUseStoryDeckUnitList() { return marks.LastStoryDeck; }

void InterfaceMarks::SaveLastUseStoryDeck(const std::vector<int32_t>& unitClassIds) {
    marks.LastStoryDeck = unitClassIds;
    SaveIds(PlayerPrefKey::LastUseStoryDeck, marks.LastStoryDeck);
}

void InterfaceMarks::AddAutoShowPackagePopup(int32_t classId) {
    marks.AutoShowPackages.push_back(classId);
    SaveIds(PlayerPrefKey::PackagePopupCheck, marks.AutoShowPackages);
}

bool InterfaceMarks::IsAutoShowPackagePopup(int32_t classId) {
    // Asking uses the mark up and saves that, so ask only where the popup will then be opened.
    if (!RemoveOne(marks.AutoShowPackages, classId)) return false;
    SaveIds(PlayerPrefKey::PackagePopupCheck, marks.AutoShowPackages);
    return true;
}

static void SaveNewPackages() { SaveIds(PlayerPrefKey::PlayerPackagePopupOpenStore, marks.NewPackages); }

void InterfaceMarks::AddNewPackagePopupOpenStore(int32_t classId) {
    AddOnce(marks.NewPackages, classId);
    SaveNewPackages();
}
void InterfaceMarks::RemovePackagePopupOpenStore(int32_t classId) {
    RemoveOne(marks.NewPackages, classId);
    SaveNewPackages();
}

bool InterfaceMarks::IsExistPackagePopupOpenStore(int32_t classId) {
    return classId < 1 ? !marks.NewPackages.empty() : Has(marks.NewPackages, classId);
}

// ---- title items ----

void InterfaceMarks::AddNewTitleItemOutline(int32_t itemClassId) { AddOnce(marks.NewOutlines, itemClassId); }
// Changes memory alone, as for outlines; a LoadInterfaceMarks before SaveNewTitleItemList would
// drop the change.
void InterfaceMarks::AddNewTitleItemChatBox(int32_t itemClassId) { AddOnce(marks.NewChatBoxes, itemClassId); }
void InterfaceMarks::RemoveNewTitleItemOutline(int32_t itemClassId) {
    RemoveOne(marks.NewOutlines, itemClassId);
}
void InterfaceMarks::RemoveNewTitleItemChatBox(int32_t itemClassId) {
    RemoveOne(marks.NewChatBoxes, itemClassId);
}
bool InterfaceMarks::IsNewTitleItemOutline(int32_t itemClassId) {
    return Has(marks.NewOutlines, itemClassId);
}
bool InterfaceMarks::IsNewTitleItemChatBox(int32_t itemClassId) {
    return Has(marks.NewChatBoxes, itemClassId);
}
bool InterfaceMarks::IsExistNewTitleItemOutline() { return !marks.NewOutlines.empty(); }
bool InterfaceMarks::IsExistNewTitleItemChatBox() { return !marks.NewChatBoxes.empty(); }

void InterfaceMarks::SaveNewTitleItemList() {
    SaveIds(PlayerPrefKey::PlayerTitleItemOutline, marks.NewOutlines);
    SaveIds(PlayerPrefKey::PlayerTitleItemChatBox, marks.NewChatBoxes);
}

}  // namespace vyr
