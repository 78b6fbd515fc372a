#pragma once

#include "client/quests/DaylikTaskList.h"
#include "common/timers/FrameSkiper.h"
#include "platform/interface/Rectangle.h"
#include "platform/maths/Vector3.h"

namespace Trelvane::Common
{
    enum class EBuilding : int;
    enum class ETerraTrigger : int;
    struct DaylikAction;
    struct DaylikTask;
    struct MapPos;
    struct Task;
    struct TerraPos;
    struct TerraTrigger;
}

namespace Trelvane::Platform
{
    class MeshRenderer;
}

namespace Trelvane::Client
{
    struct EventInformerController;
    struct TerraDataBehaviour;

    // The guide in the world: it names the task that the hero works on, and marks where to go for it.
    struct DaylikTaskInformer : Component
    {
        static inline Link<DaylikTaskInformer> I;
        static inline Link<Transform> ActiveTaskTarget; // chapters set it too
        static inline Ref<Daylik> ActiveDaylik;         // outlives a visit to the hero's menu
        static inline bool NoHelpButtons = false;       // near the target, while the tutorial speaks

        Required<Rectangle> InfoPanelBack;
        Required<Button> TaskButton, PathButton;
        Link<Object> TaskButtonRoot, PathButtonRoot;
        Required<Image> AchiverImage, TaskPathImage;
        Required<Button> MapButton;
        Required<Text> InfoPanelText;
        Required<Object> TasksInfoRoot;
        Required<DaylikTaskList> TaskList;
        Link<EventInformerController> AchiverInformer; // what waits in the achievements

        FIELDS_AFTER(Component, InfoPanelBack, TaskButton, PathButton, TaskButtonRoot, PathButtonRoot, AchiverImage,
                     TaskPathImage, MapButton, InfoPanelText, TasksInfoRoot, TaskList, AchiverInformer)

        Link<Object> PathInformer; // the mark at a chosen place
        Ref<Common::Task> ActiveTask;

        void OnWake() override;
        void OnEnable() override;
        void OnFrame() override;

        // ---- what it says ----

        static bool IsWar();                           // the task is a fight
        static void Follow(const Ref<Daylik>& daylik); // he has chosen it, perhaps in the hero's menu
        void Show();
        void ShowTaskInfo(); // chooses
        void ShowTaskInfo(const Ref<Daylik>& daylik);
        void ShowTaskInfo(const Ref<Common::Task>& task);
        void HideTaskInfo();
        bool IsPaid() const; // it is done, and its reward waits
        void ShowText(const std::string& text);
        void ActivateText(bool isDaylik);
        void ShowDayliksCount();
        void OnUpdateDaylik(const DaylikAction& action);
        void ShowSimTaskInfoButton();
        void ShowPathButton();
        void OnClickSimTaskInfo();
        void OnClickPathToTask();
        void ShowPath(bool show);

        // ---- the way there (GuideTarget.cpp) ----

        void ShowPathActiveTask();
        static Transform* GetPointToCaptureTerra(const MapPos& pos);
        Vector3 SetActiveTaskTargetToPos(Vector3 target, Object* parent);
        Transform* DropTarget(); // but for a mission's; what is left
        bool IsCanGoto() const;  // the autopilot may walk to it
        void TryGotoTarget();
        void ShowHelpNearTarget();

        // ---- ghosts of what is to be built (GuideBuildings.cpp) ----

        static bool ShowPathBuild(EBuilding id, int count);
        static bool ShowPathBuildDefence(EBuilding id, float fromBorder, int count);
        static void ShowPathToBuildDummy(EBuilding id, Vector3 pos);
        static bool ShowPathToBuildCube(const TerraPos& p);

    private:
        using BlocksOfLand = std::function<std::vector<MeshRenderer*>(const TerraDataBehaviour&)>;

        static Ref<Daylik> Nearest(); // of the open quests, the most urgent
        Transform* MarkTargetOf(const DaylikTask& task);
        Transform* TargetOfCollection(int collection);
        Transform* TargetOfStorage(ETerraTrigger kind);
        // None where there is no such thing.
        Transform* Mark(Vector3 place, Object* parent);
        Transform* MarkFront();
        Transform* MarkBlock(const BlocksOfLand& blocksOf, int count); // here, else on the nearest of his lands
        Transform* MarkBlock(const std::vector<MeshRenderer*>& blocks, int count);
        Transform* MarkTrigger(const std::function<bool(const TerraTrigger&)>& test); // the nearest that passes it

        int guided_ = 0; // the number of the quest that the target belongs to
        FrameSkiper step_{2};
        FrameSkiper refresh_{10};
    };
}
