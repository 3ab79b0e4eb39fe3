namespace MORV.Client;

/// <summary>The pages about the game on the web.</summary>
public sealed class OptionsCommunityTab : TabPanelContents
{
    private readonly List<CommunityLinkEntry> m_communityLinks = [];

    /// <summary>Somebody has told the game where they are. The store's page isn't among them.</summary>
    public static bool HasLinks => Session.GameSettings.m_communityLinkRewards
        .Exists(link => link.m_link != CommunityLinkType.RateTheGame && link.m_url.Length > 0);

    public override void Refresh() => m_communityLinks.ForEach(link => link.Refresh());
}
