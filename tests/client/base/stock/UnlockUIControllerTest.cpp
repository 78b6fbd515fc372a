/*
 * Checks that the unlock window keeps its items in place while updates arrive, and puts them in a
 * new order only when a page is shown again. The test changes its own copy of the unlock data and
 * hands it over with Receive, then reads the texts of the page that is open.
 */
#include "client/base/stock/UnlockUIController.h"

#include "client/ClientFixture.h"
#include "client/base/stock/CollectionsUIController.h"
#include "common/player/bonuses/ArtBonuses.h"
#include "common/terra/holding/TerraPlayer.h"
#include "platform/input/Input.h"
#include "platform/interface/Interface.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Client
{
    using UnlockUIControllerTest = ClientFixture;

    TEST_F(UnlockUIControllerTest, WhatHeSpendsOrBuysStaysUnderHisFingerUntilThePageIsOpenedAnew)
    {
        Input keys;
        Interface screen({1280, 720});
        Model().TerraPlayer->ArtBonuses = MakeRef<ArtBonuses>();
        auto unlocked = Model().Player->Unlock;
        const auto kinds = BonusList::Any();
        unlocked.Bonuses = {{kinds[0], 3}, {kinds[1], 3}};
        Model().Player->Unlock = unlocked;
        auto& window = *Clone(&Templates::Get<UnlockUIController>("Prefabs/UIObjects/UnlockUIController"), {});

        // This cell is held through the whole test, so an update has to refill it and not put
        // another in its place.
        const auto& cell = *window.CollectionRoot->GetComponentsBelow<CollectionItemController>().front();
        EXPECT_EQ(cell.CountText->Content, "3");
        // Both kinds start at 3. After the first step it is 2 against 3, and still this cell must
        // show the kind it had, first with 2 and then with 1.
        for (const auto* left : {"2", "1"})
        {
            --unlocked.Bonuses[0].Count;
            Receive(EventCode::Unlocks, unlocked);
            EXPECT_EQ(cell.CountText->Content, left);
        }
        // Showing the page anew sorts it: the counts are now 1 and 3, so the kind with 3 stands
        // first.
        window.Show(EUnlockGroup::Collection);
        EXPECT_EQ(cell.CountText->Content, "3") << "the other one";

        window.Show(EUnlockGroup::Allies);
        const auto namesOfCards = [&]
        {
            FrameLoop::Current().RunFrame(0.1F); // those of before leave
            std::vector<std::string> names;
            for (const auto* card : window.UnlockRoot->GetComponentsBelow<UnlockItemController>())
                names.push_back(card->NameText->Content);
            return names;
        };
        const auto names = namesOfCards();
        // The last kind in the cost table becomes an owned one, which must not move any card. The
        // table must not be empty for this.
        unlocked.Allies.Add(std::prev(BonusUnlockData::MobCost().end())->first);
        Receive(EventCode::Unlocks, unlocked);
        EXPECT_EQ(namesOfCards(), names);
    }
}
