/*
 * Points an arrow at what the hero should go to next, and puts a ring around that goal unless it
 * is an enemy. FindTarget chooses the goal and sets the sprite, ring size and colour; OnFrame then
 * follows the chosen goal until FindTarget is called again. The ring belongs to RTSTarget, not to
 * this component, so it is looked up at each use and may be missing.
 */
#include "client/terrain/navigation/EnemyPointerController.h"

#include "base/Records.h"
#include "client/battle/hits/RTSTarget.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/PersonList.h"
#include "client/quests/DaylikTaskInformer.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/Tags.h"
#include "client/ui/floats/UIImages.h"
#include "common/quests/dayliks/Daylik.h"
#include "platform/world/SpriteRenderer.h"
#include "platform/world/effects/ParticleSystem.h"

namespace Trelvane::Client
{
    RECORDS(EnemyPointerController)

    namespace
    {
        constexpr Color NormalColor = Color::Green,
                        NearColor = Color::White; // of the ring: away from a chest, and at it

        Transform* TargetRing()
        {
            return RTSTarget::I ? RTSTarget::I->TargetRing.Get() : nullptr;
        }

        // The first kind with a candidate wins, whatever the distances: an enemy, then the goal of
        // the active task, then the nearest person listed in UIImages.
        std::pair<Transform*, ETargetType> Search(Vector3 from)
        {
            if (const auto* enemy = PersonList::I().GetNearestEnemy(from, EFraction::Player, false))
                return {&enemy->GetTransform(), ETargetType::Enemy};
            if (Transform* goal = DaylikTaskInformer::ActiveTaskTarget)
                return {goal, DaylikTaskInformer::IsWar() ? ETargetType::TaskWar : ETargetType::Task};
            if (!UIImages::I)
                return {nullptr, ETargetType::No};
            auto& persons = UIImages::I->ShowPathTargets;
            // Dead links have to go first, since the search below calls Position() on each entry
            // that is left.
            RemoveDead(persons);
            const auto nearest = std::ranges::min_element(persons, {}, [from](const auto& person)
                                                          { return Vector3::SqrDistance(from, person->Position()); });
            if (nearest == persons.end())
                return {nullptr, ETargetType::No};
            return {*nearest, ETargetType::QuestPerson};
        }
    }

    Vector3 EnemyPointerController::HeroPosition() const
    {
        return PlayerTransform ? PlayerTransform->Position() : PlayerLinks::PlayerPosition;
    }

    void EnemyPointerController::FindTarget()
    {
        constexpr float ringMargin = 0.5F, widestRing = 3;

        std::tie(Target, TargetType) = Search(HeroPosition());
        PointerImage->SetActive(Target && PlayerLinks::IsActive());
        PointerImage->Sprite = TargetType == ETargetType::Enemy ? SpriteEnemy : SpriteTask;
        auto* ring = TargetRing();
        const bool isRinged = Target && TargetType != ETargetType::Enemy;
        if (ring)
            ring->SetActive(isRinged);
        if (ring && isRinged)
        {
            // Half the size plus the margin, up to a limit: a size of 2 gives 1.5, a size of 8
            // gives 3 instead of 4.5.
            ring->SetScale(
                std::min(SceneComponentsExt::GetMeshSizeXZ(Target->GetObject()) / 2 + ringMargin, widestRing));
            // isNearBox_ may still describe the previous target here; OnFrame, called below,
            // recolours the ring if that no longer fits.
            SetTargetRingColor(isNearBox_ ? NearColor : NormalColor);
        }
        OnFrame();
    }

    void EnemyPointerController::OnFrame()
    {
        constexpr float ringLift = 0.1F, nearBox = 2.5F;

        if (!Target)
            return PointerImage->SetActive(false);
        if (auto* ring = TargetRing())
            ring->SetPosition(Target->Position() + Vector3::Up * ringLift);
        auto way = Target->Position() - HeroPosition();
        // Without the height the arrow stays level, and nearness is measured along the ground: a
        // box 2 away and 5 higher is still near.
        way.Y = 0;
        // A zero vector has no direction to look in, so the arrow keeps its last one.
        if (way != Vector3::Zero)
            GetTransform().SetRotation(Quaternion::Look(way));
        const bool isNear = way.Length() < nearBox && Target->GetObject().Tag == Tags::Box;
        // The new state is stored and the old one compared, so the renderers are touched only in
        // the frame where it changes.
        if (std::exchange(isNearBox_, isNear) != isNear)
            SetTargetRingColor(isNear ? NearColor : NormalColor);
    }

    // The ring is no part of the hero: while one builds it would mark a free cell.
    void EnemyPointerController::OnDisable()
    {
        if (auto* ring = TargetRing())
            ring->SetActive(false);
    }

    void EnemyPointerController::SetTargetRingColor(Color color)
    {
        if (const auto* ring = TargetRing())
            for (auto* renderer : ring->GetComponentsBelow<Renderer>())
                renderer->Tint = color;
    }
}
