using Platform.Marketing;

namespace MORV.Client;

// After a dungeon, players can watch a video to get a further share of the rewards. From some patron level on, they get it without a video.
public partial class RewardsUI
{
    [FromLayout] private readonly SceneObject m_adsAnchor = null!, m_autoReceiveRewardsAnchor = null!;
    [FromLayout] private readonly SceneObject m_watchBtnAnchor = null!, m_watchAdSkipAnchor = null!;
    [FromLayout] private readonly Label m_autoReceiveVIPLevelText = null!, m_autoReceiveAmountText = null!;
    [FromLayout] private readonly Label m_watchVIPLevelText = null!, m_watchAmountText = null!;

    private DungeonEncounterOwner? m_encounterOwner;

    /// <summary>Returns whether the player can get a further share of the rewards.</summary>
    public bool EnableAdsUI() => m_encounterOwner is { } owner && owner.CanPlayVideoForRewards(Session)
        && (owner.CanAutoAwardAdRewards(Session) || (MORVMarketingManager.HasRewardedVideos && Session.AdsSaveData.HasDungeonAdRewards));

    public void RefreshWatchAds()
    {
        m_adsAnchor.IsActive = EnableAdsUI();
        if (!m_adsAnchor.IsActive)
            return;

        var isAutomatic = m_encounterOwner!.CanAutoAwardAdRewards(Session);
        m_autoReceiveRewardsAnchor.IsActive = isAutomatic;
        m_watchBtnAnchor.IsActive = !isAutomatic;

        var level = m_encounterOwner.GetAutoAwardsLevel(Session);
        m_autoReceiveVIPLevelText.SetMadlibArgs("AMT", level);
        m_watchVIPLevelText.SetMadlibArgs("AMT", level);
        m_watchAdSkipAnchor.IsActive = level > 0;

        var percent = (int)(m_encounterOwner.GetAdWatchPercentage(Session) * 100);
        m_autoReceiveAmountText.SetMadlibArgs("AMT", percent);
        m_watchAmountText.SetMadlibArgs("AMT", percent);
    }

    public void OnAdRewardGranted(bool wasWatched)
    {
        if (m_encounterOwner is not null)
            DoAdReward(wasWatched);
    }

    [FromLayout]
    public void OnWatchAdButtonClicked()
    {
        if (EnableAdsUI() && MORVMarketingManager.Instance is { } marketing)
            marketing.DisplayClientRewardedVideoAd(marketing.RewardedVideoEvent, reportWhenAdUnavailable: false);
    }

    public void DoAdReward(bool wasWatched) => PlayerDataManager.Instance.VideoAdCombatRewards(
        m_encounterOwner?.DungeonTID ?? tid.NULL, AdTracking.SessionID, wasWatched, RestoreCallback,
        new AlwaysReloadNetworkErrorHandler(() => DoAdReward(wasWatched)));

    public void RestoreCallback(InventoryModifyingResponseMessage answer)
    {
        SKUTravel.StartTravel("combat_ad_reward", m_watchBtnAnchor);
        SKUTravel.StartTravel("auto_combat_ad_reward", m_watchBtnAnchor);
        if (!IsLive)
            return;
        RefreshWatchAds();

        m_displayInfoList.AddEntries(answer.GetRewards());
        m_displayInfoList.Owner.Get<CardFan>()!.Deal();
    }
}
