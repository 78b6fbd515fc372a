/*
 * Checks the quests called dayliks: their time limits and numbers, progress, handing over of
 * goods, reward boxes and the complications a player may add. Most tests fill Tasks by hand, let
 * InitBaseLoot make the box and then call AddDifficult, whose result tells whether a complication
 * was found. The later ones check the rules and tables of the single quest kinds. Player and land
 * are new for each test, but quest numbers and the hero's league are shared by the process.
 */
#include "common/quests/dayliks/Daylik.h"

#include <gtest/gtest.h>

#include "common/equipment/ERarety.h"
#include "common/player/Player.h"
#include "common/player/PlayerParams.h"
#include "common/player/Times.h"
#include "common/player/goods/AnyItem.h"
#include "common/player/progress/LeagueData.h"
#include "common/player/rewards/Lootbox.h"
#include "common/quests/dayliks/DaylikBonus.h"
#include "common/quests/dayliks/DaylikDialog.h"
#include "common/quests/dayliks/DaylikStata.h"
#include "common/quests/dayliks/DaylikTypeBuilding.h"
#include "common/quests/dayliks/DaylikTypeChapter.h"
#include "common/quests/dayliks/DaylikTypeData.h"
#include "common/quests/dayliks/DaylikTypeKill.h"
#include "common/quests/dayliks/DaylikTypeTerra.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/quests/persons/QuestPerson.h"
#include "common/quests/persons/QuestPersonType.h"
#include "common/social/PlayerSocialism.h"
#include "common/social/TitanPart.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/Location.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/holding/TerraPlayer.h"

namespace Trelvane::Common
{
    namespace
    {
        // A kind whose numbers are easy to follow.
        struct PlainType : DaylikType
        {
            // The type depends on the number of subtasks, so a second one gets 101 and cannot be
            // mistaken for the first, which has 100.
            int GetTaskType(const Daylik& d, const PlayerParams&) const override { return 100 + std::ssize(d.Tasks); }
            // A fixed cost, whatever the land or the subject, keeps the worth of the box
            // predictable.
            int GetBaseCost(const Daylik&, const TerraPlayer&) const override { return 40; }
            std::string GetTaskName(const DaylikTask&) const override { return "plain"; }
        };

        struct DaylikTest : testing::Test
        {
            PlayerParams Pp{MakeRef<Player>(), MakeRef<TerraPlayer>()};
            // A shorthand into Pp, which has to be declared first because members are initialised
            // in order of declaration.
            TerraPlayer& Tp = *Pp.TerraPlayer;

            // The fractions must exist before a test can look up the type of a giver and change
            // its rewards.
            DaylikTest() { Tp.Dayliks->GenerateFractions(); }

            // Makes a quest with one subtask of type 100 and the plain rules instead of those of
            // Hunting. The box is put on the type; the quest gets its own through InitBaseLoot.
            static Daylik Plain(EDuration duration, int count)
            {
                auto type = MakeRef<PlainType>();
                type->Poleznostj = 50;
                type->DopPolzunki = 1;
                type->Loot = MakeRef<Lootbox>();
                Daylik d(ETask::Hunting, duration);
                d.SetType(type);
                d.Tasks = {{.Type = 100, .Count = count}};
                return d;
            }

            // Puts into one text what a refused complication must leave alone: the description,
            // the end, whether it is taken, and the sum of points and coins. The quest must
            // already have a box, as it is dereferenced.
            static std::string State(const Daylik& d)
            {
                const auto& box = *d.Loot;
                return d.ToString() + std::to_string(d.End) + " " + std::to_string(d.IsTaked()) + " " +
                       std::to_string(box.AdditionAwardPoints + box.GoldCoins + box.BlackCoins);
            }
        };
    }

    TEST_F(DaylikTest, ItsTimeFollowsFromItsDuration)
    {
        // The seconds are 12 hours, 6 hours, 12 hours, 30 minutes and 3 hours: the main quest for
        // a titan has twice the time of the one for beasts.
        struct
        {
            ETask Id;
            EDuration Duration;
            int Seconds;
        } cases[] = {{ETask::Titan, EDuration::Main, 43200},
                     {ETask::KillMobs, EDuration::Main, 21600},
                     {ETask::T4Mobs, EDuration::Mission, 43200},
                     {ETask::KillMobs, EDuration::Short, 1800},
                     {ETask::KillMobs, EDuration::Long, 10800}};
        // Numbers are given out by the constructor, one after another, so this first quest tells
        // where the count stands now.
        int last = Daylik(ETask::Ally, EDuration::Short).N;
        for (const auto& c : cases)
        {
            const Daylik d(c.Id, c.Duration);
            EXPECT_EQ(d.End - Times::Now, c.Seconds);
            EXPECT_EQ(d.N, ++last);
        }
        Daylik::ReserveNumber(last + 10);
        // Reserving a number that is already passed must not turn the count back. After last + 10
        // is reserved, the next quest gets last + 11.
        Daylik::ReserveNumber(3);
        EXPECT_EQ(Daylik(ETask::Ally, EDuration::Short).N, last + 11);
    }

    TEST_F(DaylikTest, OverdeliveryOfOneSubtaskDoesNotHelpTheOther)
    {
        auto d = Plain(EDuration::Long, 10);
        d.Tasks = {{.Count = 10, .Current = 12}, {.Count = 5}};
        // The 12 of the first subtask count as its 10 and the second has 0 of 5, so the result is
        // 10 of 15, not 12 of 15.
        EXPECT_FLOAT_EQ(d.GetCompleteCoef(Pp), 10 / 15.0f);
        EXPECT_FALSE(d.CanComplete(Pp));
        d.Tasks[1].Current = 5;
        EXPECT_TRUE(d.CanComplete(Pp));
    }

    TEST_F(DaylikTest, NothingIsTakenWhileSomethingIsShort)
    {
        auto& collections = Pp.Player->Collections;
        collections.AddCollection(ECollection::T1Poison, 3);
        Daylik d(ETask::Collection, EDuration::Short);
        d.Tasks = {{.Type = ToNumber(ECollection::T1Poison), .Count = 2},
                   {.Type = ToNumber(ECollection::T1Ether), .Count = 1}};
        // There is enough poison, 3 for 2, but no ether. The whole demand has to be checked before
        // anything is taken, so the 3 remain.
        EXPECT_FALSE(d.TryTakeObjects(Pp));
        EXPECT_EQ(collections.GetCollectionCount(ECollection::T1Poison), 3);
        collections.AddCollection(ECollection::T1Ether, 1);
        // Now both are there, and exactly what was asked for goes: 3 - 2 leaves 1 poison and 1 - 1
        // leaves no ether.
        EXPECT_TRUE(d.TryTakeObjects(Pp));
        EXPECT_EQ(collections.GetCollectionCount(ECollection::T1Poison), 1);
        EXPECT_EQ(collections.GetCollectionCount(ECollection::T1Ether), 0);

        d.Id = ETask::ResourceCollection; // it is enough to hold them
        d.Tasks = {{.Type = ToNumber(ECollection::T1Poison), .Count = 1}};
        EXPECT_TRUE(d.TryTakeObjects(Pp));
        EXPECT_EQ(collections.GetCollectionCount(ECollection::T1Poison), 1);
    }

    TEST_F(DaylikTest, TheBoxIsWorthWhatIsAsked)
    {
        auto d = Plain(EDuration::Short, 3);
        const auto box = d.InitBaseLoot(Tp);
        EXPECT_EQ(box->FarmedCP, 65);
        EXPECT_EQ(box->Task, ETask::Hunting);
        // Asking for 100 instead of 3 after the box is made changes nothing: the second call
        // returns the same box, still worth 65.
        d.Tasks[0].Count = 100;
        EXPECT_EQ(d.InitBaseLoot(Tp), box);
        EXPECT_EQ(box->FarmedCP, 65);

        auto longer = Plain(EDuration::Long, 3);
        EXPECT_NE(longer.InitBaseLoot(Tp), longer.Type().Loot); // its own copy
        for (const int force : {2, 10, 7})
            longer.AddForceToLoot(force);
        EXPECT_EQ(longer.Loot->Luck, ERarety::Epic);
        EXPECT_EQ(longer.Loot->Multykill, ERarety::Rare);
    }

    TEST_F(DaylikTest, EachComplicationMakesItHarderAndPromisesAReward)
    {
        // A single run shows only some of the possible complications, so the whole course is
        // repeated a hundred times.
        for (int round = 0; round < 100; ++round)
        {
            auto d = Plain(EDuration::Long, 10);
            d.InitBaseLoot(Tp);
            for (int i = 1; i <= 5; ++i) // a giver without rewards of his own offers five
            {
                // A copy from before the step, to compare the time and the subtasks with.
                const auto before = d;
                ASSERT_TRUE(d.AddDifficult(Pp));
                EXPECT_EQ(d.RewardsCount(), i);
                const bool isShorter = d.End < before.End;
                const bool isRaised = d.FirstTask().Count > before.FirstTask().Count;
                const bool isLonger = d.Tasks.size() > before.Tasks.size();
                // The three flags add up as numbers. Exactly one of them may be set: a step
                // shortens the time, raises the first count or adds a subtask, and does not
                // combine them.
                EXPECT_EQ(isShorter + isRaised + isLonger, 1);
                EXPECT_LE(d.Tasks.size(), 2u);
            }
            // Whichever complications came up, five of them end at the same 25 gold coins.
            EXPECT_EQ(d.Loot->GoldCoins, 25);
            EXPECT_TRUE(d.IsMaxDifficult(Tp));
            const auto before = State(d);
            // At the limit a further request is refused, and the refusal must leave no trace in
            // the quest or its box.
            EXPECT_FALSE(d.AddDifficult(Pp));
            EXPECT_EQ(State(d), before);
        }
    }

    TEST_F(DaylikTest, NoComplicationTakesAPrizeThatIsGivenInAnyCase)
    {
        for (int round = 0; round < 100; ++round)
        {
            auto d = Plain(EDuration::Long, 10);
            d.InitBaseLoot(Tp);
            // Blocked marks a prize that is given without being chosen. The rewards promised by
            // the complications may not push it out of its place.
            VictoryPrize sure(EBonus::HealBox, 2);
            sure.Selected = EPrizeSelection::Blocked;
            d.Loot->Items = {sure};
            for (int i = 1; i <= 5; ++i)
                ASSERT_TRUE(d.AddDifficult(Pp));
            // The access through at() throws if the prizes have been emptied, where a plain index
            // would be undefined.
            EXPECT_EQ(d.Loot->Items.at(0).GetBonus(), EBonus::HealBox);
        }
    }

    TEST_F(DaylikTest, ARefusedComplicationChangesNothing)
    {
        auto d = Plain(EDuration::Long, 10);
        d.InitBaseLoot(Tp);
        d.Giver = EMob::FractionLegat;
        // Both rewards of this giver are Luck, so whichever one is due, there is nothing else to
        // fall back on.
        Tp.Dayliks->GetFractionType(d.Giver)->Rewards = {{0, EQuestReward::Luck}, {0, EQuestReward::Luck}};
        d.Loot->Luck = ERarety::Legend; // the only reward is at its top
        const auto before = State(d);
        EXPECT_FALSE(d.AddDifficult(Pp));
        EXPECT_EQ(State(d), before);

        // For this kind a complication names another target: from 0 to SpecCroc, SpecTechnoMage
        // and SpecVarvar. The fourth is still accepted but keeps SpecVarvar, and the fifth is
        // refused.
        Daylik hunt(ETask::KillApostate, EDuration::Long);
        hunt.Tasks = {{.Type = 0, .Count = 1}};
        hunt.Loot = MakeRef<Lootbox>();
        for (const auto apostate : {EMob::SpecCroc, EMob::SpecTechnoMage, EMob::SpecVarvar, EMob::SpecVarvar})
        {
            EXPECT_TRUE(hunt.AddDifficult(Pp));
            EXPECT_EQ(hunt.FirstTask().Type, ToNumber(apostate));
        }
        EXPECT_FALSE(hunt.AddDifficult(Pp));
    }

    // When its time is over, he would be blamed for it.
    TEST_F(DaylikTest, NobodyIsAskedForMoreThanThereIsRoomFor)
    {
        Pp.Terra = MakeRef<BaseTerra>();
        Pp.Terra->Location = ELocation::T2Allies;
        // Read from the location, so that the first two cases stay right if its limit changes.
        const int most = Pp.Terra->GetLocation().MaxCapturedTerra;
        const auto turret = MakeRef<Building>();
        turret->Id = EBuilding::DTurret; // takes 25 percent
        // Assigns from right to left, so player and owner get the same id and the turret counts as
        // the player's own.
        turret->Owner = Pp.Player->_id = "me";
        Pp.Terra->Buildings.Add(turret);
        // With most - 1 lands held there is room for one more, so a count of 1 cannot rise; with
        // most - 2 there is room for two. For the turret, 10 can be raised at research level 5,
        // but not at level 1 or with a synergy of 0.2. A row of four lands has one chest and a row
        // of five has two, so only the second allows more than one.
        struct
        {
            ETask Id;
            int Count, Held, Researched;
            float Synergy;
            bool IsRaised;
        } cases[] = {
            {ETask::CaptureTerra, 1, most - 1, 0, 0, false},
            {ETask::CaptureTerra, 1, most - 2, 0, 0, true},
            {ETask::BuildingEffect, 20, 1, 5, 0, false},
            {ETask::BuildingEffect, 10, 1, 5, 0, true},
            {ETask::BuildingEffect, 10, 1, 5, 0.2F, false},
            {ETask::BuildingEffect, 10, 1, 1, 0, false},
            {ETask::OpenBox, 1, 4, 0, 0, false},
            {ETask::OpenBox, 1, 5, 0, 0, true},
        };
        for (const auto& c : cases)
        {
            // One number serves two kinds: capturing looks at the count of lands, chests at the
            // size of the map.
            Tp.Counters.TerraCount = Pp.Terra->Map.Width = c.Held; // a chest lies on every fourth land
            Pp.Terra->Map.Height = 1;
            Tp.Researches.Block.Lvl = c.Researched;
            turret->Synergy = c.Synergy;
            Daylik d(c.Id, EDuration::Short); // too short to be shortened
            // An effect belongs to one building, so its subtask carries the id made from the
            // turret's position; the other kinds here need no subject.
            d.Tasks = {{.Type = c.Id == ETask::BuildingEffect ? turret->GetIntIdFromPos() : 0, .Count = c.Count}};
            d.InitBaseLoot(Tp);
            EXPECT_EQ(d.AddDifficult(Pp), c.IsRaised) << NameOf(c.Id) << " " << c.Held;
            // The return value and the count must agree: a refusal leaves the count as it was.
            EXPECT_EQ(d.FirstTask().Count > c.Count, c.IsRaised);
        }
    }

    // Soon no foe is strong enough to bring one.
    TEST_F(DaylikTest, NoComplicationAsksForCoinsOfMastery)
    {
        for (int round = 0; round < 100; ++round)
        {
            Daylik d(ETask::Skill, EDuration::Short);
            d.Tasks = {{.Type = ToNumber(EBattleSkill::Luck), .Count = 5}};
            d.InitBaseLoot(Tp);
            ASSERT_TRUE(d.AddDifficult(Pp));
            // The last subtask is either the new one or, if the step only raised the count, the
            // first one with Luck, which passes as well.
            EXPECT_NE(d.Tasks.back().Type, ToNumber(EBattleSkill::Mastery));
        }
    }

    // The great ones of the base's economy stand on no page, and the seventh upgrade takes longer than the quest.
    TEST_F(DaylikTest, ABuilderIsAskedForNothingOutOfHisReach)
    {
        using enum EBuilding;
        // What is asked for is drawn anew each time, so it takes many rounds before a missing kind
        // says anything.
        constexpr int rounds = 300;

        Tp.Counters.League = 4;
        for (const auto kind : {DLaser, EcoRepair})
            Tp.Researches.SetForms(kind, 1);
        Tp.Researches.GetResearch(DLaser, 0)->Count = 0;
        // Six upgrades are done, so the next one would be the seventh. The laser may still be
        // asked for as a building, but not as an upgrade.
        Tp.Researches.GetResearch(DLaser, 0)->Up = 6;
        std::map<ETask, std::set<EBuilding>> asked;
        for (int round = 0; round < rounds; ++round)
            for (const auto id : {ETask::Building, ETask::BuildingUpgrade})
            {
                Daylik d(id, EDuration::Short);
                d.Tasks = {{.Type = ToNumber(DTurret), .Count = 5}};
                d.InitBaseLoot(Tp);
                ASSERT_TRUE(d.AddDifficult(Pp));
                // If no subtask was added, this records the turret of the first one, which does no
                // harm to the checks below.
                asked[id].insert(static_cast<EBuilding>(d.Tasks.back().Type));
            }
        for (const auto& [id, kinds] : asked)
        {
            for (const auto kind : {EcoConcentratorB, EcoEmitterB, EcoProtectiveB, EcoRepairB})
                EXPECT_FALSE(kinds.contains(kind)) << NameOf(id) << " " << NameOf(kind);
            // Works in both directions: the laser has to turn up among the buildings at least once
            // and must be absent from the upgrades.
            EXPECT_EQ(kinds.contains(DLaser), id == ETask::Building);
        }
    }

    TEST_F(DaylikTest, KindsAskByTerraForceAndCount)
    {
        Tp.Counters.TerraForce = 5;
        Tp.Counters.TerraCount = 1;
        // Subject is the type of the subtask, followed by the base counts for a short, a long and
        // a story quest. In the rows for kills and buildings the story asks for 2 more than the
        // long quest, as 26 against 24; in the others the two are equal.
        struct
        {
            ETask Id;
            int Subject;
            int Short, Long, Story;
        } cases[] = {
            {ETask::KillMobs, ToNumber(EMob::BugWarrior), 12, 24, 26},
            {ETask::KillBoss, ToNumber(EMob::BugBossJagger), 12, 2, 4},
            {ETask::Building, ToNumber(EBuilding::DTurretB), 6, 5, 7},
            {ETask::Building, ToNumber(EBuilding::DTurret), 4, 5, 7},
            {ETask::Destroy, 6, 4, 9, 9},
            {ETask::Destroy, 2, 3, 7, 7},
            {ETask::OpenBox, 0, 1, 0, 0},
            {ETask::Titan, 0, 1, 20, 20},
            {ETask::ResourceCurrency, 0, 1, 1500, 1500},
        };
        for (const auto& c : cases)
        {
            Daylik d(c.Id, EDuration::Long);
            d.Tasks = {{.Type = c.Subject}};
            const auto& type = d.Type();
            EXPECT_EQ(type.GetBaseCountShort(d, Tp), c.Short) << NameOf(c.Id);
            EXPECT_EQ(type.GetBaseCountLong(d, Tp), c.Long) << NameOf(c.Id);
            EXPECT_EQ(type.GetBaseCountQuest(d, Tp), c.Story) << NameOf(c.Id);
        }
        // Who builds a part of a titan is asked for a whole delivery.
        Tp.Social->TitanPart = MakeRef<TitanPart>(MakeRef<AnyItem>(ECurrency::Gold, 200));
        Daylik titan(ETask::Titan, EDuration::Long);
        titan.Tasks = {{}};
        // With a titan part priced at 200 gold the long quest asks for 50, where the table above
        // has 20 without one.
        EXPECT_EQ(titan.Type().GetBaseCountLong(titan, Tp), 50);
        Daylik boxes(ETask::OpenBox, EDuration::Long); // its target is 0 here
        boxes.Tasks = {{}};
        EXPECT_EQ(boxes.Type().GetBaseCost(boxes, Tp), 0);
    }

    TEST_F(DaylikTest, BeastsAreWorthWhatTheyAreToTheHeroInPlay)
    {
        Daylik hunt(ETask::KillMobs, EDuration::Long);
        hunt.Tasks = {{.Type = ToNumber(EMob::BugWarrior)}};
        // Takes the league of the land and that of the hero apart. The second is kept globally, so
        // it is set just for the call and put back to 0, or later tests would see it.
        const auto worth = [&](int land, int hero)
        {
            Tp.Counters.League = land;
            LeagueData::SetLeague(hero);
            const int cost = hunt.Type().GetBaseCost(hunt, Tp);
            LeagueData::SetLeague(0);
            return cost;
        };
        EXPECT_EQ(worth(2, 0), worth(0, 0)) << "on the land of a stronger one";
        // Only the hero's league has changed between these two, so the higher price comes from it.
        EXPECT_GT(worth(2, 2), worth(2, 0));
    }

    // Every kind that can be drawn must find a subject, a price, a name and a box for a fresh player.
    TEST_F(DaylikTest, EveryDrawnKindCanBeCreated)
    {
        // Kinds with an entry, and those among them that can be drawn. Whoever adds or removes a
        // kind has to change these numbers too.
        EXPECT_EQ(DaylikTypeData::Types().size(), 41u);
        EXPECT_EQ(DaylikTypeData::Dayliks().size(), 35u);
        for (const auto& type : DaylikTypeData::Dayliks())
            for (const auto duration : {EDuration::Short, EDuration::Long})
            {
                if (type->Id == ETask::BuildingEffect)
                    continue; // needs a map with buildings
                Daylik d(type->Id, duration);
                const int subject = type->GetTaskType(d, Pp);
                // A negative subject means that this kind has nothing to ask of a fresh player, so
                // no quest is made from it.
                if (subject < 0)
                    continue;
                d.Tasks = {{.Type = subject}};
                // The subject has to be set first, because the base count may depend on it, as it
                // does for buildings and beasts.
                d.FirstTask().Count = d.GetBaseCount(Tp);
                EXPECT_GE(d.InitBaseLoot(Tp)->FarmedCP, 5) << d.ToString();
                EXPECT_FALSE(d.GetTaskName().empty()) << d.ToString();
                EXPECT_GE(type->GetCurrentCount(Pp, d.FirstTask()), 0);
            }
    }

    TEST_F(DaylikTest, KindsWithoutAnEntryGetRulesOfTheirOwn)
    {
        // Compares pointers: asking twice must give the same rules, not a second copy.
        EXPECT_EQ(DaylikTypeData::Type(ETask::KillMobs), DaylikTypeData::Type(ETask::KillMobs));
        EXPECT_EQ(DaylikTypeData::Type(ETask::T3HealBox)->Duration, EDuration::Mission);
        // A kind without a text of its own is named by its id after three dashes, so the gap can
        // be seen in the game.
        EXPECT_EQ(DaylikTypeData::Type(ETask::CaptureTerraSpecial)->GetTaskName({}), "---CaptureTerraSpecial");
        const auto& ally = *DaylikTypeData::Type(ETask::Ally);
        EXPECT_EQ(ally.Loot->BlackCoins, -10);
        EXPECT_EQ(ally.Loot->Task, ETask::Ally);
    }

    TEST_F(DaylikTest, ChapterQuestsHaveFixedPrizes)
    {
        // Not every kind gives a chapter quest; the result may be null and has to be tested before
        // use.
        EXPECT_EQ(DaylikTypeChapter::GenerateMissionQuest(ETask::T10Gold, EMob::Capitan), nullptr);
        const auto mobs = DaylikTypeChapter::GenerateMissionQuest(ETask::T4Mobs, EMob::GeneralArgus);
        EXPECT_EQ(mobs->FirstTask().Count, 3);
        ASSERT_EQ(mobs->Loot->Items.size(), 1u);
        // The only prize is Blocked, so it is given without a choice, while the first of the four
        // prizes below starts unselected.
        EXPECT_EQ(mobs->Loot->Items[0].Selected, EPrizeSelection::Blocked);

        const auto terra = DaylikTypeChapter::GenerateMissionQuest(ETask::T7CaptureTerra, EMob::Capitan);
        ASSERT_EQ(terra->Loot->Items.size(), 4u);
        EXPECT_EQ(terra->Loot->Items[0].Selected, EPrizeSelection::No);
        EXPECT_EQ(DaylikTypeChapter::GenerateMissionQuest(ETask::T6Weapon, EMob::Capitan)->Loot->FarmedCP, 100);
    }

    TEST(DaylikBonusTest, AHigherLevelNeedsMoreComplications)
    {
        for (int i = 0; i < 50; ++i)
        {
            // At level 0 there is a single possible bonus, so each draw must give it; from level 2
            // on, a draw may also give a lower level.
            EXPECT_EQ(DaylikBonus::GetBonus(0).Bonus, EBonus::ZPlate);
            EXPECT_LE(DaylikBonus::GetBonus(2).Level, 2);
        }
        // This overload looks a bonus up by its id and returns null for one that has no entry.
        EXPECT_EQ(DaylikBonus::GetBonus(EBonus::Pack), nullptr);
    }

    TEST(DaylikDialogTest, EmptyAndUnknownCellsReadAsNone)
    {
        // The cells are the quest kind, the fraction, the subtype, the opening words and the
        // closing words. The empty kind reads as None and the "x", which is no number, as subtype
        // 0.
        const DaylikDialog line({"", "FractionLegat", "x", "hi", "bye"});
        EXPECT_EQ(line.Id, ETask::None);
        EXPECT_EQ(line.Fraction, EMob::FractionLegat);
        EXPECT_EQ(line.Subtype, 0);
        EXPECT_EQ(line.End, "bye");
    }
}
