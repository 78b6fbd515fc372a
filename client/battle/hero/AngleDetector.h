#pragma once

#include <vector>

#include "base/Enum.h"
#include "base/Event.h"
#include "platform/drawing/Material.h"
#include "platform/maths/Vector3.h"
#include "platform/objects/Component.h"

namespace Trelvane::Platform
{
    class Collider;
    class Mesh;
    class MeshCollider;
    class MeshRenderer;
}

namespace Trelvane::Client
{
    ENUM(AllowTargetTypeE, int, Mobs, Players)

    // Tells who comes into a sector ahead of its object, and who leaves it. The sector is a trigger of its own making,
    // and may be shown as a flat cone; both are there from the first Init on.
    struct AngleDetector : Component
    {
        static constexpr int Verticles = 6; // pieces of the arc

        Event<bool, Collider&> OnDetectorEnter, OnDetectorLeave; // with FarAngle, so that one handler serves two

        AllowTargetTypeE AllowedTargets = AllowTargetTypeE::Mobs;
        bool FarAngle = false;
        Link<Transform> SelfRoot; // the owner, who does not count; without him nobody does
        float Radius = 8;
        float Height = 10;    // half of it below
        float RealAngle = 90; // half of it to each side
        bool UseVisualCone = true;
        bool HideColliders = false; // the cone is there, but is not drawn
        Ref<Material> ConeMaterial;
        std::vector<Link<Object>> Targets; // who is inside

        FIELDS_AFTER(Component, AllowedTargets, FarAngle, SelfRoot, Radius, Height, RealAngle, UseVisualCone,
                     HideColliders, ConeMaterial)

        void Init(float radius, float angle, AllowTargetTypeE targets);
        void DrawMesh();       // anew, from the fields
        void UpdateMesh();     // the cone alone
        void RebuidCollider(); // the trigger alone

        void OnFrame() override;

    private:
        void DetectorOnEnter(Collider& other);
        void DetectorOnExit(Collider& other);
        bool IsOwn(const Collider& other) const;
        bool Counts(const Collider& other) const;
        Vector3 OnArc(int corner, float height) const; // from the left end to the right one

        Link<MeshRenderer> cone_;
        Link<MeshCollider> trigger_;
    };
}
