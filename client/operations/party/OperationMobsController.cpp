/*
 * Puts units into the cells that already stand under MobsRoot, each with its picture and count,
 * and blanks the cells left over.
 */
#include "client/operations/party/OperationMobsController.h"

#include "base/Records.h"
#include "client/operations/party/OperationUnitController.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/widgets/InfoImageController.h"
#include "common/operations/OperationPartyMember.h"
#include "platform/interface/Theme.h"

namespace Trelvane::Client
{
    RECORDS(OperationMobsController, OperationUnitController)

    void OperationMobsController::Show(const std::vector<Ref<OperationPartyMember>>& mobs, bool hideOver)
    {
        Mobs.ShowInExists(
            mobs, *MobsRoot,
            [](const auto& mob, InfoImageController& cell)
            {
                cell.Show(ImageExt::GetSpriteWhite(mob->Id), std::to_string(mob->Count));
                cell.Image->Color = Theme::Current().ColorOf("Worse"); // as in the fight
            },
            [hideOver](InfoImageController& cell)
            {
                // With hideOver false a spare cell stays in the row but empty; it is blanked in
                // both cases, so no earlier unit remains in it.
                cell.SetActive(!hideOver);
                cell.Show(Sprites::Get(&Sprites::Invisible), "");
            });
    }
}
