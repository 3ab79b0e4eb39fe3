namespace MORV.Client;

/// <summary>A list of all dungeons of one kind.</summary>
public abstract class DungeonUI : Component
{
    private static readonly PrioritySorter Sorter = new();

    [FromLayout] private readonly EntryListElement m_listRoot = null!;

    /// <summary>The layout of an entry.</summary>
    [FromLayout] private readonly int m_entryTID;

    /// <summary>The layout of an entry for a dungeon that is only announced. 0 to use the usual one.</summary>
    [FromLayout] private readonly int m_futureContentEntryTID;

    [FromLayout] private readonly int m_tutorialTID;

    private List<DungeonTemplate> m_dungeonsList = [], m_listedDungeons = [];

    /// <summary>The same as <see cref="DungeonTypeData.Name"/>, by which saves identify the kind.</summary>
    public abstract string DungeonName { get; }

    /// <summary>The class of this kind's data.</summary>
    public abstract Type DungeonType { get; }

    /// <summary>Whether dungeons that are closed today are listed too.</summary>
    protected virtual bool ListsClosedDungeons => true;

    protected IReadOnlyList<DungeonEntry> Entries => m_listRoot.GetEntryList<DungeonEntry>();

    public static T? OpenUI<T>(int tid) where T : DungeonUI
    {
        var screen = UIManager.OpenTracked<T>(tid);
        screen?.Initialize();
        return screen;
    }

    public virtual void Initialize()
    {
        m_dungeonsList = GetDungeonTemplates();
        RefreshEntryList();
        TutorialQueue.TryQueue(m_tutorialTID);
    }

    public void RefreshEntryList()
    {
        m_listRoot.ClearEntries();
        CreateEntryList();
    }

    /// <summary>Returns the dungeons, sorted by priority.</summary>
    public List<DungeonTemplate> GetDungeonTemplates()
    {
        var dungeons = Session.DungeonSettings.GetAllDungeonsByType(Session.Loader, DungeonType);
        dungeons.Sort(Sorter);
        return dungeons;
    }

    public bool HasCompletedTutorial() => CoreManagers.FindManager<ITutorialService>()?.IsTutorialCompleteByTID(m_tutorialTID) == true;

    public void OnEnterDungeon(DungeonTemplate dungeon) => dungeon.OpenDifficultySelectionUI();

    public void CloseUI() => UIManager.CloseUI(this);

    [FromLayout]
    public void OnCloseUI() => CloseUI();

    protected override void OnActivated()
    {
        PlayerDataManager.Instance.MarkDungeonTypeResetSeen(DungeonName);
        Listen(Session, nameof(Session.OnDungeonsUpdated), OnDungeonsUpdated);

        // An event with additional attempts may have begun or ended.
        Listen(typeof(ActivityManager), nameof(ActivityManager.OnActivitiesUpdated), OnDungeonsUpdated);
    }

    private List<DungeonTemplate> FindListedDungeons() =>
        m_dungeonsList.FindAll(dungeon => ListsClosedDungeons || dungeon.EntryAllowed(Session, Session.UtcNow));

    /// <summary>Updates the list. Different dungeons may be open now, if the day has changed.</summary>
    protected virtual void OnDungeonsUpdated()
    {
        if (!FindListedDungeons().SequenceEqual(m_listedDungeons))
        {
            RefreshEntryList();
            return;
        }
        foreach (var entry in Entries)
            entry.Refresh(initializing: false);
    }

    private void CreateEntryList()
    {
        m_listedDungeons = FindListedDungeons();
        foreach (var dungeon in m_listedDungeons)
        {
            var entryTID = dungeon.FutureUnlock && m_futureContentEntryTID != tid.NULL ? m_futureContentEntryTID : m_entryTID;
            m_listRoot.AddEntry<DungeonEntry>(entryTID)?.Initialize(dungeon, OnEnterDungeon);
        }
    }

    /// <summary>Sorts dungeons by priority, then by id. Null comes first.</summary>
    public sealed class PrioritySorter : IComparer<DungeonTemplate?>
    {
        public int Compare(DungeonTemplate? a, DungeonTemplate? b) => a is null || b is null
            ? (a is not null).CompareTo(b is not null)
            : (a.SortPriority, a.TID).CompareTo((b.SortPriority, b.TID));
    }
}
