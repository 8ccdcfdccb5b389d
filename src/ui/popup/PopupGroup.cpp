/*
 * Makes each popup class once per group, keeps it in _made, and stacks what shows in _shown. Open
 * starts the routine CoOpen, which waits for the popup's checks, closes what is open unless the
 * popup is added, and then places, fills, stacks and shows it. A service holds the groups and
 * turns each on or off with its scene. References turn empty when their objects are destroyed, so
 * the lists are purged or tested before use.
 */
#include "ui/popup/PopupGroup.h"

#include <algorithm>

#include "data/enums/CameraLayer.h"
#include "data/enums/LanguageKey.h"
#include "engine/Engine.h"
#include "engine/Scene.h"
#include "engine/draw/Screen.h"
#include "engine/widgets/Panel.h"
#include "ui/Finished.h"
#include "ui/front/FrontUiManager.h"
#include "ui/front/TouchCover.h"
#include "ui/popup/PopupBase.h"
#include "ui/popup/PopupBlind.h"

COMPONENT(vyr::PopupGroup)

namespace vyr {

namespace {

constexpr int PopupDepth = 100;  // of all panels in a screen that have a depth of their own

// Those of covered screens are off.
class PopupGroups : public Service {
  public:
    std::vector<Ref<PopupGroup>> All;

    void OnTouches() override {
        std::erase(All, nullptr);
        for (PopupGroup* group : All) group->SetActive(group->GetObject()->GetScene() == Scenes::Active());
    }
};

}  // namespace

std::optional<PopupType> PopupTypeOf(const ComponentType& type) {
    // Cuts five characters without comparing them: PopupDayGift is looked up as DayGift. A shorter
    // name would throw.
    return TryParseEnum<PopupType>(type.Name.substr(std::string_view("Popup").size()));
}

PopupGroup* PopupGroup::Find() {
    for (PopupGroup* group : Engine::Get<PopupGroups>().All) {
        if (group && group->GetObject()->GetScene() == Scenes::Active()) return group;
    }
    return nullptr;
}

PopupGroup& PopupGroup::Current() {
    if (PopupGroup* found = Find()) {
        found->On();
        return *found;
    }
    Object* object = Object::Create("popups");
    object->SetLayer(static_cast<int>(CameraLayer::UI));
    PopupGroup* group = object->AddComponent<PopupGroup>();
    group->_panel->SetDepth(PopupDepth);
    Engine::Get<PopupGroups>().All.push_back(group);
    return *group;
}

PopupGroup* PopupGroup::Topmost() {
    const FrontUiManager& front = *FrontUiManager::GetInstance();
    // Tried from the top down: messages, then the overlay's popups, then those of the current
    // screen.
    for (PopupGroup* group : {front.messages.Get(), front.popups.Get(), Find()}) {
        if (group && group->Top()) return group;
    }
    return nullptr;
}

PopupBase* PopupGroup::FindMade(const ComponentType& type) const {
    const Ref<PopupBase>* found = _made.Find(&type);
    return found ? found->Get() : nullptr;
}

PopupBase& PopupGroup::GetOrMake(const ComponentType& type) {
    if (PopupBase* made = FindMade(type)) return *made;
    auto make = [this](const std::string& name) {
        Object* object = Object::Create(name, GetObject());
        object->SetLayer(GetObject()->Layer());
        return object;
    };
    std::string name(type.Name);
    PopupBlind* blind = make(name + "Blind")->AddComponent<PopupBlind>();
    auto& popup = static_cast<PopupBase&>(make(name)->AddComponent(type));
    _made.Set(&type, &popup);
    popup.Init(*this, *blind);
    return popup;
}

PopupBase* PopupGroup::Top() {
    std::erase(_shown, nullptr);
    return _shown.empty() ? nullptr : _shown.back().Get();
}

void PopupGroup::CoverTouches(const PopupBase& popup, float seconds) {
    // One cover serves the whole group; it moves to the parent and layer of the popup that needs
    // it.
    if (!_cover) _cover = Object::Create("touchCover", GetObject())->AddComponent<TouchCover>();
    _cover->GetObject()->SetParent(popup.GetObject()->Parent());
    _cover->GetObject()->SetLayer(popup.GetObject()->Layer());
    _cover->OnFor(seconds);
}

void PopupGroup::OnLateStep() {
    float shape = float(Screen::Width()) / float(Screen::Height());
    // Stores the new shape and compares the old one. It starts at 0, so the first step refits;
    // going from 1920x1080 to 1280x720 keeps the ratio and refits nothing.
    if (std::exchange(_screenShape, shape) == shape) return;
    for (Ref<PopupBase>& popup : _shown) {
        if (popup) popup->FitAgain();
    }
}

void PopupGroup::CloseAll() {
    // Walks a copy, because closing can take popups out of _shown through Remove.
    for (Ref<PopupBase>& popup : std::vector(_shown)) {
        if (popup) popup->Close();
    }
}

bool PopupGroup::IsShow(PopupType type) const {
    return std::any_of(_shown.begin(), _shown.end(), [&](const Ref<PopupBase>& popup) {
        return popup && PopupTypeOf(popup->GetType()) == type;
    });
}

bool PopupGroup::IsBusy() { return Top() || std::ranges::any_of(_openings, &RoutineHandle::IsRunning); }

void PopupGroup::Remove(PopupBase& popup) {
    std::erase_if(_shown, [&](const Ref<PopupBase>& shown) { return shown.Get() == &popup; });
}

void PopupGroup::DestroyAll() {
    // Openings stop first, or one that still waits could go on with a popup destroyed below.
    StopRoutines();
    for (const auto& [type, popup] :
         std::exchange(_made, Dict<const ComponentType*, Ref<PopupBase>>(Present))) {
        // _made is already empty here, so a lookup during the destruction finds no dying popup.
        if (!popup) continue;
        if (PopupBlind* blind = popup->Blind()) blind->GetObject()->Destroy();
        popup->GetObject()->Destroy();
    }
    _shown.clear();
}

void PopupGroup::Open(PopupBase& popup, Setter set, Object* parent, bool isAdded) {
    // Drops the handles of ended openings, so the list doesn't grow with each popup.
    std::erase_if(_openings, [](RoutineHandle opening) { return !opening.IsRunning(); });
    _openings.push_back(StartRoutine(CoOpen(&popup, std::move(set), parent ? parent : GetObject(), isAdded)));
}

Routine PopupGroup::CoOpen(Ref<PopupBase> popup, Setter set, Ref<Object> parent, bool isAdded) {
    // Shared, because the answer may come later and the callback needs the flag as well.
    auto isReady = std::make_shared<bool>(false);
    co_await Finished([&](std::function<void()> end) {
        popup->CheckSteps([isReady, end = std::move(end)](bool result) {
            *isReady = result;
            end();
        });
    });
    if (!*isReady) {
        FrontUiManager::ShowToast(LanguageKey::CheckNetwork);
        co_return;
    }
    // If it shows already, it leaves the stack first, so the loop below doesn't close it.
    if (popup) Remove(*popup);
    // Closes from the top: with A below B, B goes first, then A. Top is asked anew each round, so
    // a popup stacked during the wait closes too.
    while (PopupBase* top = isAdded ? nullptr : Top()) {
        top->Close();
        co_await Until([closing = Ref<PopupBase>(top)] { return !closing || !closing->IsShow(); });
    }
    if (!popup || !parent) co_return;  // one of their screens has gone meanwhile
    // Another opening may have stacked it during the wait; it must stand in _shown only once.
    Remove(*popup);
    popup->PutUnder(parent);
    set(*popup);
    _shown.push_back(popup);
    popup->Show();
}

}  // namespace vyr
