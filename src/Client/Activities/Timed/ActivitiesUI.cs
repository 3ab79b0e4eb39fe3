namespace MORV.Client;

/// <summary>
/// The list of this week's activities: those that are open, and those that come next. It shows only the most important one of each group.
/// </summary>
public sealed partial class ActivitiesUI : Component
{
    [FromLayout] private readonly SceneObject m_entryParent = null!, m_noEntriesAnchor = null!;
    [FromLayout, TemplateIDField] private readonly int m_entryTID, m_clientEntryTID;

    private readonly List<ActivityEntry> m_entries = [];
    private readonly List<ClientActivityEntry> m_clientEntries = [];

    public static ActivitiesUI? OpenUI()
    {
        var screen = UIManager.OpenTracked<ActivitiesUI>(MORVUISettings.Instance.ActivitiesUITID);
        screen?.Initialize();
        return screen;
    }

    public void Initialize() => Refresh();

    public void Refresh()
    {
        RecreateEntries();
        RefreshLockableButtons();
    }

    public void RecreateEntries()
    {
        DestroyEntries();
        CreateEntries();
    }

    public void DestroyEntries()
    {
        GameObjectPool.ReleaseAllToPool(m_entries);
        GameObjectPool.ReleaseAllToPool(m_clientEntries);
    }

    public void RefreshLockableButtons()
    {
        m_entries.ForEach(entry => entry.RefreshLockableButton());
        m_clientEntries.ForEach(entry => entry.RefreshLockableButton());
    }

    public void OnActivitiesUpdated() => Refresh();

    public void OnRefreshLockableButtons(bool isOn) => RefreshLockableButtons();

    public void OnTieredLockableButtons(bool isOn) => CloseUnless<TieredSpenderUI>(isOn);

    public void OnBuildAnOfferLockableButtons(bool isOn) => CloseUnless<BuildAnOfferUI>(isOn);

    public void CreateEntries()
    {
        var rows = FindRows(Session.UtcNow);
        rows.ForEach(Create);
        m_noEntriesAnchor.IsActive = rows.Count == 0;

        // The first open activity is highlighted as the next thing to do. Those of which only the results are left don't count.
        var buttons = m_entryParent.All<LockableActivityButton>();
        var next = buttons.FirstOrDefault(button => button.GetLockState() == LockableHomeButton.LockState.Unlocked);
        foreach (var button in buttons)
            button.SetNext(button == next);
    }

    protected override void OnActivated()
    {
        Listen(typeof(ActivityManager), nameof(ActivityManager.OnActivitiesUpdated), OnActivitiesUpdated);
        Listen(typeof(MORVActivityManager), nameof(MORVActivityManager.OnPvPTournamentsHostUpdated), OnActivitiesUpdated);
        foreach (var featureSwitch in (string[])[
            nameof(CMAControlledFeatures.OnLootLagoonEnabledStateChanged), nameof(CMAControlledFeatures.OnTwilightHallsEnabledStateChanged),
            nameof(CMAControlledFeatures.OnTournamentsEnabledChanged)])
        {
            Listen(Session.CMAControlledFeatures, featureSwitch, OnRefreshLockableButtons);
        }
        foreach (var featureSwitch in (string[])[
            nameof(CMAControlledFeatures.OnTieredSpenderNewEnabledStateChanged), nameof(CMAControlledFeatures.OnTieredSpenderAEnabledStateChanged),
            nameof(CMAControlledFeatures.OnTieredSpenderBEnabledStateChanged), nameof(CMAControlledFeatures.OnTieredSpenderCEnabledStateChanged)])
        {
            Listen(Session.CMAControlledFeatures, featureSwitch, OnTieredLockableButtons);
        }
        Listen(Session.CMAControlledFeatures, nameof(CMAControlledFeatures.OnBuildAnOfferValidationEnabledStateChanged), OnBuildAnOfferLockableButtons);
    }

    protected override void OnDeactivated() => DestroyEntries();

    /// <summary>Closes a screen whose feature was switched off.</summary>
    private void CloseUnless<T>(bool isOn) where T : Component
    {
        if (!isOn)
            UIManager.CloseUI(UIManager.Instance.GetUI<T>());
        RefreshLockableButtons();
    }

    private void Create(ActivityWrapper row)
    {
        if (row.Instance is { } activity && GameObjectPool.GetFromPool<ActivityEntry>(m_entryTID, m_entryParent) is { } entry)
        {
            entry.Owner.IsActive = true;
            entry.Initialize(activity);
            m_entries.Add(entry);
        }
        else if (row.LoadClientTemplate() is { } template
            && GameObjectPool.GetFromPool<ClientActivityEntry>(EntryOf(template), m_entryParent) is { } clientEntry)
        {
            clientEntry.Owner.IsActive = true;
            clientEntry.Initialize(template, refreshCallback: null);
            m_clientEntries.Add(clientEntry);
        }
    }

    /// <summary>Returns the entry's layout, as some activities have their own.</summary>
    private int EntryOf(ClientActivityTemplate template) =>
        template.OverrideActivityEntryTID != tid.NULL ? template.OverrideActivityEntryTID : m_clientEntryTID;

    private static List<ActivityWrapper> FindRows(DateTime utcNow)
    {
        var settings = Session.ActivitySettings;
        var state = Session.ActivityState;
        var timed = settings.Activities.Where(entry => entry.Enabled)
            .Select(entry => state.GetActivity(entry.TID)).OfType<MORVActivityInstance>()
            .Where(activity => activity.CouldParticipateIfActive(state)
                && (activity.IsActive || activity.IsNextStartTimeAvailable(utcNow) || activity.IsTimeToReveal(utcNow)))
            .Select(activity => new ActivityWrapper(activity));
        var own = settings.ClientActivityList.Where(entry => entry.Enabled).Select(entry => new ActivityWrapper(entry))
            .Where(row => row.LoadClientTemplate() is { } template
                && (template.IsNextStartTimeAvailable(utcNow) || template.IsTimeToReveal(utcNow)));
        return [.. own.Concat(timed).Order(new ActivityInstanceSorter()).DistinctBy(row => row.Group)];
    }

    [FromLayout]
    private void OnCloseClicked() => UIManager.CloseUI(this);
}

[Opens(HomePhase.Destination.Activities)]
internal sealed class ActivitiesDestination : IHomeDestination
{
    public void Open(HomePhaseDestinationInfo info) => ActivitiesUI.OpenUI();
}
