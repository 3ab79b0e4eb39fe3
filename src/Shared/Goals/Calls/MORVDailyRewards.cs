using Platform.DailyRewards;

namespace MORV.Shared;

/// <summary>Adds the resulting changes to the platform's response.</summary>
public sealed class MORVClaimRewardsResponse : ClaimRewardsResponse, IHasModifications
{
    public InventoryModifyingResponseMessage ModificationsMessage { get; set; } = new();

    InventoryModifyingResponseMessage? IHasModifications.Modifications
    {
        get => ModificationsMessage;
        set => ModificationsMessage = value ?? new();
    }
}

/// <inheritdoc cref="MORVClaimRewardsResponse"/>
public sealed class MORVCheckRewardResponse : CheckRewardResponse, IHasModifications
{
    public InventoryModifyingResponseMessage? ModificationsMessage { get; set; }

    InventoryModifyingResponseMessage? IHasModifications.Modifications
    {
        get => ModificationsMessage;
        set => ModificationsMessage = value;
    }
}

/// <inheritdoc cref="MORVClaimRewardsResponse"/>
public sealed class MORVRewardsResponse : RewardsResponse, IHasModifications
{
    public InventoryModifyingResponseMessage? ModificationsMessage { get; set; }

    InventoryModifyingResponseMessage? IHasModifications.Modifications
    {
        get => ModificationsMessage;
        set => ModificationsMessage = value;
    }
}
