namespace MORV.Client;

/// <summary>Collects what tournaments have paid since the player was last at home, and shows it.</summary>
[ShownAtHome(PopUpRank.TournamentRewards)]
internal sealed class TournamentRewardsPopUp : IPopUp
{
    private Routine? m_rewards;

    public bool IsDue => Session.TournamentSaveData.HasRewardsForAutoCollection;

    public bool IsOver => ServiceManager.Instance.IsIdle && m_rewards is not { IsDone: false };

    public void TryShow()
    {
        // Copied first, because the answer removes them from the save data.
        List<TournamentHostRewardInfo> results = [.. Session.TournamentSaveData.TournamentStatus?.AvailableRewards ?? []];
        PlayerDataManager.Instance.CollectTournamentRewards(answer =>
        {
            if (answer is not null)
                m_rewards = new TournamentRewardsUISequence(answer.FirstTimeRewards, answer.CompletionRewards, answer.Placement, results).Start();
        });
    }
}

/// <summary>
/// Shows the first-time rewards of leagues, then what each host pays at the end. All dictionaries have the host's TID as their key.
/// </summary>
/// <param name="firstTimeRewards">The rewards of each host's leagues, by the league's TID.</param>
/// <param name="placement">The final ranks, counted from 0. Null if there are none.</param>
/// <param name="results">How the player finished at the hosts that pay completion rewards.</param>
public sealed class TournamentRewardsUISequence(
    Dictionary<int, Dictionary<int, List<SKUAmount>>>? firstTimeRewards, Dictionary<int, List<SKUAmount>>? completionRewards,
    Dictionary<int, long>? placement, IReadOnlyList<TournamentHostRewardInfo> results) : RewardsUISequence(FRAME_DELAY)
{
    private const int FRAME_DELAY = 60;

    /// <summary>The rewards still to be shown. The league is null for what a host pays at the end.</summary>
    private readonly Queue<(int Host, int? League, List<SKUAmount> Rewards)> m_rewards = new(
    [
        .. (firstTimeRewards ?? []).SelectMany(host => host.Value, (host, league) => (host.Key, (int?)league.Key, league.Value)),
        .. (completionRewards ?? []).Select(host => (host.Key, (int?)null, host.Value)),
    ]);

    public override bool HasMoreRewards => m_rewards.Count > 0;

    public override SequenceElement NextElement()
    {
        if (!m_rewards.TryDequeue(out var next))
            return new([], RewardsUI.Type.Victory);
        var (host, leagueTID, rewards) = next;
        var league = leagueTID is { } reached ? GetLeagueTemplate(reached) : GetCompletionLeagueTemplate(host);

        // The host's own title says that the tournament is over, so first-time rewards have another one.
        LocalizationText? title = leagueTID is null ? null : new("REWARDS_TOURNAMENT_LEAGUE");
        return new(
            AccountingHelpers.GetDisplayInfos(Session, rewards), GetRewardType(host), League: league?.Appearance,
            Placement: placement?.GetValueOrDefault(host, -1) ?? -1, Title: title);
    }

    public static TournamentLeagueTemplate? GetLeagueTemplate(int leagueTID) => Session.Loader.LoadAsset<TournamentLeagueTemplate>(leagueTID);

    public static RewardsUI.Type GetRewardType(int hostTID) =>
        Enum.TryParse<RewardsUI.Type>(Session.Loader.LoadAsset<TournamentHostTemplate>(hostTID)?.RewardType, out var type)
            ? type
            : RewardsUI.Type.Tournament_SeasonEnd;

    /// <summary>
    /// Returns the league in which the player finished. It comes from the results, because by now the host may be open again and the
    /// player may have started over. The season as a whole has no league.
    /// </summary>
    public TournamentLeagueTemplate? GetCompletionLeagueTemplate(int hostTID) =>
        hostTID != tid.NULL && results.FirstOrDefault(result => result.HostTID == hostTID) is { } finished
            ? GetLeagueTemplate(Session.TournamentSettings.GetLeagueTID(
                Session, finished.DivisionTID, finished.TrophyCount, finished.LeaderboardIndex))
            : null;
}
