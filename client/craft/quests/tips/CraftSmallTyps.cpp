/*
 * Plays an entrance animation, opens a cloud of text when it ends, turns a page with each click,
 * and after the last page plays the entrance backwards and destroys its own object.
 */
#include "client/craft/quests/tips/CraftSmallTyps.h"

#include "base/Records.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(CraftSmallTyps)

    namespace
    {
        constexpr const char* Entrance = "Craft/InCraft/Typs/GoodCharacterSmall/Appear";
        constexpr float ComesAfter = 3, GrowSeconds = 1, FirstScale = 0.2f;
    }

    void CraftSmallTyps::OnWake()
    {
        I = this;
        Cloud->SetActive(false);
        Blur->SetActive(false);
        Delay(ComesAfter, [this] { Init(); });
    }

    void CraftSmallTyps::Init()
    {
        Index = 0;
        ShowPage();
        Blur->SetActive(true);
        const auto open = [this]
        {
            auto& cloud = Cloud->GetTransform();
            Cloud->SetActive(true);
            cloud.SetPosition(RightPosition->GetTransform().Position());
            cloud.SetScale(FirstScale);
            Tweens::Move(cloud, CenterPosition->GetTransform().Position(), GrowSeconds);
            Tweens::Scale(cloud, 1, GrowSeconds);
        };
        Anim->SetActive(true);
        Anim->NewAnimationForAtlass(Entrance)->OnEnd = Lifetime(this).Guard(open);
    }

    void CraftSmallTyps::ShowPage()
    {
        for (int page = 0; const auto& text : TextList)
            text->SetActive(page++ == Index);
    }

    void CraftSmallTyps::OnClickNextCloudText()
    {
        // The cloud is inactive until the entrance has ended and again once the last page is
        // closed, so a click in either time can't skip a page or start the exit twice.
        if (!Cloud->IsActive())
            return;
        // With three texts the clicks make Index 1, 2 and 3; the third names no page any more and
        // falls through to the exit.
        if (++Index < std::ssize(TextList))
            return ShowPage();
        Cloud->SetActive(false);
        Blur->SetActive(false);
        Anim->NewAnimationForAtlass(Entrance, {.IsReverse = true})->OnEnd =
            Lifetime(this).Guard([this] { DestroyObject(); });
    }
}
