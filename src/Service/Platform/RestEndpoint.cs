using System.Collections.Concurrent;
using Microsoft.AspNetCore.Http;
using Newtonsoft.Json.Linq;

namespace MORV.Service;

/// <summary>
/// Handles the requests to the platform services, each in a transaction. Most use up a token, and the response contains the next one.
/// </summary>
internal sealed class RestEndpoint(SaveManager save, Routes routes, ServiceClock clock)
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(RestEndpoint));

    /// <summary>The current tokens by contact id. They are lost with the process, and clients then have to request new ones.</summary>
    private readonly ConcurrentDictionary<string, string> m_tokens = [];

    public ServiceClock Clock => clock;

    /// <inheritdoc cref="GameService.Address"/>
    public string Address { get; set; } = "";

    public string NewToken(Account account) => m_tokens[account.ContactID] = Secrets.NewKey();

    public JObject Answer(string service, string method, IFormCollection form, string? sessionKey)
    {
        if (routes.Rest(service, method) is not { } handler)
            return Refuse("a request", RestStatus.ERROR, "no such method");
        if (handler.Needs == Proof.Nothing)
            return Run(handler, form, sessionKey, null, method);

        if (save.Players.Accounts.Verify(form["cid"], sessionKey) is not { } account)
            return Refuse(method, RestStatus.INVALID_TOKEN, "not logged in as this player");
        if (handler.Needs == Proof.Login)
            return Run(handler, form, sessionKey, account, method);

        var token = KeyValuePair.Create(account.ContactID, form["token"].ToString());
        if (!m_tokens.TryRemove(token))
            return Refuse(method, RestStatus.EXPIRED_TOKEN, "the token has expired");
        try
        {
            var answer = Run(handler, form, sessionKey, account, method);
            answer["token"] = NewToken(account);
            return answer;
        }
        catch
        {
            // The save couldn't be written, so the same request will come again with this token.
            m_tokens.TryAdd(token.Key, token.Value);
            throw;
        }
    }

    private JObject Run(Handler handler, IFormCollection form, string? sessionKey, Account? account, string method)
    {
        try
        {
            var answer = save.Players.Transact(transaction =>
            {
                var caller = account is null
                    ? null
                    : transaction.Accounts.VerifyAgain(account) ?? throw new RestRefusal(RestStatus.INVALID_TOKEN, "not logged in any more");
                return new RestCall(form, sessionKey, caller, this, transaction).Run(handler);
            });
            return answer.ContainsKey("status") ? answer : WithStatus(answer, RestStatus.OK, "OK");
        }
        catch (RestRefusal refusal)
        {
            if (refusal.Status is RestStatus.LOGIN_FAILED or RestStatus.INVALID_LINK_CODE or RestStatus.TOO_MANY_LINK_ATTEMPTS
                or RestStatus.INVALID_TOKEN or RestStatus.INVALID_CID or RestStatus.MISSING_REQUIRED)
                sm_log.Warning($"Refused {method}: {refusal.Message}");
            return WithStatus(refusal.Details, refusal.Status, refusal.Message);
        }
        catch (Exception fault) when (save.FaultOf(fault) == SaveFault.None)
        {
            sm_log.Error($"{method} failed", fault);
            return WithStatus([], RestStatus.ERROR, $"{fault.GetType().Name}: {fault.Message}");
        }
    }

    /// <param name="what">Must not contain text from the request, because it is written to the log.</param>
    private static JObject Refuse(string what, int status, string reason)
    {
        sm_log.Warning($"Refused {what}: {reason}");
        return WithStatus([], status, reason);
    }

    private static JObject WithStatus(JObject answer, int status, string message)
    {
        answer["status"] = status;
        answer["statusMessage"] = message;
        return answer;
    }
}
