using Platform.DailyNews;

namespace MORV.Client;

/// <summary>All news, from the hub.</summary>
[Opens(HomePhase.Destination.News)]
internal sealed class NewsDestination : IHomeDestination
{
    public void Open(HomePhaseDestinationInfo info) => MORVMarketingManager.Instance?.ShowDailyNewsDigest(null);
}

/// <summary>Breaking news greet who comes home.</summary>
[ShownAtHome(HomePopUp.News)]
internal sealed class NewsPopUp : IHomePopUp
{
    public void TryShow()
    {
        if (!RequirementsHelper.TestRequirement(MORVUISettings.Instance.m_breakingNewsRequirementsTID, new EventParticipant(Session)))
            return;
        var (news, hold) = (DailyNewsUIManager.Instance, BlockHomeUIPopUps.Hold());
        news.OnNewsOpened += Release;
        if (MORVMarketingManager.Instance?.ShowDailyNews(markAllUnread: false) != true)
            Release(null);

        void Release(NewsArticleUI? screen)
        {
            news.OnNewsOpened -= Release;
            hold.Dispose();
        }
    }
}

/// <summary>There are news that the player hasn't read, and hasn't seen in the list either.</summary>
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

    private void UpdateState() => SetAlertActive(null, DailyNewsUIManager.Instance.UnreadArticleCount > 0 && NewsListing.HasNewTitles);
}
