#include "client/lobby/CharacterCreationController.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(CharacterCreationController)
}
