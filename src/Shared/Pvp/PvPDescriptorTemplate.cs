namespace MORV.Shared;

/// <summary>Stands for rank points or trophies, whose total is no balance that a screen could look up.</summary>
[CreateETLObjectType("pvpdescriptor")]
public sealed class PvPDescriptorTemplate : DescriptorTemplate
{
    public MORVDisplayInfo CreateDisplayInfo(
        int minAmount, int maxAmount, long? newValue, BalanceDisplayType balanceDisplay = BalanceDisplayType.Default) =>
        new PvPDisplayInfo(this, newValue).Showing(minAmount, maxAmount, balanceDisplay);

    public override MORVDisplayInfo CreateDisplayInfo(int minAmount, int maxAmount, BalanceDisplayType balanceDisplay) =>
        CreateDisplayInfo(minAmount, maxAmount, newValue: null, balanceDisplay);
}

/// <summary>Shows a change of rank points with the new total.</summary>
/// <param name="newValue">Null: what the player has when it is shown.</param>
public sealed class PvPDisplayInfo(PvPDescriptorTemplate descriptor, long? newValue) : DescriptorDisplayInfo(descriptor)
{
    public long? NewValue => newValue;
}
