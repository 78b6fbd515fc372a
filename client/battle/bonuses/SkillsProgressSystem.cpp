/*
 * Turns the hero's battle energy into training. GenerateRandomTarget draws a characteristic and an
 * energy threshold at the start and at each update of the character; OnFrame waits for fury or
 * morale to reach that threshold, spends some of it, draws again and trains. TargetLine and
 * TargetValue carry the draw from one frame to the next, and a value of -1 keeps OnFrame idle.
 */
#include "client/battle/bonuses/SkillsProgressSystem.h"

#include <map>

#include "base/Records.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/ShowInfoExt.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "common/equipment/abilities/CharacteristicsGroup.h"
#include "common/equipment/abilities/PlayerClass.h"
#include "common/equipment/combat/EVisualEffect.h"
#include "common/player/heroes/Character.h"
#include "common/protocol/requests/UseAbiCommand.h"
#include "platform/maths/Chance.h"

namespace Trelvane::Client
{
    RECORDS(SkillsProgressSystem)

    namespace
    {
        // The position of the first line that lists the class is itself the result, so reordering
        // the lines would change it. A class on no line gives None.
        ECharacteristic LineOf(EHeroClass type)
        {
            const auto& lines = CharacteristicType::CharacteristicLines(); // in the order of ECharacteristic
            const auto line = std::ranges::find_if(lines, [type](const auto& one)
                                                   { return std::ranges::count(one.Classes, type) > 0; });
            return line == lines.end() ? ECharacteristic::None : static_cast<ECharacteristic>(line - lines.begin());
        }
    }

    ECharacteristic SkillsProgressSystem::GetRandomTarget()
    {
        constexpr int percentOfTier = 18;

        const auto& hero = *PlayerModel::I->Character;
        std::map<ECharacteristic, int> caps;
        for (const auto type : hero.Classes)
        {
            const auto& heroClass = PlayerClassCollection::GetData(type);
            // A class of tier 3 allows up to 54 percent, and tier 0 counts as 1, which allows 18.
            // Where several classes share a characteristic, the highest cap holds.
            const int percent = std::max(heroClass.Tier, 1) * percentOfTier;
            // Two classes stand on another line than that of their own characteristic. They train both.
            for (const auto line : {heroClass.Characteristic, LineOf(type)})
                caps[line] = std::max(caps[line], percent);
        }
        std::vector<ECharacteristic> open;
        // None can be among the keys, as LineOf returns it for a class without a line, and must
        // not be drawn.
        for (const auto [line, cap] : caps)
            if (line != ECharacteristic::None && hero.Characteristics->GetCharacteristic(line).Percent < cap)
                open.push_back(line);
        return open.empty() ? ECharacteristic::None : Chance::Source().Pick(open);
    }

    void SkillsProgressSystem::Train(const UseAbiCommand& use)
    {
        // The local count goes up at once, without waiting for the server's answer.
        PlayerModel::I->Character->Characteristics->GetCharacteristic(use.TargetLine).AbiUseCount += use.Count;
        ServerController::Game->SendUseAbi(use);
    }

    void SkillsProgressSystem::GenerateRandomTarget()
    {
        constexpr int lowest = 45, full = 100;

        TargetLine = PlayerModel::I->Character ? GetRandomTarget() : ECharacteristic::None;
        TargetValue = TargetLine == ECharacteristic::None ? -1 : Chance::Source().Next(lowest, full);
    }

    void SkillsProgressSystem::OnEnable()
    {
        Listen(PlayerModel::I->OnUpdateCharacter, &SkillsProgressSystem::GenerateRandomTarget);
    }

    void SkillsProgressSystem::OnFrame()
    {
        constexpr float effectSeconds = 3;
        constexpr int heroPercent = 10;

        const Person* hero = PlayerLinks::PlayerPerson;
        // The component works only on the object of the current hero; a copy on any other person
        // stays idle.
        if (!PlayerLinks::IsBattle || TargetValue <= 0 || !hero || &hero->GetObject() != &GetObject())
            return;
        auto& body = hero->CombatProfile->Common;
        const auto threshold = static_cast<float>(TargetValue);
        // Fury goes first, and morale is tried only if fury falls short. With a threshold of 60,
        // fury at 40 and morale at 65, morale pays 15 and drops to 50.
        auto& energy = body.FuryEnergy.GetValue() >= threshold ? body.FuryEnergy : body.MoraleEnergy;
        if (energy.GetValue() < threshold)
            return;
        energy.SetValue(energy.GetValue() - static_cast<float>(EnergyForUse));

        // Draws both the characteristic trained just below and the threshold for the next time. If
        // nothing can grow any more, the threshold becomes -1 and this method rests until another
        // draw.
        GenerateRandomTarget();
        if (TargetLine == ECharacteristic::None)
            return;
        Train({TargetLine, EEnemyHard::Hard, heroPercent});
        ShowInfoExt::ShowHitInfo(&GetTransform(), "+1", HitInfoTypeE::Expirience,
                                 ServerComponentsExt::ToIconType(TargetLine));
        PrefabExt::ShowEffect(EVisualEffect::SkillUp, hero->Position(), effectSeconds);
    }
}
