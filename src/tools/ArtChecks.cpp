// Whether the names in the code, the files of art and the layouts fit together, and whether each name is told
// once.
#include <algorithm>
#include <cctype>
#include <filesystem>
#include <fstream>
#include <set>

#include "client/rules/RewardDisplay.h"
#include "core/common/Errors.h"
#include "core/common/Files.h"
#include "core/common/XmlDataExtension.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/tables/BattleMapInfo.h"
#include "engine/Engine.h"
#include "engine/draw/Drawing.h"
#include "engine/media/Words.h"
#include "engine/widgets/Looks.h"
#include "engine/widgets/Styles.h"
#include "engine/world/EffectLook.h"
#include "match/court/place/CourtPlace.h"
#include "tools/ArtNames.h"
#include "tools/InfoChecker.h"

namespace vyr {

namespace {

using Names = std::set<std::string>;
using Report = InfoChecker::Report;

// All words of the code below a folder that could be names.
Names WordsIn(const std::filesystem::path& folder) {
    // Splits at whatever is no letter, digit or underscore. Words in comments and in quoted texts
    // count like those of the code.
    Names words;
    // With an error code, a folder that isn't there gives an empty walk instead of an exception.
    std::error_code missing;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder, missing)) {
        if (!entry.is_regular_file()) continue;
        std::string word;
        // The space added at the end closes the last word, which would otherwise be lost when a
        // file ends in a name. A file that can't be read counts as empty.
        for (char letter : ReadTextFile(entry.path()).value_or("") + " ") {
            if (std::isalnum(static_cast<unsigned char>(letter)) || letter == '_')
                word += letter;
            else if (!word.empty())
                words.insert(std::exchange(word, ""));
        }
    }
    return words;
}

// The sets hold bare names, so two pictures of one name in different folders are one entry in
// Pictures but two in Files, and both get drawn by CheckPicture.
struct ArtFiles {
    Names Pictures, Sounds, Layered;  // without their endings
    std::vector<std::filesystem::path> Files;  // of the pictures
};

ArtFiles FindArt(const std::filesystem::path& folder) {
    ArtFiles files;
    std::error_code missing;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder, missing)) {
        std::string ending = entry.path().extension(), name = entry.path().stem();
        if (ending == ".svg") files.Pictures.insert(name);
        if (ending == ".svg") files.Files.push_back(entry.path());
        if (ending == ".ogg") files.Sounds.insert(name);
        if (ending == ".layers") files.Layered.insert(name);
    }
    return files;
}

// Pictures that the rows of a table name by their numbers.
struct PicturesOfRows {
    // Table is the category, Element the name of its rows, Attribute where the number stands and
    // Name what goes before it: a StackItem with IconId 7 asks for stackitemicon_7.
    const char *Table, *Element, *Attribute, *Name;
};
constexpr PicturesOfRows picturesOfRows[] = {
    {"stackitem", "StackItem", "IconId", "stackitemicon_"},
    {"charm", "Charm", "ImgId", "charmicon_"},
    {"equipment", "Equipment", "IconId", "equipmenticon_"},
    {"clanbuff", "ClanBuff", "IconId", "clanbufficon_"},
    {"clanmark", "ClanMark", "ImgId", "clanmark_"},
    {"emoticon", "Emoticon", "ClassId", "emoticon"},
    {"myroomobject", "MyRoomObject", "ImgId", "myroomobject_"},
    {"playertitlestat", "PlayerTitleStat", "ImgId", "playertitlestat_"},
    {"lobbybanner", "LobbyBanner", "ClassId", "lobbyhomebanner_"},
    {"help", "Data", "ImgIds", "help_"}};

// Looks for the rows at any depth, also inside rows that already matched. The attribute is read as
// a list, so one row can ask for several pictures.
void FindPictures(const XElement& element, const PicturesOfRows& family, Names& names) {
    for (XElement row : element.Elements()) {
        if (row.Name() == family.Element) {
            for (int32_t number : GetIntArray(row, family.Attribute))
                names.insert(family.Name + std::to_string(number));
        }
        FindPictures(row, family, names);
    }
}

// True for emoticon12, but not for emoticon or emoticon_a. The size is compared because all_of
// would also accept an empty rest.
bool IsNumberedAs(const std::string& name, std::string_view family) {
    return name.starts_with(family) && name.size() > family.size() &&
           std::all_of(name.begin() + std::ssize(family), name.end(), ::isdigit);
}

// A picture of a place's own is named whole, or takes the place of the hall's.
void CheckPlaces(const std::filesystem::path& root, const ArtFiles& art, Report& report) {
    const Names code = WordsIn(root / "src/match/court"), ofMatches = FindArt(root / "art/match").Pictures;
    // Works in both directions for each map: names in the court's code need a picture, and
    // pictures of the place need a name in the code.
    for (const auto& [mapId, map] : InfoManager::BattleMapInfos()) {
        const CourtPlace& place = CourtPlace::Of(mapId);
        // For a map that has no place of its own, Of hands back one with another id, which is how
        // the gap shows.
        if (place.Id != mapId) report.Add("[BattleMap] ClassId: {0}, no place looks like it", mapId);
        const std::string own = place.Pictures;
        if (own.empty()) continue;
        for (const std::string& name : code) {
            // The bare prefix stands in the code as well and is no picture, and sounds may share
            // the prefix; neither is reported.
            bool isPicture = name.starts_with(own) && name != own && !art.Sounds.contains(name);
            if (isPicture && !ofMatches.contains(name)) report.Add("[Art] there is no picture {0}", name);
        }
        for (const std::string& name : ofMatches) {
            // With a prefix p_, the picture p_net passes if the code holds p_net, or just net,
            // which is the hall's name that it replaces.
            if (name.starts_with(own) && !code.contains(name) && !code.contains(name.substr(own.size())))
                report.Add("[Art] nobody asks for {0}", name);
        }
    }
}

// The code names them by their numbers.
void CheckEffects(const Names& code, const XCategory& effects, Report& report) {
    // Without the table, every such number in the code would be reported as unknown.
    if (!effects) return;
    Names known;
    for (XElement effect : effects.Elements()) known.insert(std::to_string(GetInt(effect, "ClassId")));
    for (const std::string& word : code) {
        // Five digits beginning with 90, such as 90123, are taken for an effect. WordsIn cuts out
        // whole words, so a longer number or one with letters attached doesn't match.
        bool isEffect = word.size() == 5 && word.starts_with("90") && std::ranges::all_of(word, ::isdigit);
        if (isEffect && !known.contains(word))
            report.Add("[Effect] the code plays {0}, which no table has", word);
    }
}

// A rule or a drawing tells how it looks.
bool HasLook(const std::string& sprite) { return !Engine::Get<Looks>().Of(sprite).IsGuess; }

// Checks just the attributes whose values are names of something else: sprites, styles and texts.
// Other attributes pass without a look at their value.
void CheckValue(const std::string& attribute, const std::string& value, const std::string& file,
                Report& report) {
    auto need = [&](bool isThere, const char* kind, std::string_view name) {
        if (!isThere) report.Add("[{0}] there is no {1} {2}", file, kind, std::string(name));
    };
    // An empty sprite and the style none are allowed values, not missing names.
    if (attribute == "sprite" && !value.empty()) need(HasLook(value), "sprite", value);
    if (attribute == "style" && value != "none") need(FindStyle(value).has_value(), "style", value);
    if (attribute != "key" && attribute != "keys") return;
    // A value can hold several keys; each is checked by itself and gets its own line in the
    // report.
    for (Words keys(value); !keys.AtEnd();) {
        std::string_view key = keys.Next();
        need(TryParseEnum<LanguageKey>(key).has_value(), "text", key);
    }
}

// Elements are members or boxes, attributes values that somebody reads: the code knows all of them.
void CheckLayout(const XElement& element, const std::string& file, const Names& code, Report& report) {
    // Goes through the element's attributes first, then its children, calling itself for each
    // child. The name of the root element itself isn't checked.
    auto check = [&](std::string name) {
        if (!code.contains(name)) report.Add("[{0}] nobody reads {1}", file, name);
    };
    for (const std::string& name : element.AttributeNames()) {
        constexpr std::string_view narrow = "narrow-";
        // The prefix narrow- is cut off before both checks, so narrow-sprite must be a name the
        // code knows as sprite, and its value must have a look. The value itself is still fetched
        // by the full name.
        std::string plain = name.starts_with(narrow) ? name.substr(narrow.size()) : name;
        check(plain);
        CheckValue(plain, element.Attribute(name.c_str()), file, report);
    }
    for (XElement part : element.Elements()) {
        // An XML name can't begin with a digit, so cutting digits off the end stops before the
        // name is empty.
        std::string_view name = part.Name();
        while (std::isdigit(static_cast<unsigned char>(name.back()))) name.remove_suffix(1);  // one of a list
        // The full name is tried first, because some names end in a digit by themselves. For
        // button3, either button3 or button in the code is enough.
        if (!code.contains(std::string(part.Name()))) check(std::string(name));
        CheckLayout(part, file, code, report);
    }
}

void CheckPicture(const std::filesystem::path& picture, Report& report) {
    constexpr int side = 32;
    // All pixels start as 0, so whatever the drawing leaves out still counts as empty below.
    std::vector<uint32_t> pixels(side * side);
    try {
        Drawing(picture).Draw(pixels.data(), side, side);
        // Empty means that all 1024 pixels are 0 at this small size.
        if (std::ranges::count(pixels, 0u) == std::ssize(pixels))
            report.Add("[Art] {0} is empty", picture.stem().string());
    } catch (const DataError&) {
        report.Add("[Art] {0} can't be read", picture.stem().string());
    }
}

// What begins with the same word as pictures do, and is nothing else, should be one, too.
void CheckNamedPictures(const ArtFiles& art, const ArtNames& asked, Lengths& lengths, Report& report) {
    // From a picture card_gold_back come the family card and the endings gold_back and back.
    Names families, endings;
    for (const std::string& picture : art.Pictures) {
        if (size_t end = picture.find('_'); end != std::string::npos) families.insert(picture.substr(0, end));
        // The step past the underscore inside substr also moves the next search forward; without
        // it the loop would find the same underscore forever.
        for (size_t at = 0; (at = picture.find('_', at)) != std::string::npos;)
            endings.insert(picture.substr(++at));
    }
    // Names that begin like a picture but belong to a sound, a layered picture, a look or an entry
    // in one of the tables of lengths.
    auto isOther = [&](const std::string& name) {
        return art.Sounds.contains(name) || art.Layered.contains(name) || HasLook(name) ||
               std::ranges::any_of(EnumMembers<LengthKind>(),
                                   [&](LengthKind kind) { return lengths.Find(kind, name) != nullptr; });
    };
    for (const std::string& name : asked.InCode()) {
        size_t end = name.find('_');
        // A name with an underscore at its end is the front part of a joined one, and a name
        // without any underscore has no family to compare.
        bool isWhole = end != std::string::npos && !name.ends_with('_');
        if (!isWhole || !families.contains(name.substr(0, end))) continue;
        // An ending is accepted too, since the code may put the rest of the picture's name before
        // it elsewhere.
        if (!art.Pictures.contains(name) && !endings.contains(name) && !isOther(name))
            report.Add("[Art] there is no picture {0}", name);
    }
}

// The name comes from RewardDisplay, so a change of the naming there changes what is checked here.
// None, Ruby and Billing are passed over.
void CheckCurrencies(const ArtFiles& art, Report& report) {
    for (PropertyType type : EnumMembers<PropertyType>()) {
        using enum PropertyType;
        bool isSum = type == None || type == Ruby || type == Billing;
        std::string name = RewardDisplay::GetGoodImgName(GoodType::Property, static_cast<int32_t>(type), 0);
        if (!isSum && !art.Pictures.contains(name)) report.Add("[Art] {0} has no picture", type);
    }
}

void CheckLayouts(const std::filesystem::path& folder, const Names& code, Report& report) {
    std::error_code missing;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder, missing)) {
        if (entry.path().extension() != ".xml") continue;
        // The try stands inside the loop, so a layout that fails adds one line to the report and
        // the others are still checked.
        try {
            XDocument layout = XDocument::Load(entry.path());
            CheckLayout(layout.Root(), entry.path().filename(), code, report);
        } catch (const Error& error) {
            report.Add("[Layout] {0}", error.what());
        }
    }
}

// Everybody adds lines to them; of two with the same name, one is never seen.
void CheckLists(const std::filesystem::path& assets, Report& report) {
    for (const char* list : {"looks", "sprites", "lengths/clips", "lengths/effects", "lengths/sounds",
                             "lengths/timelines", "lengths/videos", "lengths/voices"}) {
        // A list that isn't there gives no lines and passes without a report.
        std::ifstream lines((assets / list).string() + ".txt");
        Names names;
        for (std::string line; std::getline(lines, line);) {
            // The name ends at the first space or tab; without one, it is the whole line. A line
            // that begins with a space has an empty name and is skipped, as are remarks and the
            // repeated word color.
            std::string name = line.substr(0, line.find_first_of(" \t"));
            if (name.empty() || name[0] == '#' || name == "color") continue;
            if (!names.insert(name).second) report.Add("[Lists] {0} stands twice in {1}.txt", name, list);
        }
    }
}

}  // namespace

void InfoChecker::ArtCheck() {
    // Two steps up from the client's path lie the assets: for assets/a/b this gives assets, and
    // the project's root is the folder above.
    const std::filesystem::path assets = std::filesystem::path(_clientPath).parent_path().parent_path(),
                                root = assets / "..";
    const ArtFiles art = FindArt(root / "art");
    // Without the folder of art there is nothing to compare, and no report is printed at all.
    if (art.Pictures.empty()) return;
    // Made before the checks, because HasLook gets its Looks from the engine, and kept until the
    // method returns.
    Engine engine({.Assets = assets.string()});  // finds looks and drawings
    Engine::Get<EffectLooks>();                  // tells what is wrong in their file
    Report report;
    for (const std::string& name : art.Layered) {  // which of them is shown depends on the disk
        if (art.Pictures.contains(name)) report.Add("[Art] {0} is there twice", name);
    }
    for (const auto& family : picturesOfRows) {
        Names asked;
        // If the table is missing, the set stays empty, and each numbered picture of this family
        // is reported below as one that nobody asks for.
        if (XCategory table = GetCategory(family.Table)) FindPictures(table, family, asked);
        for (const std::string& name : asked) {
            // A number may also be served by a texture, so a missing drawing alone is no error.
            if (!art.Pictures.contains(name) && !HasTexture(name))
                report.Add("[Art] there is no picture {0}", name);
        }
        // The other way round: a picture with a number that no row holds. Names of the family
        // without a plain number at the end are left to the general check further down.
        for (const std::string& name : art.Pictures) {
            if (IsNumberedAs(name, family.Name) && !asked.contains(name))
                report.Add("[Art] nobody asks for {0}", name);
        }
    }
    if (XCategory sounds = GetCategory("sound")) {
        for (XElement sound : sounds.Elements("Sound")) {
            std::string name = GetString(sound, "FileName");
            // A sound without a file name is allowed.
            if (!name.empty() && !art.Sounds.contains(name)) report.Add("[Art] there is no sound {0}", name);
        }
    }

    // Whoever writes a story chooses among its pictures.
    const ArtNames asked(root);
    // CanMake can't tell which of these a story uses, so their names are excused from the check
    // below.
    const Names ofStories = FindArt(root / "art/story/Dialogue").Pictures;
    for (const Names* files : {&art.Pictures, &art.Sounds}) {
        for (const std::string& name : *files) {
            if (!asked.CanMake(name) && !ofStories.contains(name))
                report.Add("[Art] nobody asks for {0}", name);
        }
    }
    for (const std::filesystem::path& picture : art.Files) CheckPicture(picture, report);
    // Without the loaded maps there are no places to walk through.
    if (InfoManager::IsLoaded<BattleMapInfo>()) CheckPlaces(root, art, report);
    CheckNamedPictures(art, asked, _lengths, report);
    CheckCurrencies(art, report);
    // All words of the source, unlike the names in ArtNames, which come from quoted texts: layouts
    // refer to members and types as well.
    const Names code = WordsIn(root / "src");
    CheckEffects(code, GetCategory("effect"), report);
    CheckLayouts(assets / "layouts", code, report);
    CheckLists(assets, report);
    report.Print("ArtCheck");
}

}  // namespace vyr
