/*
 * Shows one row of the social map's task list for tasks in different states, and checks which
 * buttons and names it offers. The table in the test pairs each task with the expected row, and
 * the handlers given to Show count the clicks that get through.
 */
#include "client/socialmap/widgets/TaskItemController.h"

#include "client/ClientFixture.h"
#include "common/player/goods/AnyItem.h"
#include "common/social/SocialMapPlayer.h"
#include "common/social/SocialMapTask.h"
#include "common/social/SocialPerson.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Client
{
    class TaskItemControllerTest : public ClientFixture
    {
    protected:
        // Both names are filled in, so a test can see which of them the row chooses to show.
        static Ref<SocialMapTask> Taken(int slot, const std::string& who)
        {
            auto task = MakeRef<SocialMapTask>(slot);
            task->Selected = true;
            task->PlayerName = who;
            task->IdPerson = MakeRef<SocialPerson>();
            task->IdPerson->TypePerson = ToNumber(ESocialPerson::Hero);
            task->IdPerson->Name = "Officers";
            return task;
        }

        // One row serves all cases in turn, so Show has to overwrite what the case before left:
        // "Officers" from his own task must be gone when the other player's is shown.
        TaskItemController& Row = *Clone(&Templates::Get<TaskItemController>("Tests/TaskRow"));
    };

    TEST_F(TaskItemControllerTest, OffersWhatTheStateOfTheTaskAllows)
    {
        const auto own = Taken(0, "Veledra"), other = Taken(1, "Ingvar"), open = MakeRef<SocialMapTask>(2);
        Model().SocialMapPlayer = MakeRef<SocialMapPlayer>();
        Model().SocialMapPlayer->Tasks = {own};

        struct Case
        {
            const char* Name;
            const SocialMapTask& Task;
            bool AreAllBusy, IsOpen, HasPlus;
            std::string Player, Person;
        };
        const Case cases[] = {
            {"free", *open, false, true, false, "", ""},
            {"free, but nobody is left", *open, true, false, false, "", ""},
            {"his own", *own, true, true, true, "", "Officers"},
            {"another player's", *other, false, false, false, "Ingvar", ""},
        };
        for (const auto& row : cases)
        {
            SCOPED_TRACE(row.Name);
            int taken = 0, delivered = 0;
            Row.Show(row.Task, row.AreAllBusy, [&taken] { ++taken; }, [&delivered] { ++delivered; });
            EXPECT_EQ(Row.Button->IsInteractable, row.IsOpen);
            EXPECT_EQ(Row.ButtonPlus->GetObject().IsActiveSelf(), row.HasPlus);
            EXPECT_EQ(Row.NamePlayer->Content, row.Player);
            EXPECT_EQ(Row.NamePerson->Content, row.Person);
            if (row.IsOpen)
                Row.Button->OnClick();
            if (row.HasPlus)
                Row.ButtonPlus->OnClick();
            // A bool compares as 0 or 1, so an open button must call its handler exactly once. In
            // "his own" both buttons are pressed, and a plus that also took the task would make
            // this 2.
            EXPECT_EQ(taken, row.IsOpen);
            EXPECT_EQ(delivered, row.HasPlus);
        }
    }
}
