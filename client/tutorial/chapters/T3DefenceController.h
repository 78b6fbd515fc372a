#pragma once

#include "client/toolkit/EBuildingAction.h"
#include "client/tutorial/ChapterController.h"

namespace Trelvane::Common
{
    struct Building;
}

namespace Trelvane::Client
{
    struct BuildingFrontController;
    struct NpcSpawnPointController;

    // The hero takes and repairs a radar, learns to defend his land and to feed it with energy, and holds the radar
    // against a mage.
    struct T3DefenceController : ChapterController
    {
        static inline Link<T3DefenceController> I;

        Required<NpcSpawnPointController> CapitanPosition;
        MapPos RadarTerraPos{1, 0};
        Link<BuildingFrontController> Radar;
        Required<Transform> StoragePos;
        Required<Transform> FinalMagePos, FinalCrocsPos; // the second has a child for each of them

        FIELDS_AFTER(ChapterController, CapitanPosition, RadarTerraPos, StoragePos, FinalMagePos, FinalCrocsPos)

        void OnWake() override;
        void OnEnable() override;

    protected:
        void Init() override;
        void UpdateTask(const Ref<Daylik>& task) override;
        void OnUpdateDaylik(const DaylikAction& daylikAction) override;
        void RareUpdate() override;

    private:
        void OnChangeBuilding(const Ref<Building>& building, EBuildingAction action);
        void FindRadar();
        void AddDefenceTemplate() const;
        void AddEnergyTemplate() const;
        void GetTemplate(const char* id, const MapPos& cell) const;
        void UpdateRadar(const Daylik& task);
        void LendForRepair();
        void ShowPrice();
        void StartFinal();
        void KeepMageAtRadar();

        Link<Person> mage_;
        FrameSkiper lookAgain_{6};
        bool hasStoppedAtRadar_ = false;
        bool hasAskedForCrystals_ = false;
        float landedAt_ = 0; // engine time
    };
}
