/*
 * Keeps the button of one ability in step with the player's state. Show stores the ability and
 * sets picture, click and visibility, then has EverySecond and OnUpdate fill in the rest from the
 * stored Ability, so it must be stored before they run. EverySecond deals with readiness and
 * reload, while OnUpdate deals with what the player owns and also runs on the events joined in
 * OnWake.
 */
#include "client/ui/abilities/UseAbilityController.h"

#include "base/Records.h"
#include "client/battle/units/Person.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/ImageExt.h"
#include "common/player/Player.h"
#include "common/terra/holding/TerraPlayer.h"
#include "platform/interface/LayoutGroup.h"

namespace Trelvane::Client
{
    RECORDS(UseAbilityController)

    namespace
    {
        constexpr Color Lacking{0.35F, 0.4F, 0.5F, 1}; // what the player has none of; the panel fades, so no opacity

        // What a cast uses up.
        EBonus BonusOf(EUseAbility ability)
        {
            switch (ability)
            {
            case EUseAbility::Speedup:
            case EUseAbility::Jump: return EBonus::B06Jetpack;
            case EUseAbility::Capsule: return EBonus::HealBox;
            case EUseAbility::UskorTriggers: return EBonus::UskorTriggers;
            case EUseAbility::BDestroyMany: return EBonus::BDestroyMany;
            case EUseAbility::BClearTriggers: return EBonus::BClearTriggers;
            case EUseAbility::BDamageLaser: return EBonus::BDamageLaser;
            case EUseAbility::BHealBuildings: return EBonus::BHealBuildings;
            case EUseAbility::B18ShockWave: return EBonus::B18ShockWave;
            // OnUpdate takes None as having no stock to count, so an ability left out of this list
            // is never coloured as lacking.
            default: return EBonus::None;
            }
        }
    }

    namespace
    {
        bool IsHeroHurt()
        {
            constexpr float badly = 0.5F;

            const auto& hero = PlayerLinks::PlayerPerson;
            // A missing or dead hero is not hurt, and exactly half of his health does not count
            // yet.
            return hero && !hero->IsDead() && hero->GetHealthCoef() < badly;
        }
    }

    void UseAbilityController::OnWake()
    {
        ServerController::Game->OnUpdateBonuses.Add(this, &UseAbilityController::OnUpdate);
        ServerController::Game->OnUpdateCounters.Add(this, &UseAbilityController::OnUpdate);
        PlayerModel::I->OnUpdatePlayerProfile.Add(this, &UseAbilityController::OnUpdate);
    }

    void UseAbilityController::Show(const UseAbility& ability, std::function<void()> onClick)
    {
        // Must be compared before Ability is overwritten. OnUpdate recolours only abilities that
        // use up a bonus, so a button that passes from a lacking Capsule to Map would stay dim
        // without this.
        if (ability.Type != Ability.Type) // the colour may tell the state of the one before
            Image->Color = Color::White.WithAlpha(Image->Alpha());
        Ability = ability;
        Image->Sprite = ability.Type == EUseAbility::None ? nullptr : ImageExt::GetSprite(ability.Type);
        Image->SetEnabled(Image->Sprite != nullptr);
        SceneComponentsExt::SetOnDown(*Button, std::move(onClick), true);
        SceneComponentsExt::ShowHideChilds(GetObject(), ability.Show);
        // Hiding the children alone would leave a gap in the layout, so the place is given up too.
        GetObject().GetOrAddComponent<LayoutItem>().IsIgnored = !ability.Show;
        EverySecond();
        OnUpdate();
    }

    void UseAbilityController::EverySecond()
    {
        constexpr float swell = 1.2F, beat = 0.3F;

        Button->SetInteractable(Ability.CanSpell());
        // Without a restore time there is nothing to wait for, so the fill is whole and Progress
        // is not asked.
        Reload->FillAmount = Ability.RestoreTimeSeconds > 0 ? Ability.Progress() : 1;
        if (Ability.Type == EUseAbility::Capsule && IsHeroHurt() && Ability.CanSpell() &&
            PlayerModel::I->Player->Bonuses.Count(EBonus::HealBox) > 0)
            SceneComponentsExt::DOScaleAnimationSaveScale(GetTransform(), 1, swell, beat);
    }

    void UseAbilityController::OnUpdate()
    {
        const auto& model = *PlayerModel::I;
        if (const auto bonus = BonusOf(Ability.Type); bonus != EBonus::None)
        {
            const int held = model.Player->Bonuses.Count(bonus);
            // So that what he has is found at a glance.
            Image->Color = (held > 0 ? Color::White : Lacking).WithAlpha(Image->Alpha());
            Reload->SetEnabled(held > 0);
            Count->Content = std::to_string(held);
            return;
        }
        // Switched on again, since the button may have shown a bonus with none held before.
        Reload->SetEnabled(true);
        Count->Content =
            Ability.Type == EUseAbility::Map && model.TerraPlayer ? std::to_string(model.Counters().TerraCount) : "";
    }
}
