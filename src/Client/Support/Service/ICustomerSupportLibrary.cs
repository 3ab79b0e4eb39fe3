namespace Platform.Support;

/// <summary>The desk itself: takes what players write, and shows them what they have written.</summary>
public interface ICustomerSupportLibrary : IDisposable
{
    /// <param name="onCheckForUpdates">Called once, with whether somebody has answered the player.</param>
    void CheckForUpdates(Action<bool>? onCheckForUpdates);

    void Init(string appID, string clientID, string deskURL, bool enableAnswerBot);

    /// <summary>Lets the player write.</summary>
    /// <param name="customFields">What the desk wants to know besides, by its own numbers.</param>
    /// <param name="onClose">Called once, with whether it could be shown. So for the next.</param>
    void LaunchSupport(IReadOnlyList<string> tags, IReadOnlyDictionary<long, string> customFields, Action<bool>? onClose);

    void SetAnonymousIdentity(string? email, string? name);

    void SetJWTIdentity(string uniqueID);

    /// <summary>Shows the player what they have written before.</summary>
    void ViewMessages(IReadOnlyList<string> tags, IReadOnlyDictionary<long, string> customFields, Action<bool>? onClose);
}
