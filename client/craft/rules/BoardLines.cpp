/*
 * Walks the board place by place, looks along +x and then +y for runs of at least three matching
 * elements, gives the runs it finds new colours and pays steps for them. Board::ThreeLine drives
 * it: one LineScan makes one pass, and when a pass has matched or put off a line, ReplayThreeLine
 * books another, so the chain ends with a pass that finds nothing. The board's isRecolouring_ flag
 * is shared by both and keeps ThreeLine from starting while a run is half recoloured.
 */
#include <bitset>

#include "client/craft/rules/Board.h"
#include "common/craft/ActionsController.h"
#include "common/craft/CraftCommon.h"
#include "common/equipment/modules/BaseElementTypes.h"

// Three of a colour in a row: they win steps and take new colours.
namespace Trelvane::Client
{
    using enum EElementColor;

    namespace
    {
        constexpr size_t ShortestLine = 3;
        // An arm is counted without the corner it leaves from, so the smallest corner, a line of
        // three with an arm of two, covers five cells.
        constexpr size_t ShortestArm = 2;
        constexpr int MostSteps = 3; // a longer line wins nothing
        constexpr float RescanSeconds = 2;
        constexpr int ColorsInGroup = 3;

        // A mixed colour flashes in one of its two.
        EElementColor checkColor(EElementColor color)
        {
            return color == BlueRed ? Blue : color == BlueYellow ? Yellow : color == RedYellow ? Red : color;
        }

        // One pass over the board. A golden cube that it leaves starts another one, with a set of its own.
        class LineScan
        {
        public:
            using Run = std::vector<Board::Elem>;

            LineScan(Board& board, bool& isRecolouring)
                : board_(board), isRecolouring_(isRecolouring), hasCorners_(board.HasPerk("Chronograph2"))
            {
            }

            // True when lines may be left, or may have come of the new colours.
            bool Scan()
            {
                // The vertical look needs a true answer from the horizontal one. After a match the
                // start has a new colour, and after a clash with a matched element the place waits
                // for the next pass.
                for (const auto at : Board::AllPlaces())
                    if (const auto start = board_.ElementAt(at); start && Examine(*start, at, false))
                        Examine(*start, at, true);
                return isDeferred_;
            }

        private:
            bool Examine(const BoardElement& start, Position at, bool isVertical)
            {
                Collect(run_, start, at, isVertical ? 0 : 1, isVertical ? 1 : 0);
                // Elements matched earlier in this pass already carry new colours. A line through
                // one is put off to the rescan and not judged by a colour that has only just been
                // given.
                if (std::ranges::any_of(run_, [this](const auto& one) { return std::ranges::count(matched_, one); }))
                {
                    isDeferred_ = true;
                    return false;
                }
                if (run_.size() < ShortestLine)
                    return true;

                const auto run = run_;
                // The arm must be sought before the line is matched: Collect compares with the
                // colour of start, and Match gives start a new one.
                const auto corner = hasCorners_ ? MatchArm(start, run, isVertical) : nullptr;
                Match(run, isVertical, false);
                if (corner && (corner->IsSealed() || corner->IsGoldCube()) && // which may have broken just now
                    (corner->State() == EElementState::NeutralSleep || corner->State() == EElementState::Corrosion))
                    board_.CreateGoldenCube(corner->Place());
                isDeferred_ = true;
                // False after a horizontal match skips the vertical look from the same place; the
                // answer to a vertical look goes unused.
                return isVertical;
            }

            // Answers the corner, if an arm leaves the line there.
            Board::Elem MatchArm(const BoardElement& start, const Run& line, bool isVertical)
            {
                struct Arm
                {
                    const Board::Elem& Corner;
                    int Dx, Dy;
                };
                // The scan goes by x and then by y, so some corners are met earlier from their
                // other side. One whose cells lie towards -y and +x is found as a vertical line
                // that turns to +x at its last cell, and so the horizontal list has no {front, 0,
                // -1}.
                const auto arms =
                    isVertical ? std::vector<Arm>{{line.back(), 1, 0}}
                               : std::vector<Arm>{{line.front(), 0, 1}, {line.back(), 0, 1}, {line.back(), 0, -1}};
                Run run;
                for (const auto& arm : arms)
                {
                    Collect(run, start, Board::Beside(arm.Corner->Place(), arm.Dx, arm.Dy), arm.Dx, arm.Dy);
                    if (run.size() < ShortestArm)
                        continue;
                    // The arm is matched here and the line later by Examine, so a corner pays for
                    // both: a line of three with an arm of two wins 1 + 1 steps. The first arm
                    // that is long enough ends the search.
                    Match(run, !isVertical, true);
                    return arm.Corner;
                }
                return nullptr;
            }

            void Collect(Run& run, const BoardElement& start, std::optional<Position> at, int dx, int dy) const
            {
                // Cleared here, so callers can pass the same buffer again and again. It then fills
                // until the board ends or CheckElem refuses an element.
                run.clear();
                for (; at; at = Board::Beside(*at, dx, dy))
                {
                    auto element = CheckElem(*at, start, run);
                    if (!element)
                        return;
                    run.push_back(std::move(element));
                }
            }

            Board::Elem CheckElem(Position at, const BoardElement& start, const Run& run) const
            {
                auto element = board_.ElementAt(at);
                // BoardSpell puts UnUse on the cells of a shreder and Block under glass and cubes,
                // so a line breaks there.
                if (!element || board_.Has(at, GridStatusTypes::UnUse) || board_.Has(at, GridStatusTypes::Block))
                    return nullptr;
                const auto own = element->Elem->ColorType;
                auto wanted = start.Elem->ColorType;
                // A golden start fits any colour, so the second element settles what the rest must
                // match. Gold, Blue, Blue makes a run of three, while Gold, Blue, Red stops at
                // two.
                if (wanted == Gold && run.size() >= 2)
                    wanted = run[1]->Elem->ColorType;
                // Gold fits even when it is not Interactable; other colours need that as well as
                // the right colour.
                const bool fits = own == Gold || (element->Elem->Interactable && (wanted == Gold || own == wanted));
                return fits ? element : nullptr;
            }

            void Match(const Run& run, bool isVertical, bool isExtension)
            {
                // The colour shown is that of the last element, read before the loop below
                // replaces it.
                MatchedLine line{{}, checkColor(run.back()->Elem->ColorType), isVertical, isExtension};
                // A line of 3 wins 1 step, one of 4 wins 2 and one of 5 wins 3. One of 6 would
                // give 4, which is past MostSteps and so becomes 0. For an arm the same count
                // starts at 2 cells.
                const auto steps = static_cast<int>(run.size() - (isExtension ? ShortestArm : ShortestLine)) + 1;
                line.Steps = steps <= MostSteps ? steps : 0;

                // An element that sheds its corrosion has the stats counted: half a line must not be found again.
                const bool wasRecolouring = std::exchange(isRecolouring_, true);
                for (const auto& element : run)
                {
                    line.Cells.push_back(element->Place());
                    TryChangeColor(element);
                    matched_.push_back(element);
                    ActionsController::OnThreeLine(element);
                }
                // The former value goes back, not a plain false, so an outer guard stays set if
                // there is one.
                isRecolouring_ = wasRecolouring;

                if (line.Steps == 0)
                    return board_.Shown().ThreeLineEff(line, nullptr);
                // The silent change comes at once, and ChangeSteps follows from the callback when
                // the effect is over. The callback takes the board's pointer and not this, because
                // the LineScan lives no longer than the call of Scan.
                board_.SilentChangeSteps(steps, false);
                board_.ThreeLineAmout += steps;
                board_.Shown().ThreeLineEff(line, [board = &board_, steps] { board->ChangeSteps(steps, false); });
            }

            void TryChangeColor(const Board::Elem& element) const
            {
                Common::CraftCommon::ChangeElementColorSimple(element, NewColor(*element));
            }

            // Who wins too often gets colours that make no line, who loses gets those that do.
            EElementColor NewColor(const BoardElement& element) const
            {
                auto& dice = board_.Dice;
                const auto own = element.Elem->ColorType;
                // There are two groups of three neighbouring values, one from Blue and one from
                // BlueRed, and the plain draw at the end stays in the element's own. Gold is not
                // below BlueRed, so a golden element comes back in a mixed colour.
                const int first = own < BlueRed ? ToNumber(Blue) : ToNumber(BlueRed);
                const float skill = board_.Skill.WinRateDeltaCraft();
                // The farther skill is from 1, the more draws pass and the more often the colour
                // is steered. Golden elements and custom boards go straight to the plain draw.
                if (own != Gold && !board_.Custom() && std::abs(skill - 1) >= dice.Between(0, 1))
                {
                    auto lucky = board_.GetOkColors(element.Place());
                    std::erase_if(lucky, [&](EElementColor color) { return element.Elem->IsSameGroup(color); });
                    // At most two lucky colours leave at least one of the group's three free, so
                    // the loop below always finds an answer when skill is above 1. With none, or
                    // with three or more, the plain draw decides.
                    if (!lucky.empty() && lucky.size() < ColorsInGroup)
                    {
                        if (skill <= 1)
                            return dice.Pick(lucky);
                        for (int color = first; color < first + ColorsInGroup; ++color)
                            if (!std::ranges::count(lucky, static_cast<EElementColor>(color)))
                                return static_cast<EElementColor>(color);
                    }
                }
                return static_cast<EElementColor>(first + dice.Next(ColorsInGroup));
            }

            Board& board_;
            bool& isRecolouring_;
            const bool hasCorners_;
            // matched_ grows over the whole pass and is what Examine checks for clashes; run_ is
            // scratch space that it fills anew for each look.
            Run matched_, run_;
            bool isDeferred_ = false;
        };
    }

    void Board::ThreeLine()
    {
        // Leaving here loses no line: the Match that is under way makes its Scan answer true, and
        // that books another pass.
        if (isRecolouring_)
            return;
        if (LineScan(*this, isRecolouring_).Scan())
        {
            // Two seconds outlast the 1.2 that BoardShow gives ThreeLineEff, so with that show the
            // won steps arrive before the next pass.
            ReplayThreeLine(RescanSeconds);
            ActionsController::OnCraftAction(CraftActionTypes::ThreeLine);
        }
        ThreeLineTimer = 0;
        CheckElementsTypeColors();
        OnThreeLine();
    }

    void Board::ReplayThreeLine(float seconds)
    {
        Shown().Wait(seconds,
                     [this]
                     {
                         // The status is read when the wait ends, since the game may finish in the
                         // meantime. The callback holds this, so the board has to outlive the
                         // wait.
                         if (CurrentGameStatus != GameStatus::IsFinished)
                             ThreeLine();
                     });
    }

    std::vector<EElementColor> Board::GetOkColors(Position at) const
    {
        // Each row names two cells that would make three in a row with the one at the centre: one
        // on either side, two ahead or two behind, along x and then along y.
        constexpr int Pairs[][4] = {{1, 0, -1, 0}, {1, 0, 2, 0}, {-1, 0, -2, 0},
                                    {0, 1, 0, -1}, {0, 1, 0, 2}, {0, -1, 0, -2}};
        const auto colorAt = [&](int dx, int dy) -> std::optional<EElementColor>
        {
            const auto place = Beside(at, dx, dy);
            const auto element = place ? ElementAt(*place) : nullptr;
            return element ? std::optional(element->Elem->ColorType) : std::nullopt;
        };
        std::vector<EElementColor> colors;
        for (const auto& [x1, y1, x2, y2] : Pairs)
        {
            const auto one = colorAt(x1, y1), other = colorAt(x2, y2);
            if (!one || !other || (one != other && one != Gold && other != Gold))
                continue;
            // std::min picks the real colour beside a Gold, which relies on Gold being the highest
            // value: Blue and Gold give Blue. Two golds name no colour and add nothing.
            if (const auto color = std::min(*one, *other); color != Gold && !std::ranges::count(colors, color))
                colors.push_back(color);
        }
        return colors;
    }

    void Board::CheckElementsTypeColors()
    {
        // The sizes rely on Gold and SpecialCube being the highest values of their enums, since
        // bitset::set throws past the end.
        std::bitset<ToNumber(Gold) + 1> colors;
        std::bitset<ToNumber(EElementStructure::SpecialCube) + 1> structures;
        const auto note = [&](const auto& kind)
        {
            colors.set(static_cast<size_t>(kind.ColorType));
            structures.set(static_cast<size_t>(kind.Type));
        };
        // The stock counts as well as the board, so a kind that has not been laid yet is already
        // noted. Ids without a type are passed over.
        for (const auto& id : Recept->ElementsList)
            if (const auto* type = BaseElementTypes::Type(id))
                note(*type);
        for (const auto& element : Elements())
            note(*element->Elem);

        const auto before = std::pair(ShowElementsColor, ShowElementsType);
        ShowElementsColor = colors.count() > 1;
        ShowElementsType = structures.count() > 1;
        // Listeners hear of it only when one of the two answers flips, however often the kinds are
        // counted.
        if (before != std::pair(ShowElementsColor, ShowElementsType))
            OnElementKinds();
    }
}
