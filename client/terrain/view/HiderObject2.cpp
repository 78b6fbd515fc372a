/*
 * Ties the two detectors to the ceilings they touch. Contact at the bottom records that storey's
 * levelIndex, contact at the top hides a ceiling with a higher index, and leaving the top detector
 * shows it again. The recorded floor is read only when a top contact begins, so a later change of
 * floor does not revisit ceilings already touched.
 */
#include "client/terrain/view/HiderObject2.h"

#include "base/Records.h"
#include "client/terrain/view/LevelCelling.h"
#include "platform/physics/Collider.h"

namespace Trelvane::Client
{
    RECORDS(AngleDetectorMessageResender, HiderObject2)

    void HiderObject2::OnWake()
    {
        BottomColider->OnDetectorEnter.Add(this,
                                           [this](Collider& other)
                                           {
                                               if (const auto* storey = other.GetComponent<LevelCelling>())
                                                   CurrentPlayerFloor = storey->levelIndex;
                                           });
        TopCollider->OnDetectorEnter.Add(this, &HiderObject2::OnTopDetectorEnter);
        TopCollider->OnDetectorLeave.Add(this,
                                         [](Collider& other)
                                         {
                                             // Floors are not compared here: a ceiling that was
                                             // never hidden is simply shown again.
                                             if (const auto* ceiling = other.GetComponent<LevelCelling>())
                                                 ceiling->Show(true);
                                         });
    }

    void HiderObject2::OnTopDetectorEnter(Collider& other)
    {
        constexpr int lowestFloor = -10;

        const auto* ceiling = other.GetComponent<LevelCelling>();
        // The starting floor of -1 passes the lower bound, so ceiling 0 is hidden even before any
        // bottom contact; on floor 1, ceiling 1 stays and ceiling 2 goes.
        if (ceiling && CurrentPlayerFloor >= lowestFloor && CurrentPlayerFloor < ceiling->levelIndex)
            ceiling->Show(false);
    }
}
