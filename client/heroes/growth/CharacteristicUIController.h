#pragma once

#include <string>
#include <vector>

#include "client/heroes/growth/CharFlagItem.h"
#include "client/heroes/widgets/ParamProgressItem.h"
#include "common/player/heroes/Character.h"
#include "platform/interface/Text.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    struct CharacterChange;
    // Explains how a skill has changed the hero, and what its next value will bring.
    struct CharacteristicUIController : Component
    {
        static constexpr int TaerPercents = 18; // of skill in one tier of a line

        Required<Text> SubInfo;
        std::vector<Required<ParamProgressItem>> Primaries;
        std::vector<Required<CharFlagItem>> Chars;
        Required<ParamProgressItem> Characteristic, Fisik;
        Required<Object> Good, Bad;

        FIELDS_AFTER(Component, SubInfo, Primaries, Chars, Characteristic, Fisik, Good, Bad)

        void Show(const CharacterChange& change);

    private:
        using Lines = std::vector<std::string>;

        void ShowSkill(const Character& old, const Character& now, size_t index, Lines& summary);
        void ShowPrimaries(const Character& old, const Character& now, Lines& summary);
    };
}
