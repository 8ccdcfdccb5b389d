/*
 * Packs a folder of numbered pictures into one sheet, enters its row in the skill sprite table and
 * plays the result. Make does the first two: it finds and loads the frames, packs them, builds the
 * row and then writes the table and the sheet. What fails there is thrown, and ClickMakeBtn shows
 * it in the label. The preview takes its row from the table file and not from the inputs, so it
 * needs a Make before it for a new id.
 */
#include "tools/art/SkillSpriteManager.h"

#include <algorithm>
#include <cmath>
#include <filesystem>

#include "core/common/Files.h"
#include "core/common/FormatText.h"
#include "core/common/Log.h"
#include "core/common/Numbers.h"
#include "data/load/InfoManager.h"
#include "data/tables/GlobalInfo.h"
#include "engine/draw/Texture.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextInput.h"
#include "match/hud/BattleScreenManager.h"
#include "tools/ClientTables.h"
#include "tools/ToolInterface.h"
#include "tools/art/FrameSheet.h"
#include "ui/InterfaceCamera.h"

COMPONENT(vyr::SkillSpriteManager)

namespace vyr {

namespace {

namespace files = std::filesystem;

std::string TableFile() { return InfoManager::GetClientXmlFullPath("skillsprite"); }

// Where the game looks for it.
files::path SheetOf(int32_t id) {
    return files::path(InfoManager::GlobalInfo().LocalResourcePath) / "Client/Textures/SkillSprite" /
           FormatText("skillsprite_{0}.png", id);
}

std::vector<SkillSpriteInfo> ReadTable() {
    std::vector<SkillSpriteInfo> rows;
    // Without a file there are simply no rows, so the first Make starts a new table.
    if (!files::exists(TableFile())) return rows;
    XDocument document = XDocument::Load(TableFile());
    for (const XElement& row : document.Root().Elements("SkillSprite")) rows.emplace_back(row);
    return rows;
}

void WriteTable(const std::vector<SkillSpriteInfo>& rows) {
    XDocument document;
    XElement root = document.AddRoot("Category");
    // The document is built from these rows alone, so the caller has to pass the whole table and
    // not just what changed.
    for (const SkillSpriteInfo& row : rows) row.ToXElement(root);
    WriteClientTable("SkillSpriteInfos", document);
}

// Every file there stands for the picture that its number names.
std::vector<int32_t> FindFrames(const files::path& folder) {
    std::vector<int32_t> ids;
    for (const files::directory_entry& entry : files::directory_iterator(folder)) {
        std::string name = entry.path().filename().string();
        // The number is what stands before the first dot, so 3.png and 3.txt both give 3 and that
        // frame comes twice.
        ids.push_back(ParseInteger<int32_t>(name.substr(0, name.find('.'))));
    }
    // A folder is listed in no certain order. Sorting by number puts 10 after 2, which names would
    // not, and brings equal numbers together for MakeRow.
    std::ranges::sort(ids);
    return ids;
}

std::shared_ptr<Texture> LoadFrame(const files::path& file) {
    std::optional<std::string> contents = ReadTextFile(file);
    // LoadFrame runs before Make has written anything, so a missing picture leaves the table and
    // the old sheet alone.
    if (!contents) throw DataError(file.string() + " is missing");
    return Texture::Decode(*contents);
}

SkillSpriteInfo MakeRow(int32_t id, const std::vector<int32_t>& frames, const std::vector<Rect>& places, float time) {
    std::vector<SkillSpriteInfo::RectData> rects;
    std::vector<SkillSpriteInfo::FrameData> shown;
    // frames and places run side by side. Frames 1, 1, 2 give two rects, for 1 and 2, but three
    // frames to show, so a repeated picture stays for twice the time. Equal numbers have to be
    // neighbours, as each is compared just with the one before.
    for (size_t i = 0; i < frames.size(); i++) {
        const Rect& place = places[i];
        if (i == 0 || frames[i] != frames[i - 1])
            rects.emplace_back(frames[i], place.x, place.y, place.width, place.height);
        shown.emplace_back(frames[i], time);
    }
    return {id, std::move(rects), std::move(shown)};
}

}  // namespace

void SkillSpriteManager::OnReady() {
    UseOwnTables();
    screenManager->Init([] { return 1.0f; });
}

bool SkillSpriteManager::IsCheck() const {
    // Looks for empty inputs and a folder that exists. Whether the texts are numbers comes out in
    // Make.
    return !idInput->Value().empty() && !defaultFrameTimeInput->Value().empty() &&
           files::is_directory(resourcePathInput->Value());
}

void SkillSpriteManager::ClickMakeBtn() {
    if (!IsCheck()) return stateLabel->SetText("입력사항을 확인해주세요.");
    try {
        Make();
        stateLabel->SetText("Make Success!!");
    } catch (const std::exception& error) {
        stateLabel->SetText(error.what());
    }
}

void SkillSpriteManager::Make() {
    constexpr int mostPixels = 2048;
    const files::path folder = resourcePathInput->Value();
    int32_t id = ParseInteger<int32_t>(idInput->Value());
    float time = ParseFloat<float>(defaultFrameTimeInput->Value());
    if (!std::isfinite(time)) throw ArgumentError("that is no time");  // the game would wait for ever
    std::vector<int32_t> frames = FindFrames(folder);
    std::vector<std::shared_ptr<Texture>> pictures;
    // The name is built again from the number, so the picture has to be a png without leading
    // zeros: for 01.png it would look for 1.png.
    for (int32_t frame : frames) pictures.push_back(LoadFrame(folder / (std::to_string(frame) + ".png")));
    FrameSheet sheet(pictures, mostPixels);

    std::vector<SkillSpriteInfo> rows = ReadTable();
    SkillSpriteInfo row = MakeRow(id, frames, sheet.Places, time);
    auto old = std::ranges::find(rows, id, &SkillSpriteInfo::ClassId);
    // Replaces the row of this id where it stands, or adds one at the end. The cast to void gives
    // both branches the same type.
    old == rows.end() ? rows.push_back(std::move(row)) : void(*old = std::move(row));

    // The sheet takes its place when the table fits it.
    files::path file = SheetOf(id), beside = file.string() + ".new";
    files::create_directories(file.parent_path());
    // Saved under another name first, so the old sheet stays whole while the table is written. If
    // that fails, the new file is removed and the error goes on to the caller.
    sheet.Picture->SavePng(beside.string());
    try {
        WriteTable(rows);
    } catch (const std::exception&) {
        files::remove(beside);
        throw;
    }
    // Both names lie in one folder, so this is a plain rename, which also replaces an older sheet.
    files::rename(beside, file);
}

// ---- As a match shows it ----

void SkillSpriteManager::ClickPreviewBtn() {
    if (idInput->Value().empty()) return stateLabel->SetText("ID를 입력하세요");
    int32_t id = IntIn(*idInput);
    Log::Info("Xml Path : " + TableFile());
    for (SkillSpriteInfo& row : ReadTable()) {
        Log::Info(FormatText("SkillSpriteInfoId : {0} {1}", row.ClassId, id));
        if (row.ClassId != id) continue;
        // A row may be there while its picture is not, so the file is looked for before anything
        // plays.
        if (!files::exists(SheetOf(id)))
            return stateLabel->SetText(FormatText("존재하지 않는 리소스 ID입니다.(ClassId:{0})", id));
        StartRoutine(PlaySkillSprites(std::move(row)));
        return;
    }
    stateLabel->SetText(FormatText("존재하지 않는 ID입니다.(ClassId:{0})", id));
}

// The row is taken by value: the routine outlives the loop that found it, and the screen manager
// gets a pointer to this copy while the routine waits.
Routine SkillSpriteManager::PlaySkillSprites(SkillSpriteInfo skillSpriteData) {
    co_await NextFrame();
    co_await screenManager->PlaySkillSprites(&skillSpriteData, 0, false, nullptr);
    stateLabel->SetText("Preview Success!!");
}

}  // namespace vyr
