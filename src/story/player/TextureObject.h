// A picture on the stage of a story. Actions move its object, and shake the one below it.
#pragma once
#include <memory>
#include <string>

#include "engine/Component.h"
#include "engine/draw/Color.h"
#include "story/script/DialogueInfo.h"

namespace engine {
class Material;
}

namespace vyr {
using namespace engine;

class DialoguePicture;

class TextureObject : public Component {
  public:
    using ActionType = DialogueActions::ImageActionType;

    bool IsBg = false;  // a background: it never turns grey, and grows with wide screens

    void Set(const DialogueInfo::ImageData& data);  // all that the script says of it, at once
    // By the name of its file, with another face if there is one. Empty: none.
    void SetTexture(const std::string& fileName, int32_t faceId = 0);

    Color GetColor() const { return _color; }
    void SetColor(Color color);
    float Alpha() const { return _color.a; }
    void SetAlpha(float alpha) { SetColor(_color.WithAlpha(alpha)); }
    bool IsGray() const { return _isGray; }
    void SetGray(bool isGray);  // while somebody else speaks
    int Depth() const { return _depth; }
    void SetDepth(int depth);

    // What an action changes that is one number: Alpha to WaterWave.
    float GetActionStartValue(ActionType type) const;
    void SetActionValue(ActionType type, float value);

    Child<Object> NAMED(Shaker);
    Child<DialoguePicture> NAMED(picture, Inside(Shaker));

    void OnWake() override;
    void OnStep() override;
    void OnLateStep() override;

  private:
    void ShowFace(int32_t faceId);

    std::shared_ptr<Material> _material;
    std::string _fileName;
    int32_t _faceId = 0;
    float _untilBlink = 0;  // seconds
    bool _isBlinking = false;
    Color _color{0, 0, 0, 0};
    bool _isGray = false;
    int _depth = 0;
};

}  // namespace vyr
