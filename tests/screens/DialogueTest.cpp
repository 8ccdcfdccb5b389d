// A story while it is played, and how it ends.
#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>

#include "Interface.h"
#include "app/GameManager.h"
#include "client/ClientHost.h"
#include "core/common/Files.h"
#include "core/common/Log.h"
#include "data/enums/CameraLayer.h"
#include "data/enums/UseResourceType.h"
#include "data/load/InfoManager.h"
#include "data/tables/LanguageManager.h"
#include "engine/Clock.h"
#include "engine/Device.h"
#include "engine/Scene.h"
#include "engine/draw/Display.h"
#include "engine/draw/Texture.h"
#include "engine/input/Finger.h"
#include "engine/input/Input.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/world/Material.h"
#include "story/player/DialogueChatBox.h"
#include "story/player/DialogueChatLogPanel.h"
#include "story/player/DialogueHost.h"
#include "story/player/DialogueManager.h"
#include "story/player/DialogueMenu.h"
#include "story/player/DialogueMovie.h"
#include "story/player/DialoguePicture.h"
#include "story/player/DialogueScenery.h"
#include "story/player/DialogueSelectBox.h"
#include "story/player/DialogueStage.h"
#include "ui/front/FrontUiManager.h"
#include "ui/popup/PopupGroup.h"
#include "ui/popup/PopupManager.h"

namespace vyr {
namespace {

using testing::ElementsAre;

// The ids are what the scripts below point to: NameId 1 is the speaker, TextId 2 comes out as
// "Two". ClassId 1 is the same number as the TextGroupId that Script() writes.
constexpr const char* words = R"(<Category><DialogueText ClassId="1">
<Names><Name Id="1">Ajun Ra</Name></Names>
<Texts><Text Id="1">One</Text><Text Id="2">Two</Text></Texts></DialogueText></Category>)";

// The text must be one of the two ids in words, since the tests compare the label with "One" or
// "Two".
std::string Says(int text) {
    return "<Chat NameId='1'><LabelData TextId='" + std::to_string(text) + "'/></Chat>";
}

// Plays small stories in the engine of InterfaceTest, with no story files for most of them. Play()
// turns a script into a running story whose callback notes a name in ended, so a test can read
// there whether stories ended and in which order. What is on screen is then read through Player(),
// Said() or the scene's objects, after enough frames have run.
struct DialogueTest : InterfaceTest {
    DialogueTest() {
        Log::SetQuiet(true);
        SetDataFolder(testing::TempDir() + "/dialogue_data");  // of the settings
        LanguageManager::Init(LanguageManager::LanguageCode::Eng);
    }
    // InfoManager is reached by static calls, so what a test put there would outlive the fixture.
    // This body runs before host and the base class are destroyed.
    ~DialogueTest() override { InfoManager::Clear(); }

    static std::string Script(const std::string& scenes) {
        return "<Category><Dialogue ClassId='9' TextGroupId='1'>" + scenes + "</Dialogue></Category>";
    }
    // The parsed documents are temporaries that die with the statement, so the loaded story may
    // not keep pointers into them. The callback holds the fixture, and it checks that the player
    // is already gone when the end is told.
    void Play(const std::string& scenes, const std::string& name = "end") {
        DialogueManager::Play(DialogueInfo::Load(XDocument::Parse(Script(scenes)).Root()),
                              DialogueTextInfo::LoadFile(XDocument::Parse(words).Root(), 1), [this, name] {
                                  ended.push_back(name);
                                  EXPECT_EQ(DialogueManager::GetInstance(), nullptr);
                              });
    }
    // Only valid while a story plays: afterwards GetInstance() is null and this would dereference
    // it. Tests that could have lost their story assert IsPlaying() first.
    static DialogueManager& Player() { return *DialogueManager::GetInstance(); }
    static bool IsPlaying() { return DialogueManager::GetInstance() != nullptr; }
    // Reads the label on the screen and not the script, so callers let frames run before they ask
    // for a line.
    static std::string Said() {
        return Scenes::FindObject("DialogueManager/chatBox/chatBg/textLabel")
            ->GetComponent<Label>()
            ->GetText();
    }
    // Somewhere on the stage, beside all buttons.
    void TouchStage() {
        // Frames run between press and release, so that the two reach the stage as separate
        // changes and not as one.
        Engine::Get<Input>().Press(0, {400, 400});
        engine.Frames(2);
        Engine::Get<Input>().Release(0);
        engine.Frames(2);
    }
    // The way is in window pixels from a fixed start at 640, 300. Callers release finger 0
    // themselves, once they have read where the drag has led.
    void DragStage(glm::vec2 way) {  // the finger stays there
        Input& input = Engine::Get<Input>();
        input.Press(0, {640, 300});
        engine.Frames(2);
        input.Move(0, glm::vec2(640, 300) + way);
        engine.Frames(2);
    }
    // The stream is a temporary and closes at the end of the statement, so the file is complete
    // for the next line. The folder must exist already; an older file is overwritten.
    static void Write(const std::string& path, const std::string& text) { std::ofstream(path) << text; }
    ClientHost host;
    std::vector<std::string> ended;
};

TEST_F(DialogueTest, GoesFromLineToLineAndLeavesEverythingAsItWas) {
    // 60 and 1.4 differ from what the player sets while it runs, so it shows below whether the old
    // values really came back.
    Engine::Get<Device>().SetSleepTimeout(60);
    GameManager::SetTimeScale(1.4f);
    Play("<Scene Index='1'>" + Says(1) + Says(2) + "</Scene>");
    // Checked before any frame has run: Play itself has to bring the time back to normal speed.
    EXPECT_EQ(Clock::Scale(), 1);
    engine.Frames(60);
    EXPECT_EQ(Said(), "One");
    TouchStage();
    engine.Frames(60);
    EXPECT_EQ(Said(), "Two");
    // One pair for the line that was passed. "Two" is still on the screen and not yet in the log.
    EXPECT_THAT(Player().TextLog, ElementsAre(std::pair(1, 1)));
    // From here nobody touches the screen: 90 frames must be enough for the last line to pass by
    // itself, and the device may not fall asleep meanwhile.
    Player().chatBox->SetAuto(true);
    EXPECT_EQ(Engine::Get<Device>().SleepTimeout(), Device::NeverSleep);
    engine.Frames(90);
    EXPECT_THAT(ended, ElementsAre("end"));
    EXPECT_EQ(Clock::Scale(), 1.4f);
    EXPECT_EQ(Engine::Get<Device>().SleepTimeout(), 60);

    Play("<Scene Index='1'>" + Says(1) + "</Scene>");  // as the last one was left
    // Auto was switched on in the story before and carries over, so this one keeps the device
    // awake from its first moment without another SetAuto.
    EXPECT_EQ(Engine::Get<Device>().SleepTimeout(), Device::NeverSleep);
    // Breaking a story off must restore the timeout just as playing it to the end did above.
    Player().Finish();
    EXPECT_EQ(Engine::Get<Device>().SleepTimeout(), 60);
}

TEST_F(DialogueTest, ItsMenuFollowsTheWindow) {
    const std::string root = "DialogueManager/menu/", menu = root + "menuObj/menuButton",
                      hide = root + "menuObj/menuButtonsObj/hideButton", show = root + "uiShowButton";
    // The story starts at 1600, so the first width of the loop, 960, is already a change under a
    // standing menu.
    Engine::Get<Display>().SetSize(1600, 720);
    Play("<Scene Index='1'>" + Says(1) + "</Scene>");
    engine.Frames(30);
    for (int width : {960, 1600, 1280}) {
        SCOPED_TRACE(width);
        Engine::Get<Display>().SetSize(width, 720);
        engine.Frames(2);
        // The button has to stay within 60 pixels of the right edge: beyond 900 at a width of 960,
        // beyond 1540 at 1600.
        EXPECT_GT(PointOn(*Scenes::FindObject(menu)->GetComponent<TouchBox>()).x, float(width - 60));
        // The order matters: the menu opens to reach hide, hide leaves only show, and the last tap
        // folds the menu again. Were it left open, the first tap at the next width would close it
        // and hide could not be reached.
        for (const std::string& button : {menu, hide, show, menu}) {
            ASSERT_TRUE(CanTap(button)) << button;
            Tap(button);
            engine.Frames(30);
        }
    }
    // With the interface hidden, the back key brings it back.
    Player().menu->SetUiShow(false);
    Player().menu->PressBackKey();
    EXPECT_TRUE(Player().menu->IsShowUi());
}

TEST_F(DialogueTest, MayEndBehindItsSettings) {
    // The delay holds the story in place for as long as the settings are handled, without a line
    // that a tap could pass.
    Play("<Scene Index='1'><Delay DelayTime='5'/></Scene>");
    engine.Frames(2);
    Tap("DialogueManager/menu/menuObj/menuButton");
    Tap("DialogueManager/menu/menuObj/menuButtonsObj/optionButton");
    engine.Frames(30);
    EXPECT_TRUE(PopupManager::IsShowPopup());
    // Asked anew at each call, because the same question is put before and after the end: popups
    // lie on the Dialog layer during a story and must return to UI with it.
    auto layer = [] { return static_cast<CameraLayer>(PopupGroup::Current().GetObject()->Layer()); };
    EXPECT_EQ(layer(), CameraLayer::Dialog);
    // The story ends with its settings still open, so it has to close the popup as well as itself.
    Player().Finish();
    engine.Frames(2);
    EXPECT_FALSE(PopupManager::IsShowPopup());
    EXPECT_EQ(layer(), CameraLayer::UI) << "nobody would see the next popup";
}

TEST_F(DialogueTest, AChoiceLeadsToItsScene) {
    Play(
        "<Scene Index='1'><SelectScene TextId='1'><Content GoTo='2' TextId='1'/><Content GoTo='3' TextId='2'/>"
        "</SelectScene></Scene><Scene Index='2'/><Scene Index='3'>" +
        Says(2) + "</Scene>");
    engine.Frames(2);
    // The choices count from 0, so contentPref1 is the second Content, which leads to scene 3 and
    // the text "Two".
    Tap("DialogueManager/selectBox/obj/contentPref1");
    engine.Frames(60);
    EXPECT_FALSE(Player().selectBox->IsActive());
    EXPECT_EQ(Said(), "Two");
}

// Nobody is left before a picture that stands for ever.
TEST_F(DialogueTest, DamagedScriptsEnd) {
    // Among the cases are a jump to a scene that does not exist, a scene that jumps to itself, two
    // that jump to each other, a choice without answers and waits for pictures that are not there
    // or have no end. Each must be over within three frames; a loop that was followed faithfully
    // would hold the program for ever.
    for (const char* scenes :
         {"", "<Scene Index='1'/>", "<Scene Index='1'><GoToScene GoTo='5'/></Scene>",
          "<Scene Index='1'><GoToScene GoTo='1'/></Scene>",
          "<Scene Index='1'><GoToScene GoTo='2'/></Scene><Scene Index='2'><GoToScene GoTo='1'/></Scene>",
          "<Scene Index='1'><SelectScene TextId='1'/></Scene>",
          "<Scene Index='1'><Emoticon ForceWait='true'/><Screen LoopCount='0' ForceWait='true'/></Scene>",
          "<Scene Index='1'><Image FileName='x' FaceId='3' FadeInTime='0'><Actions/></Image></Scene>"}) {
        SCOPED_TRACE(scenes);
        // The list gathers names over the whole loop. Without this the second case would find two
        // entries and fail.
        ended.clear();
        Play(scenes);
        engine.Frames(3);
        EXPECT_THAT(ended, ElementsAre("end"));
    }
}

TEST_F(DialogueTest, OnePlaysAtATimeAndNoneWithoutItsScreen) {
    std::string line = "<Scene Index='1'>" + Says(1) + "</Scene>";
    Scenes::Define<Camera>("Screen");
    Scenes::Load("Screen");
    Play(line, "first");
    // Starting a second story ends the first and tells its listener; only one player exists at a
    // time.
    Play(line, "second");
    EXPECT_THAT(ended, ElementsAre("first"));
    // Loading the scene again takes the screen away from under the second story. It disappears
    // without calling its listener, so "second" does not turn up in the list.
    Scenes::Load("Screen");
    engine.Frames(2);
    EXPECT_FALSE(IsPlaying());
    EXPECT_THAT(ended, ElementsAre("first"));
}

TEST_F(DialogueTest, SkippingAsksFirst) {
    Play("<Scene Index='1'>" + Says(1) + "</Scene>");
    engine.Frames(2);
    Tap("DialogueManager/menu/menuObj/menuButton");
    Tap("DialogueManager/menu/menuObj/menuButtonsObj/skipButton");
    engine.Frames(30);
    // The tap on skip has only raised the question, and the story goes on existing until it is
    // answered.
    EXPECT_TRUE(IsPlaying());
    Tap("FrontUiManager/messages/PopupMessage/okButton");
    engine.Frames(30);
    EXPECT_THAT(ended, ElementsAre("end"));
}

TEST_F(DialogueTest, StandsStillBehindWhatLiesOverIt) {
    Play("<Scene Index='1'>" + Says(1) + "</Scene>");
    // Auto makes time dangerous for the story: 90 frames were enough to end one in the first test.
    // Here it must outlast 300 under the settings and 300 more under the question about skipping.
    Player().chatBox->SetAuto(true);
    engine.Frames(2);
    Tap("DialogueManager/menu/menuObj/menuButton");
    Tap("DialogueManager/menu/menuObj/menuButtonsObj/optionButton");
    engine.Frames(300);
    ASSERT_TRUE(IsPlaying());
    PopupManager::CloseTop();
    // Kept short, since auto runs on once the settings are gone and the only line must still be
    // there for the tap on skip.
    engine.Frames(30);
    Tap("DialogueManager/menu/menuObj/menuButtonsObj/skipButton");
    engine.Frames(300);
    ASSERT_TRUE(IsPlaying());
    // The question is still open at this point and has to go with the story that it was about.
    Player().Finish();
    engine.Frames(30);
    EXPECT_FALSE(FrontUiManager::GetInstance()->messages->Top()) << "nobody could answer that any more";
}

TEST_F(DialogueTest, ThePictureKeepsUpWithTheFingerAndAShortLogComesBack) {
    Play("<Scene Index='1'><DragStart MinX='-320' MinY='-180' MaxX='320' MaxY='180'/><Delay DelayTime='9'/>" +
         Says(1) + "</Scene>");
    engine.Frames(2);
    DragStage({100, 0});
    // 100 pixels of the finger become 100 * 1080 / 720 = 150 units of the picture, well inside the
    // 320 that DragStart allows.
    EXPECT_NEAR(Player().stage->textureObj->LocalPosition().x, 100 * 1080.0f / 720, 0.5f);
    Engine::Get<Input>().Release(0);

    // One entry does not fill the panel, so the list has nowhere to scroll to and must return when
    // the finger lets go.
    Player().chatLogPanel->ShowLog({{1, 1}});
    const Object& log = *Scenes::FindObject("DialogueManager/chatLogPanel/scrollview");
    // A copy, whereas log is a reference: the later LocalPosition() is read fresh and compared
    // with this one exactly.
    glm::vec3 place = log.LocalPosition();
    DragStage({0, -200});
    Engine::Get<Input>().Release(0);
    engine.Frames(200);
    EXPECT_EQ(log.LocalPosition(), place);
}

TEST_F(DialogueTest, AFreeViewWaitsForTheReader) {
    Play("<Scene Index='1'>" + Says(1) + "</Scene>");
    Player().chatBox->SetAuto(true);
    engine.Frames(2);
    Tap("DialogueManager/menu/menuObj/menuButton");
    Tap("DialogueManager/menu/menuObj/menuButtonsObj/hideButton");
    // Hiding the interface switches auto off, otherwise the line would pass unseen while the
    // picture is looked at.
    EXPECT_FALSE(Player().chatBox->IsAuto());
    engine.Frames(60);
    // With the interface hidden this touch must not count as reading on; the same touch ends the
    // story once the box is back.
    TouchStage();
    Tap("DialogueManager/menu/uiShowButton");
    engine.Frames(10);
    EXPECT_TRUE(IsPlaying()) << "nobody could read it";
    TouchStage();
    engine.Frames(10);
    EXPECT_FALSE(IsPlaying());
}

TEST_F(DialogueTest, WhoLooksAroundGoesOnWithATap) {
    Play(
        "<Scene Index='1'><DragStart MinX='-320' MinY='-180' MaxX='320' MaxY='180'/><Touch TouchCount='1'/>"
        "</Scene>");
    engine.Frames(2);
    // The script waits for one touch. A finger that moved 100 pixels was dragging, so its release
    // may not be taken for it.
    DragStage({100, 0});
    Engine::Get<Input>().Release(0);
    engine.Frames(10);
    EXPECT_TRUE(IsPlaying());
    TouchStage();
    engine.Frames(10);
    EXPECT_FALSE(IsPlaying());
}

TEST_F(DialogueTest, BeginsInTheMiddleAsItWouldLookThere) {
    // Each picture starts opaque at x 5, so that what the actions did to it can be told from where
    // it began.
    auto image = [](int id, const std::string& actions = "") {
        return "<Image ImageId='" + std::to_string(id) +
               "' FileName='x' Alpha='1' PosX='5' ScaleX='1'><Actions>" + actions + "</Actions></Image>";
    };
    Play(
        "<Scene Index='1'>" + Says(1) + "</Scene><Scene Index='2'>" + image(1) +
        image(2, "<Alpha ToFloat='0.5'/><Position ToX='40' IsPingPong='true'/>") +
        "</Scene><Scene Index='3'><DestroyImage ImageId='1'/><Text Id='5' TextId='2'/><Zoom Scale='2' X='7'/></Scene>"
        "<Scene Index='4'>" +
        image(3) + Says(1) + "</Scene>");
    // Scenes 2 and 3 are caught up with on the way to scene 4. No frame runs afterwards, so their
    // outcome must be there at once and not still be moving.
    Player().PlayAt({2, 3}, 4, 1);
    DialogueStage& stage = *Player().stage;
    // Picture 1 was made in scene 2 and destroyed in scene 3, 2 has stayed, and 3 comes from scene
    // 4 itself.
    EXPECT_THAT(stage.UiTextures().Keys(), ElementsAre(2, 3));
    EXPECT_EQ(stage.GetUiTexture(2).Alpha(), 0.5f);
    // A ping-pong movement goes to 40 and back again, so its end is the start, x 5. The plain fade
    // above ends at its target instead.
    EXPECT_EQ(stage.GetUiTexture(2).GetObject()->LocalPosition().x, 5);
    EXPECT_EQ(stage.GetTextLabel(5).label->GetText(), "Two");
    EXPECT_EQ(stage.textureObj->LocalScale().x, 2);
    EXPECT_EQ(stage.textureObj->LocalPosition().x, 7);
}

TEST_F(DialogueTest, PicturesTurnGreyAndTextsChangeTheirHue) {
    Play("<Scene Index='1'>" + Says(1) + "</Scene>");
    // The script shows no picture at all; asking the stage for number 1 still yields one to work
    // with.
    TextureObject& image = Player().stage->GetUiTexture(1);
    image.SetColor({1, 0.8f, 0.6f, 1});
    image.SetGray(true);
    // Grey halves red, green and blue, 0.8 to 0.4 for example, and leaves alpha alone.
    EXPECT_EQ(image.picture->GetColor(), Color(0.5f, 0.4f, 0.3f, 1));
    // Alpha changes while the picture is grey. Both settings must be kept apart, so that leaving
    // grey brings back the full colour with the new alpha.
    image.SetAlpha(0.5f);
    EXPECT_EQ(image.picture->GetColor(), Color(0.5f, 0.4f, 0.3f, 0.5f));
    image.SetGray(false);
    EXPECT_EQ(image.picture->GetColor(), Color(1, 0.8f, 0.6f, 0.5f));

    // Hue and back loses a little to rounding, hence no exact comparison. Alpha is not compared.
    auto expectNear = [](Color a, Color b) {
        EXPECT_NEAR(a.r, b.r, 1e-5f);
        EXPECT_NEAR(a.g, b.g, 1e-5f);
        EXPECT_NEAR(a.b, b.b, 1e-5f);
    };
    // Red has hue 0, so a shift of 0.3 gives 0.3. Below, 0.5 + 0.8 = 1.3 wraps round to 0.3 as
    // well, at half the brightness.
    expectNear(TextObject::GetFinalColor({1, 0, 0}, 0.3f, 1), Color::FromHue(0.3f, 1, 1));
    expectNear(TextObject::GetFinalColor(Color::FromHue(0.5f, 1, 1), 0.8f, 0.5f),
               Color::FromHue(0.3f, 1, 0.5f));
}

TEST_F(DialogueTest, PeopleBlinkAndPlacesMove) {
    Play("<Scene Index='1'>" + Says(1) + "</Scene>");
    TextureObject& image = Player().stage->GetUiTexture(1);
    image.SetTexture("unit_101");
    int shut = 0;
    // Sixty looks, 0.1 seconds apart, count the frames in which a face texture is laid over the
    // picture. One to four in six seconds is a blink now and then: neither none nor eyes that stay
    // shut.
    for (int frame = 0; frame < 60; frame++, engine.Frame(0.1f))
        shut += image.picture->GetMaterial()->GetTexture("_FaceTex") != nullptr;
    EXPECT_GE(shut, 1);
    EXPECT_LE(shut, 4);
    EXPECT_TRUE(DialogueScenery("bg_bus").IsWhole());
    // bg_gym stands between the other two, neither whole nor empty, while a person's picture
    // counts as empty.
    EXPECT_FALSE(DialogueScenery("bg_gym").IsWhole());
    EXPECT_FALSE(DialogueScenery("bg_gym").IsEmpty());
    EXPECT_TRUE(DialogueScenery("unit_101").IsEmpty());
}

TEST_F(DialogueTest, EmoticonsShowFourPicturesARound) {
    Play("<Scene Index='1'>" + Says(1) + "</Scene>");
    EmoticonObject& emoticon = Player().stage->GetEmoticon();
    // Notes the last character of the sprite's name at each look, so "1234" is one round. At most
    // 20 looks are taken, which is what ends the loop for an emoticon that has no end.
    auto shown = [&](float frameTime, int32_t loops) {
        DialogueInfo::EmoticonData data;
        data.EmoticonId = 3;
        data.FrameTime = frameTime;
        data.LoopCount = loops;
        emoticon.Play(data);
        std::string names;
        for (int i = 0; i < 20 && emoticon.IsPlaying(); i++) {
            names += emoticon.sprite->Name().back();
            engine.Frame(0.1f);
        }
        return names;
    };
    engine.Frames(30, 0.1f);  // until frames are even
    // Just under the step of 0.1, so that rounding cannot hold a picture for a second look. Two
    // rounds of four give eight characters.
    EXPECT_EQ(shown(0.0999f, 2), "12341234");
    // A frame time of 0 still shows each of the four pictures once and does not rush past them.
    EXPECT_EQ(shown(0, 1), "1234");
    EXPECT_EQ(shown(0, 0).size(), 20u);  // never ends
    EXPECT_TRUE(emoticon.IsEndless());
}

TEST_F(DialogueTest, MoviesGetTheirFilesBack) {
    std::string patch = testing::TempDir() + "/dialogue_patch/";
    std::string movies = patch + "Dialogue/Movie/";
    // The temporary folder can outlive a run, and a leftover opening.mp4 would spoil the renaming
    // below.
    std::filesystem::remove_all(patch);
    std::filesystem::create_directories(movies);
    // The film lies there without an extension; it is called opening.mp4 only while the story may
    // play it.
    Write(movies + "opening", "film");
    InfoManager::SetEnvironment({.PatchPath = patch});
    Play("<Scene Index='1'>" + Says(1) + "</Scene>");
    DialogueMovie& movie = *Player().movie;
    EXPECT_EQ(movie.GetMp4FilePath("opening"), movies + "opening.mp4");
    // The second call finds the file renamed already and must give the same path.
    EXPECT_EQ(movie.GetMp4FilePath("opening"), movies + "opening.mp4");
    EXPECT_EQ(ReadTextFile(movies + "opening.mp4"), "film");
    // A film that does not exist still gets its path; only names that are empty or lead out of the
    // folder get none.
    EXPECT_EQ(movie.GetMp4FilePath("missing"), movies + "missing.mp4");
    for (const char* name : {"", "..", "../opening", "a/b", "a\\b"})
        EXPECT_EQ(movie.GetMp4FilePath(name), "") << name;
    // The end of the story gives the film its old name back, with its contents.
    Player().Finish();
    EXPECT_EQ(ReadTextFile(movies + "opening"), "film");
    EXPECT_FALSE(std::filesystem::exists(movies + "opening.mp4"));
}

TEST_F(DialogueTest, SubtitlesStandAroundTheirPlace) {
    Play("<Scene Index='1'>" + Says(1) + "</Scene>");
    DialogueMovie& movie = *Player().movie;
    movie.SetSubtitle("a$$b$$c", 20, {0, 100});
    // "$$" parts the lines, which stand 22 apart at size 20. The top one is lifted by 22 to 122,
    // so the three lie at 122, 100 and 78, with the middle on the place that was asked for.
    EXPECT_EQ(movie.subtitleObj->LocalPosition().y, 122);
    std::vector<std::pair<std::string, float>> lines;
    for (Object* line : movie.subtitleObj->Children())
        lines.emplace_back(line->GetComponent<Label>()->GetText(), line->LocalPosition().y);
    EXPECT_THAT(lines, ElementsAre(std::pair("a", 0), std::pair("b", -22), std::pair("c", -44)));
    movie.HideSubtitle();
    EXPECT_FALSE(movie.IsSubtitleShown());
}

// Script and texts are read before anything covers the screen.
TEST_F(DialogueTest, AMissingOrDamagedStoryIsNotShown) {
    std::string assets = testing::TempDir() + "/dialogue_assets", folder = assets + "/Client/Dialogue/Xml/";
    std::filesystem::remove_all(assets);
    std::filesystem::create_directories(folder);
    std::string line = Script("<Scene Index='1'>" + Says(1) + "</Scene>");
    Write(folder + "dialogue_1.xml", line);
    // Story 2 holds an unknown element, story 3 has neither id nor scenes and asks for texts that
    // are not there, and story 4 has no file.
    Write(folder + "dialogue_2.xml", Script("<Scene><Nothing/></Scene>"));
    Write(folder + "dialogue_3.xml", "<Category><Dialogue TextGroupId='9'/></Category>");
    InfoManager::SetEnvironment({.StreamingAssetsPath = assets});
    InfoManager::SetSource(UseResourceType::Client);
    DialogueHost::Start();
    auto show = [&](int id) { return FrontUiManager::ShowDialogue(id, [this] { ended.push_back("end"); }); };
    EXPECT_FALSE(show(1)) << "it has no texts";
    // The same story 1 was refused a moment ago for want of this file. It is accepted below, so a
    // failed attempt may not be remembered.
    Write(folder + "dialoguetext_0_eng.xml", words);
    for (int id : {2, 3, 4}) EXPECT_FALSE(show(id)) << id;
    EXPECT_FALSE(DialoguePort::Get().IsPlaying());
    EXPECT_TRUE(show(1));
    EXPECT_TRUE(DialoguePort::Get().IsPlaying());
    // The refused stories did not call their listeners either: for them the returned false is the
    // whole answer.
    EXPECT_TRUE(ended.empty());
}

}  // namespace
}  // namespace vyr
