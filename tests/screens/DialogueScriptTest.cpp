// The files of stories: what stands in them, what is refused, and what is written again.
#include <gmock/gmock.h>

#include <filesystem>

#include "core/common/Errors.h"
#include "core/common/Log.h"
#include "data/tables/LanguageManager.h"
#include "story/script/DialogueInfo.h"
#include "story/script/DialogueTextInfo.h"

namespace vyr {
namespace {

using Info = DialogueInfo;

// Reads stories from XML and checks the values that come out, the errors for damaged input, and
// that writing gives back what was read. Load wraps the scenes in a file with fixed ids, Read
// narrows this to the only command of one scene, and Write turns a script back into text. The last
// test leaves these small samples and goes through the story files that the game brings along.
// English is chosen before each test, since names of files depend on the language.
struct DialogueScriptTest : testing::Test {
    DialogueScriptTest() {
        Log::SetQuiet(true);
        LanguageManager::Init(LanguageManager::LanguageCode::Eng);
    }
    // The document is gone when this returns, so the script must have copied what it needs. An
    // Error from reading passes through to the caller, which the test of damaged files uses.
    static std::unique_ptr<Info> Load(const std::string& scenes) {
        XDocument document =
            XDocument::Parse("<Category><Dialogue ClassId='7' TextFileId='3' TextGroupId='2'>" + scenes +
                             "</Dialogue></Category>");
        return Info::Load(document.Root());
    }
    // The only one of a scene
    template <class Kind>
    const Kind& Read(const std::string& data) {
        info = Load("<Scene Index='1'>" + data + "</Scene>");
        return *info->SceneDatas.At(1).DataList.at(0)->To<Kind>();
    }
    static std::string Write(const Info& script) {
        XDocument document;
        script.ToXElement(document.AddRoot("Category"));
        return document.ToString();
    }
    std::unique_ptr<Info> info;
};

// Reading and making a new object don't begin with the same values: an image without Alpha is read
// with 0, a new one has 1. Making the two alike would change how existing files look. Text is the
// exception here, as it is read with 1 for both Alpha and Brightness.
TEST_F(DialogueScriptTest, WhatAFileLeavesOutDiffersFromWhatAnAuthorBeginsWith) {
    const auto& image = Read<Info::ImageData>("<Image><Actions/></Image>");
    EXPECT_EQ(image.Alpha, 0);
    EXPECT_EQ(image.Brightness, 0);
    EXPECT_EQ(image.Scale, Vec3(0, 0, 0));
    EXPECT_EQ(image.Color, Color());
    EXPECT_EQ(Info::ImageData().Alpha, 1);
    const auto& text = Read<Info::TextData>("<Text/>");
    EXPECT_EQ(text.Alpha, 1);
    EXPECT_EQ(text.Brightness, 1);
    EXPECT_EQ(Read<Info::ZoomData>("<Zoom/>").Scale, 0);
    EXPECT_EQ(Read<Info::TouchData>("<Touch/>").TouchCount, 0);
    EXPECT_EQ(Info::TouchData().TouchCount, 1);
    // A chat without LabelData keeps the speed of 30 it was made with. An empty LabelData is read,
    // and its missing Speed counts as 0.
    EXPECT_EQ(Read<Info::ChatData>("<Chat/>").LabelData.Speed, 30);
    EXPECT_EQ(Read<Info::ChatData>("<Chat><LabelData/></Chat>").LabelData.Speed, 0);
    // A new script already has a scene 1, with nothing in it.
    EXPECT_EQ(Info(7, 3, 2).SceneDatas.At(1).DataList.size(), 0u);
}

TEST_F(DialogueScriptTest, ReadsNamesNumbersAndColours) {
    EXPECT_EQ(Read<Info::DelayData>("<Delay DelayTime='1e2'/>").DelayTime, 100);
    // LAN is replaced by the language's short name wherever it stands, even inside a longer word:
    // LANE_LAN becomes EngE_Eng.
    EXPECT_EQ(Read<Info::ImageData>("<Image FileName='LANE_LAN'><Actions/></Image>").FileName, "EngE_Eng");
    // Names are compared without regard to case, and a number is taken as the value itself. An
    // unknown name is no error but gives notUsed.
    const std::pair<const char*, EaseType> eases[] = {
        {"EASEOUTQUAD", EaseType::easeOutQuad}, {"2", EaseType::easeOutQuad}, {"gently", EaseType::notUsed}};
    for (auto [text, ease] : eases)
        EXPECT_EQ(Read<Info::ZoomData>("<Zoom EaseType='" + std::string(text) + "'/>").EaseType, ease)
            << text;
    // Eight digits are red, green, blue and alpha, so 80 gives an alpha of 128; six digits are
    // opaque. Seven digits or a word give the default colour instead of an error.
    const std::pair<const char*, Color32> colors[] = {
        {"FF000080", {255, 0, 0, 128}}, {"ff0000", {255, 0, 0, 255}}, {"ff00008", {}}, {"red", {}}};
    for (auto [text, color] : colors)
        EXPECT_EQ(Read<Info::TextData>("<Text Color='" + std::string(text) + "'/>").DefaultColor, color)
            << text;

    const auto& chat = Read<Info::ChatData>("<Chat ImageType='2'/>");
    // The type is tested like a set of bits: 2 contains ScaleUp but not OtherGrey. None asks for
    // no bit, so it is true here as well.
    EXPECT_TRUE(chat.IsImageEffect(Info::ChatImageType::ScaleUp));
    EXPECT_FALSE(chat.IsImageEffect(Info::ChatImageType::OtherGrey));
    EXPECT_TRUE(chat.IsImageEffect(Info::ChatImageType::None));
}

// Unlike an unknown colour or ease, these stop the whole file: names of commands or actions in the
// wrong case or place, an image without its Actions, text or a fraction where a number must be
// whole or valid, a truth value written as 1, and a scene number used twice.
TEST_F(DialogueScriptTest, RefusesWhatIsDamaged) {
    for (const char* scenes :
         {"<Scene><image/></Scene>", "<Scene><None/></Scene>", "<Scene><Content/></Scene>",
          "<Scene><Image/></Scene>", "<Scene><Image><Actions><rotate/></Actions></Image></Scene>",
          "<Scene><Delay DelayTime='abc'/></Scene>", "<Scene><Touch TouchCount='1.5'/></Scene>",
          "<Scene><DragEnd ForceWait='1'/></Scene>", "<Scene Index='1'/><Scene Index='1'/>"})
        EXPECT_THROW(Load(scenes), Error) << scenes;
    // A category without a dialogue, a root of another name and an element that refers to nothing
    // are refused before any scene is read.
    EXPECT_THROW(Info::Load(XDocument::Parse("<Category/>").Root()), Error);
    EXPECT_THROW(Info::Load(XDocument::Parse("<Other><Dialogue/></Other>").Root()), Error);
    EXPECT_THROW(Info::Load(XElement()), Error);
}

// Every kind of data and of actions, with all that it can hold.
constexpr const char* everything = R"(
<Scene Index="4">
  <Image ImageId="1" FadeInTime="0.1" IsWaitFadeIn="true" IsBg="true" FileName="bg" FaceId="2" PosX="12" PosY="-3" ScaleX="1.5" ScaleY="2" Depth="9" Alpha="0.5" InvertColor="0.1" Brightness="1" Hue="0.2" Blur="0.3" Grayscale="0.4" WaterWave="0.6" Color="ff000080" Rotation="45">
    <Actions>
      <None PlayingTime="1" TweenType="linear" StartDelay="0.5" ForceWait="true" IsPingPong="false" LoopCount="1"/>
      <Color PlayingTime="1" TweenType="easeInQuad" StartDelay="0" ForceWait="false" IsPingPong="true" LoopCount="2" ToColor="00ff00ff"/>
      <Shake PlayingTime="1" TweenType="linear" StartDelay="0" ForceWait="false" IsPingPong="false" LoopCount="1" ToX="4" ToY="5.5"/>
      <Hue PlayingTime="1" TweenType="linear" StartDelay="0" ForceWait="false" IsPingPong="false" LoopCount="1" ToFloat="0.25"/>
      <Sprite StartDelay="0.333333343" ForceWait="true" IsPingPong="true" LoopCount="3"><Frame FileName="f1" Term="0.1"/><Frame FileName="f1" Term="0.2"/></Sprite>
    </Actions>
  </Image>
  <DestroyImage ImageId="1" FadeOutTime="0.5" IsWaitFadeOut="true"/>
  <Chat ImageId="2" ImageType="3" BoxPos="0.5" ArrowPos="0.25" ArrowScale="-1" HideWhenFinish="true" ColorWhenFinish="true" ScaleWhenFinish="true" NameId="3"><LabelData TextId="4" Speed="20" DefaultColor="FFEE00"/></Chat>
  <Text Id="1" X="1.5" Y="2" SX="1" SY="2" FontSize="40" Pivot="Bottom" Effect="Outline8" EffectColor="01020304" FadeInTime="0.5" ForceWait="true" Rotation="9" Alpha="0.5" Brightness="0.25" Hue="0.5" TextId="7" Speed="8" Color="0a0b0c0d"><Actions/></Text>
  <DestroyText Id="1" FadeOutTime="0.5" IsWaitFadeOut="true"/>
  <Touch TouchCount="2"/>
  <Delay DelayTime="0.75"/>
  <Screen StartColor="00000000" EndColor="000000ff" EaseType="linear" StartDelay="0.5" PlayingTime="1" IsPingPong="true" LoopCount="2" IsHideWhenFinish="true" ForceWait="true"/>
  <Shake AmountX="5" AmountY="6" PlayingTime="0.5" ShakeType="2"/>
  <Emoticon EmoticonId="5" DelayTime="0.5" FrameTime="0.25" LoopCount="2" ForceWait="true" PosX="1.25" PosY="2"/>
  <Sound DelayTime="0.5" FileName="bell" IsBgm="true"/>
  <GoToScene GoTo="2"/>
  <SelectScene TextId="1" NeedToSave="true"><Content GoTo="2" TextId="3"/><Content GoTo="4" TextId="5"/></SelectScene>
  <DragStart MinX="-1" MinY="-2" MaxX="3" MaxY="4"/>
  <DragEnd EndTime="0.5" ForceWait="true"/>
  <Zoom X="1" Y="2" Scale="1.5" Time="0.5" ForceWait="true" EaseType="easeInOutQuad"/>
  <Movie FileName="opening" X="1" Y="2" SX="3" SY="4" Width="5" Height="6" MX="7" MY="8" MoveScale="0.5" FontSize="30" IsFront="true" DestroyWhenFinish="true" FadeInTime="0.5" FadeOutTime="0.25" ForceWait="true"/>
</Scene>)";

TEST_F(DialogueScriptTest, IsWrittenAsItWasRead) {
    // The sample goes through the parser and ToString too, so spaces and quotes come out alike on
    // both sides. What is left to differ are names, values and their order, and these must match
    // exactly. A new attribute has to be added to the sample in the place where it is written.
    std::string expected =
        XDocument::Parse("<Category><Dialogue ClassId='7' TextFileId='3' TextGroupId='2'>" +
                         std::string(everything) + "</Dialogue></Category>")
            .ToString();
    info = Load(everything);
    EXPECT_EQ(Write(*info), expected);
    // A face gives a second picture, the file name with its number behind: bg with face 2 adds
    // bg_2. The sprite's two frames use the same file, which is listed once.
    EXPECT_THAT(info->GetAllTextureList(), testing::ElementsAre("bg", "bg_2", "f1"));

    Info::ImageData image;
    // Writing turns the language at the end of a name back into LAN, here even Korean while
    // English is chosen. Otherwise a file saved in one language would be tied to it.
    image.FileName = "bg_Kor";
    // Positions are written as whole numbers, cut towards zero: 12.7 gives 12, and -3.9 gives -3,
    // where rounding down would give -4.
    image.Pos = {12.7f, -3.9f, 0};
    XDocument document;
    EXPECT_THAT(image.ToXElement(document.AddRoot("Scene")).ToString(),
                testing::AllOf(testing::HasSubstr("FileName=\"bg_LAN\""), testing::HasSubstr("PosX=\"12\""),
                               testing::HasSubstr("PosY=\"-3\"")));
}

TEST_F(DialogueScriptTest, TextsHaveNamesVoicesTimesAndColours) {
    XDocument document = XDocument::Parse(R"(
<Category>
  <DialogueText ClassId="1"/>
  <DialogueText ClassId="2">
    <Names><Name Id="1" IconId="101" Color="7FB2FF">A\nB</Name></Names>
    <Texts>
      <Text Id="1" VoiceId="0">one\ntwo</Text><Text Id="2" VoiceId="v_101" AutoTime="8">Hi [FF0000]red[-] there</Text>
    </Texts>
    <SubtitleGroup FileName="opening"><Subtitle StartFrame="30" LifeFrame="45">Look!</Subtitle></SubtitleGroup>
  </DialogueText>
</Category>)");
    // An entry that is there but empty is an error, whereas an id that isn't in the file gives
    // null. Callers have to check for the latter.
    EXPECT_THROW(DialogueTextInfo::LoadFile(document.Root(), 1), Error);
    EXPECT_EQ(DialogueTextInfo::LoadFile(document.Root(), 3), nullptr);
    std::unique_ptr<DialogueTextInfo> texts = DialogueTextInfo::LoadFile(document.Root(), 2);
    // In this raw string \n is a backslash and a letter. Names keep it as it is, while texts turn
    // it into a line break. A name that isn't known comes back without text instead of failing.
    EXPECT_EQ(texts->GetName(1).Text, "A\\nB");
    EXPECT_EQ(texts->GetName(9).Text, "");
    EXPECT_EQ(texts->GetText(1), "one\ntwo");
    // White, in whatever case, adds no codes, so the text comes back as it was. Another colour is
    // put around the parts that have none of their own and closed before each coloured part, so
    // codes never lie inside each other.
    EXPECT_EQ(texts->GetText(1, "ffFFff"), "one\ntwo");
    EXPECT_EQ(texts->GetText(2, "FFEE00"), "[FFEE00]Hi [-][FF0000]red[-][FFEE00] there[-]");
    // A VoiceId of 0 stands for no voice and adds nothing, so the sum is the second id alone.
    EXPECT_EQ(texts->GetVoiceId(1) + texts->GetVoiceId(2), "v_101");
    EXPECT_EQ(texts->GetAutoTime(1), 0);
    EXPECT_EQ(texts->GetAutoTime(2), 8);
    // The end is the start plus the life: 30 + 45 = 75. A film without subtitles gives null, not
    // an empty list.
    EXPECT_EQ(texts->GetSubtitles("opening")->at(0).EndFrame, 75);
    EXPECT_EQ(texts->GetSubtitles("other"), nullptr);
}

// A number that leads nowhere shows as an empty box, in one language only perhaps.
TEST_F(DialogueScriptTest, StoriesOfTheLeagueAreWhole) {
    const std::string folder = "assets/Client/Dialogue/Xml/";
    for (const auto& file : std::filesystem::directory_iterator(folder)) {
        // The underscore matters: it leaves out the files that begin with dialoguetext_, which lie
        // in the same folder and hold no scenes.
        if (!file.path().filename().string().starts_with("dialogue_")) continue;
        SCOPED_TRACE(file.path().filename().string());
        info = Info::Load(XDocument::Load(file.path()).Root());
        auto isScene = [&](int32_t index) { return info->SceneDatas.Contains(index); };
        // Each story needs a scene 1, whatever other numbers it uses.
        EXPECT_TRUE(isScene(1));
        for (const std::string& picture : info->GetAllTextureList()) {
            // Pictures of units and coaches are recognised by how their names begin and aren't
            // looked for among the story's drawings. All others need an svg of the same name
            // there.
            bool isPerson = picture.starts_with("unit_") || picture.starts_with("coach_");
            EXPECT_TRUE(isPerson || std::filesystem::exists("art/story/Dialogue/Texture/" + picture + ".svg"))
                << picture;
        }
        for (const char* language : {"kor", "eng", "jpn"}) {
            SCOPED_TRACE(language);
            XDocument document = XDocument::Load(folder + "dialoguetext_" + std::to_string(info->TextFileId) +
                                                 "_" + language + ".xml");
            auto texts = DialogueTextInfo::LoadFile(document.Root(), info->TextGroupId);
            // Stops the test at once, because the checks below use the texts without asking
            // whether there are any.
            ASSERT_TRUE(texts);
            // A text that is missing and one that is empty count alike: neither would show
            // anything to the player.
            auto isText = [&](int32_t id) { return !texts->GetText(id).empty(); };
            for (const auto& [index, scene] : info->SceneDatas) {
                for (const auto& data : scene.DataList) {
                    if (const auto* chat = data->To<Info::ChatData>())
                        EXPECT_TRUE(isText(chat->LabelData.TextId) &&
                                    !texts->GetName(chat->NameId).Text.empty())
                            << chat->LabelData.TextId;
                    if (const auto* text = data->To<Info::TextData>())
                        EXPECT_TRUE(isText(text->TextId)) << text->Id;
                    if (const auto* jump = data->To<Info::GoToSceneData>()) EXPECT_TRUE(isScene(jump->GoTo));
                    const auto* choice = data->To<Info::SelectSceneData>();
                    // The command is tried as each kind in turn, and To gives null for the wrong
                    // one. An empty list then stands in for the answers, so the loop needs no
                    // check of its own. The list is a temporary, which lives as long as the loop.
                    for (const auto& answer :
                         choice ? choice->ContentList : std::vector<Info::SelectContent>())
                        EXPECT_TRUE(isText(answer.TextId) && isScene(answer.GoTo)) << answer.TextId;
                }
            }
        }
    }
}

}  // namespace
}  // namespace vyr
