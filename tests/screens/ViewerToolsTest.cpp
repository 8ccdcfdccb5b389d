// What the viewers and editors save is what the game reads, and a failure leaves what was there.
#include <filesystem>

#include "ToolGame.h"
#include "core/common/Files.h"
#include "core/common/FormatText.h"
#include "data/tables/GlobalInfo.h"
#include "data/tables/MyRoomObjectInfo.h"
#include "data/tables/SkillSpriteInfo.h"
#include "data/tables/UnitBackInfo.h"
#include "engine/Scene.h"
#include "engine/draw/Texture.h"
#include "engine/input/Input.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextInput.h"
#include "tools/ClientTables.h"
#include "tools/art/FrameSheet.h"
#include "tools/art/MyRoomObjectEditorManager.h"
#include "tools/art/SkillSpriteManager.h"
#include "tools/art/UnitBackEditorManager.h"
#include "tools/effects/EffectEditorManager.h"
#include "tools/effects/SkillDirectionEditorManager.h"
#include "tools/unitviewer/UnitFaceKeys.h"
#include "tools/unitviewer/VyrUnitEditorManager.h"
#include "tools/unitviewer/VyrUnitEditorSceenShot.h"
#include "ui/figure/FigureLooks.h"

namespace vyr {
namespace {

namespace files = std::filesystem;

// The tables that the tools write lie in a folder of the test.
class ViewerTools : public ToolGame {
  protected:
    // The tests save over these tables, so they work on copies, which must lie in the folder
    // before the resource path points there. The asset path is relative, so the tests have to
    // start in the directory that holds assets.
    ViewerTools() : ToolGame({.Width = 160, .Height = 90}) {
        camera->Off();
        // mkdtemp writes the real name over the six X, so this must be a writable array and not a
        // literal.
        char name[] = "/tmp/viewertools-XXXXXX";
        folder = mkdtemp(name);
        files::create_directories(folder / "Client/Xml");
        for (const char* table : {"unitmodel", "unitback", "skillsprite"})
            files::copy(FormatText("assets/Client/Xml/clientdata_{0}.xml", table), FileOf(table));
        InfoManager::GlobalInfo().LocalResourcePath = folder.string();
        UseOwnTables();
        SetDataFolder(folder);  // of the settings
    }
    // Runs before the destructor of ToolGame, so the game still exists while its files go; the
    // settings leave the folder first.
    ~ViewerTools() override {
        SetDataFolder({});
        files::remove_all(folder);
    }

    files::path FileOf(std::string_view table) const {
        return folder / FormatText("Client/Xml/clientdata_{0}.xml", table);
    }
    // All keys are down during the same frame, so that a combination such as shift and F7 is seen
    // together.
    void Press(std::initializer_list<Key> keys) {
        for (Key key : keys) Engine::Get<Input>().PressKey(key);
        engine.Frame(0.02f);
        for (Key key : keys) Engine::Get<Input>().ReleaseKey(key);
    }

    files::path folder;
};

TEST_F(ViewerTools, AChangedFaceIsThatOfOneModel) {
    auto keysOf = [](int32_t model) { return FigureLooks::FindModel(model).GetEyeData(UnitAniType::Wait); };
    ASSERT_EQ(keysOf(101), keysOf(102));  // they share them
    UnitFaceKeys keys;
    keys.Choose(101, UnitAniType::Wait);
    size_t count = keys.List().size();
    EXPECT_FALSE(keys.Change(0, 1, 9999));
    EXPECT_TRUE(keys.Change(0, 0.3f, 2));
    // The new keys get the indices count and count + 1. The change below sets the second one, so
    // the first stays blank and is dropped on the way through the file: count + 1 keys are left,
    // not count + 2.
    keys.Add();  // and never set
    keys.Add();
    keys.Change(static_cast<int>(count) + 1, 0.1f, 3);
    keys.Sort();
    keys.Save();
    keys.Reload();

    const auto &own = *keysOf(101), &shared = *keysOf(102);
    ASSERT_EQ(own.EyeDatas.size(), count + 1);
    // The added key at 0.1 sorts ahead of the former first one, which was moved to 0.3.
    EXPECT_EQ(own.EyeDatas[0].EyeId, 3);
    EXPECT_EQ(own.StartDelayMin, shared.StartDelayMin);
    EXPECT_EQ(own.IsLooping, shared.IsLooping);
    EXPECT_EQ(shared.EyeDatas.size(), count);
}

TEST_F(ViewerTools, AnAnimationIsRecordedFromAllSides) {
    Open<VyrUnitEditorManager>();
    files::path pictures = VyrUnitEditorSceenShot::Folder() / "101_600003";
    files::remove_all(pictures);
    files::create_directories(pictures / "old");
    Press({Key::LeftShift, Key::F7});
    auto& tool = *Part("VyrUnitEditorManager").GetComponent<VyrUnitEditorManager>();
    ASSERT_TRUE(tool.IsCapturing());
    // At most 400 frames of 0.05, or 20 seconds of game time, so a recording that does not finish
    // cannot hang the test.
    for (int i = 0; i < 400 && tool.IsCapturing(); i++) engine.Frame(0.05f);
    EXPECT_FALSE(files::exists(pictures / "old"));
    size_t count = 0;
    for (const auto& file : files::directory_iterator(pictures)) count += file.path().extension() == ".png";
    EXPECT_GT(count, 100u);
    EXPECT_EQ(count % 20, 0u);
    auto picture = Texture::Load((pictures / "101_600003_0_3_0.png").string());
    // The corner has to be transparent, while the middle column needs at least one fully opaque
    // pixel: the figure is drawn without a background.
    EXPECT_EQ(picture->GetPixel(0, 0).a, 0);
    bool isSeen = false;
    for (int y = 0; y < picture->Height(); y++) isSeen |= picture->GetPixel(picture->Width() / 2, y).a == 1;
    EXPECT_TRUE(isSeen);
}

TEST_F(ViewerTools, FramesArePackedWithoutGaps) {
    std::vector<std::shared_ptr<Texture>> frames;
    for (int i = 0; i < 4; i++) frames.push_back(std::make_shared<Texture>(30, 20, Color::Hex(0x400000u << i)));
    FrameSheet sheet(frames, 64);
    // Four frames of 30 by 20 make 2400 pixels, which a sheet of 60 by 40 holds exactly within the
    // limit of 64.
    EXPECT_EQ(sheet.Picture->Width() * sheet.Picture->Height(), 4 * 30 * 20);
    for (size_t i = 0; i < frames.size(); i++) {
        // Places are fractions of the sheet measured from the bottom, while pixel rows count from
        // the top, hence 1 - Top(). On a sheet of 60 by 40, x = 0.5 and a top of 0.5 lead to pixel
        // (30, 20). Adding 0.5 before the cut to int rounds to the nearest pixel.
        Rect place = sheet.Places[i];
        int x = int(place.x * float(sheet.Picture->Width()) + 0.5f),
            y = int((1 - place.Top()) * float(sheet.Picture->Height()) + 0.5f);
        EXPECT_EQ(sheet.Picture->GetPixel(x, y), frames[i]->GetPixel(0, 0));
    }
    // A sheet of 32 by 32 has 1024 pixels, too few for 2400, so here the frames have to shrink.
    FrameSheet small(frames, 32);
    EXPECT_LE(std::max(small.Picture->Width(), small.Picture->Height()), 32);
}

TEST_F(ViewerTools, AFolderOfPicturesBecomesASkillSprite) {
    // Written out of order, so that the frame ids 1, 2, 3 expected below cannot come from the
    // order of creation.
    for (int frame : {3, 1, 2}) {
        files::create_directories(folder / "frames");
        Texture(8, 8, Color::Hex(0xFF0000)).SavePng((folder / "frames" / (std::to_string(frame) + ".png")).string());
    }
    Open<SkillSpriteManager>();
    const std::string root = "SkillSpriteManager/rootObj/";
    Tap(root + "makeButton");
    EXPECT_EQ(TextOf(root + "stateLabel"), "입력사항을 확인해주세요.");
    Type(root + "resourcePathInput", (folder / "frames").string());
    Type(root + "idInput", "7");
    Type(root + "defaultFrameTimeInput", "0.04");
    Tap(root + "makeButton");
    ASSERT_EQ(TextOf(root + "stateLabel"), "Make Success!!");
    EXPECT_TRUE(InfoManager::SkillSpriteInfos().Find(1));
    const SkillSpriteInfo& row = *InfoManager::SkillSpriteInfos().At(7);
    ASSERT_EQ(row.FrameDatas.size(), 3u);
    for (int i = 0; i < 3; i++) EXPECT_EQ(row.FrameDatas[size_t(i)].FrameId, i + 1);
    EXPECT_TRUE(files::exists(folder / "Client/Textures/SkillSprite/skillsprite_7.png"));

    Tap(root + "previewButton");
    for (int i = 0; i < 60 && TextOf(root + "stateLabel") != "Preview Success!!"; i++) engine.Frame(0.02f);
    EXPECT_EQ(TextOf(root + "stateLabel"), "Preview Success!!");

    auto before = ReadTextFile(FileOf("skillsprite"));
    // Without 2.png the numbers jump from 1 to 3. Making must fail and leave the text of the table
    // as it was.
    files::rename(folder / "frames/2.png", folder / "frames/2.txt");
    Tap(root + "makeButton");
    EXPECT_NE(TextOf(root + "stateLabel"), "Make Success!!");
    EXPECT_EQ(ReadTextFile(FileOf("skillsprite")), before);
}

TEST_F(ViewerTools, ABackdropIsSavedBesideTheOthers) {
    size_t count = InfoManager::UnitBackInfos().size();
    Open<UnitBackEditorManager>();
    const std::string root = "UnitBackEditorManager/rootObj/";
    Type(root + "controller/imageId", "102");
    Tap(root + "loadButton");
    // A letter is no alpha, so this save must not report success.
    Type(root + "controller/alpha", "x");
    Tap(root + "saveButton");
    EXPECT_NE(TextOf(root + "messageLabel"), "저장 되었습니다.");
    Type(root + "controller/alpha", "0.75");
    // The height is not typed in: the 800 expected below is what the table holds after the fit and
    // the save.
    Type(root + "controller/imageSize0", "600");
    Tap(root + "fitWButton");
    Tap(root + "saveButton");
    EXPECT_EQ(TextOf(root + "messageLabel"), "저장 되었습니다.");
    EXPECT_EQ(InfoManager::UnitBackInfos().At(102)->Alpha, 0.75f);
    EXPECT_EQ(InfoManager::UnitBackInfos().At(102)->MainSize.y, 800);
    // Backdrop 102 existed before, so saving replaces its row and the count stays.
    EXPECT_EQ(InfoManager::UnitBackInfos().size(), count);
}

TEST_F(ViewerTools, EachSkillOfAUnitIsShown) {
    Log::Clear();
    Open<SkillDirectionEditorManager>();
    Tap("aniTypeGrid/aniTypePattern4/selfButton");
    engine.Frames(100);
    EXPECT_EQ(Log::Count(LogLevel::Error), 0u);
}

// A log line that starts with " >> " counts as a finding whatever its level, and its text is
// printed when the test fails.
TEST_F(ViewerTools, TheEffectsOfTheTableAreSound) {
    Log::Clear();
    Open<EffectEditorManager>();
    Tap("EffectEditorManager/rootObj/checkTextureButton");
    Tap("EffectEditorManager/rootObj/testEffectButton");
    for (const Log::Line& line : Log::Lines()) EXPECT_FALSE(line.Text.starts_with(" >> ")) << line.Text;
    EXPECT_EQ(Log::Count(LogLevel::Error), 0u);
}

// A size between two rungs goes to the neighbour on the side asked for: 150 to 200 or 100. Sizes
// beyond the ends come back to 2 or 5000, and at the ends the view stays where it is.
TEST(ViewerToolSteps, TheViewMovesAlongItsLadder) {
    auto next = &EffectEditorManager::GetNextSize;
    EXPECT_EQ(next(150, true), 200);
    EXPECT_EQ(next(150, false), 100);
    EXPECT_EQ(next(1, true), 2);
    EXPECT_EQ(next(6000, false), 5000);
    EXPECT_EQ(next(5000, true), 5000);
    EXPECT_EQ(next(2, false), 2);
}

TEST(ViewerToolSteps, ThingsCoverTheirCells) {
    MyRoomObjectInfo info;
    info.Width = 2;
    info.Length = 3;
    EXPECT_EQ(MyRoomObjectEditorManager::GetCellPlaces(info).size(), 6u);
    // On the floor 2 by 3 gives 6 places. A wall thing follows another rule: 2 by 2 gives 20, not
    // 4.
    info.Type = MyRoomObjectInfo::ObjectType::WallObjectS;
    info.Length = 2;
    EXPECT_EQ(MyRoomObjectEditorManager::GetCellPlaces(info).size(), 20u);
}

}  // namespace
}  // namespace vyr
