// The scenes for developers, over the league's own tables.
#pragma once
#include "LeagueTables.h"
#include "core/common/Errors.h"
#include "engine/Scene.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextInput.h"

namespace vyr {

// Puts one scene of a developer's tool over the tables and reads or fills its widgets by path.
// Open comes first, because the other helpers search the objects of the running scenes. A path
// that leads nowhere throws with its name, so a test fails there and not on a null object.
class ToolGame : public LeagueTables {
  protected:
    using LeagueTables::LeagueTables;

    template <class T>
    T& Open() {
        Scenes::Define<T>("tool");
        Scenes::Load("tool");
        // The scene is asked for its first object only after these frames, when the load has taken
        // effect.
        engine.Frames(2);
        return *Scenes::Active()->Objects().front()->template GetComponent<T>();
    }
    static Object& Part(std::string_view path) {
        Object* object = Scenes::FindObject(path);
        if (!object) throw ArgumentError("no " + std::string(path));
        return *object;
    }
    static std::string TextOf(std::string_view path) { return Part(path).GetComponent<Label>()->GetText(); }
    static void Type(std::string_view path, std::string_view text) {
        Part(path).GetComponent<TextInput>()->SetValue(text);
    }
};

}  // namespace vyr
