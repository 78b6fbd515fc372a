#pragma once

#include <array>
#include <map>
#include <set>

#include "base/Random.h"
#include "client/craft/rules/ArmorPiece.h"
#include "client/craft/rules/BoardShow.h"
#include "client/craft/rules/BoardSpell.h"
#include "client/craft/rules/CraftQuestMark.h"
#include "client/craft/rules/EvilKing.h"
#include "client/craft/rules/Figure.h"
#include "common/craft/BaseReciept.h"
#include "common/craft/EStat.h"
#include "common/player/heroes/PlayerSkill.h"

namespace Trelvane::Common
{
    struct BaseCustomReciept;
    struct BaseQuestReciept;
    struct PlayerInventory;
}

namespace Trelvane::Client
{
    // A board as it stood at one moment.
    struct GameBoardRecord
    {
        Ref<BaseQuestStage> Stage;
        std::map<std::string, int> Stock; // with what was on its way to the board
    };

    ENUM(GameStatus, int, IsUnstarted, InProgress, IsPause, IsFinished)

    // How much of the field is filled.
    struct FieldFill
    {
        int TotalFreeCell = 0; // all that can be filled
        int TotalFilledCell = 0;
        int TotalFilledCellNoBlock = 0;
        int TotalBlocks = 0;
        float FinishPercent = 1; // the share that is still empty
    };

    // The forging puzzle with all its rules. It needs no screen:
    //     Board board;
    //     board.Dice.Seed(7);
    //     board.Open(recipe);
    //     board.TryPlace({5, 4}, "MetallRed");
    //     board.Settle();
    // Row 0 is the lowest. What takes time is shown, and waited for, through a BoardShow.
    class Board
    {
    public:
        static constexpr int SizeX = Position::Columns;
        static constexpr int SizeY = Position::Rows;
        static constexpr int EndlessStock = 300; // of an element that a quest does not count

        template <class T>
        using PerCell = std::array<std::array<T, SizeY>, SizeX>;
        using Places = std::vector<Position>;
        using Statuses = std::initializer_list<GridStatusTypes>;
        using Characters = std::initializer_list<GridCharacterTypes>;
        using Elem = Ref<BoardElement>;

    private:
        Ref<CraftBoard> cells_; // shared with the rules of the spells

    public:
        // ---- given before it opens ----
        Random Dice; // all chance of the board
        PlayerSkill Skill;
        Ref<PlayerInventory> Inventory; // the stock of a recipe that is no quest
        std::map<EStat, int> Goals;     // of an armour: a stat that reaches its goal earns a key

        // ---- what is on it ----
        Ref<BaseReciept> Recept; // changed in place: steps, stats, keys
        CraftBoard& RidList;
        std::vector<GridController*> WorkFieldCells;
        std::vector<Ref<Figure>> FiguresList;
        std::vector<Ref<BoardSpell>> CraftSpellList;
        std::vector<Ref<CraftQuestMark>> MarksList;
        std::vector<Ref<ArmorPiece>> baseElementArmors;
        std::map<std::string, int> ExtraElementsAmout; // the stock of a quest
        Abilities Ability{*this};
        EvilKing Evil{*this};

        GameStatus CurrentGameStatus = GameStatus::IsUnstarted;
        bool Initiated = false;
        FieldFill Fill;
        double GoodPowerS = 0;
        double EvilPowerS = 0;
        bool ShowElementsColor = false; // elements differ in it
        bool ShowElementsType = false;
        int ThreeLineAmout = 0;   // steps won since the last praise
        float ThreeLineTimer = 0; // seconds since the last scan

        // ---- what happens ----
        Event<> OnClickCell, OnClickElement, OnClickChip;
        Event<> OnCreateElement, OnCreateEl, OnMoveElement, OnMoveEl, OnCreateModule;
        Event<> OnStartRecalc, OnRecalculate, OnThreeLine, OnThreeLineCube, OnFallHammer, OnChangeSteps;
        Event<const Elem&> OnSealedElement, OnShreder;
        Event<const Elem&, Position> OnCreateElementTemp, OnMoveElementPlace;
        Event<const Elem&, Position, Position> OnMoveElementTemp; // from, to
        Event<const Elem&, EElementState> OnElemenChangeState;
        Event<Position> OnDestroyModule;
        Event<const std::string&, int> OnElementAdded; // to the stock
        Event<> OnLivesCube;                           // one has been broken
        Event<> OnCounted;                             // the stats are new; before OnRecalculate
        Event<EStat> OnKey;
        Event<> OnFilled; // the field of an armour is full

        // For the views of what comes onto the board.
        Event<const Elem&> OnElementMade;
        Event<const Ref<Figure>&> OnFigureMade;
        Event<const Ref<BoardSpell>&> OnSpellMade;
        Event<const Ref<CraftQuestMark>&> OnMarkMade;
        Event<Position, bool> OnModule; // there now, or gone
        Event<> OnField;                // other cells are in use
        Event<> OnCasingChanged, OnElementKinds;

        Board();
        Board(const Board&) = delete;
        virtual ~Board();

        // Takes the recipe and lays its first stage; it is in progress then. The two halves are for the screen,
        // which has things to do between them.
        void Open(Ref<BaseReciept> recipe);
        void Prepare(Ref<BaseReciept> recipe);
        void Begin();

        BoardShow& Shown() const { return *show_; }
        void SetShow(std::unique_ptr<BoardShow> show) { show_ = std::move(show); }
        void Settle() { show_->Settle(); } // without a screen: lets time pass until nothing is left to happen

        // ---- what the player does; false when the rules refuse it ----
        bool CanPlace(Position at) const;
        bool TryPlace(Position at, const std::string& id);
        Elem Summon(Position at, const std::string& id); // its first half: paid for, and the cell is kept for it
        bool IsSummoning() const { return !summoned_.empty(); }
        bool SealSummoned(const Elem& element);                // false: the cell is gone, and it is back in the stock
        Places MoveTargets(const BoardElement& element) const; // where it can go or be used now
        bool TryMove(Position from, Position to);
        bool CanEngrave(Position at) const; // whatever lies on it
        bool TryEngrave(Position at);       // a chip, for a step
        bool TryRemoveModule(Position at);

        // ---- the recipe ----
        BaseCustomReciept* Custom() const; // nullptr when it is of another kind
        BaseQuestReciept* Quest() const;   // puzzles too
        bool HasPerk(std::string_view name) const;
        bool HasPerkWith(std::string_view part) const;
        void ChangeGameStatus(GameStatus status) { CurrentGameStatus = status; }
        void ChangeSteps(int amout, bool chageRealValue);
        void SilentChangeSteps(int amout, bool recalculate);

        int Stock(const std::string& id) const;
        int Left(const std::string& id) const; // the same with what is summoned: a saved board doesn't have that yet
        std::vector<std::string> ElementsInStock() const; // in the recipe's order
        void TakeFromStock(const std::string& id);
        void AddElementToRecept(const std::string& element, int amount);

        // ---- stages ----
        void InitField(const BaseQuestStage& chooStage); // an element stays where the stage has one too
        void DrawFieldCorner(const std::vector<BorderPosition>& borders);
        const std::vector<BorderPosition>& Borders() const { return borders_; }
        void SaveInto(BaseQuestStage& stage) const; // as it lies now: InitField lays exactly that again
        GameBoardRecord Remember() const;
        void ReturnTo(const GameBoardRecord& record); // nothing is counted yet

        // ---- elements; none for an unknown kind ----
        Elem MakeElement(Position at, const std::string& id); // on no cell yet
        Elem PrimalCreateElement(Position at, const std::string& id, EElementState status, uint8_t pow, bool recalc);
        Elem InnerCreateElement(Position at, const std::string& id); // as if the player had placed it, for nothing
        void CreateGoldenCube(Position at);
        void AdvanceCorrosion();
        void RandomFillIn(); // for developers
        void ClearFill();

        // ---- cells ----
        static bool IsOnBoard(int x, int y) { return x >= 0 && x < SizeX && y >= 0 && y < SizeY; }
        static std::optional<Position> Beside(Position at, int dx, int dy);
        static Position PlaceOf(const GridController& cell) { return {cell.Grid.X, cell.Grid.Y}; }
        static const Places& AllPlaces(); // column by column
        GridController& CellAt(Position at) const { return *RidList[at.X][at.Y]; }
        Ref<const CraftBoard> SharedCells() const { return cells_; }
        bool Has(Position at, GridStatusTypes status) const { return CellAt(at).HasStatus(status); }
        bool Has(Position at, GridCharacterTypes character) const;
        Elem ElementAt(Position at) const;
        bool HasChip(Position at) const;
        std::vector<Elem> Elements() const;
        std::vector<Elem> Neighbours(Position at) const;             // beside it, and not blocked
        bool IsBusy(Position at) const { return busy_[at.X][at.Y]; } // something is about to lie there
        void SetBusy(Position at, bool isBusy) { busy_[at.X][at.Y] = isBusy; }

        Places FindNeg(Position at, Statuses forbiddenState = {}, Characters mushavechar = {},
                       bool isCubeArea = false) const; // the ring of eight, or its four sides
        Places FindNegHasSomeOne(Position at, Statuses someStatus = {}, Characters someChar = {},
                                 Statuses forbStatus = {}, Characters forbCharacter = {}) const;
        Places FindNegAroundHorVer(Position at, int size, Statuses forbiddenState = {},
                                   Characters mushavechar = {}) const;
        // Left, below, right and above; none beyond the edge.
        static std::array<std::optional<Position>, 4> AroundAreaCycle(Position at, int round = 0);

        // ---- lines ----
        void ThreeLine();
        std::vector<EElementColor> GetOkColors(Position at) const; // those that would make a line there
        void CheckElementsTypeColors();

        // ---- figures and modules ----
        void BoostSearch();
        void SealFigure(Ref<Figure> figure); // one blow of the hammer, and one for all others that wait for it
        void GraveModule(Position at, bool check);
        void RemoveChip(Position at);
        void DestroyModule(Position at);

        // ---- spells ----
        void CreateSpell(const CraftSpellSaved& spell, int lidBlows = 0);
        void ClearSpells();                         // nothing is paid for them
        Ref<BoardSpell> SpellAt(Position at) const; // the one that acts first of those that cover the cell
        bool BeforeExecuteSpell(const BoardSpell& spell) const;
        void AfterExecuteSpell();
        bool HasObstacles() const; // spells or marks that the good hero could take away

        // ---- marks ----
        void CreateMarks(const std::vector<Mark>& markList, bool savePrevMarks);
        void CreateOneMark(const Mark& mark);
        void DestroyMark(Position at); // and frees the cell
        void ClearMarks(const std::vector<Ref<CraftQuestMark>>& keepList = {});
        Ref<CraftQuestMark> MarkAt(Position at) const;
        bool CheckMarksOnCellClick(Position at) const;
        void CheckMarksOnMove(Places& possibleList, bool creating) const;

        // ---- the parts of an armour ----
        EArmorPart DetectPart(Position at) const;
        float CalculatePartDurab(EArmorPart part) const;
        bool IsTrueCellFromArmPart(Position at, EPartArmor kind) const;
        bool IsFreeCellForAddArmPart(Position at) const;
        bool FitsArmorPiece(Position at, EPartArmor kind) const
        {
            return IsTrueCellFromArmPart(at, kind) && IsFreeCellForAddArmPart(at);
        }
        Ref<ArmorPiece> CreateArmorPartOnGrid(const Places& cells, const BaseElementArmor& piece); // none: no room
        void RemoveArmorPiece(const Ref<ArmorPiece>& piece);

        // ---- statistics ----
        void Recalculate(); // after every change: figures, lines, stats, keys, and the end of a full field
        int CalculateTotalPower(EElementState state) const;
        int StatValue(EStat stat) const;
        float GoalShare(EStat stat) const; // 0 to 1; 0 without a goal

    private:
        friend struct OuterElementController;

        void ReplayThreeLine(float seconds);
        void LayElements(const BaseQuestStage& stage);
        void LayFigures(const std::vector<PlayedFigure>& figures);
        void ChargeMarksAs(const BaseQuestStage& stage);
        BaseQuestStage TurnedBackTo(const BaseQuestStage& then) const;
        std::vector<std::string> StockedKinds() const;
        void Count();
        void CountFill();
        void CountElements();
        void CountCasing();
        void CalculatePartArmorElement(int countElements);
        void GiveKeys();
        Ref<Figure> FigureAt(Position upperLeft) const; // none where there can't be one
        void FindFigureAt(Position upperLeft);
        bool CheckIfItsNewBoost(const std::vector<GridController*>& cells);
        void DestroyFigure(Ref<Figure> figure);
        void ChargeMarks();
        void WakeOnMarks();

        std::unique_ptr<BoardShow> show_;
        std::shared_ptr<char> life_ = std::make_shared<char>(); // elements may outlive their board
        std::vector<BorderPosition> borders_;
        PerCell<bool> busy_{};
        std::vector<Elem> summoned_;
        int slotCasing_ = 0; // without what pieces add
        bool isRecolouring_ = false;
    };
}
