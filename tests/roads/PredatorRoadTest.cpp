// The great beasts of a planet: one who waits in his pit, one who wanders, and the pyramid.

#include "client/base/chests/BoxSilverController.h"
#include "client/battle/bonuses/TakedObjectController.h"
#include "client/battle/bosses/BugBossController.h"
#include "client/battle/bosses/MahpellaController.h"
#include "client/battle/props/AnomalyController.h"
#include "client/core/player/PlayerModel.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/PlayerLinks.h"
#include "common/terra/BaseTerra.h"
#include "platform/scenes/Scenes.h"
#include "roads/BattleRoad.h"
#include "server/Profile.h"

namespace Trelvane::Roads
{
    using namespace Client;

    namespace
    {
        class PredatorRoadTest : public WorldRoad
        {
        protected:
            // East of him lies a cell of silver.
            void MakeSilver(const std::string& id)
            {
                // The lambda holds id by reference, so MakeHero has to run it before MakeSilver
                // returns.
                MakeHero(
                    [&id](auto& profile)
                    {
                        Calm(profile);
                        // Field(map) gives the place of the cell on the map, while Field() without
                        // arguments gives the field in the running world. The profile is shaped
                        // through the first, before PlayInWorld starts.
                        const auto cell = profile.Map->Edit().Map.GetTerra(Field(profile.Map->Edit()));
                        cell->SetId(id);
                        cell->T = ETerraType::Silver;
                    });
            }
        };
    }

    TEST_P(PredatorRoadTest, APitLetsItsBeastOutAndKeepsAChestForWhoKillsIt)
    {
        MakeSilver("0-0-0-0_Y1_Silver");
        // An ASSERT inside the lambda leaves only the lambda, so it guards the rest of the
        // scenario. The outer ASSERT_TRUE ends the test itself when the play fails, and then the
        // look into the profile below is not reached.
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                FixTheDice();
                HeroUnit().IsImmortal = true;
                PutHero(player, FieldCentre());
                const auto& pit = *Field().SpawnPoint();
                // The pit may still be empty when the hero arrives. The wait ends once the Boss
                // link gives a pointer that is not null, and only then may the next step reach
                // through it.
                player.Await("the beast of the pit", [&] { return pit.Boss.Get(); });
                // Held as a Link and not as a plain pointer, because a Link can be asked whether
                // its object still exists.
                const Link beast = pit.Boss->GetComponent<BugBossController>();
                ASSERT_TRUE(beast);
                player.Look("Pit", 2);

                // Badly hurt, it runs home, and comes back to the fight.
                const Link unit = beast->GetComponent<Person>();
                // At a quarter of its health any stray blow could end the beast, and its flight
                // and return would never be seen. Finish gets it while it is still immortal, so
                // Finish has to deal with that itself.
                unit->IsImmortal = true;
                unit->SetHealthCoef(0.25F);
                player.Await("its flight", [&] { return beast->IsRuningNow(); });
                // Its health is raised by hand from 0.25 to 0.9 while it runs, so that the return
                // does not depend on how fast it would heal.
                unit->SetHealthCoef(0.9F);
                AwaitLong(player, "its return to the fight", 2, [&] { return !beast->IsRuningNow(); });
                EXPECT_TRUE(unit->IsCanAttack);

                Finish(player, unit);
                // Chest and essence appear only after the death and nothing here links to them, so
                // each poll searches the scene anew.
                player.Await("its chest", [] { return Scenes::FindComponent<BoxSilverController>(false); });
                player.Await("its essence", [] { return Scenes::FindComponent<TakedObjectController>(false); });
                player.Look("Chest", 3);
            }));
        // This runs after the world has been played and reads the profile, so it checks what was
        // kept there and not what the client showed.
        Arrange(
            [](auto& profile)
            {
                const auto& map = profile.Map->Edit();
                // The cell was made silver for this test. Killing the beast must leave that silver
                // spent.
                EXPECT_FALSE(map.Map.GetTerra(Field(map))->IsSilverReady());
            });
    }

    TEST_P(PredatorRoadTest, ThePyramidOpensForWhoComesNearAndABeastTravels)
    {
        MakeHero(
            [](auto& profile)
            {
                Calm(profile);
                profile.Map->Edit().Location = ELocation::L5Kovcheg1; // which has a pyramid
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                FixTheDice();
                HeroUnit().IsImmortal = true;
                // He must not strike the pyramid while its power is being measured. The attack is
                // given back just before Finish.
                HeroUnit().IsCanAttack = false;
                PutHero(player, FieldCentre());
                auto& field = *Field().SpawnPoint();

                const auto place = ClientPositionExt::GetCentrPos(Field(*GlobalMapGenerator2::Model));
                // Six units along X from the centre, where the hero stands, so the pyramid rises
                // beside him and not on top of him.
                field.InstantiateMahpella(place + Vector3{6, 0, 0});
                const auto pyramid = field.Mahpella;
                player.Await("the pyramid to open", [&] { return pyramid->IsShowed(); });
                // The order matters: false comes first and true half a second later, so the last
                // thing the pyramid learns is that he is there. The wait for "Open" below then
                // proves that an interrupted opening is taken up again.
                for (const bool isThere : {false, true}) // he leaves the terra while it opens
                {
                    field.ActivateMahpella(isThere);
                    player.Wait(0.5F);
                }
                player.Await("the pyramid to open again", [&] { return pyramid->Anim->GetBool("Open"); });
                player.Look("Pyramid", 3);
                const Link unit = pyramid->GetComponent<Person>();
                unit->IsImmortal = true; // creatures of the field strike it, too
                // Taken before the ten seconds of waiting and compared strictly afterwards: a
                // pyramid that keeps its power fails. The hero has no part in the loss, as his
                // attack is off.
                const float power = unit->CombatProfile->Common.CombatPotential.GetValue();
                player.Wait(10);
                EXPECT_LT(unit->CombatProfile->Common.CombatPotential.GetValue(), power);
                HeroUnit().IsCanAttack = true;
                Finish(player, unit);
                player.Await("its end", [&] { return field.IsMahpellaKilled; });

                const Link beast = Summon(EMob::BugBossJagger, 4).GetComponent<BugBossController>();
                ASSERT_TRUE(beast);
                // The cell is noted before the hero goes home. Travel means that the beast's
                // position later falls into any other cell; moving about within this one does not
                // count.
                const auto cell = ClientPositionExt::GetMapPos(beast->GetTransform().Position());
                player.Look("Predator", 2);
                PutHero(player, Home());
                // The test for an empty link comes first, so a vanished beast ends the wait
                // instead of being reached through. The check afterwards tells the two endings
                // apart: travelled passes, vanished fails.
                AwaitLong(player, "its travel to another terra", 6, [&]
                          { return !beast || ClientPositionExt::GetMapPos(beast->GetTransform().Position()) != cell; });
                EXPECT_TRUE(beast);
            }));
    }

    TEST_P(PredatorRoadTest, AnAnomalyKillsWhomItTouches)
    {
        MakeSilver("0-0-0-0_K5_Silver");
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                FixTheDice();
                AwaitLand(player);
                auto* anomaly = Scenes::FindComponent<AnomalyController>(false);
                ASSERT_TRUE(anomaly);
                anomaly->Speed = 0; // it does not wander off before it has been seen
                anomaly->Direction = {};
                // Four units to the side he must live, and on the very spot he must die. He is not
                // made immortal here, unlike in the other tests, since his death is what is
                // awaited.
                PutHero(player, anomaly->GetTransform().Position() + Vector3::Right * 4);
                player.Look("Anomaly");
                EXPECT_FALSE(HeroUnit().IsDead());
                PutHero(player, anomaly->GetTransform().Position());
                player.Await("his end", [] { return HeroUnit().IsDead(); });
            }));
    }

    TEST_P(PredatorRoadTest, ABroodHatchesAroundTheHeroAndLeavesAfterAMinute)
    {
        MakeHero(Calm);
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                FixTheDice();
                HeroUnit().IsImmortal = true;
                HeroUnit().IsCanAttack = false;
                PutHero(player, FieldCentre());
                const Link mother = &Summon(EMob::EnemyBossSharp, 8);
                std::vector<Link<EnemyProfile>> flies;
                // Only flies are gathered; other creatures that spawn are passed over. They are
                // made immortal at birth, so when one disappears later it has left and was not
                // killed.
                Field().SpawnPoint()->OnMobSpawn.Add(
                    [&](EnemyProfile& mob)
                    {
                        if (mob.Person->Id != EMob::EnemyFly)
                            return;
                        mob.Person->IsImmortal = true;
                        flies.emplace_back(&mob);
                    });
                AwaitLong(player, "her eggs", 3, [&] { return flies.size() > 5; });
                player.Look("Brood", 1);
                player.Await("her return to the fight", [&] { return mother->MoveType == EMoveType::FreeMove; });
                mother->Person->Death(nullptr, false); // or the next brood would follow
                // Get serves as the test for each link and gives null once its fly is gone, so the
                // wait ends when not one of the gathered flies is left.
                AwaitLong(player, "their leaving", 2,
                          [&] { return std::ranges::none_of(flies, &Link<EnemyProfile>::Get); });
            }));
    }

    TEST_P(PredatorRoadTest, DemonsComeUpInACellar)
    {
        MakeHero(
            [](auto& profile)
            {
                Calm(profile);
                auto& map = profile.Map->Edit();
                const auto cell = map.Map.GetTerra(Field(map));
                cell->SetId("5L-888-888-5P_C3");
                cell->TV = 0; // he has beaten all who lived there
                // The land becomes the hero's before the play begins. The last check rests on
                // this: beating the demons must not announce the land as freed.
                map.CaptureTerra(cell, *map.Players.at(0), *profile.Player);
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                FixTheDice();
                HeroUnit().IsImmortal = true;
                PutHero(player, FieldCentre());
                const auto* cellar = Field().GetObject().FindBelow("Cellar");
                ASSERT_TRUE(cellar);
                player.Look("Hollow", 2);
                PutHero(player, cellar->GetTransform().Position());
                player.Await("the dark", [] { return PlayerLinks::Place == EHeroPlace::Podval; });
                player.Look("Cellar", 2);
                const auto& demons = Field().SpawnPoint()->Demons;
                Link<Person> demon; // allies would kill it before it has been seen
                // The poll also acts: it picks a living demon that is not the boss and makes it
                // immortal in the same step, leaving no moment in which it could be killed. With
                // several to choose from, the last in the list is taken.
                AwaitLong(player, "a demon", 2,
                          [&]
                          {
                              for (const auto& one : demons)
                                  if (one && !one->Person->IsDead() && one->Person->Id != EMob::DemonBoss)
                                      demon = one->Person; // a boss counts as such
                              if (demon)
                                  demon->IsImmortal = true;
                              return demon != nullptr;
                          });
                player.Look("Demon", 2);
                bool isFreed = false;
                // Subscribed before the demon is finished, so that an event raised by its death
                // cannot slip by.
                GameEvents::OnFlagCanLand.Add([&](const auto&) { isFreed = true; });
                Finish(player, demon);
                // The achievement is awaited before the flag is read. Checked right after the
                // kill, the flag could be false merely because nothing had arrived yet.
                player.AwaitServer(
                    [] { return PlayerModel::I->Player->Achivements.CountAchivement(EAchivement::DestroyDemons) > 0; });
                EXPECT_FALSE(isFreed) << "the land is his already";
            }));
    }

    WALK(PredatorRoadTest, Once)
}
