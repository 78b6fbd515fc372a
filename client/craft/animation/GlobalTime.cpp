/*
 * Builds pictures, element shadows and sprite sheet players under a given parent and returns
 * references to them. The calls for animations stack up: PrizeAnimation uses
 * CreateAnimationForAtlass, which puts a player on an object from CreateImage. With the default
 * settings that object is destroyed when its animation ends, so a caller must not use the
 * reference after that.
 */
#include "client/craft/animation/GlobalTime.h"

#include "client/craft/board/ElementShadow.h"

namespace Trelvane::Client
{
    Image& GlobalTime::CreateImage(Vector2 pos, Object& father, const std::string& sprite)
    {
        auto& object = Object::Create("Picture", &father);
        object.AddComponent<Rectangle>().Refresh(); // from now on it follows its transform
        object.GetTransform().SetPosition({pos.X, pos.Y, 0});
        auto& image = object.AddComponent<Image>();
        image.TakesTouches = false;
        if (!sprite.empty())
        {
            image.Sprite = Resources::Load<Sprite>(sprite);
            image.SetNativeSize();
        }
        return image;
    }

    ElementShadow& GlobalTime::CreateElement(Object& father, const std::string& elementId)
    {
        auto& shadow = *Clone(Templates::Find<ElementShadow>(ElementShadow::Template), {.Parent = &father});
        shadow.Show(elementId);
        return shadow;
    }

    CustomAnimation& GlobalTime::CreateAnimationForAtlass(Vector2 pos, Object& father, const std::string& animpath,
                                                          CustomAnimation::How how, CustomAnimation::Action endPlay)
    {
        auto& object = CreateImage(pos, father, "").GetObject();
        object.Name = animpath;
        auto& player = object.AddComponent<CustomAnimation>();
        // The callback hangs on this one animation, not on the player, so another that later takes
        // its place starts without it.
        player.NewAnimationForAtlass(animpath, std::move(how))->OnEnd = std::move(endPlay);
        return player;
    }

    CustomAnimation& GlobalTime::PrizeAnimation(Vector2 pos, Object& parent, bool isArmor, std::function<void(int)> act)
    {
        auto& player = CreateAnimationForAtlass(
            pos, parent, isArmor ? "Craft/Animations/screen_max" : "Craft/Animations/screen_middle");
        // Relies on the new animation being the active one as soon as the player is made.
        player.ActiveAnimation->OnFrame = std::move(act);
        return player;
    }
}
