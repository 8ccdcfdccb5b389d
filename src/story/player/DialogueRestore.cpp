// How the stage of a story looks in the middle of it.
#include "core/client/ToGlm.h"
#include "engine/widgets/Label.h"
#include "story/player/DialogueStage.h"

namespace vyr {

namespace {

using ActionType = DialogueActions::ImageActionType;

// What some of the data leave behind.
struct Remains {
    Dict<int32_t, const DialogueInfo::ImageData*> Images{Present};
    Dict<int32_t, const DialogueInfo::TextData*> Texts{Present};

    void Add(const DialogueInfo::Data& data) {
        if (const auto* image = data.To<DialogueInfo::ImageData>())
            Images.Set(image->ImageId, image);
        else if (const auto* gone = data.To<DialogueInfo::DestroyImageData>())
            Images.Remove(gone->ImageId);
        else if (const auto* text = data.To<DialogueInfo::TextData>())
            Texts.Set(text->Id, text);
        else if (const auto* gone = data.To<DialogueInfo::DestroyTextData>())
            Texts.Remove(gone->Id);
    }
};

// Where the actions have led to. Those that go there and back end as they began.
template <class Shown>
void ApplyEnds(Shown& shown, const DialogueActions::ActionList& actions) {
    for (const auto& action : actions) {
        if (action->IsPingPong) continue;
        switch (action->ActionType) {
            case ActionType::None:
            case ActionType::Shake:
            case ActionType::Sprite: break;
            case ActionType::Color:
                shown.SetColor(static_cast<const DialogueActions::ImageActionColor&>(*action).ToColor);
                break;
            case ActionType::Position:
            case ActionType::Scale: {
                glm::vec3 to =
                    ToGlm(static_cast<const DialogueActions::ImageActionVector3&>(*action).ToVector3);
                bool isPlace = action->ActionType == ActionType::Position;
                isPlace ? shown.GetObject()->SetLocalPosition(to) : shown.GetObject()->SetLocalScale(to);
                break;
            }
            default: {
                float to = static_cast<const DialogueActions::ImageActionFloat&>(*action).ToFloat;
                if (action->ActionType == ActionType::Rotate)
                    shown.GetObject()->SetLocalAngles({0, 0, to});
                else
                    shown.SetActionValue(action->ActionType, to);
            }
        }
    }
}

}  // namespace

void DialogueStage::Restore(const DialogueInfo& info, const DialogueTextInfo& texts,
                            const std::vector<int32_t>& exScenes, const DialogueInfo::SceneData& scene,
                            int32_t startFrame) {
    glm::vec2 position(0);
    float scale = 1;
    Remains remains;
    auto pass = [&](const DialogueInfo::Data& data) {
        remains.Add(data);
        if (const auto* zoom = data.To<DialogueInfo::ZoomData>())
            position = {zoom->Pos.x, zoom->Pos.y}, scale = zoom->Scale;
    };
    if (!exScenes.empty()) ClearData();
    for (int32_t index : exScenes) {
        const DialogueInfo::SceneData* before = info.SceneDatas.Find(index);
        if (!before) continue;
        for (const auto& data : before->DataList) pass(*data);
    }
    for (int32_t i = 0; i < startFrame && i < static_cast<int32_t>(scene.DataList.size()); i++)
        pass(*scene.DataList[static_cast<size_t>(i)]);

    SetZoom(position, scale);
    for (const auto& [id, data] : remains.Images) {
        TextureObject& image = GetUiTexture(id);
        image.Set(*data);
        ApplyEnds(image, data->ActionList);
    }
    for (const auto& [id, data] : remains.Texts) {
        TextObject& text = GetTextLabel(id);
        text.Set(*data);
        text.label->SetText(texts.GetText(data->TextId));
        ApplyEnds(text, data->ActionList);
    }
}

}  // namespace vyr
