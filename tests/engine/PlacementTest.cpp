/*
 * Declares components whose labels, sprites, buttons and lists are given no positions, and checks
 * that they receive usable ones by themselves. Scenes or objects are made from them, then their
 * areas are compared with the screen and with each other, and buttons are tapped to see that they
 * can be reached. Parts of the world, the origin of scroll panels and places already given must
 * stay as they are. The camera and the taps come from the shared stage.
 */
#include "engine/widgets/Placement.h"

#include "Stage.h"
#include "engine/Scene.h"
#include "engine/input/Finger.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/PopupGround.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Sprite.h"

namespace engine::placement_test {

struct Card : Component {
    Child<Label> NAMED(nameLabel);
    Child<Sprite> NAMED(face);
    // Taps reach the method named here, which counts them so that a test can tell which card was
    // hit.
    Click NAMED(pick, &Card::ClickPick);
    int clicks = 0;
    void ClickPick() { clicks++; }
};

struct Popup : Component {
    Beside<PopupGround> NAMED(ground);
    Child<Label> NAMED(text);
    Click NAMED(close, &Popup::ClickClose);
    void ClickClose() { Off(); }
};

// A part of the world with something to read beside it.
struct World : Component {
    // A camera of its own and a bare object, which must stay at the origin, next to a label, which
    // must not.
    Child<Camera> NAMED(eye);
    Child<Object> NAMED(ground);
    Child<Label> NAMED(score);
};

struct Captioned : Component {
    Click NAMED(open, &Captioned::ClickOpen);
    // Placed within the button instead of beside it, so the two are meant to overlap.
    Child<Label> NAMED(openLabel, Inside(open));
    void ClickOpen() {}
};

struct ScrolledGrid : Component {
    Beside<Panel> NAMED(panel);
    Beside<ScrollView> NAMED(scroll);
    Beside<Grid> NAMED(grid);
};
struct Lists : Component {
    Child<Label> NAMED(title);
    Children<ScrolledGrid> NAMED(lists, 2);
};

// Crowded on purpose: many parts of different kinds and sizes have to share one screen. The popup
// starts off, as it would cover the others.
struct Screen : Component {
    Child<Label> NAMED(title);
    Children<Sprite> NAMED(stars, 5);
    Clicks NAMED(tabs, 12, &Screen::ClickTab);
    Children<Card> NAMED(cards, 9);
    Child<Object> NAMED(effects);
    Child<Grid> NAMED(list);
    Template<Card> NAMED(pattern);
    Child<Popup> NAMED(popup, StartsOff);
    // Tabs count from 0, so -1 means that none was tapped.
    int lastTab = -1;
    void ClickTab(int tab) { lastTab = tab; }
};

}  // namespace engine::placement_test

// These stand outside the namespace and therefore give the full names.
COMPONENT(engine::placement_test::Card)
COMPONENT(engine::placement_test::Popup)
COMPONENT(engine::placement_test::World)
COMPONENT(engine::placement_test::Captioned)
COMPONENT(engine::placement_test::ScrolledGrid)
COMPONENT(engine::placement_test::Lists)
COMPONENT(engine::placement_test::Screen)

namespace engine::placement_test {

// The object's own area, or, if it has none, that of what lies below it. A card is an example: it
// only holds other parts.
Rect AreaOnScreen(const Object& object) {
    Rect area = AreaIn(object, nullptr);
    return area.IsEmpty() ? AreaBelow(object) : area;
}

TEST_F(Stage, EveryThingGetsAPlaceOfItsOwnOnTheScreen) {
    // Loading a scene must not take away the camera through which the test looks and taps.
    camera->GetObject()->KeepAcrossScenes();
    // This is half the height, so the view is 1080 high around the origin, as in the rectangle
    // used below.
    camera->Size = 540;
    Scenes::Define<Screen>("screen");
    Object* top = Scenes::Load("screen")->Objects()[0];
    std::vector<Object*> parts = top->Children();
    for (size_t i = 0; i < parts.size(); i++) {
        if (!parts[i]->IsActive()) continue;
        Rect area = AreaOnScreen(*parts[i]);
        // Cutting an area by the screen leaves it unchanged only if it lies wholly inside.
        EXPECT_EQ(Intersect(area, {-960, -540, 1920, 1080}), area)
            << parts[i]->Name() << " reaches over the edge";
        // Starting at i + 1 compares each pair once and nothing with itself.
        for (size_t k = i + 1; k < parts.size(); k++) {
            if (parts[k]->IsActive())
                EXPECT_TRUE(Intersect(area, AreaOnScreen(*parts[k])).IsEmpty())
                    << parts[i]->Name() << " and " << parts[k]->Name();
        }
    }
    // So everything can be worked.
    Screen* screen = top->GetComponent<Screen>();
    // The last of the twelve tabs, and then the last of the nine cards, are the likeliest to be
    // pushed off or covered.
    Tap("Screen/tabs11");
    EXPECT_EQ(screen->lastTab, 11);
    Tap("Screen/cards8/pick");
    EXPECT_EQ(screen->cards[8].clicks, 1);

    // There is room for copies of the pattern.
    for (int i = 0; i < 4; i++) MakeInstance(screen->pattern.Get(), screen->list->GetObject());
    // The copies are added after the grid was made, so it has to arrange them before they can be
    // tapped.
    screen->list->Reposition();
    for (Object* copy : screen->list->GetObject()->Children()) Tap(*copy->GetComponent<Card>()->pick);

    // A popup stands over the middle and lets no touch through.
    screen->popup->On();
    Rect ground = AreaOnScreen(*screen->popup->GetObject());
    EXPECT_NEAR(ground.x + ground.width / 2, 0, 1);
    EXPECT_NEAR(ground.y + ground.height / 2, 0, 1);
    Tap("Screen/popup/close");
    EXPECT_FALSE(screen->popup->IsActive());
}

TEST_F(Stage, TheWorldIsNotMoved) {
    // The card puts a second component into the same scene, so the world has to stay at the origin
    // even with something to be placed next to it.
    Scenes::Define<World, Card>("match");
    Scenes::Load("match");
    World* world = Scenes::FindObject("World")->GetComponent<World>();
    EXPECT_EQ(world->GetObject()->Position(), glm::vec3(0));
    EXPECT_EQ(world->ground->Position(), glm::vec3(0));
    EXPECT_NE(world->score->GetObject()->Position(), glm::vec3(0));
}

// Screens reset a list by putting its panel to the origin.
TEST_F(Stage, ScrollPanelsStandAtTheOrigin) {
    Scenes::Define<Lists>("lists");
    Lists* lists = Scenes::Load("lists")->Find("Lists")->GetComponent<Lists>();
    // Both panels stay at the origin, so their different places must show in their areas. That
    // also lets these areas be compared directly at the end.
    for (ScrolledGrid& list : lists->lists) {
        EXPECT_EQ(list.GetObject()->LocalPosition(), glm::vec3(0));
        for (int i = 0; i < 3; i++) Object::Create("row", list.GetObject())->AddComponent<Label>();
        list.grid->Reposition();
        Rect window = list.panel->Area();
        EXPECT_FALSE(Intersect(window, {-640, -360, 1280, 720}).IsEmpty());
        // Measured from the list's own object, like the panel's area, so that the window can be
        // asked whether it holds the middle of the first row.
        Rect first = AreaIn(*list.GetObject()->Children()[0], list.GetObject());
        EXPECT_TRUE(window.Contains(first.x + first.width / 2, first.y + first.height / 2));
    }
    EXPECT_TRUE(Intersect(lists->lists[0].panel->Area(), lists->lists[1].panel->Area()).IsEmpty());
}

TEST_F(Stage, LettersOfAButtonFillIt) {
    Captioned* captioned = Object::Create("object")->AddComponent<Captioned>();
    Object& button = *captioned->open->GetObject();
    // Both areas are in the button's own coordinates, so wherever the button was put does not
    // matter.
    Rect text = AreaIn(*captioned->openLabel->GetObject(), &button), area = AreaIn(button, &button);
    EXPECT_NEAR(text.x + text.width / 2, area.x + area.width / 2, 0.1f);
    EXPECT_GT(text.width, area.width * 0.8f);
}

TEST_F(Stage, WhatHasAPlaceKeepsIt) {
    Object* object = Object::Create("object");
    Card* card = object->AddComponent<Card>();
    glm::vec3 place = card->face->GetObject()->LocalPosition();
    // Differing places show that the card was arranged at all; otherwise the comparison below
    // would prove nothing.
    EXPECT_NE(place, card->nameLabel->GetObject()->LocalPosition());
    // A second component on the same object brings parts of its own, which must fit in without
    // moving the card's.
    object->AddComponent<Popup>();
    EXPECT_EQ(card->face->GetObject()->LocalPosition(), place);
}

}  // namespace engine::placement_test
