#include "client/quests/TaskMapQuestControllerSingle.h"

#include "client/ClientFixture.h"
#include "client/core/server/RequestCounts.h"
#include "client/tutorial/DialogLogicExt.h"
#include "common/player/heroes/Character.h"
#include "common/protocol/OperationCode.h"
#include "common/protocol/requests/DialogCommand.h"
#include "common/quests/dialogs/DialogLine.h"
#include "common/quests/dialogs/DialogLogic.h"
#include "common/quests/persons/QuestProfile.h"
#include "platform/interface/Interface.h"
#include "platform/objects/Clone.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Client
{
    using TaskMapQuestControllerSingleTest = ClientFixture;

    // The last answer of a talk: here its interpreter has come to the end when the refusal comes.
    TEST_F(TaskMapQuestControllerSingleTest, WhoseAnswerWasRefusedMayAnswerAgain)
    {
        const Interface screen{{1280, 720}};
        Model().Character = MakeRef<Character>();
        Model().Character->QuestProfile = MakeRef<QuestProfile>();
        DialogLogicExt::I().InitDialogParametrs();
        auto& panel =
            *Clone(&Templates::Get<TaskMapQuestControllerSingle>("Prefabs/UIObjects/TaskMapQuestControllerSingle"));
        DialogCommand asked;
        asked.Replica = MakeRef<DialogLine>("T05Box", "Another crate.", "", "", "2");
        asked.Answers = {MakeRef<DialogLine>("T05Box", "Use a key.", "", "", "2.1")};
        panel.ShowDialog(asked);

        const int before = RequestCounts::Counts[OperationCode::Dialog].Sent;
        for (int tries = 1; tries <= 2; ++tries)
        {
            panel.NextDialogButton->OnClick();
            EXPECT_EQ(RequestCounts::Counts[OperationCode::Dialog].Sent, before + tries);
            RequestCounts::Forget();
            Game().OnReply(OperationCode::Dialog, false);
        }
    }
}
