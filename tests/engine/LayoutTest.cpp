/*
 * Writes small layout files into a folder of its own, starts an engine on it and checks what the
 * components made there look like. Badge, Shelf, Door and House declare their members with a name
 * and a default, and the files fill them in by these names. As values are read while a component
 * is being made, a test has to write its files first, then start the program and only then create
 * objects. Places and areas count from the middle of the parent, with y going up.
 */
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "core/common/Log.h"
#include "engine/Component.h"
#include "engine/Engine.h"
#include "engine/Scene.h"
#include "engine/TextTable.h"
#include "engine/draw/Display.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/world/Camera.h"

using namespace engine;

namespace {

ENUM(Look, int32_t, Plain, Golden)

struct Badge : Component {
    // Takes the value from the file, or the second argument if the file has none.
    std::string text = Authored("text", "none");
    Look look = Authored("look", Look::Plain);
    bool isBig = Authored("isBig", false);
};

struct Shelf : Component {
    Child<Badge> NAMED(first);
    // One badge unless the file gives another length, as others="2" does. The file calls single
    // ones others0, others1 and so on.
    Children<Badge> NAMED(others, 1);
    float delay = Authored("delay", 0.5f);
    int count = Authored("count", 3);
    glm::vec3 goal = Authored("goal", glm::vec3(1, 1, 1));
};

struct Door : Component {
    Click NAMED(open, &Door::ClickOpen);
    Clicks NAMED(bells, 2, &Door::ClickBell);
    void ClickOpen() {}
    void ClickBell(int) {}
};

struct House : Component {
    // Holds a Shelf or a Door, made only when Make() is called.
    Choice<Component> NAMED(room, Each<Shelf, Door>());
    Child<Label> NAMED(name);
    Child<Widget> NAMED(yard);
    // Members are built in the order of their declaration, so the yard has to stand above the shed
    // that is put inside it.
    Choice<Component> NAMED(shed, Each<Shelf, Door>(), Inside(yard));
};

// Assets of its own, for one program.
class Layouts : public testing::Test {
  protected:
    Layouts() : folder(testing::TempDir() + "layouts_test") {
        Log::Clear();
        // Several tests provoke errors on purpose. Quiet only keeps them off the output; they can
        // still be counted and searched.
        Log::SetQuiet(true);
        std::filesystem::create_directories(folder + "/layouts");
    }
    ~Layouts() {
        Log::SetQuiet(false);
        std::filesystem::remove_all(folder);
    }
    void Write(const std::string& name, const std::string& text) {
        std::ofstream(folder + "/layouts/" + name + ".xml") << text;
    }
    // Starts the program on the files written so far and makes a shelf from them.
    Shelf* Build() {
        program.emplace(EngineOptions{.Assets = folder});
        return Object::Create("shelf")->AddComponent<Shelf>();
    }

    std::string folder;
    // Empty until a test has written its files, as the engine gets the folder when it starts.
    std::optional<Engine> program;
};

}  // namespace

COMPONENT(Badge)
COMPONENT(Shelf)
COMPONENT(Door)
COMPONENT(House)

TEST_F(Layouts, AreOfTheLanguageThatIsSpokenNow) {
    Write("House", R"(<House><name key="Hello"/></House>)");
    program.emplace(EngineOptions{.Assets = folder});
    TextTable& texts = Engine::Get<TextTable>();
    // Makes a new copy of the template on each call, so the second greeting shows whether the
    // template follows the language after its first use.
    auto greeting = [] { return MakeInstance(GetTemplate<House>(), nullptr)->name->GetText(); };
    texts.Source = [](std::string_view) { return "Hello"; };
    EXPECT_EQ(greeting(), "Hello");
    texts.Source = [](std::string_view) { return "Bonjour"; };
    texts.Version++;
    EXPECT_EQ(greeting(), "Bonjour");
}

TEST_F(Layouts, SayWhatDiffersOnNarrowScreens) {
    Write("Badge", R"(<Badge text="wide" narrow-text="narrow"/>)");
    program.emplace(EngineOptions{.Assets = folder});
    // The last width repeats the first to show that the choice is made for each new component and
    // not kept from the narrow one before.
    for (int width : {1280, 960, 1280}) {  // in the same window
        Engine::Get<Display>().SetSize(width, 720);
        EXPECT_EQ(Object::Create("badge")->AddComponent<Badge>()->text, width == 960 ? "narrow" : "wide");
    }
}

TEST_F(Layouts, SetValuesPlacesAndLengthsWithTheOuterOneFirst) {
    Write("Badge", R"(<Badge text="badge" look="golden" scale="2 2 2"/>)");
    Write("Shelf", R"(<Shelf delay="1.5" others="2" goal="4 5" position="7 8 9">
                          <first text="outer" active="false" layer="3"/>
                          <others1 position="10 20" isBig="true"/>
                      </Shelf>)");
    Write("gold", R"(<gold text="gold"/>)");
    Shelf* shelf = Build();
    EXPECT_EQ(shelf->delay, 1.5f);
    EXPECT_EQ(shelf->count, 3);
    // The missing third number becomes 0, not the 1 of the default.
    EXPECT_EQ(shelf->goal, glm::vec3(4, 5, 0));
    EXPECT_EQ(shelf->GetObject()->LocalPosition(), glm::vec3(7, 8, 9));
    // Both files give a text and that of the shelf wins, being the outer one. The look stands only
    // in the badge's own file and is kept.
    EXPECT_EQ(shelf->first->text, "outer");
    EXPECT_EQ(shelf->first->look, Look::Golden);
    EXPECT_FALSE(shelf->first->IsActive());
    EXPECT_EQ(shelf->first->GetObject()->Layer(), 3);
    ASSERT_EQ(shelf->others.Count(), 2);
    EXPECT_EQ(shelf->others[1].text, "badge");
    EXPECT_TRUE(shelf->others[1].isBig && !shelf->others[0].isBig);
    EXPECT_EQ(shelf->others[1].GetObject()->LocalPosition(), glm::vec3(10, 20, 0));
    EXPECT_EQ(shelf->others[1].GetObject()->LocalScale(), glm::vec3(2, 2, 2));

    // Copies read the same files; a named pattern reads its own before.
    EXPECT_EQ(MakeInstance(shelf, nullptr)->first->text, "outer");
    // Its own file gives the text before that of the class is asked.
    EXPECT_EQ(GetTemplate<Badge>("gold")->text, "gold");
    EXPECT_EQ(GetTemplate<Badge>()->text, "badge");
    EXPECT_EQ(Log::Count(LogLevel::Error), 0u);
}

TEST_F(Layouts, PlacedButtonsCanBeSeenAndTouched) {
    Write("Door", R"(<Door><open position="10 20"/><bells0 position="50 20"/></Door>)");
    program.emplace(EngineOptions{.Assets = folder});
    Door* door = Object::Create("door")->AddComponent<Door>();
    // The file says nothing about the second bell, which must have an area and a widget all the
    // same.
    for (TouchBox* box : {door->open.Get(), &door->bells[0], &door->bells[1]}) {
        EXPECT_FALSE(box->Area().IsEmpty());
        EXPECT_TRUE(box->GetComponent<Widget>());
    }
}

// What a file says of a whole list, of one member, and of what only the file knows.
TEST_F(Layouts, ArrangeMembersAndBoxes) {
    Write("Door", R"(<Door width="500" height="100" flow="Row" gap="10" padding="5">
                         <bells style="tab" keys="Left Right"/>
                         <Box name="frame" style="panel"><open style="none" text="Open" left="20"/></Box>
                     </Door>)");
    program.emplace(EngineOptions{.Assets = folder});
    Object* object = Object::Create("door", Object::Create("hall"));
    Door* door = object->AddComponent<Door>();
    auto areaOf = [&](const Object& part) { return AreaIn(part, object); };
    EXPECT_EQ(areaOf(*object), (Rect{-250, -50, 500, 100}));
    // The row has 490 units between its paddings, from -245 to 245. The first tab takes 180 and a
    // gap of 10 follows, so the second begins at -55. Its style makes it 72 high, which puts it
    // from -36 to 36 around the middle.
    EXPECT_EQ(areaOf(*door->bells[1].GetObject()), (Rect{-55, -36, 180, 72}));
    // The second tab ends at 125 and the gap at 135. The frame names no width and gets the
    // remaining 110, and 90 in height, which is 100 less the padding on both sides.
    EXPECT_EQ(areaOf(*object->Find("frame")), (Rect{135, -45, 110, 90}));
    // The keys are dealt out in order, one for each bell.
    EXPECT_EQ(object->FindPath("bells1/caption")->GetComponent<Label>()->GetText(), "Right");
    EXPECT_EQ(object->FindPath("open/caption")->GetComponent<Label>()->GetText(), "Open");
    EXPECT_EQ(Log::Count(LogLevel::Error), 0u);
}

// What is made later finds its room, and moves nobody.
TEST_F(Layouts, FollowTheWindow) {
    Write("House", R"(<House>
        <name right="10" narrow-right="20" top="0" width="100" height="20" active="false"/>
        <yard left="0" right="0" bottom="0" height="50" leastWidth="1920"/>
    </House>)");
    program.emplace(EngineOptions{.Assets = folder});
    auto* camera = Object::Create("camera")->AddComponent<Camera>();
    // The camera is made before the scene is loaded and has to outlast the change, because the
    // layout follows what it shows.
    camera->GetObject()->KeepAcrossScenes();
    camera->IsOrthographic = true;
    // Half the height of the view: 1080 units high and, at 1280 by 720, 1920 wide. The right rim
    // is therefore at 960.
    camera->Size = 540;
    Scenes::Define<House>("house");
    Scenes::Load("house");
    program->Frame(0.1f);
    House& house = *Scenes::FindObject("House")->GetComponent<House>();
    Object& name = *house.name->GetObject();
    EXPECT_EQ(name.LocalPosition().x, 960 - 10 - 50);
    // Moves the label by code in y, where the file ties it to the top. A new window size may
    // change its x only.
    name.SetLocalPosition(name.LocalPosition() + glm::vec3(0, -30, 0));
    float y = name.LocalPosition().y;

    Engine::Get<Display>().SetSize(960, 720);
    program->Frame(0.1f);
    // At 960 by 720 the view is 1440 wide and its rim at 720. The narrow distance of 20 and half
    // the width of 100 come off.
    EXPECT_EQ(name.LocalPosition(), glm::vec3(720 - 20 - 50, y, 0)) << "also what is off, and was moved";
    // The yard may not get narrower than 1920, so it keeps that width and is scaled to the 1440
    // there are: 1440 / 1920 = 0.75.
    EXPECT_EQ(house.yard->GetObject()->LocalScale().x, 0.75f);
    EXPECT_EQ(house.yard->Width(), 1920);
    Engine::Get<Display>().SetSize(1280, 720);
    program->Frame(0.1f);
    EXPECT_EQ(name.LocalPosition(), glm::vec3(960 - 10 - 50, y, 0));
    EXPECT_EQ(house.yard->GetObject()->LocalScale().x, 1);
}

TEST_F(Layouts, KeepTheRoomOfChoices) {
    Write("House", R"(<House width="400" height="100" flow="Row"><name width="100"/><room/>
                          <yard over="true" width="400" height="100"><shed width="50" height="20"/></yard></House>)");
    program.emplace(EngineOptions{.Assets = folder});
    Object* object = Object::Create("house", Object::Create("street"));
    House* house = object->AddComponent<House>();
    house->name->SetText("Smith");
    // Moved by code before the room is made; the checks below show that making the room doesn't
    // lay the label out anew.
    house->name->GetObject()->SetLocalPosition({0, 500, 0});
    for (int i = 0; i < 2; i++) {
        const Object& room = *house->room.Make<Door>()->GetObject();
        // The label fills -200 to -100 and a gap of 12 follows, though the file names none. The
        // room gets the remaining 288, up to 200. The yard lies over the row and takes nothing
        // from it. The second door gets the same place as the first.
        EXPECT_EQ(AreaIn(room, object), (Rect{-88, -50, 288, 100}));
    }
    EXPECT_EQ(AreaIn(*house->shed.Make<Door>()->GetObject(), object).width, 50);
    EXPECT_EQ(house->name->GetObject()->LocalPosition().y, 500);
    EXPECT_EQ(house->name->GetText(), "Smith");
    EXPECT_EQ(Log::Count(LogLevel::Error), 0u);
}

TEST_F(Layouts, TakeOverWhatTheirBaseSays) {
    Write("Frame", R"(<Frame width="300" height="200">
                          <Text name="title" height="40" top="0" text="?"/>
                          <closeButton style="close" right="0" top="0"/>
                          <missing style="close"/>
                          <Contents top="50"/>
                      </Frame>)");
    Write("Door", R"(<Door base="Frame" height="250">
                         <title text="The door"/>
                         <open as="closeButton" right="10"/>
                         <bells height="30" top="0"/>
                     </Door>)");
    program.emplace(EngineOptions{.Assets = folder});
    Object* object = Object::Create("door", Object::Create("hall"));
    Door* door = object->AddComponent<Door>();
    auto areaOf = [&](const Object& part) { return AreaIn(part, object); };
    // The width comes from the base; the height of 250 replaces the base's 200.
    EXPECT_EQ(areaOf(*object), (Rect{-150, -125, 300, 250}));
    EXPECT_EQ(object->Find("title")->GetComponent<Label>()->GetText(), "The door");
    // The button takes the place of the base's closeButton, whose style makes it 66 by 66, and its
    // top of 0. Its own distance of 10 puts the right side at 140 and the left at 74; below the
    // upper rim at 125 it begins at 59.
    EXPECT_EQ(areaOf(*door->open->GetObject()), (Rect{74, 59, 66, 66}));
    // Members that the base doesn't name go into its Contents, which begin 50 below the rim: 125 -
    // 50 = 75.
    EXPECT_EQ(areaOf(*door->bells[0].GetObject()).Top(), 75);
    // The base also names a member that this class lacks, and that isn't an error.
    EXPECT_EQ(Log::Count(LogLevel::Error), 0u);
}

TEST_F(Layouts, WhatDoesNotReadIsLoggedWithItsLine) {
    Write("Badge", "<Badge>\n  <broken\n</Badge>");
    Write("Shelf",
          "<Shelf\n    count=\"many\" delay=\"0.7\" goal=\"1 2 3 4\">\n"
          "<first look=\"Silver\"/>\n<second/></Shelf>");
    Shelf* shelf = Build();
    EXPECT_EQ(shelf->count, 3);
    // A value that can't be read leaves the default of its own member only; what stands beside it
    // still counts.
    EXPECT_EQ(shelf->delay, 0.7f);
    // Four numbers are too many for a vector, so the whole value is dropped rather than cut to
    // three.
    EXPECT_EQ(shelf->goal, glm::vec3(1, 1, 1));
    EXPECT_EQ(shelf->first->look, Look::Plain);
    EXPECT_TRUE(Log::Contains("Badge.xml:3"));
    EXPECT_TRUE(Log::Contains("Shelf.xml:1: count can't be \"many\""));
    EXPECT_TRUE(Log::Contains("Shelf.xml:3: look can't be \"Silver\""));
    EXPECT_TRUE(Log::Contains("Shelf.xml:4: there is no \"second\" in shelf"));
}
