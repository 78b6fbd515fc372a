#pragma once

#include "platform/maths/Vector3.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    class ITriggerTaker;
    struct TerraTriggerController;

    // One take of a trigger, from the puzzle of a storage to the reward. However it ends, also when the trigger or the
    // taker goes meanwhile, he is free again and the next take may begin.
    class TakeScene
    {
    public:
        static Routine Play(Link<TerraTriggerController> trigger, Link<Component> taker);

        TakeScene(const TakeScene&) = delete;
        ~TakeScene();

    private:
        struct StorageSteps;

        TakeScene(TerraTriggerController& trigger, Component& taker);

        bool IsOn() const { return trigger_ && taker_; }
        ITriggerTaker& Taker() const;
        Vector3 PointOf(const char* child) const;
        void WalkTo(Vector3 point) const;
        void SlideTo(Vector3 point) const;
        void Face() const;
        void Release();
        void TakeTools();
        Routine Approach();
        Routine ApproachPlant();
        Routine ApproachStorage(StorageSteps steps);
        Routine Work();
        Routine Mine();
        Routine Finish();

        Link<TerraTriggerController> trigger_;
        Link<Component> taker_;
        Link<Transform> tool_;
        Vector3 look_;
        float animTime_ = 2;
        bool isHeld_ = true;
        bool isCancelled_ = false;
    };
}
