namespace MORV.Shared;

/// <summary>Owns the battles of one difficulty level of a dungeon. Each kind of dungeon has its own subclass.</summary>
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

    /// <summary>The dungeon itself, because the player's team is remembered for each dungeon.</summary>
    public override int GetTeamTypeTID(GameSession session) => m_dungeonTID;

    public override string GetAnalyticCombatType() => CombatTypeName;

    /// <summary>Whether the player can get an extra share of the rewards by watching a video.</summary>
    public bool CanPlayVideoForRewards(GameSession session) => session.GameSettings.EnableAds && GetAdWatchPercentage(session) > 0;

    /// <summary>Returns the extra share of the rewards for watching a video, such as 0.25.</summary>
    public float GetAdWatchPercentage(GameSession session) => session.Loader.LoadAsset<DungeonTemplate>(DungeonTID)?.AdWatchPercentage ?? 0;

    /// <summary>Whether the player's VIP level grants the extra share without a video.</summary>
    public bool CanAutoAwardAdRewards(GameSession session) => session.VipPerks is { AutoSkipDungeonAds: true };

    /// <summary>Returns the first VIP level that grants the extra share without a video, or -1 if there is none.</summary>
    public int GetAutoAwardsLevel(GameSession session) => VipProgressionCostTemplate.GetLevelAutoWinEnables(session);
}
