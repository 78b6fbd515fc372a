#pragma once

#include <optional>

#include "base/Ref.h"
#include "platform/maths/Bounds.h"
#include "platform/navigation/NavMesh.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // Keeps the navigation mesh of the whole map up with its sources.
    struct LocalNavMeshBuilder final : Component
    {
        static inline Link<LocalNavMeshBuilder> I;

        NavSettings Settings;
        bool IsInit = false;

        FIELDS_AFTER(Component, Settings)

        void Init();
        void Clear();
        void UpdateNavMesh(bool asyncUpdate, bool force = false);
        bool IsSettled() const; // the mesh is as the sources are now
        static void AddToNavmesh(Object& target);
        void RemoveFromNavmesh(Object& target);
        static Vector3 Quantize(Vector3 v, Vector3 quant);
        static Bounds QuantizedBounds();

        void OnWake() override;
        void OnFrame() override;
        void OnDestroy() override;

    private:
        Ref<NavMesh> navMesh_;
        std::optional<NavBuilding> operation_;
        Bounds bounds_;
        float nextUpdate_ = 0;
    };
}
