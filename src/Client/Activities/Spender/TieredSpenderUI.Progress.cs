namespace MORV.Client;

// What the screen plays by itself: the introduction on the first visit, and the progress since the last one.
public sealed partial class TieredSpenderUI
{
    // Times in seconds.
    [FromLayout] private readonly float m_infoPopupDelay = 0.5f, m_startDelay = 0.5f, m_scrollTime = 0.1f, m_textUpdateTime = 0.5f;
    [FromLayout] private readonly float m_beforePrizeDelay = 0.5f, m_afterPrizeDelay = 0.5f;

    /// <summary>While one of these is running, the screen can't be closed.</summary>
    private Routine? m_introRoutine, m_progressRoutine;

    public IEnumerator IntroCR()
    {
        IsBusy = true;
        yield return Wait.Seconds(m_infoPopupDelay);
        IsBusy = false;

        var isClosed = false;
        m_activityInstance!.OpenInfoUI(() => isClosed = true);
        while (!isClosed)
            yield return null;
        m_introRoutine = null;
    }

    public IEnumerator AdvanceProgressCR(int from, int to, InventoryModifyingResponseMessage? answer)
    {
        while (m_introRoutine is not null)
            yield return null;
        IsBusy = true;
        yield return Wait.Seconds(m_startDelay);

        var template = m_activityTemplate!;
        var current = from;
        var end = template.GetLevelIndexForProgress(to);
        for (var level = template.GetLevelIndexForProgress(from) + 1; level <= end; level++)
        {
            if (m_entryList.GetEntry<TieredSpenderUIEntry>(level) is not { } row)
                continue;
            CenterOnReward(level, animate: true);
            yield return AnimateProgressCR(current, row.EntryProgress);
            current = row.EntryProgress;
            UpdateCurrentRewardText(level);
            row.SetComplete(true, animate: true);
            AudioManager.PlaySound("goal");
            yield return Wait.Seconds(m_beforePrizeDelay);

            RewardsUI.OpenUI(answer?.GetRewards($"{AccountingHelpers.ACTIVITY_REWARD}_{level}"));
            yield return null;
            while (BlockActivityManagerPopUps.IsBlocking)
                yield return null;
            yield return Wait.Seconds(m_afterPrizeDelay);
        }
        if (current != to)
            yield return AnimateProgressCR(current, to);
        IsBusy = false;
        m_progressRoutine = null;
    }

    /// <summary>Scrolls to a level one frame later, when the new rows have their positions.</summary>
    public IEnumerator CenterOnRewardCR(int index)
    {
        yield return null;
        CenterOnReward(index, animate: false);
    }

    private IEnumerator AnimateProgressCR(int from, int to)
    {
        UpdateProgressText(from);
        for (float elapsed = 0; elapsed < m_textUpdateTime;)
        {
            yield return null;
            elapsed += Clock.Delta;
            Show((int)MathF.Round(Smooth.Step(from, to, elapsed / m_textUpdateTime), MidpointRounding.ToEven));
        }
        Show(to);

        void Show(int progress)
        {
            UpdateProgressText(progress);
            UpdateFillBar(progress);
        }
    }
}
