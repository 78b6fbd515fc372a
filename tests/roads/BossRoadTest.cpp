// A boss who holds land is driven from it.

#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/chests/BoxSilverController.h"
#include "client/battle/bosses/BossController.h"
#include "client/battle/bosses/BossPiratController.h"
#include "client/battle/map/KillAll.h"
#include "client/battle/spawning/SpawnSphereController.h"
#include "client/battle/units/PersonList.h"
#include "client/core/BossEventController.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/PlayerLinks.h"
#include "common/terra/TerraBoss.h"
#include "common/terra/buildings/Building.h"
#include "common/texts/TextResource.h"
#include "platform/scenes/Scenes.h"
#include "roads/BattleRoad.h"
#include "server/Profile.h"
#include "server/maps/Maps.h"

namespace Trelvane::Roads
{
    using namespace Client;

    namespace
    {
        // Plays fights with chiefs from the client's side: one who has taken a terra, one who
        // bombs, three with attacks of their own and one who sits in a castle. A test first edits
        // the hero's stored profile inside MakeHero, then PlayInWorld runs the world on that
        // profile. There the hero is made immortal, so that only the chief's end can decide the
        // fight. What happens next is read from the client's map model, from the scene or from the
        // words on the screen, and is awaited before the walk goes on. The first test also opens
        // the stored profile afterwards, to see that the chief is gone there too.
        class BossRoadTest : public WorldRoad
        {
        };

        // Turns the search into a plain yes or no, so that it can be handed to Await by its name,
        // as in Exists<BoxSilverController>, without a lambda around it.
        template <class T>
        bool Exists()
        {
            return Scenes::FindComponent<T>(false);
        }
    }

    TEST_P(BossRoadTest, ABossLosesATerraWithItsFlagAndAllWithHisLife)
    {
        MakeHero(
            [](auto& profile)
            {
                Calm(profile);
                auto& map = profile.Map->Edit();
                // The chief himself stands one terra further along Y than the field, and the field
                // is only captured by him. So the field has an owner and a flag while he is not on
                // it.
                const MapPos beyond(Field(map).X, Field(map).Y + 1);
                const auto boss = map.SetBoss(EMob::BossPirat, beyond);
                map.CaptureTerra(map.Map.GetTerra(Field(map)), *boss);
                boss->CurTimeToAction = boss->TimeToAction;
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                FixTheDice();
                HeroUnit().IsImmortal = true;
                PutHero(player, FieldCentre());
                // The flag must be there before the next line copies it: until then Get gives
                // null, which counts as not yet.
                player.Await("his flag", [] { return Field().SpawnPoint()->BossFlag.Get(); });
                const auto flag = Field().SpawnPoint()->BossFlag;
                PutHero(player, flag->GetTransform().Position() - Vector3::Forward * 2);
                player.Look("Fortress", 3);
                // Read before the flag falls, for the reward is checked only as more gold than
                // this, not as an exact sum.
                const int gold = PlayerModel::I->Player->Currencies.GetMoney(ECurrency::Gold);
                // The flag is felled by a direct call with the hero named as the one who did it,
                // so no aiming or shooting decides how long this takes.
                flag->Person->Death(&HeroUnit(), false);
                // A terra without an owner holds an empty string there, so an empty Owner is the
                // sign that it is free again.
                player.Await("the free terra", [] { return Field().Data->Owner.empty(); });
                player.Look("Freed", 3);
                EXPECT_GT(PlayerModel::I->Player->Currencies.GetMoney(ECurrency::Gold), gold);

                // Only one pirate is summoned here; the second comes by himself and is found
                // through OtherPirat, which stays null until he is there.
                const Link first = Summon(EMob::BossPirat, 3).GetComponent<BossPiratController>();
                player.Await("his brother", [&] { return first->OtherPirat.Get(); });
                // One chained assignment puts the same hour on both timers, so it may come only
                // after the brother has been awaited.
                first->SpecAttackTimer = first->OtherPirat->SpecAttackTimer = Times::Hour;
                player.Look("Pirates");
                // The order matters. With the brother down the chief must still be on the map, and
                // only the fall of the first one may take him off it.
                Finish(player, first->OtherPirat->GetComponent<Person>());
                EXPECT_FALSE(GlobalMapGenerator2::Model->Bosses.empty());
                Finish(player, first->GetComponent<Person>());
                player.Await("his end on the map", [] { return GlobalMapGenerator2::Model->Bosses.empty(); });
                player.Await("his chest", Exists<BoxSilverController>);
            }));
        // The world is closed by now, so this reads what was stored: the chief must be gone from
        // the profile and not just from the client's model.
        Arrange([](auto& profile) { EXPECT_TRUE(profile.Map->Edit().Bosses.empty()); });
    }

    TEST_P(BossRoadTest, ABossBombsTheLandAsHeHasAnnounced)
    {
        MakeHero(
            [](auto& profile)
            {
                Calm(profile);
                auto& map = profile.Map->Edit();
                // Unlike in the first test he captures nothing: he is only a neighbour of the
                // field, and the buildings there stay the hero's.
                map.SetBoss(EMob::BossPirat, MapPos(Field(map).X, Field(map).Y + 1));
                // Of so many buildings each bomb aims at one.
                for (const auto& [east, north] :
                     {std::pair(-6, -4), {0, -6}, {6, -4}, {-6, 2}, {6, 2}, {-3, 7}, {3, 7}})
                    AddBuilding(profile, EBuilding::ZStorage, east, north);
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                FixTheDice();
                HeroUnit().IsImmortal = true;
                for (const auto& ally : PersonList::I().Allies()) // the prizes of a fight would stop the world
                    ally->IsCanAttack = false;
                // The command is made by hand and given straight to the controller, so the walk
                // need not wait until the chief decides on it. The boss comes from the map model,
                // where at(0) throws if the profile has brought none.
                BossComand finale;
                finale.Comand = EBossComand::FinalExplore;
                finale.Boss = GlobalMapGenerator2::Model->Bosses.at(0);
                BossEventController::I().OnEvent(finale);
                // Gives the sphere itself or null, and Await takes null as not yet. Spheres of
                // other types may be in the scene as well, so the search goes by Type and not by
                // the first sphere found.
                const auto warning = []
                {
                    const auto spheres = Scenes::FindComponents<SpawnSphereController>();
                    const auto found = std::ranges::find(spheres, ESpawnSphere::Bomb, &SpawnSphereController::Type);
                    return found == spheres.end() ? nullptr : *found;
                };
                player.Await("the warning", warning);
                player.Look("Bomb", 1);
                // One damaged building of the hero is enough, whichever the bombs hit. The order
                // of the checks matters: Building and Person are tested for null before they are
                // used. Health is compared with 1, so a share of 0.98 already counts as a blow and
                // an untouched building does not.
                player.Await("the blow",
                             []
                             {
                                 return std::ranges::any_of(
                                     Scenes::FindComponents<BuildingFrontController>(),
                                     [](const auto* building)
                                     {
                                         return building->Building &&
                                                building->Building->IsOwnedBy(PlayerModel::Id()) && building->Person &&
                                                building->Person->GetHealthCoef() < 1;
                                     });
                             });
                AwaitLong(player, "the last bomb", 4,
                          [&] { return player.Sees(TextResource::Бомбардировказавершилась); });
            }));
    }

    TEST_P(BossRoadTest, EachChiefHasHisOwnAttackAndFalls)
    {
        MakeHero(Calm);
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                FixTheDice();
                HeroUnit().IsImmortal = true;
                // The three take turns in one world, so each round first puts back what the last
                // one changed: the hero's place, his right to attack and the units around him.
                for (const auto kind : {EMob::BossBaron, EMob::BossCyborg, EMob::BossIroncon})
                {
                    // The fight before has led him away, maybe to where a rise hides him from the next one.
                    PutHero(player, FieldCentre());
                    // If the hero struck at once, the chief might fall before his attack has been
                    // seen. The right comes back only after the picture is taken.
                    HeroUnit().IsCanAttack = false;
                    KillAll(false); // he is to fight the hero, and nobody else
                    const Link chief = Summon(kind, 7).GetComponent<BossController>();
                    const Link unit = chief->GetComponent<Person>();
                    // This condition also acts. Whenever it is asked and the chief is nearer than
                    // 5, he is set 7 away from the hero along X; at 4.9 he is moved, at 5 he is
                    // left alone. Then a timer above 0 is taken as the sign that he has used his
                    // attack.
                    const auto attacks = [&]
                    {
                        if (unit->GetDistance(HeroUnit()) < 5) // from where he would just strike
                            unit->Teleport(Hero() + Vector3{7, 0, 0});
                        return chief->SpecAttackTimer > 0;
                    };
                    AwaitLong(player, "the attack of " + NameOf(kind), 2, attacks);
                    player.Look(NameOf(kind), 2);
                    HeroUnit().IsCanAttack = true;
                    Finish(player, unit);
                }
            }));
    }

    TEST_P(BossRoadTest, AChampionIsMetInHisCastleOnAGreatLocation)
    {
        MakeHero(
            [](auto& profile)
            {
                auto& hero = *profile.Player->GetCurrentCharacter();
                hero.Level = 24;
                hero.League = 2;
                ASSERT_FALSE(Trelvane::Server::MakeMap(profile, ELocation::L5Edem, ETask::None));
                auto& reverse = profile.Map->EditHolding().Reverse;
                reverse.LastEnd = reverse.NoAttackBefore = Times::After(Times::Hour);
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                FixTheDice();
                HeroUnit().IsImmortal = true;
                const auto& map = *GlobalMapGenerator2::Model;
                // An assertion that stops the walk, since front and at(0) below need at least one
                // chief in the list.
                ASSERT_FALSE(map.Bosses.empty());
                // Kept apart from the list, because the champion leaves it when he falls. It
                // proves below that the unit in the castle is the very one the map speaks of.
                const auto champion = map.Bosses.front()->Id;
                // The castle is found by its owner: it is the first terra that belongs to the
                // champion.
                const auto castle = map.Map.GetTerras(map.Bosses.front()->GetIdOwner()).at(0)->GetPosition();
                PutHero(player, ClientPositionExt::GetCentrPos(castle));
                const auto& point = *ServerComponentsExt::GetTerra(castle)->SpawnPoint();
                player.Await("the champion", [&] { return point.Boss.Get(); });
                EXPECT_EQ(point.Boss->Person->Id, champion);
                player.Look("Castle", 3);
                // Other champions may stay on this map, so his end is seen by the count and not by
                // an empty list: of four, three must remain. The list was found not empty above,
                // so the subtraction cannot wrap round.
                const auto others = map.Bosses.size() - 1;
                Finish(player, point.Boss->Person);
                player.Await("his end on the map", [&] { return map.Bosses.size() == others; });
                player.Await("his chest", Exists<BoxSilverController>);

                // The flock of the place, on land of its own.
                const MapPos wild{2, 2};
                PutHero(player, ClientPositionExt::GetCentrPos(wild));
                const auto& flock = *ServerComponentsExt::GetTerra(wild)->SpawnPoint();
                // The hero has to be moved there first; then the list of the spawn point is
                // watched until the first of the flock is in it.
                AwaitLong(player, "the flock", 3, [&] { return !flock.Mobs.empty(); });
                player.Look("Flock", 2);
            }));
    }

    WALK(BossRoadTest, Once)
}
