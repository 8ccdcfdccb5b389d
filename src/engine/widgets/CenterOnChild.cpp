#include "engine/widgets/CenterOnChild.h"

#include <glm/geometric.hpp>

#include "engine/widgets/Panel.h"
#include "engine/widgets/ScrollView.h"

COMPONENT(engine::CenterOnChild)

namespace engine {

void CenterOnChild::OnWake() {
    _view = GetObject()->GetComponentInParents<ScrollView>();
    if (!_view) return;
    _view->DragFinished.Add([self = Ref<CenterOnChild>(this)] {
        if (self && self->IsRunning()) self->Recenter();
    });
}

// From the middle of the window to a child, in the units of the panel.
static glm::vec3 WayTo(const Object& child, const Panel& panel) {
    Rect window = panel.Area();
    glm::vec3 place = panel.GetObject()->ToLocal(child.Position());
    return {place.x - window.x - window.width / 2, place.y - window.y - window.height / 2, 0};
}

void CenterOnChild::CenterOn(Object* child) {
    if (!_view || !child) return;
    _current = child;
    const Object& object = *_view->GetObject();
    glm::vec3 way = WayTo(*child, *_view->GetPanel()) * object.LocalScale();
    if (_view->Direction == ScrollDirection::Vertical) way.x = 0;
    if (_view->Direction == ScrollDirection::Horizontal) way.y = 0;
    _view->SpringTo(object.LocalPosition() - way, [self = Ref<CenterOnChild>(this)] {
        if (self) self->Finished.Run();
    });
    Centered.Run(child);
}

void CenterOnChild::Recenter() {
    if (!_view) return;
    // Where the content would come to rest decides, so that a short quick drag turns the page.
    glm::vec3 rest(_view->RestingWay() / glm::vec2(_view->GetObject()->LocalScale()), 0);
    Object* nearest = nullptr;
    float least = 0;
    for (Object* child : GetObject()->Children()) {
        if (!child->IsActive()) continue;
        float distance = glm::length(WayTo(*child, *_view->GetPanel()) + rest);
        if (!nearest || distance < least) nearest = child, least = distance;
    }
    CenterOn(nearest);
}

}  // namespace engine
