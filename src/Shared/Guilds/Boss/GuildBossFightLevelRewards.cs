namespace MORV.Shared;

/// <summary>The rewards of a fight against the guild boss. The guild settings list them by how often the boss was revived in it.</summary>
public sealed class GuildBossFightLevelRewards
{
    public SKUAmount? m_boss;
    public SKUAmount? m_treasureEnemy;
}
