// What is done with buildings that stand, or once stood.

#include "client/base/buildings/BuildingExt.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/buildings/BuildingList.h"
#include "client/base/grid/GlobalGridController.h"
#include "client/base/landing/CapsuleManager.h"
#include "client/base/landing/FloatButtonController.h"
#include "client/battle/spawning/TerraBuildingInstancer.h"
#include "client/battle/units/Person.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/RequestCounts.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/terrain/destroy/DestroySystem.h"
#include "client/terrain/terra/TerraBuildingProfile.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/Layers.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/RaycastExt.h"
#include "client/toolkit/Tags.h"
#include "client/toolkit/looks/Materials.h"
#include "client/toolkit/looks/MeshHolder.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "client/ui/ReplyWait.h"
#include "client/ui/floats/UIImages.h"
#include "common/terra/buildings/BuildingComand.h"
#include "common/terra/buildings/BuildingRules.h"
#include "platform/physics/Physics.h"

namespace Trelvane::Client
{
    namespace
    {
        // A list of its own: marks and taps may change the model's.
        template <class Visit>
        void ForAllViews(Visit visit)
        {
            // Without a model nothing is visited, and a building that has no view is passed over,
            // so visit can rely on a live view.
            if (const auto* all = BuildingList::I().Model)
                for (const auto& building : std::vector(all->Buildings))
                    if (auto* view = BuildingExt::GetView(*building))
                        visit(*view);
        }

        // What has lost the ground under it can't be built again.
        bool HasGround(const TerraBuildingInstancer& marker)
        {
            // A sphere of radius 1 is swept 5 upwards from the marker, and only what lies on the
            // terra layers counts. Land 3 above the marker is found, land 8 above it is not.
            constexpr float reach = 5;

            std::vector<Hit> hits;
            Physics::CastSphere({marker.GetTransform().Position(), Vector3::Up}, 1, hits,
                                {.Length = reach, .Layers = static_cast<LayerMask>(Client::Layers::TerraMask)});
            return !hits.empty();
        }
    }

    // ---- selection ----

    void CapsuleManager::SelectBuildings(ButtonControllerE action, const Ref<Material>& material,
                                         const std::function<bool(const BuildingFrontController&)>& filter)
    {
        // The mode is set even when no building passes. Ownership is tested before the filter, so
        // a filter need not ask whose the building is.
        NowAction = action;
        ForAllViews(
            [&](BuildingFrontController& view)
            {
                if (view.Building->IsOwnedBy(PlayerModel::Id()) && filter(view))
                    view.Select(material, action);
            });
    }

    void CapsuleManager::SelectToDestruct()
    {
        SelectBuildings(ButtonControllerE::Upgrade, Materials::I->BuildDestroy,
                        [](const auto& view) { return view.Building->IsDestroing() && !view.IsLocal; });
    }

    void CapsuleManager::SelectToCopy()
    {
        // CanUpgrade decides here too: what can't be upgraded isn't offered for copying.
        SelectBuildings(ButtonControllerE::Select, Materials::I->BuildCopy,
                        [](const auto& view) { return view.Building->CanUpgrade(); });
    }

    void CapsuleManager::SelectToRepair()
    {
        // One that is still rising gets whole by itself.
        SelectBuildings(ButtonControllerE::Build, Materials::I->BuildRepair,
                        [](const auto& view) { return view.IsDamaged() && !view.Building->IsBuild(); });
    }

    void CapsuleManager::UnSelect()
    {
        // Every view is cleared, whoever owns it and whichever mode marked it, so no mode needs a
        // clean-up of its own.
        NowAction = ButtonControllerE::None;
        ForAllViews([](BuildingFrontController& view) { view.UnSelect(); });
    }

    // ---- ghosts of what once stood here ----

    void CapsuleManager::ShowHideTemplateBuildings(bool show)
    {
        show ? ShowTemplateBuildings() : HideTemplateBuildings();
    }

    void CapsuleManager::ShowTemplateBuildings()
    {
        // Old ghosts go first, so a second call in a row doesn't stack another set on the same
        // spots.
        RemoveDummies();
        ForAllViews(
            [](BuildingFrontController& view)
            {
                // A building still under construction is below full health as a matter of course,
                // so it gets no repair picture.
                if (!view.Building->IsMaxHP() && !view.Building->IsBuild())
                    view.AddPickIfNoExist(EPicType::Repair);
            });

        // The ghosts need a terra with ITC set under the player. The repair pictures above don't,
        // and stay when this returns early.
        const auto* terra = PlayerLinks::GetTerraUnderPlayer();
        if (!terra || !terra->Data->ITC)
            return;
        // A ruin gets a ghost when the rules let it be restored and all its cells are free. A
        // tactic one is also left out where ITCL holds for the land.
        for (const auto& old : BuildingList::I().Model->GetOldBuildings(terra->Data->GetPosition()))
            if (BuildingRules::CanBeRestored(*old) && HasRoom(*old) && !(old->IsTactic() && terra->Data->ITCL()))
                CreateBuildingDummy(old, false, true);
        ShowMarkerBuildings(*terra);
    }

    bool CapsuleManager::HasRoom(const Building& ruin)
    {
        // The grid is asked for a bad cell rather than a good one: a single cell that is missing
        // or can't be built on refuses the ruin. So a ruin that reaches past the grid has no room.
        return !GlobalGridController::IsAnyBuildCells(ruin, [](const auto* c) { return !c || !c->CanBuild(); });
    }

    void CapsuleManager::ShowMarkerBuildings(const Component& terra)
    {
        for (auto* fort : terra.GetComponentsBelow<TerraBuildingProfile>())
            fort->ShowBuildCubes();
        // A marker whose Build is set already has its building and needs no ghost. The marker is
        // handed on to the button, which then pays by BuildAtMarker and doesn't send a building
        // command.
        for (auto* marker : terra.GetComponentsBelow<TerraBuildingInstancer>(true))
            if (!marker->Build && HasGround(*marker))
                CreateBuildingDummy(marker->GetBuildModel(), false, true, marker);
    }

    void CapsuleManager::HideTemplateBuildings()
    {
        // Health runs up to 1 here. A building at 0.9 loses its repair picture, while one at 0.5
        // keeps it after the ghosts are gone, so real damage stays in view.
        constexpr float goodEnough = 0.8F;

        RemoveDummies();
        ForAllViews(
            [](BuildingFrontController& view)
            {
                if (view.Building->HP > goodEnough)
                    view.RemovePick(EPicType::Repair);
            });
        TerraBuildingProfile::HideCubes();
    }

    Transform* CapsuleManager::CreateBuildingDummy(const Ref<Building>& building, bool removeOther, bool restore,
                                                   TerraBuildingInstancer* terraBuilding)
    {
        // This takes away more than other ghosts: the cubes and the repair pictures of buildings
        // above 0.8 go as well.
        if (removeOther)
            HideTemplateBuildings();
        auto* ghost = CreateBuildingTemplate(*building);
        // The button is optional, the ghost is not: without UIImages the ghost is still returned,
        // only with no price over it. The result is null only when no ghost could be made.
        if (auto* button = ghost && UIImages::I ? UIImages::I->CreateFloatButton(*ghost) : nullptr)
            button->Show(building, *ghost, restore, terraBuilding);
        return ghost;
    }

    Transform* CapsuleManager::CreateBuildingTemplate(const Building& building)
    {
        // Ghosts are made under DummyOld, and the RemoveDummy methods search its children. One put
        // elsewhere would outlive HideTemplateBuildings.
        auto* ghost = PrefabExt::InstantiateDummy(building, DummyOld);
        if (!ghost)
            return nullptr;
        ghost->SetPositionAndRotation(ServerComponentsExt::GetPosition(building),
                                      ServerComponentsExt::GetRotation(building));
        ghost->GetObject().Tag = Tags::NotHide;
        ghost->GetObject().GetOrAddComponent<MeshHolder>().SetMaterial(Materials::I->BuildRepair);
        return ghost;
    }

    void CapsuleManager::RemoveDummy(Transform& dummy)
    {
        // The button is looked up by the ghost's transform, so it has to go while that transform
        // still exists.
        if (UIImages::I)
            UIImages::I->RemoveFloatButton(dummy);
        dummy.DestroyObject();
    }

    void CapsuleManager::RemoveDummy(Vector3 position)
    {
        // Height is left out of the comparison, so a ghost that sits higher or lower than the
        // given point still matches. Each ghost within the tolerance is removed, not just the
        // first.
        constexpr float near = 0.5F;

        for (const auto& ghost : DummyOld->Children())
            if (ClientPositionExt::IsEqualXZ(ghost->GetTransform().Position(), position, near))
                RemoveDummy(ghost->GetTransform());
    }

    void CapsuleManager::RemoveDummies()
    {
        for (const auto& ghost : DummyOld->Children())
            RemoveDummy(ghost->GetTransform());
    }

    // ---- at once ----

    void CapsuleManager::QuickBuild(EBuilding id)
    {
        // The building goes to the middle of the cell that was hit, not to the exact point. Where
        // the ray finds no cell nothing is sent.
        if (const auto* cell = GlobalGridController::GetCell(RaycastExt::RaycastGetPosition()))
            QuickBuild(id, cell->Center);
    }

    void CapsuleManager::QuickBuild(EBuilding id, Vector3 position)
    {
        // Only the kind and the place are filled in; the rest keeps the defaults of Building.
        const auto building = MakeRef<Building>();
        building->Id = id;
        ServerComponentsExt::SetPosition(*building, position);
        QuickBuild(building);
    }

    void CapsuleManager::QuickBuild(const Ref<Building>& building)
    {
        // With no block, OnQuickBuild takes its other branch when the reply comes: full health and
        // the collection.
        AskToLand(building, nullptr);
    }

    void CapsuleManager::BuildFromBlock(const Ref<Building>& building, Object& block)
    {
        // A request is open while its number is above the count of answers. If number 7 was sent
        // for this block and 6 are answered, 7 > 6 and the tap is dropped; once 7 is answered the
        // block may be asked for again. Taps on other blocks are not held up.
        const int answered = RequestCounts::Counts[OperationCode::BuildingAction].Answered;
        if (std::ranges::any_of(quickBuilds_, [&block, answered](const auto& asked)
                                { return asked.Block == &block && asked.Request > answered; }))
            return; // the second tap of a nervous finger
        AskToLand(building, &block);
        ReplyWait::Begin(*this, OperationCode::BuildingAction);
    }

    void CapsuleManager::AskToLand(const Ref<Building>& building, Object* block)
    {
        // The count is read after the send, so the entry bears the number of this very request. If
        // 6 were sent before, it is stored as 7 and OnQuickBuild finds it when Answered reaches 7.
        // Reversing these two statements would tie each reply to the wrong building. The building
        // is copied, so later changes by the caller don't alter what is looked for.
        ServerController::Game->SendBuildingComand(building, EBuildingComand::Land);
        quickBuilds_.push_back(
            {RequestCounts::Counts[OperationCode::BuildingAction].Sent, MakeRef<Building>(*building), block});
    }

    // The reply comes after the building itself; a refused one is forgotten.
    void CapsuleManager::OnQuickBuild(OperationCode request, bool isDone)
    {
        if (request != OperationCode::BuildingAction)
            return;
        // Having no entry is normal: the price buttons send the same operation without listing it
        // here, and their replies end at the next test.
        const auto entry =
            std::ranges::find(quickBuilds_, RequestCounts::Counts[request].Answered, &QuickLanding::Request);
        if (entry == quickBuilds_.end())
            return;
        // The values are copied out, since erase ends the life of the entry. It is erased whether
        // the request was granted or refused, so the list doesn't grow with refusals.
        const auto [number, asked, block] = *entry;
        quickBuilds_.erase(entry);

        const auto* all = BuildingList::I().Model;
        // The reply doesn't carry the building, so it is looked up by the coordinates that were
        // asked for. A refusal, an absent model and an empty place all give null, and then the
        // block stays as it was.
        const auto landed = isDone && all ? all->GetByCoordinates(*asked) : nullptr;
        auto* view = landed ? BuildingExt::GetView(*landed) : nullptr;
        if (!view)
            return;
        // The block is destroyed only now that the building is known to stand in its place.
        if (block)
            return DestroySystem::DestroyTerraBlock(*block, false);
        // A quick building starts at full health, and its collection is brought after a delay of
        // 1.
        view->Person->SetHealthCoef(1);
        Dock::SetDelay(view, 1, [view] { view->OnBringCollection(); });
    }

    // ---- corrosion ----

    void CapsuleManager::OnFrame()
    {
        ComeIntoSight();
        if (auto* all = BuildingList::I().Model)
            _fs.Frame(all->Buildings, [](const Ref<Building>& building) { Corrode(*building); });
    }

    void CapsuleManager::Corrode(const Building& building)
    {
        constexpr float rustOfAMinute = 0.05F;

        // Storages of this kind and the Terras group never corrode, and a building without a view
        // has nothing to show damage on.
        auto* view = BuildingExt::GetView(building);
        if (!view || building.Id == EBuilding::ZStorage || building.GetGroupType() == EBuildingGroup::Terras)
            return;
        const auto* terra = ServerComponentsExt::GetTerra(building);
        if (!terra)
            return Log::Error("No terra under " + building.ToString());

        // What counts is whether the owner of the building also owns the land under it. On foreign
        // land it takes damage and smokes. On its owner's land it takes none, but the smoke goes
        // only at full health: at 0.7 it is left as it is until a repair brings it to 1.
        if (!building.IsOwnedBy(terra->Data->Owner))
        {
            view->Damage(rustOfAMinute);
            view->ShowDym();
        }
        else if (building.HP >= 1)
            view->HideDym();
    }
}
