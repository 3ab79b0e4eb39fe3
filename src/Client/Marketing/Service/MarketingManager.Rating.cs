using MORV.Client;

namespace Platform.Marketing;

// Asks the player to rate the game in the store. Without a store, the player is never asked.
public abstract partial class MarketingManager
{
    [FromLayout] private readonly bool m_useDefaultPromptToRateTheApp;
    [FromLayout] private readonly int m_rateTheAppUI;
    [FromLayout] private readonly LocalizationText? m_messageRateTheApp;

    /// <summary>The screen that asks for a rating. If 0, a message box with <see cref="MessageRateTheApp"/> is used.</summary>
    public int RateTheAppUI => m_rateTheAppUI;

    public LocalizationText? MessageRateTheApp => m_messageRateTheApp;

    /// <summary>Whether the player may be asked, depending on earlier answers.</summary>
    public abstract bool CanPromptToRateTheApp { get; }

    /// <param name="forceShow">Whether to ask regardless of earlier answers.</param>
    /// <param name="onClosed">Called once if the method returns true, even if it turns out that the player can't be asked.</param>
    /// <returns>False if the player isn't asked. The callback isn't called then.</returns>
    public bool PromptToRateTheApp(bool forceShow, Action? onClosed)
    {
        if (!AppStore.Exists || !(forceShow || CanPromptToRateTheApp))
            return false;
        if (m_useDefaultPromptToRateTheApp && OS.RateTheApp())
        {
            onClosed?.Invoke();
            return true;
        }
        if (m_messageRateTheApp.IsNullOrEmpty() && m_rateTheAppUI == tid.NULL)
            throw new InvalidOperationException("Rate the App: Must define either a Message or UI for the prompt");
        if (ApplicationSettings.Instance.GetValue<string>(BaseSettings.Prefix, "PackageName") is not { Length: > 0 } packageName)
            throw new InvalidOperationException("Rate the App: No PackageName defined");

        Reachability.Check(status =>
        {
            if (status is ReachabilityStatus.WiFi_Full or ReachabilityStatus.Mobile_Full)
                AskToRate(() => AppStore.Open(packageName, AppStore.GetAppleID() ?? ""), onClosed);
            else
                onClosed?.Invoke();
        });
        return true;
    }

    public virtual void OpenCustomRateTheAppUI(int templateID, Action onRateTheAppClicked, Action? onClosed) =>
        throw new NotSupportedException($"{nameof(OpenCustomRateTheAppUI)} must be overridden to be used");

    private void AskToRate(Action openStore, Action? onClosed)
    {
        if (m_rateTheAppUI != tid.NULL)
            OpenCustomRateTheAppUI(m_rateTheAppUI, openStore, onClosed);
        else if (MessageBox.YesNo(m_messageRateTheApp!, Answer(openStore), Answer(null)) is null)
            onClosed?.Invoke();

        Action Answer(Action? action) => () =>
        {
            action?.Invoke();
            onClosed?.Invoke();
        };
    }
}
