namespace MORV.Client;

// What is a row, and which comes first.
public sealed partial class ActivitiesUI
{
    /// <summary>A row to be: an activity that the service runs, or one that the game works out itself.</summary>
    public sealed class ActivityWrapper
    {
        public ActivityWrapper(MORVActivityInstance activity) => Instance = activity;

        public ActivityWrapper(ActivitySettings.ClientActivityListEntry entry) => ClientActivity = entry;

        public MORVActivityInstance? Instance { get; }

        public ActivitySettings.ClientActivityListEntry? ClientActivity { get; }

        public bool IsClientActivity => ClientActivity is not null;

        public bool IsActivityInstance => Instance is not null;

        public bool IsOpen => Instance?.IsActive ?? LoadClientTemplate()?.IsLocked() == false;

        /// <summary>Of one that is still to come, as its countdown says. What waits for a board of the campaign comes after all others.</summary>
        public (int Board, DateTime Begins) Turn => Instance is { } activity
            ? (Session.BoardSettings.m_campaignBoardTIDs.IndexOf(ActivityEntry.FindBoardBefore(activity)?.TID ?? tid.NULL),
                activity.GetNextStartTime(Session.UtcNow))
            : (-1, LoadClientTemplate()?.GetNextStartTime(Session.UtcNow) ?? DateTime.MaxValue);

        /// <summary>Rows of one group stand for each other. Those of the game's own never do.</summary>
        public object Group => Instance?.Template?.GroupID ?? (object)this;

        public ClientActivityTemplate? LoadClientTemplate() =>
            ClientActivity is null ? null : Session.Loader.LoadAsset<ClientActivityTemplate>(ClientActivity.TID);
    }

    /// <summary>The game's own come first; among equals what is open, and then what ends first.</summary>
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
