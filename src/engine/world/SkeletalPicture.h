// A drawn character that is moved by named animations: a mascot. Here a round body that hops while one plays,
// with the animation's name below it.
#pragma once
#include <string>

#include "engine/world/Renderer.h"

namespace engine {

class SkeletalPicture : public Renderer {
  public:
    SkeletalPicture();

    // What plays on the track. The lengths are those of the clips "CHARACTER/ANIMATION".
    struct Entry {
        std::string Animation;
        bool Loops = false;
        float Time = 0, Seconds = 0;  // in a loop the time goes on growing
        bool IsComplete() const { return Time >= Seconds; }
    };

    std::string Character = Authored("character", "mascot");
    float Speed = 1;

    void SetAnimation(std::string animation, bool loops);  // from its start
    const Entry& Current() const { return _entry; }

    void OnAnimate() override;
    void OnCopy(const Component& original) override;
    void Draw(Painter& painter, const View& view) override;

  private:
    Entry _entry;
};

}  // namespace engine
