namespace MORV.Client;

/// <summary>Claims what the last season has brought, and shows it.</summary>
[ShownAtHome(HomePopUp.SeasonRewards)]
internal sealed class SeasonRewardsPopUp : IHomePopUp
{
    private IDisposable? m_block;

    public void TryShow()
    {
        if (Session.PvPSaveData.m_seasonCompleteInfo?.IsExpired(Session.UtcNow) != false)
            return;
        m_block = BlockHomeUIPopUps.Hold();
        PvPManager.Instance.OnPvPError += OnError;
        PvPManager.Instance.CollectSeasonCompleteRewards(OnSuccess);
    }

    private void OnError(PvPErrorCode errorCode) => Release();

    private void OnSuccess(CollectSeasonCompleteRewardsResponseMessage? answer, int newLeagueTID)
    {
        Release();
        if (answer is not null)
            new PvPRewardsUISequence(answer.OneTimeRewards, answer.RepeatingRewards, Session.Loader.LoadAsset<PvPLeagueTemplate>(newLeagueTID)).Start();
    }

    private void Release()
    {
        PvPManager.Instance.OnPvPError -= OnError;
        m_block?.Dispose();
    }
}

/// <summary>First what a league pays once, then what it pays every season.</summary>
public sealed class PvPRewardsUISequence(List<SKUAmount>? oneTimeRewards, List<SKUAmount>? repeatingRewards, PvPLeagueTemplate? newLeague)
    : RewardsUISequence(FRAME_DELAY)
{
    private const int FRAME_DELAY = 60;

    private List<SKUAmount>? m_oneTimeRewards = oneTimeRewards, m_repeatingRewards = repeatingRewards;

    protected override bool HasMoreRewards => m_oneTimeRewards is { Count: > 0 } || m_repeatingRewards is { Count: > 0 };

    protected override SequenceElement NextElement()
    {
        if (m_oneTimeRewards is { Count: > 0 })
            return Take(ref m_oneTimeRewards, RewardsUI.Type.NewPvPLeagueRewards);
        return Take(ref m_repeatingRewards, RewardsUI.Type.RepeatingPvPLeagueRewards);
    }

    private SequenceElement Take(ref List<SKUAmount>? rewards, RewardsUI.Type type)
    {
        var element = new SequenceElement(AccountingHelpers.GetDisplayInfos(Session, rewards), type, League: newLeague?.m_appearance);
        rewards = null;
        return element;
    }
}
