/*
 * Carries one step of an operation from the player: which operation, which point, what to do there
 * and, for some steps, a party. One record serves all the commands, so Command decides how the
 * rest is read.
 */
#pragma once

#include <string>

#include "base/Enum.h"
#include "base/Fields.h"
#include "base/Ref.h"
#include "common/operations/EOperation.h"

namespace Trelvane::Common
{
    struct OperationParty;

    ENUM(EOperationCommand, int, None, EncounterInfo, PathInfo, Goto, RandomParty, AddParty, Start, OtherPartyInfo,
         OperationInfo, CommandToPlayer, OnSeeBattle, Pvp, Gift, DropLoot)

    // All that a player does in an operation.
    struct OperationCommand
    {
        EOperation Operation = EOperation::None;
        int Encounter = 0; // number of a point
        // Starts at 0, which is not the mark for none.
        int Next = 0;      // the next point; -1 for none
        EOperationCommand Command = EOperationCommand::None;
        Ref<OperationParty> Party;

        FIELDS(Operation, Encounter, Next, Command, Party)

        OperationCommand() = default;
        // Leaves Party null, to be set afterwards when the command has one.
        OperationCommand(EOperationCommand command, EOperation operation, int encounter, int next)
            : Operation(operation), Encounter(encounter), Next(next), Command(command)
        {
        }

        std::string ToString() const;
    };
}
