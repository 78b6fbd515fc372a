/*
 * Declares a window that works on one cell at a time and writes straight into the recipe it was
 * given. InitCell comes before all other calls, since recipe_ is empty until then.
 */
#pragma once

#include "client/craft/editor/CellSettings.h"
#include "platform/interface/DropDown.h"
#include "platform/interface/TextInput.h"
#include "platform/interface/Toggle.h"

namespace Trelvane::Client
{
    // The level editor's window for one cell of a stage, and a second one for the reward of a spell on it.
    struct CraftEditorAddPanel : Component
    {
        static constexpr const char* Template = "UI/Craft/Editor/CellPanel";

        Required<Object> CellEditWindow, SpellEditWindow, WElement;
        Required<DropDown> GridCellType, Elements, ElementStatus, CellStatus, QuestMark, ArmorPart;
        Required<TextInput> ElementLvl, CubeReward;
        Required<Object> CellCharacter, Effects; // a row for each
        Required<Object> ToggleWithButtonPref;
        // Filled when a save fails and emptied by OpenCell.
        Required<Text> Refusal;
        FIELDS_AFTER(Component, CellEditWindow, SpellEditWindow, WElement, GridCellType, Elements, ElementStatus,
                     CellStatus, QuestMark, ArmorPart, ElementLvl, CubeReward, CellCharacter, Effects,
                     ToggleWithButtonPref, Refusal)
        OPERATIONS(&CraftEditorAddPanel::SaveCell, &CraftEditorAddPanel::ChooseCell, &CraftEditorAddPanel::OpenCell,
                   &CraftEditorAddPanel::Close)

        Event<> OnSaved; // the recipe has changed

        void InitCell(Ref<BaseReciept> recipe, size_t stage, Position cell);
        void SaveCell();
        void ChooseCell();
        void OpenSpell(CraftSpellTypes spell);
        void OpenCell();
        void Close() { SetActive(false); }

    private:
        void ShowToggles(const CellSettings& cell);
        // const holds for the panel only: the recipe behind recipe_ is changed.
        std::optional<Failure> WriteCell() const;

        // Shared with the editor, so a save shows in its recipe without copying back.
        Ref<BaseReciept> recipe_;
        size_t stage_ = 0;
        Position editcell_;
        // Set only while the reward window is open; empty means that SaveCell writes the cell.
        std::optional<CraftSpellTypes> editSpell_;
    };
}
