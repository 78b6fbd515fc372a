#pragma once

#include "client/craft/rules/BoardSpell.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"

namespace Trelvane::Client
{
    // The picture of a cube, of glass or of a trigger. It goes with its spell.
    struct SpellView : Component, IPressHandler
    {
        Required<Image> Picture;
        FIELDS_AFTER(Component, Picture)

        static void Create(const Ref<BoardSpell>& spell);
        void OnPointerClick(const PointerEvent& event) override;

    protected:
        virtual void Init(BoardSpell& spell);
        virtual void ShowChange() {}

        std::weak_ptr<BoardSpell> spell_;
    };

    struct GlassView : SpellView
    {
        Ref<Sprite> GlassBlock, GlassBlockStrong;
        FIELDS_AFTER(SpellView, GlassBlock, GlassBlockStrong)

    private:
        void ShowChange() override;
    };

    // A shredder, with the lid of a closed one: its locks are struck off one by one.
    struct ShrederView : SpellView
    {
        Required<Object> Lid;
        Required<Rectangle> top, bottom;
        std::vector<Link<Button>> buttons;
        FIELDS_AFTER(SpellView, Lid, top, bottom, buttons)

    private:
        void Init(BoardSpell& spell) override;
        void ShowChange() override;
        void OpenShreder(Button& button);
        void OnExecute(Ref<ElementController> element);
    };
}
