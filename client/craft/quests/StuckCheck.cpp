/*
 * Judges whether the player can still get on with a board and, if not, names the sentence, the
 * deed and the strikes that follow. The constructor picks the goals that matter and scans the
 * cells into flags and a first blocked cell. MakeDeathResolution weighs these in a fixed order,
 * where the first match wins and an empty result means the board is not stuck. For a statistic,
 * ResolveStat and its helpers search the board again for a cell that the deed can act on. The
 * flags are never refreshed, so an object is good only for the board it was built on.
 */
#include "client/craft/quests/StuckCheck.h"

#include "client/craft/flow/CraftCommon.h"
#include "client/craft/quests/panel/CraftRightPanelController.h"
#include "common/craft/BaseReciept.h"
#include "common/texts/TextResource.h"

namespace Trelvane::Client
{
    using enum GridStatusTypes;
    using EDeed = Stuck::EDeed;

    namespace
    {
        constexpr auto MoveOn = GridCharacterTypes::MoveOn, AddOn = GridCharacterTypes::AddOn;

        const auto& TooWeak = TextResource::ТыСлабКакТыПосмелБроситьМнеВызов;
        const auto& Unprotected = TextResource::СТакойЗащитойТвоиМодулиДолгоНеВыдержат;
        const Stuck Walled{&TextResource::НеМожешьУбратьМусорСПоляБоя, EDeed::PickObstacle};

        // In the order of its cells, repeats too.
        Board::Places Around(const Board& board, const Figure& figure)
        {
            Board::Places places;
            for (const auto* cell : figure.CellList)
                std::ranges::copy(board.FindNegHasSomeOne(Board::PlaceOf(*cell)), std::back_inserter(places));
            return places;
        }

        bool HasGold(const Figure& figure)
        {
            return std::ranges::count(figure.CurrentElementConnecting, BoardElement::GoldCubeId, &Element::ID) > 0;
        }
    }

    StuckCheck::StuckCheck(const Board& board, std::span<const Ref<CraftQuestGoals>> goals, bool isLastStage)
        : board_(board), isFullField_(isLastStage && board.Fill.FinishPercent <= 0)
    {
        // Keeps the first statistic goal that is not completed, but the first goal of another kind
        // even when it is; MakeDeathResolution looks at its completion itself.
        for (const auto& goal : goals)
            if (const auto* stat = dynamic_cast<const CraftQuestGoalCollectStat*>(goal.get()))
                statGoal_ = statGoal_ || stat->IsCompleted ? statGoal_ : stat;
            else if (!fillGoal_)
                fillGoal_ = goal.get();
        for (const auto at : Board::AllPlaces())
            if (!board.Has(at, UnUse))
                ScanCell(at);
    }

    void StuckCheck::ScanCell(Position at)
    {
        if (const auto element = board_.ElementAt(at))
        {
            // Only a blocked cell beside an element counts, and the first one found is kept.
            if (const auto blocks = board_.FindNegHasSomeOne(at, {Block}, {MoveOn}); !blocks.empty() && !firstBlock_)
                firstBlock_ = blocks.front();
            // A sleeping element with a free cell next to it that accepts moves is enough.
            canMove_ |= element->State() == EElementState::NeutralSleep &&
                        !board_.FindNegHasSomeOne(at, {Free}, {MoveOn}, {UnUse, Block, Occupied}).empty();
        }
        const auto mark = board_.MarkAt(at);
        // An empty cell with a move mark that no neighbour can serve. It still counts as free
        // below, but not as reachable.
        const bool isUnreachable = mark && mark->IsMove() && !board_.CellAt(at).Cell && !IsReachable(at);
        hasUnreachableMark_ |= isUnreachable;
        if (board_.Has(at, Free) && !board_.Has(at, Block) && !board_.Has(at, ApplyMagic))
        {
            hasFreeCell_ = true;
            hasReachableCell_ |= !isUnreachable;
            hasAddPlace_ |= board_.Has(at, AddOn) && board_.CheckMarksOnCellClick(at);
            // A closed cell matters only when the steps are used up, which is when the check for
            // hammers asks for it.
            hasClosedCell_ |= mark && mark->Type == CraftQuestMarkTypes::Block && board_.Recept->Steps < 1;
        }
    }

    // Looks at the direct neighbours only. One holding an element serves if the element sleeps; an
    // empty one serves unless it accepts moves but no additions.
    bool StuckCheck::IsReachable(Position mark) const
    {
        const auto givesWay = [this](Position at)
        {
            if (board_.Has(at, Block) || board_.Has(at, UnUse))
                return false;
            if (const auto element = board_.ElementAt(at))
                return element->State() == EElementState::NeutralSleep;
            return !board_.Has(at, MoveOn) || board_.Has(at, AddOn);
        };
        return std::ranges::any_of(board_.FindNegAroundHorVer(mark, 1), givesWay);
    }

    // Needs a spell on the first blocked cell; a block without one does not make the board walled
    // in.
    bool StuckCheck::IsWalledIn() const
    {
        return !hasFreeCell_ && firstBlock_ && board_.SpellAt(*firstBlock_);
    }

    std::optional<Stuck> StuckCheck::MakeDeathResolution() const
    {
        const bool hasStock = !board_.ElementsInStock().empty();
        const bool isOutOfReach = !hasReachableCell_ && hasUnreachableMark_;
        if (fillGoal_)
        {
            if (IsWalledIn())
                return Walled;
            const auto isCube = [](const auto& spell) { return spell->SpellType == CraftSpellTypes::ThreeLineCube; };
            // A ThreeLineCube still on the board counts as supply, even with an empty stock.
            const bool hasRunOut = !hasStock && std::ranges::none_of(board_.CraftSpellList, isCube);
            // Once the filling goal is completed, an empty stock no longer matters, but marks out
            // of reach still do.
            if (isOutOfReach || (hasRunOut && !fillGoal_->IsCompleted))
                return Stuck{&TextResource::РазТыНеМожешьДобратьсяДоЭтихМестТоДоНихДоберусьЯ, EDeed::PickGold};
        }
        const bool canAdd = hasAddPlace_ && hasStock && CraftCommon::CanAdd(*board_.Recept);
        // Something could be moved or opened, but there are no steps left to do it. While an
        // element can still be added the player is not stuck.
        if (!canAdd && !isOutOfReach && (canMove_ || hasClosedCell_) && board_.Recept->Steps <= 0)
            return Stuck{&TextResource::ЗакончилисьМолотки, EDeed::Hammers};
        // A statistic is judged only when filling offers no further way: the last stage is full,
        // or there is no filling goal and no cell can be reached.
        if (statGoal_ && (isFullField_ || (!hasReachableCell_ && !fillGoal_)))
            return ResolveStat(*statGoal_);
        return std::nullopt;
    }

    std::optional<Stuck> StuckCheck::ResolveStat(const CraftQuestGoalCollectStat& goal) const
    {
        constexpr int Blow = CraftRightPanelController::HammersInABlow;
        switch (goal.Stat)
        {
        case EStat::Durability:
            if (!hasFreeCell_ && firstBlock_)
                return IsWalledIn() ? std::optional(Walled) : std::nullopt;
            return PowerContest(false);
        case EStat::Strength: return PowerContest(true);
        case EStat::Casin: return Casing();
        case EStat::ThreeLine:
            // Rounds up to whole blows: if a blow were 10 hammers, 21 missing ones would make (21
            // + 9) / 10 = 3 strikes. With enough steps the result is 0.
            return Stuck{.Sentence = &TextResource::НетМолотковНетПобеды,
                         .Deed = EDeed::Hammers,
                         .Strikes = (std::max(0, goal.Amout - board_.Recept->Steps) + Blow - 1) / Blow};
        case EStat::Awakend:
        {
            auto stuck = Wake(TextResource::УТебяМалоСторонниковПотомуЧтоОниВсеПерешлиНаМоюСторону);
            // With nobody left to wake there is no way to the goal, so the deed becomes Doom.
            stuck.Deed = stuck.Target ? EDeed::Wake : EDeed::Doom;
            return stuck;
        }
        default: return std::nullopt;
        }
    }

    // Takes the first match in the board's order, so the same board gives the same cell. Elements
    // under a spell are passed over.
    std::optional<Position> StuckCheck::GetRandomElement(const Board& board)
    {
        for (const auto& element : board.Elements())
            if (element->State() == EElementState::NeutralSleep && element->Elem->Interactable &&
                !board.SpellAt(element->Place()))
                return element->Place();
        return std::nullopt;
    }

    Stuck StuckCheck::Wake(const std::string& sentence) const
    {
        return {&sentence, EDeed::Wake, GetRandomElement(board_)};
    }

    // To calm the strongest evil element, unless evil would still lead without it.
    Stuck StuckCheck::PowerContest(bool skipsCovered) const
    {
        Board::Elem strongest;
        for (const auto& element : board_.Elements())
            if (element->IsEvil() && !(skipsCovered && board_.SpellAt(element->Place())) &&
                (!strongest || element->Elem->Power > strongest->Elem->Power))
                strongest = element;
        // Evil 20 against good 12 leads by 8; calming a strongest element of 10 would turn that,
        // so it is chosen. Against good 5 the lead is 15 and a sleeper is woken instead. The null
        // test comes first because there may be no evil element.
        if (!strongest || board_.EvilPowerS - board_.GoodPowerS > strongest->Elem->Power)
            return Wake(TooWeak);
        return {&TooWeak, EDeed::Calm, strongest->Place()};
    }

    // A golden cube is one more kind of element beside a module.
    Stuck StuckCheck::Casing() const
    {
        const auto isFree = [this](Position at) { return board_.Has(at, Free) && !board_.Has(at, Block); };
        const auto hasElement = [this](Position at) { return board_.ElementAt(at) != nullptr; };
        const auto isOpen = [&](const Ref<Figure>& figure)
        {
            const auto around = Around(board_, *figure);
            // A module is open if it has no gold yet and either a free cell beside it or at least
            // as many elements around as are connected to it.
            return !HasGold(*figure) &&
                   (std::ranges::any_of(around, isFree) ||
                    std::ranges::count_if(around, hasElement) >= std::ssize(figure->CurrentElementConnecting));
        };
        if (std::ranges::none_of(board_.FiguresList, isOpen))
            return MendNeighbours();

        // The search cannot fail, because some module passed isOpen and that demands one without
        // gold. The first such module need not be the open one, so a target may still be lacking
        // below.
        const auto& figure = **std::ranges::find_if(board_.FiguresList, [](const auto& f) { return !HasGold(*f); });
        const auto around = Around(board_, figure);
        const auto isSpare = [&](Position at)
        {
            // Elements already connected to this module are not spare, so the cube never takes the
            // place of one of them.
            const auto isIt = [at](const Element& feeder) { return Position{feeder.X, feeder.Y} == at; };
            return hasElement(at) && std::ranges::none_of(figure.CurrentElementConnecting, isIt);
        };
        // A free cell is preferred, since taking a spare element's cell costs that element.
        auto target = std::ranges::find_if(around, isFree);
        if (target == around.end())
            target = std::ranges::find_if(around, isSpare);
        return target == around.end() ? MendNeighbours() : Stuck{&Unprotected, EDeed::GoldAt, *target};
    }

    Stuck StuckCheck::MendNeighbours() const
    {
        Board::Elem sleeper, weakestEvil;
        for (const auto& figure : board_.FiguresList)
            for (const auto at : Around(board_, *figure))
            {
                const auto element = board_.ElementAt(at);
                // Golden cubes are neither woken nor calmed.
                if (!element || element->IsGoldCube())
                    continue;
                if (element->State() == EElementState::NeutralSleep && !sleeper)
                    sleeper = element;
                if (element->IsEvil() && (!weakestEvil || element->Elem->Power < weakestEvil->Elem->Power))
                    weakestEvil = element;
            }
        // Compares with the weakest evil neighbour, unlike PowerContest. With that one at 5, a
        // lead of 12 would outlast calming it, so the sleeper is woken; a lead of 3 would not, so
        // it is calmed.
        if (sleeper && (!weakestEvil || board_.EvilPowerS - board_.GoodPowerS > weakestEvil->Elem->Power))
            return {&Unprotected, EDeed::Wake, sleeper->Place()};
        // With neither kind of neighbour only the sentence is set, and no cell is named.
        return weakestEvil ? Stuck{&Unprotected, EDeed::Calm, weakestEvil->Place()} : Stuck{&Unprotected};
    }
}
