/*
 * Puts a heading and a value into their text fields, replacing what stood there.
 */
#include "client/heroes/items/Text2Controller.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(Text2Controller)

    void Text2Controller::Show(std::string header, std::string text)
    {
        Header->Content = std::move(header);
        Text->Content = std::move(text);
    }
}
