// How the stage of a story looks in the middle of it.
#include "engine/widgets/Label.h"
#include "story/player/DialogueStage.h"
#include "story/player/StageActions.h"
#include "story/script/DialogueTextInfo.h"

namespace vyr {

namespace {

// What some of the data leave behind.
struct Remains {
    // These point into the data of the scenes and copy nothing, so they serve just as long as the
    // DialogueInfo lives.
    Dict<int32_t, const DialogueInfo::ImageData*> Images{Present};
    Dict<int32_t, const DialogueInfo::TextData*> Texts{Present};

    // Must be called in the order of the script: later data for a number replace earlier ones, and
    // a destroy takes them out. Image 3 shown, destroyed and shown again leaves the last data
    // alone.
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
void ShowEnds(Shown& shown, const DialogueActions::ActionList& actions) {
    // The order counts here too: of two actions that change the same value, the later one wins.
    for (const auto& action : actions) {
        if (!action->IsPingPong) ShowEnd(shown, *action);
    }
}

}  // namespace

void DialogueStage::Restore(const DialogueInfo& info, const DialogueTextInfo& texts,
                            const std::vector<int32_t>& exScenes, const DialogueInfo::SceneData& scene,
                            int32_t startFrame) {
    // Without any zoom in the data the layer stands in the middle at its own size; otherwise the
    // last zoom decides.
    glm::vec2 position(0);
    float scale = 1;
    Remains remains;
    auto pass = [&](const DialogueInfo::Data& data) {
        remains.Add(data);
        if (const auto* zoom = data.To<DialogueInfo::ZoomData>())
            position = {zoom->Pos.x, zoom->Pos.y}, scale = zoom->Scale;
    };
    // Without earlier scenes the pictures already on the stage stay, and those below are added to
    // them.
    if (!exScenes.empty()) ClearData();
    for (int32_t index : exScenes) {
        const DialogueInfo::SceneData* before = info.SceneDatas.Find(index);
        // A number that the story does not have is passed over.
        if (!before) continue;
        for (const auto& data : before->DataList) pass(*data);
    }
    // startFrame counts data and not time: with 3, the data 0, 1 and 2 have happened. More than
    // the scene has means all of it.
    for (int32_t i = 0; i < startFrame && i < static_cast<int32_t>(scene.DataList.size()); i++)
        pass(*scene.DataList[static_cast<size_t>(i)]);

    SetZoom(position, scale);
    for (const auto& [id, data] : remains.Images) {
        TextureObject& image = GetUiTexture(id);
        // Set comes first, as it writes the values of the start over everything that the actions
        // change.
        image.Set(*data);
        ShowEnds(image, data->ActionList);
    }
    for (const auto& [id, data] : remains.Texts) {
        TextObject& text = GetTextLabel(id);
        text.Set(*data);
        // Set leaves the text itself out, so it is looked up here by its own number.
        text.label->SetText(texts.GetText(data->TextId));
        ShowEnds(text, data->ActionList);
    }
}

}  // namespace vyr
