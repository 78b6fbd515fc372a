#pragma once

#include <string>

#include "base/Enum.h"
#include "base/Fields.h"
#include "base/Ref.h"

namespace Trelvane::Common
{
    struct SocialPerson;

    ENUM(ESocialCommand, int, MoveToBiom, MoveTo, MoveToQueue, MoveToBuilding, ReMoveToHead, ReMoveFromBuilding)

    // Moves a person over the social map.
    struct SocialMapCommand
    {
        Ref<SocialPerson> Person;    // as it is after the move
        Ref<SocialPerson> PersonOld; // of ReMoveToHead: whose place it takes
        ESocialCommand Command = ESocialCommand::MoveToBiom;

        FIELDS(Person, PersonOld, Command)

        std::string ToString() const;
    };
}
