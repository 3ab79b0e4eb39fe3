namespace MORV.Client;

/// <summary>Opens the destinations in its <see cref="OpensAttribute"/>. Such classes belong to their areas, and are found automatically.</summary>
public interface IHomeDestination
{
    /// <summary>Called during the <see cref="HomePhase"/>. Other screens may already be open.</summary>
    void Open(HomePhaseDestinationInfo info);
}

[MeansImplicitUse]
[AttributeUsage(AttributeTargets.Class)]
public sealed class OpensAttribute(params HomePhase.Destination[] destinations) : Attribute
{
    public IReadOnlyList<HomePhase.Destination> Destinations => destinations;
}
