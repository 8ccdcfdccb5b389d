// Movies in a story, with their subtitles. Files lie without an ending on the device, and have one only while
// a story uses them.
#pragma once
#include <string>
#include <vector>

#include "core/common/Collections.h"
#include "engine/Component.h"
#include "story/script/DialogueInfo.h"

namespace engine {
class Label;
class Panel;
class Picture;
class VideoPlayer;
}  // namespace engine

namespace vyr {
using namespace engine;

class DialogueManager;

class DialogueMovie : public Component {
  public:
    void Init(DialogueManager& manager);

    // Its place, before or behind the stage; the command then plays it with `videoPlayer`. What ends stays on
    // its last picture, and a turning device moves it.
    void Show(const DialogueInfo::MovieData* data);
    void Hide();
    void SetAlpha(float alpha);
    void SetHeld(bool isHeld);  // it goes on where it was
    bool IsPlaying() const;     // also while it is held

    // The file to play, renamed if need be. Empty: that is no name of a movie.
    std::string GetMp4FilePath(const std::string& fileName);
    void GiveBackFiles();

    // "$$" parts the lines. Their middle stands there.
    void SetSubtitle(const std::string& text, int fontSize, glm::vec2 place);
    void HideSubtitle();
    bool IsSubtitleShown() const;

    Child<Picture> NAMED(picture);
    Child<VideoPlayer> NAMED(videoPlayer);
    Child<Object> NAMED(subtitleObj);

    void OnStep() override;
    void OnDestroy() override { GiveBackFiles(); }

  private:
    void SetLabel(const std::string& text, int fontSize, size_t index);
    void FollowDevice();

    Beside<Panel> NAMED(_panel);
    Template<Label> NAMED(subtitlePattern);
    std::vector<Ref<Label>> _subtitleLabels;
    Ref<DialogueManager> _manager;
    const DialogueInfo::MovieData* _movieData = nullptr;  // of the running script
    bool _isHeld = false;
    HashSet<std::string> _mp4List{Present};  // files that have their ending now
};

}  // namespace vyr
