/*
 * Plays effects one at a time, by typed id or one after another, and runs checks over all of them
 * in every language. MakeEffectForTest is the shared core: it replaces _effect and sets its layer,
 * scale and view. MakeEffect adds the inputs, the playing and the running time; CheckAll uses the
 * core alone. _effect is null when nothing could be made, so code that uses it has to look first.
 * _effectIds has to stay sorted, and _index is the place in it from which NextEffect goes on.
 */
#include "tools/effects/EffectEditorManager.h"

#include <algorithm>

#include "app/GameManager.h"
#include "core/common/FormatText.h"
#include "core/common/Log.h"
#include "core/common/Numbers.h"
#include "data/enums/UIEffect.h"
#include "data/load/InfoManager.h"
#include "data/tables/EffectInfo.h"
#include "data/tables/EffectTextInfo.h"
#include "data/tables/LanguageManager.h"
#include "engine/Clock.h"
#include "engine/input/TouchBox.h"
#include "engine/media/Media.h"
#include "engine/widgets/Dropdown.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextInput.h"
#include "engine/world/Camera.h"
#include "engine/world/Material.h"
#include "engine/world/ParticleEffect.h"
#include "tools/ToolInterface.h"
#include "ui/InterfaceCamera.h"
#include "ui/SoundManager.h"
#include "ui/effect/VyrEffectManager.h"

COMPONENT(vyr::EffectEditorManager)

namespace vyr {

using LanguageCode = LanguageManager::LanguageCode;

static constexpr float UnitsPerMetre = 40;  // of an interface

void EffectEditorManager::OnReady() {
    constexpr float besideTheMenu = 0.23f;
    ShowOverWorld(*uiCamera, *rootObj);
    camera->IsOrthographic = true;
    camera->Layers = LayerBit(CameraLayer::Effect);
    camera->GetObject()->SetLocalPosition({0, 0, -500});
    camera->Shift = {besideTheMenu, 0};

    std::vector<std::string> languages;
    for (LanguageCode code : EnumMembers<LanguageCode>()) languages.push_back(ToLower(EnumName(code)));
    languageDropdown->SetItems(std::move(languages));
    // Codes count from 1 and the list from 0, so the two differ by one here, in SetLanguage and in
    // CheckAll.
    languageDropdown->SetIndex(static_cast<int>(LanguageManager::Code()) - 1);
    languageDropdown->Changed.Add(this, &EffectEditorManager::ChangeLanguage);
    idInput->Submitted.Add(this, &EffectEditorManager::ClickMakeEffect);
    cameraSizeInput->Submitted.Add(this, &EffectEditorManager::ClickSetCameraSize);

    _effectIds = InfoManager::EffectInfos().Keys();
    // ClickMakeEffect searches this list by halves, which needs it sorted.
    std::ranges::sort(_effectIds);
    NextEffect();
    SetCameraSize(5);
}

// ---- One effect ----

void EffectEditorManager::DestroyEffect() {
    // The time routine is stopped before the effect that it reads is destroyed.
    _coEffectPlayTime.Stop();
    if (_effect) _effect->GetObject()->Destroy();
    _effect = nullptr;
}

void EffectEditorManager::MakeEffectForTest(int32_t effectId) {
    DestroyEffect();
    _effect = VyrEffectManager::MakeEffect(effectId, false);
    // The old effect is gone by now, so nothing is shown.
    if (!_effect) return;
    _effect->GetObject()->SetParentAtOrigin(GetObject());
    _effect->GetObject()->SetLayerOfAll(GameManager::GetLayer(CameraLayer::Effect));
    constexpr auto FirstOfInterface = static_cast<int32_t>(UIEffect::UiLobbySquadPickFinger);
    // Ids below the first one of the interface count as effects of a match.
    ShowAsInGame(effectId < FirstOfInterface);
}

// Those of a match are as large as on the court, and seen a little from above.
void EffectEditorManager::ShowAsInGame(bool isOnCourt) {
    // Effects of a match are measured in metres, so they grow by 40. Those of the interface keep
    // their size and are seen straight on.
    _effect->GetObject()->SetLocalScale(glm::vec3(isOnCourt ? UnitsPerMetre : 1));
    camera->GetObject()->SetLocalAngles({isOnCourt ? 4 : 0, 0, 0});
}

void EffectEditorManager::MakeEffect(int32_t effectId) {
    MakeEffectForTest(effectId);
    errorText->Off();
    idInput->SetValue(std::to_string(effectId));
    // Remembered so that NextEffect goes on from a typed id too. It is set before the check below,
    // so an effect that can't be made doesn't hold NextEffect up.
    _index = static_cast<int>(std::ranges::find(_effectIds, effectId) - _effectIds.begin());
    if (!_effect) return;
    _effect->Play();
    StartRoutine(_coEffectPlayTime, CoEffectPlayTime());
}

Routine EffectEditorManager::CoEffectPlayTime() {
    // _effect is looked at again after each wait, as it may have gone in the meantime.
    for (float time = 0; _effect && time < _effect->Duration; time += Clock::Delta()) {
        char text[32];
        std::snprintf(text, sizeof text, "%.2f", double(time));
        timeText->SetText(text);
        co_await NextFrame();
    }
}

void EffectEditorManager::NextEffect() {
    // After the last comes the first: with five effects, index 4 leads to 5 % 5 = 0. The check for
    // an empty list also prevents a division by 0.
    if (!_effectIds.empty()) MakeEffect(_effectIds[static_cast<size_t>(_index + 1) % _effectIds.size()]);
}

void EffectEditorManager::ClickMakeEffect() {
    int32_t effectId = IntIn(*idInput);
    if (std::ranges::binary_search(_effectIds, effectId)) return MakeEffect(effectId);
    DestroyEffect();
    ShowError(FormatText("effect.xml에 [ClassId : {0}] 이펙트가 없습니다.", idInput->Value()));
}

void EffectEditorManager::PlayEffect() {
    ClickMakeEffect();
    // If _effect is there, ClickMakeEffect has found the typed id in the list, so the table has
    // its row.
    if (_effect) SoundManager::PlaySfxSound(InfoManager::EffectInfos().At(IntIn(*idInput))->PlaySound, false);
}

void EffectEditorManager::ShowError(const std::string& text) {
    errorText->SetText(text);
    errorText->On();
}

void EffectEditorManager::SetLanguage(int index) {
    LanguageManager::Init(static_cast<LanguageCode>(index + 1));
    LanguageManager::UpdateExternalLanguage();
}

void EffectEditorManager::ChangeLanguage() {
    SetLanguage(languageDropdown->Index());
    // The effect is made anew, so that it is built in the language just chosen.
    if (!idInput->Value().empty()) ClickMakeEffect();
}

// ---- How much is seen ----

void EffectEditorManager::SetCameraSize(int32_t size) {
    // At least 1, so that the view never shrinks to nothing. The result is written back below: a
    // typed 0 turns into 1.
    _cameraSize = std::max(size, 1);
    camera->Size = static_cast<float>(_cameraSize) * UnitsPerMetre;
    cameraSizeInput->SetValue(std::to_string(_cameraSize));
}

void EffectEditorManager::ClickSetCameraSize() { SetCameraSize(IntIn(*cameraSizeInput)); }

int32_t EffectEditorManager::GetNextSize(int32_t size, bool isMore) {
    int32_t next = size;
    // With presets 10, 5, 3 and size 4, more passes 10 and ends at 5, the nearest above; less
    // returns 3, the first one below. Past either end the size stays as it is.
    for (int32_t preset : CameraSizePreset) {  // from the largest on
        if (isMore && preset > size) next = preset;
        if (!isMore && preset < size) return preset;
    }
    return next;
}

// ---- All effects ----

template <class Check>
void EffectEditorManager::CheckAll(Check check) {
    // Each effect is made again in each language, as its text may differ. There is no wait between
    // them, so all of it happens within one call.
    for (LanguageCode code : EnumMembers<LanguageCode>()) {
        SetLanguage(static_cast<int>(code) - 1);
        for (int32_t effectId : _effectIds) {
            MakeEffectForTest(effectId);
            if (_effect) check(effectId);
        }
    }
    // The dropdown was not touched on the way, so it still knows the language to go back to.
    SetLanguage(languageDropdown->Index());
    DestroyEffect();
}

// They are drawn after their names: one without a name, or without its text in a language, shows nothing of
// its own.
void EffectEditorManager::CheckTexture() {
    CheckAll([this](int32_t effectId) {
        bool isNamed = !InfoManager::EffectInfos().At(effectId)->FileName.empty();
        if (!isNamed || (_effect->HasLabel && _effect->Name.empty()))
            Log::Info(FormatText(" >> {0} / {1}: Null Main Texture", effectId, _effect->GetObject()->Name()));
    });
    Log::Info("Check Done");
    ShowError("Check Done");
}

void EffectEditorManager::TestEffect() {
    CheckAll([this](int32_t effectId) {
        const Object& object = *_effect->GetObject();
        if (object.ChildCount() > 0)
            Log::Info(FormatText(" #{0}: {1}", effectId, object.GetChild(0)->Name()));
        // A renderer and its material belong together: both or neither is fine, one without the
        // other is logged.
        bool isOn = _effect->IsEnabled(), hasMaterial = _effect->SharedMaterial() != nullptr;
        if (!isOn && hasMaterial) Log::Error(FormatText(" >> {0}: Renderer off & Material On", effectId));
        if (isOn && !hasMaterial) Log::Error(FormatText(" >> {0}: Renderer on & Material Off", effectId));
    });
    for (const std::string& name : Engine::Get<Media>().GetLengths().Names(LengthKind::Effect)) {
        std::string start = name.substr(0, name.find('*'));
        bool isUsed = std::ranges::any_of(_effectIds, [&](int32_t effectId) {
            std::string id = std::to_string(effectId);
            // A shorter start means that the name has a star. Then the part before it is enough:
            // 205* fits 205 and 2051, while a plain 205 fits that id alone.
            return start.size() < name.size() ? id.starts_with(start) : id == name;
        });
        if (!isUsed) Log::Error("effect.xml에서는 삭제되었으나 svn에 남아있는 이펙트: " + name);
    }
    Log::Info(" Test Done << ");
    ShowError(" Test Done << ");
}

}  // namespace vyr
