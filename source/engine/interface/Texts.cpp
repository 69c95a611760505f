/*
 * Looks up texts in JSON tables, fills in their arguments and formats numbers and prices. Has and
 * Get both reach a table through TableOf, which reads its file at the first use and then keeps it.
 * Get passes what it finds through Fill, and Price groups its whole part with Number.
 */
#include "Texts.h"

#include "engine/core/Assets.h"
#include "engine/core/Json.h"
#include "engine/core/Log.h"
#include "engine/testing/ContentCheck.h"

#include <map>

namespace
{
using Table = std::map<std::string, std::string>;
AT_START(ContentCheck::AddRecord<Table>("texts/*.json"));

const Table& TableOf(const std::string& name)
{
    static std::map<std::string, Table> tables;
    // The entry is made before the file is read, so a table that fails to load is reported once
    // and not tried again. The references handed out stay valid, since a map does not move its
    // elements.
    const auto [place, isNew] = tables.try_emplace(name);
    if (!isNew)
        return place->second;
    const std::string key = "texts/" + name + ".json";
    const auto text = Assets::ReadText(key);
    if (!text || !Json::Read(*text, place->second))
        Log::Error("{} is missing or no JSON", key);
    return place->second;
}

struct Currency
{
    std::string_view Code;
    std::string_view Sign;
    int Digits = 2;
};
constexpr Currency Currencies[] = {{"USD", "$"}, {"EUR", "€"},  {"GBP", "£"},   {"JPY", "¥", 0}, {"KRW", "₩", 0},
                                   {"INR", "₹"}, {"BRL", "R$"}, {"CAD", "CA$"}, {"AUD", "A$"},   {"MXN", "MX$"}};
}

bool Texts::Has(const std::string& table, const std::string& entry)
{
    return TableOf(table).contains(entry);
}

std::string Texts::Get(const std::string& table, const std::string& entry, const Arguments& arguments)
{
    const Table& texts = TableOf(table);
    const auto found = texts.find(entry);
    if (found == texts.end())
    {
        Log::Error("There is no text \"{}\" in the table \"{}\"", entry, table);
        // The entry's name stands in for the missing text.
        return entry;
    }
    return Fill(found->second, arguments);
}

// In one pass, so that a player's name with braces stays a name.
std::string Texts::Fill(std::string form, const Arguments& arguments)
{
    std::string filled;
    std::size_t done = 0;
    for (std::size_t open = form.find('{'); open != std::string::npos; open = form.find('{', open + 1))
    {
        const std::size_t close = form.find('}', open);
        if (close == std::string::npos)
            break;
        const std::string name = form.substr(open + 1, close - open - 1);
        const auto argument =
            std::find_if(arguments.begin(), arguments.end(), [&](const auto& one) { return one.first == name; });
        // An unknown name stays in the text with its braces, because done has not moved past it.
        if (argument == arguments.end())
            continue;
        // In "Hi {Name}!" open is 3 and close is 8: "Hi " is copied, then the argument, and done
        // becomes 9 for the rest.
        filled.append(form, done, open - done).append(argument->second);
        done = close + 1;
    }
    return filled.append(form, done);
}

std::string Texts::Number(std::int64_t number)
{
    std::string text = std::to_string(number);
    // Keeps a comma from following the minus: -123 stays as it is, -1234 becomes -1,234.
    const int first = number < 0 ? 1 : 0;
    for (int place = static_cast<int>(text.size()) - 3; place > first; place -= 3)
        text.insert(place, ",");
    return text;
}

std::string Texts::Price(double amount, const std::string& currency)
{
    const auto known = std::find_if(std::begin(Currencies), std::end(Currencies),
                                    [&](const Currency& one) { return one.Code == currency; });
    const bool isKnown = known != std::end(Currencies);
    // Rounded before it is split, so that 4.999 carries over to 5.00. The minus is left for the
    // front of the sign, as in -$4.99.
    const std::string digits = fmt::format("{:.{}f}", std::abs(amount), isKnown ? known->Digits : 2);
    // Without decimals there is no point, and the whole string is the number.
    const std::size_t point = std::min(digits.find('.'), digits.size());
    const std::string number = Number(std::stoll(digits.substr(0, point))) + digits.substr(point);
    // A code that is not in the list stands before the number itself, as in CHF 4.50.
    const std::string sign = isKnown ? std::string(known->Sign) : currency.empty() ? "" : currency + " ";
    return (amount < 0 ? "-" : "") + sign + number;
}
