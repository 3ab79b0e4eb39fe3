namespace MORV.Shared;

/// <summary>One change of the player's dungeons.</summary>
[Tagged]
public abstract record DungeonModification
{
    public abstract void ApplyModification(DungeonSaveDataContainer dungeons);
}

/// <summary>What one answer does to the dungeons.</summary>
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

/// <summary>A developer opens all dungeons, or ends that.</summary>
public sealed record DungeonModification_CSRDungeons(bool EnableAll) : DungeonModification
{
    public override void ApplyModification(DungeonSaveDataContainer dungeons) => dungeons.m_csrAreAllDungeonsEnabled = EnableAll;
}

/// <param name="CurrentEncounter">Null: the fight is over.</param>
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

/// <summary>A new day. Which kinds have something unseen in it, the changes after this one say.</summary>
public sealed record DungeonModification_ResetTime(long ResetTimeSeconds) : DungeonModification
{
    public override void ApplyModification(DungeonSaveDataContainer dungeons)
    {
        dungeons.m_resetTimeSeconds = ResetTimeSeconds;
        dungeons.m_dungeonTypeResetSeen.Clear();
    }
}
