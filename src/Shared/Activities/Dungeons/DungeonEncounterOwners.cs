namespace MORV.Shared;

/// <summary>Owns a battle of a rotating dungeon, which has runes.</summary>
public sealed class RotatingDungeonEncounterOwner(int dungeonTID = tid.NULL, int difficultyIndex = -1, List<int>? runes = null)
    : DungeonEncounterOwner(dungeonTID, difficultyIndex)
{
    private List<int> m_runes = runes ?? [];

    public IReadOnlyList<int> Runes => m_runes;

    public override string CombatTypeName => "rotating_dungeon";

    public override IReadOnlyList<int> GetRunes(GameSession session) => m_runes;

    /// <summary>Uses the runes that the service has noted, because a new week may have begun since the level was chosen.</summary>
    public override void InitEncounterSaveData(DungeonEncounterSaveData? encounter)
    {
        base.InitEncounterSaveData(encounter);
        if (encounter is not null)
            m_runes = [.. encounter.m_runes];
    }
}

public sealed class HeroArenaEncounterOwner(int dungeonTID = tid.NULL, int difficultyIndex = -1)
    : DungeonEncounterOwner(dungeonTID, difficultyIndex)
{
    public override string CombatTypeName => "hero_arena";
}

public sealed class BossBattleEncounterOwner(int dungeonTID = tid.NULL, int difficultyIndex = -1)
    : DungeonEncounterOwner(dungeonTID, difficultyIndex)
{
    public override string CombatTypeName => "boss_battle";
}

public sealed class FactionStrongholdEncounterOwner(int dungeonTID = tid.NULL, int difficultyIndex = -1)
    : DungeonEncounterOwner(dungeonTID, difficultyIndex)
{
    public override string CombatTypeName => "faction_stronghold";
}
