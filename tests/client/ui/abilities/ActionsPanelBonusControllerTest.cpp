/*
 * Overwrites one place of the ability bar at a time and checks that the spare panel then offers
 * the ability that has lost its place.
 */
#include "client/ui/abilities/ActionsPanelBonusController.h"

#include "client/ClientFixture.h"
#include "client/ui/abilities/ActionsPanelController.h"
#include "client/ui/abilities/UsePanelController.h"
#include "platform/input/Input.h"
#include "platform/interface/Interface.h"
#include "platform/objects/Clone.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Client
{
    struct ActionsPanelBonusControllerTest : ClientFixture
    {
    };

    TEST_F(ActionsPanelBonusControllerTest, WhatWasDraggedOffTheBarCanBeFetchedBack)
    {
        const Input pointer;
        const Interface screen{{1280, 720}};
        auto* console = Clone(Templates::Find("UI/World/Console"));
        console->GetComponent<UsePanelController>()->Root->SetActive(true);
        auto& bar = *ActionsPanelController::I;
        auto& spare = *console->GetComponentBelow<ActionsPanelBonusController>(true);
        spare.SetActive(true);
        for (const auto& ability : UseAbilities::Create().Abilities)
        {
            // The bar is filled anew in each round, so that one place at most differs from the
            // default set. GetAbility points into the bar's own list, so the assignment replaces
            // the entry there.
            bar.Abilities = UseAbilities::Create();
            *bar.Abilities.GetAbility(ability.Type) = {EUseAbility::Jump, 3}; // and the game was closed then
            // Emptied, so that whatever is found after ShowBonus was put there by this call and
            // not by the round before.
            spare.Abilities = {};
            spare.ShowBonus();
            EXPECT_TRUE(spare.Abilities.GetAbility(ability.Type)) << NameOf(ability.Type);
            EXPECT_EQ(spare.Abilities.Abilities.size(), UseAbilities::All().size());
        }
    }
}
