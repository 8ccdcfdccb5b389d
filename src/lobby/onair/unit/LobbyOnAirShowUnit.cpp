/*
 * Presents one unit that can grow with the season: its figure, school, best possible strength, and
 * the live coins owned against its price. Set stores the unit and the base price, which the other
 * methods read. RefreshPointProgress can be called alone when the coins or the level have changed.
 */
#include "lobby/onair/unit/LobbyOnAirShowUnit.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/records/ClientVyrTvUnitStatInstance.h"
#include "client/rules/UnitStats.h"
#include "client/scenes/SceneArgs.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/UnitInstance.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/StoreInfo.h"
#include "data/tables/UnitInfo.h"
#include "data/tables/VyrTvUnitInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/ProgressBar.h"
#include "lobby/onair/OnAirTeam.h"
#include "lobby/shell/LobbyManager.h"
#include "lobby/store/modes/SeasonText.h"
#include "ui/figure/CommonUnitAnimatorIcon.h"

COMPONENT(vyr::LobbyOnAirShowUnit)

namespace vyr {

void LobbyOnAirShowUnit::Init() {
    constexpr float FigureScale = 0.9f;
    unitIcon->Init(0, FigureScale);
    Off();
}

// Keeps the address of the unit, so it must outlive this object or be replaced by another Set.
void LobbyOnAirShowUnit::Set(const UnitInfo& unit, int32_t price) {
    On();
    _priceCount = price;
    // The figure is set again just for another unit. The comparison has to come before _unitInfo
    // is overwritten.
    if (_unitInfo != &unit) unitIcon->Set(&unit, false);
    _unitInfo = &unit;
    if (const VyrTvUnitInfo* growth = InfoManager::VyrTvUnitInfos().Find(unit.ClassId))
        growthLabel->SetText(SeasonText(*growth));
    OnAirTeam::ShowEmblem(unit.School, *schoolTexture);
    nameLabel->SetText(LanguageManager::GetTypeText(LanguageType::UnitName, unit.ClassId));
    ShowStats();
    RefreshPointProgress();
}

// When they are fully grown, at the level that the league has brought them to.
void LobbyOnAirShowUnit::ShowStats() {
    // A temporary unit of the same class, raised to its maximum, so the player's own one is not
    // touched.
    UnitInstance unit;
    unit.Set(0, _unitInfo->ClassId);
    UnitStats::SetMaxUnit(unit);
    infoTextLabel->SetText(
        LanguageManager::GetText(LanguageKey::MaxGrowthCaseLive,
                                 MyPlayer()->VyrTvUnitStat->GetLevel(_unitInfo->ClassId)));
    atkLabel->SetText(FormatText("{0:n0}", UnitStats::GetAtk(unit)));
    defLabel->SetText(FormatText("{0:n0}", UnitStats::GetDef(unit)));
}

void LobbyOnAirShowUnit::RefreshPointProgress() {
    // May be called before the first Set, when there is no unit to price yet.
    if (!_unitInfo || !MyPlayer()) return;
    int32_t coins = MyPlayer()->GetGoodCount(GoodType::Property, int32_t(PropertyType::LiveCoin), 0);
    // The stored price is the base; the current level is applied anew on each call.
    int32_t price = StoreInfo::GetVyrTvPropertyPriceCount(
        _priceCount, MyPlayer()->VyrTvUnitStat->GetLevel(_unitInfo->ClassId));
    // 300 coins at a price of 1200 fill a quarter of the bar. A price of 0 or less counts as
    // reached and avoids dividing by zero.
    pointProgress->SetValue(price > 0 ? static_cast<float>(coins) / static_cast<float>(price) : 1);
    pointProgressLabel->SetText(FormatText("{0:n0} / {1:n0}", coins, price));
}

void LobbyOnAirShowUnit::ClickInfoBtn() {
    if (!_unitInfo) return;
    SceneLobbyCharacterBookArg book{.InitClassId = _unitInfo->ClassId, .BookType = CharacterBookType::Unit};
    LobbyManager::GetInstance()->AddLobbyScene(SceneType::LobbyCharacterBook, book);
}

}  // namespace vyr
