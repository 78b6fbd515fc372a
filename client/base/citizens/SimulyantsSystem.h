#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "base/Event.h"
#include "client/base/citizens/SimulyantProfile.h"
#include "common/terra/positions/TerraPos.h"
#include "common/timers/FrameSkiper.h"

namespace Trelvane::Common
{
    enum class ECollection : int;

    struct DaylikAction;
    struct DialogCommand;
    struct TerrainDataDescription;
}

namespace Trelvane::Client
{
    struct GridCell;

    // A citizen who is about to be made.
    struct SimulyantPos
    {
        EMob Fraction = EMob::No;
        Vector3 Pos;
    };

    // A tent.
    struct PalatkaProfile : Component
    {
        Link<SimulyantProfile> Owner;
        Required<Transform> Divan; // where he sits

        FIELDS_AFTER(Component, Divan)
    };

    // The citizens of the base and their tents, all below this object. Every two seconds each chooses his next step.
    struct SimulyantsSystem : Component
    {
        using Cells = std::vector<GridCell*>;

        static inline Link<SimulyantsSystem> I;
        static inline std::vector<Link<Object>> BoxesBebug; // what waits to be carried, for developers

        std::vector<Link<SimulyantProfile>> Simulyants;
        std::vector<Link<PalatkaProfile>> Palatkins;
        std::vector<Link<BuildingFrontController>> Targets; // buildings that want their work
        int Changes = 0;                                    // steps so far
        bool IsInit = false;
        Event<SimulyantPos&> OnSimulyantPreCreate;

        FIELDS_AFTER(Component)

        void StartInit();
        void ShowDialogOpros();
        void ShowDialogEvent(const DialogCommand& dc); // a citizen brings it
        void PalatkinsOnBuild(bool active);            // all make way for the building mode

        SimulyantProfile* SymulyantAddExternal(SimulyantPos pos, Object* parent, const Ref<PlayerBuildings>& buildings,
                                               ESimulyantState state); // who is not in the list
        SimulyantProfile* SymulyantAdd(EMob fraction, Vector3 position);
        SimulyantProfile* SimulyantAdd(EMob fraction); // at the landing capsule
        SimulyantProfile* GetInRange(Vector3 center, float radius) const;

        static int GetNeedSimCount();
        static int GetPalatkinsNeed(int citizens) { return (citizens + 1) / 2; }
        static EMob GetFraction();
        static EMob GetFemale(EMob fraction);

        // ---- errands (SimulyantsErrands.cpp) ----

        void TakeCollection(ECollection collection, Object* item, std::optional<TerraPos> triggerPos);
        static Ref<Building> GetNearestSklad(Vector3 position);
        void AddTarget(BuildingFrontController& building);
        void RemoveTarget(const BuildingFrontController& building);

        void OnWake() override;
        void OnEnable() override;
        void OnFrame() override;

    private:
        static Routine Init(Link<SimulyantsSystem> self);
        void Settle(const Ref<Building>& landing);
        void PlaceAtOnce(SimulyantProfile& citizen);
        void TrySendAddSimulyants();
        void SimulyantsAddRemove();
        void SimulyantsActivity();
        void UpdateDayliks();
        void UpdateDaylik(const DaylikAction& da);
        void AddDaylik(const Ref<Daylik>& task);
        void OnTerraCaptured(const Ref<TerrainDataDescription>& terra);
        Routine CreateSimulyantsOnTerra(Link<TerraDataBehaviour> terra, int count, float delay);

        // Tents (Palatkins.cpp).
        static Cells GetCellsForPalatkins(Ref<Building> capsule = nullptr);
        PalatkaProfile* PalatkinsAdd(bool testCamera, Cells& cells);
        SimulyantProfile* AddSimulyantWithPalatka(EMob fraction, Cells& cells);
        void Palatkinson(int count, bool testCamera);
        static void PalatkaToGreed(bool add, const PalatkaProfile& tent);
        void PalatkinsToGreed(bool add);
        void PalatkinsRemove(PalatkaProfile& tent);
        void LeaveRuins(); // the chapters' ruins come when the tents are up

        static Routine AnyFreeGoto(Link<Object> item, float distance, std::function<void(SimulyantProfile&)> onPlace);

        FrameSkiper _fs{2};
    };
}
