/*
 * Turns a hero into a respec request and a request back into changes on a hero. The constructor
 * takes the hero's present state, which can then be altered to what is wanted. CanUpdateCharacter
 * leaves the verdict to Respec::Check, and UpdateCharacter writes without checking.
 */
#include "common/protocol/requests/RespecRequest.h"

#include "base/Records.h"
#include "common/equipment/abilities/CharacteristicsGroup.h"
#include "common/player/heroes/Character.h"
#include "common/player/heroes/Respec.h"

namespace Trelvane::Common
{
    RECORDS(RespecRequest)

    RespecRequest::RespecRequest(const Character& character, int gold)
        : Gold(gold),
          Characteristics(MakeRef<CharacteristicsGroup>()),
          PreviousClasses(character.PreviousClasses),
          Classes(character.Classes),
          League(character.League),
          Level(character.Level)
    {
        // CopyPrimary fills a group that exists, so the empty one is made first. The hero must
        // have characteristics, as they are dereferenced untested.
        Characteristics->CopyPrimary(*character.Characteristics);
    }

    bool RespecRequest::CanUpdateCharacter(const Character& oldCharacter) const
    {
        return static_cast<bool>(Respec::Check(oldCharacter, *this));
    }

    // In force: Respec::Do, which also takes the price.
    void RespecRequest::UpdateCharacter(Character& character) const
    {
        character.Classes = Classes;
        character.PreviousClasses = PreviousClasses;
        // The date goes on after the assignment, which would otherwise replace it.
        if (character.PreviousClasses)
            character.PreviousClasses->RespecDate = DateTime::UtcNow().ToLocal();
        character.League = League;
        character.Level = Level;
        if (Characteristics)
            character.Characteristics->CopyPrimary(*Characteristics);
    }
}
