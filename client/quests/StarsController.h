#pragma once

#include <vector>

#include "platform/interface/Image.h"

namespace Trelvane::Client
{
    // A row of stars, lit from the left.
    struct StarsController : Component
    {
        std::vector<Link<Image>> Stars; // all pictures of the object and below it
        Color Activ = Color::Yellow, Passiv = Color::Gray, ActivOver{1, 0.34F, 0.55F, 1};
        int Count = 0; // lit last

        FIELDS_AFTER(Component, Activ, Passiv, ActivOver)

        void Show(int count); // below 0 hides the row; more than there are stars are lit in the other colour
        void Show(int count, int over);
        void Show(int count, Color passiv, Color activ);
        void ShowOver(int over);

        void OnWake() override;

    private:
        void Gather();
    };
}
