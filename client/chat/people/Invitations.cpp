/*
 * Carries out the player's answer to an invitation. Accepting takes two steps: Follow keeps the
 * inviter's id in accepted and asks the server about the place, and Hear, once the reply is in,
 * either says that the invitation is over or passes it to Pay, which leads on to Land. Decline
 * tells the server and waits for no reply. An invitation that is used, over or declined is taken
 * off the player's list by Forget.
 */
#include "client/chat/people/Invitations.h"

#include <algorithm>

#include "client/core/Statics.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/toolkit/GameEvents.h"
#include "client/ui/LocalText.h"
#include "client/ui/MessageBox.h"
#include "client/ui/UIController.h"
#include "common/player/Player.h"
#include "common/player/goods/ECurrency.h"
#include "common/protocol/people/SocialInvite.h"
#include "common/protocol/requests/FriendCommand.h"

namespace Trelvane::Client
{
    namespace
    {
        constexpr int LivesToLand = 2, PowerToLand = 11; // that he must have

        std::string accepted; // who has invited him: the server still has to say what the landing costs

        // The server's next list has it again if it still holds.
        void Forget(const std::string& id)
        {
            std::erase_if(PlayerModel::I->Friends.Invites, [&](const auto& invite) { return invite->Id == id; });
            GameEvents::RiseUnread();
        }

        void Land(const Ref<SocialInvite>& invite)
        {
            // Holds its own reference to the invitation, as the message box may run it much later.
            // If the player stays in his land, this doesn't run and the invitation remains on his
            // list.
            const auto go = [invite]
            {
                UIController::I->GoToNewLocation(*invite);
                Forget(invite->Id);
            };
            if (PlayerModel::I->Player->CurrentTerra.empty())
                return go();
            MessageBox::I().Show(LocalText::Get("ChatLeaveLand"), go, LocalText::Get("ChatFollow"));
        }

        // A land at war takes a life, any other one power. What he lacks he can buy.
        void Pay(const Ref<SocialInvite>& invite)
        {
            const auto land = [invite] { Land(invite); };
            // The state is that of the server's reply: NeedApprove costs power, and what is left
            // costs life, as Hear has turned WaitApprove away.
            if (invite->State == EFriendState::NeedApprove)
                PlayerModel::I->TryBuy(PowerToLand, ECurrency::Power, land);
            else
                PlayerModel::I->TryBuy(LivesToLand, ECurrency::Life, land);
        }
    }

    RESETS(Player, accepted)

    Ref<SocialInvite> Invitations::From(const std::string& id)
    {
        for (const auto& invite : PlayerModel::I->Friends.Invites)
            if (invite->Id == id && invite->State == EFriendState::NeedApprove)
                return invite;
        return nullptr;
    }

    void Invitations::Follow(const Ref<SocialInvite>& invite)
    {
        accepted = invite->Id;
        ServerController::Game->SendGetInvites(invite->Location);
    }

    void Invitations::Hear(const std::vector<SocialInviteInfo>& invites)
    {
        // Taken and cleared in one go, so a list that comes without a Follow before it, or a
        // second reply, does nothing.
        const auto id = std::exchange(accepted, "");
        if (id.empty())
            return;
        const auto found = std::ranges::find(invites, id, [](const auto& info) { return info.Invite->Id; });
        if (found == invites.end() || found->Invite->State == EFriendState::WaitApprove)
        {
            MessageBox::I().Show(LocalText::Get("ChatInvitationOver"), 10.0F);
            Forget(id);
        }
        else
            Pay(found->Invite);
    }

    void Invitations::Decline(const Ref<SocialInvite>& invite)
    {
        // TitanBrigady tells this from the refusal of a friendship, which sends the same Remove
        // with Friends.
        ServerController::Game->SendFriendCommand({invite->Id, EFriendCommand::Remove, ERatingOrder::TitanBrigady});
        Forget(invite->Id);
    }
}
