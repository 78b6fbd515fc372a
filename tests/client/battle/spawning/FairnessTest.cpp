/*
 * Lets a hero on autopilot fight wave after wave and holds his share of wins to given bounds. The
 * constructor builds a land and a spawn point that reads it; MakeVeteran and GoTo may then change
 * the hero or his enemies, and must come before ShareOfWins. That one seeds the dice, puts a hero
 * into the arena and has Clears play one battle, try after try. Hero, terra and league live in the
 * shared model, so what one step sets there holds for the battles that follow.
 */
#include "client/battle/Arena.h"

#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/hero/PlayerOriginal.h"
#include "client/battle/spawning/SpawPointController.h"
#include "client/battle/spawning/SpawnSphereController.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/PersonList.h"
#include "client/core/player/PlayerModel.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/abilities/CharacteristicsGroup.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/BaseWeaponTypes.h"
#include "common/player/Player.h"
#include "common/player/heroes/Character.h"
#include "common/player/heroes/PlayerSkill.h"
#include "common/player/progress/History.h"
#include "common/player/progress/LeagueData.h"
#include "common/terra/Location.h"
#include "common/terra/MobTypeList.h"
#include "common/terra/TerrainDataDescription.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/Util.h"

namespace Trelvane::Client
{
    namespace
    {
        // A new hero on autopilot against the waves of a terra, with other dice each time.
        class FairnessTest : public Arena
        {
        protected:
            FairnessTest()
            {
                Model().Terra = MakeRef<BaseTerra>();
                // The place comes first, because the league in the next line is looked up from it.
                Model().Terra->Location = ELocation::L5Kovcheg1;
                Model().Terra->League = Model().Terra->GetLocation().League;
                auto& land = Object::Create("land");
                // Switched off before the component is added, so that it is not active while its
                // Data is still missing. Nothing here switches it on again.
                land.SetActive(false);
                terra_ = &land.AddComponent<TerraDataBehaviour>();
                terra_->Data = MakeRef<TerrainDataDescription>();
                terra_->Data->TV = 1;
                terra_->SetEnemyGroup(&MobTypeList::Get().Bugs);
                point_ = &Object::Create("point").AddComponent<SpawPointController>();
                point_->Terra = terra_;
                BeginLand();
            }

            // As the server reckons him on land where he has done nothing yet.
            void BeginLand()
            {
                BaseHistory none;
                // The brackets create the entry if it is not there, so the reckoning finds a
                // record of dead mobs, with nothing in it.
                none.History[NameOf(EHistory::MobDie)].clear();
                Model().Player->Skill->CalcLastCombatSkill(&none);
            }

            // With what a player has who has come so far, and has spent his levels.
            void MakeVeteran(int level, int league)
            {
                // Puts a hero for the sake of the character in the model, which the lines below
                // equip. His body is not needed yet and goes at once, so that he does not stand in
                // the first battle.
                PutHero({}, EWeapon::ResonatorSword).GetObject().DestroyNow();
                auto& hero = *Model().Character;
                hero.Level = level;
                // The league is kept in three places, the hero, the terra and LeagueData, and they
                // have to agree.
                hero.League = Model().Terra->League = league;
                LeagueData::SetLeague(league);
                for (const auto skill : {ECharacteristic::Power, ECharacteristic::Speed, ECharacteristic::Intellect})
                    hero.Characteristics->GetCharacteristic(skill).Strenght = 25;
                hero.Equipment->RightWeapon =
                    BaseWeaponTypes::Type(EWeapon::ResonatorSword)->ToWeapon(ERarety::Rare, 92);
                for (int i = 0; i < level; ++i)
                    hero.Levelup.AddLevel(hero);
                // Spends the points until none is left, taking the first parameter of each offer.
                // Where nothing is offered the level is taken with an empty choice, so the loop
                // relies on TakeLevel using up a point in that case too.
                while (hero.Levelup.LevelPoints > 0)
                {
                    const auto offer = hero.Levelup.AddPrimaries.value_or(std::vector<EParamType>());
                    hero.Levelup.TakeLevel(hero, {offer.empty() ? offer : std::vector{offer.front()}});
                }
                // Weapon and levels have changed since the hero was put; the cache goes first, so
                // that Update reckons with the new ones.
                hero.Equipment->ClearCache();
                hero.Update();
            }

            // His enemies are those that live on the first land of a place.
            void GoTo(ELocation place)
            {
                // The place must be set before SetEnemyGroup, which without an argument goes by
                // the land instead of a given group.
                Model().Terra->Location = place;
                GlobalMapGenerator2::Model = Model().Terra;
                terra_->SetEnemyGroup();
            }

            // Plays the given number of battles on land of this force and returns the wins as a
            // share from 0 to 1. The number of tries must be above 0, as it is divided by.
            float ShareOfWins(int force, int tries)
            {
                terra_->TL = force;
                auto& options = PlayerOptions::I();
                options.AutoRun = options.AutoTarget = options.AutoCast = true;
                int wins = 0;
                for (int seed = 1; seed <= tries; ++seed)
                {
                    // Both sources of chance get the number of the try, before anybody is placed.
                    // Try 7 thus starts from the same dice on each run, and a change in the share
                    // points to the rules and not to luck.
                    Chance::Source().Seed(seed);
                    Util::Rnd.Seed(seed);
                    auto& hero = *PutHero({}).GetComponent<Person>();
                    hero.SetHealthCoef(1);
                    wins += Clears(hero);
                    // Nobody may be left for the next try: a surviving mob would still count among
                    // the enemies that Clears waits to see gone, and an old ally would help the
                    // new hero.
                    for (const auto& unit : PersonList::Persons(PersonList::I().All))
                        if (unit)
                            unit->GetObject().DestroyNow();
                }
                std::cout << "force " << force << ": he wins " << wins << " of " << tries << "\n";
                return static_cast<float>(wins) / static_cast<float>(tries);
            }

            // With those of his first prisoners whom the land lets him lead. Each wave comes when the one before is
            // dead.
            bool Clears(Person& hero)
            {
                constexpr int waves = SpawPointController::SpawnSpheresCount, firstPrisoners = 2;
                constexpr float distance = 8, spread = 2.5f, mostSeconds = 120;
                const auto& pack = *terra_->EnemyGroup;
                // A copy, because kinds are struck out of it below while the group itself belongs
                // to the terra.
                auto kinds = pack.Enemies;
                // Strikes out those at or above the highest level of the player's league: with a
                // limit of 20, a kind of level 19 stays and one of level 20 goes.
                std::erase_if(kinds, [limit = LeagueData::GetLeague(Model().League()).MaxLevel()](const auto& kind)
                              { return kind->Level >= limit; });
                // Force 1 gives him one prisoner, force 2 and above give two. The count also sets
                // them apart, at 2 and 1 to the right.
                for (int left = std::min(terra_->TL, firstPrisoners); left > 0; --left)
                {
                    auto& ally = *Clone(PrefabExt::GetPrefab(EMob::AllyPrisoner, 0),
                                        {.Position = Vector3::Right * static_cast<float>(left)});
                    ally.InitAlly(Model().TerraPlayer->Allies.Add(EMob::AllyPrisoner, 1));
                    ally.IsNoHide = true;
                    ally.SetMoveTypeMoveToOwner(&hero.GetTransform());
                }
                for (int wave = 0; wave < waves; ++wave)
                {
                    Wait(SpawnSphereController::MinSpawnTime); // in which it is announced
                    const auto& kind = *SceneComponentsExt::Random(kinds, pack.MaxEnemyCount);
                    // Measured from where the hero is now, since he wanders during the waves
                    // before.
                    const auto sphere = ClientPositionExt::OnUnitCircle(hero.Position(), distance);
                    point_->SpawnWaveBySphere(sphere, spread, kind);
                    for (const auto& mob : point_->LivingMobs())
                    {
                        mob->Person->OnDie.Clear(); // no land, no coins
                        mob->SetMoveTypeFreeMove();
                    }
                    // Gives the wave time to appear: were the list of enemies still empty, the
                    // wait below would end at once and the wave would count as beaten.
                    Wait(1);
                    // The wait ends well also when the hero dies, so his death is asked for once
                    // more. A wave that outlasts the two minutes counts as a defeat too, which
                    // keeps a stalemate from hanging the test.
                    if (!WaitUntil([&] { return hero.IsDead() || PersonList::I().Enemies().empty(); }, mostSeconds) ||
                        hero.IsDead())
                        return false;
                }
                return true;
            }

            // Both point to components of the objects made in the constructor, which hold them;
            // the fixture does not delete them.
            TerraDataBehaviour* terra_;
            SpawPointController* point_;
        };
    }

    TEST_F(FairnessTest, ANewHeroWinsOnWeakLandAndLosesAgainstAGrownEnemy)
    {
        // A share of 0.85: at least 17 wins of 20 on force 1 and 51 of 60 on force 2. On force 7
        // it is turned round to 0.15, which allows one win in ten tries but not two.
        constexpr float mostly = 17 / 20.0f;
        EXPECT_GE(ShareOfWins(1, 20), mostly);
        EXPECT_GE(ShareOfWins(2, 60), mostly);
        EXPECT_LE(ShareOfWins(7, 10), 1 - mostly);
    }

    // Some forty hours of play.
    TEST_F(FairnessTest, AHeroOfTheThirdLeagueWinsTheFirstWavesOfANewLand)
    {
        // Leagues count from 0, so 2 is the third.
        MakeVeteran(24, 2);
        EXPECT_GE(ShareOfWins(1, 20), 0.5f);
    }

    // He may go there from level 20 on, and finds another flock than at home.
    TEST_F(FairnessTest, AHeroWinsAgainstTheFlocksOfTheGreatLocations)
    {
        MakeVeteran(20, 1);
        // In the other two he loses against beetles as well.
        for (const auto place : {ELocation::L5Edem, ELocation::L5Shahty, ELocation::L5Stasis})
        {
            GoTo(place);
            // Makes sure that GoTo has changed the flock; otherwise the battles would be fought
            // against the bugs set in the constructor.
            EXPECT_NE(terra_->EnemyGroup, &MobTypeList::Get().Bugs);
            std::cout << NameOf(place) << ", ";
            // At least 12 wins of 40.
            EXPECT_GE(ShareOfWins(1, 40), 0.3f);
        }
    }
}
