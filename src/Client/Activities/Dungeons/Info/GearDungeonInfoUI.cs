namespace MORV.Client;

/// <summary>Shows what can be won in the armoury's dungeons on each day of the week.</summary>
public sealed class GearDungeonInfoUI : DungeonInfoUI
{
    public const string INV_ITEM_UI_MARKER = "GearDungeonInfo";

    private const int NUM_MYSTERY_GEAR_DESCRIPTORS = 6, DAYS = 7;

    [FromLayout] private readonly List<int> m_descriptorTIDs = [];

    /// <summary>Each descriptor is shown by two consecutive entries.</summary>
    [FromLayout] private readonly List<EntryVisual> m_entries = [];

    /// <summary>The highlight for each weekday, Sunday first. Only today's is shown.</summary>
    [FromLayout] private readonly List<SceneObject> m_highlights = [];

    [FromLayout] private readonly CountdownTimer m_timeToNextDayText = null!;

    /// <summary>The content is the same for all dungeons of the armoury.</summary>
    public override void Initialize(DungeonTemplate template)
    {
        var shown = AccountingHelpers.GetDisplayInfos(Session, m_descriptorTIDs);
        if (shown.Count == NUM_MYSTERY_GEAR_DESCRIPTORS)
        {
            foreach (var (entry, index) in m_entries.Take(2 * NUM_MYSTERY_GEAR_DESCRIPTORS).Zip(Enumerable.Range(0, int.MaxValue)))
                entry.Initialize(shown[index / 2], INV_ITEM_UI_MARKER);
        }
        Refresh();
    }

    public void Refresh()
    {
        var now = Session.UtcNow;
        m_timeToNextDayText.SetEndTime(now.Date.AddDays(1));
        if (m_highlights.Count != DAYS)
            return;
        foreach (var (day, highlight) in m_highlights.Index())
            highlight.IsActive = day == (int)now.DayOfWeek;
    }

    protected override void OnCreated() => m_timeToNextDayText.OnCountdownComplete = Refresh;
}
