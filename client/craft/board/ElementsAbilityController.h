#pragma once

#include "client/craft/animation/CustomAnimation.h"
#include "client/craft/rules/Abilities.h"

namespace Trelvane::Client
{
    struct ElementCover;

    // Shows what an awake element can do as signs on its neighbours; a tap on one casts it.
    struct ElementsAbilityController : Component
    {
        struct AbilityShow
        {
            Link<CustomAnimation> AbilityObject;
            AbilityOffer Offer;
        };

        static inline Link<ElementsAbilityController> I;

        std::vector<AbilityShow> AbilitysAnimation;
        FIELDS_AFTER(Component)

        void ShowElementAbilitys(const Ref<BoardElement>& caster, bool force);
        void ClearAbilityShow();

        void OnWake() override { I = this; }
        void OnStart() override;
    };
}
