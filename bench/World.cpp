// What the real game costs on a map of its own server, with the software renderer and the lowest quality: from the
// map's arrival to "Click to start", each frame of a walk, a base of 500 buildings and 50 citizens, and each window's
// opening. The frames count what the main thread itself does, without the graphics driver.
//
// Each test is one run of the game: bench-World --gtest_filter='*Walk*'. A new scene is another test, which counts its
// frames with FrameWork.

#include <cstdio>
#include <fstream>

#include <malloc.h>

#include "DriverTime.h"
#include "client/base/landing/CapsuleManager.h"
#include "client/base/landing/GostWall.h"
#include "client/base/landing/GostWalls.h"
#include "client/battle/hero/PlayerOriginal.h"
#include "client/core/player/PlayerModel.h"
#include "client/terrain/destroy/DestroySystem.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/ui/LocalText.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/goods/ECurrencySource.h"
#include "common/protocol/ESubScreen.h"
#include "common/terra/Location.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/buildings/PlayerBuildings.h"
#include "common/terra/holding/PlayerDrons.h"
#include "platform/maths/Maths.h"
#include "platform/navigation/Navigation.h"
#include "platform/scenes/Scenes.h"
#include "platform/time/Routines.h"
#include "platform/world/MeshRenderer.h"
#include "roads/BattleRoad.h"
#include "server/Profile.h"

namespace Trelvane::Roads
{
    using namespace Client;

    namespace
    {
        // Gives these tests a suite name of their own, by which --gtest_filter finds them; all
        // they use comes from WorldRoad.
        class World : public WorldRoad
        {
        };

        // Processor time of all threads together, so waiting costs nothing and parallel work
        // counts in full. 3 s and 500,000,000 ns give 3500 ms.
        double ProcessMilliseconds()
        {
            timespec time;
            ::clock_gettime(CLOCK_PROCESS_CPUTIME_ID, &time);
            return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
        }

        // Looks for the first row that starts with the given name and reads its number from the
        // first digit on; stod stops at the unit. The kernel counts in kB: "VmRSS: 204800 kB"
        // gives 200. Without such a row the result is 0.
        double Megabytes(const char* row)
        {
            std::ifstream status("/proc/self/status");
            for (std::string line; std::getline(status, line);)
                if (line.starts_with(row))
                    return std::stod(line.substr(line.find_first_of("0123456789"))) / 1024;
            return 0;
        }

        // The resident pages at this moment, with those that the heap has freed but not yet given
        // back.
        double MegabytesNow()
        {
            return Megabytes("VmRSS");
        }

        // What the program holds; the process keeps freed pages for a while.
        double MegabytesInUse()
        {
            // Large blocks are mapped by themselves and are missing from uordblks, so hblkhd has
            // to be added.
            const auto heap = ::mallinfo2();
            return static_cast<double>(heap.uordblks + heap.hblkhd) / 1024 / 1024;
        }

        // The peak since the process started. It never falls, so it is asked for at the end of a
        // test and covers all that ran before.
        double MegabytesAtMost()
        {
            return Megabytes("VmHWM");
        }

        // A value above its limit is only marked, it doesn't fail the test; one equal to the limit
        // is not marked.
        void Report(const char* what, double value, double most, const char* unit)
        {
            // Flushed at once, so that the lines printed so far remain even if the game crashes
            // later.
            std::printf("%-44s %8.1f of %g %s%s\n", what, value, most, unit, value > most ? "  TOO MUCH" : "");
            std::fflush(stdout);
        }

        // The frames between its making and its end, which are drawn.
        class FrameWork
        {
        public:
            // The handlers are added only after the wait, so the frames of the warm-up are not in
            // the figures.
            explicit FrameWork(ScriptedPlayer& player) : player_(player)
            {
                player.SetDrawing(true);
                player.Wait(1); // whatever is drawn for the first time is uploaded
                FrameLoop::At(EFrameStep::Input).Add(begin_);
                FrameLoop::At(EFrameStep::End).Add(end_);
            }

            // The handlers hold `this`, so they must be gone from the loop before the object is.
            // Drawing goes off here whatever it was before, so two of these must not overlap.
            ~FrameWork()
            {
                FrameLoop::At(EFrameStep::Input).Remove(begin_);
                FrameLoop::At(EFrameStep::End).Remove(end_);
                player_.SetDrawing(false);
            }

            // Needs at least one frame. nth_element reorders frames_, so afterwards they are no
            // longer in the order of time. With an even number the upper of the two middle ones
            // counts: of 4 frames the one at index 2.
            double Median()
            {
                auto middle = frames_.begin() + std::ssize(frames_) / 2;
                std::ranges::nth_element(frames_, middle);
                return *middle;
            }

            // Needs at least one frame, like the median.
            double Worst() const { return std::ranges::max(frames_); }

            // All but one in a hundred are below it.
            double Slow()
            {
                // Of 1200 frames it takes index 1188, which leaves 11 slower ones. Up to 100
                // frames the index is the last one, and the result is the same as Worst().
                auto slow = frames_.begin() + std::ssize(frames_) * 99 / 100;
                std::ranges::nth_element(frames_, slow);
                return *slow;
            }
            // Divides by the time from Input to End only. What passes between the end of one frame
            // and the start of the next is left out, so this can be higher than the rate on the
            // screen.
            double FramesASecond() const { return static_cast<double>(frames_.size()) / seconds_; }

        private:
            // Both are running totals, so only the difference of two readings means something: the
            // frame's own work without the driver's.
            static double Own() { return ThreadMilliseconds() - DriverTime::Milliseconds; }
            static double Now()
            {
                return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
            }

            ScriptedPlayer& player_;
            std::vector<double> frames_; // milliseconds
            // Two clocks: started_ is the thread's own time in milliseconds, begun_ the wall clock
            // in seconds, and seconds_ the sum of the frames by the wall clock.
            double started_ = 0, seconds_ = 0, begun_ = 0;
            // Kept as members because Remove needs the same handlers that were given to Add.
            const Event<>::Handler begin_{[this]
                                          {
                                              started_ = Own();
                                              begun_ = Now();
                                          }};
            const Event<>::Handler end_{[this]
                                        {
                                            frames_.push_back(Own() - started_);
                                            seconds_ += Now() - begun_;
                                        }};
        };

        // The slowest frame while the script runs and shortly after it. Whatever the script itself
        // waits for is measured too.
        template <class Script>
        double WorstFrameOf(ScriptedPlayer& player, Script script)
        {
            FrameWork work(player);
            script();
            // Work that the script starts often falls into the next frames; without this wait it
            // would be missed.
            player.Wait(1);
            return work.Worst();
        }

        // Passed to MakeHero as the setup of the profile, so that neither drones nor gold run out
        // while a test builds.
        void GiveMeans(Trelvane::Server::Profile& profile)
        {
            for (const auto drones : PlayerDrons::DronTypes)
                profile.Player->AddMoney(drones, 900, ECurrencySource::None);
            profile.Player->AddMoney(ECurrency::Gold, 50000, ECurrencySource::None);
            for (const auto& column : profile.Map->Edit().Map.Maps)
                for (const auto& cell : column)
                    cell->TV = 0;
        }

        // Compares the areas of the maps that allow such a start. Only a strictly larger one
        // replaces the last, so the first of two equal ones stays. At least one location has to
        // qualify, as the result is read through the pointer.
        ELocation LargestMap()
        {
            const Location* largest = nullptr;
            for (const auto& [id, location] : LocationTypeData::Locations())
                if (location->IsMap() && !location->NoReverseStart &&
                    (!largest || location->Width * location->Height > largest->Width * largest->Height))
                    largest = location.get();
            return largest->Id;
        }

        // By himself: a tap could meet a flag.
        void Go(ScriptedPlayer& player, Vector3 place)
        {
            // Sets the target directly and then waits until the hero is less than 2 units away.
            // Height is left out, since the ground need not be level with the given place.
            PlayerLinks::PlayerOriginal->SetMovementTarget(place, EMoveState::ToClick);
            player.Await("the hero", [&] { return Vector2::Distance(Hero().XZ(), place.XZ()) < 2; });
        }

        // Twenty a terra, on all terras around the capsule.
        void FillWithBuildings(Trelvane::Server::Profile& profile)
        {
            // 5 rows by 4 columns are 20 buildings, and 2 terras to each side of the home make 5
            // by 5 = 25 terras: 500 in all. `way` is the distance between neighbours.
            constexpr int around = 2, rows = 5, columns = 4, way = 5;
            constexpr std::array kinds{EBuilding::DTurret, EBuilding::EcoAmplifier, EBuilding::DTurretB};

            auto& map = profile.Map->Edit();
            const auto home = map.GetCentrPos();
            const auto start = map.Players.at(0)->StartPosition;
            auto& buildings = profile.Map->EditBuildings().Buildings;
            for (int x = -around; x <= around; ++x)
                for (int y = -around; y <= around; ++y)
                {
                    // Two systems meet here: home counts terras, start is a place in the world.
                    // One terra is 30 units, and a growing y of the map is a falling z of the
                    // world.
                    const auto& cell = map.Map.GetTerra(MapPos(home.X + x, home.Y + y));
                    map.CaptureTerra(cell, profile.Map->EditHolding(), *profile.Player);
                    for (int i = 0; i < rows * columns; ++i)
                    {
                        auto building = MakeRef<Building>();
                        // The kinds take turns, so of 20 buildings the first two kinds get 7 each
                        // and the third gets 6.
                        building->Id = kinds[static_cast<size_t>(i) % kinds.size()];
                        building->Owner = profile.Player->_id;
                        // Centres the rows on the terra: i = 7 on the terra at x = 1 gives 30 + 5
                        // * (2 - 2) + 2 = 32 beside the start. The offsets run from -8 to 12 here
                        // and from -8 to 7 in Z, so neighbouring terras don't mix.
                        building->X = start.x + 30 * x + way * (i % rows - 2) + 2;
                        building->Y = start.y;
                        building->Z = start.z - 30 * y + way * (i / rows - 2) + 2;
                        building->State = EBuildingState::Normal;
                        building->HP = Building::MaxHP;
                        buildings.push_back(building);
                    }
                }
            auto& counters = profile.Map->EditHolding().Counters;
            // The limit goes up before the citizens come. Only the difference is added: with 12
            // already there 38 come, which makes 50.
            counters.CitizensBonusLimit += 50;
            counters.AddCitizens(50 - counters.Citizens);
        }

        // From the dummy on, one post after the other, as taps on the ghosts choose them.
        void PlanWalls(int posts)
        {
            // A ghost that is already selected is passed over, otherwise the search would find the
            // same post again and again.
            const auto isFree = [](const auto& ghost) { return ghost->IsStolb && !ghost->IsSelected(); };
            // The dummy itself is the first post, which is why the loop starts at 1.
            CapsuleManager::I->Dummy()->GetComponent<GostWall>()->OnClickPreBuild();
            // Searches the list anew each time, since a click can change it. When no free ghost is
            // left the turn does nothing, so fewer posts than asked for may be planned.
            for (int i = 1; i < posts; ++i)
                if (const auto next = std::ranges::find_if(GostWalls::Walls, isFree); next != GostWalls::Walls.end())
                    (*next)->OnClickPreBuild();
        }
    }

    TEST_P(World, Loading)
    {
        Land = LargestMap();
        MakeHero();
        ASSERT_TRUE(Play(
            [](ScriptedPlayer& player)
            {
                // The count starts when the map's model is there, so the start of the game before
                // it is not included.
                player.Await("the map", [] { return GlobalMapGenerator2::Model != nullptr; });
                const double before = ProcessMilliseconds();
                player.Await(LocalText::Get("LandClickToStart"));
                // Time of the processor, so the figure includes the loading threads but not the
                // waiting.
                Report("the map until \"Click to start\"", (ProcessMilliseconds() - before) / 1000, 3, "s of CPU");
            }));
    }

    TEST_P(World, Walk)
    {
        Land = LargestMap();
        MakeHero(&GiveMeans);
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                {
                    // The block ends this measurement before the next ones begin; each of those
                    // makes a FrameWork of its own.
                    FrameWork work(player);
                    for (const auto way : {Vector3{14, 0, 4}, {32, 0, 4}, {30, 0, 17}, {28, 0, 30}})
                        Go(player, Home() + way);
                    Report("a walk over three terras, a frame", work.Median(), 4, "ms");
                    Report("  its worst frame", work.Worst(), 33, "ms");
                    std::printf("%-44s %8.1f, 20 are wanted\n", "  frames a second", work.FramesASecond());
                }
                auto& terra = *PlayerLinks::GetTerraUnderPlayer();
                Report("a terra is taken, worst frame",
                       WorstFrameOf(player,
                                    [&]
                                    {
                                        // The new owner goes into a copy, which is handed over
                                        // like data that has just been loaded; the terra's present
                                        // data stay as they were.
                                        auto taken = MakeRef<TerrainDataDescription>(*terra.Data);
                                        taken->SetOwnerCapture(PlayerModel::Id());
                                        GlobalMapGenerator2::I->OnLoad(taken);
                                        // Waits inside the script, so all the frames in which the
                                        // terra changes are searched for the worst one.
                                        player.Wait(20);
                                    }),
                       33, "ms");
                const auto rocks = terra.GetDestroyes(ETerraObject::RockBrown);
                // A map without such rocks fails here, before front() is called on an empty list.
                ASSERT_FALSE(rocks.empty());
                Report(
                    "a rock goes, worst frame",
                    WorstFrameOf(player, [&] { DestroySystem::DestroyTerraBlock(rocks.front()->GetObject(), false); }),
                    33, "ms");
                Report("memory at most", MegabytesAtMost(), 600, "MB");
            }));
    }

    // Half of them beetles, half of them the player's, in pairs over the whole map; none of them dies.
    TEST_P(World, Battle)
    {
        MakeHero(&Calm);
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                constexpr int few = 50, many = 200;

                FixTheDice();
                PutHero(player, FieldCentre());
                HeroUnit().IsImmortal = true;
                std::vector<double> medians;
                int count = 0;
                // The second round keeps the first 50 fighters and adds 150, as count is not
                // reset. The order matters for the ratio at the end.
                for (const int fighters : {few, many})
                {
                    for (; count < fighters; ++count)
                    {
                        // A spiral with equal density: each pair turns 137.5 degrees further, and
                        // the distance grows with the root. Halving count gives both of a pair the
                        // same place; the pair of 50 and 51 stands 10 units from the centre.
                        const float angle = static_cast<float>(count / 2) * 137.5F,
                                    distance = 2 * std::sqrt(static_cast<float>(count / 2));
                        const auto place = FieldCentre() + Vector3{Sin(angle), 0, Cos(angle)} * distance;
                        // Every fourth is a shooter, and the odd ones change sides below, so the
                        // shooters all stay with the beetles: 0 is a shooter against 1, 2 a
                        // warrior against 3. A place with no ground within 7 units falls back to
                        // the centre.
                        auto& unit = *Field().SpawnPoint()->InstantiateMob(
                            Navigation::Nearest(place, 7).value_or(FieldCentre()),
                            count % 4 == 0 ? EMob::BugShooter : EMob::BugWarrior, -1);
                        unit.IsNoHide = true;
                        unit.SetMoveTypeFreeMove();
                        // Keeps the number of fighters constant, or later frames would have less
                        // to do than the first ones.
                        unit.Person->IsImmortal = true;
                        if (count % 2 == 1)
                            unit.Person->SetFraction(EFraction::Player);
                    }
                    // Lets the fighters appear and start moving before the measurement, so their
                    // creation doesn't count.
                    player.Wait(10);
                    FrameWork work(player);
                    player.Wait(20);
                    medians.push_back(work.Median());
                    const auto what = fmt::format("{} fighters, a frame", fighters);
                    Report(what.c_str(), work.Median(), 8, "ms");
                    Report("  its slowest percent", work.Slow(), 16, "ms");
                }
                // Four times as many fighters may cost a little more than four times the time. If
                // each looked at each other one, the ratio would tend to 16 and be marked.
                Report("200 cost as much as 50, times", medians[1] / medians[0], 4.5, "");
            }));
    }

    TEST_P(World, TenBattlesInARow)
    {
        MakeHero(&Calm);
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                constexpr int waves = 10, mobs = 12;

                FixTheDice();
                PutHero(player, FieldCentre());
                HeroUnit().IsImmortal = true;
                // The same battle each time, so figures that keep rising from wave to wave show
                // something that is not released. They are printed for comparison and have no
                // limit.
                for (int wave = 1; wave <= waves; ++wave)
                {
                    std::vector<Link<Person>> enemies;
                    for (int i = 0; i < mobs; ++i)
                        enemies.push_back(Summon(EMob::BugWarrior, static_cast<float>(3 + i % 4)).Person);
                    player.Wait(15);
                    // The link is checked because an enemy may have gone during the wait.
                    for (const auto& enemy : enemies)
                        if (enemy)
                            enemy->Death(&HeroUnit(), false);
                    // Gives the fallen time to disappear before anything is counted.
                    player.Wait(45);
                    std::printf("after battle %2d: %zu objects, %zu routines, %.1f MB in use, %.0f MB\n", wave,
                                Scenes::FindComponents<Transform>(true).size(), Routines::Count(), MegabytesInUse(),
                                MegabytesNow());
                    std::fflush(stdout);
                }
            }));
    }

    TEST_P(World, Base)
    {
        Land = LargestMap();
        MakeHero(&GiveMeans);
        double empty = 0;
        // The median of a player who does nothing. Both runs use it, so that their figures can be
        // compared.
        const auto stand = [](ScriptedPlayer& player)
        {
            player.Wait(5);
            FrameWork work(player);
            player.Wait(10);
            return work.Median();
        };
        ASSERT_TRUE(PlayInWorld(
            [&](ScriptedPlayer& player)
            {
                // The first run leaves its figure in a file, from which it is read between the two
                // runs. The stream is a temporary, so the file is written and closed at the end of
                // this statement.
                std::ofstream("/tmp/trelvane-bench-world") << stand(player);
                for (const auto page : {ESubScreen::ShopDefence, ESubScreen::ShopCapsules, ESubScreen::ShopAllies,
                                        ESubScreen::ShopDrones, ESubScreen::ShopElements, ESubScreen::ShopCollections,
                                        ESubScreen::ShopUnlock, ESubScreen::ShopImperiumInfo, ESubScreen::ShopSettings})
                {
                    Report(("the window " + NameOf(page) + ", worst frame").c_str(),
                           WorstFrameOf(player, [&] { UIPlayController::I->ShowShopWithCategory(page); }), 30, "ms");
                    // Each window is closed again and given a moment, so that the next one opens
                    // over the bare map.
                    UIPlayController::I->CloseCurrentUI();
                    player.Wait(1);
                }
                UIPlayController::I->ShowShopWithCategory(ESubScreen::ShopDefence);
                player.Tap("#Guns1");
                player.Tap("#FirstVariant");
                player.Wait(1);
                // Measured separately, since the first landing may also pay for what is loaded
                // only once.
                for (const char* what : {"the first turret lands, worst frame", "the second one"})
                {
                    Report(what, WorstFrameOf(player, [&] { player.Tap(LocalText::Get("BaseBuild")); }), 16, "ms");
                    player.Wait(3);
                }
                player.Tap("#SecondVariant");
                player.Wait(1);
                PlanWalls(20);
                player.Wait(1);
                // The label is made before the tap, while the planned posts are still there to be
                // counted.
                const auto what = fmt::format("{} wall posts land at once, worst frame", GostWalls::GetWallsCount());
                Report(what.c_str(), WorstFrameOf(player, [&] { player.Tap(LocalText::Get("BaseBuild")); }), 16, "ms");
                // Shows whether the planned posts really got built; the time alone would look good
                // even if none had.
                std::printf("  of which stand: %zu\n", PlayerModel::I->GetBuildings(EBuilding::DTurretB).size());
            }));
        // If the file can't be read, `empty` stays 0 and the whole frame is reported as added.
        std::ifstream("/tmp/trelvane-bench-world") >> empty;
        // Changes the saved profile between the runs, so the second one starts with the finished
        // base and nothing has to be built in play.
        Arrange(&FillWithBuildings);
        ASSERT_TRUE(PlayInWorld(
            [&](ScriptedPlayer& player)
            {
                // Proof that the scene is as large as the next line says.
                std::printf("%zu buildings, %d citizens\n", PlayerModel::I->GetBuildings()->BuildingsList.size(),
                            PlayerModel::I->Counters().Citizens);
                Report("500 buildings and 50 citizens add to a frame", stand(player) - empty, 3, "ms");
            }));
    }

    WALK(World, Once)
}
