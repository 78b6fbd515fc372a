/*
 * Stores each text in a file of its own, encrypted and authenticated with libsodium's
 * XChaCha20-Poly1305 under a key from a separate file. Write makes that key if it doesn't exist
 * yet; Read never does, as a new key could open nothing that is already there. A sealed file holds
 * the nonce, then the encrypted text, then the tag, and both methods must agree on this layout and
 * on the name as additional data.
 */
#include "platform/files/SealedFiles.h"

#include <array>
#include <vector>

#include <sodium.h>

#include "platform/files/EngineLog.h"
#include "platform/files/Files.h"

namespace Trelvane::Platform
{
    namespace
    {
        using Bytes = std::vector<uint8_t>;
        constexpr size_t NonceSize = crypto_aead_xchacha20poly1305_ietf_NPUBBYTES;
        constexpr size_t TagSize = crypto_aead_xchacha20poly1305_ietf_ABYTES;
        constexpr size_t KeySize = crypto_aead_xchacha20poly1305_ietf_KEYBYTES;

        const uint8_t* Raw(std::string_view text)
        {
            return reinterpret_cast<const uint8_t*>(text.data());
        }

        // A key of the wrong size is an error and is not replaced: a new one would make the files
        // sealed with the old one unreadable.
        Result<Bytes> KeyIn(const std::string& file, bool isMade)
        {
            if (sodium_init() < 0)
                return Failure{"there is no source of random numbers"};
            if (!isMade || Files::Exists(file))
            {
                auto key = Files::ReadBytes(file);
                return !key || key->size() == KeySize ? key : Failure{file + ": it is damaged"};
            }
            Bytes key(KeySize);
            randombytes_buf(key.data(), key.size());
            const auto reason = Files::Write(file, key, true);
            return reason.empty() ? Result<Bytes>(key) : Failure{reason};
        }
    }

    std::string SealedFiles::PathOf(std::string_view name) const
    {
        // Hex keeps slashes and other special signs out of the file's name: "a/b" becomes 612f62.
        // The extra place is for the zero that sodium_bin2hex writes at the end, which pop_back
        // removes.
        std::string hex(name.size() * 2 + 1, '\0');
        sodium_bin2hex(hex.data(), hex.size(), Raw(name), name.size());
        hex.pop_back();
        return folder_ + "/" + hex;
    }

    // The name is sealed in with the text, so that no file can take another one's place.
    std::string SealedFiles::Write(std::string_view name, std::string_view text) const
    {
        const auto key = KeyIn(keyFile_, true);
        if (!key)
            return key.Error();
        Bytes sealed(NonceSize + text.size() + TagSize);
        // A fresh random nonce for each writing, since one must not be used twice with the same
        // key. It is no secret and lies in front for Read.
        randombytes_buf(sealed.data(), NonceSize);
        crypto_aead_xchacha20poly1305_ietf_encrypt(sealed.data() + NonceSize, nullptr, Raw(text), text.size(),
                                                   Raw(name), name.size(), nullptr, sealed.data(), key->data());
        return Files::Write(PathOf(name), sealed, true);
    }

    std::optional<std::string> SealedFiles::Read(std::string_view name) const
    {
        const auto path = PathOf(name);
        if (!Files::Exists(path))
            return std::nullopt;
        const auto key = KeyIn(keyFile_, false);
        // Without a key, its error takes the place of the file's, so the warning below names the
        // right reason.
        const auto sealed = key ? Files::ReadBytes(path) : key;
        // A shorter file can't hold nonce and tag, and the subtraction below would wrap around.
        // Exactly that size is an empty text.
        if (sealed && sealed->size() >= NonceSize + TagSize)
        {
            std::string text(sealed->size() - NonceSize - TagSize, '\0');
            // Fails if the key, the name, the nonce or a single byte differs from what was sealed.
            if (crypto_aead_xchacha20poly1305_ietf_decrypt(reinterpret_cast<uint8_t*>(text.data()), nullptr, nullptr,
                                                           sealed->data() + NonceSize, sealed->size() - NonceSize,
                                                           Raw(name), name.size(), sealed->data(), key->data()) == 0)
                return text;
        }
        EngineLog::Warning("A credential can't be opened: " + (sealed ? "it is damaged" : sealed.Error()));
        return std::nullopt;
    }

    bool SealedFiles::Remove(std::string_view name) const
    {
        return Files::Delete(PathOf(name));
    }
}
