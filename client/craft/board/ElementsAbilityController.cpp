/*
 * Puts a looping, tappable sign on the target cell of each offer the rules give for a caster, and
 * turns a tap into a cast. The list of shown signs is the shared state. A new show empties it
 * first, a tap empties it before casting, and the four board events empty it unless the evil side
 * is acting.
 */
#include "client/craft/board/ElementsAbilityController.h"

#include "base/Records.h"
#include "client/craft/session/CraftController.h"
#include "platform/interface/PointerTrigger.h"

namespace Trelvane::Client
{
    RECORDS(ElementsAbilityController)

    namespace
    {
        const char* SignOf(const AbilityOffer& offer)
        {
            switch (offer.Ability)
            {
            // The only sign that depends on the caster's side: a good caster shows "TurnGood",
            // another one "TurnEvil".
            case EElementAbility::Convert: return offer.Caster->IsGood() ? "TurnGood" : "TurnEvil";
            case EElementAbility::Attack: return "colored_scanline/treschina";
            case EElementAbility::Duel: return "combat/swords_half";
            case EElementAbility::Explosion: return "Pre-explosion";
            default: return "exchange";
            }
        }
    }

    void ElementsAbilityController::OnStart()
    {
        auto& craft = *CraftController::I;
        const auto clear = [this]
        {
            // During the evil king's action his signs must stay up whatever is clicked;
            // EvilElementController takes them down itself when his turn ends.
            if (!CraftController::I->Evil.IsAction)
                ClearAbilityShow();
        };
        for (auto* event : {&craft.OnClickCell, &craft.OnClickElement, &craft.OnClickChip, &craft.OnMoveElement})
            event->Add(this, clear);
    }

    void ElementsAbilityController::ShowElementAbilitys(const Ref<BoardElement>& caster, bool force)
    {
        ClearAbilityShow();
        auto& craft = *CraftController::I;
        for (const auto& offer : craft.Ability.Offers(caster, force))
        {
            auto& sign = craft.CreateAnimationForAtlass(
                craft.WorldOf(offer.Target->Place()), *UILinks::I->AbilityShowUI,
                std::string("Craft/Animations/Abilitys/Shows/") + SignOf(offer), {.IsLoop = true});
            sign.GetObject().Name = "Ability" + NameOf(offer.Ability);
            sign.Picture().TakesTouches = true;
            sign.KeepsSize = true;
            sign.Picture().Area().SetSize(CellCover::Size);
            sign.GetObject().AddComponent<PointerTrigger>().Click.Add(
                this,
                [this, offer](const PointerEvent&)
                {
                    ClearAbilityShow();
                    CraftController::I->Ability.TryCast(offer.Caster->Place(), offer.Target->Place());
                });
            AbilitysAnimation.push_back({&sign, offer});
        }
    }

    void ElementsAbilityController::ClearAbilityShow()
    {
        // The list is emptied before the first sign is destroyed, so the member holds no
        // half-cleared entries. A sign that has already gone is skipped.
        for (const auto& shown : std::exchange(AbilitysAnimation, {}))
            if (shown.AbilityObject)
                shown.AbilityObject->DestroyObject();
    }
}
