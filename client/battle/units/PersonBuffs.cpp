/*
 * Puts buffs on a unit and takes them off again. An offered buff passes the check for death, the
 * evasion and immunity test and then its stacking rule; after that it either acts once (Fast) or
 * joins buffs_ and acts until it is removed. The removals by type, effect or age only differ in
 * the test they hand to RemoveBuffs(), which takes out one match at a time through
 * RemoveBuff(int). BuffsImmune counts the offers of each type and lets immunity grow into a
 * refusal.
 */
#include "client/battle/buffs/PersonBuff.h"
#include "client/battle/hits/CombatLogic2.h"
#include "client/battle/hits/HitSigns.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/ShowInfoExt.h"
#include "client/core/player/PlayerModel.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "client/ui/LocalText.h"
#include "common/player/bonuses/EStartMapBonus.h"

namespace Trelvane::Client
{
    namespace
    {
        constexpr float ImmunityEffectSeconds = 2;

        bool IsMasterOfDestruction()
        {
            return PlayerModel::I &&
                   PlayerModel::I->Player->Achivements.GetCount(EStartMapBonus::MasterDiscruction) > 0;
        }
    }

    PersonBuff* Person::FindBuff(EBuff type) const
    {
        const auto found = std::ranges::find(buffs_, type, &PersonBuff::Type);
        return found == buffs_.end() ? nullptr : found->get();
    }

    void Person::AddBuff(const Ref<PersonBuff>& offered, Person* caster, const std::function<void()>& actionToEffects)
    {
        const auto buff = offered; // what it does may clear the list that holds it
        if (IsDead() || !CombatProfile || TryImmuneBuff(*buff))
            return;
        AudioCollection::PlaySound(buff->Type, Position());

        const bool isFast = buff->BuffType == EBuffType::Fast;
        // A Fast buff never joins buffs_, so its stacking rule is not consulted.
        if (auto* present = isFast ? nullptr : FindBuff(buff->Type))
        {
            switch (buff->Stack)
            {
            case EBuffStack::No: return;
            // Finish is a moment, so only the offer's remaining time is added: at 100, a present
            // Finish of 104 and an offered one of 103 give 107.
            case EBuffStack::AddTime: present->Finish += buff->Finish - Times::TimeFromStartup; return;
            case EBuffStack::NewTime: present->Finish = buff->Finish; return;
            // The second offer only switches the first one off; nothing new is added.
            case EBuffStack::Switchable: return RemoveBuff(buff->Type);
            case EBuffStack::Replace: RemoveBuff(buff->Type); break;
            // The present buff stays and the new one joins it, so buffs_ may hold several of one
            // type, of which FindBuff() gives the first.
            case EBuffStack::Effect: break;
            default: return Log::Error("AddBuff Stack = " + NameOf(buff->Stack));
            }
        }

        // Runs only for a buff that is really laid on, after every refusal above.
        if (actionToEffects)
            actionToEffects();
        if (isFast)
            return buff->Buff->AddToPerson(*this, caster);
        buffs_.push_back(buff);
        buff->Buff->AddToPerson(*this, caster ? caster : this);
        // The local Ref keeps the buff alive for this call even if its own effect has just removed
        // it from the list.
        buff->SetFinishTime();
    }

    bool Person::TryImmuneBuff(const PersonBuff& buff)
    {
        if (!buff.IsImunCheck || ImmunIsDisable)
            return false;
        const auto& common = CombatProfile->Common;
        // An evasion of 25 turns the buff away when the draw is below 0.25.
        if (static_cast<double>(common.AbilityEvasion.GetValue()) > Chance::Source().NextDouble() * 100)
        {
            CombatLogic2::ShowHitInfoEvasion(*this, HitSigns::AbilityEvasion);
            return true;
        }

        const float immunity = common.Immunity.GetValue();
        // Leaves before the count, so offers made without immunity do not bring a later refusal
        // nearer.
        if (immunity == 0)
            return false;
        // Holds the number of earlier offers of this type. At immunity 3 the offers with 0, 1 and
        // 2 before them pass and the fourth is refused; halved to 1.5, the third already is. The
        // first one passes at any positive immunity.
        const int offers = BuffsImmune[buff.Type]++;
        if (offers < 1 || immunity / (IsMasterOfDestruction() ? 2.0f : 1.0f) > static_cast<float>(offers))
            return false;
        PrefabExt::ShowEffect(EVisualEffect::Immunity, *this, Position(), {}, ImmunityEffectSeconds);
        ShowInfoExt::ShowHitInfo(*this, *this, LocalText::Get("HitImmunity"), HitInfoTypeE::Immunity,
                                 HitIconInfoE::HalfSize);
        return true;
    }

    int Person::GetImmunCount() const
    {
        const float immunity = CombatProfile ? CombatProfile->Common.Immunity.GetValue() : 0;
        // Strictly more offers than the immunity are needed: at 3, a type counts from its fourth
        // offer. Without a profile the limit is 0.
        return static_cast<int>(std::ranges::count_if(BuffsImmune, [immunity](const auto& offers)
                                                      { return static_cast<float>(offers.second) > immunity; }));
    }

    void Person::LayBuffsAgain()
    {
        // Goes over a copy, so a buff that changes buffs_ on the way cannot break the loop.
        for (const auto& buff : std::vector(buffs_))
            if (auto* onValues = dynamic_cast<IBuffOnValues*>(buff->Buff.get()))
                onValues->OnInitProfile(*this);
    }

    // ---- taking them off ----

    // Off the list first: undoing one buff may remove others, and none is undone twice.
    void Person::RemoveBuff(int index)
    {
        // The copied Ref keeps the buff alive after the erase; at() throws on a bad index.
        const auto buff = buffs_.at(static_cast<size_t>(index));
        buffs_.erase(buffs_.begin() + index);
        buff->Buff->RemoveFromPerson(*this);
    }

    void Person::RemoveBuffs(const std::function<bool(const PersonBuff&)>& test)
    {
        // Searches from the start after each removal, since undoing a buff may have changed the
        // list and made positions stale. It ends only when nothing matches.
        for (;;)
        {
            const auto found = std::ranges::find_if(buffs_, [&](const auto& buff) { return test(*buff); });
            if (found == buffs_.end())
                return;
            RemoveBuff(static_cast<int>(found - buffs_.begin()));
        }
    }

    void Person::RemoveBuff(EBuff type)
    {
        RemoveBuffs([type](const PersonBuff& buff) { return buff.Type == type; });
    }

    void Person::RemoveBuff(const IBuff& effect)
    {
        // Compares addresses: only the buff that holds this very effect object goes, not others
        // like it.
        RemoveBuffs([&effect](const PersonBuff& buff) { return buff.Buff.get() == &effect; });
    }

    void Person::RemoveAllBuffs()
    {
        RemoveBuffs([](const PersonBuff&) { return true; });
    }

    void Person::RemoveOldBuffs()
    {
        RemoveBuffs([](const PersonBuff& buff) { return buff.IsFinished(); });
    }
}
