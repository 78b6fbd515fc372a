/*
 * Checks that a quest person's quest is requested once and not again while the answer is still
 * due. The test plays the server by raising the count of answers itself.
 */
#include "client/battle/allies/QuestPersonControlSystem.h"

#include "client/battle/Arena.h"
#include "client/core/server/RequestCounts.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/terra/EMob.h"
#include "common/terra/holding/TerraPlayer.h"

namespace Trelvane::Client
{
    namespace
    {
        class QuestPersonControlSystemTest : public Arena
        {
        };
    }

    TEST_F(QuestPersonControlSystemTest, NobodyIsAskedForAQuestAgainBeforeTheServerHasAnswered)
    {
        const auto quests = MakeRef<PlayerDayliks>();
        quests->QuestPersons = {{EMob::Maseru, 1, 0}};
        Model().TerraPlayer->Dayliks = quests;
        // A reference, so it follows the requests that are sent below.
        auto& asked = RequestCounts::Counts[OperationCode::SessionQuest];
        QuestPersonControlSystem persons;
        persons.SpawnQuestPersons();
        persons.SpawnQuestPersons();
        EXPECT_EQ(asked.Sent, 1);

        // One sent and one answered: nothing is due any more, so the next call may ask again.
        asked.Answered = 1;
        persons.SpawnQuestPersons();
        EXPECT_EQ(asked.Sent, 2);
    }
}
