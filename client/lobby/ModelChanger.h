#pragma once

#include "common/player/heroes/Character.h"
#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    enum class EArmorType : int;
    enum class EHeroRace : int;
    enum class EMob : int;

    struct BaseArmor;
}

namespace Trelvane::Client
{
    // The hero's figure in the lobby. It stands on a stage of its own, which only the camera there sees.
    struct ModelChanger : Component
    {
        static constexpr int ModelLayer = 29;

        static inline Link<ModelChanger> I;

        Link<Object> ModelHolder;

        FIELDS_AFTER(Component, ModelHolder)

        void OnUpdateEquipment(); // the selected hero, as he is dressed now
        void ChangeModel(const BaseArmor& armor, EMob hero);
        void ChangeModel(EHeroRace race, EArmorType armorType, EMob hero);
        void ChangeModel(Object* figure, EMob hero); // none clears the stage
        void Dress(const Character& hero);           // with the weapons that he holds, not those of his kind
        void Turn(float degrees);                    // as the player's finger does

        void OnWake() override;

    private:
        Link<Object> shown_; // the template
        EMob shownHero_{};
    };
}
