// The base of all popups. A popup is a class whose name begins with "Popup", and a layout file (its form
// stands in engine/Layout.h). This one shows a good of the store, and the player can have it:
//
//     // lobby/store/PopupDayGift.h: includes this file; the other classes are only declared
//     class PopupDayGift : public PopupBase {
//       public:
//         struct Values {  // what openers hand over, callbacks too; without any, leave both out
//             int32_t storeId = 0;
//             std::function<void()> taken;
//         };
//         void SetDetail(const Values& values);  // at every opening, before it shows
//
//       private:
//         void ClickTake();
//         void ResultStoreBuy(const Gains& gains);
//
//         Values _values;
//         Child<Label> NAMED(textLabel);
//         Child<CommonItemIcon> NAMED(goodIcon);
//         Click NAMED(takeButton, &PopupDayGift::ClickTake);
//         Click NAMED(closeButton, &PopupDayGift::Close);
//     };
//     // lobby/store/PopupDayGift.cpp: includes its header and client/Ask, data/enums/LanguageKey,
//     // data/load/InfoManager, data/tables/LanguageManager and StoreInfo, engine/widgets/Label, ui/icon/
//     // CommonItemIcon, lobby/store/StorePurchase, net/packets/StorePackets, ui/front/FrontUiManager
//     COMPONENT(vyr::PopupDayGift)  // before the namespace
//     void PopupDayGift::SetDetail(const Values& values) {
//         _values = values;
//         textLabel->SetText(LanguageManager::GetText(LanguageKey::DayGiftText));
//         goodIcon->Set(InfoManager::StoreInfos().At(values.storeId)->Rewards[0]);
//     }
//     void PopupDayGift::ClickTake() {  // client/Ask.h tells how the server is asked
//         Ask(this, StorePurchase(*InfoManager::StoreInfos().At(_values.storeId)).Order(1),
//             &PopupDayGift::ResultStoreBuy);
//     }
//     void PopupDayGift::ResultStoreBuy(const Gains& gains) {
//         Close();
//         FrontUiManager::ShowCommonReward(gains, _values.taken);
//     }
//
//     // assets/layouts/lobby/store/PopupDayGift.xml
//     <PopupDayGift base="PopupFrame" width="960" height="600" flow="Column">
//         <title key="Reward"/>                or, where code sets it, <titleLabel as="title"/>
//         <textLabel maxLines="2" alignment="Center"/>
//         <goodIcon height="rest"/>
//         <takeButton style="main button" key="GetReward"/>
//     </PopupDayGift>
//
//     // It is opened by
//     PopupManager::Show<PopupDayGift>({.storeId = 3, .taken = Bound(this, &StorePage::Refresh)});
//
//     // and tested with the fixture of tests/screens/Game.h, without a server with that of tests/Interface.h:
//     struct DayGiftTest : GameTest {};
//     TEST_F(DayGiftTest, IsThereAfterATap) {
//         GoToLobby();
//         int32_t gold = MyPlayer()->Gold();
//         PopupManager::Show<PopupDayGift>({.storeId = 3});
//         Until([] { return CanTap("PopupDayGift/takeButton"); });
//         Tap("PopupDayGift/takeButton");
//         Until([&] { return MyPlayer()->Gold() == gold + 500; });
//     }
//
// Without a layout file the parts flow into a panel by themselves. Panels in a popup need no depth: what is
// shown last lies on top. With hasGround="false" it has no panel, for popups that fill the screen.
//
// A popup is made at its first opening in a screen, kept, and shown again: what SetDetail does not set is as
// the last opening left it.
#pragma once
#include <functional>

#include "engine/Component.h"
#include "engine/Tween.h"

namespace engine {
class Panel;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class Entrance;
class PopupBlind;
class PopupGroup;

class PopupBase : public Component {
  public:
    struct Values {};
    void SetDetail(const Values&) {}

    virtual void InitDetail() {}          // once, when it is made: its parts are awake
    virtual void ShowDetail() {}          // at every opening, and again when it is opened while it shows
    virtual void ShowCompleteDetail() {}  // the opening animation has ended
    virtual void CloseDetail() {}         // it closes; it can still be seen
    // It has gone. Some show themselves again here, so nothing may follow this.
    virtual void AfterCloseDetail() {}
    // After the closing animation. Those who have more to show first call FinalClose themselves.
    virtual void FinalCloseStart() { FinalClose(); }
    // Whether the screen behind is dimmed; a touch beside the popup then closes it.
    virtual bool IsShowBlind() const { return true; }
    // How much of the screen stays free below it: it stands above, and is smaller if need be.
    virtual float FreeBelow() const { return 0; }
    virtual void PressBackKey() { Close(); }
    // What has to be fetched before it can show. With `false` it stays closed, and a toast says why.
    virtual void CheckSteps(std::function<void(bool isReady)> end) { end(true); }

    bool IsShow() const { return _isShow; }  // from its opening to the end of its closing
    void Close();                            // with its animation; nothing when it closes already
    void Hide();                             // at once, without any of the calls above
    void FinalClose();

    PopupBlind* Blind() const;  // none without one

  protected:
    bool isPlayScaleAni = Authored("playScaleAni", true);  // it grows when it opens, shrinks when it closes
    bool hasGround = Authored("hasGround", true);          // a panel, unless its layout says what else
    bool isMuteShowSound = Authored("muteShowSound", false);

  private:
    friend class PopupGroup;
    void Init(PopupGroup& group, PopupBlind& blind);
    void PutUnder(Object* parent);
    void Show();
    void Switch(bool isShown);
    bool PlayTimeline();
    void Grow();
    void Shrink();
    void SetSize(float scale, float alpha);
    void CoverTouches(float seconds);
    void FitAgain();  // the window has another shape

    Beside<Sprite> NAMED(_ground);
    Beside<TouchBox> NAMED(_touches);  // touches on the popup itself don't reach its blind
    Beside<Panel> NAMED(_panel);
    Beside<Entrance> NAMED(_entrance);  // of its rows
    Ref<PopupGroup> _group;
    Ref<PopupBlind> _blind;
    Ref<Object> _switchedOn;  // its parent, if it was off before
    Tween _animation;
    float _fit = 1;  // smaller where the screen is too narrow for it
    bool _isShow = false, _isClosing = false;
};

}  // namespace vyr
