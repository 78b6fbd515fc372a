/*
 * Holds the scene parts that show one player's party and its enemy, with Show for the player as a
 * whole and ShowInfo for what needs a party.
 */
#pragma once

#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    struct OperationParty;
    struct PartyUserResult;
}

namespace Trelvane::Client
{
    struct ChatUserItemController;
    struct EcoTimerController;
    struct OperationBonusController;
    struct OperationItemsController;

    // The party of a player at an encounter, and whom it fights.
    struct PartyUserController : Component
    {
        Required<ChatUserItemController> Party, Enemy;
        Required<Object> PartyInfoRoot;
        Required<Image> UpImage; // which way it walks
        Required<Button> OpenCommandsButton, PvpButton;
        Required<OperationBonusController> Bonus1, Bonus2;
        Required<Text> RoundsText, ResultsText;
        // Both damage images are filled by the share of health that is lost, so 0 means unhurt.
        Required<Image> StateImage, PartyDamageImage, EnemyDamageImage;
        Required<OperationItemsController> Trofeys;
        Required<EcoTimerController> EcoTimer;

        FIELDS_AFTER(Component, Party, Enemy, PartyInfoRoot, UpImage, OpenCommandsButton, PvpButton, Bonus1, Bonus2,
                     RoundsText, ResultsText, StateImage, PartyDamageImage, EnemyDamageImage, Trofeys, EcoTimer)

        void Show(const Ref<PartyUserResult>& user);
        // Needs user.Party to be set; Show tests that before it calls this.
        void ShowInfo(const PartyUserResult& user);

    private:
        // numberBonus counts from 0; a slot without a bonus, or with one that was not used, is
        // hidden.
        static void ActiveBonus(OperationBonusController& bonus, const OperationParty& party, int numberBonus);
    };
}
