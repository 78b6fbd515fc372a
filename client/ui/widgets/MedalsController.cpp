/*
 * Turns each medal into a pooled view under MedalRoot, with the sprite found by the medal's Id and
 * its count as text.
 */
#include "client/ui/widgets/MedalsController.h"

#include "base/Records.h"
#include "client/toolkit/looks/ImageExt.h"

namespace Trelvane::Client
{
    RECORDS(MedalsController)

    void MedalsController::Show(const std::vector<Medal>& medals)
    {
        Medals.ShowAll(medals, *MedalPrefab, *MedalRoot, [](const Medal& medal, InfoImageController& view)
                       { view.Show(ImageExt::GetSprite(medal.Id), std::to_string(medal.Count)); });
    }
}
