/*
 * Builds small trees of widgets, sets them up or sends them touches, keys and text, and checks
 * pixels, drawing order, sizes or events. The first fixture adds coloured pictures to the stage,
 * and a second one derived from it prepares a list of ten rows for the scrolling tests. Raw input
 * takes effect when a frame runs, so a frame stands between input and check. Widgets are placed
 * from the middle with y upwards, while raw touches are in screen pixels, where the middle is
 * (640, 360).
 */
#include <gmock/gmock.h>

#include <fstream>

#include "Stage.h"
#include "core/common/Log.h"
#include "engine/Scene.h"
#include "engine/input/Clipboard.h"
#include "engine/input/Finger.h"
#include "engine/input/Input.h"
#include "engine/input/InputMethod.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/CenterOnChild.h"
#include "engine/widgets/Dropdown.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Slider.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/SpriteCatalogue.h"
#include "engine/widgets/Table.h"
#include "engine/widgets/TextInput.h"
#include "engine/widgets/Toggle.h"

using namespace engine;
using testing::ElementsAre;

namespace {

// A picture of one even colour, so that pixels can be compared.
struct WidgetsTest : Stage {
    // White leaves the colour set on a picture unchanged in its pixels, so tests can compare with
    // that colour directly.
    std::shared_ptr<Texture> white = std::make_shared<Texture>(2, 2, Color{1, 1, 1});

    Picture* Plain(const char* name, Color color, Object* parent = nullptr, glm::vec2 place = {0, 0}) {
        Picture* picture = Make<Picture>(name, parent, place);
        picture->SetTexture(white);
        picture->SetColor(color);
        return picture;
    }
    // Drops z, so that places can be compared with plain pairs.
    glm::vec2 PlaceOf(const Component& component) { return component.GetObject()->LocalPosition(); }
};

TEST_F(WidgetsTest, AlphaMultipliesDownTheTree) {
    Panel* panel = Make<Panel>("panel");
    Picture* below = Plain("below", {1, 1, 1}, panel->GetObject());
    Picture* child = Plain("child", {1, 1, 1}, below->GetObject(), {200, 0});
    // The child has 1 of its own, times 0.5 of its parent, times 0.5 of the panel, which makes
    // 0.25. It stands 200 to the side, so that its pixel shows it alone.
    panel->SetAlpha(0.5f);
    below->SetAlpha(0.5f);
    EXPECT_EQ(child->FinalAlpha(), 0.25f);
    EXPECT_NEAR(At(200, 0).r, 0.25f, 0.01f);
    EXPECT_NEAR(At(0, 0).r, 0.25f, 0.01f);
    below->SetAlpha(0.005f);  // as good as hidden
    EXPECT_TRUE(Drawn().empty());
}

TEST_F(WidgetsTest, DepthOrdersWithinPanelsAndPanelsAmongThemselves) {
    Panel* upper = Make<Panel>("upper");
    Panel* lower = Make<Panel>("lower");
    // The depth of a widget counts only inside its panel: c has the lowest, -5, and is still drawn
    // last because its panel has 2.
    upper->SetDepth(2);
    Plain("c", {1, 0, 0}, upper->GetObject())->SetDepth(-5);
    Plain("b", {0, 1, 0}, lower->GetObject())->SetDepth(7);
    Plain("a", {0, 0, 1}, lower->GetObject())->SetDepth(3);
    EXPECT_THAT(Drawn(), ElementsAre("lower/a", "lower/b", "upper/c"));
    // Now 3 against 2 puts this panel on top, and in it b with depth 7 covers a with 3, so the
    // pixel is green.
    lower->SetDepth(3);
    EXPECT_EQ(At(0, 0), (Color{0, 1, 0}));
}

// A list in a popup lies directly above it, whatever depths others have; so do its touches.
TEST_F(WidgetsTest, PanelsWithoutADepthBelongToTheOneAround) {
    Plain("ground", {0, 0, 0});  // its top object gets a panel by itself
    Object* top = Object::Create("screen");
    Panel* popup = Make<Panel>("popup", top);
    // popup and other share depth 10, so between them it counts which was shown last. The list has
    // no depth and comes right after the panel that holds it, which puts row over button in spite
    // of button's 9.
    popup->SetDepth(10);
    Panel* list = Make<Panel>("list", popup->GetObject());
    Panel* other = Make<Panel>("other", top);
    other->SetDepth(10);
    Plain("row", {0, 0, 0}, list->GetObject());
    Plain("button", {0, 0, 0}, popup->GetObject())->SetDepth(9);
    Plain("cover", {0, 0, 0}, other->GetObject());
    Plain("late", {0, 0, 0}, top);
    EXPECT_THAT(Drawn(), ElementsAre("ground", "screen/late", "screen/popup/button", "screen/popup/list/row",
                                     "screen/other/cover"));
    popup->GetObject()->Off();
    popup->GetObject()->On();  // the one shown last is on top
    EXPECT_EQ(Drawn().back(), "screen/popup/list/row");

    // All five boxes lie on the middle of the screen, so only the drawing order can decide who
    // gets the touch.
    for (const char* path : {"row", "button", "cover", "late", "ground"})
        Scenes::FindObject(path)->AddComponent<TouchBox>();
    EXPECT_EQ(Input::BoxAt({640, 360})->GetObject()->Name(), "row");
}

// Effects take a place before or behind a widget by the number of its queue.
TEST_F(WidgetsTest, LikeNeighboursShareAQueue) {
    Panel* first = Make<Panel>("first");
    Panel* second = Make<Panel>("second");
    second->SetDepth(1);
    Widget* sprite = Make<Sprite>("sprite", first->GetObject());
    Widget* sameAtlas = Make<Sprite>("sameAtlas", first->GetObject());
    Widget* label = Make<Label>("label", first->GetObject());
    Widget* above = Make<Sprite>("above", second->GetObject());
    // Queues are dealt out while a frame runs, so before the first one there is none.
    EXPECT_FALSE(sprite->DrawQueue());
    engine.Frame(0.1f);
    // Counting starts at 3000 and goes up when the next widget drawn is of another kind. The last
    // sprite gets 3002 instead of sharing 3000, since it is drawn after the label.
    EXPECT_EQ(sprite->DrawQueue(), 3000);
    EXPECT_EQ(sameAtlas->DrawQueue(), 3000);
    EXPECT_EQ(label->DrawQueue(), 3001);
    EXPECT_EQ(above->DrawQueue(), 3002);
    // A panel with a first queue of its own starts there, whatever the panels below have used up.
    second->SetFirstQueue(3050);
    label->GetObject()->Off();
    engine.Frame(0.1f);
    EXPECT_EQ(above->DrawQueue(), 3050);
    EXPECT_FALSE(label->DrawQueue());
}

TEST_F(WidgetsTest, WidgetsMoveToThePanelOfTheirNewParent) {
    Panel* first = Make<Panel>("first");
    Panel* second = Make<Panel>("second");
    Picture* group = Plain("group", {1, 0, 0}, first->GetObject());
    Picture* child = Plain("child", {1, 0, 0}, group->GetObject());
    // A window of 10 by 10 around the middle reaches 5 to each side, so x = 20 is cut off once the
    // group belongs to this panel.
    second->SetClipRegion({0, 0}, {10, 10});
    group->GetObject()->SetParent(second->GetObject());
    // Only the group was moved; the child below it has to change its panel as well.
    EXPECT_EQ(child->GetPanel(), second);
    EXPECT_EQ(At(0, 0), (Color{1, 0, 0}));
    EXPECT_EQ(At(20, 0), (Color{0, 0, 0}));
    second->Destroy();  // the panel alone: the next one above takes over
    engine.Frame(0.1f);
    EXPECT_EQ(At(20, 0), (Color{1, 0, 0}));
}

TEST_F(WidgetsTest, SizePivotAndAspect) {
    Widget* widget = Make<Widget>("widget");
    widget->SetSize(200, 100);
    EXPECT_EQ(widget->Area(), (Rect{-100, -50, 200, 100}));
    // A new pivot leaves the widget where it is on the screen: the object moves to the upper left
    // corner, and the area, counted from there, now reaches 200 to the right and 100 down.
    widget->SetPivot(Pivot::TopLeft);
    EXPECT_EQ(PlaceOf(*widget), glm::vec2(-100, 50));
    EXPECT_EQ(widget->Area(), (Rect{0, -100, 200, 100}));
    // The ratio is the present one, 200 to 100: a width of 300 gives a height of 150, and later a
    // height of 50 gives a width of 100.
    widget->SetKeptAspect(KeptAspect::BasedOnWidth);
    widget->SetWidth(300);
    EXPECT_EQ(widget->Size(), glm::vec2(300, 150));
    widget->SetKeptAspect(KeptAspect::BasedOnHeight);
    widget->SetHeight(50);
    EXPECT_EQ(widget->Size(), glm::vec2(100, 50));
}

TEST_F(WidgetsTest, LabelsKnowTheirSizeAtOnce) {
    Label* label = Make<Label>("label");
    label->SetOverflow(TextOverflow::ResizeFreely);
    label->SetFontSize(30);
    // The colour marks take no room, so four digits come out exactly twice as wide as these two.
    // No frame runs in this test: sizes must be right directly after each setter.
    label->SetText("[FF0000]12[-]");
    float narrow = label->Width();
    label->SetText("1234");
    EXPECT_NEAR(label->Width(), narrow * 2, 0.01f);
    EXPECT_EQ(label->Height(), 30);
    label->SetOverflow(TextOverflow::ResizeHeight);
    label->SetWidth(narrow);
    label->SetSpacing(0, 4);
    EXPECT_EQ(label->ShownText(), "12\n34");
    EXPECT_EQ(label->Height(), 73);  // 1.3 times 30, 4 more, and the second line
    // The second line, 34, no longer fits, so the label counts as cut until it takes the width of
    // the whole text.
    label->SetMaxLines(1);
    EXPECT_TRUE(label->IsCut());
    label->MakePixelPerfect();
    EXPECT_NEAR(label->Width(), narrow * 2, 0.01f);
}

TEST_F(WidgetsTest, SpritesTakeTheirNaturalSize) {
    std::string path = testing::TempDir() + "sprites.txt";
    // The stream is a temporary, closed at the end of this statement, so the file is complete when
    // it is read. Its fifth line has one number instead of two and must be reported with its
    // place.
    std::ofstream(path) << "# sizes\nstar = 40 30\nicon_* = 64 64\nicon_big_* = 128 128\nbroken = 3\n";
    Log::Clear();
    Log::SetQuiet(true);
    SpriteCatalogue& catalogue = Engine::Get<SpriteCatalogue>();
    catalogue.Read(path);
    EXPECT_TRUE(Log::Contains(path + ":5"));
    Sprite* sprite = Make<Sprite>("sprite");
    // The name has to be set first, since the natural size is looked up by it.
    auto sizeOf = [&](const char* name) {
        sprite->SetName(name);
        sprite->MakePixelPerfect();
        return sprite->Size();
    };
    EXPECT_EQ(sizeOf("star"), glm::vec2(40, 30));
    EXPECT_EQ(sizeOf("icon_7"), glm::vec2(64, 64));
    // This name fits both icon patterns and takes the size of the longer one.
    EXPECT_EQ(sizeOf("icon_big_7"), glm::vec2(128, 128));
    // Counted after the broken line was reported, so the difference comes from the unknown name
    // alone: asked for twice, warned about once.
    size_t before = Log::Count(LogLevel::Warning);
    EXPECT_EQ(sizeOf("unheard of"), SpriteCatalogue::DefaultSize);
    sizeOf("unheard of");
    Log::SetQuiet(false);
    EXPECT_EQ(Log::Count(LogLevel::Warning), before + 1);
    sprite->SetName("");
    EXPECT_TRUE(Drawn().empty());
}

TEST_F(WidgetsTest, PicturesShowAPartOfTheirTexture) {
    // Red but for a quarter of 10 by 10 pixels. SetBlock counts rows from the top, so y = 0 begins
    // the upper half.
    auto texture = std::make_shared<Texture>(20, 20, Color{1, 0, 0});
    // Upper right
    texture->SetBlock(10, 0, 10, 10, std::vector<Texture::Pixel>(100, Texture::ToPixel({0, 1, 0})));
    Picture* picture = Make<Picture>("picture");
    picture->SetTexture(texture);
    EXPECT_EQ(At(30, 30), (Color{0, 1, 0}));
    EXPECT_EQ(At(30, -30), (Color{1, 0, 0}));
    // Shares of the texture, with y counted from below: from its middle to the upper right corner,
    // which leaves only green.
    picture->SetUvRect({0.5f, 0.5f, 0.5f, 0.5f});
    EXPECT_EQ(At(-30, -30), (Color{0, 1, 0}));
    // 0.75 is the horizontal middle of the part shown. A widget of 40 by 80 has room for half the
    // width of the square texture, 0.5 to 1, so x = -15 is still green. At 80 by 80 the whole
    // width is shown, and x = -30 falls on 0.125, in the red.
    picture->Fill(0.75f);  // nothing is stretched, whatever becomes of the widget
    picture->SetSize(40, 80);
    EXPECT_EQ(At(-15, 30), (Color{0, 1, 0}));
    picture->SetSize(80, 80);
    EXPECT_EQ(At(-30, 30), (Color{1, 0, 0}));
    picture->SetTexture(nullptr);
    EXPECT_TRUE(Drawn().empty());
}

TEST_F(WidgetsTest, GridsAndTables) {
    Grid* grid = Make<Grid>("grid");
    std::vector<Object*> cells;
    for (int i = 0; i < 5; i++) cells.push_back(Object::Create("cell", grid->GetObject()));
    // Takes cells by reference, so it also serves the table below once cells holds its rows.
    auto places = [&] {
        std::vector<glm::vec2> list;
        for (Object* cell : cells) list.emplace_back(cell->LocalPosition());
        return list;
    };
    grid->CellWidth = 100, grid->CellHeight = 50, grid->MaxPerLine = 2;
    // The first layout passes over this cell: it stays at (0, 0), and the next one gets the place
    // at (100, 0).
    cells[1]->Off();
    grid->Reposition();
    using V = glm::vec2;
    EXPECT_THAT(places(), ElementsAre(V(0, 0), V(0, 0), V(100, 0), V(0, -50), V(100, -50)));
    // With two cells to a column, five cells need three columns. Centred, they go from -100 to 100
    // across and from 25 to -25 down, and the inactive cell has a place too.
    grid->Order = GridOrder::Columns;
    grid->Corner = Pivot::Center;
    grid->SkipsInactive = false;
    grid->Reposition();
    EXPECT_THAT(places(), ElementsAre(V(-100, 25), V(-100, -25), V(0, 25), V(0, -25), V(100, 25)));

    Table* table = Make<Table>("table");
    for (glm::vec2 size : {V(100, 20), V(50, 40), V(60, 10)})
        Make<Widget>("row", table->GetObject())->SetSize(size.x, size.y);
    // With a margin of 5 around each cell the first column is 110 wide, so the second widget
    // stands at 110 + 5 + 25 = 140. The first row is 40 + 10 = 50 high, so the third stands 50 + 5
    // + 5 = 60 down, and at x = 5 + 30 = 35, as small widgets keep to the upper left of their
    // cell.
    table->Columns = 2;
    table->Padding = {5, 5};
    table->Reposition();
    cells = table->GetObject()->Children();
    EXPECT_THAT(places(), ElementsAre(V(55, -15), V(140, -25), V(35, -60)));
}

// A window of 200 by 200 on ten rows of 50. At first rows 0 to 3 fill it, with their centres at
// 75, 25, -25 and -75; the content can go up by 500 - 200 = 300.
struct ScrollTest : WidgetsTest {
    ScrollView* view = Make<ScrollView>("list");
    int stops = 0;

    ScrollTest() {
        view->GetPanel()->SetClipRegion({0, 0}, {200, 200});
        for (int i = 0; i < 10; i++) {
            Picture* row = Plain(("row" + std::to_string(i)).c_str(), {float(i) / 10, 1, 0},
                                 view->GetObject(), {0, 75 - 50 * i});
            row->SetSize(200, 50);
            row->GetObject()->AddComponent<TouchBox>();
        }
        view->StoppedMoving.Add([this] { stops++; });
    }
    float Scrolled() { return view->GetObject()->LocalPosition().y; }
};

TEST_F(ScrollTest, DragsMoveTheContentBehindAWindowThatStandsStill) {
    // Without momentum the content stays where the finger left it, so distances can be compared
    // exactly.
    view->HasMomentum = false;
    Drag("list/row1", {30, 100});
    EXPECT_NEAR(Scrolled(), 100, 0.01f);
    EXPECT_EQ(view->GetObject()->LocalPosition().x, 0);
    // The panel moves along with its rows, so its clip window has to be shifted by the same 100
    // the other way to stay in place.
    EXPECT_NEAR(view->GetPanel()->ClipOffset().y, -100, 0.01f);
    EXPECT_EQ(At(0, 99).g, 1);
    EXPECT_EQ(At(0, 101).g, 0);
    engine.Frame(0.1f);
    EXPECT_EQ(stops, 1);

    // What lies outside of the window can't be touched.
    EXPECT_THROW(Tap("list/row0"), std::exception);
    view->SetEnabled(false);
    Drag("list/row3", {0, 50});
    EXPECT_NEAR(Scrolled(), 100, 0.01f);
}

TEST_F(ScrollTest, FollowsOneOfTwoFingers) {
    Input& input = Engine::Get<Input>();
    view->HasMomentum = false;
    // Both touches start inside the window, 60 below and 60 above its middle.
    input.Press(1, {600, 300});
    input.Press(2, {680, 420});
    engine.Frame(0.1f);
    input.Move(1, {600, 320});
    engine.Frame(0.1f);
    // Finger 2 moves for the first time in the first round and is followed from then on. The sum
    // is 20 from before, 20 of finger 1 and 40 of finger 2; the last 20 of finger 1 no longer
    // count.
    for (int way : {20, 40}) {
        input.Move(1, {600, 320 + way});
        input.Move(2, {680, 420 + way});
        engine.Frame(0.1f);
    }
    // Both moved in the frame in which the second one took over.
    EXPECT_NEAR(Scrolled(), 20 + 20 + 40, 0.01f);
    // Finger 1 isn't followed any more, so its release changes nothing, and finger 2 adds 20 by
    // going from 460 to 480.
    input.Release(1);
    input.Move(2, {680, 480});
    engine.Frame(0.1f);
    EXPECT_NEAR(Scrolled(), 100, 0.01f);
}

TEST_F(ScrollTest, RunsOnAndComesBackWhenItHasLeftTheWindow) {
    Drag("list/row2", {0, 60}, 3);
    float atRelease = Scrolled();
    engine.Frames(5);
    EXPECT_GT(Scrolled(), atRelease + 5);
    view->Stop();
    // Ten short of the end, so that the drag goes past it. Row 7 now stands at -275 + 290 = 15,
    // inside the window, where it can be touched.
    view->MoveTo({0, 290, 0});
    Drag("list/row7", {0, 100});
    EXPECT_GT(Scrolled(), 300);
    engine.Frames(120);
    EXPECT_NEAR(Scrolled(), 300, 0.01f);  // the end of ten rows in a window of four
    EXPECT_FALSE(view->IsMoving());
    view->ResetPosition();
    EXPECT_NEAR(Scrolled(), 0, 0.01f);
    Engine::Get<Input>().MoveMouse({640, 360});
    Engine::Get<Input>().TurnWheel(-1);
    engine.Frame(0.1f);
    EXPECT_GT(Scrolled(), 50);
}

TEST_F(ScrollTest, ItsBarIsDrawnOnlyByTheCameraThatSeesTheList) {
    auto* front = Make<Camera>("front");
    front->Depth = 1;
    // This camera sees layer 5 alone, and the list isn't on it. The bar is listed under the name
    // of the view, so drawing it here as well would make the count 2.
    front->Layers = 1 << 5;
    std::vector<std::string> drawn = Drawn();
    EXPECT_EQ(std::ranges::count(drawn, "list"), 1);
}

TEST_F(ScrollTest, CentersOnTheNearestChild) {
    CenterOnChild* center = view->GetObject()->AddComponent<CenterOnChild>();
    std::string chosen;
    bool hasArrived = false;
    // The choice is told when the finger lets go, the arrival only some frames later.
    center->Centered.Add([&](Object* child) { chosen = child->Name(); });
    center->Finished.Add([&] { hasArrived = true; });
    view->HasMomentum = false;
    Drag("list/row2", {0, 60});  // row3 stood 75 below the middle, now 15
    EXPECT_EQ(chosen, "row3");
    engine.Frames(120);
    EXPECT_TRUE(hasArrived);
    EXPECT_NEAR(Scrolled(), 75, 0.01f);
}

TEST_F(WidgetsTest, SlidersFollowTheFinger) {
    Slider* slider = Make<Slider>("slider");
    slider->SetSize(200, 30);
    int changes = 0;
    slider->Changed.Add([&] { changes++; });
    // The place of the finger along the width of 200 sets the value: the middle gives 0.5, and 50
    // to the right adds 50 / 200 = 0.25.
    Tap("slider");
    EXPECT_NEAR(slider->Value(), 0.5f, 0.01f);
    Drag("slider", {50, 0});
    EXPECT_NEAR(slider->Value(), 0.75f, 0.01f);
    // Three steps are 0, 0.5 and 1, and 0.7 is nearest to 0.5. Setting the value it already has
    // raises no event.
    slider->SetSteps(3);
    slider->SetValue(0.7f);
    EXPECT_EQ(slider->Value(), 0.5f);
    int before = changes;
    slider->SetValue(0.5f);
    EXPECT_EQ(changes, before);
    // Every comparison with NaN is false, so an ordinary clamp would let it through; here it must
    // end as 0.
    slider->SetValue(std::numeric_limits<float>::quiet_NaN());
    EXPECT_EQ(slider->Value(), 0);
}

TEST_F(WidgetsTest, TogglesOfAGroupExcludeEachOther) {
    Toggle* first = Make<Toggle>("first", nullptr, {-200, 0});
    Toggle* second = Make<Toggle>("second", nullptr, {200, 0});
    Tap("first");
    Tap("second");
    EXPECT_TRUE(first->Value() && second->Value());
    first->SetGroup(1), second->SetGroup(1);
    // Both are on at this point. With second cleared by code, the tap switches it on and has to
    // switch first off.
    second->SetValue(false);
    Tap("second");
    EXPECT_TRUE(!first->Value() && second->Value());
    // A tap can't switch off the chosen one, though SetValue(false) could above.
    Tap("second");
    EXPECT_TRUE(second->Value());
}

TEST_F(WidgetsTest, DropdownsOpenAListOverEverything) {
    Dropdown* dropdown = Make<Dropdown>("dropdown", nullptr, {0, 200});
    dropdown->SetSize(200, 30);
    // Stands just below the dropdown with a high depth, to be in the way of the opened list. It
    // must not get a touch meant for the list.
    Toggle* covered = Make<Toggle>("covered", nullptr, {0, 170});
    covered->SetDepth(99);
    dropdown->SetItems({"Jump", "Hit", "Dig"});
    std::string chosen;
    dropdown->Changed.Add([&] { chosen = dropdown->Value(); });
    Tap("dropdown");
    // Items are named by index from 0, so this is the third one.
    Tap("dropdown/list/item2");
    EXPECT_EQ(chosen, "Dig");
    EXPECT_FALSE(dropdown->IsOpen());
    Tap("dropdown");
    // A corner of the screen, away from the list: a touch there closes it.
    Engine::Get<Input>().Press(0, {10, 10});
    engine.Frame(0.1f);
    Engine::Get<Input>().Release(0);
    engine.Frame(0.1f);
    EXPECT_FALSE(dropdown->IsOpen());
    EXPECT_FALSE(covered->Value());
}

TEST_F(WidgetsTest, TextsAreTypedByCharacter) {
    Input& input = Engine::Get<Input>();
    TextInput* field = Make<TextInput>("field");
    // The limit counts characters, not bytes: the four that remain of the text below take 10 bytes
    // in UTF-8 and still fit.
    field->SetLimit(5);
    int submitted = 0;
    field->Submitted.Add([&] { submitted++; });
    // Text typed while no field is selected is lost, not kept for the field tapped next.
    input.TypeText("nobody listens");
    engine.Frame(0.1f);
    EXPECT_EQ(field->Value(), "");
    Tap("field");
    // A field of one line drops the break.
    input.TypeText("배구\n공x");
    engine.Frame(0.1f);
    input.PressKey(Key::Left);
    engine.Frame(0.1f);
    // Within a frame, text goes before keys: the 1 is put in before x, and Backspace removes it
    // again. The other way round, the letter before the caret would be lost and the 1 would stay.
    input.PressKey(Key::Backspace);
    input.TypeText("1");
    engine.Frame(0.1f);
    EXPECT_EQ(field->Value(), "배구공x");  // typed, then taken back
    input.PressKey(Key::Enter);
    engine.Frame(0.1f);
    EXPECT_EQ(submitted, 1);
    EXPECT_FALSE(field->IsSelected());
}

TEST_F(WidgetsTest, ComposedLettersComeBeforeWhatEndsThem) {
    Input& input = Engine::Get<Input>();
    InputMethod& method = Engine::Get<InputMethod>();
    TextInput* field = Make<TextInput>("field");
    // Down and up in a corner outside the field, with no frame in between.
    auto touch = [&] {
        input.Press(0, {5, 5});
        input.Release(0);
    };
    // Take hands over finished text, Compose what is still being written. A blank, a full stop or
    // Enter may arrive before the letter it ends, and the letter must still come first. A touch
    // elsewhere may bring no finished letter at all, so the composed one is kept, but not doubled
    // if it does follow.
    const std::pair<std::function<void()>, const char*> cases[] = {
        {[&] { method.Take("구"), method.Take(" "); }, "배구 "},
        {[&] { method.Take(" "), method.Take("구"); }, "배구 "},
        {[&] { method.Take("."), method.Compose(""), method.Take("구"), method.Take("1"); }, "배구.1"},
        {[&] { input.PressKey(Key::Enter), method.Take("구"); }, "배구"},
        {touch, "배구"},
        {[&] { touch(), method.Take("구"); }, "배구"}};
    for (const auto& [end, expected] : cases) {
        SCOPED_TRACE(&end - &cases[0].first);
        field->SetValue("배");
        field->Select();
        method.Compose("구");
        engine.Frame(0.1f);
        EXPECT_EQ(field->Value(), "배") << "it may still become another one";
        end();
        engine.Frames(3, 0.1f);
        EXPECT_EQ(field->Value(), expected);
        EXPECT_EQ(InputMethod::Composed(), "");
    }
}

TEST_F(WidgetsTest, ALetterHasLines) {
    Input& input = Engine::Get<Input>();
    TextInput* field = Make<TextInput>("field");
    field->SetSize(300, 100);
    field->SetMultiLine(true);
    field->SetValue("first\n둘째 줄\nx");
    field->Select();
    // The keys are down together for one frame and up in the next, so pressing one again counts as
    // a new press.
    auto press = [&](std::initializer_list<Key> keys) {
        for (Key key : keys) input.PressKey(key);
        engine.Frame(0.1f);
        for (Key key : keys) input.ReleaseKey(key);
        engine.Frame(0.1f);
    };
    // The caret starts behind the x, in column 1, so Up puts it behind the first letter of the
    // second line, which Backspace then removes.
    press({Key::Up});
    press({Key::Backspace});
    EXPECT_EQ(field->Value(), "first\n째 줄\nx");
    press({Key::End});
    press({Key::Backspace, Key::Backspace});  // within one frame
    EXPECT_EQ(field->Value(), "first\n째\nx");
    // The third press finds no line above. Home then leads to the very start of the text, where
    // Delete removes the f.
    press({Key::Up, Key::Up, Key::Up});
    press({Key::Home});
    press({Key::Delete});
    EXPECT_EQ(field->Value(), "irst\n째\nx");
    // Nothing is selected, so the whole text is cut.
    press({Key::LeftControl, Key::X});
    EXPECT_EQ(field->Value(), "");
    EXPECT_EQ(Clipboard::Get(), "irst\n째\nx");

    // What is being written can be seen, however long the letter is.
    auto letters = [&] {
        Rect all;
        for (const DrawnPart& part : Engine::Get<Display>().ListDrawn()) {
            for (Rect text : part.Letters) all = Unite(all, text);
        }
        return all;
    };
    for (int line = 0; line < 9; line++) input.TypeText("i\n");
    engine.Frame(0.1f);
    EXPECT_LT(letters().width, 20);
    input.TypeText("last line");
    engine.Frame(0.1f);
    // Only the last line is wider than an i, so this width proves that it is shown. The field ends
    // at 360 + 50 = 410, and no letter may stand out above it.
    EXPECT_GT(letters().width, 60);
    EXPECT_LT(letters().Top(), 410);
}

}  // namespace
