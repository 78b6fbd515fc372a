#pragma once

#include <map>
#include <string>
#include <vector>

#include "client/battle/brains/EMoveType.h"
#include "common/protocol/EFraction.h"
#include "common/terra/EMob.h"
#include "platform/objects/Component.h"

// Small components that the scenes of the story are put together from.
namespace Trelvane::Client
{
    // Its object comes later.
    struct ActivatorController : Component
    {
        int Delay = 10; // seconds

        FIELDS_AFTER(Component, Delay)

        void OnStart() override;
    };

    // Makes a fighter of a figure that stands in the scene from the start.
    struct BrutosController : Component
    {
        EMob Id{};
        bool Miniboss = false;
        EFraction Fraction{};
        EMoveType MoveType{};

        FIELDS_AFTER(Component, Id, Miniboss, Fraction, MoveType)

        void OnWake() override;
    };

    // An object that quests find by a word.
    struct QuestTag : Component
    {
        static inline std::map<std::string, std::vector<Link<QuestTag>>, std::less<>> Tags; // of the whole run

        std::string Tag;

        FIELDS_AFTER(Component, Tag)

        static const std::vector<Link<QuestTag>>* GetTags(std::string_view questTag); // that are there; none: unknown

        void OnWake() override;
    };
}
