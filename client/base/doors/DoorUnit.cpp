/*
 * Moves one part of a door with tweens chosen by its kind. For the kinds that really open, the
 * navigation mesh is rebuilt when the tween ends, so that paths match where the part has come to
 * rest.
 */
#include "client/base/doors/DoorUnit.h"

#include "client/terrain/navigation/LocalNavMeshBuilder.h"
#include "client/terrain/navigation/NavMeshSourceTag.h"

namespace Trelvane::Client
{
    namespace
    {
        void Refresh(const Transform* part)
        {
            if (!part)
                return;
            for (auto* source : part->GetComponentsBelow<NavMeshSourceTag>())
                source->Change();
            if (LocalNavMeshBuilder::I)
                LocalNavMeshBuilder::I->UpdateNavMesh(true, true);
        }

        // Depths count down from the rest height, not from the last step: at rest 3 the part
        // visits 2.5, 2.7, 2.3, 2.5 and 2.1.
        void Wobble(Transform& part, float rest)
        {
            constexpr float step = 0.5F;

            Sequence jerks;
            for (const float depth : {0.5F, 0.3F, 0.7F, 0.5F, 0.9F})
                jerks.Append(Tweens::Move(part, EAxis::Y, rest - depth, step));
        }
    }

    void DoorUnit::Animation(bool open)
    {
        constexpr float rolledOpen = -90;

        // Taken once, before the first move; a later reading could catch the part half open and
        // make that its closed place.
        if (!_startPos)
            _startPos = Unit->Position();
        const auto refresh = [part = Unit] { Refresh(part); };
        // A move still running would pull the part against the new one.
        Tweens::Kill(*Unit);
        switch (Anima)
        {
        case EDoorAnimation::Line:
            Tweens::Move(*Unit, open ? End->Position() : *_startPos, MoveTime).OnDone(refresh);
            break;
        case EDoorAnimation::Down:
            Tweens::Move(*Unit, EAxis::Y, _startPos->Y - (open ? DownDeltaY : 0), MoveTime).OnDone(refresh);
            break;
        case EDoorAnimation::Roll:
        {
            const auto angles = Unit->LocalAngles();
            Tweens::Kill(*LocalMoveUnit);
            Tweens::RotateLocal(*Unit, {angles.X, angles.Y, open ? rolledOpen : 0}, MoveTime).SetEase(EEase::Linear);
            // Same time and linear ease as the turn, so both stay in step and one refresh serves
            // for both.
            Tweens::MoveLocal(*LocalMoveUnit, EAxis::X, open ? position : 0, MoveTime)
                .SetEase(EEase::Linear)
                .OnDone(refresh);
            break;
        }
        case EDoorAnimation::Broken: Wobble(*Unit, _startPos->Y); break;
        }
    }

    void DoorUnit::OnEndMove() const
    {
        Refresh(Unit);
    }
}
