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
        const auto strongest = board_.EvilPowerS > board_.GoodPowerS
                                   ? nullptr
                                   : FieldCommon::FindMaxPowerElementByState(board_, EvilAwake);
        const bool reigns = King && King->IsSealed() && King->State() == EvilAwake;
        if (!strongest || !reigns || King->Elem->Power < strongest->Elem->Power)
            Crown(strongest);
        if (!King && isScheduled_)
            Resume();
    }

    void EvilKing::Crown(Ref<BoardElement> element)
    {
        if (std::exchange(King, element) != element)
            OnCrown();
    }

    void EvilKing::Move()
    {
        const bool isPlayed = board_.CurrentGameStatus == GameStatus::InProgress || isScheduled_;
        if (!King || IsAction || !isPlayed || board_.CurrentGameStatus == GameStatus::IsFinished ||
            board_.EvilPowerS > board_.GoodPowerS)
            return;
        isScheduled_ = true;
        board_.CurrentGameStatus = GameStatus::IsPause;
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
        Offers = board_.Ability.Offers(King, true);
        if (!Offers.empty())
            return true;
        auto others = FieldCommon::FindAllActiveElementsByState(board_, EvilAwake);
        std::ranges::stable_sort(others, std::greater(), [](const auto& one) { return one->Elem->Power; });
        for (const auto& other : others)
        {
            if (other->Elem->Power < King->Elem->Power)
                break;
            Offers = board_.Ability.Offers(other, true);
            if (Offers.empty())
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
        if (std::abs(skill - 1) < board_.Dice.Between(0, 1) || board_.Custom())
            return board_.Dice.Pick(offers);
        return skill > 1 ? *std::ranges::max_element(offers, {}, &AbilityOffer::Ability)
                         : *std::ranges::min_element(offers, {}, &AbilityOffer::Ability);
    }

    void EvilKing::Cast()
    {
        auto& abilities = board_.Ability;
        Offers = abilities.Offers(King, true); // lines may have fallen meanwhile
        if (!Offers.empty() && King->IsEvil() && board_.CurrentGameStatus != GameStatus::IsFinished)
        {
            const auto offer = Choose(Offers);
            OnChoice(offer);
            if (offer.Ability == EElementAbility::Attack)
                abilities.CastSpellAbility2(offer.Target, true);
            else if (offer.Ability == EElementAbility::Duel)
                abilities.CastSpellAbility3(offer.Target, King, true);
            else if (offer.Ability == EElementAbility::Explosion)
                abilities.CastSpellEvilExplosion(offer.Target, true);
            else
            {
                board_.Shown().Play(EMoment::EvilTurns, offer.Target->Place());
                offer.Target->ChangeState(EvilSleep);
            }
        }
        board_.Shown().LockInput(false);
        Resume();
        OnTurnEnd();
        CheckPowerBalance2();
    }

    void EvilKing::Resume()
    {
        ++turn_;
        isScheduled_ = IsAction = false;
        Offers.clear();
        if (board_.CurrentGameStatus == GameStatus::IsPause)
            board_.CurrentGameStatus = GameStatus::InProgress;
    }
}
