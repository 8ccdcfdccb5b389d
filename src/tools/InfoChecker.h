// Checks the designers' tables for broken references and broken rules, for developers:
//
//   InfoChecker checker(InfoManager::GlobalInfo().LocalResourcePath);
//   checker.XmlCheck();
//   if (!checker.LoadCheck()) return;  // the others need all tables
//   checker.InfoCheck();
//   checker.ReachCheck();
//
// Every problem is a line of a report, which goes to the log as warnings. No check changes a table or ends
// the run: a row that another one lacks is skipped where its own check has told of it.
#pragma once
#include <unordered_map>

#include "core/common/FormatText.h"
#include "data/load/InfoManager.h"
#include "data/tables/GachaInfo.h"
#include "data/tables/StageInfo.h"
#include "engine/media/Lengths.h"

namespace vyr {

class InfoChecker {
  public:
    class Report {
      public:
        template <class... Args>
        void Add(std::string_view pattern, const Args&... args) {
            std::string line = FormatText(pattern, args...) + "\n";
            if (_lines.Add(line)) _text += line;  // once
        }
        void Print(std::string_view header);  // and is empty then

      private:
        std::string _text;
        HashSet<std::string> _lines{Present};
    };

    explicit InfoChecker(const std::string& localResourcePath);

    bool XmlCheck();  // rules that the loaded tables no longer show; answers whether one is broken
    // Reads all documents, and tells what is wrong in them or read by nobody. Answers whether all tables are
    // there.
    static bool LoadCheck();
    // The same of one more document, which `read` reads as its users do.
    static void ReadCheck(const std::string& file, const std::function<void()>& read);
    void InfoCheck();
    void ArtCheck();    // whether the code, files of art and layouts fit together (ArtChecks.cpp)
    void ReachCheck();  // whether all that the tables hold can be seen, heard and got by playing

  private:
    // ---- files ----
    XCategory GetCategory(const std::string& tableName) const;  // none when there is no such document
    bool HasTexture(const std::string& name) const;             // a PNG file below the folder of textures
    bool IsFileExist(const std::string& path);                  // remembers the answer
    bool HasAnimation(const std::string& name) { return _lengths.Find(LengthKind::Clip, name); }
    bool HasTimeline(const std::string& name, bool isPart);  // isPart: one whose name has this one in it

    void UnitSkillInfoXmlCheck(const XElement& category, Report& report);
    void UnitDetailImgInfoXmlCheck(const XElement& category, Report& report);
    using Bots = Dict<int32_t, std::vector<int32_t>>;  // the units of each
    static Bots ReadBots(const XElement& category);
    static void PvpBotXmlCheck(const XElement& category, Report& report);
    void DialogueVoiceInfoCheck(Report& report);
    void UnitSkillIconResourceCheck(Report& report) const;
    void SkillIconResourceCheck(Report& report) const;
    void UnitIconResourceCheck(Report& report) const;

    // ---- whether all that documents hold is read (ReadChecks.cpp) ----
    static void ReadCheck(const std::string& file, const std::function<void()>& read, Report& report);
    static bool TableCheck(Report& report);
    static void TextCheck(Report& report);
    static void StoryCheck(Report& report);
    static void SettingsCheck(Report& report);

    // ---- units, skills, stages and squads (UnitChecks.cpp) ----
    static void UnitInfoCheck(Report& report);
    static void SkillInfoCheck(Report& report);
    void SkillDirectionInfoCheck(Report& report);
    static void UnitSkillUpgradeInfoCheck(Report& report);
    static void StageInfoCheck(Report& report);
    static void StageClearStarInfoCheck(Report& report);
    void CoachInfoCheck(Report& report) const;
    static void VyrLeagueInfoCheck(Report& report);
    static void RecommendSquadInfoCheck(Report& report);
    static void DailyStageInfoCheck(Report& report);

    // ---- what players can get (RewardChecks.cpp) ----
    static void RewardGroupInfoCheck(Report& report);
    void EquipmentInfoCheck(Report& report) const;
    static void GachaInfoCheck(Report& report);
    static void StageDropInfoCheck(Report& report);
    static void StoreInfoCheck(Report& report);
    static void AttendanceRewardInfoCheck(Report& report);
    static void QuestInfoCheck(Report& report);
    static void ActEventInfoCheck(Report& report);
    static void GoodsMakeInfoCheck(Report& report);
    static void VyrTvUnitInfoCheck(Report& report);
    static void VyrTvUnitSellInfoCheck(Report& report);

    // ---- what can be reached (ReachChecks.cpp) ----
    void FeaturedGoodCheck(Report& report) const;
    void StoreTabCheck(Report& report) const;
    void PackageStoreCheck(Report& report) const;
    void GoodSourceCheck(Report& report) const;
    static void SoundAndEffectCheck(Report& report);

    std::string _clientPath;  // with a separator at its end, here and below
    std::string _commonPath;
    std::string _serverPath;
    std::string _texturePath;
    Lengths _lengths;  // the clips and timelines that there are
    std::unordered_map<std::string, bool> _fileExists;
    bool _xmlError = false;
};

}  // namespace vyr
