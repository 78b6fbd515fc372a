/*
 * Fills one card with a picture and a name, marks it as recommended and shows whether it is
 * chosen. PreShow puts the backdrop, the mark and the selection back to nothing, and a Show
 * overload then sets only what its kind needs. The one for a hero touches neither backdrop nor
 * mark, so a reused card keeps the old ones unless PreShow runs first.
 */
#include "client/heroes/creation/CreationBonusButtonControler.h"

#include "base/Records.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/toolkit/looks/Materials.h"
#include "client/ui/ScreenParts.h"
#include "common/player/heroes/HeroTypeData.h"
#include "common/texts/TextLocalExt.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(CreationBonusButtonControler)

    void CreationBonusButtonControler::PreShow()
    {
        Client::Show(Fon, false);
        SetPremiumSprite(0);
        Select(false);
    }

    void CreationBonusButtonControler::Show(const HeroType& h)
    {
        Image->Sprite = ImageExt::GetSprite(h.Hero);
        Label->Content = TextLocalExt::Name(h.Hero);
    }

    void CreationBonusButtonControler::Show(EHeroClass cls, int recomended)
    {
        Image->Sprite = ImageExt::GetSprite(cls);
        Label->Content = TextLocalExt::Name(cls);
        Client::Show(Fon, true);
        SetPremiumSprite(recomended);
    }

    void CreationBonusButtonControler::Show(EStartHeroBonus gensis, int recomended)
    {
        Image->Sprite = ImageExt::GetSprite(gensis);
        Label->Content = TextLocalExt::Name(gensis);
        SetPremiumSprite(recomended);
    }

    void CreationBonusButtonControler::SetPremiumSprite(int recomended)
    {
        // 0 hides the mark and its text, 1 shows the single mark, 2 or more the double one.
        Client::Show(Recomended, recomended > 0);
        Client::Show(Suits, recomended > 0);
        Recomended->Sprite = recomended > 1 ? DoubleRecomendedSprite : RecomendedSprite;
    }

    void CreationBonusButtonControler::Select(bool selected)
    {
        Image->Color = selected ? Color::Red : Color::White;
        // Without the shared materials a chosen card is only tinted.
        Image->Material = selected && Materials::I ? Materials::I->Silhouette : nullptr;
        SelectButton->SetSelected(selected);
        if (selected)
            return;
        StopPulse();
        Client::Show(Help, false);
    }

    void CreationBonusButtonControler::Showhelp(std::function<void()> onClick)
    {
        Client::Show(Help, true);
        // Ends a pulse that is still running, so that a second call neither stacks loops nor
        // starts from an enlarged button.
        StopPulse();
        Tweens::Scale(Help->GetTransform(), 1.2f, 1).SetLoops(-1, ELoop::BackAndForth);
        SceneComponentsExt::SetOnClick(*Help, std::move(onClick));
    }

    void CreationBonusButtonControler::StopPulse()
    {
        // The loop has no end of its own, and killing it leaves the scale where it was, hence the
        // reset to 1.
        Tweens::Kill(Help->GetTransform());
        Help->GetTransform().SetScale(1);
    }
}
