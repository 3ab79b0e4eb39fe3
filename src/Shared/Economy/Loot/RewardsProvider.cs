namespace MORV.Shared;

/// <summary>Provides rewards, which can depend on the context.</summary>
public abstract class RewardsProvider : PolymorphicObject
{
    public abstract IReadOnlyList<SKUAmount>? GetRewards(EventParticipant participant);
}

/// <summary>Rewards that are always the same.</summary>
public sealed class SerializedRewardsProvider : RewardsProvider
{
    [ReorderableListField] public List<SKUAmount> m_rewards = [];

    public override IReadOnlyList<SKUAmount> GetRewards(EventParticipant participant) => m_rewards;
}
