using static MORV.Shared.TournamentHostPhase;

namespace MORV.Client;

/// <summary>Shows how many trophies a player has won at each host this season, in the order in which the hosts open.</summary>
public sealed class PvPTournamentsScoreBreakdownUI : TournamentScreen
{
    /// <summary>The player hasn't taken part in the host's tournament.</summary>
    private const long NO_SCORE = -1;

    [FromLayout] private readonly EntryListElement m_entriesRoot = null!;
    [FromLayout, TemplateIDField] private readonly int m_entryTID;
    [FromLayout] private readonly PublicPlayerDataPanel m_playerDataPanel = null!;

    public static PvPTournamentsScoreBreakdownUI? OpenUI(string playerID)
    {
        var screen = UIManager.OpenTracked<PvPTournamentsScoreBreakdownUI>(MORVUISettings.Instance.PvPTournamentsScoreBreakdownUITID);
        screen?.Initialize(playerID);
        return screen;
    }

    public void Initialize(string playerID)
    {
        m_playerDataPanel.Initialize(playerID);
        m_entriesRoot.ClearEntries();
        PlayerDataManager.Instance.GetPlayerScoresForAllHosts(
            playerID, UpdateScores, new OnCancelOnlyReloadNetworkErrorHandler(() => Initialize(playerID)));
    }

    public void UpdateScores(IReadOnlyList<TournamentPlayerScoreInfo> scores)
    {
        m_entriesRoot.ClearEntries();
        var tournaments = Session.TournamentSaveData;
        var current = (tournaments.GetHostInPhase(Available) ?? tournaments.GetHostInPhase(Summary))?.HostTID ?? tid.NULL;
        var isPast = true;
        foreach (var hostTID in Session.TournamentSettings.FactionHostTIDs)
        {
            isPast &= hostTID != current;
            var score = scores.FirstOrDefault(info => info.HostTID == hostTID)?.Score ?? NO_SCORE;
            var entry = m_entriesRoot.AddEntry<PvPTournamentsScoreBreakdownEntry>(m_entryTID);
            entry?.ShowHost(hostTID);
            entry?.Initialize(score, isPast);
        }
    }
}

/// <summary>A row with a player's trophies from one host.</summary>
public sealed class PvPTournamentsScoreBreakdownEntry : Component
{
    [FromLayout] private readonly Image m_hostIcon = null!;
    [FromLayout] private readonly Label m_hostNameText = null!, m_trophyCountText = null!;
    [FromLayout] private readonly SceneObject m_trophyRoot = null!, m_didNotParticipate = null!, m_notYetOccurred = null!;

    public void ShowHost(int hostTID)
    {
        m_hostIcon.ApplySprite(PvPTournamentActivityTemplate.Of(hostTID)?.Appearance?.SpriteTID ?? tid.NULL);
        m_hostNameText.SetText(Session.Loader.LoadAsset<TournamentHostTemplate>(hostTID)?.Name);
    }

    /// <param name="scoreIsForPastPhase">Whether the host's tournament is over.</param>
    public void Initialize(long trophyCount, bool scoreIsForPastPhase)
    {
        m_trophyCountText.SetMadlibArgs("AMT", trophyCount);
        m_trophyRoot.IsActive = trophyCount > 0;
        m_didNotParticipate.IsActive = trophyCount <= 0 && scoreIsForPastPhase;
        m_notYetOccurred.IsActive = trophyCount <= 0 && !scoreIsForPastPhase;
    }
}
