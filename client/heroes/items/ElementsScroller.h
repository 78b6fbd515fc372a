#pragma once

#include <vector>

#include "platform/interface/Image.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // One wheel of a slot machine: two pictures take turns in its window, slow down and stop on the result.
    struct ElementsScroller : Component
    {
        Required<Image> Image1, Image2;
        float CellHeight = 160;
        float Speed = 1600;    // units a second
        int RotateCountx2 = 4; // passes of two cells at full speed
        int StopCountx2 = 3;   // and while it slows down
        bool Go = false;       // starts it in the next frame

        FIELDS_AFTER(Component, Image1, Image2, CellHeight, Speed, RotateCountx2, StopCountx2, Go)

        void SetElements(Ref<Sprite> result, std::vector<Ref<Sprite>> all);
        void StartRotate();
        bool IsMoving() const { return isMoving_; }

        void OnWake() override { Place(0, CellHeight); }
        void OnFrame() override;

    private:
        void Place(float first, float second);
        Ref<Sprite> Next();

        bool isMoving_ = false;
        int passes_ = 0;
        std::vector<Ref<Sprite>> sprites_;
        Ref<Sprite> result_;
        size_t next_ = 0;
    };
}
