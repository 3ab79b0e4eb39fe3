namespace MORV.Shared;

/// <summary>A division of a tournament. It consists of leagues that require the same number of teams.</summary>
[DataSheetObject(AllFields = true)]
[CreateETLObjectType("tournamentdivision")]
public sealed class TournamentDivisionTemplate : TemplateObject, IHasAppearance
{
    private readonly AppearanceComponent? m_appearance;

    /// <summary>In ascending order.</summary>
    [TemplateIDField(typeof(TournamentLeagueTemplate))] private readonly List<int> m_leagueTIDs = [];

    /// <summary>The league for players at the top of the leaderboard. Only the top division has one.</summary>
    [TemplateIDField(typeof(TournamentLeagueTemplate))] private readonly int m_topPlayersLeagueTID;

    /// <summary>How many teams each player needs.</summary>
    private readonly int m_maxTeamCount;

    /// <summary>The rewards at the end of a host's tournament, by rank on its leaderboard.</summary>
    private readonly TournamentLeaderboardRewardData? m_topPlayerRewards;

    public IReadOnlyList<int> LeagueTIDs => m_leagueTIDs;
    public int TopPlayersLeagueTID => m_topPlayersLeagueTID;
    public int MaxTeamCount => m_maxTeamCount;
    public TournamentLeaderboardRewardData? TopPlayerRewards => m_topPlayerRewards;
    public AppearanceComponent? Appearance => m_appearance;

    /// <returns>0 if there is none.</returns>
    public int GetLeagueTIDForTrophyCount(GameSession session, long trophyCount) => trophyCount < 0
        ? tid.NULL
        : m_leagueTIDs.FindLast(leagueTID => session.Loader.LoadAsset<TournamentLeagueTemplate>(leagueTID)?.MinTrophies <= trophyCount)
            is not tid.NULL and var league ? league : m_leagueTIDs.FirstOrDefault();

    public IReadOnlyList<SKUAmount>? GetTopPlayersEndOfHostRewardsForLeaderboardIndex(long index) =>
        m_topPlayerRewards?.GetRewardsForLeaderboardIndex(index);
}
