namespace MORV.Client;

/// <summary>What boot and login ask about the player's privacy. Where no manager serves it, no consent is needed.</summary>
public interface IPrivacyConsent : ICoreManager
{
    bool IsLoaded { get; }

    /// <summary>Consent is needed here, and the one that is stored is too old.</summary>
    bool IsUpdateRequired { get; }

    /// <summary>Personal data may go to the analytics.</summary>
    bool HasOptedIn { get; }

    /// <summary>The account was deleted: the next player is asked anew.</summary>
    void ResetOptIn();
}
