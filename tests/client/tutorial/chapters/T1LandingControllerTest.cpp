/*
 * Sets the step T07CaptureTerraBegin, switches the chapter off and raises OnTerraCaptured, which
 * must still bring the step to T07CaptureTerraOk.
 */
#include "client/tutorial/chapters/T1LandingController.h"

#include "client/ClientFixture.h"
#include "client/toolkit/GameEvents.h"
#include "common/terra/TerrainDataDescription.h"
#include "platform/objects/Clone.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Client
{
    using T1LandingControllerTest = ClientFixture;

    // Else the chapter would never go on.
    TEST_F(T1LandingControllerTest, TheFirstLandCountsAlsoWhileHeLooksAtAPage)
    {
        PlayerModel::SetTutorialStepLocal(ETutorialStep::T07CaptureTerraBegin);
        auto& chapter = *Clone(&Templates::Get<T1LandingController>("Chapter"));
        // Switched off before the event and never on again, so the chapter has to hear of it while
        // inactive.
        chapter.SetActive(false);
        GameEvents::OnTerraCaptured(MakeRef<TerrainDataDescription>());
        EXPECT_EQ(PlayerModel::TutorialStep(), ETutorialStep::T07CaptureTerraOk);
    }
}
