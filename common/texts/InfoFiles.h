#pragma once

#include <string>
#include <vector>

#include "common/texts/InfoTexts.h"

namespace Trelvane::Common
{
    // What a class's statistics tell of its origin.
    struct GenesisInf
    {
        std::string Name;
        std::string About;

        FIELDS(Name, About)
    };

    struct ClassesStatClass
    {
        std::vector<GenesisInf> Data;

        FIELDS(Data)
    };
}

namespace Trelvane::Common::TextLocalExt
{
    // A name and a description that have a file of their own, "name;description". Without it, a stand-in and a
    // line in the log.
    Info LoadInfoText(const std::string& folder, const std::string& name);

    // The stand-in for a thing of any kind.
    template <class T>
    Info LoadInfoO(const T& value)
    {
        return NoInfo(StringExtensions::ObjToString(value));
    }
}
