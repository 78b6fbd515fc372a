#pragma once

#include <string>

namespace Trelvane::Client
{
    // What a seller asks for a piece, within the bounds that the auction allows.
    struct AskingPrice
    {
        int Worth = 0;   // of the piece
        int Bonuses = 0; // start bonuses that lower the least price
        int Price = Worth;
        int Percent = 100; // of the worth

        void Change(int percents);
        std::string GetMarkup() const; // "+10%"
    };
}
