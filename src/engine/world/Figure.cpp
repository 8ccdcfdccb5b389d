/*
 * Draws a figure from the places and turns of its bones, and builds the objects that it needs.
 * MakeFigure makes an object with the bones, a mesh child with the Figure and an Animator. At each
 * Draw the Figure reads the bones anew, so whatever moves them shows at once.
 */
#include "engine/world/Figure.h"

#include "engine/draw/Painter.h"
#include "engine/world/Animator.h"
#include "engine/world/Facing.h"
#include "engine/world/Material.h"

COMPONENT(engine::Figure)

namespace engine {

void Figure::ChangeBones(const Object& root) {
    // Bones that are already set keep their place in the list, as only those found below are
    // replaced.
    _bones.resize(BoneCount);
    for (int i = 0; i < BoneCount; ++i) {
        if (Object* bone = root.Find(BoneName(Bone(i)))) _bones[i] = bone;
    }
}

void Figure::OnWake() {
    // Bones that were set before are left alone. The search starts at the parent because the mesh
    // lies beside the bones, not above them.
    if (_bones.empty() && GetObject()->Parent()) ChangeBones(*GetObject()->Parent());
}

void Figure::OnCopy(const Component& original) {
    Renderer::OnCopy(original);
    // Bones are not taken over here. A copy without them finds its own in OnWake.
    Look = static_cast<const Figure&>(original).Look;
}

void Figure::Draw(Painter& painter, const View& view) {
    Joints joints;
    // One missing bone leaves the whole figure undrawn, as DrawFigure gets a joint for each.
    if (_bones.size() != joints.size()) return;
    for (size_t i = 0; i < joints.size(); ++i) {
        Object* bone = _bones[i];
        if (!bone) return;
        joints[i] = {bone->Position(), bone->Rotation()};
    }
    Object& root = *_bones[0];
    // One scale serves the whole figure, so it should be even. The height is that of the root
    // bone's parent, or 0 without one.
    FigurePlace place{joints, root.WorldScale().x, root.Parent() ? root.Parent()->Position().y : 0};
    Clipped clipped(*this, painter, view);
    DrawFigure(painter, view, OrderAt(joints[0].Place, view), place, Look,
               SharedMaterial() ? *SharedMaterial() : Material());
}

Animator* MakeFigure(std::string name, Object* parent, const FigureLook& look) {
    Object* object = Object::Create(std::move(name), parent);
    object->SetLayer(parent ? parent->Layer() : 0);
    // The bones must exist before ChangeBones looks for their names below the object.
    MakeBones(object);
    Object* mesh = Object::Create("Mesh", object);
    mesh->SetLayer(object->Layer());
    Figure* figure = mesh->AddComponent<Figure>();
    figure->ChangeBones(*object);
    figure->Look = look;
    return object->AddComponent<Animator>();
}

}  // namespace engine
