// What the screens of the tools have in common.
#pragma once
#include <cstdint>

namespace engine {
class Object;
class TextInput;
}  // namespace engine

namespace vyr {
using namespace engine;

class InterfaceCamera;

// What other cameras show lies behind it.
void ShowOverWorld(InterfaceCamera& camera, Object& interface);

int32_t IntIn(const TextInput& input);  // 0 for what is no number, here and below
float FloatIn(const TextInput& input);
bool IsTyping(const Object& interface);  // into one of its inputs: keys are letters then

}  // namespace vyr
