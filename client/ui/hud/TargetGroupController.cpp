/*
 * Shows the goal of the current location, the hero's level and experience, and the countdown to
 * the next wave. Show follows the events for targets, level and character and redraws all but the
 * wave. Two things change without such an event, the experience and the countdown, so a timer
 * renews them every second.
 */
#include "client/ui/hud/TargetGroupController.h"

#include "base/Records.h"
#include "client/base/info/OrdersSelection.h"
#include "client/battle/reverse/ReverseAttackSystem.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/LocalText.h"
#include "client/ui/hud/PlayerBarController.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/player/heroes/Character.h"
#include "common/player/progress/Beginner.h"
#include "common/quests/goals/PlayerTargets.h"
#include "common/terra/Location.h"
#include "common/terra/holding/ReverseAttack.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/TextLocalExt.h"

namespace Trelvane::Client
{
    RECORDS(TargetGroupController)

    void TargetGroupController::OnWake()
    {
        TargetMedal->OnClick.Add(this, [] { UIPlayController::I->ShowMainTarget(); });
        // Both buttons get the same handler, so it makes no difference which of the two takes the
        // click.
        for (const auto& button : {OpenInvButton, LevelUp}) // which lies on the other
            button->OnClick.Add(this, [] { UIPlayController::I->OnSwowChatArmor(); });
    }

    void TargetGroupController::OnEnable()
    {
        auto& game = *ServerController::Game;
        Follow(&TargetGroupController::Show, game.OnUpdateTargets, game.OnHeroLevelUp,
               PlayerModel::I->OnUpdateCharacter);
        // Drawn at once, because the repeat below starts a second later and the old line would
        // stand until then.
        ShowWave();
        Repeat(1, 1,
               [this]
               {
                   ShowWave();
                   if (HasMap())
                       ShowExperience(); // it grows with each kill, and no event tells
               });
    }

    void TargetGroupController::Show()
    {
        const auto& location = PlayerModel::Location();
        // Text and medal both come from the location's target group, while the fill comes from the
        // player's progress there.
        Target->Content = TextLocalExt::GetText(location.GetTargetGroup());
        TargetMedal->GetComponent<Image>()->Sprite = ImageExt::GetSpriteMedal(location.GetTargetGroup());
        TargetProgress->FillAmount = PlayerModel::I->TerraPlayer->Targets->GetProgressCoef(location);
        LevelText->Content = TextResource::LVL;
        Level->Content = std::to_string(PlayerModel::I->Character->Level);
        ShowExperience();
        PlayerBarController::ShowLevelupButton(*LevelUp);
    }

    void TargetGroupController::ShowExperience()
    {
        const auto& hero = *PlayerModel::I->Character;
        // Experience is set against what the next level needs: 30 of 120 is passed as those two
        // numbers, and Share makes the fill of them.
        ExpProgress->FillAmount = Share(hero.Experience, hero.NextLevelExperience());
    }

    void TargetGroupController::ShowWave()
    {
        constexpr float narrow = 187, wide = 262;

        const auto& waves = ReverseAttackSystem::I; // the story holds them back at times
        // No attack is looked up without a map, without the wave system or while that is switched
        // off. The line then falls back to the plain "HudNextWave" with an empty timer.
        const auto attack = HasMap() && waves && waves->IsEnabled() ? waves->GetNearestAttak() : nullptr;
        const auto left = attack ? ReverseAttackSystem::ShownSeconds(*attack) : std::nullopt;
        const auto& model = *PlayerModel::I;
        // Matters just for the choice of words: the player still has his first tasks and has not
        // yet asked for the first wave.
        const bool isLearning = !OrdersSelection::IsFirstWaveAsked && Beginner::HasFirstTasks(*model.Player);
        // An attack is known but has no seconds to show. That is not the same as having no attack,
        // where left is empty too.
        const bool isHeld = attack && !left;
        // Three outcomes: an attack with time gives "HudNextWave" and the clock, a held one gives
        // "HudWaveAfterTasks" to a learner and "HudWaveWaits" to others.
        ReversText->Content = LocalText::Get(!isHeld      ? "HudNextWave"
                                             : isLearning ? "HudWaveAfterTasks"
                                                          : "HudWaveWaits");
        ReversText->GetComponent<Rectangle>()->SetWidth(isHeld ? wide : narrow); // no time stands beside it then
        ReversTimer->Content = left ? Times::ToTimeStringHS(*left) : "";
    }
}
