#pragma once

#include <array>
#include <vector>

#include <fmt/format.h>

#include "client/toolkit/GreedFinder.h"
#include "client/toolkit/Log.h"
#include "platform/interface/Rectangle.h"

namespace Trelvane::Client
{
    // Lays out the cards of the window with loot. A card is a component that knows its Width and Height in cells.
    struct GreedFinderLoot
    {
        static constexpr int OneWidth = 311, PuddingX = 37;
        static constexpr int OneHeight = 180, PuddingY = 37;
        static constexpr std::array Widths{0, 311, 659};       // by cells
        static constexpr std::array Heights{0, 180, 413, 616}; // the same

        template <class Card>
        static GreedFinder CreateGreed(const std::vector<Link<Card>>& cards, int cols, int topBorder)
        {
            GreedFinder greed(cols, 3 * static_cast<int>(cards.size()) + 3);
            for (const auto& card : cards)
                greed.Max = std::max(greed.Max, ToGrid(greed, *card, topBorder));
            return greed;
        }

        // The row below the card; 0, and a line in the log, where there is no room for it.
        template <class Card>
        static int ToGrid(GreedFinder& greed, Card& card, int topBorder)
        {
            const auto place = greed.Get(card.Width, card.Height);
            if (!place)
            {
                Log::Error("Grid pos not found for " + card.ToText());
                return 0;
            }
            greed.Set(place->X, place->Y, card.Width, card.Height, false);
            Put(card.GetObject(), *place, card.Width, card.Height, topBorder);
            return place->Y + card.Height;
        }

    private:
        static void Put(Object& card, MapPos place, int width, int height, int topBorder)
        {
            card.GetOrAddComponent<Rectangle>().SetSize({static_cast<float>(Widths.at(static_cast<size_t>(width))),
                                                         static_cast<float>(Heights.at(static_cast<size_t>(height)))});
            card.GetTransform().SetLocalPosition({static_cast<float>(place.X * (OneWidth + PuddingX)),
                                                  static_cast<float>(-topBorder - place.Y * (OneHeight + PuddingY)),
                                                  0});
        }
    };
}
