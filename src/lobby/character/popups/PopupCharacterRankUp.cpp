#include "lobby/character/popups/PopupCharacterRankUp.h"

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/UnitStats.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/records/UnitInstance.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/UnitGrowPriceInfo.h"
#include "data/tables/UnitInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"
#include "net/packets/UnitPackets.h"
#include "ui/Supply.h"
#include "ui/front/FrontUiManager.h"
#include "ui/front/FrontUiQuestProgress.h"
#include "ui/icon/CommonUnitIcon.h"
#include "ui/pieces/Price.h"

COMPONENT(vyr::PopupCharacterRankUp)
COMPONENT(vyr::PopupCharacterRankUpStat)

namespace vyr {

static RewardGoodFixed PiecesFor(const UnitInstance& unit) {
    return {GoodType::UnitPiece, unit.ClassId(), 0,
            UnitInstance::GetUnitPieceForRankUp(RewardInstanceType::Unit, unit.Info->Type, unit.Rank())};
}
static RewardGoodFixed GoldFor(const UnitInstance& unit) {
    return {GoodType::Property, int32_t(PropertyType::Gold), 0,
            InfoManager::UnitGrowPriceInfo().GetRankUpGoldPrice(unit.Info->Type, unit.Rank())};
}

void PopupCharacterRankUp::InitDetail() {
    overall->SetName(LanguageManager::GetText(LanguageKey::Overall));
    for (int i = 0; i < stats.Count(); i++)
        stats[i].SetName(GameTexts::GetStatName(UnitInfo::StatTypes[size_t(i)]));
    for (auto [icon, place] :
         {std::pair(&_originIcon, originIconObj.Get()), {&_updateIcon, updateIconObj.Get()}}) {
        *icon = MakeIcon<CommonUnitIcon>(place, 10, 0.9f, false);
        (*icon)->SetShowPieceProgressObj(false);
        (*icon)->nameLabel->Off();
    }
}

void PopupCharacterRankUp::SetDetail(const Values& values) {
    _values = values;
    _isShowRankUpEffect = false;
    const UnitInstance& unit = *values.unit;
    nameLabel->SetText(LanguageManager::GetTypeText(LanguageType::UnitName, unit.ClassId()));
    originRankLabel->SetText(FormatText("RANK {0}", unit.Rank()));
    updateRankLabel->SetText(FormatText("RANK {0}", unit.Rank() + 1));
    _originIcon->Set(values.unit);
    _updateIcon->Set(unit.Info, unit.TotalExp, unit.Rank() + 1, unit.Tier());
    ShowStats();
    RefreshProperty();
}

void PopupCharacterRankUp::ShowStats() {
    const UnitInstance& unit = *_values.unit;
    const auto& titles = MyPlayer()->TitleStatAdds;
    std::shared_ptr<UnitInstance> next = UnitStats::CopyUnit(unit);
    next->SetRank(uint8_t(unit.Rank() + 1));
    overall->SetValue(unit.GetOverall(), next->GetOverall());
    for (int i = 0; i < stats.Count(); i++) {
        StatType type = UnitInfo::StatTypes[size_t(i)];
        stats[i].SetValue(UnitStats::GetUnitStat(unit, type, titles),
                          UnitStats::GetUnitStat(*next, type, titles));
    }
    const UnitInstance* both[] = {&unit, next.get()};
    for (int i = 0; i < 2; i++) {
        atkLabels[i].SetText(FormatText("{0} {1:n0}", LanguageManager::GetText(LanguageKey::StatAttack),
                                        UnitStats::GetAtk(*both[i], titles)));
        defLabels[i].SetText(FormatText("{0} {1:n0}", LanguageManager::GetText(LanguageKey::StatDefence),
                                        UnitStats::GetDef(*both[i], titles)));
    }
}

void PopupCharacterRankUp::RefreshProperty() {
    piecePrice->Set(PiecesFor(*_values.unit));
    goldPrice->Set(GoldFor(*_values.unit));
    rankUpButton->GetComponent<Sprite>()->SetGrey(!MyPlayer()->IsCanRankUpCheck(*_values.unit));
}

void PopupCharacterRankUp::ClickOkBtn() {
    if (!MyPlayer()->IsCanRankUpCheck(*_values.unit)) return TellLack();
    FrontUiManager::GetInstance()->questProgress->SetShowLock(true);
    RequestUnitRankUp order;
    order.TargetType = RewardInstanceType::Unit;
    order.TargetId = _values.unit->Id();
    order.NextRank = uint8_t(_values.unit->Rank() + 1);
    Ask(this, order, &PopupCharacterRankUp::ResultUnitRankUp, &PopupCharacterRankUp::RefusedUnitRankUp);
}

// Gold is sold; pieces are not.
void PopupCharacterRankUp::TellLack() const {
    bool lacksPieces = _values.unit->Piece < PiecesFor(*_values.unit).Count;
    bool lacksGold = !MyPlayer()->IsExistGood(GoldFor(*_values.unit));
    if (!lacksPieces) {
        Supply::HasGood(GoldFor(*_values.unit));
        return;
    }
    std::string lack = LanguageManager::GetText(LanguageKey::UnitPiece);
    if (lacksGold) lack += ", " + LanguageManager::GetText(LanguageKey::Gold);
    FrontUiManager::ShowToast(LanguageManager::GetText(LanguageKey::LackGoods, lack));
}

void PopupCharacterRankUp::ResultUnitRankUp() {
    _isShowRankUpEffect = true;
    Close();
}

void PopupCharacterRankUp::RefusedUnitRankUp(ResultCode code) {
    FrontUiManager::GetInstance()->questProgress->SetShowLock(false);
    ShowRefusal(code);
}

void PopupCharacterRankUp::AfterCloseDetail() {
    auto rankedUp = std::exchange(_values.rankedUp, nullptr);
    if (_isShowRankUpEffect && rankedUp) rankedUp();
}

// ---- a row ----

void PopupCharacterRankUpStat::SetName(const std::string& name) { nameLabel->SetText(name); }

void PopupCharacterRankUpStat::SetValue(int32_t originValue, int32_t updateValue) {
    originValueLabel->SetText(FormatText("{0:n0}", originValue));
    updateValueLabel->SetText(FormatText("{0:n0}", updateValue));
    plusValueLabel->SetText(FormatText("(+{0:n0})", updateValue - originValue));
    LayOutAgain(*GetObject());
}

}  // namespace vyr
