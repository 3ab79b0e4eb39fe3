namespace MORV.Shared;

/// <summary>Stands for rank points or trophies, whose total is no balance that a screen could look up.</summary>
public sealed class PvPDescriptorTemplate : DescriptorTemplate
{
    public MORVDisplayInfo CreateDisplayInfo(int amount, long newValue) =>
        new PvPDisplayInfo(this, newValue).Showing(amount, amount, BalanceDisplayType.Default);
}

/// <summary>Shows a change of rank points with the new total.</summary>
public sealed class PvPDisplayInfo(PvPDescriptorTemplate descriptor, long newValue) : DescriptorDisplayInfo(descriptor)
{
    public long NewValue => newValue;
}
