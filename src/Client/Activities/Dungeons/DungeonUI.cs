namespace MORV.Client;

/// <summary>The dungeons of one kind, side by side.</summary>
public abstract class DungeonUI : Component
{
    private static readonly PrioritySorter Sorter = new();

    private readonly EntryListElement m_listRoot = null!;

    /// <summary>For a dungeon that is only announced there may be another layout.</summary>
    private readonly int m_entryTID, m_futureContentEntryTID;

    private readonly int m_tutorialTID;
    private List<DungeonTemplate> m_dungeonsList = [], m_listedDungeons = [];

    /// <summary>As <see cref="DungeonTypeData.Name"/>: saves know the kind by it.</summary>
    public abstract string DungeonName { get; }

    /// <summary>The class of the kind.</summary>
    public abstract Type DungeonType { get; }

    /// <summary>A developer, or the kind itself, shows also what is closed today.</summary>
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

    /// <summary>By their priority.</summary>
    public List<DungeonTemplate> GetDungeonTemplates()
    {
        var dungeons = Session.DungeonSettings.GetAllDungeonsByType(Session.Loader, DungeonType);
        dungeons.Sort(Sorter);
        return dungeons;
    }

    public bool HasCompletedTutorial() => CoreManagers.FindManager<ITutorialService>()?.IsTutorialCompleteByTID(m_tutorialTID) == true;

    public void OnEnterDungeon(DungeonTemplate dungeon) => dungeon.OpenDifficultySelectionUI();

    public void CloseUI() => UIManager.CloseUI(this);

    public void OnCloseUI() => CloseUI();

    protected override void OnActivated()
    {
        PlayerDataManager.Instance.MarkDungeonTypeResetSeen(DungeonName);
        Listen(Session, nameof(Session.OnDungeonsUpdated), OnDungeonsUpdated);

        // An event that gives more tries has begun or ended.
        Listen(typeof(ActivityManager), nameof(ActivityManager.OnActivitiesUpdated), OnDungeonsUpdated);
    }

    private List<DungeonTemplate> FindListedDungeons() =>
        m_dungeonsList.FindAll(dungeon => ListsClosedDungeons || dungeon.EntryAllowed(Session, Session.UtcNow));

    /// <summary>The day may have turned, and others are open now.</summary>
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

    /// <summary>What is missing comes first; dungeons of one priority by their ids.</summary>
    public sealed class PrioritySorter : IComparer<DungeonTemplate?>
    {
        public int Compare(DungeonTemplate? a, DungeonTemplate? b) => a is null || b is null
            ? (a is not null).CompareTo(b is not null)
            : (a.SortPriority, a.TID).CompareTo((b.SortPriority, b.TID));
    }
}
