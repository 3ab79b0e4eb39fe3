namespace MORV.Client;

/// <summary>Claims the rewards of the last season, and shows them.</summary>
[ShownAtHome(PopUpRank.SeasonRewards)]
internal sealed class SeasonRewardsPopUp : IPopUp
{
    private Routine? m_rewards;

    public bool IsDue => Session.PvPSaveData.SeasonCompleteInfo?.IsExpired(Session.UtcNow) == false;

    public bool IsOver => ServiceManager.Instance.IsIdle && m_rewards is not { IsDone: false };

    public void TryShow() => PvPManager.Instance.CollectSeasonCompleteRewards(ShowRewards);

    private void ShowRewards(CollectSeasonCompleteRewardsResponseMessage? answer, int newLeagueTID)
    {
        if (answer is null)
            return;
        var league = Session.Loader.LoadAsset<PvPLeagueTemplate>(newLeagueTID);
        m_rewards = new PvPRewardsUISequence(answer.OneTimeRewards, answer.RepeatingRewards, league).Start();
    }
}

/// <summary>Shows a league's one-time rewards first, and then those of every season.</summary>
public sealed class PvPRewardsUISequence(List<SKUAmount>? oneTimeRewards, List<SKUAmount>? repeatingRewards, PvPLeagueTemplate? newLeague)
    : RewardsUISequence(FRAME_DELAY)
{
    private const int FRAME_DELAY = 60;

    private List<SKUAmount>? m_oneTimeRewards = oneTimeRewards, m_repeatingRewards = repeatingRewards;

    public override bool HasMoreRewards => m_oneTimeRewards is { Count: > 0 } || m_repeatingRewards is { Count: > 0 };

    public override SequenceElement NextElement()
    {
        if (m_oneTimeRewards is { Count: > 0 })
            return Take(ref m_oneTimeRewards, RewardsUI.Type.NewPvPLeagueRewards);
        return m_repeatingRewards is { Count: > 0 }
            ? Take(ref m_repeatingRewards, RewardsUI.Type.RepeatingPvPLeagueRewards)
            : new([], RewardsUI.Type.Victory);
    }

    private SequenceElement Take(ref List<SKUAmount>? rewards, RewardsUI.Type type)
    {
        var element = new SequenceElement(AccountingHelpers.GetDisplayInfos(Session, rewards), type, League: newLeague?.Appearance);
        rewards = null;
        return element;
    }
}
