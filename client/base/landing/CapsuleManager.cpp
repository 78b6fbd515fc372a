#include "client/base/landing/CapsuleManager.h"

#include "base/Records.h"
#include "client/base/buildings/BuildingExt.h"
#include "client/base/buildings/BuildingList.h"
#include "client/base/chests/BoxController.h"
#include "client/base/chests/BoxSilverController.h"
#include "client/base/grid/GlobalGridController.h"
#include "client/base/grid/GridPossibilityLanding.h"
#include "client/base/landing/GostWalls.h"
#include "client/base/landing/TapGhost.h"
#include "client/base/windows/BuildButtonsController.h"
#include "client/base/windows/DefenceUIController.h"
#include "client/battle/buildings/ZRelocatorController.h"
#include "client/battle/hits/RTSTarget.h"
#include "client/core/Dock.h"
#include "client/core/InputManager.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/quests/NotificationPersonController.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/map/GridTerrainsController.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/EBuildingAction.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/RaycastExt.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/Materials.h"
#include "client/toolkit/looks/MeshHolder.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "client/tutorial/help/HintsAside.h"
#include "client/ui/LocalText.h"
#include "client/ui/OuterCanvases.h"
#include "client/ui/UIObjects.h"
#include "client/ui/floats/FloatPlace.h"
#include "client/ui/world/UIPlayController.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/TerraRewards.h"
#include "common/terra/buildings/BuildingType.h"
#include "common/terra/buildings/Footprint.h"
#include "common/texts/TextResource.h"
#include "common/util/EnumsExtensions.h"
#include "platform/interface/Interface.h"
#include "platform/interface/Joystick.h"
#include "platform/physics/Physics.h"
#include "platform/time/Clock.h"
#include "platform/world/Camera.h"

namespace Trelvane::Client
{
    RECORDS(CapsuleManager)

    namespace
    {
        using BuildGrid = GlobalGridController;

        // Few gaps are wide enough for the ship, so any on his land will do.
        int FirstSearchRadius(EBuilding type)
        {
            return type == EBuilding::TransportShip ? 90 : 10;
        }

        // Neither a panel nor anything on the land hides what is built there, so many cells wide.
        bool IsSeen(Vector3 ground, int size)
        {
            constexpr float border = 40;

            const auto* camera = Camera::Main();
            const auto point = ground + Vector3::Up;
            if (!camera || !camera->IsOnScreen(point, border))
                return false;
            const auto isFree = [&](float east, float north)
            {
                const auto corner =
                    ground + Vector3{east, 0, north} * (BuildGrid::GridStep * static_cast<float>(size) / 2);
                const auto* touched = Interface::Current().At(camera->ToPixels(corner).XY());
                return touched && touched->GetComponent<InputManager>();
            };
            return isFree(0, 0) && isFree(1, 1) && isFree(1, -1) && isFree(-1, 1) && isFree(-1, -1) &&
                   !Physics::Between(camera->GetTransform().Position(), point, Layers::Seen & ~Layers::Mask({"Dummy"}));
        }

        // No tap would reach it any more. The grid knows none that has come later, from under a rock or from an enemy,
        // nor one where four cells meet: the middle of each is free.
        bool HidesChest(Vector3 middle, int size)
        {
            const auto reach = static_cast<float>(BuildGrid::GridStepHalf * size);
            const auto isHidden = [=](const auto& box)
            {
                const bool isClosed = box && !box->IsOpen;
                return isClosed && ClientPositionExt::IsEqualXZ(box->GetTransform().Position(), middle, reach);
            };
            return std::ranges::any_of(BoxController::Boxes, isHidden,
                                       &decltype(BoxController::Boxes)::value_type::second) ||
                   std::ranges::any_of(BoxSilverController::Boxes, isHidden);
        }

        // The reward on which a kind has to stand.
        ETerraReward GroundOf(EBuilding type)
        {
            return type == EBuilding::STeplica  ? ETerraReward::Teplica
                   : type == EBuilding::SBochka ? ETerraReward::Bochka
                                                : ETerraReward::None;
        }
    }

    void CapsuleManager::OnWake()
    {
        I = this;
    }

    void CapsuleManager::OnEnable()
    {
        Listen(InputManager::OnPointerDownHandler,
               [this](Vector2)
               {
                   if (IsActiveSelectPosition)
                       AudioCollection::BuildClick();
               });
        Listen(InputManager::OnDragHandler,
               [this](Vector2)
               {
                   if (IsActiveSelectPosition)
                       MoveUnderPointer();
               });
        Listen(InputManager::OnPointerUpHandler, [this](Vector2) { Release(); });
        Listen(InputManager::OnPointerClickHandler, [this](Vector2 tapped) { TapGhost(*DummyOld, tapped); });
        Listen(GameEvents::OnChangeBuilding,
               [this](const Ref<Building>& building, EBuildingAction action)
               {
                   if (action != EBuildingAction::AddNew)
                       return;
                   RemoveDummy(ServerComponentsExt::GetPosition(*building)); // shown again since it was paid
                   StepAside();
               });
        Listen(ServerController::Game->OnReply, &CapsuleManager::OnQuickBuild);
        // The new connection answers nothing that was asked before it, or while there was none.
        for (auto* change : {&ServerController::Game->OnDisconnect, &ServerController::Game->OnConnectToServer})
            Listen(*change, [this] { quickBuilds_.clear(); });
    }

    // ---- the beginning ----

    void CapsuleManager::SetTurret(const Ref<Building>& building, bool showButtons)
    {
        _selectedBuilding = building;
        SetBuilding(showButtons);
    }

    void CapsuleManager::SetNewCapsule(EBuilding type)
    {
        _selectedBuilding = MakeRef<Building>();
        _selectedBuilding->Id = type;
        if (type == EBuilding::ZRelocator)
        {
            UIPlayController::I->CloseCurrentUI();
            return Dock::SetDelay(this, 1, &ZRelocatorController::Show);
        }
        UIPlayController::I->SetBuildingModeFull(_selectedBuilding->IsTactic());
        SetBuilding(true);
    }

    void CapsuleManager::SetNewCapsuleHideUI(EBuilding type)
    {
        UIPlayController::I->HideUI(true, false);
        Dock::SetDelay(this, 0, [this, type] { SetNewCapsule(type); });
    }

    void CapsuleManager::SetBuilding(bool showButtons)
    {
        if (UIPlayController::I && UIPlayController::I->BuildButtons)
            UIPlayController::I->BuildButtons->Show(*_selectedBuilding);
        isTurrelSet = !showButtons;
        InitDummy();
        if (CameraSystem::I && CameraSystem::I->ViewMode() != ECameraMode::TacticMode)
        {
            CameraSystem::I->SetViewMode(ECameraMode::TacticMode);
            if (UIPlayController::I) // the news of that view has hidden it
                UIPlayController::I->Joystick->SetActive(true);
        }
    }

    void CapsuleManager::InitDummy()
    {
        DestroyDummy();
        _capsuleDummy = PrefabExt::InstantiateDummy(*_selectedBuilding, DummyObjects);
        if (!_capsuleDummy)
            return Log::Error("Building not found: " + _selectedBuilding->ToString());
        _dummyMeshes = &_capsuleDummy->GetObject().GetOrAddComponent<MeshHolder>();
        if (EnumsExtensions::IsWall(_selectedBuilding->Id))
            InitGostWalls();
        Clear(true);

        // The points of the player's terras come one terra after the other; this one is needed now.
        const auto point = RaycastExt::RaycastGetCenterPosition();
        if (_selectedBuilding->Id == EBuilding::TransportShip) // it may find room on any of them
            for (const auto* terra : GlobalMapGenerator2::I->GetPlayerTerras())
                BuildGrid::ShowGridPoints(*terra, std::nullopt);
        else if (const auto* terra = ServerComponentsExt::GetTerra(point); terra && terra->Data->ITC)
            BuildGrid::ShowGridPoints(*terra, std::nullopt);
        const auto* cell = FindRoom(point, FirstSearchRadius(_selectedBuilding->Id));
        isChosen_ = isFound_ = false;
        restsSince_ = Clock::Seconds();
        PossibleLand(cell, cell ? cell->Center : BuildGrid::RoundToCell(point), true);
    }

    void CapsuleManager::InitGostWalls()
    {
        constexpr float othersAfter = 0.2F;

        const auto type = _selectedBuilding->Id;
        GostWalls::Type = _selectedBuilding;
        if (type != EBuilding::EcoPlate)
        {
            auto& main = GostWalls::AddNewGostWall(_capsuleDummy->GetObject(), true, true);
            main.IsMain = true;
            main.SetSelected(false); // in the colour of what will be built
        }
        else
        {
            _capsuleDummy->SetActive(false);
            if (std::ranges::none_of(BuildingList::I().Model->Walls, [&](const auto& w) { return w->Id == type; }))
                PlayerLinks::ShowReplicaSystem(TextResource::Нетниодногопостамента);
        }
        Dock::SetDelay(_capsuleDummy, othersAfter, [type] { GostWalls::ShowForExistingWalls(type); });
    }

    // The nearest cell, and where the whole building doesn't fit or would be hidden there, the nearest place where it
    // fits and is seen.
    const GridCell* CapsuleManager::FindRoom(Vector3 near, int radius) const
    {
        const HintsAside hints; // the ring around a tool covers the whole screen
        const int size = _selectedBuilding->GetSize();
        const auto centre = BuildGrid::RoundToCell(near);
        const auto* best = BuildGrid::GetNearestCellForBuilding(ClientPositionExt::ToTerraPos(centre), radius);
        if (!FindObstacle(best) && IsSeen(best->Center, size))
            return best;

        auto cells = BuildGrid::GetAllCells(centre, radius | 1);
        std::ranges::stable_sort(cells, {},
                                 [near](const auto* cell) { return Vector3::SqrDistance(cell->Center, near); });
        const GridCell* hidden = nullptr;
        for (const auto* cell : cells) // the ship has thousands, so each is looked at no sooner than it is needed
            if (!FindObstacle(cell))
            {
                if (IsSeen(cell->Center, size))
                    return cell;
                hidden = hidden ? hidden : cell;
            }
        return hidden ? hidden : best;
    }

    // ---- moving the dummy ----

    void CapsuleManager::MoveUnderPointer()
    {
        const auto before = place_;
        if (const auto point = RaycastExt::RaycastGetPosition(); point != Vector3())
            MoveDummy(point);
        isDragged_ = isDragged_ || place_ != before;
    }

    void CapsuleManager::Release()
    {
        if (!IsActiveSelectPosition)
            return;
        if (RTSTarget::I)
            RTSTarget::I->IgnoreCurrentClick = true;
        Clear(true);
        AudioCollection::BuildClick();
        isChosen_ = true;

        // The first post of a wall is dragged like any dummy; a mere tap chooses it.
        auto* post = _capsuleDummy ? _capsuleDummy->GetComponent<GostWall>() : nullptr;
        if (!std::exchange(isDragged_, false) && post)
            post->OnClickPreBuild();
    }

    void CapsuleManager::MoveDummy(Vector3 position)
    {
        if (!_capsuleDummy)
            return;
        isChosen_ = true;
        movedAt_ = Clock::Seconds();
        const auto* cell = BuildGrid::GetCell(position);
        PossibleLand(cell, cell ? cell->Center : BuildGrid::RoundToCell(position), false);
    }

    // A coin over the ground may have taken the same touch.
    bool CapsuleManager::PutDummy(Vector3 tapped)
    {
        constexpr float touch = 0.5F; // seconds

        if (!_capsuleDummy)
            return false;
        if (GostWalls::IsAnySelected() || Clock::Seconds() - movedAt_ < touch) // a wall goes on from what is chosen
            return true;
        if (FindObstacle(BuildGrid::GetCell(tapped)))
            return false;
        MoveDummy(tapped);
        if (auto* post = _capsuleDummy->GetComponent<GostWall>())
            post->OnClickPreBuild();
        AudioCollection::BuildClick();
        return true;
    }

    // What has just been built stands where the dummy does: it goes on to where the next one can.
    void CapsuleManager::StepAside()
    {
        constexpr int searchRadius = 15;

        if (!_capsuleDummy || !_isPosibleLand || !FindObstacle(BuildGrid::GetCell(place_)))
            return;
        const auto* cell = FindRoom(place_, searchRadius);
        MoveDummy(cell ? cell->Center : place_);
        isChosen_ = false;
    }

    // The camera comes nearer when one begins to build, and the tools take their place then: what lies out of sight
    // once it rests, and nobody has moved, goes to where the player sees it. Something large may only have room further
    // off: then the camera goes there.
    void CapsuleManager::ComeIntoSight()
    {
        constexpr float still = 0.01F, rest = 0.2F; // metres a frame; seconds

        const auto* camera = Camera::Main();
        if (!_capsuleDummy || isChosen_ || IsActiveSelectPosition || !camera)
            return;
        const auto eye = camera->GetTransform().Position();
        const bool isTold = UIObjects::IsActive<NotificationPersonController>();
        const bool isNew = !std::exchange(isTold_, isTold) && isTold;
        if (Vector3::Distance(std::exchange(eye_, eye), eye) > still || isNew)
            restsSince_ = Clock::Seconds();
        if (!restsSince_ || Clock::Seconds() - *restsSince_ < rest)
            return;
        restsSince_.reset();
        const bool isLarge = _selectedBuilding->Id == EBuilding::TransportShip; // far larger than its ground
        if (isLarge && isFound_ && _isPosibleLand && camera->IsOnScreen(place_))
            return; // the camera has come to it
        if (const auto* cell = FindRoom(place_, FirstSearchRadius(_selectedBuilding->Id));
            cell && cell->Center != place_)
            PossibleLand(cell, cell->Center, false);
        if (!std::exchange(isFound_, true) && _isPosibleLand &&
            (isLarge || !IsSeen(place_, _selectedBuilding->GetSize())))
            CameraSystem::I->LookAside(place_);
    }

    void CapsuleManager::PossibleLand(const GridCell* cell, Vector3 pos, bool force)
    {
        const auto seen = ServerComponentsExt::GetVisualPosition(*_selectedBuilding->Type(), pos);
        const auto yaw = ClientPositionExt::RotationToNearestSide(ClientPositionExt::GetMapPos(seen), seen);
        auto* ghost = _capsuleDummy->GetComponent<GostWall>();
        if (ghost && ghost->IsSelected() && pos != place_)
            ghost->SetSelected(false);
        _capsuleDummy->SetPosition(seen);
        if (force || pos != place_) // a touch that moves nothing keeps the player's turn
            _capsuleDummy->SetAngles({0, static_cast<float>(yaw), 0});
        place_ = pos;

        const char* obstacle = FindObstacle(cell);
        const bool isNowhere = // all his lands have been searched, until he moves it himself
            obstacle && !isChosen_ && _selectedBuilding->Id == EBuilding::TransportShip;
        ShowHint(isNowhere ? "BaseNoShipRoom" : obstacle);
        if (std::exchange(_isPosibleLand, !obstacle) == !obstacle && !force)
            return;
        _dummyMeshes->SetMaterial(_isPosibleLand && ghost && !ghost->IsSelected()
                                      ? Materials::I->BuildWall
                                      : Materials::I->GetPossibleMaterial(_isPosibleLand));
    }

    const char* CapsuleManager::FindObstacle(const GridCell* cell) const
    {
        const auto* terra = cell ? cell->Terra() : nullptr;
        if (!terra)
            return "BaseNoGround";
        // The server looks at the place that it is sent. A building of even size stands beside the middle of a cell,
        // and near a border that may be the next land.
        const auto middle = ServerComponentsExt::GetVisualPosition(*_selectedBuilding->Type(), cell->Center);
        Building sent;
        ServerComponentsExt::SetPosition(sent, middle);
        const auto land = PlayerModel::I->Terra->Map.GetTerraOrNull(sent.GetMapPos());
        if (terra->Data->Owner != PlayerModel::Id() || !land || land->Owner != PlayerModel::Id())
            return "BaseForeignLand";
        const int size = _selectedBuilding->GetSize();
        if (_selectedBuilding->IsTactic() && terra->Data->ITCL())
            return "BaseOneCapsule";

        const auto cells = BuildGrid::GetAllCells(cell->Center, size);
        const bool isPlate = _selectedBuilding->Id == EBuilding::ZPlate;
        if (std::ranges::any_of(cells, [=](const auto* part) { return part->Building || (isPlate && part->Plate); }) ||
            HidesChest(middle, size))
            return "BaseOccupied";
        if (!BuildGrid::CanBuild(size, cell, _selectedBuilding->IsTactic()))
            return "BaseNoGround";

        const auto ground = GroundOf(_selectedBuilding->Id);
        const auto isRight = [&](const GridCell* part) { return part->Reward && part->Reward->R == ground; };
        return ground == ETerraReward::None || std::ranges::any_of(cells, isRight) ? nullptr : "BaseNeedsSource";
    }

    void CapsuleManager::ShowHint(const char* key)
    {
        constexpr float lift = 90;

        if (!hint_ && key && OuterCanvases::I)
            hint_ = Clone(CacheAny<Object>::Load("UI/Base/Hint"),
                          {.Parent = &OuterCanvases::I->BuildButtonsCanvas->GetObject()});
        if (!hint_)
            return;
        hint_->SetActive(key && _capsuleDummy->IsActive());
        if (!key)
            return;
        hint_->GetComponentBelow<Text>(true)->Content = LocalText::Get(key);
        FloatOver(hint_->GetTransform(), _capsuleDummy, Vector3::Up * static_cast<float>(_selectedBuilding->GetSize()),
                  lift);
        hint_->GetComponent<WorldPlace>()->Within = OuterCanvases::I->BuildButtonsCanvas->GetComponent<Rectangle>();
    }

    void CapsuleManager::RotationCapsule()
    {
        constexpr int rightAngle = 90;

        if (_capsuleDummy)
            _capsuleDummy->SetAngles({0, static_cast<float>(ToIntHalfEven(_capsuleDummy->Angles().Y) + rightAngle), 0});
    }

    void CapsuleManager::OnClickNextForm()
    {
        _selectedBuilding->Form = (_selectedBuilding->Form + 1) % BuildingExt::FreeFormsCount(_selectedBuilding->Id);
        InitDummy();
    }

    void CapsuleManager::SetPositionToModel()
    {
        if (_capsuleDummy)
            ServerComponentsExt::SetPosition(*_selectedBuilding, *_capsuleDummy);
    }

    // In force: Building::IsTactic; this counts turrets, too.
    bool CapsuleManager::IsTactical() const
    {
        return _selectedBuilding->Id != EBuilding::Landing && _selectedBuilding->Id != EBuilding::Flag;
    }

    // ---- the end ----

    void CapsuleManager::Clear(bool isActive)
    {
        if (GridTerrainsController::I)
            GridTerrainsController::I->HideRobotTerrain();
        DefenceUIController::robotBuilding = false;
        Grid->SetActive(isActive);
        Grid->GetTransform().SetPosition({});
        if (const auto& screen = UIPlayController::I)
        {
            screen->Joystick->SetActive(isActive);
            if (screen->BuildButtons)
                screen->BuildButtons->SetActive(isActive && !isTurrelSet);
        }
        IsActiveSelectPosition = false;
        if (!isActive)
            DestroyDummy();
    }

    void CapsuleManager::DestroyDummy()
    {
        GostWalls::Clear();
        if (_capsuleDummy)
            std::exchange(_capsuleDummy, nullptr)->DestroyObject();
        if (hint_)
            std::exchange(hint_, nullptr)->Destroy();
        _isPosibleLand = false;
    }

    void CapsuleManager::Close()
    {
        Clear(false);
        UIPlayController::I->SetNormalMode();
    }
}
