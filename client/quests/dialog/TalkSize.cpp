/*
 * Fits the window of a conversation to its content on late frames. The first group of methods
 * measures the text and the answers and finds out whether a face or a side panel is there. One of
 * two layouts, for a wide or an upright screen, then sizes the window and places its column. The
 * greatest sizes since the window was enabled are remembered, so it does not shrink when a shorter
 * line follows.
 */
#include "client/quests/dialog/TalkSize.h"

#include "base/Records.h"
#include "client/quests/TaskMapControllerBig.h"
#include "client/quests/dialog/CongratuationWindowController.h"
#include "client/quests/dialog/DialogRightPanelController.h"
#include "client/ui/UIController.h"
#include "common/protocol/EScreen.h"
#include "platform/interface/Interface.h"
#include "platform/interface/LayoutGroup.h"
#include "platform/interface/UprightPlace.h"

namespace Trelvane::Client
{
    RECORDS(TalkSize)

    namespace
    {
        constexpr float Gap = 14, Inside = 20, Border = 30;
        constexpr float AnswerHeight = 96, AnswersBoth = 204;

        // Its upper and lower edge, from the upper one of its parent.
        void Span(Rectangle& part, float top, float height)
        {
            // With a top of 96 and a height of 200 the edges stand at -96 and -296. If they do
            // already, nothing is written and a settled layout is left alone.
            if (part.UpperRight().Y == -top && part.LowerLeft().Y == -top - height)
                return;
            part.SetUpperRight({part.UpperRight().X, -top});
            part.SetLowerLeft({part.LowerLeft().X, -top - height});
        }

        void SetHeightOf(Transform& part, float y)
        {
            if (const auto place = part.LocalPosition(); place.Y != y)
                part.SetLocalPosition({place.X, y, place.Z});
        }

        void SetLeft(Rectangle& part, float left)
        {
            if (part.LowerLeft().X != left)
                part.SetLowerLeft({left, part.LowerLeft().Y});
        }
    }

    void TalkSize::OnEnable()
    {
        // Without this the next conversation would start as high as the last one had become.
        highest_ = mostAnswers_ = 0;
        isWide_.reset();
    }

    // When the screen is turned, the parts change their places first: each keeps the one that it leaves.
    void TalkSize::OnLateFrame()
    {
        const auto screen = Interface::Current().Size();
        const bool isWide = screen.X > screen.Y;
        // The first frame has no former shape, so value_or takes the present one and the window is
        // fitted at once. After a turn this frame only records the new shape, and the fit follows
        // on the next.
        if (std::exchange(isWide_, isWide).value_or(isWide) == isWide)
            isWide ? FitWide() : FitUpright();
    }

    // ---- what there is ----

    float TalkSize::TextHeight() const
    {
        float height = 0;
        for (const auto& text : {Title, Words})
            if (text->IsActive())
                height = std::max(height, LayoutGroup::PreferredSize(text->GetObject(), text->Width()).Y);
        return height + Inside * 2;
    }

    float TalkSize::AnswersHeight() const
    {
        // What a task leads to, or a poll, which hides the plate.
        const bool hasTask = Task->IsActive() && (Task->GetObject().Child(0)->IsActiveSelf() || !Plate->IsActive());
        // A task or two answers take 204, a single answer 96, and with none there is no room to
        // keep.
        return hasTask || TwoAnswers->IsActive() ? AnswersBoth : OneAnswer->IsActive() ? AnswerHeight : 0;
    }

    bool TalkSize::HasFace() const
    {
        return Trust->IsActive() || std::ranges::any_of(Faces, [](const auto& face) { return face->IsActive(); });
    }

    bool TalkSize::HasSide() const
    {
        // Goes by the picture and not by whether the panel is active, since an empty panel stays
        // active with its frame off.
        const auto* frame = Side->GetComponent<Image>();
        return frame && frame->IsEnabled();
    }

    bool TalkSize::IsOnlyTrust() const
    {
        // The reward window is open but has no title, no prize won and no picture. Both layouts
        // then give the side little room, as if it were not a full one.
        return Reward->IsActive() && Reward->RewardTitle->Content.empty() && !Reward->PrizeOk->IsActive() &&
               !Reward->RewardImage->IsActive();
    }

    // ---- the two shapes ----

    void TalkSize::PlaceColumn(float top, float plate, float answers, float left) const
    {
        // Measured downwards from the window's upper edge: a top of 96, a plate of 300 and answers
        // of 96 end the plate at 396 and put the buttons from 410 to 506.
        Span(*Plate, top, plate);
        SetLeft(*Plate, left);
        for (const auto& text : {Title, Words})
        {
            Span(*text, top + Inside / 2, plate - Inside);
            SetLeft(*text, left + Inside);
        }
        for (const auto& buttons : {Answers, Task})
        {
            Span(*buttons, top + plate + Gap, answers);
            SetLeft(*buttons, left);
        }
    }

    void TalkSize::FitWide()
    {
        constexpr float full = 900, top = 96, face = 300, withTrust = 358, besideFace = 360;
        constexpr float faceBesideTrust = 200, crossBelowTop = 67, besideSide = -424, besideBack = -130;

        auto& window = *GetComponent<Rectangle>();
        auto* map = GetObject().Parent()->GetComponent<TaskMapControllerBig>();
        const float answers = AnswersHeight();
        const float beside = Trust->IsActive() ? withTrust : HasFace() ? face : 0;
        // The text with its answers stands beside the face, so the higher of the two counts. A
        // text height of 200, answers of 96 and no face ask for 96 + 310 + 30 = 436.
        const float asked = top + std::max(TextHeight() + Gap + answers, beside) + Border;
        const bool isFull = HasSide() && !IsOnlyTrust();
        highest_ = std::min(std::max(highest_, isFull ? full : asked), full);
        if (window.Height() != highest_)
            window.SetHeight(highest_);
        // Moves the middle so that the lower edge stays where it is for a full window. At a height
        // of 436 the middle goes to -232, and half the height below that is -450, the same as for
        // 900.
        const float lower = (highest_ - full) / 2;
        SetHeightOf(GetTransform(), lower);
        if (map && map->CloseButton->IsActive())
            Close->SetActive(false); // one cross is enough
        if (map && !map->TotalMap->IsActive())
            SetHeightOf(map->CloseButton->GetTransform(), lower + highest_ / 2 - crossBelowTop);
        if (const float x = HasSide() ? besideSide : besideBack; Speech->Position().X != x)
            Speech->SetPosition({x, Speech->Position().Y});
        for (const auto& picture : Faces)
            if (const float width = Trust->IsActive() ? faceBesideTrust : face; picture->Width() != width)
                picture->SetWidth(width);
        // The plate gets what the rest leaves: 436 - 96 - 14 - 96 - 30 = 200. In a window that is
        // higher than asked the plate grows and the answers stay at the bottom.
        PlaceColumn(top, highest_ - top - Gap - answers - Border, answers, HasFace() ? besideFace : Border + 6);
    }

    void TalkSize::FitUpright()
    {
        constexpr float edge = 60, underBar = 160, titleOnly = 112, belowFace = 344, left = 36;
        constexpr float least = 130, mostOverSide = 216, trustOnly = 120, crossBelowTop = 21, crossInside = 60;
        constexpr float wayBack = 78;

        auto& window = *GetComponent<Rectangle>();
        const float above = UIController::I && UIController::I->ActiveUI() == EScreen::CraftUI ? underBar : edge;
        const float room = GetObject().Parent()->GetComponent<Rectangle>()->Height() - above - edge;
        const float top = HasFace() ? belowFace : titleOnly;
        // Keeps the room of the most answers so far, so that what lies below does not jump when
        // fewer are offered.
        const float answers = mostAnswers_ = std::max(mostAnswers_, AnswersHeight());
        const bool isLarge = HasSide() && !IsOnlyTrust();
        // Beside a small side or none, the plate may use what is left. In a room of 1500 with a
        // face and answers of 96 that is 1500 - 344 - 28 - 96 - 30 - 120 = 882.
        const float most = isLarge ? mostOverSide : room - top - Gap * 2 - answers - Border - trustOnly;
        // On a low screen the most can fall below the least, and std::clamp is undefined when its
        // bounds are crossed; the inner max prevents that.
        highest_ = std::max(highest_, std::clamp(TextHeight(), least, std::max(least, most)));
        // The remembered height may be from before the side opened, so it is cut to 216 here and
        // itself left as it was.
        const float plate = isLarge ? std::min(highest_, mostOverSide) : highest_;
        PlaceColumn(top, plate, answers, left);

        const float end = top + plate + Gap + answers;
        const bool hasWayBack = Side->GetComponent<DialogRightPanelController>()->BackButton->IsActive();
        const float below = HasSide() ? Gap + trustOnly : hasWayBack ? Gap + wayBack : 0;
        const float height = isLarge ? room : end + below + Border;
        // The window hangs from its upper edge: a height of 900 in a room of 1500 puts the lower
        // one at 60 + 1500 - 900 = 660.
        if (const float lower = edge + room - height; window.LowerLeft().Y != lower)
            window.SetLowerLeft({window.LowerLeft().X, lower});
        if (window.UpperRight().Y != -above)
            window.SetUpperRight({window.UpperRight().X, -above});
        // Has to come after both edges are set, as it reads the window's new position and height.
        if (auto* map = GetObject().Parent()->GetComponent<TaskMapControllerBig>(); map && !map->TotalMap->IsActive())
            SetHeightOf(map->CloseButton->GetTransform(),
                        GetTransform().LocalPosition().Y + window.Height() / 2 - crossInside);
        // The side starts one gap below the answers, and the cross moves with it, only when that
        // edge has changed.
        if (Side->UpperRight().Y != -end - Gap)
        {
            Side->SetUpperRight({Side->UpperRight().X, -end - Gap});
            auto& corner = *Close->GetComponent<UprightPlace>(); // a hidden one has not come to its place yet
            corner.MoveTo({corner.Position.X, end + Gap - crossBelowTop});
        }
    }
}
