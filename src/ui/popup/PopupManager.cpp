/*
 * Finds the current screen's group and passes the calls on to it. Opening makes a group if there
 * is none; the queries and closing calls then answer none or do nothing. Popups opened by
 * PopupType go through a table that Provide fills, and end in the same Open as those opened by
 * class.
 */
#include "ui/popup/PopupManager.h"

#include "core/common/Collections.h"
#include "core/common/Log.h"
#include "engine/Engine.h"
#include "ui/popup/PopupGroup.h"
#include "ui/ports/ShowPorts.h"

namespace vyr {

struct PopupManager::Provided : Service {
    struct Entry {
        const ComponentType* Class;
        AnySetter Set;
    };
    Dict<PopupType, Entry> All{Present};
};

void PopupManager::Open(const ComponentType& type, Setter set, Object* parent, bool isAdded) {
    PopupGroup& group = PopupGroup::Current();
    // The port's place comes first; if that is null too, the group puts the popup under itself.
    if (!parent) parent = GachaShowPort::Get().PopupPlace();
    group.Open(group.GetOrMake(type), std::move(set), parent, isAdded);
}

PopupBase* PopupManager::GetPopup(const ComponentType& type) {
    PopupGroup* group = PopupGroup::Find();
    return group ? group->FindMade(type) : nullptr;
}

bool PopupManager::IsShowPopup() {
    PopupGroup* group = PopupGroup::Find();
    return group && group->Top();
}

bool PopupManager::IsShowPopup(PopupType type) {
    PopupGroup* group = PopupGroup::Find();
    return group && group->IsShow(type);
}

void PopupManager::CloseTop() {
    PopupGroup* group = PopupGroup::Find();
    if (PopupBase* top = group ? group->Top() : nullptr) top->Close();
}

void PopupManager::CloseAll() {
    if (PopupGroup* group = PopupGroup::Find()) group->CloseAll();
}

void PopupManager::ClearPopupCache() {
    if (PopupGroup* group = PopupGroup::Find()) group->DestroyAll();
}

// --- popups by their type

void PopupManager::Provide(const ComponentType& type, AnySetter set) {
    // A class whose name matches no PopupType is left out silently.
    if (std::optional<PopupType> name = PopupTypeOf(type))
        Engine::Get<Provided>().All.Set(*name, {&type, set});
}

void PopupManager::Show(PopupType type, std::any values, Object* parent) {
    ShowProvided(type, std::move(values), parent, false);
}
void PopupManager::ShowAddPopup(PopupType type, std::any values, Object* parent) {
    ShowProvided(type, std::move(values), parent, true);
}

void PopupManager::ShowProvided(PopupType type, std::any values, Object* parent, bool isAdded) {
    const Provided::Entry* provided = Engine::Get<Provided>().All.Find(type);
    if (!provided) return Log::Error("nobody provides the popup " + EnumName(type));
    // The setter owns the values, as it may run long after this call. They must hold exactly the
    // popup's T::Values, such as a BattleStart for StageAutoStart, or the cast throws; empty ones
    // become default Values.
    Setter setter = [set = provided->Set, values = std::move(values)](PopupBase& popup) {
        set(popup, values);
    };
    Open(*provided->Class, std::move(setter), parent, isAdded);
}

}  // namespace vyr
