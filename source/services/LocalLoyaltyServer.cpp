#include "LocalLoyaltyServer.h"

#include "Deadline.h"
#include "Device.h"
#include "LoyaltyServer.h"
#include "StandInMemory.h"
#include "SumOf.h"
#include "engine/core/Base64.h"
#include "engine/core/Files.h"
#include "engine/core/JsonTree.h"
#include "engine/core/Log.h"
#include "engine/device/Preferences.h"
#include "engine/world/Clock.h"

#include <algorithm>
#include <charconv>

using Json::Tree;

namespace
{
// Email is kept in small letters and BirthMonth without a leading zero. Lookups compare them as
// plain text, so whatever fills them has to write them the same way.
struct Member
{
    std::string AccountNumber;
    std::string FirstName;
    std::string LastName;
    std::string Email;
    std::string BirthMonth; // "5/1990"
    std::string RegistrationDate;
    int Points = 0;
    int TierCredits = 0;
    std::string Consents;             // as they were sent
    // Each entry is the change's id, a space and its time, as TakeAsNew builds it.
    std::vector<std::string> Changes; // of his points, the latest last: whoever got no answer sends one again
    FIELDS(AccountNumber, FirstName, LastName, Email, BirthMonth, RegistrationDate, Points, TierCredits, Consents,
           Changes)
};
// The list of tickets runs from the oldest to the newest. HandOut relies on that order to drop the
// oldest, and LetInAgain to tell a token from its successor.
struct Ticket // what was handed out, as a sum: whoever knows it is let in
{
    // A lookup has to name the use, so a refresh token can't serve as an access token, nor a
    // guest's as a member's.
    enum class Use
    {
        Guest,
        Access,
        Refresh,
        Code
    };
    Use For = Use::Guest;
    // For a code this is the sum of the transaction followed by the code in capitals, for the
    // other uses that of the token itself.
    std::string Sum;
    // Empty for guests, and FindMember finds nobody for an empty number.
    std::string AccountNumber;
    std::string ExpireTime;
    int TriesLeft = 0;       // these two of codes
    std::string Transaction; // the request that it was mailed for
    FIELDS(For, Sum, AccountNumber, ExpireTime, TriesLeft, Transaction)
};
NAMES(Ticket::Use, Guest, Access, Refresh, Code)
struct LoyaltyMemory
{
    std::vector<Member> Members;
    std::vector<Ticket> Tickets;
    FIELDS(Members, Tickets)
};

// Wrong codes that a ticket takes before it is gone: TriesLeft goes from 5 to 4, 3, 2 and 1, and
// the fifth wrong one erases it.
constexpr int Tries = 5;
constexpr double SecondsOfCode = 600;
constexpr double SecondsOfToken = 3600;
constexpr double SecondsOfYear = 365 * 86400;
constexpr std::size_t MostTickets = 40;
constexpr std::size_t MostChanges = 200;
// The least credits for each tier, the limit itself included.
constexpr int LegendCredits = 1000;
constexpr int IconCredits = 5000;
constexpr int XCredits = 20000;

// Besides an outcome for each call by its name, it is asked for "issuer", "audience", "seconds",
// "code" and "banned". It has to stand before loyaltyMemory, which is built with it.
StandIn loyaltyService("loyalty");
StandInMemory<LoyaltyMemory> loyaltyMemory(loyaltyService, "the local loyalty programme");

HttpAnswer Answer(const Tree& body)
{
    return {200, body.dump()};
}
HttpAnswer Refuse(int status, const char* code)
{
    return {status, Tree{{"code", code}}.dump()};
}

DateTime After(double seconds)
{
    return Clock::GetUtcNow() + TimeSpan::FromSeconds(seconds);
}

// Asking who asks

std::string HeaderOf(const HttpRequest& request, std::string_view name)
{
    // The name must match letter for letter and be followed by a colon and one space.
    // "Authorization: Basic abc" yields "Basic abc", the first match wins, and a missing header
    // yields "".
    for (const std::string& header : request.Headers)
        if (header.starts_with(name) && header.substr(name.size()).starts_with(": "))
            return header.substr(name.size() + 2);
    return "";
}

// Null for an empty, unknown or expired secret. The result points into all.Tickets, so it must not
// be used after a ticket was added or erased.
Ticket* FindTicket(LoyaltyMemory& all, Ticket::Use use, const std::string& secret)
{
    const std::string sum = SumOf(secret);
    const auto found =
        std::ranges::find_if(all.Tickets, [&](const Ticket& one) { return one.For == use && one.Sum == sum; });
    const bool isValid = !secret.empty() && found != all.Tickets.end() &&
                         DateTime::FromText(found->ExpireTime).value_or(DateTime{}) > Clock::GetUtcNow();
    return isValid ? &*found : nullptr;
}

Ticket* FindBearer(LoyaltyMemory& all, const HttpRequest& request, Ticket::Use use)
{
    constexpr std::string_view Bearer = "Bearer ";
    const std::string given = HeaderOf(request, "Authorization");
    return given.starts_with(Bearer) ? FindTicket(all, use, given.substr(Bearer.size())) : nullptr;
}

// Fills in the sum and the expiry itself, so callers give just the use and the account. The secret
// is returned once and can't be read back from the memory later.
std::string HandOut(LoyaltyMemory& all, Ticket ticket, double seconds)
{
    const std::string secret = Device::MakeToken();
    ticket.Sum = SumOf(secret);
    ticket.ExpireTime = After(seconds).ToText();
    // The limit is shared by all members and uses, so the oldest ticket goes, whoever holds it.
    // Erasing it moves the others, which ends any pointer from FindTicket.
    if (all.Tickets.size() >= MostTickets)
        all.Tickets.erase(all.Tickets.begin());
    all.Tickets.push_back(std::move(ticket));
    return secret;
}

// The result points into all.Members and stays good while only tickets change. SignUp, which
// appends a member, may move them.
Member* FindMember(LoyaltyMemory& all, const std::string& accountNumber)
{
    const auto found = std::ranges::find(all.Members, accountNumber, &Member::AccountNumber);
    return accountNumber.empty() || found == all.Members.end() ? nullptr : &*found;
}

std::string InSmallLetters(std::string text)
{
    // Taken as unsigned char because std::tolower is undefined for negative values, which letters
    // beyond ASCII can have as plain char.
    std::ranges::transform(text, text.begin(), [](unsigned char letter) { return std::tolower(letter); });
    return text;
}

std::string InCapitals(std::string text)
{
    std::ranges::transform(text, text.begin(), [](unsigned char letter) { return std::toupper(letter); });
    return text;
}

// Only the given address is lowered here, since SignUp stored the other one that way.
Member* FindMemberByEmail(LoyaltyMemory& all, const std::string& email)
{
    const auto found =
        std::ranges::find_if(all.Members, [&](const Member& one) { return one.Email == InSmallLetters(email); });
    return email.empty() || found == all.Members.end() ? nullptr : &*found;
}

// Tokens

using Form = std::map<std::string, std::string>;

// Turns "a%20b+c" into "a b c". A percent sign without two characters after it stays, so "100%" is
// unchanged.
std::string Unescape(const std::string& text)
{
    std::string plain;
    for (std::size_t place = 0; place < text.size(); ++place)
    {
        int code = 0;
        const char* const digits = text.data() + place + 1;
        // Both digits must have been read. With "%4x" from_chars stops after the 4, and the branch
        // below overwrites the half-read code with the percent sign.
        if (text[place] == '%' && place + 2 < text.size() &&
            std::from_chars(digits, digits + 2, code, 16).ptr == digits + 2)
            place += 2;
        else
            code = text[place] == '+' ? ' ' : text[place];
        plain += static_cast<char>(code);
    }
    return plain;
}

// Splits first and unescapes afterwards, so that escaped separators stay within their values:
// "a=1&b=x%3Dy&c" gives a as "1", b as "x=y" and c as "". Of equal keys the last one counts.
Form ReadForm(const std::string& body)
{
    Form form;
    for (std::size_t start = 0; start < body.size();)
    {
        // After the last pair find returns npos, which min turns into the size; start then lies
        // beyond the end and the loop stops.
        const std::size_t end = std::min(body.find('&', start), body.size());
        const std::string pair = body.substr(start, end - start);
        const std::size_t middle = std::min(pair.find('='), pair.size());
        form[Unescape(pair.substr(0, middle))] = middle < pair.size() ? Unescape(pair.substr(middle + 1)) : "";
        start = end + 1;
    }
    return form;
}

// Three parts joined by dots: header, claims and a signature that is left empty, in keeping with
// the "none" in the header. It expires along with the access token made beside it.
std::string MakeIdToken(const Member& member, double seconds)
{
    const Tree claims{{"iss", loyaltyService.GetAnswer("issuer", LoyaltyServer::GetIssuer())},
                      {"aud", loyaltyService.GetAnswer("audience", LoyaltyServer::ClientId)},
                      {"exp", std::int64_t(After(seconds).ToUnixSeconds())},
                      {"account_no", member.AccountNumber},
                      {"email", member.Email}};
    return Base64::EncodeForUrl(R"({"alg":"none"})") + "." + Base64::EncodeForUrl(claims.dump()) + ".";
}

HttpAnswer LetIn(LoyaltyMemory& all, const std::string& accountNumber)
{
    // Still good for MakeIdToken below, as HandOut changes only the tickets.
    const Member* const member = FindMember(all, accountNumber);
    if (!member)
        return Refuse(400, "invalid_grant");
    double seconds = SecondsOfToken;
    const std::string told = loyaltyService.GetAnswer("seconds");
    // Text that doesn't start with a number leaves the 3600 in place. Told "60", the access and id
    // tokens last a minute, while the refresh token keeps its year.
    std::from_chars(told.data(), told.data() + told.size(), seconds);
    const std::string access = HandOut(all, {Ticket::Use::Access, "", accountNumber}, seconds);
    const std::string refresh = HandOut(all, {Ticket::Use::Refresh, "", accountNumber}, SecondsOfYear);
    return Answer({{"access_token", access}, {"refresh_token", refresh}, {"id_token", MakeIdToken(*member, seconds)}});
}

HttpAnswer LetInWithCode(LoyaltyMemory& all, const Form& form)
{
    const auto given = [&](const char* key) { return form.contains(key) ? form.at(key) : ""; };
    // Looked up by transaction and account, not by the code itself, so that a wrong code still
    // finds the ticket whose tries it costs.
    const auto code = std::ranges::find_if(all.Tickets,
                                           [&](const Ticket& one)
                                           {
                                               return one.For == Ticket::Use::Code &&
                                                      one.Transaction == given("transactionId") &&
                                                      one.AccountNumber == given("userId");
                                           });
    if (code == all.Tickets.end())
        return Refuse(400, "invalid_grant");
    // FindTicket checks the sum and the expiry, so an expired code counts as a wrong one.
    // Comparing addresses makes sure that it found this very ticket.
    const bool isRight =
        FindTicket(all, Ticket::Use::Code, given("transactionId") + InCapitals(given("otp"))) == &*code;
    // Copied because the ticket may be erased before LetIn needs the number.
    const std::string account = code->AccountNumber;
    // A right code is used up at once, without counting a try. The lowered count outlasts the
    // refusal, since ServeAndKeep stores the memory after refusals too.
    if (isRight || --code->TriesLeft <= 0)
        all.Tickets.erase(code);
    return isRight ? LetIn(all, account) : Refuse(400, "invalid_grant");
}

// An answer may have been lost on the way, so the token before stays good until its successor has been used.
HttpAnswer LetInAgain(LoyaltyMemory& all, const std::string& token)
{
    // Say R1 was traded for R2. If that answer was lost, R1 works again and brings R3, with R1 and
    // R2 both kept. Once R2 is used, R1 is older than it and goes.
    const Ticket* const ticket = FindTicket(all, Ticket::Use::Refresh, token);
    if (!ticket)
        return Refuse(400, "invalid_grant");
    const std::string account = ticket->AccountNumber;
    // All tickets lie in one vector, so a lower address means an older ticket.
    const auto isOlder = [&](const Ticket& one)
    { return &one < ticket && one.For == Ticket::Use::Refresh && one.AccountNumber == account; };
    // Copied into a new list because isOlder compares addresses in the old one; erasing in place
    // would move tickets while they are being compared.
    std::vector<Ticket> kept;
    std::ranges::copy_if(all.Tickets, std::back_inserter(kept), std::not_fn(isOlder));
    all.Tickets = std::move(kept);
    return LetIn(all, account);
}

// Guest tickets carry no account and serve only to sign up or to ask for a code. The other two
// grants end in LetIn, which hands out a fresh pair of tokens.
HttpAnswer GiveToken(LoyaltyMemory& all, const HttpRequest& request)
{
    if (!HeaderOf(request, "Authorization").starts_with("Basic "))
        return Refuse(401, "invalid_client");
    const Form form = ReadForm(request.Body);
    const std::string grant = form.contains("grant_type") ? form.at("grant_type") : "";
    if (grant == "client_credentials")
        return Answer({{"access_token", HandOut(all, {Ticket::Use::Guest}, SecondsOfToken)}});
    if (grant == "otp_grant")
        return LetInWithCode(all, form);
    if (grant == "refresh_token" && form.contains("refresh_token"))
        return LetInAgain(all, form.at("refresh_token"));
    return Refuse(400, "unsupported_grant_type");
}

// Codes by mail

std::string MakeCode()
{
    constexpr std::string_view Letters = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789"; // none that look alike
    constexpr std::size_t Length = 6;
    const std::string chance = Device::MakeToken();
    std::string code;
    // Two hex digits make one letter, so the token must start with twelve of them. The 32 letters
    // divide 256 evenly, which favours none: "1f" is 31 and gives 9, "20" is 32 and wraps round to
    // A.
    for (std::size_t place = 0; place < Length; ++place)
        code += Letters[std::stoul(chance.substr(2 * place, 2), nullptr, 16) % Letters.size()];
    // A code told by a test is raised as well, because LetInWithCode raises what the player typed
    // before it takes the sum.
    return InCapitals(loyaltyService.GetAnswer("code", code));
}

// The file is replaced each time, so it holds the latest mail only. Without a mailbox, or when
// writing fails, MailCode still answers as usual.
void Mail(const Member& member, const std::string& code)
{
    const std::filesystem::path mailbox = LocalLoyaltyServer::GetMailbox();
    if (mailbox.empty())
        return;
    const std::string text =
        fmt::format("To: {} {} <{}>\nSubject: Your sign-in code\n\n"
                    "Hello {},\n\nyour code for the Pravix programme is\n\n    {}\n\n"
                    "It works once, within the next {:.0f} minutes.\n",
                    member.FirstName, member.LastName, member.Email, member.FirstName, code, SecondsOfCode / 60);
    if (Files::Replace(mailbox, text))
        Log::Info("A one-time code of the loyalty programme was mailed to {}", mailbox.string());
    else
        Log::Error("The mailbox {} can't be written", mailbox.string());
}

// "05/1990" and "5/1990" are the same.
std::string MonthOf(int month, int year)
{
    return fmt::format("{}/{}", month, year);
}
std::string ReadMonth(const std::string& text)
{
    // Text without two numbers around a slash gives "", which matches no stored month, as MonthOf
    // writes a slash.
    int month = 0, year = 0;
    return std::sscanf(text.c_str(), "%d/%d", &month, &year) == 2 ? MonthOf(month, year) : "";
}

// Needs a guest token. The email is tried first, then the account number, and fields that are
// absent count as empty.
HttpAnswer MailCode(LoyaltyMemory& all, const HttpRequest& request)
{
    if (!FindBearer(all, request, Ticket::Use::Guest))
        return Refuse(401, "invalid_token");
    const Tree body = Json::Parse(request.Body);
    const Member* member = FindMemberByEmail(all, body.value("email", ""));
    if (!member)
        member = FindMember(all, body.value("accountNumber", ""));
    // A wrong month of birth gets the same answer as an unknown member, so the caller can't tell
    // which of them failed.
    if (!member || member->BirthMonth != ReadMonth(body.value("dateOfBirth", "")))
        return Refuse(404, "unknown_member");

    // Only the newest code of a member counts.
    std::erase_if(all.Tickets, [&](const Ticket& one)
                  { return one.For == Ticket::Use::Code && one.AccountNumber == member->AccountNumber; });
    const std::string code = MakeCode();
    const std::string transaction = Device::MakeToken();
    // The sum covers the transaction too, so a code counts only together with the request that it
    // was mailed for.
    all.Tickets.push_back({Ticket::Use::Code, SumOf(transaction + code), member->AccountNumber,
                           After(SecondsOfCode).ToText(), Tries, transaction});
    Mail(*member, code);
    // The client has to send both back with the code, as LetInWithCode finds the ticket by them.
    return Answer({{"userId", member->AccountNumber}, {"transactionId", transaction}});
}

// Members

constexpr const char* Documents[][2] = {{"Pravix Terms and Conditions", "The rules of the Pravix programme"},
                                        {"Pravix Privacy Policy", "How the Pravix programme treats your data"}};

HttpAnswer ListDocuments()
{
    Tree list = Tree::array();
    for (const auto& [name, longName] : Documents)
        list.push_back(
            {{"consentName", name}, {"consentVersion", "1.0"}, {"language", "en"}, {"consentLongName", longName}});
    return Answer(list);
}

// Each name in Documents needs an entry that agrees. Other entries are ignored, a missing "agreed"
// counts as no, and an empty list fails.
bool AgreesToAll(const Tree& consents)
{
    return std::ranges::all_of(Documents,
                               [&](const auto& document)
                               {
                                   return std::ranges::any_of(consents,
                                                              [&](const Tree& one) {
                                                                  return one.value("consentName", "") == document[0] &&
                                                                         one.value("agreed", false);
                                                              });
                               });
}

// A 7 and then up to nine digits, each the last digit of a character's code: 'a' is 97 and gives
// 7, '3' is 51 and gives 1.
std::string MakeAccountNumber()
{
    constexpr std::size_t Length = 10;
    std::string number = "7";
    for (const char digit : Device::MakeToken())
        if (number.size() < Length)
            number += static_cast<char>('0' + digit % 10);
    return number;
}

// Takes a guest token and leaves the new member signed out: the answer is empty, and tokens come
// only by way of a mailed code.
HttpAnswer SignUp(LoyaltyMemory& all, const HttpRequest& request)
{
    if (!FindBearer(all, request, Ticket::Use::Guest))
        return Refuse(401, "invalid_token");
    const Tree body = Json::Parse(request.Body);
    int year = 0, month = 0, day = 0;
    const std::string born = body.value("dateOfBirth", "");
    const std::string email = InSmallLetters(body.value("email", ""));
    // The date is rewritten in the form that DateTime reads, which then judges whether it exists:
    // "1990-5-7" becomes "05/07/1990 00:00:00".
    if (std::sscanf(born.c_str(), "%d-%d-%d", &year, &month, &day) != 3 ||
        !DateTime::FromText(fmt::format("{:02}/{:02}/{:04} 00:00:00", month, day, year)) ||
        email.find('@') == std::string::npos || !AgreesToAll(body.value("consents", Tree::array())))
        return Refuse(400, "bad_request");
    if (FindMemberByEmail(all, email))
        return Refuse(409, "known_member");
    const DateTime::Parts today = Clock::GetUtcNow().GetParts();
    // The day of birth is dropped, so 1990-5-7 is kept as "5/1990". The consents were only
    // checked; Consents stays empty until the "consent" call.
    all.Members.push_back({MakeAccountNumber(), body.value("firstName", ""), body.value("lastName", ""), email,
                           MonthOf(month, year), fmt::format("{:04}-{:02}-{:02}", today.Year, today.Month, today.Day)});
    return Answer(Tree::object());
}

// Asked from the top down, so the first limit reached decides: 999 credits are a Star, 1000 a
// Legend, 5000 an Icon. The tier isn't stored, so it follows each change of the credits.
const char* TierOf(const Member& member)
{
    return member.TierCredits >= XCredits        ? "X"
           : member.TierCredits >= IconCredits   ? "Icon"
           : member.TierCredits >= LegendCredits ? "Legend"
                                                 : "Star";
}

HttpAnswer Describe(const Member& member)
{
    return Answer({{"accountNumber", member.AccountNumber},
                   {"firstName", member.FirstName},
                   {"lastName", member.LastName},
                   {"registrationDate", member.RegistrationDate},
                   {"tierName", TierOf(member)},
                   {"totalTierCredits", member.TierCredits},
                   {"totalPravixPoints", member.Points}});
}

// Each device counts its changes from 1, so the time belongs to it.
bool TakeAsNew(Member& member, const Tree& change)
{
    // A change with id 3 from one device and a change with id 3 from another differ by their time,
    // while one sent again has both the same.
    const std::string name = change.value("adjustmentTransId", "") + " " + change.value("adjustmentDateTime", "");
    if (std::ranges::find(member.Changes, name) != member.Changes.end())
        return false;
    // Only the latest 200 are remembered, so a change repeated after that many newer ones would
    // count as new.
    if (member.Changes.size() >= MostChanges)
        member.Changes.erase(member.Changes.begin());
    member.Changes.push_back(name);
    return true;
}

// Safe to repeat within the remembered changes: from 100 points a "DB" of 30 leaves 70, and the
// same request sent again answers 70 without taking more.
HttpAnswer ChangePoints(Member& member, const HttpRequest& request)
{
    const Tree body = Json::Parse(request.Body);
    int amount = 0;
    const std::string written = body.value("adjustmentAmount", "");
    // The amount comes as text. Without a leading number it stays 0 and is refused below; "12.5"
    // counts as 12.
    std::from_chars(written.data(), written.data() + written.size(), amount);
    if (amount <= 0 || body.value("memberId", "") != member.AccountNumber)
        return Refuse(400, "bad_request");
    // A reference, so that the sum below changes the member himself. Any bucket other than "Tier
    // Points" means his points.
    int& balance = body.value("adjustmentBucket", "") == "Tier Points" ? member.TierCredits : member.Points;
    if (TakeAsNew(member, body))
        balance += body.value("adjustmentTransType", "") == "DB" ? -amount : amount;
    return Answer({{"updatedBucketBalance", balance}});
}

// The token decides who the member is; the path or the body may only confirm it.
HttpAnswer ServeMember(LoyaltyMemory& all, const HttpRequest& request, const std::string& path, const std::string& what)
{
    const Ticket* const ticket = FindBearer(all, request, Ticket::Use::Access);
    Member* const member = ticket ? FindMember(all, ticket->AccountNumber) : nullptr;
    if (!member)
        return Refuse(401, "invalid_token");
    // Comes before the check of the path, because this call names its member in the body, where
    // ChangePoints compares it.
    if (what == "loyalty-bucket-adjustment")
        return ChangePoints(*member, request);
    if (path != "lumiscape/v2/account/" + member->AccountNumber + "/" + what)
        return Refuse(403, "not_yours");
    if (what == "consent")
        member->Consents = request.Body;
    // Other calls under the member's own path, "consent" among them, are answered with an empty
    // object.
    return what == "summary" ? Describe(*member) : Answer(Tree::object());
}

// A ban goes before everything, even tokens. The calls named here need no access token; whatever
// else comes is left to ServeMember, which does.
HttpAnswer Serve(LoyaltyMemory& all, const HttpRequest& request, const std::string& path, const std::string& what)
{
    if (loyaltyService.GetAnswer("banned") == "yes")
        return Refuse(403, "banned");
    if (what == "token")
        return GiveToken(all, request);
    if (what == "email")
        return MailCode(all, request);
    if (what == "consent-document")
        return ListDocuments();
    if (what == "signup")
        return SignUp(all, request);
    return ServeMember(all, request, path, what);
}

// A change that can't be kept didn't happen.
HttpAnswer ServeAndKeep(const HttpRequest& request, const std::string& path, const std::string& what)
{
    // Works on a copy, so a body that can't be read, or a field of the wrong type, leaves the
    // memory as it was. Refusals that Serve returns are stored like successes.
    LoyaltyMemory next = loyaltyMemory.Recall();
    HttpAnswer answer;
    try
    {
        answer = Serve(next, request, path, what);
    }
    catch (const Tree::exception&)
    {
        return Refuse(400, "bad_request");
    }
    return loyaltyMemory.Replace(std::move(next)) ? answer : Refuse(500, "broken");
}
}

std::filesystem::path LocalLoyaltyServer::GetMailbox()
{
    const std::string& folder = Preferences::GetFolder();
    // Without a folder the path is empty, which Mail takes as having no mailbox.
    return folder.empty() ? "" : folder + "/mailbox.txt";
}

Task<HttpAnswer> LocalLoyaltyServer::Send(HttpRequest request, std::string path)
{
    // The query is cut off first, so that a slash within it can't be taken for the path's last
    // one. "lumiscape/v2/account/7123/summary?x=1" leaves "summary" as the call.
    const std::string address = path.substr(0, path.find('?'));
    const std::string what = address.substr(address.rfind('/') + 1);
    const std::string how = loyaltyService.GetAnswer(what, "ok");
    // Started before Ask, so that the time spent there counts towards the request's limit.
    const Deadline deadline(request.Limit);
    const Until isOver{[deadline] { return deadline.IsOver(); }};
    const Verdict verdict = co_await loyaltyService.Ask(request.Limit);
    int status = verdict.How == Verdict::Kind::Refused ? verdict.Code : 0;
    // A number told for this call replaces the code of a general refusal. Words such as "ok" or
    // "lost" aren't numbers and leave the status alone.
    std::from_chars(how.data(), how.data() + how.size(), status);
    if (status != 0)
        co_return Refuse(status, "told_to");
    // Thrown before anything is served, so the memory stays unchanged, as it does for "silent"
    // below.
    if (verdict.How == Verdict::Kind::Failed || how == "fail")
        throw std::runtime_error("The loyalty programme can't be reached");
    if (how == "silent")
    {
        co_await isOver;
        throw RequestTimeout("The loyalty programme gave no answer in time");
    }
    HttpAnswer answer = ServeAndKeep(request, address, what);
    // By now the change is stored, so a repeated request meets it: TakeAsNew skips the change, a
    // second sign-up gets 409, and the earlier refresh token still works.
    if (how == "lost")
        throw std::runtime_error("The connection broke before the answer came");
    co_return answer;
}
