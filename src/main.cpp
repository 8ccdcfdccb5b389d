/*
 * Reads the command line and runs what it asks for: the help, a simulation in the terminal, a
 * check of the tables, a single match or the game. main takes the options it knows out of the list
 * and leaves the others to the engine's parser. PlayGame then chooses the folder for the player's
 * data and starts a server or joins one. It does the setup in a function given to RunProgram,
 * which returns the name of the first scene.
 */
#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <string>
#include <vector>

#include "app/FirebaseManager.h"
#include "app/PlayerPrefs.h"
#include "core/common/Errors.h"
#include "core/common/Log.h"
#include "core/common/Numbers.h"
#include "data/enums/SceneType.h"
#include "data/load/InfoManager.h"
#include "data/records/Records.h"
#include "data/tables/GlobalInfo.h"
#include "data/tables/LanguageManager.h"
#include "engine/Program.h"
#include "engine/Scene.h"
#include "engine/TextTable.h"
#include "engine/widgets/LayoutDraft.h"
#include "engine/widgets/LayoutScene.h"
#include "engine/widgets/WidgetScene.h"
#include "match/play/LeagueMatch.h"
#include "match/rules/Simulation.h"
#include "minigame/merge/WaterMelGameManager.h"
#include "program/GameProgram.h"
#include "program/SharedServer.h"
#include "server/ServerTables.h"
#include "tools/DrawScene.h"
#include "tools/Explorer.h"
#include "tools/FilmSheet.h"
#include "tools/IconScene.h"
#include "tools/InfoChecker.h"
#include "tools/KitScene.h"
#include "tools/art/MyRoomObjectEditorManager.h"
#include "tools/art/SkillSpriteManager.h"
#include "tools/art/TitleImgEditorManager.h"
#include "tools/art/UnitBackEditorManager.h"
#include "tools/effects/EffectEditorManager.h"
#include "tools/effects/SkillDirectionEditorManager.h"
#include "tools/simulation/StageSimulationManager.h"
#include "tools/testscenes/TestDrenkManager.h"
#include "tools/testscenes/TestMiniGameManager.h"
#include "tools/testscenes/TestQrn.h"
#include "tools/testscenes/TestStart.h"
#include "tools/testscenes/TestUnitListManager.h"
#include "tools/unitviewer/VyrUnitEditorManager.h"
#include "tools/virtualbattle/VirtualBattleManager.h"

// Starts in English. A language from the command line is set after this, and PlayGame then updates
// the external texts a second time.
static void LoadTables() {
    vyr::InitRecords();
    vyr::LanguageManager::Init(vyr::LanguageManager::LanguageCode::Eng);
    vyr::InfoManager::Init(vyr::InfoManager::InitType::Normal);
    vyr::LanguageManager::UpdateExternalLanguage();
}

// --match
static std::string PrepareMatch() {
    LoadTables();
    vyr::LeagueMatch::DefineScenes();
    return "one match";
}

// PlayGame hands functions to the engine that hold this by reference, so it has to live until
// RunProgram returns.
struct GameOptions {
    std::string Data;   // the player's folder
    std::string Link;   // with which the game was opened
    std::string GoTo;   // a screen of the lobby
    std::string Popup;  // on it
    std::optional<vyr::LanguageCode> Language;
    std::string Layout;       // a file to look at
    bool Joins = false;       // as the second player on this machine
    bool HasTutorial = true;  // for new players
};

// XDG_DATA_HOME goes before HOME, and without both the current folder is used. With only
// HOME=/home/player the result is /home/player/.local/share/volleyball-clubs.
static std::filesystem::path PlayersFolder() {
    const char* data = std::getenv("XDG_DATA_HOME");
    const char* home = std::getenv("HOME");
    std::filesystem::path folder = data ? data : std::filesystem::path(home ? home : ".") / ".local/share";
    return folder / "volleyball-clubs";
}

// For runs that must not depend on what was before.
class EmptyFolder {
  public:
    EmptyFolder() : _path((std::filesystem::temp_directory_path() / "volleyball-XXXXXX").string()) {
        // mkdtemp writes the real name over the six X in _path itself, so from here on _path names
        // the folder that exists.
        if (!mkdtemp(_path.data())) throw engine::DataError("there is no place for a folder " + _path);
    }
    ~EmptyFolder() {
        std::error_code error;
        // With an error code, because an exception must not leave a destructor. A folder that
        // cannot be removed is left where it is.
        std::filesystem::remove_all(_path, error);
    }
    const std::string& Path() const { return _path; }

  private:
    std::string _path;
};

// Scenes of their own show what screens are made of: --scene widgets.
static void DefineToolScenes() {
    engine::DefineWidgetScene();
    engine::DefineLayoutScene();
    vyr::DefineKitScene();
    vyr::DefineIconScene();
    vyr::DefineFilmSheet();
    vyr::DefineDrawScenes();
    vyr::LeagueMatch::DefineScenes();
    engine::Scenes::Define<vyr::WaterMelGameManager>("merge balls");
    engine::Scenes::Define<vyr::StageSimulationManager>("stage simulation");
    engine::Scenes::Define<vyr::VirtualBattleManager>("virtual battle");
    // PlayGame compares with this name to let the scene use the player's own folder, so both have
    // to change together.
    engine::Scenes::Define<vyr::TestStart>("test start");
    engine::Scenes::Define<vyr::TestUnitListManager>("test units");
    engine::Scenes::Define<vyr::TestDrenkManager>("test floor");
    engine::Scenes::Define<vyr::TestMiniGameManager>("test serve game");
    engine::Scenes::Define<vyr::TestQrn>("test spike");
    engine::Scenes::Define<vyr::VyrUnitEditorManager>("unit viewer");
    engine::Scenes::Define<vyr::EffectEditorManager>("effects");
    engine::Scenes::Define<vyr::SkillDirectionEditorManager>("skill show");
    engine::Scenes::Define<vyr::SkillSpriteManager>("skill sprites");
    engine::Scenes::Define<vyr::MyRoomObjectEditorManager>("room object");
    engine::Scenes::Define<vyr::TitleImgEditorManager>("title image");
    engine::Scenes::Define<vyr::UnitBackEditorManager>("unit backdrop");
}

static vyr::LanguageCode ParseLanguage(const std::string& name) {
    auto code = engine::TryParseEnum<vyr::LanguageCode>(name);
    // The second test turns away a parsed value that is not a member of the enum.
    if (!code || !engine::IsEnumMember(*code)) throw engine::ArgumentError("there is no language " + name);
    return *code;
}

// Also writes the choice to the local preferences, so PlayGame calls it only after StartGame or
// JoinGame has been given the folder.
static void SetLanguage(vyr::LanguageCode code) {
    vyr::PlayerPrefs::SetLocalValue(vyr::PlayerPrefKey::LanguageCode, static_cast<int32_t>(code));
    vyr::LanguageManager::Init(code);
}

static int PlayGame(const GameOptions& game, engine::ProgramOptions options) {
    // The game's own screens are for somebody who has signed in: the title leads to them.
    if (engine::TryParseEnum<vyr::SceneType>(options.Scene)) options.Scene = "";
    if (!game.GoTo.empty()) options.Begin = [&game] { vyr::Explorer::Open(game.GoTo, game.Popup); };
    std::optional<EmptyFolder> empty;
    std::filesystem::path folder = game.Data;
    // A scene chosen on the command line counts as a tool. Names of the game's own screens were
    // cleared above and do not.
    bool isTool = !options.Scene.empty() && options.Scene != "test start";  // that one plays the own game
    // A seed, a jump to a screen or a tool scene must not touch the player's own progress. The
    // second player is never fresh.
    bool isFresh = !game.Joins && (options.Seed || !game.GoTo.empty() || isTool);
    // A folder from --data goes before everything else. Otherwise a fresh run makes an empty one,
    // which is removed when PlayGame returns.
    if (folder.empty()) folder = isFresh ? std::filesystem::path(empty.emplace().Path()) : PlayersFolder();
    // Frames that take no time must wait for the server's answers.
    double waitSeconds = options.Seed || options.Begin ? 0.002 : 0;
    // The second player joins the running game, so there is no server, no tutorial choice and no
    // tool scene here.
    if (game.Joins) {
        return engine::RunProgram(options, "Volleyball clubs: the second player", [&]() -> std::string {
            vyr::JoinGame(folder, waitSeconds);
            if (!game.Link.empty()) vyr::FirebaseManager::SetReceivedLink(game.Link);
            if (game.Language) SetLanguage(*game.Language);
            return "Start";
        });
    }

    // Lives outside the function below, which is over long before the game ends. As it is declared
    // after empty and folder, it is destroyed before them.
    std::optional<vyr::SharedServer> shared;
    return engine::RunProgram(options, "Volleyball clubs", [&]() -> std::string {
        // The tutorial would stand in the way of a jump to a screen and of a seeded run, so both
        // go without it.
        bool hasTutorial = game.HasTutorial && game.GoTo.empty() && !options.Seed;
        std::shared_ptr<vyr::LocalServer> server = vyr::StartGame(folder, waitSeconds, hasTutorial);
        DefineToolScenes();
        // Only a scene that is opened directly needs the tables at this point. The usual start,
        // with no scene named, goes on without them.
        if (!options.Scene.empty()) LoadTables();
        // main adds --scene draft for each layout, and the scene has to be defined before the
        // engine opens it.
        if (!game.Layout.empty()) engine::LayoutDraft::DefineScene(game.Layout);
        if (!game.Link.empty()) vyr::FirebaseManager::SetReceivedLink(game.Link);
        if (!game.GoTo.empty()) vyr::SignInTester(*server, true);
        if (game.Language) SetLanguage(*game.Language);
        // LoadTables has already put in the external texts for English, so they are needed again
        // for the new language.
        if (game.Language && !options.Scene.empty()) vyr::LanguageManager::UpdateExternalLanguage();
        // Only a game in a lasting folder can be joined by a second player. One in a temporary
        // folder is not shared.
        if (!empty) shared.emplace(*server, folder);
        return "Start";
    });
}

// Printed for --help and after a wrong command line. The options added here are the ones main
// handles itself, so a new one has to go into both places.
static const std::string help =
    std::string(engine::ProgramOptions::Help()) +
    "  --data FOLDER          keep the player's data there\n"
    "  --join                 play as a second tester against whoever plays on this machine already\n"
    "  --link TEXT            open the game with an invitation\n"
    "  --go SCREEN            go to this screen of the lobby, as a tester who has come far\n"
    "  --no-tutorial          new players have finished the tutorial\n"
    "  --popup NAME           open this popup there, through the buttons that lead to it\n"
    "  --language NAME        Kor, Eng or Jpn\n"
    "  --layout NAME          show a layout file before its class is written: PopupMail\n"
    "  --match                play one match of the league, print its result and end\n"
    "  --simulate N [--seed S]  play N matches of the league in the terminal\n"
    "  --check                tell what is wrong in assets and art\n";

// Takes an option and its value out of the list; empty without it.
static std::string TakeValue(std::vector<std::string>& arguments, const std::string& option) {
    // Takes only the first occurrence; a second one stays in the list. From --go Shop --seed 3 it
    // returns Shop and leaves --seed 3.
    auto found = std::ranges::find(arguments, option);
    if (found == arguments.end()) return "";
    if (found + 1 == arguments.end()) throw engine::ArgumentError(option + " needs a value");
    // Copied before the erase, which moves the later arguments into its place.
    std::string value = found[1];
    arguments.erase(found, found + 2);
    return value;
}

// --simulate N [--seed S]
static int Simulate(std::vector<std::string> arguments) {
    std::string matches = TakeValue(arguments, "--simulate"), start = TakeValue(arguments, "--seed");
    // Both options are out of the list by now, so anything left does not belong to a simulation.
    if (!arguments.empty()) throw engine::ArgumentError("--simulate goes only with --seed");
    std::optional<int32_t> count = engine::TryParseInteger<int32_t>(matches);
    // Without a seed it is 1, so two plain runs start from the same one.
    std::optional<int32_t> seed = engine::TryParseInteger<int32_t>(start.empty() ? "1" : start);
    if (!count || !seed) throw engine::ArgumentError("--simulate and --seed need whole numbers");
    if (*count < 1) throw engine::ArgumentError("--simulate needs at least one match");

    // The slow loading comes only after the input has proved usable.
    LoadTables();
    vyr::SimulateMatches(*count, *seed, [](const std::string& line) { std::puts(line.c_str()); });
    return 0;
}

// --check
static int CheckTables() {
    vyr::InitRecords();
    vyr::InfoChecker checker(vyr::InfoManager::GlobalInfo().LocalResourcePath);
    checker.XmlCheck();
    bool isWhole = vyr::InfoChecker::LoadCheck();
    vyr::ReadServerTables(vyr::InfoChecker::ReadCheck);
    // The checks inside need complete tables. The others run in either case, so a broken table
    // does not hide faults in the art.
    if (isWhole) {
        checker.InfoCheck();
        checker.ReachCheck();
    }
    checker.ArtCheck();
    // The result comes from the log: a single warning is enough for exit code 1, whichever step
    // wrote it.
    return engine::Log::Count(engine::LogLevel::Warning) + engine::Log::Count(engine::LogLevel::Error) == 0
               ? 0
               : 1;
}

// The program finds its assets from anywhere. Where it was started, files are read and written.
static std::filesystem::path EnterOwnFolder() {
    // Remembered before the folder changes, since main resolves the paths from the command line
    // against it.
    std::filesystem::path start = std::filesystem::current_path();
    // Without assets here, it goes two levels up from the program's folder:
    // /game/build/bin/program leads to /game.
    if (!std::filesystem::exists("assets"))
        std::filesystem::current_path(std::filesystem::read_symlink("/proc/self/exe").parent_path() /
                                      "../..");
    return start;
}

int main(int count, char** values) {
    std::vector<std::string> arguments(values + 1, values + count);
    // Answered before anything else, so the help works without assets and beside wrong options.
    if (std::ranges::count(arguments, "--help")) {
        std::fputs(help.c_str(), stdout);
        return 0;
    }
    try {
        const std::filesystem::path start = EnterOwnFolder();
        auto fromStart = [&](const std::string& path) {
            // An empty path means that the option was not given and must stay empty. Started in
            // /tmp, saves becomes /tmp/saves, while an absolute path stays as it is.
            return path.empty() ? path : (start / path).string();
        };
        // Gets the list before anything is taken out of it, so that Simulate can refuse options
        // that do not go with it.
        if (std::ranges::count(arguments, "--simulate")) return Simulate(arguments);
        if (std::ranges::count(arguments, "--check")) return CheckTables();
        bool isMatch = std::erase(arguments, "--match") > 0;
        GameOptions game;
        game.Joins = std::erase(arguments, "--join") > 0;
        game.HasTutorial = std::erase(arguments, "--no-tutorial") == 0;
        game.Data = fromStart(TakeValue(arguments, "--data"));
        game.Link = TakeValue(arguments, "--link");
        game.GoTo = TakeValue(arguments, "--go");
        game.Popup = TakeValue(arguments, "--popup");
        std::string language = TakeValue(arguments, "--language");
        if (!language.empty()) game.Language = ParseLanguage(language);
        game.Layout = TakeValue(arguments, "--layout");
        // Has to be added before Parse, which then treats it as if it had been typed.
        if (!game.Layout.empty()) arguments.insert(arguments.end(), {"--scene", "draft"});
        auto options = engine::ProgramOptions::Parse(arguments);
        options.Screenshot = fromStart(options.Screenshot);
        // A single match needs neither a player's folder nor a server, so it goes past PlayGame.
        return isMatch ? engine::RunProgram(options, "Volleyball clubs", PrepareMatch)
                       : PlayGame(game, options);
    } catch (const engine::ArgumentError& error) {
        // A wrong command line brings the help along and ends with 2, and other errors of the
        // engine end with 1, so that a script can tell them apart.
        std::fprintf(stderr, "%s\n%s", error.what(), help.c_str());
        return 2;
    } catch (const engine::Error& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
