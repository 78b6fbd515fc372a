/*
 * Draws a party's health as the width of a bar, and its hardness as a picture.
 */
#include "client/operations/party/OperationPartyHealthController.h"

#include "base/Records.h"
#include "client/toolkit/looks/ImageExt.h"
#include "common/operations/OperationParty.h"
#include "platform/maths/Maths.h"

namespace Trelvane::Client
{
    RECORDS(OperationPartyHealthController)

    void OperationPartyHealthController::Show(const OperationParty& party, EEnemyHard hard)
    {
        // With Size 273 a share of 0.5 gives 136.5 units; a share above 1 stays at 273.
        Hp->Area().SetWidth(Clamp01(party.GetHpCoef()) * static_cast<float>(Size));
        Hard->Sprite = ImageExt::GetSpriteBig(hard);
    }
}
