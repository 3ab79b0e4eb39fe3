namespace MORV.Client;

/// <summary>Tells the screens which runes are active in the rotating dungeons, and when they change.</summary>
[StartsWithGame]
public sealed class RotatingDungeonRuneManager : Singleton<RotatingDungeonRuneManager>
{
    private const float CHECK_RUNE_UPDATES_DELAY = 15, CHECK_NEAR_UPDATE_DELAY = 1;

    private int m_activeRuneSetTID;

    public event Action<DungeonRuneSet>? OnActiveRuneSetUpdated;

    /// <summary>Null until the first one was loaded.</summary>
    public DungeonRuneSet? ActiveRuneSet { get; private set; }

    public DateTime NextRuneSetUpdateTime { get; private set; }

    /// <summary>Negative before the first check.</summary>
    public float SecondsUntilNextRuneSetUpdate => (float)(NextRuneSetUpdateTime - Session.UtcNow).TotalSeconds;

    /// <summary>A developer's switch: whether dungeons keep to their schedule.</summary>
    public bool CSREnforceDungeonSchedule
    {
        get => Session.Switches.CSREnforceDungeonSchedule;
        set => Session.Switches.CSREnforceDungeonSchedule = value;
    }

    /// <summary>Subscribes to changes of the rune set, and calls the handler once with the current one.</summary>
    public void RegisterRuneUpdateHandler(Action<DungeonRuneSet>? handler)
    {
        if (handler is null)
            return;
        if (ActiveRuneSet is not null)
            handler(ActiveRuneSet);
        OnActiveRuneSetUpdated += handler;
    }

    public void UnregisterRuneUpdateHandler(Action<DungeonRuneSet>? handler) => OnActiveRuneSetUpdated -= handler;

    /// <summary>Fills the list with the first <paramref name="runeCount"/> runes of the active set.</summary>
    [PublicAPI]
    public void GetRunes(int runeCount, List<int> outRuneList)
    {
        outRuneList.Clear();
        ActiveRuneSet?.GetRunes(runeCount, outRuneList);
    }

    /// <summary>Counts down to the next change, and then to the one after it. The runes may stay the same.</summary>
    public void ShowNextUpdate(CountdownTimer timer)
    {
        timer.OnCountdownComplete = () =>
        {
            CheckForRuneSetUpdates();
            ShowNextUpdate(timer);
        };
        timer.SetEndTime(NextRuneSetUpdateTime);
    }

    public void CheckForRuneSetUpdates()
    {
        NextRuneSetUpdateTime = Session.DungeonSettings.GetNextRuneUpdateTime(Session.UtcNow);
        UpdateRuneSet(Session.CurrentDungeonRuneSetTID);
    }

    /// <summary>Switches to another rune set. If it can't be loaded, the previous one stays active, and loading is tried again later.</summary>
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

    /// <summary>Overrides the rune set. The service only accepts this if its own developer switch is on.</summary>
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
            if (SecondsUntilNextRuneSetUpdate >= CHECK_RUNE_UPDATES_DELAY
                && !ClockBounds.IsAhead(NextRuneSetUpdateTime, Session.DungeonSettings.GetNextRuneUpdateTime(Session.UtcNow)))
            {
                yield return Wait.RealSeconds(CHECK_RUNE_UPDATES_DELAY);
                continue;
            }
            CheckForRuneSetUpdates();
            yield return Wait.Seconds(CHECK_NEAR_UPDATE_DELAY);
        }
    }
}
