/*
 * Lists the abilities missing from the bar and lets the player trade one of them for one on it.
 * ShowBonus builds the list on first use and draws it; pressing a button remembers its ability and
 * shows the dragged picture; Move then swaps the two entries. It works on the bar's list directly,
 * so the bar must exist first.
 */
#include "client/ui/abilities/ActionsPanelBonusController.h"

#include "base/Records.h"
#include "client/heroes/world/AbilityBonusController.h"
#include "client/ui/abilities/ActionsPanelController.h"
#include "client/ui/abilities/UseAbilityController.h"

namespace Trelvane::Client
{
    RECORDS(ActionsPanelBonusController)

    void ActionsPanelBonusController::OnWake()
    {
        I = this;
    }

    void ActionsPanelBonusController::CreateListAbilities()
    {
        const auto all = UseAbilities::All();
        Abilities = {};
        if (!ActionsPanelController::I->Abilities.GetAbility(EUseAbility::Swords)) // not in the list of all
            Abilities.AddAbility(EUseAbility::Swords, 5);
        for (const auto& entry : all)
            if (entry.Type == EUseAbility::None || !ActionsPanelController::I->Abilities.GetAbility(entry.Type))
                Abilities.Abilities.push_back(entry);
        // Keeps the number of cells fixed by repeating the last entry. If 20 abilities are known
        // and 8 are on the bar, 12 remain and 8 copies follow.
        Abilities.Abilities.resize(all.size(), all.back());
    }

    void ActionsPanelBonusController::ShowBonus()
    {
        if (Abilities.Abilities.empty())
            CreateListAbilities();
        ButtonsBonus.ShowAll(Abilities.Abilities, *AbilityPrefab, *AbilityRoot,
                             [this](const UseAbility& entry, UseAbilityController& button)
                             {
                                 button.Show(entry,
                                             [this, &button]
                                             {
                                                 // Reads the button's present ability at the time of
                                                 // the press; an empty cell starts no drag.
                                                 if (button.Ability.Type == EUseAbility::None)
                                                     return;
                                                 ability = button.Ability.Type;
                                                 MoveAbility->SetActive(true);
                                                 MoveAbility->Show(button.Ability, button.GetTransform(), *this,
                                                                   button);
                                             });
                                 button.Button->SetInteractable(true); // also one that is recovering can be moved
                             });
    }

    void ActionsPanelBonusController::Move(const UseAbility& abil)
    {
        auto& bar = *ActionsPanelController::I;
        auto* onBar = bar.Abilities.GetAbility(abil.Type);
        auto* dragged = Abilities.GetAbility(ability);
        // The last test prevents the same ability from standing on the bar twice.
        if (!onBar || !dragged || ability == EUseAbility::None || bar.Abilities.GetAbility(ability))
            return;
        // Whole entries change places, so the time of last use travels with its ability.
        std::swap(*onBar, *dragged);
        bar.ChangeAbilities();
        ShowBonus();
    }
}
