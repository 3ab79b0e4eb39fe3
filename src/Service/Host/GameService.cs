using System.Net;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace MORV.Service;

/// <summary>The running service: it listens on a loopback port, under an address part that nobody can guess.</summary>
public sealed class GameService : IDisposable
{
    private readonly string m_secret;
    private readonly Store m_store;
    private readonly Players m_players;
    private readonly CallDesk m_calls;
    private readonly RestDesk m_rest;
    private readonly ContentDesk m_content;
    private readonly WebServer m_server;

    public GameService(ServiceOptions options)
    {
        var before = options.Address is null ? null : new Uri(options.Address);
        var routes = new Routes(options.Developer, options.MoreCalls);
        m_secret = before?.AbsolutePath.Trim('/') ?? Secrets.NewKey();
        m_store = new(options.DataFolder);
        m_content = new(options.DataFolder);
        m_players = new(options, m_store, new(m_store, options.Clock), new(options.Content, m_content.FindDataSheets()));
        m_calls = new(m_players, routes);
        m_rest = new(m_players, routes);
        try
        {
            m_server = new(before?.Port ?? 0, Answer);
        }
        catch
        {
            m_store.Dispose();
            throw;
        }
        Address = $"http://{IPAddress.Loopback}:{m_server.Port}/{m_secret}";
    }

    /// <summary>Whoever knows it may talk to the service: keep it out of logs.</summary>
    public string Address { get; }

    /// <summary>Reads what the first call will need, while the game is still opening its window.</summary>
    public void WarmUp() => m_players.Catalogue.WarmUp(m_players.Options.Clock.UtcNow);

    public void Dispose()
    {
        m_server.Dispose();
        m_store.Dispose();
    }

    /// <summary>Works on a player's state as a call does, without a request.</summary>
    public T Visit<T>(string contactID, Func<Call, T> work) =>
        m_players.Transact(transaction => work(transaction.Open(transaction.Accounts.Find(contactID)!)));

    private async Task Answer(HttpContext context)
    {
        var (request, response) = (context.Request, context.Response);
        var path = (request.Path.Value ?? "").Split('/', StringSplitOptions.RemoveEmptyEntries);
        if (path.Length == 0 || !Secrets.AreEqual(path[0], m_secret))
        {
            response.StatusCode = StatusCodes.Status404NotFound;
            return;
        }

        var form = request.HasFormContentType ? await request.ReadFormAsync(new FormOptions()) : FormCollection.Empty;
        string? sessionKey = request.Headers[ServiceRoutes.SESSION_HEADER];
        switch (path[1..])
        {
            case [ServiceRoutes.NAME, ServiceRoutes.VERSION, var api, var call]:
                await Send(response, m_calls.Answer(api, call, form, sessionKey));
                break;
            case ["mobile", "rest", "external", var service, var method]:
                await Send(response, m_rest.Answer(service, method, form, sessionKey));
                break;
            case [ServiceRoutes.CONTENT, .. var file]:
                await m_content.Answer(file, context);
                break;
            default:
                response.StatusCode = StatusCodes.Status404NotFound;
                break;
        }
    }

    private static async Task Send(HttpResponse response, JObject answer)
    {
        var body = System.Text.Encoding.UTF8.GetBytes(answer.ToString(Formatting.None));
        (response.ContentType, response.ContentLength) = ("application/json; charset=utf-8", body.Length);
        await response.Body.WriteAsync(body);
    }
}
