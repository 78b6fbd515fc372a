/*
 * Plays one account through the game in simulated days, and fails if an aim comes much later or
 * sooner than a table of hours expects. Live repeats LiveADay, with a night after each evening,
 * until the last aim of the chosen mode is reached, patience runs out or something has failed;
 * Report then compares. Deeds go to the server as requests, and the next decision is made from the
 * profile that comes back. Reach notes the first day of each aim in reached_, which also steers
 * what he does next. The server's clock stands still and the random generators are seeded anew
 * each day, so a run can be repeated.
 */
#include <cstdlib>
#include <iostream>
#include <map>
#include <ranges>

#include <fmt/format.h>

#include "common/equipment/EquipmentFeature.h"
#include "common/equipment/abilities/CharacteristicsGroup.h"
#include "common/equipment/abilities/PlayerClass.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/player/bonuses/BonusUnlockData.h"
#include "common/player/goods/PlayerCollectionTypes.h"
#include "common/player/goods/Workshop.h"
#include "common/player/progress/LeagueData.h"
#include "common/protocol/EMeltType.h"
#include "common/protocol/requests/BuyBonusCommand.h"
#include "common/protocol/requests/ProgressTreeRequest.h"
#include "common/protocol/requests/RespecRequest.h"
#include "common/protocol/requests/TakeTriggerCommand.h"
#include "common/protocol/requests/UpgradeEquipmentFeatureRequest.h"
#include "common/protocol/requests/UseBonusRequest.h"
#include "common/quests/goals/GoalType.h"
#include "common/quests/goals/MainTargetExt.h"
#include "common/quests/goals/PlayerGoals.h"
#include "common/quests/goals/PlayerProgressTree.h"
#include "common/quests/persons/QuestPerson.h"
#include "common/terra/TerraBoss.h"
#include "common/terra/buildings/Construction.h"
#include "common/terra/holding/ReverseAttack.h"
#include "common/util/EnumsExtensions.h"
#include "common/util/MathExtensions.h"
#include "common/util/Util.h"
#include "server/LongPlay.h"

// Whether every aim of a player is within reach, and after how long.
//     TRELVANE_LIFE=league4   he plays on to the fourth league
//     TRELVANE_LIFE=league6   he plays on to the sixth and last one
//     TRELVANE_LIFE=nocraft   he never sits down at the craft
//     TRELVANE_LIFE_LUCK=2    he has another luck
namespace Trelvane::Server
{
    namespace
    {
        // Counters run in days of the land, and this turns them into hours of play: 9 days are 1.5
        // hours, and an evening of 18 days is 3.
        constexpr int DaysOfAnHour = 6;
        constexpr int DaysOfAnEvening = 3 * DaysOfAnHour;
        constexpr int MinuteOfRest = 60;
        constexpr int DaysOfALand =
            5; // between two that he takes: so he holds three on average, and wins in some hours

        constexpr int LongestStay = 40; // days on a place, for a goal

        // The easiest first.
        constexpr ELocation GreatLocations[] = {ELocation::L5Edem, ELocation::L5Shahty, ELocation::L5Stasis,
                                                ELocation::L5Usypalnica, ELocation::L5Yadro};

        // The names must be those that Reach is called with, or Report finds the aim unreached. An
        // entry that gives a league has to write out the hours without craft as well, even if they
        // are the same, since the fields are filled in order.
        struct Aim
        {
            const char* Name;
            double Hours;                // of play, that it takes whoever plays as most do
            double WithoutCraft = Hours; // the same for who leaves the craft alone
            int League = 0;              // to which he has to play on for it: the usual run ends before
        };

        // clang-format off
        constexpr Aim Aims[] = {
            {"FirstPlaceWon", 3.5},
            {"GoalsLastStep", 4},
            {"FirstHigherForm", 4},
            {"LandingBehindTheFront", 4},
            {"FeatureUnlocked", 8},
            {"Crystallite", 12}, // a land without champions can come first
            {"GreatLocationWon", 10}, // from the landing on
            {"FirstStartBonus", 12},
            {"FirstUnlock", 14},
            {"Level12", 21, 49},
            {"SecondLeague", 21, 49},
            {"SecondClass", 21, 49},
            {"Level20", 21, 49},
            {"GreatLocationEntered", 22, 50},
            {"ThirdLeague", 40, 52, 4},
            {"Form8", 49, 49, 4},
            {"Level36", 52, 72, 4},
            {"Unlock10", 60, 60, 4},
            {"FourthLeague", 85, 97, 4},
            {"Level40", 85, 97, 4},
            {"ThirdStartBonus", 100, 100, 6},
            {"FifthLeague", 176, 189, 6},
            {"Level60", 214, 229, 6},
            {"SixthLeague", 376, 389, 6},
        };
        // clang-format on

        class LifeTest : public LongPlay
        {
        protected:
            void SetUp() override
            {
                constexpr int beginning = 220'000'000; // global second: the calendar has its say, too

                // Set before Start, as the server takes its settings from there.
                Settings.Newcomers = "story";
                Start();
                Server->StopClock(); // a slow machine would live more seconds in a day, and have another luck
                Times::GlobalStart = Times::GlobalStartConst;
                Times::Now = beginning;
                // Before Arrive, so that what the new account is dealt is repeatable too.
                SetLuck();
                Arrive();
                Server->In().Documents.IsStrict = false; // other tests look for that
                mode_ = std::getenv("TRELVANE_LIFE") ? std::getenv("TRELVANE_LIFE") : "";
                // Any other mode, "nocraft" included, leaves 0: the usual run, in which Report
                // passes over the aims that name a league.
                league_ = mode_ == "league6" ? 6 : mode_ == "league4" ? 4 : 0;
            }

            void Live()
            {
                // The aim that ends the run. Whatever else Report asks of this mode has to be
                // reached before it, as nothing is played afterwards.
                const std::string last = league_ == 6 ? "SixthLeague" : league_ == 4 ? "Level40" : "GreatLocationWon";
                // In days: 600 hours are 3600, and 800 are 4800.
                const int patience = (league_ == 6 ? 800 : 600) * DaysOfAnHour;
                // Again, since arriving has drawn from the generators; the first day should not
                // depend on how often.
                SetLuck();
                SkipTheStory();
                LiveADay();
                GoOn(); // where captures win
                // A failure within a day ends the run instead of being repeated for thousands of
                // days. Report still follows, and names the aims that were not reached by then.
                while (!reached_.contains(last) && days_ < patience && !HasFailure())
                {
                    LiveADay();
                    if (days_ % DaysOfAnEvening == 0)
                        Sleep();
                }
                Report();
            }

        private:
            const Character& Hero() const { return *me_->CurrentHero(); }

            void Reach(const std::string& aim) { Reach(aim, days_); }
            // Only the first call for an aim counts, as try_emplace keeps what is there; so
            // callers may repeat it daily. The value need not be the day of the run:
            // GreatLocationWon, for one, counts from the landing. The line printed shows the day
            // of the run beside the hours of that value.
            void Reach(const std::string& aim, int after)
            {
                if (reached_.try_emplace(aim, after).second)
                    std::cout << fmt::format("  {:24} day {:4}, {:6.1f} hours\n", aim, days_, HoursOf(after))
                              << std::flush;
            }
            static double HoursOf(int days) { return static_cast<double>(days) / DaysOfAnHour; }

            void Report()
            {
                for (const auto& aim : Aims)
                {
                    // Looked up before the league is checked, but an aim beyond the chosen league
                    // is not judged even if it was reached by chance.
                    const auto known = reached_.find(aim.Name);
                    if (aim.League > league_)
                        continue;
                    if (known == reached_.end())
                    {
                        ADD_FAILURE() << aim.Name << " was never reached in " << HoursOf(days_) << " hours";
                        continue;
                    }
                    const double hours = mode_ == "nocraft" ? aim.WithoutCraft : aim.Hours;
                    // From a third to twice the expected time is accepted: 3.5 hours allow about
                    // 1.2 to 7, which is day 7 to day 42.
                    EXPECT_LE(HoursOf(known->second), hours * 2) << aim.Name << " takes too long";
                    EXPECT_GE(HoursOf(known->second), hours / 3) << aim.Name << " comes too soon";
                }
            }

            // ---- a day ----

            // It is the same each time, whatever came before.
            void SetLuck() const
            {
                const auto* luck = std::getenv("TRELVANE_LIFE_LUCK");
                // Luck 1 on day 12 gives 1012, luck 2 gives 2012. As the day is part of the seed,
                // a change in how often one day draws does not shift the luck of the days after
                // it.
                const auto seed = static_cast<uint32_t>(1000 * (luck ? std::atoi(luck) : 1) + days_);
                Util::Rnd.Seed(seed);
                MathExtensions::Rnd.Seed(seed);
            }

            void LiveADay()
            {
                constexpr int battles = 3;

                SetLuck();
                // The time at which the day began; the rest of the day is measured from here at
                // its end.
                const int morning = Times::Now;
                ++days_;
                for (int i = 0; i < battles; ++i)
                {
                    for (const auto command : {EServerCommand::TakeDron, EServerCommand::AddCitizen})
                        Try(Code::AddBonus, {{Key::BonusType, ToNumber(command)}});
                    Fight();
                    OrderDrones();
                    DoTasks();
                    Pass(MinuteOfRest);
                }
                Repel();
                // Before Develop, which spends loyalists: those he wins today can work today.
                if (WantsLoyalists())
                    LookAfterHisPeople();
                LandCapsules();
                Develop();
                Build();
                if (days_ % 2 == 0 && mode_ != "nocraft")
                    PlayACraftQuest();
                OpenBoxes();
                Collect();
                Grow();
                // Fills the day up to its full length, whatever the battles and rests have taken.
                // If they took longer, one second still passes, so time does not run backwards.
                Pass(std::max(1, morning + Day - Times::Now));
                Do(Code::GetDayReport, {});
                if (IsDiary() && days_ % 6 == 0)
                    WriteDiary();
                // Last of all, because winning takes him to another place, and everything above
                // belongs to the present one.
                if (Holding().Targets->IsTargetCompleted() && !StaysForAGoal())
                    WinPlace();
            }

            // Of the goals that a place draws he plays for these; the first one he completes before he leaves.
            static bool IsPlayedFor(ETask goal)
            {
                return goal == ETask::GoalSurvive || goal == ETask::GoalKill || goal == ETask::GoalBoss;
            }

            bool StaysForAGoal() const
            {
                // Collect moves goalSince_ along with days_ while the place has no goal that he
                // plays for, so the comparison is true only when one has been drawn. He then puts
                // off his victory for it, but not beyond 40 days after landing, and not once one
                // such goal is completed.
                return !reached_.contains("GoalsLastStep") && goalSince_ < days_ && days_ - landed_ < LongestStay;
            }

            // Set to whatever value, even an empty one, TRELVANE_LIFE_DIARY makes him print his
            // state every sixth day.
            static bool IsDiary() { return std::getenv("TRELVANE_LIFE_DIARY") != nullptr; }

            void WriteDiary() const
            {
                const auto& me = Me();
                const auto& land = Holding().Counters;
                std::cout << fmt::format(
                                 "day {}: {} level {} +{}, {} survivors, {} gold, {} crystals, {} power, {} lives, "
                                 "{} lands, target {}/{}, {} tasks, {} stories, {} points, {} yellow, {} buildings, "
                                 "{} citizens, {} were loyal\n",
                                 days_, NameOf(me.Location), Hero().Level, Hero().Experience,
                                 me.Results.TotalCitizensCount, me.Currencies.Gold,
                                 me.Currencies.GetMoney(ECurrency::Crystal), me.Currencies.GetMoney(ECurrency::Power),
                                 me.Currencies.GetLifes(), land.TerraCount,
                                 Holding().Targets->GetProgress(Map().GetLocation()),
                                 Holding().Targets->GetTargetCount(Map().GetLocation()), tasks_, stories_,
                                 me.Unlock.Days, me.Currencies.GetMoney(ECurrency::DronYellow), land.Buildings,
                                 land.Citizens, land.LoyalistsAll)
                          << std::flush;
                for (const auto& quest : Holding().Dayliks->Dayliks)
                    std::cout << "    " << NameOf(quest->Id) << " " << quest->FirstTask().Type << ": "
                              << quest->FirstTask().Current << "/" << quest->FirstTask().Count << " "
                              << NameOf(quest->State) << " " << NameOf(quest->Duration) << "\n";
                for (const auto& slot : Holding().Slots.Slots)
                    std::cout << "    " << slot->ToString() << "\n";
                std::cout << "   ";
                for (const auto& piece : me.Unlock.Bonuses)
                    std::cout << fmt::format(" {} {}", piece.Count, NameOf(piece.Id));
                std::cout << "\n";
                for (const auto& fraction : Holding().Dayliks->Fractions)
                    std::cout << fmt::format("    {} trusts him by {}\n", NameOf(fraction->Id),
                                             fraction->TrustToPlayer);
                for (const auto& goal : Holding().Goals->Goals)
                    std::cout << fmt::format("    {}: {} of {}\n", NameOf(goal->Id), goal->Count,
                                             goal->Type()->Levels.back());
            }

            // Until the next evening. What comes back by the clock is there again then.
            void Sleep()
            {
                // With the three hours of an evening this makes a full day by the clock.
                constexpr int night = 21 * 3600;

                // He leaves before the time passes, so the night is spent offline. The seed is set
                // again afterwards, as the night may have drawn from it, and he then returns to
                // the land he was in.
                hero_->Disconnect();
                Pass(night);
                SetLuck();
                Reconnect(*hero_);
                ASSERT_EQ(Login(*hero_, "anna", "password"), Ok);
                Land({Me().CurrentTerra});
                EnterHisCamp();
            }

            // The land lives on meanwhile: new tasks come, survivors arrive.
            void Pass(int seconds)
            {
                // Hides the method of the base. The server's clock is stopped, so it has to be
                // woken and run by hand, or the time would pass without the land taking notice.
                ServerTest::Pass(seconds);
                Server->Wake();
                Server->Run(0);
            }

            // What the game may refuse, and his client asks for all the same.
            bool Try(Code code, TestClient::Parameters parameters) { return Ask(*hero_, code, parameters) == Ok; }

            template <class T>
            bool Try(Code code, const T& payload)
            {
                return AskWith(*hero_, code, payload) == Ok;
            }

            // What a quest of this kind asks for that he has taken.
            template <class E>
            E Wanted(ETask kind, E otherwise) const
            {
                // The type of a task is a mere number whose meaning depends on the kind of quest,
                // so E must be the enum that belongs to that kind. The first quest that has been
                // started decides.
                for (const auto& quest : Holding().Dayliks->Dayliks)
                    if (quest->Id == kind && quest->State == EDaylikState::Started)
                        return static_cast<E>(quest->FirstTask().Type);
                return otherwise;
            }

            // One of those that roam, without a castle.
            void MeetABoss()
            {
                constexpr int daysBetween = 3;

                // Set before the fight, so that the next one is three days off whatever comes of
                // this one.
                nextBoss_ = days_ + daysBetween;
                PersonKillRequest kill;
                kill.Killer = EMob::MainPlayer;
                kill.Killed = EMob::BugBossSpider;
                kill.CP = Holding().Counters.GetCombatPotential();
                Do(Code::PersonKill, kill);
            }

            // Coins that a fight leaves, of the kind that somebody has asked for.
            void PickUpCoins()
            {
                constexpr int coins = 3;

                // A copy, because each request may change the profile that the list is part of.
                // Other loops here that send requests do the same.
                const auto quests = Holding().Dayliks->Dayliks;
                for (const auto& quest : quests)
                    for (int i = 0; quest->Id == ETask::Skill && i < coins; ++i)
                        Try(Code::Skill, {{Key::Id, quest->FirstTask().Type}});
            }

            void Fight()
            {
                const auto cells = Map().Map.GetEnemyTerrasNearPlayer(me_->Id());
                if (cells.empty())
                    return; // all that he can reach is his
                const auto isOpen = [](const auto& cell)
                { return cell->T == ETerraType::Terra && cell->Owner.empty(); };
                // A free land is preferred, since only that can be taken. If there is none he
                // still fights, at the first cell within reach, but leaves empty-handed.
                const auto cell = std::ranges::find_if(cells, isOpen);
                const auto land = cell == cells.end() ? cells.front() : *cell;
                Try(Code::TerraExplore, {{Key::Id, land->GetPosition().GetIntIdFromPos()}});
                WinBattle(land, Wanted(ETask::KillMobs, EMob::BugWarrior));
                PickUpCoins();
                if (days_ >= nextBoss_)
                    MeetABoss();
                // The battle counts for tasks in any case; land is taken only while the place
                // still asks for something and the five days are over.
                if (cell == cells.end() || Holding().Targets->IsTargetCompleted() || days_ < nextLand_)
                    return;
                TryTake(land);
                // Also when the taking has failed: he then waits as long as after a success.
                nextLand_ = days_ + DaysOfALand;
            }

            void Repel()
            {
                const auto attacks = Holding().Reverse.Attacks;
                // An attack without a time is passed over, and so is one that is yet to come. What
                // he sends is a copy marked as finished, so his own list changes only by the
                // server's answer.
                for (const auto& attack : attacks)
                    if (attack->Time > 0 && attack->Time <= Times::Now)
                    {
                        auto end = *attack;
                        end.Status = EReverseAttackState::Finish;
                        Try(Code::ReverseAttak, end);
                        return; // one a day
                    }
            }

            // On his newest lands first. How many of them found a place, and could be paid.
            int PutUp(EBuilding kind, int count)
            {
                // A grid from -24 to 24 in steps of 4 gives 13 by 13, that is 169 points to try
                // around the centre of each land.
                constexpr int step = 4, reach = 24;

                int built = 0;
                const auto own = Map().Map.GetTerras(me_->Id());
                for (const auto& land : std::views::reverse(own))
                {
                    const auto centre = PositionExt::GetCentrTerraPos(land->GetPosition());
                    for (int x = -reach; x <= reach && built < count; x += step)
                        for (int z = -reach; z <= reach && built < count; z += step)
                        {
                            Building building;
                            building.Id = kind;
                            std::tie(building.X, building.Z) = std::tuple(centre.x + x, centre.z + z);
                            // The shared rules are asked first, so that unsuitable points cost no
                            // request. The two checks yield something only if they object. The
                            // state is read anew for each point, as the last building has changed
                            // it.
                            const auto planned = Construction::Plan(me_->ReadParams(), building);
                            if (!planned || Construction::CheckOffer(me_->ReadParams(), **planned) ||
                                Construction::CheckPlace(me_->ReadParams(), **planned))
                                continue;
                            // A refusal after the checks have passed ends the whole search, since
                            // trying further points would only repeat it.
                            if (!Try(Code::BuildingAction,
                                     BuildingComand(MakeRef<Building>(building), EBuildingComand::Land)))
                                return built;
                            ++built;
                        }
                }
                return built;
            }

            int Drones() const
            {
                const auto& held = Me().Currencies;
                return held.GetMoney(ECurrency::DronYellow) + held.GetMoney(ECurrency::DronRed) +
                       held.GetMoney(ECurrency::DronBlue);
            }

            void Build()
            {
                constexpr int most = 4, dronesForTasks = 6;

                // Below six drones he builds nothing, so that tasks which need some do not find
                // him with empty hands.
                if (Drones() < dronesForTasks)
                    return;
                // Four pieces in all: if only one turret finds a place, three walls follow. A
                // started building quest decides the kind of the first ones.
                const int built = PutUp(Wanted(ETask::Building, EBuilding::DTurret), most);
                PutUp(EBuilding::DTurretB, most - built); // a land bears so many turrets, and as many walls as he likes
            }

            // Each of his lands bears one. A harvester takes deliveries, a plant brings drones: he has as many of both.
            void LandCapsules()
            {
                while (Holding().Counters.AdditionCapsulesPoints > 0)
                {
                    const auto own = Map().Map.GetTerras(me_->Id());
                    const auto count = [&](EBuilding kind)
                    { return std::ranges::count(own, kind, &TerrainDataDescription::TB); };
                    // With equal numbers a harvester comes next, and after it a plant, so the two
                    // stay level. If not one could be put up he stops, as the points would stay
                    // above zero and the loop would not end.
                    if (PutUp(count(EBuilding::TacticHarvester) > count(EBuilding::TacticPlant)
                                  ? EBuilding::TacticPlant
                                  : EBuilding::TacticHarvester,
                              1) == 0)
                        return;
                }
            }

            // ---- his people, where loyalists win ----

            // His client shows some of them, all of one kind. When its food has run out, one after the other goes
            // hungry, and who is fed then is loyal. The more loyalists there are, the sooner it runs out.
            struct Camp
            {
                // What he serves to them; it is also the dish that Cook prepares.
                ECollection Food;
                int Left; // seconds, for one loyalist
                int Hungry = 0;
            };

            void EnterHisCamp()
            {
                static constexpr Camp camps[] = {
                    {ECollection::T2Spice, 0}, {ECollection::T2Goods, 200}, {ECollection::T2CloneBlend, 400}};
                // Hungry is 0 in each of them, so entering a camp forgets who was hungry before.
                // The choice comes from the seeded generator and is the same in each run with the
                // same luck.
                camp_ = camps[Util::Rand(static_cast<int>(std::size(camps)))];
            }

            bool WantsLoyalists() const { return Map().GetLocation().GetTargetGroup() == EMainTargetGroup::Explore; }

            // Only who is not loyal yet can be won, by a task or by a meal. So he also calls some for crystals.
            void LookAfterHisPeople()
            {
                constexpr int few = 8;

                const auto& land = Holding().Counters;
                // Until eight citizens are not loyal, or one of the two requests is refused, for
                // instance because the crystals have run out. The && sees to it that a bonus is
                // used only after it was bought.
                while (land.Citizens - land.Loyalists < few &&
                       Try(Code::BuyBonus, BuyBonusCommand{EBonus::PAddCitizens, false}) &&
                       Try(Code::UseBonus, UseBonusRequest{EBonus::PAddCitizens}))
                    ;
                Cook();
                Feed();
            }

            void Cook()
            {
                constexpr int found = 3; // a day, of what he needs

                const auto part = PlayerCollectionTypes::Type(camp_.Food).Neded.front();
                for (int i = 0; i < found; ++i)
                    Try(Code::TriggerTake, TakeTriggerCommand{part, {}, true});
                // One portion is kept ready and no more: he orders only when none is left. If
                // parts are lacking the request is refused, and he goes on gathering the next day.
                if (Me().Collections.GetCollectionCount(camp_.Food) == 0)
                    Try(Code::OrderMelt, {{Key::Type, ToNumber(EMeltType::Collection)},
                                          {Key::Id, ToNumber(camp_.Food)},
                                          {Key::Level, 0},
                                          {Key::Quantity, 1}});
            }

            // When all who stand there are hungry.
            void Feed()
            {
                constexpr int shown = 8, aMeal = 45'000, untilTheNext = 150;

                const int loyal = Holding().Counters.Loyalists;
                // Left is shared by all loyalists: 45'000 last ten of them 4'500 seconds. Each
                // time it falls below zero one more goes hungry, which puts loyal * 150 back, so
                // the next follows 150 seconds later. Without loyalists that would add nothing,
                // hence the check for loyal > 0, which keeps the loop from running forever.
                for (camp_.Left -= loyal * Day; loyal > 0 && camp_.Left < 0; camp_.Left += loyal * untilTheNext)
                    camp_.Hungry = std::min(camp_.Hungry + 1, shown);
                // He waits until all eight are hungry, as one meal then wins eight loyalists. If
                // he has no food he keeps them hungry and tries again the next day.
                if (camp_.Hungry < shown || !Try(Code::Petrol, {{Key::Id, ToNumber(camp_.Food)}}))
                    return;
                for (; camp_.Hungry > 0; --camp_.Hungry)
                    Try(Code::AddBonus, {{Key::BonusType, ToNumber(EServerCommand::Loyalist)}});
                camp_.Left = aMeal;
            }

            // More deeds that count for this location's victory come first, then drones, as he builds with them.
            int WorthOf(const ProgressTreeNode& node) const
            {
                static constexpr std::pair<EBonus, EMainTargetGroup> targets[] = {
                    {EBonus::TUpgrade, EMainTargetGroup::Save},
                    {EBonus::TBossHunt, EMainTargetGroup::Explore},
                    {EBonus::TSearhTresure, EMainTargetGroup::Explore},
                    {EBonus::TReverse, EMainTargetGroup::Main}};

                for (const auto& [target, group] : targets)
                    if (node.SpecNode == target && group == Map().GetLocation().GetTargetGroup())
                        return 2;
                return node.IsAlly() ? 0 : 1;
            }

            // His loyalists develop the land. Where he needs many of them, some stay and set an example.
            void Develop()
            {
                const int stay = WantsLoyalists() ? 10 : 0;
                while (Holding().Counters.Loyalists > stay)
                {
                    // Read anew in each round, since the step before may have opened further nodes
                    // and has changed what he can pay.
                    const auto owner = me_->ReadParams();
                    const auto& tree = *Holding().ProgressTree;
                    const ProgressTreeNode* next = nullptr;
                    // The strict comparison keeps the first of equally good nodes, so the order of
                    // the tree decides between them.
                    for (const auto& node : tree.Tree)
                        if (node.State >= EProgressState::Open && !node.IsCompleted() && node.IsCanOpen(owner) &&
                            (!next || WorthOf(node) > WorthOf(*next)))
                            next = &node;
                    if (!next || !Try(Code::GetProgressTree, ProgressTreeRequest{next->Index}))
                        return;
                }
            }

            // Eight an hour.
            void DoTasks()
            {
                // Four in three days are eight in the six days of an hour. On day 3 he stops at
                // the fourth, as 4 * 3 reaches 3 * 4. Quests of the story are not held back and
                // are counted apart.
                constexpr int tasksOfThreeDays = 4;

                const auto quests = Holding().Dayliks->Dayliks;
                for (const auto& quest : quests)
                {
                    if (!quest->IsMainOrTask() && tasks_ * 3 >= days_ * tasksOfThreeDays)
                        continue;
                    if (quest->Id == ETask::Destroy)
                        Clear(*quest);
                    // Tried for each quest without looking whether it is done: the server refuses
                    // those that are not, and only what it accepts is counted.
                    if (Try(Code::DaylikAction, DaylikAction{quest, EDaylikAction::Complete}))
                        ++(quest->IsMainOrTask() ? stories_ : tasks_);
                }
                // Read after the tasks, as completing them may have changed who has something to
                // say.
                const auto persons = Holding().Dayliks->QuestPersons;
                for (const auto& person : persons)
                    Try(Code::SessionQuest, {{Key::Id, ToNumber(person.Id)}});
            }

            void Clear(const Daylik& quest)
            {
                const auto& task = quest.FirstTask();
                const DestroyRequest block(static_cast<ETerraObject>(task.Type), 1, {});
                // Begun only if the yellow drones are enough for the whole task, and only with
                // blocks of the lowest form. It goes on from what is already done, so a task
                // broken off is not started over.
                if (block.GetDronForm() == 0 && Me().Currencies.GetMoney(ECurrency::DronYellow) >= task.Count)
                    for (int i = task.Current; i < task.Count; ++i)
                        Try(Code::Destroy, block);
            }

            // What his own plant does not make he buys.
            void OrderDrones()
            {
                constexpr int reserve = 3000, least = 40, most = 999;
                constexpr auto yellow = ECurrency::DronYellow;

                const auto slots = Holding().Slots.Slots;
                // By index, as the request names the slot by its place in the list.
                for (size_t i = 0; i < slots.size(); ++i)
                    if (slots[i]->Order && slots[i]->Order->IsFinished())
                        Try(Code::BuySpeedUp, {{Key::Id, static_cast<int>(i)}});
                // A slot takes few orders a day: each waits until he needs it, and is for all that he can spare.
                if (Drones() >= least)
                    return;
                const int price = Holding().Drons.GetDronType(yellow).GetBuyPrice(Holding().Counters.League);
                // At a price of 50 and with 6000 gold, 3000 are free and buy 60. With 4000 it
                // would be 20, fewer than 40, so he saves on. Less gold than the reserve makes the
                // number negative and is turned away by the same test.
                if (const int batch = std::min((Gold() - reserve) / price, most); batch >= least)
                    Try(Code::OrderDrons, {{Key::Id, ToNumber(yellow)}, {Key::Quantity, batch}});
            }

            void PlayACraftQuest()
            {
                const auto& quests = Me().QuestReciepts;
                // The flag beside the name tells whether the quest is done; the first one that is
                // not comes next.
                const auto next = std::ranges::find_if(quests, [](const auto& quest) { return !quest.second; });
                if (next == quests.end())
                    return;
                const auto quest = MakeRef<BaseQuestReciept>();
                quest->Name = next->first;
                // He does not craft step by step, but hands in the number of steps that still
                // earns two stars.
                quest->Steps = CraftData::Quests().TryGet(quest->Name)->TwoStar;
                End(quest, EndRecieptTypeE::EndFilled);
            }

            // ---- what he has earned ----

            void Collect()
            {
                const auto goals = Holding().Goals->Goals;
                // The count of days starts when such a goal appears: with none on day 10 and one
                // completed on day 34, it took 24 days, or 4 hours.
                if (std::ranges::none_of(goals, [](const auto& goal) { return IsPlayedFor(goal->Id); }))
                    goalSince_ = days_;
                for (const auto& goal : goals)
                    if (goal->State == EDaylikState::Completed)
                    {
                        if (IsPlayedFor(goal->Id))
                            Reach("GoalsLastStep", days_ - goalSince_);
                        Try(Code::GoalTake, {{Key::Id, ToNumber(goal->Id)}});
                        if (IsDiary())
                            std::cout << fmt::format("day {}: {}\n", days_, NameOf(goal->Id));
                    }
                // Counted once before the loop, so a refused use costs one round and cannot keep
                // the loop going.
                for (int i = Me().Bonuses.Count(EBonus::PSecretKnowledge); i > 0; --i)
                    Try(Code::UseBonus, UseBonusRequest{EBonus::PSecretKnowledge});
                // Relies on the five values following one another in the enum.
                for (int i = ToNumber(EBonus::Crystals1); i <= ToNumber(EBonus::Crystals5); ++i)
                    if (const auto kind = static_cast<EBonus>(i);
                        Me().Bonuses.Count(kind) > 0 && Try(Code::UseBonus, UseBonusRequest{kind}))
                        Reach("Crystallite");
                if (Me().Achivements.GetCountActivStartBonus() > 0)
                    Reach("FirstStartBonus");
                // More than two, so three or more are active.
                if (Me().Achivements.GetCountActivStartBonus() > 2)
                    Reach("ThirdStartBonus");
                Hunt();
            }

            // A champion leaves a chest every five hours.
            void Hunt()
            {
                constexpr int daysOfAHunt = 5 * DaysOfAnHour;

                auto bosses = Map().Bosses;
                // Only champions of a castle leave such a chest, so those that merely roam are
                // struck from the copy.
                std::erase_if(bosses, [](const auto& boss)
                              { return EnumsExtensions::GetGroup(boss->Id) != EPersonGoup::CastleBoss; });
                if (bosses.empty() || days_ < nextHunt_)
                    return;
                PersonKillRequest kill;
                kill.Killer = EMob::MainPlayer;
                kill.Killed = bosses.front()->Id;
                Do(Code::PersonKill, kill);
                // If there is no chest the date is not moved, and he tries again the next day
                // instead of waiting out the five hours.
                if (!Try(Code::BoxBoss, {{Key::Id, ToNumber(kill.Killed)}}))
                    return;
                nextHunt_ = days_ + daysOfAHunt;
                // The chest just won is the last in the list.
                const auto box = me_->Boxes.Read().List.back();
                if (IsDiary())
                    std::cout << fmt::format("a chest of {} points, {} prizes\n", box->GetAwardPoints(),
                                             box->Items.size());
                std::vector<int> all;
                // Goes through the prizes from the last to the first and keeps each one that
                // GetSpentAP still accepts together with those chosen. Of A, B and C it tries C,
                // then C with B; if that is too much, it tries C with A. The condition works on a
                // copy, so a refused prize leaves the choice as it was.
                for (const auto& prize : std::views::reverse(box->Items)) // the treasures stand last
                    if (auto chosen = all; chosen.push_back(prize.PrizeId), box->GetSpentAP(chosen))
                        all = chosen;
                Do(Code::OpenLootbox, {{Key::Id, box->_id}});
                Do(Code::SelectLootbox, {{Key::VictoryIds, all}, {Key::Money, 0}});
            }

            void Grow()
            {
                for (const auto& [aim, level] : std::map<std::string, int>{
                         {"Level12", 12}, {"Level20", 20}, {"Level36", 36}, {"Level40", 40}, {"Level60", 60}})
                    if (Hero().Level >= level)
                        Reach(aim);
                RiseInLeague();
                Unlock();
                ImproveGear();
            }

            void RiseInLeague()
            {
                static constexpr const char* names[] = {
                    "", "SecondLeague", "ThirdLeague", "FourthLeague", "FifthLeague", "SixthLeague"};

                // Leagues count from 0, so league 1 is the second. After a jump the ones between
                // are noted as well. The array ends with league 5, the sixth.
                for (int league = 1; league <= Hero().League; ++league)
                    Reach(names[league]);
                // A league allows one class beyond its number: in league 1 he may have two, so
                // with one class he goes on and with two he is done.
                if (Hero().League == 0 || std::ssize(Hero().Classes) > Hero().League)
                    return;
                const RespecRequest wish(Hero(), 0);
                for (const auto& [id, type] : PlayerClassCollection::Classes())
                    if (type.Tier == 1 && std::ranges::count(wish.Classes, id) == 0)
                    {
                        auto more = wish;
                        // Added to a fresh copy of his present classes, so a class that was
                        // refused is not carried into the next try.
                        more.Classes.push_back(id);
                        if (Try(Code::Respec, more))
                            return Reach("SecondClass");
                    }
            }

            void CountUnlock()
            {
                ++unlocks_;
                // Only the names that stand in the table are judged, such as Unlock10; the others
                // merely appear in the output.
                Reach(unlocks_ == 1 ? "FirstUnlock" : fmt::format("Unlock{}", unlocks_));
            }

            void Unlock()
            {
                // A reference into the profile, which a successful request may change. Each loop
                // therefore returns right after one, which also limits him to one unlock a day:
                // deeds first, then allies, then what remains.
                const auto& held = Me().Unlock;
                // More deeds that count first.
                for (const auto& [node, price] : BonusUnlockData::ProgressCost())
                    if (price.Group == EUnlockGroup::Targets && std::ranges::count(held.TreeNodes, node) == 0 &&
                        held.CanBuyByBonus(price) && Try(Code::Unlock, AnyItem(node, 1)))
                        return CountUnlock();
                for (const auto& [ally, price] : BonusUnlockData::MobCost())
                    if (!held.Allies.Contains(ally) && held.CanBuyByBonus(price) && Try(Code::Unlock, AnyItem(ally, 1)))
                        return CountUnlock();
                for (const auto& [node, price] : BonusUnlockData::ProgressCost())
                    if (std::ranges::count(held.TreeNodes, node) == 0 && held.CanBuyByBonus(price) &&
                        Try(Code::Unlock, AnyItem(node, 1)))
                        return CountUnlock();
            }

            void ImproveGear()
            {
                const auto owner = me_->ReadParams();
                const auto& gear = *Hero().Equipment;
                for (const Ref<BaseEquipment>& piece :
                     {Ref<BaseEquipment>(gear.RightWeapon), Ref<BaseEquipment>(gear.Armor)})
                    for (int i = 0; piece && i < std::ssize(piece->GetAllFeatures()); ++i)
                        if (!Workshop::CheckUpgrade(owner, piece->_id, i) &&
                            Try(Code::UpgradeEquipmentFeature, UpgradeEquipmentFeatureRequest{piece->_id, i}))
                            return Reach("FeatureUnlocked");
            }

            // ---- from place to place ----

            // That he has opened, of all that have a way of their own.
            int Forms() const
            {
                const auto& unlock = Me().Unlock;
                int forms = 0;
                for (const auto ally : {EMob::AllyDroidX1, EMob::AllyDroidX2})
                    forms += unlock.Allies.GetForm(ally);
                for (const auto building : {EBuilding::DTurret, EBuilding::DTurretB, EBuilding::EcoAmplifier})
                    forms += unlock.Builds.GetForm(building);
                for (const auto drone : {ECurrency::DronYellow, ECurrency::DronRed, ECurrency::DronBlue})
                    forms += unlock.Drons.GetForm(drone);
                return forms;
            }

            void WinPlace()
            {
                SetLuck();
                // Reach has to be told before the request below ends the game, as the place he has
                // won is then gone. Great locations are timed from the landing, and those after
                // the first go under their own names.
                if (Map().GetLocation().Group != ELocationGroup::Location)
                    Reach("FirstPlaceWon");
                else if (++greatOnes_ == 1)
                    Reach("GreatLocationWon", days_ - landed_);
                else
                    Reach(NameOf(Me().Location), days_ - landed_);
                Do(Code::AddBonus, {{Key::BonusType, ToNumber(EServerCommand::EndOfGame)}});
                const auto result = hero_->Event<WinResult>(EventCode::WinResult);
                EXPECT_FALSE(result.Prizes.empty());
                // He pays for the big prizes as long as he has points; what is refused is left.
                for (const auto& prize : result.BigPrizes)
                    if (Me().Unlock.Days > 0)
                        Try(Code::UnlockProgress, prize);
                // Goes through all numbers up to the sum, so a victory that brings two forms at
                // once leaves no gap in the names.
                for (int form = 1; form <= Forms(); ++form)
                    Reach(form == 1 ? "FirstHigherForm" : fmt::format("Form{}", form));
                GoOn();
                // The place is new, so the stay and the wait for a goal both begin today.
                landed_ = goalSince_ = days_;
            }

            void GoOn()
            {
                constexpr int patience = 100, pause = 600;

                // At most 100 waits of 600 seconds, nearly 17 hours. In each round the hardest
                // wish comes first: the great location whose turn it is, then once a place behind
                // the front, then an ordinary one other than the present.
                for (int i = 0; i < patience; ++i, Pass(pause)) // until he has a life
                {
                    // The number of great locations won picks the next, and after the fifth it
                    // begins again with the first.
                    if (TryLand(GreatLocations[static_cast<size_t>(greatOnes_) % std::size(GreatLocations)]))
                        return Reach("GreatLocationEntered");
                    for (const auto place : {ELocation::L5Kovcheg5, ELocation::L5Kovcheg6}) // where no war goes on
                        if (!reached_.contains("LandingBehindTheFront") && TryLand(place))
                            return Reach("LandingBehindTheFront");
                    for (const auto place : {ELocation::L5Kovcheg6, ELocation::L5Kovcheg5, ELocation::L5Kovcheg1})
                        if (place != Me().Location && TryLand(place))
                            return;
                }
                FAIL() << "he can land nowhere: " << LastReply.DebugText;
            }

            bool TryLand(ELocation place)
            {
                // If the server refuses, nothing else is sent and his camp stays as it was, so
                // GoOn can simply try another place.
                if (!Try(Code::GetTerra, GetTerraCommand{"", place}))
                    return false;
                // What follows a landing, in this order: his client reports the screen he sees,
                // then that the game has begun.
                Do(Code::GameStatus, GameState{EScreen::OuterUI, ESubScreen::OuterNormal});
                Do(Code::AddBonus, {{Key::BonusType, ToNumber(EServerCommand::GameStart)}});
                EnterHisCamp();
                return true;
            }

            Camp camp_{ECollection::T2Spice, 0};
            std::string mode_;
            int league_ = 0;                     // to which he plays on
            std::map<std::string, int> reached_; // at which day
            // The first hunt is due after 30 days, while land and roaming bosses are open from the
            // first fight on, since their dates start at 0. tasks_ holds only the ordinary tasks,
            // as DoTasks measures its pace by it.
            int days_ = 0, tasks_ = 0, stories_ = 0, nextHunt_ = 5 * DaysOfAnHour, nextLand_ = 0, nextBoss_ = 0;
            // landed_ and goalSince_ are days of the run like days_, and the time spent is the
            // difference to it.
            int unlocks_ = 0, greatOnes_ = 0, landed_ = 0, goalSince_ = 0;
        };
    }

    TEST_F(LifeTest, EveryAimIsWithinReach)
    {
        Live();
    }
}
