// What was gained in the lobby does not just stand in the bars: it flies there, and they count up.
//
//   lobby->getProperty->Show(gold, ruby, playerExp);   // what was gained, after it was added to the player
//
// Screens with a currency of their own let it fly to their own label:
//
//   lobby->getProperty->PlayObj({.good = {GoodType::Property, int32_t(PropertyType::PvpCoin), 0, 0},
//                                .from = {}, .to = coinSprite->GetObject()->Position(),
//                                .startValue = before, .endValue = now,
//                                .valueChanged = Bound(this, &Page::ShowCoins)});
#pragma once
#include <functional>
#include <glm/vec3.hpp>
#include <vector>

#include "data/tables/RewardGood.h"
#include "engine/Component.h"

namespace engine {
class Sprite;
}

namespace vyr {
using namespace engine;

class CommonEffect;
class LobbyGetPropertyExp;
class LobbyGetPropertyObj;
class LobbyPropertyBar;
class ScreenLock;
enum class UIEffect : int32_t;

class LobbyGetProperty : public Component {
  public:
    struct Flight {
        RewardGoodFixed good;
        glm::vec3 from{0}, to{0};  // in the world
        int32_t startValue = 0, endValue = 0;
        std::function<void(int32_t)> valueChanged;  // from the first arrival to the last
        std::function<void()> arrived;              // for each of the ten
        std::function<void()> ended;
    };

    void Show(int32_t gold, int32_t ruby, int32_t playerExp);
    RoutineHandle PlayObj(const Flight& flight);
    void Hide();       // at once
    void UpdateExp();  // from here the next gain counts

    void OnWake() override;
    void OnStep() override;
    void OnDisable() override;

  private:
    Routine CoPlay(int32_t gold, int32_t ruby, int32_t playerExp);
    Routine CoCount(Flight flight, float first, float last);
    static bool IsQuiet();  // nobody waits for anything else
    void FlyGold();
    void FlyRuby();
    void FlyExp();
    void Count(Flight flight);
    void PlayArrival(Ref<CommonEffect>& effect, UIEffect type, Sprite& target);
    LobbyGetPropertyObj& GetPropertyObj();
    void StopAll();

    float randomTime1Min = Authored("randomTime1Min", 0.4f),
          randomTime1Max = Authored("randomTime1Max", 0.6f);
    float randomTime2Min = Authored("randomTime2Min", 0.7f),
          randomTime2Max = Authored("randomTime2Max", 1.0f);

    std::vector<Ref<LobbyGetPropertyObj>> _objList;
    std::vector<RoutineHandle> _counts;  // of the bars
    RoutineHandle _coPlay;
    int _playCount = 0;
    std::unique_ptr<ScreenLock> _levelUpLock;  // while experience counts up to a new level
    Ref<CommonEffect> _goldGetEffect, _rubyGetEffect;

    Link<LobbyPropertyBar> NAMED(propertyBar);
    Child<LobbyGetPropertyExp> NAMED(playerExpShow);
    Template<LobbyGetPropertyObj> NAMED(objPref);
};

}  // namespace vyr
