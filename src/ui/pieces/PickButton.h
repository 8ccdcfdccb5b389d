// A button with a picture, a caption and an index: one of those that stand in a row, grid or list to choose
// from.
//
//   struct LobbyStoreTab : PickButton { Child<Sprite> NAMED(lockSprite); };
//
//   tab.Init(i, [this](int index) { Show(index); });
//   tab.Set(LanguageManager::GetText(LanguageKey::Package), "icon_package");
//   tab.SetSelected(i == _current);
//
// The layout says its style; chosen, it looks as that style's "chosen".
#pragma once
#include <functional>
#include <string>
#include <string_view>

#include "engine/Component.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class PickButton : public Component {
  public:
    void Init(int index, std::function<void(int)> clicked);
    int Index() const { return _index; }

    static constexpr const char* Dot = "radio_off";  // a picture that lights up when the button is chosen
    void Set(std::string_view caption, const std::string& picture = {});  // either may be empty
    void SetSelected(bool isSelected);
    bool IsSelected() const { return _isSelected; }
    void SetLocked(bool isLocked);  // it looks so, and a tap may tell why
    void SetUsable(bool isUsable);  // otherwise it is grey and takes no touches
    // Another one than the layout's, where the state changes what the button is for.
    void SetStyle(std::string style);
    const std::string& StyleName() const { return _style; }

    Child<Sprite> NAMED(pictureSprite);
    Child<Label> NAMED(captionLabel);

    void OnWake() override;

  protected:
    virtual void ClickSelf();

  private:
    Beside<TouchBox> NAMED(_touches);
    std::string _style = Authored("style", "button");
    std::function<void(int)> _clicked;
    int _index = 0;
    bool _isSelected = false, _isLocked = false;
};

}  // namespace vyr
