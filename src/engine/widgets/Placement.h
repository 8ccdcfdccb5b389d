// Gives everything in an interface its place and size, and the ground and letters of its style, before it
// wakes: as the layout files say (engine/Layout.h), or by itself.
//
// What no file mentions flows over the room that there is, line by line in the order of its declaration;
// lists and panels take what is left. Things of the world (models, cameras) are not touched.
#pragma once
#include <glm/vec2.hpp>

#include "engine/Engine.h"

namespace engine {

class Placement : public Service {
  public:
    void OnBuilt(Object& top, const std::vector<Object*>& made) override;
    void OnCopied(const Object& pattern, Object& copy) override;

  private:
    bool _isWorking = false;  // what it adds itself needs no other turn
};

// Places all below an object anew, as its layout says, but without what is switched off: for rows whose
// members come and go, or whose texts change. The object itself keeps its place and size.
void LayOutAgain(Object& object);

}  // namespace engine
