#pragma once

#include "GameServer.h"
#include "Deadline.h"
#include "StandIn.h"

#include <charconv>

// A request to a server that comes with the game. Like each server, it does what it was asked though nobody waits any
// longer. How it answers, a test can say for each request: lost, fail, silent, or the code of a refusal.
namespace LocalRequest
{
[[noreturn]] inline void Refuse(int code, const std::string& message)
{
    static const std::map<int, int> statuses = {{3, 400}, {5, 404}, {6, 409}, {7, 403}, {9, 400}, {16, 401}};
    const auto status = statuses.find(code);
    throw ServerRefusal(status == statuses.end() ? 500 : status->second, code, message);
}

template <class Answer>
Task<Answer> Ask(const StandIn* server, std::string request, std::function<Answer()> serve, Cancellation cancellation,
                 double limit = GameServer::UsualLimit)
{
    TaskSource<Answer> answer;
    const std::string how = server->GetAnswer(request, "ok");
    const auto reply = [answer, serve, how](const Verdict& verdict) mutable
    {
        try
        {
            int code = verdict.How == Verdict::Kind::Refused ? verdict.Code : 0;
            std::from_chars(how.data(), how.data() + how.size(), code);
            if (code != 0)
                Refuse(code, "The server was told to refuse");
            if (verdict.How == Verdict::Kind::Failed || how == "fail")
                throw std::runtime_error("The server can't be reached");
            Answer result = serve();
            if (how == "lost")
                throw std::runtime_error("The connection broke before the answer came");
            answer.Finish(std::move(result));
        }
        catch (...)
        {
            answer.Fail(std::current_exception());
            answer.GetTask().HasFailed(); // perhaps nobody looks any more
        }
    };
    if (how != "silent")
        server->Answer(reply);

    const Deadline deadline(limit);
    const Until isOver{[answer, cancellation, deadline]
                       { return answer.IsDone() || cancellation.IsCanceled() || deadline.IsOver(); }};
    co_await isOver;
    if (cancellation.IsCanceled())
        throw RequestCanceled("The request was called off");
    if (!answer.IsDone())
        throw RequestTimeout("The server gave no answer in time");
    co_return answer.GetTask().GetResult();
}

// For requests without an answer.
inline Task<> Order(const StandIn* server, std::string request, std::function<void()> serve, Cancellation cancellation)
{
    const std::function<bool()> answering = [serve = std::move(serve)]
    {
        serve();
        return true;
    };
    co_await Ask(server, std::move(request), answering, std::move(cancellation));
}
}
