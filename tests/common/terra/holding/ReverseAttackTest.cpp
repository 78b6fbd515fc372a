/*
 * Tests the attacks that strike back at a player's land, both one by one and as the queue that
 * PlayerReverseAttacks keeps. A ReverseAttack joins a target cell to the frontier cell it comes
 * from, becomes visible shortly before its time and, if the player is away, is settled at once by
 * OfflineAttak. GenerateReverseAttacks fills and prunes the queue by the present border, and
 * LastEnd and Total decide how it treats timing. Small text maps supply the land, in which A marks
 * a cell of Ann's and a dot a free one.
 */
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/quests/goals/AchiverTargets.h"
#include "common/terra/TestMap.h"
#include "common/terra/buildings/PlayerBuildings.h"
#include "common/terra/holding/PlayerReverseAttacks.h"

namespace Trelvane::Common
{
    TEST(ReverseAttackTest, ComesFromTheSideOfItsFrontier)
    {
        using enum EReverseAttackDirection;
        // The second coordinate grows to the south and the first to the east. For target (3, 4)
        // and frontier (3, 5) the attack therefore comes from the south.
        for (const auto& [target, frontier, direction] : {std::tuple{MapPos(3, 4), MapPos(3, 5), FromS},
                                                          {MapPos(3, 4), MapPos(3, 3), FromN},
                                                          {MapPos(2, 4), MapPos(3, 4), FromE},
                                                          {MapPos(4, 4), MapPos(3, 4), FromW}})
            EXPECT_EQ(ReverseAttack(target, frontier).GetAttackDirection(), direction);
    }

    TEST(ReverseAttackTest, IsShownAndSpeededUpInItsTime)
    {
        Times::Now = 1000;
        ReverseAttack attack;
        attack.Type = EReverseAttack::Small;
        // Both ends of the window are checked: 6 to 899 seconds left allow a speed-up, 5 and 900
        // do not.
        for (const auto& [left, canSpeedup] : {std::pair{5, false}, {6, true}, {899, true}, {900, false}})
        {
            attack.Time = Times::After(left);
            EXPECT_EQ(attack.IsCanSpeedup(), canSpeedup) << left;
        }
        // An attack shows itself with less than 180 seconds left. The call is more than a
        // question, since it also sets Status to Shown.
        attack.Time = Times::After(180);
        EXPECT_FALSE(attack.IsTryOnMap());
        attack.Time = Times::After(179);
        EXPECT_TRUE(attack.IsTryOnMap());
        EXPECT_EQ(attack.Status, EReverseAttackState::Shown);

        TerraPlayer player;
        attack.Waves = 2;
        attack.Time = Times::After(1200);
        const int full = attack.GetSpeedUpCost(player);
        // 150 * 0.35 * 2 * 0.5 = 52.5, cut to 52. With 300 seconds left the price is half of that,
        // 26.
        EXPECT_EQ(full, static_cast<int>(150 * 0.35F * 2 * 0.5F));
        attack.Time = Times::After(300);
        EXPECT_EQ(attack.GetSpeedUpCost(player), full / 2);
    }

    namespace
    {
        // One cell of Ann's at (0, 0), attacked from the free cell (1, 0) to its east. Each test
        // decides which buildings stand on it.
        struct Away
        {
            Ref<BaseTerra> Map = MakeMap({"A."});
            ReverseAttack Attack{MapPos(0, 0), MapPos(1, 0)};
        };
    }

    TEST(ReverseAttackTest, CapsuleOutlastsAnyAttackWhileThePlayerIsAway)
    {
        Away away;
        const auto capsule = MakeBuilding(EBuilding::Landing), turret = MakeBuilding(EBuilding::DTurret, Ann, 4);
        away.Map->Buildings.Add(capsule);
        away.Map->Buildings.Add(turret);
        // Taken before the attack, so that the same object can be checked for what is left in it
        // afterwards.
        const auto holding = away.Map->Buildings.GetPlayerBuildings(Ann);
        const auto report = away.Attack.OfflineAttak(*away.Map, 1e6F);
        // A power of a million destroys the turret but leaves the capsule between 0.05 and 0.2 HP.
        // As the capsule still stands, the result is Damage and the cell remains Ann's.
        EXPECT_EQ(report->Result, EReverseAttackResult::Damage);
        EXPECT_GE(capsule->HP, 0.05F);
        EXPECT_LT(capsule->HP, 0.2F);
        EXPECT_EQ(report->DestroyedBuildings.at(EBuilding::DTurret), 1);
        EXPECT_EQ(holding->BuildingsList, std::vector{capsule});
        EXPECT_EQ(away.Map->Buildings.OldBuildings, std::vector{turret}) << "its ruin can be raised";
        EXPECT_EQ(away.Map->Map.GetTerra(MapPos())->Owner, Ann);
    }

    TEST(ReverseAttackTest, LandWithoutAFlagIsLost)
    {
        Away away;
        away.Map->Buildings.Add(MakeBuilding(EBuilding::DTurret));
        // Even a power of 0 captures the cell, because no capsule holds it. The damage is 0; the
        // missing capsule alone decides.
        const auto report = away.Attack.OfflineAttak(*away.Map, 0);
        EXPECT_EQ(report->Result, EReverseAttackResult::Capture);
        EXPECT_EQ(report->Damage, 0);
        EXPECT_TRUE(away.Map->Map.GetTerra(MapPos())->Owner.empty());
        EXPECT_EQ(away.Map->GetPlayer(Ann)->Counters.TerraCount, 0);
        // The cell has no owner after the first attack, so a second one finds nothing to take and
        // reports None.
        EXPECT_EQ(away.Attack.OfflineAttak(*away.Map, 1)->Result, EReverseAttackResult::None);
    }

    namespace
    {
        // A map, its player and an empty queue, with the clock set high enough for tests to go
        // back an hour or more from it.
        struct Siege
        {
            explicit Siege(const std::vector<std::string>& rows) : Map(MakeMap(rows))
            {
                Times::Now = 100'000;
                Map->Location = ELocation::L5Kovcheg1; // an attack every 300 seconds
                Player._id = Ann;
            }

            int Generate() { return Attacks.GenerateReverseAttacks(*Map, Player, true); }

            Ref<BaseTerra> Map;
            Common::Player Player;
            PlayerReverseAttacks Attacks;
        };
    }

    TEST(PlayerReverseAttacksTest, FirstAttacksComeAtOnce)
    {
        // One attack comes for each border between Ann's cell and a free cell of the map. In the
        // middle of a 3 by 3 map that makes 4, in a corner 2, since the edge of the map does not
        // count.
        for (const auto& [rows, count] :
             {std::pair{std::vector<std::string>{"...", ".A.", "..."}, 4}, {{"A.", ".."}, 2}})
        {
            Siege siege(rows);
            EXPECT_EQ(siege.Generate(), count);
            for (const auto& attack : siege.Attacks.Attacks)
            {
                EXPECT_EQ(attack->Type, EReverseAttack::Small);
                EXPECT_EQ(attack->Time, Times::Now + 15);
            }
        }
    }

    TEST(PlayerReverseAttacksTest, TheFirstOnesMoveWithTheBorderWhileTheyWait)
    {
        Siege siege({"..", ".A", ".."});
        siege.Generate();
        const auto fought = siege.Attacks.Attacks[0];
        // An attack that is already shown counts as under way, so it has to survive the change of
        // border that follows.
        fought->Status = EReverseAttackState::Shown;
        siege.Map->Map.GetTerra(MapPos(0, 1))->SetOwnerCapture(Ann);
        siege.Attacks.GenerateReverseAttacks(*siege.Map, siege.Player, false);
        // Taking (0, 1) removes the border between it and (1, 1) and opens two new ones, to (0, 0)
        // and (0, 2). Three borders become four, and the queue follows.
        EXPECT_EQ(siege.Attacks.Attacks.size(), 4u);
        for (const auto& attack : siege.Attacks.Attacks)
            EXPECT_TRUE(attack == fought || attack->IsCorrect(siege.Map->Map)) << attack->ToString();
        EXPECT_EQ(siege.Attacks.Attacks[0], fought);
    }

    TEST(PlayerReverseAttacksTest, LaterOnlyOneIsNearAndTheOthersFar)
    {
        Siege siege({"...", ".A.", "..."});
        // With Total above 0 the queue no longer behaves as for a beginner: instead of one early
        // attack for each border, one Small and one Far attack are planned.
        siege.Attacks.Total = 1;
        siege.Attacks.Waves = 5;
        siege.Attacks.AddRandomAttack(*siege.Map, Ann, "");
        siege.Attacks.AddRandomAttack(*siege.Map, Ann, NameOf(EMob::BossCyborg)); // he has no land: from nobody's
        EXPECT_EQ(siege.Generate(), 2);
        const auto& attacks = siege.Attacks.Attacks;
        EXPECT_EQ(attacks[0]->Type, EReverseAttack::Small);
        // The near one comes after the 300 seconds of this location, the far one after 14400,
        // which is four hours.
        EXPECT_EQ(attacks[0]->Time, Times::Now + 300);
        EXPECT_EQ(attacks[1]->Type, EReverseAttack::Far);
        EXPECT_EQ(attacks[1]->Time, Times::Now + 14400);
        EXPECT_GE(attacks[0]->Waves, 2);
        EXPECT_LE(attacks[0]->Waves, 4);

        // An attack ends with its border. Who has been promised a longer peace keeps it.
        const int peace = siege.Attacks.LastEnd = Times::After(Times::Day);
        siege.Map->Map.GetTerra(MapPos(1, 1))->UnsetOwner();
        // The result is 2 although the queue ends up empty, so it is not the number of attacks
        // that remain.
        EXPECT_EQ(siege.Generate(), 2);
        EXPECT_TRUE(attacks.empty());
        EXPECT_EQ(siege.Attacks.LastEnd, peace);
    }

    TEST(PlayerReverseAttacksTest, TimesMoveWithinTheirBounds)
    {
        Times::Now = 10'000;
        PlayerReverseAttacks attacks;
        for (const int left : {300, 60})
        {
            attacks.Attacks.push_back(MakeRef<ReverseAttack>());
            attacks.Attacks.back()->Time = Times::After(left);
        }
        // The shift by -600 would put both attacks in the past. The one at 300 stops at 120
        // seconds from now, and the one at 60, already nearer than that, is not pushed back.
        attacks.MoveTimeTo2Min(-600);
        EXPECT_EQ(attacks.Attacks[0]->Time, Times::After(120));
        EXPECT_EQ(attacks.Attacks[1]->Time, Times::After(60));
        // While Total is 0 the call changes nothing; once it is 1, the same call moves the attack
        // from 120 to 500.
        attacks.StopAttacksFor(Times::After(500));
        EXPECT_EQ(attacks.Attacks[0]->Time, Times::After(120));
        attacks.Total = 1;
        attacks.StopAttacksFor(Times::After(500));
        EXPECT_EQ(attacks.Attacks[0]->Time, Times::After(500));
    }

    TEST(PlayerReverseAttacksTest, AbsenceIsPunishedAfterAnHour)
    {
        Siege siege({"A."});
        siege.Attacks.Attacks.push_back(MakeRef<ReverseAttack>(MapPos(0, 0), MapPos(1, 0)));
        siege.Attacks.LastEnd = Times::Now - 3600;
        // Exactly 3600 seconds since LastEnd still go unpunished; the second taken off below makes
        // it 3601 and brings the report.
        EXPECT_EQ(siege.Attacks.OfflineAttak(*siege.Map), nullptr);
        --siege.Attacks.LastEnd;
        const auto report = siege.Attacks.OfflineAttak(*siege.Map);
        ASSERT_TRUE(report);
        // The root is taken of 3421, which is 180 less than the 3601 seconds since LastEnd. Its
        // fourth root is about 7.65, so 52.5 * 7.65 / 20 gives 20 after the cut.
        EXPECT_EQ(report->Power, static_cast<int>(150 * 0.35 * std::pow(3421, 0.25) / 20));
        EXPECT_TRUE(siege.Attacks.Attacks.empty());
    }
}
