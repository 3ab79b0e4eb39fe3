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

    public virtual void InitEncounterSaveData(DungeonEncounterSaveData? encounter) => m_encounterSaveData = encounter;

    /// <summary>The player's team is remembered for each dungeon.</summary>
    public override int GetTeamTypeTID(GameSession session) => m_dungeonTID;

    public override string GetAnalyticCombatType() => CombatTypeName;

    /// <summary>A video may bring a further share of the rewards.</summary>
    public bool CanPlayVideoForRewards(GameSession session) => session.GameSettings.EnableAds && GetAdWatchPercentage(session) > 0;

    /// <summary>That share, as 0.25.</summary>
    public float GetAdWatchPercentage(GameSession session) => session.Loader.LoadAsset<DungeonTemplate>(DungeonTID)?.m_adWatchPercentage ?? 0;

    /// <summary>The player's patron level brings the share without a video.</summary>
    public bool CanAutoAwardAdRewards(GameSession session) => session.VipPerks is { m_autoSkipDungeonAds: true };

    /// <returns>The first patron level that does so; -1: none.</returns>
    public int GetAutoAwardsLevel(GameSession session) => VipProgressionCostTemplate.GetLevelAutoWinEnables(session);
}
