/*
 * Sets up the field for a recipe, then checks and carries out the player's moves on it. Open
 * prepares the cells and the stock before Begin makes the first count. The questions, such as
 * CanPlace and MoveTargets, change nothing; the Try methods ask them again, then pass sealing and
 * moving on to OuterElementController. Placing has two halves, Summon and SealSummoned, and the
 * cell is held busy between them. Stock comes from the recipe's own table for a quest and from the
 * player's inventory otherwise.
 */
#include "client/craft/rules/Board.h"

#include "client/craft/rules/OuterElementController.h"
#include "common/craft/ActionsController.h"
#include "common/craft/BaseCustomReciept.h"
#include "common/craft/BaseQuestReciept.h"
#include "common/craft/CraftCommon.h"
#include "common/equipment/modules/BaseElementTypes.h"
#include "common/player/goods/PlayerInventory.h"

// The recipe on the board, its steps and its stock, and what the player does with them.
namespace Trelvane::Client
{
    using enum GridStatusTypes;
    using enum GridCharacterTypes;

    bool BoardElement::IsSealed() const
    {
        // The link must hold both ways: once the grid's Cell names another element, this one is no
        // longer sealed, though its Grid still points there.
        return Grid && Grid->Cell.get() == this;
    }

    // RidList is initialised from *cells_, so cells_ has to stay declared before it in the class.
    Board::Board() : cells_(MakeRef<CraftBoard>()), RidList(*cells_), show_(std::make_unique<BoardShow>())
    {
        for (const auto at : AllPlaces())
        {
            auto& grid = (RidList[at.X][at.Y] = MakeRef<GridController>())->Grid;
            grid.X = at.X;
            grid.Y = at.Y;
        }
    }

    Board::~Board() = default;

    void Board::Open(Ref<BaseReciept> recipe)
    {
        Prepare(std::move(recipe));
        CurrentGameStatus = GameStatus::InProgress;
        Begin();
    }

    void Board::Prepare(Ref<BaseReciept> recipe)
    {
        Recept = std::move(recipe);
        if (const auto* quest = Quest())
        {
            // The listed elements become endless first and the counted ones are written over them,
            // so an id in both lists ends with its quantity.
            for (const auto& id : quest->ElementsList)
                ExtraElementsAmout[id] = EndlessStock;
            for (const auto& counted : quest->ElementsQuantity)
                ExtraElementsAmout[counted.ElementID] = counted.Quantity;
        }
        // Both this method and Begin take the front stage unchecked, so an empty list gets a
        // default one.
        if (Recept->StageList.empty())
            Recept->StageList.push_back(MakeRef<BaseQuestStage>());
        const auto stage = Recept->StageList.front();
        InitField(*stage);
        DrawFieldCorner(stage->BorderList);
    }

    // The stats are counted, but nothing is set off before the first move.
    void Board::Begin()
    {
        const auto& stage = *Recept->StageList.front();
        CheckElementsTypeColors();
        Initiated = true;
        if (!stage.Played && (Recept->ReceptType == ReceptTypes::Dummy || !stage.Chips.empty()))
            BoostSearch();
        // Going by index and reading the size each time keeps the loop valid even if sealing a
        // figure changes the list. A stage already played seals none.
        for (size_t at = 0; at < FiguresList.size() && !stage.Played; ++at)
            SealFigure(FiguresList[at]);
        CountFill();
        Count();
    }

    // ---- the recipe ----

    BaseCustomReciept* Board::Custom() const
    {
        return dynamic_cast<BaseCustomReciept*>(Recept.get());
    }

    BaseQuestReciept* Board::Quest() const
    {
        return dynamic_cast<BaseQuestReciept*>(Recept.get());
    }

    bool Board::HasPerk(std::string_view name) const
    {
        return Recept && std::ranges::find(Recept->Perks, name) != Recept->Perks.end();
    }

    // A match anywhere in the name is enough, so the "Add" that CanPlace asks for is met by "Add3"
    // too.
    bool Board::HasPerkWith(std::string_view part) const
    {
        return Recept &&
               std::ranges::any_of(Recept->Perks, [part](const auto& perk) { return perk.find(part) != perk.npos; });
    }

    void Board::ChangeSteps(int amout, bool chageRealValue)
    {
        // Without chageRealValue the number stays as it is, yet the events, the marks and the new
        // count still follow as for a real change.
        if (chageRealValue)
            Recept->Steps += amout;
        OnChangeSteps();
        if (amout < 0)
        {
            ChargeMarks();
            OnFallHammer();
        }
        Recalculate();
    }

    void Board::SilentChangeSteps(int amout, bool recalculate)
    {
        // Unlike ChangeSteps this stops at zero: 1 step and an amount of -3 leave 0. The marks are
        // still charged when no step was left to take.
        Recept->Steps = std::max(Recept->Steps + amout, 0);
        OnChangeSteps();
        if (amout < 0)
        {
            ChargeMarks();
            OnFallHammer();
        }
        // A caller that has more to change passes false and counts once at the end, as the
        // explosion in Abilities does.
        if (recalculate)
            Recalculate();
    }

    // ---- the stock ----

    int Board::Stock(const std::string& id) const
    {
        if (Quest())
        {
            // Looked up with find, since an id that the quest doesn't know must count as 0 without
            // getting an entry.
            const auto found = ExtraElementsAmout.find(id);
            return found == ExtraElementsAmout.end() ? 0 : found->second;
        }
        const auto held = Inventory ? Inventory->TryGetElement(id) : nullptr;
        return held ? held->Quantity : 0;
    }

    int Board::Left(const std::string& id) const
    {
        // Summoned elements have left the stock but don't lie on the board yet, so they still
        // count as left: 2 in stock and 1 summoned make 3.
        return Stock(id) + static_cast<int>(std::ranges::count(summoned_, id,
                                                               [](const auto& element) { return element->Elem->ID; }));
    }

    std::vector<std::string> Board::ElementsInStock() const
    {
        auto ids = Recept->ElementsList;
        std::erase_if(ids, [this](const auto& id) { return Stock(id) < 1; });
        return ids;
    }

    void Board::TakeFromStock(const std::string& id)
    {
        // Stock also gives 0 for a missing inventory or entry, so past this check the pointers
        // used below aren't null.
        if (Stock(id) < 1)
            return;
        if (!Quest())
            --Inventory->TryGetElement(id)->Quantity;
        else if (id != BoardElement::GoldCubeId)
            --ExtraElementsAmout[id];
    }

    void Board::AddElementToRecept(const std::string& element, int amount)
    {
        const auto* type = BaseElementTypes::Type(element);
        if (!type)
            return;
        // An id is listed once, however often it comes back. ElementsInStock and RandomFillIn draw
        // on this list.
        if (std::ranges::find(Recept->ElementsList, element) == Recept->ElementsList.end())
            Recept->ElementsList.push_back(element);
        if (Quest())
            ExtraElementsAmout[element] += amount;
        else if (Inventory)
            Inventory->TryAddToInventory(MakeRef<BaseElement>(type->GetNewElement(amount)));
        OnElementAdded(element, amount);
    }

    // ---- what the player does ----

    bool Board::CanPlace(Position at) const
    {
        return CurrentGameStatus == GameStatus::InProgress && HasPerkWith("Add") && Has(at, Free) && !Has(at, Block) &&
               !Has(at, UnUse) && Has(at, AddOn) && !IsBusy(at) && CheckMarksOnCellClick(at);
    }

    bool Board::TryPlace(Position at, const std::string& id)
    {
        const auto element = Summon(at, id);
        return element && SealSummoned(element);
    }

    Board::Elem Board::Summon(Position at, const std::string& id)
    {
        // A refusal comes before anything is changed: no stock is taken, no event is raised and
        // the cell isn't busy.
        if (!CanPlace(at) || Stock(id) < 1 || !BaseElementTypes::Type(id))
            return nullptr;
        // Holds the cell until SealSummoned, as CanPlace and MoveTargets both turn down a busy
        // one.
        SetBusy(at, true);
        TakeFromStock(id);
        OnCreateEl();
        // Corrodes what already lies on the board; the new element is made afterwards and has no
        // part in it.
        AdvanceCorrosion();
        return summoned_.emplace_back(MakeElement(at, id));
    }

    bool Board::SealSummoned(const Elem& element)
    {
        // Off the list before it can go back to the stock, or Left would count it twice for those
        // who hear OnElementAdded.
        std::erase(summoned_, element);
        const auto at = element->Place();
        SetBusy(at, false);
        // The board may have changed since Summon. If the cell is no longer open or the game is
        // over, the element returns to the stock and isn't sealed.
        if (!Has(at, Free) || Has(at, Block) || CellAt(at).Cell || CurrentGameStatus == GameStatus::IsFinished)
        {
            AddElementToRecept(element->Elem->ID, 1);
            element->OnDestroyElement();
            return false;
        }
        ActionsController::OnCraftAction(CraftActionTypes::CreateElement);
        OuterElementController::SealElement(*this, element);
        return true;
    }

    Board::Places Board::MoveTargets(const BoardElement& element) const
    {
        if (!element.IsSealed() || element.IsAwake() || Has(element.Place(), Block) || Recept->Steps < 1)
            return {};
        auto targets = FindNeg(element.Place(), {Block}, {}, true);
        CheckMarksOnMove(targets, false);
        std::erase_if(targets,
                      [this](Position to)
                      {
                          // Two kinds of cell remain: free ones, for which the recipe needs the
                          // "Move" perk, and open shredders, which can be entered without it.
                          if (IsBusy(to))
                              return true;
                          if (Has(to, Free) && HasPerk("Move"))
                              return false;
                          const auto spell = SpellAt(to);
                          return !spell || !spell->IsShreder() || spell->IsClosed();
                      });
        return targets;
    }

    bool Board::TryMove(Position from, Position to)
    {
        const auto element = ElementAt(from);
        // The list of targets is made anew, so a move picked earlier fails if its cell has become
        // busy or the last step is gone.
        if (!element || CurrentGameStatus != GameStatus::InProgress || !std::ranges::count(MoveTargets(*element), to))
            return false;
        if (Has(to, ApplyMagic))
        {
            ActionsController::OnCraftAction(CraftActionTypes::MoveElement);
            CellAt(to).OnUse(element);
        }
        else
            OuterElementController::MoveToGrid(*this, element, to, false);
        return true;
    }

    bool Board::CanEngrave(Position at) const
    {
        return CurrentGameStatus == GameStatus::InProgress && HasPerk("Slot2") && !Has(at, UnUse) && Has(at, MoveOn) &&
               Has(at, AddOn);
    }

    bool Board::TryEngrave(Position at)
    {
        // CanEngrave doesn't ask whether the cell is free or a step remains, so its yes is no
        // promise that this succeeds.
        if (!CanEngrave(at) || !Has(at, Free) || Has(at, Block) || IsBusy(at) || Recept->Steps < 1)
            return false;
        OnCreateModule();
        SilentChangeSteps(-1, false);
        GraveModule(at, true);
        return true;
    }

    bool Board::TryRemoveModule(Position at)
    {
        // Unlike engraving, taking a module out doesn't ask for a step.
        if (CurrentGameStatus != GameStatus::InProgress || !HasPerk("Slot2") || !HasChip(at) || IsBusy(at) ||
            Has(at, Block))
            return false;
        DestroyModule(at);
        return true;
    }

    // ---- elements ----

    Board::Elem Board::MakeElement(Position at, const std::string& id)
    {
        const auto* type = BaseElementTypes::Type(id);
        if (!type)
        {
            Log::Error("The board knows no element " + id);
            return nullptr;
        }
        auto element = MakeRef<BoardElement>();
        auto& record = *element->Elem;
        record.ID = type->Name;
        record.Type = type->Type;
        record.ColorType = type->ColorType;
        record.Interactable = !element->IsGoldCube();
        record.X = at.X;
        record.Y = at.Y;
        OuterElementController::Follow(*this, *element);
        // Listeners get an element with its record filled but not yet sealed; the callers do that
        // later, and for a summoned one it may never happen.
        OnElementMade(element);
        return element;
    }

    Board::Elem Board::PrimalCreateElement(Position at, const std::string& id, EElementState status, uint8_t pow,
                                           bool recalc)
    {
        const auto element = MakeElement(at, id);
        if (!element)
            return nullptr;
        // The power is in the record before sealing, so a count made on the way sees the right
        // value.
        element->Elem->Power = pow;
        OuterElementController::PrimalSealElement(*this, element, status, recalc);
        return element;
    }

    Board::Elem Board::InnerCreateElement(Position at, const std::string& id)
    {
        const auto element = MakeElement(at, id);
        if (element)
            OuterElementController::SealElement(*this, element);
        return element;
    }

    void Board::CreateGoldenCube(Position at)
    {
        // Whatever lay there is destroyed, not given back, and the cube isn't taken from the
        // stock.
        if (const auto before = ElementAt(at))
            Common::CraftCommon::DestroyElement(before);
        InnerCreateElement(at, BoardElement::GoldCubeId);
    }

    void Board::AdvanceCorrosion()
    {
        for (const auto& element : Elements())
            if (element->IsSealed())
                OuterElementController::AddCorrosion(*this, *element);
    }

    void Board::RandomFillIn()
    {
        constexpr int Tries = 100;
        // These are 100 draws, not 100 elements. A draw that hits a taken or blocked cell is
        // spent, so gaps can remain, and a full field still ends the loop. Nothing is taken from
        // the stock.
        for (int count = 0; count < Tries && !WorkFieldCells.empty() && !Recept->ElementsList.empty(); ++count)
            if (const auto at = PlaceOf(*Dice.Pick(WorkFieldCells)); Has(at, Free) && !Has(at, Block) && !IsBusy(at))
                PrimalCreateElement(at, Dice.Pick(Recept->ElementsList), EElementState::NeutralSleep, 0, true);
        Recalculate();
    }

    void Board::ClearFill()
    {
        for (const auto& element : Elements())
            Common::CraftCommon::DestroyElement(element);
        for (const auto at : AllPlaces())
            RemoveChip(at);
        AfterExecuteSpell(); // glass goes on blocking its cell
        Recalculate();
    }
}
