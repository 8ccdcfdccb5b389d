// Opens popups. How a popup is written stands in PopupBase.h.
//
//     PopupManager::Show<PopupNickNameChange>({.isFree = true, .changed = Bound(this, &Page::RefreshName)});
//     PopupManager::ShowAddPopup<PopupBuyConfirm>({.store = store});  // on top of those that are open
//
// Each screen has popups of its own, which hide and go with it. They are opened one after the other: Show
// closes what is open and waits for it. With nothing to wait for, the popup shows before the call returns.
#pragma once
#include <any>
#include <functional>

#include "data/enums/PopupType.h"
#include "ui/popup/PopupBase.h"

namespace vyr {
using namespace engine;

class PopupGroup;

class PopupManager {
  public:
    // Without a parent it stands over the current screen.
    template <class T>
    static void Show(typename T::Values values = {}, Object* parent = nullptr) {
        Open(TypeOf<T>(), SetterOf<T>(std::move(values)), parent, false);
    }
    template <class T>
    static void ShowAddPopup(typename T::Values values = {}, Object* parent = nullptr) {
        Open(TypeOf<T>(), SetterOf<T>(std::move(values)), parent, true);
    }

    // The popup of the current screen, also a closed one; none if it has not been opened there.
    template <class T>
    static T* GetPopup() {
        return static_cast<T*>(GetPopup(TypeOf<T>()));
    }
    static bool IsShowPopup();
    static bool IsShowPopup(PopupType type);
    static void CloseTop();         // what the back key does
    static void CloseAll();         // of the current screen
    static void ClearPopupCache();  // destroys all of the current screen, shown or not

    // For openers that stand below the popup's folder and can't include it: the screens provide the class at
    // the program's start, and the values are its T::Values. One that nobody provides says so on the screen.
    static void Show(PopupType type, std::any values = {}, Object* parent = nullptr);
    static void ShowAddPopup(PopupType type, std::any values = {}, Object* parent = nullptr);
    template <class T>
    static void Provide() {
        Provide(TypeOf<T>(), [](PopupBase& popup, const std::any& values) {
            using Values = typename T::Values;
            static_cast<T&>(popup).SetDetail(values.has_value() ? std::any_cast<const Values&>(values)
                                                                : Values());
        });
    }

  private:
    using Setter = std::function<void(PopupBase&)>;
    using AnySetter = void (*)(PopupBase&, const std::any&);
    struct Provided;

    template <class T>
    static Setter SetterOf(typename T::Values values) {
        return [values = std::move(values)](PopupBase& popup) { static_cast<T&>(popup).SetDetail(values); };
    }
    static void Open(const ComponentType& type, Setter set, Object* parent, bool isAdded);
    static PopupBase* GetPopup(const ComponentType& type);
    static void Provide(const ComponentType& type, AnySetter set);
    static void ShowProvided(PopupType type, std::any values, Object* parent, bool isAdded);
};

}  // namespace vyr
