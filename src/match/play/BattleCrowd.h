// The hall as one hears it: a murmur that grows into tension, cheers or a disappointed "oh", and goes back.
#pragma once
#include <array>
#include <string_view>

#include "core/common/Enum.h"
#include "engine/Component.h"

namespace vyr {
using namespace engine;

struct CourtPlace;

class BattleCrowd : public Component {
  public:
    void Begin(const CourtPlace& place);
    void SetTense(bool isTense) { _isTense = isTense; }  // a set or the match may end with the next point
    void React(bool isOwnPoint);
    void Applaud();             // after a set
    void Gasp();                // once in a rally
    void Clap(bool isNearEnd);  // before a serve, now and then

    void OnStep() override;
    void OnDisable() override;

  private:
    enum Voice { Murmur, Tension, Cheer, Oh, Applause, Air, VoiceCount };
    float GoalOf(Voice voice) const;
    void React(Voice voice);
    void Call(std::string_view file) const;

    const CourtPlace* _place = nullptr;  // none before it has begun
    std::array<int, VoiceCount> _playing{};  // 0: it does not
    std::array<float, VoiceCount> _volumes{};
    bool _isTense = false, _hasGasped = false;
    Voice _reaction = Cheer;
    float _reactionTime = 0;  // that is left
    int _serves = 0, _nextCall = 2;  // at that serve
    size_t _calls = 0;
    std::string_view _lastCall;
};

}  // namespace vyr
