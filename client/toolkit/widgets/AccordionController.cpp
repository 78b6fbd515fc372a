/*
 * Collects the sections of an accordion with their parts, and shows or hides the parts of one
 * section below its header. Sections given beforehand are kept; otherwise each child of the object
 * becomes one.
 */
#include "client/toolkit/widgets/AccordionController.h"

#include "base/Records.h"

namespace Trelvane::Client
{

    RECORDS(AccordionController)

    namespace
    {
        std::vector<AccordionController::Part> PartsOf(const Object& object)
        {
            std::vector<AccordionController::Part> parts;
            for (const auto& child : object.Children())
                parts.emplace_back(&child->GetOrAddComponent<Rectangle>());
            return parts;
        }
    }

    void AccordionController::Init()
    {
        // OpenSection may come before OnWake, so both call this, and filled items mark the work as
        // done.
        if (!SectionItems.empty())
            return;
        if (Sections.empty())
            Sections = PartsOf(GetObject());
        for (const auto& section : Sections)
            SectionItems.push_back(PartsOf(section->GetObject()));
    }

    void AccordionController::OpenSection(int sectionIndex, bool open)
    {
        Init();
        if (sectionIndex < 0 || sectionIndex >= static_cast<int>(SectionItems.size()))
            return;
        const auto& items = SectionItems[static_cast<size_t>(sectionIndex)];
        // Part 0 is the header, so a section with nothing else has nothing to open.
        for (size_t i = 1; i < items.size(); ++i)
            if (items[i])
                items[i]->SetActive(open);
    }
}
