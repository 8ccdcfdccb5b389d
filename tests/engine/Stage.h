// An engine with a screen of 1280 x 720 and a camera for interfaces: a unit is a pixel, the origin its
// middle.
#pragma once
#include <gtest/gtest.h>

#include "engine/Component.h"
#include "engine/Engine.h"
#include "engine/draw/Display.h"
#include "engine/draw/Texture.h"
#include "engine/world/Camera.h"

namespace engine {

struct Stage : testing::Test {
    Engine engine;
    Camera* camera = Make<Camera>("camera");

    Stage() {
        camera->IsOrthographic = true;
        camera->Size = 360;
        camera->Background = Color{0, 0, 0};
        camera->GetObject()->SetLocalPosition({0, 0, -100});
    }

    template <class T>
    T* Make(const char* name, Object* parent = nullptr, glm::vec2 place = {0, 0}) {
        Object* object = Object::Create(name, parent);
        object->SetLocalPosition({place, 0});
        return object->AddComponent<T>();
    }

    // The colour at a place of the interface.
    Color At(float x, float y) {
        return Engine::Get<Display>().TakePicture()->GetPixel(int(640 + x), int(360 - y));
    }
    std::vector<std::string> Drawn() {
        std::vector<std::string> names;
        for (const DrawnPart& part : Engine::Get<Display>().ListDrawn()) names.push_back(part.Subject);
        return names;
    }
};

}  // namespace engine
