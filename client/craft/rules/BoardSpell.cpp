/*
 * Lays shreders, glass, cubes and module triggers on the board and carries out what follows when
 * they break or swallow something. A BoardSpell holds a rule_ object that calls back through
 * OnDestroy, OnExecuteElement or OnExecuteAction; the spell then changes the board and its steps
 * and has the effects shown. Board::CreateSpell builds one and lists it in CraftSpellList, and
 * Remove takes it out again and clears what it left on its cells. Where spells share a cell, the
 * one with the lowest Priority is on top.
 */
#include "client/craft/rules/BoardSpell.h"

#include "client/craft/rules/Board.h"
#include "common/craft/CraftCommon.h"
#include "common/craft/Shreder.h"
#include "common/craft/ThreeLineCube.h"
#include "common/equipment/modules/BaseElementTypes.h"

namespace Trelvane::Client
{
    using Kind = CraftSpellTypes;
    using enum GridStatusTypes;

    namespace
    {
        template <class T>
        void AddOnce(std::vector<T>& list, T value)
        {
            if (!std::ranges::count(list, value))
                list.push_back(value);
        }

        const BaseElementType& RewardOf(const std::string& name)
        {
            const auto& types = BaseElementTypes::ElementsTypesList();
            // The list of types must not be empty. No name means the type with the greatest
            // Anomality, the first of them on a tie, and an unknown name falls back to the first
            // type.
            if (name.empty())
                return **std::ranges::max_element(types, {}, &BaseElementType::Anomality);
            const auto named = std::ranges::find(types, name, &BaseElementType::Name);
            return named == types.end() ? *types.front() : **named;
        }
    }

    Ref<BoardSpell> BoardSpell::Create(Board& board, const CraftSpellSaved& saved)
    {
        const auto isOnBoard = [](Common::Position at) { return Board::IsOnBoard(at.X, at.Y); };
        // Later code uses Position.front() and CellAt unchecked, so a spell with no cells, or with
        // one off the board, is refused here. ThreeLine and ActionTrigger would otherwise fall
        // into the last branch of Lay and become module triggers.
        if (saved.SpellType == Kind::ThreeLine || saved.SpellType == Kind::ActionTrigger ||
            saved.OccupideCell.empty() || !std::ranges::all_of(saved.OccupideCell, isOnBoard))
            return nullptr;
        auto spell = MakeRef<BoardSpell>(board, saved);
        spell->Lay(saved.SpellExtraInfo);
        return spell;
    }

    BoardSpell::BoardSpell(Board& board, const CraftSpellSaved& saved)
        : Position(saved.OccupideCell), SpellType(saved.SpellType), board_(board)
    {
    }

    void BoardSpell::Lay(const std::string& reward)
    {
        const auto cells = board_.SharedCells();
        if (IsShreder())
        {
            auto shrederSpell = std::make_unique<Shreder>(Position, cells);
            shrederSpell->IsClosed = IsClosed();
            shrederSpell->OnExecuteElement.Add(this, &BoardSpell::OnSwallowed);
            // The blows a lid takes before it opens: four for a big one, one for a small one. An
            // open shreder has none to count.
            maxCount = SpellType == Kind::ShrederBigClosed ? 4 : SpellType == Kind::ShrederSmallClosed ? 1 : 0;
            for (const auto at : Position)
            {
                // UnUse ends any line that would run across these cells.
                AddOnce(board_.CellAt(at).Grid.Status, UnUse);
                AddOnce(board_.CellAt(at).Grid.Character, GridCharacterTypes::MoveOn);
            }
            rule_ = std::move(shrederSpell);
        }
        else if (IsGlass())
        {
            auto glassCube = std::make_unique<ThreeLineGlassBlock>(Position, cells);
            glassCube->IsStrongGlass = SpellType == Kind::ThreeLineGlassBlockStrong;
            rule_ = std::move(glassCube);
        }
        else if (SpellType == Kind::ThreeLineCube)
        {
            auto cube = std::make_unique<ThreeLineCube>(Position, cells);
            cube->CubeReward = reward;
            rule_ = std::move(cube);
        }
        else if (SpellType == Kind::ThreeLineCubeBlock)
            rule_ = std::make_unique<ThreeLineCubeBlock>(Position, cells);
        else
        {
            // Whatever kind is not named above ends here, so a new kind needs its own branch
            // before this one.
            auto sourceTrig = std::make_unique<ActionTriggerCreateModule>(Position, cells);
            sourceTrig->OnExecuteAction.Add(this, [this](Common::Position at) { board_.GraveModule(at, false); });
            rule_ = std::move(sourceTrig);
        }
        Priority = rule_->SpellPriority;
        rule_->OnDestroy.Add(this, &BoardSpell::DestroySpell);
    }

    bool BoardSpell::IsShreder(CraftSpellTypes type)
    {
        // Closed kinds count as shreders too, so code that cares about the lid has to ask IsClosed
        // as well.
        return type == Kind::ShrederSmall || type == Kind::ShrederBig || IsClosed(type);
    }

    bool BoardSpell::IsClosed(CraftSpellTypes type)
    {
        return type == Kind::ShrederSmallClosed || type == Kind::ShrederBigClosed;
    }

    Kind BoardSpell::OpenKind() const
    {
        // Only of use for closed kinds: anything but ShrederBigClosed answers ShrederSmall.
        return SpellType == Kind::ShrederBigClosed ? Kind::ShrederBig : Kind::ShrederSmall;
    }

    bool BoardSpell::IsGlass() const
    {
        return SpellType == Kind::ThreeLineGlassBlock || SpellType == Kind::ThreeLineGlassBlockStrong;
    }

    bool BoardSpell::IsObstacle(CraftSpellTypes type)
    {
        return type == Kind::ThreeLineGlassBlock || type == Kind::ThreeLineGlassBlockStrong ||
               type == Kind::ThreeLineCube || type == Kind::ThreeLineCubeBlock;
    }

    CraftSpellSaved BoardSpell::Saved() const
    {
        const auto* cube = dynamic_cast<const ThreeLineCube*>(rule_.get());
        // The lid of one that has been struck for the last time is about to open.
        const auto kind = !IsClosed() || currentCount < maxCount ? SpellType : OpenKind();
        // A ShrederBigClosed with 3 of its 4 blows is saved closed, with 4 of 4 as ShrederBig.
        return {kind, cube ? cube->CubeReward : "", Position};
    }

    void BoardSpell::RefreshSpell()
    {
        if (!IsObstacle())
            return;
        // When the top spell of a cell is removed, it takes Block with it. AfterExecuteSpell calls
        // this for the spells that are left, so one lying beneath blocks the cell again.
        AddOnce(board_.CellAt(Position.front()).Grid.Status, Block);
        rule_->Refresh();
    }

    void BoardSpell::DestroySpell()
    {
        // Remove erases the spell from CraftSpellList, which may hold the last reference; self
        // keeps it alive to the end of the method.
        const auto self = shared_from_this();
        if (isRemoved_)
            return;
        if (!IsObstacle())
            return Remove();
        // Only the spell that SpellAt finds on top goes on to break. One beneath it stays whole,
        // so a single blow does not clear the pile.
        if (!board_.BeforeExecuteSpell(*this))
            return;

        if (IsGlass())
            BreakGlass();
        else if (SpellType == Kind::ThreeLineCube)
            BreakGoldCube();
        else
        {
            Remove();
            board_.Shown().Play(EMoment::SilverCubeBreaks, Position.front());
            board_.SilentChangeSteps(SilverSteps, false);
            board_.Shown().Play(EMoment::StepsWon, Position.front());
            board_.OnThreeLineCube();
        }
        board_.AfterExecuteSpell();
    }

    void BoardSpell::BreakGoldCube()
    {
        // The reward refers to an entry in the list of types and not to the temporary that Saved
        // returns, so it can still be used after Remove.
        const auto& reward = RewardOf(Saved().SpellExtraInfo);
        Remove();
        board_.Shown().Play(EMoment::GoldCubeBreaks, Position.front());
        if (isLives)
            board_.OnLivesCube();
        else
        {
            board_.AddElementToRecept(reward.Name, CubeElements);
            board_.Shown().Reward(Position.front(), reward.Name);
            // The stock may have gained a new colour or structure, and the flags for showing them
            // count the stock too.
            board_.CheckElementsTypeColors();
        }
        board_.OnThreeLineCube();
    }

    void BoardSpell::BreakGlass()
    {
        board_.Shown().Play(EMoment::GlassBreaks, Position.front());
        if (SpellType == Kind::ThreeLineGlassBlock)
            return Remove();
        // The rule and the spell each keep the strength, so both change together. Strong glass
        // thus takes two breaks: the first leaves plain glass, the second removes it.
        static_cast<ThreeLineGlassBlock&>(*rule_).IsStrongGlass = false;
        SpellType = Kind::ThreeLineGlassBlock;
        OnChange();
    }

    void BoardSpell::Remove()
    {
        const auto self = shared_from_this();
        // Marked before anything else, so a second call, or a handler that leads back here, does
        // nothing.
        if (std::exchange(isRemoved_, true))
            return;
        std::erase(board_.CraftSpellList, self);
        if (IsObstacle())
            std::erase(board_.CellAt(Position.front()).Grid.Status, Block);
        if (IsShreder())
        {
            static_cast<Shreder&>(*rule_).IsClosed = true; // somebody may hold it a while longer
            for (const auto at : Position)
            {
                auto& cell = board_.CellAt(at);
                // The cell holds a bare pointer to the rule, which would dangle once the spell is
                // gone.
                std::erase(cell.SpellOn, rule_.get());
                std::erase(cell.Grid.Status, UnUse);
                std::erase(cell.Grid.Status, ApplyMagic);
                AddOnce(cell.Grid.Status, Free);
                AddOnce(cell.Grid.Character, GridCharacterTypes::AddOn);
            }
            // Drawn after the loop, when all the cells have their new status.
            board_.DrawFieldCorner(board_.Borders());
        }
        OnRemoved();
    }

    bool BoardSpell::StrikeLid()
    {
        // A blow counts only in a running game with a step left to pay for it, and not once the
        // lid has had its full number. False tells the caller that nothing was spent.
        if (!IsClosed() || currentCount >= maxCount || board_.Recept->Steps < 1 ||
            board_.CurrentGameStatus != GameStatus::InProgress)
            return false;
        // Even the last blow leaves the lid shut. OpenWhenStruck opens it in a separate call, and
        // in between Saved already treats it as open.
        ++currentCount;
        board_.SilentChangeSteps(-1, true);
        return true;
    }

    void BoardSpell::OpenWhenStruck()
    {
        if (isRemoved_ || !IsClosed() || currentCount < maxCount)
            return;
        // From here on IsClosed answers false, so calling this again changes nothing.
        SpellType = OpenKind();
        static_cast<Shreder&>(*rule_).IsClosed = false;
        OnChange();
    }

    // A closed one takes what an explosion pushes in, too; then it costs no step.
    void BoardSpell::Swallow(const Ref<ElementController>& element)
    {
        const auto self = shared_from_this();
        // An element destroyed directly does not pass through OnSwallowed, which is where the step
        // is spent.
        if (IsClosed())
            Common::CraftCommon::DestroyElement(element);
        else
            rule_->Execute(element);
    }

    void BoardSpell::OnSwallowed(Ref<ElementController> element)
    {
        const auto self = shared_from_this();
        OnSwallow(element);
        // The cast is not checked, so whatever a shreder swallows must be a BoardElement.
        board_.OnShreder(std::static_pointer_cast<BoardElement>(element));
        board_.Shown().Play(EMoment::StepSpent, Position.front());
        board_.SilentChangeSteps(-1, true);
    }

    // ---- the board's list of them ----

    void Board::CreateSpell(const CraftSpellSaved& spell, int lidBlows)
    {
        if (const auto made = BoardSpell::Create(*this, spell))
        {
            // On a custom board a golden cube leads to OnLivesCube in BreakGoldCube and adds no
            // elements to the stock.
            made->isLives = Custom() && made->SpellType == Kind::ThreeLineCube;
            // Lay has set maxCount inside Create, so the clamp has to come after it. For a small
            // lid 7 blows become 1, and a negative number becomes 0.
            made->currentCount = std::clamp(lidBlows, 0, made->maxCount);
            // Listed before OnSpellMade, so a handler can already find it through SpellAt.
            CraftSpellList.push_back(made);
            OnSpellMade(made);
        }
    }

    void Board::ClearSpells()
    {
        // Walks a copy, since Remove erases from the list itself.
        for (const auto& spell : std::vector(CraftSpellList))
            spell->Remove();
    }

    Ref<BoardSpell> Board::SpellAt(Position at) const
    {
        Ref<BoardSpell> first;
        // Only a strictly lower Priority takes over, so of equals the one listed first stays on
        // top.
        for (const auto& spell : CraftSpellList)
            if (std::ranges::count(spell->Position, at) && (!first || spell->Priority < first->Priority))
                first = spell;
        return first;
    }

    bool Board::BeforeExecuteSpell(const BoardSpell& spell) const
    {
        return SpellAt(spell.Position.front()).get() == &spell;
    }

    void Board::AfterExecuteSpell()
    {
        for (const auto& spell : CraftSpellList)
            spell->RefreshSpell();
    }

    bool Board::HasObstacles() const
    {
        // Big shreders and module triggers do not count as obstacles, nor do marks that neither
        // move nor charge.
        const auto isSmall = [](const auto& spell)
        {
            return spell->IsObstacle() || spell->SpellType == Kind::ShrederSmall ||
                   spell->SpellType == Kind::ShrederSmallClosed;
        };
        return std::ranges::any_of(CraftSpellList, isSmall) ||
               std::ranges::any_of(MarksList, [](const auto& mark) { return mark->IsMove() || mark->IsCharging(); });
    }
}
