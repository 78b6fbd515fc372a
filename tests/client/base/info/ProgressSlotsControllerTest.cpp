#include "client/base/info/ProgressSlotsController.h"

#include "client/ClientFixture.h"
#include "client/core/server/RequestCounts.h"
#include "common/terra/holding/TerraPlayer.h"
#include "platform/input/Input.h"
#include "platform/interface/Interface.h"
#include "platform/objects/Clone.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Client
{
    using ProgressSlotsControllerTest = ClientFixture;

    // The second request would be a paid speed-up, which comes in the place of the start.
    TEST_F(ProgressSlotsControllerTest, NervousTapsAndALateAnswerBuyNothingMore)
    {
        Input keys;
        Interface screen({1280, 720});
        Model().Player->Currencies.Gold = Model().Player->Currencies.Crystals = 100'000;
        auto& slot = *Clone(&Templates::Get<ProgressSlotController>("UI/Base/Research"), {});
        slot.Type = EResearchBlock::Ally;
        slot.Show();
        slot.StartButton->Click();
        slot.Show();
        slot.StartButton->Click();

        auto& block = Model().TerraPlayer->GetBlock(EResearchBlock::Ally);
        block.ToNext = Times::Now - 1; // it has begun and ended, and the answer is still on its way
        for (int second = 0; second < 3; ++second)
            slot.Show();
        slot.SpeedupButton->Click();
        EXPECT_EQ(RequestCounts::Counts[OperationCode::ResearchBlock].Sent, 1);
    }
}
