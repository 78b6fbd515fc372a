#pragma once

#include <string>
#include <vector>

#include "common/player/AnyItem.h"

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

        AnyItem ToAnyItem() const override;
        std::string ToString() const override;
    };

    // Pointers and references hold until something is added.
    template <class T>
    struct PlayerProgresses
    {
        std::vector<PlayerProgress<T>> Progress;

        FIELDS(Progress)

        PlayerProgress<T>* Get(T id);
        const PlayerProgress<T>* Get(T id) const { return const_cast<PlayerProgresses*>(this)->Get(id); }
        bool Contains(T id) const { return Get(id); }
        int GetForm(T id) const;
        PlayerProgress<T>& Add(T id);

        std::string ToString() const;
    };
}
