#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "client/base/landing/ButtonControllerE.h"
#include "common/timers/FrameSkiperList.h"
#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    enum class EBuilding : int;
    enum class OperationCode : int;

    struct Building;
}

namespace Trelvane::Platform
{
    class Material;
}

namespace Trelvane::Client
{
    struct BuildingFrontController;
    struct GridCell;
    struct GridPossibilityLanding;
    struct MeshHolder;
    struct TerraBuildingInstancer;

    // How a building comes onto the map: the player moves its ghost, the dummy, to a place, and the server is asked.
    // What the server has landed gets its object here too.
    struct CapsuleManager : Component
    {
        using Action = std::function<void()>;

        static inline Link<CapsuleManager> I;

        Ref<Building> _selectedBuilding; // that is being placed
        ButtonControllerE NowAction = ButtonControllerE::None;
        Required<Object> NonTacticalRoot; // above buildings and walls
        Required<GridPossibilityLanding> Grid;
        Required<Object> DummyObjects;       // above the dummy and the ghost walls
        Required<Object> DummyOld;           // above the ghosts of what once stood here
        bool IsActiveSelectPosition = false; // the dummy follows the finger

        FIELDS_AFTER(Component, NonTacticalRoot, Grid, DummyObjects, DummyOld)

        // ---- placing ----

        void SetTurret(const Ref<Building>& building, bool showButtons);
        void SetNewCapsule(EBuilding type);
        void SetNewCapsuleHideUI(EBuilding type);
        void MoveDummy(Vector3 position);
        bool PutDummy(Vector3 tapped); // true if the tap is used up
        void RotationCapsule();
        void OnClickNextForm();
        void SetPositionToModel();
        void Clear(bool isActive);
        void Cancel() { Clear(false); }
        void Close(); // and back to the page before
        bool IsTactical() const;
        Transform* Dummy() const { return _capsuleDummy; }
        bool IsPosibleLand() const { return _isPosibleLand; }

        // ---- landing (CapsuleLanding.cpp) ----

        void CapsuleLand() { LandBuilding(); }
        void LandBuilding(const Action& onLand = nullptr); // the selected one, where the dummy stands
        void LandBuilding(const Ref<Building>& building, bool one);
        void LandFlag(EBuilding type); // the selected building has the flag's place
        void LandWalls(const Ref<Building>& wall, const Action& onLand);
        BuildingFrontController* InstantiateBuilding(const Ref<Building>& building, bool first);
        void LandWall(const Ref<Building>& wall, bool first);
        static std::vector<Object*> GetTerraCubesUnder(const Building& building);
        static void DropTerraCubesUnder(const Building& building);

        // ---- what stands already (CapsuleSelection.cpp) ----

        void SelectToDestruct();
        void SelectToCopy();
        void SelectToRepair();
        void UnSelect();

        void ShowTemplateBuildings();
        void HideTemplateBuildings();
        void ShowHideTemplateBuildings(bool show);
        static bool HasRoom(const Building& ruin);
        Transform* CreateBuildingDummy(const Ref<Building>& building, bool removeOther, bool restore,
                                       TerraBuildingInstancer* terraBuilding = nullptr);
        Transform* CreateBuildingTemplate(const Building& building);
        void RemoveDummy(Transform& dummy);
        void RemoveDummy(Vector3 position);

        // Lands at once, without a dummy.
        void QuickBuild(EBuilding id); // under the pointer
        void QuickBuild(EBuilding id, Vector3 position);
        void QuickBuild(const Ref<Building>& building);
        void BuildFromBlock(const Ref<Building>& building, Object& block); // which goes once the server has agreed

        void OnWake() override;
        void OnEnable() override;
        void OnFrame() override;

    private:
        struct QuickLanding
        {
            int Request; // its number among those about buildings
            Ref<Building> Asked;
            Link<Object> Block; // that it is made of, if any
        };

        void SetBuilding(bool showButtons);
        void InitDummy();
        void InitGostWalls();
        void MoveUnderPointer();
        void Release();
        void PossibleLand(const GridCell* cell, Vector3 pos, bool force);
        const char* FindObstacle(const GridCell* cell) const; // the key of why it can't stand there
        const GridCell* FindRoom(Vector3 near, int radius) const;
        void StepAside();
        void ComeIntoSight();
        void ShowHint(const char* key);
        void DestroyDummy();

        void LandBonus();
        void LandForPrice(const Action& onLand);
        void AfterBuild(const Ref<Building>& building, bool reset);
        void Relocate(const Action& onLand);

        void SelectBuildings(ButtonControllerE action, const Ref<Material>& material,
                             const std::function<bool(const BuildingFrontController&)>& filter);
        void ShowMarkerBuildings(const Component& terra);
        void AskToLand(const Ref<Building>& building, Object* block);
        void OnQuickBuild(OperationCode request, bool isDone);
        void RemoveDummies();
        static void Corrode(const Building& building);

        Link<Transform> _capsuleDummy;
        Link<MeshHolder> _dummyMeshes;
        bool isTurrelSet = false; // the buildings window has its own buttons
        bool _isPosibleLand = false;
        bool isDragged_ = false; // by the present touch
        bool isChosen_ = false;  // the player has moved the dummy
        bool isTold_ = false;    // by the captain, whose banner may cover it
        bool isFound_ = false;   // the camera need not look for it any more
        float movedAt_ = 0;
        Vector3 eye_;                           // the camera's place, and since when it rests there
        std::optional<float> restsSince_;       // none: it has been looked from there
        Vector3 place_;                         // the cell under the dummy
        Link<Object> hint_;                     // over it
        std::vector<QuickLanding> quickBuilds_; // not answered yet
        FrameSkiperList _fs{60};                // each building rusts once in so many seconds
    };
}
