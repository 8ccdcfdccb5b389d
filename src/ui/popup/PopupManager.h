// Opens popups. How a popup is written stands in PopupBase.h.
//
//     PopupManager::Show<PopupNickNameChange>({.isFree = true, .changed = Bound(this, &Page::RefreshName)});
//     PopupManager::ShowAddPopup<PopupBuyConfirm>({.store = store});  // on top of those that are open
//
// Each screen has popups of its own, which go with it. They are opened one after the other: Show closes what
// is open and waits for it. With nothing to wait for, the popup shows before the call returns.
#pragma once
#include <any>
#include <functional>
#include <vector>

#include "core/common/Collections.h"
#include "data/enums/PopupType.h"
#include "engine/Component.h"
#include "ui/popup/PopupBase.h"

namespace vyr {
using namespace engine;

class PopupManager : public Component {
  public:
    // Without a parent it stands over the current screen.
    template <class T>
    static void Show(typename T::Values values = {}, Object* parent = nullptr) {
        GetInstance().Open(TypeOf<T>(), SetterOf<T>(std::move(values)), parent, false);
    }
    template <class T>
    static void ShowAddPopup(typename T::Values values = {}, Object* parent = nullptr) {
        GetInstance().Open(TypeOf<T>(), SetterOf<T>(std::move(values)), parent, true);
    }

    // The popup of the current screen, also a closed one; none if it has not been opened there.
    template <class T>
    static T* GetPopup() {
        return static_cast<T*>(GetPopup(TypeOf<T>()));
    }
    static bool IsShowPopup();
    static bool IsShowPopup(PopupType type);
    static void CloseTop();                  // what the back key does
    static void ClearPopupCache();           // destroys all of the current screen
    static void DropGroup(int screenDepth);  // and those of a screen that goes
    static void DropAllGroups();

    // For openers that stand below the popup's folder and can't include it: screens provide the class at the
    // program's start, and the values are its T::Values. One that nobody provides says so on the screen.
    static void Show(PopupType type, std::any values = {}, Object* parent = nullptr);
    static void ShowAddPopup(PopupType type, std::any values = {}, Object* parent = nullptr);
    template <class T>
    static void Provide() {
        GetInstance().Provide(TypeOf<T>(), [](PopupBase& popup, const std::any& values) {
            static_cast<T&>(popup).SetDetail(
                values.has_value() ? std::any_cast<const typename T::Values&>(values) : typename T::Values());
        });
    }

  private:
    using Setter = std::function<void(PopupBase&)>;
    using AnySetter = void (*)(PopupBase&, const std::any&);
    struct Group {
        Dict<PopupType, Ref<PopupBase>> Made;
        std::vector<Ref<PopupBase>> Shown;  // the last one lies on top
    };
    struct Provided {
        const ComponentType* Class;
        AnySetter Set;
    };

    template <class T>
    static Setter SetterOf(typename T::Values values) {
        return [values = std::move(values)](PopupBase& popup) { static_cast<T&>(popup).SetDetail(values); };
    }
    static PopupManager& GetInstance();  // made at its first use; it survives changes of scenes
    static PopupBase* GetPopup(const ComponentType& type);
    void Provide(const ComponentType& type, AnySetter set);
    void ShowProvided(PopupType type, std::any values, Object* parent, bool isAdded);
    void Open(const ComponentType& type, Setter set, Object* parent, bool isAdded);
    Routine CoOpen(Ref<PopupBase> popup, Setter set, Ref<Object> parent, int screenDepth, bool isAdded);
    PopupBase& GetOrMake(const ComponentType& type, Object* parent);
    Group& CurrentGroup();

    static Ref<PopupManager> _instance;
    Dict<int32_t, Group> _groups;  // by the depth of their screen
    Dict<PopupType, Provided> _provided;
};

}  // namespace vyr
