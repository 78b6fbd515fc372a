/*
 * Draws an invitation and decides whether its button may be used. A tap on the button runs through
 * up to three steps: buying lives if the player has none, leaving the present land, and going to
 * the new one. Each step is handed the next as a callback, so the journey begins only when the
 * earlier ones have called back.
 */
#include "client/socialmap/brigade/SocialInviteController.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/socialmap/center/CenterRatingController.h"
#include "client/socialmap/center/LeavingLand.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/ReplyWait.h"
#include "client/ui/UIController.h"
#include "common/player/goods/ECurrency.h"
#include "common/terra/Location.h"
#include "common/texts/TextResource.h"
#include "platform/maths/Chance.h"

namespace Trelvane::Client
{
    RECORDS(SocialInviteController)

    void SocialInviteController::Show(const SocialInviteInfo& invite)
    {
        constexpr int price = 10, lives = 2, width = 370;
        constexpr float seconds = 5;
        Invite = invite;
        Name->Content = TextResource::ПрисоединитьсяК + " " + invite.Name;
        Hero->Sprite = ImageExt::GetSprite(invite.Hero);
        Zvanie->Sprite = ImageExt::GetSprite(invite.Zvanie);
        // The type is dereferenced at once, so the invitation's location must be one that has a
        // type.
        Location->Sprite = ImageExt::GetSprite(*LocationTypeData::Type(invite.Invite->Location));
        // The picture drifts for 5 seconds to a random X between about -370 and 370.
        Tweens::MoveLocal(Location->GetTransform(), EAxis::X,
                          static_cast<float>(Chance::Source().Next(2 * width) - width), seconds);

        // An invitation still waiting for the other side has no button. One that needs this
        // player's approval shows the price of 10 and has the button only with enough power; a
        // friend's is open.
        const auto state = invite.Invite->State;
        PowerIco->SetActive(state == EFriendState::NeedApprove);
        PowerIco->Content = std::to_string(price);
        if (state == EFriendState::WaitApprove)
            Goto->SetActive(false);
        else if (state == EFriendState::NeedApprove)
            Goto->SetActive(CenterRatingController::HasPower());
        else if (state == EFriendState::Friend)
            Goto->SetActive(true);
        // The handler keeps its own copy of the invitation and a Link to the card, because the
        // card may be gone when a callback finally runs.
        SceneComponentsExt::SetOnClick(*Goto,
                                       [self = Link(this), to = invite.Invite]
                                       {
                                           const auto land = [self, to]
                                           {
                                               UIController::I->GoToNewLocation(*to);
                                               if (self) // a second tap would pay for a second land
                                                   ReplyWait::Begin(*self->Goto, OperationCode::GetTerra);
                                           };
                                           const auto go = [land] { LeaveLand(land); };
                                           // Without a life he is offered 2, and the journey goes
                                           // on from the purchase.
                                           if (CenterRatingController::GetHasLife())
                                               go();
                                           else
                                               PlayerModel::I->TryBuy(lives, ECurrency::Life, go);
                                       });
    }
}
