// A program with nothing but an interface: 1080 units high, its origin in the middle of the screen, a camera
// that shows it. What needs tables loads them with LoadTables.
#pragma once
#include <gtest/gtest.h>

#include "data/enums/CameraLayer.h"
#include "engine/Engine.h"
#include "engine/input/Finger.h"
#include "engine/world/Camera.h"

namespace vyr {
using namespace engine;

struct InterfaceTest : testing::Test {
    explicit InterfaceTest(EngineOptions options = {}) : engine(std::move(options)) {}

    Engine engine;
    Camera* camera = MakeCamera();

    static Camera* MakeCamera() {
        Object* object = Object::Create("interfaceCamera");
        object->SetLocalPosition({0, 0, -100});
        Camera* camera = object->AddComponent<Camera>();
        camera->IsOrthographic = true;
        camera->Size = 540;
        camera->Layers = LayerBit(CameraLayer::Default) | LayerBit(CameraLayer::UI);
        camera->Background = Color{0, 0, 0};
        return camera;
    }
};

}  // namespace vyr
