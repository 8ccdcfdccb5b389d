// Plays the cells of one texture like the pages of a flip-book.
#pragma once
#include <vector>

#include "engine/Component.h"

namespace engine {
class Material;
class Renderer;
}  // namespace engine

namespace vyr {
using namespace engine;

class QzArraySpriteAnimation : public Component {
  public:
    CLASS_ENUM(ePlayType, int32_t, ePT_LOOP, ePT_PINGPONG, ePT_ONCE)

    int CountX = Authored("countX", 1), CountY = Authored("countY", 1);  // cells across and down
    std::vector<int> SpriteArray;  // the cell of each step, from the upper left; empty: all in their order
    std::vector<float> terms;      // how long each step takes
    ePlayType playtype = Authored("playtype", ePlayType::ePT_LOOP);
    int loopCount = Authored("loopCount", 0);  // 0: without end
    float m_fWaitTime = Authored("waitTime", 0.0f);
    bool isAutoPlay = Authored("isAutoPlay", true);
    bool isDestroyWhenFinish = Authored("isDestroyWhenFinish", true);

    QzArraySpriteAnimation();
    void Play();

    void OnWake() override;
    void OnStep() override;
    void OnCopy(const Component& original) override;

  private:
    void Init();
    bool Advance();  // to the next step; false when it is over
    void ShowCell(int cell);
    void Finish();

    Ref<Renderer> _renderer;
    float waitingTime = 0, playingTime = 0;
    int arrayNumber = 0, playLoop = 0;
    bool isPlaying = false, isForward = true;
};

}  // namespace vyr
