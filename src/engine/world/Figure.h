// A two-legged figure: a mesh on bones, drawn as simple shapes.
//
//   Animator* animator = MakeFigure("unit", parent);      // its object holds the bones and the figure's mesh
//   animator->AddState("wait", "c_Wait", true);
//   Figure* figure = animator->GetObject()->GetComponentInChildren<Figure>();
//   figure->Look.Number = "7";
#pragma once
#include <vector>

#include "engine/world/FigureShape.h"
#include "engine/world/Renderer.h"

namespace engine {

class Animator;

class Figure : public Renderer {
  public:
    FigureLook Look;

    // One for each bone, in the order of Pose.h; they may belong to others.
    const std::vector<Ref<Object>>& Bones() const { return _bones; }
    void SetBones(std::vector<Ref<Object>> bones) { _bones = std::move(bones); }
    // Each replaced by the one of the same name at `root` or below it; those that it lacks stay.
    void ChangeBones(const Object& root);

    void Draw(Painter& painter, const View& view) override;
    void OnCopy(const Component& original) override;
    void OnWake() override;

  private:
    std::vector<Ref<Object>> _bones;
};

Animator* MakeFigure(std::string name, Object* parent, const FigureLook& look = {});

}  // namespace engine
