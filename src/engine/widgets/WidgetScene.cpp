/*
 * Builds a screen on which widgets, tweens, waits, input and cameras can be tried out by hand.
 * Each component sets up its own region when it wakes; WidgetScene is the root that fills the
 * lists and then, in OnReady, ties the regions together. From there the controls act on the
 * court's player, effect and camera, and the court's second camera supplies the picture shown
 * among the widgets. That needs the court to have woken before, since its OnWake makes the texture
 * and the player.
 */
#include "engine/widgets/WidgetScene.h"

#include "engine/Clock.h"
#include "engine/Scene.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Texture.h"
#include "engine/input/Clipboard.h"
#include "engine/input/DeviceKeyboard.h"
#include "engine/input/Input.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/CenterOnChild.h"
#include "engine/widgets/Dropdown.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/PopupGround.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Slider.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Table.h"
#include "engine/widgets/TextInput.h"
#include "engine/widgets/Toggle.h"
#include "engine/widgets/WidgetTween.h"
#include "engine/world/Animator.h"
#include "engine/world/Camera.h"
#include "engine/world/Figure.h"
#include "engine/world/ParticleEffect.h"

namespace engine::widget_scene {

// Cameras pick layers by bit: the interface's mask is 1 << 0 = 1 and the court's 1 << 1 = 2, so
// the masks share nothing.
constexpr int InterfaceLayer = 0, CourtLayer = 1;

// What letters can do.
struct Texts : Component {
    Child<Label> NAMED(markup);
    Child<Label> NAMED(outline);
    Child<Label> NAMED(shadow);
    Child<Label> NAMED(gradient);
    Child<Label> NAMED(korean);
    Child<Label> NAMED(japanese);
    Child<Label> NAMED(shrinking);
    Child<Label> NAMED(cut);

    void OnWake() override {
        markup->SetText("[FFD000]gold[-] [b]bold[/b] plain");
        outline->SetText("outline");
        outline->SetEffect(LabelEffect::Outline, {0.2f, 0.4f, 0.9f}, {2, 2});
        shadow->SetText("shadow");
        shadow->SetEffect(LabelEffect::Shadow, {0, 0, 0}, {2, 2});
        gradient->SetText("gradient");
        gradient->SetGradient({1, 1, 0.6f}, {1, 0.4f, 0.2f});
        korean->SetText("배구 경기");
        japanese->SetText("バレーボール");
        shrinking->SetText("as small as it must be to fit into its line");
        cut->SetOverflow(TextOverflow::ClampContent);
        cut->SetEllipsis(true);
        cut->SetText("what does not fit is cut off here");
    }
};

// One wait of a routine after the other, and the tweens with their curves.
struct Motion : Component {
    Child<Label> NAMED(wait);
    Child<Sprite> NAMED(mover);
    Child<Sprite> NAMED(scaler);
    Child<Sprite> NAMED(turner);
    Child<Sprite> NAMED(fader);
    Child<Sprite> NAMED(colors);
    Child<Sprite> NAMED(sizes);
    Child<Sprite> NAMED(cooldown);
    Child<ProgressBar> NAMED(progress);
    RoutineHandle _waits;

    void OnWake() override {
        auto place = [](Component& component) { return component.GetObject()->LocalPosition(); };
        for (Sprite* sprite : GetObject()->GetComponentsInChildren<Sprite>(true))
            sprite->SetName("kit/button:sky");
        // The target is absolute, so the offset is added to the place at the start: from (100, 50)
        // it goes to (108, 58) and back.
        TweenPosition(mover->GetObject(), place(*mover) + glm::vec3(8, 8, 0), 0.6f)
            .Ease(EaseType::easeInOutSine)
            .ThereAndBack(Tween::Forever);
        TweenScale(scaler->GetObject(), {0.6f, 0.6f, 1}, 0.5f)
            .Ease(EaseType::easeOutBack)
            .ThereAndBack(Tween::Forever);
        // A full turn ends as it began, so it can start over without a visible jump and needn't go
        // back.
        TweenTurn(turner->GetObject(), 360, 3).Repeat(Tween::Forever);
        // On real time it goes on fading while Controls::ClickPause holds the clock at scale 0.
        TweenAlpha(fader->GetObject(), 0.1f, 0.8f).ThereAndBack(Tween::Forever).RealTime();
        TweenColor(colors->GetObject(), {0.2f, 1, 0.4f}, 1).ThereAndBack(Tween::Forever);
        TweenSize(sizes->GetObject(), {20, 50}, 1).Ease(EaseType::easeOutBounce).ThereAndBack(Tween::Forever);
        cooldown->SetFillDirection(FillDirection::Clockwise);
        // The callback writes each value into the fill; after two seconds it starts over from
        // empty.
        TweenValue(cooldown->GetObject(), 0, 1, 2, [this](float value) {
            cooldown->SetFillAmount(value);
        }).Repeat(Tween::Forever);
        TweenValue(progress->GetObject(), 0, 1, 4, [this](float value) {
            progress->SetValue(value);
        }).Repeat(Tween::Forever);
        StartRoutine(_waits, CoWait());
    }

    // Never ends by itself. The label is set before each wait, so a wait that doesn't come back
    // can be read off the screen.
    Routine CoWait() {
        while (true) {
            wait->SetText("NextFrame");
            // One frame would be too short to read; twenty are a third of a second at 60 frames
            // per second.
            for (int i = 0; i < 20; i++) co_await NextFrame();
            wait->SetText("Seconds");
            co_await Seconds(0.5f);
            wait->SetText("RealSeconds");
            co_await RealSeconds(0.5f);
            wait->SetText("Until");
            // Both conditions below use this one moment: if the time is 10 now, end is 10.5, Until
            // goes on from 10.5 and While from 11.
            double end = Clock::Time() + 0.5;
            co_await Until([end] { return Clock::Time() >= end; });
            wait->SetText("While");
            co_await While([end] { return Clock::Time() < end + 0.5; });
            wait->SetText("a started routine");
            // Here the rest runs as a routine of its own that this one waits for; further down it
            // is awaited directly, as part of this one.
            co_await StartRoutine(CoRest());
            wait->SetText("a called routine");
            co_await CoRest();
            co_await EndOfFrame();
        }
    }
    Routine CoRest() { co_await Seconds(0.5f); }
};

// An entry of the card list. A click on it flips the toggle; WidgetScene makes the copies and
// writes their numbers.
struct Card : Component {
    Child<Label> NAMED(number);
    Click NAMED(pick, &Card::ClickPick);
    Child<Toggle> NAMED(isPicked);
    void ClickPick() { isPicked->SetValue(!isPicked->Value()); }
};

// Has no behaviour: it gives WidgetScene a way to the grid that has to be laid out once the cards
// are in.
struct CardList : Component {
    Beside<Panel> NAMED(panel);
    Beside<ScrollView> NAMED(scroll);
    Beside<Grid> NAMED(grid);
};

// Makes its four pages itself, sized after the cells of the grid beside it.
struct Pages : Component {
    Beside<Panel> NAMED(panel);
    Beside<ScrollView> NAMED(scroll);
    Beside<Grid> NAMED(grid);
    Beside<CenterOnChild> NAMED(center);

    void OnWake() override {
        scroll->Direction = ScrollDirection::Horizontal;
        for (int i = 0; i < 4; i++) {
            Sprite* page = Object::Create("page" + std::to_string(i), GetObject())->AddComponent<Sprite>();
            page->SetName("kit/panel");
            // Six less than the cell leaves a gap between neighbours: a cell 200 wide gets a page
            // of 194.
            page->SetSize(grid->CellWidth - 6, grid->CellHeight - 6);
            page->GetObject()->AddComponent<TouchBox>();
        }
        // Once after the loop, when all four pages are there to be placed.
        grid->Reposition();
    }
};

// Starts switched off, so OnEnable is what runs at each opening; closing only switches the object
// off, and the same popup is used again.
struct Popup : Component {
    Beside<PopupGround> NAMED(ground);
    Beside<Panel> NAMED(panel);
    Child<Label> NAMED(text);
    Click NAMED(closeButton, &Popup::ClickClose);

    void OnEnable() override {
        panel->SetDepth(50);
        text->SetText("[b]Nothing below can be touched[/b]");
        // Back to a tenth at each opening: the last one left the scale at 1, and a tween from 1 to
        // 1 would show nothing.
        GetObject()->SetLocalScale({0.1f, 0.1f, 1});
        TweenScale(GetObject(), {1, 1, 1}, 0.15f).Ease(EaseType::easeOutBack);
    }
    void ClickClose() { Off(); }
};

// What was touched or typed last, and ways to change the figure.
struct Controls : Component {
    Child<Label> NAMED(lastInput);
    Child<TextInput> NAMED(nameInput);
    Child<Slider> NAMED(speed);
    Child<Dropdown> NAMED(move);
    Child<Toggle> NAMED(isShown);
    Child<Toggle> NAMED(viewFromSide);
    Child<Toggle> NAMED(viewFromAbove);
    Click NAMED(pauseButton, &Controls::ClickPause);
    Click NAMED(keyboardButton, &Controls::ClickKeyboard);
    Click NAMED(copyButton, &Controls::ClickCopy);
    Child<Sprite> NAMED(ball);
    Child<Sprite> NAMED(basket);

    void OnWake() override {
        ball->SetName("goldenball");
        basket->SetName("goldenball_empty");
        TouchBox* dragged = ball->GetObject()->AddComponent<TouchBox>();
        dragged->Pressed.Add([this](TouchBox&, bool isPressed) { Say(isPressed ? "pressed" : "released"); });
        dragged->Clicked.Add([this](TouchBox&) { Say("clicked"); });
        // The step is ignored. The ball is put where the finger is, so rounding can't add up and
        // let it drift from the finger.
        dragged->Dragged.Add([this](TouchBox& box, glm::vec2) {
            Object& object = *box.GetObject();
            object.SetPosition({AreaUnder(Input::FingerOn(box)), 0});
            Say("dragged");
        });
        // The first box is the basket's own, the second the one let go over it, whose name is
        // shown.
        basket->GetObject()->AddComponent<TouchBox>()->Dropped.Add(
            [this](TouchBox&, TouchBox& what) { Say(what.GetObject()->Name() + " dropped"); });
        // The input service belongs to the engine and may outlive this scene, so the handler holds
        // a Ref and asks it before each use instead of capturing this.
        Engine::Get<Input>().BackgroundChanged.Add([self = Ref<Controls>(this)](bool isAway) {
            if (self) self->Say(isAway ? "in the background" : "back again");
        });
        // Matches the place from which Court::OnWake lets its target camera look at first.
        viewFromSide->SetValue(true);
        viewFromSide->SetGroup(1);
        viewFromAbove->SetGroup(1);
    }

    // All of this writes into the same label, so the last check that applies wins: a key pressed
    // while two fingers are down shows "2 fingers".
    void OnStep() override {
        for (Key key : EnumMembers<Key>()) {
            if (Input::WasPressed(key)) Say("key " + EnumName(key));
        }
        if (Input::Wheel() != 0) Say("wheel");
        if (Input::Touches().size() > 1) Say(std::to_string(Input::Touches().size()) + " fingers");
        // The end of typing is found by asking in each step. The flag is cleared at once, so that
        // one opening of the keyboard gives one answer.
        if (_isAsking && !DeviceKeyboard::IsVisible()) {
            _isAsking = false;
            Say(DeviceKeyboard::Status() == KeyboardStatus::Done ? "typed " + DeviceKeyboard::Text()
                                                                 : "typing cancelled");
        }
    }

    // From the screen into this object's units and from there into the world, which SetPosition
    // expects.
    glm::vec2 AreaUnder(glm::vec2 point) const {
        return GetObject()->ToWorld({Input::PlaceOn(*GetObject(), point), 0});
    }
    void Say(const std::string& what) { lastInput->SetText(what); }
    // Whatever isn't 0 counts as running, and the way back leads to 1, not to an earlier scale.
    void ClickPause() { Clock::SetScale(Clock::Scale() == 0 ? 1 : 0); }
    void ClickKeyboard() {
        DeviceKeyboard::Open("");
        _isAsking = true;
    }
    void ClickCopy() {
        Clipboard::Set(nameInput->Value());
        // Reads the clipboard back instead of repeating the input, so the label shows what has
        // arrived there.
        Say("copied " + Clipboard::Get());
    }
    bool _isAsking = false;
};

// Two figures on a floor. One camera shows them behind everything, another one from above, in a picture.
struct Court : Component {
    Child<Camera> NAMED(backCamera);
    Child<Camera> NAMED(targetCamera);
    Child<Object> NAMED(figures);
    // The figure at x = -1.5, the one that the controls drive; the partner stays in its first
    // state.
    Ref<Animator> player;
    Ref<ParticleEffect> effect;

    void OnWake() override {
        Object* floor = Object::Create("floor", GetObject());
        // A quarter turn about x lays the upright picture down, so its 18 by 9 reach along x and
        // z.
        floor->SetLocalAngles({90, 0, 0});
        PictureRenderer* ground = floor->AddComponent<PictureRenderer>();
        ground->Size = {18, 9};
        ground->Tint = {0.75f, 0.5f, 0.3f};
        for (float x : {-1.5f, 1.5f}) {
            Animator* figure =
                MakeFigure(x < 0 ? "player" : "partner", figures.Get(), {.Number = x < 0 ? "7" : "12"});
            figure->GetObject()->SetLocalPosition({x, 0, 0});
            figure->GetObject()->SetLocalAngles({0, 180, 0});
            // Has to be added first: Animator goes back to its first state when one that doesn't
            // loop is over.
            figure->AddState("wait", "c_Wait", true);
            // Each clip is its own state name, so the dropdown can hand its value to Play as it
            // is.
            for (const char* clip :
                 {"c_Run", "c_SpikeHit", "c_Block", "c_Receive", "c_Serve", "c_EmoteGreat", "c_EmoteCry"})
                figure->AddState(clip, clip);
            if (x < 0) player = figure;
        }
        effect = MakeEffect("90201", figures.Get());
        effect->GetObject()->SetLocalPosition({0, 1, 0});
        // After the floor, the figures and the effect are made, so that they get the layer as
        // well.
        GetObject()->SetLayerOfAll(CourtLayer);

        backCamera->Depth = -2;
        backCamera->Layers = targetCamera->Layers = 1 << CourtLayer;
        backCamera->Background = Color{0.1f, 0.12f, 0.2f};
        backCamera->FieldOfView = 30;
        backCamera->GetObject()->SetPosition({0, 2.2f, -9});
        backCamera->GetObject()->LookAt({0, 1.2f, 0});
        targetCamera->Depth = -1;
        targetCamera->Background = Color{0.2f, 0.3f, 0.4f};
        targetCamera->FieldOfView = 35;
        // With a target this camera draws into a texture instead of the window.
        // WidgetScene::OnReady passes the same one to the picture, so it has to exist by then.
        targetCamera->Target = std::make_shared<Texture>(320, 180);
        LookFrom({0, 6, -6});
    }
    void LookFrom(glm::vec3 place) {
        // Place before direction, since LookAt depends on where the camera stands. It aims between
        // the two figures, a little above the floor.
        targetCamera->GetObject()->SetPosition(place);
        targetCamera->GetObject()->LookAt({0, 0.8f, 0});
    }
};

struct WidgetScene : Component {
    Child<Camera> NAMED(camera);
    Child<Court> NAMED(court);
    Child<Label> NAMED(title);
    Click NAMED(openButton, &WidgetScene::ClickOpen);
    Clicks NAMED(tabs, 4, &WidgetScene::ClickTab);
    Child<Sprite> NAMED(flipped);
    Child<Picture> NAMED(view);
    Child<Texts> NAMED(texts);
    Child<Motion> NAMED(motion);
    Child<Controls> NAMED(controls);
    Child<CardList> NAMED(cards);
    Child<Pages> NAMED(pages);
    Child<Table> NAMED(table);
    Template<Card> NAMED(pattern);
    Child<Popup> NAMED(popup, StartsOff);

    void OnWake() override {
        camera->Layers = 1 << InterfaceLayer;
        title->SetText("[b]Widgets[/b]");
        flipped->Set("common", "arrow");
        flipped->SetFlip(true, false);
        for (int i = 0; i < 12; i++)
            MakeInstance(pattern.Get(), cards->GetObject())->number->SetText("card " + std::to_string(i + 1));
        // Twelve cards at two per line make six lines.
        cards->grid->MaxPerLine = 2;
        cards->grid->Reposition();
        for (const char* text : {"a", "table", "lays out", "what it has"}) {
            Label* cell = Object::Create(text, table->GetObject())->AddComponent<Label>();
            // The cell grows with its text, so the texts have to be set before the table measures
            // them in Reposition. Four cells in two columns give two rows.
            cell->SetOverflow(TextOverflow::ResizeFreely);
            cell->SetText(text);
        }
        table->Columns = 2;
        table->Padding = {4, 2};
        table->Reposition();
    }

    void OnReady() override {
        view->SetTexture(court->targetCamera->Target);
        // These have to be names of states that Court::OnWake adds; with another one, Play leaves
        // the figure as it is and logs a warning.
        controls->move->SetItems(
            {"wait", "c_Run", "c_SpikeHit", "c_Block", "c_Receive", "c_Serve", "c_EmoteGreat", "c_EmoteCry"});
        controls->move->Changed.Add([this] {
            court->player->Play(controls->move->Value());
            court->effect->Play();
        });
        // Set before the handler is there, so the player's speed isn't touched until somebody
        // moves the slider. A value of 0.5 stands for speed 1, a value of 1 for twice that.
        controls->speed->SetValue(0.5f);
        controls->speed->Changed.Add([this] { court->player->Speed = controls->speed->Value() * 2; });
        controls->isShown->SetValue(true);
        controls->isShown->Changed.Add([this] { court->figures->SetActive(controls->isShown->Value()); });
        // This handler covers both views: switched off, it brings back the first one, so
        // viewFromSide needs none.
        controls->viewFromAbove->Changed.Add([this] {
            court->LookFrom(controls->viewFromAbove->Value() ? glm::vec3(0, 9, -1) : glm::vec3(0, 6, -6));
        });
        controls->nameInput->SetDefaultText("name");
        // The text of the name field goes on the player as its number, in place of the "7" it
        // starts with.
        controls->nameInput->Changed.Add([this] {
            court->player->GetObject()->GetComponentInChildren<Figure>(true)->Look.Number =
                controls->nameInput->Value();
        });
    }
    void ClickOpen() { popup->On(); }
    void ClickTab(int tab) { title->SetText("tab " + std::to_string(tab)); }
};

}  // namespace engine::widget_scene

COMPONENT(engine::widget_scene::Texts)
COMPONENT(engine::widget_scene::Motion)
COMPONENT(engine::widget_scene::Card)
COMPONENT(engine::widget_scene::CardList)
COMPONENT(engine::widget_scene::Pages)
COMPONENT(engine::widget_scene::Popup)
COMPONENT(engine::widget_scene::Controls)
COMPONENT(engine::widget_scene::Court)
COMPONENT(engine::widget_scene::WidgetScene)

namespace engine {

// Registers the root component under the name by which the scene is opened, so it has to run
// before that.
void DefineWidgetScene() { Scenes::Define<widget_scene::WidgetScene>("engine"); }

}  // namespace engine
