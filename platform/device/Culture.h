#pragma once

#include <string>

namespace Trelvane::Platform
{
    // The language and customs that the owner of the device has chosen, as "ru-RU".
    class Culture
    {
    public:
        static std::string OfTexts();
        static std::string OfFormats(); // of dates and numbers
    };
}
