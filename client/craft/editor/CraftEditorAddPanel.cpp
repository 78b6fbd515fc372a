/*
 * Fills a window with the settings of one cell and, on saving, gathers them from the controls
 * again and writes them to the recipe. InitCell must come first: it keeps the recipe, stage and
 * position that the other steps use. A second window edits the reward of one spell; whether
 * editSpell_ is set decides which of the two SaveCell stores. A cell that is refused leaves the
 * window open with the reason, while a success raises OnSaved and closes it.
 */
#include "client/craft/editor/CraftEditorAddPanel.h"

#include <charconv>

#include "base/Records.h"
#include "common/craft/BaseCustomReciept.h"
#include "common/equipment/modules/BaseElementTypes.h"

namespace Trelvane::Client
{
    RECORDS(CraftEditorAddPanel)

    namespace
    {
        // The members from the first up to the last that a designer may choose; an entry's place is its number.
        template <class E>
        void Offer(DropDown& list, E last, std::optional<std::type_identity_t<E>> chosen)
        {
            // Entries are added from number 0 upwards, so that Chosen can turn an index straight
            // back into a member.
            list.Clear();
            for (int number = 0; number <= ToNumber(last); ++number)
                list.Add({NameOf(static_cast<E>(number))});
            // With a last number of 2, a chosen 1 selects entry 1, while a chosen 3 or none gives
            // -1, no selection.
            list.SetSilently(chosen && *chosen <= last ? ToNumber(*chosen) : -1);
        }

        template <class E>
        std::optional<E> Chosen(const DropDown& list)
        {
            return list.Index() < 0 ? std::nullopt : std::optional(static_cast<E>(list.Index()));
        }

        // Reads the members back from the row names, so each child needs a toggle and the name
        // that NameOf gives.
        template <class E>
        std::vector<E> Ticked(const Object& rows)
        {
            std::vector<E> ticked;
            for (const auto& row : rows.Children())
                if (row->GetComponentBelow<Toggle>()->IsOn())
                    ticked.push_back(ParseEnum<E>(row->Name).value());
            return ticked;
        }
    }

    void CraftEditorAddPanel::InitCell(Ref<BaseReciept> recipe, size_t stage, Position at)
    {
        recipe_ = std::move(recipe);
        stage_ = stage;
        editcell_ = at;
        SetActive(true);
        // Drops the spell and the refusal left from the cell before.
        OpenCell();

        const auto cell = CellSettings::Read(*recipe_, stage, at);
        const bool isArmor = dynamic_cast<BaseCustomReciept*>(recipe_.get()) != nullptr;
        Offer(*CellStatus, GridStatusTypes::FreeForElement, cell.Status);
        Offer(*GridCellType, ECellContent::Module, cell.Content);
        Offer(*ElementStatus, EElementState::EvilAwake, cell.State);
        Offer(*ArmorPart, EArmorPart::RightLeg, cell.Part);
        Offer(*QuestMark, CraftQuestMarkTypes::Add3, cell.Mark);
        ArmorPart->SetActive(isArmor);
        QuestMark->SetActive(!isArmor);
        Elements->Clear();
        for (const auto& type : BaseElementTypes::All())
            Elements->Add({type.Name});
        Elements->Select(cell.ElementId);
        ElementLvl->SetContent(std::to_string(cell.Power));
        ShowToggles(cell);
        // The lists were set silently, so the element's fields are shown or hidden by hand.
        ChooseCell();
    }

    void CraftEditorAddPanel::ShowToggles(const CellSettings& cell)
    {
        const auto addRow = [this](Object& rows, const std::string& name, bool isOn) -> Button&
        {
            auto& row = *Clone(ToggleWithButtonPref.Get(), {.Parent = &rows});
            row.Name = name;
            row.SetActive(true);
            auto& toggle = *row.GetComponentBelow<Toggle>();
            toggle.SetCaption(name);
            toggle.SetSilently(isOn);
            return *row.GetComponentBelow<Button>(true);
        };
        // The old rows must be gone before new ones come, as Ticked reads every child.
        CellCharacter->DestroyChildrenNow();
        Effects->DestroyChildrenNow();
        for (const auto character : {GridCharacterTypes::MoveOn, GridCharacterTypes::AddOn})
            addRow(*CellCharacter, NameOf(character), std::ranges::count(cell.Characters, character) > 0);
        for (const auto spell : ValuesOf<CraftSpellTypes>())
        {
            auto& opens = addRow(*Effects, NameOf(spell), cell.Spells.contains(spell));
            // Only a spell that is already in the stage has a reward to open; one ticked now gets
            // its button after saving and opening the cell again.
            opens.SetActive(cell.Spells.contains(spell));
            opens.OnClick.Add(this, [this, spell] { OpenSpell(spell); });
        }
    }

    void CraftEditorAddPanel::ChooseCell()
    {
        WElement->SetActive(Chosen<ECellContent>(*GridCellType) == ECellContent::Element);
    }

    void CraftEditorAddPanel::OpenCell()
    {
        // Without a spell set, the next SaveCell writes the cell again.
        editSpell_.reset();
        Refusal->Content.clear();
        CellEditWindow->SetActive(true);
        SpellEditWindow->SetActive(false);
    }

    void CraftEditorAddPanel::OpenSpell(CraftSpellTypes type)
    {
        const auto* spell = CellSettings::SpellAt(*recipe_->StageList.at(stage_), type, editcell_);
        if (!spell)
            return;
        editSpell_ = type;
        CellEditWindow->SetActive(false);
        SpellEditWindow->SetActive(true);
        CubeReward->SetContent(spell->SpellExtraInfo);
    }

    void CraftEditorAddPanel::SaveCell()
    {
        // Only the reward is stored here; ticks and choices in the cell's window are not written.
        if (editSpell_)
            CellSettings::SpellAt(*recipe_->StageList.at(stage_), *editSpell_, editcell_)->SpellExtraInfo =
                CubeReward->Content();
        else if (const auto failure = WriteCell())
        {
            Refusal->Content = failure->Text;
            return;
        }
        OnSaved();
        Close();
    }

    std::optional<Failure> CraftEditorAddPanel::WriteCell() const
    {
        const auto spells = Ticked<CraftSpellTypes>(*Effects);
        CellSettings cell{.Status = Chosen<GridStatusTypes>(*CellStatus),
                          .Characters = Ticked<GridCharacterTypes>(*CellCharacter),
                          .Spells = {spells.begin(), spells.end()},
                          .Content = Chosen<ECellContent>(*GridCellType).value_or(ECellContent::Nothing),
                          .ElementId =
                              Elements->Index() < 0 ? "" : Elements->Options[static_cast<size_t>(Elements->Index())],
                          .State = Chosen<EElementState>(*ElementStatus).value_or(EElementState::NeutralSleep),
                          .Part = Chosen<EArmorPart>(*ArmorPart),
                          .Mark = Chosen<CraftQuestMarkTypes>(*QuestMark).value_or(CraftQuestMarkTypes::Null)};
        const auto& level = ElementLvl->Content();
        const auto [end, error] = std::from_chars(level.data(), level.data() + level.size(), cell.Power);
        // All of the text must be a number that fits uint8_t: 255 passes, 256 is out of range, and
        // 12a stops before its end. Without an element the level isn't checked, as Write doesn't
        // use it then.
        if (cell.Content == ECellContent::Element && (error != std::errc() || end != level.data() + level.size()))
            return Failure{"the level is a whole number from 0 to 255"};
        return cell.Write(*recipe_, stage_, editcell_);
    }
}
