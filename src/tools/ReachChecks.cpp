// Whether players can come to what the tables hold: a row alone is not enough.
#include <filesystem>

#include "core/common/Log.h"
#include "core/common/XmlDataExtension.h"
#include "data/enums/SfxSoundId.h"
#include "data/enums/UIEffect.h"
#include "data/records/GameTexts.h"
#include "data/tables/EffectInfo.h"
#include "data/tables/SfxSoundInfo.h"
#include "data/tables/SoundInfo.h"
#include "tools/InfoChecker.h"

namespace vyr {

using Report = InfoChecker::Report;

// The five checks write into one report, which is printed once at the end. They go by the
// documents and not by each other's results, so their order decides just the order of the lines.
void InfoChecker::ReachCheck() {
    Report report;
    FeaturedGoodCheck(report);
    StoreTabCheck(report);
    PackageStoreCheck(report);
    GoodSourceCheck(report);
    SoundAndEffectCheck(report);
    report.Print("ReachCheck");
}

// ---- Draws ----

namespace {

// What the piece of the draw's screen can show large.
bool CanBeFeatured(GachaType draw, GoodType good) {
    // Types of draw without a case of their own are taken for draws of units, so a new type whose
    // screen shows something else needs its case here.
    switch (draw) {
        case GachaType::Equipment: return good == GoodType::EquipmentPiece || good == GoodType::Equipment;
        case GachaType::Coach: return good == GoodType::Coach;
        case GachaType::Skill:
            // Compares by position in the enum: the four tiers must stay next to each other there,
            // from T1 to T4.
            return good >= GoodType::RandomSkillPiece_T1 && good <= GoodType::RandomSkillPiece_T4;
        default:
            return good == GoodType::Unit || good == GoodType::RandomUnit ||
                   good == GoodType::RandomUnitNoUnique;
    }
}

}  // namespace

// Goes through the draws as they stand in the document and asks two things of each: whether its
// screen has goods that it can show large, and whether its points lead to rewards.
void InfoChecker::FeaturedGoodCheck(Report& report) const {
    XCategory category = GetCategory("gacha");
    for (XElement draw : category.Elements("Gacha")) {
        int32_t id = GetInt(draw, "ClassId"), goods = 0;
        GachaType type = GetEnum<GachaType>(draw, "GachaType");
        // Counts a good before judging it, so a draw whose goods are all of the wrong type gets a
        // line for each of them but not the one about featuring nothing.
        auto check = [&](XElement good) {
            goods++;
            GoodType goodType = GetEnum<GoodType>(good, "RewardType");
            if (!CanBeFeatured(type, goodType))
                report.Add("[Gacha] {0}: the screen cannot feature a {1}", id, goodType);
        };
        // PickUpData takes the place of DefaultShow: when it is there, DefaultShow isn't looked
        // at, and empty groups leave the count at 0 even if DefaultShow has rows.
        if (XElement pickUp = draw.Element("PickUpData")) {
            for (XElement group : pickUp.Elements("PickUpGroup")) {
                for (XElement good : group.Elements("PickUpGood")) check(good);
            }
        } else {
            for (XElement good : draw.Elements("DefaultShow")) check(good);
        }
        if (goods == 0) report.Add("[Gacha] {0} features no good", id);
        if (!draw.Element("MileageCycle")) report.Add("[Gacha] {0} has no rewards for its points", id);
    }
}

// ---- Stores ----

// They list packages, and no rows of the store.
static bool IsPackageTab(StoreTabType tab) {
    using enum StoreTabType;
    // The two loops of StoreTabCheck use this in opposite ways: a row on such a tab is a fault,
    // while such a tab without rows is none.
    return tab == Package || tab == BettingVyrTvPackage || tab == EventPackage || tab == FanPackage ||
           tab == MyRoomPackage;
}

// Those that the store's rows fill.
void InfoChecker::StoreTabCheck(Report& report) const {
    HashSet<int32_t> filled(Present);
    XCategory store = GetCategory("store");
    // Without any rows to go by, each tab would be told as empty, so an empty store ends the check
    // here.
    if (store.Elements().begin() == store.Elements().end()) return;
    for (XElement row : store.Elements()) {
        StoreTabType tab = GetEnum<StoreTabType>(row, "TabType");
        filled.Add(static_cast<int32_t>(tab));
        if (IsPackageTab(tab)) report.Add("[Store] nobody sees the row {0}", GetInt(row, "ClassId"));
    }
    for (StoreTabType tab : EnumMembers<StoreTabType>()) {
        // Walks the enum and not the rows, as a tab without rows can't be found from the rows
        // themselves.
        if (IsPackageTab(tab)) continue;
        // These tabs may stay without rows of the store. A new member of the enum falls to the
        // default and is told until it has a row or a case here.
        switch (tab) {
            case StoreTabType::None:
            case StoreTabType::UnitPiece:
            case StoreTabType::CoachPiece:  // everybody's
            case StoreTabType::BettingVyrTvUnitSell: continue;
            default:
                if (!filled.Contains(static_cast<int32_t>(tab)))
                    report.Add("[Store] the tab {0} sells nothing", tab);
        }
    }
}

// ---- Packages ----

namespace {

// The packages that a document's rows name.
HashSet<int32_t> FindPackages(const XCategory& document, const char* row) {
    HashSet<int32_t> ids(Present);
    for (XElement element : document.Elements(row)) ids.Add(GetInt(element, "PackageClassId"));
    return ids;
}

// What the store has a price for.
HashSet<int32_t> FindSold(const XCategory& store, GoodType type) {
    HashSet<int32_t> ids(Present);
    for (XElement row : store.Elements()) {
        for (XElement good : row.Elements("Reward")) {
            // One row can hold several rewards, and a package counts as sold if it is among them.
            // The type has to be compared too, since a bare number could also belong to another
            // kind of good.
            if (GetEnum<GoodType>(good, "RewardType") == type) ids.Add(GetInt(good, "RewardValue"));
        }
    }
    return ids;
}

}  // namespace

// A package can be bought when three things come together: a store that shows its group, a row of
// the store with its price, and a schedule or an offer that brings it. They are gathered as sets
// of ids first, then each package is asked for all three, so it can get up to three lines.
void InfoChecker::PackageStoreCheck(Report& report) const {
    HashSet<int32_t> ofEvents(Present);
    XCategory events = GetCategory("actevent"), packages = GetCategory("package");
    for (XElement event : events.Elements()) {
        for (int32_t id : GetIntArray(event, "PackageIds")) ofEvents.Add(id);
    }
    XCategory store = GetCategory("store");
    HashSet<int32_t> scheduled = FindPackages(GetCategory("schedule"), "Package"),
                     offered = FindPackages(GetCategory("offer"), "Offer"),
                     sold = FindSold(store, GoodType::Package),
                     soldSteps = FindSold(store, GoodType::StepPackage);
    for (XElement package : packages.Elements("Package")) {
        int32_t id = GetInt(package, "ClassId"), number = GetInt(package, "GroupId");
        auto group = static_cast<PackageGroup>(number);
        // The cast takes any number, so the group is looked for among the members of the enum. For
        // EventStore that isn't enough: package 501 of that group is still told when no event has
        // 501 in its PackageIds.
        bool isSold = std::ranges::count(EnumMembers<PackageGroup>(), group) > 0 &&
                      (group != PackageGroup::EventStore || ofEvents.Contains(id));
        if (!isSold) report.Add("[Package] {0}: no store sells the group {1}", id, number);
        if (!sold.Contains(id)) report.Add("[Package] {0} has no price in the store", id);
        // One of the two ways is enough.
        if (!scheduled.Contains(id) && !offered.Contains(id))
            report.Add("[Package] {0} is never offered", id);
    }
    XCategory stepPackages = GetCategory("steppackage");
    // Step packages are asked for their price alone, as they have no part in the groups and
    // schedules gathered above.
    for (XElement steps : stepPackages.Elements()) {
        int32_t id = GetInt(steps, "ClassId");
        if (!soldSteps.Contains(id)) report.Add("[StepPackage] {0} has no price in the store", id);
    }
}

// ---- Goods ----

namespace {

using Goods = HashSet<std::pair<GoodType, int32_t>>;

// All goods that one document gives, whatever the element.
void FindGiven(XElement element, Goods& given) {
    // RewardGood keeps its good in Type and TypeValue, other elements in RewardType and
    // RewardValue.
    bool isDrawn = element.Name() == "RewardGood";
    const char* type = isDrawn ? "Type" : "RewardType";
    // What a Material names doesn't count as given, or a good that is just used up somewhere would
    // seem to have a source. Its children are still walked.
    if (element.Attribute(type) && element.Name() != "Material")
        given.Add({GetEnum<GoodType>(element, type), GetInt(element, isDrawn ? "TypeValue" : "RewardValue")});
    // Goes down to any depth, so a document needs no code of its own here, however it nests its
    // rewards.
    for (XElement child : element.Elements()) FindGiven(child, given);
}

// They become other goods before anybody reads of them.
bool IsNamed(GoodType type) {
    // A good of these types needs no name of its own, so CheckNames passes over it.
    return type != GoodType::None && type != GoodType::RewardGroup && type != GoodType::GachaInstant &&
           type != GoodType::Billing;
}

// The set holds a good once however many rows give it, so a missing name brings one line and not
// one per row. A name that begins with "LanguageType" counts as missing too.
void CheckNames(const Goods& given, Report& report) {
    for (const auto& [type, value] : given) {
        std::string name = GameTexts::GetGoodName(type, value, 0);
        if (IsNamed(type) && (name.empty() || name.starts_with("LanguageType")))
            report.Add("[Good] {0} {1} has no name", type, value);
    }
}

// What playing itself brings, without a row that says so.
bool ComesByPlaying(PropertyType type) {
    // A price in one of these needs no row that gives it. Other properties fall to the default and
    // must be found among the given goods.
    switch (type) {
        case PropertyType::RubyCommon:  // the free and the paid ones
        case PropertyType::GachaMileage:
        case PropertyType::FanCoin:
        case PropertyType::LiveCoin: return true;
        default: return false;
    }
}

}  // namespace

// The floors, walls and background that are there from the start.
static HashSet<int32_t> FindBaseOfRooms(const XCategory& rooms) {
    // Three kinds of object share one set, since the rows of myroomobject are asked for by ClassId
    // alone.
    HashSet<int32_t> classIds(Present);
    for (XElement house : rooms.Elements()) {
        classIds.Add(GetInt(house, "BaseBackgroundClassId"));
        for (XElement room : house.Elements("RoomData")) {
            classIds.Add(GetInt(room, "BaseFloorClassId"));
            classIds.Add(GetInt(room, "BaseWallClassId"));
        }
    }
    return classIds;
}

// First collects what the documents give, then asks for the goods that players need or could own:
// what prices are paid in, the rows of four item tables, and the pieces for master skills. What
// isn't in the collected set is told.
void InfoChecker::GoodSourceCheck(Report& report) const {
    Goods given(Present);
    std::error_code missing;
    // With the error code, a folder that can't be opened gives an empty loop and no exception. The
    // set then stays empty, and the goods asked for below are told as missing.
    for (const auto& file : std::filesystem::directory_iterator(_commonPath + "Xml", missing))
        FindGiven(XDocument::Load(file.path()).Root(), given);
    CheckNames(given, report);
    auto check = [&](GoodType type, int32_t value, const char* what) {
        if (!given.Contains(std::pair(type, value)))
            report.Add("[{0}] {1} {2} can be got nowhere", what, type, value);
    };

    // A set, as many rows are paid in the same property and one line for it is enough.
    HashSet<int32_t> prices(Present);
    XCategory store = GetCategory("store"), draws = GetCategory("gacha");
    for (XElement row : store.Elements()) {
        // PriceTypeValue is a property just when PriceType says so. For other types the number
        // would be taken for the wrong thing.
        if (GetEnum<GoodType>(row, "PriceType") == GoodType::Property)
            prices.Add(GetInt(row, "PriceTypeValue"));
    }
    // Draws name the property itself in PriceType, where the store has the general type there and
    // the property in PriceTypeValue.
    for (XElement row : draws.Elements())
        prices.Add(static_cast<int32_t>(GetEnum<PropertyType>(row, "PriceType")));
    // Asked for in any case, whether or not a row of the store or a draw has them as its price.
    for (PropertyType ticket :
         {PropertyType::SkipTicket, PropertyType::SkipTicketDailyStage, PropertyType::GachaTicket})
        prices.Add(static_cast<int32_t>(ticket));
    for (int32_t price : prices) {
        if (!ComesByPlaying(static_cast<PropertyType>(price))) check(GoodType::Property, price, "Price");
    }

    HashSet<int32_t> baseOfRooms = FindBaseOfRooms(GetCategory("myroom"));
    // The name serves twice: to fetch the table and to head the lines about it.
    const struct {
        const char* Table;
        GoodType Type;
    } tables[] = {{"stackitem", GoodType::StackItem},
                  {"emoticon", GoodType::Emoticon},
                  {"myroomobject", GoodType::MyRoomObject},
                  {"playertitleitem", GoodType::PlayerTitleItem}};
    for (const auto& [table, type] : tables) {
        XCategory rows = GetCategory(table);
        for (XElement row : rows.Elements()) {
            int32_t classId = GetInt(row, "ClassId");
            // The base of the rooms excuses objects of rooms alone. Ids of different tables can be
            // equal, and a base floor 5 must not hide an emoticon 5 that can't be got.
            bool isThereAlready =
                GetBool(row, "IsFree") || (type == GoodType::MyRoomObject && baseOfRooms.Contains(classId));
            if (!isThereAlready) check(type, classId, table);
        }
    }
    // The value of this good is a rarity and not a row's id, so there is no table to walk.
    for (int32_t rarity = 1; rarity <= 4; rarity++) check(GoodType::MasterSkillPiece, rarity, "skill");
}

// ---- Sounds and effects ----

void InfoChecker::SoundAndEffectCheck(Report& report) {
    // Both enums of sounds end in an id that must have a row; the name goes along so that the line
    // tells which member led there.
    auto checkSound = [&](int32_t id, const std::string& name) {
        if (!InfoManager::SoundInfos().Find(id)) report.Add("[Sound] {0} has no row: {1}", name, id);
    };
    // These members hold no id themselves: SfxSoundInfo says which sound belongs to each. The
    // members of SfxSoundId below are the ids.
    for (ExceptionSfxType type : EnumMembers<ExceptionSfxType>())
        checkSound(InfoManager::SfxSoundInfo().GetSoundId(type), EnumName(type));
    for (SfxSoundId id : EnumMembers<SfxSoundId>()) {
        if (id != SfxSoundId::None) checkSound(static_cast<int32_t>(id), EnumName(id));
    }
    for (UIEffect effect : EnumMembers<UIEffect>()) {
        if (effect != UIEffect::None && !InfoManager::EffectInfos().Find(static_cast<int32_t>(effect)))
            report.Add("[Effect] {0} has no row", effect);
    }
}

}  // namespace vyr
