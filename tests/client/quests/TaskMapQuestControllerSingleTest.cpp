/*
 * Checks the quest dialog panel in two awkward moments: when the server refuses an answer, and
 * when a talk ends while a hint is due. OpenPanel prepares the character and the dialog logic and
 * then clones the panel. The tests feed it commands through ShowDialog as the server's replies
 * would, and judge it by the requests sent or by the parts still visible.
 */
#include "client/quests/TaskMapQuestControllerSingle.h"

#include "client/ClientFixture.h"
#include "client/core/server/RequestCounts.h"
#include "client/quests/dialog/DialogRightPanelController.h"
#include "client/tutorial/DialogLogicExt.h"
#include "common/player/heroes/Character.h"
#include "common/protocol/OperationCode.h"
#include "common/protocol/requests/DialogCommand.h"
#include "common/quests/dialogs/DialogEffect.h"
#include "common/quests/dialogs/DialogLine.h"
#include "common/quests/dialogs/DialogLogic.h"
#include "common/quests/persons/QuestProfile.h"
#include "platform/interface/Interface.h"
#include "platform/objects/Clone.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Client
{
    class TaskMapQuestControllerSingleTest : public ClientFixture
    {
    protected:
        static TaskMapQuestControllerSingle& OpenPanel()
        {
            Model().Character = MakeRef<Character>();
            Model().Character->QuestProfile = MakeRef<QuestProfile>();
            // The character and his profile are set before this call and the panel comes after it,
            // so both find a current character of this test and not one left from another.
            DialogLogicExt::I().InitDialogParametrs();
            return *Clone(
                &Templates::Get<TaskMapQuestControllerSingle>("Prefabs/UIObjects/TaskMapQuestControllerSingle"));
        }

        const Interface screen_{{1280, 720}};
    };

    // The last answer of a talk: here its interpreter has come to the end when the refusal comes.
    TEST_F(TaskMapQuestControllerSingleTest, WhoseAnswerWasRefusedMayAnswerAgain)
    {
        auto& panel = OpenPanel();
        DialogCommand asked;
        asked.Replica = MakeRef<DialogLine>("T05Box", "Another crate.", "", "", "2");
        // With one answer the talk goes on by NextDialogButton, which the test presses below.
        asked.Answers = {MakeRef<DialogLine>("T05Box", "Use a key.", "", "", "2.1")};
        panel.ShowDialog(asked);

        // The counters are static and may hold earlier requests, so the test compares with the
        // number at its start.
        const int before = RequestCounts::Counts[OperationCode::Dialog].Sent;
        // The second click is the real check. A panel that stayed locked after the refusal would
        // send nothing, and the count would stop at before + 1 instead of reaching before + 2.
        for (int tries = 1; tries <= 2; ++tries)
        {
            panel.NextDialogButton->OnClick();
            EXPECT_EQ(RequestCounts::Counts[OperationCode::Dialog].Sent, before + tries);
            RequestCounts::Forget();
            Game().OnReply(OperationCode::Dialog, false);
        }
    }

    // Its window is on its way out meanwhile.
    TEST_F(TaskMapQuestControllerSingleTest, ATalkThatEndsWithAHintStaysAsItWas)
    {
        auto& panel = OpenPanel();
        DialogCommand asked;
        asked.Replica = MakeRef<DialogLine>("T10Settlers", "They are waiting.", "", "", "1");
        asked.Answers = {MakeRef<DialogLine>("T10Settlers", "Show them to me.", "", "", "1.1"),
                         MakeRef<DialogLine>("T10Settlers", "I will see to them.", "", "", "1.2")};
        panel.ShowDialog(asked);

        // The effect has to be there before the empty command arrives, for that command ends the
        // talk and the panel then decides how to leave.
        DialogLogicExt::I().AddEffect(DialogEffect()); // of a hint
        // A command without replica and answers closes the panel. What it showed must not be
        // redrawn from this empty command while it fades, so the left button stays and the right
        // frame does not appear.
        panel.ShowDialog(DialogCommand());
        EXPECT_FALSE(panel.IsActive());
        EXPECT_FALSE(panel.RightPanel->Frame->IsEnabled()) << "an empty panel beside it";
        EXPECT_TRUE(panel.LeftDialogButton->GetObject().IsActiveSelf()) << "his answer has become another";
    }
}
