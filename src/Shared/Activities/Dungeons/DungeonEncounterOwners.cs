namespace MORV.Shared;

/// <summary>Its battles carry runes.</summary>
public sealed class RotatingDungeonEncounterOwner(int dungeonTID = tid.NULL, int difficultyIndex = -1, List<int>? runes = null)
    : DungeonEncounterOwner(dungeonTID, difficultyIndex)
{
    private List<int> m_runes = runes ?? [];

    public IReadOnlyList<int> Runes => m_runes;

    public override string CombatTypeName => "rotating_dungeon";

    public override IReadOnlyList<int> GetRunes(GameSession session) => m_runes;

    /// <summary>The week may have turned since the level was picked: the runes that the service has noted are those that count.</summary>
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
