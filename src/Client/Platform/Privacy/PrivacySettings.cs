namespace Platform.Privacy;

/// <summary>What a privacy law requires for showing advertisements. Where the law doesn't apply, there is no such object.</summary>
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

    /// <param name="iabConsentString">What the player allows each advertiser to do. Empty if nothing is allowed.</param>
    public GDPRPrivacySettings(string iabConsentString) : base(iabConsentString.Length > 0) => IABConsentString = iabConsentString;

    public string IABConsentString { get; } = "";
}

/// <summary>The California Consumer Privacy Act.</summary>
public sealed class CCPAPrivacySettings(bool consentGiven) : PrivacySettingsWithConsent(consentGiven);

/// <summary>The Children's Online Privacy Protection Act.</summary>
public sealed class COPPAPrivacySettings : PrivacySettings;
