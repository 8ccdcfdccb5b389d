/*
 * Puts a solved pose onto objects that are found by bone name. Find has to run before Show, since
 * bones that weren't found are passed over.
 */
#include "engine/world/Skeleton.h"

namespace engine {

void Skeleton::Find(const Object& top) {
    for (size_t i = 0; i < _bones.size(); ++i) _bones[i] = top.Find(BoneName(Bone(i)));
}

void Skeleton::Show(const Pose& pose) {
    Joints joints = Solve(pose);
    glm::vec3 root = joints[size_t(Bone::Root)].Place;
    joints[size_t(Bone::Root)].Turn = {1, 0, 0, 0};  // so the others, which lie in it, keep the figure's axes
    for (size_t i = 0; i < _bones.size(); ++i) {
        Object* bone = _bones[i];
        if (!bone) continue;
        // Solved places are relative to the figure, but the other bones are children of the root,
        // so its place is taken off.
        bone->SetLocalPosition(Bone(i) == Bone::Root ? root : joints[i].Place - root);
        // A bone given to LeaveTurn still gets its place.
        if (!_left[i]) bone->SetLocalRotation(joints[i].Turn);
    }
}

Object* MakeBones(Object* parent) {
    Object* root = Object::Create(std::string(BoneName(Bone::Root)), parent);
    // Starts at 1 because the root, bone 0, is made above.
    for (int i = 1; i < BoneCount; ++i) Object::Create(std::string(BoneName(Bone(i))), root);
    if (parent) root->SetLayerOfAll(parent->Layer());
    return root;
}

}  // namespace engine
