/*
 * Builds the grid of the hero's ability slots and keeps it in step with his abilities and with the
 * ability open in AbilityViewController. OnWake clones the cells row by row, and from then on a
 * cell's index alone tells its energy and position. A click places the open ability in that slot
 * or, when none is open, takes out the one that is there.
 */
#include "client/heroes/growth/AbilityLeftController.h"

#include <fmt/format.h>

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/heroes/growth/AbilitySlots.h"
#include "client/heroes/growth/AbilityViewController.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "common/equipment/abilities/EAbilityEnergy.h"
#include "common/equipment/abilities/PlayerAbility.h"
#include "common/player/heroes/Character.h"
#include "common/player/heroes/CharacterAbilities.h"
#include "platform/objects/Clone.h"

namespace Trelvane::Client
{
    RECORDS(AbilityLeftController)

    namespace
    {
        constexpr size_t Count = CharacterAbilities::AbiCount;
    }

    void AbilityLeftController::OnWake()
    {
        I = this;
        for (const auto& row : Rows)
            for (int position = 0; position < CharacterAbilities::AbiCount; ++position)
            {
                auto& slot = *Clone(SlotPrefab, {.Parent = row});
                slot.GetObject().Name = fmt::format("{}{}", row->Name, position + 1);
                SceneComponentsExt::AddListener(*slot.Button,
                                                [this, &slot, position] { OnAbilityClick(slot, position); });
                animButtons_.push_back(&slot);
            }
    }

    void AbilityLeftController::OnEnable()
    {
        Listen(PlayerModel::I->OnUpdateAbilities, &AbilityLeftController::Init);
        Init();
    }

    void AbilityLeftController::Init()
    {
        auto& held = PlayerModel::I->Character->Abilities;
        for (size_t i = 0; i < animButtons_.size(); ++i)
        {
            // With six places in a row, index 8 is energy 1, position 2. This holds only while the
            // rows stand in the order of the energies.
            const auto energy = static_cast<EAbilityEnergy>(i / Count);
            animButtons_[i]->Show(held.GetEnergyAbilyties(energy)[i % Count], energy);
        }
        // The centre may not exist yet; that counts as nothing being viewed.
        const auto viewed = AbilityViewController::I ? AbilityViewController::I->ViewedAbi : EAbility::None;
        viewed == EAbility::None ? HideHighlight() : HighlightColumn(viewed);
    }

    void AbilityLeftController::HighlightColumn(EAbility ability)
    {
        const auto energy = PlayerAbilityCollection::Get(ability).Energy;
        const auto first = static_cast<size_t>(AbilitySlots::GetFirstSlot(ability));
        const bool isOwn = AbilityViewController::IsOwn(ability);
        for (size_t i = 0; i < animButtons_.size(); ++i)
        {
            // For an ability whose first slot is 2, positions 2 to 5 in the row of its energy fit.
            // If the hero lacks its class none do, and the whole grid stops taking clicks.
            const bool fits = isOwn && static_cast<EAbilityEnergy>(i / Count) == energy && i % Count >= first;
            animButtons_[i]->Button->SetInteractable(fits);
            animButtons_[i]->Blink(fits ? BlinkTime : 0);
        }
    }

    void AbilityLeftController::HideHighlight()
    {
        for (const auto& slot : animButtons_)
        {
            slot->Button->SetInteractable(true);
            slot->Blink(0);
        }
    }

    void AbilityLeftController::OnAbilityClick(AbilityCell& slot, int position)
    {
        auto& centre = *AbilityViewController::I;
        if (centre.ViewedAbi != EAbility::None)
        {
            // Must be set before the call, which reads the position and then resets it to -1.
            centre.InsertIndex = position;
            return centre.OnGetItClick();
        }
        if (slot.Ability == EAbility::None)
            return;
        PlayerModel::I->RemoveAbility(slot.Ability);
        // Raising the event redraws this grid and the lines in the centre.
        PlayerModel::I->OnUpdateAbilities();
    }
}
