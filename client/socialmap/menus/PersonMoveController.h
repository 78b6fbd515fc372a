#pragma once

#include <functional>

#include "platform/interface/Image.h"

namespace Trelvane::Client
{
    struct MenuPersonsController;
    struct PersonsInfoController;

    // The person who is being moved: he follows the finger until it lets go of him over a place or a biome. Let go
    // where he was taken from, he waits for a tap on one.
    struct PersonMoveController : Component
    {
        Required<Image> Ico;

        FIELDS_AFTER(Component, Ico)

        bool press = false;  // the finger is still down
        bool select = false; // it was lifted, and he waits
        float oldPositionX = 0, oldPositionY = 0;
        float horizonInput = 0, verticalInput = 0;
        Link<MenuPersonsController> MenuPerson;
        Link<PersonsInfoController> infoPerson; // from where he was taken

        void Show(const Ref<Sprite>& image, const Transform& tr, MenuPersonsController& menuPers,
                  PersonsInfoController& infoPers, const std::function<void()>& onClick);
        void UnShow();

        void OnFrame() override;

    private:
        void Drop();
        bool IsOverTarget() const;
    };
}
