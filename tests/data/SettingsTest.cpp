/*
 * Checks the settings that are read from XML: build targets, server addresses, animation curves
 * and the documents that InfoManager keeps. The first tests build their documents in place, while
 * the last reads those that come with the program. InfoManager reads a document when it is first
 * asked for and then keeps it until ClearClientXml, so the order of changing, clearing and asking
 * decides what a test sees.
 */
#include <gtest/gtest.h>

#include "core/common/XmlDataExtension.h"
#include "data/tables/AnimationCurveInfo.h"
#include "data/tables/BuildInfo.h"
#include "data/tables/GlobalInfo.h"
#include "data/tables/SoundVolumeInfo.h"
#include "data/tables/TestInfo.h"
#include "tables/LoadTables.h"
#include "tables/ReadRow.h"

namespace vyr {
namespace {

TEST(BuildInfo, GoesByItsFirstTarget) {
    XDocument document =
        XDocument::Parse(R"(<Build><Android ServerType="Release" Version="2.1" VersionCode="7"/>
                                             <IOS ServerType="QA" NationType="Nowhere"/></Build>)");
    BuildInfo build(document.Root());
    EXPECT_EQ(build.ServerType(), ServerInfo::ServerType::Release);
    EXPECT_EQ(build.VersionCode(), 7);
    // An unknown nation name does not fail; it falls back to Kor.
    EXPECT_EQ(build.IOS.NationType, NationInfo::NationType::Kor);
    build.SetServerType(ServerInfo::ServerType::QA);

    // ToXElement also hangs the new element under the root, which is why it can be looked up there
    // two lines later.
    BuildInfo again(build.ToXElement(document.Root(), "Written"));
    EXPECT_EQ(again.ServerType(), ServerInfo::ServerType::QA);
    EXPECT_EQ(again.Version(), "2.1");
    EXPECT_EQ(GetString(document.Root().Element("Written").Element("IOS"), "ServerType"), "QA");
    // The Android element has no targets of its own inside, so a build cannot be made from it.
    EXPECT_THROW(BuildInfo(document.Root().Element("Android")), NullError);
}

TEST(ServerInfo, TakesTheFirstServerOfItsType) {
    // Ends with the closing tag of Server, so both servers below are completed by it.
    const char* rest = "<WebServer HttpAddress='w'/><CdnServer/><EntranceServer/></Server>";
    XDocument document = XDocument::Parse(
        std::string("<Category><Server Type='QA'><GameServer HostName='a' TcpPort='5'/>") + rest +
        "<Server Type='QA'><GameServer HostName='b'/>" + rest + "<Server Type='Local'/></Category>");
    ServerInfo info(document.Root(), ServerInfo::ServerType::QA);
    EXPECT_EQ(info.GameServer.HostName, "a");
    EXPECT_EQ(info.GameServer.TcpPort, 5);
    info.WebServer.SetAddress("http://127.0.0.1", 6013);
    EXPECT_EQ(info.WebServer.HttpAddress, "http://127.0.0.1:6013");
    // Two different failures: Release is not in the document, while Local is there but lacks the
    // elements inside.
    EXPECT_THROW(ServerInfo(document.Root(), ServerInfo::ServerType::Release), DataError);
    EXPECT_THROW(ServerInfo(document.Root(), ServerInfo::ServerType::Local), NullError);
}

TEST(AnimationCurveInfo, ScalesToTheLengthOfOne) {
    auto info = ReadRow<AnimationCurveInfo>(
        "<AnimationCurve ClassId='3'><Key/><Key Time='0.5' Value='1'/><Key Time='2' Value='1' "
        "OutTangent='3'/></AnimationCurve>");
    // Times are divided by that of the last key, so 0.5 of 2 becomes 0.25 and the curve ends at 1.
    // The argument multiplies the values, 1 * 2 = 2, and the tangents stay as written.
    AnimationCurve curve = info->ToAnimationCurve(2);
    ASSERT_EQ(curve.Keys().size(), 3u);
    EXPECT_EQ(curve.Keys()[1].Time, 0.25f);
    EXPECT_EQ(curve.Keys()[1].Value, 2);
    EXPECT_EQ(curve.Length(), 1);
    EXPECT_EQ(curve.Keys()[2].OutTangent, 3);

    XDocument document;
    AnimationCurveInfo copy;
    copy.Set(info->ToXElement(document.AddRoot("Category"), "AnimationCurve"));
    EXPECT_EQ(copy.ClassId, 3);
    // Without an argument the curve keeps its own length of 2.
    EXPECT_EQ(copy.ToAnimationCurve().Length(), 2);
}

TEST(Settings, AreReadOnceAndAgainAfterARestart) {
    LoadTables noTables{};
    BuildInfo* build = &InfoManager::BuildInfo();
    // Changes the kept object itself. Seeing 99 afterwards proves that the second call does not
    // read again.
    build->Android.VersionCode = 99;
    NationInfo* nation = &InfoManager::NationInfo();
    EXPECT_EQ(InfoManager::BuildInfo().VersionCode(), 99);
    InfoManager::ClearClientXml();
    EXPECT_EQ(InfoManager::BuildInfo().VersionCode(), 1);
    // Clearing keeps the object at its address, so the pointer taken before may still be used.
    EXPECT_EQ(&InfoManager::NationInfo(), nation);
    EXPECT_FALSE(nation->GetNationData(NationInfo::NationType::Global));

    // The server document is named after the market.
    InfoManager::ClearClientXml();
    // Has to follow the clearing, which would drop it, and precede ServerInfo, which takes the
    // file name from it. No such file exists here, so the error tells which name was tried.
    InfoManager::BuildInfo().Android.NationType = NationInfo::NationType::Kor_OneStore;
    try {
        InfoManager::ServerInfo();
        ADD_FAILURE();
    } catch (const TableError& error) {
        EXPECT_TRUE(error.File.ends_with("data_server_kor_onestore.xml")) << error.File;
    }
}

TEST(Settings, ComeWithTheProgram) {
    LoadTables noTables{};
    InfoEnvironment environment;
    environment.BuiltInPath = "assets/BuiltIn";
    // A relative path, so the test must run from the directory that holds assets. It must be set
    // before the first document is asked for.
    InfoManager::SetEnvironment(environment);
    EXPECT_FALSE(InfoManager::ServerInfo().EntranceServer.HttpAddress.empty());
    EXPECT_EQ(InfoManager::GlobalInfo().UseResourceType, UseResourceType::Client);
    EXPECT_TRUE(InfoManager::NationInfo().GetNationData(InfoManager::BuildInfo().NationType()));
    // Goes through the members of the enum, so a new sound type without a volume in the settings
    // fails here.
    for (auto type : EnumMembers<SoundVolumeInfo::SoundType>()) {
        EXPECT_GT(InfoManager::SoundVolumeInfo().SoundTypeMasterVolume.At(type), 0);
    }
    EXPECT_FALSE(InfoManager::TestInfo().IsUseTimelineText);
    EXPECT_GT(InfoManager::AnimationCurveInfos().At(1)->ToAnimationCurve().Length(), 0);
}

}  // namespace
}  // namespace vyr
