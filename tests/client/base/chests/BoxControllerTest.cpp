#include "client/base/chests/BoxController.h"

#include "client/ClientFixture.h"
#include "client/core/server/RequestCounts.h"

namespace Trelvane::Client
{
    using BoxControllerTest = ClientFixture;

    // The same question would come again after its answer, and take a second key.
    TEST_F(BoxControllerTest, ADoubleTapAsksOnceForAKey)
    {
        Model().Player->AddMoney(ECurrency::Keys, 2, ECurrencySource::None);
        auto& chest = Object::Create("Chest").AddComponent<BoxController>();
        for (int tap = 0; tap < 2; ++tap)
            chest.TryOpen(chest.GetTransform().Position());
        EXPECT_EQ(RequestCounts::Counts[OperationCode::Dialog].Sent, 1);
    }
}
