using MORV.Client;

namespace Platform.Support;

/// <summary>The desk of a game without external support. Each request is saved as a file in the data folder, which the player can pass on.</summary>
internal sealed class LocalSupportDesk : ICustomerSupportLibrary
{
    /// <summary>The callbacks that are waiting for the result of a check.</summary>
    private Action<bool>? m_onUpdateCheckComplete;

    /// <summary>Only set by tests, because nobody answers here.</summary>
    public bool HasUpdates { get; set; }

    public int UpdateChecks { get; private set; }

    public void Init(string appID, string clientID, string deskURL, bool enableAnswerBot)
    {
    }

    /// <summary>Calls during a running check share its result.</summary>
    public void CheckForUpdates(Action<bool>? onCheckForUpdates)
    {
        if (onCheckForUpdates is null)
            return;
        var isAsking = m_onUpdateCheckComplete is not null;
        m_onUpdateCheckComplete += onCheckForUpdates;
        if (!isAsking)
            Runnable.Run(AnswerNextFrame(), nameof(LocalSupportDesk));
    }

    public void LaunchSupport(IReadOnlyList<string> tags, IReadOnlyDictionary<long, string> customFields, Action<bool>? onClose)
    {
        if (SupportFormUI.OpenUI(text => SupportTicket.Save(text, tags, customFields), onClose) is null)
            onClose?.Invoke(false);
    }

    public void ViewMessages(IReadOnlyList<string> tags, IReadOnlyDictionary<long, string> customFields, Action<bool>? onClose)
    {
        if (SupportTicketsUI.OpenUI(SupportTicket.LoadAll(), onClose) is null)
            onClose?.Invoke(false);
    }

    // These do nothing, because the file always identifies the player by their support id.
    public void SetAnonymousIdentity(string? email, string? name)
    {
    }

    public void SetJWTIdentity(string uniqueID)
    {
    }

    public void Dispose() => m_onUpdateCheckComplete = null;

    private IEnumerator AnswerNextFrame()
    {
        UpdateChecks++;
        yield return null;
        var waiting = m_onUpdateCheckComplete;
        m_onUpdateCheckComplete = null;
        waiting?.Invoke(HasUpdates);
    }
}
