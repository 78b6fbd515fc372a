#pragma once

#include <vector>

#include "client/craft/rules/BoardElement.h"

namespace Trelvane::Client
{
    class Board;

    // In the order of the perks that bring them; the last two come together.
    ENUM(EElementAbility, int, Convert, Attack, Duel, Explosion, Swap)

    struct AbilityOffer
    {
        EElementAbility Ability = EElementAbility::Convert;
        Ref<BoardElement> Caster;
        Ref<BoardElement> Target;
    };

    // What an awake element can do to its neighbours. What the evil king casts (isCrown) costs no step.
    class Abilities
    {
    public:
        using Elem = Ref<BoardElement>;

        // The perks that bring them, each with those before it.
        static constexpr auto PerkAbilitys = "Abilitys", PerkAbilitys2 = "Abilitys2", PerkAbilitys3 = "Abilitys3",
                              PerkAbilitys4 = "Abilitys4";

        Event<const Elem&> OnSpell; // the target of any cast

        explicit Abilities(Board& board) : board_(board) {}

        int Level() const;                                                              // 0 to 4, by the recipe's perks
        std::vector<AbilityOffer> Offers(const Elem& caster, bool force = false) const; // force: without steps too
        bool CheckSpellPossible(const BoardElement& element) const;
        bool IsFighting() const { return fights_ > 0; }

        // By the player, and only while it is still on offer.
        bool TryCast(Position caster, Position target);

        void CastSpell(const Elem& target, bool good);
        void CastSpellAbility2(const Elem& target, bool isCrown);
        void CastSpellAbility3(const Elem& target, const Elem& whoAttack, bool isCrown);
        void CastSpellEvilExplosion(const Elem& target, bool isCrown);
        void CastSpellSelfChange(const Elem& target, const Elem& caster);

        // Of the powers of two sides: whether the first one wins; none for a draw.
        std::optional<bool> Contest(int first, int second) const;

    private:
        // Whether the sleeper falls. It does so at once if none of its side is near, else when the fight has been seen.
        bool KillElementOrNot(const Elem& target, const std::vector<Elem>& fighters);
        void EndBattle(const Elem& target, bool killElem);
        void Kill(const Elem& target);
        void AfterWave(Position from);
        void EndDuel(const Elem& winElem, const Elem& looseElem);
        void PushAround(Position centre);
        void CheckAndMoveElement(const Elem& element, Position to);

        Board& board_;
        int fights_ = 0;
    };
}
