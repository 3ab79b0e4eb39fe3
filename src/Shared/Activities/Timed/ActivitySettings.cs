namespace MORV.Shared;

/// <summary>The activities that the game knows, and which of them are to be had.</summary>
[CreateETLObjectType("activitysettings")]
public sealed class ActivitySettings : TemplateObject
{
    public static readonly int DefaultTID = tid.Of("settings/activities");

    [ReorderableListField] public List<ActivityListEntry> m_activityList = [];

    /// <summary>Those whose times the game works out itself.</summary>
    [ReorderableListField] public List<ClientActivityListEntry> m_clientActivityList = [];

    public IReadOnlyList<ActivityListEntry> Activities => m_activityList;

    public IReadOnlyList<ClientActivityListEntry> ClientActivityList => m_clientActivityList;

    /// <summary>Only among those that the service runs.</summary>
    public ActivityListEntry? GetActivity(int activityTID) => m_activityList.Find(entry => entry.m_tid == activityTID);

    public bool GetActivityEnabled(int activityTID) =>
        (GetActivity(activityTID) ?? m_clientActivityList.Find(entry => entry.m_tid == activityTID) as ListEntry)?.m_enabled == true;

    public abstract class ListEntry
    {
        [TemplateIDField(Required = true)] public int m_tid;
        public bool m_enabled = true;

        /// <summary>Why its button can't be used.</summary>
        public LocalizationText? m_lockedText;

        /// <summary>The property that switches it, as in <see cref="FeatureFlagTable"/>; none: nothing does.</summary>
        [FeatureFlagName] public string? m_featureFlag;

        public int TID => m_tid;
        public bool Enabled => m_enabled;
        public LocalizationText? LockedText => m_lockedText;
        public string? FeatureFlag => m_featureFlag;
    }

    public sealed class ActivityListEntry : ListEntry;

    public sealed class ClientActivityListEntry : ListEntry;
}
