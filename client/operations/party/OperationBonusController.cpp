/*
 * Drives one bonus button of a party: its picture and count, the click that spends the bonus, and
 * the check that greys it out. SetButton ties the button to a position in party->Bonuses and not
 * to a kind of bonus, so the kind is looked up at the click. CheckBonus can only switch the button
 * off, so the caller must first set whether it is interactable from what the player holds.
 */
#include "client/operations/party/OperationBonusController.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/operations/party/OperationBonusPanelController.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/ui/ReplyWait.h"
#include "common/operations/OperationParty.h"
#include "common/player/Player.h"
#include "common/player/bonuses/EBonus.h"

namespace Trelvane::Client
{
    RECORDS(OperationBonusController, OperationBonusPanelController)

    void OperationBonusController::Show(const Ref<Sprite>& ico, const std::string& count)
    {
        Button->Image->Sprite = ico;
        Count->Content = count;
    }

    void OperationBonusController::SetButton(int number, const Ref<OperationParty>& party, EOperation id)
    {
        SceneComponentsExt::SetOnClick(*Button,
                                       [this, number, party, id]
                                       {
                                           // The button is bound even when an operation has no
                                           // party, so null has to be caught here, and the list is
                                           // measured at the click.
                                           if (!party || static_cast<size_t>(number) >= party->Bonuses.size())
                                               return;
                                           const auto bonus = party->Bonuses[static_cast<size_t>(number)];
                                           ServerController::Game->SendUseBonus(bonus, ToNumber(id));
                                           ReplyWait::Begin(*Button, OperationCode::UseBonus, {}, "BonusKept");
                                           // Same form as the party's panel writes: what the
                                           // player holds, then the party's count, so 3 and 2 read
                                           // "3(2)".
                                           Count->Content =
                                               fmt::format("{}({})", PlayerModel::I->Player->Bonuses.Count(bonus),
                                                           party->GetCountBonus(number));
                                           ServerController::Game->OnOperationParty(party);
                                       });
    }

    void OperationBonusController::CheckBonus(const OperationParty& party, int numb)
    {
        if (static_cast<size_t>(numb) >= party.Bonuses.size())
            return;
        const auto block = [this](bool isBlocked)
        {
            if (isBlocked) // else it may be blocked because the player has none
                Button->SetInteractable(false);
        };
        // With MostUses at 10, nine uses leave the button alone and the tenth blocks it.
        const auto allow = [block](int uses) { block(uses >= MostUses); };
        switch (party.Bonuses[static_cast<size_t>(numb)])
        {
        case EBonus::D4MarchThrow: // there must be a round to save
            if (party.Time < 2)
                LOG(Info, "LogsBonusOp + Блокируем");
            // Time 1 blocks the button; from Time 2 on it keeps the state it had.
            block(party.Time < 2);
            break;
        case EBonus::D4VeilOfStealth: allow(party.CountStealth); break;
        case EBonus::D4SquadRage: allow(party.CountRage); break;
        case EBonus::D4Nanostream: allow(party.CountNano); break;
        case EBonus::D4FleshRegeneration: allow(party.CountRegen); break;
        // Other kinds have no limit here and keep the state that the caller gave.
        default: break;
        }
        constexpr float dim = 0.35F;
        // Read after the switch, so a button that the caller had disabled is dimmed too; the 1
        // takes back the dimming of an earlier call.
        Button->Image->SetAlpha(Button->IsInteractable ? 1 : dim);
    }
}
