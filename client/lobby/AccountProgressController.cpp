/*
 * Fills two reward bars and their captions, one from enemies and one from buildings, out of the
 * player's total results and the counters of the land he is on. OnEnable subscribes Redraw to
 * profile updates and also runs it at once, as the bars would otherwise wait for the next update.
 * Redraw reads everything anew from PlayerModel and keeps nothing between calls.
 */
#include "client/lobby/AccountProgressController.h"

#include <cmath>

#include "base/Records.h"
#include "base/Rounding.h"
#include "client/core/player/PlayerModel.h"
#include "common/player/Player.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/TextResource.h"
#include "common/util/StringExtensions.h"

namespace Trelvane::Client
{
    RECORDS(AccountProgressController)

    namespace
    {
        // "(30/50)": the deeds so far, and those that the level after this one needs.
        std::string WayToNext(int deeds, float level)
        {
            using Common::StringExtensions::ToCostString;
            // At level 2.4 the whole part is 2, so the cost asked for is that of level 3.
            const float needed = TotalResults::GetRewardsCost(ToIntTruncated(level) + 1);
            return fmt::format("({0}/{1})", ToCostString(deeds), ToCostString(ToIntTruncated(needed)));
        }
    }

    void AccountProgressController::OnEnable()
    {
        Listen(PlayerModel::I->OnUpdatePlayerProfile, &AccountProgressController::Redraw);
        Redraw();
    }

    void AccountProgressController::Redraw()
    {
        const auto& model = *PlayerModel::I;
        const auto& results = model.Player->Results; // with the deeds on lands that have ended
        // The counters of the loaded terra are used only if it is the player's current one;
        // otherwise default counters take their place.
        const bool isOnLand = model.Terra && model.Terra->_id == model.Player->CurrentTerra;
        const auto here = isOnLand ? model.Counters() : PlayerCounters();

        const float time = results.GetCitizenTimeRewards(0);
        // With 2.4 reached and 2.7 once the enemies of this land are added, the bar gets 0.4 as
        // its filled part and 0.3 as the gain, while the caption below shows the whole 2.
        LandsProgress->Show(time - std::trunc(time), results.GetCitizenTimeRewards(here.Enemies) - time, here.Enemies,
                            TextResource::Противники);
        LeagueText->Content =
            fmt::format("-{0}{1}\n", ToIntTruncated(time), TextResource::s) + TextResource::КПриходуВыжившего;
        LeagueTopText->Content = "-1" + TextResource::s + " " + WayToNext(here.Enemies + results.Enemies, time);

        const float gold = results.GetGoldProcentRewards(0);
        GoldProgress->Show(gold - std::trunc(gold), results.GetGoldProcentRewards(here.Buildings) - gold,
                           here.Buildings, TextResource::Укрепления);
        RewardsText->Content = fmt::format("+{0}%\n", ToIntTruncated(gold)) + TextResource::КРазмеруНаграды;
        RewardsTopText->Content = "+1% " + WayToNext(here.Buildings + results.Buildings, gold);
    }
}
