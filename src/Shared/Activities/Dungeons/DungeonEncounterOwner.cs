namespace MORV.Shared;

/// <summary>Owns the battles of one difficulty of a dungeon. Each kind of dungeon has its own below this.</summary>
public abstract class DungeonEncounterOwner(int dungeonTID = tid.NULL, int difficultyIndex = -1) : EncounterOwner
{
    private readonly int m_dungeonTID = dungeonTID;
    private DungeonEncounterSaveData? m_encounterSaveData;
    private readonly int m_difficultyIndex = difficultyIndex;

    public int DungeonTID => m_dungeonTID;
    public int DifficultyIndex => m_difficultyIndex;

    /// <summary>What the service issued when the fight was entered; null until then.</summary>
    public DungeonEncounterSaveData? EncounterSaveData => m_encounterSaveData;

    public abstract string CombatTypeName { get; }

    public void InitEncounterSaveData(DungeonEncounterSaveData? encounter) => m_encounterSaveData = encounter;

    /// <summary>The player's team is remembered for each dungeon.</summary>
    public override int GetTeamTypeTID(GameSession session) => m_dungeonTID;

    public override string GetAnalyticCombatType() => CombatTypeName;
}
