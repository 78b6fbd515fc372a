/*
 * Keeps the name and time of the latest blow against the main player, and on his fall decides
 * whether that blow explains it. The answer is stored apart from the running note, so later blows
 * don't change it.
 */
#include "client/battle/hero/LastHarm.h"

#include "client/base/buildings/BuildingFrontController.h"
#include "client/battle/units/Person.h"
#include "client/core/Statics.h"
#include "client/toolkit/PlayerLinks.h"
#include "common/player/Times.h"
#include "common/terra/buildings/Building.h"
#include "common/texts/TextLocalExt.h"

namespace Trelvane::Client
{
    namespace
    {
        std::string last, fall;
        float struckAt = 0; // engine time

        void Note(std::string name)
        {
            last = std::move(name);
            struckAt = Times::TimeFromStartup;
        }

        std::string NameOfUnit(const Person& unit)
        {
            // A unit that stands for a building goes by the building's name.
            if (unit.Building && unit.Building->Building)
                return TextLocalExt::Name(unit.Building->Building->Id);
            return unit.IsPlayer ? unit.Name : TextLocalExt::Name(unit.Id);
        }
    }

    RESETS(Map, last, fall, struckAt)

    void LastHarm::By(const Person& attacker)
    {
        // Harm he does to himself leaves the earlier name in place.
        if (!attacker.IsMainPlayer)
            Note(NameOfUnit(attacker));
    }

    void LastHarm::By(const Person& victim, const std::string& thing)
    {
        if (victim.IsMainPlayer)
            Note(thing);
    }

    const std::string& LastHarm::OfFall()
    {
        return fall;
    }

    // A trap kills as nobody, but it has just struck. Exhaustion is nobody's doing.
    void LastHarm::OnFall(const Person* killer)
    {
        constexpr float recent = 10;

        // Noting the killer now also renews the time, so the test below finds it recent.
        if (killer)
            By(*killer);
        const auto& hero = PlayerLinks::PlayerPerson;
        const bool isExhausted = !killer && hero && hero->Vitality && hero->Vitality->IsSubZero;
        // A blow 4 seconds ago is named, one 12 seconds ago isn't.
        fall = !isExhausted && Times::TimeFromStartup - struckAt < recent ? last : "";
    }
}
