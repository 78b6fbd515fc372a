/*
 * Keeps the shared list of meshes that the navigation mesh is built from. A tag enters itself on
 * waking and only marks itself as gone on leaving; the list is cleaned when Meshes() collects the
 * sources for a build. Both steps set IsModifyCollection, by which LocalNavMeshBuilder knows that
 * a build is due.
 */
#include "client/terrain/navigation/NavMeshSourceTag.h"

#include "base/Records.h"
#include "client/base/grid/GlobalGridController.h"
#include "client/terrain/map/TerrainLoader2.h"
#include "client/ui/LocalText.h"
#include "client/ui/floats/UIImages.h"
#include "platform/world/MeshRenderer.h"

namespace Trelvane::Client
{
    RECORDS(NavMeshSourceTag)
    RESETS(Map, NavMeshSourceTag::MeshesKeys, NavMeshSourceTag::IsModifyCollection, NavMeshSourceTag::IsFinish)

    std::vector<NavSource> NavMeshSourceTag::Meshes()
    {
        // Those that have left are dropped here, in one pass: a terra takes hundreds with it.
        std::erase_if(MeshesKeys, [](const auto& tag) { return !tag || !(tag->isListed_ = tag->isRegistered_); });
        std::vector<NavSource> sources;
        sources.reserve(MeshesKeys.size());
        // A tag without a shape stays in the list and is only left out of this build.
        for (const auto& tag : MeshesKeys)
            if (tag->NavMeshSource.Shape)
                sources.push_back(tag->NavMeshSource);
        return sources;
    }

    void NavMeshSourceTag::OnWake()
    {
        if (GetComponent<MeshRenderer>())
            return Register();
        // The other methods use the renderer unchecked, so a tag without one must not stay.
        Log::Error("No mesh in " + Name());
        Destroy();
    }

    void NavMeshSourceTag::OnDestroy()
    {
        if (!IsFinish)
            Unregister();
    }

    void NavMeshSourceTag::CreateNavMeshSource()
    {
        constexpr int plateArea = 3;

        NavMeshSource = {GetComponent<MeshRenderer>()->Mesh, GetTransform().ToWorld(),
                         Name().starts_with("EcoPlate") ? plateArea : 0};
    }

    void NavMeshSourceTag::Register()
    {
        CreateNavMeshSource();
        // Set even if the tag was registered before, because its mesh or place may have changed.
        IsModifyCollection = isRegistered_ = true;
        // A tag that leaves and comes back before the next Meshes() is still in the list, and must
        // not be entered twice.
        if (!std::exchange(isListed_, true))
            MeshesKeys.emplace_back(this);
    }

    void NavMeshSourceTag::Unregister()
    {
        // Leaving twice, as by Del and then OnDestroy, asks for no second build, and a request
        // that is already pending is kept.
        IsModifyCollection |= std::exchange(isRegistered_, false);
    }

    void NavMeshSourceTag::Change(ETerraNodeChange change)
    {
        if (change == ETerraNodeChange::Del)
            Unregister();
        else if (change == ETerraNodeChange::Move || change == ETerraNodeChange::Show)
            Register();
    }

    void NavMeshSourceTag::Change()
    {
        Register();
    }

    void NavMeshSourceTag::UpdateMatrix(const Matrix& matrix)
    {
        constexpr int gridRadius = 4;

        TerrainLoader2::DoTerraChange(GetObject(), ETerraNodeChange::Move);
        NavMeshSource.Place = matrix;
        if (UIImages::I)
            UIImages::I->ShowReplika(GetTransform(), LocalText::Get("LandIWasMoved"), Color::Green, 0);
        GlobalGridController::ShowGridPoints(GetComponent<MeshRenderer>()->Box().Center, gridRadius, std::nullopt);
    }
}
