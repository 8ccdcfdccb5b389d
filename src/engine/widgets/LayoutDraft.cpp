/*
 * Shows a layout file as a scene of its own and gives its elements simple components by name.
 * DefineScene leaves the layout's name in the DraftedLayout service, and DraftScene fetches it
 * from there when it is ready to make the instance.
 */
#include "engine/widgets/LayoutDraft.h"

#include "core/common/Errors.h"
#include "engine/Engine.h"
#include "engine/Layout.h"
#include "engine/Scene.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/world/Camera.h"

COMPONENT(engine::LayoutDraft)

namespace engine {

namespace {

struct DraftedLayout : Service {
    std::string Name;
};

struct DraftScene : Component {
    Child<Camera> NAMED(camera);
    Child<Sprite> NAMED(hall);

    void OnReady() override {
        MakeInstance(GetTemplate<LayoutDraft>(Engine::Get<DraftedLayout>().Name), GetObject());
    }
};

bool Has(std::string_view name, std::string_view word) { return name.find(word) != std::string_view::npos; }

}  // namespace

void LayoutDraft::DefineScene(std::string layout) {
    // Checked before anything is stored, so a wrong name fails here and not when the scene opens.
    if (!Engine::Get<Layouts>().OfClass(layout)) throw ArgumentError("there is no layout " + layout);
    Engine::Get<DraftedLayout>().Name = std::move(layout);
    Scenes::Define<DraftScene>("draft");
}

// The first match wins and case counts: "iconLabel" becomes a text, "closeButton" gets a touch box
// alone.
void LayoutDraft::Furnish(Object& object) {
    const std::string& name = object.Name();
    if (Has(name, "Label") || name == "title") {
        object.AddComponent<Label>()->SetText("Text");
    } else if (Has(name, "Button") || Has(name, "Btn")) {
        object.AddComponent<TouchBox>();
    } else if (Has(name, "Sprite") || Has(name, "Icon") || Has(name, "icon")) {
        object.AddComponent<Sprite>()->SetName("kit/tile star/F4CE");
    }
}

}  // namespace engine

COMPONENT(engine::DraftScene)
