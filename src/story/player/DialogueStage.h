// The stage of a story: its pictures, free texts and emoticons. The layer of the pictures can be zoomed,
// shaken, and dragged by the player. How it looks in the middle of a story stands in DialogueRestore.cpp.
#pragma once
#include <vector>

#include "core/common/Collections.h"
#include "engine/Component.h"
#include "story/player/EmoticonObject.h"
#include "story/player/TextObject.h"
#include "story/player/TextureObject.h"

namespace engine {
class Panel;
}

namespace vyr {
using namespace engine;

class DialogueInfo;
class DialogueTextInfo;

class DialogueStage : public Component {
  public:
    Child<Object> NAMED(textureObj);  // zoomed and dragged
    Child<Object> NAMED(textureShakerObj, Inside(textureObj));
    Child<Panel> NAMED(textObj);

    // By the numbers that the script gives them. One that is not there is made.
    TextureObject& GetUiTexture(int32_t id);
    TextObject& GetTextLabel(int32_t id);
    const Dict<int32_t, Ref<TextureObject>>& UiTextures() const { return _uiTextures; }
    TextureObject* TakeUiTexture(int32_t id);  // out of the list: it may still fade out. None: not there
    TextObject* TakeTextLabel(int32_t id);
    void AddUiTexturePool(TextureObject& image);  // to be used again
    void AddTextLabelPool(TextObject& text);
    EmoticonObject& GetEmoticon();  // that does not play

    void SetZoom(glm::vec2 position, float scale);
    // As it looks after these scenes and so many data of the last one, without playing them.
    void Restore(const DialogueInfo& info, const DialogueTextInfo& texts,
                 const std::vector<int32_t>& exScenes, const DialogueInfo::SceneData& scene,
                 int32_t startFrame);
    void ClearData();  // takes all pictures away

    // ---- dragging ----

    void AllowDrag(glm::vec2 least, glm::vec2 most);
    void BeginDrag();  // if it is allowed
    void ReleaseDrag() { _isDragging = false; }
    void StopDrag() { _canDrag = _isDragging = false; }

    void OnStep() override;

  private:
    Beside<Panel> NAMED(_panel);
    Template<TextureObject> NAMED(imagePattern);
    Template<TextObject> NAMED(textPattern);
    Template<EmoticonObject> NAMED(emoticonPattern);

    Dict<int32_t, Ref<TextureObject>> _uiTextures{Present};
    Dict<int32_t, Ref<TextObject>> _textLabels{Present};
    std::vector<Ref<TextureObject>> _uiTexturePool;
    std::vector<Ref<TextObject>> _textLabelPool;
    std::vector<Ref<EmoticonObject>> _emoticons;

    bool _canDrag = false, _isDragging = false;
    int _finger = -1;
    glm::vec2 _dragMinRange{0}, _dragMaxRange{0};
};

}  // namespace vyr
