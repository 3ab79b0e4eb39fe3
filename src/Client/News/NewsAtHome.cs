using Platform.DailyNews;

namespace MORV.Client;

/// <summary>Opens the list of all news from the hub.</summary>
[Opens(HomePhase.Destination.News)]
internal sealed class NewsDestination : IHomeDestination
{
    public void Open(HomePhaseDestinationInfo info) => MORVMarketingManager.Instance?.ShowDailyNewsDigest(null);
}

/// <summary>Shows breaking news when the player comes home.</summary>
[ShownAtHome(PopUpRank.News)]
internal sealed class NewsPopUp : IPopUp
{
    private bool m_isShown;

    public bool IsOver => !m_isShown || !NewsListing.IsDownloading;

    public void TryShow() => m_isShown =
        RequirementsHelper.TestRequirement(MORVUISettings.Instance.BreakingNewsRequirementsTID, new EventParticipant(Session))
        && MORVMarketingManager.Instance?.ShowDailyNews(markAllUnread: false) == true;
}

/// <summary>The alert for unread news. It ends when the player has read everything.</summary>
public sealed class AnyUnreadDailyNewsAlertHandler : BasicAlertHandler
{
    public override string AlertName => "AnyUnreadDailyNews";

    public override void Initialize()
    {
        NewsListing.OnNewsUpdated += UpdateState;
        UpdateState();
    }

    public override void MarkViewed(object? optionalData)
    {
    }

    public void UpdateState() => SetAlertActive(null, DailyNewsUIManager.Instance.UnreadArticleCount > 0);
}
