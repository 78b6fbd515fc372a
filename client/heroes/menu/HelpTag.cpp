/*
 * Keeps a list of the switched-on tags and gives each a label, cloned on the first Show and used
 * again later. Show must come before Place, which needs the label to exist. The label lives under
 * the shared root instead of under its tag, so Place works out its position from the tag's
 * corners, and OnDisable has to hide it.
 */
#include "client/heroes/menu/HelpTag.h"

#include "base/Records.h"
#include "client/heroes/menu/SmallUiTyp.h"
#include "client/ui/ScreenParts.h"
#include "platform/interface/Mask.h"
#include "platform/interface/Rectangle.h"
#include "platform/objects/Clone.h"

namespace Trelvane::Client
{
    RECORDS(HelpTag)

    void HelpTag::Show(const SmallUiTyp& pattern, Object& root)
    {
        if (!UiTip)
        {
            UiTip = Clone(&pattern, {.Parent = &root});
            UiTip->Init(Tip);
            UiTip->Parent = &GetTransform();
        }
        UiTip->Label->Color = Color::White;
        Place(root);
    }

    void HelpTag::Place(Object& root)
    {
        const auto& part = *GetComponent<Rectangle>();
        const auto& layer = *root.GetComponent<Rectangle>();
        auto& label = *UiTip->GetComponent<Rectangle>();
        auto place = layer.ToLocal(part.Corners()[3]) + Beside;
        // Coordinates count from the middle of the layer: at 1000 wide, a label of 200 may start
        // at 300 at most.
        place.X = std::min(place.X, layer.Width() / 2 - label.Width());
        place.Y = std::clamp(place.Y, -layer.Height() / 2, layer.Height() / 2 - label.Height());
        label.SetPosition(place);
        const auto middle = (part.Corners()[0] + part.Corners()[2]) / 2;
        const auto* mask = GetComponentAbove<Mask>(); // of a list, in which it may be scrolled away
        UiTip->SetActive(!mask || mask->GetComponent<Rectangle>()->Contains(middle));
    }

    void HelpTag::Hide()
    {
        Client::Show(UiTip, false);
    }

    void HelpTag::OnDisable()
    {
        Hide();
        // Links to tags that are gone are dropped as well.
        std::erase_if(ActiveHelpTags, [this](const auto& tag) { return !tag || tag == this; });
    }
}
