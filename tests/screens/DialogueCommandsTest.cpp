// What the data of a story do on its stage.
#include <gmock/gmock.h>

#include "Interface.h"
#include "core/common/Files.h"
#include "core/common/Log.h"
#include "data/load/InfoManager.h"
#include "data/tables/LanguageManager.h"
#include "engine/Scene.h"
#include "engine/input/Input.h"
#include "engine/media/VideoPlayer.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Picture.h"
#include "story/player/DialogueChatBox.h"
#include "story/player/DialogueChatLogBox.h"
#include "story/player/DialogueChatLogPanel.h"
#include "story/player/DialogueManager.h"
#include "story/player/DialogueMovie.h"
#include "story/player/DialoguePicture.h"
#include "story/player/DialogueStage.h"

namespace vyr {
namespace {

// Plays short stories, written as XML in the tests, on the real stage and looks at pictures, texts
// and panels after given times. Play puts the commands into one scene, Seconds moves the clock in
// fixed steps, and the static helpers read what the stage shows by then. The times checked lie
// between the moments at which something changes, so a changed duration in a script means new
// times below it. The texts, names and subtitles that the scripts refer to by number stand here.
constexpr const char* words = R"(<Category><DialogueText ClassId="1">
<Names><Name Id="1">A</Name><Name Id="2">B</Name></Names>
<Texts><Text Id="1">0123456789</Text><Text Id="2">a[FF0000]bc[-]d</Text><Text Id="3" AutoTime="2">By itself</Text></Texts>
<SubtitleGroup FileName="film"><Subtitle StartFrame="15" LifeFrame="30">Look!</Subtitle></SubtitleGroup>
</DialogueText></Category>)";

// Sets up a quiet log, a data folder in the temporary directory and English before anything is
// played. The destructor clears the loaded tables, so the next test doesn't meet them.
struct DialogueCommandsTest : InterfaceTest {
    DialogueCommandsTest() {
        Log::SetQuiet(true);
        Log::Clear();
        SetDataFolder(testing::TempDir() + "/commands_data");
        LanguageManager::Init(LanguageManager::LanguageCode::Eng);
    }
    ~DialogueCommandsTest() override { InfoManager::Clear(); }

    // The long delay at the end keeps the story running; without it the scene could be over before
    // a test has looked at the stage.
    void Play(const std::string& data) {
        std::string script = "<Category><Dialogue ClassId='9' TextGroupId='1'><Scene Index='1'>" + data +
                             "<Delay DelayTime='100'/></Scene></Dialogue></Category>";
        DialogueManager::Play(DialogueInfo::Load(XDocument::Parse(script).Root()),
                              DialogueTextInfo::LoadFile(XDocument::Parse(words).Root(), 1), nullptr);
    }
    // Depth equals the id, so of several images the one with the highest number lies on top. Alpha
    // and scale are written out because an image that leaves them out is read with 0 and wouldn't
    // be seen.
    static std::string Image(int id, const std::string& values = "", const std::string& actions = "") {
        return "<Image ImageId='" + std::to_string(id) +
               "' FileName='x' Alpha='1' ScaleX='1' ScaleY='1' Depth='" + std::to_string(id) + "' " + values +
               "><Actions>" + actions + "</Actions></Image>";
    }
    static std::string Chat(int image, int text, const std::string& values = "", int name = 1) {
        return "<Chat ImageId='" + std::to_string(image) + "' NameId='" + std::to_string(name) + "' " +
               values + "><LabelData TextId='" + std::to_string(text) + "' Speed='10'/></Chat>";
    }
    // Steps of 0.02 seconds make 50 frames a second. Adding a half before the cast rounds to the
    // nearest frame, so a product such as 14.999 doesn't lose one.
    void Seconds(float seconds) { engine.Frames(static_cast<int>(seconds * 50 + 0.5f), 0.02f); }
    // The press and the release get two frames each, so a touch also takes 0.08 seconds of the
    // story's time.
    void TouchStage() {
        Engine::Get<Input>().Press(0, {400, 300});
        engine.Frames(2, 0.02f);
        Engine::Get<Input>().Release(0);
        engine.Frames(2, 0.02f);
    }
    static DialogueManager& Player() { return *DialogueManager::GetInstance(); }
    static DialogueStage& Stage() { return *Player().stage; }
    static Object& ImageOf(int id) { return *Stage().GetUiTexture(id).GetObject(); }
    // Without what is still to be written
    static std::string Said() {
        // The label holds the whole line, and its unwritten rest stands behind a fully transparent
        // colour code. Once all is written the code isn't found, and substr then returns the whole
        // text.
        std::string text =
            Scenes::FindObject("DialogueManager/chatBox/chatBg/textLabel")->GetComponent<Label>()->GetText();
        return text.substr(0, text.find("[00000000]"));
    }
};

// Position doesn't wait, so Scale runs beside it. Scale and None do wait and take half a second
// each, so Rotate begins at 1. At 0.5 the picture is halfway at 50 with its full scale of 3; at
// 1.5 the turn reaches 90, and by 2 it is back at 0.
TEST_F(DialogueCommandsTest, ActionsRunBesideOrOneAfterTheOther) {
    Play(
        Image(1, "",
              "<Position ToX='100' PlayingTime='1' TweenType='linear'/>"
              "<Scale ToX='3' ToY='3' PlayingTime='0.5' TweenType='linear' ForceWait='true'/>"
              "<None PlayingTime='0.5' ForceWait='true'/>"
              "<Rotate ToFloat='90' PlayingTime='0.5' TweenType='linear' IsPingPong='true' LoopCount='1'/>"));
    Seconds(0.5f);
    EXPECT_NEAR(ImageOf(1).LocalPosition().x, 50, 3);
    EXPECT_NEAR(ImageOf(1).LocalScale().x, 3, 0.1f);
    EXPECT_EQ(ImageOf(1).LocalAngles().z, 0);
    Seconds(1);
    EXPECT_EQ(ImageOf(1).LocalPosition().x, 100);
    EXPECT_NEAR(ImageOf(1).LocalAngles().z, 90, 10);
    Seconds(1);
    EXPECT_NEAR(ImageOf(1).LocalAngles().z, 0, 1e-3f);
}

// What can't end, or would need no time, holds nobody up.
TEST_F(DialogueCommandsTest, NobodyWaitsForWhatNeverEnds) {
    // All of these ask to be waited for except the last: a swing without a count, a shake without
    // a time, and two thousand million rounds of a sprite without frames. The second image must
    // still come within 0.1 seconds.
    Play(Image(1, "",
               "<Alpha ToFloat='0' PlayingTime='1' IsPingPong='true' ForceWait='true'/>"
               "<Shake ToX='5' ForceWait='true'/><Sprite LoopCount='2000000000' ForceWait='true'/>") +
         "<Shake ShakeType='1' AmountX='5'/>" + Image(2));
    Seconds(0.1f);
    EXPECT_TRUE(Stage().UiTextures().Contains(2));
    // The shake without a time may not leave the picture displaced.
    EXPECT_EQ(ImageOf(1).GetChild(0)->LocalPosition().x, 0);
}

TEST_F(DialogueCommandsTest, AUsedPictureKeepsNothingOfTheOneBefore) {
    // The first image is destroyed while its endless movement runs. If the second gets the same
    // object, neither the movement nor the reached position may come with it.
    Play(Image(1, "", "<Position ToX='500' PlayingTime='1' IsPingPong='true'/>") +
         "<DestroyImage ImageId='1'/>" + Image(2));
    Seconds(0.5f);
    EXPECT_EQ(ImageOf(2).LocalPosition().x, 0);
}

TEST_F(DialogueCommandsTest, WhoSpeaksStandsOutUntilHeHasSpoken) {
    // The first line greys the others and enlarges its speaker by 5 percent; the second only greys
    // the others. The background stays out of both.
    Play(Image(1) + Image(2) + Image(3, "IsBg='true'") +
         Chat(1, 1, "ImageType='3' ColorWhenFinish='true' ScaleWhenFinish='true'") +
         Chat(2, 1, "ImageType='1'"));
    Seconds(0.3f);
    TextureObject &speaker = Stage().GetUiTexture(1), &other = Stage().GetUiTexture(2);
    EXPECT_FALSE(speaker.IsGray());
    EXPECT_TRUE(other.IsGray());
    EXPECT_FALSE(Stage().GetUiTexture(3).IsGray());
    EXPECT_NEAR(speaker.picture->GetObject()->LocalScale().x, 1.05f, 1e-4f);
    // Depth is the id here, so more than 3 means in front of all three images.
    EXPECT_GT(speaker.picture->Depth(), 3);
    // Two touches, as the first may only complete the line and the next one goes on.
    TouchStage();
    TouchStage();
    Seconds(0.3f);
    EXPECT_EQ(speaker.picture->GetObject()->LocalScale().x, 1);
    EXPECT_EQ(speaker.picture->GetObject()->LocalPosition().y, 0);
    EXPECT_TRUE(speaker.IsGray());
    EXPECT_FALSE(other.IsGray());
}

TEST_F(DialogueCommandsTest, LinesAreWrittenWithoutBrokenColours) {
    Play(Chat(0, 2) + Chat(0, 3) + Chat(0, 1));
    std::vector<std::string> shown;
    for (int i = 0; i < 60; i++, engine.Frame(0.02f)) {
        // Notes a text only when it differs from the last one, so the list holds the stages of
        // writing, however many frames each of them lasts. A colour code must come whole, together
        // with the letter before it, and never in pieces.
        if (shown.empty() || shown.back() != Said()) shown.push_back(Said());
    }
    EXPECT_THAT(shown,
                testing::ElementsAre("", "a[FF0000]", "a[FF0000]b", "a[FF0000]bc[-]", "a[FF0000]bc[-]d"));
    TouchStage();
    Seconds(0.6f);
    EXPECT_EQ(Said(), "By itself");
    // This line has an AutoTime of 2. About 1.7 seconds after the touch it still stands, and at
    // about 2.4 the next one has begun without a touch.
    Seconds(1);
    EXPECT_EQ(Said(), "By itself");
    Seconds(0.7f);
    EXPECT_TRUE(Said().starts_with("0")) << Said();
}

TEST_F(DialogueCommandsTest, ATouchHurriesAText) {
    Play("<Text Id='4' TextId='1' Speed='2' ForceWait='true'/><DestroyText Id='4' FadeOutTime='0.5'/>" +
         Image(1));
    // At two letters a second 1.2 seconds give two letters, and all ten would take five. The touch
    // spares the rest, so the image comes within the next second.
    Seconds(1.2f);
    EXPECT_EQ(Stage().GetTextLabel(4).label->GetText().size(), 2u);
    TouchStage();
    Seconds(0.5f);
    EXPECT_FALSE(Stage().UiTextures().Contains(1));
    Seconds(0.4f);
    EXPECT_TRUE(Stage().UiTextures().Contains(1));
}

TEST_F(DialogueCommandsTest, AMovieHidesTheStageUntilItHasEnded) {
    // The first movie's name leads out of its folder. It is passed over although it asks to be
    // waited for, so the first image is there at once. The second image has to wait for the real
    // movie.
    Play(
        "<Movie FileName='../film' ForceWait='true'/>" + Image(1) +
        "<Movie FileName='film' FadeInTime='0.2' FadeOutTime='0.2' DestroyWhenFinish='true' ForceWait='true'/>" +
        Image(2));
    DialogueMovie& movie = *Player().movie;
    Seconds(0.3f);
    EXPECT_TRUE(Stage().UiTextures().Contains(1));
    EXPECT_EQ(Stage().GetComponent<Panel>()->Alpha(), 0);
    EXPECT_TRUE(movie.picture->IsActive());
    EXPECT_FALSE(movie.IsSubtitleShown());
    // The subtitle starts at frame 15 and lives for 30, so it ends at frame 45. It is looked for
    // before, during and after that span.
    Seconds(0.5f);
    EXPECT_TRUE(movie.IsSubtitleShown());
    Seconds(1);
    EXPECT_FALSE(movie.IsSubtitleShown());
    EXPECT_FALSE(Stage().UiTextures().Contains(2));
    Seconds(2);
    EXPECT_EQ(Stage().GetComponent<Panel>()->Alpha(), 1);
    EXPECT_FALSE(movie.picture->IsActive());
    EXPECT_TRUE(Stage().UiTextures().Contains(2));
}

TEST_F(DialogueCommandsTest, TheLogHasABubbleForEachTurn) {
    Play("");
    DialogueChatLogPanel& log = *Player().chatLogPanel;
    auto bubbles = [&] { return log.GetObject()->GetComponentsInChildren<DialogueChatLogBox>().size(); };
    Player().TextLog = {{1, 1}, {1, 2}, {2, 1}, {1, 1}};
    log.ShowLog(Player().TextLog);
    // Four lines make three bubbles: two neighbours belong to one speaker and share one, while the
    // speaker who returns after the other gets a new one. Showing the same log again may not add
    // any.
    EXPECT_EQ(bubbles(), 3u);
    log.ShowLog(Player().TextLog);
    EXPECT_EQ(bubbles(), 3u);
    log.ShowLog({{2, 1}});  // of a story that has begun again
    // The old bubbles get a frame to disappear before they are counted.
    engine.Frame(0.02f);
    EXPECT_EQ(bubbles(), 1u);
}

}  // namespace
}  // namespace vyr
