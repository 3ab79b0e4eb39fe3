namespace Platform.Privacy;

/// <summary>What a law asks of whoever shows advertisements; where it doesn't hold, there is no such object.</summary>
public abstract class PrivacySettings;

public abstract class PrivacySettingsWithConsent(bool consentGiven) : PrivacySettings
{
    public bool ConsentGiven { get; } = consentGiven;
}

/// <summary>The General Data Protection Regulation of the European Union.</summary>
public sealed class GDPRPrivacySettings : PrivacySettingsWithConsent
{
    public GDPRPrivacySettings(bool consentGiven) : base(consentGiven)
    {
    }

    /// <param name="iabConsentString">Says for each advertiser what the player allows; empty: nothing.</param>
    public GDPRPrivacySettings(string iabConsentString) : base(iabConsentString.Length > 0) => IABConsentString = iabConsentString;

    public string IABConsentString { get; } = "";
}

/// <summary>The California Consumer Privacy Act.</summary>
public sealed class CCPAPrivacySettings(bool consentGiven) : PrivacySettingsWithConsent(consentGiven);

/// <summary>The Children's Online Privacy Protection Act.</summary>
public sealed class COPPAPrivacySettings : PrivacySettings;
