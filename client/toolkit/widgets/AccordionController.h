#pragma once

#include <vector>

#include "platform/interface/Rectangle.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // Sections that open and close. The first part of each is its header, which is always seen.
    struct AccordionController : Component
    {
        using Part = Link<Rectangle>;

        std::vector<Part> Sections;
        std::vector<std::vector<Part>> SectionItems;

        FIELDS_AFTER(Component, Sections)

        void OnWake() override { Init(); }
        void Init();
        void OpenSection(int sectionIndex, bool open);
    };
}
