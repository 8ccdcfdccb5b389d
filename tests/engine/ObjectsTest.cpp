/*
 * Checks the tree of objects and components: how declared members become child objects, how links
 * are found, when things wake, step and go, and how scenes and patterns are made from them. Small
 * components describe the cases, and most of them write their moments into the shared list
 * "calls", which tests compare with the order they expect. The fixture empties that list and owns
 * the Engine, so each test starts with an empty record. Destroying has two parts, detaching at
 * once and freeing in a later Frame, and several tests run a last Frame just for the second part.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/common/Collections.h"
#include "core/common/Errors.h"
#include "core/common/Log.h"
#include "engine/Bound.h"
#include "engine/Clock.h"
#include "engine/Component.h"
#include "engine/Engine.h"
#include "engine/Event.h"
#include "engine/Scene.h"
#include "engine/input/TouchBox.h"

using namespace engine;

namespace {

std::vector<std::string> calls;  // of one test

// Records its four moments with the name of its object, so the order across several objects can be
// read from "calls".
struct Note : Component {
    void OnWake() override { calls.push_back("wake " + GetObject()->Name()); }
    void OnEnable() override { calls.push_back("enable " + GetObject()->Name()); }
    void OnDisable() override { calls.push_back("disable " + GetObject()->Name()); }
    void OnDestroy() override { calls.push_back("destroy " + GetObject()->Name()); }
};

// One member of nearly every kind. Each becomes a child object named after the member, unless
// Called gives another name, and members with a count get their index added: teams0, teams1.
struct Board : Component {
    Child<Note> NAMED(title);
    Children<Note> NAMED(teams, 2);
    Child<Object> NAMED(box);
    // Lies below box instead of directly below the board, so its path is "Board/box/Inner Note".
    Child<Note> NAMED(inner, Inside(box), Called("Inner Note"));
    // Built and wired with the others, but it does not wake until someone switches it on.
    Child<Note> NAMED(alarm, StartsOff);
    // Handlers may take nothing, the touched box, or the index within a row of buttons. The three
    // members try one form each.
    Click NAMED(openButton, &Board::ClickOpen);
    Click NAMED(named, &Board::ClickNamed);
    Clicks NAMED(tabs, 3, &Board::ClickTab);
    float delay = Authored("delay", 0.5f);

    void ClickOpen() { calls.push_back(GetObject()->Name() + " open"); }
    void ClickNamed(TouchBox& sender) { calls.push_back(sender.GetObject()->Name()); }
    void ClickTab(int index) { calls.push_back("tab " + std::to_string(index)); }
    // Reads a member on purpose: when a component wakes, its children must exist already, even
    // though they have not woken yet.
    void OnWake() override { calls.push_back("board sees " + title->GetObject()->Path()); }
};

// Notes when those below it are there.
struct Screen : Component {
    Child<Note> NAMED(part);
    Child<Note> NAMED(hidden, StartsOff);
    void OnWake() override { calls.push_back("screen wakes"); }
    void OnReady() override { calls.push_back(GetObject()->Name() + " is ready"); }
};
// Contains a Screen to show that readiness goes from the inside out, the opposite of waking.
struct Screens : Component {
    Child<Screen> NAMED(inner);
    void OnReady() override { calls.push_back("all are ready"); }
};

struct Checker : Component {};
// Offers two components of the same class, so a link to a Checker has to decide by name.
struct Maker : Component {
    Child<Checker> NAMED(checker);
    Child<Checker> NAMED(other);
};
struct User : Component {
    Link<Checker> NAMED(checker);
    Link<Object> NAMED(camera, Called("Main Camera"));
};
struct Lens : Component {
    Child<Object> NAMED(camera, Called("Main Camera"));
};

// Abstract, so it cannot be built itself. Members of this type must name the classes to build.
struct Base : Component {
    virtual int Kind() const = 0;
};
struct One : Base {
    int Kind() const override { return 1; }
};
struct Two : Base {
    Child<Note> NAMED(note);
    int Kind() const override { return 2; }
};
struct Pages : Component {
    // Builds one child for each class in the given order, so all[0] is a One and all[1] is a Two.
    Children<Base> NAMED(all, Each<One, Two>());
    // Stays empty until Make picks one of the two classes.
    Choice<Base> NAMED(page, Each<One, Two>());
    // This and the next member end up at one and the same Checker, not at two.
    Beside<Checker> NAMED(checker);
    Beside<Checker> NAMED(sameChecker);
};

// A row that knows the screen in which it lies, and a pattern that contains such rows.
struct LinkedRow : Component {
    Link<Checker> NAMED(checker);
};
struct LinkedList : Component {
    Template<LinkedRow> NAMED(row);
    Clicks NAMED(tabs, 2, &LinkedList::ClickTab);
    // Spread over the tabs: the second caption lies in the second tab, as "tabs1/captions1".
    Children<Note> NAMED(captions, 2, Inside(tabs));
    void ClickTab(int) {}
};

struct Row : Component {
    Child<Note> NAMED(note);
    Click NAMED(button, &Row::ClickRow);
    // A plain field, not a declared member. It shows whether copies take over what was changed in
    // the pattern.
    int setAtRunTime = 0;
    void ClickRow() { calls.push_back("row " + std::to_string(setAtRunTime)); }
};
struct Rows : Component {
    Template<Row> NAMED(row);
    Link<Checker> NAMED(checker);
    Click NAMED(single, &Rows::ClickSingle);
    void ClickSingle(TouchBox& sender) {
        calls.push_back("from outside " + sender.GetObject()->Parent()->Name());
    }
};

struct Counter : Component {
    int steps = 0;
    void OnStep() override { steps++; }
};
// Destroys another object from its destructor, that is, while the engine is already freeing
// things. "owned" must be set and alive by then: using an empty Ref throws, and an exception that
// leaves a destructor ends the program.
struct LateOwner : Component {
    Ref<Counter> owned;
    ~LateOwner() override { owned->GetObject()->Destroy(); }
};

class Objects : public testing::Test {
  protected:
    // The Engine is a member and so is built before this body runs. Whatever it logs at its start
    // is cleared here and does not count in a test.
    Objects() {
        calls.clear();
        Log::Clear();
        Log::SetQuiet(true);
    }
    ~Objects() { Log::SetQuiet(false); }
    Engine program;
};

// Catches DataError alone. Any other exception goes on to the test and makes it fail.
std::string ErrorsOf(const std::function<void()>& action) {
    try {
        action();
    } catch (const DataError& error) {
        return error.what();
    }
    return "";
}

using Lines = std::vector<std::string>;

}  // namespace

COMPONENT(Note)
COMPONENT(Board)
COMPONENT(Screen)
COMPONENT(Screens)
COMPONENT(Checker)
COMPONENT(Maker)
COMPONENT(User)
COMPONENT(Lens)
COMPONENT(Base)
COMPONENT(One)
COMPONENT(Two)
COMPONENT(Pages)
COMPONENT(Row)
COMPONENT(LinkedRow)
COMPONENT(LinkedList)
COMPONENT(Rows)
COMPONENT(Counter)
COMPONENT(LateOwner)

TEST_F(Objects, DeclaredMembersAreBuiltWiredAndThenWokenParentsFirst) {
    Scenes::Define<Board>("Match");
    Scene* scene = Scenes::Load("Match");
    // The board wakes first, then its children in the order of their declaration, each enabled
    // right after waking. The alarm is absent because it starts off.
    EXPECT_EQ(calls,
              (Lines{"board sees Board/title", "wake title", "enable title", "wake teams0", "enable teams0",
                     "wake teams1", "enable teams1", "wake Inner Note", "enable Inner Note"}));
    calls.clear();
    EXPECT_TRUE(scene->FindPath("Board/box/Inner Note"));
    // The objects are found by bare name as well as by path. Running Clicked directly stands for a
    // touch, without any input.
    for (const char* path : {"openButton", "named", "Board/tabs2"}) {
        auto* box = Scenes::FindObject(path)->GetComponent<TouchBox>();
        box->Clicked.Run(*box);
    }
    // Switched on for the first time, so it wakes now and not with the scene.
    scene->Find("alarm")->On();
    EXPECT_EQ(calls, (Lines{"Board open", "named", "tab 2", "wake alarm", "enable alarm"}));
}

TEST_F(Objects, ScreensAreReadyWhenTheirPartsAreAwake) {
    Object* object = Object::Create("screens");
    object->AddComponent<Screens>();
    // Waking goes from the outside in, readiness from the inside out. "hidden" is off and does not
    // hold up its screen.
    Lines expected{"screen wakes", "wake part", "enable part", "inner is ready", "all are ready"};
    EXPECT_EQ(calls, expected);
    object->Off();
    object->On();
    // The two more are "disable part" and "enable part". OnReady comes once in a life and is not
    // repeated.
    EXPECT_EQ(calls.size(), expected.size() + 2);  // only the part is switched off and on again
    calls.clear();
    object->Off();
    // The object is off, so its copy is too and has not woken. On then runs the whole sequence for
    // the copy, which ends with the outer OnReady.
    MakeInstance(*object, nullptr)->On();  // copies keep the switch
    EXPECT_EQ(calls.back(), "all are ready");
}

TEST_F(Objects, LinksAreFoundByTypeThenNameThenDistance) {
    Scenes::Define<Maker, User, Lens>("Match");
    Scene* scene = Scenes::Load("Match");
    auto* user = scene->Find("User")->GetComponent<User>();
    // Maker has two Checkers. The member is called "checker", and so is the one that is taken.
    EXPECT_EQ(user->checker->GetObject()->Path(), "Maker/checker");
    EXPECT_EQ(user->camera->Path(), "Lens/Main Camera");
    // A nearer one of the same name wins, but never one of another scene.
    Object* group = Object::Create("group", scene->Find("Maker"));
    // Shares the name and class with Maker/checker, but is closer to the User created beside it,
    // so distance decides. That User also needs its camera, which it finds in Lens.
    Object::Create("checker", group)->AddComponent<Checker>();
    EXPECT_EQ(Object::Create("late", group)->AddComponent<User>()->checker->GetObject()->Path(),
              "Maker/group/checker");
}

TEST_F(Objects, WhatIsMissingOrAmbiguousStopsTheSceneWithAList) {
    struct Twice : Component {
        Child<Note> NAMED(note);
        Child<Note> NAMED(again, Called("note"));
    };
    Scenes::Define<Board>("Good");
    Scenes::Define<User, Rows, Base>("Bad");
    Scene* good = Scenes::Load("Good");
    // Counted after the good scene has woken, so any later growth would come from the failed one.
    size_t wakes = calls.size();
    std::string errors = ErrorsOf([] { Scenes::Load("Bad"); });
    // The links of User and Rows could not be found either, but the abstract class stops the
    // loading before links are looked for.
    EXPECT_EQ(errors, "Base: Base is abstract; name the classes that there are");
    // A scene that fails leaves the running one as it was: still active, nothing switched off and
    // nothing woken.
    EXPECT_EQ(Scenes::Active(), good);
    EXPECT_TRUE(good->Find("title")->IsActive());
    EXPECT_EQ(calls.size(), wakes);

    Scenes::Define<User, Rows>("Unlinked");
    errors = ErrorsOf([] { Scenes::Load("Unlinked"); });
    // All open links are listed together, one to a line with object, class and member, so that
    // they can be mended in one go.
    EXPECT_EQ(errors,
              "User (User): checker finds no Checker in this scene\n"
              "User (User): camera finds no object \"Main Camera\" in this scene\n"
              "Rows (Rows): checker finds no Checker in this scene");
    EXPECT_NE(ErrorsOf([] { Scenes::Load("Nowhere"); }), "");

    Object* two = Object::Create("two");
    // Both have the same class, name and distance, so nothing can decide between them, and this is
    // an error rather than a guess.
    for (int i = 0; i < 2; i++) Object::Create("checker", two)->AddComponent<Checker>();
    EXPECT_EQ(ErrorsOf([&] { two->AddComponent<Rows>(); }),
              "two (Rows): checker finds several Checker: two/checker, two/checker");
    // AddComponent undoes its work when it fails. The children Rows had declared are gone again,
    // and the two Checkers from before remain.
    EXPECT_EQ(two->ChildCount(), 2);
    EXPECT_TRUE(two->Components().empty());
}

TEST_F(Objects, SeveralClassesInOneMember) {
    auto* pages = Object::Create("pages")->AddComponent<Pages>();
    // One gives 1 and Two gives 2, so the right order makes 1 + 10 * 2 = 21. The other way round
    // it would be 12.
    EXPECT_EQ(pages->all[0].Kind() + 10 * pages->all[1].Kind(), 21);
    EXPECT_EQ(pages->checker.Get(), pages->sameChecker.Get());
    EXPECT_FALSE(pages->page);
    EXPECT_EQ(pages->page.Make<Two>()->note->GetObject()->Path(), "pages/page/note");
    // Making another choice removes the former one with its children, hence no "page/note" below.
    pages->page.Make<One>();
    EXPECT_EQ(pages->page->Kind(), 1);
    EXPECT_FALSE(pages->GetObject()->FindPath("page/note"));
    // Note is a component but not one of the classes named in Each.
    EXPECT_THROW(pages->page.Make<Note>(), ArgumentError);
}

TEST_F(Objects, EmptyReferencesNameThemselves) {
    auto* board = Object::Create("board")->AddComponent<Board>();
    Ref<Note> title = board->title.Get();
    Ref<Note> same = title;
    board->title->GetObject()->Destroy();
    // A Ref compares equal to null as soon as its target is destroyed, even though the memory is
    // freed later.
    EXPECT_TRUE(title == nullptr && !board->title && title == same);
    auto message = [](auto use) {
        try {
            use();
        } catch (const std::exception& error) {
            return std::string(error.what());
        }
        return std::string();
    };
    // Declared members know their name and owner and can tell both. A plain Ref, as further below,
    // knows just its class, but still tells "destroyed" from "never set".
    EXPECT_EQ(message([&] { board->title->On(); }), "title of board (Board) was destroyed");
    EXPECT_EQ(message([&] { board->teams[2].On(); }), "teams[2] of board (Board): there are 2");
    EXPECT_THAT(message([&] { title->On(); }),
                testing::HasSubstr("Note was used after its target was destroyed"));
    EXPECT_THAT(message([&] { Ref<Note>()->On(); }), testing::HasSubstr("Note was used before it was set"));
}

TEST_F(Objects, DestroyingDetachesAtOnceAndFreesLater) {
    Object* top = Object::Create("top");
    Object* row = Object::Create("row", top);
    Note* note = row->AddComponent<Note>();
    Note* inner = Object::Create("inner", row)->AddComponent<Note>();
    Ref<Note> innerRef = inner;
    calls.clear();
    row->Destroy();
    // A second call does nothing; otherwise the list below would hold each moment twice.
    row->Destroy();
    EXPECT_EQ(top->ChildCount(), 0);
    // Everything below is disabled before anything is destroyed, parents first in both rounds. So
    // in OnDestroy nothing of the branch is running any more.
    EXPECT_EQ(calls, (Lines{"disable row", "disable inner", "destroy row", "destroy inner"}));
    // References are empty at once, but the raw pointers may still be read until the next Frame.
    // After that they must not be used.
    EXPECT_FALSE(innerRef || row->IsActive() || note->IsRunning());
    EXPECT_EQ(inner->GetObject()->Name(), "inner");  // still there until the frame ends
    // What is destroyed takes neither children nor components, since these would be freed along
    // with it.
    EXPECT_THROW(Object::Create("late", row), ArgumentError);
    EXPECT_THROW(row->AddComponent<Note>(), ArgumentError);
    program.Frame(0.1f);
}

TEST_F(Objects, WhatADestructorDestroysStepsNoMore) {
    LateOwner* owner = Object::Create("owner")->AddComponent<LateOwner>();
    owner->owned = Object::Create("owned")->AddComponent<Counter>();
    owner->GetObject()->Destroy();
    // Here the owner is freed, and its destructor destroys "owned" in the middle of that. The
    // second Frame would step the Counter if it were still on the list of those to step.
    program.Frame(0.1f);
    program.Frame(0.1f);  // would read freed memory
    EXPECT_FALSE(Scenes::FindObject("owned"));
}

TEST_F(Objects, SwitchingOffAndOn) {
    Object* top = Object::Create("top");
    top->Off();
    Note* note = Object::Create("note", top)->AddComponent<Note>();
    // Below a switched off parent nothing wakes, not even a component just added.
    EXPECT_TRUE(calls.empty());
    note->SetEnabled(false);
    top->On();
    // Waking needs only an active object, while enabling needs the component to be enabled as
    // well. So this is a wake without an enable.
    EXPECT_EQ(calls, (Lines{"wake note"}));
    note->SetEnabled(true);
    top->Off();
    top->On();
    // Waking happens once; later switches bring just enable and disable.
    EXPECT_EQ(calls, (Lines{"wake note", "enable note", "disable note", "enable note"}));
}

TEST_F(Objects, InstancesAreFreshCopiesWithTheirReferencesMovedAlong) {
    Object* place = Object::Create("list");
    place->SetLayer(5);
    Object::Create("checker", place)->AddComponent<Checker>();
    auto* rows = place->AddComponent<Rows>();
    EXPECT_TRUE(calls.empty());  // patterns never wake
    // Taken after the pattern was built, so that it counts the objects of the copy alone: the row,
    // its note and its button.
    uint64_t objects = Scenes::ObjectsMade();
    // These two changes to the pattern are treated differently. The position of an object is
    // copied, but the field is not, because the component in the copy is built anew. That is why
    // the click below says "row 0" and not "row 7".
    rows->row->setAtRunTime = 7;
    rows->row->note->GetObject()->SetLocalPosition({3, 0, 0});
    Row* row = MakeInstance(rows->row.Get(), place);
    EXPECT_EQ(calls, (Lines{"wake note", "enable note"}));
    EXPECT_EQ(Scenes::ObjectsMade(), objects + 3);
    calls.clear();
    EXPECT_EQ(row->note->GetObject()->Path(), "list/row0/note");
    // The reference was moved along to the note inside the copy; it does not point back into the
    // pattern.
    EXPECT_NE(row->note.Get(), rows->row->note.Get());
    EXPECT_EQ(row->note->GetObject()->LocalPosition().x, 3);
    // The layer set on the list before Rows was added arrives here too.
    EXPECT_EQ(row->note->GetObject()->Layer(), 5);
    row->button->Clicked.Run(*row->button);

    // A live object as the pattern: its handler stays with whoever declared it.
    TouchBox* copy = MakeInstance(rows->single.Get(), Object::Create("elsewhere"));
    copy->Clicked.Run(*copy);
    EXPECT_EQ(calls, (Lines{"row 0", "from outside elsewhere"}));

    // One pattern is kept for each class and name, and asking again gives the same one.
    EXPECT_EQ(GetTemplate<Row>(), GetTemplate<Row>());
    EXPECT_NE(GetTemplate<Row>(), GetTemplate<Row>("other"));
    EXPECT_TRUE(MakeInstance(GetTemplate<Row>(), nullptr)->IsActive());
}

TEST_F(Objects, PatternsFindTheScreenAroundTheirCopies) {
    Scenes::Define<Maker>("Match");
    LinkedRow* pattern = GetTemplate<LinkedRow>();
    // A pattern belongs to no screen, so its link stays empty without an error. It is looked up
    // for each copy, from the place where the copy is put.
    EXPECT_FALSE(pattern->checker);
    EXPECT_THROW(MakeInstance(pattern, nullptr), DataError);  // no scene with a checker yet
    Scene* scene = Scenes::Load("Match");
    Object* maker = scene->Find("Maker");
    EXPECT_EQ(MakeInstance(pattern, maker)->checker, maker->GetComponent<Maker>()->checker);
    LinkedList* list = MakeInstance(GetTemplate<LinkedList>(), maker);
    // The same holds for a pattern that came inside a copied pattern.
    EXPECT_EQ(MakeInstance(list->row.Get(), maker)->checker, maker->GetComponent<Maker>()->checker);
    EXPECT_TRUE(list->GetObject()->FindPath("tabs1/captions1"));
}

TEST_F(Objects, ScenesLoadAloneOrOnTop) {
    Scenes::Define<Note>("Loading");
    Scenes::Define<Board>("Match");
    Lines unloaded;
    Scenes::Unloaded().Add([&](const std::string& name) { unloaded.push_back(name); });
    Scenes::Load("Loading");
    Ref<Object> kept = Object::Create("kept"), left = Object::Create("left");
    kept->KeepAcrossScenes();
    // Loading sets the scale back to 1, so a game that was halted does not stay halted in the next
    // scene.
    Clock::SetScale(0);
    Scenes::LoadOnTop("Match");
    EXPECT_EQ(Clock::Scale(), 1);
    Ref<Object> made = Object::Create("made");  // belongs to the newest scene
    Scenes::Unload("Loading");
    // "left" went with its scene. "kept" has left that scene by KeepAcrossScenes, and "made" was
    // created after Match had become the newest.
    EXPECT_TRUE(kept && !left && made);
    // LoadSoon waits for the next Frame, so "made" is still there after both calls. The scene that
    // does not exist is told in the log and does not keep Loading from being loaded.
    Scenes::LoadSoon("Loading", false);
    Scenes::LoadSoon("Nowhere", false);
    EXPECT_TRUE(made);
    program.Frame(0.1f);
    EXPECT_TRUE(kept && !made);
    // Loading was unloaded by hand. Match went when Loading was loaded alone, in the Frame above.
    EXPECT_EQ(unloaded, (Lines{"Loading", "Match"}));
    EXPECT_TRUE(Log::Contains("there is no scene \"Nowhere\""));
    EXPECT_EQ(program.DumpTree(), "[survivors]\n  kept\n[Loading]\n  Note Note\n");
}

// --- frames

namespace {

struct Stepper : Component {
    std::string* Steps = nullptr;
    void OnStep() override { *Steps += "step "; }
    void OnAnimate() override { *Steps += "animate "; }

  private:
    // Private on purpose: the check below must find a late step of its own all the same.
    void OnLateStep() override {
        *Steps += "late ";
        // Thrown after the text was added. The frame must go on, so "end" still follows.
        throw FormatError("too late");
    }
};
static_assert(ComponentType::HasOwnLateStep<Stepper> && !ComponentType::HasOwnStep<Note>);

}  // namespace

COMPONENT(Stepper)

TEST_F(Objects, StepsComeInOrderAndSurviveErrors) {
    std::string steps;
    auto* stepper = Object::Create("stepper")->AddComponent<Stepper>();
    stepper->Steps = &steps;
    stepper->StartRoutine([&steps]() -> Routine {
        for (;;) {
            co_await NextFrame();
            steps += "routine ";
            co_await EndOfFrame();
            steps += "end ";
        }
    });
    program.Frame(0.1f);
    // The routine goes on between step and animate, and after EndOfFrame once more when the late
    // steps are done.
    EXPECT_EQ(steps, "step routine animate late end ");
    EXPECT_TRUE(Log::Contains("stepper (Stepper) OnLateStep: too late"));
    stepper->Off();
    program.Frame(0.1f);
    stepper->On();
    stepper->SetEnabled(false);
    program.Frame(0.1f);
    // Neither frame added anything: in the first the object was off, in the second just the
    // component was disabled. This holds for the routine as well as for the steps.
    EXPECT_EQ(steps, "step routine animate late end ");
}

// A scene may be left from within its own objects' last moments.
namespace {

struct Leaving : Component {
    void OnDisable() override {
        // Runs while the object is being disabled. The check keeps a second call from unloading a
        // scene that is already gone.
        if (!Scenes::Find("Leaving")) return;
        Scenes::Unload("Leaving");
        Object::Create("made late", GetObject()->Parent());
    }
};

}  // namespace

COMPONENT(Leaving)

TEST_F(Objects, ASceneMayBeUnloadedByAnObjectThatIsBeingDestroyed) {
    Scenes::Define<Leaving, Note>("Leaving");
    Scene* scene = Scenes::Load("Leaving");
    scene->Find("Leaving")->Destroy();
    EXPECT_EQ(Scenes::Find("Leaving"), nullptr);
    // Unloading took the neighbour along too, and its end was complete before Destroy returned.
    EXPECT_EQ(calls.back(), "destroy Note");
    program.Frame(0.1f);
}

TEST_F(Objects, BoundCallbacksAndKeysOutliveTheirTargets) {
    auto* board = Object::Create("board")->AddComponent<Board>();
    std::function<void(int)> tab = Bound(board, &Board::ClickTab);
    // The function holds a bare pointer to the board. That works because Bound asks for its target
    // first and does not call the function once the board is gone.
    std::function<void()> open = Bound(board, [board] { board->ClickOpen(); });
    Event<int> chosen;
    chosen.Add(board, &Board::ClickTab);
    chosen.Add(board, &Board::ClickOpen);  // does not care which
    HashSet<Ref<Board>> boards;
    boards.Add(board);
    calls.clear();
    tab(3);
    open();
    chosen.Run(5);
    EXPECT_EQ(calls, (Lines{"tab 3", "board open", "tab 5", "board open"}));
    board->GetObject()->Destroy();
    program.Frame(0.1f);
    calls.clear();
    tab(4);
    open();
    chosen.Run(5);
    EXPECT_TRUE(calls.empty());
    // The key stays in the set although its target is gone, so its hash must not depend on a
    // living target.
    EXPECT_EQ(boards.size(), 1u);
    for (const Ref<Board>& each : boards) EXPECT_FALSE(each);
    boards.Add(Object::Create("board")->AddComponent<Board>());
    // A new board is a new key, even beside the empty one that is left from the old board.
    EXPECT_EQ(boards.size(), 2u);
}

// Whoever changes the tree while it wakes gets everything woken exactly once.
namespace {

// Each name disturbs the tree in its own way while its parent is waking the children: "a" adds a
// neighbour, "b" destroys the first child, "c" switches the parent off and on, and "d" gets
// another component.
struct Restless : Component {
    void OnWake() override {
        calls.push_back("wake " + GetObject()->Name());
        Object* parent = GetObject()->Parent();
        if (GetObject()->Name() == "a") Object::Create("new", parent)->AddComponent<Note>();
        if (GetObject()->Name() == "b") parent->GetChild(0)->Destroy();
        if (GetObject()->Name() == "c") {
            parent->Off();
            parent->On();
        }
        if (GetObject()->Name() == "d") GetObject()->AddComponent<Note>();
    }
};

}  // namespace

COMPONENT(Restless)

TEST_F(Objects, TheTreeMayChangeWhileItWakes) {
    Object* top = Object::Create("top");
    // Off while it is filled, so that nobody wakes before all four are there. "b" counts on "a"
    // being the first child.
    top->Off();
    for (const char* name : {"a", "b", "c", "d"}) Object::Create(name, top)->AddComponent<Restless>();
    top->On();
    std::sort(calls.begin(), calls.end());
    auto count = [](const char* call) { return std::count(calls.begin(), calls.end(), call); };
    for (const char* call : {"wake a", "wake b", "wake c", "wake new"}) EXPECT_EQ(count(call), 1) << call;
    EXPECT_EQ(count("wake d"), 2);  // it has two components
    // Four to begin with, plus "new" and minus "a", which "b" destroyed.
    EXPECT_EQ(top->ChildCount(), 4);
    program.Frame(0.1f);
}
