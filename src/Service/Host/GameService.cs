using System.Net;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace MORV.Service;

/// <summary>The running service. Its <see cref="ServiceAddress"/> contains a key that nobody can guess.</summary>
/// <remarks>It runs even when its save can't be opened, so that the game can ask it why.</remarks>
public sealed class GameService : IDisposable
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(GameService));

    private static readonly DateTimeOffset sm_startedAt = System.Diagnostics.Process.GetCurrentProcess().StartTime;

    private readonly string m_secret;

    /// <summary>For the <see cref="ServiceSignature"/>. Null if the service has no port.</summary>
    private readonly string? m_privateKey;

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
        m_privateKey = options.IsPrivate ? null : options.PrivateKey ?? ServiceSignature.NewPrivateKey();
        var address = new Uri(options.Address ?? (m_privateKey is null
            ? $"http://{IPAddress.Loopback}/{Secrets.NewKey()}"
            : $"http://{IPAddress.Loopback}:0/{Secrets.NewKey()}{ServiceSignature.FingerprintOf(m_privateKey)}"));
        var routes = new Routes(options.Developer, options.MoreCalls);
        m_isForDeveloper = options.Developer;
        m_secret = ServiceAddress.KeyOf(address);
        m_clock = options.Clock;
        m_content = new(options.DataFolder, options.Content);
        m_catalogue = new(m_content.Content, m_content.DataSheets);
        m_save = new(options, m_catalogue);
        m_calls = new(m_save, routes);
        m_rest = new(m_save, routes, m_clock);
        try
        {
            m_server = new(address, Answer);
        }
        catch
        {
            m_save.Dispose();
            throw;
        }
        m_rest.Address = Address = m_server.Address.ToString();
    }

    /// <summary>Anyone who knows this address can use the service, so keep it out of logs.</summary>
    public string Address { get; }

    [PublicAPI("for tests")] internal SaveStore Store => m_save.Players.Store;

    /// <summary>Prepares what the first calls will need, while the game is still opening its window.</summary>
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
            // The fault was recorded, and is reported to each game that asks.
        }
        catch (Exception fault)
        {
            // Keep the service running. The first real call will fail in the same way, and the player will be told.
            sm_log.Error("The preparations for the first calls have failed", fault);
        }
    }

    public void Dispose()
    {
        m_server.Dispose();
        m_save.Dispose();
    }

    /// <summary>Works on a player's state in the same way as a call, but without a request.</summary>
    [PublicAPI("for tests")]
    public T Transact<T>(string contactID, Func<Call, T> work) =>
        m_save.Players.Transact(transaction => work(transaction.Open(transaction.Accounts.Find(contactID)!)));

    private async Task Answer(HttpContext context)
    {
        var request = context.Request;
        var response = context.Response;
        var path = (request.Path.Value ?? "").Split('/', StringSplitOptions.RemoveEmptyEntries);

        // A game asks this before it trusts the service with the key.
        if (path is [ServiceAddress.PROOF, var question])
        {
            var proof = m_privateKey is null
                ? System.Text.Encoding.ASCII.GetBytes(ServiceAddress.Prove(m_secret, question))
                : ServiceSignature.Sign(m_privateKey, question);
            response.ContentLength = proof.Length;
            await response.Body.WriteAsync(proof);
            return;
        }
        if (path.Length == 0 || !Secrets.AreEqual(path[0], m_secret))
        {
            sm_log.Warning("Refused a request: its path lacks the service's key");
            response.StatusCode = StatusCodes.Status404NotFound;
            return;
        }

        // Only browsers send these headers. They are refused, so that a web page can't do anything even if it has found out the address.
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

    /// <summary>Sends a picture from the content, which doesn't change while the service is running.</summary>
    private static async Task SendPicture(HttpResponse response, byte[] picture)
    {
        if (response.HttpContext.Request.GetTypedHeaders().IfModifiedSince > sm_startedAt)
        {
            response.StatusCode = StatusCodes.Status304NotModified;
            return;
        }
        response.ContentType = "image/png";
        response.ContentLength = picture.Length;
        await response.Body.WriteAsync(picture);
    }

    /// <returns>Null if the request is too large, or isn't a valid form.</returns>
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

    /// <summary>Creates an error response. The error code is the same for the game's calls and for the platform services.</summary>
    private static JObject Failure(string message) => new() { ["status"] = WebResponseCodes.ERROR, ["statusMessage"] = message };

    private static async Task Send(HttpResponse response, JObject answer)
    {
        var body = System.Text.Encoding.UTF8.GetBytes(answer.ToString(Formatting.None));
        response.ContentType = "application/json; charset=utf-8";
        response.ContentLength = body.Length;
        await response.Body.WriteAsync(body);
    }
}
