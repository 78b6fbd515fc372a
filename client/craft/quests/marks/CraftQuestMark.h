#pragma once

#include "common/craft/Position.h"
#include "platform/interface/Image.h"
#include "platform/time/Tween.h"

namespace Trelvane::Client
{
    // What a quest asks of one cell. A mark leaves the board's events with its object.
    struct CraftQuestMark : Component
    {
        CraftQuestMarkTypes Type = CraftQuestMarkTypes::Null;
        Position BindPlace;

        FIELDS_AFTER(Component)

        virtual void Recalculate() {}
        void DestroyMark();
    };

    // An element can only be moved here.
    struct CraftQuestMarkMove : CraftQuestMark
    {
        FIELDS_AFTER(CraftQuestMark)
    };

    // Closes its empty cell when the hammers run out.
    struct CraftQuestMarkBlock : CraftQuestMark
    {
        FIELDS_AFTER(CraftQuestMark)

        void Recalculate() override;

    private:
        void SetAppear(bool appear);

        bool isClosed_ = false;
    };

    // An element can only be added here. Hammer blows charge it, and a full one wakes its element.
    struct CraftQuestMarkAppPowerUp : CraftQuestMark
    {
        Required<Image> Filled;
        int MaxPowerCapacity = 5;
        int PowerCapacity = 0;
        bool ElementOn = false; // it has woken one

        FIELDS_AFTER(CraftQuestMark, Filled, MaxPowerCapacity)

        void Recalculate() override; // one more blow
        void Check();
        void ForceActivate();

        void OnStart() override;

    private:
        void StartShine();
        void StopShine();

        Tween shine_;
    };
}
