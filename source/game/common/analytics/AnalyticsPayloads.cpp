/*
 * Fills the records that some reports carry. The currency record moves in its texts and stores
 * amount and balance as a base and a power of ten, both through SplitFloat; the record of a level
 * attempt gets a fresh random identifier as it is constructed.
 */
#include "AnalyticsPayloads.h"

#include <array>
#include <cmath>
#include <openssl/evp.h>
#include <openssl/rand.h>
#include <stdexcept>

namespace Common
{
CurrencyAnalyticPayload::CurrencyAnalyticPayload(std::string currencyName, std::string source, std::string subsource,
                                                 std::string itemType, int amount, int balance, std::string itemSubtype,
                                                 std::string itemName, int itemCount, std::string details,
                                                 std::string transactionId)
    : CurrencyName(std::move(currencyName)), Source(std::move(source)), Subsource(std::move(subsource)),
      ItemType(std::move(itemType)), ItemSubtype(std::move(itemSubtype)), ItemName(std::move(itemName)),
      ItemCount(itemCount), Details(std::move(details)), TransactionId(std::move(transactionId))
{
    // An amount of 2500 is stored as base 2.5 and exponent 3.
    const DoubleParts amountParts = SplitFloat(static_cast<float>(amount));
    AmountBase = amountParts.Base;
    AmountExp = amountParts.Exp;
    const DoubleParts balanceParts = SplitFloat(static_cast<float>(balance));
    CurrencyBalanceBase = balanceParts.Base;
    CurrencyBalanceExp = balanceParts.Exp;
}

DoubleParts CurrencyAnalyticPayload::SplitFloat(float d)
{
    // log10 has no finite result for zero, so zero leaves early, as do infinities and NaN, with
    // the same pair as an empty DoubleParts.
    if (d == 0 || !std::isfinite(d))
        return {0, 1};
    // A negative number has no real logarithm, so it stays whole: -40 gives base -40 and exponent
    // 0.
    if (d < 0)
        return {d, 0};
    // Rounding down, not towards zero, keeps the base of a fraction at one or more: 0.05 has a
    // logarithm near -1.3, which gives exponent -2 and base 5.
    const int exponent = static_cast<int>(std::floor(std::log10(d)));
    return {d / std::pow(10.0f, static_cast<float>(exponent)), exponent};
}

LevelsAttemptAnalyticPayload::LevelsAttemptAnalyticPayload()
{
    std::array<unsigned char, 16> identifier{};
    // RAND_bytes returns 1 only on success; throwing here keeps an all-zero identifier from being
    // used.
    if (RAND_bytes(identifier.data(), identifier.size()) != 1)
        throw std::runtime_error("The system gives no random numbers");
    // Sixteen bytes become 24 Base64 characters, and EVP_EncodeBlock adds a closing zero, hence
    // 25.
    std::array<unsigned char, 25> text{};
    EVP_EncodeBlock(text.data(), identifier.data(), identifier.size());
    AttemptId = reinterpret_cast<const char*>(text.data());
    // Leaves letters and digits alone. The two padding signs always go, so at most 22 characters
    // remain, and the length varies with the random bytes.
    std::erase_if(AttemptId, [](char letter) { return letter == '=' || letter == '+' || letter == '/'; });
}
}
