/*
 * Writes words from the language tables into objects that the caller has built, and keeps nothing
 * itself.
 */
#include "ui/effect/EffectTextManager.h"

#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/tables/EffectTextInfo.h"
#include "data/tables/LanguageManager.h"
#include "engine/world/ParticleEffect.h"
#include "engine/world/Timeline.h"

namespace vyr {

void EffectTextManager::SetEffectTextPref(ParticleEffect& effect, const EffectTextInfo& textInfo) {
    effect.Name = LanguageManager::GetTypeText(LanguageType::EffectText, textInfo.ClassId);
    effect.HasLabel = true;
}

void EffectTextManager::SetSkillTimelineText(const Timeline& timeline, int32_t skillClassId) {
    const SkillInfo* skill = InfoManager::SkillInfos().Find(skillClassId);
    // The lookup is by name below the timeline's object. An unknown skill, a missing object or one
    // without a TextRenderer all end in a null text, and the timeline stays as it was.
    Object* object = timeline.GetObject()->Find("SkillNameText");
    TextRenderer* text = skill && object ? object->GetComponent<TextRenderer>() : nullptr;
    if (text) text->Text = GameTexts::GetSkillName(*skill);
}

}  // namespace vyr
