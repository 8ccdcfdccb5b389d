/*
 * Turns the two cheer counts of a match into a percentage and a prize text for each school. Show
 * derives both shares from one total and passes each to Set, which picks the colours and looks up
 * what a win and a defeat would pay at that share.
 */
#include "lobby/onair/bets/OnAirBetShare.h"

#include "client/rules/StatLimits.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/VyrLeagueBettingInfo.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"

COMPONENT(vyr::OnAirBetShare)

namespace vyr {

// Without any cheers both have 0 %.
void OnAirBetShare::Show(const Children<OnAirBetShare>& shares, std::array<int32_t, 2> bets,
                         std::optional<int> winner) {
    int32_t all = bets[0] + bets[1];
    float part = all == 0 ? 0 : 1 / static_cast<float>(all);
    for (int i = 0; i < 2; i++) {
        size_t own = static_cast<size_t>(i);
        std::optional<bool> isWon = winner ? std::optional(*winner == i) : std::nullopt;
        // Strictly less, so in a tie neither school gets the colours of the smaller one. Bets of
        // {30, 10} give rates of 0.75 and 0.25, and only index 1 is less.
        shares[i].Set(static_cast<float>(bets[own]) * part, bets[own] < bets[1 - own], isWon);
    }
}

void OnAirBetShare::Set(float rate, bool isLess, std::optional<bool> isWon) {
    constexpr float Tint = 26 / 255.f;
    Color color = isLess ? StatLimits::Unit::AtkPowerColor : StatLimits::Unit::DefPowerColor;
    groundSprite->SetColor(color.WithAlpha(Tint));
    rateLabel->SetColor(Color::FromHex(isLess ? "FFA8CF" : "A3CBFF"));
    rateLabel->SetText(FormatText("{0:0.00%}", rate));

    const VyrLeagueBettingInfo& info = InfoManager::VyrLeagueBettingInfo();
    // The prize tables are searched in ten-thousandths: a rate of 0.25 becomes 2500. The cast cuts
    // off the rest.
    int32_t ratio = static_cast<int32_t>(rate * 10000);
    auto prize = [&](const List<VyrLeagueBettingInfo::RateData>& rates) {
        // The prize is a percentage of the price: price 50 and prize 150 give 50 * 150 / 100 = 75.
        return info.BettingPrice * VyrLeagueBettingInfo::GetPrize(rates, ratio) / 100;
    };
    // The empty case comes first, as *isWon may only be read when there is a result.
    LanguageKey text = !isWon   ? LanguageKey::BettingGoldRewardCount
                       : *isWon ? LanguageKey::BettingGoldRewardCountWin
                                : LanguageKey::BettingGoldRewardCountLose;
    prizeLabel->SetText(LanguageManager::GetText(text, prize(info.WinRates), prize(info.LoseRates)));
    LayOutAgain(*prizeObj);
}

}  // namespace vyr
