#pragma once

#include <functional>
#include <optional>
#include <string>

#include "client/base/citizens/ESimulyantState.h"
#include "client/terrain/IClick.h"
#include "client/terrain/ITriggerTaker.h"
#include "common/terra/EMob.h"
#include "platform/maths/Color.h"
#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    struct Building;
    struct Daylik;
    struct PlayerBuildings;
    struct TerraPos;
}

namespace Trelvane::Platform
{
    class Animator;
    class NavAgent;
    class SoundSource;
}

namespace Trelvane::Client
{
    enum class ESpecialAnimation : int;

    struct BuildingFrontController;
    struct EnemyProfile;
    struct PalatkaProfile;
    struct TerraDataBehaviour;
    struct TerraTriggerController;

    // One citizen: he waits, sits in his tent or walks, and does what he went for when he is there.
    struct SimulyantProfile : Component, IClick, ITriggerTaker
    {
        static constexpr float SpeedGo = 1, SpeedRun = 3, SpeedTake = 0.7F;
        static constexpr float UsualTargetSize = 2.5F;
        static constexpr const char* Poll = "Opros"; // the event that is no story

        static inline int Count = 0; // made so far

        EMob Id = EMob::No; // his model: the fraction, or its women
        EMob Fraction = EMob::No;
        ESimulyantState State = ESimulyantState::None;
        Vector3 TargetPoint;
        float TargetSize = UsualTargetSize; // so near he has arrived
        Link<Transform> Target;
        Link<Object> Bagage, UseItem; // his load and his tool
        Ref<PlayerBuildings> Buildings;
        std::function<void()> OnTake, OnBring;
        Ref<Common::Daylik> Daylik; // the task that he has for the hero
        std::string EventDialog;    // the story that he brings; empty: none
        float CreateTime = 0;

        FIELDS_AFTER(Component)

        void Init(EMob id, ESimulyantState state, EMob fraction, const Ref<PlayerBuildings>& buildings);
        void DoSomethig();
        bool IsBad() const { return State == ESimulyantState::Bad; }
        bool IsNearTarget() const;
        bool IsStand() const;
        float GetFreeDistance() const; // how much farther away he counts for being busy
        float GetFreeDistance(Vector3 point) const;

        void SitInPalatka(const Transform& bed);
        void UseStartAnimate(ESimulyantState state);
        void UseAnimate(ESpecialAnimation pose);
        void StopAnimation();
        void Remove();
        void ExtraTeleport();
        void Death();

        // He takes up arms and is a citizen no more.
        void CreateAttackingPers();
        void CreateAttackingPers(int level);
        static EnemyProfile* CreateAttaker(EMob id, const Transform& at);

        Animator* GetAnimator() override { return animator_; }
        NavAgent* GetAgent() override { return agent_; }
        void BlockMove(bool block) override;

        // ---- walks (SimulyantWalks.cpp); one that is too long is refused ----

        bool GotoPoint(Vector3 point, ESimulyantState state, float targetSize = UsualTargetSize, bool force = false);
        void SetMove(bool move);
        void GotoPalatka(bool force);
        void GotoPalatka(PalatkaProfile& tent);
        bool GotoNearCapsule();
        void GotoOtherSymulyant();
        void GotoRandomPoint();
        bool GotoRandomPoint(const TerraDataBehaviour* terra, ESimulyantState state);
        bool GotoOtherTerra();
        void GotoAway();
        void GoToRemove();
        static float ReachOf(const Building& building); // from its middle to where one stands at it
        void GoToBuilding(const Building& building, ESimulyantState state);
        void GotoRandomBuild();
        void GotoRandomPalatkaBuild();
        bool GotoRandomCell(const TerraDataBehaviour* terra);
        bool GotoCell(const TerraPos& pos, int maxRadius);
        void GotoTake(Transform& item);
        void GotoTrigger();
        void GotoTrigger(TerraTriggerController& trigger);
        void GotoDestroy();
        void GotoDestroy(Object& stone);
        void GotoHero();

        // ---- words and signs (SimulyantSpeech.cpp) ----

        void OnClick() override;
        void ShowReplica();
        void ShowReplica(const std::string& text);
        void ShowReplica(const std::string& text, Color color);
        std::string GetReplika() const;
        void Salute(Transform& to, std::optional<std::string> text); // none: as his fraction does; empty: in silence
        std::string GetSaluteTeplica() const;
        void ShowDaylik(const Ref<Common::Daylik>& task);
        void CloseDaylik1();
        void ShowEvent(const std::string& name);
        void ShowEventSign(); // which hears him when it is tapped
        void CloseEvent();
        bool IsEvent() const { return !EventDialog.empty(); }
        bool IsAsking() const; // for a tap: he brings something, or a task that is to be taken or handed in

        // ---- errands (SimulyantErrands.cpp) ----

        bool TryStartBuild();
        void StartBuild(BuildingFrontController& building);
        static Routine TakeRoutine(Link<SimulyantProfile> carrier, Link<Object> item, Ref<Building> storage);
        void GoToBuildingWithBagage();
        void GoToBuildingWithBagage(const Building& storage);
        bool DropBagage();

        void OnWake() override;
        void OnEnable() override;
        void OnFrame() override;
        void OnDestroy() override;

    private:
        bool IsWalking() const;
        bool IsBehindNeighbours() const;
        bool GoTo(Transform* target, Vector3 point, ESimulyantState state, float targetSize = UsualTargetSize,
                  bool force = false);
        bool FleeFromDanger();
        void ChooseOccupation();
        void AnimateNearTarget();
        void OnArrived();
        void OnPathBreak();
        void WorkAtBuilding();
        void DropUseItem();
        void WorkWithArms();
        void SetPose(ESpecialAnimation pose);
        void StandUp();
        void Face(Vector3 point, float seconds);

        ESpecialAnimation GetSaluteAnimation() const;
        std::string GetTalkReplika() const;
        static ESpecialAnimation GetTalkAnimation();
        Routine TalkTo(Link<SimulyantProfile> other);
        void TalkTo(const Transform& target, const std::string& text, ESpecialAnimation pose);

        Routine DestroyStone(Link<Object> stone);

        Link<Animator> animator_;
        Link<NavAgent> agent_;
        Link<SoundSource> _loopSource;
    };
}
