// The bones of a figure as objects, found by their names.
#pragma once
#include <bitset>

#include "engine/Object.h"
#include "engine/world/Pose.h"

namespace engine {

class Skeleton {
  public:
    void Find(const Object& top);  // at it or below it; missing ones are left out from then on
    Object* Get(Bone bone) const { return _bones[size_t(bone)]; }
    void Show(const Pose& pose);
    void LeaveTurn(Bone bone) { _left.set(size_t(bone)); }  // others turn it from now on

  private:
    std::array<Ref<Object>, BoneCount> _bones;
    std::bitset<BoneCount> _left;
};

// New bones below `parent`: "Bip001" and all others in it. Returns that one.
Object* MakeBones(Object* parent);

}  // namespace engine
