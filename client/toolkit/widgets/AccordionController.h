#pragma once

#include <vector>

#include "platform/interface/Rectangle.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // Sections that open and close. The first part of each is its header, which is always seen.
    struct AccordionController : Platform::Component
    {
        using Part = Platform::Link<Platform::Rectangle>;

        std::vector<Part> Sections;
        std::vector<std::vector<Part>> SectionItems;

        FIELDS_AFTER(Component, Sections)

        void OnWake() override { Init(); }
        void Init();
        void OpenSection(int sectionIndex, bool open);
    };
}
