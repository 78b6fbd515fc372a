#pragma once

#include <vector>

#include "common/terra/ETerraType.h"
#include "platform/navigation/NavMesh.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // Makes the mesh of its object something to walk on, or around.
    struct NavMeshSourceTag final : Component
    {
        static inline std::vector<Link<NavMeshSourceTag>> MeshesKeys; // those that count
        static inline bool IsModifyCollection = false;                // since the last build
        static inline bool IsFinish = false;                          // the whole scene goes: none needs to leave

        NavSource NavMeshSource;

        FIELDS_AFTER(Component)

        static std::vector<NavSource> Meshes();

        void Change(ETerraNodeChange change);
        void Change();                           // it has moved
        void UpdateMatrix(const Matrix& matrix); // the same, and the server is told
        void CreateNavMeshSource();

        void OnWake() override;
        void OnDestroy() override;

    private:
        void Register();
        void Unregister();

        bool isRegistered_ = false;
        bool isListed_ = false; // in MeshesKeys, which learns late who has left
    };
}
