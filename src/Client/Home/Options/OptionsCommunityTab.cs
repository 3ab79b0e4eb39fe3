namespace MORV.Client;

/// <summary>The tab with links to web pages about the game.</summary>
public sealed class OptionsCommunityTab : TabPanelContents
{
    [FromLayout] private readonly List<CommunityLinkEntry> m_communityLinks = [];

    /// <summary>Whether the settings have any link, apart from the one to the store.</summary>
    public static bool HasLinks => Session.GameSettings.CommunityLinkRewards.Any(link => link.Link != CommunityLinkType.RateTheGame);

    public override void Refresh() => m_communityLinks.ForEach(link => link.Refresh());
}
