/*
 * Keeps the bar of abilities: loads it, draws its buttons, runs casts and stores the result.
 * Abilities is the master list, and buttons hold copies that EverySecond refreshes. A press goes
 * through CastAbility to DoCastAbility, and a success stamps the time of use before the buttons
 * and the stored list are brought up to date. Strikes across the border join the bar on demand and
 * share one remembered target.
 */
#include "client/ui/abilities/ActionsPanelController.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/ui/abilities/ActionsPanelBonusController.h"
#include "client/ui/abilities/UseAbilityController.h"
#include "common/player/Times.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/buildings/PlayerBuildings.h"
#include "common/timers/TimerRestore.h"
#include "common/util/Saver.h"

namespace Trelvane::Client
{
    RECORDS(ActionsPanelController)

    void ActionsPanelController::OnWake()
    {
        I = this;
        // Has to come before OnEnable, which draws the list at once.
        Load();
    }

    void ActionsPanelController::OnEnable()
    {
        Listen(TimerRestore::EverySecond, &ActionsPanelController::EverySecond);
        Listen(GameEvents::OnChangeAbilities, &ActionsPanelController::ChangeAbilities);
        Listen(GameEvents::OnPlayerEnter, &ActionsPanelController::ShowHideAbilities);
        // The events announce later changes, so the first drawing is made by hand.
        ShowHideAbilities();
    }

    void ActionsPanelController::Load()
    {
        // With nothing stored the bar starts from the default list.
        Abilities = Saver::I->Load<UseAbilities>(UseAbilitiesPath).value_or(UseAbilities::Create());
    }

    void ActionsPanelController::Save()
    {
        Saver::I->Save(UseAbilitiesPath, Abilities);
    }

    void ActionsPanelController::ShowHideAbilities()
    {
        // Before the player has both land and a hero there is nothing to judge by, so the list is
        // drawn as it is. OnPlayerEnter brings another pass.
        if (auto& model = *PlayerModel::I; model.Terra && model.Character)
            Abilities.ShowHideAbilities(*model.GetBuildings(), *model.Character);
        Buttons.ShowAll(Abilities.Abilities, *AbilityPrefab, *AbilityRoot,
                        [this](const UseAbility& ability, UseAbilityController& button)
                        {
                            // The press keeps the type by value and not the entry, whose place in
                            // the list may change after a swap.
                            button.Show(ability,
                                        [this, type = ability.Type]
                                        {
                                            AudioCollection::UiClick();
                                            CastAbility(type);
                                        });
                        });
    }

    void ActionsPanelController::ChangeAbilities()
    {
        ShowHideAbilities();
        Save();
    }

    void ActionsPanelController::EverySecond()
    {
        Buttons.ForAllActive(
            [this](UseAbilityController& button)
            {
                // Without this copy a button would go on counting from the time of use it was
                // drawn with.
                if (const auto* ability = Abilities.GetAbility(button.Ability.Type))
                    button.Ability = *ability;
                button.EverySecond();
            });
    }

    bool ActionsPanelController::CastAbility(EUseAbility ability)
    {
        const auto* entry = Abilities.GetAbility(ability);
        if (!entry || !entry->CanSpell() || !PlayerLinks::IsPlayer)
            return false;
        // A refused cast leaves the time alone, so the ability stays ready.
        if (DoCastAbility(ability))
            Abilities.GetAbility(ability)->LastUseTime = Times::Now;
        EverySecond();
        Save();
        // True means that the ability was ready and was tried, even if DoCastAbility refused it.
        return true;
    }

    void ActionsPanelController::ActiveButton(EUseAbility ability)
    {
        // Changes the list alone; the button follows at the next EverySecond.
        if (auto* entry = Abilities.GetAbility(ability))
            entry->ActiveUseAbility();
    }

    UseAbilityController* ActionsPanelController::GetAbilityButton(EUseAbility ability) const
    {
        // The pool may hold empty places, hence the null test. The result is null when no button
        // has this ability.
        const auto found = std::ranges::find_if(Buttons.Instances, [ability](const auto& button)
                                                { return button && button->Ability.Type == ability; });
        return found == Buttons.Instances.end() ? nullptr : found->Get();
    }

    // ---- strikes across the border ----

    void ActionsPanelController::Show(EUseAbility ability, bool show)
    {
        constexpr float day = 86400;
        // A false does not take a button away; it just skips adding and animating it.
        if (!show)
            return;
        if (!Abilities.GetAbility(ability))
        {
            Abilities.AddAbility(ability, day);
            // Gives the new entry a button, which the lookup below dereferences.
            ShowHideAbilities();
        }
        const auto& button = *GetAbilityButton(ability);
        SceneComponentsExt::ActivateAndAnimate(*button.Button, button.Ability.CanSpell(), 3, false);
    }

    void ActionsPanelController::ShowRadar(TerraDataBehaviour* terra)
    {
        // Stored even when no radar is in reach. A null clears the choice, and the next
        // GetTargetTerra takes the land under the hero.
        targetTerra_ = terra;
        Show(EUseAbility::Bombs, GetRadar() != nullptr);
    }

    void ActionsPanelController::ShowHarvester(TerraDataBehaviour* terra)
    {
        // Must be set before the condition below, because GetHarvester measures from the
        // remembered target.
        targetTerra_ = terra;
        Show(EUseAbility::Nuclear,
             terra && GetHarvester() && terra->Data->IsCanDestroy() && !terra->IsInDestroyList &&
                 !GlobalMapGenerator2::Model->Buildings.IsTerraProtectedFromDestroy(terra->Data->GetPosition()));
    }

    Ref<Building> ActionsPanelController::GetRadar()
    {
        return PlayerModel::I->GetBuildings()->RadarInRadius(true);
    }

    Ref<Building> ActionsPanelController::GetHarvester()
    {
        const auto* terra = GetTargetTerra();
        return terra ? PlayerModel::I->GetBuildings()->HarvesterInRadius(terra->Data->GetPosition(), true) : nullptr;
    }

    TerraDataBehaviour* ActionsPanelController::GetTargetTerra()
    {
        // The land found here is remembered too, so it remains the target after the hero walks on,
        // until ShowRadar or ShowHarvester sets another.
        if (!targetTerra_)
            targetTerra_ = PlayerLinks::GetTerraUnderPlayer();
        return targetTerra_;
    }
}
