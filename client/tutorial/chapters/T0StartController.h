/*
 * Declares the chapter's hooks: both task callbacks are empty, so changes of a task do nothing
 * here, and one flag lets only the first fall of the capsule cause a restart.
 */
#pragma once

#include "client/tutorial/ChapterController.h"

namespace Trelvane::Client
{
    // A training defence, which begins anew when the capsule falls.
    struct T0StartController : ChapterController
    {
        static inline Link<T0StartController> I;

        FIELDS_AFTER(ChapterController)

        void OnWake() override;

    protected:
        void Init() override;
        void UpdateTask(const Ref<Daylik>&) override {}
        void OnUpdateDaylik(const DaylikAction&) override {}
        void RareUpdate() override;

    private:
        void OnCapsuleFall();

        bool _restart = false;
    };
}
