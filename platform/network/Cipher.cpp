#include "platform/network/Cipher.h"

#include <algorithm>
#include <stdexcept>

#include <sodium.h>

namespace Trelvane::Network
{
    namespace
    {
        constexpr std::string_view Version = "TRV1";
        constexpr size_t HeaderSize = crypto_secretstream_xchacha20poly1305_HEADERBYTES;
        constexpr size_t GreetingSize = Version.size() + crypto_kx_PUBLICKEYBYTES + HeaderSize;
        static_assert(crypto_kx_PUBLICKEYBYTES == sizeof(Key) && crypto_kx_SECRETKEYBYTES == sizeof(Key));

        void StartLibrary()
        {
            static const bool isStarted = sodium_init() >= 0;
            if (!isStarted)
                throw std::runtime_error("the encryption library does not start");
        }
    }

    struct Cipher::State
    {
        Key Receiving{};
        Key Sending{};
        crypto_secretstream_xchacha20poly1305_state In{};
        crypto_secretstream_xchacha20poly1305_state Out{};
        bool IsOpen = false; // both ends have greeted

        ~State() { sodium_memzero(this, sizeof(Receiving) + sizeof(Sending) + sizeof(In) + sizeof(Out)); }
    };

    Cipher::Cipher(std::unique_ptr<State> state) : state_(std::move(state)) {}
    Cipher::Cipher(Cipher&&) noexcept = default;
    Cipher::~Cipher() = default;

    ServerKeys ServerKeys::New()
    {
        StartLibrary();
        ServerKeys keys;
        crypto_kx_keypair(keys.Public.data(), keys.Secret.data());
        return keys;
    }

    std::string ToText(const Key& key)
    {
        char text[sizeof(Key) * 2 + 1];
        return sodium_bin2hex(text, sizeof(text), key.data(), key.size());
    }

    std::optional<Key> ParseKey(std::string_view text)
    {
        Key key;
        size_t length = 0;
        const char* end = nullptr;
        if (sodium_hex2bin(key.data(), key.size(), text.data(), text.size(), nullptr, &length, &end) != 0 ||
            length != key.size() || end != text.data() + text.size())
            return std::nullopt;
        return key;
    }

    Cipher Cipher::Open(const Key& serverKey, std::vector<uint8_t>& greeting)
    {
        StartLibrary();
        auto state = std::make_unique<State>();
        const auto once = ServerKeys::New();
        if (crypto_kx_client_session_keys(state->Receiving.data(), state->Sending.data(), once.Public.data(),
                                          once.Secret.data(), serverKey.data()) != 0)
            throw std::invalid_argument("the server's key is none");

        greeting.assign(Version.begin(), Version.end());
        greeting.insert(greeting.end(), once.Public.begin(), once.Public.end());
        greeting.resize(GreetingSize);
        crypto_secretstream_xchacha20poly1305_init_push(&state->Out, greeting.data() + GreetingSize - HeaderSize,
                                                        state->Sending.data());
        return Cipher(std::move(state));
    }

    bool Cipher::Finish(std::span<const uint8_t> answer)
    {
        if (state_->IsOpen || answer.size() != HeaderSize)
            return false;
        state_->IsOpen =
            crypto_secretstream_xchacha20poly1305_init_pull(&state_->In, answer.data(), state_->Receiving.data()) == 0;
        return state_->IsOpen;
    }

    std::optional<Cipher> Cipher::Accept(const ServerKeys& keys, std::span<const uint8_t> greeting,
                                         std::vector<uint8_t>& answer)
    {
        StartLibrary();
        if (greeting.size() != GreetingSize || !std::equal(Version.begin(), Version.end(), greeting.begin()))
            return std::nullopt;
        auto state = std::make_unique<State>();
        const auto* clientKey = greeting.data() + Version.size();
        const auto* header = greeting.data() + GreetingSize - HeaderSize;
        if (crypto_kx_server_session_keys(state->Receiving.data(), state->Sending.data(), keys.Public.data(),
                                          keys.Secret.data(), clientKey) != 0 ||
            crypto_secretstream_xchacha20poly1305_init_pull(&state->In, header, state->Receiving.data()) != 0)
            return std::nullopt;
        answer.resize(HeaderSize);
        crypto_secretstream_xchacha20poly1305_init_push(&state->Out, answer.data(), state->Sending.data());
        state->IsOpen = true;
        return Cipher(std::move(state));
    }

    std::vector<uint8_t> Cipher::Seal(std::span<const uint8_t> message)
    {
        std::vector<uint8_t> sealed(message.size() + crypto_secretstream_xchacha20poly1305_ABYTES);
        crypto_secretstream_xchacha20poly1305_push(&state_->Out, sealed.data(), nullptr, message.data(), message.size(),
                                                   nullptr, 0, crypto_secretstream_xchacha20poly1305_TAG_MESSAGE);
        return sealed;
    }

    std::optional<std::vector<uint8_t>> Cipher::Unseal(std::span<const uint8_t> sealed)
    {
        if (!state_->IsOpen || sealed.size() < crypto_secretstream_xchacha20poly1305_ABYTES)
            return std::nullopt;
        std::vector<uint8_t> message(sealed.size() - crypto_secretstream_xchacha20poly1305_ABYTES);
        if (crypto_secretstream_xchacha20poly1305_pull(&state_->In, message.data(), nullptr, nullptr, sealed.data(),
                                                       sealed.size(), nullptr, 0) != 0)
            return std::nullopt;
        return message;
    }
}
