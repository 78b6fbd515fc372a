/*
 * Checks the way from a shared link to a file on the disk: the link is turned into a download
 * address, a page in place of the file is searched for a confirming link, and the result replaces
 * the old file only if its size and checksum are right. Two local servers give the same answers,
 * but only one of them is set as the cloud drive, so the other stands for any other web address.
 */
#include "client/core/start/ObbCloudDriveDownloader.h"

#include <gtest/gtest.h>

#include "TemporaryFolder.h"
#include "TinyServer.h"
#include "client/core/server/ConnectionSettings.h"
#include "platform/files/Files.h"

namespace Trelvane::Client
{
    using Downloader = ObbCloudDriveDownloader;

    namespace
    {
        // A drive that asks once before it hands out F7, and for ever before F8.
        std::string AnswerOf(const std::string& request)
        {
            // Searches the whole request, so it finds both the path in the first line and the
            // cookie among the headers.
            const auto has = [&](const char* text) { return request.find(text) != request.npos; };
            const auto page = [](const std::string& link)
            { return "<!DOCTYPE html><a href=\"" + link + "\">Go on</a>"; };
            // The order counts: a confirmed request for F7 also contains "/uc?id=F7", so it has to
            // be tested first. It gets the file only if it also sends back the cookie from the
            // earlier answer. F9 and "/page" match nothing and get the help page.
            const std::string body = has("/uc?id=F7&confirm") && has("Cookie: asked=yes") ? "abc"
                                     : has("/uc?id=F7") ? page("/uc?id=F7&amp;confirm=1")
                                     : has("/uc?id=F8") ? page("/uc?id=F8")
                                     : has("/short")    ? "ab"
                                     : has("/other")    ? "abd"
                                                        : page("/help");
            return fmt::format("200 OK\r\nSet-Cookie: asked=yes\r\nContent-Length: {}\r\n\r\n{}", body.size(), body);
        }
    }

    TEST(ObbCloudDriveDownloaderTest, EveryFormOfALinkNamesItsFile)
    {
        // The address that is built begins with this host, whatever form the link has.
        ConnectionSettings::I().CloudDrive = "drive.test";
        for (const auto* url :
             {"drive.test/open?id=F7&usp=x", "https://drive.test/uc?id=F7", "drive.test/file/d/F7/view",
              "drive.test/file/d/F7?x=1", "id=x/file/d/F7"}) // an id at the very start is none
            EXPECT_EQ(Downloader::GetCloudDriveDownloadLinkFromUrl(url), "https://drive.test/uc?id=F7&export=download")
                << url;
        EXPECT_EQ(Downloader::GetCloudDriveDownloadLinkFromUrl("drive.test/about"), "");
    }

    TEST(ObbCloudDriveDownloaderTest, TheLastLinkOfAPageConfirms)
    {
        // The first link is passed over for the last one, and each "&amp;" in it becomes "&".
        EXPECT_EQ(Downloader::FindConfirmation(R"(<a href="/uc?a=1">x</a><a href="/uc?b=1&amp;c=2&amp;d">y</a>)"),
                  "/uc?b=1&c=2&d");
        // The quote that would close the link is missing, so there is no link to take.
        EXPECT_EQ(Downloader::FindConfirmation(R"(<a href="/uc?a=1)"), "");
        EXPECT_EQ(Downloader::FindConfirmation("<p>Too many downloads</p>"), "");
    }

    TEST(ObbCloudDriveDownloaderTest, OnlyTheWantedFileTakesThePlaceOfTheOldOne)
    {
        const TemporaryFolder folder;
        const TinyServer drive(&AnswerOf), web(&AnswerOf);
        ConnectionSettings::I().CloudDrive = drive.Address("");
        // The size and the SHA-256 of "abc", the body that a confirmed request for F7 gets.
        const ExpansionFile wanted{3, "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad"};
        const auto path = folder.Path("main.1.obb");
        ASSERT_EQ(Files::Write(path, "old"), "");

        // "ab" already fails by its size. "abd" has the right three bytes, so only the checksum
        // can tell it from "abc".
        for (const auto& [url, reason] : {std::pair{drive.Address("/file/d/F8/view"), "only a page"},
                                          {drive.Address("/file/d/F9/view"), "only a page"},
                                          {web.Address("/page"), "only a page"},
                                          {web.Address("/short"), "2 bytes in place of 3"},
                                          {web.Address("/other"), "checksum"}})
        {
            const auto failure = Downloader::DownloadFileFromURLToPath(url, path, wanted).Error();
            EXPECT_NE(failure.find(reason), failure.npos) << url << ": " << failure;
            EXPECT_EQ(*Files::ReadText(path), "old") << url;
            // One file in the folder means that a failed download leaves no partial file beside
            // the old one.
            EXPECT_EQ(Files::List(folder.Path()).size(), 1u) << url;
        }
        // The whole way: the link becomes a request for F7, the page that comes back gives the
        // confirming link, and the second request, with the cookie, brings "abc".
        const auto file = Downloader::DownloadFileFromURLToPath(drive.Address("/file/d/F7/view"), path, wanted);
        ASSERT_TRUE(file) << file.Error();
        EXPECT_EQ(*Files::ReadText(path), "abc");
    }
}
