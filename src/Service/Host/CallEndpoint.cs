using System.Globalization;
using Microsoft.AspNetCore.Http;
using Newtonsoft.Json.Linq;

namespace MORV.Service;

/// <summary>Takes the game's calls: one call is one transaction, and a repeated request gets the answer that it got before.</summary>
internal sealed class CallEndpoint(SaveManager save, Routes routes)
{
    private const string INIT_ROUTE = $"{PLAYER_DATA_SERVICE}/InitPlayerData";
    private const string POLL_ROUTE = $"{POLLING_API}/ProcessPollRequests";

    /// <summary>The game has about thirty functions to poll. Each that is refused costs a new beginning.</summary>
    private const int MAX_POLLS = 100;

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(CallEndpoint));

    /// <returns>The envelope.</returns>
    public JObject Answer(string api, string name, IFormCollection form, string? sessionKey)
    {
        var route = $"{api}/{name}";
        var handler = routes.Call(api, name);
        if (handler is null && route != POLL_ROUTE)
            return Refuse("a request", WebResponseCodes.INVALID_SERVICE, "no such call");
        if (save.Players.Accounts.Verify(form["ContactID"], sessionKey) is not { } account
            || !account.Owns(form["ProfileID"], form["PlayerID"]))
            return Refuse(route, WebResponseCodes.AUTH_FAILED, "not logged in as this player");

        var numbered = int.TryParse(form[PlayerDataConsts.REQUEST_ID_FIELD], out var number) && number > 0 && route != INIT_ROUTE;
        var ticket = new Ticket(account, route, numbered ? number : null, int.TryParse(form[ServiceRoutes.LOAD_FIELD], out var load) ? load : null);
        try
        {
            var json = handler is null
                ? RunPolls(ticket, Read(form[ServiceRoutes.MESSAGE_FIELD], typeof(PollGroupRequestMessage)) as PollGroupRequestMessage)
                : RunCall(ticket, handler, ReadRequest(handler, form));
            return Envelope(WebResponseCodes.OK, "OK", json);
        }
        catch (Refusal refusal)
        {
            var answer = refusal.AnswerAs(handler?.AnswerType ?? typeof(PollGroupResponseMessage));
            (answer as IHasServerTime)?.ServerTime = save.Players.Options.Clock.UtcNow.ToUnixMS();
            return Envelope(WebResponseCodes.OK, "OK", SerializerBridge.ToJson(answer));
        }
        catch (Exception fault) when (save.FaultOf(fault) == SaveFault.None)
        {
            // The save could be read, and without this answer there is no game: the player is told whose mistake it is.
            if (route == INIT_ROUTE)
                throw new SaveFaultException(SaveFault.NotUnderstood, $"{route} failed: {fault.Message}", fault);
            sm_log.Error($"{route} failed: {fault}");
            return Envelope(WebResponseCodes.EXCEPTION, $"{fault.GetType().Name}: {fault.Message}");
        }
    }

    /// <summary>A lone message travels in "a_data"; all else in the field that has its parameter's name. None may be missing.</summary>
    private static object? ReadRequest(Handler handler, IFormCollection form)
    {
        if (handler.Parameters is [] or [{ ParameterType: { IsValueType: false } }] && handler.RequestType != typeof(string))
            return Read(form[ServiceRoutes.MESSAGE_FIELD], handler.RequestType);
        object?[] values = [.. handler.Parameters.Select(parameter => Read(form[parameter.Name!], parameter.ParameterType))];
        Refusal.Unless(!values.Contains(null), PlayerDataResponseStatus.InvalidRequest);
        return values is [var only] ? only : values;
    }

    private static object? Read(string? text, Type? type)
    {
        try
        {
            return text is null || type is null ? null
                : type.IsEnum ? Enum.Parse(type, text)
                : type.IsPrimitive || type == typeof(string) ? Convert.ChangeType(text, type, CultureInfo.InvariantCulture)
                : SerializerBridge.FromJson(text, type);
        }
        catch (Exception)
        {
            // Each kind of value fails with an exception of its own. What it says may quote the text.
            sm_log.Warning($"Refused a request: its message is no {type!.Name}");
            throw new Refusal(PlayerDataResponseStatus.InvalidRequest);
        }
    }

    private string RunCall(Ticket ticket, Handler handler, object? request)
    {
        // Segments come first of all: they decide which templates a new player is made from.
        var needsPlayer = ticket.Route != INIT_ROUTE && handler.AnswerType != typeof(SegmentResponse);
        return Transact(ticket, needsPlayer, call => call.Run(handler, request));
    }

    private string RunPolls(Ticket ticket, PollGroupRequestMessage? request)
    {
        Refusal.Unless(request?.Messages is { Count: > 0 and <= MAX_POLLS }, PlayerDataResponseStatus.InvalidRequest);

        // A refused function must leave nothing behind, so the batch begins again from the stored state, without it.
        var refused = new Dictionary<int, object>();
        while (true)
        {
            var answer = FeatureSwitches.NewPollAnswer();
            var answers = answer.PollingResponseObjects;
            Handler? function = null;
            try
            {
                return Transact(ticket, needsPlayer: true, call =>
                {
                    foreach (var message in request.Messages)
                    {
                        function = routes.Poll(message?.Function);
                        answers.Add(
                            refused.GetValueOrDefault(answers.Count) ?? (function is null ? null : call.Run(function, message!.Data)));
                    }
                    return answer;
                });
            }
            catch (Refusal refusal) when (function is not null)
            {
                refused[answers.Count] = refusal.AnswerAs(function.AnswerType);
            }
        }
    }

    /// <returns>The answer as text.</returns>
    private string Transact(Ticket ticket, bool needsPlayer, Func<Call, object?> work) => save.Players.Transact(transaction =>
    {
        Refusal.Unless(transaction.Accounts.VerifyAgain(ticket.Account) is not null, PlayerDataResponseStatus.NoGameSession);
        var book = new ResponseCache(transaction.Database, ticket.Account.ProfileID);
        var latestLoad = LoadCount.Of(transaction.Database, ticket.Account);
        Refusal.Unless(!(ticket.LoadID < latestLoad), PlayerDataResponseStatus.OutOfDateRequest);
        if (ticket.RequestID is { } repeated && book.Find(repeated, ticket.Route) is { } before)
            return before;
        Refusal.Unless(!needsPlayer || transaction.IsSetUp(ticket.Account), PlayerDataResponseStatus.NoGameSession);

        // By this, friends see that the player is there also during a fight, when the game doesn't ask for them.
        if (ticket.Route == POLL_ROUTE)
            Handles.NoteActivity(transaction.Database, ticket.Account.PlayerID, transaction.UtcNow);

        var rowsBefore = transaction.RowsWritten;
        var json = work(transaction.Open(ticket.Account)) is { } answer ? SerializerBridge.ToJson(answer) : "";
        transaction.StorePlayers();

        // A call that has changed nothing can simply be run again.
        if (ticket.RequestID is { } number && transaction.RowsWritten != rowsBefore)
            book.Keep(number, ticket.Route, json);

        // A load that arrives a second time must not wipe the answers that were given since.
        if (ticket.Route == INIT_ROUTE && ticket.LoadID != latestLoad)
        {
            book.Clear();
            if (ticket.LoadID is { } load)
                LoadCount.Set(transaction.Database, ticket.Account, load);
        }
        return json;
    });

    /// <param name="what">Nothing that a stranger has worded: it goes into the log.</param>
    private static JObject Refuse(string what, int status, string reason)
    {
        sm_log.Warning($"Refused {what}: {reason}");
        return Envelope(status, reason);
    }

    private static JObject Envelope(int status, string message, string? result = null)
    {
        var envelope = new JObject { ["status"] = status, ["statusMessage"] = message };
        if (result is not null)
            envelope["result"] = result;
        return envelope;
    }

    /// <summary>A request whose sender is known.</summary>
    private sealed record Ticket(Account Account, string Route, int? RequestID, int? LoadID);
}
