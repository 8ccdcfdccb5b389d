/*
 * Indexes the art folder once, then loads drawings by name and limits the memory of their
 * pictures. The constructor maps names to paths, Find maps a path to one shared Drawing, and
 * OnDraw goes through the sizes that Drawing::At has stamped. Only pictures are freed, the
 * drawings stay.
 */
#include "engine/draw/Drawings.h"

#include <algorithm>
#include <filesystem>

#include "core/common/Errors.h"
#include "core/common/Log.h"
#include "engine/Clock.h"
#include "engine/draw/Drawing.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Texture.h"

namespace engine {

// Their names are asked for without the family.
static constexpr std::string_view NamedByGame[] = {"goods/", "scenes/", "room/", "story/"};

Drawings::Drawings() : _folder(Engine::AssetPath("../art/")) {
    std::error_code error;
    // With the error code a missing folder simply gives no entries.
    for (const auto& entry : std::filesystem::recursive_directory_iterator(_folder, error)) {
        std::string ending = entry.path().extension().string();
        if (ending != ".svg" && ending != ".layers") continue;
        std::string path = entry.path().string().substr(_folder.size());
        std::string name = path.substr(0, path.size() - ending.size());
        _paths[name] = path;
        // "scenes/park" is also found as "park". Since emplace replaces nothing, a short name
        // never pushes out an entry that is already there.
        for (std::string_view family : NamedByGame) {
            if (name.starts_with(family)) _paths.emplace(name.substr(family.size()), path);
        }
    }
}

std::shared_ptr<Drawing> Drawings::Find(std::string_view name) {
    auto found = _paths.find(name);
    size_t last = name.rfind('_');
    if (found == _paths.end() && last != std::string_view::npos) {
        std::string_view language = name.substr(last + 1);
        auto isSame = [&](std::string_view other) {
            return std::ranges::equal(language, other, {}, [](char c) { return char(c | 32); });
        };
        // "logo_Eng" falls back to "logo"; | 32 makes the letters small. Other endings are part of
        // the name.
        if (isSame("kor") || isSame("eng") || isSame("jpn")) found = _paths.find(name.substr(0, last));
    }
    if (found == _paths.end()) return nullptr;
    // Names that lead to the same path share a drawing. After a failure the empty entry stays, so
    // the file is not tried again.
    auto [drawing, isNew] = _drawings.try_emplace(found->second);
    if (!isNew) return drawing->second;
    try {
        drawing->second = std::make_shared<Drawing>(_folder + found->second);
    } catch (const DataError& error) {
        Log::Error(error.what());
    }
    return drawing->second;
}

void Drawings::OnDraw() {
    constexpr size_t MostScreens = 18;          // that the pictures could fill
    constexpr uint64_t Often = 60, Long = 120;  // frames
    if (Clock::Frame() % Often != 0) return;
    const size_t mostBytes = MostScreens * size_t(Screen::Width()) * size_t(Screen::Height()) * sizeof(Texture::Pixel);
    size_t bytes = 0;
    std::vector<Drawing::Size*> kept;
    for (auto& [path, drawing] : _drawings) {
        if (!drawing) continue;
        for (Drawing::Size& size : drawing->_sizes) {
            if (!size.Picture) continue;
            bytes += size_t(size.Width) * size_t(size.Height) * sizeof(Texture::Pixel);
            kept.push_back(&size);
        }
    }
    std::ranges::sort(kept, {}, &Drawing::Size::LastShown);
    for (Drawing::Size* size : kept) {
        // The list begins with the one unseen for longest, so once one is too recent, all behind
        // it are too.
        if (bytes <= mostBytes || size->LastShown + Long > Clock::Frame()) return;
        bytes -= size_t(size->Width) * size_t(size->Height) * sizeof(Texture::Pixel);
        // Its Size entry remains with the old FirstAsked, so while it is there At draws the exact
        // size again at once.
        size->Picture = nullptr;
    }
}

}  // namespace engine
