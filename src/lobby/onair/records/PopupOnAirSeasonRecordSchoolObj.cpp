/*
 * Writes one school's season record into the labels of a row, working out the win rate and the two
 * ratios from the raw counts.
 */
#include "lobby/onair/records/PopupOnAirSeasonRecordSchoolObj.h"

#include "core/common/FormatText.h"
#include "data/records/OnAirInstances.h"
#include "data/tables/LanguageManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Sprite.h"
#include "lobby/onair/OnAirTeam.h"
#include "ui/pieces/Medal.h"

COMPONENT(vyr::PopupOnAirSeasonRecordSchoolObj)

namespace vyr {

void PopupOnAirSeasonRecordSchoolObj::Set(int ranking, const OnAirGameSeasonSchoolRecord& record) {
    // When ShowMedal returns false, the sprite shows a plain well behind the number.
    if (!ShowMedal(*rankingSprite, ranking)) rankingSprite->SetName("kit/well");
    rankingLabel->SetText(std::to_string(ranking));
    OnAirTeam::ShowEmblem(record.School, *schoolTexture);
    schoolNameLabel->SetText(LanguageManager::GetTypeText(LanguageType::SchoolName, record.School));
    pointLabel->SetText(std::to_string(record.Point));
    winLabel->SetText(std::to_string(record.Win));
    loseLabel->SetText(std::to_string(record.Lose));
    int32_t games = record.Win + record.Lose;
    // 3 wins and 1 loss give 75.0%. A school without games shows 0.0%, which also avoids a
    // division by zero.
    winRateLabel->SetText(FormatText("{0:0.0}%", games > 0 ? float(record.Win) / float(games) * 100 : 0.0f));
    // Who has lost none has as many as he has won.
    auto rate = [](int32_t won, int32_t lost) {
        // 5 won and 2 lost give 2.500; 5 won and 0 lost give 5.000.
        return FormatText("{0:0.000}", float(won) / float(lost > 0 ? lost : 1));
    };
    setRateLabel->SetText(rate(record.WinSet, record.LoseSet));
    scoreRateLabel->SetText(rate(record.TotalScore, record.TotalLoseScore));
}

}  // namespace vyr
