// Whether the game's names and the files of art fit together, and whether each name is told once.
#include <algorithm>
#include <cctype>
#include <filesystem>
#include <fstream>
#include <set>

#include "core/common/Files.h"
#include "core/common/XmlDataExtension.h"
#include "data/load/InfoManager.h"
#include "data/tables/BattleMapInfo.h"
#include "match/court/place/CourtPlace.h"
#include "tools/InfoChecker.h"

namespace vyr {

namespace {

using Names = std::set<std::string>;

std::string Stem(std::string name) {  // without the numbers at its end: "stackitemicon_101" is one of many
    while (!name.empty() && (std::isdigit(static_cast<unsigned char>(name.back())) || name.back() == '_'))
        name.pop_back();
    return name;
}

// All words of the files below a folder that could be names, whole and without their numbers.
void AddWords(const std::filesystem::path& folder, Names& words) {
    std::error_code missing;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder, missing)) {
        std::string ending = entry.path().extension();
        if (ending != ".cpp" && ending != ".h" && ending != ".xml" && ending != ".txt" && ending != ".csv") continue;
        std::string text = ReadTextFile(entry.path().string()).value_or(""), word;
        for (char letter : text + " ") {
            if (std::isalnum(static_cast<unsigned char>(letter)) || letter == '_') {
                word += letter;
            } else if (!word.empty()) {
                words.insert(word);
                words.insert(Stem(word));
                word.clear();
            }
        }
    }
}

struct ArtFiles {
    Names Pictures, Sounds, Layered;  // without their endings
};

ArtFiles FindArt(const std::filesystem::path& folder) {
    ArtFiles files;
    std::error_code missing;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder, missing)) {
        std::string ending = entry.path().extension(), name = entry.path().stem();
        if (ending == ".svg") files.Pictures.insert(name);
        if (ending == ".ogg") files.Sounds.insert(name);
        if (ending == ".layers") files.Layered.insert(name);
    }
    return files;
}

}  // namespace

void InfoChecker::ArtCheck() {
    const std::filesystem::path assets = _clientPath + "..", root = assets / "..";
    ArtFiles art = FindArt(root / "art");
    Report report;
    if (art.Pictures.empty()) return;

    // ---- files that no name asks for: parts of a layered scene are asked for by its first word ----
    Names words;
    for (const char* folder : {"src", "assets", "art"}) AddWords(root / folder, words);
    for (const Names* files : {&art.Pictures, &art.Sounds}) {
        for (const std::string& name : *files) {
            std::string first = name.substr(0, name.find('_'));
            if (!words.contains(name) && !words.contains(Stem(name)) && !words.contains(first))
                report.Add("[Art] nobody asks for {0}", name);
        }
    }

    // ---- places of matches: a picture of their own is named whole, or takes the place of the hall's ----
    Names code, ofMatches = FindArt(root / "art" / "match").Pictures;
    AddWords(root / "src" / "match" / "court", code);
    for (const auto& [mapId, map] : InfoManager::BattleMapInfos()) {
        const CourtPlace& place = CourtPlace::Of(mapId);
        if (place.Id != mapId) report.Add("[BattleMap] ClassId: {0}, no place looks like it", mapId);
        const std::string own = place.Pictures;
        if (own.empty()) continue;
        for (const std::string& name : code) {
            bool isPicture = name.starts_with(own) && name != own && !art.Sounds.contains(name);
            if (isPicture && !ofMatches.contains(name))
                report.Add("[Art] there is no picture {0}", name);
        }
        for (const std::string& name : ofMatches) {
            if (name.starts_with(own) && !code.contains(name) && !code.contains(name.substr(own.size())))
                report.Add("[Art] nobody asks for {0}", name);
        }
    }

    // ---- two files of one name: which of them is shown depends on the disk ----
    for (const std::string& name : art.Layered) {
        if (art.Pictures.contains(name)) report.Add("[Art] {0} is there twice", name);
    }

    // ---- names that have none ----
    const struct {
        const char *Table, *Attribute, *Pattern;
    } pictures[] = {{"stackitem", "IconId", "stackitemicon_{0}"},   {"charm", "ImgId", "charmicon_{0}"},
                    {"equipment", "ImgId", "equipmenticon_{0}"},    {"clanbuff", "IconId", "clanbufficon_{0}"},
                    {"clanmark", "ImgId", "clanmark_{0}"},          {"myroomobject", "ImgId", "myroomobject_{0}"},
                    {"lobbybanner", "ClassId", "lobbyhomebanner_{0}"}, {"help", "ClassId", "help_{0}"}};
    for (const auto& picture : pictures) {
        XCategory table = GetCategory(picture.Table);
        for (XElement row : table.Elements()) {
            if (!row.Attribute(picture.Attribute)) continue;
            std::string name = FormatText(picture.Pattern, GetInt(row, picture.Attribute));
            if (!art.Pictures.contains(name) && !HasTexture(name)) report.Add("[Art] there is no picture {0}", name);
        }
    }
    XCategory sounds = GetCategory("sound");
    for (XElement sound : sounds.Elements("Sound")) {
        std::string name = sound.Attribute("FileName") ? GetString(sound, "FileName") : "";
        if (!name.empty() && !art.Sounds.contains(name)) report.Add("[Art] there is no sound {0}", name);
    }

    // ---- effects that the code names by their numbers ----
    Names known;
    AddWords(root / "src", code);
    XCategory effects = GetCategory("effect");
    for (XElement effect : effects.Elements()) known.insert(std::to_string(GetInt(effect, "ClassId")));
    for (const std::string& word : code) {
        bool isEffect = word.size() == 5 && word.starts_with("90") && std::ranges::all_of(word, ::isdigit);
        if (isEffect && !known.contains(word)) report.Add("[Effect] the code plays {0}, which no table has", word);
    }

    // ---- lists to which everybody adds lines: of two with the same name, one is never seen ----
    for (const char* list : {"looks", "sprites", "lengths/clips", "lengths/effects", "lengths/sounds",
                             "lengths/timelines", "lengths/videos", "lengths/voices"}) {
        std::ifstream lines((assets / list).string() + ".txt");
        Names names;
        for (std::string line; std::getline(lines, line);) {
            std::string name = line.substr(0, line.find_first_of(" \t"));
            if (name.empty() || name[0] == '#' || name == "color") continue;
            if (!names.insert(name).second) report.Add("[Lists] {0} stands twice in {1}.txt", name, list);
        }
    }
    Names keys;
    XDocument texts = XDocument::Load((assets / "BuiltIn/Xml/data_language.xml").string());
    for (XElement text : texts.Root().Elements()) {
        std::string key = FormatText("{0} {1}", text.Name(), GetString(text, "Key"));
        if (!keys.insert(key).second) report.Add("[Lists] {0} stands twice in data_language.xml", key);
    }
    report.Print("ArtCheck");
}

}  // namespace vyr
