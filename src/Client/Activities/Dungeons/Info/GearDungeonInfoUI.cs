namespace MORV.Client;

/// <summary>What a dungeon of the armoury holds on which day of the week.</summary>
public sealed class GearDungeonInfoUI : DungeonInfoUI
{
    public const string INV_ITEM_UI_MARKER = "GearDungeonInfo";

    private const int NUM_MYSTERY_GEAR_DESCRIPTORS = 6, DAYS = 7;

    private readonly List<int> m_descriptorTIDs = [];

    /// <summary>Two after each other show the same descriptor.</summary>
    private readonly List<EntryVisual> m_entries = [];

    /// <summary>For each weekday, Sunday first: today's is lit.</summary>
    private readonly List<SceneObject> m_highlights = [];

    private readonly CountdownTimer m_timeToNextDayText = null!;

    /// <summary>All dungeons of the armoury share it.</summary>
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
