using Platform.Goals;
using static MORV.Shared.GoalSettings;

namespace MORV.Client;

/// <summary>The screen with the player's goals, with a tab for each kind.</summary>
public sealed class GoalsUI : TabbedUI
{
    [FromLayout] private readonly int m_entryTID;
    [FromLayout] private readonly Label m_resetTimerText = null!;
    [FromLayout] private readonly bool m_canInspectRewards = true;
    [FromLayout] private readonly Button? m_collectAllButton;
    [FromLayout] private readonly GoalEntryHeader m_header = null!;
    [FromLayout] private readonly SceneObject m_noGoals = null!;

    private GoalType m_goalType = GoalType.Daily;
    private TimerAbsolute? m_timeUpdateTimer;
    private GoalTabContents? m_currGoalsTab;

    /// <summary>-1 if the tab has just been opened.</summary>
    private double m_prevResetTime = -1;

    private bool m_resetInProgress;

    public int EntryTID => m_entryTID;

    public bool CanInspectRewards => m_canInspectRewards;

    public GoalTabContents? CurrTabContents => m_currGoalsTab;

    public static GoalsUI? OpenUI(GoalType openToTab) => OpenUI(MORVUISettings.Instance.DailyGoalsUITID, openToTab);

    /// <returns>Null if the screen can't be opened.</returns>
    public static GoalsUI? OpenUI(int goalsUITID, GoalType openToTab)
    {
        var screen = UIManager.OpenTracked<GoalsUI>(goalsUITID);
        screen?.Initialize(null);
        screen?.SetTab(openToTab);
        return screen;
    }

    public override void Initialize(string? name)
    {
        m_header.Initialize(null, this, null);
        base.Initialize(name);
    }

    public override void Refresh()
    {
        base.Refresh();
        m_header.Refresh();
        ShowCollectAll();
    }

    /// <summary>Does nothing if this screen has no tab for that kind.</summary>
    public void SetTab(GoalType goalType)
    {
        if (FindTab(goalType) is not { } entry)
            return;
        SetSelectedMenu(entry);
        SetTab((GoalTabContents)entry.Contents!);
    }

    public void SetTab(GoalTabContents? goalsTab)
    {
        m_currGoalsTab = goalsTab ?? m_currGoalsTab;
        goalsTab?.OnSelect();
    }

    public MenuPanelEntry? FindTab(GoalType goalType) =>
        MenuPanelEntries.FirstOrDefault(entry => (entry.Contents as GoalTabContents)?.GoalType == goalType);

    public void OnTabContentsShown(GoalTabContents tabContents)
    {
        m_currGoalsTab = tabContents;
        m_prevResetTime = -1;
        m_goalType = tabContents.GoalType;
        m_noGoals.IsActive = tabContents.NumEntries < 1;
        m_header.Owner.IsActive = tabContents.NumEntries > 0;
        m_header.Initialize(tabContents.CompleteAllGoalInstance, this, tabContents);
        ShowCollectAll();
        RestartUpdateTimer();
    }

    public void RestartUpdateTimer()
    {
        StopUpdateTimer();
        m_timeUpdateTimer = new(recurring: true, _ => UpdateTimeText(), duration: 1);
        UpdateTimeText();
    }

    [PublicAPI]
    public void OnCollectClicked()
    {
        m_header.OnCollectButton();
        Refresh();
    }

    [FromLayout]
    public void OnCollectAllClicked()
    {
        m_currGoalsTab?.CollectAll();
        Refresh();
    }

    [FromLayout]
    public void OnCloseUI()
    {
        foreach (var entry in MenuPanelEntries.SelectMany(menu => (menu.Contents as GoalTabContents)?.Entries ?? []))
            entry.OnParentClosed();
        UIManager.CloseUI(this);
    }

    protected override void OnActivated()
    {
        ResourcesUI.PushResourcesState(this, MORVUISettings.Instance.GoalsResourcesState);
        Listen(Session.GoalSystem, nameof(GoalSystemState.OnGoalCollected), (Action<GoalInstance>)OnGoalCollected);
        Listen(Session, nameof(Session.OnGoalsRefreshed), OnGoalsRefreshed);
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        ResourcesUI.PopResourcesState(this);
        StopUpdateTimer();
        m_resetInProgress = false;
        m_currGoalsTab = null;
    }

    private void OnGoalsRefreshed()
    {
        if (m_currGoalsTab is not { } tab)
            return;
        tab.Reset(markAlertsSeen: true);
        OnTabContentsShown(tab);
    }

    /// <summary>Shows the button for collecting all goals. If the reward for the whole page can be collected, only that is highlighted.</summary>
    private void ShowCollectAll()
    {
        m_collectAllButton?.Owner.IsActive = m_currGoalsTab?.CanClaimAll() == true;
        m_collectAllButton?.Style = m_header.ActiveGoalRewardsCollectable ? "secondary" : "primary";
    }

    /// <summary>If the goals of this kind are never reset, a collected one may be followed by others.</summary>
    private void OnGoalCollected(GoalInstance goal)
    {
        if (!Session.GoalSaveData.HasResetTime(m_goalType))
            MORVGoalManager.Instance.CheckForGoalsUpdate();
    }

    private void UpdateTimeText()
    {
        var remaining = MORVGoalManager.Instance.GetResetTimeRemaining(m_goalType);
        m_resetTimerText.Owner.IsActive = m_goalType == GoalType.Daily;
        m_resetTimerText.SetMadlibArgs("TIME", () => Session.LocSettings.GenerateTimeTextForSeconds(remaining));
        if (remaining <= 0 && m_goalType == GoalType.Daily && !m_resetInProgress)
        {
            m_resetInProgress = true;
            MORVGoalManager.Instance.CheckForGoalsUpdate(() => m_resetInProgress = false);
        }
        else if (m_prevResetTime > 0 && remaining > m_prevResetTime)
        {
            Refresh();
        }
        m_prevResetTime = remaining;
    }

    private void StopUpdateTimer()
    {
        m_timeUpdateTimer?.RemoveFromProcessing();
        m_timeUpdateTimer = null;
    }
}
