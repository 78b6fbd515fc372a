#include "client/terrain/map/GlobalMapGenerator2.h"

#include "base/Records.h"
#include "client/base/buildings/BuildingList.h"
#include "client/base/grid/GlobalGridController.h"
#include "client/core/BossEventController.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/core/start/LoadingSystem.h"
#include "client/terrain/map/MapSaver.h"
#include "client/terrain/map/Shown.h"
#include "client/terrain/map/TerrainLoader2.h"
#include "client/terrain/navigation/LocalNavMeshBuilder.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/terrain/view/FogOfWar.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "client/ui/UIController.h"
#include "client/ui/floats/UIImages.h"
#include "common/protocol/EScreen.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/terra/holding/PlayerLocations.h"
#include "common/terra/positions/PositionExt.h"
#include "platform/world/MeshRenderer.h"

namespace Trelvane::Client
{
    RECORDS(GlobalMapGenerator2)
    RESETS(Player, GlobalMapGenerator2::Model)
    RESETS(Run, GlobalMapGenerator2::LoadType, GlobalMapGenerator2::_isTest)

    namespace
    {
        constexpr int TickSeconds = 10;
        constexpr float LoadPause = 0.2F; // between two terras while the hero walks

        GameClient& Game()
        {
            return *ServerController::Game;
        }

        Vector3 LandingPoint(const TerraPos& start)
        {
            constexpr int searchRadius = 10;

            if (const auto* cell = GlobalGridController::GetNearestCellForBuilding(start, searchRadius))
                return cell->Center;
            const auto centre = GlobalGridController::RoundToCell(ClientPositionExt::ToVector3(start));
            return SceneComponentsExt::GetPositionOnTerra(centre, SceneComponentsExt::NotOnTerra);
        }

        Ref<TerrainDataDescription> ChapterRecord(const MapPos& cell, const Object& piece)
        {
            const auto stored = GlobalMapGenerator2::Model->Map.GetTerraOrNull(cell);
            auto record =
                stored ? TerrainDataDescription::CopyFrom(*stored) : MakeRef<TerrainDataDescription>(piece.Name);
            if (!stored)
            {
                Log::Error("No tdd for terra: " + piece.Name);
                record->TV = 1;
            }
            record->X = cell.X;
            record->Y = cell.Y;
            return record;
        }
    }

    // ---- life ----

    void GlobalMapGenerator2::OnWake()
    {
        I = this;
        tick_ = FrameSkiper(TickSeconds);
        _isTest = !GetObject().Parent();
        if (_isTest)
            return;
        UIController::Game3d = GetObject().Parent();
        Game().OnUpdateCounters.Add(this, &GlobalMapGenerator2::TryUpdateTerraForce);
    }

    void GlobalMapGenerator2::OnStart()
    {
        if (GenerateOnAwake)
            GenerateOrLoadGlobalMap();
    }

    void GlobalMapGenerator2::OnFrame()
    {
        if (!tick_.Frame() || !PlayerLinks::IsPlayer || !Model)
            return;
        BossEventController::I().BossTimer2(*Model, TickSeconds);
        TryShowBunker();
    }

    void GlobalMapGenerator2::OnDestroy()
    {
        for (const auto& routine : routines_)
            routine.Stop();
    }

    void GlobalMapGenerator2::RunWhileHidden(Routine routine)
    {
        std::erase_if(routines_, [](const RoutineLink& known) { return known.IsDone(); });
        routines_.push_back(FrameLoop::Hub().Run(std::move(routine)));
    }

    // ---- a map arrives ----

    void GlobalMapGenerator2::GenerateOrLoadGlobalMap()
    {
        const auto& player = *PlayerModel::I->Player;
        GenerateOrLoadGlobalMap(player.Locations->CurrentLocation, player.CurrentTerra);
    }

    void GlobalMapGenerator2::GenerateOrLoadGlobalMap(ELocation mapType, const std::string& id)
    {
        MapType = mapType;
        _isTest = !PlayerModel::I;
        IsWork = true;
        Game().SendGetTerra(mapType, id, ETask::None, "");
    }

    void GlobalMapGenerator2::OnLoad(const Ref<BaseTerra>& save)
    {
        if (!save || save->Map.Maps.empty() || save->_id.empty())
            return OnMapNotLoad();
        if (LoadingSystem::HasTurnedBack)
            return;

        // A map that comes unasked is not built under the hero's feet: he lands on it as on any other.
        if (I && !I->IsWork && UIController::I)
        {
            UIController::I->DisableGame3d(); // it lives to the end of the frame, without its lists
            UIController::I->CloseGame3d(false);
        }
        Model = save;
        PlayerModel::I->InitTerraPlayer(save);
        if (I && (_isTest || UIController::Game3d))
            I->OnLoad();
        else
            LoadingSystem::LoadLoading(true);
    }

    void GlobalMapGenerator2::OnMapNotLoad()
    {
        Log::Error("Карта не загружена", EColor::Terra);
        if (UIController::I)
            UIController::I->SwitchScreen(EScreen::LobbyUI, false, ESubScreen::LobbyLobby, false);
    }

    void GlobalMapGenerator2::OnLoad()
    {
        const auto* chapter = PrefabExt::GetTerraPrefab(Model->Location);
        InitGenMap();
        if (chapter)
            InstantiateTutorialLoadedMap(*chapter);
        else
            InstantiateLoadedMap();
        OnGlobalMapInstantFinished();
        RunWhileHidden(chapter || _isTest ? AfterInit() : LoadNearbyTerrainsFirst());
    }

    void GlobalMapGenerator2::ClearMap()
    {
        ForAllTerras([](TerraDataBehaviour& terra) { terra.DestroyWithSpawnPoint(); });
        Maps.clear();
    }

    void GlobalMapGenerator2::InitGenMap()
    {
        ClearMap();
        if (LocalNavMeshBuilder::I)
            LocalNavMeshBuilder::I->Clear();
        const auto& map = Model->Map;
        BuildingList::I().Model = &Model->Buildings;
        Maps.assign(static_cast<size_t>(map.Width),
                    std::vector<Link<TerraDataBehaviour>>(static_cast<size_t>(map.Height)));
        GlobalGridController::Init(map);
    }

    void GlobalMapGenerator2::InstantiateLoadedMap()
    {
        for (size_t x = 0; x < Maps.size(); ++x)
            for (size_t y = 0; y < Maps[x].size(); ++y)
            {
                const MapPos cell(static_cast<int>(x), static_cast<int>(y));
                const auto record = Model->Map.GetTerraOrNull(cell);
                if (!record)
                    continue;
                const auto turn = Quaternion::Euler(0, static_cast<float>(ToNumber(record->R)), 0);
                auto& terra =
                    *Clone(TerraBasePrefab,
                           {.Parent = TerraRoot, .Position = ClientPositionExt::GetCentrPos(cell), .Rotation = turn});
                terra.Data = record;
                terra.SetName(record->Id);
                Maps[x][y] = &terra;
            }
    }

    void GlobalMapGenerator2::InstantiateTutorialLoadedMap(const Transform& chapter)
    {
        PlayerLinks::SetActive(false);
        const auto& pieces = *Clone(&chapter.GetObject(), {.Parent = &GetObject()})->Child(0);
        for (int i = pieces.ChildCount() - 1; i >= 0; --i)
            InitTutorialTerra(*pieces.Child(i));
    }

    void GlobalMapGenerator2::InitTutorialTerra(Object& piece)
    {
        const auto cell = ClientPositionExt::GetMapPos(ShownBelow<MeshRenderer>(piece).at(0)->Box().Center);
        if (Model->Map.IsOutOfMap(cell.X, cell.Y))
            return Log::Error("No tdd for terra: " + piece.Name);
        auto& terra = *Clone(TerraBasePrefab, {.Parent = TerraRoot,
                                               .Position = ClientPositionExt::GetCentrPos(cell),
                                               .Rotation = piece.GetTransform().Rotation()});
        terra.SetName(piece.Name);
        terra.Data = ChapterRecord(cell, piece);
        piece.SetParent(&terra.GetObject());
        Maps[static_cast<size_t>(cell.X)][static_cast<size_t>(cell.Y)] = &terra;

        if (const auto* marker = piece.GetComponent<TerraState>())
        {
            terra.State = marker->State;
            if (marker->State == ETerraParams::Captured && !terra.Data->ITC)
                Dock::SetDelay(this, static_cast<float>(marker->X),
                               [cell] { Game().SendCaptureTerra(PlayerModel::Id(), cell); });
        }
        terra.GrayTerra = &piece;
        terra.AddTagsAndBuilds(piece);
        TerrainLoader2::I->LoadTerra(&terra, false);
    }

    void GlobalMapGenerator2::OnGlobalMapInstantFinished()
    {
        SetEnemies();
        RefreshBordres();
        if (_isTest)
            return LoadAllTerrains();

        if (FogOfWar::I)
        {
            FogOfWar::I->Init();
            for (const auto* terra : GetMapsList())
                if (terra->Data->ITC)
                    FogOfWar::I->OpenFog(terra->GetTransform().Position());
        }
        UpdateTerraForce();
        BuildingList::I().Load(Model->Buildings);
        GameEvents::RiseOnMapGenerated();
        if (UIImages::I)
            UIImages::I->ShowTrails();
    }

    Routine GlobalMapGenerator2::LoadNearbyTerrainsFirst()
    {
        co_await LoadNearbyTerrains(PositionExt::GetMapPos(PlayerModel::I->TerraPlayer->StartPosition), 0, true);
        if (!BuildingList::I().Model)
            co_return; // he has left the land in this very frame
        BuildingList::I().AddTerraBuildings();
        co_await AfterInit();
    }

    Routine GlobalMapGenerator2::AfterInit()
    {
        CreateHollows();
        co_await NextFrame{};
        if (LocalNavMeshBuilder::I)
            LocalNavMeshBuilder::I->Init();
        co_await NextFrame{};
        IsWork = false;
    }

    void GlobalMapGenerator2::InitPlayerPosition()
    {
        const auto& start = PlayerModel::I->TerraPlayer->StartPosition;
        const auto cell = PositionExt::GetMapPos(start);
        SetPlayerPosition(cell);

        const auto capsule = MakeRef<Building>();
        capsule->Id = PlayerModel::I->Player->CapsuleType;
        capsule->Owner = PlayerModel::Id();
        ServerComponentsExt::SetPosition(*capsule, LandingPoint(start));
        Game().SendSetMainCapsule(capsule);
        if (!GetTerraByCooOrNull(cell.X, cell.Y))
            Log::Error("PlayerStartPosition = null", EColor::Terra);
    }

    // In force: the server keeps the map by itself.
    void GlobalMapGenerator2::Save(bool map, bool building, bool init)
    {
        if (!PlayerModel::I || (!init && IsWork))
            return;
        if (!Model)
            return Log::Error("No Map for Save", EColor::Save);

        const auto part = Model->SavePart();
        if (map)
            part->Map = Model->Map = MapSaver::ToSave(*this);
        if (building)
        {
            part->Buildings.Buildings = Model->Buildings.Buildings;
            part->Buildings.Walls = Model->Buildings.Walls;
            part->Buildings.OldBuildings = Model->Buildings.OldBuildings;
        }
        if (init)
        {
            part->State = EMapState::Init;
            part->Bosses = Model->Bosses;
        }
        if (ServerController::Game)
            Game().SendSaveTerra(*part);
    }

    // ---- terras load around the hero ----

    bool GlobalMapGenerator2::SetPlayerPosition(const MapPos& pos)
    {
        RunWhileHidden(LoadNearbyTerrains(pos, LoadPause, false));
        if (Model->Map.IsOutOfMap(pos.X, pos.Y))
            return false;
        const auto* terra = GetTerraByCooOrNull(pos.X, pos.Y);
        if (!terra || HasAny(terra->Data->State, ETerraState::Explored))
            return true;
        auto& record = *terra->Data;
        Game().SendTerraExplore(record);
        record.State = static_cast<ETerraState>(ToNumber(record.State) | ToNumber(ETerraState::Explored));
        return true;
    }

    Routine GlobalMapGenerator2::LoadNearbyTerrains(MapPos centre, float wait, bool init)
    {
        const Link<GlobalMapGenerator2> self = this; // others run this too
        co_await NextFrame{};
        for (const auto& cell : PositionExt::MakeNearCoordsSet(centre))
            if (self && LoadTera(cell))
                co_await RealSeconds{wait};
        if (!init && LocalNavMeshBuilder::I)
            LocalNavMeshBuilder::I->UpdateNavMesh(true);
    }

    bool GlobalMapGenerator2::LoadTera(const MapPos& cell)
    {
        auto* terra = GetTerraByCooOrNull(cell.X, cell.Y);
        if (!terra)
            return false;
        terra->SetActive(true);
        if (terra->IsLoaded)
            return false;
        TerrainLoader2::I->LoadTerra(terra, false);
        return true;
    }

    void GlobalMapGenerator2::LoadAllTerrains()
    {
        ForAllTerras([](TerraDataBehaviour& terra) { TerrainLoader2::I->LoadTerra(&terra, false); });
    }

    Routine GlobalMapGenerator2::LoadAllTerrainsCoroutine()
    {
        constexpr float checkSeconds = 0.3F;

        for (auto* terra : GetMapsList())
            if (!std::exchange(terra->IsLoaded, true))
                TerrainLoader2::I->StartLoadTerrain(terra);
        while (TerrainLoader2::I && !TerrainLoader2::I->IsLoadingComplete())
            co_await RealSeconds{checkSeconds};
    }
}
