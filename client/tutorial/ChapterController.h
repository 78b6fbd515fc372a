#pragma once

#include <functional>
#include <utility>
#include <vector>

#include "base/Ref.h"
#include "common/quests/tasks/ETask.h"
#include "common/terra/positions/MapPos.h"
#include "common/timers/FrameSkiper.h"
#include "platform/maths/Vector3.h"
#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    enum class EMob : int;
    enum class ETutorialCommand : int;
    enum class ETutorialStep : int;

    struct Daylik;
    struct DaylikAction;
}

namespace Trelvane::Client
{
    struct EnemyProfile;
    struct GridCell;
    struct Person;
    struct TerraDataBehaviour;

    // The script of a chapter of the story, a component of the chapter's land. It begins when the hero comes out. What
    // happens next follows from two things: the tutorial's step, and the quests that the server hands out for the
    // chapter.
    struct ChapterController : Component
    {
        using TargetList = std::vector<std::pair<Link<Transform>, ETask>>;

        static inline TargetList Targets; // of the present tasks, each object once; outlives the scene

        MapPos StartTerraPos;                 // where the hero lands
        std::vector<Ref<Daylik>> ActiveTasks; // as of the last tick

        FIELDS_AFTER(Component)

        // ---- objects of the world to which the guide leads ----

        static void AddTargets(ETask task, Transform& targetsParent); // all children
        static void AddTargets(ETask task, const std::vector<Link<Transform>>& targets);
        static void AddTarget(ETask task, Transform& target);
        static void SetTarget(ETask task, Transform& target); // this one alone
        static void ClearTargets(bool selectionClear);        // the guide forgets its own too
        static void RemoveTarget(const Transform& target);
        static void CompleteTarget(Transform& target); // it goes, and counts for its task
        static void CompleteTarget(ETask t);           // one more
        static void ShowPathToNearestTarget();         // unless the guide leads somewhere already
        static void ShowPathToNearestTargetForce();
        static Transform* GetTaskTarget(Vector3 nearPos);
        static Transform* PointToCapture(const MapPos& cell); // its flag; before that, who still holds it

        // At most one of them, when the hero is so near.
        static void PickObjects(ETask task, float distance, const std::function<void(Transform&)>& onObjectFinded);

        // ---- what several chapters do ----

        static Person* AddBoss(EMob boss, int lvl, const Transform& pos,
                               bool immortal);                       // once; else the one who is there
        static void PointAtBlock(ETask task, Transform& block);      // he has to hold it until a drone comes
        static void ShowHold(Transform& block);                      // says so over it
        static bool IsTaken(const Transform& stone);                 // a drone is at work, or done: it sinks
        static bool IsHidden(const Transform& stone);                // something stands before it: he cannot hold it
        static void KeepLosses(Person& boss);                        // who falls and comes back goes on where he was
        static bool TakesCapsule(const TerraDataBehaviour* land);    // elsewhere it would be refused
        static void TryAddDaylik(ETutorialCommand command, int max); // asks for one more task, while there are few
        static void Say(const std::string& text); // what to do: unlike his chatter, which cannot cut it short
        static Routine Goto(Vector3 pos, Link<EnemyProfile> a, std::function<void()> onCome);
        TerraDataBehaviour* StartTerra() const;

        void OnStart() override;
        void OnFrame() override;

    protected:
        virtual void Init() = 0;
        virtual void UpdateTask(const Ref<Daylik>& task) = 0;              // every tick, for each of the chapter's own
        virtual void OnUpdateDaylik(const DaylikAction& daylikAction) = 0; // one has changed
        virtual void RareUpdate() {}                                       // every tick

        static void Ask(const char* dialog); // the server begins it
        void CountAgain(const Daylik& task); // what was reported once may have been lost with the connection

        // Asked for again until the next map comes: the server takes that as a sign that he has closed it. So not while
        // it is on the screen, or has just been, or waits behind prizes.
        void PlayLastScene(const char* dialog);

    private:
        void Begin();
        void Tick();
        void MendHero();
        void ExplainGrowth();
        void ExplainFlags(const std::vector<Link<GridCell>>& places);
        void SayTapTheFlag();
        void RiseOnUpdateDaylik(const DaylikAction& daylikAction);
        void OnUpdateTutorialOptoins(ETutorialStep step);
        static void RemoveMissingTargets();

        FrameSkiper _fs{0.5F};
        FrameSkiper _fs20{20}; // for what the hero says to himself
        FrameSkiper lastScene_{15};
        FrameSkiper rescue_{30};
        FrameSkiper bag_{5};
        FrameSkiper flagWords_{20};
        FrameSkiper count_{5};
        Link<Object> skip_; // the way out of the story
        bool _isInit = false;
        bool isToldOfFlags_ = false;
        bool isLastSceneAsked_ = false;
        int flagWordsLeft_ = 0; // for the land that he has freed last
        ETutorialStep _oldStep{};
    };
}
