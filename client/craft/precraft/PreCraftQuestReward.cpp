/*
 * Builds a small picture of a reward from a template and fills it in separate steps. Create clones
 * the template below the parent, then the caller sets the pictures, the taps and the number as
 * needed.
 */
#include "client/craft/precraft/PreCraftQuestReward.h"

#include "base/Records.h"
#include "platform/interface/Button.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Client
{
    RECORDS(PreCraftQuestReward)

    namespace
    {
        void MakeButton(Image& image, std::function<void()> action)
        {
            // Without an action the picture gets no button and its touch setting stays as it was.
            if (!action)
                return;
            image.TakesTouches = true;
            // A new button is added on each call, so give a picture its action once.
            auto& button = image.GetObject().AddComponent<Button>();
            button.OnClick.Add(&button, std::move(action));
        }
    }

    PreCraftQuestReward& PreCraftQuestReward::Create(Object& parent)
    {
        return *Clone(Templates::Find<PreCraftQuestReward>(Template), {.Parent = &parent});
    }

    void PreCraftQuestReward::SetImages(const Ref<Sprite>& on, const Ref<Sprite>& under, const std::string& text)
    {
        Label->Content = text;
        ImageOn->Sprite = on;
        // A missing picture is hidden rather than left as an empty image.
        ImageOn->SetActive(on != nullptr);
        ImageUnder->Sprite = under;
        ImageUnder->SetActive(under != nullptr);
        // The square comes from MaxSize, 96 by default, and not from the pictures.
        GetComponent<Rectangle>()->SetSize({MaxSize, MaxSize});
    }

    void PreCraftQuestReward::SetButton(std::function<void()> imageOn, std::function<void()> imageUnder)
    {
        MakeButton(*ImageOn, std::move(imageOn));
        MakeButton(*ImageUnder, std::move(imageUnder));
    }

    void PreCraftQuestReward::SetNumber(bool finish, int count)
    {
        number->Content = std::to_string(count);
        number->Color = Theme::Current().ColorOf(finish ? "Main" : "Quiet");
    }
}
