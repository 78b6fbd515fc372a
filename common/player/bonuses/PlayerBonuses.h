#pragma once

#include <vector>

#include "common/player/bonuses/BonusList.h"
#include "common/player/bonuses/EBonusGroup.h"
#include "common/player/bonuses/EStartMapBonus.h"
#include "common/player/bonuses/PlayerActiveBonus.h"
#include "common/player/bonuses/PlayerBonusDop.h"

namespace Trelvane::Common
{
    struct Character;

    // The bonuses that a player holds, those at work, and the crystals he gathers.
    struct PlayerBonuses : BonusList
    {
        std::vector<EStartMapBonus> FirstBonuses; // the chosen ones are those of PlayerAchivements
        std::vector<PlayerActiveBonus> ActiveBonuses;
        std::vector<PlayerBonusDop> BonusDop;

        FIELDS_AFTER(BonusList, FirstBonuses, ActiveBonuses, BonusDop)

        std::vector<PlayerBonusDop>& GetDop() { return BonusDop; }

        PlayerActiveBonus* GetActiveBonus(EBonus bonus);
        const PlayerActiveBonus* GetActiveBonus(EBonus bonus) const
        {
            return const_cast<PlayerBonuses*>(this)->GetActiveBonus(bonus);
        }

        // Starts a bonus for some seconds or prolongs it; a hero may make it last longer. Counted bonuses gain uses.
        PlayerActiveBonus& Activate(EBonus bonus, const Character* character, int time);

        // Uses up one of the held ones for an hour.
        bool Activate(PlayerBonus& bonus);

        void RemoveOld();

        // For bonuses that end by time; counted ones are asked by GetActiveBonus.
        bool IsActive(EBonus bonus);

        // Takes over a record from the server; answers by how much the count has changed.
        int Change(const PlayerBonus& bonus);
        void Change(const PlayerActiveBonus& bonus);

        PlayerBonusDop& AddCrystallit(EBonus id, int add);
        int DropCristallitsDay();      // banks those that are a day old
        int DropCristallitsNewTerra(); // turns all into held bonuses

        std::vector<PlayerBonus> GetAllGroup(EBonusGroup group) const;
    };
}
