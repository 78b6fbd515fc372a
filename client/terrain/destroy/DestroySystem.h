#pragma once

#include <deque>
#include <functional>
#include <map>
#include <optional>
#include <vector>

#include "base/Ref.h"
#include "client/terrain/destroy/DestroyInfo.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"
#include "platform/objects/Component.h"
#include "platform/physics/Physics.h"

namespace Trelvane::Common
{
    struct Building;
    struct PlayerCurrencies;
    struct TerraTrigger;
}

namespace Trelvane::Platform
{
    class Renderer;
    class RigidBody;
    class Ring;
}

namespace Trelvane::Client
{
    struct BuildingFrontController;
    struct DroidDestroyTimer;
    struct TerraDataBehaviour;
    struct TerraTriggerController;

    // Hands every tap on the world to what it has hit. A press that stays on a rock or a building sends a drone to
    // destroy it.
    struct DestroySystem final : Component
    {
        using HitHandler = std::function<void(const Hit&)>;

        static constexpr float ExplosionRadius = 4; // in which loose blocks fall

        static inline Link<DestroySystem> I;

        float AwaitTime = 0.3F; // seconds until a press counts as held
        Required<Object> Fire;  // a template
        Required<Ring> TapProgress;
        Required<Image> DronImage;
        Required<Image> DronGoldImage;
        Required<Text> DronCostText;
        Required<DroidDestroyTimer> DroidPrefab;
        std::map<Link<Object>, Link<DroidDestroyTimer>> Destroieds; // where drones work now

        FIELDS_AFTER(Component, AwaitTime, Fire, TapProgress, DronImage, DronGoldImage, DronCostText, DroidPrefab)

        // ---- taps ----

        void OnPointerDownHandler(Vector2 pos);
        void OnPointerDownHandler(Vector2 pos, const HitHandler& onClick);
        void OnPointerUpOrDragHandler(Vector2 pos);
        void OnClick(const Hit& raycast);
        static bool Click(Object& target); // whether that uses the tap up
        static bool DoClick(Object& target);
        static bool GostWallClick(Object& target);
        float GetDelayTime() const;
        void ShowForDestroy(); // on or off: the terra under the hero in the colours of what destroys it
        void ShowForDestroy(TerraDataBehaviour* terra, bool show);

        // ---- drones (DestroyDrones.cpp) ----

        int BusyDrones() const; // promised, and not yet paid for at the server; purchases leave them alone
        bool TryPayBusy(PlayerCurrencies& money) const; // job by job, as the server takes them
        RoutineLink DestroyStone(Object& target, float delay);
        Routine DestroyBuilding(Link<BuildingFrontController> building, float delay);
        void DestroyCrystallBuilding(TerraTriggerController& nanits);
        void DestroyTargetByDrone(const DestroyInfo& dest, const Ref<Building>& radar, float gold, bool lowLimit);
        static void DronFlyAnimation(Vector3 pos, float radius, float time, bool destroy,
                                     std::function<bool()> endTest = nullptr);
        static void ShowDestroyEffect(Object& target, float timer);
        void DestroyForVideo();
        static void DestroyForVideo(Object& target);
        static Routine FakeDestroyByDrones(std::vector<Link<Renderer>> renderers, float destroyTime, float deltaTime);

        // ---- blocks (DestroyBlocks.cpp) ----

        static constexpr float UntilBack = 1.1F; // then a destroyed block lies at its old place again, unseen

        static void DestroyTerraBlock(Object& target, bool explosion);
        static void DestroyTerraBlock(const DestroyInfo& dest, const Ref<Building>& radar);
        static void DestroyTerraBlocks(const std::vector<Object*>& targets); // without noise
        static void DestroyMany(Vector3 position, bool gold, const std::function<bool(const Hit&)>& filtr);
        static void MoveDownAndDisable(Object& target);
        static void YellowBlockFall(Collider& hit);
        static void FallFinish(Collider& hit, RigidBody& body);
        static void TryGenerateTriggerBox(const Object& target, float size);
        void ExplosionEffect(Vector3 pointPos, float size);

        void OnWake() override;
        void OnEnable() override;
        void OnDisable() override;
        void OnFrame() override;

    private:
        // What the server was asked to destroy, until it has answered.
        struct Order
        {
            int Cost;
            Link<Object> Block;
            Ref<TerraTrigger> Trigger; // of one that is no block
        };

        std::vector<int> BusyPrices() const;
        static void PutBack(const Order& refused);
        static Routine DelayDestroyParticle(Vector3 pointPos);
        Routine PayForStone(DestroyInfo dest, float delay);
        void FinishDrone(const DestroyInfo& dest, const Ref<Building>& radar);
        Routine Press(Hit first);
        void StopPress();
        static std::optional<Hit> Look(Vector2 pos); // what a tap there is for
        bool TryHold(const Hit& hit);                // false: what was to be done there is done
        bool TryHoldBlock(const Hit& raycast);
        bool TryHoldBuilding(Object& target);
        void ShowProgress();
        void HideProgress();

        RoutineLink press_;
        Link<TerraDataBehaviour> highlighted_;
        std::deque<Order> unpaid_;
        bool isDown_ = false; // a finger is on the world
        bool showDestroy_ = false;
    };
}
