/*
 * Turns the requests of the board's rules into animations, sounds, stars and input locks on the
 * craft screen. Most requests carry a continuation that is handed on to the last effect started,
 * so the rules go on when the player has seen it. Fights, the king's turn and stars are passed to
 * their own controllers, while plain moments are looked up in the moment table.
 */
#include "client/craft/board/ScreenShow.h"

#include "client/core/Dock.h"
#include "client/craft/board/CraftSounds.h"
#include "client/craft/board/EvilElementController.h"
#include "client/craft/board/MomentTable.h"
#include "client/craft/board/StarController.h"
#include "client/craft/board/s_FightAbility.h"
#include "client/craft/quests/panel/CraftRightPanelController.h"
#include "client/craft/session/CraftController.h"
#include "client/ui/UIController.h"

namespace Trelvane::Client
{
    namespace
    {
        const std::string Sheets = "Craft/Animations/";
        const CustomAnimation::How Quickly{.Speed = 2, .IsDestroyOnEnd = true};
    }

    void ScreenShow::Wait(float seconds, Action then)
    {
        // The craft controller is given as the owner of the delay.
        Dock::SetDelay(&craft_, seconds, std::move(then));
    }

    void ScreenShow::Play(EMoment moment, Position at, Action then)
    {
        const auto* look = MomentLook::Of(moment);
        // Moments without a row become flying text: "-" for a spent step, otherwise a plus with
        // the number of silver steps. The continuation is not used on this path.
        if (!look)
            return craft_.FlyingText(craft_.WorldOf(at),
                                     moment == EMoment::StepSpent ? "-" : fmt::format("+{}", BoardSpell::SilverSteps));
        if (look->Sound)
            PlayBoardSound(look->Sound);
        // The continuation travels with the sheet, so a moment that is only a sound does not run
        // it. The layer is read only here because soundless-sheet rows such as GoodTurns keep it
        // null.
        if (look->Sheet)
            craft_.CreateAnimationForAtlass(craft_.WorldOf(at, {0, look->Lift}), *((*UILinks::I).*look->Layer),
                                            Sheets + look->Sheet, {.Speed = look->Speed, .IsDestroyOnEnd = true},
                                            std::move(then));
    }

    void ScreenShow::ThreeLineEff(const MatchedLine& line, Action then)
    {
        auto& layer = *UILinks::I->EffectUI;
        // Half a cell back along the line, which puts a flash on the border between a cell and the
        // one before it.
        const auto back = line.IsVertical ? Vector2{0, -CellCover::Size.Y / 2} : Vector2{-CellCover::Size.X / 2, 0};
        for (const auto at : line.Cells)
        {
            // The first cell of a new line has no predecessor, so three cells give two flashes. An
            // extension gets one on each cell, centred.
            if (at != line.Cells.front() || line.IsExtension)
                craft_
                    .CreateAnimationForAtlass(craft_.WorldOf(at, line.IsExtension ? Vector2() : back), layer,
                                              Sheets + "ThreeLine/Lighting")
                    .GetTransform()
                    .SetLocalAngles({0, 0, line.IsVertical ? 90.0f : 0.0f});
            CreateEff(at, line.MainColor);
        }
        if (!line.IsExtension)
            AudioCollection::CraftTreeLine();
        // Stars start at the second cell of a new line, or at the first of an extension, so Cells
        // must be long enough for Steps. Only the last star carries the continuation: with Steps
        // at 2, the star of step 1 has it. With no steps it is not run.
        for (int step = 0; step < line.Steps; ++step)
            CreateThreeLineStar(line.Cells[static_cast<size_t>(step + (line.IsExtension ? 0 : 1))],
                                step + 1 == line.Steps ? then : nullptr);
    }

    void ScreenShow::CreateEff(Position at, EElementColor maincolor)
    {
        // Gold borrows the yellow sheet.
        const auto color = maincolor == EElementColor::Gold ? EElementColor::Yellow : maincolor;
        craft_.CreateAnimationForAtlass(craft_.WorldOf(at, {0, 10}), *UILinks::I->EffectUI,
                                        Sheets + "ThreeLine/" + NameOf(color), Quickly);
    }

    void ScreenShow::CreateThreeLineStar(Position from, Action afterAction)
    {
        const Link<Client::Star> star = StarController::I->CreateStar(craft_.WorldOf(from), EStat::ThreeLine);
        craft_.CreateAnimationForAtlass(craft_.WorldOf(from), *UILinks::I->EffectUI, Sheets + "ThreeLine/GreenHummer",
                                        Quickly,
                                        [star, afterAction]
                                        {
                                            // CreateStar gives null when the stat's widget is
                                            // missing or inactive, and a star may vanish during
                                            // the animation. The continuation then runs directly,
                                            // so the rules do not wait for a flight that will not
                                            // happen.
                                            if (star)
                                                star->StartMove(afterAction);
                                            else if (afterAction)
                                                afterAction();
                                        });
    }

    void ScreenShow::Battle(const Fight& fight, Action then)
    {
        s_FightAbility::Show(fight, std::move(then));
    }

    void ScreenShow::GiveBack(Position from, Action then)
    {
        craft_.CreateLineExplosive(craft_.CellView(from).GetObject(), *craft_.RightPanel->CentreElementListTransform,
                                   std::move(then));
    }

    void ScreenShow::KingThinks(Action then)
    {
        // The routine runs on the evil controller and calls the continuation as its cast.
        EvilElementController::I->Run(EvilElementController::I->Think(std::move(then)));
    }

    void ScreenShow::Star(EStat stat, Position from)
    {
        StarController::I->CreateStar(craft_.WorldOf(from), stat);
    }

    void ScreenShow::Reward(Position from, const std::string& elementId)
    {
        craft_.FlyingElementShadow(craft_.WorldOf(from), elementId);
    }

    void ScreenShow::Equilibrium(Position from, bool isGood)
    {
        craft_.Equlibrium(craft_.CellView(from).GetObject(), isGood);
    }

    void ScreenShow::LockInput(bool isLocked)
    {
        // Locks nest: after two locks and one unlock the count is 1 and input stays locked. Each
        // lock needs its own unlock.
        locks_ += isLocked ? 1 : -1;
        if (locks_ > 0)
            UIController::I->LockInput(-1);
        else
            UIController::I->UnLockInput();
    }
}
