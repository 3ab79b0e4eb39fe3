namespace MORV.Service;

/// <summary>What the service does when a move ends on a tile.</summary>
internal interface ITileLanding
{
    /// <returns>The state in which the turn continues; null if nothing is left to do.</returns>
    TurnState? Land();
}

/// <summary>The base class for the landing on one kind of <see cref="TileFunction"/>. Subclasses are found by their constructor.</summary>
internal abstract class TileLanding<TFunction>(BoardVisit visit, TFunction function) : ITileLanding where TFunction : TileFunction
{
    protected BoardVisit Visit => visit;
    protected TFunction Function => function;

    public abstract TurnState? Land();
}
