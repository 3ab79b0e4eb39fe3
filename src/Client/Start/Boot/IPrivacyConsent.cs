namespace MORV.Client;

/// <summary>What boot and login need to know about the player's privacy. If no manager implements it, no consent is needed.</summary>
public interface IPrivacyConsent : ICoreManager
{
    bool IsLoaded { get; }

    /// <summary>Whether consent is needed here, and the stored one is missing or too old.</summary>
    bool IsUpdateRequired { get; }

    /// <summary>Called when the account has been deleted, so that the next player is asked again.</summary>
    void ResetOptIn();
}
