namespace MORV.Shared;

/// <summary>One change to the player's dungeons.</summary>
[Tagged]
public abstract record DungeonModification
{
    public abstract void ApplyModification(DungeonSaveDataContainer dungeons);
}

/// <summary>All changes that one answer makes to the dungeons.</summary>
public sealed class DungeonModifications
{
    public List<DungeonModification> Mods { get; set; } = [];

    public bool HasModifications => Mods.Count > 0;
}

public sealed record DungeonModification_BossBattleAttemptsRefreshes(int PurchaseCount) : DungeonModification
{
    public override void ApplyModification(DungeonSaveDataContainer dungeons) =>
        dungeons.m_bossBattleAttemptRefreshesPurchasedToday = PurchaseCount;
}

public sealed record DungeonModification_BossBattleAttemptsRemaining(int RemainingCount) : DungeonModification
{
    public override void ApplyModification(DungeonSaveDataContainer dungeons) =>
        dungeons.m_bossBattleAttemptsRemaining = RemainingCount;
}

public sealed record DungeonModification_HeroAttemptsRefreshes(int PurchaseCount) : DungeonModification
{
    public override void ApplyModification(DungeonSaveDataContainer dungeons) =>
        dungeons.m_heroArenaAttemptRefreshesPurchasedToday = PurchaseCount;
}

public sealed record DungeonModification_HeroAttemptsRemaining(int RemainingCount) : DungeonModification
{
    public override void ApplyModification(DungeonSaveDataContainer dungeons) =>
        dungeons.m_heroArenaAttemptsRemaining = RemainingCount;
}

/// <summary>Opens all dungeons for a developer, or stops doing so.</summary>
public sealed record DungeonModification_CSRDungeons(bool EnableAll) : DungeonModification
{
    public override void ApplyModification(DungeonSaveDataContainer dungeons) => dungeons.m_csrAreAllDungeonsEnabled = EnableAll;
}

/// <param name="CurrentEncounter">Null if the battle is over.</param>
public sealed record DungeonModification_CurrentEncounter(DungeonEncounterSaveData? CurrentEncounter) : DungeonModification
{
    public override void ApplyModification(DungeonSaveDataContainer dungeons) => dungeons.m_currentEncounter = CurrentEncounter;
}

/// <param name="DungeonType">The <see cref="DungeonTypeData.Name"/> of a kind.</param>
public sealed record DungeonModification_ResetSeen(string? DungeonType, bool ResetSeen) : DungeonModification
{
    public override void ApplyModification(DungeonSaveDataContainer dungeons)
    {
        if (!string.IsNullOrEmpty(DungeonType))
            dungeons.m_dungeonTypeResetSeen[DungeonType] = ResetSeen;
    }
}

/// <summary>Sets the time of the next daily reset. The modifications after this one say which kinds have something new.</summary>
public sealed record DungeonModification_ResetTime(long ResetTimeSeconds) : DungeonModification
{
    public override void ApplyModification(DungeonSaveDataContainer dungeons)
    {
        dungeons.m_resetTimeSeconds = ResetTimeSeconds;
        dungeons.m_dungeonTypeResetSeen.Clear();
    }
}
