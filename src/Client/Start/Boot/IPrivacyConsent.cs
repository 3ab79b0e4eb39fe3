namespace MORV.Client;

/// <summary>What the boot asks about the player's privacy. Where no manager serves it, no consent is needed.</summary>
public interface IPrivacyConsent : ICoreManager
{
    bool IsLoaded { get; }

    /// <summary>Consent is needed here, and the one that is stored is too old.</summary>
    bool IsUpdateRequired { get; }
}
