#pragma once

#include <functional>
#include <string>
#include <vector>

#include "platform/maths/Color.h"

namespace Trelvane::Common
{
    enum class EServerCommand : int;
}

// The rows of the developers' console. A group is a function that answers a table of them:
//     Rows Fighters()
//     {
//         return {
//             Plain  ("Kill all", Red,    [] { KillAll(false); }),
//             Switch ("No mobs",  Yellow, MainConstants::NoMobs),
//             Command("Save DB",  EServerCommand::SaveDB),
//             Group  ("Bosses",   Red,    &Bosses),
//         };
//     }
// It is called each time its column opens, so what its rows share lives as long as the column.
namespace Trelvane::Client::Console
{
    using Action = std::function<void()>;

    inline constexpr Color Red = Color::Red, Black = Color::Black, Green = Color::Green, White = Color::White,
                           Yellow = Color::Yellow, Grey = Color::Gray, Blue = Color::Blue, Cyan = Color::Cyan;

    struct Row;
    using Rows = std::vector<Row>;

    // One button.
    struct Row
    {
        std::string Label;
        Color Mark;
        Action Click;
        std::function<std::string()> Value = nullptr; // stands behind the label, as it was when the column opened
        std::string Column = "";                      // what a tap opens, or closes again
        std::function<Rows()> Fill = nullptr;
    };

    Row Plain(std::string label, Color mark, Action click);
    Row Command(std::string label, EServerCommand command); // the server does it
    Row Command(std::string label, std::function<std::string()> value, EServerCommand command);
    Row Live(std::string label, std::function<std::string()> value, Color mark, Action click);
    Row Switch(std::string label, Color mark, std::function<bool()> isOn, Action click);
    Row Switch(std::string label, Color mark, bool& flag);                // turns it over
    Row Group(std::string label, Color mark, std::function<Rows()> fill); // a column of its own: "label =>"
    Row Column(std::string label, Color mark, std::string column, std::function<Rows()> fill); // the label as it is

    Rows operator+(Rows rows, Rows more);
}
