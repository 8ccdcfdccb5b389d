/*
 * Shows a story's movie, lends its file an ending that the player can use, and sets subtitles over
 * it. GetMp4FilePath gives the path, Show places the picture, and OnStep copies the player's
 * current picture to it until Hide. Once the movie stands still, OnStep lets the turning device
 * move it instead. GiveBackFiles undoes the renaming when the component goes.
 */
#include "story/player/DialogueMovie.h"

#include <algorithm>
#include <filesystem>

#include "app/GameManager.h"
#include "core/common/Log.h"
#include "engine/Scene.h"
#include "engine/input/Input.h"
#include "engine/media/VideoPlayer.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Picture.h"
#include "story/player/DialogueManager.h"
#include "story/player/DialogueStage.h"
#include "ui/ResourceManager.h"

COMPONENT(vyr::DialogueMovie)

namespace vyr {

void DialogueMovie::Init(DialogueManager& manager) {
    _manager = &manager;
    videoPlayer->Volume = GameManager::GetLocalFloat(PlayerPrefKey::SettingSfx, 1);
}

// ---- The picture ----

void DialogueMovie::Show(const DialogueInfo::MovieData* data) {
    _movieData = data;
    // With the stage at depth 4 the movie gets 5 in front of it or 3 behind it, both left free by
    // DialogueManager::OnWake.
    _panel->SetDepth(_manager->stage->GetComponent<Panel>()->Depth() + (data->IsFront ? 1 : -1));
    picture->GetObject()->SetLocalPosition({data->Pos.x, data->Pos.y, 0});
    picture->SetSize(data->Size.x, data->Size.y);
    picture->On();
}

void DialogueMovie::Hide() {
    _movieData = nullptr;
    // A movie hidden while held would otherwise still count as playing in IsPlaying.
    _isHeld = false;
    videoPlayer->Stop();
    picture->Off();
    HideSubtitle();
}

void DialogueMovie::SetHeld(bool isHeld) {
    // Holding is refused when nothing plays. So _isHeld stays false, the later release changes
    // nothing, and a movie that had already ended isn't started again.
    if (isHeld == _isHeld || !(_isHeld || videoPlayer->IsPlaying())) return;
    _isHeld = isHeld;
    isHeld ? videoPlayer->Pause() : videoPlayer->Play();
}

bool DialogueMovie::IsPlaying() const { return _isHeld || videoPlayer->IsPlaying(); }

void DialogueMovie::SetAlpha(float alpha) { picture->SetAlpha(alpha); }

void DialogueMovie::OnStep() {
    if (!_movieData) return;
    picture->SetTexture(videoPlayer->Picture());
    if (!IsPlaying() && _movieData->MoveScale > 0) FollowDevice();
}

void DialogueMovie::FollowDevice() {
    glm::vec3 place = picture->GetObject()->LocalPosition(), turn = Input::TurnRate();
    // Each step adds to the place reached so far, within range of the middle. With middle 100,
    // range 30, scale 5 and a rate of 2, a picture at 125 would go to 135 and stops at 130. The
    // range is taken without its sign because std::clamp needs the lower bound first.
    auto follow = [this](float at, float rate, float middle, float range) {
        return std::clamp(at + _movieData->MoveScale * rate, middle - std::abs(range),
                          middle + std::abs(range));
    };
    place.x = follow(place.x, turn.x, _movieData->Pos.x, _movieData->Move.x);
    place.y = follow(place.y, turn.y, _movieData->Pos.y, _movieData->Move.y);
    picture->GetObject()->SetLocalPosition(place);
}

// ---- Files ----

static void Rename(const std::string& from, const std::string& to) {
    // With an error code these calls report failure instead of throwing. A file that isn't there
    // is passed over without a message.
    std::error_code error;
    if (!std::filesystem::exists(from, error)) return;
    std::filesystem::rename(from, to, error);  // in place of one that is there
    if (error) Log::Error(from + " can't become " + to + ": " + error.message());
}

std::string DialogueMovie::GetMp4FilePath(const std::string& fileName) {
    // An empty name, one with a slash or backslash, and \"..\" are turned away before any file is
    // touched.
    if (fileName.empty() || fileName.find_first_of("/\\") != std::string::npos || fileName == "..") return "";
    std::string path = ResourceManager::GetDialogueMoviePath(fileName);
    // Add is true only for a path not yet in the list, so a movie used twice in a story is renamed
    // once.
    if (_mp4List.Add(path)) Rename(path, path + ".mp4");
    return path + ".mp4";
}

void DialogueMovie::GiveBackFiles() {
    // The list is swapped for an empty one first; a second call renames nothing, and a movie asked
    // for afterwards is renamed anew.
    for (const std::string& path : std::exchange(_mp4List, HashSet<std::string>(Present)))
        Rename(path + ".mp4", path);
    std::error_code error;
    std::filesystem::remove(ResourceManager::GetDialogueMoviePath("temp.mp4"), error);
}

// ---- Subtitles ----

void DialogueMovie::SetSubtitle(const std::string& text, int fontSize, glm::vec2 place) {
    constexpr std::string_view lineEnd = "$$";
    HideSubtitle();
    size_t line = 0, from = 0;
    // Each mark closes a line, and the rest after the last mark is a line too: \"a$$b\" makes two,
    // and \"a$$$$b\" three with an empty one between.
    for (size_t end; (end = text.find(lineEnd, from)) != std::string::npos; from = end + lineEnd.size())
        SetLabel(text.substr(from, end - from), fontSize, line++);
    SetLabel(text.substr(from), fontSize, line);
    // Here `line` is the index of the last line. Three lines of size 20 lie at 0, -22 and -44; the
    // rise of 22 brings them to 22, 0 and -22 around the place.
    float rise = static_cast<float>(fontSize + 2) * 0.5f * static_cast<float>(line);
    subtitleObj->SetLocalPosition({place.x, place.y + rise, 0});
}

void DialogueMovie::SetLabel(const std::string& text, int fontSize, size_t index) {
    // Labels are kept and used again. Indices come in order from 0, so at most one is lacking at a
    // time; those left from a longer text were switched off by HideSubtitle.
    if (index == _subtitleLabels.size())
        _subtitleLabels.push_back(MakeInstance(subtitlePattern.Get(), subtitleObj.Get()));
    Label& label = *_subtitleLabels[index];
    label.On();
    label.SetFontSize(fontSize);
    label.SetText(text);
    label.GetObject()->SetLocalPosition(
        {0, static_cast<float>(-(fontSize + 2)) * static_cast<float>(index), 0});
}

void DialogueMovie::HideSubtitle() {
    for (const Ref<Label>& label : _subtitleLabels) label->Off();
}

bool DialogueMovie::IsSubtitleShown() const {
    // The first label speaks for all: SetSubtitle turns it on for any text, and HideSubtitle turns
    // off the whole row.
    return !_subtitleLabels.empty() && _subtitleLabels.front()->IsActive();
}

}  // namespace vyr
