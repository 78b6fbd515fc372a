/*
 * Fills a row with one ability cell for each slot of a hero and turns a tap on a cell into a click
 * on that ability elsewhere. OnWake makes the cells once, and Show afterwards only refills them.
 * Both number the slots alike, energy by energy, so the position of a child in the row is the sole
 * link between a cell and its ability.
 */
#include "client/heroes/overview/OverviewAbilityRow.h"

#include "base/Records.h"
#include "client/heroes/growth/AbilityCell.h"
#include "client/heroes/growth/AbilitySlots.h"
#include "client/heroes/menu/LeftPanelController.h"
#include "client/heroes/outfit/HeroUIController.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "common/equipment/abilities/EAbilityEnergy.h"
#include "common/protocol/ESubScreen.h"
#include "platform/objects/Clone.h"

namespace Trelvane::Client
{
    RECORDS(OverviewAbilityRow)

    namespace
    {
        constexpr int Count = CharacterAbilities::AbiCount;
    }

    void OverviewAbilityRow::OnWake()
    {
        // With six slots for each energy, slot 8 belongs to energy 1 and is its ability 2: 8 / 6
        // and 8 % 6.
        for (int slot = 0; slot < AbilitySlots::Energies * Count; ++slot)
            SceneComponentsExt::AddListener(
                *Clone(SlotPrefab, {.Parent = &GetObject()}),
                [slot]
                {
                    // Beside the characteristics they lead to the page that has the choice.
                    const auto& menu = LeftPanelController::I;
                    if (menu && menu->IsActive() && menu->CurrentView == ESubScreen::InnerStats)
                        menu->OnMenuButtonsClick(1);
                    // The page is switched first and the click is passed on after it. Without a
                    // HeroUIController the tap goes no further.
                    if (HeroUIController::I)
                        HeroUIController::I->OnAbilityButtonClick(static_cast<EAbilityEnergy>(slot / Count),
                                                                  slot % Count);
                });
    }

    void OverviewAbilityRow::Show(CharacterAbilities abilities)
    {
        // Before OnWake there are no children, so an early call shows nothing and has to be
        // repeated. A child without an AbilityCell, or one put between the cells, would break the
        // numbering.
        for (int slot = 0; slot < GetObject().ChildCount(); ++slot)
        {
            const auto energy = static_cast<EAbilityEnergy>(slot / Count);
            GetObject().Child(slot)->GetComponent<AbilityCell>()->Show(
                abilities.GetEnergyAbilyties(energy)[static_cast<size_t>(slot % Count)], energy);
        }
    }
}
