// Every kind of enemy fights, and each boss shows what is his own before he dies.

#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/chests/BoxSilverController.h"
#include "client/battle/bosses/BossCyborgController.h"
#include "client/battle/bosses/BossIronconController.h"
#include "client/battle/bosses/BossPiratController.h"
#include "client/battle/bosses/FallenTopors.h"
#include "client/battle/turrets/effects/DamageHelper.h"
#include "client/core/PlayerModel.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "common/terra/TerraBoss.h"
#include "common/util/EnumsExtensions.h"
#include "platform/navigation/NavAgent.h"
#include "platform/scenes/Scenes.h"
#include "roads/BattleRoad.h"
#include "server/Profile.h"

namespace Trelvane::Roads
{
    using namespace Client;

    namespace
    {
        class BossRoadTest : public WorldRoad
        {
        protected:
            // On a field without waves of its own, with a hero who cannot die.
            [[nodiscard]] bool Duel(const Script& script)
            {
                MakeHero(
                    [](auto& profile)
                    {
                        Calm(profile);
                        auto& map = profile.Map->Edit();
                        map.Map.GetTerra(Field(map))->TV = 0;
                    });
                return PlayInWorld(
                    [&](ScriptedPlayer& player)
                    {
                        PutHero(player, FieldCentre());
                        HeroUnit().IsImmortal = true;
                        HeroUnit().IsCanAttack = false;
                        script(player);
                    });
            }
        };

        // By the hero's own blows, though he is spared most of the work.
        void Finish(ScriptedPlayer& player, Link<Person> boss)
        {
            HeroUnit().IsCanAttack = true;
            SetAutopilot(true);
            AwaitLong(player, "the death of " + NameOf(boss->Id), 3,
                      [&]
                      {
                          if (boss && !boss->IsDead() && boss->GetHealthCoef() > 0.02F)
                              boss->SetHealthCoef(0.01F);
                          return !boss || boss->IsDead();
                      });
            SetAutopilot(false);
            HeroUnit().IsCanAttack = false;
            PutHero(player, FieldCentre());
        }

        template <class T>
        bool Exists()
        {
            return Scenes::FindComponent<T>(false);
        }
    }

    TEST_P(BossRoadTest, TheBaronLeapsTheCyborgThrowsAndIronconBurns)
    {
        ASSERT_TRUE(Duel(
            [](ScriptedPlayer& player)
            {
                auto& baron = Summon(EMob::BossBaron, 9);
                baron.SetMoveTypeNotMove();
                player.Await("the Baron's leap", [&] { return !baron.Agent->IsEnabled(); });
                player.Look("BaronLeaps", 0.3F);
                player.Await("his landing", [&] { return baron.Agent->IsEnabled(); });
                EXPECT_LT(baron.Person->GetDistance(Hero()), 3);
                player.Await("his bite", [&] { return !baron.Person->MeleeCombatPossible; });
                player.Await("the bite's end", [&] { return baron.Person->MeleeCombatPossible; });
                Finish(player, baron.Person);

                auto& cyborg = Summon(EMob::BossCyborg, 9);
                cyborg.SetMoveTypeNotMove();
                const auto& hands = *cyborg.GetComponent<BossCyborgController>();
                player.Await("the axes' flight", Exists<FallenTopors>);
                EXPECT_FALSE(hands.ToporL->IsActiveSelf());
                player.Look("CyborgThrows", 0.7F);
                player.Await("the axes in his hands", [&] { return hands.ToporL->IsActiveSelf(); });
                Finish(player, cyborg.Person);

                auto& ironcon = Summon(EMob::BossIroncon, 7);
                const auto& weapons = *ironcon.GetComponent<BossIronconController>();
                const auto isFiring = [&] { return weapons.Laser->IsActive() || weapons.Wave->IsActive(); };
                AwaitLong(player, "Ironcon's beam or dome", 2, isFiring);
                player.Look("IronconFires", 0.5F);
                player.Await("its end", std::not_fn(isFiring));
                Finish(player, ironcon.Person);
            }));
    }

    TEST_P(BossRoadTest, APirateRaisesHisBrotherAndTheyDieOnlyTogether)
    {
        ASSERT_TRUE(Duel(
            [](ScriptedPlayer& player)
            {
                const Link first = Summon(EMob::BossPirat, 5).GetComponent<BossPiratController>();
                player.Await("his brother", [&] { return first->Other.Get(); });
                const auto second = first->Other;
                player.Look("Pirates", 3);
                Finish(player, second->GetComponent<Person>());
                EXPECT_FALSE(first->IsDeath);
                AwaitLong(player, "the brother's rising", 2, [&] { return second->IsAlive; });
                EXPECT_EQ(second->GetComponent<Person>()->GetHealthCoef(), 1);
                player.Look("Risen");

                first->SpecAttackTimer = second->SpecAttackTimer = Times::Hour;
                Finish(player, second->GetComponent<Person>());
                Finish(player, first->GetComponent<Person>());
                EXPECT_FALSE(second);
            }));
    }

    TEST_P(BossRoadTest, EveryEnemyStrikesAndDies)
    {
        ASSERT_TRUE(Duel(
            [](ScriptedPlayer& player)
            {
                constexpr size_t atOnce = 6;
                std::vector<EMob> kinds;
                for (const auto kind : ValuesOf<EMob>())
                {
                    using enum EPersonGoup;
                    const auto group = EnumsExtensions::GetGroup(kind);
                    if (group == Bug || group == Demon || group == Boss || group == Apostate || group == Fly ||
                        (group == CastleBoss && kind > EMob::BossPirat))
                        kinds.push_back(kind);
                }
                std::set<EMob> strikers;
                for (size_t from = 0; from < kinds.size(); from += atOnce)
                {
                    std::vector<Link<Person>> pack;
                    for (size_t i = from; i < std::min(from + atOnce, kinds.size()); ++i)
                    {
                        pack.push_back(Summon(kinds[i], 4).Person);
                        pack.back()->OnAttackCalc.Add([&, kind = kinds[i]](auto&) { strikers.insert(kind); });
                    }
                    const float end = Times::TimeFromStartup + 25;
                    player.Await("their blows",
                                 [&] { return strikers.size() == from + pack.size() || Times::TimeFromStartup > end; });
                    if (from == 0)
                        player.Look("Pack", 0);
                    for (const auto& mob : pack)
                        if (mob && !mob->IsDead())
                            mob->Death(&HeroUnit(), false);
                    player.Wait(1);
                }
                for (const auto kind : kinds)
                    EXPECT_TRUE(strikers.contains(kind)) << NameOf(kind);
            }));
    }

    TEST_P(BossRoadTest, ABossLosesATerraWithItsFlagAndAllWithHisLife)
    {
        MakeHero(
            [](auto& profile)
            {
                Calm(profile);
                auto& map = profile.Map->Edit();
                const MapPos beyond(Field(map).X, Field(map).Y + 1);
                const auto boss = map.SetBoss(EMob::BossBaron, beyond);
                map.CaptureTerra(map.Map.GetTerra(Field(map)), *boss);
                boss->CurTimeToAction = boss->TimeToAction;
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                HeroUnit().IsImmortal = true;
                const auto flag = Field().SpawnPoint()->BossFlag;
                ASSERT_TRUE(flag);
                PutHero(player, flag->GetTransform().Position() - Vector3::Forward * 2);
                player.Look("Fortress", 3);
                const int gold = PlayerModel::I->Player->Currencies.GetMoney(ECurrency::Gold);
                flag->Person->Death(&HeroUnit(), false);
                player.Await("the free terra", [] { return Field().Data->Owner.empty(); });
                player.Look("Freed", 3);
                EXPECT_GT(PlayerModel::I->Player->Currencies.GetMoney(ECurrency::Gold), gold);

                Finish(player, Summon(EMob::BossBaron, 3).Person);
                player.Await("his end on the map", [] { return GlobalMapGenerator2::Model->Bosses.empty(); });
                player.Await("his chest", Exists<BoxSilverController>);
            }));
        Arrange([](auto& profile) { EXPECT_TRUE(profile.Map->Edit().Bosses.empty()); });
    }

    WALK(BossRoadTest, Once)
}
