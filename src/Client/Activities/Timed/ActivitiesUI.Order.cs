namespace MORV.Client;

// Which activities are listed, and in which order.
public sealed partial class ActivitiesUI
{
    /// <summary>An activity to be listed: either one that the service manages, or one that the client manages itself.</summary>
    public sealed class ActivityWrapper
    {
        public ActivityWrapper(MORVActivityInstance activity) => Instance = activity;

        public ActivityWrapper(ActivitySettings.ClientActivityListEntry entry) => ClientActivity = entry;

        public MORVActivityInstance? Instance { get; }

        public ActivitySettings.ClientActivityListEntry? ClientActivity { get; }

        [PublicAPI] public bool IsClientActivity => ClientActivity is not null;

        [PublicAPI] public bool IsActivityInstance => Instance is not null;

        /// <summary>Of each group, only one activity is listed. Activities of the client are groups of their own.</summary>
        public object Group => Instance?.Template?.GroupID ?? (object)this;

        public ClientActivityTemplate? LoadClientTemplate() =>
            ClientActivity is null ? null : Session.Loader.LoadAsset<ClientActivityTemplate>(ClientActivity.TID);
    }

    /// <summary>Sorts activities: those of the client first, then open ones, then by end time.</summary>
    public sealed class ActivityInstanceSorter : IComparer<ActivityWrapper?>
    {
        public int Compare(ActivityWrapper? left, ActivityWrapper? right) => KeyOf(left).CompareTo(KeyOf(right));

        private static (int Kind, bool IsClosed, DateTime End, bool HasEndedBefore) KeyOf(ActivityWrapper? row)
        {
            var now = Session.UtcNow;
            return row switch
            {
                { ClientActivity: { } entry } => (0, !entry.Enabled, row.LoadClientTemplate()?.GetEndTime(now) ?? DateTime.MaxValue, false),
                { Instance: { } activity } => (1, !activity.IsActive, activity.GetEndTime(now), activity.HasEndedBefore),
                _ => (2, false, default, false),
            };
        }
    }
}
