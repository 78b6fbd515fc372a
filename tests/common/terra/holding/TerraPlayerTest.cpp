/*
 * Exercises a player's holding and the counters inside it: force, citizens, slots, lines and
 * limits. The counters move with the land held and with the clock, while Init works out slots,
 * lines and limits from the list of buildings and from the features of the Player. The constructor
 * that takes a Player also reaches back into that player's hero. Copying between holdings is tied
 * to the owner's id.
 */
#include "common/terra/holding/TerraPlayer.h"

#include "common/equipment/BaseArmor.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/player/heroes/Character.h"
#include "common/player/shop/StarterPack.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/terra/TerraForce.h"
#include "common/terra/TestMap.h"

namespace Trelvane::Common
{
    TEST(PlayerCountersTest, ForceFollowsTheMostLandEverHeld)
    {
        PlayerCounters counters; // two cells for each step
        // Force is half of the most land ever held, plus 1. The land goes 1, 2, 1, 1, 2, 6, 46, so
        // the force goes 1, 2, 2, 2, 2, 4 and then 9, where it stops instead of reaching 24. Going
        // back to 2 cells is no new record and reports no rise.
        for (const auto& [add, force, hasRisen] : {std::tuple{1, 1, false},
                                                   {1, 2, true},
                                                   {-1, 2, false},
                                                   {0, 2, false},
                                                   {1, 2, false},
                                                   {4, 4, true},
                                                   {40, 9, true}})
        {
            EXPECT_EQ(counters.AddTerraCount(add), hasRisen) << add;
            EXPECT_EQ(counters.TerraForce, force) << add;
        }
        // One point for each step of force from 1 to 9.
        EXPECT_EQ(counters.AdditionCapsulesPoints, 8);
        counters.AddTerraForce();
        EXPECT_GT(counters.GetCombatPotential(), 0); // beyond the table
    }

    TEST(PlayerCountersTest, PotentialGrowsWithForceAndLeague)
    {
        EXPECT_EQ(TerraForce::GetCP(1, 0), 150);
        EXPECT_EQ(TerraForce::GetCP(2, 0), 255);
        EXPECT_GT(TerraForce::GetCP(1, 1), TerraForce::GetCP(1, 0));
        PlayerCounters counters;
        counters.TerraForce = 0;
        EXPECT_EQ(counters.GetAllyCost(), 120); // as at force 1
    }

    TEST(PlayerCountersTest, CitizensStayWithinTheirLimits)
    {
        Times::Now = 1000;
        PlayerCounters counters;
        counters.CitizensOnTerra = 10;
        counters.CitizensAddInterval = 60;
        // No land is held yet, so the progress has to be 0 and no citizen can come, whatever the
        // interval.
        EXPECT_EQ(counters.CitizensProgress(), 0);
        EXPECT_FALSE(counters.AddCitizen());
        counters.TerraCount = 1;
        EXPECT_TRUE(counters.AddCitizen());
        // The first citizen came in this same second; the next has to wait for the 60 seconds of
        // the interval.
        EXPECT_FALSE(counters.AddCitizen());
        Times::Now += 60;
        EXPECT_TRUE(counters.AddCitizen());
        // Five are offered, but only two citizens live here and there cannot be more loyalists
        // than citizens.
        EXPECT_EQ(counters.AddLoyalCitizens(5), 2);
        // With true the citizens grow along with the loyalists, up to the 10 that one cell holds.
        // LoyalistsAll is not held back by that limit and counts 2 + 20 = 22.
        counters.AddLoyalCitizens(20, true);
        EXPECT_EQ(counters.Citizens, 10);
        EXPECT_EQ(counters.Loyalists, 10);
        EXPECT_EQ(counters.LoyalistsAll, 22);
    }

    TEST(TerraPlayerTest, NewcomersGetHelp)
    {
        Times::Now = 1000;
        // A best run of 5 days still counts as a newcomer, 6 does not. The allies, the land and
        // the first dron are the same for both.
        for (const auto& [days, speedUps] : {std::pair{5, 4}, {6, 0}})
        {
            Player player;
            player._id = Ann;
            player.Rating.Days.Max = days;
            const auto hero = player.Characters.emplace_back(MakeRef<Character>());
            hero->State = EHeroState::Selected;
            hero->Equipment = MakeRef<CharacterEquipment>();
            hero->Equipment->Armor =
                MakeRef<BaseArmor>(EArmorType::Heavy, ERarety::Legend, 100, EArmorStructure::Metall, EHeroRace::Admar);
            const TerraPlayer holding(player, TerraPos(30, 0, -30), "map");
            EXPECT_EQ(holding._id, Ann);
            EXPECT_EQ(holding.Dayliks->SpeedUps, speedUps);
            // The hero belongs to the Player passed in, so this shows that building the holding
            // changes that player's equipment too.
            EXPECT_EQ(hero->Equipment->Armor->IsPrisoner(), speedUps > 0);
            EXPECT_EQ(holding.Allies.CountAll(EMob::AllyPrisoner), 2);
            EXPECT_EQ(holding.Counters.TerraCount, 0);
            // The clock stands at 1000, so the first dron is due 1200 seconds after the holding is
            // made.
            EXPECT_EQ(holding.Drons.NextAdd, 2200);
        }
    }

    TEST(TerraPlayerTest, CapsulesGiveSlotsLinesAndLimits)
    {
        TerraPlayer holding;
        holding._id = Ann;
        holding.Init({MakeBuilding(EBuilding::LandingStronghold), MakeBuilding(EBuilding::TacticOutpost),
                      MakeBuilding(EBuilding::TacticOutpost), MakeBuilding(EBuilding::TacticPlant),
                      MakeBuilding(EBuilding::TacticRadar), MakeBuilding(EBuilding::TacticHarvester, Bob)},
                     Player());
        EXPECT_EQ(holding.Slots.Slots.size(), 3);
        EXPECT_EQ(std::pair(holding.Allies.Lines, holding.Drons.Lines), std::pair(3, 2));
        EXPECT_EQ(std::pair(holding.Allies.Limit, holding.Drons.Limit), std::pair(15 + 20, 15 + 20));
    }

    // From the fifth place on, capsules for elements take those for deliveries.
    TEST(TerraPlayerTest, TheStarterPackTakesNoDeliveries)
    {
        Player player;
        // Takes the player by reference, so the same capsules can be counted before and after the
        // pack changes the player. A new holding for each count keeps the first result out of the
        // second.
        const auto count = [&](const std::vector<Ref<Building>>& capsules)
        {
            TerraPlayer holding;
            holding._id = Ann;
            holding.Init(capsules, player);
            int deliveries = 0;
            for (const auto& slot : holding.Slots.Slots)
                deliveries += slot->DeliveryMax;
            return deliveries;
        };
        // There are five places and the first is there without any capsule. With 2 and 1 four are
        // taken, so the pack fills the fifth and adds 3 deliveries. With 2 and 2, or 4 and 0, all
        // five are taken: nothing is gained, but nothing may be lost either.
        for (const auto& [harvesters, radars, gain] : {std::tuple{0, 0, 3}, {2, 1, 3}, {2, 2, 0}, {4, 0, 0}})
        {
            std::vector<Ref<Building>> capsules;
            for (int i = 0; i < harvesters + radars; ++i)
                capsules.push_back(MakeBuilding(i < harvesters ? EBuilding::TacticHarvester : EBuilding::TacticRadar));
            // The pack of the previous case has to go, or the count before would already include
            // it.
            player.Features = {};
            const int before = count(capsules);
            StarterPack::Begin(player);
            EXPECT_EQ(count(capsules) - before, gain) << harvesters << " and " << radars;
        }
    }

    TEST(TerraPlayerTest, TakesOnlyItsOwnCopy)
    {
        TerraPlayer own, received;
        own._id = received._id = Ann;
        received.Counters.Flags = 7;
        own.CopyFrom(received);
        EXPECT_EQ(own.Counters.Flags, 7);
        received._id = Bob;
        // An id that does not match is refused with an exception, so one player's state cannot
        // overwrite another's.
        EXPECT_THROW(own.CopyFrom(received), std::invalid_argument);
        EXPECT_FALSE(own.SetBlock(ResearchBlock(EResearchBlock::Dron)));
        EXPECT_TRUE(own.SetBlock(ResearchBlock()));
        EXPECT_THROW(own.GetBlock(EResearchBlock::None), std::invalid_argument);
    }
}
