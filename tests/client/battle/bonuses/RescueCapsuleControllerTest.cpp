/*
 * Checks that no rescue capsule lands for a dead hero and that no request to use a bonus goes out.
 */
#include "client/battle/bonuses/RescueCapsuleController.h"

#include "client/battle/Arena.h"
#include "client/core/server/RequestCounts.h"

namespace Trelvane::Client
{
    using RescueCapsuleControllerTest = Arena;

    TEST_F(RescueCapsuleControllerTest, NoKitIsSpentOnAHeroWhoLiesDead)
    {
        auto& hero = PutHero({});
        // He owns a kit, so the lack of one can't be the reason for the refusal.
        Model().Player->Bonuses.Add(EBonus::HealBox, 1);
        hero.GetComponent<Person>()->Death(nullptr, false);
        EXPECT_FALSE(RescueCapsuleController::LandResequeCapsule());
        EXPECT_EQ(RequestCounts::Counts[OperationCode::UseBonus].Sent, 0);
    }
}
