/*
 * Stores downloaded texts and pictures in one folder under the patch path and hands them out by
 * bare name. An empty name means there is no file, and the methods that take a single name check
 * for it before they touch the disk. CoFetch downloads only when Has finds nothing, so a caller
 * that wants a fresh copy must call Remove first. Show then reads whatever is there and hides the
 * picture when nothing usable is.
 */
#include "lobby/notice/NoticeFiles.h"

#include <algorithm>

#include "app/GameManager.h"
#include "core/common/Files.h"
#include "core/common/Log.h"
#include "core/common/WebClient.h"
#include "engine/draw/Texture.h"
#include "engine/widgets/Picture.h"

namespace vyr {

namespace fs = std::filesystem;

NoticeFiles::NoticeFiles(std::string_view folder)
    : _folder(fs::path(GameManager::PatchPath()) / folder), _web(std::make_unique<WebClient>()) {}
NoticeFiles::~NoticeFiles() = default;

std::string NoticeFiles::NameOf(std::string_view address) {
    // Without a slash rfind gives npos, and npos + 1 wraps to 0, so the whole address is taken.
    // "pics/spring.v2.png" gives "spring.v2".
    std::string_view last = address.substr(address.rfind('/') + 1);
    std::string name(last.substr(0, last.rfind('.')));
    bool isPlain = name.find_first_of("\\/:?%") == std::string::npos && name != "." && name != "..";
    return isPlain ? name : "";
}

void NoticeFiles::KeepOnly(const std::vector<std::string>& names) {
    std::error_code error;
    // A folder that cannot be opened sets error and gives an empty range, so the loop does not
    // run.
    for (const fs::directory_entry& file : fs::directory_iterator(_folder, error)) {
        if (std::ranges::find(names, file.path().filename().string()) == names.end())
            fs::remove(file.path(), error);
    }
}

bool NoticeFiles::Has(const std::string& name) const { return !name.empty() && fs::exists(_folder / name); }

std::string NoticeFiles::Read(const std::string& name) const {
    return name.empty() ? "" : ReadTextFile(_folder / name).value_or("");
}

void NoticeFiles::Write(const std::string& name, std::string_view contents) {
    if (name.empty()) return;
    try {
        WriteFile(_folder / name, BytesOf(contents));
    } catch (const std::exception& error) {
        Log::Warning(std::string("a notice is not kept: ") + error.what());
    }
}

void NoticeFiles::Remove(const std::string& name) {
    std::error_code error;
    if (!name.empty()) fs::remove(_folder / name, error);
}

Routine NoticeFiles::CoFetch(std::string address, std::string name) {
    if (name.empty() || address.empty() || Has(name)) co_return;
    _web->Get(address);
    // The answer is asked for once per frame, and the routine stays suspended until there is one.
    std::optional<WebAnswer> answer;
    while (!(answer = _web->TakeAnswer())) co_await NextFrame();
    if (answer->IsSuccess())
        Write(name, answer->Body);
    else
        Log::Warning("no picture of a notice from " + address + ": " + answer->Error);
}

void NoticeFiles::Show(const std::string& name, Picture& picture, float width) const {
    std::shared_ptr<Texture> texture;
    try {
        if (std::string contents = Read(name); !contents.empty()) texture = Texture::Decode(contents);
    } catch (const std::exception& error) {
        Log::Warning("the picture of a notice cannot be shown: " + std::string(error.what()));
    }
    // Set even when null, so that the picture of an earlier call does not stay.
    picture.SetTexture(texture);
    picture.SetActive(texture != nullptr);
    if (!texture) return;
    picture.MakePixelPerfect();
    // Keeps the proportions that MakePixelPerfect left: 800 by 400 at a width of 1200 becomes 600
    // high.
    picture.SetSize(width, picture.Height() * width / picture.Width());
}

}  // namespace vyr
