#pragma once

#include "client/ui/PoolInstancer.h"
#include "common/player/bonuses/UseAbilities.h"

namespace Trelvane::Common
{
    struct Building;
}

namespace Trelvane::Client
{
    struct TerraDataBehaviour;
    struct UseAbilityController;

    // The bar of the hero's abilities. Its order and the times of their last use are kept on the device.
    struct ActionsPanelController : Component
    {
        static constexpr const char* UseAbilitiesPath = "UseAbilities";

        static inline Link<ActionsPanelController> I;

        Required<UseAbilityController> AbilityPrefab;
        Required<Object> AbilityRoot;

        FIELDS_AFTER(Component, AbilityPrefab, AbilityRoot)

        UseAbilities Abilities;
        PoolInstancer<UseAbility, UseAbilityController> Buttons;

        void OnWake() override;
        void OnEnable() override;

        bool CastAbility(EUseAbility ability); // false when the bar lacks it, or it has not recovered
        void ShowHideAbilities();
        void ChangeAbilities();
        void EverySecond();
        void Save();
        void Load();
        void ActiveButton(EUseAbility ability); // it may be cast at once
        UseAbilityController* GetAbilityButton(EUseAbility ability) const;
        UseAbilityController* CapsuleButton() const { return GetAbilityButton(EUseAbility::Capsule); }

        // Strikes at a terra across the border.
        void Show(EUseAbility ability, bool show);
        void ShowRadar(TerraDataBehaviour* terra);
        void ShowHarvester(TerraDataBehaviour* terra);
        Ref<Building> GetRadar();
        Ref<Building> GetHarvester();
        TerraDataBehaviour* GetTargetTerra(); // the one under the hero until another is chosen

        // These two are also buttons of the player's bar, where they need no time to recover.
        void NoAllies();
        bool ReverseAttack(); // false when none is planned

    private:
        bool DoCastAbility(EUseAbility ability);
        TerraDataBehaviour* GetForeignTarget();
        bool HarvesterAttakClick();
        bool RadarAttakClick();
        bool ShockWave();

        Link<TerraDataBehaviour> targetTerra_;
    };
}
