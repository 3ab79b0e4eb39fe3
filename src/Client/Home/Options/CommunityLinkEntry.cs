namespace MORV.Client;

/// <summary>A link to a page about the game, with the reward for the first visit. Hidden if the settings don't have this link.</summary>
public sealed class CommunityLinkEntry : Component
{
    [FromLayout] private readonly CommunityLinkType m_link;
    [FromLayout] private readonly LocalizationText? m_caption;
    [FromLayout] private readonly Label? m_captionText;
    [FromLayout] private readonly CurrencyBalanceVisual? m_rewardVisual;

    /// <summary>Shown until the reward has been collected.</summary>
    [FromLayout] private readonly SceneObject? m_collectAnchor;

    private CommunityLinkReward? Reward => Session.GameSettings.GetInfoForCommunityLink(m_link);

    private bool IsCollected => Session.UserSaveData.GetCommunityLinkCollectedStatus(m_link);

    public void Refresh()
    {
        Owner.IsActive = Reward is not null;
        if (Reward is not { } reward)
            return;
        m_rewardVisual?.Initialize(reward.Reward, colorize: false);
        m_collectAnchor?.IsActive = !IsCollected;
    }

    public void CollectReward()
    {
        if (Reward is not null && !IsCollected)
            DoCollectReward();
    }

    [FromLayout]
    public void OnLinkClicked()
    {
        if (Reward is not { } reward)
            return;
        CollectReward();
        HyperlinkController.OpenURL(reward.URL);
        Refresh();
    }

    protected override void OnCreated() => m_captionText.SetText(m_caption);

    protected override void OnActivated()
    {
        Listen(Session, nameof(Session.OnUserDataUpdated), Refresh);
        Refresh();
    }

    private void DoCollectReward() =>
        PlayerDataManager.Instance.CollectCommunityLinkReward(m_link, CollectedResponse, new AlwaysReloadNetworkErrorHandler(DoCollectReward));

    private void CollectedResponse(InventoryModifyingResponseMessage answer)
    {
        Refresh();
        RewardsUI.OpenUI(answer.GetRewards(AccountingHelpers.OPEN_COMMUNITY_LINK));
    }
}
