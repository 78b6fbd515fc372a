/*
 * Loads queued terras, one a frame, and can also load one at once through LoadTerra. A terra gets
 * its models first, then its navigation sources, then plants if it has its full look, then its
 * triggers and, after a wait, its grid. The gray and the full model are kept in the terra, so
 * loading it again after a change of state adds only what is absent. Tunnels take a shorter way
 * and are put together from four side pieces.
 */
#include "client/terrain/map/TerrainLoader2.h"

#include "base/Records.h"
#include "client/core/Dock.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/map/Shown.h"
#include "client/terrain/navigation/LocalNavMeshBuilder.h"
#include "client/terrain/navigation/NavMeshSourceTag.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/terrain/triggers/TerraTriggerController.h"
#include "client/toolkit/CacheAny.h"
#include "client/toolkit/Tags.h"
#include "client/toolkit/options/PlayerOptionsExt.h"
#include "common/player/PlayerOptions.h"
#include "common/terra/generation/MapTerraInfoForGeneration.h"
#include "platform/world/MeshRenderer.h"

namespace Trelvane::Client
{
    RECORDS(TerrainLoader2)

    namespace
    {
        using ETestLoad = GlobalMapGenerator2::ETestLoad;

        constexpr float UntilGrid = 0.5F; // seconds

        // Gives null if no copy came about. The loaded mark is only ever raised here, so a failed
        // second model does not undo the first.
        Object* LoadModel(TerraDataBehaviour& terra, const std::string& name)
        {
            auto* model = Clone(CacheAny<Object>::Load(TerrainLoader2::TerraPath + name),
                                {.Parent = &terra.GetObject(), .Pose = EPose::Zero});
            terra.IsLoaded |= model != nullptr;
            return model;
        }

        // Any crash is enough for the full model. Otherwise ITC must be set, and a Silver terra
        // must also be a Castle: with ITC set and Crashed at 0 a plain Silver one stays gray, with
        // Crashed at 1 it does not. Without the IsDestroy option none gets it.
        bool WantsFullModel(const TerrainDataDescription& cell)
        {
            const bool staysGray = cell.T == ETerraType::Silver && cell.GetSpecialTerraType() != ESpecialTerra::Castle;
            return PlayerOptions::I().IsDestroy && (cell.Crashed > 0 || (cell.ITC && !staysGray));
        }

        void LoadGray(TerraDataBehaviour& terra)
        {
            terra.GrayTerra = LoadModel(terra, "Gray/" + terra.Data->Id);
            if (!terra.GrayTerra)
                Log::Error("No terra " + terra.Data->Id, EColor::Terra);
            else if (!GlobalMapGenerator2::_isTest)
                terra.AddTagsAndBuilds(*terra.GrayTerra);
        }

        // May run again for a terra that has its full model already: the model is then reused, put
        // in its place and given the stored changes once more.
        void LoadFull(TerraDataBehaviour& terra, bool notHideGray)
        {
            if (!terra.ColorTerra)
                terra.ColorTerra = LoadModel(terra, "Full/" + terra.Data->Id);
            if (!terra.ColorTerra)
                return Log::Error("No full terra: Full/" + terra.Data->Id);

            terra.ColorTerra->Name = "Full";
            if (terra.GrayTerra)
            {
                // Stored changes count siblings, so its place must not depend on what has joined the terra since.
                const int forts = static_cast<int>(terra.TerraBuildings.size());
                // With the gray model at index 0 and two buildings, the full one goes to index 3.
                terra.ColorTerra->SetSiblingIndex(terra.GrayTerra->SiblingIndex() + forts + 1);
                // The gray model is only hidden. Taking it out would shift the indices of the
                // siblings after it.
                if (!notHideGray)
                    terra.GrayTerra->SetActive(false);
            }
            // Has to follow the new sibling index, because the stored paths are walked by index.
            TerrainLoader2::ApplyTerraChange(terra);
            PlayerOptionsExt::ApplyTreesOf(terra);
        }

        // Both looks are loaded, but only the one that fits ITC is shown.
        void LoadBothTestLooks(TerraDataBehaviour& terra)
        {
            const auto load = [&terra](const char* path, const char* name, bool isShown)
            {
                if (auto* model = LoadModel(terra, path))
                {
                    model->Name = name;
                    model->SetActive(isShown);
                }
            };
            load("Test/Terra1kCaptured", "TSB", terra.Data->ITC);
            load("Test/TerraUncaptured", "uncaptured Terra", !terra.Data->ITC);
        }

        // Whether the terra has its full look now.
        bool LoadModels(TerraDataBehaviour& terra, bool notHideGray)
        {
            switch (GlobalMapGenerator2::LoadType)
            {
            case ETestLoad::Captured: LoadModel(terra, "Test/TerraCaptured"); return false;
            case ETestLoad::Uncaptured: LoadModel(terra, "Test/TerraUncaptured"); return false;
            case ETestLoad::Terra1k: LoadModel(terra, "Test/Terra1k"); return false;
            case ETestLoad::Terra2k: LoadModel(terra, "Test/Terra2k"); return false;
            case ETestLoad::FullTest: LoadBothTestLooks(terra); return false;
            case ETestLoad::Color:
                LoadModel(terra, "Full/" + terra.Data->Id);
                TerrainLoader2::ApplyTerraChange(terra);
                return true;
            case ETestLoad::Gray: break;
            default: return false;
            }
            // On a later load the gray model is there already, and only the full one may have to
            // join it.
            if (!terra.GrayTerra)
                LoadGray(terra);
            if (!WantsFullModel(*terra.Data))
                return false;
            LoadFull(terra, notHideGray);
            return true;
        }

        // A negative side counts as 0. Side 2 with the half "a" asks for test_2a_triangle.
        void LoadTunnelPiece(TerraDataBehaviour& terra, int side, const std::string& half, float angle)
        {
            const auto path =
                fmt::format("{0}GrayTunnel/test_{1}{2}_triangle", TerrainLoader2::TerraPath, std::max(side, 0), half);
            if (!Clone(CacheAny<Object>::Load(path),
                       {.Parent = &terra.GetObject(), .Rotation = Quaternion::Euler(0, angle, 0)}))
                Log::Error("LoadTunnel no prefab: " + path);
        }

        // The grid finds its cells on the navigation mesh, which is made beside the game and may take longer.
        void PrepareGrid(TerraDataBehaviour& terra)
        {
            // Without a mesh builder there is nothing to wait for. The fixed delay runs first, so
            // the builder is not asked in the same moment in which the terra's sources were added.
            const auto isWalkable = [] { return !LocalNavMeshBuilder::I || LocalNavMeshBuilder::I->IsSettled(); };
            Dock::SetDelay(&terra, UntilGrid, [&terra, isWalkable]
                           { Dock::DoWhen(&terra, isWalkable, [&terra] { terra.InitTerraGrid(); }); });
        }
    }

    void TerrainLoader2::OnWake()
    {
        I = this;
        TreesBig = LoadTrees("Big");
        TreesWall = LoadTrees("Wall");
        TreesSmall = LoadTrees("Small");
        TreesMedium = LoadTrees("Medium");
    }

    void TerrainLoader2::OnFrame()
    {
        if (loadQueue_.empty())
            return;
        // Taken out before it is loaded, so IsLoadingComplete can already be true while the last
        // terra still loads. An entry that has become null just uses up its frame.
        const auto next = loadQueue_.front();
        loadQueue_.erase(loadQueue_.begin());
        if (next)
            LoadTerra(next, false);
    }

    void TerrainLoader2::StartLoadTerrain(TerraDataBehaviour* terrain)
    {
        if (!terrain)
            return;
        // Terras are compared by coordinates and not by pointer, so a second object for the same
        // place is refused too.
        const auto isSame = [terrain](const auto& queued)
        { return queued && queued->Data->EqualsCoordinates(*terrain->Data); };
        if (std::ranges::any_of(loadQueue_, isSame))
            return Log::Error("StartLoadTerrain: EqualsCoordinates" + terrain->ToString());
        loadQueue_.emplace_back(terrain);
    }

    // The order matters: stored changes are applied along with the full model, and only then do
    // the navigation sources and the plants look for what is shown.
    void TerrainLoader2::LoadTerra(TerraDataBehaviour* terra, bool notHideGray)
    {
        if (!terra)
            return Log::Error("Load null terra");
        if (terra->Data->T == ETerraType::Tunnel)
            return LoadTunnel(*terra);

        const bool isFull = LoadModels(*terra, notHideGray);
        // A test needs the looks alone: no navigation, plants, triggers or grid.
        if (GlobalMapGenerator2::_isTest)
            return;
        AddNavMesh(terra->GetObject());
        if (isFull)
        {
            PlantTreesInCircle(*terra);
            if (PlayerOptions::I().RndTex)
                GlobalMapGenerator2::I->SetRandomMaterials(true);
            if (PlayerOptions::I().GrassOnTerraGrass)
                HuynutTravuWPodval(*terra);
        }
        terra->IsLoaded = true;
        // Walks a copy, so the terra's own list may change while a trigger loads.
        for (const auto triggers = terra->Data->Triggers; const auto& trigger : triggers)
            TerraTriggerController::Load(trigger);
        PrepareGrid(*terra);
    }

    void TerrainLoader2::LoadTunnel(TerraDataBehaviour& terra)
    {
        if (terra.GetObject().ChildCount() > 1) // beside its borders: it is loaded
            return;
        // Each side has a fixed angle below, so the terra's own turn is taken off first.
        terra.GetTransform().SetRotation({});
        const auto sides = terra.Data->Type().GetConnector();
        LoadTunnelPiece(terra, sides.N, sides.SubN, 90);
        LoadTunnelPiece(terra, sides.E, sides.SubE, 180);
        LoadTunnelPiece(terra, sides.S, sides.SubS, 270);
        LoadTunnelPiece(terra, sides.W, sides.SubW, 0);
        terra.IsLoaded = true;
    }

    // Hidden branches are passed over, so an object removed by a stored change gets no source
    // here; DoTerraChange adds one when it is shown again. A second call adds no second source.
    void TerrainLoader2::AddNavMesh(Object& top)
    {
        for (const auto* renderer : ShownBelow<MeshRenderer>(top))
        {
            if (!Tags::IsNoNavigation(*renderer))
                renderer->GetObject().GetOrAddComponent<NavMeshSourceTag>();
            if (Tags::IsIce(*renderer))
                renderer->GetObject().Tag = Tags::Destroy;
        }
    }
}
