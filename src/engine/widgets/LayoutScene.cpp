/*
 * Puts together an example screen from common widgets, with a list of rows, tabs and a popup, all
 * filled with fixed contents. ExampleScreen does the work when it wakes: it copies the row pattern
 * into the list, fills the copies and then lets the grid place them. Claiming merely switches rows
 * or the popup on and off. DefineLayoutScene makes the screen known as the scene "layouts".
 */
#include "engine/widgets/LayoutScene.h"

#include "engine/Engine.h"
#include "engine/Scene.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Sprite.h"
#include "engine/world/Camera.h"

namespace engine::layout_scene {

struct ExampleRow : Component {
    Child<Sprite> NAMED(itemSprite);
    Child<Label> NAMED(nameLabel);
    Child<Label> NAMED(noteLabel);
    Child<Label> NAMED(timeLabel);
    Click NAMED(claimButton, &ExampleRow::ClickClaim);
    void ClickClaim() { Off(); }
};

// The three stand on one object, so rows that are made below the list are the ones that its grid
// arranges and its view scrolls.
struct ExampleList : Component {
    Beside<Panel> NAMED(panel);
    Beside<ScrollView> NAMED(scrollView);
    Beside<Grid> NAMED(grid);
};

struct ExamplePopup : Component {
    Beside<Panel> NAMED(panel);
    Beside<Sprite> NAMED(ground);
    Beside<TouchBox> NAMED(touches);
    Child<Label> NAMED(questionLabel);
    // The three buttons share one method, so a yes does no more than close the popup.
    Click NAMED(closeButton, &ExamplePopup::ClickClose);
    Click NAMED(cancelButton, &ExamplePopup::ClickClose);
    Click NAMED(okButton, &ExamplePopup::ClickClose);
    void OnWake() override {
        questionLabel->SetText("Claim all of it? What does not fit into the store room stays here.");
    }
    void ClickClose() { Off(); }
};

struct ExampleScreen : Component {
    Child<Camera> NAMED(camera);
    Click NAMED(backButton, &ExampleScreen::ClickBack);
    Child<Label> NAMED(goldLabel);
    Clicks NAMED(tabs, 3, &ExampleScreen::ClickTab);
    Child<Label> NAMED(countLabel);
    Child<ExampleList> NAMED(list);
    Click NAMED(claimAllButton, &ExampleScreen::ClickClaimAll);
    Template<ExampleRow> NAMED(rowPattern);
    Child<ExamplePopup> NAMED(popup, StartsOff);

    void OnWake() override {
        goldLabel->SetText("128,450");
        // Called by hand, so that one tab is marked before anybody clicks.
        ClickTab(0);
        struct Good {
            const char *Name, *Note, *Time, *Picture;
        };
        constexpr Good goods[] = {{"Player Scouting x1", "Good for one draw.", "6d 23h", "kit/tile 🎟️"},
                                  {"Gold x50,000", "League reward: second place.", "2d 5h", "kit/tile 🪙"},
                                  {"Sports Drink x30", "Welcome back!", "11h 40m", "kit/tile 🥤"}};
        for (int i = 0; i < 9; i++) {
            ExampleRow* row = MakeInstance(rowPattern.Get(), list->GetObject());
            // Three goods serve nine rows in turn: rows 0, 3 and 6 show the first.
            const Good& good = goods[i % 3];
            row->nameLabel->SetText(good.Name);
            row->noteLabel->SetText(good.Note);
            row->timeLabel->SetText(good.Time);
            row->itemSprite->SetName(good.Picture);
        }
        // After the loop, so that one pass places all nine rows.
        list->grid->Reposition();
        // A fixed text: it has to follow the number of rows in the loop above.
        countLabel->SetText("9/100");
    }
    void ClickBack() { Engine::GetInstance()->Quit(); }
    // Sets the picture of each tab anew, so no earlier choice has to be remembered. Each tab needs
    // a Sprite on its object.
    void ClickTab(int tab) {
        for (int i = 0; i < tabs.Count(); i++)
            tabs[i].GetComponent<Sprite>()->SetName(i == tab ? "kit/tab:on" : "kit/tab");
    }
    void ClickClaimAll() { popup->On(); }
};

}  // namespace engine::layout_scene

COMPONENT(engine::layout_scene::ExampleRow)
COMPONENT(engine::layout_scene::ExampleList)
COMPONENT(engine::layout_scene::ExamplePopup)
COMPONENT(engine::layout_scene::ExampleScreen)

namespace engine {

void DefineLayoutScene() { Scenes::Define<layout_scene::ExampleScreen>("layouts"); }

}  // namespace engine
