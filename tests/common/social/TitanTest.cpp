/*
 * Checks a titan built from parts that players fill. Each part has its Need and its Progress, and
 * a finished titan is worth the full TitanCP. GetPart finds the next part to be worked on by a
 * player, and GetCanSend tells how much he can give to it.
 */
#include "common/social/Titan.h"

#include "common/player/Player.h"
#include "common/player/PlayerParams.h"
#include "common/player/goods/AnyItem.h"

namespace Trelvane::Common
{
    TEST(TitanTest, GrowsWithItsParts)
    {
        Titan titan(ETitan::Scaut);
        EXPECT_EQ(titan.GetCP(), 0);
        titan.Parts[3]->PlayerId = titan.Parts[8]->PlayerId = "a";
        titan.Parts[8]->Progress = 5;
        EXPECT_EQ(titan.GetPart("a"), titan.Parts[3]);
        // This finishes part 3, so the search goes on to the player's next unfinished part, 8.
        titan.Parts[3]->Progress = 200;
        EXPECT_EQ(titan.GetPart("a"), titan.Parts[8]);
        EXPECT_EQ(titan.GetPart("b"), nullptr);
        for (const auto& part : titan.Parts)
        {
            part->PlayerId = "a";
            part->Progress = part->Need->Count;
        }
        EXPECT_EQ(titan.GetCP(), Titan::TitanCP);
        EXPECT_EQ(titan.ToString(), "Scaut 100");
        EXPECT_EQ(Titan().GetProgress(), 0); // as it may come from outside
    }

    TEST(TitanTest, TakesWhatThePlayerHasAndThePartNeeds)
    {
        struct Case
        {
            int Progress, Stock, Send;
        };
        // The smallest limit wins: 200 - 180 leaves 20 to fill, a stock of 30 gives 30, and with
        // 70 in stock and 200 missing no more than 50 go at once.
        for (const auto& [progress, stock, send] : {Case{180, 70, 20}, {0, 70, 50}, {0, 0, 0}, {0, 30, 30}})
        {
            const auto player = MakeRef<Player>();
            player->Collections.AddCollection(ECollection::T1Ether, stock);
            TitanPart part(MakeRef<AnyItem>(ECollection::T1Ether, 200));
            part.Progress = progress;
            EXPECT_EQ(part.GetCanSend(PlayerParams(player)).Count, send) << progress << " " << stock;
            // The answer must be an item of its own, since changing Need would alter the part's
            // demand.
            EXPECT_EQ(part.Need->Count, 200);
        }
    }
}
