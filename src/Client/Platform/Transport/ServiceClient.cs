using System.Globalization;
using MORV.Client;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Platform.Networking;

/// <summary>Sends one call to the game service: its address, its form, and the envelope around its answer.</summary>
public static class ServiceClient
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(ServiceClient));

    /// <param name="relativeServiceURL">The api, "/" and the call.</param>
    /// <returns>Null: there is no address to send it to.</returns>
    public static ServiceRequest? Request(string relativeServiceURL, IReadOnlyDictionary<string, object?>? formDict)
    {
        if (relativeServiceURL.Length == 0
            || !Uri.TryCreate(Append(GetServiceBaseURL(), relativeServiceURL), UriKind.Absolute, out var url))
            return null;
        return url.IsFile ? null : new(url.AbsoluteUri, WithIdentity(Encode(formDict)));
    }

    /// <summary>Empty while the configuration isn't loaded.</summary>
    public static string GetServiceBaseURL() => ClientConfig.Instance is { IsInitialized: true } config
        ? Append(Append(config.Get("ServiceURL"), config.Get("ServiceName")), config.Get("ServiceVersion"))
        : "";

    public static string Append(string url, string part) => part.Length == 0 || url.EndsWith('/') ? url + part : $"{url}/{part}";

    /// <summary>Plain values as their text, objects as JSON; null is left out.</summary>
    public static WebForm Encode(IReadOnlyDictionary<string, object?>? formDict)
    {
        var form = new WebForm();
        foreach (var (name, value) in formDict ?? new Dictionary<string, object?>())
        {
            if (value is string or ValueType)
                form.Add(name, Convert.ToString(value, CultureInfo.InvariantCulture)!);
            else if (value is not null)
                form.Add(name, SerializerBridge.ToJson(value));
        }
        return form;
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

    /// <summary>A call under way. A routine waits for it by yielding it.</summary>
    public sealed class ServiceRequest : IWaitable
    {
        internal ServiceRequest(string url, WebForm form) => Runnable.Run(Complete(url, form), "ServiceRequestReadyCheck");

        public bool IsDone { get; private set; }

        /// <summary>Null: no answer came.</summary>
        public ServiceResponse? Response { get; private set; }

        private IEnumerator Complete(string url, WebForm form)
        {
            using var plain = WWWManager.RequestContents(url, form, checkInvalidToken: true, headers: LoginIDs.SessionHeaders);
            yield return plain;
            var response = ServiceResponse.TryParse(plain.Json);
            if (response?.StatusCode == WebResponseCodes.TOKEN_REQUIRED)
            {
                using var withToken = WWWManager.RequestContentsWithTransaction(url, LoginIDs.CID, form);
                yield return withToken;
                response = ServiceResponse.TryParse(withToken.Json);
            }
            Response = response?.StatusCode == WebResponseCodes.TOKEN_REQUIRED ? null : response;
            IsDone = true;
        }
    }

    /// <summary>The envelope around an answer.</summary>
    /// <param name="StatusCode">Of <see cref="WebResponseCodes"/>.</param>
    /// <param name="Data">The call's own answer, as JSON.</param>
    public sealed record ServiceResponse(int StatusCode = WebResponseCodes.OK, string StatusMessage = "", string Data = "")
    {
        public static ServiceResponse? TryParse(JObject? envelope) =>
            envelope is not null && envelope.ContainsKey("status") && envelope.ContainsKey("statusMessage")
                ? new(envelope.Status(), envelope.Text("statusMessage"), envelope.Text("result"))
                : null;

        /// <returns>Null: there is none, or it can't be read.</returns>
        public T? Get<T>() where T : class
        {
            try
            {
                return Data.Length == 0 ? null : SerializerBridge.FromJson<T>(Data);
            }
            catch (JsonException fault)
            {
                sm_log.Error($"The answer can't be read as {typeof(T).Name}: {fault.Message}");
                return null;
            }
        }
    }
}
