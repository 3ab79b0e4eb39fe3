using static MORV.Shared.TournamentCombatRecord;

namespace MORV.Shared;

/// <summary>Owns a tournament fight, which uses the host's rules.</summary>
/// <param name="opponentIndex">The opponent's index on the host's fight card; -1 for none.</param>
public sealed class TournamentEncounterOwner(int hostTID, int opponentIndex) : EncounterOwner
{
    public const string NAME = "pvptournament";

    private const int RUNES_A_SIDE = TournamentHostTemplate.RUNE_SLOTS / 2;

    private readonly int m_hostTID = hostTID;
    private readonly int m_opponentIndex = opponentIndex;

    public int HostTID => m_hostTID;
    public int OpponentIndex => m_opponentIndex;

    /// <summary>The league in which the player attacks. Only the game sets it; null on the service.</summary>
    [JsonIgnore] public PvPTournamentLeagueInfo? LeagueInfo { get; set; }

    public override bool RetainRemovedCombatants => true;
    public override bool EnemyPassivesPurchased => false;
    public override bool ShouldUseSuddenDeathRules => true;

    public override int GetTeamTypeTID(GameSession session) => tid.NULL;

    public override string GetAnalyticCombatType() => NAME;

    public override void InitCombatSummary(CombatInstance combat, CombatSummary summary)
    {
        summary.EnemyIndex = m_opponentIndex;
        summary.PlayerStats = StatsOf(CombatTeamID.Player);
        summary.EnemyStats = StatsOf(CombatTeamID.Enemy);

        List<CombatantData?> StatsOf(CombatTeamID team) =>
            combat.GetAllCombatantsForSummary(team).ConvertAll(fighter => fighter is null ? null : new CombatantData(fighter));
    }

    /// <summary>Does nothing, because the runes are read from the host's template.</summary>
    [PublicAPI]
    public void PopulateRunes()
    {
    }

    /// <summary>The first half of the host's runes is for the player, the second half for the opponent.</summary>
    public override IReadOnlyList<int> GetWaveRunes(EventParticipant participant, CombatTeamID team, bool ignoreRequirements)
    {
        if (participant.Session?.Loader.LoadAsset<TournamentHostTemplate>(m_hostTID) is not { } host)
            return [];
        return
        [
            .. host.HostRunes.Skip(team == CombatTeamID.Player ? 0 : RUNES_A_SIDE).Take(RUNES_A_SIDE)
                .Where(rune => rune.m_runeTID != tid.NULL
                    && (ignoreRequirements || RequirementsHelper.TestRequirement(rune.m_requirementTID, participant)))
                .Select(rune => rune.m_runeTID),
        ];
    }

    public override void ProcessSuccessfulResponse(
        GameSession session, InventoryModifyingResponseMessage response, EncounterResultType result, int encounterCardTID)
    {
        if (response is not TournamentProcessEncounterResultsResponse settled)
            return;
        var tournaments = session.TournamentSaveData;
        tournaments.CompleteAttack(m_hostTID, m_opponentIndex, result.IsVictory());
        foreach (var (index, opponent) in settled.OpponentUpdates ?? [])
            tournaments.SetOpponentAtIndex(m_hostTID, index, opponent);
        if (settled.NewPlayerInfo is { } player)
            tournaments.UpdateHostData(m_hostTID, player.Score, player.Division, player.LeaderboardIndex);
    }
}

/// <summary>The result of a tournament fight.</summary>
public sealed class TournamentProcessEncounterResultsResponse : ProcessEncounterResultsResponseMessage
{
    /// <summary>By their index on the fight card.</summary>
    public Dictionary<int, TournamentOpponentData>? OpponentUpdates { get; set; } = [];

    public TournamentPlayerInfo? NewPlayerInfo { get; set; }

    public override void GetDisplayInfos(GameSession session, ICollection<DisplayInfo> outList, DisplayInfoOptions? options = null,
        Predicate<SourcedModification>? filter = null)
    {
        base.GetDisplayInfos(session, outList, options, filter);
        foreach (var (_, opponent) in OpponentUpdates ?? [])
            opponent?.GetDisplayInfos(session, outList, NewPlayerInfo?.Score);
    }
}
