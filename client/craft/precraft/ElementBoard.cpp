#include "client/craft/precraft/ElementBoard.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(ElementBoard)

    void ElementBoard::InstantinateBoard()
    {
        NOT_BUILT;
    }

    void ElementBoard::Selected()
    {
        NOT_BUILT;
    }

    void ElementBoard::LockButton()
    {
        NOT_BUILT;
    }

    void ElementBoard::SetProgressBar(float, float)
    {
        NOT_BUILT;
    }

    void ElementBoard::ThemeChange(int)
    {
        NOT_BUILT;
    }
}
