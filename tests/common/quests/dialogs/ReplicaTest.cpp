/*
 * Checks the parsers that turn tables of phrases into maps from enum keys to lists of
 * alternatives. Slashes part the alternatives within a cell, or a backslash in the table of
 * citizens, and cells are divided by tabs or semicolons.
 */
#include "common/quests/dialogs/Replica.h"

#include <gtest/gtest.h>

#include "common/util/CLog.h"

namespace Trelvane::Common
{
    using Texts = Replica::Texts;

    TEST(ReplicaTest, AlternativesStandInOneCell)
    {
        int reports = 0;
        CLog::OnError.Add([&](const std::string&, EColor) { ++reports; });
        CLog::OnWarning.Add([&](const std::string&, EColor) { ++reports; });
        // Nobody is not a member and falls to No without a report; of the two Capitan rows the
        // later one wins.
        const auto table = Replica::ParseReplikas<EMob>("Capitan\ta//b\nNobody\tc\nMaseru\nCapitan\td");
        EXPECT_EQ(reports, 2); // a short row, a double key
        EXPECT_EQ(table.at(EMob::Capitan), Texts{"d"});
        EXPECT_EQ(table.at(EMob::No), Texts{"c"});
        Replica::ParseReplikas<ETutorialStep>("Finish");
        EXPECT_EQ(reports, 2);
        // The handlers hold a reference to the local reports, so they must be gone before it is.
        CLog::DropSubscribers();
        EXPECT_EQ(Replica::ParseReplikas<EMob>("Capitan;a//b").at(EMob::Capitan), (Texts{"a", "", "b"}));
    }

    TEST(ReplicaTest, TablesOfTwoKeysRefuseAMissingCell)
    {
        const auto matrix = Replica::ParseMatrix<EMob, EReplica>("Hero\tLevelup\tStartBattle\nGeox\ta/b\tc");
        EXPECT_EQ(matrix.at(EMob::Geox).at(EReplica::Levelup), (Texts{"a", "b"}));
        EXPECT_THROW((Replica::ParseMatrix<EMob, EReplica>("Hero\tLevelup\tStartBattle\nGeox\ta")), std::out_of_range);
        EXPECT_THROW((Replica::ParseReplikas<EMob, ETask>("Capitan\tCraft\ta\nCapitan\tCraft\tb")), std::runtime_error);

        const auto citizens = Replica::ParseSimulyantReplikas("Craft\ta\\b\tc\td");
        EXPECT_EQ(citizens.at(ETask::Craft)[1], (Texts{"a", "b"}));
        EXPECT_EQ(citizens.at(ETask::Craft)[3], Texts{"d"});
    }
}
