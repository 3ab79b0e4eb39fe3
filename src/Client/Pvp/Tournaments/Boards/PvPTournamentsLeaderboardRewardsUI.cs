using static MORV.Shared.TournamentLeaderboardRewardData;

namespace MORV.Client;

/// <summary>Lists the rewards for each position on the season's leaderboard, or on a host's own.</summary>
public sealed class PvPTournamentsLeaderboardRewardsUI : TournamentScreen
{
    [FromLayout, TemplateIDField] private readonly int m_rewardEntryTID;
    [FromLayout, TemplateIDField] private readonly int m_legendRewardEntryTID;
    [FromLayout] private readonly CullToRect m_entryCullToRect = null!;
    [FromLayout] private readonly Label m_titleText = null!;

    private int m_hostTID;
    private bool m_isLegend;

    public static PvPTournamentsLeaderboardRewardsUI? OpenUI(List<RewardClass> rewards, int hostTID, bool isLegend)
    {
        var screen = UIManager.OpenTracked<PvPTournamentsLeaderboardRewardsUI>(MORVUISettings.Instance.PvPTournamentsLeaderboardRewardsUITID);
        screen?.Initialize(rewards, hostTID, isLegend);
        return screen;
    }

    /// <summary>Opens the rewards for the top players of the highest division.</summary>
    public static void OpenLegendRewards(int hostTID)
    {
        if (PvPTournamentsLegendLeaderboardRewardEntry.LoadTopDivision() is { TopPlayerRewards: { } rewards })
            OpenUI(rewards.m_rewardClasses, hostTID, isLegend: true);
    }

    public void Initialize(List<RewardClass> rewards, int hostTID, bool isLegend)
    {
        m_hostTID = hostTID;
        m_isLegend = isLegend;
        m_titleText.SetText(isLegend ? "TOURNAMENT_HOST_PAYS" : "TOURNAMENT_SEASON_PAYS");
        RecreateEntries(rewards);
    }

    public void RecreateEntries(List<RewardClass> rewards)
    {
        m_entryCullToRect.Clear();
        var rowTID = m_isLegend ? m_legendRewardEntryTID : m_rewardEntryTID;
        foreach (var reward in rewards.OfType<RewardClass>())
            m_entryCullToRect.AddCullNode(new PvPTournamentsLeaderboardRewardEntryCullNodeData(rowTID, reward, m_hostTID));
    }

    protected override void OnDeactivated() => m_entryCullToRect.Clear();
}

/// <summary>A range of positions with their rewards, for the season's leaderboard.</summary>
public class PvPTournamentsGlobalLeaderboardRewardEntry : Component
{
    [FromLayout] private readonly Label m_labelSingle = null!, m_labelRange = null!;
    [FromLayout] private readonly DisplayInfoListVisual? m_rewardList;

    /// <param name="hostTID">The host whose own rewards replace the general ones.</param>
    public void Initialize(RewardClass reward, int hostTID)
    {
        var range = reward.m_leaderboardIndexRange ?? new();
        var isSingle = range.Min == range.Max;
        m_labelSingle.Owner.IsActive = isSingle;
        m_labelRange.Owner.IsActive = !isSingle;
        m_labelSingle.SetMadlibArgs("AMT", range.Min + 1);
        m_labelRange.SetMadlibArgs("MIN", range.Min + 1);
        m_labelRange.SetMadlibArgs("MAX", range.Max + 1);

        var rewards = GetRewardsForIndex(range.Min);
        m_rewardList?.Initialize(Session.Loader.LoadAsset<TournamentHostTemplate>(hostTID)?.RemapRewards(Session, rewards) ?? rewards, "");
    }

    /// <param name="index">The position, counted from 0.</param>
    protected virtual IReadOnlyList<SKUAmount>? GetRewardsForIndex(int index) =>
        Session.TournamentSettings.GetEndOfSeasonRewardsForLeaderboardIndex(index);
}

/// <summary>A range of positions with their rewards, for a host's leaderboard.</summary>
public sealed class PvPTournamentsLegendLeaderboardRewardEntry : PvPTournamentsGlobalLeaderboardRewardEntry
{
    private TournamentDivisionTemplate? m_division;

    /// <returns>Null if there are no divisions.</returns>
    public static TournamentDivisionTemplate? LoadTopDivision() =>
        Session.Loader.LoadAsset<TournamentDivisionTemplate>(Session.TournamentSettings.DivisionTIDs.LastOrDefault());

    protected override IReadOnlyList<SKUAmount>? GetRewardsForIndex(int index) =>
        (m_division ??= LoadTopDivision())?.GetTopPlayersEndOfHostRewardsForLeaderboardIndex(index);
}

/// <summary>A row in the list of rewards.</summary>
public sealed class PvPTournamentsLeaderboardRewardEntryCullNodeData(int rowTID, RewardClass rewardInfo, int hostTID)
    : PoolCullNodeData<PvPTournamentsGlobalLeaderboardRewardEntry>(rowTID)
{
    public RewardClass RewardInfo { get; set; } = rewardInfo;
    public int HostTID { get; set; } = hostTID;

    protected override void AttachObject()
    {
        base.AttachObject();
        Instance?.Initialize(RewardInfo, HostTID);
    }
}
