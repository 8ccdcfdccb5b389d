// The data tables: loaded here, read everywhere.
//
//   InfoManager::UnitInfos().At(101)->School
//   for (const auto& [classId, skill] : InfoManager::SkillInfos()) …
//   InfoManager::SquadInfo().RewardSteps
//
// This header only names the tables; include the header of each one that you read. Tables never change after
// the load. A later load replaces them one by one, and the replaced ones stay alive until the game restarts,
// or longer for those who hold them.
#pragma once
#include <functional>
#include <memory>
#include <string>

#include "core/common/DateTime.h"
#include "core/common/XElement.h"
#include "data/enums/UseResourceType.h"
#include "data/load/InfoDict.h"

namespace vyr {

#define CONSTANTS(source, name) class name;
#define ROWS(source, property, name) class name;
#define DOCUMENT(source, name) class name;
#define MADE(name) class name;
#include "data/load/LoadSteps.inc"

class BuildInfo;
class ServerInfo;
class GlobalInfo;
class SoundVolumeInfo;
class NationInfo;
class TestInfo;
class AnimationCurveInfo;
struct LoadStep;

// A document that cannot be used: missing, damaged, or with a wrong value in it.
class TableError : public DataError {
  public:
    TableError(std::string file, const std::string& what) : DataError(what), File(std::move(file)) {}
    std::string File;  // none when tables that are fine each do not go together
};

// The root element of a document, which lives as long as this does. Without a document there is none.
class XCategory : public XElement {
  public:
    XCategory() = default;
    explicit XCategory(XDocument document) : XElement(document.Root()), _document(std::move(document)) {}

  private:
    XDocument _document;
};

// Where the files lie, and what of the client the load calls. The program sets it once at its start.
struct InfoEnvironment {
    std::string BuiltInPath = "assets/BuiltIn";  // settings that can be read before any patch
    std::string StreamingAssetsPath = "assets";  // the tables that came with the program
    std::string PatchPath;                       // the downloaded ones; ends in a separator
    std::string AssetPassword;                   // of the downloaded ones
    bool IsDebug = false;
    std::function<void()> InitClientExtention;
    std::function<void()> InitClientConsts;
    std::function<void()> SetClientStrInit;  // after patched texts have come
};

class InfoManager {
  public:
    CLASS_ENUM(InitType, int32_t, None, Normal, OnlyClient, OnlyTitle)

    static void SetEnvironment(InfoEnvironment environment);
    static const InfoEnvironment& Environment();
    // Loads all tables, those needed before patching, or the schedule of title images. An error ends it: the
    // tables before the failed one are new, it and the others are as they were.
    static void Init(InitType type);
    // At a restart, after the load: drops what was replaced by then, but for those who hold it. After a load
    // that ended midway nothing is dropped, since its tables still point to the old ones.
    static void DropReplaced();
    // Whoever keeps rows beyond the player's session keeps this beside them: a match that goes on, an
    // account.
    static std::shared_ptr<const void> Hold();
    static void Clear();  // the end of the program: drops all tables and settings

    // ---- tables; one that is not loaded is a NullError ----

#define ROWS(source, property, name) \
    static const InfoDict<vyr::name>& property() { return Get<InfoDict<vyr::name>>(#property); }
#define DOCUMENT(source, name) \
    static const vyr::name& name() { return Get<vyr::name>(#name); }
#define MADE(name) DOCUMENT(None, name)
#include "data/load/LoadSteps.inc"

    template <class T>  // T: the class of the table
    static bool IsLoaded() {
        return _current<InfoDict<T>> || _current<T>;
    }
    // Whatever was put in with Replace; none when nothing was. Static set-ups keep their indexes here too.
    template <class Table>
    static const Table* Find() {
        return static_cast<const Table*>(_current<Table>);
    }

    static void RefreshRandomSkillInfo();  // after the server has changed units
    static void ReLoadUnitModelInfos();

    // ---- settings that came with the program, read at their first use ----

    static vyr::BuildInfo& BuildInfo();
    static vyr::ServerInfo& ServerInfo();
    static vyr::GlobalInfo& GlobalInfo();
    static vyr::SoundVolumeInfo& SoundVolumeInfo();
    static vyr::NationInfo& NationInfo();
    static vyr::TestInfo& TestInfo();
    static const InfoDict<vyr::AnimationCurveInfo>& AnimationCurveInfos();
    static void ClearClientXml();  // has the first four read again

    // ---- the server's time, set in every frame ----

    static DateTime Now();
    static void SetNow(DateTime now);
    // Goes on evenly whatever happens to the clock: what runs on the screen is reckoned by it.
    static DateTime Steady();
    static DateTime ToSteady(DateTime time);  // of something that has begun, by the clock
    // Whether something that is old after so many seconds is. Also when the clock was set back meanwhile.
    static bool IsOld(DateTime time, double seconds);

    // ---- documents ----

    // None when there is no such file.
    static XCategory GetClientXmlCategory(const std::string& fileName);
    static XCategory GetDialogueXml(const std::string& fileName);
    static std::string GetClientXmlFullPath(const std::string& fileName);  // for tools that write tables
    // These came with the program, whatever patch there is.
    static XCategory GetResourceXmlCategory(const std::string& key);
    static XCategory GetServerXmlCategory(const std::string& key);  // what only the server knows

    // ---- for the loader and for static set-ups ----

    static void SetSource(UseResourceType type);  // Init does it by the global settings
    static void Run(const LoadStep& step);
    static XCategory GetCategory(const LoadStep& step);  // what it reads; none for one that reads nothing
    static std::string PathOf(const LoadStep& step);     // of that document
    template <class Table>  // an InfoDict of rows, a document class or an index
    static void Replace(std::shared_ptr<const Table> table) {
        const Table* next = table.get();
        Keep(_current<Table>, std::move(table));
        _current<Table> = next;
    }
    static void KeepUntilRestart(std::shared_ptr<const void> replaced);

  private:
    template <class Table>
    static inline const void* _current = nullptr;

    template <class Table>
    static const Table& Get(const char* name) {
        if (!_current<Table>) ThrowNull(name);
        return *Find<Table>();
    }
    static void Keep(const void*& current, std::shared_ptr<const void> next);
};

}  // namespace vyr
