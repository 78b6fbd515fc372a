/*
 * Makes a working map of terrain pieces and lets buttons recolour, populate and list them. OnWake
 * puts the pieces in place and adds their roots to the navigation mesh; a second after OnStart,
 * InitMap builds the grid and enters each piece in the map under its cell. The pieces are the
 * children of TerraRoots, and most of the work reaches them through ForAllTerras, Terras or Paint.
 * The list of lands is made from separate roots, where marks belong to the piece they stand near.
 */
#include "client/dev/scenes/TerraSelector.h"

#include <fmt/ranges.h>

#include "base/Records.h"
#include "client/base/grid/GlobalGridController.h"
#include "client/battle/spawning/SpawPointController.h"
#include "client/battle/spawning/TerraBuildingInitiator.h"
#include "client/core/player/FolderSave.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/navigation/LocalNavMeshBuilder.h"
#include "client/terrain/navigation/NavMeshSourceTag.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/Materials.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "common/terra/MobTypeList.h"
#include "common/terra/generation/MapTerraInfoForGeneration.h"
#include "common/terra/positions/PositionExt.h"
#include "platform/files/Files.h"
#include "platform/files/Folders.h"
#include "platform/physics/MeshCollider.h"
#include "platform/time/Clock.h"

namespace Trelvane::Client
{
    RECORDS(TerraSelector)

    namespace
    {
        constexpr float SetUpDelay = 1; // seconds: the pieces have to wake first

        // The cell follows from the world position alone, so a piece must stand in its cell before
        // InitMap runs.
        MapPos CellUnder(const Object& piece)
        {
            const auto place = piece.GetTransform().Position();
            return PositionExt::GetMapPos(TerraPos(place.X, place.Y, place.Z));
        }

        std::optional<ESpecialTerra> PlaceNamed(const std::string& mark)
        {
            // The one mark whose name differs from its enumerator. The others must match the
            // enumerator's name exactly, and any other name gives no place, so the caller leaves
            // the form as it is.
            if (mark == "Landing")
                return ESpecialTerra::Start;
            static constexpr std::array places{ESpecialTerra::Covcheg,    ESpecialTerra::Castle, ESpecialTerra::Shop,
                                               ESpecialTerra::Microscope, ESpecialTerra::Smiths, ESpecialTerra::Pit,
                                               ESpecialTerra::Dummy};
            const auto found = std::ranges::find(places, mark, [](auto place) { return NameOf(place); });
            return found == places.end() ? std::nullopt : std::optional(*found);
        }
    }

    // ---- its life ----

    void TerraSelector::OnWake()
    {
        // Set before the pieces are cloned, so whatever wakes with them already finds the flag.
        GlobalMapGenerator2::_isTest = true;
        PlacePieces();
        // Comes after PlacePieces, so that the roots already hold the pieces when they are added.
        for (const auto& root : TerraRoots)
            GlobalMapGenerator2::AddToNavmesh(*root);
    }

    void TerraSelector::OnStart()
    {
        constexpr int mobs = 15;

        // clang-format off
        const std::pair<const char*, std::function<void()>> buttons[] = {
            {"Показать слои",              [this] { ShowLayers(); }},
            {"Показать коллайдеры",        [this] { ShowCollaiders(); }},
            {"Показать точки спауна",      [this] { ShowMobsGeneration(mobs); }},
            {"Показать скрипты",           [this] { ShowScripts(); }},
            {"Показать тэги",              [this] { ShowTags(); }},
            {"Показать точки стройки",     [this] { ShowBuildPoints(); }},
            {"Скрыть точки стройки",       [] { GlobalGridController::ShowGridPoints(false); }},
            {"Сгенерировать список земель", [this] { CreateTerraList(); }},
            {"Наложение земель",           [this] { CreateTerras(); }},
            {"Случайные материалы",        [this] { RandomMaterials(); }},
            {"Обычные материалы",          [this] { DeaultMaterials(); }},
            {"Посчитать награды",          [this] { FindTest(); }},
            {"Убрать турели",              [this] { RemoveTurrets(); }},
        };
        // clang-format on
        for (const auto& [label, action] : buttons)
            SceneComponentsExt::InitButton(*ButtonsRoot, label, action);
        // The button for rewards is made only after InitMap has run, so it cannot be pressed
        // before the pieces have their data.
        Delay(SetUpDelay,
              [this]
              {
                  InitMap();
                  SceneComponentsExt::InitButton(*ButtonsRoot, "Показать награды", [this] { ShowRewards(); });
              });
    }

    void TerraSelector::OnFrame()
    {
        // Passes the engine's clock on to the shared Times in each frame, so code that reads the
        // time from there sees it advance in this scene.
        Times::TimeFromStartup = Clock::Seconds();
    }

    // Where a scene has brought no pieces of its own, the first ones of the catalogue stand.
    void TerraSelector::PlacePieces() const
    {
        constexpr int columns = 8;

        // Only the first root is looked at: if it has any child, the scene counts as furnished and
        // nothing is added.
        if (TerraRoots.empty() || TerraRoots.front()->ChildCount() > 0)
            return;
        int place = 0;
        for (const auto& [id, form] : TerraInfoList::Terras())
        {
            if (place == PiecesShown)
                break;
            // Fills rows of eight, starting from cell 1 on both axes. Place 0 gets (1,1), place 7
            // gets (8,1) and place 8 gets (1,2).
            const auto at = PositionExt::GetCentrTerraPos(MapPos(1 + place % columns, 1 + place / columns));
            auto& terra = *Clone(TerraPref, {.Parent = TerraRoots.front(), .Position = Vector3(at.x, at.y, at.z)});
            // InitMap makes the terrain data from the name of the piece, so the id must stand here
            // unchanged.
            terra.GetObject().Name = id;
            // The visible model goes below the cloned frame with no offset, so the frame alone
            // decides where the piece lies.
            Clone(CacheAny<Object>::Load(TerrasFolder + ("Full/" + id)),
                  {.Parent = &terra.GetObject(), .Pose = EPose::Zero});
            ++place;
        }
    }

    void TerraSelector::InitMap() const
    {
        constexpr int gridSize = 2500;

        LocalNavMeshBuilder::I->Init();
        GlobalGridController::Init(gridSize, gridSize);
        NavMeshSourceTag::IsFinish = true;
        auto& maps = GlobalMapGenerator2::I->Maps;
        // Gives every cell an empty link, so cells without a piece stay empty and nothing from an
        // earlier map is left.
        maps.assign(MapWidth, std::vector<Link<TerraDataBehaviour>>(MapHeight));
        ForAllTerras(
            [&maps](Object& piece)
            {
                const auto cell = CellUnder(piece);
                auto& terra = piece.GetOrAddComponent<TerraDataBehaviour>();
                // The name of the piece selects its data, and the cell found above tells the data
                // where the piece lies.
                terra.Data = MakeRef<TerrainDataDescription>(piece.Name);
                terra.Data->ITC = true;
                terra.Data->X = cell.X;
                terra.Data->Y = cell.Y;
                // A piece outside the map makes at() throw, a negative cell too, since the cast
                // turns it into a huge index. ForAllTerras logs that and goes on. Of two pieces in
                // one cell, the later one stays in the map.
                maps.at(static_cast<size_t>(cell.X)).at(static_cast<size_t>(cell.Y)) = &terra;
            });
    }

    // ---- the pieces ----

    void TerraSelector::ForAllTerras(const TerraAction& action) const
    {
        // Runs over a copy of the list of children, so the action may add or move children without
        // upsetting the loop. Each piece has its own try, so one that fails is logged and the rest
        // still have their turn.
        for (const auto& root : TerraRoots)
            for (const auto& piece : std::vector(root->Children()))
                try
                {
                    action(*piece);
                }
                catch (const std::exception& error)
                {
                    Log::Error(error.what());
                }
    }

    std::vector<TerraDataBehaviour*> TerraSelector::Terras() const
    {
        // Pieces that lack the component get one here, so the result holds no null and has an
        // entry for each piece.
        std::vector<TerraDataBehaviour*> terras;
        ForAllTerras([&terras](Object& piece) { terras.push_back(&piece.GetOrAddComponent<TerraDataBehaviour>()); });
        return terras;
    }

    // Climbs from the part until the parent bears a TerraSelector, and returns that direct child,
    // which may be the part itself. Null means that no selector stands above.
    Transform* TerraSelector::GetTerra(Transform& part)
    {
        for (auto* object = &part.GetObject(); object && object->Parent(); object = object->Parent())
            if (object->Parent()->GetComponent<TerraSelector>())
                return &object->GetTransform();
        return nullptr;
    }

    // ---- colours ----

    void TerraSelector::Paint(const std::function<Material(const MeshRenderer&)>& color) const
    {
        // The callback chooses the material for each mesh and may itself write to the log. A null
        // material means that the mesh keeps the one it has.
        for (const auto& root : TerraRoots)
            for (auto* mesh : root->GetComponentsBelow<MeshRenderer>(true))
                if (const auto material = color(*mesh))
                    MaterialsExt::SetMaterial(*mesh, material);
    }

    void TerraSelector::ShowTags() const
    {
        const auto& materials = *Materials::I;
        // An empty tag and "Untagged" mean the same and share a material. A tag that is not in the
        // table turns red, so a new or misspelt one stands out.
        const std::map<std::string, Material> colors{{"Destroy", materials.TerraRock},
                                                     {"NotHide", materials.TerraBlue},
                                                     {"Untagged", materials.BuildPosible},
                                                     {"", materials.BuildPosible}};
        Paint(
            [&](const MeshRenderer& mesh)
            {
                const auto found = colors.find(mesh.GetObject().Tag);
                return found == colors.end() ? materials.TerraRed : found->second;
            });
    }

    void TerraSelector::ShowLayers() const
    {
        const auto& materials = *Materials::I;
        // Works like the table in ShowTags: layers that are not listed here turn red.
        const std::map<int, Material> colors{{0, materials.TerraRock},
                                             {12, materials.TerraBrown},
                                             {13, materials.TerraStandart},
                                             {19, materials.TerraBlue}};
        Paint(
            [&](const MeshRenderer& mesh)
            {
                const auto found = colors.find(mesh.GetObject().Layer);
                return found == colors.end() ? materials.TerraRed : found->second;
            });
    }

    void TerraSelector::ShowCollaiders() const
    {
        const auto& materials = *Materials::I;
        // The first test that fits decides, so their order matters: fog is left as it is, then a
        // collider of its own counts, then one further up, then the names that may go without.
        // What remains is logged and marked. The return type is spelled out because nullptr and a
        // material would otherwise give the lambda two different types.
        Paint(
            [&](const MeshRenderer& mesh) -> Material
            {
                const auto& object = mesh.GetObject();
                if (object.Name.find("Fog") != std::string::npos)
                    return nullptr;
                if (const auto* collider = object.GetComponent<MeshCollider>())
                {
                    // A MeshCollider without a mesh collides with nothing, so having the component
                    // is not enough.
                    if (collider->Mesh)
                        return materials.BuildPosible;
                    Log::Error("No Mesh in: " + object.Name);
                    return materials.TerraRed;
                }
                // One collider higher up can serve a whole group of meshes, so these are no
                // mistake and get a colour of their own.
                if (object.GetComponentAbove<Collider>())
                    return materials.BuildCopy;
                if (object.Name.starts_with("WOOD_MARKER") || object.Name.starts_with("Crystal"))
                    return materials.TerraYellow;
                Log::Error("No Collider in: " + object.Name);
                return materials.BuildImposible;
            });
    }

    // Two components of one class are mostly a slip.
    void TerraSelector::ShowScripts() const
    {
        const auto& materials = *Materials::I;
        Paint(
            [&](const MeshRenderer& mesh)
            {
                std::set<std::type_index> classes;
                // Typeid on the dereferenced pointer gives the real class of the component, and
                // the insert fails when that class was seen before. Only components on the mesh's
                // own object are compared, not those of its parents.
                for (const auto* component : mesh.GetObject().GetComponents<Component>())
                    if (!classes.insert(typeid(*component)).second)
                        return materials.TerraRed;
                return materials.BuildPosible;
            });
    }

    void TerraSelector::RandomMaterials() const
    {
        // The flag is the only difference from DeaultMaterials: true for random materials, false
        // for the usual ones.
        ForAllTerras([](Object& piece) { Materials::I->SetRandomMaterials(piece, true); });
    }

    void TerraSelector::DeaultMaterials() const
    {
        ForAllTerras([](Object& piece) { Materials::I->SetRandomMaterials(piece, false); });
    }

    // ---- points and enemies ----

    void TerraSelector::ShowMobsGeneration(int count) const
    {
        constexpr Vector3 aside{14, 0, 0};
        // All mobs are of the first kind of bug, so that list must not be empty.
        const auto& kind = *MobTypeList::Get().Bugs.Enemies.front(); // no flock has chosen this land

        // Lands without a spawn point are passed over. Each mob gets a random point of its own,
        // asked for around a spot 14 units to the side of the land's centre, and each press adds
        // another count of mobs to those already there.
        for (auto* terra : Terras())
            if (auto* spawns = terra->SpawnPoint())
                for (int mob = 0; mob < count; ++mob)
                    spawns->InstantiateMob(terra->GetRandomPointForMob(terra->GetTransform().Position() + aside), kind,
                                           1);
    }

    void TerraSelector::ShowBuildPoints() const
    {
        for (const auto* terra : Terras())
            GlobalGridController::ShowGridPoints(*terra, true);
    }

    void TerraSelector::ShowRewards() const
    {
        for (auto* terra : Terras())
            terra->ShowRewards();
    }

    void TerraSelector::FindTest() const
    {
        // The rewards of a land are worked out before its summary is shown. After all lands, the
        // cells of the grid are written as text to the working folder, and a failure comes back as
        // text to be logged.
        for (auto* terra : Terras())
        {
            terra->GetRewards();
            terra->ShowRewardsInfoTest();
        }
        if (const auto failure = Files::Write(Folders::Working() + "/GridCells", GlobalGridController::CellsToStr());
            !failure.empty())
            Log::Error(failure);
    }

    void TerraSelector::RemoveTurrets() const
    {
        // The turrets are not destroyed but moved below TempRoot, keeping their place in the
        // world. The search covers everything below this object, not just the pieces in
        // TerraRoots.
        for (auto* turret : GetObject().GetComponentsBelow<TerraBuildingInitiator>(true))
            turret->GetObject().SetParent(TempRoot, EPose::KeepWorld);
    }

    // ---- the catalogue ----

    void TerraSelector::CreateTerraList() const
    {
        // Marks and pieces lie under separate roots and are matched by distance alone. For a piece
        // at x = 100, a mark at 129 belongs to it and one at 130 does not; the same holds along z,
        // and height is ignored.
        constexpr float reach = 30; // of a piece, to each side

        std::vector<MapTerraInfoForGeneration> forms;
        for (const auto& piece : TerrasForListRoot->Children())
        {
            // The reference stays good only because nothing else is added to the vector until this
            // piece is done.
            auto& form = forms.emplace_back(piece->Name, ETerraConnectorRotate::None);
            form.CubesCount = static_cast<int>(TerraDataBehaviour::GetHarveCubes(*piece).size());
            for (const auto& mark : TerraTagsForListRoot->Children())
            {
                const auto way = mark->GetTransform().Position() - piece->GetTransform().Position();
                if (std::abs(way.X) >= reach || std::abs(way.Z) >= reach)
                    continue;
                // If several marks near a piece name a place, the last one in the order of the
                // children wins.
                if (const auto place = PlaceNamed(mark->Name))
                    form.SpecialTerraType = *place;
                // "Landing" both makes the piece the start and gives the landing point, while
                // "Landing-" gives only the point. The point is stored relative to the piece, so
                // it holds wherever the piece is used later.
                if (mark->Name == "Landing" || mark->Name == "Landing-")
                    form.Start = TerraPos(way.X, way.Y, way.Z);
            }
        }
        // Sorted by special place, and within one place those that are not silver come first.
        // Equal forms keep their order in the scene, so the same scene gives the same list again.
        std::ranges::stable_sort(forms, {},
                                 [](const auto& form) { return std::pair(form.SpecialTerraType, form.IsSilver()); });
        std::vector<std::string> lines;
        for (const auto& form : forms)
            lines.push_back(form.GetAddString());
        FolderSave().SaveString("TerrasList.txt", fmt::format("{}", fmt::join(lines, "\n")));
    }

    void TerraSelector::CreateTerras() const
    {
        constexpr float x = 300, step = 50;

        float z = 0;
        for (const auto& [id, form] : TerraInfoList::Terras())
        {
            // Each land is cloned twice at the same position, in colour and in grey, so that
            // differences between the two models show up. Each version has its own root, and a
            // missing model is logged without holding up the other.
            for (const auto& [folder, root] : {std::pair("Full/", &ColorRoot), {"Gray/", &GrayRoot}})
            {
                const auto path = TerrasFolder + (folder + id);
                if (const auto* model = CacheAny<Object>::Load(path))
                    Clone(model,
                          {.Parent = *root, .Position = Vector3{x, 0, z}, .Rotation = Quaternion::Euler({0, 90, 0})});
                else
                    Log::Error("No terra: " + path);
            }
            // Advances once for each land even if a model is missing, so the pairs stay matched,
            // 50 units apart.
            z += step;
        }
    }
}
