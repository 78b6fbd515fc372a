/*
 * Answers what lies on a cell and which cells around it meet given conditions, without changing
 * the board. The neighbour searches go through Beside, which drops cells off the board, and
 * Qualifies, which weighs statuses and characters. ElementAt tells elements from chips, and the
 * methods that gather elements build on it.
 */
#include "client/craft/rules/Board.h"

// What lies on a cell and around it.
namespace Trelvane::Client
{
    namespace
    {
        template <class T>
        bool HasAny(const Board& board, Position at, std::initializer_list<T> wanted)
        {
            // An empty list gives false, so a caller for whom it means no condition has to ask for
            // the size first.
            return std::ranges::any_of(wanted, [&](T one) { return board.Has(at, one); });
        }

        bool Qualifies(const Board& board, Position at, Board::Statuses forbidden, Board::Characters needed)
        {
            // One forbidden status rules the cell out, while the needed characters must all be
            // there. Empty lists set no condition.
            return !HasAny(board, at, forbidden) &&
                   std::ranges::all_of(needed, [&](auto character) { return board.Has(at, character); });
        }
    }

    std::optional<Position> Board::Beside(Position at, int dx, int dy)
    {
        // The check works on the int sums before they are narrowed: from X = 0 with dx = -1 the
        // cast alone would give 255.
        if (!IsOnBoard(at.X + dx, at.Y + dy))
            return std::nullopt;
        return Position{static_cast<uint8_t>(at.X + dx), static_cast<uint8_t>(at.Y + dy)};
    }

    const Board::Places& Board::AllPlaces()
    {
        // Built at the first call and shared from then on. The order is all y of x = 0, then all
        // of x = 1 and so on, and LineScan relies on it when it looks for corners.
        static const auto all = []
        {
            Places places;
            for (uint8_t x = 0; x < SizeX; ++x)
                for (uint8_t y = 0; y < SizeY; ++y)
                    places.push_back({x, y});
            return places;
        }();
        return all;
    }

    bool Board::Has(Position at, GridCharacterTypes character) const
    {
        return std::ranges::count(CellAt(at).Grid.Character, character) > 0;
    }

    Board::Elem Board::ElementAt(Position at) const
    {
        const auto& content = CellAt(at).Cell;
        // The type must match exactly, so a class derived from BoardElement would count as a chip.
        // The null check has to stay first, as typeid throws on a null pointer's target.
        return content && typeid(*content.get()) == typeid(BoardElement)
                   ? std::static_pointer_cast<BoardElement>(content)
                   : nullptr;
    }

    bool Board::HasChip(Position at) const
    {
        return CellAt(at).Cell && !ElementAt(at);
    }

    std::vector<Board::Elem> Board::Elements() const
    {
        std::vector<Elem> elements;
        for (const auto at : AllPlaces())
            if (auto element = ElementAt(at))
                elements.push_back(std::move(element));
        return elements;
    }

    std::vector<Board::Elem> Board::Neighbours(Position at) const
    {
        std::vector<Elem> elements;
        for (const auto beside : FindNegAroundHorVer(at, 1, {GridStatusTypes::Block}))
            if (auto element = ElementAt(beside))
                elements.push_back(std::move(element));
        return elements;
    }

    Board::Places Board::FindNeg(Position at, Statuses forbiddenState, Characters mushavechar, bool isCubeArea) const
    {
        // A cube area means the four sides; otherwise all eight cells around are looked at, and
        // the centre is left out by comparing it with at.
        if (isCubeArea)
            return FindNegAroundHorVer(at, 1, forbiddenState, mushavechar);
        Places found;
        for (int dx = -1; dx <= 1; ++dx)
            for (int dy = -1; dy <= 1; ++dy)
                if (const auto place = Beside(at, dx, dy);
                    place && *place != at && Qualifies(*this, *place, forbiddenState, mushavechar))
                    found.push_back(*place);
        return found;
    }

    Board::Places Board::FindNegHasSomeOne(Position at, Statuses someStatus, Characters someChar, Statuses forbStatus,
                                           Characters forbCharacter) const
    {
        auto found = FindNegAroundHorVer(at, 1, forbStatus);
        // An empty someStatus or someChar sets no condition; otherwise one match in each is
        // enough. Cells with a status from forbStatus are already gone by now.
        std::erase_if(found,
                      [&](Position place)
                      {
                          return (someStatus.size() > 0 && !HasAny(*this, place, someStatus)) ||
                                 (someChar.size() > 0 && !HasAny(*this, place, someChar)) ||
                                 HasAny(*this, place, forbCharacter);
                      });
        return found;
    }

    Board::Places Board::FindNegAroundHorVer(Position at, int size, Statuses forbiddenState,
                                             Characters mushavechar) const
    {
        Places found;
        found.reserve(4);
        // Just one of dx and dy may be zero, which keeps the cross and drops the centre and the
        // diagonals: size 1 gives up to 4 cells, size 2 up to 8. A forbidden cell does not hide
        // those behind it.
        for (int dx = -size; dx <= size; ++dx)
            for (int dy = -size; dy <= size; ++dy)
                if (const auto place = Beside(at, dx, dy);
                    (dx == 0) != (dy == 0) && place && Qualifies(*this, *place, forbiddenState, mushavechar))
                    found.push_back(*place);
        return found;
    }

    std::array<std::optional<Position>, 4> Board::AroundAreaCycle(Position at, int round)
    {
        // Round 0 looks one cell away, round 1 two. The four answers keep the order -x, -y, +x,
        // +y, with nullopt off the board, so an index stands for a direction.
        const int way = round + 1;
        return {Beside(at, -way, 0), Beside(at, 0, -way), Beside(at, way, 0), Beside(at, 0, way)};
    }
}
