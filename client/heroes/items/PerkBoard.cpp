/*
 * Holds the RECORDS entry for PerkBoard, a component of plain fields.
 */
#include "client/heroes/items/PerkBoard.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(PerkBoard)
}
