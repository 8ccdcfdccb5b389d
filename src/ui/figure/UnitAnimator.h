// The figure of a unit: its animations, its eyes, and how its surface looks.
//
//   UnitAnimator* figure = UnitAnimator::MakeNewUnit(unitClassId, schoolId, false, false, 0);
//   figure->GetObject()->SetParentAtOrigin(place);
//   figure->PlayAni(UnitAniType::Receive);  // then it waits again
#pragma once
#include <functional>
#include <glm/vec4.hpp>

#include "data/enums/CameraLayer.h"
#include "data/tables/UnitModelInfo.h"
#include "engine/Component.h"
#include "engine/draw/Color.h"

namespace engine {
class Animator;
class Figure;
class Material;
enum class Mood;
struct FigureLook;
}  // namespace engine

namespace vyr {

class CommonEffect;
enum class ShaderType : int32_t;

ENUM(UnitOutlineType, int32_t, Normal, Focus)

class UnitAnimator : public Component {
  public:
    // In the uniform of its school. A costume model above 0 takes the place of the unit's usual one; a
    // flipped figure moves like its image in a mirror.
    static UnitAnimator* MakeNewUnit(int32_t unitClassId, int32_t schoolId, bool useFlip, bool isAway,
                                     int32_t costumeModelId);
    static UnitAnimator* MakeNewCoach(int32_t coachClassId, int32_t schoolId, bool useFlip);
    // A model that belongs to nobody: in its own costume, or in the uniform of a school.
    static UnitAnimator* MakeUnitAnimator(int32_t modelClassId, int32_t schoolId, bool useFlip,
                                          bool isUseOriginCloth, bool isAway, bool isLibero);

    // ---- Animations; units hit with their own hand ----

    void PlayAni(UnitAniType type, float normalizedTime = 0);  // from its start, or from a part of it
    UnitAniType LastPlayAni() const { return _lastPlayAni; }
    bool IsWaiting() const { return _isWaiting; }  // it stands and does nothing
    void SetAniSpeed(float speed);
    void ResetAniSpeed() { SetAniSpeed(1); }
    void SetIgnoreTimeScale(bool ignore);
    // Another clip for an animation; an empty name stands for the usual one.
    void SetCustomAni(UnitAniType slot, const std::string& aniName);
    void ResetCustomAni(UnitAniType slot) { SetCustomAni(slot, ""); }
    // When the slot's present clip touches the ball, and where: from the figure, in its axes.
    void SetTouch(UnitAniType slot, float time, glm::vec3 place);
    void SetServeFinishedAction(std::function<void()> action) { _serveFinishedAction = std::move(action); }
    void SetWaitAction(std::function<void()> action) {
        _waitAction = std::move(action);
    }                   // it stands and waits again
    // From now on it does this in place of waiting, with that face; calm eyes move as usual.
    void Act(const std::string& clip, Mood face);
    void SetWaiting();  // an action has ended: the serve's action hears of it first, then the one above

    // ---- Eyes and health ----

    bool eyeLock = false;     // animations don't change the eyes
    void SetFace(Mood face);  // it stays; a calm one moves as usual
    void InitEye();        // the usual ones
    // Until they end; those that loop, until the next animation
    void SetCustomEyeData(UnitModelInfo::EyeWrapData eyes);
    void UpdateEye(float dt);  // done in each frame, unless they are locked
    void SetHealth(float health, bool isIgnoreEffectDelay = false);  // 0 to 100; below 50 it looks tired
    bool IsFatigueHealth() const;
    void SetShowHealthEffect(bool isShown);  // what a tired figure has about it

    // ---- Look ----

    void SetLayer(CameraLayer layer);
    void SetOutline(UnitOutlineType type);
    UnitOutlineType CurrentOutlineType() const { return _outlineType; }
    // Around who matters most, usually thin and gold.
    static constexpr Color Gold = Color::Hex(0xFFD45C);
    void SetRim(Color color, float size = 5);
    void SetShadowDir(glm::vec4 direction);
    void SetMaterialFloat(std::string_view key, float value);  // "_Alpha" fades it
    engine::Material& Material() const;
    void ChangeShader(ShaderType type);
    void SetForceRenderQueue(int queue);  // among widgets: see Widget::DrawQueue
    void SetCloth(int32_t clothId);       // of a school, or a costume
    bool isIgnoreGraphicLevel = false;    // as fine as it can be, whatever the player chose
    void RefreshModelInfo();              // reads its row again, for tools that change it

    // ---- Parts ----

    const UnitModelInfo& ModelInfo() const { return *_modelInfo; }
    // None when it has no such.
    Object* GetBone(std::string_view name) const {
        return GetObject()->Find(name);
    }
    Object* PelvisTran() const;
    Object* ServeTran() const;  // where it holds the ball before a serve
    const Ref<engine::Animator>& Animator() const { return _animator; }
    const Ref<Figure>& SkinnedMeshRenderer() const { return _figure; }

    void OnStep() override;

    // ---- nobody uses these so far ----

    void MakeHealthEffect();  // shows it at once

  private:
    static UnitAnimator* Make(const UnitModelInfo& model, const FigureLook& look, bool useFlip);
    void AddStates();
    void RefreshGraphicLevel();
    UnitAniType HandAni(UnitAniType type) const;
    const char* Stance() const;
    void StartEyes(UnitAniType type);
    void BeginEyes();
    void RefreshAniEffect();

    Ref<engine::Animator> _animator;
    Ref<Figure> _figure;
    const UnitModelInfo* _modelInfo = nullptr;
    std::function<void()> _serveFinishedAction, _waitAction;
    UnitAniType _lastPlayAni{};
    bool _isWaiting = false;
    UnitOutlineType _outlineType{};

    std::optional<UnitModelInfo::EyeWrapData> _eyes;  // those that move
    float _eyeTime = 0;                               // below 0: they have yet to begin
    size_t _nextEye = 0;

    int32_t _clothId = 0;
    int _graphicVersion = -1;  // the one that it is drawn for
    float _health = 100;
    bool _isHealthEffectShown = true;
    Ref<CommonEffect> _aniEffect;  // of the present animation
    int32_t _aniEffectId = 0;
    float _tiredDelay = 0;  // until the effect of a tired figure begins
};

}  // namespace vyr
