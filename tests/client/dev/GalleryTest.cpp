/*
 * Checks that the developers' gallery can show what the game asks for. One test reads the shelf of
 * missing exhibits, another searches the client's sources for picture names and looks them up in
 * the atlases, and the last opens a window and clicks through tabs and shelves as a user would.
 * They share the static atlases of ImageExt, which cloning the "Looks" template brings in and the
 * fixture empties again. With SHOTS set, the last test also saves the pages as pictures.
 */
#include "client/dev/Gallery.h"

#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <regex>

#include <fmt/ranges.h>
#include <gtest/gtest.h>

#include "client/toolkit/looks/ImageExt.h"
#include "platform/files/Folders.h"
#include "platform/input/Input.h"
#include "platform/interface/Image.h"
#include "platform/interface/Interface.h"
#include "platform/interface/Theme.h"
#include "platform/objects/Clone.h"
#include "platform/scenes/Scenes.h"
#include "platform/scenes/Templates.h"
#include "platform/screen/Window.h"
#include "platform/time/FrameLoop.h"
#include "platform/world/World.h"

namespace Trelvane::Client
{
    namespace
    {
        struct GalleryTest : testing::Test
        {
            GalleryTest() { Theme::Current(); } // brings the names of the colours
            // The atlases are static and would outlive the test, so a later one could pass on
            // pictures that it never loaded. The body of a destructor runs before the fields go,
            // so Loop is still there at this point.
            ~GalleryTest() override { ImageExt::IcoAtlas = ImageExt::MainAtlas = ImageExt::SocialAtlas = nullptr; }

            // Looks at the first shelf only, as that is where missing exhibits are expected, and
            // needs at least one shelf. The space behind a name marks its end, so a search for
            // "EBiom.One " can't be met by a longer name that begins the same way.
            static std::string Missing(const std::vector<Shelf>& shelves)
            {
                std::string names;
                if (shelves.front().Name == Exhibits::MissingShelf)
                    for (const auto& exhibit : shelves.front().Exhibits)
                        names += exhibit.Name + " ";
                return names;
            }

            // Steps of a tenth of a second: RunFor(0.5F) is about five frames.
            FrameLoop Loop{0.1F};
        };

        // What a call is given, from behind its opening bracket on.
        std::string InBrackets(const std::string& code, size_t from)
        {
            size_t to = from;
            // Counting starts at 1 for the bracket already passed. In F(a) + "b") it goes to 2,
            // back to 1 and to 0 at the last bracket, which is left out. Without a closing bracket
            // the rest of the code is returned.
            for (int open = 1; to < code.size(); ++to)
            {
                open += code[to] == '(' ? 1 : code[to] == ')' ? -1 : 0;
                if (open == 0)
                    break;
            }
            return code.substr(from, to - from);
        }

        // With SHOTS=folder in the environment, and SHELF=word for only some of them.
        void KeepAllShelves(Gallery& gallery, FrameLoop& loop, const std::string& folder)
        {
            // Without SHELF this is empty, and an empty word is found in any name, so no shelf is
            // skipped.
            const std::string wanted = std::getenv("SHELF") ? std::getenv("SHELF") : "";
            for (const auto page : ValuesOf<EGalleryPage>())
            {
                gallery.ShowPage(page);
                loop.RunFor(0.2F);
                EXPECT_TRUE(Window::Current()->Read().SavePng(folder + "/gallery-" + NameOf(page) + ".png"));
                for (size_t i = 0; i < gallery.ShownShelves().size(); ++i)
                {
                    auto name = NameOf(page) + "-" + gallery.ShownShelves()[i].Name;
                    // A shelf such as "Buildings/Walls" would otherwise name a folder that doesn't
                    // exist.
                    std::ranges::replace(name, '/', '-');
                    if (name.find(wanted) == std::string::npos)
                        continue;
                    gallery.ShowShelf(i);
                    // Photographs are made over several frames. The shelf is saved only when they
                    // are done and one more frame has drawn them.
                    while (gallery.IsPhotographing())
                        loop.RunFrame();
                    loop.RunFrame();
                    auto& cells = *gallery.Grid->Content;
                    // Moves the cells up by one view at a time: 2500 high in a view of 1000 gives
                    // pictures at 0, 1000 and 2000, and these numbers end the file names.
                    for (float top = 0; top < cells.Height(); top += gallery.Grid->Viewport->Height())
                    {
                        cells.SetPosition({0, top});
                        loop.RunFrame();
                        const auto path = fmt::format("{}/gallery-{}-{:.0f}.png", folder, name, top);
                        EXPECT_TRUE(Window::Current()->Read().SavePng(path));
                    }
                }
            }
        }
    }

    TEST_F(GalleryTest, NothingThatTheGameCanAskForIsMissing)
    {
        Clone(Templates::Find("Looks"));
        EXPECT_EQ(Missing(Exhibits::Pictures()), "");
        EXPECT_EQ(Missing(Exhibits::Objects()), "");

        // The counter-check: with an atlas taken away, names must turn up. Otherwise the empty
        // results above could come from a search that never finds a gap.
        ImageExt::SocialAtlas = nullptr;
        EXPECT_THAT(Missing(Exhibits::Pictures()), testing::HasSubstr("EBiom.One "));
    }

    // Those that the code names by themselves, not by the members of an enumeration.
    TEST_F(GalleryTest, EveryPictureNamedInTheCodeIsThere)
    {
        Clone(Templates::Find("Looks"));
        static const std::regex call(R"re(\b(LoadI|LoadA|LoadS|Once|GetSpriteTask)\()re");
        // Also what a condition chooses, and "Exists{0}" with a number; "x" and a part of a name ("Ico" + ...) are
        // none.
        static const std::regex named(R"re((\+\s+)?"(\w{2,}(\{0\})?)"(\s+\+)?)re");
        // The keys are the calls that the first expression can match, and at() throws if one is
        // added there without a row here. The pointers are taken after Clone, as before it there
        // may be no atlas to point to.
        const std::map<std::string, SpriteAtlas*> atlases{{"LoadI", ImageExt::IcoAtlas.get()},
                                                          {"GetSpriteTask", ImageExt::IcoAtlas.get()},
                                                          {"LoadA", ImageExt::MainAtlas.get()},
                                                          {"Once", ImageExt::MainAtlas.get()},
                                                          {"LoadS", ImageExt::SocialAtlas.get()}};
        std::set<std::string> seen, missing;
        for (const auto& file :
             std::filesystem::recursive_directory_iterator(Folders::Assets() + "/../test-files/../client"))
        {
            if (file.path().extension() != ".cpp" && file.path().extension() != ".h")
                continue;
            std::ifstream stream(file.path());
            const std::string code{std::istreambuf_iterator(stream), {}};
            for (std::sregex_iterator found(code.begin(), code.end(), call), end; found != end; ++found)
            {
                // Kept in a variable because the iterators below point into its text, which has to
                // live as long as they do.
                const auto words = InBrackets(code, static_cast<size_t>(found->position() + found->length()));
                const auto& atlas = *atlases.at((*found)[1]);
                for (std::sregex_iterator name(words.begin(), words.end(), named); name != end; ++name)
                    if (!(*name)[1].matched && !(*name)[4].matched)
                        for (const auto number : {1, 2, 3})
                        {
                            // "Exists{0}" becomes Exists1, Exists2 and Exists3. A name without a
                            // number comes out the same three times, and the sets keep it once.
                            const auto whole = fmt::format(fmt::runtime((*name)[2].str()), number);
                            (atlas.Find(whole) ? seen : missing).insert(whole);
                        }
            }
        }
        // Proves that the search read something, both a plain name and a numbered one. With no
        // files found, nothing would be missing either.
        EXPECT_TRUE(seen.contains("New") && seen.contains("Exists3"));
        EXPECT_EQ(fmt::format("{}", fmt::join(missing, " ")), "");
    }

    TEST_F(GalleryTest, ATabAndAShelfLeadToPhotographs)
    {
        const char* folder = std::getenv("SHOTS");
        // A large window is needed only for pictures that are kept.
        const auto window = Window::Open({"Gallery", folder ? 1920 : 480, folder ? 1700 : 270, true});
        ASSERT_TRUE(window) << window.Error();
        Input input;
        Interface interface(**window);
        const World world(interface);
        Scenes::Add("Gallery");
        Loop.RunFor(0.5F);
        auto* gallery = Gallery::I.Get();
        ASSERT_TRUE(gallery);

        gallery->Tabs[1]->Click();
        const auto& shelves = gallery->ShownShelves();
        const auto walls = std::ranges::find(shelves, "Buildings/Walls", &Shelf::Name);
        ASSERT_NE(walls, shelves.end());
        // The buttons stand in the order of the shelves, so the place of the shelf found above
        // picks its button.
        gallery->ShelfList->Content->GetComponentsBelow<Button>().at(walls - shelves.begin())->Click();
        // Gives the photographs time to be made, as the cells are checked for their sprites next.
        Loop.RunFor(1);
        const auto& cells = gallery->Grid->Content->GetObject().Children();
        ASSERT_EQ(cells.size(), walls->Exhibits.size());
        for (const auto& cell : cells)
            EXPECT_TRUE(cell->Child("Picture")->GetComponent<Image>()->Sprite);

        gallery->Tabs[3]->Click();
        EXPECT_FALSE(gallery->Grid->IsActive());
        EXPECT_TRUE(gallery->Sounds->GetComponentBelow<Button>());

        // Comes last because it turns to other pages and shelves, which would upset the checks
        // above.
        if (folder)
            KeepAllShelves(*gallery, Loop, folder);
    }
}
