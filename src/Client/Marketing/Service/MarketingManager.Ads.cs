using MORV.Client;

namespace Platform.Marketing;

// Shows advertisements. The game is muted meanwhile.
public abstract partial class MarketingManager
{
    /// <summary>The network whose advertisement is being shown. Null if there is none.</summary>
    private string? m_adViewStarted;

    /// <summary>Whether the game lost focus during the advertisement. It counts as watched when the player returns.</summary>
    private bool m_lostFocus;

    /// <summary>Raised with true when an advertisement has ended, or with false if a rewarded video can't be shown.</summary>
    public event Action<bool>? OnAdComplete;

    /// <inheritdoc cref="IAdNetworkManager.DisplayClientRewardedVideoAd"/>
    public void DisplayClientRewardedVideoAd(string eventName, bool reportWhenAdUnavailable) =>
        (GetServiceForEvent(eventName) as IAdNetworkManager)?.DisplayClientRewardedVideoAd(eventName, reportWhenAdUnavailable);

    [PublicAPI]
    public void DisplayOfferWall(string eventName, bool reportWhenAdUnavailable) =>
        (GetServiceForEvent(eventName) as IAdNetworkManager)?.DisplayOfferWall(eventName, reportWhenAdUnavailable);

    [PublicAPI]
    public void DisplayVideoAd(string eventName, bool reportWhenAdUnavailable) =>
        (GetServiceForEvent(eventName) as IAdNetworkManager)?.DisplayVideoAd(eventName, reportWhenAdUnavailable);

    /// <summary>Restores the player's sound settings.</summary>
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
        AudioManager.Instance.MuteSound = true;
        AudioManager.Instance.MuteMusic = true;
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
