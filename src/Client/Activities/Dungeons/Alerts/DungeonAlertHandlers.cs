namespace MORV.Client;

/// <summary>An alert about dungeons. It is updated whenever they change.</summary>
public abstract class DungeonAlertHandler : BasicAlertHandler
{
    public sealed override void Initialize()
    {
        Session.OnDungeonsUpdated += UpdateState;
        UpdateState();
    }

    public sealed override void Reset() => UpdateState();

    public void UpdateState() => SetAlertActive(null, ShouldAlert());

    protected abstract bool ShouldAlert();

    protected static bool AnyUnlocked<TKind>(Func<DungeonTemplate, bool> test) where TKind : DungeonTypeData =>
        Session.DungeonSettings.GetAllDungeonsByType<TKind>(Session.Loader).Exists(dungeon => dungeon.IsUnlocked(Session) && test(dungeon));

    protected static bool AnyUnseen<TKind>() where TKind : DungeonTypeData =>
        AnyUnlocked<TKind>(IsUnseen);

    /// <summary>Whether the player has never looked at the dungeon.</summary>
    protected static bool IsUnseen(DungeonTemplate dungeon) => Session.GetDungeonGroupSaveData(dungeon) is { GroupUnseen: true };
}

/// <summary>Active while a rotating dungeon has daily attempts left, even if it is closed today.</summary>
public sealed class AnyDungeonAttemptsRemainingAlertHandler : DungeonAlertHandler
{
    public override string AlertName => "AnyDungeonAttemptsRemaining";

    protected override bool ShouldAlert() =>
        AnyUnlocked<RotatingDungeonData>(dungeon => Session.GetDungeonGroupSaveData(dungeon) is { AttemptsRemaining: > 0 });
}

public sealed class AnyUnseenRotatingDungeonAlertHandler : DungeonAlertHandler
{
    public override string AlertName => "AnyUnseenRotatingDungeon";

    protected override bool ShouldAlert() => AnyUnseen<RotatingDungeonData>();
}

public sealed class AnyUnseenBossBattleAlertHandler : DungeonAlertHandler
{
    public override string AlertName => "AnyUnseenBossBattle";

    protected override bool ShouldAlert() => AnyUnseen<BossBattleData>();
}

public sealed class AnyUnseenHeroArenaAlertHandler : DungeonAlertHandler
{
    public override string AlertName => "AnyUnseenHeroArena";

    protected override bool ShouldAlert() => AnyUnseen<HeroArenaData>();
}

/// <summary>Active while there is an unlocked dungeon of any kind that the player has never looked at.</summary>
public sealed class AnyUnseenDungeonAlertHandler : DungeonAlertHandler
{
    public override string AlertName => "AnyUnseenDungeon";

    protected override bool ShouldAlert() => AnyUnlocked<DungeonTypeData>(dungeon =>
        DungeonTypeData.IsDungeonTypeUnlocked(Session, dungeon.Type!.GetUnlockRequirementsTID(Session))
        && IsUnseen(dungeon));
}

/// <summary>Active from the daily renewal of the attempts until the player opens the list of rotating dungeons.</summary>
public sealed class RotatingDungeonResetAlertHandler : DungeonAlertHandler
{
    public override string AlertName => "RotatingDungeonReset";

    protected override bool ShouldAlert() =>
        DungeonTypeData.IsDungeonTypeUnlocked(Session, Session.DungeonSettings.RotatingDungeonUnlockRequirementListTID)
        && !Session.DungeonSaveData.DungeonResetSeen("Rotating Dungeon");
}

public sealed class BossBattleResetAlertHandler : DungeonAlertHandler
{
    public override string AlertName => "BossBattleReset";

    protected override bool ShouldAlert() =>
        DungeonTypeData.IsDungeonTypeUnlocked(Session, Session.DungeonSettings.BossBattleUnlockRequirementListTID)
        && !Session.DungeonSaveData.DungeonResetSeen("Boss Battle");
}

public sealed class BossBattleAttemptsRemainingAlertHandler : DungeonAlertHandler
{
    public override string AlertName => "BossBattleAttemptsRemaining";

    protected override bool ShouldAlert() =>
        DungeonTypeData.IsDungeonTypeUnlocked(Session, Session.DungeonSettings.BossBattleUnlockRequirementListTID)
        && Session.DungeonSaveData.BossBattleAttemptsRemaining > 0;
}

public sealed class FactionStrongholdsAttemptsRemainingRemainingAlertHandler : DungeonAlertHandler
{
    public override string AlertName => "FactionStrongholdsAttemptsRemaining";

    protected override bool ShouldAlert() => AnyUnlocked<FactionStrongholdData>(dungeon =>
        dungeon.EntryAllowed(Session, Session.UtcNow) && Session.GetDungeonGroupSaveData(dungeon) is { AttemptsRemaining: > 0 });
}
