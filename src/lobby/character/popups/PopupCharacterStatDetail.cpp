#include "lobby/character/popups/PopupCharacterStatDetail.h"

#include "app/ResourceManager.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/UnitStats.h"
#include "core/common/Numbers.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/records/UnitInstance.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/SchoolInfo.h"
#include "data/tables/UnitInfo.h"
#include "data/tables/UnitModelInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Sprite.h"
#include "lobby/character/popups/PopupStatDetail.h"
#include "ui/icon/CommonUnitIcon.h"
#include "ui/popup/PopupManager.h"
#include "ui/stat/CommonStatObj2.h"

COMPONENT(vyr::PopupCharacterStatDetail)

namespace vyr {

namespace {

constexpr StatType Stats[] = {StatType::Power, StatType::Block, StatType::Serve, StatType::Receive,
                              StatType::Toss,  StatType::Jump,  StatType::Int,   StatType::Agi,
                              StatType::Luck,  StatType::Mental};

std::string Fact(LanguageKey name, const std::string& value) {
    return FormatText("[BCD0F2]{0} : [-][b]{1}[/b]", LanguageManager::GetText(name), value);
}

std::string WithBonus(int32_t value, int32_t bonus) {
    return bonus >= 1 ? FormatText("{0:n0} [7CFFB6](+{1:n0})[-]", value, bonus) : FormatText("{0:n0}", value);
}

}  // namespace

void PopupCharacterStatDetail::InitDetail() {
    _icon = MakeIcon<CommonUnitIcon>(iconObj, 20, 0.7f, false);
    _icon->nameLabel->Off();
    _overallGauge.Init(this, statOverallProgressSprite, statOverallLabel);
}

void PopupCharacterStatDetail::SetDetail(const Values& values) {
    if (values.unit) _unit = values.unit;
    if (!_unit) return;
    _icon->Set(_unit);
    _icon->SetShowPieceProgressObj(false);
    ShowFacts();
    ShowPowers();
    ShowStats();
}

void PopupCharacterStatDetail::ShowDetail() {
    if (_unit) _overallGauge.Set(0, _unit->GetOverall(), OverallGauge::Type::Unit);
}

void PopupCharacterStatDetail::ShowFacts() {
    const UnitInfo& info = *_unit->Info;
    nameLabel->SetText(LanguageManager::GetTypeText(LanguageType::UnitName, info.ClassId));
    schoolNameLabel->SetText(
        Fact(LanguageKey::School, LanguageManager::GetTypeText(LanguageType::SchoolName, info.School)));
    positionLabel->SetText(Fact(LanguageKey::Position, GameTexts::GetPositionName(info.Position)));
    attributeTypeLabel->SetText(Fact(LanguageKey::Attribute, GameTexts::GetAttributeName(info.Attribute)));
    attributeSprite->SetName("icon_attribute_" + ToLower(EnumName(info.Attribute)));
    if (const SchoolInfo* school = InfoManager::SchoolInfos().Find(info.School))
        ResourceManager::SetSchoolIconTexture(*schoolTexture, school->ImgId);
    const UnitModelInfo* model = InfoManager::UnitModelInfos().Find(_unit->GetModelId());
    backNumberLabel->SetText(Fact(LanguageKey::BackNumber, model ? std::to_string(model->BackNumber) : ""));
}

void PopupCharacterStatDetail::ShowPowers() {
    int32_t ownAtk = 0, ownDef = 0;
    {
        UnitStats::WithoutCollections alone;
        ownAtk = UnitStats::GetAtk(*_unit);
        ownDef = UnitStats::GetDef(*_unit);
    }
    int32_t atk = UnitStats::GetAtk(*_unit, MyPlayer()->TitleStatAdds);
    int32_t def = UnitStats::GetDef(*_unit, MyPlayer()->TitleStatAdds);
    atkLabel->SetText(WithBonus(atk, atk - ownAtk));
    defLabel->SetText(WithBonus(def, def - ownDef));
}

void PopupCharacterStatDetail::ShowStats() {
    const ClientPlayerInstance& player = *MyPlayer();
    _stats.Show(*statPattern, static_cast<int>(std::size(Stats)), [&](int i, CommonStatObj2& row) {
        StatType stat = Stats[i];
        const float* title = player.TitleStatAdds.Find(stat);
        int32_t bonus =
            player.GetSchoolStat(stat, _unit->School()) + (title ? static_cast<int32_t>(*title) : 0);
        row.SetStatType(stat);
        row.SetValue(UnitStats::GetUnitStat(*_unit, stat, player.TitleStatAdds), bonus, false);
        row.SetClickAction([object = Ref<Object>(row.GetObject())](StatType type) {
            PopupManager::ShowAddPopup<PopupStatDetail>({.stat = type, .beside = object});
        });
    });
}

}  // namespace vyr
