/*
 * Walks the command line switch by switch, hands each value to the Read function of its switch and
 * stops at the first argument that is wrong.
 */
#include "base/Switches.h"

#include <algorithm>

namespace Trelvane
{
    Switch::Switch(std::string_view name, bool& isGiven)
        : Name(name), Read([&isGiven](std::string_view) { return isGiven = true; }), IsAlone(true)
    {
    }

    Switch::Switch(std::string_view name, std::string& text)
        : Name(name), Read([&text](std::string_view value) { return !(text = value).empty(); })
    {
    }

    std::string ReadSwitches(std::span<char*> arguments, const std::vector<Switch>& switches)
    {
        for (size_t i = 0; i < arguments.size(); ++i)
        {
            // The program's own name must not be among the arguments, or it would count as an
            // unknown switch.
            const std::string name = arguments[i];
            const auto known = std::ranges::find(switches, std::string_view(name), &Switch::Name);
            if (known == switches.end())
                return "unknown switch: " + name;
            // Only a switch with a value moves i on; for one that stands alone, Read gets the name
            // itself.
            if (!known->IsAlone && ++i == arguments.size())
                return name + " lacks its value";
            if (!known->Read(arguments[i]))
                return "'" + std::string(arguments[i]) + "' does not fit " + name;
        }
        return "";
    }
}
