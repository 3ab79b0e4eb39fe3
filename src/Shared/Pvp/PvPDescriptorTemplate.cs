namespace MORV.Shared;

/// <summary>Used to show rank points or trophies, which aren't currencies, so that screens can't look up their balance.</summary>
[CreateETLObjectType("pvpdescriptor")]
public sealed class PvPDescriptorTemplate : DescriptorTemplate
{
    public MORVDisplayInfo CreateDisplayInfo(
        int minAmount, int maxAmount, long? newValue, BalanceDisplayType balanceDisplay = BalanceDisplayType.Default) =>
        new PvPDisplayInfo(this, newValue).Showing(minAmount, maxAmount, balanceDisplay);

    public override MORVDisplayInfo CreateDisplayInfo(int minAmount, int maxAmount, BalanceDisplayType balanceDisplay) =>
        CreateDisplayInfo(minAmount, maxAmount, newValue: null, balanceDisplay);
}

/// <summary>Shows a change of rank points, and the new total.</summary>
/// <param name="newValue">Null to use the player's total at the time when it is shown.</param>
public sealed class PvPDisplayInfo(PvPDescriptorTemplate descriptor, long? newValue) : DescriptorDisplayInfo(descriptor)
{
    public long? NewValue => newValue;
}
