using Newtonsoft.Json;

namespace Platform.Login;

/// <summary>Who played here before the last login, so that a login that brought another profile can be undone.</summary>
public sealed class PreviousLoginIDs
{
    public const string PREF_NAME = "BackupLoginIDs";

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(PreviousLoginIDs));

    private Identity m_identity = new([], "", "", "");

    private static bool PrefsExist => Preferences.Has(PREF_NAME);

    public void Update(string contactID, string profileID, string supportID, IEnumerable<AuthenProvider> providerIDs) =>
        m_identity = new([.. providerIDs], contactID, profileID, supportID);

    public IReadOnlyList<AuthenProvider> Retrieve(out string contactID, out string profileID, out string supportID)
    {
        (var providerIDs, contactID, profileID, supportID) = m_identity;
        return providerIDs;
    }

    /// <summary>Keeps them across a restart. A backup that is there already is older, and stays.</summary>
    public void Backup()
    {
        if (PrefsExist)
            return;
        Preferences.SetText(PREF_NAME, JsonConvert.SerializeObject(m_identity));
        Preferences.Flush();
    }

    /// <summary>Takes the backup back, and deletes it. A damaged one counts as none.</summary>
    public void Restore()
    {
        m_identity = PrefsLoad() ?? m_identity;
        Forget();
    }

    public void Forget()
    {
        if (!PrefsExist)
            return;
        Preferences.Delete(PREF_NAME);
        Preferences.Flush();
    }

    private static Identity? PrefsLoad()
    {
        try
        {
            return JsonConvert.DeserializeObject<Identity>(Preferences.GetText(PREF_NAME));
        }
        catch (JsonException fault)
        {
            sm_log.Warning($"{PREF_NAME} can't be read: {fault.Message}");
            return null;
        }
    }

    [JsonObject(ItemRequired = Required.Always)]
    private sealed record Identity(
        [property: JsonProperty("m_providerIDs")] List<AuthenProvider> ProviderIDs,
        [property: JsonProperty("m_contactID")] string ContactID,
        [property: JsonProperty("m_profileID")] string ProfileID,
        [property: JsonProperty("m_supportID")] string SupportID);
}
