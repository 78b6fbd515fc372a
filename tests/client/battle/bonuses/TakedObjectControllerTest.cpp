/*
 * Checks that a bonus thrown beside a plateau comes to rest on the low ground where the hero can
 * get it, and not on top.
 */
#include "client/battle/bonuses/TakedObjectController.h"

#include "client/battle/Arena.h"
#include "common/player/bonuses/EBonus.h"
#include "platform/physics/Collider.h"

namespace Trelvane::Client
{
    struct TakedObjectControllerTest : Arena
    {
    };

    TEST_F(TakedObjectControllerTest, JumpsOntoNothingWhereNobodyCouldTouchIt)
    {
        // The same layer as the ground of Arena, so the plateau counts as ground too.
        constexpr int ground = 12;

        auto& plateau = Object::Create("plateau");
        plateau.Layer = ground;
        plateau.GetTransform().SetPosition({10, 1.5f, 0});
        plateau.GetTransform().SetScale({19, 3, 40}); // from half a metre beside it
        plateau.AddComponent<BoxCollider>();
        Wait(FrameSeconds);
        // Where a thing jumps to is up to chance, so one try would prove little. On the plateau it
        // would lie at 3 metres.
        for (int i = 0; i < 8; ++i)
        {
            const auto* thing = TakedObjectController::Create(EBonus::Fial1, {});
            Wait(2);
            EXPECT_LT(thing->GetTransform().Position().Y, 1);
        }
    }
}
