#include "client/battle/spawning/SpawnSystem.h"

#include "client/ClientFixture.h"
#include "client/core/server/RequestCounts.h"
#include "common/player/rewards/ELootbox.h"

namespace Trelvane::Client
{
    using SpawnSystemTest = ClientFixture;

    TEST_F(SpawnSystemTest, ABattleThatEndsWhileTheConnectionIsLostIsPaidAfterIt)
    {
        static constexpr auto Code = OperationCode::RequestVictoryPrizes;
        const auto sent = [] { return RequestCounts::Counts[Code].Sent; };
        auto& battles = Object::Create().AddComponent<SpawnSystem>();

        battles.TakeBattleResults(EGerb::DefendTerra);
        FrameLoop::Current().RunFor(6);
        ASSERT_EQ(sent(), 1);
        Game().OnConnectToServer();
        Game().OnLogged();
        EXPECT_EQ(sent(), 2);

        RequestCounts::Counts[Code].Answered = 2;
        Game().OnReply(Code, true);
        Game().OnLogged();
        EXPECT_EQ(sent(), 2);
    }
}
