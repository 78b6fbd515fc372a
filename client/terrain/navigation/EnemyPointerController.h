#pragma once

#include "base/Enum.h"
#include "base/Ref.h"
#include "platform/drawing/Sprite.h"
#include "platform/maths/Color.h"
#include "platform/objects/Component.h"

namespace Trelvane::Platform
{
    class SpriteRenderer;
}

namespace Trelvane::Client
{
    ENUM(ETargetType, int, No, Enemy, QuestPerson, Task, TaskWar)

    // The arrow at the hero's feet: to the nearest enemy, or else to what his task needs.
    struct EnemyPointerController final : Component
    {
        Link<Transform> PlayerTransform; // none: the hero's
        Link<Transform> Target;
        ETargetType TargetType = ETargetType::No;
        Ref<Sprite> SpriteEnemy;
        Ref<Sprite> SpriteTask;
        Required<SpriteRenderer> PointerImage;

        FIELDS_AFTER(Component, PlayerTransform, SpriteEnemy, SpriteTask, PointerImage)

        void FindTarget();
        void SetTargetRingColor(Color color);

        void OnFrame() override;
        void OnDisable() override;

    private:
        Vector3 HeroPosition() const;

        bool isNearBox_ = false;
    };
}
