using Newtonsoft.Json.Linq;

namespace Platform.Login;

/// <summary>The ids of the player on this device: contact, profile and support id. They are stored across restarts.</summary>
public static class LoginIDs
{
    /// <summary>If this is the contact id, the next login requests a new account.</summary>
    public const string RESET_CID = "RESET";

    private static Dictionary<string, string>? sm_sessionHeaders;

    static LoginIDs() => AppStatics.OnReset(() => sm_sessionHeaders = null);

    public static string CID { get => Preferences.GetText(nameof(CID)); set => Save(nameof(CID), value); }
    public static string PID { get => Preferences.GetText(nameof(PID)); set => Save(nameof(PID), value); }
    public static string SupportID { get => Preferences.GetText(nameof(SupportID)); set => Save(nameof(SupportID), value); }

    public static bool HasValidCID => IsValidCID(CID);
    public static bool HasResetCID => IsResetCID(CID);

    /// <summary>
    /// The headers that authenticate the player to the service. Null before the login. They are never stored, and never sent anywhere else.
    /// </summary>
    /// <remarks>The object stays the same, so that a request that was waiting during a login is sent with the new key.</remarks>
    public static IReadOnlyDictionary<string, string>? SessionHeaders => sm_sessionHeaders;

    public static bool IsResetCID(string? cid) => cid == RESET_CID;

    public static bool IsValidCID(string? cid) => !string.IsNullOrEmpty(cid) && !IsResetCID(cid);

    public static (string CID, string PID, string SupportID) GetAll() => (CID, PID, SupportID);

    public static void SetAll(string cid, string pid, string supportID)
    {
        CID = cid;
        PID = pid;
        SupportID = supportID;
    }

    /// <summary>Stores the ids and other player data from a response of the account service.</summary>
    public static void SetAll(JObject? answer)
    {
        if (answer is null)
            return;
        SetAll(Or(answer.Text("cid"), CID), Or(answer.Text("profileId"), PID), Or(answer.Text("supportId"), SupportID));
        if (answer.Text("sessionKey") is { Length: > 0 } key)
            (sm_sessionHeaders ??= [])[ServiceRoutes.SESSION_HEADER] = key;

        LoginData.FromResponse(answer).SaveToStorage(CID);
        MonetizationData.FromResponse(answer)?.SaveToStorage(CID);
        LTVData.FromResponse(answer)?.SaveToStorage(CID);
    }

    public static void ClearAll()
    {
        Array.ForEach([nameof(CID), nameof(PID), nameof(SupportID)], Preferences.Delete);
        Preferences.Flush();
    }

    public static void ResetCID() => CID = RESET_CID;

    public static void Save(string key, string value)
    {
        if (Preferences.GetText(key) == value)
            return;
        Preferences.SetText(key, value);
        Preferences.Flush();
    }

    private static string Or(string told, string known) => told.Length > 0 ? told : known;
}
