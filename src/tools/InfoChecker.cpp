// The runs, and the checks that read files.
#include "tools/InfoChecker.h"

#include <filesystem>

#include "core/common/Files.h"
#include "core/common/Log.h"
#include "core/common/Numbers.h"
#include "core/common/Utf8.h"
#include "core/common/Vectors.h"
#include "core/common/XmlDataExtension.h"
#include "data/tables/DailyStageInfo.h"
#include "data/tables/GlobalInfo.h"
#include "data/tables/UnitInfo.h"
#include "data/tables/UnitSkillInfo.h"
#include "engine/Engine.h"
#include "engine/draw/Texture.h"

namespace vyr {

namespace {

// Relative to _texturePath, with its separator at the end so that file names can be joined
// straight on.
constexpr std::string_view skillIconFolder = "SkillIcon/";

// Names of the plain files directly in the folder; subfolders are left out. With the error code
// given, a folder that cannot be opened yields an empty list instead of an exception. The names
// are sorted because a directory is walked in no fixed order, and the report should read the same
// on each run.
std::vector<std::string> FilesIn(const std::filesystem::path& folder) {
    std::vector<std::string> names;
    std::error_code missing;
    for (const auto& entry : std::filesystem::directory_iterator(folder, missing)) {
        if (entry.is_regular_file()) names.push_back(entry.path().filename());
    }
    std::ranges::sort(names);
    return names;
}

// Neither Korean nor capital letters.
bool IsGoodFileName(std::string_view name) {
    while (!name.empty()) {
        char32_t letter = TakeCharacter(name);
        // The first range holds the single consonants, the second the whole syllables. Digits,
        // small Latin letters, underscores and dots pass.
        bool isKorean = (letter >= U'ㄱ' && letter <= U'ㅎ') || (letter >= U'가' && letter <= U'힣');
        if (isKorean || (letter >= U'A' && letter <= U'Z')) return false;
    }
    return true;
}

// Only UnitSkillIconResourceCheck makes this exception. SkillIconResourceCheck still wants a
// skillicon file for these ids.
bool IsIgnoredIcon(int32_t iconId) { return iconId == 20084 || iconId == 30029 || iconId == 60001; }

// The caller compares the answer with the wanted size, so a file that cannot be decoded is
// reported as 0x0 and does not end the run. Only DataError is caught here; other exceptions pass
// through.
Vec2Int GetSize(const std::string& picture) {  // 0 by 0 for what is no picture
    try {
        std::shared_ptr<Texture> texture = Texture::Decode(picture);
        return {texture->Width(), texture->Height()};
    } catch (const DataError&) {
        return {};
    }
}

// Gives "3, 7" for two ids and an empty string for none; the order is that of the set.
std::string Join(const HashSet<int32_t>& ids) {
    std::string out;
    for (int32_t id : ids) out += (out.empty() ? "" : ", ") + std::to_string(id);
    return out;
}

}  // namespace

// ---- Reports ----

// In pieces that a log can take.
void InfoChecker::Report::Print(std::string_view header) {
    // A report without lines prints nothing, not even its header.
    if (_text.empty()) return;
    // Counted in UTF-16 units, where a Korean syllable is one unit. Cutting the UTF-8 text by
    // bytes could split a syllable, which takes three. A text of 20,000 units becomes pieces of
    // 8000, 8000 and 4000, and only the first carries the header.
    constexpr size_t longestPiece = 8000;
    std::u16string text = ToUtf16(std::string(header) + "\n" + _text);
    for (size_t at = 0; at < text.size(); at += longestPiece)
        Log::Warning(FromUtf16(std::u16string_view(text).substr(at, longestPiece)));
    // Both are emptied together. If _lines kept its entries, Add would drop a line that comes up
    // again after printing.
    _text.clear();
    _lines.Clear();
}

// ---- Runs ----

InfoChecker::InfoChecker(const std::string& localResourcePath)
    : _clientPath(localResourcePath + "/Client/"),
      _commonPath(localResourcePath + "/Common/"),
      _serverPath(localResourcePath + "/Server/"),
      _texturePath(_clientPath + "Textures/"),
      _lengths(localResourcePath + "/lengths") {}

// True means that a rule is broken. A document that is not found only logs a warning in
// GetCategory and leaves the answer false.
bool InfoChecker::XmlCheck() {
    Log::Info("XML Checker Start.");
    Report report;
    // Reset here because the checks only ever set it; otherwise a second run would inherit the
    // answer of the first.
    _xmlError = false;
    UnitSkillInfoXmlCheck(GetCategory("unitskill"), report);
    UnitDetailImgInfoXmlCheck(GetCategory("unitdetailimg"), report);
    report.Print("XmlCheck");
    Log::Info("XML Checker Finish.");
    return _xmlError;
}

// Runs the checks one after another, collecting lines in two reports, so that missing pictures
// come under a heading of their own. Nothing of a report reaches the log before its Print at the
// end.
void InfoChecker::InfoCheck() {
    Log::Info("Info Checker Start.");
    Report tables;
    UnitInfoCheck(tables);
    StageInfoCheck(tables);
    SkillInfoCheck(tables);
    RewardGroupInfoCheck(tables);
    EquipmentInfoCheck(tables);
    SkillDirectionInfoCheck(tables);
    VyrLeagueInfoCheck(tables);
    CoachInfoCheck(tables);
    GachaInfoCheck(tables);
    StageClearStarInfoCheck(tables);
    DialogueVoiceInfoCheck(tables);
    RecommendSquadInfoCheck(tables);
    StageDropInfoCheck(tables);
    DailyStageInfoCheck(tables);
    StoreInfoCheck(tables);
    AttendanceRewardInfoCheck(tables);
    QuestInfoCheck(tables);
    ActEventInfoCheck(tables);
    GoodsMakeInfoCheck(tables);
    VyrTvUnitInfoCheck(tables);
    VyrTvUnitSellInfoCheck(tables);
    UnitSkillUpgradeInfoCheck(tables);

    Report resources;
    UnitSkillIconResourceCheck(resources);
    SkillIconResourceCheck(resources);
    UnitIconResourceCheck(resources);
    // Adds to tables although it runs among the resource checks, so tables must not be printed
    // before this call.
    PvpBotXmlCheck(GetCategory("pvpbot"), tables);
    tables.Print("InfoCheck");
    resources.Print("ResourceCheck");
    Log::Info("Info Checker Finish.");
}

// ---- Files ----

XCategory InfoChecker::GetCategory(const std::string& tableName) const {
    // The first file that exists wins, so the order matters. For "unitskill" that is
    // serverdata_unitskill.xml of the server, then data_unitskill.xml of the client, the same name
    // in Common, and last clientdata_unitskill.xml of the client.
    for (const std::string& path : {_serverPath + "Xml/serverdata_", _clientPath + "Xml/data_",
                                    _commonPath + "Xml/data_", _clientPath + "Xml/clientdata_"}) {
        std::string file = path + tableName + ".xml";
        if (std::filesystem::exists(file)) return XCategory(XDocument::Load(file));
    }
    Log::Warning("Resources/*/Xml 폴더에 " + tableName + " xml 파일이 없습니다.");
    // An empty category tests as false, and the checks that are handed one return at once.
    return XCategory();
}

// The name may include a subfolder but not the extension, as in "UnitIcon/uniticon_25".
bool InfoChecker::HasTexture(const std::string& name) const {
    return std::filesystem::exists(_texturePath + name + ".png");
}

bool InfoChecker::IsFileExist(const std::string& path) {
    // A new entry starts as false and only then is the disk asked; later calls use the stored
    // answer. A file added while this checker lives therefore still counts as missing if it was
    // asked for before.
    auto [answer, isNew] = _fileExists.try_emplace(path);
    if (isNew) answer->second = std::filesystem::exists(path);
    return answer->second;
}

// A whole name is looked up as it stands. A part is compared without regard to case, so "Shoot" is
// found in "unit_shoot_01". An empty part is found in every name, so it answers true as soon as
// there is one timeline.
bool InfoChecker::HasTimeline(const std::string& name, bool isPart) {
    if (!isPart) return _lengths.Find(LengthKind::Timeline, name);
    std::string part = ToLower(name);
    return std::ranges::any_of(_lengths.Names(LengthKind::Timeline), [&](const std::string& other) {
        return ToLower(other).find(part) != std::string::npos;
    });
}

// ---- Documents ----

void InfoChecker::UnitSkillInfoXmlCheck(const XElement& category, Report& report) {
    if (!category) return;
    Dict<int32_t, HashSet<int32_t>> skills(Present);  // by unit
    for (XElement row : category.Elements("UnitSkill")) {
        // Rows that are not enabled are neither reported nor remembered, so an enabled row may
        // repeat one of them.
        if (GetInt(row, "IsEnable") != 1) continue;
        int32_t unitClassId = GetInt(row, "UnitClassId"), skillClassId = GetInt(row, "SkillClassId");
        // Add answers false when the unit already has the skill. With two enabled rows of unit 5
        // and skill 10, the first goes on to the next row and the second is reported.
        if (skills.GetOrAdd(unitClassId).Add(skillClassId)) continue;
        report.Add(
            "[data_unitskill.xml] data_unitskill 테이블 [unitClassId: {0}] 유닛에 [skillClassId: {1}] 스킬이 중복으로 들어가있습니다.",
            unitClassId, skillClassId);
        _xmlError = true;
    }
}

void InfoChecker::UnitDetailImgInfoXmlCheck(const XElement& category, Report& report) {
    if (!category) return;
    for (XElement row : category.Elements("UnitDetailImgData")) {
        if (!GetString(row, "ImgId").empty()) continue;
        report.Add(
            "[clientdata_unitdetailimg.xml] clientdata_unitdetailimg 테이블에 ImgId가 비어있는 부분이 있습니다. ImgType: {0}",
            GetString(row, "UnitDetailImgType"));
        _xmlError = true;
    }
}

InfoChecker::Bots InfoChecker::ReadBots(const XElement& category) {
    Bots bots(Present);
    for (XElement bot : category.Elements("PvpBot")) {
        // Bots with the same ClassId share one list, so a unit that stands in both of them later
        // counts as repeated.
        std::vector<int32_t>& units = bots.GetOrAdd(GetInt(bot, "ClassId"));
        for (XElement unit : bot.Elements("Unit")) units.push_back(GetInt(unit, "UnitClassId"));
    }
    return bots;
}

void InfoChecker::PvpBotXmlCheck(const XElement& category, Report& report) {
    if (!category) return;
    for (const auto& [botId, units] : ReadBots(category)) {
        // Repetition is judged by GroupId, not by UnitClassId: two different units of group 7 are
        // a duplicate. As repeated is a set, a group that occurs three times is still named once.
        HashSet<int32_t> seen(Present), repeated(Present);
        for (int32_t unitClassId : units) {
            const UnitInfo* unit = InfoManager::UnitInfos().Find(unitClassId);
            // A unit missing from the table has no GroupId to compare. It goes to the log at once
            // as an error, ahead of the lines collected in the report.
            if (!unit)
                Log::Error(FormatText(
                    "[server_pvpbot.xml] Bot ClassId {0} 번에 UnitClassId {1}가 포함되어 있습니다 (없는 유닛)",
                    botId, unitClassId));
            else if (!seen.Add(unit->GroupId))
                repeated.Add(unit->GroupId);
        }
        if (repeated.empty()) continue;
        report.Add("[server_pvpbot.xml] Bot ClassId {0}번에 GroupId {1}번 유닛이 중복으로 포함되어 있습니다.",
                   botId, Join(repeated));
    }
}

void InfoChecker::DialogueVoiceInfoCheck(Report& report) {
    XCategory category = InfoManager::GetDialogueXml("dialoguetext_1_kor");
    if (!category) return;
    for (XElement dialogue : category.Elements("DialogueText")) {
        XElement texts = dialogue.Element("Texts");
        if (!texts) continue;
        for (XElement text : texts.Elements("Text")) {
            std::string voiceId = GetString(text, "VoiceId");
            // A VoiceId of "0" needs no file. Otherwise either the mp3 of the client or the ogg
            // among the art is enough, and the second is looked for only when the first is
            // missing.
            if (voiceId == "0" || IsFileExist(_clientPath + "Sounds/Voice/" + voiceId + ".mp3") ||
                IsFileExist(Engine::AssetPath("../art/sound/" + voiceId + ".ogg")))
                continue;
            report.Add(
                "[DialogueVoice] DialogueText ClassId {0}의 {1}번 Id에 해당하는 보이스 파일({2}.mp3)이 없습니다.",
                GetString(dialogue, "ClassId"), GetString(text, "Id"), voiceId);
        }
    }
}

// ---- Pictures ----

void InfoChecker::UnitSkillIconResourceCheck(Report& report) const {
    // In pixels; both must match exactly.
    constexpr int width = 198, height = 262;
    // This pass judges the names of all files in the folder, whether a skill uses them or not. The
    // pass below goes the other way, from the units to the files they need.
    for (const std::string& name : FilesIn(_texturePath + std::string(skillIconFolder))) {
        if (!IsGoodFileName(name))
            report.Add("스킬 아이콘 이미지 파일 이름의 형식이 잘못되었습니다. fileName : {0}", name);
    }
    // Units of the daily stages need their icons even when they are not marked usable, so they are
    // gathered before the units are filtered.
    HashSet<int32_t> dailyUnits(Present);
    for (const auto& [schoolId, school] : InfoManager::DailyStageInfo().Schools) {
        for (const auto& group : school.UnitGroups) {
            for (const auto& [type, unitClassId] : group.UnitClassIds) dailyUnits.Add(unitClassId);
        }
    }
    for (const auto& [unitClassId, unit] : InfoManager::UnitInfos()) {
        if (!unit->IsUsable && !dailyUnits.Contains(unitClassId)) continue;
        for (const auto* unitSkill : InfoManager::UnitSkillInfo().GetAllSkills(unitClassId)) {
            const SkillInfo* skill = InfoManager::SkillInfos().Find(unitSkill->SkillClassId);
            if (!skill || IsIgnoredIcon(skill->IconId)) continue;
            // Made of icon and group: IconId 101 and GroupId 7 give skillicon_101_7.png. Units of
            // one group share the file, and the report keeps the repeated line only once.
            std::string key = FormatText("{0}_{1}", skill->IconId, unit->GroupId);
            // Reads the whole PNG into a string, which GetSize decodes. No value means that the
            // file could not be read.
            std::optional<std::string> file =
                ReadTextFile(_texturePath + std::string(skillIconFolder) + "skillicon_" + key + ".png");
            if (!file) {
                report.Add("skillicon_{0} 파일이 없습니다.", key);
                continue;
            }
            Vec2Int size = GetSize(*file);
            if (size.x != width || size.y != height)
                report.Add("skillicon_{0} 파일의 규격이 맞지않습니다. Error : {1}x{2}", key, size.x, size.y);
        }
    }
}

// Wants the icon without a group in its name, skillicon_101.png for IconId 101, for every row of
// the skill table, whether a unit uses the skill or not.
void InfoChecker::SkillIconResourceCheck(Report& report) const {
    for (const auto& [classId, skill] : InfoManager::SkillInfos()) {
        if (HasTexture(FormatText("SkillIcon/skillicon_{0}", skill->IconId))) continue;
        report.Add(
            "스킬 테이블의 클래스 아이디 {0} 스킬의 아이콘이 SVN SkillIcon 폴더에 없습니다. IconId : {1}",
            classId, skill->IconId);
    }
}

void InfoChecker::UnitIconResourceCheck(Report& report) const {
    for (const auto& [classId, unit] : InfoManager::UnitInfos()) {
        // Units with this ImgId are passed over; none of the three pictures is asked for.
        if (unit->ImgId == 1) continue;
        // Each unit needs all three, and each missing one gets its own line. ImgId 25 asks for
        // battleunit_25, unitdetailimg_25 and uniticon_25, each in its own folder.
        for (const char* pattern :
             {"UnitBattle/battleunit_{0}", "UnitDetailImg/unitdetailimg_{0}", "UnitIcon/uniticon_{0}"}) {
            std::string name = FormatText(pattern, unit->ImgId);
            if (!HasTexture(name)) report.Add("{0}.png 파일이 없습니다.", name);
        }
    }
}

}  // namespace vyr
