namespace MORV.Shared;

/// <summary>Where the player stands in the timed activities. Times are Unix seconds.</summary>
public sealed class ActivitySaveDataContainer : CGSSaveData
{
    /// <summary>The descriptors that a party for the lagoon must contain.</summary>
    public List<int> m_lootLagoonRequirements = [];

    public List<SKUAmount> m_lootLagoonRewards = [];
    public long m_lootLagoonLastDetailsUpdateTime;
    public long m_lootLagoonLastStartTime;
    public bool m_lootLagoonSessionOpen;
    public List<int> m_lootLagoonDefeatedGoblinIndexes = [];

    public List<int> m_twilightHallsHeroes = [];
    public long m_twilightHallsLastStartTime;
    public int m_currentTwilightHallsDifficulty;
    public bool m_twilightHallsSessionActive;

    public override string PersistObjectName => "Activity";
}
