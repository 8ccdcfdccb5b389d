/*
 * Reads client tables from short pieces of XML and checks what becomes of them: defaults, sorting,
 * lookups, and the errors for duplicate or damaged entries. ReadRow gives a single row and
 * ReadDocument a whole table, while LoadTables serves the tests that go through InfoManager. Some
 * rows are also written out and read back. The language, the client constants and the lobby hooks
 * are shared by the whole program, so tests that set them put them back at their end. The last two
 * tests run the load steps of the client tables themselves.
 */
#include <gtest/gtest.h>

#include "core/common/Log.h"
#include "data/enums/CameraLayer.h"
#include "data/enums/VyrClientEnums.h"
#include "data/tables/BattleMapInfo.h"
#include "data/tables/ClientConstantInfo.h"
#include "data/tables/CommonAniEffectInfo.h"
#include "data/tables/CommonAniInfo.h"
#include "data/tables/DynamicMovieInfo.h"
#include "data/tables/EffectInfo.h"
#include "data/tables/FontInfo.h"
#include "data/tables/HelpInfo.h"
#include "data/tables/HitEffectInfo.h"
#include "data/tables/PackageGachaInfo.h"
#include "data/tables/QuestCategoryInfo.h"
#include "data/tables/QuestMoveSceneInfo.h"
#include "data/tables/RecommendSquadInfo.h"
#include "data/tables/SkillDirectionInfo.h"
#include "data/tables/SkillSpriteInfo.h"
#include "data/tables/SkillTimeLineInfo.h"
#include "data/tables/SkillVoiceInfo.h"
#include "data/tables/StoryReplayInfo.h"
#include "data/tables/TossDirectionInfo.h"
#include "data/tables/UiTimelineInfo.h"
#include "data/tables/UnitBackInfo.h"
#include "data/tables/UnitDetailImgInfo.h"
#include "tables/LoadTables.h"
#include "tables/ReadRow.h"

namespace vyr {
namespace {

// Puts the content into a root element, so that several rows can stand side by side. The parsed
// document ends with the return, so T has to keep its own values and no handles into the XML.
template <class T>
T ReadDocument(const std::string& content) {
    return T(XDocument::Parse("<Category>" + content + "</Category>").Root());
}

TEST(UnitModelInfo, KnowsItsClipsAndEyes) {
    LoadTables tables({"commonani"});
    // Replaces the table of common animations with one where only Receive has eye data. The model
    // falls back on this table for animations it has no eyes for.
    InfoManager::Replace(std::make_shared<const CommonAniInfo>(
        ReadDocument<CommonAniInfo>("<Data AniType='Receive' HitPos='0,1,0'><EyeWrap "
                                    "InitEyeId='9'/></Data><Data AniType='Serve' HitPos='0,1,0'/>")));
    auto model = ReadRow<UnitModelInfo>(
        R"(<UnitModel ClassId="4" HandType="Left" IsUseOnlyHairModel="true" BackNumber="12">
        <AniData><Ani Type="Serve" AniName="s_4"/><Anything Type="Run"/></AniData>
        <EyeWrap AniType="Run" StartDelayMax="0.5" IsLooping="true"><EyeData Time="0.25" EyeId="3"/></EyeWrap></UnitModel>)");
    EXPECT_EQ(model->GetAniName(UnitAniType::Serve), Text("s_4"));
    // The entry for Run has no name and even another element name, but it counts: the result is an
    // empty text. Walk is not listed at all and gives null, so callers can tell the two apart.
    EXPECT_EQ(model->GetAniName(UnitAniType::Run), Text(""));
    EXPECT_TRUE(model->GetAniName(UnitAniType::Walk).IsNull());
    EXPECT_EQ(UnitModelInfo::GetBasicAniName(UnitAniType::SpikeReady_L), Text("c_SpikeReady_L"));
    EXPECT_TRUE(UnitModelInfo::GetBasicAniName(UnitAniType::Serve).IsNull());
    // The model has eye data for Run alone. Receive comes from the common table with its eye 9,
    // and Serve has none in either place, which gives null.
    EXPECT_EQ(model->GetEyeData(UnitAniType::Receive)->InitEyeId, 9);
    EXPECT_FALSE(model->GetEyeData(UnitAniType::Serve));

    model->AddTotalFaceDatas(UnitAniType::Block, {{1.5f, 6}});
    // Adding refuses an animation that already has eye data, even with an empty list. Setting, as
    // in the next line, replaces what is there.
    EXPECT_THROW(model->AddTotalFaceDatas(UnitAniType::Block, {}), KeyError);
    model->SetTotalFaceDatas(UnitAniType::Run, {{0.5f, 8}});
    XDocument document;
    UnitModelInfo copy;
    // The model goes through XML and back. Both the fields it was read with and the eye data added
    // since must survive.
    copy.Set(model->ToXElement(document.AddRoot("Category")));
    EXPECT_EQ(copy.HandType, HandType::Left);
    EXPECT_TRUE(copy.IsUseOnlyHairModel);
    EXPECT_EQ(copy.BackNumber, 12);
    EXPECT_EQ(copy.GetAniName(UnitAniType::Serve), Text("s_4"));
    EXPECT_EQ(copy.GetEyeData(UnitAniType::Block)->EyeDatas[0].Time, 1.5f);
    EXPECT_EQ(copy.GetEyeData(UnitAniType::Run)->EyeDatas[0].EyeId, 8);
    // The row had IsLooping="true" for Run. SetTotalFaceDatas replaced the whole entry and not
    // just its list, so the flag is gone.
    EXPECT_FALSE(copy.GetEyeData(UnitAniType::Run)->IsLooping);
}

TEST(CommonAniInfo, TurnsSpikesRoundForTheLeftHand) {
    using enum UnitAniType;
    EXPECT_EQ(CommonAniInfo::GetHandAni(SpikeHit, HandType::Left), SpikeHit_L);
    EXPECT_EQ(CommonAniInfo::GetHandAni(SpikeHit, HandType::Right), SpikeHit);
    // A clip that is already the left-handed one stays as it is, and clips without a left-handed
    // form, such as Receive, are returned unchanged.
    EXPECT_EQ(CommonAniInfo::GetHandAni(SpikeHit_L, HandType::Left), SpikeHit_L);
    EXPECT_EQ(CommonAniInfo::GetHandAni(Receive, HandType::Left), Receive);
    // A position needs three numbers. Two are an error and are not filled up with a zero.
    EXPECT_THROW(ReadDocument<CommonAniInfo>("<Data AniType='Run' HitPos='1,2'/>"), Error);
    EXPECT_THROW(ReadDocument<CommonAniEffectInfo>("<Data AniType='Run'/>"), NullError);
    // The list of names is indexed by the value of the enum, so names and enum must stay in step.
    EXPECT_EQ(VyrClientEnums::UnitAniNames()[static_cast<size_t>(Wait_2)], "wait_2");
    EXPECT_TRUE(VyrClientEnums::IsLoopingAni(RunBack));
    EXPECT_FALSE(VyrClientEnums::IsLoopingAni(Walk));
}

TEST(SkillDirectionInfo, ShowsThingsInTheOrderOfTheirTime) {
    // The entries are written out of order on purpose: 0.5, 0.2, 0.2 and 1. The row must hold them
    // by ShowTime.
    auto row = ReadRow<SkillDirectionInfo>(
        R"(<SkillDirection AniSpeed="1.5"><TimePosition Time="0.6" Pos="1,2,3"/><Show>
        <Sound ShowTime="0.5" SoundId="1"/><effect ShowTime="0.2" Offset="0 0 1"/>
        <SkillTimeline ShowTime="0.2" TimelineType="UseAll"><Datas><Voice ShowTime="2"/><Slow ShowTime="1"/></Datas>
            <EyeAni><EyeData EyeId="5"/></EyeAni></SkillTimeline>
        <ScreenSprite ShowTime="1"><Sound ShowTime="3"/><Sound ShowTime="1"/></ScreenSprite></Show></SkillDirection>)");
    using enum SkillDirectionInfo::ShowType;
    // The checks below index the list, so a wrong count has to stop the test here.
    ASSERT_EQ(row->ShowDatas.size(), 4u);
    // Effect and SkillTimeline share the time 0.2 and keep the order in which they were written.
    // The element name is found although it begins with a small letter.
    EXPECT_EQ(row->ShowDatas[0]->Type(), Effect);
    EXPECT_EQ(row->ShowDatas[1]->Type(), SkillTimeline);
    EXPECT_EQ(row->ShowDatas[2]->Type(), Sound);
    // A static_cast does not check the type; it relies on the Type of this entry being
    // SkillTimeline, as expected above.
    auto& timeline = static_cast<const ShowDataSkillTimeline&>(*row->ShowDatas[1]);
    // The entries inside a timeline are sorted as well: Slow at 1 comes before Voice at 2.
    EXPECT_EQ(timeline.Datas[0]->Type(), Slow);
    EXPECT_EQ(timeline.EyeData->EyeDatas[0].EyeId, 5);
    EXPECT_FALSE(timeline.TargetEyeData);
    // The sounds of a screen sprite are not sorted. The one at 3 was written first and stays
    // first, before the one at 1.
    EXPECT_EQ(static_cast<const ShowDataScreenSprite&>(*row->ShowDatas[3]).Sounds[0].ShowTime, 3);
    EXPECT_FALSE(row->HasVoice);  // the one in the timeline does not count
    // The time is divided by the speed of the animation: 0.6 / 1.5 = 0.4. Without an AniSpeed, as
    // in the next row, it stays 0.6.
    EXPECT_FLOAT_EQ(row->TimePosition->Time, 0.4f);

    EXPECT_EQ(
        ReadRow<SkillDirectionInfo>("<S><TimePosition Time='0.6' Pos='0,0,0'/></S>")->TimePosition->Time,
        0.6f);
    EXPECT_TRUE(ReadRow<SkillDirectionInfo>("<S><Show><Voice FileName='a'/></Show></S>")->HasVoice);
    // An unknown kind of entry is refused, not skipped.
    EXPECT_THROW(ReadRow<SkillDirectionInfo>("<S><Show><Dance/></Show></S>"), ArgumentError);
    // The Voice above is read without a ShowTime, but an Effect without a single attribute is an
    // error.
    EXPECT_THROW(ReadRow<SkillDirectionInfo>("<S><Show><Effect/></Show></S>"), Error);
}

TEST(SkillDirectionInfo, ChoosesTheLayersOfTheCamera) {
    // Returns the camera entry by value, since the row that owns it ends with the lambda. The
    // deduced return type makes the copy although the cast gives a reference.
    auto read = [](const std::string& attributes) {
        auto row = ReadRow<SkillDirectionInfo>("<S><Show><BattleCamera " + attributes + "/></Show></S>");
        return static_cast<const ShowDataBattleCamera&>(*row->ShowDatas[0]);
    };
    EXPECT_EQ(read("LayerMask='BattleUnit|BattleBall'").LayerMask,
              LayerBit(CameraLayer::BattleUnit) | LayerBit(CameraLayer::BattleBall));
    // Layers may be divided by a comma as well as by a bar. ALL anywhere in the list gives the
    // full set for the match, whatever stands beside it.
    EXPECT_EQ(read("LayerMask='BattleUnit,ALL,UI'").LayerMask, MatchCameraLayers);
    // Layer names must match in upper and lower case. A name that does not match adds no layer and
    // raises no error, so a typing mistake leaves the mask at 0. Names of easings, in contrast,
    // are found in any case.
    EXPECT_EQ(read("LayerMask='battleunit'").LayerMask, 0u);
    EXPECT_EQ(read("").EaseType, EaseType::linear);
    EXPECT_EQ(read("EaseType='EASEOUTQUAD'").EaseType, EaseType::easeOutQuad);
}

TEST(SkillSpriteInfo, ReadsWhatItHasWritten) {
    auto row = ReadRow<SkillSpriteInfo>(
        R"(<SkillSprite ClassId="5"><RectData Id="2" X="0.5" Width="0.25" Height="0.125"/>
        <RectData Id="1"/><FrameData FrameId="2" Time="0.1"><Effect EffectId="7" X="-3"/><Effect EffectId="8"/></FrameData>
        <FrameData FrameId="1" Time="0.2"/></SkillSprite>)");
    XDocument document;
    // The copy is built from the written XML alone, so a field that ToXElement left out would show
    // up as a default below.
    SkillSpriteInfo copy(row->ToXElement(document.AddRoot("Category")));
    EXPECT_EQ(copy.ClassId, 5);
    // Rectangles are found by their Id, not by their place in the file.
    EXPECT_EQ(copy.RectDatas.At(2).Rect.height, 0.125f);
    ASSERT_EQ(copy.FrameDatas.size(), 2u);
    // Frames keep the order of the file, not that of FrameId: entry 0 is frame 2. Of its two
    // effects only the first, 7, is kept.
    EXPECT_EQ(copy.FrameDatas[0].Effect->EffectId, 7);
    EXPECT_EQ(copy.FrameDatas[0].Effect->X, -3);
    EXPECT_FALSE(copy.FrameDatas[1].Effect);
    // Two rectangles with the Id 1 cannot both be stored, and the constructor says so instead of
    // dropping one.
    EXPECT_THROW(SkillSpriteInfo(1, {{1, 0, 0, 1, 1}, {1, 0, 0, 1, 1}}, {}), KeyError);
}

TEST(SkillTimeLineInfo, IsFoundInSmallLetters) {
    auto info = ReadDocument<SkillTimeLineInfo>(
        "<SkillTimeLine FileName='Skill_A'><Ball BoneName='Root/Ball'/></SkillTimeLine>");
    // The file name is turned into small letters when it is read, so look it up that way:
    // 'Skill_A' is under "skill_a". It follows that 'a' and 'A' are the same key and clash below.
    EXPECT_EQ(info.SkillTimeLineDatas.At("skill_a").BallDatas[0].BoneName, "Root/Ball");
    EXPECT_THROW(
        ReadDocument<SkillTimeLineInfo>("<SkillTimeLine FileName='a'/><SkillTimeLine FileName='A'/>"),
        KeyError);
}

TEST(EffectInfo, GathersTheEffectsOfAPackage) {
    // The row whose ClassId equals its PackageId leads the package. Row 12 stands before its
    // leader 10 here, so the gathering may not depend on the leader coming first.
    LoadTables tables({}, {{"effect", R"(
        <Effect ClassId="12" PackageId="10"/><Effect ClassId="10" PackageId="10" FileName="fx" Translation="true"/>
        <Effect ClassId="11" PackageId="10"/><Effect ClassId="20" PackageId="20" FileName="one"/>)"}});
    const auto& effects = InfoManager::EffectInfos();
    // The other rows of the package are listed in the order of the file, 12 before 11, and the
    // leader is not among them.
    EXPECT_EQ(effects.At(10)->SubEffectIds(), (List<int32_t>{12, 11}));
    // An effect that is alone in its package has a null list, not an empty one, and so has a row
    // that belongs to another leader.
    EXPECT_TRUE(effects.At(20)->SubEffectIds().IsNull());
    EXPECT_TRUE(effects.At(11)->SubEffectIds().IsNull());
    // A file marked with Translation gets the language at the end of its name, "fx" becoming
    // "fx_Jpn". A file without the mark keeps its name in every language.
    LanguageManager::UpdateLanguageXmlInit(LanguageCode::Jpn, XDocument::Parse("<Category/>").Root());
    EXPECT_EQ(effects.At(10)->GetFileName(), "fx_Jpn");
    EXPECT_EQ(effects.At(20)->GetFileName(), "one");
    LanguageManager::Clear();

    // A ClassId alone is not enough to load. Rows 11 and 12 above have no FileName either, but
    // they name their package.
    EXPECT_THROW(LoadTables({}, {{"effect", "<Effect ClassId='1'/>"}}), DataError);
}

TEST(CourtTables, ReadTheirLists) {
    auto map = ReadRow<BattleMapInfo>(
        R"(<BattleMap BgEffectIds="3,4"><RefereeUnit RefereeType="1" Position="1,2,3" Rotation="0,90,0"/>
                                         <ExtraUnit Team="2" Position="1,2,3" Rotation="0,0,0"/></BattleMap>)");
    EXPECT_EQ(map->BgEffectIds, (Array<int32_t>{3, 4}));
    EXPECT_EQ(map->RefereeUnits[0].Rotation, Vec3(0, 90, 0));
    EXPECT_EQ(map->ExtraUnits[0].Team, 2);
    auto toss = ReadRow<TossDirectionInfo>(
        "<T SpikeAni='SideSpikeReady'><TargetMove Target='FrontAlly' SpeedScaleMin='1' "
        "SpeedScaleMax='1.5'/></T>");
    EXPECT_EQ(toss->TargetMoves[0].SpeedScale.Max, 1.5f);
    auto hit = ReadRow<HitEffectInfo>("<H Legend='501'/>");
    EXPECT_EQ(hit->OverrideEffectIds.At(UnitType::Legend), 501);
    // A type the row does not mention still has an entry, with 0, so At may be used for it without
    // an error.
    EXPECT_EQ(hit->OverrideEffectIds.At(UnitType::Fan), 0);
    // Names are divided at commas and at bars, and the empty part between the two commas is
    // dropped: a, b and c make three.
    EXPECT_EQ(ReadRow<SkillVoiceInfo>("<V><VoiceData SkillType='Toss' VoiceNames='a,,b|c'/></V>")
                  ->Voices.At(SkillInfo::SkillType::Toss)
                  .VoiceNames.size(),
              3u);
}

TEST(ClientConstantInfo, KeepsTheScreenAwakeUntilItIsLoaded) {
    // An empty element puts the constants into the state they have before loading, in which
    // GameSleepSecond is -1.
    ClientConstantInfo::Init(XElement());
    EXPECT_EQ(ClientConstantInfo::Game.GameSleepSecond, -1);
    XDocument document = XDocument::Parse(
        "<Category><Battle><Integer><NetSoundId>12</NetSoundId></Integer></Battle></Category>");
    ClientConstantInfo::Init(document.Root());
    EXPECT_EQ(ClientConstantInfo::Battle.NetSoundId, 12);
    // Once a document has been read, a value missing from it is 0 and no longer the -1 from
    // before.
    EXPECT_EQ(ClientConstantInfo::Game.GameSleepSecond, 0);
    // The constants are static, so they go back to the unloaded state for the tests that follow.
    ClientConstantInfo::Init(XElement());
}

TEST(UiTimelineInfo, KeepsTheVariantsOfAScreen) {
    auto info =
        ReadDocument<UiTimelineInfo>(R"(<UiTimeline/><UiTimeline SceneType="LobbyGacha" VoiceFile="a||b"/>
        <UiTimeline SceneType="LobbyGacha" CustomId="1"><Track TrackName="in" ObjectPlace="Top/Bar"/></UiTimeline>
        <PopupTimeline PopupType="Chat" EndTime="0.5"/><CustomTimeline CustomType="MiniGameSlot"/>)");
    // A row without a SceneType goes under FirstDummy, and one without a CustomId is variant 0.
    EXPECT_TRUE(info.SceneDatas.At(SceneType::FirstDummy).Contains(0));
    EXPECT_EQ(info.SceneDatas.At(SceneType::LobbyGacha).At(0).VoiceFiles.size(), 2u);
    // Both rows for LobbyGacha are kept, told apart by their CustomId of 0 and 1.
    EXPECT_EQ(info.SceneDatas.At(SceneType::LobbyGacha).At(1).Tracks.At("in").ObjectPlace, "Top/Bar");
    EXPECT_EQ(info.PopupDatas.At(PopupType::Chat).At(0).EndTime, 0.5f);
    EXPECT_TRUE(info.CustomDatas.Contains(UiTimelineInfo::CustomType::MiniGameSlot));
    // Both rows fall on the same defaults, FirstDummy and variant 0, and the second is refused as
    // a duplicate.
    EXPECT_THROW(ReadDocument<UiTimelineInfo>("<UiTimeline/><UiTimeline/>"), KeyError);
}

TEST(DynamicMovieInfo, AddsUpThePerfectScore) {
    auto movie = ReadRow<DynamicMovieInfo>(
        R"(<Movie><Action><Drag PerfectScore="100" X="3"/><touch PerfectScore="200"/><MultiTouch/></Action>
                                              <Subtitle StartFrame="30" LifeFrame="45"/></Movie>)");
    // The sum runs over the actions of the movie: 100 + 200, and nothing for the MultiTouch, which
    // names no score.
    EXPECT_EQ(movie->TotalScore, 300);
    EXPECT_EQ(static_cast<const DynamicMovieInfo::ActionDataDrag&>(*movie->Actions[0]).Pos, Vec3(3, 0, 0));
    // The file gives a start and a length, the row the end: 30 + 45 = 75.
    EXPECT_EQ(movie->Subtitles[0].EndFrame, 75);
    EXPECT_THROW(ReadRow<DynamicMovieInfo>("<Movie><Action><Swim/></Action></Movie>"), ArgumentError);
}

TEST(InterfaceTables, FindTheirEntries) {
    auto fonts = ReadDocument<FontInfo>(
        "<Font FontName='A'><Replace Type='Eng' FontName='A'/><Replace Type='Jpn' FontName='B'/></Font>");
    // A font that would be replaced by itself needs no entry, so the one for Eng is left out while
    // the one for Jpn stays.
    EXPECT_FALSE(fonts.FontDatas.At("A").ReplaceDatas.Contains(LanguageCode::Eng));
    EXPECT_EQ(fonts.FontDatas.At("A").ReplaceDatas.At(LanguageCode::Jpn).FontName, "B");

    auto help = ReadDocument<HelpInfo>(
        "<Help Key='Clan'><Data Id='2' ImgIds='0' TextIds='5,6'/><Data Id='3' ImgIds='4'/></Help>");
    EXPECT_EQ(help.GetTextIds(HelpType::Clan, 2).size(), 2u);
    // An image id of 0 stands for no image, so the list '0' counts as having none.
    EXPECT_FALSE(help.GetHelpData(HelpType::Clan, 2)->IsExistImg());
    EXPECT_TRUE(help.GetHelpData(HelpType::Clan, 3)->IsExistImg());
    // An unknown Id and an unknown help type both give null and do not throw.
    EXPECT_FALSE(help.GetHelpData(HelpType::Clan, 4));
    EXPECT_TRUE(help.GetTextIds(HelpType::Store, 1).IsNull());

    auto images = ReadDocument<UnitDetailImgInfo>(
        "<UnitDetailImgData ImgId='7' UnitDetailImgType='UnitBook'/>"
        "<UnitDetailImgData ImgId='7' UnitDetailImgType='Upgrade' Scale='2' Offset='1,2'/>");
    // Rows with the same ImgId are no clash here: they gather in one list in the order of the
    // file, so the Upgrade row is entry 1.
    EXPECT_EQ(images.ImgDataList.At(7)[1].Offset, Vec2(1, 2));
}

TEST(LobbyRows, ReadTheirParts) {
    auto replay = ReadRow<StoryReplayInfo>(
        "<R ClassId='3012'><DialogData DialogId='4'><StartBgData FileName='a' "
        "Scale='1.5'/></DialogData><DialogData/></R>");
    // The season is not an attribute but comes out of the ClassId: 3012 belongs to season 3.
    EXPECT_EQ(replay->GetSeasonId(), 3);
    EXPECT_EQ(replay->DialogDatas[0].StartBgData->Scale, 1.5f);
    EXPECT_FALSE(replay->DialogDatas[1].StartBgData);
    // A Pos with three numbers does not fit a flat position. It is left at 0,0 and raises no
    // error, unlike the sizes and offsets of UnitBackInfo below.
    EXPECT_EQ(ReadRow<PackageGachaInfo>("<P><UnitData Pos='1,2,3'/></P>")->UnitDatas[0].Pos, Vec2(0, 0));
    auto squads =
        ReadRow<RecommendSquadInfo>("<R><Squad Coach='2'><Unit UnitType='Group' Id='5'/></Squad></R>");
    EXPECT_EQ(squads->SquadDict.At(RecommendSquadType::None).Units[0].Type, RecommendUnitType::Group);

    // The offsets hold a very small and a large number because these are the ones that could come
    // out in exponent form. They must be written as the plain decimals they were read from.
    auto back = ReadRow<UnitBackInfo>(
        "<B ClassId='2' MainSize='512,1024' MainOffset='-1,0' BackOffset='0.0001,2.5,300000,-4' Alpha='0.5'/>");
    XDocument document;
    XElement written = back->ToXElement(document.AddRoot("Category"));
    // The attribute is a C string, so STREQ compares the text; EXPECT_EQ would compare pointers.
    EXPECT_STREQ(written.Attribute("MainSize"), "512,1024");
    EXPECT_STREQ(written.Attribute("BackOffset"), "0.0001,2.5,300000,-4");
    EXPECT_THROW(ReadRow<UnitBackInfo>("<B MainSize='512' MainOffset='0,0' BackOffset='1,2,3,4'/>"), Error);
}

TEST(QuestMoveSceneInfo, LeadsToTheFirstPlaceOfItsType) {
    auto info = ReadDocument<QuestMoveSceneInfo>(R"(
        <MoveSceneData QuestType="WinPvp" MoveSceneType="PvP"><EffectData EffectTarget="Bar" EffectPos="1,2" EffectScale="1,1"/>
        </MoveSceneData><MoveSceneData QuestType="WinPvp" MoveSceneType="RealPvP"/>)");
    using QuestType = QuestInfo::QuestType;
    // Two rows for WinPvp are allowed, and the first one decides. A quest type without a row gives
    // None, or null when the data is asked for.
    EXPECT_EQ(info.GetMoveSceneType(QuestType::WinPvp), MoveSceneType::PvP);
    EXPECT_EQ(info.GetMoveSceneType(QuestType::TryPvp), MoveSceneType::None);
    EXPECT_FALSE(info.GetMoveSceneData(QuestType::TryPvp));
    EXPECT_THROW(
        ReadDocument<QuestMoveSceneInfo>("<MoveSceneData><EffectData EffectPos='1,2'/></MoveSceneData>"),
        Error);

    std::vector<std::string> calls;
    // The first function shows the effects and the second moves to the scene. Both write into the
    // local list by reference, so they must not stay set after this test.
    QuestMoveSceneInfo::SetLobby({[&](const auto& effects) { calls.push_back(effects.at(0).EffectTarget); },
                                  [&](MoveSceneType type, int32_t extraId, std::function<void()> back) {
                                      calls.push_back(EnumName(type) + std::to_string(extraId));
                                      // The scene calls back when it has been reached; here that
                                      // happens at once.
                                      back();
                                  }});
    QuestMoveSceneInfo::MoveScene(*info.GetMoveSceneData(QuestType::WinPvp),
                                  [&] { calls.push_back("back"); });
    // The effects are handed over before the move, and the caller's function runs last. The extra
    // id was not given and is 0.
    EXPECT_EQ(calls, (std::vector<std::string>{"Bar", "PvP0", "back"}));
    // Empty hooks take the place of those that refer to the local list, which ends with this test.
    QuestMoveSceneInfo::SetLobby({});
}

TEST(QuestCategoryInfo, CountsTheFirstCategoryOfAType) {
    auto info = ReadDocument<QuestCategoryInfo>(
        "<QuestCategory Type='Clan'/><QuestCategory Type='Gacha'><QuestType "
        "Type='GachaUnit'/></QuestCategory>"
        "<QuestCategory Type='Common'><QuestType Type='GachaUnit'/></QuestCategory>");
    // GachaUnit is listed under Gacha and under Common, and the first category wins without an
    // error. A category that appears twice is refused, as the last check shows.
    EXPECT_EQ(info.GetCategoryType(QuestInfo::QuestType::GachaUnit), QuestCategoryInfo::CategoryType::Gacha);
    EXPECT_EQ(info.GetCategoryType(QuestInfo::QuestType::WinPvp), QuestCategoryInfo::CategoryType::None);
    EXPECT_THROW(ReadDocument<QuestCategoryInfo>("<QuestCategory Type='Clan'/><QuestCategory Type='Clan'/>"),
                 KeyError);
}

TEST(ClientTables, AllLoadFromTheSmallSet) {
    LoadTables noTables{};
    for (const LoadStep& step : LoadSteps()) {
        // The check is made for one step at a time and names it, so one table that fails does not
        // hide the others.
        if (step.Source == TableSource::Client) EXPECT_NO_THROW(InfoManager::Run(step)) << step.Name;
    }
}

TEST(ClientTables, ThatComeWithTheProgramLoad) {
    LoadTables noTables{};
    InfoManager::SetEnvironment({});
    // The tables are now taken from what the client itself carries, with an empty environment.
    InfoManager::SetSource(UseResourceType::Client);
    for (const LoadStep& step : LoadSteps()) {
        // A step whose file has no category among the client's own is passed over. Only tables
        // that are really there are expected to load.
        if (step.Source != TableSource::Client || !InfoManager::GetClientXmlCategory(step.File)) continue;
        EXPECT_NO_THROW(InfoManager::Run(step)) << step.Name;
    }
}

}  // namespace
}  // namespace vyr
