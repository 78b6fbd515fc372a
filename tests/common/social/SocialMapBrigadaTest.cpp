/*
 * Checks the strength of a brigade and the editing of its data. CountCP adds the players' points
 * to the brigade's own titan points and then applies the flags.
 */
#include "common/social/SocialMapBrigada.h"

#include "common/social/SocialMapPlayer.h"
#include "common/social/SocialMapPlayers.h"

namespace Trelvane::Common
{
    TEST(SocialMapBrigadaTest, EveryFlagAddsOnePercent)
    {
        SocialMapPlayers group;
        for (const int cp : {1000, 2000})
        {
            group.Players.push_back(MakeRef<SocialMapPlayer>());
            group.Players.back()->Cp = cp;
        }
        group.Brigada.AddTitan(500);
        // (1000 + 2000 + 500) * 1.03 = 3605.
        group.Brigada.CountCP(group, 3);
        EXPECT_EQ(group.Brigada.CP, 3605);

        group.Players.resize(1);
        group.Players[0]->Cp = 50;
        SocialMapBrigada other;
        // The titan's 500 belong to the other brigade and do not count here: 50 * 1.01 = 50.5,
        // rounded to 51.
        other.CountCP(group, 1);
        EXPECT_EQ(other.CP, 51); // 50.5
    }

    TEST(SocialMapBrigadaTest, AnEditChangesNoFigures)
    {
        SocialMapBrigada brigada, edit;
        brigada.CP = 100;
        brigada.LiderName = "Ann";
        edit.Name = " ";
        edit.CP = 1'000'000;
        brigada.SetData(edit);
        EXPECT_EQ(brigada.CP, 100);
        // A name of blanks counts as no name, so the leader's is shown.
        EXPECT_EQ(brigada.GetNameOrLiderName(), "Ann");
    }
}
