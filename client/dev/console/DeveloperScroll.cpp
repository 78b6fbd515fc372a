/*
 * Fills a scroll with cells cloned from ImagePrefab, each with a picture, a text and the member's
 * full name. ShowAll starts a routine over the whole list, the public Show looks up one
 * enumeration by its exact name, and both end in the private Show. An unknown name adds nothing.
 */
#include "client/dev/console/DeveloperScroll.h"

#include "base/Records.h"
#include "client/dev/console/PicturedEnums.h"
#include "client/ui/widgets/InfoImageController.h"

namespace Trelvane::Client
{
    RECORDS(DeveloperScroll)

    void DeveloperScroll::OnStart()
    {
        CloseButton->OnClick.Add(this, [this] { DestroyObject(); });
    }

    void DeveloperScroll::ShowAll()
    {
        Run(ShowOneByOne());
    }

    Routine DeveloperScroll::ShowOneByOne()
    {
        for (const auto& enumeration : PicturedEnum::All())
        {
            try
            {
                Show(enumeration);
            }
            catch (const std::exception& error)
            {
                // The first enumeration that throws ends the walk: the cells made so far stay, and
                // the enumerations after it are not shown.
                Log::Error(enumeration.Name + "\t" + error.what());
                co_return;
            }
            co_await NextFrame();
        }
    }

    void DeveloperScroll::Show(std::string_view enumeration)
    {
        const auto found = std::ranges::find(PicturedEnum::All(), enumeration, &PicturedEnum::Name);
        if (found != PicturedEnum::All().end())
            Show(*found);
    }

    void DeveloperScroll::Show(const PicturedEnum& enumeration)
    {
        for (const auto& [name, text, picture] : enumeration.Members())
        {
            auto& cell = *Clone(ImagePrefab, {.Parent = &Root->Content->GetObject()});
            cell.SetActive(true);
            cell.Show(picture, fmt::format("{}\n<color=Quiet>{}.{}</color>", text, enumeration.Name, name));
        }
    }
}
