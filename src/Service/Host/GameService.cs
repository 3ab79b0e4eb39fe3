using System.Net;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace MORV.Service;

/// <summary>The running service: it listens on a loopback port, under an address part that nobody can guess.</summary>
/// <remarks>It runs even when its save can't be opened, so that the game can ask it why.</remarks>
public sealed class GameService : IDisposable
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(GameService));

    private static readonly DateTimeOffset sm_startedAt = System.Diagnostics.Process.GetCurrentProcess().StartTime;

    private readonly string m_secret;
    private readonly bool m_isForDeveloper;
    private readonly ServiceClock m_clock;
    private readonly TemplateCatalogue m_catalogue;
    private readonly SaveManager m_save;
    private readonly CallEndpoint m_calls;
    private readonly RestEndpoint m_rest;
    private readonly ContentEndpoint m_content;
    private readonly WebServer m_server;

    public GameService(ServiceOptions options)
    {
        var before = options.Address is null ? null : new Uri(options.Address);
        var routes = new Routes(options.Developer, options.MoreCalls);
        m_isForDeveloper = options.Developer;
        m_secret = before?.AbsolutePath.Trim('/') ?? Secrets.NewKey();
        m_clock = options.Clock;
        m_content = new(options.DataFolder, options.Content);
        m_catalogue = new(m_content.Content, m_content.DataSheets);
        m_save = new(options, m_catalogue);
        m_calls = new(m_save, routes);
        m_rest = new(m_save, routes, m_clock);
        try
        {
            m_server = new(before?.Port ?? 0, Answer);
        }
        catch
        {
            m_save.Dispose();
            throw;
        }
        m_rest.Address = Address = $"http://{IPAddress.Loopback}:{m_server.Port}/{m_secret}";
    }

    /// <summary>Whoever knows it may talk to the service: keep it out of logs.</summary>
    public string Address { get; }

    internal SaveStore Store => m_save.Players.Store;

    /// <summary>Reads and works out what the first calls will need, while the game is still opening its window.</summary>
    public void WarmUp()
    {
        try
        {
            m_catalogue.WarmUp(m_clock.UtcNow);
            World.WarmUp(m_save.Players);
            TournamentBoards.WarmUp(m_save.Players);
        }
        catch (SaveFaultException)
        {
            // The keeper has noted it, and tells each game that asks.
        }
        catch (Exception fault)
        {
            // The service stays up: the first real call meets the same fault, and the player is told.
            sm_log.Error("What the first calls need can't be made ready", fault);
        }
    }

    public void Dispose()
    {
        m_server.Dispose();
        m_save.Dispose();
    }

    /// <summary>Works on a player's state as a call does, without a request.</summary>
    public T Transact<T>(string contactID, Func<Call, T> work) =>
        m_save.Players.Transact(transaction => work(transaction.Open(transaction.Accounts.Find(contactID)!)));

    private async Task Answer(HttpContext context)
    {
        var (request, response) = (context.Request, context.Response);
        var path = (request.Path.Value ?? "").Split('/', StringSplitOptions.RemoveEmptyEntries);
        if (path.Length == 0 || !Secrets.AreEqual(path[0], m_secret))
        {
            sm_log.Warning("Refused a request: it doesn't know the address");
            response.StatusCode = StatusCodes.Status404NotFound;
            return;
        }

        // Only browsers send these. A page that has learnt the address still gets nothing done.
        if (request.Headers.Origin.Count > 0 || request.Headers.ContainsKey("Sec-Fetch-Site"))
        {
            sm_log.Warning("Refused a request: it comes from a web page");
            response.StatusCode = StatusCodes.Status403Forbidden;
            return;
        }

        if (await ReadForm(request) is not { } form)
        {
            sm_log.Warning("Refused a request: its form is too large or malformed");
            await Send(response, Failure("the form can't be read"));
            return;
        }

        string? sessionKey = request.Headers[ServiceRoutes.SESSION_HEADER];
        switch (path[1..])
        {
            case [ServiceRoutes.NAME, ServiceRoutes.VERSION, var api, var call]:
                await Send(response, UnlessSaveFails(() => m_calls.Answer(api, call, form, sessionKey)));
                break;
            case [ServiceRoutes.INTERNAL, ServiceRoutes.NAME, ServiceRoutes.VERSION, var api, var call] when m_isForDeveloper:
                await Send(response, UnlessSaveFails(() => m_calls.Answer(api, call, form, sessionKey)));
                break;
            case ["mobile", "rest", "external", var service, var method]:
                await Send(response, UnlessSaveFails(() => m_rest.Answer(service, method, form, sessionKey)));
                break;
            case [SaveReport.ROUTE, var wish]:
                var report = m_save.Answer(
                    wish, $"{form[SaveReport.DEVICE_ID_FIELD]}", form[SaveReport.HAS_PLAYED_FIELD] == bool.TrueString);
                await Send(response, (JObject)SerializerBridge.ToToken(report));
                break;
            case [AvatarCatalogue.ROUTE, var name] when m_catalogue.Avatars.ReadPicture(name) is { } picture:
                await SendPicture(response, picture);
                break;
            case [NewsCatalogue.ROUTE, var name] when m_catalogue.News.ReadPicture(name) is { } picture:
                await SendPicture(response, picture);
                break;
            case [ServiceRoutes.CONTENT, .. var file]:
                await m_content.Answer(file, context);
                break;
            default:
                response.StatusCode = StatusCodes.Status404NotFound;
                break;
        }
    }

    /// <summary>It came with the content, which stays as it is until the service ends.</summary>
    private static async Task SendPicture(HttpResponse response, byte[] picture)
    {
        if (response.HttpContext.Request.GetTypedHeaders().IfModifiedSince > sm_startedAt)
        {
            response.StatusCode = StatusCodes.Status304NotModified;
            return;
        }
        (response.ContentType, response.ContentLength) = ("image/png", picture.Length);
        await response.Body.WriteAsync(picture);
    }

    /// <returns>Null: it is too large, or no form.</returns>
    private static async Task<IFormCollection?> ReadForm(HttpRequest request)
    {
        try
        {
            return request.HasFormContentType ? await request.ReadFormAsync(new FormOptions()) : FormCollection.Empty;
        }
        catch (Exception fault) when (fault is InvalidDataException or IOException or NotSupportedException or FormatException)
        {
            return null;
        }
    }

    private JObject UnlessSaveFails(Func<JObject> answer)
    {
        try
        {
            return answer();
        }
        catch (Exception thrown) when (m_save.FaultOf(thrown) is not SaveFault.None and var fault)
        {
            sm_log.Warning($"A request failed with {fault}", thrown);
            var failure = Failure(thrown.Message);
            failure[SaveReport.FAULT_KEY] = $"{fault}";
            return failure;
        }
    }

    /// <summary>The game's calls and the platform services have the same number for a plain error.</summary>
    private static JObject Failure(string message) => new() { ["status"] = WebResponseCodes.ERROR, ["statusMessage"] = message };

    private static async Task Send(HttpResponse response, JObject answer)
    {
        var body = System.Text.Encoding.UTF8.GetBytes(answer.ToString(Formatting.None));
        (response.ContentType, response.ContentLength) = ("application/json; charset=utf-8", body.Length);
        await response.Body.WriteAsync(body);
    }
}
