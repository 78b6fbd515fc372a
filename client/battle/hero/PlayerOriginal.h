#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "base/Ref.h"
#include "common/terra/positions/MapPos.h"
#include "common/timers/FrameSkiper.h"
#include "platform/maths/Gradient.h"
#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    struct Character;
}

namespace Trelvane::Platform
{
    class Light;
    class LineRenderer;
    class NavAgent;
}

namespace Trelvane::Client
{
    struct BuildingFrontController;
    struct DetectorPlayer;
    struct EnemyPointerController;
    struct HeroHealth;
    struct Person;
    struct TargetsList;
    struct TerraDataBehaviour;
    struct TimeSphere;
    struct Transport;

    // Why the hero walks: the stick, a tap on the ground, a second tap on an enemy, or the autopilot.
    ENUM(EMoveState, int, No, ToJoystik, ToClick, ToDoubleTarget, AutoRun, NearTarget)

    // A hero on the map: the player's avatar or another player's. Binds the unit to its character and walks it.
    struct PlayerOriginal : Component
    {
        static constexpr float MultykillDeltaTime = 1; // seconds between the kills of a multikill, at most
        static constexpr float MasteryDeltaCP = 0.4f;
        static constexpr float RotateSpeed = 500; // degrees a second
        static constexpr Vector3 WayOutOfCapsule{0, 0, 4};

        Ref<Common::Character> Character;
        bool IsLocalPlayer = false;
        bool IsInCapsule = false; // its closed wall hides him
        EMoveState MoveState = EMoveState::No;
        float LastKill = -MultykillDeltaTime;

        Link<Client::Person> Person;
        Link<DetectorPlayer> Detector;
        Link<TargetsList> Targets;
        Link<NavAgent> Agent;
        Link<EnemyPointerController> Pointer;
        Required<LineRenderer> VisibleZone; // how far he sees
        Required<Object> LifeIndicatorRoot;
        Required<Transform> LifeIndicatorTransform;
        Required<LineRenderer> LifeIndicator; // an arc around his feet
        Gradient LifeColors;
        Required<Light> PlayerLight, PlayerLightCircle;
        Link<Client::Transport> Transport;
        Link<Client::TimeSphere> TimeSphere;
        Link<Object> Dron;

        FIELDS_AFTER(Component, VisibleZone, LifeIndicatorRoot, LifeIndicatorTransform, LifeIndicator, LifeColors,
                     PlayerLight, PlayerLightCircle)

        void InitMainPlayer();
        void InitOtherPlayer(const Ref<Common::Character>& character);
        void Init(bool local);
        void OnUpdateCharacter();
        void OnUpdateEquipment() { InitCastProfile(); }
        // His numbers anew, from the hero and his equipment. He keeps the profile that he fights with: what buffs,
        // wounds and tiredness have done lies in it, and neither a newer copy of him nor a screen touches that.
        void InitCastProfile();
        void OnKill(Client::Person& killed, Client::Person& killer);
        static int GetMasteryCount(const Client::Person& killer, const Client::Person& killed);
        void LevelUp(int newLevel);

        void SetMovementTarget(Vector3 target, EMoveState type); // zero: he stays
        void ResetPlayerPosition();                              // to the capsule
        void ResetPlayerPosition(Vector3 position);
        void RunOutFromCapsule(float delay);
        // The guest leaves as soon as the mesh has closed over its place, which takes a moment. It shuts a few seconds
        // later, when nobody is inside.
        static void OpenCapsule(BuildingFrontController& capsule, const Lifetime& guest, std::function<void()> leave);
        void Respawn(bool effect);
        void Respawn(Vector3 respawnPosition, bool effect);
        void RespawnAtBase();
        bool IsEnterInNewTerra(const MapPos& newCoo) const;
        void EnterInNewTerra(const MapPos& newCoo, TerraDataBehaviour* curTerra);

        void ShowHealth(); // with his name and level, as the options say
        void ShowLight(bool show);
        void SetHudActive(bool isActive);
        void DoTransport();
        void RemoveTransport();
        void CreateTimeSphere();
        void TimeSphereRmove();
        void DronKing();
        void RemoveDronKing();

        void OnWake() override;
        void OnDisable() override;
        void OnFrame() override;
        void OnDestroy() override;

    private:
        static std::optional<HeroHealth> LoadHealth();
        void OnChangeHealth();
        void ShowLife();
        void LookAround();
        void LeaveVisitedTerras(const TerraDataBehaviour* current);
        void Walk();
        bool IsOnHisWay() const;
        void AskForWay();
        void PutAt(Vector3 position);
        static Routine RunOut(Link<PlayerOriginal> hero, float delay);
        void LeaveCapsule();
        bool IsAtCapsule() const;

        std::string fighting_; // the id of the hero whose profile the unit has
        Vector3 mTarget_;      // zero until the first order
        Vector3 heldAt_;       // he has got no farther from there ...
        Vector3 heldGoal_;     // ... on his way there ...
        float heldLeft_ = 0;   // ... of which so much was left ...
        float heldSince_ = 0;  // ... since then
        float asksUntil_ = 0;  // for room to pass
        MapPos playerCurrentTerrain_{-1, -1};
        std::vector<Link<TerraDataBehaviour>> visitedTerras_; // whose spawn points he has opened
        FrameSkiper halfSecond_;
        RoutineLink runningOut_;
        bool isHealerOpend_ = false;
        bool goesOn_ = false; // where he was sent: a page has switched the world off meanwhile
    };
}
