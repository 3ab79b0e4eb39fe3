namespace MORV.Client;

/// <summary>The details of a guiding goal.</summary>
public sealed class GuidingGoalsInspectorUI : Component
{
    [FromLayout] private readonly GoalsRewardEntry m_reward = null!;
    [FromLayout] private readonly Label m_goalTitle = null!, m_goalDescription = null!;
    [FromLayout] private readonly SceneObject m_go = null!;

    /// <summary>Stored here because the row may be given a different goal while this screen is open.</summary>
    private MORVGoalInstance m_goalInstance = null!;

    public static GuidingGoalsInspectorUI? OpenUI(GuidingGoalsEntry guidingGoalsEntry)
    {
        var screen = UIManager.OpenTracked<GuidingGoalsInspectorUI>(MORVUISettings.Instance.GuidingGoalsInspectorUITID);
        screen?.Initialize(guidingGoalsEntry);
        return screen;
    }

    public void Initialize(GuidingGoalsEntry guidingGoalsEntry)
    {
        m_goalInstance = guidingGoalsEntry.Goal!;
        var target = m_goalInstance.DisplayTarget;
        var values = MadlibBlock.With("AMT", target).AddArg("CUR", Math.Min(m_goalInstance.DisplayProgress, target)).AddArg("MAX", target);
        m_goalInstance.Template!.ProgressCounter?.AddMadlibs(values);
        m_goalTitle.SetText(m_goalInstance.Title, values);
        m_goalDescription.SetText(m_goalInstance.Template.ExtendedDescription, values);
        m_go.IsActive = m_goalInstance.CanGoToProgressLocation();
        RefreshReward();
    }

    public void RefreshReward()
    {
        List<DisplayInfo> rewards = [];
        m_goalInstance.GetRewardDisplayInfo(new(Session), rewards);
        m_reward.Initialize(rewards.FirstOrDefault() as MORVDisplayInfo, null);
    }

    [FromLayout]
    public void OnClickGo()
    {
        GuidingGoalsUI.LeaveFor(m_goalInstance);
        UIManager.CloseUI(this);
    }

    [FromLayout]
    private void OnCloseClicked() => UIManager.CloseUI(this);
}
