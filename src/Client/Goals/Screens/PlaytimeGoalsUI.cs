using static MORV.Shared.GoalSettings;

namespace MORV.Client;

/// <summary>The screen with the rewards for the time that the player has spent playing.</summary>
public sealed class PlaytimeGoalsUI : Component
{
    [FromLayout] private readonly SceneObject? m_entryAnchor;
    [FromLayout] private readonly int m_entryTID;
    [FromLayout] private readonly Label m_nextRewardTimeText = null!, m_resetsInTimeText = null!, m_allGoalsCompleteText = null!;

    private readonly List<PlaytimeGoalEntry> m_entries = [];
    private Routine? m_refreshAfterPress;

    /// <param name="openToTab">Ignored, because the screen has only one tab.</param>
    public static PlaytimeGoalsUI? OpenUI(GoalType openToTab) =>
        UIManager.OpenTracked<PlaytimeGoalsUI>(MORVUISettings.Instance.PlaytimeGoalsUITID);

    public void Refresh()
    {
        RecreateGoalEntries();
        MORVGoalManager.Instance.UpdatePlaytimeText(m_nextRewardTimeText, m_allGoalsCompleteText, "AMT");
        m_resetsInTimeText.SetMadlibArgs("AMT",
            () => Session.LocSettings.GenerateTimeTextForSeconds(MORVGoalManager.Instance.GetResetTimeRemaining(GoalType.Playtime)));
    }

    public void RecreateGoalEntries()
    {
        m_entries.ForEach(entry => entry.Owner.Destroy());
        m_entries.Clear();
        if (m_entryAnchor is null)
            return;
        foreach (var goal in MORVGoalManager.Instance.GetGoalsByType(GoalType.Playtime))
        {
            if (AssetCacher.Instance.InstantiateComponent<PlaytimeGoalEntry>(m_entryTID, m_entryAnchor) is not { } entry)
                continue;
            entry.Owner.Name = goal.Template!.name;
            entry.Initialize(goal, null, null);
            m_entries.Add(entry);
        }
    }

    public void CloseUI() => UIManager.CloseUI(this);

    /// <summary>Refreshes the screen once no button is being pressed, because all rows are recreated, and the click would be lost.</summary>
    public void OnPlaytimeUpdated(int newPlaytime)
    {
        if (!PopUpQueue.IsPressUnderWay)
            Refresh();
        else if (m_refreshAfterPress is null or { IsDone: true })
            m_refreshAfterPress = StartRoutine(RefreshAfterPressCR());
    }

    [FromLayout]
    public void OnCloseUI() => CloseUI();

    protected override void OnActivated()
    {
        ResourcesUI.PushResourcesState(this, MORVUISettings.Instance.GoalsResourcesState);
        MORVGoalManager.Instance.RegisterPlaytimeUpdateEvent(OnPlaytimeUpdated);
        Refresh();
    }

    protected override void OnDeactivated()
    {
        ResourcesUI.PopResourcesState(this);
        if (MORVGoalManager.HasInstance)
            MORVGoalManager.Instance.UnregisterPlaytimeUpdateEvent(OnPlaytimeUpdated);
    }

    private IEnumerator RefreshAfterPressCR()
    {
        yield return Wait.Until(static () => !PopUpQueue.IsPressUnderWay);
        Refresh();
    }
}

/// <summary>One playing time to reach.</summary>
public sealed class PlaytimeGoalEntry : GoalEntry
{
    public override void UpdateRewardsList(bool collected) => ShowFirstReward<AppearanceDisplayInfo>(ActiveGoal?.Asset, collected);
}
