using System.Collections.Concurrent;
using Microsoft.AspNetCore.Http;
using Newtonsoft.Json.Linq;

namespace MORV.Service;

/// <summary>Takes the requests to the platform services. Each is one transaction and uses up a token; its answer brings the next.</summary>
internal sealed class RestDesk(SaveKeeper save, Routes routes, ServiceClock clock)
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(RestDesk));

    /// <summary>By contact id. Lost with the process: the client is then told that its token has expired, and fetches one.</summary>
    private readonly ConcurrentDictionary<string, string> m_tokens = [];

    public Accounts Accounts => save.Players.Accounts;
    public ServiceClock Clock => clock;

    public string NewToken(Account account) => m_tokens[account.ContactID] = Secrets.NewKey();

    public JObject Answer(string service, string method, IFormCollection form, string? sessionKey)
    {
        if (routes.Rest(service, method) is not { } handler)
            return WithStatus([], RestStatus.ERROR, "no such method");
        if (handler.Needs == Proof.Nothing)
            return Run(handler, form, null, method);

        if (Accounts.Verify(form["cid"], sessionKey) is not { } account)
            return WithStatus([], RestStatus.INVALID_TOKEN, "not logged in as this player");
        if (handler.Needs == Proof.Login)
            return Run(handler, form, account, method);

        var token = KeyValuePair.Create(account.ContactID, form["token"].ToString());
        if (!m_tokens.TryRemove(token))
            return WithStatus([], RestStatus.EXPIRED_TOKEN, "the token has expired");
        try
        {
            var answer = Run(handler, form, account, method);
            answer["token"] = NewToken(account);
            return answer;
        }
        catch
        {
            // The save couldn't be written: the same request will come again.
            m_tokens.TryAdd(token.Key, token.Value);
            throw;
        }
    }

    private JObject Run(Handler handler, IFormCollection form, Account? account, string method)
    {
        try
        {
            var answer = save.Players.Transact(transaction => new RestCall(form, account, this, transaction).Run(handler));
            return WithStatus(answer, RestStatus.OK, "OK");
        }
        catch (RestRefusal refusal)
        {
            return WithStatus([], refusal.Status, refusal.Message);
        }
        catch (Exception fault) when (save.FaultOf(fault) == SaveFault.None)
        {
            sm_log.Error($"{method} failed: {fault}");
            return WithStatus([], RestStatus.ERROR, $"{fault.GetType().Name}: {fault.Message}");
        }
    }

    private static JObject WithStatus(JObject answer, int status, string message)
    {
        answer["status"] = status;
        answer["statusMessage"] = message;
        return answer;
    }
}
