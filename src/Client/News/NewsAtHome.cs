using Platform.DailyNews;

namespace MORV.Client;

/// <summary>All news, from the hub.</summary>
[Opens(HomePhase.Destination.News)]
internal sealed class NewsDestination : IHomeDestination
{
    public void Open(HomePhaseDestinationInfo info) => DailyNewsUIManager.Instance.OpenDailyNewsDigest(null);
}

/// <summary>Breaking news greet who comes home.</summary>
[ShownAtHome(HomePopUp.News)]
internal sealed class NewsPopUp : IHomePopUp
{
    public void TryShow()
    {
        var news = DailyNewsUIManager.Instance;
        news.Recheck();
        var opening = MORVUISettings.Instance.m_breakingNewsRequirementsTID;
        if (!news.IsReady || !RequirementsHelper.TestRequirement(opening, new EventParticipant(Session)))
            return;
        var hold = BlockHomeUIPopUps.Hold();
        news.OpenDailyNews(_ => hold.Dispose());
        news.MarkViewed();
    }
}

/// <summary>There are news that the player hasn't read.</summary>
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

    private void UpdateState() => SetAlertActive(null, DailyNewsUIManager.Instance.UnreadArticleCount > 0);
}
