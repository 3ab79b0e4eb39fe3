using System.Globalization;
using Microsoft.AspNetCore.Http;
using Newtonsoft.Json.Linq;

namespace MORV.Service;

/// <summary>Handles the game's calls. Each call is a transaction, and a repeated request gets the same response as before.</summary>
internal sealed class CallEndpoint(SaveManager save, Routes routes)
{
    private const string INIT_ROUTE = $"{PLAYER_DATA_SERVICE}/InitPlayerData";
    private const string POLL_ROUTE = $"{POLLING_API}/ProcessPollRequests";

    /// <summary>The limit for one request. The game has about thirty poll functions, and each refused one restarts the whole batch.</summary>
    private const int MAX_POLLS = 100;

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(CallEndpoint));

    /// <returns>The response in its envelope.</returns>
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
            // The save could be read, but the game can't start without this response. This exception makes it tell the player the reason.
            if (route == INIT_ROUTE)
                throw new SaveFaultException(SaveFault.NotUnderstood, $"{route} failed: {fault.Message}", fault);
            sm_log.Error($"{route} failed", fault);
            return Envelope(WebResponseCodes.EXCEPTION, $"{fault.GetType().Name}: {fault.Message}");
        }
    }

    /// <summary>Reads the parameters. A single message is in the field "a_data", others are in fields with their names. All are required.</summary>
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
            // Each type of value throws its own exception. They aren't logged, because their message may quote the text.
            sm_log.Warning($"Refused a request: its message isn't a valid {type!.Name}");
            throw new Refusal(PlayerDataResponseStatus.InvalidRequest);
        }
    }

    private string RunCall(Ticket ticket, Handler handler, object? request)
    {
        // Segments are requested before anything else, because they decide which templates a new player is created from.
        var needsPlayer = ticket.Route != INIT_ROUTE && handler.AnswerType != typeof(SegmentResponse);
        return Transact(ticket, needsPlayer, call => call.Run(handler, request));
    }

    private string RunPolls(Ticket ticket, PollGroupRequestMessage? request)
    {
        Refusal.Unless(request?.Messages is { Count: > 0 and <= MAX_POLLS }, PlayerDataResponseStatus.InvalidRequest);

        // A refused function must not leave any changes behind, so the batch starts again from the stored state, without that function.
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

    /// <returns>The response as text.</returns>
    private string Transact(Ticket ticket, bool needsPlayer, Func<Call, object?> work) => save.Players.Transact(transaction =>
    {
        Refusal.Unless(transaction.Accounts.VerifyAgain(ticket.Account) is not null, PlayerDataResponseStatus.NoGameSession);
        var cache = new ResponseCache(transaction.Database, ticket.Account.ProfileID);
        var latestLoad = LoadCount.Of(transaction.Database, ticket.Account);
        Refusal.Unless(!(ticket.LoadID < latestLoad), PlayerDataResponseStatus.OutOfDateRequest);
        if (ticket.RequestID is { } repeated && cache.Find(repeated, ticket.Route) is { } before)
            return before;
        Refusal.Unless(!needsPlayer || transaction.IsSetUp(ticket.Account), PlayerDataResponseStatus.NoGameSession);

        // This tells friends that the player is active even during a fight, when the game doesn't request the friends.
        if (ticket.Route == POLL_ROUTE)
            Handles.NoteActivity(transaction.Database, ticket.Account.PlayerID, transaction.UtcNow);

        var rowsBefore = transaction.RowsWritten;
        var json = work(transaction.Open(ticket.Account)) is { } answer ? SerializerBridge.ToJson(answer) : "";
        transaction.StorePlayers();

        // A call that has changed nothing can simply be run again.
        if (ticket.RequestID is { } number && transaction.RowsWritten != rowsBefore)
            cache.Keep(number, ticket.Route, json);

        // If the same load arrives a second time, it must not delete the responses that were given since.
        if (ticket.Route == INIT_ROUTE && ticket.LoadID != latestLoad)
        {
            cache.Clear();
            if (ticket.LoadID is { } load)
                LoadCount.Set(transaction.Database, ticket.Account, load);
        }
        return json;
    });

    /// <param name="what">Must not contain text from the request, because it is written to the log.</param>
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

    /// <summary>A request whose sender was verified.</summary>
    private sealed record Ticket(Account Account, string Route, int? RequestID, int? LoadID);
}
