#pragma once

#include "client/tutorial/ChapterController.h"

namespace Trelvane::Client
{
    struct CalcResult2;
    struct NpcSpawnPointController;

    // The hero wins the barbarians' guards over, builds a harvester, helps the settlers, and meets the barbarians'
    // leader again.
    struct T2AlliesController : ChapterController
    {
        static inline Link<T2AlliesController> I;

        Required<NpcSpawnPointController> CapitanPosition;
        std::vector<Link<EnemyProfile>> Ohrana; // of the camp
        Link<Transform> BrutosPos;              // the camp; gone once it is found
        Required<Transform> BrutosPosEnd;       // of the last meeting
        Link<Person> Varvar;                    // the leader

        FIELDS_AFTER(ChapterController, CapitanPosition, Ohrana, BrutosPos, BrutosPosEnd)

    protected:
        void Init() override;
        void UpdateTask(const Ref<Daylik>& task) override;
        void OnUpdateDaylik(const DaylikAction& daylikAction) override;
        void RareUpdate() override;

    private:
        void CallGuards() const;
        void ExplainSign();
        void RepeatCampTalk();
        void UpdateHarvest(const Ref<Daylik>& task);
        void UpdateCamp(const Daylik& task);
        void Final();
        void WaitForMeeting();
        static void TheEnd();
        void OnHeroHit(CalcResult2& hit) const;

        FrameSkiper signWords_{15};
        FrameSkiper camp_{60};
    };
}
