/*
 * Keeps the crown on the strongest waking evil element and plays its turns. Move pauses the game
 * and starts a wait, PrepareAction finds someone able to act and locks the input, and Cast carries
 * out one offer and hands the game back through Resume. isScheduled_ marks the wait and IsAction
 * the turn itself, while turn_ tells a valid wait from an outdated one.
 */
#include "client/craft/rules/EvilKing.h"

#include "client/craft/rules/Board.h"
#include "client/craft/rules/FieldCommon.h"

namespace Trelvane::Client
{
    using enum EElementState;

    void EvilKing::CheckPowerBalance2()
    {
        if (IsAction || board_.Ability.Level() == 0)
            return;
        // When evil outweighs good there is no king at all. Otherwise the crown passes only to a
        // stronger one: a king of 7 keeps it beside another 7 and loses it to an 8.
        const auto strongest = board_.EvilPowerS > board_.GoodPowerS
                                   ? nullptr
                                   : FieldCommon::FindMaxPowerElementByState(board_, EvilAwake);
        const bool reigns = EvilKingElement && EvilKingElement->IsSealed() && EvilKingElement->State() == EvilAwake;
        if (!strongest || !reigns || EvilKingElement->Elem->Power < strongest->Elem->Power)
            Crown(strongest);
        // The king fell while his turn was awaited. Without this the game would stay paused.
        if (!EvilKingElement && isScheduled_)
            Resume();
    }

    void EvilKing::Crown(Ref<BoardElement> element)
    {
        if (std::exchange(EvilKingElement, element) != element)
            OnCrown();
    }

    void EvilKing::Move()
    {
        // The first call has already paused the game, so a waiting turn counts as played too.
        // Another call then starts the wait anew.
        const bool isPlayed = board_.CurrentGameStatus == GameStatus::InProgress || isScheduled_;
        if (!EvilKingElement || IsAction || !isPlayed || board_.CurrentGameStatus == GameStatus::IsFinished ||
            board_.EvilPowerS > board_.GoodPowerS)
            return;
        isScheduled_ = true;
        board_.CurrentGameStatus = GameStatus::IsPause;
        WaitForAction();
    }

    void EvilKing::WaitForAction()
    {
        // Each wait keeps its own number. If a second one raises turn_ from 4 to 5, the first
        // finds that 4 is no longer current and does nothing.
        board_.Shown().Wait(SecondsBeforeTurn,
                            [this, turn = ++turn_]
                            {
                                if (turn == turn_)
                                    PrepareAction();
                            });
    }

    void EvilKing::PrepareAction()
    {
        if (board_.CurrentGameStatus == GameStatus::IsFinished || !FindActor())
            return Resume();
        isScheduled_ = false;
        IsAction = true;
        board_.CurrentGameStatus = GameStatus::IsPause;
        board_.Shown().LockInput(true);
        board_.Shown().KingThinks([this] { Cast(); });
    }

    // A king who can do nothing hands the crown to an equal who can.
    bool EvilKing::FindActor()
    {
        AbilityShowList = board_.Ability.Offers(EvilKingElement, true);
        if (!AbilityShowList.empty())
            return true;
        auto others = FieldCommon::FindAllActiveElementsByState(board_, EvilAwake);
        std::ranges::stable_sort(others, std::greater(), [](const auto& one) { return one->Elem->Power; });
        // The strongest come first, so the search can stop at the first one weaker than the king.
        // The offers found stay in AbilityShowList for the new king.
        for (const auto& other : others)
        {
            if (other->Elem->Power < EvilKingElement->Elem->Power)
                break;
            AbilityShowList = board_.Ability.Offers(other, true);
            if (AbilityShowList.empty())
                continue;
            Crown(other);
            return true;
        }
        return false;
    }

    // Who wins too easily meets the hardest blow, who loses the mildest.
    const AbilityOffer& EvilKing::Choose(const std::vector<AbilityOffer>& offers) const
    {
        const float skill = board_.Skill.WinRateDeltaCraft();
        if (offers.size() == 1)
            return offers.front();
        // The further the skill is from 1, the less often chance decides: at 1.3 the roll must be
        // above 0.3, and from 2 on it cannot be high enough. A custom recipe leaves it to chance
        // in any case.
        if (std::abs(skill - 1) < board_.Dice.Between(0, 1) || board_.Custom())
            return board_.Dice.Pick(offers);
        // The hardness of a blow is the order of the EElementAbility values, so reordering them
        // changes the king's choice.
        return skill > 1 ? *std::ranges::max_element(offers, {}, &AbilityOffer::Ability)
                         : *std::ranges::min_element(offers, {}, &AbilityOffer::Ability);
    }

    void EvilKing::Cast()
    {
        auto& abilities = board_.Ability;
        AbilityShowList = abilities.Offers(EvilKingElement, true); // lines may have fallen meanwhile
        if (!AbilityShowList.empty() && EvilKingElement->IsEvil() && board_.CurrentGameStatus != GameStatus::IsFinished)
        {
            // A copy, because Choose returns a reference into AbilityShowList, and that list may
            // be cleared or refilled while the blow is carried out.
            const auto offer = Choose(AbilityShowList);
            OnChoice(offer);
            if (offer.Ability == EElementAbility::Attack)
                abilities.CastSpellAbility2(offer.Target, true);
            else if (offer.Ability == EElementAbility::Duel)
                abilities.CastSpellAbility3(offer.Target, EvilKingElement, true);
            else if (offer.Ability == EElementAbility::Explosion)
                abilities.CastSpellEvilExplosion(offer.Target, true);
            else
            {
                board_.Shown().Play(EMoment::EvilTurns, offer.Target->Place());
                offer.Target->ChangeState(EvilSleep);
            }
        }
        board_.Shown().LockInput(false);
        // This must come before the balance is checked, as CheckPowerBalance2 returns at once
        // while IsAction is set.
        Resume();
        OnTurnEnd();
        CheckPowerBalance2();
    }

    // Raising turn_ makes a pending wait void. Only a paused game goes on; a finished one stays
    // finished.
    void EvilKing::Resume()
    {
        ++turn_;
        isScheduled_ = IsAction = false;
        AbilityShowList.clear();
        if (board_.CurrentGameStatus == GameStatus::IsPause)
            board_.CurrentGameStatus = GameStatus::InProgress;
    }
}
