/*
 * Checks that a choice of start bonuses is accepted when it has at most three, without repeats,
 * each opened by its achievement, and that a refused choice leaves the earlier one in place.
 */
#include "common/player/bonuses/StartBonusChoice.h"

#include <gtest/gtest.h>

#include "common/operations/AchivementType.h"
#include "common/player/progress/AchivementTypeData.h"
#include "common/player/progress/PlayerAchivements.h"

namespace Trelvane::Common
{
    TEST(StartBonusChoiceTest, OnlyThreeDifferentOpenOnesCount)
    {
        PlayerAchivements deeds;
        std::vector<EStartMapBonus> b; // the first four are open, the others lack one deed
        for (const auto& [id, type] : AchivementTypeData::Achivements())
        {
            // The size is read before the push, so it is the index of the current achievement.
            deeds.ChangeAchivement({type.Levels[2] - (b.size() < 4 ? 0 : 1), id});
            b.push_back(type.StartBonus);
        }
        const std::pair<std::vector<EStartMapBonus>, bool> cases[] = {
            {{b[2], b[0], b[3]}, true},
            {{}, true},
            {{b[0], b[1], b[2], b[3]}, false},
            {{b[0], b[0]}, false},
            {{b[0], b[4]}, false},
            {{EStartMapBonus::None}, false},
        };
        const std::vector before{b[1]};
        for (const auto& [choice, counts] : cases)
        {
            // Restored for each case, so that an accepted choice cannot carry over into the next.
            // An empty choice is valid and clears the list.
            deeds.FirstBonuses = before;
            EXPECT_EQ(StartBonusChoice::Choose(deeds, choice), counts);
            EXPECT_EQ(deeds.FirstBonuses, counts ? choice : before);
        }
    }
}
