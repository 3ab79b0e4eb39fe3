namespace MORV.Shared;

// What the player reads when a call to the service fails. The texts may show the status as $DBG$.
public sealed partial class LocSettings
{
    public LocalizationText m_connectionErrorText = new();
    public LocalizationText m_serverConfigurationErrorText = new();
    public LocalizationText m_errorCheckingVersionText = new();

    private readonly List<ServiceErrorLocalizationTextEntry> m_serviceErrorCodes = [];

    /// <summary>That of the first entry with this status, else the fallback's; null without either.</summary>
    public LocalizationText? GetServiceErrorText(PlayerDataResponseStatus status) =>
        (m_serviceErrorCodes.Find(entry => entry.m_serviceResponseList.Contains(status))
            ?? m_serviceErrorCodes.Find(entry => entry.m_isFallback))?.m_text;
}

/// <summary>One text for several statuses.</summary>
public sealed class ServiceErrorLocalizationTextEntry
{
    public List<PlayerDataResponseStatus> m_serviceResponseList = [];
    public LocalizationText m_text = new();
    public bool m_isFallback;
}
