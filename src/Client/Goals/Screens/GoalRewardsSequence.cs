namespace MORV.Client;

/// <summary>Shows the rewards of collected goals, on a screen for each.</summary>
internal sealed class GoalRewardsSequence() : RewardsUISequence(frameDelay: 1)
{
    private static readonly Queue<List<DisplayInfo>> sm_waiting = [];
    private static Routine? sm_running;

    static GoalRewardsSequence() => AppStatics.OnReset(() =>
    {
        sm_waiting.Clear();
        sm_running = null;
    });

    /// <summary>Whether it is waiting for the last answer or for the player.</summary>
    private static bool IsUnderWay => sm_running is { IsDone: false };

    public override bool HasMoreRewards => sm_waiting.Count > 0;

    public static void Show(List<DisplayInfo> rewards)
    {
        if (rewards.Count == 0)
            return;
        sm_waiting.Enqueue(rewards);
        if (!IsUnderWay)
            sm_running = Runnable.Run(ShowCR(), nameof(GoalRewardsSequence));
    }

    public override SequenceElement NextElement() => new(sm_waiting.Dequeue(), RewardsUI.Type.Treasure);

    /// <summary>Each goal is collected by a separate call, and the first screen opens after the last answer.</summary>
    private static IEnumerator ShowCR()
    {
        yield return Wait.Until(() => !ServiceManager.Instance.BlockingNetworkCommunicationsActive);
        yield return new GoalRewardsSequence().Start();
    }
}
