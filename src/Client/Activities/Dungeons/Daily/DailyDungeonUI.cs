namespace MORV.Client;

/// <summary>A list of dungeons of which a different one is open each day. They share their attempts, so the screen shows them only once.</summary>
public abstract class DailyDungeonUI : DungeonUI
{
    [FromLayout] private readonly Label m_attemptsText = null!;
    [FromLayout] private readonly CountdownTimer m_attemptsResetText = null!;
    [FromLayout] private readonly SceneObject m_addAttemptsButton = null!;
    [FromLayout] private readonly ScrollView m_scrollRect = null!;

    /// <summary>The dungeon that is open today, otherwise the first one. Null if there are no dungeons.</summary>
    private DungeonTemplate? Today
    {
        get
        {
            var dungeons = GetDungeonTemplates();
            return dungeons.Find(dungeon => !dungeon.FutureUnlock && dungeon.EntryAllowed(Session, Session.UtcNow)) ?? dungeons.FirstOrDefault();
        }
    }

    public override void Initialize()
    {
        base.Initialize();
        Refresh();
        if (Entries.FirstOrDefault(entry => entry.IsUnlockedInUI(Session)) is { Owner.Box: { } today })
            m_scrollRect.CenterToItem(today);
    }

    public void Refresh()
    {
        var today = Today;
        m_addAttemptsButton.IsActive = today is not null
            && VipProgressionCostTemplate.GetNextLevelWithAdditionalAttempts(Session, today) != VipProgressionCostTemplate.NO_LEVEL;
        if (today is null)
            return;
        today.ShowTries(m_attemptsText);
        m_attemptsResetText.SetEndTime(today.GetDailyAttemptsResetTime(Session));
    }

    [FromLayout]
    public void OnIncreaseAttemptsButtonClicked() => Today?.OfferVipForAttempts();

    /// <summary>Marks a group as seen. The service is notified later.</summary>
    public static void DoMarkDungeonGroupSeen(int groupID) => PlayerDataManager.Instance.MarkDungeonGroupSeen(groupID, seen: true);

    protected override void OnDungeonsUpdated()
    {
        base.OnDungeonsUpdated();
        Refresh();
    }

    protected override void OnDeactivated()
    {
        MarkAllSeen();
        base.OnDeactivated();
    }

    private void MarkAllSeen()
    {
        if (GameManager.ShuttingDown)
            return;
        foreach (var group in GetDungeonTemplates().Select(dungeon => dungeon.GroupID).Distinct())
        {
            if (Session.DungeonSaveData.GetDungeonGroupSaveDataByGroupID(group) is { GroupUnseen: true })
                DoMarkDungeonGroupSeen(group);
        }
    }
}

/// <summary>The hero arena: a different hero each day, whose shards can be won.</summary>
public sealed class HeroArenaUI : DailyDungeonUI
{
    public override string DungeonName => "Hero Arena";

    public override Type DungeonType => typeof(HeroArenaData);

    [PublicAPI]
    public static HeroArenaUI? OpenUI() => OpenUI<HeroArenaUI>(MORVUISettings.Instance.HeroArenaUITID);
}

/// <summary>The boss battles: a different boss each day.</summary>
public sealed class BossBattleUI : DailyDungeonUI
{
    public override string DungeonName => "Boss Battle";

    public override Type DungeonType => typeof(BossBattleData);

    [PublicAPI]
    public static BossBattleUI? OpenUI() => OpenUI<BossBattleUI>(MORVUISettings.Instance.BossBattleUITID);
}

[Opens(HomePhase.Destination.HeroArena)]
internal sealed class HeroArenaDestination : DungeonDestination<HeroArenaData>;

[Opens(HomePhase.Destination.BossBattle)]
internal sealed class BossBattleDestination : DungeonDestination<BossBattleData>;
