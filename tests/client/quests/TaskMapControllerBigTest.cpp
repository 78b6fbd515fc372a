#include "client/quests/TaskMapControllerBig.h"

#include "client/ClientFixture.h"
#include "client/quests/map/TaskTarget.h"
#include "common/player/heroes/Character.h"
#include "common/quests/persons/QuestProfile.h"
#include "common/quests/tasks/Task.h"
#include "platform/input/Input.h"
#include "platform/interface/Interface.h"
#include "platform/objects/Clone.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Client
{
    using TaskMapControllerBigTest = ClientFixture;

    // Late in the story the last task is far above the land that is drawn at first.
    TEST_F(TaskMapControllerBigTest, OpensWhereHisTasksAre)
    {
        const Interface screen({1280, 720});
        const Input fingers;
        Model().Character = MakeRef<Character>();
        Model().Character->Name = "Ann";
        Model().Character->QuestProfile = MakeRef<QuestProfile>();
        Model().Player->Characters = {Model().Character};
        auto& map = *Clone(&Templates::Get<TaskMapControllerBig>("Prefabs/UIObjects/TaskMapControllerBig"));
        auto& profile = *Model().Character->QuestProfile;
        for (const size_t tasks : {5, 20, 60, 61})
        {
            while (profile.TasksList.size() < tasks)
            {
                const auto task = MakeRef<Common::Task>();
                task->Type = ETask::Craft;
                task->Status = ETaskStatus::End;
                profile.AddTask(task);
            }
            map.SetActive(false);
            map.SwichView(MapStatus::FullMap, 0);
            for (const float seconds : {0.0F, 2.0F})
            {
                FrameLoop::Current().RunFrame();
                FrameLoop::Current().RunFor(seconds);
                const auto& view = *map.Scroll->GetComponent<Rectangle>();
                const auto& land = *map.Scroll->Content;
                EXPECT_EQ(map.OnScroll->Position().Y, land.Position().Y) << tasks << ": the icons stand off their land";
                EXPECT_GE(land.Position().Y + land.Height(), view.Height()) << tasks << ": no land";
                const float last = map.OnScroll->Position().Y + static_cast<float>(map.TaskList.back()->Y);
                EXPECT_GE(last, 0) << tasks;
                EXPECT_LE(last, view.Height()) << tasks << ": out of sight";
            }
        }
    }
}
