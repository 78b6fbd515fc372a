/*
 * Draws one cell of a grid in which a line is an ally or a drone and a column is one of its forms.
 * A cell is placed once by its index, and then shown either as part of an empty line or for a
 * unit. Showing compares the cell's column with the unit's present form to choose a state;
 * SetState resets the whole cell for it, and the details of the unit are written over that
 * afterwards.
 */
#include "client/base/stock/FormCellController.h"

#include "client/base/stock/Stock.h"
#include "client/toolkit/LockExt.h"
#include "client/ui/ReplyWait.h"
#include "client/ui/widgets/InfoImageController.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/MainConstants.h"

namespace Trelvane::Client
{
    RECORDS(FormCellController)

    using namespace Stock;
    using enum FormCellController::ButtonTypeE;

    void FormCellController::Place(int index)
    {
        SlotLine = index / Forms;
        SlotLevel = index % Forms;
    }

    // Only the first cell of an empty line invites a choice; the others are blocked.
    void FormCellController::ShowEmptyLine()
    {
        SetState(SlotLevel == 0 ? AddCount : Blocked);
    }

    void FormCellController::Show(const Unit& unit)
    {
        constexpr int small = 24;

        // A missing progress means that no form is locked, so the cell goes on to the level test.
        if (unit.Unlocked && unit.Unlocked->Form < SlotLevel)
        {
            // SetState hides the lock, so it has to come before ShowLock.
            SetState(None);
            auto& share = LockExt::ShowLock(GetObject(), true, unit.Unlocked->GetProgress(SlotLevel))->Text->Content;
            share += "\n" + Ui::InSize(LocalText::Get("BaseFormPrize"), small);
            return;
        }
        // For a unit of form 1 the three cells get -1, 0 and 1: past, present and next.
        const int ahead = SlotLevel - unit.Form, needed = MainConstants::LevelForOpenNextForm(unit.Form);
        // The next form stays blocked until the level is reached, and names that level. Two forms
        // ahead, a drone still names it, while an ally passes 0, which hides the text.
        if (ahead > 1 || (ahead == 1 && unit.Lvl < needed))
            return SetState(Blocked, ahead == 1 || unit.Kind == EMeltType::Dron ? needed : 0);

        // Must precede the lines below, as it resets the picture, its grey, the level text and the
        // hurry button.
        SetState(ahead == 1 ? ProgressNew : ahead == 0 ? ProgressSelected : ProgressOld);
        Picture->Sprite = unit.Picture;
        SetGrey(*Picture, ahead != 0);
        ImageProgress->FillAmount = ahead == 0 ? Share(unit.Lvl, needed) : 1;
        Count->Content = std::to_string(unit.Count);
        Level->Content = fmt::format("{0}\u00a0{1}", TextResource::LVL, unit.Lvl);
        // Hurrying makes sense only for the present form, while its level is short and a further
        // form remains.
        ButtonUskor->SetActive(ahead == 0 && unit.Lvl < needed && unit.Form < Forms - 1);
        Ui::SetOnClick(*ButtonUskor,
                       [this, bonus = unit.Hurry, id = unit.Id]
                       {
                           ReplyWait::During(*ButtonUskor, OperationCode::UseBonus,
                                             [=] { UIPlayController::I->DoUskor(bonus, id, nullptr, true); });
                       });
        Ui::SetOnClick(*ButtonUnlock, [kind = unit.Kind, id = unit.Id] { Game().SendSelectNextForm(kind, id, 0); });
    }

    // Sets every part anew, so a cell may pass from any state to any other. A lockedLvl above 0
    // makes the level text visible in a state that would hide it.
    void FormCellController::SetState(ButtonTypeE type, int lockedLvl)
    {
        State = type;
        LockExt::ShowLock(GetObject(), false, 0.0F);
        Picture->SetActive(type != None);
        Picture->Sprite = type == AddCount ? ImageExt::AllyAddImage() : ImageExt::AllyNoImage();
        SetGrey(*Picture, false);
        Button->IsInteractable = type != None && type != ProgressOld && type != Blocked;
        Button->SetSelected(type == ProgressSelected);
        // The line leads to the next cell, so the last column has none.
        ImageLine->SetActive(SlotLevel < Forms - 1 && type != SelectNew);
        ImageLine->Color = type == ProgressOld ? Colors::ActiveGeen : Colors::InactiveGray;
        ImageProgress->SetActive(type == ProgressOld || type == ProgressSelected);
        Count->SetActive(type == ProgressSelected);
        Level->SetActive(type == ProgressSelected || type == AddCount || lockedLvl > 0);
        Level->Content = type == AddCount ? LocalText::Get("BaseChooseKind")
                                          : fmt::format("{0}\u00a0{1}", TextResource::LVL, lockedLvl);
        ButtonUskor->SetActive(false);
        ButtonUnlock->SetActive(type == ProgressNew);
    }
}
