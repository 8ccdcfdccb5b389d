#include "data/tables/ClientConstantInfo.h"

namespace vyr {

namespace {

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
    auto group = [category](const char* name) { return category ? category.Element(name) : XElement(); };
    Game = category ? GameData(group("Game")) : GameBeforeLoad();
    Deck = DeckData(group("Deck"));
    Battle = BattleData(group("Battle"));
    PvP = PvPData(group("PvP"));
    Shop = ShopData(group("Shop"));
    OnAir = OnAirData(group("OnAir"));
    Gacha = GachaData(group("Gacha"));
    MyRoom = MyRoomData(group("MyRoom"));
}

}  // namespace vyr
