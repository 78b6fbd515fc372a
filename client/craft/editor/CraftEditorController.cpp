/*
 * Shows one stage of the chosen recipe as a grid of cell views and turns clicks and keys into
 * changes of that recipe. InitStage is the centre: it clears the old views, sets the recipe and
 * stage number that Stage() reads, completes the grid records, then makes the views and draws the
 * borders. Later changes go into the recipe first and are then redrawn from it by ResetCells or
 * DrawBorders. While no stage is shown, views_ holds no views and IsStageChoose is false.
 */
#include "client/craft/editor/CraftEditorController.h"

#include "base/Records.h"
#include "client/craft/animation/GlobalTime.h"
#include "client/craft/board/CellCover.h"
#include "client/craft/board/CraftBackGroundPartController.h"
#include "client/craft/board/ElementShadow.h"
#include "client/craft/editor/CraftEditorFieldDrawController.h"
#include "client/dev/DeveloperToggle.h"
#include "common/craft/BaseCustomReciept.h"
#include "common/equipment/ArmorPart.h"
#include "common/equipment/modules/BaseElementTypes.h"
#include "platform/input/Input.h"

// The editor's board. Its lists and files are in CraftEditorRecipes.cpp.
namespace Trelvane::Client
{
    RECORDS(CraftEditorRow, CraftEditorController)

    namespace
    {
        constexpr int UsualArea = 5; // cells to each side that a new stage has in use

        const std::vector<GridCharacterTypes> BothWays{GridCharacterTypes::AddOn, GridCharacterTypes::MoveOn};

        bool IsAt(const auto& record, Position at)
        {
            return Position{record.X, record.Y} == at;
        }

        BaseGrid Unused(Position at)
        {
            return {{at.X, at.Y}, {GridStatusTypes::UnUse}, BothWays};
        }

        // A cell for every place, column by column.
        void Complete(BaseQuestStage& stage)
        {
            // Afterwards each place has exactly one record, which CellOf relies on. Missing ones
            // come in as out of use, of doubles the first stays, and records off the board are
            // dropped.
            std::vector<BaseGrid> cells;
            for (const auto at : Board::AllPlaces())
            {
                const auto known =
                    std::ranges::find_if(stage.GridList, [at](const auto& cell) { return IsAt(cell, at); });
                cells.push_back(known == stage.GridList.end() ? Unused(at) : *known);
            }
            stage.GridList = std::move(cells);
        }

        // Complete must have run on the stage, as a place without a record isn't provided for.
        BaseGrid& CellOf(BaseQuestStage& stage, Position at)
        {
            return *std::ranges::find_if(stage.GridList, [at](const auto& cell) { return IsAt(cell, at); });
        }
    }

    // ---- its life ----

    void CraftEditorController::OnWake()
    {
        I = this;
        AddInfoPanel->OnSaved.Add(this, &CraftEditorController::ResetCells);
        for (const auto kind : ValuesOf<BorderTypesE>())
            Corner->Add({NameOf(kind)});
        Corner->SetSilently(0);
    }

    void CraftEditorController::OnStart()
    {
        // Without the rights nothing is loaded and the editor is left at once.
        if (!DeveloperToggle::HasRights())
            return Exit();
        Steps->SetContent("0");
        for (const auto& size : {SizeX, SizeY})
            size->SetContent(std::to_string(UsualArea));
        Report(Recipes.ReloadReciepts());
        Delay(1, [this] { OpenWelcomWindow(); });
    }

    void CraftEditorController::OnFrame()
    {
        if (TextInput::Active())
            return;
        if (Input::WentUp(EKey::F11))
            SaveAllReciepts();
        if (Input::WentUp(EKey::F3))
            FlipCorner();
        if (Input::WentUp(EKey::I))
            ClearStatuses();
    }

    void CraftEditorController::OnLateFrame()
    {
        if (Room->Size() == room_)
            return;
        room_ = Room->Size();
        const auto board = CellCover::Size * Vector2{Board::SizeX, Board::SizeY};
        // The smaller ratio keeps the whole board inside the room.
        CellUI->GetTransform().SetScale(std::min(room_.X / board.X, room_.Y / board.Y));
        // For cells 100 wide, ten of them and a scale of 0.5 this is (100 - 1000) / 2 * 0.5 =
        // -225: half the scaled board to the left, and half a cell back.
        CellUI->GetComponent<Rectangle>()->SetPosition(
            (CellCover::Size - board) / 2 * CellUI->GetTransform().Scale().X); // the middle of the first cell
    }

    // ---- stages ----

    void CraftEditorController::ClearField()
    {
        // The link is emptied before its view is destroyed, so a null in views_ stands for no
        // view.
        for (auto& column : views_)
            for (auto& view : column)
                if (view)
                    std::exchange(view, nullptr)->DestroyObject();
        IsStageChoose = false;
        // The panel may still point to a cell of the stage that goes away.
        AddInfoPanel->Close();
    }

    void CraftEditorController::InitStage(const Ref<BaseReciept>& rec, int stage)
    {
        // Clearing comes before the check, so a wrong number leaves an empty board, with Reciept
        // and StageChoose unchanged.
        ClearField();
        if (stage < 0 || static_cast<size_t>(stage) >= rec->StageList.size())
            return Log::Warning("Error");
        Reciept = rec;
        StageChoose = stage;
        IsStageChoose = true;
        // Writes into the recipe itself: merely showing a stage fills in its missing records.
        Complete(Stage());
        for (const auto at : Board::AllPlaces())
        {
            auto& view = *(views_[at.X][at.Y] = Clone(CellPref, {.Parent = CellUI}));
            view.GetObject().Name = fmt::format("Cell_{}_{}", at.X, at.Y);
            view.At = at;
            view.SetActive(true);
            CellCover::Put(view, CellCover::LocalOf(at));
        }
        // Comes after the loop, as the borders are placed by the views' positions.
        DrawBorders();
        ResetCells();
    }

    void CraftEditorController::ChooseStage(int index)
    {
        InitStage(Reciept, index);
    }

    void CraftEditorController::OnClickAddStage()
    {
        AddStage(true, UsualArea, UsualArea);
    }

    void CraftEditorController::AddStage(bool refresh, int sizeX, int sizeY)
    {
        if (!Reciept)
            return Log::Warning("NULL");
        auto& stage = *Reciept->StageList.emplace_back(MakeRef<BaseQuestStage>());
        Complete(stage);
        const int middleX = Board::SizeX / 2, middleY = Board::SizeY / 2;
        // Halves are rounded down: a size of 5 gives 2, so the columns from middleX - 2 to middleX
        // + 1 are freed, four in all.
        const int halfX = sizeX / 2, halfY = sizeY / 2;
        // A size that doesn't fit the board frees nothing, and the new stage starts wholly out of
        // use.
        if (halfX <= middleX && halfY <= middleY)
            for (auto& cell : stage.GridList)
                if (cell.X >= middleX - halfX && cell.X < middleX + halfX && cell.Y >= middleY - halfY &&
                    cell.Y < middleY + halfY)
                    cell.Status = {GridStatusTypes::Free};
        ChooseStage(static_cast<int>(Reciept->StageList.size()) - 1);
        if (refresh)
            RefreshMainWindowInfo();
        CloseWelcomWindow();
    }

    // index must be that of an existing stage, as erase doesn't check it. The first stage is shown
    // next; when none is left, the board stays empty.
    void CraftEditorController::DeleteStage(int index)
    {
        ClearField();
        Reciept->StageList.erase(Reciept->StageList.begin() + index);
        if (!Reciept->StageList.empty())
            ChooseStage(0);
        RefreshMainWindowInfo();
        CloseWelcomWindow();
    }

    // ---- cells ----

    void CraftEditorController::ResetCells()
    {
        for (const auto& column : views_)
            for (const auto& view : column)
                if (view)
                    ShowCell(*view);
    }

    void CraftEditorController::ShowCell(CraftEditorCell& cell) const
    {
        constexpr float alpha = 0.3F;
        constexpr Vector2 chipSize{96, 96};

        const auto at = cell.At;
        auto& stage = Stage();
        // One UnUse among several statuses is enough for red.
        const bool isUnused = std::ranges::count(CellOf(stage, at).Status, GridStatusTypes::UnUse) > 0;
        cell.Plate->Color = (isUnused ? Color::Red : Color::Green).WithAlpha(alpha);
        cell.Label->Content = LabelOf(at);

        // Otherwise each redraw would put another picture on top of the last.
        cell.OnCell->DestroyChildrenNow();
        const auto& element = stage.Elements[at.X][at.Y];
        const bool isModule = std::ranges::any_of(stage.Chips, [at](const auto& chip) { return IsAt(chip, at); });
        if (element)
            GlobalTime::CreateElement(*cell.OnCell, NameOf(element->Type) + NameOf(element->ColorType));
        else if (isModule)
            GlobalTime::CreateImage(cell.GetTransform().Position().XY(), *cell.OnCell, "Craft/Board/Chip")
                .Area()
                .SetSize(chipSize);
    }

    // The armour's part, -1 outside of them; in a quest its mark, too; then the spells.
    std::string CraftEditorController::LabelOf(Position at) const
    {
        std::string label = "-1";
        if (const auto* custom = dynamic_cast<const BaseCustomReciept*>(Reciept.get()))
            for (const auto& part : custom->PartsPosition)
                if (std::ranges::count(part->Position, at))
                    label = NameOf(part->ArmorPartType);
        if (dynamic_cast<const BaseQuestReciept*>(Reciept.get()))
        {
            const auto& marks = Stage().Marks;
            const auto mark = std::ranges::find_if(marks, [at](const auto& one) { return IsAt(one, at); });
            label += fmt::format(":{0}:", mark == marks.end() ? TextResource::Nomark : NameOf(mark->MarkType));
        }
        // Named on every cell they cover, not only where they begin.
        for (const auto& spell : Stage().Spells)
            if (std::ranges::count(spell.OccupideCell, at))
                label += fmt::format("\n {0}: {1}", TextResource::Spells, NameOf(spell.SpellType));
        return label;
    }

    void CraftEditorController::SetStatus(const CraftEditorCell& cell, GridStatusTypes status)
    {
        auto& record = CellOf(Stage(), cell.At);
        // Any earlier choice of characters is lost with the click.
        record.Character = BothWays;
        record.Status = {status};
        ResetCells();
    }

    void CraftEditorController::ClearStatuses()
    {
        // The key works at any time, also when Stage() has nothing to return.
        if (!IsStageChoose)
            return;
        for (auto& cell : Stage().GridList)
            cell = Unused({cell.X, cell.Y});
        ResetCells();
    }

    void CraftEditorController::OpenCell(const CraftEditorCell& cell)
    {
        if (!EditCorner)
            return AddInfoPanel->InitCell(Reciept, static_cast<size_t>(StageChoose), cell.At);
        // A cell holds one piece: None takes it away, another kind replaces it or is added.
        auto& borders = Stage().BorderList;
        const auto known = std::ranges::find_if(borders, [&](const auto& piece) { return IsAt(piece, cell.At); });
        if (ChoosedCorner == BorderTypesE::None)
        {
            if (known == borders.end())
                return;
            borders.erase(known);
        }
        else if (known != borders.end())
            known->BorderType = ChoosedCorner;
        else
            borders.push_back({cell.At.X, cell.At.Y, ChoosedCorner});
        DrawBorders();
    }

    // ---- what is drawn around the cells ----

    void CraftEditorController::DrawBorders()
    {
        const auto* quest = Quest();
        Borders->DrawField([this](Position at) { return views_[at.X][at.Y]->GetTransform().Position().XY(); },
                           Stage().BorderList, quest ? quest->Background.get() : nullptr);
    }

    void CraftEditorController::ChooseCorner(int cornType)
    {
        // The number is cast unchecked, so it must be one of BorderTypesE. A choice also switches
        // to border mode, without F3.
        ChoosedCorner = static_cast<BorderTypesE>(cornType);
        EditCorner = true;
        Notice->Content = "Borders: " + NameOf(ChoosedCorner);
    }

    void CraftEditorController::FlipCorner()
    {
        EditCorner = !EditCorner;
        Notice->Content = EditCorner ? "Borders: " + NameOf(ChoosedCorner) : "Cells";
    }

    void CraftEditorController::SetBackground()
    {
        auto* quest = Quest();
        if (!quest || !IsStageChoose)
            return;
        RecieptBackground background;
        background.Name = BackName->Content();
        for (const auto& [field, value, end] : {std::tuple(&BackXLeft, &background.Part1X, Board::SizeX),
                                                {&BackYLeft, &background.Part1Y, Board::SizeY},
                                                {&BackXRight, &background.Part2X, Board::SizeX},
                                                {&BackYRight, &background.Part2Y, Board::SizeY}})
        {
            // All four go into the local background first, so one bad number leaves the quest's
            // old one in place. Valid are 0 up to the board's size less one.
            const auto number = NumberIn(**field, 0, end - 1);
            if (!number)
                return;
            *value = static_cast<uint8_t>(*number);
        }
        if (CraftBackGroundPartController::I)
            CraftBackGroundPartController::I->DestroyObject();
        quest->Background = MakeRef<RecieptBackground>(background);
        DrawBorders();
    }

    void CraftEditorController::MoveField()
    {
        if (!IsStageChoose)
            return;
        // The records at X 0 go before the rest move, or they would end up off the board: (0, 4)
        // is dropped and (1, 4) becomes (0, 4).
        const auto toTheLeft = [](auto& records)
        {
            std::erase_if(records, [](const auto& record) { return record.X == 0; });
            for (auto& record : records)
                --record.X;
        };
        toTheLeft(Stage().GridList);
        toTheLeft(Stage().BorderList);
        // Showing the stage again lets Complete fill the last column, now without records, with
        // unused cells. Elements, chips, marks and spells keep their places.
        ChooseStage(StageChoose);
    }
}
