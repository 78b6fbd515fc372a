/*
 * Defines what a finished craft returns and the table of a recipe's best players. CraftResult is
 * the base that a recipe keeps as its last result, and its virtual destructor lets derived results
 * be held and destroyed through it.
 */
#pragma once

#include <string>
#include <vector>

#include "base/Fields.h"
#include "common/player/IEntity.h"
#include "common/terra/EMob.h"

namespace Trelvane::Common
{
    // The server's answer to a finished craft.
    struct CraftResult
    {
        int Stars = 0;
        int Experience = 0;
        std::string Prize;
        std::string WarningMessage;
        int Status = 0;
        std::string _idParts;

        FIELDS(Stars, Experience, Prize, WarningMessage, Status, _idParts)

        virtual ~CraftResult() = default;
    };

    // Adds no data; its type alone tells a quest's result from a plain one.
    struct CraftQuestResult : CraftResult
    {
        FIELDS_AFTER(CraftResult)
    };

    struct TopPlayer
    {
        std::string CharacterName;
        std::string PlayerId;
        EMob CharacterRace = EMob::No;
        int Hammers = 0;
        // A plain number here; inside this struct the name hides the board's Position type.
        int Position = 0;

        FIELDS(CharacterName, PlayerId, CharacterRace, Hammers, Position)
    };

    // The best results of one recipe.
    struct CraftRecieptTopList : IEntity
    {
        std::vector<TopPlayer> TopPlayers;

        FIELDS_AFTER(IEntity, TopPlayers)

        void CraftRecieptTipList(); // empties the list and the name
    };
}
