using System.Collections.Concurrent;
using Microsoft.AspNetCore.Http;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace MORV.Service;

/// <summary>Takes the game's calls: one call is one transaction, and a repeated request gets the answer that it got before.</summary>
internal sealed class CallDesk(ServiceOptions options, Store store, Accounts accounts, Routes routes, Catalogue catalogue)
{
    private const string INIT_ROUTE = $"{PLAYER_DATA_SERVICE}/InitPlayerData";
    private const string POLL_ROUTE = $"{POLLING_API}/ProcessPollRequests";

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(CallDesk));

    private readonly ConcurrentDictionary<string, PlayerState> m_players = [];

    /// <returns>The envelope.</returns>
    public JObject Answer(string api, string name, IFormCollection form, string? sessionKey)
    {
        var route = $"{api}/{name}";
        var handler = routes.Call(api, name);
        if (handler is null && route != POLL_ROUTE)
            return Envelope(WebResponseCodes.INVALID_SERVICE, "no such call");
        if (accounts.Verify(form["ContactID"], sessionKey) is not { } account || !account.Owns(form["ProfileID"], form["PlayerID"]))
            return Envelope(WebResponseCodes.AUTH_FAILED, "not logged in as this player");

        try
        {
            var request = handler is null
                ? Read(form[ServiceRoutes.MESSAGE_FIELD], typeof(PollGroupRequestMessage))
                : Read(form[handler.RequestField], handler.RequestType);
            var numbered = int.TryParse(form[PlayerDataConsts.REQUEST_ID_FIELD], out var number) && number > 0 && route != INIT_ROUTE;
            var ticket = new Ticket(account, StateOf(account), route, numbered ? number : null);
            lock (ticket.Player.Lock)
                return Envelope(WebResponseCodes.OK, "OK", Repeat(ticket) ?? Run(ticket, handler, request));
        }
        catch (Refusal refusal)
        {
            return Envelope(WebResponseCodes.OK, "OK", SerializerBridge.ToJson(StatusAlone(handler, refusal.Status)));
        }
        catch (Exception fault)
        {
            sm_log.Error($"{route} failed: {fault}");
            return Envelope(WebResponseCodes.EXCEPTION, $"{fault.GetType().Name}: {fault.Message}");
        }
    }

    /// <summary>Works on a player's state as a call does, without a request.</summary>
    public T Visit<T>(Account account, Func<Call, T> work)
    {
        var ticket = new Ticket(account, StateOf(account), "", null);
        lock (ticket.Player.Lock)
        {
            var call = Begin(ticket);
            var result = work(call);
            End(ticket, call, null);
            return result;
        }
    }

    /// <summary>Sets a player up who is never stored: reads the templates and compiles the code that the first call needs.</summary>
    public void WarmUp()
    {
        try
        {
            var session = catalogue.NewSession(new(), [], [], options.Clock.UtcNow, seed: 0);
            SerializerBridge.Copy(PlayerSetUp.Prepare(new(session)));
        }
        catch (Exception fault)
        {
            // The service stays up: the first real call meets the same fault, and the player is told.
            sm_log.Error($"No new player can be set up: {fault}");
        }
    }

    private PlayerState StateOf(Account account) => m_players.GetOrAdd(account.ProfileID, profile => new(store, profile));

    private static object? Read(string? text, Type? type)
    {
        try
        {
            return text is null || type is null ? null : type == typeof(string) ? text : SerializerBridge.FromJson(text, type);
        }
        catch (JsonException)
        {
            throw new Refusal(PlayerDataResponseStatus.InvalidRequest);
        }
    }

    /// <returns>Null: the request is a new one.</returns>
    private static string? Repeat(Ticket ticket)
    {
        if (ticket.RequestID is not { } number || number > ticket.Player.LastRequestID)
            return null;
        var before = ticket.Player.FindAnswer(number);
        Refusal.Unless(before?.Route == ticket.Route, PlayerDataResponseStatus.OutOfDateRequest);
        return before.Json;
    }

    private string Run(Ticket ticket, Handler? handler, object? request)
    {
        if (handler is null)
            return RunPolls(ticket, request as PollGroupRequestMessage);
        var call = Begin(ticket);

        // Segments come first of all: they decide which templates a new player is made from.
        var needsPlayer = ticket.Route != INIT_ROUTE && handler.AnswerType != typeof(SegmentResponse);
        Refusal.Unless(ticket.Player.Exists || !needsPlayer, PlayerDataResponseStatus.NoGameSession);
        return End(ticket, call, call.Run(handler, request));
    }

    private string RunPolls(Ticket ticket, PollGroupRequestMessage? request)
    {
        Refusal.Unless(request?.Messages is { Count: > 0 }, PlayerDataResponseStatus.InvalidRequest);
        Refusal.Unless(ticket.Player.Exists, PlayerDataResponseStatus.NoGameSession);

        // A refused function must leave nothing behind, so the batch begins again from the stored state, without it.
        var refused = new Dictionary<int, object>();
        while (true)
        {
            var call = Begin(ticket);
            var answer = FeatureSwitches.NewPollAnswer();
            var answers = answer.PollingResponseObjects;
            Handler? function = null;
            try
            {
                foreach (var message in request.Messages)
                {
                    function = routes.Poll(message?.Function);
                    answers.Add(
                        refused.GetValueOrDefault(answers.Count) ?? (function is null ? null : call.Run(function, message!.Data)));
                }
            }
            catch (Refusal refusal)
            {
                refused[answers.Count] = StatusAlone(function, refusal.Status);
                continue;
            }
            return End(ticket, call, answer);
        }
    }

    private Call Begin(Ticket ticket)
    {
        var seed = options.Seed is { } first ? unchecked(first + ticket.Player.LuckyCalls * 1_000_003) : RNGHelpers.GetRNGSeed();
        var session = catalogue.NewSession(
            ticket.Account, ticket.Player.Segments, ticket.Player.TakeContainers(), options.Clock.UtcNow, seed);
        return new(session, options);
    }

    private static string End(Ticket ticket, Call call, object? answer)
    {
        var json = answer is null ? "" : SerializerBridge.ToJson(answer);
        var row = ticket.RequestID is { } number
            ? new AnswerRow { Profile = ticket.Account.ProfileID, RequestID = number, Route = ticket.Route, Json = json }
            : null;
        ticket.Player.Commit(call.Session, row, restartsNumbers: ticket.Route == INIT_ROUTE);
        return json;
    }

    /// <param name="handler">Null: a whole batch of polls.</param>
    private static object StatusAlone(Handler? handler, PlayerDataResponseStatus status)
    {
        if (handler is null)
        {
            return new PollGroupResponseMessage
            {
                Status = status switch
                {
                    PlayerDataResponseStatus.OutOfDateRequest => PollingResponseStatus.OutOfDateRequest,
                    PlayerDataResponseStatus.NoGameSession => PollingResponseStatus.NoGameSession,
                    _ => PollingResponseStatus.EmptyRequest,
                },
            };
        }
        var answer = Activator.CreateInstance(handler.AnswerType) as PlayerDataResponseMessage ?? new PlayerDataResponseMessage();
        answer.Status = status;
        return answer;
    }

    private static JObject Envelope(int status, string message, string? result = null)
    {
        var envelope = new JObject { ["status"] = status, ["statusMessage"] = message };
        if (result is not null)
            envelope["result"] = result;
        return envelope;
    }

    /// <summary>A request whose sender is known.</summary>
    private sealed record Ticket(Account Account, PlayerState Player, string Route, int? RequestID);
}
