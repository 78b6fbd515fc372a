/*
 * Keeps what a hero has reached with a quest person: trust, the rewards it opens, the wait between
 * quests and the dialogs to come. QuestPerson holds what differs from hero to hero and asks its
 * shared QuestPersonType for relations and rewards. Points from CharacterDao enter through AddDao,
 * are scaled into trust, and the reward methods compare trust with the threshold of each reward.
 * QuestPersonTargets runs on its own clock and does not look at trust.
 */
#include "common/quests/persons/QuestPerson.h"

#include <algorithm>
#include <stdexcept>

#include <fmt/format.h>
#include <fmt/ranges.h>

#include "base/Records.h"
#include "base/Rounding.h"
#include "common/player/Times.h"
#include "common/quests/dialogs/DialogList.h"
#include "common/quests/persons/QuestPersonTargets.h"
#include "common/quests/persons/QuestPersonsList.h"
#include "common/util/CLog.h"
#include "common/util/MathExtensions.h"
#include "common/util/StringExtensions.h"

namespace Trelvane::Common
{
    RECORDS(QuestPerson, QuestPersonType, QuestPersonTargets, QuestPersonEvent, RelationToTrait, NextDialog)

    namespace
    {
        template <class List>
        std::string Joined(const List& list)
        {
            std::vector<std::string> texts;
            for (const auto& item : list)
                texts.push_back(item.ToString());
            return fmt::format("{0}", fmt::join(texts, ", "));
        }
    }

    // ---- a person and one hero ----

    QuestPerson::QuestPerson(Ref<const QuestPersonType> type)
        : Id(type->Id), TrustToPlayer(type->StartTrustToPlayer), NextDialogs(type->NextDialogs), type_(std::move(type))
    {
    }

    Ref<const QuestPersonType> QuestPerson::GetPersonType() const
    {
        // A person made without a type looks it up by Id at the first need and keeps it. A failed
        // lookup is not remembered, so the next call tries again.
        if (!type_)
            type_ = QuestPersonsList::GetQuestPersonType(Id);
        return type_;
    }

    void QuestPerson::AddDao(ECharacterTrait trait, float questPersonDao)
    {
        const auto type = GetPersonType();
        if (!type)
            return;
        const auto relation = std::ranges::find(type->Traits, trait, &RelationToTrait::T);
        // The first relation to the trait decides, and a trait without one changes nothing. A
        // factor of 0.5 turns 11 points into 5, as the fraction is dropped; a negative factor
        // takes trust away. The sum is not held within 0 and the maximum.
        if (relation != type->Traits.end())
            TrustToPlayer += ToIntTruncated(relation->R * questPersonDao);
    }

    float QuestPerson::GetTrustToPlayerPercent() const
    {
        const auto type = GetPersonType();
        const int max = type ? type->GetMaxTrustToPlayer() : 0;
        // An unknown type or a maximum of 0 counts as full trust, which also avoids dividing by
        // zero. Trust beyond the last reward gives more than 1.
        return max == 0 ? 1 : static_cast<float>(TrustToPlayer) / static_cast<float>(max);
    }

    void QuestPerson::SetNextDialog(const std::string& dialog, bool clearOld)
    {
        // Comes before the lookup, so the old dialogs are gone even if the new one is not found.
        if (clearOld)
            NextDialogs.clear();
        if (const auto loaded = DialogList::I.GetDialog(dialog))
            return void(NextDialogs.emplace_back(*loaded));
        CLog::Error("No dialog for QP: " + dialog);
        // The bare title is still queued, without condition or trigger; NextDialog::GetDialog
        // looks it up again when asked.
        AddNextDialogForce(dialog, "", "");
    }

    void QuestPerson::AddNextDialogForce(const std::string& title, const std::string& conditions,
                                         const std::string& trigger)
    {
        NextDialogs.emplace_back(title, conditions, trigger);
    }

    std::string QuestPerson::ToDebugString() const
    {
        const auto type = GetPersonType();
        return fmt::format("{0} \nTrust={1}, \nTraits=[{2}], \nEvents=[{3}]", NameOf(Id), TrustToPlayer,
                           type ? Joined(type->Traits) : "", type ? Joined(type->Rewards) : "");
    }

    // ---- what is the same for every hero ----

    QuestPersonEvent QuestPersonEvent::Parse(std::string_view source)
    {
        std::vector<std::string> words;
        // Empty words are dropped, so the space left after a comma in " 30 Gold" does no harm.
        // Words after the second are ignored, and a trust that is no number becomes 0.
        for (auto& word : StringExtensions::SplitList(source, ' '))
            if (!word.empty())
                words.push_back(std::move(word));
        if (words.size() < 2)
            throw std::runtime_error(fmt::format("a reward needs its trust and its kind: '{0}'", source));
        return {MathExtensions::TryParseToInt(words[0], 0), MathExtensions::TryParseToEnum<EQuestReward>(words[1])};
    }

    std::string QuestPersonEvent::ToString() const
    {
        return fmt::format("{0}:{1}", Trust, NameOf(Reward));
    }

    std::string RelationToTrait::ToString() const
    {
        return fmt::format("{0}:{1}", NameOf(T), R);
    }

    int QuestPersonType::GetMaxTrustToPlayer() const
    {
        return Rewards.empty() ? MaxTrustToPlayer : std::ranges::max(Rewards, {}, &QuestPersonEvent::Trust).Trust;
    }

    // The pointers lead into Rewards and hold only while this type lives and its rewards stay
    // unchanged.
    std::vector<const QuestPersonEvent*> QuestPersonType::GetRewardsLine(int length) const
    {
        std::vector<const QuestPersonEvent*> line(static_cast<size_t>(std::max(length, 0)));
        if (line.empty())
            return line;
        const int max = GetMaxTrustToPlayer();
        for (const auto& reward : Rewards)
        {
            // With length 5 and thresholds 15, 30 and 50, the places are 3, 2 and 0. A threshold
            // of 0 would give 5 and is clamped to 4. If two rewards fall on one place, the later
            // in Rewards stays.
            const int place = max == 0 ? 0 : length * (max - reward.Trust) / max;
            line[static_cast<size_t>(std::clamp(place, 0, length - 1))] = &reward;
        }
        return line;
    }

    std::vector<QuestPersonEvent> QuestPersonType::GetActiveRewards(int trust) const
    {
        std::vector<QuestPersonEvent> active;
        std::ranges::copy_if(Rewards, std::back_inserter(active), [&](const auto& r) { return r.Trust <= trust; });
        return active;
    }

    std::optional<QuestPersonEvent> QuestPersonType::GetRandomReward(int trust) const
    {
        const auto active = GetActiveRewards(trust);
        return active.empty() ? std::nullopt : std::optional(MathExtensions::RandomS(active));
    }

    // ---- when he may give a quest ----

    bool QuestPersonTargets::CanGiveQuest() const
    {
        // The comparison is strict: in the very second of NextQuest he still waits.
        return Quests >= 1 || NextQuest < Times::Now;
    }

    void QuestPersonTargets::OnGiveQuest()
    {
        if (Quests > 0)
            --Quests;
        // The wait starts anew even when a stored quest was used, so it runs from the last quest
        // given.
        NextQuest = Times::After(GetInterval());
    }

    int QuestPersonTargets::GetInterval() const
    {
        constexpr int hour = 3600;
        return Id == EMob::GeneralArgus ? 4 * hour : 8 * hour;
    }

    std::string QuestPersonTargets::ToString() const
    {
        return StringExtensions::ToStringAll(*this);
    }

    // ---- what he says next ----

    NextDialog::NextDialog(const Dialog& dialog)
        : Title(dialog.Quest),
          Conditions(dialog.StartLines.at(0)->Condition),
          Triggers(dialog.StartLines.front()->Trigger)
    {
    }

    NextDialog::NextDialog(std::string title, std::string conditions, std::string triggers)
        : Title(std::move(title)), Conditions(std::move(conditions)), Triggers(std::move(triggers))
    {
    }

    Ref<Dialog> NextDialog::GetDialog() const
    {
        return DialogList::I.GetDialog(Title);
    }

    std::string NextDialog::ToString() const
    {
        return StringExtensions::ToStringAll(*this);
    }
}
