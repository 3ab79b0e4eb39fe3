namespace MORV.Shared;

/// <summary>One division of a tournament: some leagues that ask for the same number of teams.</summary>
[DataSheetObject(AllFields = true)]
[CreateETLObjectType("tournamentdivision")]
public sealed class TournamentDivisionTemplate : TemplateObject, IHasAppearance
{
    public AppearanceComponent? m_appearance;

    /// <summary>From the lowest upwards.</summary>
    [TemplateIDField(typeof(TournamentLeagueTemplate))] public List<int> m_leagueTIDs = [];

    /// <summary>For the first places of the board. Only the top division has one.</summary>
    [TemplateIDField(typeof(TournamentLeagueTemplate))] public int m_topPlayersLeagueTID;

    /// <summary>How many teams a player fields in it.</summary>
    public int m_maxTeamCount;

    /// <summary>At the end of a host's tournament, by the place on its board.</summary>
    public TournamentLeaderboardRewardData? m_topPlayerRewards;

    public AppearanceComponent? Appearance => m_appearance;

    /// <returns>0: there is none.</returns>
    public int GetLeagueTIDForTrophyCount(GameSession session, long trophyCount) => trophyCount < 0
        ? tid.NULL
        : m_leagueTIDs.FindLast(leagueTID => session.Loader.LoadAsset<TournamentLeagueTemplate>(leagueTID)?.m_minTrophies <= trophyCount)
            is not tid.NULL and var league ? league : m_leagueTIDs.FirstOrDefault();

    public IReadOnlyList<SKUAmount>? GetTopPlayersEndOfHostRewardsForLeaderboardIndex(long index) =>
        m_topPlayerRewards?.GetRewardsForLeaderboardIndex(index);
}
