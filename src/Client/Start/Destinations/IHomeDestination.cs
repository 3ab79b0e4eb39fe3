namespace MORV.Client;

/// <summary>Opens what its <see cref="OpensAttribute"/> names. Such a class stands in its area; adding it is all it takes.</summary>
public interface IHomeDestination
{
    /// <summary>The hub is open, and nothing else.</summary>
    void Open(HomePhaseDestinationInfo info);
}

[AttributeUsage(AttributeTargets.Class)]
public sealed class OpensAttribute(params HomePhase.Destination[] destinations) : Attribute
{
    public IReadOnlyList<HomePhase.Destination> Destinations => destinations;
}
