/*
 * Fills one builder's row for one of three cases: a free part with an invitation to join, a part
 * whose builder is in the list, and one whose builder isn't, which gets empty names. Taps go
 * through TitanPartController::SelectPart, so row and figure send the same request. The part must
 * have a Need, as its picture is read without a test.
 */
#include "client/socialmap/titan/TitanUserItemController.h"

#include "base/Records.h"
#include "base/Rounding.h"
#include "client/socialmap/GivenNames.h"
#include "client/socialmap/titan/TitanPartController.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/ImageExt.h"
#include "common/player/goods/AnyItem.h"
#include "common/protocol/results/ChatUserResult.h"
#include "common/social/TitanPart.h"
#include "common/texts/TextResource.h"

namespace Trelvane::Client
{
    RECORDS(TitanUserItemController)

    void TitanUserItemController::Show(const Ref<ChatUserResult>& user, const Ref<TitanPart>& part, int index)
    {
        constexpr const char* cost = "20";
        constexpr float dim = 0.35F;

        // The row may be shown again while its text still blinks, perhaps for a part that is now
        // taken.
        pulse_.Kill();
        // A part that somebody has taken is nobody else's, though its builder may not be in the list.
        const bool isFree = part->PlayerId.empty();
        Add->SetActive(isFree);
        SelectButton->SetActive(isFree);
        Portret->SetActive(user != nullptr);
        // Comes before the names are written, so the texts set below have the last word.
        if (user)
            ShowUser(user);
        if (isFree)
        {
            PlayerName->SetActive(true);
            SceneComponentsExt::SetOnClick(*SelectButton,
                                           [this, index]
                                           {
                                               TitanPartController::SelectPart(*SelectButton, index);
                                               PlayerName->SetActive(false);
                                           });
            SelectButton->IsInteractable = TitanPartController::HasTicket();
            Add->SetAlpha(SelectButton->IsInteractable ? 1 : dim);
            if (SelectButton->IsInteractable)
                pulse_ = SceneComponentsExt::DoBlinkMin(PlayerName->GetTransform(), 1, -1);
        }
        Resource->Sprite = ImageExt::GetSprite(*part->Need);
        // Truncated, not rounded: 0.756 reads 75%, and 0.999 still 99%.
        CPText->Content = std::to_string(ToIntTruncated(part->GetProgress() * 100)) + "%";
        CostText->Content = cost;
        // ShowUser doesn't run without a user, so a level from an earlier showing would stay.
        if (!user)
            Level->Content = "";
        HeroName->Content = user ? NameOfPlayer(user->Id, user->HeroName) : "";
        PlayerName->Content = isFree ? TextResource::ПрисоединитьсяКСтройке
                              : user ? NameOfPlayer(user->Id, user->Login)
                                     : "";
    }
}
