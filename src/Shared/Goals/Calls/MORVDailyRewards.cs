using Platform.DailyRewards;

namespace MORV.Shared;

/// <summary>The game's answers of the daily rewards also tell what has changed.</summary>
public sealed class MORVClaimRewardsResponse : ClaimRewardsResponse, IHoldsModifications
{
    public InventoryModifyingResponseMessage ModificationsMessage { get; set; } = new();

    InventoryModifyingResponseMessage? IHoldsModifications.Modifications
    {
        get => ModificationsMessage;
        set => ModificationsMessage = value ?? new();
    }
}

/// <inheritdoc cref="MORVClaimRewardsResponse"/>
public sealed class MORVCheckRewardResponse : CheckRewardResponse, IHoldsModifications
{
    public InventoryModifyingResponseMessage? ModificationsMessage { get; set; }

    InventoryModifyingResponseMessage? IHoldsModifications.Modifications
    {
        get => ModificationsMessage;
        set => ModificationsMessage = value;
    }
}

/// <inheritdoc cref="MORVClaimRewardsResponse"/>
public sealed class MORVRewardsResponse : RewardsResponse, IHoldsModifications
{
    public InventoryModifyingResponseMessage? ModificationsMessage { get; set; }

    InventoryModifyingResponseMessage? IHoldsModifications.Modifications
    {
        get => ModificationsMessage;
        set => ModificationsMessage = value;
    }
}
