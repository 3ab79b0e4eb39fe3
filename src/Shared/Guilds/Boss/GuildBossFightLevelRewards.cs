namespace MORV.Shared;

/// <summary>The rewards of a fight against the guild boss. The guild settings list them by how often the boss was revived in it.</summary>
public sealed class GuildBossFightLevelRewards : AutoPropertyBase
{
    private readonly SKUAmount? m_boss;
    private readonly SKUAmount? m_treasureEnemy;

    public SKUAmount? BossReward => m_boss;
    public SKUAmount? TreasureEnemyReward => m_treasureEnemy;
}
