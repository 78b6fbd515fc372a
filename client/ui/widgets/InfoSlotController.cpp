/*
 * Fills one line of a table of like sources and, on request, the player's own total for it. OnWake
 * writes the fixed exchange rate once and closes the panel. ShowHideInfo flips the panel and reads
 * the player's figures anew through Measure, so they are as old as the last call.
 */
#include "client/ui/widgets/InfoSlotController.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "common/player/Player.h"
#include "common/player/progress/PlayerAchivements.h"

namespace Trelvane::Client
{
    RECORDS(InfoSlotController)

    namespace
    {
        constexpr int DaysOfHour = 6; // of the game

        // What the player has of a source, and the likes for one of it.
        std::pair<int, double> Measure(EInfoSlotType source)
        {
            const auto& player = *PlayerModel::I->Player;
            switch (source)
            {
            case EInfoSlotType::Cristals: return {player.Currencies.SpentCrystals, 1.0 / 50};
            // Whole division drops the remainder: 20 days give 20 / 6 = 3, which later counts as 3
            // / 5 = 0.6 likes.
            case EInfoSlotType::Time: return {player.Results.TotalDays / DaysOfHour, 1.0 / 5};
            case EInfoSlotType::Referrals: return {static_cast<int>(PlayerModel::I->Friends.Referrals.size()), 5};
            case EInfoSlotType::Achivments:
                int levels = 0;
                for (const auto& achievement : player.Achivements.ListAchivements)
                    levels += achievement.GetLevel();
                return {levels, 1.0 / 5};
            }
            return {};
        }
    }

    void InfoSlotController::OnWake()
    {
        const double whole = _infoSlotType == EInfoSlotType::Cristals ? 50 : 5;
        // A likeBy of 0 shows a rate of 0 instead of dividing by it. For Referrals the fraction is
        // cut below: 5 / 2 = 2.5 is shown as 2.
        const double rate = likeBy == 0 ? 0 : whole / likeBy;
        _countLikes->Content = std::to_string(likeBy);
        _count->Content = SceneComponentsExt::InColor(
            fmt::format("{0:g}", _infoSlotType == EInfoSlotType::Referrals ? std::trunc(rate) : rate), Color::Green);
        InfoPanel->SetActive(false);
    }

    void InfoSlotController::ShowHideInfo()
    {
        SceneComponentsExt::SwichActive(*InfoPanel);
        const auto [count, likes] = Measure(_infoSlotType);
        InfoCountAll->Content = fmt::format("{0} = ", count);
        InfoCountLickes->Content = fmt::format("{0:g}", count * likes);
    }
}
