/*
 * Measures how much of a collection the player's units and coaches fill, and turns the result into
 * texts. The constructor counts once, from both lists as they stand at that moment, and the text
 * methods only format what it stored. After the lists change, a new object is needed to see it.
 */
#include "lobby/character/school/SchoolProgress.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/UnitStats.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/CoachInstance.h"
#include "data/records/GameTexts.h"
#include "data/records/SchoolCollectionInstance.h"
#include "data/records/UnitInstance.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/SchoolInfo.h"

namespace vyr {

SchoolProgress::SchoolProgress(const SchoolCollectionInfo& info, CollectType type) {
    SchoolCollectionInstance collection;
    collection.SetNew(info.ClassId, type, MyPlayer()->UnitList.Values(), MyPlayer()->CoachList.Values());
    Collected = collection.SumRank;
    Most = collection.TotalRank();
    Percent = collection.Percent();
    // A type without data leaves Bonus null, which BonusText prints as a dash.
    if (const SchoolCollectionInfo::CollectData* data = info.CollectDatas.Find(type))
        Bonus = data->GetSumAddStats(Percent);
}

std::string SchoolProgress::ToText() const {
    return FormatText("[b]{0}%[/b] ({1:n0}/{2:n0})", Percent, Collected, Most);
}

std::string SchoolProgress::BonusText(StatType stat, int32_t value) {
    return FormatText("{0} +{1}", GameTexts::GetStatName(stat), UnitStats::ToShown(stat, value));
}

// Four in a line.
std::string SchoolProgress::BonusText() const {
    constexpr int InLine = 4;
    if (!Bonus) return "-";
    std::string text;
    int count = 0;
    for (auto [stat, value] : *Bonus) {
        // The separator goes in front of an entry, so the text never ends with one. With six
        // stats, counts 1 to 3 give commas, count 4 a line break and count 5 a comma: lines of
        // four and two.
        if (count > 0) text += count % InLine == 0 ? "\n" : ", ";
        text += BonusText(stat, value);
        count++;
    }
    return text;
}

std::string SchoolProgress::NameOf(const SchoolCollectionInfo& info) {
    return info.ClassId == SchoolCollectionInfo::AllSchoolClassId
               ? LanguageManager::GetText(LanguageKey::AllSchool)
               : LanguageManager::GetTypeText(LanguageType::SchoolName, info.ClassId);
}

int32_t SchoolProgress::PictureOf(const SchoolCollectionInfo& info) {
    // A ClassId that is not found among the schools serves as the picture number itself.
    const SchoolInfo* school = InfoManager::SchoolInfos().Find(info.ClassId);
    return school ? school->ImgId : info.ClassId;
}

}  // namespace vyr
