/*
 * Holds the client's constants as static groups, which exist from program start and are replaced
 * one after another when Init reads the category.
 */
#include "data/tables/ClientConstantInfo.h"

namespace vyr {

namespace {

// Serves both program start and an Init without a category, so that GameSleepSecond is -1 in
// either case.
ClientConstantInfo::GameData GameBeforeLoad() {
    ClientConstantInfo::GameData game;
    game.GameSleepSecond = -1;
    return game;
}

}  // namespace

ClientConstantInfo::GameData ClientConstantInfo::Game = GameBeforeLoad();
ClientConstantInfo::DeckData ClientConstantInfo::Deck;
ClientConstantInfo::BattleData ClientConstantInfo::Battle;
ClientConstantInfo::PvPData ClientConstantInfo::PvP;
ClientConstantInfo::ShopData ClientConstantInfo::Shop;
ClientConstantInfo::OnAirData ClientConstantInfo::OnAir;
ClientConstantInfo::GachaData ClientConstantInfo::Gacha;
ClientConstantInfo::MyRoomData ClientConstantInfo::MyRoom;

void ClientConstantInfo::Init(const XElement& category) {
    // Only Game needs this test, because its state before the load differs from a plainly
    // constructed group.
    Game = category ? GameData(category, "Game") : GameBeforeLoad();
    Deck = DeckData(category, "Deck");
    Battle = BattleData(category, "Battle");
    PvP = PvPData(category, "PvP");
    Shop = ShopData(category, "Shop");
    OnAir = OnAirData(category, "OnAir");
    Gacha = GachaData(category, "Gacha");
    MyRoom = MyRoomData(category, "MyRoom");
}

}  // namespace vyr
