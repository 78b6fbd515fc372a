/*
 * Loads files through WebFiles from a TinyServer and checks that a redirect is followed with its
 * cookie, and that a failed load leaves the file on disk as it was. Load answers with an empty
 * text on success and an error otherwise.
 */
#include <gtest/gtest.h>

#include "TemporaryFolder.h"
#include "TinyServer.h"
#include "platform/files/Files.h"
#include "platform/files/WebFiles.h"

namespace Trelvane::Platform
{
    namespace
    {
        std::string AnswerOf(const std::string& request)
        {
            if (request.starts_with("GET /ask "))
                return "302 Found\r\nSet-Cookie: confirm=yes\r\nLocation: /file\r\nContent-Length: 0\r\n\r\n";
            if (request.starts_with("GET /file ") && request.find("Cookie: confirm=yes") != std::string::npos)
                return "200 OK\r\nContent-Length: 5\r\n\r\nhello";
            // Promises 50 bytes and sends 5, so the body ends too early and the load has to fail.
            if (request.starts_with("GET /cut "))
                return "200 OK\r\nContent-Length: 50\r\n\r\nhello";
            return "403 Forbidden\r\nContent-Length: 2\r\n\r\nno";
        }
    }

    TEST(WebFilesTest, FollowsKeepsCookiesAndNeverSpoilsAFile)
    {
        const TemporaryFolder folder;
        const TinyServer server(&AnswerOf);
        const auto path = folder.Path("new/main.obb");
        WebFiles web;
        // This must come before /ask: the same WebFiles keeps the cookie from there, and /file
        // would then succeed.
        EXPECT_NE(web.Load(server.Address("/file"), path), "") << "not confirmed yet";
        EXPECT_FALSE(Files::Exists(path));
        EXPECT_EQ(web.Load(server.Address("/ask"), path), "");
        EXPECT_EQ(*Files::ReadText(path), "hello");
        EXPECT_NE(web.Load(server.Address("/cut"), path), "");
        EXPECT_NE(web.Load("file:///etc/passwd", path), "");
        EXPECT_EQ(*Files::ReadText(path), "hello");
        // One entry means that the failed loads left no partial file beside main.obb.
        EXPECT_EQ(Files::List(folder.Path("new")).size(), 1u);
    }
}
