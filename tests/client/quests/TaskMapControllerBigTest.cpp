/*
 * Checks that the quest maps open with the latest task in sight, however long the list of finished
 * tasks is. The fixture gives the player one character, whose profile FinishTasks fills before a
 * map is opened. The big map is then checked by the positions of its land and icons within the
 * scrolled view, the small one by the corners of its view.
 */
#include "client/quests/TaskMapControllerBig.h"

#include "client/ClientFixture.h"
#include "client/quests/TaskSmallMapControllerQuest.h"
#include "client/quests/map/TaskBrick.h"
#include "client/quests/map/TaskTarget.h"
#include "common/player/heroes/Character.h"
#include "common/quests/persons/QuestProfile.h"
#include "common/quests/tasks/Task.h"
#include "platform/input/Input.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/Interface.h"
#include "platform/objects/Clone.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Client
{
    struct TaskMapControllerBigTest : ClientFixture
    {
        Interface Screen{{1280, 720}};
        Input Fingers;

        void SetUp() override
        {
            Model().Character = MakeRef<Character>();
            Model().Character->Name = "Ann";
            Model().Character->QuestProfile = MakeRef<QuestProfile>();
            // The current character and the one in the player's list have to be the same object,
            // so that tasks added to his profile are found by either way.
            Model().Player->Characters = {Model().Character};
        }

        // The count is a total and not an addition: for 5, 20, 60 and 61 it adds 5, 15, 40 and 1.
        // A list that is long enough already stays as it is.
        static void FinishTasks(size_t count)
        {
            auto& profile = *Model().Character->QuestProfile;
            while (profile.TasksList.size() < count)
            {
                const auto task = MakeRef<Common::Task>();
                task->Type = ETask::Craft;
                task->Status = ETaskStatus::End;
                profile.AddTask(task);
            }
        }
    };

    // Late in the story the last task is far above the land that is drawn at first.
    TEST_F(TaskMapControllerBigTest, OpensWhereHisTasksAre)
    {
        auto& map = *Clone(&Templates::Get<TaskMapControllerBig>("Prefabs/UIObjects/TaskMapControllerBig"));
        for (const size_t tasks : {5, 20, 60, 61})
        {
            FinishTasks(tasks);
            // The map is reused for each length, so it is switched off first to make SwichView
            // open it anew.
            map.SetActive(false);
            map.SwichView(MapStatus::FullMap, 0);
            // One look comes after the first frame and one after two more seconds, so the map must
            // be right at once and still be right when any movement has ended.
            for (const float seconds : {0.0F, 2.0F})
            {
                FrameLoop::Current().RunFrame();
                FrameLoop::Current().RunFor(seconds);
                const auto& view = *map.Scroll->GetComponent<Rectangle>();
                const auto& land = *map.Scroll->Content;
                EXPECT_EQ(map.OnScroll->Position().Y, land.Position().Y) << tasks << ": the icons stand off their land";
                // The upper edge of the land must reach that of the view. With a view of 600, land
                // of height 1000 at -300 ends at 700 and fills it.
                EXPECT_GE(land.Position().Y + land.Height(), view.Height()) << tasks << ": no land";
                // The icon's own Y counts from its layer, which is scrolled: a layer at -1900 and
                // a task at 2200 put it at 300 in the view.
                const float last = map.OnScroll->Position().Y + static_cast<float>(map.TaskList.back()->Y);
                EXPECT_GE(last, 0) << tasks;
                EXPECT_LE(last, view.Height()) << tasks << ": out of sight";
            }
        }
    }

    TEST_F(TaskMapControllerBigTest, TheSmallOneOfTheForgeShowsHisStep)
    {
        FinishTasks(60);
        TaskSmallMapControllerQuest::ShowIn(Object::Create("Layer").AddComponent<Canvas>().GetObject());
        FrameLoop::Current().RunFrame();
        const auto& map = *TaskSmallMapControllerQuest::I;
        const auto view = map.Scroll->GetComponent<Rectangle>()->Corners();
        const float step = map.TaskBrickList.back()->GetTransform().Position().Y;
        EXPECT_GT(step, view[0].Y);
        EXPECT_LT(step, view[2].Y);
    }
}
