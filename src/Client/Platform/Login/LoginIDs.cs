using Newtonsoft.Json.Linq;

namespace Platform.Login;

/// <summary>Who plays on this device: contact, profile and support id, kept across starts.</summary>
public static class LoginIDs
{
    /// <summary>As the contact id: the next login asks for a new account.</summary>
    public const string RESET_CID = "RESET";

    static LoginIDs() => AppStatics.OnReset(() => SessionHeaders = null);

    public static string CID { get => Preferences.GetText(nameof(CID)); set => Save(nameof(CID), value); }
    public static string PID { get => Preferences.GetText(nameof(PID)); set => Save(nameof(PID), value); }
    public static string SupportID { get => Preferences.GetText(nameof(SupportID)); set => Save(nameof(SupportID), value); }

    public static bool HasValidCID => IsValidCID(CID);
    public static bool HasResetCID => CID == RESET_CID;

    /// <summary>What proves the login to the service; null before it. Never stored, and never sent anywhere else.</summary>
    public static IReadOnlyDictionary<string, string>? SessionHeaders { get; private set; }

    public static bool IsValidCID(string? cid) => !string.IsNullOrEmpty(cid) && cid != RESET_CID;

    /// <summary>Takes the ids, and what else it tells of the player, from the answer to a login.</summary>
    public static void SetAll(JObject answer)
    {
        CID = Or(answer.Text("cid"), CID);
        PID = Or(answer.Text("profileId"), PID);
        SupportID = Or(answer.Text("supportId"), SupportID);
        SessionHeaders = new Dictionary<string, string> { [ServiceRoutes.SESSION_HEADER] = answer.Text("sessionKey") };

        LoginData.FromResponse(answer).SaveToStorage(CID);
        MonetizationData.FromResponse(answer)?.SaveToStorage(CID);
        LTVData.FromResponse(answer)?.SaveToStorage(CID);
    }

    private static string Or(string told, string known) => told.Length > 0 ? told : known;

    private static void Save(string key, string value)
    {
        Preferences.SetText(key, value);
        Preferences.Flush();
    }
}
