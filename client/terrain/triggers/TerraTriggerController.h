#pragma once

#include <functional>
#include <string>
#include <vector>

#include "base/Enum.h"
#include "base/Ref.h"
#include "client/terrain/IOpened.h"
#include "client/terrain/ITerraActiveElement.h"
#include "common/terra/ETerraTrigger.h"
#include "platform/maths/Quaternion.h"
#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    enum class ECollection : int;
    struct MapPos;
    struct TerraPos;
    struct TerraTrigger;
}

namespace Trelvane::Platform
{
    class Animator;
    class MeshRenderer;
}

namespace Trelvane::Client
{
    enum class ESpecialAnimation : int;
    class ITriggerTaker;
    struct MaterialMigatel;

    ENUM(EPuzzleState, int, No, False, True)

    // Something on a terra that grows, harms or can be taken. The server keeps its record; the kinds derive from this.
    struct TerraTriggerController : Component, ITerraActiveElement, IOpened
    {
        using List = std::vector<TerraTriggerController*>;
        using BlockTest = std::function<bool(const Component&)>;

        static constexpr float TriggerActivationRadius = 5;

        static inline std::vector<Link<TerraTriggerController>> Triggers; // all that have started
        static inline bool IsTaking = false;                              // one take at a time, in the whole scene
        static inline bool IsHeroTaking = false;                          // and it is the hero's
        static inline EPuzzleState CanTakeNow = EPuzzleState::No;         // the answer of a storage's puzzle

        Ref<TerraTrigger> Trigger;
        Vector3 Position;
        bool IsGoldOn = false;   // its button is shown
        float Interval = 1;      // seconds between rare updates
        Link<Object> OpenEffect; // particles

        FIELDS_AFTER(Component, OpenEffect)

        // ---- new records; their objects come when the server has stored them (TriggerPlacement.cpp) ----

        static bool Create(ETerraTrigger type, Vector3 pos, float radius);
        static bool CreateStorage(ETerraTrigger type, Vector3 pos);
        static void CreateGolds(const MapPos& cell, int count);
        static bool CreateRandom(); // near the hero
        static void Load(const Ref<TerraTrigger>& trigger);
        static bool PutUnderShown(const Ref<TerraTrigger>& record); // a cell that is sent again has records of its own
        Ref<TerraTrigger> Zaraza(ETerraTrigger type, const BlockTest& test);

        // ---- the live ones ----

        static List GetTriggersInRadius(Vector3 pos, float radius);
        static List GetTriggersOnLand(const MapPos& cell, ETerraTrigger type);
        static void RemoveInRadius(const TerraPos& pos, int size, ETerraTrigger type);
        static bool NoTrigger(const Component& component);
        static Object* TriggerRoot();
        static void DropBox(Vector3 pos, Quaternion rot, ECollection collection, const TerraPos* triggerPos);

        bool Remove(); // its record from the terra, if that has one
        void GoWithGround();
        bool GrowTest();
        void ShowButton();
        void RemoveGoldButton();
        void EnableTrigger(bool enable);
        MaterialMigatel& GetMigatel();
        Object* AddSurfaceParticles(const Object* original, Object& root);
        std::string ToString() const;

        // ---- taking it (TriggerTake.cpp) ----

        void Take(); // its button
        Routine TakeCorutine(ITriggerTaker& taker);
        void BeginOpening(float delay); // it counts as taken after that time
        void TakeCollectionBase(Vector3 boxPos, Quaternion boxRot);
        ESpecialAnimation GetTakeAnimation() const;
        void OpenKey(bool isOpen) override;

        // ---- what the kinds change ----

        ETerraActiveElement TriggerGroup() const override { return ETerraActiveElement::Usual; }
        void OnPersonNear(Person&) override {}
        virtual void DestroyByDron();
        virtual void ShowTakeEffekt(Animator* animator);
        virtual void TakeCollection(const Transform& taker);
        virtual void AddGoldButton();
        virtual void RareUpdate();
        virtual void DangerUpdate() {}

        void OnStart() override;
        void OnPhysicsStep() override;
        void OnDestroy() override;

    protected:
        void RemoveTakenButton();
        void LeaveBlock(std::initializer_list<Link<Object>> looks); // the block is as it was before
        void ReportTaken() const;                                   // without a collection

        Link<MeshRenderer> renderer_; // of the block on which it sits

    private:
        float nextTime_ = 0;
    };
}
