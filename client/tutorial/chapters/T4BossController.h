#pragma once

#include "client/tutorial/ChapterController.h"

namespace Trelvane::Common
{
    struct PlayerBuildings;
}

namespace Trelvane::Client
{
    struct NpcSpawnPointController;
    struct PalatkaProfile;
    struct SimulyantPos;
    struct SimulyantProfile;

    // Refugees settle; the hero finds them, builds an outpost, opens the way and beats the boss.
    struct T4BossController : ChapterController
    {
        static constexpr const char* RefugeesOwner = "Ref"; // of the camp's buildings

        static inline Link<T4BossController> I;

        Required<NpcSpawnPointController> CapitanPosition;
        Required<Transform> RefugeesPos;    // where they come from
        Required<Transform> RefugeesBuilds; // the camp
        Link<Transform> MostBlock;          // closes the way to the boss
        std::vector<Link<SimulyantProfile>> Refugees;
        std::vector<Required<PalatkaProfile>> Palatkas;
        Ref<PlayerBuildings> RefugeesBuildings;

        FIELDS_AFTER(ChapterController, CapitanPosition, RefugeesPos, RefugeesBuilds, MostBlock, Palatkas)

        void OnEnable() override;
        void OnDestroy() override;

    protected:
        void Init() override;
        void UpdateTask(const Ref<Daylik>& task) override;
        void OnUpdateDaylik(const DaylikAction& daylikAction) override;
        void RareUpdate() override;

    private:
        void InitCamp();
        static void OnSimulyantPreCreate(SimulyantPos& sim);
        void RepeatFarewell();
        void AddRefugees();
        void UpdateBoss(const Ref<Daylik>& task);
        void UpdateOutpost(const Ref<Daylik>& task);
        void ExplainAllies();
        void UpdateRefugees(const Daylik& task);
        static bool HasUpgradedItem();

        FrameSkiper advice_{50};
        FrameSkiper farewell_{15};
    };
}
