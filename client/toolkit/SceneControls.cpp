/*
 * Connects buttons, toggles and pointer presses with actions, and colours buttons to match their
 * state. Listeners are appended, so connecting an action twice runs it twice, unless SetOnClick,
 * or SetOnDown on request, clears the list first. SetEnabled and SetInteractable colour the same
 * image through Tint, so the later call decides what is seen.
 */
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "platform/interface/PointerTrigger.h"
#include "platform/interface/Slider.h"
#include "platform/interface/Toggle.h"

namespace Trelvane::Client
{

    namespace
    {
        // The linked image goes first, then an Image component on the button; with neither,
        // nothing is coloured.
        void Tint(const Button& button, Color color)
        {
            if (auto* image = button.Image ? button.Image.Get() : button.GetComponent<Image>())
                image->Color = color;
        }
    }

    void SceneComponentsExt::AddListener(Button& button, Action action, Action sound)
    {
        button.OnClick.Add(
            [action = std::move(action), sound = std::move(sound)]
            {
                // An empty function counts as false, so the default nullptr leads to the usual
                // click. The action isn't tested and must not be empty.
                sound ? sound() : AudioCollection::UiClick();
                action();
            });
    }

    void SceneComponentsExt::AddListener(Toggle& toggle, std::function<void(bool)> action)
    {
        toggle.OnChange.Add(
            [action = std::move(action)](bool isOn)
            {
                AudioCollection::UiClick(true);
                action(isOn);
            });
    }

    void SceneComponentsExt::AddOnClick(Button& button, Action action)
    {
        button.OnClick.Add(std::move(action));
    }

    void SceneComponentsExt::SetOnClick(Button& button, Action action)
    {
        // This drops listeners from AddListener too, and the click sound they play with them.
        button.OnClick.Clear();
        AddOnClick(button, std::move(action));
    }

    void SceneComponentsExt::SetOnDown(Button& button, Action action, bool removeOldListeners)
    {
        // The first call creates the trigger and later ones find it again, so their actions gather
        // in one list.
        auto& trigger = button.GetObject().GetOrAddComponent<PointerTrigger>();
        if (removeOldListeners)
            trigger.Down.Clear();
        trigger.Down.Add([action = std::move(action)](const PointerEvent&) { action(); });
    }

    void SceneComponentsExt::SetEnabled(Button& button, bool enabled, Color disabled)
    {
        button.SetEnabled(enabled);
        Tint(button, enabled ? Color::White : disabled);
    }

    void SceneComponentsExt::SetInteractable(Button& button, bool interactable)
    {
        button.SetInteractable(interactable);
        Tint(button, interactable ? Color::White : Color::Gray);
    }

    void SceneComponentsExt::SetTransparent(Image& image, bool isSeen)
    {
        // White replaces whatever colour the image had; an earlier tint doesn't come back.
        image.Color = isSeen ? Color::White : Transparent;
    }

    Button* SceneComponentsExt::InitButton(Object& parent, const std::string& text, Action action)
    {
        // Callers must expect nullptr, which is passed on when no button could be made.
        auto* button = PrefabExt::Instantiate<Button>(EEnviroment::DeveloperButton, &parent);
        if (!button)
            return nullptr;
        AddOnClick(*button, std::move(action));
        button->SetCaption(text);
        Tint(*button, Color::Blue);
        return button;
    }

    void SceneComponentsExt::MoveSlider(Slider& slider, int add)
    {
        // A value of 9 plus 3 in a range of 0 to 10 stops at 10. Least must not exceed Most, as
        // std::clamp requires.
        slider.SetValue(std::clamp(slider.Value() + static_cast<float>(add), slider.Least(), slider.Most()));
    }
}
