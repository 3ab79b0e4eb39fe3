using Platform.Goals;
using static MORV.Shared.GoalSettings;

namespace MORV.Client;

/// <summary>Announces completed goals. One goal at a time can wait for a moment when nothing else is going on.</summary>
[StartsWithGame]
public sealed class GoalToaster : Singleton<GoalToaster>
{
    private static readonly HashSet<GoalType> sm_toastableTypes =
        [GoalType.Guiding, GoalType.Monthly, GoalType.Weekly, GoalType.Daily, GoalType.Guild];

    private MORVGoalInstance? m_nextGoalToast;

    public MORVGoalInstance? NextGoalToast => m_nextGoalToast;

    /// <summary>
    /// If two goals are waiting, only the one whose kind comes later in <c>GoalType</c> is announced. A guiding goal that isn't the current
    /// one is never announced, because the player would find it locked.
    /// </summary>
    public void OnGoalCompleted(GoalInstance goal)
    {
        if (goal is MORVGoalInstance { Collected: false } completed && sm_toastableTypes.Contains(completed.Type) && completed.IsAvailable(Session)
            && (m_nextGoalToast is null || completed.Type > m_nextGoalToast.Type))
            m_nextGoalToast = completed;
    }

    public void TryPopToast()
    {
        if (m_nextGoalToast is not { } goal || !CanPopToast())
            return;
        m_nextGoalToast = null;

        // It may have been collected meanwhile, or its round may be over.
        if (!goal.Collected && MORVGoalManager.Instance.RegisteredGoals.Contains(goal))
            PopToast(goal);
    }

    public bool CanPopToast() => !BlockGoalToasterPopUps.IsBlocking
        && RequirementsHelper.TestRequirement(Session.GameSettings.GoalToastEnabledRequirementsTID, new(Session));

    /// <summary>Announces a goal at once, whatever is going on.</summary>
    public void PopToast(MORVGoalInstance goal) => GoalToastUI.OpenUI(goal);

    protected override void OnCreateInstance()
    {
        MORVGoalManager.Instance.RegisterGoalCompletedEvent(OnGoalCompleted);
        PlayerDataManager.Instance.OnCachedDataCleared += () => m_nextGoalToast = null;
    }
}
