/*
 * Hands out the loot of an encounter many times over and compares the totals with the damage
 * dealt. Result is a party's weight in the draw, and the units won gather in the members' items,
 * from which the shares are added up at the end.
 */
#include "common/operations/OperationEncounter.h"

#include "common/operations/OperationParty.h"
#include "common/player/goods/ECollection.h"
#include "common/terra/EMob.h"

namespace Trelvane::Common
{
    namespace
    {
        Ref<OperationParty> PartyWith(int result)
        {
            auto party = MakeRef<OperationParty>();
            party->AddMembers(EMob::DronBlue, 1000, 0);
            party->AddMembers(EMob::DronBlue, 1000, 0);
            party->Result = result;
            return party;
        }
    }

    TEST(OperationEncounterTest, SharesLootByDamage)
    {
        const auto strong = PartyWith(300), weak = PartyWith(100), idle = PartyWith(0);
        for (int i = 0; i < 1000; ++i)
        {
            OperationEncounter en;
            en.Items = {AnyItem(ECollection::T1Ether, 1)};
            en.TakeItems({strong, weak, idle}, true);
            EXPECT_TRUE(en.Items.empty());
        }
        const auto share = [](const Ref<OperationParty>& party)
        {
            int sum = 0;
            for (const auto& item : party->GetMembersItems())
                sum += item.Count;
            return sum;
        };
        // Results of 300 and 100 out of 400 give three quarters and one quarter of the 1000 units.
        // The draw is random, so a margin of 90 is allowed.
        EXPECT_NEAR(share(strong), 750, 90);
        EXPECT_NEAR(share(weak), 250, 90);
        EXPECT_EQ(share(idle), 0);
    }
}
