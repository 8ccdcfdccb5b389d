/*
 * Fills the row of one player: rank, medal, face, level, name, strength and points. Me builds the
 * same kind of record for the player himself out of MyPlayer, so Set can treat him like the
 * others. OnWake has to come before Set, because it makes the icon that Set fills. SetPoint can be
 * called again after Set to show something other than points.
 */
#include "lobby/pvp/RankedPlayerObj.h"

#include "app/GameManager.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/records/ClientRankContents.h"
#include "client/rules/SquadRules.h"
#include "client/rules/TextChecks.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/records/DeckInstance.h"
#include "data/records/SeasonInstances.h"
#include "data/tables/LanguageManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"
#include "net/web/RankMessages.h"
#include "ui/ShowProfile.h"
#include "ui/icon/CommonLeaderIcon.h"
#include "ui/pieces/Medal.h"

COMPONENT(vyr::RankedPlayerObj)

namespace vyr {

PlayerPvpTargetInstance RankedPlayerObj::Me(BattleType type) {
    const ClientPlayerInstance& player = *MyPlayer();
    const ClientRankContentBase& content = *player.ClientRankContentList.At(type);
    PlayerPvpTargetInstance me;
    me.PlayerId = player.Id;
    me.Name = player.Name;
    me.TotalExp = player.TotalExp;
    me.LeaderUnitClassId = player.LeaderUnitClassId;
    me.Outline = player.PlayerTitle ? player.PlayerTitle->Outline : nullptr;
    // Without a season there are 0 points, and without an own entry the rank is 0, which RankText
    // takes as unranked.
    me.Point = content.GetSeason() ? content.GetSeason()->PvpPoint : 0;
    me.Ranking = content.MyRank && content.MyRank->Player ? content.MyRank->Player->Ranking : 0;
    // Strength is that of the last deck used for this type, with the additions from titles. If
    // there is no such deck, both values keep the record's defaults.
    if (const auto* deck = player.DeckList.Find(GameManager::GetLastDeckType(type))) {
        me.AtkPower = SquadRules::GetAtk(**deck, nullptr, player.TitleStatAdds);
        me.DefPower = SquadRules::GetDef(**deck, nullptr, player.TitleStatAdds);
    }
    return me;
}

void RankedPlayerObj::OnWake() {
    // The last value fits the icon to its place: half of CommonIcon::Width gives 0.5.
    _leaderIcon = MakeIcon<CommonLeaderIcon>(leaderIconObj->GetObject(), 10,
                                             leaderIconObj->Width() / CommonIcon::Width);
    // The id is read at the click, not here, so a row that is filled again opens the profile of
    // the player it shows now.
    if (hasProfile) _leaderIcon->SetClickAction([this] { ShowProfile(_playerId, _isBot); });
}

std::string RankedPlayerObj::RankText(int32_t ranking) const {
    std::string number = FormatText("{0:n0}", ranking);
    // Beside a medal the bare number is enough, even in a layout with words. Rank 3 is then "3",
    // and no rank is "-".
    if (!hasWords || medalSprite->GetObject()->IsActiveSelf()) return ranking > 0 ? number : "-";
    return ranking > 0 ? LanguageManager::GetText(LanguageKey::RankingValue, number)
                       : LanguageManager::GetText(LanguageKey::PvpNoRankingRecord);
}

void RankedPlayerObj::Set(const PlayerPvpTargetInstance& player, RankContentType content) {
    _playerId = player.PlayerId;
    _isBot = player.IsBot;
    // A bot does not count as the player, even if its id is the same.
    bool isMe = !_isBot && _playerId == MyPlayer()->Id;
    _ground->SetName(isMe ? "kit/row:on" : "kit/row");
    // Must come before RankText, which checks whether the medal is on. Layouts without medals
    // never ask ShowMedal.
    medalSprite->SetActive(hasMedal && ShowMedal(*medalSprite, player.Ranking));
    rankingLabel->SetText(RankText(player.Ranking));
    _leaderIcon->Shirt = isMe ? TeamColors::MyShirt(player.LeaderUnitClassId) : Uniform();
    _leaderIcon->Set(player.LeaderUnitClassId, player.Outline);
    levelLabel->SetText(FormatText("Lv.{0}", PlayerInstance::GetLevelFromTotalExp(player.TotalExp)));
    nameLabel->SetText(TextChecks::GetPlainName(player.Name.OrEmpty()));
    auto power = [](LanguageKey stat, int32_t value) {
        return FormatText("{0} {1:n0}", LanguageManager::GetText(stat), value);
    };
    atkLabel->SetText(power(LanguageKey::StatAttack, player.AtkPower));
    defLabel->SetText(power(LanguageKey::StatDefence, player.DefPower));
    atkLabel->SetColor(Color::Hex(isMe ? 0xB0235A : 0xFF84B8));
    defLabel->SetColor(Color::Hex(isMe ? 0x1F5FA8 : 0x7DB6FF));
    // Layouts with words show points even without a rank; the others show "-" until there is one.
    bool hasPoint = hasWords || player.Ranking > 0;
    // Other contents have no icon: the empty name makes SetPoint switch the sprite off.
    SetPoint(content == RankContentType::RealPvp ? "tier_icon_top_s"
             : content == RankContentType::Pvp   ? "pvprankpoint_icon"
                                                 : "",
             hasPoint ? FormatText("{0:n0}", player.Point) : "-");
}

void RankedPlayerObj::SetPoint(const std::string& picture, std::string_view text) {
    pointSprite->SetActive(!picture.empty());
    pointSprite->SetName(picture);
    pointLabel->SetText(text);
    // The new text can have another width, and the icon may have come or gone.
    LayOutAgain(*GetObject());
}

}  // namespace vyr
