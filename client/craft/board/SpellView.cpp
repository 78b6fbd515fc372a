/*
 * Shows board spells as pictures and follows each through its events: a change redraws it, removal
 * destroys it. Create picks the template and layer, places the view, links it to the spell and
 * only then calls the virtual Init. Glass swaps its sprite on a change, while a shredder opens its
 * lid and also reacts to what it swallows. Views hold the spell weakly, so it may end before them.
 */
#include "client/craft/board/SpellView.h"

#include "base/Records.h"
#include "client/craft/board/CraftSounds.h"
#include "client/craft/session/CraftController.h"

namespace Trelvane::Client
{
    RECORDS(SpellView, GlassView, ShrederView)

    namespace
    {
        const char* TemplateOf(CraftSpellTypes type)
        {
            using enum CraftSpellTypes;
            switch (type)
            {
            // Closed and open shredders share a template; Init decides whether the lid shows.
            case ShrederSmall:
            case ShrederSmallClosed: return "ShrederSmallPref";
            case ShrederBig:
            case ShrederBigClosed: return "ShrederBigPref";
            case ThreeLineCube: return "ThreeLineCubePref";
            case ThreeLineCubeBlock: return "ThreeLineCubeBlockPref";
            case ThreeLineGlassBlock:
            case ThreeLineGlassBlockStrong: return "ThreeLineGlassBlockPref";
            default: return "Spell";
            }
        }
    }

    void SpellView::Create(const Ref<BoardSpell>& spell)
    {
        const auto& layers = *UILinks::I;
        // Shredders are tested first, so they get their own layer whatever else they are. Glass is
        // an obstacle too, but stays on the upper layer with the triggers.
        const auto& layer = spell->IsShreder()                         ? layers.AbilityOnCell
                            : spell->IsObstacle() && !spell->IsGlass() ? layers.AbilityUnderUI
                                                                       : layers.AbilityUI;
        auto& view = *Clone(Templates::Find<SpellView>(std::string("UI/Craft/Board/") + TemplateOf(spell->SpellType)),
                            {.Parent = layer});
        Vector3 sum;
        for (const auto at : spell->Position)
            sum += CellCover::LocalOf(at);
        // The view sits at the mean of its cells: two cells with centres at 0 and 100 put it at
        // 50. Position must therefore not be empty.
        CellCover::Put(view, sum / static_cast<float>(spell->Position.size()));
        view.GetObject().Name = NameOf(spell->SpellType);
        // Must come before Init, which calls ShowChange, and the glass version of that reads the
        // spell through this link.
        view.spell_ = spell;
        spell->OnChange.Add(&view, &SpellView::ShowChange);
        spell->OnRemoved.Add(&view, [&view] { view.DestroyObject(); });
        view.Init(*spell);
    }

    void SpellView::Init(BoardSpell& spell)
    {
        // Only obstacles catch taps; other pictures let them through to what lies below.
        Picture->TakesTouches = spell.IsObstacle();
        ShowChange();
    }

    void SpellView::OnPointerClick(const PointerEvent&)
    {
        const auto spell = spell_.lock();
        if (spell && CraftController::I->CurrentGameStatus == GameStatus::InProgress)
            CraftController::I->ExplainCell(spell->Position.front());
    }

    void GlassView::ShowChange()
    {
        const bool isStrong = spell_.lock()->SpellType == CraftSpellTypes::ThreeLineGlassBlockStrong;
        Picture->Sprite = isStrong ? GlassBlockStrong : GlassBlock;
    }

    // The base Init is left out on purpose of effect: it would call ShowChange, which here slides
    // the lid open.
    void ShrederView::Init(BoardSpell& spell)
    {
        spell.OnSwallow.Add(this, &ShrederView::OnExecute);

        Lid->SetActive(spell.IsClosed());
        for (int index = 0; const auto& button : buttons)
        {
            // Shows the locks still to be struck. With maxCount 3 and currentCount 1, buttons 1
            // and 2 are visible, and those from 3 on stay hidden.
            button->SetActive(index >= spell.currentCount && index < spell.maxCount);
            ++index;
            button->OnClick.Add(this, [this, button] { OpenShreder(*button); });
        }
    }

    void ShrederView::OpenShreder(Button& button)
    {
        const auto spell = spell_.lock();
        // A refused strike leaves the button in place and gives only the sound.
        if (!spell || !spell->StrikeLid())
            return PlayBoardSound("NoSteps");
        button.SetActive(false);
        AudioCollection::PlayUIsound("Craft/Hummer");
        CraftController::I->CreateAnimationForAtlass(button.GetTransform().Position().XY(), *UILinks::I->EffectUI,
                                                     "Craft/Animations/ThreeLine/GreenHummer",
                                                     {.Speed = 2, .IsDestroyOnEnd = true, .IsReverse = true},
                                                     [struck = spell_]
                                                     {
                                                         if (const auto still = struck.lock())
                                                             still->OpenWhenStruck();
                                                     });
    }

    void ShrederView::ShowChange()
    {
        constexpr float Seconds = 2;
        const float way = top->Height();
        // The halves part by the height of the upper one, relative to where they stand, and the
        // lid is hidden once the lower one has arrived.
        Tweens::Move(*top, EAxis::Y, way, Seconds).ByAmount();
        Tweens::Move(*bottom, EAxis::Y, -way, Seconds).ByAmount().OnDone(this, [this] { Lid->SetActive(false); });
    }

    void ShrederView::OnExecute(Ref<ElementController> element)
    {
        auto& craft = *CraftController::I;
        PlayBoardSound("Shredder");
        // The cast relies on swallowed elements being board elements. One without a view still
        // gets the sound and the explosion.
        if (auto* view = craft.Field->ViewOf(static_cast<BoardElement*>(element.get())))
            view->MovePlace(GetTransform().Position());
        craft.CreateAnimationForAtlass(GetTransform().Position().XY(), *UILinks::I->EffectUIOn,
                                       "Craft/Animations/Spells/Shreder/Explosion");
    }
}
