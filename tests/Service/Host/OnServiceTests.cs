namespace MORV.Tests;

public sealed class OnServiceTests
{
    [Fact]
    public void Every_encounter_owner_has_a_settlement() =>
        Assert.DoesNotContain(Kinds<EncounterOwner>(), owner =>
            owner != typeof(DebugEncounterOwner) && OnService<IEncounterSettlement>.HalfOf(owner) is null);

    [Fact]
    public void Every_tile_function_has_a_landing_or_is_marked_as_having_none() =>
        Assert.DoesNotContain(Kinds<TileFunction>(), function =>
            OnService<ITileLanding>.HalfOf(function) is null != function.IsDefined(typeof(NoServiceActionAttribute), inherit: false));

    private static IEnumerable<Type> Kinds<TRule>() =>
        typeof(TRule).Assembly.GetTypes().Where(type => !type.IsAbstract && type.IsSubclassOf(typeof(TRule)));
}
