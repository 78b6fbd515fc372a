/*
 * Checks the catalogue of operations and the route finding on it. Of makes a bare operation out of
 * a catalogue entry, and Text turns steps into one line that is easy to compare. Small cases are
 * written out for one operation, while the walk between points is tried on the whole catalogue.
 */
#include "common/operations/OperationType.h"

#include "common/operations/OperationEncounter.h"
#include "common/operations/OperationParty.h"
#include "common/operations/OperationTypeData.h"
#include "common/operations/PlayerOperation.h"
#include "common/util/CLog.h"

namespace Trelvane::Common
{
    namespace
    {
        std::string Text(const std::vector<OperationPath>& steps)
        {
            std::string text;
            for (const auto& step : steps)
                text += (text.empty() ? "" : " ") + step.ToString();
            return text;
        }

        // MaxForce is set to the number of the point, which lets a test tell which encounter it
        // was given.
        BaseOperation Of(EOperation id)
        {
            BaseOperation operation;
            operation.Id = id;
            for (const auto& point : operation.Type().Points)
                operation.Encounters.push_back(MakeRef<OperationEncounter>(OperationEncounter{.MaxForce = point.Pos}));
            return operation;
        }
    }

    TEST(OperationTypeTest, TheCatalogueFitsTogether)
    {
        int points = 0;
        for (const auto& [id, type] : OperationTypeData::Operations())
        {
            int last = 0;
            for (const auto& step : type->Path)
                last = std::max(last, step.Next);
            // The highest point a step leads to is the last one, and numbering starts at 0, so a
            // last of 6 calls for 7 points.
            EXPECT_EQ(type->Points.size(), static_cast<size_t>(last) + 1) << NameOf(id);
            for (size_t pos = 0; pos < type->Points.size(); ++pos)
                EXPECT_EQ(type->Points[pos].Pos, static_cast<int>(pos));
            points += last;
        }
        EXPECT_EQ(points, 90);
        EXPECT_THROW(OperationPath("1-2"), std::invalid_argument);
    }

    TEST(OperationTypeTest, FindsTheFirstRouteNotTheShortest)
    {
        const auto operation = Of(EOperation::L5Kovcheg1);
        EXPECT_EQ(Text(operation.GetEncounterPoint(3).Paths), "3-0-1b 3-4-3 3-5-4");
        // Going over 3 would take two steps, yet the way over 1 and 2 is returned. A step reads as
        // from, to and rounds, and those back toward the start end in b.
        EXPECT_EQ(Text(operation.FindPath(0, 5)), "0-1-5 1-2-4 2-5-3");
        EXPECT_EQ(Text(operation.FindPath(5, 0)), "5-2-1b 2-1-1b 1-0-1b");
        EXPECT_EQ(Text(operation.FindPath(4, 4)), "");
        EXPECT_EQ(Text(operation.FindPath(0, 99)), "");
        EXPECT_EQ(operation.GetEncounter(99).MaxForce, 6); // the last one
    }

    TEST(OperationTypeTest, APartyThatAsksAtEveryPointArrives)
    {
        for (const auto& [id, type] : OperationTypeData::Operations())
        {
            const auto operation = Of(id);
            const auto count = static_cast<int>(type->Points.size());
            for (int from = 0; from < count; ++from)
                for (int to = 0; to < count; ++to)
                {
                    int pos = from;
                    // The route is asked anew at each point. The bound on steps ends the loop
                    // should two answers send the party back and forth.
                    for (int steps = 0; pos != to && steps < count; ++steps)
                        pos = operation.FindPath(pos, to).at(0).Next;
                    EXPECT_EQ(pos, to) << NameOf(id) << " from " << from;
                }
        }
    }

    TEST(OperationTypeTest, CatchesWhoSneaksPastAStrongEncounter)
    {
        auto operation = Of(EOperation::L5Kovcheg1);
        operation.Encounters[2]->Force = 2000;
        operation.Encounters[2]->PartiesIn = 1;
        OperationParty party;
        party.SetEncounterPos(2);
        party.Lider = MakeRef<OperationPartyMember>();
        party.Lider->Count = 3;
        EXPECT_EQ(operation.GetEnemyAttackChance(party), 14);
        party.WinSeria = 1;
        party.CountStealthCurrent = 1;
        party.FirstBonusCount = 1;
        // Three advantages lower the chance by 33 to -19: the result is not cut off at 0.
        EXPECT_EQ(operation.GetEnemyAttackChance(party), 14 - 3 - 20 - 10);
    }
}
