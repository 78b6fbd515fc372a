/*
 * Shows the buffs on the hero and on his target, with his immunity count and a siege sign. Show
 * runs on a timer from OnEnable: it first moves the whole area clear of the panels beside it, then
 * refills each row from the person that row's State picks. Nothing listens for buff events, so a
 * change appears with the next tick.
 */
#include "client/ui/hud/ShowBuffsController.h"

#include "base/Records.h"
#include "base/Rounding.h"
#include "client/battle/buffs/PersonBuff.h"
#include "client/battle/hero/DetectorPlayer.h"
#include "client/battle/units/Person.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/looks/ImageExt.h"
#include "common/equipment/weapons/Font.h"
#include "common/player/Times.h"
#include "platform/interface/Canvas.h"

namespace Trelvane::Client
{
    RECORDS(ShowBuffsItem, BuffRoot, ShowBuffsController)

    void ShowBuffsItem::Show(const PersonBuff& buff)
    {
        // Fast buffs get no icon at all.
        if (buff.BuffType == EBuffType::Fast)
            return SetActive(false);
        BackGround->Color = buff.BuffType == EBuffType::DeBuff ? Color::Red : Color::Green;
        image->Sprite = ImageExt::GetSprite(buff.Type);
        // One that lasts until it is taken away has no seconds worth telling.
        const int left = ToIntHalfAway(buff.Finish - Times::TimeFromStartup);
        // With 2.4 seconds left it reads "2"; a buff just run out can still read "0", while a
        // negative rest or one of 1000 and more leaves the text empty.
        Text->Content = left >= 0 && left < 1000 ? std::to_string(left) : "";
    }

    std::vector<Ref<PersonBuff>> BuffRoot::Buffs() const
    {
        // Stays null for SelfNoAbiltys, when the detector is absent or when it has no target; the
        // row is then empty.
        const Person* bearer = nullptr;
        if (State == ShowBuffState::Self)
            bearer = PlayerLinks::PlayerPerson;
        else if (const auto& detector = PlayerLinks::Detector; State == ShowBuffState::Enemy && detector)
            bearer = detector->CurrentTarget() ? detector->CurrentTarget() : detector->MainTarget();
        return bearer ? bearer->Buffs() : std::vector<Ref<PersonBuff>>{};
    }

    void ShowBuffsController::OnWake()
    {
        IconFontText->Content = Common::Font::GetSymbol(EParamType::MindImmunity);
        Stamina->Content = Common::Font::GetSymbol(EParamType::MindStamina);
        // The home position is taken from the scene once, before MakeWay first moves the area.
        left_ = GetComponent<Rectangle>()->Position().X;
    }

    void ShowBuffsController::OnEnable()
    {
        Repeat(0, 0.3f, [this] { Show(); });
    }

    void ShowBuffsController::MakeWay()
    {
        constexpr float gap = 12;

        auto& area = *GetComponent<Rectangle>();
        // Goes home before measuring. Measured from where it had moved to, it would no longer
        // overlap in the way that sent it there, and would jump back and forth from tick to tick.
        area.SetPosition({left_, area.Position().Y});
        const auto own = area.Corners();
        // The first open panel that reaches below the area's top decides. Corners are in pixels
        // and positions in units, hence the division: with home at 20, the panel's right edge at
        // 300 pixels, the area's left at 40 and 2 pixels to a unit, it moves to 20 + 12 + 130 =
        // 162.
        for (const auto& panel : Panels)
            if (panel && panel->IsActive() && panel->Height() > 0 && panel->Corners()[0].Y < own[2].Y)
                return area.SetPosition(
                    {left_ + gap + (panel->Corners()[2].X - own[0].X) / area.Canvas()->PixelsInUnit(),
                     area.Position().Y});
    }

    void ShowBuffsController::Show()
    {
        // Comes before the test for a hero, so the area keeps clear of the panels even when there
        // is nobody to show. The texts and rows then keep their last content.
        MakeWay();
        const auto* hero = PlayerLinks::PlayerPerson.Get();
        if (!hero || !hero->CombatProfile)
            return;
        ImmunText->Content = std::to_string(hero->GetImmunCount());
        Stamina->SetActive(hero->UnderSiege());
        for (auto& row : buffRoot)
            row.PoolBuffs.ShowAll(row.Buffs(), *row.ShowBuffsItem, *row.Root,
                                  [](const auto& buff, auto& view) { view.Show(*buff); });
    }
}
