namespace MORV.Client;

// Commands that open the news, or mark them as unread.
public sealed partial class CSRCommands
{
    private const string NEWS = "News";

    [CSRCommand(m_category = NEWS, m_description = "MarkNewsUnread: Clears all cached articles and marks them unread.")]
    private void MarkNewsUnread() => CoreManagers.FindManager<IDailyNewsManager>()?.Clear();

    [CSRCommand(m_category = NEWS, m_description = "OpenNewsDigest: Open the listing of all Daily News articles.")]
    private void OpenNewsDigest() => CoreManagers.FindManager<IDailyNewsUIManager>()?.OpenDailyNewsDigest(null);

    [CSRCommand(m_category = NEWS, m_description = "OpenDailyNews: Opens the Daily News in the standard way.")]
    private void OpenDailyNews() => MORVMarketingManager.Instance?.ShowDailyNews(markAllUnread: false);
}
