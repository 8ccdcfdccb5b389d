// What the device remembers of an account beside the server: helps that were seen, offers and title items
// that are new, the squad used last.
#pragma once
#include <functional>
#include <vector>

#include "data/enums/HelpType.h"

namespace vyr {

class InterfaceMarks {
  public:
    static void LoadInterfaceMarks();  // when the tables are loaded

    // A help shows by itself once, from a certain stage on. Otherwise the action runs at once.
    static bool IsShowFirstHelp(HelpType type, int32_t id);
    static void ShowFirstHelpCheck(HelpType type, int32_t id, std::function<void()> close);
    static void NoteFirstHelp(HelpType type, int32_t id);  // what it tells is known

    static const std::vector<int32_t>& LastUseStoryDeckUnitList();  // unit classes by slot; 0: empty
    static void SaveLastUseStoryDeck(const std::vector<int32_t>& unitClassIds);

    // Offers that open by themselves, each once.
    static void AddAutoShowPackagePopup(int32_t classId);
    static bool IsAutoShowPackagePopup(int32_t classId);  // true once

    // Offers that are marked as new in the store.
    static void AddNewPackagePopupOpenStore(int32_t classId);
    static void RemovePackagePopupOpenStore(int32_t classId);
    static bool IsExistPackagePopupOpenStore(int32_t classId);  // below 1: any

    // New outlines and chat boxes.
    static void AddNewTitleItemOutline(int32_t itemClassId);
    static void AddNewTitleItemChatBox(int32_t itemClassId);
    static void RemoveNewTitleItemOutline(int32_t itemClassId);
    static void RemoveNewTitleItemChatBox(int32_t itemClassId);
    static bool IsNewTitleItemOutline(int32_t itemClassId);
    static bool IsNewTitleItemChatBox(int32_t itemClassId);
    static bool IsExistNewTitleItemOutline();
    static bool IsExistNewTitleItemChatBox();
    static void SaveNewTitleItemList();
};

}  // namespace vyr
