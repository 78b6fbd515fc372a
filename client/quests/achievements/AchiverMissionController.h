/*
 * Declares the progress panels for league, level and day, and the component that refers to one
 * panel of each. The day panel derives from the general one, so it inherits the title, the reward
 * pool and the bars, and adds a root for steps. League and level use the same type and differ only
 * in which of its show methods is called.
 */
#pragma once

#include "client/quests/AchiverProgressController.h"
#include "client/ui/PoolInstancer.h"
#include "client/ui/widgets/InfoImageController.h"
#include "platform/interface/Button.h"

namespace Trelvane::Common
{
    // The fixed underlying type lets the enums be used by value below without their full
    // definitions; it must match the one given there.
    enum class EBonus : int;
    enum class ELevelBonus : int;
}

namespace Trelvane::Client
{
    // How far something is, and what it will bring.
    struct AchiverProgressGroupController : Component
    {
        static constexpr int MaxFont = 50, MinFont = 30; // of the title's two lines

        Required<Text> Title;
        // Links, while the fields around them are Required: test them before use, as a group may
        // have no time bar.
        Link<Image> TimeProgress, TimeProgressRoot;
        Required<InfoImageController> ImagePrefab;
        Required<Object> RewardsRoot, ProgressRoot;
        Required<AchiverProgressController> ProgressPrefab;

        FIELDS_AFTER(Component, Title, TimeProgress, TimeProgressRoot, ImagePrefab, RewardsRoot, ProgressRoot,
                     ProgressPrefab)

        PoolInstancer<ELevelBonus, InfoImageController> Rewards;
        std::vector<Link<AchiverProgressController>> Progresses;

        void ShowLeagueProgress();
        void ShowLevelProgress();

    protected:
        AchiverProgressController& GetProgress(size_t i);
        void ShowTitle(const std::string& what);
        void ShowBonuses(const std::vector<ELevelBonus>& bonus);
    };

    // The gold that was spent today, and the bonuses for it.
    struct AchiverProgressGroupDayController : AchiverProgressGroupController
    {
        Required<Object> StepsRoot;

        FIELDS_AFTER(AchiverProgressGroupController, StepsRoot)

        void ShowDayProgress();

        void OnEnable() override;

    private:
        void AddBonus(EBonus bonus, bool canTake);
    };

    struct AchiverMissionController : Component
    {
        Required<AchiverProgressGroupController> ProgressLeague, ProgressLevel;
        Required<AchiverProgressGroupDayController> ProgressDay;

        FIELDS_AFTER(Component, ProgressLeague, ProgressLevel, ProgressDay)

        void Show();

        void OnEnable() override;
    };
}
