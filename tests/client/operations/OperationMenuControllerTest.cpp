/*
 * Checks that the gift menu on the social map shows a button for each pack, and that the buttons
 * can be pressed once the player has two trophies.
 */
#include "client/operations/OperationMenuController.h"

#include "client/ClientFixture.h"
#include "client/socialmap/map/SocialMapPlayerController.h"
#include "common/social/SocialMapPlayer.h"
#include "common/social/SocialPacks.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Client
{
    using OperationMenuControllerTest = ClientFixture;

    TEST_F(OperationMenuControllerTest, OffersAllGiftsToWhoHasTrophies)
    {
        AllowError(""); // there are no pictures here
        auto& menu = *Clone(&Templates::Get<OperationMenuController>("Tests/GiftMenu"));
        auto& player = *Clone(&Templates::Get<SocialMapPlayerController>("Tests/MapPlayer"));
        player.SocMapPl = MakeRef<SocialMapPlayer>();
        // The purse grows by one trophy a round: with 1 the gifts are shown but locked, with 2
        // they are open. The same menu is shown twice, so the count below also proves that a
        // second Show leaves no extra buttons.
        for (int trophies = 1; trophies <= 2; ++trophies)
        {
            Model().Player->Currencies.AddMoney(ECurrency::Trofey, 1);
            menu.Show(player);
            size_t shown = 0;
            menu.Buttons.ForAllActive(
                [&](const ImageInformerController& view)
                {
                    ++shown;
                    EXPECT_EQ(view.Button->IsInteractable, trophies > 1);
                });
            EXPECT_EQ(shown, PacksList::Packs().size());
        }
    }
}
