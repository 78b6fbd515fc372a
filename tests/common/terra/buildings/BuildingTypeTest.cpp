/*
 * Checks the table of building kinds, the prices and energy computed from it, and what happens
 * when a player uses a barrel, a greenhouse or a catapult. The last three go through a small
 * helper that calls the use of the kind and writes down as text what was charged and what was
 * given. What one call starts, a later call finishes, so the order of the calls matters, and for
 * barrel and greenhouse also the time set in Times::Now.
 */
#include "common/terra/buildings/BuildingType.h"

#include "common/equipment/modules/BaseElementTypes.h"
#include "common/player/PlayerParams.h"
#include "common/player/Times.h"
#include "common/player/goods/CurrencyAmmout.h"
#include "common/player/goods/ECollection.h"
#include "common/player/goods/ECurrency.h"
#include "common/terra/TestMap.h"
#include "common/terra/buildings/IBuildingUse.h"
#include "common/terra/holding/PlayerCounters.h"

namespace Trelvane::Common
{
    TEST(BuildingTypeTest, EveryKindHasItsRow)
    {
        // Walking through the whole enum makes a kind that was added without a row fail here under
        // its name. ZBegin and End are skipped.
        for (const auto id : ValuesOf<EBuilding>())
            if (id != EBuilding::ZBegin && id != EBuilding::End)
                EXPECT_TRUE(BuildingTypeData::Type(id)) << NameOf(id);
        EXPECT_EQ(BuildingTypeData::Type(EBuilding::ZBegin), nullptr);
        EXPECT_EQ(BuildingTypeData::Skins().size(), 6);
    }

    TEST(BuildingTypeTest, FormsMultiplyCostAndEnergy)
    {
        const auto& turret = *BuildingTypeData::Type(EBuilding::DTurret);
        // The cost doubles with the form up to form 2. Form 3 still costs 4, not 8.
        for (const auto& [form, cost] : {std::pair{0, 1}, {1, 2}, {2, 4}, {3, 4}})
            EXPECT_EQ(turret.GetCost(form), cost) << form;
        EXPECT_FLOAT_EQ(BuildingTypeData::Type(EBuilding::DTurretRailgun)->GetMaxEnergy(2, 9), 456);
        const auto restore = BuildingTypeData::Type(EBuilding::SArmory)->GetRestoreCost(0);
        EXPECT_EQ(restore.Currency, ECurrency::Crystal);
        EXPECT_EQ(restore.Ammount, 40);
        PlayerCounters counters;
        counters.TerraCount = 3;
        EXPECT_EQ(BuildingTypeData::Type(EBuilding::Flag)->GetFlagCost(counters).Ammount, 30);
    }

    namespace
    {
        // Runs the use of one building as a player would and keeps the record over several calls,
        // so a test can see what each further call adds.
        struct Use
        {
            // The type needs its namespace here because the member has the same name and would
            // hide it.
            Ref<Common::Building> Building;
            // There is no player inside, so this serves only uses that do not need one.
            PlayerParams Params{nullptr};
            std::vector<std::string> Paid{};
            std::vector<std::string> Got{};

            void operator()(int altState)
            {
                const auto text = [](const AnyItem& item)
                { return fmt::format("{0} {1} x{2}", NameOf(item.Type), item.SubType, item.Count); };
                Building->Type()->GetUse()->Use(
                    *Building, altState, Params,
                    [&](const AnyItem& price)
                    {
                        Paid.push_back(text(price));
                        // True means that the price has been paid, so every payment succeeds in
                        // these tests.
                        return true;
                    },
                    [&](const AnyItem& result) { Got.push_back(text(result)); });
            }
        };
    }

    TEST(BuildingTypeTest, BarrelBrewsInItsTime)
    {
        Times::Now = 1000;
        Use use{MakeBuilding(EBuilding::SBochka)};
        use.Params.Terra = MakeRef<BaseTerra>();
        use.Params.Terra->Location = ELocation::L5Kovcheg;
        const auto* element = BaseElementTypes::Type(ETrigger::Imbalance);

        // None of these loads may be charged: nothing, less than nothing and more than the barrel
        // takes.
        for (const int count : {0, -4, 21})
            use(count); // from a player's device: a negative load would pay him
        EXPECT_TRUE(use.Paid.empty());
        use(4);
        EXPECT_EQ(use.Paid, (std::vector{fmt::format("Currency {0} x{1}", ToNumber(ECurrency::Gold),
                                                     static_cast<int>(0.7F * 4 * element->Price))}));
        // Four pieces take 480 seconds, and that very second is still too early: nothing comes at
        // 1480, all four at 1481.
        Times::Now += 480;
        use(0);
        EXPECT_TRUE(use.Got.empty());
        ++Times::Now;
        use(0);
        EXPECT_EQ(use.Got, (std::vector{fmt::format("Element {0} x4", ToNumber(ETrigger::Imbalance))}));
        // Collecting empties the barrel, so asking again in the same second gives nothing more.
        use(0);
        EXPECT_EQ(use.Got.size(), 1);
    }

    TEST(BuildingTypeTest, GreenhouseMakesManyOutOfFive)
    {
        Times::Now = 1000;
        Use use{MakeBuilding(EBuilding::STeplica)};
        use.Building->Synergy = 0.5F;
        use(ToNumber(ECollection::T1Poison));
        EXPECT_EQ(use.Paid, std::vector<std::string>{"Collection 2 x5"});
        Times::Now += 10801;
        // The call names ether, but what it hands out is the kind planted before, and only then
        // does the building turn to ether. The 37 fits a yield of 25 raised by the synergy of 0.5
        // to 37.5 and cut to a whole number.
        use(ToNumber(ECollection::T1Ether));
        EXPECT_EQ(use.Got, std::vector<std::string>{"Collection 2 x37"});
        EXPECT_EQ(use.Building->GetSynergyAlternative(), ToNumber(ECollection::T1Ether));
    }

    TEST(BuildingTypeTest, CatapultGivesBackOnce)
    {
        Use use{MakeBuilding(EBuilding::SCatapult)};
        use(1);
        EXPECT_TRUE(use.Got.empty());
        // What is to come back is kept in the building itself: the alternative holds the kind, as
        // a float, and the addition holds the number. The first use after this gives all three at
        // once, the second finds nothing left.
        use.Building->SetSynergyAlternative(static_cast<float>(EMob::AllyDroidX1));
        use.Building->SetSynergyAddition(3);
        use(1);
        use(1);
        EXPECT_EQ(use.Got, std::vector<std::string>{"Mob 10 x3"});
    }
}
