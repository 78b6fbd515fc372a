#pragma once

#include <functional>
#include <vector>

#include "base/Enum.h"
#include "platform/interface/Image.h"
#include "platform/interface/ScrollView.h"
#include "platform/time/Tween.h"

namespace Trelvane::Common
{
    struct Task;
}

namespace Trelvane::Client
{
    struct TaskBrick;
    struct TaskTarget;

    ENUM(MapStatus, int, Off, SmallMap, FullMap, Achiver)

    // The hero's story as a map that is climbed: an icon for each task, and dotted ways between those that have begun.
    struct TaskMapController : Component
    {
        static constexpr int MapImagesInScreen = 8;
        static constexpr int MapImagesInLeague = 21;
        static constexpr int CicleStart = 13; // the first picture of those that repeat
        static constexpr int CicleLength = 9;
        static constexpr int MapHeight = 256; // of one picture

        Color FinishTaskPointColor = Color::White;
        Link<TaskBrick> TaskBrickPref;
        Link<TaskTarget> TaskTargetPref;
        Link<Object> PointPref;
        Link<Image> ImagePref; // of the background
        Link<Object> TopPanel, Glass, Mask, MapBorder;
        Link<Object> MainTransform; // below which the achievements are shown
        Link<Rectangle> OnScroll;   // holds icons, ways and bricks over the background
        Link<ScrollView> Scroll;
        Link<Image> CloudImage; // over the leagues that are still to come
        float MapSize = 1;
        MapStatus Status = MapStatus::Off;

        FIELDS_AFTER(Component, FinishTaskPointColor, TaskBrickPref, TaskTargetPref, PointPref, ImagePref, TopPanel,
                     Glass, Mask, MapBorder, MainTransform, OnScroll, Scroll, CloudImage, MapSize, Status)
        OPERATIONS(&TaskMapController::OnClickDestroyMap)

        MapStatus PrevStatus = MapStatus::Off;
        std::function<void()> OnCloseMap;
        std::vector<Ref<Common::Task>> TaskList;
        std::vector<Link<Object>> PathList; // ways, check marks, and the ways of bricks
        std::vector<Link<TaskBrick>> TaskBrickList;
        std::vector<Link<TaskTarget>> TaskIconsList; // one for each task
        std::vector<Tween> SelectedTask;             // blinking
        Link<TaskBrick> ChooseBrick;
        Ref<Common::Task> LastTask; // the one to be done, else the last one
        int Lvl = 0;

        // The waves of a way.
        float X = 1, Y = 120, Amplytude = 180, Angle = 60;
        int WaveCount = 1, StepValue = 40;

        void OnWake() override;
        void OnEnable() override;
        void OnDestroy() override;

        virtual void ShowAchiver() {}
        virtual void Clear();
        virtual void DrawPath();
        virtual void DrawIcons();
        virtual void OnClickDestroyMap();
        virtual void ReloadMap();
        virtual void OnMoveSlider();
        virtual void ChooseLvl(int) {}
        virtual void DrawBricks() {}
        virtual void DrawMap(int from, int to);

        void OnGetTaskList(const std::vector<Ref<Common::Task>>& tasks);
        void OnGetTaskList();
        void LoadTasks();
        void AddTaskIcon(const Ref<Common::Task>& task);
        void ScrollDown(float speed, int level, float delay);
        void ClearSelectedTask();

    protected:
        bool IsDrawn() const { return Scroll && OnScroll && TaskTargetPref; }
        Rectangle& Content() const { return *Scroll->Content; }
        void DrawMapTo(float height);

    private:
        void DrawWay(size_t from);
    };
}
