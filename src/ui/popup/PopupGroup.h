// The popups of one screen: those that were made, and the stack of those that show.
#pragma once
#include <functional>
#include <optional>
#include <vector>

#include "core/common/Collections.h"
#include "data/enums/PopupType.h"
#include "engine/Component.h"

namespace engine {
class Panel;
}

namespace vyr {
using namespace engine;

class PopupBase;
class TouchCover;

class PopupGroup : public Component {
  public:
    using Setter = std::function<void(PopupBase&)>;

    static PopupGroup* Find();     // that of the current screen, or none
    static PopupGroup& Current();  // made if there is none
    static PopupGroup* Topmost();  // whose popup lies over all others, or none

    PopupBase& GetOrMake(const ComponentType& type);
    PopupBase* FindMade(const ComponentType& type) const;
    PopupBase* Top();  // of those that show, or none
    bool IsShow(PopupType type) const;
    bool IsBusy();  // one shows, or is on its way: those before it close first
    void Open(PopupBase& popup, Setter set, Object* parent, bool isAdded);
    void Remove(PopupBase& popup);  // it has closed
    void CoverTouches(const PopupBase& popup, float seconds);
    void CloseAll();
    void DestroyAll();

    void OnLateStep() override;

  private:
    Routine CoOpen(Ref<PopupBase> popup, Setter set, Ref<Object> parent, bool isAdded);

    Beside<Panel> NAMED(_panel);
    Dict<const ComponentType*, Ref<PopupBase>> _made{Present};
    std::vector<Ref<PopupBase>> _shown;  // the last one lies on top
    std::vector<RoutineHandle> _openings;
    float _screenShape = 0;  // width to height
    Ref<TouchCover> _cover;  // over the popup that it was last needed for
};

// A popup's class is named after its type. Those of the overlay have none.
std::optional<PopupType> PopupTypeOf(const ComponentType& type);

}  // namespace vyr
