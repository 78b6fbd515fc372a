/*
 * Plays one fight over the board as a chain of callbacks. Show clones a view, gives each fighter's
 * side a colour word and starts the battle, which draws the arrows and the swords. The swords'
 * callback marks the losing words as crashed and plays the arrows again, and the callback of that
 * second round removes the view and hands control back to the caller. The four words are the state
 * these steps share, so they have to be set before the battle starts.
 */
#include "client/craft/board/s_FightAbility.h"

#include "base/Records.h"
#include "client/craft/board/CraftSounds.h"
#include "client/craft/session/CraftController.h"

namespace Trelvane::Client
{
    RECORDS(s_FightAbility)

    void s_FightAbility::Show(const Fight& fight, Action then)
    {
        auto& view = *Clone(Templates::Find<s_FightAbility>(fight.Against ? "UI/Craft/Board/DuelAbilityPref"
                                                                          : "UI/Craft/Board/FightAbilityPref"),
                            {.Parent = UILinks::I->AbilityOnCell});
        // Fighters at X 0 and 80 give a middle of 40; without an opponent the cell is averaged
        // with itself, which leaves its own place.
        const auto middle = (CellCover::LocalOf(fight.At) + CellCover::LocalOf(fight.Against.value_or(fight.At))) / 2;
        CellCover::Put(view, middle);
        for (const auto& arrow : fight.Arrows)
            view.SetArrow(CellCover::LocalOf(arrow.From) - middle, arrow.IsGood);
        // The winner and the action are captured by value, because fight is a reference that may
        // be gone when the callback runs.
        view.StartBattle(
            [&view, then, good = fight.WinGood]
            {
                view.ReplaceArrow(good,
                                  [&view, then]
                                  {
                                      view.DestroyFight();
                                      then();
                                  });
            });
    }

    void s_FightAbility::SetArrow(Vector3 fighter, bool good)
    {
        // X is tested before Y, so a sideways offset wins over a vertical one, and a zero offset
        // falls to the lower side.
        auto& word = fighter.X > 0 ? RightArr_ : fighter.X < 0 ? LeftArr_ : fighter.Y > 0 ? UpArr_ : DownArr_;
        word = good ? "Blue" : "Red";
    }

    void s_FightAbility::StartBattle(Action action)
    {
        PlayArrows(nullptr);
        PlayBoardSound("battle_evil_good_swords");
        CraftController::I->CreateAnimationForAtlass(GetTransform().Position().XY(), *UILinks::I->EffectUIOn,
                                                     "Craft/Animations/Abilitys/Shows/combat/swords",
                                                     {.IsDestroyOnEnd = true}, std::move(action));
    }

    void s_FightAbility::ReplaceArrow(bool good, Action action)
    {
        // When good wins, the "Red" words become "Crash"; empty words match neither colour and
        // stay empty.
        for (auto* word : {&LeftArr_, &RightArr_, &UpArr_, &DownArr_})
            if (*word == (good ? "Red" : "Blue"))
                *word = "Crash";
        PlayBoardSound("battle_evil_good_glass_crash");
        PlayArrows(std::move(action));
    }

    // The action follows the first of them.
    void s_FightAbility::PlayArrows(Action action)
    {
        struct Side
        {
            const Transform& Place;
            const std::string& Word;
            const char* Points;
        };
        for (const auto& side : {Side{*leftArrow, LeftArr_, "Left"}, Side{*rightArrow, RightArr_, "Left"},
                                 Side{*topArrow, UpArr_, "Down"}, Side{*botArrow, DownArr_, "Up"}})
        {
            if (side.Word.empty())
                continue;
            // The exchange gives the action to the first side that has a word and null to the
            // rest, so it runs once; with four empty words it would not run at all.
            auto& player = CraftController::I->CreateAnimationForAtlass(
                side.Place.Position().XY(), *UILinks::I->EffectUIOn,
                fmt::format("Craft/Animations/FightArrows/Arrow{}{}{}", IsBigArrow ? "Big" : "Small", side.Points,
                            side.Word),
                {.IsDestroyOnEnd = true}, std::exchange(action, nullptr));
            // Left and right share the "Left" pictures, so the left side's is mirrored to point at
            // the middle.
            if (const auto scale = player.GetTransform().Scale(); &side.Place == leftArrow.Get())
                player.GetTransform().SetScale({-scale.X, scale.Y, scale.Z});
        }
    }
}
