#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include <fmt/format.h>

#include "base/Rounding.h"
#include "common/player/goods/AnyItem.h"
#include "common/protocol/Serialization.h"

namespace Trelvane::Common
{
    // The way to one thing that is unlocked step by step.
    struct IPlayerProgress
    {
        int Form = 0;       // steps done
        float Progress = 0; // of the next step, 0 to 1

        virtual ~IPlayerProgress() = default;

        virtual AnyItem ToAnyItem() const = 0; // counts the percent of the next step
        virtual std::string ToString() const = 0;

        float GetProgress(int form) const; // of that step
        std::string Procent() const;
    };

    template <class T>
    struct PlayerProgress : IPlayerProgress
    {
        T Id{};

        FIELDS(Id, Form, Progress)

        PlayerProgress() = default;
        explicit PlayerProgress(T id) : Id(id) {}

        AnyItem ToAnyItem() const override { return {Id, ToIntTruncated(Progress * 100)}; }
        std::string ToString() const override { return fmt::format("{0} {1} +{2}", NameOf(Id), Form, Progress); }
    };

    // Pointers and references hold until something is added.
    template <class T>
    struct PlayerProgresses
    {
        std::vector<PlayerProgress<T>> Progress;

        FIELDS(Progress)

        PlayerProgress<T>* Get(T id)
        {
            const auto found = std::ranges::find(Progress, id, &PlayerProgress<T>::Id);
            return found == Progress.end() ? nullptr : &*found;
        }
        const PlayerProgress<T>* Get(T id) const { return const_cast<PlayerProgresses*>(this)->Get(id); }
        bool Contains(T id) const { return Get(id); }
        int GetForm(T id) const
        {
            const auto* progress = Get(id);
            return progress ? progress->Form : 0;
        }
        PlayerProgress<T>& Add(T id) { return Progress.emplace_back(id); }

        std::string ToString() const { return Serialization::ToJsonMin(*this); }
    };
}
