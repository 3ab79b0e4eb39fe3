namespace MORV.Service;

/// <summary>What the service does when a move ends on a tile.</summary>
internal interface ITileLanding
{
    /// <returns>The state that the turn goes on with; null: the tile has done its work.</returns>
    TurnState? Land();
}

/// <summary>That of one <see cref="TileFunction"/>. It is found by its constructor, which takes the same two.</summary>
internal abstract class TileLanding<TFunction>(BoardVisit visit, TFunction function) : ITileLanding where TFunction : TileFunction
{
    protected BoardVisit Visit => visit;
    protected TFunction Function => function;

    public abstract TurnState? Land();
}
