/*
 * Spins two pictures past one window by moving both down each frame; the one that drops a full
 * cell below returns above the other with a new sprite. SetElements must come before a start,
 * since stopping empties the series. Setting Go begins the spin in OnFrame, which counts a pass
 * each time the second picture wraps and leaves the first one, with the result, in the window.
 */
#include "client/heroes/items/ElementsScroller.h"

#include "base/Records.h"
#include "common/util/Util.h"
#include "platform/time/Clock.h"

namespace Trelvane::Client
{
    RECORDS(ElementsScroller)

    void ElementsScroller::SetElements(Ref<Sprite> result, std::vector<Ref<Sprite>> all)
    {
        result_ = std::move(result);
        sprites_ = std::move(all);
    }

    void ElementsScroller::StartRotate()
    {
        Util::Shuffle(sprites_);
        passes_ = 0;
        next_ = 0;
        isMoving_ = true;
        Image1->Sprite = Next();
        Image2->Sprite = Next();
        Place(0, CellHeight);
    }

    // Without a series the result alone goes round.
    Ref<Sprite> ElementsScroller::Next()
    {
        return sprites_.empty() ? result_ : sprites_[next_++ % sprites_.size()];
    }

    void ElementsScroller::Place(float first, float second)
    {
        Image1->Area().SetPosition({0, first});
        Image2->Area().SetPosition({0, second});
    }

    void ElementsScroller::OnFrame()
    {
        if (std::exchange(Go, false))
            StartRotate();
        if (!isMoving_)
            return;

        constexpr float Slowing = 1.25f; // the last pass still moves
        const int last = RotateCountx2 + StopCountx2 - 1;
        // With 4 full and 3 slowing passes, the pass numbered 6 loses 2 / 3.75, about 0.53 of the
        // speed, and still runs at some 747 units a second.
        const float lost =
            static_cast<float>(std::max(passes_ - RotateCountx2, 0)) / (static_cast<float>(StopCountx2) * Slowing);
        const float way = Speed * (1 - lost) * Clock::FrameSeconds();
        const float first = Image1->Area().Position().Y - way, second = Image2->Area().Position().Y - way;
        // In a long frame both may be below the window; the lower one wraps.
        if (first <= -CellHeight && first < second)
        {
            Place(CellHeight, 0);
            Image1->Sprite = passes_ == last ? result_ : Next();
        }
        else if (second <= -CellHeight)
        {
            Place(0, CellHeight);
            Image2->Sprite = Next();
            isMoving_ = passes_++ < last;
            if (!isMoving_)
                sprites_.clear();
        }
        else
            Place(first, second);
    }
}
