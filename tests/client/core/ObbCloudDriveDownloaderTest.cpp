/*
 * Checks the two text steps of a download: turning a shared link into a direct one, and finding
 * the confirming link in a page. Both give an empty string when nothing fits.
 */
#include "client/core/ObbCloudDriveDownloader.h"

#include <gtest/gtest.h>

#include "client/core/ConnectionSettings.h"

namespace Trelvane::Client
{
    using Downloader = ObbCloudDriveDownloader;

    TEST(ObbCloudDriveDownloaderTest, EveryFormOfALinkNamesItsFile)
    {
        // The host of the built link comes from this setting, not from the link that is passed in.
        ConnectionSettings::I().CloudDrive = "drive.test";
        // The id ends at an ampersand, a slash, a question mark or the end of the text.
        for (const auto* url :
             {"drive.test/open?id=F7&usp=x", "https://drive.test/uc?id=F7", "drive.test/file/d/F7/view",
              "drive.test/file/d/F7?x=1", "id=x/file/d/F7"}) // an id at the very start is none
            EXPECT_EQ(Downloader::GetCloudDriveDownloadLinkFromUrl(url), "https://drive.test/uc?id=F7&export=download")
                << url;
        EXPECT_EQ(Downloader::GetCloudDriveDownloadLinkFromUrl("drive.test/about"), "");
    }

    TEST(ObbCloudDriveDownloaderTest, TheLastLinkOfAPageConfirms)
    {
        // The second link wins over the first, and its escaped ampersands become plain ones.
        EXPECT_EQ(Downloader::FindConfirmation(R"(<a href="/uc?a=1">x</a><a href="/uc?b=1&amp;c=2&amp;d">y</a>)"),
                  "/uc?b=1&c=2&d");
        // A link whose quote is never closed is not taken, even though its beginning fits.
        EXPECT_EQ(Downloader::FindConfirmation(R"(<a href="/uc?a=1)"), "");
        EXPECT_EQ(Downloader::FindConfirmation("<p>Too many downloads</p>"), "");
    }
}
