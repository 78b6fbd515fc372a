/*
 * Checks how the client's list of coming attacks is reconciled with the plans that the server
 * sends. The list is static, reached through AttackList, and most tests fill it by hand before a
 * plan arrives through Receive or OnLoad. Attacks are matched by the border they cross, and
 * normally the later time wins. The requests counted in RequestCounts matter too, as a call or a
 * reported end may still be on its way. Time moves when a test changes Times::Now.
 */
#include "client/battle/reverse/ReverseAttackSystem.h"

#include "client/ClientFixture.h"
#include "client/core/server/RequestCounts.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/PlayerLinks.h"
#include "common/player/Times.h"
#include "common/terra/holding/PlayerReverseAttacks.h"
#include "common/terra/holding/ReverseAttack.h"
#include "common/terra/holding/TerraPlayer.h"

namespace Trelvane::Client
{
    namespace
    {
        class ReverseAttackSystemTest : public ClientFixture
        {
        protected:
            // Each x gives a border of its own, from (x, 0) to (x, 1), so two attacks with the
            // same x are one and the same to the plan. The time is a moment, not a span.
            static Ref<ReverseAttack> Attack(int x, int time)
            {
                auto attack = MakeRef<ReverseAttack>(MapPos(x, 0), MapPos(x, 1));
                attack->Time = time;
                return attack;
            }
        };
    }

    // The server's own times have gone on while he fought, and while he was on another screen.
    TEST_F(ReverseAttackSystemTest, ANewPlanBringsNoAttackSoonerThanHeWasShown)
    {
        constexpr int soon = 1000, late = 2000;

        PlayerModel::SetTutorialStepLocal(ETutorialStep::Finish);
        Model().TerraPlayer = MakeRef<TerraPlayer>();
        Object::Create().AddComponent<ReverseAttackSystem>();
        ReverseAttackSystem::AttackList().Attacks = {Attack(1, late), Attack(2, soon)};

        PlayerReverseAttacks plan;
        // Border 1 was shown 2000 and is now planned for 1000: it keeps 2000. Border 2 goes from
        // 1000 to 2000, since later is allowed. Border 3 was not shown, so its 1000 stands.
        plan.Attacks = {Attack(1, soon), Attack(2, late), Attack(3, soon)};
        Receive(EventCode::ReverseAttack, plan);

        const auto& attacks = ReverseAttackSystem::AttackList().Attacks;
        ASSERT_EQ(attacks.size(), 3U);
        EXPECT_EQ(attacks[0]->Time, late);
        EXPECT_EQ(attacks[1]->Time, late);
        EXPECT_EQ(attacks[2]->Time, soon) << "a new one";
    }

    // He has paid for it.
    TEST_F(ReverseAttackSystemTest, AnAttackThatHeHasCalledComesAtOnceThoughAnotherPlanComesFirst)
    {
        // Held by reference: the test reads the count as it grows, and later writes the answer
        // into it.
        auto& called = RequestCounts::Counts[OperationCode::ReverseAttak];
        Times::Now += 1000;
        PlayerModel::SetTutorialStepLocal(ETutorialStep::Finish);
        Model().TerraPlayer = MakeRef<TerraPlayer>();
        auto& waves = Object::Create().AddComponent<ReverseAttackSystem>();
        ReverseAttackSystem::AttackList().Attacks = {Attack(1, Times::After(300))};
        ASSERT_TRUE(waves.CallSooner(ReverseAttackSystem::AttackList().Attacks[0]));
        ASSERT_EQ(called.Sent, 1);

        PlayerReverseAttacks plan;
        const auto timeAfter = [&](int seconds)
        {
            plan.Attacks = {Attack(1, Times::After(seconds))};
            Receive(EventCode::ReverseAttack, plan);
            return ReverseAttackSystem::AttackList().Attacks[0]->Time;
        };
        EXPECT_EQ(timeAfter(300), Times::After(300)) << "sent before the server knew";
        // Sooner than the 300 just shown, which the rule of the later time would refuse; his open
        // call lets it through.
        EXPECT_EQ(timeAfter(0), Times::After(0));
        // The count is raised before the reply is handed on, so that the call is already settled
        // when the game hears of it.
        called.Answered = 1;
        Game().OnReply(OperationCode::ReverseAttak, true);
        EXPECT_EQ(timeAfter(300), Times::After(300)) << "the next one over the same border";
        // With the call settled the usual rule is back: 100 is sooner than the 300 shown, so 300
        // stays.
        EXPECT_EQ(timeAfter(100), Times::After(300));
    }

    // It would come again, and hit the buildings a second time.
    TEST_F(ReverseAttackSystemTest, AnEndThatWasLostWithTheConnectionIsToldAgain)
    {
        const auto told = [] { return RequestCounts::Counts[OperationCode::ReverseAttak].Sent; };
        Model().TerraPlayer = MakeRef<TerraPlayer>();
        auto& waves = Object::Create().AddComponent<ReverseAttackSystem>();
        Times::Now += 1000;
        waves.TellEnd(*Attack(1, Times::Now - 90));
        PlayerReverseAttacks plan;
        // Same border twice: the first is the attack whose end was told, known by its time, the
        // second is the next one. Loading must drop the former and keep the latter.
        plan.Attacks = {Attack(1, Times::Now - 90), Attack(1, Times::After(300))};
        for (const bool isLost : {false, true})
        {
            if (isLost)
                RequestCounts::Forget();
            waves.OnLoad(plan);
            ASSERT_EQ(ReverseAttackSystem::AttackList().Attacks.size(), 1U);
            EXPECT_EQ(ReverseAttackSystem::AttackList().Attacks[0]->Time, Times::After(300));
            EXPECT_EQ(told(), isLost ? 2 : 1) << "else the next one over the same border would be meant";
        }
    }

    // Else the attack would be there in the same second.
    TEST_F(ReverseAttackSystemTest, WhoWakesHisDeviceIsWarnedFirst)
    {
        AllowError("null terra"); // there is no map
        Model().TerraPlayer = MakeRef<TerraPlayer>();
        auto& waves = Object::Create().AddComponent<ReverseAttackSystem>();
        PlayerLinks::IsPlayer = GameEvents::IsPlayer = true;
        const auto attack = Attack(1, Times::After(100));
        // The list shares this very object, so the checks below see what the system does to it.
        ReverseAttackSystem::AttackList().Attacks = {attack};
        waves.OnFrame();
        EXPECT_EQ(attack->Time, Times::After(100));
        // An hour without a frame, as when the device sleeps. The attack, 100 seconds ahead, is
        // now 3500 overdue; the next frame must move it to 60 seconds from now.
        Times::Now += 3600;
        waves.OnFrame();
        EXPECT_EQ(attack->Time, Times::After(60));
    }

    // The tutor holds it anew each second.
    TEST_F(ReverseAttackSystemTest, AWaveThatHeHasCalledIsHeldNoMore)
    {
        Model().TerraPlayer = MakeRef<TerraPlayer>();
        auto& waves = Object::Create().AddComponent<ReverseAttackSystem>();
        const auto attack = Attack(1, Times::After(100));
        ReverseAttackSystem::AttackList().Attacks = {attack};
        EXPECT_EQ(ReverseAttackSystem::ShownSeconds(*attack), 100);
        ReverseAttackSystem::Hold();
        // A held wave has no countdown at all, which is not the same as 0 seconds.
        EXPECT_EQ(ReverseAttackSystem::ShownSeconds(*attack), std::nullopt);
        waves.CallHeld();
        // Held again after the call: this must have no effect, or the line below would find no
        // time instead of 0.
        ReverseAttackSystem::Hold();
        EXPECT_EQ(ReverseAttackSystem::ShownSeconds(*attack), 0);
    }
}
