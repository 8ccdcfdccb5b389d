/*
 * Builds small pictures of labels, grounds and buttons and checks which faults FindFaults()
 * reports for them. The fixture's makers put named widgets on the stage; a test then changes a
 * size, a place or a look and asks again, so that the answer shows what the change did. The answer
 * is a list of sentences, empty when there is nothing to report. Places count from the middle of a
 * picture 1280 wide and 720 high.
 */
#include "engine/widgets/Faults.h"

#include <gmock/gmock.h>

#include "Stage.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Sprite.h"

using namespace engine;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

struct FaultsTest : Stage {
    Label* Write(const char* name, const char* text, glm::vec2 place = {0, 0}) {
        Label* label = Make<Label>(name, nullptr, place);
        label->SetSize(200, 30);
        label->SetText(text);
        return label;
    }
    Sprite* Ground(const char* name, const char* look, glm::vec2 place = {0, 0}, glm::vec2 size = {300, 60},
                   Object* parent = nullptr) {
        Sprite* sprite = Make<Sprite>(name, parent, place);
        sprite->SetSize(size.x, size.y);
        sprite->SetName(look);
        return sprite;
    }
    TouchBox* Button(const char* name, glm::vec2 place, Object* parent = nullptr) {
        TouchBox* box =
            Ground(name, "kit/button", place, {100, 50}, parent)->GetObject()->AddComponent<TouchBox>();
        box->Clicked.Add([](TouchBox&) {});
        return box;
    }
};

TEST_F(FaultsTest, TextsNeedRoom) {
    Label* label = Write("label", "Short");
    EXPECT_THAT(FindFaults(), IsEmpty());
    label->SetText("This is much too long for the place where it stands");
    EXPECT_THAT(FindFaults(), ElementsAre(HasSubstr("is cut")));
    label->SetText("Short");
    // The label is 200 wide around x = 640, the right rim of the picture, so it reaches from 540
    // to 740.
    label->GetObject()->SetLocalPosition({640, 0, 0});
    EXPECT_THAT(FindFaults(), ElementsAre(HasSubstr("runs out of the picture")));
}

TEST_F(FaultsTest, TextsDontCoverEachOther) {
    Write("lower", "One text");
    Object* upper = Write("upper", "Other one", {10, 5})->GetObject();
    EXPECT_THAT(FindFaults(), ElementsAre("upper \"Other one\" lies over lower \"One text\""));
    // Switching the upper text off and on again brings it in after the popup, which thereby comes
    // to lie between the two texts.
    upper->Off();
    Ground("popup", "kit/popup");
    upper->On();
    EXPECT_THAT(FindFaults(), IsEmpty()) << "a ground between them hides the lower one";
}

TEST_F(FaultsTest, NothingHidesATextUnlessItOpensOverIt) {
    Write("label", "6/6");
    Sprite* ground = Ground("ground", "kit/paper");
    EXPECT_THAT(FindFaults(), ElementsAre("ground \"kit/paper\" hides label \"6/6\""));
    // Now the ground covers only x from -20 to 20 of a label that reaches from -100 to 100.
    ground->SetSize(40, 60);
    EXPECT_EQ(FindFaults().size(), 1u) << "a few letters are enough";
    ground->SetName("kit/popup");
    EXPECT_THAT(FindFaults(), IsEmpty());
    ground->SetSize(300, 60);
    EXPECT_THAT(FindFaults(), IsEmpty());
    ground->SetName("kit/paper");
    // A ground as large as the picture is accepted even with the look that was a fault at 300 by
    // 60.
    ground->SetSize(1280, 720);
    EXPECT_THAT(FindFaults(), IsEmpty());
}

TEST_F(FaultsTest, ButtonsAreReachedInTheirMiddle) {
    Button("button", {0, 0});
    EXPECT_THAT(FindFaults(), IsEmpty());
    // This one reaches from -30 to 70 and so covers 0, the middle of the first button. The first
    // covers the middle of this one too, but lies below it, hence a single fault.
    TouchBox* other = Button("other", {20, 0});
    EXPECT_THAT(FindFaults(), ElementsAre(HasSubstr("other lies over it")));
    other->SetArea({0, 0}, {5000, 5000});
    EXPECT_THAT(FindFaults(), IsEmpty()) << "what covers the screen stands before it";
}

TEST_F(FaultsTest, ButtonsOfAListAreScrolledIntoView) {
    auto* list = Make<ScrollView>("list");
    list->GetPanel()->SetClipping(true);
    list->GetPanel()->SetClipRegion({0, 0}, {200, 100});
    // The window shows y from -50 to 50, so a button at -300 has to be scrolled to. The list must
    // stand at 0 again after the search.
    Button("row", {0, -300}, list->GetObject());
    EXPECT_THAT(FindFaults(), IsEmpty());
    EXPECT_EQ(list->GetObject()->LocalPosition().y, 0);
}

TEST_F(FaultsTest, RowsBeginWithWholeTabs) {
    auto* row = Make<ScrollView>("row");
    row->Direction = ScrollDirection::Horizontal;
    row->GetPanel()->SetClipping(true);
    row->GetPanel()->SetClipRegion({0, 0}, {200, 100});
    Button("first", {-50, 0}, row->GetObject());
    Button("second", {150, 0}, row->GetObject());
    EXPECT_THAT(FindFaults(), IsEmpty()) << "a finger brings it into view";
    // It reaches from 40 to 140, across the rim at 100. The first fills -100 to 0 and is whole;
    // the second begins right at the rim and is wholly outside.
    Button("torn", {90, 0}, row->GetObject());
    EXPECT_THAT(FindFaults(), ElementsAre("row/torn is cut at the rim of its row"));
    row->GetPanel()->SetClipRegion({0, 0}, {200, 300});
    EXPECT_THAT(FindFaults(), IsEmpty()) << "half a card tells that more follow";
    row->GetPanel()->SetClipRegion({0, 0}, {200, 100});
    // The first now reaches from -160 to -60 and the second from 40 to 140. Both are cut, but the
    // row no longer stands at its beginning.
    row->MoveBy({-60, 0, 0});
    EXPECT_THAT(FindFaults(), IsEmpty()) << "it was scrolled";
}

}  // namespace
