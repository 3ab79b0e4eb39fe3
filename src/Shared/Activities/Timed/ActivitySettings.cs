namespace MORV.Shared;

/// <summary>The game's activities, and which of them are enabled.</summary>
[CreateETLObjectType("activitysettings")]
public sealed class ActivitySettings : TemplateObject
{
    public static readonly int DefaultTID = tid.Of("settings/activities");

    [ReorderableListField] public List<ActivityListEntry> m_activityList = [];

    /// <summary>Activities whose times are calculated by the game itself.</summary>
    [ReorderableListField] private readonly List<ClientActivityListEntry> m_clientActivityList = [];

    public IReadOnlyList<ActivityListEntry> Activities => m_activityList;

    public IReadOnlyList<ClientActivityListEntry> ClientActivityList => m_clientActivityList;

    /// <summary>Returns an activity that is run by the service, or null.</summary>
    public ActivityListEntry? GetActivity(int activityTID) => m_activityList.Find(entry => entry.TID == activityTID);

    public bool GetActivityEnabled(int activityTID) =>
        (GetActivity(activityTID) ?? m_clientActivityList.Find(entry => entry.TID == activityTID) as ListEntry)?.Enabled == true;

    public abstract class ListEntry
    {
        [TemplateIDField(Required = true)] public int m_tid;
        public bool m_enabled = true;

        /// <summary>Says why the activity's button can't be used.</summary>
        private readonly LocalizationText? m_lockedText;

        /// <summary>The <see cref="FeatureFlagTable"/>'s name for the property that switches the activity; null if none does.</summary>
        [FeatureFlagName] public string? m_featureFlag;

        public int TID => m_tid;
        public bool Enabled => m_enabled;
        public LocalizationText? LockedText => m_lockedText;
        public string? FeatureFlag => m_featureFlag;
    }

    public sealed class ActivityListEntry : ListEntry;

    public sealed class ClientActivityListEntry : ListEntry;
}
