// Each picture and sound that the league's tables name can be shown and heard.
#include <gmock/gmock.h>

#include <fstream>

#include "LeagueTables.h"
#include "core/common/Log.h"
#include "core/common/QzProgress.h"
#include "data/enums/BgmType.h"
#include "data/tables/BattleMapInfo.h"
#include "data/tables/BuffInfo.h"
#include "data/tables/CharmInfo.h"
#include "data/tables/ClanBuffInfo.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/EffectInfo.h"
#include "data/tables/EmoticonInfo.h"
#include "data/tables/EquipmentInfo.h"
#include "data/tables/MyRoomObjectInfo.h"
#include "data/tables/PlayerTitleItemInfo.h"
#include "data/tables/SchoolInfo.h"
#include "data/tables/SfxSoundInfo.h"
#include "data/tables/SkillInfo.h"
#include "data/tables/SoundInfo.h"
#include "data/tables/StackItemInfo.h"
#include "data/tables/StageInfo.h"
#include "data/tables/UnitInfo.h"
#include "engine/Object.h"
#include "engine/draw/Texture.h"
#include "engine/media/Media.h"
#include "engine/widgets/Looks.h"
#include "engine/widgets/Picture.h"
#include "engine/world/EffectLook.h"
#include "ui/ResourceManager.h"
#include "ui/SoundManager.h"

namespace vyr {

using namespace engine;

// Holds the one picture that a whole test reuses. A setter puts a texture on it, and ExpectShown
// judges that texture and takes it off again before the next row.
class LeagueResources : public LeagueTables {
  protected:
    // The base class is constructed before this member, so whatever LeagueTables sets up is there
    // when the object is created.
    Picture* picture = Object::Create("picture")->AddComponent<Picture>();

    // A file, a figure, or a look that a rule knows.
    void ExpectShown(const std::string& what, int32_t id) {
        // Reads what the setter left on the picture, so the setter must have put it there by the
        // time it returns.
        std::shared_ptr<const Texture> texture = picture->GetTexture();
        // A failed ASSERT leaves this function only. The loop in ExpectAll goes on, so one run
        // reports each row that has no texture.
        ASSERT_TRUE(texture) << what << " " << id;
        // A texture that isn't a placeholder passes as it is. A placeholder passes only if Looks
        // has more than a guess for its name.
        if (texture->IsPlaceholder())
            EXPECT_FALSE(Engine::Get<Looks>().Of(texture->Name()).IsGuess) << texture->Name();
        // Without this, a setter that does nothing for the next row would pass on the texture of
        // the row before.
        picture->SetTexture(nullptr);
    }
    // Calls show for each row and then checks the shared picture, so show has to set that picture
    // and no other. The type's name, as the compiler spells it, and the row's id tell which entry
    // failed.
    template <class Info>
    void ExpectAll(const InfoDict<Info>& infos, auto show) {
        for (const auto& [id, info] : infos) {
            show(*info);
            ExpectShown(std::string(typeid(Info).name()), id);
        }
    }
};

// Pairs each table with its setter and with the field that setter expects: ImgId, IconId or
// ClassId. A failure prints the row's id, which may differ from the picture's id.
TEST_F(LeagueResources, EveryPictureOfTheTablesIsKnown) {
    using R = ResourceManager;
    ExpectAll(InfoManager::UnitInfos(),
              [&](const UnitInfo& unit) { R::SetUnitIconTexture(*picture, unit.ImgId); });
    ExpectAll(InfoManager::CoachInfos(),
              [&](const CoachInfo& coach) { R::SetCoachIconTexture(*picture, coach.IconId); });
    ExpectAll(InfoManager::SkillInfos(),
              [&](const SkillInfo& skill) { R::SetSkillIconTexture(*picture, skill, 0); });
    ExpectAll(InfoManager::EquipmentInfos(),
              [&](const EquipmentInfo& gear) { R::SetEquipmentIconTexture(*picture, gear.IconId); });
    ExpectAll(InfoManager::StackItemInfos(),
              [&](const StackItemInfo& item) { R::SetStackItemIconTexture(*picture, item.IconId); });
    ExpectAll(InfoManager::CharmInfos(),
              [&](const CharmInfo& charm) { R::SetCharmIconTexture(*picture, charm.ImgId); });
    ExpectAll(InfoManager::SchoolInfos(),
              [&](const SchoolInfo& school) { R::SetSchoolIconTexture(*picture, school.ImgId); });
    ExpectAll(InfoManager::BuffInfos(),
              [&](const BuffInfo& buff) { R::SetBuffIconTexture(*picture, buff.IconId); });
    ExpectAll(InfoManager::ClanBuffInfos(),
              [&](const ClanBuffInfo& buff) { R::SetClanBuffIconTexture(*picture, buff.IconId); });
    ExpectAll(InfoManager::EmoticonInfos(),
              [&](const EmoticonInfo& emoticon) { R::SetEmoticonTexture(*picture, emoticon.ClassId); });
    ExpectAll(InfoManager::MyRoomObjectInfos(),
              [&](const MyRoomObjectInfo& object) { R::SetMyRoomObjectIconTexture(*picture, object.ImgId); });
    // Whatever isn't an Outline is tried as a chatbox, so a further item type would need its own
    // branch here.
    ExpectAll(InfoManager::PlayerTitleItemInfos(), [&](const PlayerTitleItemInfo& item) {
        item.Type == PlayerTitleItemInfo::ItemType::Outline
            ? R::SetPlayerTitleOutlineTexture(*picture, item.ImgId)
            : R::SetPlayerTitleChatboxTexture(*picture, item.ImgId);
    });
}

// A sound needs a file or a described length. An effect needs a length under its id and also a
// look under its file name.
TEST_F(LeagueResources, EverySoundAndEffectOfTheTablesHasItsLength) {
    Lengths& lengths = Engine::Get<Media>().GetLengths();
    // The ASSERT inside leaves only this lambda, so the names after a missing one are still
    // checked.
    auto expectSound = [&](const std::string& name) {
        // A file that opens settles the matter, and the length entry is then not looked at. For
        // "Lobby" the file is Lobby.ogg in the sound folder.
        if (std::ifstream(Engine::AssetPath("../art/sound/") + name + ".ogg")) return;
        const LengthEntry* entry = lengths.Find(LengthKind::Sound, name);
        ASSERT_TRUE(entry) << name;
        // An entry passes with words or with details; only one that lacks both fails.
        EXPECT_FALSE(entry->Words.empty() && entry->Details.empty()) << name << " is silent";
    };
    for (const auto& [id, sound] : InfoManager::SoundInfos()) expectSound(sound->FileName);
    // Checks only that each type leads to a row of SoundInfos, since the loop above has already
    // checked the sounds of those rows.
    for (ExceptionSfxType type : EnumMembers<ExceptionSfxType>())
        EXPECT_TRUE(InfoManager::SoundInfos().Find(InfoManager::SfxSoundInfo().GetSoundId(type)))
            << EnumName(type);
    // The enum member's name is itself the sound's name, so renaming a member changes which file
    // is sought. None stands for no music and is left out.
    for (BgmType type : EnumMembers<BgmType>()) {
        if (type != BgmType::None) expectSound(EnumName(type));
    }
    // A stage whose BgmId is 0 or less is skipped; a BgmId of 3 asks for "Battle_3".
    for (const auto& [id, stage] : InfoManager::StageInfos()) {
        if (stage->BgmId > 0) expectSound("Battle_" + std::to_string(stage->BgmId));
    }
    // Counted just before the loop, so that errors logged earlier don't fail the comparison after
    // it.
    size_t errors = Log::Count(LogLevel::Error);
    for (const auto& [id, effect] : InfoManager::EffectInfos()) {
        EXPECT_TRUE(lengths.Find(LengthKind::Effect, std::to_string(id))) << id;
        EXPECT_FALSE(Engine::Get<EffectLooks>().Of(effect->FileName).empty()) << effect->FileName;
    }
    EXPECT_EQ(Log::Count(LogLevel::Error), errors) << "effects.txt has a line that can't be read";
}

// A path that climbs out of its folder and an empty name both give null, while a plain name
// without a picture gives a placeholder.
TEST_F(LeagueResources, PathsStayInTheirFolder) {
    EXPECT_FALSE(ResourceManager::GetExternalTexture("../../secret"));
    EXPECT_FALSE(ResourceManager::GetResourceTexture(""));
    EXPECT_TRUE(ResourceManager::GetExternalTexture("Notice/banner_1")->IsPlaceholder());
    // Asking twice for one name must give two separate textures, not one that is shared.
    EXPECT_NE(ResourceManager::GetExternalTexture("Notice/a"),
              ResourceManager::GetExternalTexture("Notice/a"))
        << "its owner may change it";
}

// ---- Sounds ----

TEST_F(LeagueResources, MusicChangesOnlyForAnotherPiece) {
    // The log counts starts by kind and name, so a piece begun twice shows up even if it sounds
    // the same. Ten frames of 0.1 make the second that each change is given.
    StartLog& started = Engine::Get<Media>().GetStartLog();
    SoundManager::PlayBgm(BgmType::Lobby);
    SoundManager::PlayBgm(BgmType::Lobby);
    engine.Frames(10, 0.1f);
    EXPECT_EQ(started.Count(StartKind::Music, "Lobby"), 1);
    SoundManager::PlayBattleBgm(1);
    SoundManager::PlayBattleBgm(1);
    // No frame has run since the call, so the old piece is still current. The repeated call during
    // the fade must not start Battle_1 a second time either.
    EXPECT_EQ(Engine::Get<Media>().GetSound().Current(SoundChannel::Music)->Name(), "Lobby") << "it fades";
    engine.Frames(10, 0.1f);
    EXPECT_EQ(started.Count(StartKind::Music, "Battle_1"), 1);
    // Battle music has no BgmType of its own. Were Lobby still reported here, the next PlayBgm
    // would take it for the same piece and start nothing.
    EXPECT_EQ(SoundManager::CurrentBgmType(), BgmType::None) << "so the lobby's begins again after the match";
    SoundManager::PlayBgm(BgmType::Lobby);
    engine.Frames(10, 0.1f);
    EXPECT_EQ(started.Count(StartKind::Music, "Lobby"), 2);
    SoundManager::StopBgm();
    engine.Frames(10, 0.1f);
    EXPECT_FALSE(Engine::Get<Media>().GetSound().IsAnyPlaying(SoundChannel::Music));
}

// Lobby plays for 5 seconds, Store for another 5, then Lobby again for 0.8. Starting anew would
// give a place of 0.8 at most, and running on unheard would give one about 5 seconds too far; both
// miss the 0.3 allowed around a place beyond 4.
TEST_F(LeagueResources, ScreensGoOnWithTheirMusicWhereTheyLeftIt) {
    const Sound& sound = Engine::Get<Media>().GetSound();
    SoundManager::PlayBgm(BgmType::Lobby);
    engine.Frames(50, 0.1f);
    double left = sound.MusicPlace();
    EXPECT_GT(left, 4);
    SoundManager::PlayBgm(BgmType::Store);
    engine.Frames(50, 0.1f);
    EXPECT_EQ(sound.Current(SoundChannel::Music)->Name(), "Store");
    SoundManager::PlayBgm(BgmType::Lobby);
    engine.Frames(8, 0.1f);
    EXPECT_EQ(sound.Current(SoundChannel::Music)->Name(), "Lobby");
    EXPECT_NEAR(sound.MusicPlace(), left, 0.3);
}

TEST_F(LeagueResources, NothingLiesOnTopOfItself) {
    StartLog& started = Engine::Get<Media>().GetStartLog();
    // No frame runs between these calls, so all ten fall at the same moment. The limit goes by
    // name, which is why "tap" still sounds.
    for (int i = 0; i < 10; i++) SoundManager::PlaySfxFile("ruby");
    SoundManager::PlaySfxFile("tap");
    EXPECT_EQ(started.Count(StartKind::Sound, "ruby"), 1) << "ten arrivals at once are one";
    EXPECT_EQ(started.Count(StartKind::Sound, "tap"), 1);
    // After 0.6 seconds the same name may sound again, and a number above 0 says that it does.
    engine.Frames(6, 0.1f);
    EXPECT_GT(SoundManager::PlaySfxFile("ruby"), 0);
}

// The number returned by the first call must stay valid through 10 seconds of looping, as it is
// what StopSfx needs. Stopping takes effect without a further frame.
TEST_F(LeagueResources, ALoopingSoundCanBeStoppedFromItsFirstPlaying) {
    int playing = SoundManager::PlaySfxSound(ExceptionSfxType::MiniGameSlotLoop, true);
    EXPECT_GT(playing, 0);
    engine.Frames(100, 0.1f);
    EXPECT_TRUE(Engine::Get<Media>().GetSound().IsPlaying(playing));
    SoundManager::StopSfx(playing);
    EXPECT_FALSE(Engine::Get<Media>().GetSound().IsPlaying(playing));
    // 0 is the answer when nothing was played, here for id 0 and for an id that no sound has.
    EXPECT_EQ(SoundManager::PlaySfxSound(0), 0);
    EXPECT_EQ(SoundManager::PlaySfxSound(123456), 0);
}

// The list holds a 0, an unknown id and a repeated one. Each must still count as done, or the
// progress would stop short of 1.
TEST_F(LeagueResources, PreloadingEndsAtOneWhateverItIsGiven) {
    std::vector<float> steps;
    QzProgress progress({1}, [&](float part) { steps.push_back(part); });
    // The routine gets a pointer to a local, so it has to finish within the ten frames below,
    // before progress goes out of scope.
    picture->StartRoutine(SoundManager::PreloadSfxSounds({1001, 0, 123456, 1002, 1001}, &progress));
    engine.Frames(10);
    EXPECT_EQ(progress.Progress(), 1);
    // Equal steps are allowed, but the reported part must never go back.
    EXPECT_TRUE(std::is_sorted(steps.begin(), steps.end()));
}

// An empty name starts nothing. Starting and stopping both show at once, with no frame in between.
TEST_F(LeagueResources, VoicesTakeTurns) {
    SoundManager::PlayVoice("");
    EXPECT_FALSE(SoundManager::IsPlayVoice());
    SoundManager::PlayVoice("UI_lobbymirel_01");
    EXPECT_TRUE(SoundManager::IsPlayVoice());
    SoundManager::StopVoice();
    EXPECT_FALSE(SoundManager::IsPlayVoice());
}

}  // namespace vyr
