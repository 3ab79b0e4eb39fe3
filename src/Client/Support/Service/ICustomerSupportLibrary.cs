namespace Platform.Support;

/// <summary>The support desk itself. It takes the players' requests, and shows them what they have written before.</summary>
public interface ICustomerSupportLibrary : IDisposable
{
    /// <param name="onCheckForUpdates">Called once, with whether somebody has answered the player.</param>
    void CheckForUpdates(Action<bool>? onCheckForUpdates);

    void Init(string appID, string clientID, string deskURL, bool enableAnswerBot);

    /// <summary>Lets the player write a request.</summary>
    /// <param name="customFields">Additional information, by the desk's own field ids.</param>
    /// <param name="onClose">Called once, with whether the form could be shown.</param>
    void LaunchSupport(IReadOnlyList<string> tags, IReadOnlyDictionary<long, string> customFields, Action<bool>? onClose);

    void SetAnonymousIdentity(string? email, string? name);

    void SetJWTIdentity(string uniqueID);

    /// <summary>Shows the player's earlier requests.</summary>
    void ViewMessages(IReadOnlyList<string> tags, IReadOnlyDictionary<long, string> customFields, Action<bool>? onClose);
}
