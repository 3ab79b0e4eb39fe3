namespace MORV.Client;

/// <summary>Tells the screens which runes hold in the rotating dungeons, and when others take their place.</summary>
[StartsWithGame]
public sealed class RotatingDungeonRuneManager : Singleton<RotatingDungeonRuneManager>
{
    private const float CHECK_RUNE_UPDATES_DELAY = 15, CHECK_NEAR_UPDATE_DELAY = 1;

    private int m_activeRuneSetTID;

    public event Action<DungeonRuneSet>? OnActiveRuneSetUpdated;

    /// <summary>Null until the first could be loaded.</summary>
    public DungeonRuneSet? ActiveRuneSet { get; private set; }

    public DateTime NextRuneSetUpdateTime { get; private set; }

    /// <summary>Below 0 before the first check.</summary>
    public float SecondsUntilNextRuneSetUpdate => (float)(NextRuneSetUpdateTime - Session.UtcNow).TotalSeconds;

    /// <summary>A developer's switch.</summary>
    public bool CSREnforceDungeonSchedule
    {
        get => Session.Switches.CSREnforceDungeonSchedule;
        set => Session.Switches.CSREnforceDungeonSchedule = value;
    }

    /// <summary>Also tells it of the set that holds now.</summary>
    public void RegisterRuneUpdateHandler(Action<DungeonRuneSet>? handler)
    {
        if (handler is null)
            return;
        if (ActiveRuneSet is not null)
            handler(ActiveRuneSet);
        OnActiveRuneSetUpdated += handler;
    }

    public void UnregisterRuneUpdateHandler(Action<DungeonRuneSet>? handler) => OnActiveRuneSetUpdated -= handler;

    /// <summary>The first so many of the active set.</summary>
    public void GetRunes(int runeCount, List<int> outRuneList)
    {
        outRuneList.Clear();
        ActiveRuneSet?.GetRunes(runeCount, outRuneList);
    }

    public void CheckForRuneSetUpdates()
    {
        NextRuneSetUpdateTime = Session.DungeonSettings.GetNextRuneUpdateTime(Session.UtcNow);
        UpdateRuneSet(Session.CurrentDungeonRuneSetTID);
    }

    /// <summary>One that can't be loaded leaves the last one in force, and is tried again.</summary>
    public void UpdateRuneSet(int runeSetTID)
    {
        if (tid.IsNull(runeSetTID) || ActiveRuneSet?.TID == runeSetTID)
            return;
        m_activeRuneSetTID = runeSetTID;
        if (Session.Loader.LoadAsset<DungeonRuneSet>(runeSetTID) is not { } runeSet)
            return;
        ActiveRuneSet = runeSet;
        OnActiveRuneSetUpdated?.Invoke(runeSet);
    }

    /// <summary>The service follows it only with its own developer switch.</summary>
    public void CSRSetActiveRuneSet(int runeSetTID)
    {
        Session.Switches.CSRRuneSetTID = runeSetTID;
        CheckForRuneSetUpdates();
    }

    public void CSRClearActiveRuneSet() => CSRSetActiveRuneSet(tid.NULL);

    protected override void OnCreateInstance()
    {
        SegmentationManager.OnSegmentsChanged += OnSegmentsChanged;
        Runnable.Run(CheckForRuneSetUpdatesCR(), "CheckForRotatingDungeonRuneSetUpdates");
    }

    private void OnSegmentsChanged() => UpdateRuneSet(m_activeRuneSetTID);

    private IEnumerator CheckForRuneSetUpdatesCR()
    {
        while (true)
        {
            if (SecondsUntilNextRuneSetUpdate >= CHECK_RUNE_UPDATES_DELAY)
            {
                yield return Wait.RealSeconds(CHECK_RUNE_UPDATES_DELAY);
                continue;
            }
            CheckForRuneSetUpdates();
            yield return Wait.Seconds(CHECK_NEAR_UPDATE_DELAY);
        }
    }
}
