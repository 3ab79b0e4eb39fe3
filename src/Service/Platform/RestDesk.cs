using System.Collections.Concurrent;
using Microsoft.AspNetCore.Http;
using Newtonsoft.Json.Linq;

namespace MORV.Service;

/// <summary>Takes the requests to the platform services. Each is one transaction and uses up a token; its answer brings the next.</summary>
internal sealed class RestDesk(Players players, Routes routes)
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(RestDesk));

    /// <summary>By contact id. Lost with the process: the client is then told that its token has expired, and fetches one.</summary>
    private readonly ConcurrentDictionary<string, string> m_tokens = [];

    public Accounts Accounts => players.Accounts;
    public ServiceClock Clock => players.Options.Clock;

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

        if (!m_tokens.TryRemove(new(account.ContactID, form["token"].ToString())))
            return WithStatus([], RestStatus.EXPIRED_TOKEN, "the token has expired");
        var answer = Run(handler, form, account, method);
        answer["token"] = NewToken(account);
        return answer;
    }

    private JObject Run(Handler handler, IFormCollection form, Account? account, string method)
    {
        try
        {
            var answer = players.Transact(transaction => new RestCall(form, account, this, transaction).Run(handler));
            return WithStatus(answer, RestStatus.OK, "OK");
        }
        catch (RestRefusal refusal)
        {
            return WithStatus([], refusal.Status, refusal.Message);
        }
        catch (Exception fault)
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
