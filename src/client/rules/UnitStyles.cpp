// What ScreenStyles does for the backdrops of units, and for effects among widgets.
#include "client/ClientHost.h"
#include "client/rules/ScreenStyles.h"
#include "core/common/Numbers.h"
#include "data/tables/LanguageManager.h"
#include "engine/Object.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Sprite.h"
#include "engine/world/Material.h"
#include "engine/world/ParticleEffect.h"

namespace vyr {

// The kind's name in small letters picks the pictures: UnitType::Buff loads
// "UnitBackGround/buff_bg_2" and sets the sprite "crow_small_buff", so a new kind needs files and
// sprites named that way. Single members may be null and are skipped; the two crow lists must hold
// no null entries.
void ScreenStyles::SetUnitBackGroundImg(UnitType type, const UnitBackground& background) {
    bool isVyrTv = type == UnitType::VyrTV;
    if (background.VyrTvObj) background.VyrTvObj->SetActive(isVyrTv);
    if (background.NotVyrTvObj) background.NotVyrTvObj->SetActive(!isVyrTv);
    ClientHost& host = ClientHost::Get();
    std::string name = ToLower(EnumName(type));
    if (background.Bg) host.SetExternalTexture(*background.Bg, "UnitBackGround/" + name + "_bg_2");
    if (background.BgDeco) host.SetExternalTexture(*background.BgDeco, "UnitBackGround/" + name + "_bg_1");
    for (Sprite* small : background.SmallCrow) small->SetName("crow_small_" + name);
    for (Picture* big : background.BigCrow) {
        host.SetExternalTexture(*big, "UnitBackGround/" + name + "_crow");
        // Buff gets a darker grey than the other kinds; the second value is the same for all.
        big->SetColor(Color::Grey(type == UnitType::Buff ? 0.85f : 1, 0.3f));
    }
}

// Names of some kinds are written on the sprite.
std::string ScreenStyles::GetUnitTypeSpriteName(const std::string& spriteName, UnitType type) {
    // The kind keeps its capitals and the language does not: "icon_" with Special gives
    // "icon_Special_" and the language code in small letters, with a kind outside the list just
    // "icon_" and its name.
    std::string name = spriteName + EnumName(type);
    switch (type) {
        case UnitType::Buff:
        case UnitType::Special:
        case UnitType::Legend:
        case UnitType::VyrTV:
        case UnitType::Fan: return name + "_" + ToLower(EnumName(LanguageManager::Code()));
        default: return name;
    }
}

// Takes the modifier that the effect already has and adds one only when there is none, so a second
// call changes its settings instead of stacking another.
RenderQueueModifier* ScreenStyles::AddRenderQueueModifier(ParticleEffect& effect, Widget* target,
                                                          RenderQueueModifier::RenderType type,
                                                          bool isUseNewMaterial) {
    RenderQueueModifier* modifier = effect.GetComponent<RenderQueueModifier>();
    if (!modifier) modifier = effect.GetObject()->AddComponent<RenderQueueModifier>();
    modifier->Set(target, type, isUseNewMaterial);
    return modifier;
}

// The queue is written into the shared material, so other renderers that use the same material
// move with it. Renderers without one are skipped.
void ScreenStyles::SetRenderQueue(ParticleEffect& effect, int32_t queue) {
    for (Renderer* renderer : effect.GetObject()->GetComponentsInChildren<Renderer>(true)) {
        if (const auto& material = renderer->SharedMaterial()) material->Queue = queue;
    }
}

// Tags are compared as text and must be spelt exactly like the enum value.
bool ScreenStyles::IsTag(const Object& object, TagType type) { return object.Tag() == EnumName(type); }

}  // namespace vyr
