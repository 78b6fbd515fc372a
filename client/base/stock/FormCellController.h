#pragma once

#include "common/player/progress/PlayerProgress.h"
#include "common/protocol/EMeltType.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    // One form in a line of allies or of drones.
    struct FormCellController : Component
    {
        static constexpr int Forms = 3;

        enum class ButtonTypeE
        {
            None,             // the form is not unlocked
            ProgressOld,      // a past form
            ProgressSelected, // the present one
            ProgressNew,      // the next, ready to be chosen
            AddCount,         // an empty line
            SelectNew,        // a kind to choose
            Blocked           // not yet within reach
        };

        // What is drawn of an ally or a drone.
        struct Unit
        {
            EMeltType Kind;
            int Id, Form, Lvl, Count;
            Ref<Sprite> Picture;
            const IPlayerProgress* Unlocked; // none: all forms are
            EBonus Hurry;
        };

        int SlotLine = 0, SlotLevel = 0;
        ButtonTypeE State = ButtonTypeE::None;
        Required<Platform::Button> Button, ButtonUskor, ButtonUnlock;
        Required<Image> Picture, ImageProgress, ImageLine;
        Required<Text> Count, Level;

        FIELDS_AFTER(Component, Button, ButtonUskor, ButtonUnlock, Picture, ImageProgress, ImageLine, Count, Level)

        void Place(int index); // in the grid
        void Show(const Unit& unit);
        void ShowEmptyLine();
        void SetState(ButtonTypeE type, int lockedLvl = 0);
    };

    // Fills a list of views up to a number, and hides those beyond it.
    template <class View>
    void AddButtons(std::vector<Link<View>>& views, const Required<View>& original, Object& parent, int count)
    {
        while (std::ssize(views) < count)
            views.emplace_back(Clone(original, {.Parent = &parent}))->GetObject().Name =
                fmt::format("Cell{0}", views.size() + 1);
        for (int i = 0; const auto& view : views)
            view->SetActive(i++ < count);
    }
}
