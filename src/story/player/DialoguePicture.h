// A picture of a story, which may also blur, or sway as if it were seen through water. What else its shader
// can do, every picture can.
#pragma once
#include "engine/widgets/Picture.h"

namespace vyr {
using namespace engine;

class DialogueScenery;

class DialoguePicture : public Picture {
  public:
    // What moves in the place that it shows; none when nothing does.
    void SetScenery(std::shared_ptr<const DialogueScenery> scenery) { _scenery = std::move(scenery); }
    void Draw(const Brush& brush) const override;

  private:
    const std::shared_ptr<const Texture>& Blurred(const std::shared_ptr<const Texture>& sharp,
                                                  float blur) const;

    std::shared_ptr<const DialogueScenery> _scenery;
    mutable std::shared_ptr<const Texture> _sharp, _blurred;  // the last one, and of what
    mutable float _blur = 0;
};

}  // namespace vyr
