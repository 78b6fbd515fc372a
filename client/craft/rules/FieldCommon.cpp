/*
 * Answers queries over the board's elements by going through a list fetched anew on each call, so
 * nothing is kept between calls. The search for the strongest builds on the search for the active
 * ones; a plain search by state also finds elements under glass.
 */
#include "client/craft/rules/FieldCommon.h"

#include "client/craft/rules/Board.h"

namespace Trelvane::Client
{
    Ref<BoardElement> FieldCommon::FindElementByState(const Board& board, EElementState state)
    {
        const auto elements = board.Elements();
        const auto found = std::ranges::find(elements, state, &BoardElement::State);
        return found == elements.end() ? nullptr : *found;
    }

    Ref<BoardElement> FieldCommon::FindMaxPowerElementByState(const Board& board, EElementState state)
    {
        const auto active = FindAllActiveElementsByState(board, state);
        // On a tie the first one wins: powers 2, 5, 5 give the second element.
        const auto found = std::ranges::max_element(active, {}, [](const auto& one) { return one->Elem->Power; });
        return found == active.end() ? nullptr : *found;
    }

    std::vector<Ref<BoardElement>> FieldCommon::FindAllActiveElementsByState(const Board& board, EElementState state)
    {
        auto elements = board.Elements();
        std::erase_if(elements,
                      [&](const auto& element)
                      {
                          if (element->State() != state)
                              return true;
                          // A cell without a spell gives null here, and its element stays in.
                          const auto spell = board.SpellAt(element->Place());
                          return spell && spell->IsGlass();
                      });
        return elements;
    }
}
