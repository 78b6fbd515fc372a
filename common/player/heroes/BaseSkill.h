#pragma once

#include "base/Enum.h"
#include "common/player/IEntity.h"

namespace Trelvane::Common
{
    ENUM(ESkillGroup, int, Primary, Secondary1, Secondary2)
    ENUM(ESkillSection, int, None, AttackSection, DefenceSection, MasterySection)

    // The description of a skill. Only the classes below are made; they travel, but no rule reads them.
    struct BaseSkill : IEntity
    {
        int Priority = 0;
        int BpPercent = 0;
        float Val = 0;
        ESkillGroup SkillGroupType = ESkillGroup::Primary;
        ESkillSection SkillSection = ESkillSection::None;

        FIELDS_AFTER(IEntity, Priority, BpPercent, Val, SkillGroupType, SkillSection)

        BaseSkill() = default;
        BaseSkill(ESkillGroup group, ESkillSection section, int priority = 0, int bpPercent = 0, float val = 0)
            : Priority(priority), BpPercent(bpPercent), Val(val), SkillGroupType(group), SkillSection(section)
        {
        }

        std::string ToString() const override;
    };
}
