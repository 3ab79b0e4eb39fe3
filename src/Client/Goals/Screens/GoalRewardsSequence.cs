namespace MORV.Client;

/// <summary>Shows what collected goals have brought, one after another.</summary>
internal sealed class GoalRewardsSequence() : RewardsUISequence(frameDelay: 1)
{
    private static readonly Queue<List<DisplayInfo>> sm_waiting = [];
    private static Routine? sm_running;

    static GoalRewardsSequence() => AppStatics.OnReset(() =>
    {
        sm_waiting.Clear();
        sm_running = null;
    });

    protected override bool HasMoreRewards => sm_waiting.Count > 0;

    public static void Show(List<DisplayInfo> rewards)
    {
        sm_waiting.Enqueue(rewards);
        if (sm_running is not { IsDone: false })
            sm_running = new GoalRewardsSequence().Start();
    }

    protected override SequenceElement NextElement() => new(sm_waiting.Dequeue(), RewardsUI.Type.Treasure);
}
