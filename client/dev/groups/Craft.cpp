/*
 * Fills the developer menu's group for crafting, which starts recipes, changes the board in play
 * and asks the server for items. Actions on the board go through BoardRow, which looks the board
 * up at the tap and passes it on. Puzzles and the first quest start through StartWhenFree, which
 * waits for the UI to close, whereas StartLast begins at once. LuckRow and GiveLives write
 * straight into client objects, while DialogRow sends its answer through ServerController.
 */
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/craft/Base.h"
#include "client/craft/flow/CraftCommon.h"
#include "client/craft/flow/PreCraftController.h"
#include "client/craft/quests/CraftQuestController.h"
#include "client/craft/quests/panel/CraftRightPanelController.h"
#include "client/craft/session/CraftController.h"
#include "client/dev/console/Groups.h"
#include "client/ui/UIController.h"
#include "client/ui/world/UIPlayController.h"
#include "common/craft/BaseReciept.h"
#include "common/player/MainConstants.h"
#include "common/player/Player.h"
#include "common/player/heroes/PlayerSkill.h"
#include "common/protocol/EScreen.h"
#include "common/protocol/EServerCommand.h"
#include "common/terra/EMob.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Client::Console
{
    namespace
    {
        using C = EServerCommand;

        // For the board that is played now; without one nothing happens.
        Row BoardRow(const std::string& label, Color mark, const std::function<void(CraftController&)>& act)
        {
            return Plain(label, mark,
                         [act]
                         {
                             // Tested at the tap and not when the row is built, so a menu opened
                             // before the board still works once the board is up. A board that
                             // exists but is not yet Initiated is left alone.
                             if (CraftController::I && CraftController::I->Initiated)
                                 act(*CraftController::I);
                         });
        }

        Row DialogRow(const std::string& label, Color mark, const char* dialog)
        {
            // Only the pointer is captured, so the text must outlive the row. String literals, as
            // used below, do.
            return Plain(label, mark,
                         [dialog] { ServerController::Game->SendDialogAnswer(dialog, false, EMob::No, std::nullopt); });
        }

        // Puts the start off until the UI has closed. The lambda holds its own Ref, which keeps
        // the recipe alive over that wait. A null recipe is ignored, so the result of a lookup can
        // be passed in unchecked.
        void StartWhenFree(const Ref<BaseReciept>& recipe)
        {
            if (recipe)
                Dock::DoAfterCloseUI(Ownerless, [recipe] { CraftCommon::StartCraft(recipe); });
        }

        Rows Puzzles()
        {
            // A copy on purpose: sorting a reference would reorder the list that Base shares with
            // everyone else.
            auto puzzles = Base::I->PuzzleList;
            // Stable, so puzzles with the same numQuest keep their order from Base and their
            // labels do not change places between two openings.
            std::ranges::stable_sort(puzzles, {}, [](const auto& puzzle) { return puzzle->numQuest; });
            Rows rows;
            // The label counts positions after the sort and is not numQuest itself: quests 3, 7
            // and 9 are shown as 1, 2 and 3.
            for (const auto& puzzle : puzzles)
                rows.push_back(
                    Plain(fmt::format("Пазл {}", rows.size() + 1), Red, [puzzle] { StartWhenFree(puzzle); }));
            return rows;
        }

        // Goes through StartCraftFromTask without waiting for the UI to close. The test matters
        // because back() on an empty list is undefined.
        void StartLast()
        {
            if (!Base::I->ReceptsList.empty())
                CraftCommon::StartCraftFromTask(Base::I->ReceptsList.back());
        }

        // ShowPrinter returns a routine that must be run by the frame loop; the change of screen
        // is the callback handed to it.
        void OpenWeaponCraft()
        {
            FrameLoop::Hub().Run(UIPlayController::I->ShowPrinter(
                [] { UIController::I->SwitchScreen(EScreen::WeaponCraftUI, false, ESubScreen::None, true); }));
        }

        // Overwrites both counters instead of adding to them. With 0 and 100 the share of wins is
        // 0 percent; with 100 and 1 it is 100 of 101, about 99 percent.
        Row LuckRow(const std::string& label, int wins, int losses)
        {
            return Plain(label, Yellow,
                         [wins, losses]
                         {
                             auto& skill = *PlayerModel::I->Player->Skill;
                             skill.WinsInCraft = wins;
                             skill.LooseInCraft = losses;
                         });
        }

        // The health itself lives in PreCraftController and is set even when no board is open. The
        // panel only displays it, so it is refreshed if there is one.
        void GiveLives()
        {
            PreCraftController::I->GoodHeroHealth = PreCraftController::FullHealth;
            if (CraftController::I && CraftController::I->RightPanel)
                CraftController::I->RightPanel->UpdateHealthStats();
        }

        void SendEvil(CraftController& board)
        {
            // A board can be without a QuestContr, and the tap then has no effect.
            if (board.QuestContr)
                board.QuestContr->ActivateEvil(1, 5);
        }

        // Logs one line for each state of each cell, so a cell with two states gives two lines and
        // one with none gives nothing.
        void TellCells(CraftController& board)
        {
            for (const auto& column : board.RidList)
                for (const auto& cell : column)
                {
                    // Generic, so that it takes both collections even if their element types
                    // differ. Both come out under the same word, "Status", those of Status first.
                    const auto tell = [&cell](const auto& states)
                    {
                        for (const auto state : states)
                            EngineLog::Error(
                                fmt::format("[{}:{}] Status: {}", cell->Grid.X, cell->Grid.Y, NameOf(state)));
                    };
                    tell(cell->Grid.Status);
                    tell(cell->Grid.Character);
                }
        }
    }

    // BoardRow accepts the short generic lambdas because they convert to its std::function. "Start
    // quest1" looks its recipe up anew at each tap and relies on StartWhenFree to ignore a null.
    Rows Craft()
    {
        // clang-format off
        return {
            Column   ("Паззлы =>",                     Blue,   "Паззлы", &Puzzles),
            Switch   ("Смерть по таймеру ",            Cyan,   MainConstants::IsOnDeahtForCraft),
            DialogRow("Задать рецепта",                Yellow, "AddRecept"),
            Plain    ("Тест ЮИ Крафта Оружия",         Yellow, &OpenWeaponCraft),
            BoardRow ("Дать шаги",                     Yellow, [](auto& board) { board.On_Click_Steps(); }),
            LuckRow  ("Минимальный винрейт",           0, 100),
            LuckRow  ("максимальный винрейт",          100, 1),
            BoardRow ("Заполнить хаотично 20 ячеек",   Yellow, [](auto& board) { board.RandomFillIn(); }),
            BoardRow ("Усилить все элементы",          Yellow, [](auto& board) { board.CheetGetAllElementUp(); }),
            BoardRow ("Отчистить поле",                Yellow, [](auto& board) { board.ClearFill(); }),
            BoardRow ("Закончить квест",               Green,  [](auto& board) { board.OnClickNextEndReciept(); }),
            BoardRow ("Активировать злого",            Yellow, &SendEvil),
            Plain    ("Дать жизни",                    Yellow, &GiveLives),
            Plain    ("Add All Armor Parts",           Blue,   [] { ServerController::Game->SendGetAllArmorParts(); }),
            Command  ("All reciepts",                  C::AllReciepts),
            Command  ("All elements",                  C::AllElements),
            Command  ("All rules",                     C::AllRules),
            DialogRow("Box",                           Blue,   "Box"),
            BoardRow ("ShowGridLabels",                Red,    [](auto& board) { board.ShowGridLabels(); }),
            BoardRow ("Показать состояния ячеек",      Yellow, &TellCells),
            Plain    ("Start quest1",                  Red,    [] { StartWhenFree(Base::FindReciept("Quest0_1")); }),
            Plain    ("Start last",                    Red,    &StartLast),
            BoardRow ("Показать/скрыть статы деталек", Red,    [](auto& board) { board.IsEnableStatShow = !board.IsEnableStatShow; }),
            Plain    ("Редактор рецептов",             White,  [] { UIController::I->SwitchScreen(EScreen::CraftPreloaderUI, true, ESubScreen::None, true); }),
        };
        // clang-format on
    }
}
