#include "client/base/stock/FastResourcesUIController.h"

#include "client/ClientFixture.h"
#include "client/core/server/RequestCounts.h"
#include "common/terra/holding/TerraPlayer.h"
#include "platform/input/Input.h"
#include "platform/interface/Interface.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Client
{
    using FastResourcesUIControllerTest = ClientFixture;

    TEST_F(FastResourcesUIControllerTest, ASecondTapOnAFreeLineAsksForNothing)
    {
        Input keys;
        Interface screen({1280, 720});
        Model().TerraPlayer->Drons.Lines = 1;
        auto& row = *Clone(&Templates::Get<FastResourceController>("UI/Base/Resource"), {});
        row.Show(PlayerDron{.Id = ECurrency::DronRed});
        row.Plus->Click();
        row.Plus->Click();
        EXPECT_EQ(RequestCounts::Counts[OperationCode::OrderDrons].Sent, 1);
    }
}
