// The stage of a skill for which everything stands still: it brings its own cameras and skeletons.
//
//   SkillStage stage("skill_meteor", GetObject(), background);
//   if (!stage.IsThere()) co_return;                              // there is no such show
//   stage.Add(*unit->UnitAnimator(), "Unit", &eyes);
//   for (float time = 0; stage.IsRunning(time); time += passed) {
//       stage.SetTime(time, passed);
//       …
//   }
//
// Figures stay where they are, only their surface follows the skeletons. It goes back to its own bones at the end,
// whatever ends the show.
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/Ref.h"
#include "engine/draw/Color.h"

namespace engine {
class Object;
class Texture;
class Timeline;
}  // namespace engine

namespace vyr {
using namespace engine;

class UnitAnimator;
struct BattleBackgroundData;
struct ShowDataFaceAni;

class SkillStage {
  public:
    SkillStage(const std::string& name, Object* parent, const BattleBackgroundData& background);
    ~SkillStage();
    SkillStage(const SkillStage&) = delete;

    bool IsThere() const;
    Timeline& Show() const;
    // On the skeleton of that name; false when there is none. Without eyes its face is calm, unless it keeps its own.
    bool Add(UnitAnimator& figure, const std::string& root, const ShowDataFaceAni* eyes, bool keepsEyes = false);
    void SetColor(Color school);  // of its pictures whose names begin with School
    void ShowBalls(const std::string& fileName, std::shared_ptr<Texture> picture, std::shared_ptr<Texture> matCap);

    bool IsRunning(float time) const;
    void SetTime(float time, float passed);  // seconds since its start, and since the last call

  private:
    class BorrowedFigure;

    Ref<Timeline> _show;
    std::vector<std::unique_ptr<BorrowedFigure>> _figures;
};

}  // namespace vyr
