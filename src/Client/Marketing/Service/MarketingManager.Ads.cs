using MORV.Client;

namespace Platform.Marketing;

// Advertisements. While one is shown, the game is silent.
public abstract partial class MarketingManager
{
    /// <summary>The partner whose advertisement is shown; null: none is.</summary>
    private string? m_adViewStarted;

    /// <summary>The player was elsewhere while it was shown. Who comes back has seen it.</summary>
    private bool m_lostFocus;

    /// <summary>With true when the view of an advertisement has ended, with false when a rewarded video can't be shown.</summary>
    public event Action<bool>? OnAdComplete;

    /// <inheritdoc cref="IAdNetworkManager.DisplayClientRewardedVideoAd"/>
    public void DisplayClientRewardedVideoAd(string eventName, bool reportWhenAdUnavailable) =>
        (GetServiceForEvent(eventName) as IAdNetworkManager)?.DisplayClientRewardedVideoAd(eventName, reportWhenAdUnavailable);

    public void DisplayOfferWall(string eventName, bool reportWhenAdUnavailable) =>
        (GetServiceForEvent(eventName) as IAdNetworkManager)?.DisplayOfferWall(eventName, reportWhenAdUnavailable);

    public void DisplayVideoAd(string eventName, bool reportWhenAdUnavailable) =>
        (GetServiceForEvent(eventName) as IAdNetworkManager)?.DisplayVideoAd(eventName, reportWhenAdUnavailable);

    /// <summary>The player hears again what they have chosen to hear.</summary>
    protected virtual void ReapplySoundOptions()
    {
    }

    protected override void OnAppFocus(bool focused)
    {
        var returns = focused && m_lostFocus;
        m_lostFocus = !focused && m_adViewStarted is not null;
        if (returns && m_adViewStarted is { } partnerID)
            OnAdViewFinished(partnerID);
    }

    private void OnAdViewStarted(string partnerID)
    {
        if (m_adViewStarted is not null)
            return;
        m_adViewStarted = partnerID;
        (AudioManager.Instance.MuteSound, AudioManager.Instance.MuteMusic) = (true, true);
    }

    private void OnAdViewFinished(string partnerID)
    {
        if (m_adViewStarted is null)
            return;
        m_adViewStarted = null;
        m_marketingServices?.PostAdViewEvent(partnerID);
        ReapplySoundOptions();
        NotifyAdComplete(true);
    }

    private void NotifyAdComplete(bool success) => OnAdComplete?.Invoke(success);
}
