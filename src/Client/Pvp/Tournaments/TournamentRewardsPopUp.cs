namespace MORV.Client;

/// <summary>Fetches what tournaments have paid since the player was last at home, and shows it.</summary>
[ShownAtHome(HomePopUp.TournamentRewards)]
internal sealed class TournamentRewardsPopUp : IHomePopUp
{
    public void TryShow()
    {
        if (!Session.TournamentSaveData.HasRewardsForAutoCollection)
            return;
        var block = BlockHomeUIPopUps.Hold();
        PlayerDataManager.Instance.CollectTournamentRewards(answer =>
        {
            block.Dispose();
            if (answer is not null)
                new TournamentRewardsUISequence(answer.FirstTimeRewards, answer.CompletionRewards, answer.Placement).Start();
        });
    }
}

/// <summary>First what leagues pay once, then what each host pays at the end. All maps are by host.</summary>
/// <param name="firstTimeRewards">By league.</param>
/// <param name="placement">The final places, from 0; null: there are none.</param>
public sealed class TournamentRewardsUISequence(
    Dictionary<int, Dictionary<int, List<SKUAmount>>>? firstTimeRewards, Dictionary<int, List<SKUAmount>>? completionRewards,
    Dictionary<int, long>? placement) : RewardsUISequence(FRAME_DELAY)
{
    private const int FRAME_DELAY = 60;

    private readonly Queue<(int Host, int League, List<SKUAmount> Rewards)> m_rewards = new(
    [
        .. (firstTimeRewards ?? []).SelectMany(host => host.Value, (host, league) => (host.Key, league.Key, league.Value)),
        .. (completionRewards ?? []).Select(host => (host.Key, GetCompletionLeagueTID(host.Key), host.Value)),
    ]);

    protected override bool HasMoreRewards => m_rewards.Count > 0;

    protected override SequenceElement NextElement()
    {
        var (host, league, rewards) = m_rewards.Dequeue();
        return new(
            AccountingHelpers.GetDisplayInfos(Session, rewards), GetRewardType(host),
            League: Session.Loader.LoadAsset<TournamentLeagueTemplate>(league)?.Appearance,
            Placement: placement?.GetValueOrDefault(host, -1) ?? -1);
    }

    private static RewardsUI.Type GetRewardType(int hostTID) =>
        Enum.TryParse<RewardsUI.Type>(Session.Loader.LoadAsset<TournamentHostTemplate>(hostTID)?.m_rewardType, out var type)
            ? type
            : RewardsUI.Type.Tournament_SeasonEnd;

    /// <summary>That of the player's trophies there. The season as a whole has none.</summary>
    private static int GetCompletionLeagueTID(int hostTID) => hostTID == tid.NULL
        ? tid.NULL
        : Session.GetDivisionForHost(hostTID)?.GetLeagueTIDForTrophyCount(Session, Session.TournamentSaveData.GetTrophyCountForHost(hostTID)) ?? tid.NULL;
}
