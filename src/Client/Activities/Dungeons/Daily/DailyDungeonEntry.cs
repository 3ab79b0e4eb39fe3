namespace MORV.Client;

/// <summary>A dungeon that is only open on certain days, with its rewards.</summary>
/// <param name="uiMarker">The name of the place where the rewards are shown.</param>
public abstract class DailyDungeonEntry(string uiMarker) : DungeonEntry
{
    [FromLayout] private readonly DisplayInfoListVisual m_unlockedLootAnchor = null!, m_lockedLootAnchor = null!;

    protected virtual int MaxNumLootEntries => 1;

    /// <summary>The dungeon is also locked on days when it's closed.</summary>
    public override bool IsUnlockedInUI(GameSession session) =>
        base.IsUnlockedInUI(session) && Template!.EntryAllowed(session, session.UtcNow);

    public override void Refresh(bool initializing)
    {
        var wasUnlocked = IsUnlocked;
        base.Refresh(initializing);
        if (Template is not null && (initializing || IsUnlocked != wasUnlocked))
            RecreateLootEntries();
    }

    public void RecreateLootEntries()
    {
        m_unlockedLootAnchor.Clear();
        m_lockedLootAnchor.Clear();
        var loot = AccountingHelpers.GetDisplayInfos(Session, Template!.RewardPanelInfoTIDs.Take(MaxNumLootEntries));
        (IsUnlocked ? m_unlockedLootAnchor : m_lockedLootAnchor).Initialize(loot, uiMarker);
    }
}

public sealed class BossBattleDungeonEntry() : DailyDungeonEntry(INV_ITEM_UI_MARKER)
{
    public const string INV_ITEM_UI_MARKER = nameof(BossBattleDungeonEntry);

    [FromLayout] private readonly int m_maxNumLootEntries = 3;

    protected override int MaxNumLootEntries => m_maxNumLootEntries;
}

/// <summary>A dungeon of the hero arena. It can be announced before it opens.</summary>
public sealed class HeroArenaDungeonEntry() : DailyDungeonEntry(INV_ITEM_UI_MARKER)
{
    public const string INV_ITEM_UI_MARKER = nameof(HeroArenaDungeonEntry);

    [FromLayout] private readonly CountdownTimer m_activityCountdownText = null!;

    private bool IsAnnounced => Template is { GroupID: DungeonTypeData.HERO_ARENA_ACTIVITY_GROUP_ID };

    private bool IsStillToCome => IsAnnounced && Template!.GetSecondsUntilScheduledStartTime(Session.UtcNow) > 0;

    public override void Refresh(bool initializing)
    {
        base.Refresh(initializing);
        m_activityCountdownText.Owner.IsActive = IsStillToCome;
        if (IsStillToCome)
            m_activityCountdownText.SetEndTime(TimeHelpers.DateTimeForUnixSeconds(Template!.m_scheduleStartTime));
    }

    public override void OnEnterButtonLockedClicked()
    {
        if (IsStillToCome)
            HeroArenaActivityLockedUI.OpenUI(Template!);
        else if (IsAnnounced)
            MessageBox.OK(Session.LocSettings.ThisHeroArenaLockedText);
        else
            base.OnEnterButtonLockedClicked();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        m_activityCountdownText.OnCountdownComplete = () => Refresh(initializing: false);
    }
}
