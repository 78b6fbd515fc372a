/*
 * Shuts widgets and shows or hides a cover over them. The forms for buttons and toggles first
 * switch the control itself, then pass its object to the forms for plain objects, which get the
 * cover from Cover and fill it in. Covers are remembered between calls, so locking and opening a
 * widget again reuses the same one. Callers get null where there is no cover.
 */
#include "client/toolkit/LockExt.h"

#include <map>

#include <fmt/format.h>

#include "base/Rounding.h"
#include "client/core/player/PlayerModel.h"
#include "client/toolkit/CacheAny.h"
#include "client/toolkit/looks/Materials.h"
#include "client/ui/widgets/InfoImageController.h"
#include "common/player/MainConstants.h"
#include "common/player/heroes/Character.h"
#include "common/texts/TextResource.h"
#include "platform/objects/Clone.h"

namespace Trelvane::Client
{
    namespace
    {
        // The cover of a widget, made from its template when it is wanted; none for what is open and never was shut.
        template <class T>
        T* Cover(Object& widget, bool isLocked, const char* path)
        {
            // Each cover type has its own map, so one widget can carry a text cover and an image
            // cover at once.
            static std::map<Link<Object>, Link<T>> covers;
            // Entries whose widget or cover is gone are dropped first; a widget that lost its
            // cover gets a new one at the next lock.
            std::erase_if(covers, [](const auto& entry) { return !entry.first || !entry.second; });
            auto known = covers.find(&widget);
            if (known == covers.end() && isLocked)
                if (auto* made = Clone(CacheAny<T>::Load(path), {.Parent = &widget}))
                    known = covers.emplace(&widget, made).first;
            if (known == covers.end())
                return nullptr;
            // Opening only hides the cover, which stays in the map for the next lock.
            known->second->SetActive(isLocked);
            return known->second;
        }

        bool Lock(Button& button, bool isLocked)
        {
            // With IsLockEnabled off the button stays usable, and the returned false hides its
            // cover as well.
            const bool isShut = isLocked && MainConstants::IsLockEnabled;
            button.SetEnabled(!isShut);
            return isShut;
        }
    }

    Image* LockExt::ShowLock(Button& button, bool isLocked)
    {
        return ShowLock(button.GetObject(), Lock(button, isLocked));
    }

    Text* LockExt::ShowLock(Button& button, bool isLocked, const std::string& text)
    {
        return ShowLock(button.GetObject(), Lock(button, isLocked), text);
    }

    Text* LockExt::ShowLockLevel(Button& button, int level)
    {
        const auto* model = PlayerModel::I.Get();
        // Without a hero the level counts as 0, so any requirement from 1 up is locked. A hero of
        // level 5 meets a requirement of 5, as 5 < 5 is false.
        const int own = model && model->Character ? model->Character->Level : 0;
        return ShowLock(button, own < level, fmt::format("{0}\u00a0{1}", TextResource::LVL, level));
    }

    // In force: the forms for a button, which heed IsLockEnabled.
    Text* LockExt::ShowLock(Toggle& toggle, bool isLocked, const std::string& text)
    {
        toggle.SetEnabled(!isLocked);
        return ShowLock(toggle.GetObject(), isLocked, text);
    }

    Text* LockExt::ShowLock(Object& widget, bool isLocked, const std::string& text)
    {
        auto* cover = Cover<Text>(widget, isLocked, "UI/Prefabs/TextLock");
        if (cover)
            cover->Content = text;
        return cover;
    }

    Image* LockExt::ShowLock(Object& widget, bool isLocked)
    {
        return Cover<Image>(widget, isLocked, "UI/Prefabs/ImageLock");
    }

    InfoImageController* LockExt::ShowLock(Object& widget, bool isLocked, float lockProcent)
    {
        auto* cover = Cover<InfoImageController>(widget, isLocked, "UI/Prefabs/LockProgressPrefab");
        // A cover being hidden keeps its last figures.
        if (cover && isLocked)
        {
            // The share runs from 0 to 1: 0.25 reads 25% and fills a quarter of the image.
            cover->Text->Content = fmt::format("{0}%", ToIntHalfEven(lockProcent * 100));
            cover->Image->FillAmount = lockProcent;
        }
        return cover;
    }

    void LockExt::ShowLockColor(Image& image, bool isOpen, bool isLocked)
    {
        // Three looks come out: locked is black whatever isOpen says, open is plain white, and
        // neither is white with the BlackWhite material if Materials is there.
        image.Color = isLocked ? Color::Black : Color::White;
        image.Material = isLocked || isOpen || !Materials::I ? nullptr : Materials::I->BlackWhite;
    }
}
