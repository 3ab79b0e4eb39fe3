namespace MORV.Client;

/// <summary>All of a player's teams in a tournament, each with the host's runes beside it.</summary>
public sealed class PvPTournamentTeamDisplayPanel : TeamDisplayPanel
{
    private const float CAPTION_SIZE = 13, CAPTION_SIZE_OF_THREE = 19;

    // One for each team. The empty anchors take the place of teams that the league doesn't have.
    [FromLayout] private readonly List<SceneObject> m_emptyAnchors = [], m_bannerAnchors = [], m_teamAnchors = [];
    [FromLayout] private readonly List<WaveRunesDisplay> m_waveRuneDisplays = [];

    public override void Initialize(CombatTeam? team, int allowedTeamCount, CombatPhaseInitInfo? initInfo = null)
    {
        team?.UseStandardDisplayOrder = true;

        // Show the rows first: the sizes of texts are only set where they are visible, and the last fight may have had fewer teams.
        ShowFrom(m_teamAnchors, index => index < allowedTeamCount);
        TeamDisplay.Initialize(team, allowedTeamCount, isPvP: true);
        ShowFrom(m_emptyAnchors, index => index >= allowedTeamCount);
        ShowFrom(m_bannerAnchors, index => index < allowedTeamCount);
        foreach (var caption in m_bannerAnchors.SelectMany(banner => banner.All<Label>()))
            caption.FontSize = allowedTeamCount > 2 ? CAPTION_SIZE_OF_THREE : CAPTION_SIZE;
        foreach (var (index, runes) in m_waveRuneDisplays.Index())
            runes.Initialize(initInfo, TeamDisplay.GetTeam(index));
    }

    private static void ShowFrom(List<SceneObject> anchors, Predicate<int> isShown)
    {
        foreach (var (index, anchor) in anchors.Index())
            anchor.IsActive = isShown(index);
    }
}
