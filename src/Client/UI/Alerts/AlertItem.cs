namespace MORV.Client;

/// <summary>A badge. It shows the root of each group while that group is enabled and one of its alerts is on.</summary>
public partial class AlertItem : Component
{
    private readonly Dictionary<string, object?> m_alertNameToOptionalData = [];
    private readonly OrderedDictionary<Box, List<Group>> m_targetToGroups = [];
    private readonly List<bool> m_groupRegistered = [], m_groupActive = [];

    /// <summary>The names of the alerts that the badge listens to. If several groups have the same alert, its name is in the list several times.</summary>
    private readonly List<string> m_listenedTo = [];

    [FromLayout] private List<Group> m_alertGroups = [];

    private bool m_registered;

    public int GroupCount => m_alertGroups.Count;

    public IReadOnlyList<Group> Groups => m_alertGroups;

    public Group? GetGroup(int index) => m_alertGroups.ElementAtOrDefault(index);

    /// <summary>Whether there is such a group. Also enables groups that were added since the last call.</summary>
    public bool IsGroupIndexInRange(int index)
    {
        while (m_groupActive.Count < GroupCount)
        {
            m_groupActive.Add(true);
            m_groupRegistered.Add(false);
        }
        return index >= 0 && index < GroupCount;
    }

    public bool IsGroupActive(int index) => IsGroupIndexInRange(index) && m_groupActive[index];

    public bool IsGroupActive(Group group) => IsGroupActive(m_alertGroups.IndexOf(group));

    public bool IsAlertActive(string name) => AlertDispatcher.IsAlertActive(name, GetOptionalData(name));

    public object? GetOptionalData(string? name) => name is null ? null : m_alertNameToOptionalData.GetValueOrDefault(name);

    /// <summary>Enables or disables a group. The badge shows this after its next update.</summary>
    public void SetGroupActive(int index, bool active)
    {
        if (!IsGroupIndexInRange(index))
            return;

        m_groupActive[index] = active;
        if (m_registered && active)
            RegisterGroupAlerts(index);
        else if (m_registered)
            UnregisterGroupAlerts(index);
    }

    public void SetAllGroupsActive(bool active)
    {
        for (var index = 0; index < GroupCount; index++)
            SetGroupActive(index, active);
    }

    /// <summary>Sets what the badge is about, such as a hero's id. It is forgotten when the badge is switched off.</summary>
    public void SetOptionalData(object? data)
    {
        for (var index = 0; index < GroupCount; index++)
            SetOptionalData(data, index);
    }

    public void SetOptionalData(object? data, int index)
    {
        foreach (var name in GetGroup(index)?.Alerts ?? [])
            SetOptionalData(data, name);
    }

    public void SetOptionalData(object? data, string? name)
    {
        if (string.IsNullOrEmpty(name))
            return;

        var times = 0;
        while (StopListeningTo(name))
            times++;
        m_alertNameToOptionalData[name] = data;
        if (!m_registered)
            return;

        // Listen as often as before, but at least once.
        for (var i = 0; i < Math.Max(1, times); i++)
            ListenTo(name);
        UpdateState();
    }

    public void MarkActiveAlertsViewed()
    {
        for (var index = 0; index < GroupCount; index++)
            MarkGroupAlertsViewed(index, activeOnly: true);
    }

    /// <param name="activeOnly">Whether to skip the group if it is disabled.</param>
    public void MarkGroupAlertsViewed(int index, bool activeOnly)
    {
        if (activeOnly && !IsGroupActive(index))
            return;

        foreach (var name in GetGroup(index)?.Alerts ?? [])
            AlertDispatcher.MarkAlertViewed(name, GetOptionalData(name));
    }

    public void RegisterAlerts()
    {
        for (var index = 0; index < GroupCount; index++)
            RegisterGroupAlerts(index);
        m_registered = true;
    }

    public void UnregisterAlerts()
    {
        for (var index = 0; index < GroupCount; index++)
            UnregisterGroupAlerts(index);

        // The badge also listens to alerts of disabled groups if their data was set meanwhile.
        while (m_listenedTo.Count > 0)
            StopListeningTo(m_listenedTo[0]);
        m_registered = false;
    }

    public virtual void ShowAlert(Box? root, bool show) => root?.Owner.IsActive = show;

    public virtual void UpdateState()
    {
        foreach (var (root, groups) in m_targetToGroups)
            ShowAlert(root, groups.Exists(group => IsGroupActive(group) && group.Alerts.Any(IsAlertActive)));
    }

    protected virtual void OnAlertChanged(string name) => UpdateState();

    protected override void OnCreated()
    {
        m_alertGroups = m_alertGroups.ConvertAll(group => group.On(this));
        foreach (var sharing in m_alertGroups.Where(group => group.AlertRoot is not null).GroupBy(group => group.AlertRoot!))
            m_targetToGroups[sharing.Key] = [.. sharing];
    }

    protected override void OnActivated()
    {
        RegisterAlerts();
        UpdateState();
    }

    protected override void OnDeactivated()
    {
        UnregisterAlerts();
        m_alertNameToOptionalData.Clear();
        foreach (var root in m_targetToGroups.Keys)
            ShowAlert(root, false);
    }

    private void RegisterGroupAlerts(int index)
    {
        if (!IsGroupActive(index) || m_groupRegistered[index])
            return;

        foreach (var name in m_alertGroups[index].Alerts)
            ListenTo(name);
        m_groupRegistered[index] = true;
    }

    private void UnregisterGroupAlerts(int index)
    {
        if (!IsGroupIndexInRange(index) || !m_groupRegistered[index])
            return;

        foreach (var name in m_alertGroups[index].Alerts)
            StopListeningTo(name);
        m_groupRegistered[index] = false;
    }

    private void ListenTo(string name)
    {
        m_listenedTo.Add(name);
        AlertDispatcher.RegisterListener(name, GetOptionalData(name), OnAlertChanged);
    }

    /// <returns>False if the badge didn't listen to that alert.</returns>
    private bool StopListeningTo(string name)
    {
        if (!m_listenedTo.Remove(name))
            return false;

        AlertDispatcher.UnregisterListener(name, GetOptionalData(name), OnAlertChanged);
        return true;
    }
}
