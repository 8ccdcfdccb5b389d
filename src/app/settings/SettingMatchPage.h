// Sound, picture, and what a match tells: settings that a match shows, too. Each change counts at once and is
// kept.
#pragma once
#include "data/enums/PlayerPrefKey.h"
#include "engine/Component.h"

namespace engine {
class Label;
class Slider;
class Toggle;
}  // namespace engine

namespace vyr {
using namespace engine;

// "Music  -  ====o  +  80"
class SettingVolumeRow : public Component {
  public:
    void Init(PlayerPrefKey key, void (*apply)(float volume));
    void Refresh();

  private:
    void Show(float volume);  // while the slider moves
    void Set(float volume);
    void ClickLess();
    void ClickMore();

    PlayerPrefKey _key{};
    void (*_apply)(float) = nullptr;
    Child<Label> NAMED(nameLabel);
    Click NAMED(lessButton, &SettingVolumeRow::ClickLess);
    Child<Slider> NAMED(slider);
    Click NAMED(moreButton, &SettingVolumeRow::ClickMore);
    Child<Label> NAMED(valueLabel);
};

// "Stamina Full  (on)"
class SettingSwitchRow : public Component {
  public:
    void Set(bool isOn);
    std::function<void(bool isOn)> Switched;
    void OnWake() override;

  private:
    Child<Label> NAMED(nameLabel);
    Child<Toggle> NAMED(toggle);
};

class SettingMatchPage : public Component {
  public:
    virtual void Refresh();
    void OnWake() override;

  private:
    void ClickGraphics();
    void ClickFrameRate();

    Children<SettingVolumeRow> NAMED(volumeRows, 3);  // music, effects, voices
    Click NAMED(graphicsButton, &SettingMatchPage::ClickGraphics);
    Child<Label> NAMED(graphicsLabel, Inside(graphicsButton));
    Click NAMED(frameRateButton, &SettingMatchPage::ClickFrameRate);
    Child<Label> NAMED(frameRateLabel, Inside(frameRateButton));
    Child<SettingSwitchRow> NAMED(detailRow);  // what happens in a match, in words
};

}  // namespace vyr
