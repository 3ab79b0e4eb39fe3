using Newtonsoft.Json;

namespace Platform.Login;

/// <summary>The ids of the player from before the last login, so that a login to another profile can be undone.</summary>
/// <param name="prefName">The preference that stores the backup.</param>
public sealed class PreviousLoginIDs(string prefName = PreviousLoginIDs.PREF_NAME)
{
    public const string PREF_NAME = "BackupLoginIDs";

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(PreviousLoginIDs));

    private Identity m_identity = new([], "", "", "");

    public bool PrefsExist => Preferences.Has(prefName);

    public void Update(string contactID, string profileID, string supportID, IEnumerable<AuthenProvider> providerIDs) =>
        m_identity = new([.. providerIDs], contactID, profileID, supportID);

    public IReadOnlyList<AuthenProvider> Retrieve(out string contactID, out string profileID, out string supportID)
    {
        contactID = m_identity.ContactID;
        profileID = m_identity.ProfileID;
        supportID = m_identity.SupportID;
        return m_identity.ProviderIDs;
    }

    /// <summary>Stores the ids, so that they survive a restart. An existing backup is older, and isn't overwritten.</summary>
    public void Backup()
    {
        if (PrefsExist)
            return;
        Preferences.SetText(prefName, JsonConvert.SerializeObject(m_identity));
        Preferences.Flush();
    }

    /// <summary>Restores the ids from the backup, and deletes it. A damaged backup is ignored.</summary>
    public void Restore()
    {
        Load();
        Forget();
    }

    /// <summary>Restores the ids, but keeps the backup.</summary>
    public void Load() => m_identity = PrefsLoad() ?? m_identity;

    public void Forget()
    {
        if (!PrefsExist)
            return;
        Preferences.Delete(prefName);
        Preferences.Flush();
    }

    private Identity? PrefsLoad()
    {
        try
        {
            return PlainJson.Read<Identity>(Preferences.GetText(prefName));
        }
        catch (JsonException fault)
        {
            sm_log.Warning($"{prefName} can't be read", fault);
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
