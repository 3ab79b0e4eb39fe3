using System.Globalization;
using MORV.Client;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Platform.Networking;

/// <summary>Sends single requests to the game service. It builds their addresses and forms, and unwraps the responses.</summary>
public static class ServiceClient
{
    private const int MAX_DOUBLINGS = 4;

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(ServiceClient));

    /// <summary>How many times the time-out of requests with a token is doubled.</summary>
    private static int sm_timeoutBackoff;

    static ServiceClient() => AppStatics.OnReset(() => sm_timeoutBackoff = 0);

    /// <param name="relativeServiceURL">The API and the call, separated by "/".</param>
    /// <returns>Null if the address isn't known.</returns>
    public static ServiceRequest? Request(string relativeServiceURL, IReadOnlyDictionary<string, object?>? formDict) =>
        Start(relativeServiceURL, formDict, isInternal: false);

    /// <param name="onDone">Receives null if there was no response.</param>
    /// <returns>False if the address isn't known. The callback isn't called then.</returns>
    public static bool Request(string relativeServiceURL, IReadOnlyDictionary<string, object?>? formDict, Action<ServiceResponse?> onDone) =>
        Watch(Request(relativeServiceURL, formDict), onDone, "ServiceRequestCheck");

    /// <summary>Sends a request to the address for support tools.</summary>
    public static ServiceRequest? RequestInternal(string relativeServiceURL, IReadOnlyDictionary<string, object?>? formDict) =>
        Start(relativeServiceURL, formDict, isInternal: true);

    [PublicAPI]
    public static bool RequestInternal(
        string relativeServiceURL, IReadOnlyDictionary<string, object?>? formDict, Action<ServiceResponse?> onDone) =>
        Watch(RequestInternal(relativeServiceURL, formDict), onDone, "ServiceRequestInternalCheck");

    /// <summary>Returns the service's address. Empty if the configuration isn't loaded yet.</summary>
    public static string GetServiceBaseURL(bool isInternal = false)
    {
        if (ClientConfig.Instance is not { IsInitialized: true } config)
            return "";
        var start = config.Get("ServiceURL");
        if (isInternal)
            start = Append(config.Get("ServiceCSR") is { Length: > 0 } support ? support : start, ServiceRoutes.INTERNAL);
        return Append(Append(start, config.Get("ServiceName")), config.Get("ServiceVersion"));
    }

    [PublicAPI]
    public static string? GetServiceURL(string service, string resource, string version) =>
        service.Length == 0 ? null : Append(Append(service, version), resource);

    /// <summary>Creates a request and sends it.</summary>
    /// <returns>Null if the address isn't known.</returns>
    public static WWWManager.Request? BuildBaseRequest(
        string relativeServiceURL, IReadOnlyDictionary<string, object?>? formDict, bool useToken, bool isInternal)
    {
        if (relativeServiceURL.Length == 0
            || !Uri.TryCreate(Append(GetServiceBaseURL(isInternal), relativeServiceURL), UriKind.Absolute, out var url) || url.IsFile)
            return null;
        var form = WithIdentity(Encode(formDict));
        return useToken
            ? WWWManager.RequestContentsWithTransaction(url.AbsoluteUri, LoginIDs.CID, form, WWWManager.Instance.Timeout * (1 << sm_timeoutBackoff))
            : WWWManager.RequestContents(url.AbsoluteUri, form, checkInvalidToken: true, headers: LoginIDs.SessionHeaders);
    }

    public static bool IsBasicType(Type type) => type.IsValueType || type == typeof(string);

    public static string Append(string url, string part) => part.Length == 0 || url.EndsWith('/') ? url + part : $"{url}/{part}";

    /// <summary>Converts values to form fields: simple values as text, objects as JSON. Null values are left out.</summary>
    public static WebForm Encode(IReadOnlyDictionary<string, object?>? formDict)
    {
        var form = new WebForm();
        foreach (var (name, value) in formDict ?? new Dictionary<string, object?>())
        {
            if (value is not null && IsBasicType(value.GetType()))
                form.Add(name, Convert.ToString(value, CultureInfo.InvariantCulture)!);
            else if (value is not null)
                form.Add(name, SerializerBridge.ToJson(value));
        }
        return form;
    }

    /// <summary>Returns the content of a response. If the service rejects this version of the game as too old, the player is told.</summary>
    /// <returns>Null if there was no response, or if it can't be read.</returns>
    public static T? Validate<T>(this ServiceResponse? response) where T : class => response.Validate(typeof(T)) as T;

    /// <inheritdoc cref="Validate{T}"/>
    public static object? Validate(this ServiceResponse? response, Type type)
    {
        if (response?.StatusCode == WebResponseCodes.OUT_OF_DATE)
            new ClientVersionCheck().Run();
        return response is { StatusCode: WebResponseCodes.OK } ? response.Get(type) : null;
    }

    private static ServiceRequest? Start(string url, IReadOnlyDictionary<string, object?>? formDict, bool isInternal) =>
        BuildBaseRequest(url, formDict, useToken: false, isInternal) is { } plain
            ? new(plain, () => BuildBaseRequest(url, formDict, useToken: true, isInternal))
            : null;

    private static bool Watch(ServiceRequest? request, Action<ServiceResponse?> onDone, string routineName)
    {
        if (request is not null)
            Runnable.Run(WaitForResponse(request), routineName);
        return request is not null;

        IEnumerator WaitForResponse(ServiceRequest sent)
        {
            yield return sent;
            onDone(sent.Response);
        }
    }

    private static WebForm WithIdentity(WebForm form)
    {
        if (LoginIDs.HasValidCID)
        {
            form.Add("ContactID", LoginIDs.CID);
            form.Add("ProfileID", LoginIDs.PID);
            if (Social.LocalUser?.PlayerHandle is { } handle)
                form.Add("PlayerID", handle.ID);
        }
        form.Add("AppID", ClientConfig.Instance.Get(ClientConfig.APP_ID));
        form.Add("AppVersion", ClientConfig.Instance.Get(ClientConfig.APP_VERSION));
        return form;
    }

    /// <summary>A request that was sent. Routines can yield it to wait for the response.</summary>
    public sealed class ServiceRequest : IWaitable
    {
        internal ServiceRequest(WWWManager.Request plain, Func<WWWManager.Request?> sendWithToken) =>
            Runnable.Run(Complete(plain, sendWithToken), "ServiceRequestReadyCheck");

        public bool IsDone { get; private set; }

        /// <summary>Null if there was no response.</summary>
        public ServiceResponse? Response { get; private set; }

        [PublicAPI]
        public T? Get<T>() where T : class => Response?.Get<T>();

        private IEnumerator Complete(WWWManager.Request plain, Func<WWWManager.Request?> sendWithToken)
        {
            yield return plain;
            var response = ServiceResponse.TryParse(plain.Json);
            plain.Dispose();
            if (response?.StatusCode == WebResponseCodes.TOKEN_REQUIRED && sendWithToken() is { } withToken)
            {
                yield return withToken;
                sm_timeoutBackoff = Math.Clamp(sm_timeoutBackoff + (withToken.Status == WWWManager.Status.TimedOut ? 1 : -1), 0, MAX_DOUBLINGS);
                response = ServiceResponse.TryParse(withToken.Json);
                withToken.Dispose();
            }

            // If the player has logged in on another device, they are told about that, and not about this request.
            if (response?.StatusCode == WebResponseCodes.AUTH_FAILED)
            {
                using var check = WWWManager.VerifyLogin();
                yield return check;
                response = WWWManager.HasInvalidToken() ? null : response;
            }
            Response = response?.StatusCode == WebResponseCodes.TOKEN_REQUIRED ? null : response;
            IsDone = true;
        }
    }

    /// <summary>A response of the game service, which wraps the result of the call.</summary>
    /// <param name="StatusCode">One of <see cref="WebResponseCodes"/>.</param>
    /// <param name="Data">The result of the call, as JSON.</param>
    public sealed record ServiceResponse(int StatusCode = WebResponseCodes.OK, string StatusMessage = "", string Data = "")
    {
        public static ServiceResponse? TryParse(JObject? envelope) =>
            envelope is not null && envelope.ContainsKey("status") && envelope.ContainsKey("statusMessage")
                ? new(envelope.Status(), envelope.Text("statusMessage"), envelope.Text("result"))
                : null;

        /// <returns>Null if there is no result, or if it isn't an object.</returns>
        [PublicAPI]
        public JObject? Json() => Get<JObject>();

        /// <returns>Null if there is no result, or if it can't be read.</returns>
        public T? Get<T>() where T : class => Get(typeof(T)) as T;

        /// <inheritdoc cref="Get{T}"/>
        public object? Get(Type type)
        {
            try
            {
                return Data.Length == 0 ? null : SerializerBridge.FromJson(Data, type);
            }
            catch (JsonException fault)
            {
                sm_log.Error($"The answer can't be read as {type.Name}", fault);
                return null;
            }
        }
    }
}
