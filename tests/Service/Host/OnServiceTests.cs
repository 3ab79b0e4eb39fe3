namespace MORV.Tests;

public sealed class OnServiceTests
{
    [Fact]
    public void The_battles_of_every_owner_have_a_settlement() =>
        Assert.DoesNotContain(Kinds<EncounterOwner>(), owner =>
            owner != typeof(DebugEncounterOwner) && OnService<IEncounterSettlement>.HalfOf(owner) is null);

    [Fact]
    public void Every_tile_function_has_its_landing_or_says_that_there_is_nothing_to_settle() =>
        Assert.DoesNotContain(Kinds<TileFunction>(), function =>
            OnService<ITileLanding>.HalfOf(function) is null != function.IsDefined(typeof(NothingToSettleAttribute), inherit: false));

    private static IEnumerable<Type> Kinds<TRule>() =>
        typeof(TRule).Assembly.GetTypes().Where(type => !type.IsAbstract && type.IsSubclassOf(typeof(TRule)));
}
