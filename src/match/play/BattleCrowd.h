// The hall as one hears it: a murmur that grows into tension, cheers or a disappointed "oh", and goes back.
#pragma once
#include <array>

#include "core/common/Enum.h"
#include "engine/Component.h"

namespace vyr {
using namespace engine;

class BattleCrowd : public Component {
  public:
    void Begin();
    void SetTense(bool isTense) { _isTense = isTense; }  // a set or the match may end with the next point
    void React(bool isOwnPoint);
    void Clap();  // before a serve, now and then

    void OnStep() override;
    void OnDisable() override;

  private:
    enum Voice { Murmur, Tension, Cheer, Oh, VoiceCount };
    float GoalOf(Voice voice) const;

    std::array<int, VoiceCount> _playing{};  // 0: it does not
    std::array<float, VoiceCount> _volumes{};
    bool _hasBegun = false, _isTense = false, _isGlad = false;
    float _reactionTime = 0;  // that is left
    int _serves = 0;
};

}  // namespace vyr
