using System.Security.Cryptography;
using System.Text;
using MORV.Client;

namespace Platform.Login;

/// <summary>Reports logins to the analytics, if there are any. Credentials are never reported in plain text.</summary>
public static class LoginAnalytics
{
    public static void LogEvent(string name, params object[] values) => CoreManagers.FindManager<IAnalyticsService>()?.LogEvent(name, values);

    public static void AbnormalLoginResult(LoginResult result, string stage, AuthenProvider provider) => LogEvent(
        "ABNORMALLOGINRESULT", $"{result}", stage, provider.GetDescription(), LoginIDs.CID, LoginIDs.PID, LoginIDs.SupportID,
        Hash(OS.GetDeviceId()));

    public static void ThirdPartyAuthFailure(AuthenProvider provider, string kind, int errorCode) =>
        LogEvent("THIRDPARTYAUTHFAILURE", provider.GetDescription(), kind, errorCode);

    /// <summary>
    /// Returns a hash that is always the same for a credential, but can't be used to log in. It also differs from the hash that the service
    /// stores.
    /// </summary>
    public static string Hash(string credential) =>
        Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes($"analytics:{credential}")));
}
