/*
 * Finds the neighbours that an awake element with power can act on, and carries out the act.
 * TryCast works out the offers again and hands the chosen one to its cast, which raises OnSpell
 * before it changes the board. Battles and duels are rolled at once, but a death that they bring
 * waits until the show calls back. fights_ counts the shows under way, and TryCast refuses while
 * it is above zero.
 */
#include "client/craft/rules/Abilities.h"

#include "client/craft/rules/Board.h"
#include "client/craft/rules/OuterElementController.h"
#include "common/craft/CraftCommon.h"

namespace Trelvane::Client
{
    using enum EElementState;

    namespace
    {
        // What a caster can do to a target, and the level of abilities that it takes.
        std::optional<std::pair<EElementAbility, int>> AbilityOn(const BoardElement& caster, const BoardElement& target)
        {
            using enum EElementAbility;
            if (target.State() == NeutralSleep && !target.IsGoldCube())
                return {{Convert, 1}};
            if (caster.IsGood() ? target.IsEvil() : target.IsGood())
                return target.IsAwake() ? std::pair(Duel, 3) : std::pair(Attack, 2);
            // The states must be equal, and Offers lets only awake casters through, so a sleeping
            // element of the caster's own side gets no offer.
            if (target.State() == caster.State())
                return {{caster.IsGood() ? Swap : Explosion, 4}};
            return std::nullopt;
        }

        // Settles a draw in favour of the attacker when true. KillElementOrNot takes it as it is;
        // the duel asks whether the target wins and so negates it.
        bool TossAttacker(Random& dice)
        {
            return dice.Next(1, 100) > 50;
        }
    }

    int Abilities::Level() const
    {
        constexpr const char* Perks[] = {PerkAbilitys, PerkAbilitys2, PerkAbilitys3, PerkAbilitys4};
        // The search goes down from the highest perk to the first one held, so a recipe with
        // PerkAbilitys3 alone still has level 3.
        auto level = static_cast<int>(std::size(Perks));
        while (level > 0 && !board_.HasPerk(Perks[level - 1]))
            --level;
        return level;
    }

    bool Abilities::CheckSpellPossible(const BoardElement& element) const
    {
        return board_.HasPerk("Add3") && element.IsAwake() && element.Elem->Power > 0;
    }

    std::vector<AbilityOffer> Abilities::Offers(const Elem& caster, bool force) const
    {
        std::vector<AbilityOffer> offers;
        // force lifts just the demand for a step; the caster must be sealed, awake and powered in
        // either case.
        if (!caster || !caster->IsSealed() || !caster->IsAwake() || caster->Elem->Power == 0 ||
            (!force && board_.Recept->Steps < 1))
            return offers;
        const int level = Level();
        for (const auto& target : board_.Neighbours(caster->Place()))
            if (const auto ability = AbilityOn(*caster, *target); ability && ability->second <= level)
                offers.push_back({ability->first, caster, target});
        return offers;
    }

    bool Abilities::TryCast(Position caster, Position target)
    {
        // Worked out from the board as it is now, so a cast picked earlier fails once the caster
        // has lost its power, the target has left its cell or no step remains.
        const auto offers = Offers(board_.ElementAt(caster));
        const auto offer = std::ranges::find(offers, board_.ElementAt(target), &AbilityOffer::Target);
        if (offer == offers.end() || IsFighting() || board_.CurrentGameStatus != GameStatus::InProgress)
            return false;
        switch (offer->Ability)
        {
        case EElementAbility::Convert: CastSpell(offer->Target, offer->Caster->IsGood()); break;
        case EElementAbility::Attack: CastSpellAbility2(offer->Target, false); break;
        case EElementAbility::Duel: CastSpellAbility3(offer->Target, offer->Caster, false); break;
        case EElementAbility::Explosion: CastSpellEvilExplosion(offer->Target, false); break;
        case EElementAbility::Swap: CastSpellSelfChange(offer->Target, offer->Caster); break;
        }
        return true;
    }

    void Abilities::CastSpell(const Elem& target, bool good)
    {
        OnSpell(target);
        board_.Shown().Play(good ? EMoment::GoodTurns : EMoment::EvilTurns, target->Place());
        target->ChangeState(good ? GoodSleep : EvilSleep);
        board_.SilentChangeSteps(-1, true);
    }

    // A side that is far ahead can still be unlucky; else its lead counts, and a roll for each.
    std::optional<bool> Abilities::Contest(int first, int second) const
    {
        const int mean = (first + second) / 2;
        const int firstRoll = board_.Dice.Next(1, mean), secondRoll = board_.Dice.Next(1, mean);
        if (first - mean > mean && firstRoll == 1)
            return false;
        if (second - mean > mean && secondRoll == 1)
            return true;
        // Only what a side has above the mean is a bonus. With 10 against 4 the mean is 7, so the
        // first side gets 3 and the second nothing: rolls of 2 and 5 give 3 + 2 - 5 = 0, a draw,
        // and rolls of 2 and 6 give -1, a win for the second.
        const int lead = std::max(first - mean, 0) + firstRoll - std::max(second - mean, 0) - secondRoll;
        return lead == 0 ? std::nullopt : std::optional(lead > 0);
    }

    // All awake neighbours of the sleeper take part.
    void Abilities::CastSpellAbility2(const Elem& target, bool isCrown)
    {
        OnSpell(target);
        auto fighters = board_.Neighbours(target->Place());
        std::erase_if(fighters, [](const auto& one) { return !one->IsAwake(); });
        const bool isGood = target->IsGood();
        const bool killElem = KillElementOrNot(target, fighters);
        // An attack is paid for in one of two ways: a step if the sleeper falls, else one power
        // from each awake opponent beside it.
        if (killElem && !isCrown)
            board_.SilentChangeSteps(-1, true);
        // The demand for power above zero also keeps the cast to uint8_t from turning 0 - 1 into
        // 255.
        for (const auto& fighter : fighters)
            if (!killElem && fighter->IsAwake() && fighter->IsGood() != isGood && fighter->Elem->Power > 0)
                fighter->ChangePower(static_cast<uint8_t>(fighter->Elem->Power - 1));
    }

    bool Abilities::KillElementOrNot(const Elem& target, const std::vector<Elem>& fighters)
    {
        Fight fight{target->Place()};
        int good = 0, evil = 0;
        for (const auto& fighter : fighters)
        {
            (fighter->IsGood() ? good : evil) += fighter->Elem->Power;
            fight.Arrows.push_back({fighter->Place(), fighter->IsGood()});
        }
        const bool isGood = target->IsGood();
        // The sleeper's own power isn't in the sums. Without a powered neighbour awake on its side
        // it falls here, with no roll, no battle shown and fights_ unchanged.
        if ((isGood ? good : evil) == 0)
        {
            Kill(target);
            return true;
        }
        const auto goodWins = Contest(good, evil);
        // Contest is asked for the good side, so its answer kills the sleeper when it differs from
        // the sleeper's own side: a win of good spares a good one and kills an evil one.
        const bool killElem = goodWins ? *goodWins != isGood : TossAttacker(board_.Dice);
        fight.WinGood = killElem != isGood;
        // Raised before the show is asked, so that EndBattle has something to take away even if it
        // is called back at once.
        ++fights_;
        board_.Shown().Battle(fight, [this, target, killElem] { EndBattle(target, killElem); });
        return killElem;
    }

    void Abilities::EndBattle(const Elem& target, bool killElem)
    {
        --fights_;
        if (killElem)
            Kill(target);
        board_.Recalculate();
    }

    void Abilities::Kill(const Elem& target)
    {
        // The sleeper may have left its cell while the battle was shown; then there is nothing to
        // kill.
        if (!target->IsSealed())
            return;
        const auto at = target->Place();
        auto& shown = board_.Shown();
        Common::CraftCommon::DestroyElement(target);
        shown.Play(target->IsGood() ? EMoment::GoodDies : EMoment::EvilDies, at);
        // A good element returns to the stock once the show has given it back. An evil one sends a
        // wave instead, which turns its neighbours when the aura has been seen.
        if (target->IsGood())
            shown.GiveBack(at, [this, id = target->Elem->ID] { board_.AddElementToRecept(id, 1); });
        else
            shown.Play(EMoment::EvilAura, at, [this, at] { AfterWave(at); });
        board_.Recalculate();
    }

    void Abilities::AfterWave(Position from)
    {
        // Only sleeping neutrals turn, and they stay asleep. Gold cubes are spared, because
        // Board::MakeElement makes them not Interactable.
        for (const auto& element : board_.Neighbours(from))
            if (element->State() == NeutralSleep && element->Elem->Interactable)
            {
                board_.Shown().Play(EMoment::EvilTurns, element->Place());
                element->ChangeState(EvilSleep);
            }
        board_.Recalculate();
    }

    void Abilities::CastSpellAbility3(const Elem& target, const Elem& whoAttack, bool isCrown)
    {
        // Input stays locked through both the battle and the death that follows; the last callback
        // in EndDuel opens it again.
        board_.Shown().LockInput(true);
        OnSpell(target);
        // The target goes in as the first side, so true means that the defender wins.
        const auto defends = Contest(target->Elem->Power, whoAttack->Elem->Power);
        const bool targetWins = defends ? *defends : !TossAttacker(board_.Dice);
        const auto winElem = targetWins ? target : whoAttack, looseElem = targetWins ? whoAttack : target;
        const Fight fight{target->Place(),
                          whoAttack->Place(),
                          {{target->Place(), target->IsGood()}, {whoAttack->Place(), whoAttack->IsGood()}},
                          winElem->IsGood()};
        ++fights_;
        board_.Shown().Battle(fight, [this, winElem, looseElem] { EndDuel(winElem, looseElem); });
        if (!isCrown)
            board_.SilentChangeSteps(-1, true);
    }

    void Abilities::EndDuel(const Elem& winElem, const Elem& looseElem)
    {
        constexpr int ShareOfLoser = 3;
        const int cap = std::max(OuterElementController::PowerCap(board_), 1);
        // The winner gains a third of the loser's power, rounded down: 5 against 7 gives 5 + 7 / 3
        // = 7, or the cap if that is lower. The loser's power is read before it is destroyed
        // below.
        if (winElem->IsSealed())
            winElem->ChangePower(
                static_cast<uint8_t>(std::min(winElem->Elem->Power + looseElem->Elem->Power / ShareOfLoser, cap)));
        // The duel counts as running until the death has been seen, so no new cast by the player
        // gets in between.
        board_.Shown().Play(looseElem->IsGood() ? EMoment::GoodDies : EMoment::EvilDies, looseElem->Place(),
                            [this]
                            {
                                --fights_;
                                board_.Shown().LockInput(false);
                            });
        if (looseElem->IsSealed())
            Common::CraftCommon::DestroyElement(looseElem);
        board_.Recalculate();
    }

    void Abilities::CastSpellEvilExplosion(const Elem& target, bool isCrown)
    {
        OnSpell(target);
        // The target goes at once, while the push, the step and the new count wait for the end of
        // the explosion. The callback keeps the cell by value and doesn't need the element.
        Common::CraftCommon::DestroyElement(target);
        ++fights_;
        board_.Shown().Play(EMoment::Explosion, target->Place(),
                            [this, isCrown, centre = target->Place()]
                            {
                                --fights_;
                                PushAround(centre);
                                if (!isCrown)
                                    board_.SilentChangeSteps(-1, false);
                                board_.Recalculate();
                            });
    }

    void Abilities::PushAround(Position centre)
    {
        for (const auto& [dx, dy] : {std::pair(1, 0), {-1, 0}, {0, 1}, {0, -1}})
            if (const auto to = Board::Beside(centre, 2 * dx, 2 * dy))
                if (const auto from = *Board::Beside(centre, dx, dy); !board_.Has(from, GridStatusTypes::Block))
                    if (const auto element = board_.ElementAt(from))
                        CheckAndMoveElement(element, *to);
    }

    // Glass lets it in, unless a cube lies there too.
    void Abilities::CheckAndMoveElement(const Elem& element, Position to)
    {
        const auto spell = board_.SpellAt(to);
        const auto isCube = [to](const auto& other)
        { return other->IsObstacle() && !other->IsGlass() && other->Position.front() == to; };
        const bool isOpen = !board_.Has(to, GridStatusTypes::Block) ||
                            (spell && spell->IsGlass() && std::ranges::none_of(board_.CraftSpellList, isCube));
        // A shredder comes first and takes the element even where the cell is blocked or busy.
        // Without one, an element that finds no open, free place stays where it is.
        if (spell && spell->IsShreder())
            spell->Swallow(element);
        else if (isOpen && board_.Has(to, GridStatusTypes::Free) && !board_.IsBusy(to))
            OuterElementController::MoveToGrid(board_, element, to, true);
    }

    void Abilities::CastSpellSelfChange(const Elem& target, const Elem& caster)
    {
        OnSpell(target);
        // Cell and Grid have to change together. IsSealed wants an element's grid to point back at
        // it, so with one of the two swaps alone neither element would count as lying on the
        // board.
        std::swap(target->Grid->Cell, caster->Grid->Cell);
        std::swap(target->Grid, caster->Grid);
        std::swap(target->Elem->X, caster->Elem->X);
        std::swap(target->Elem->Y, caster->Elem->Y);
        target->ChangeElementPosition();
        caster->ChangeElementPosition();
        board_.SilentChangeSteps(-1, true);
    }
}
