using Platform.Goals;

namespace MORV.Shared;

/// <summary>Counts one kind of token movement on tiles of a certain type.</summary>
public sealed class TileTypeMovementCounter : ProgressCounterT<TileTypeMovementCounter.TileMovementData>
{
    private readonly TileMoveType m_moveType;

    /// <summary>Descriptors that a tile must all have. If empty, any tile with at least one descriptor counts.</summary>
    [TemplateIDField(typeof(DescriptorTemplate))] public List<int> m_tileTypeTIDs = [];

    /// <summary>
    /// Resolve means that the player did what the tile required. Fail means that its fight, skill check, casino game or question was lost.
    /// </summary>
    public enum TileMoveType { Pass, Land, Resolve, Teleport, Fail }

    public TileMoveType MoveType => m_moveType;
    public IReadOnlyList<int> TileTypeTIDs => m_tileTypeTIDs;

    public static bool DescriptorsMatch(IReadOnlyList<int> required, IReadOnlyList<int>? actual) =>
        actual is { Count: > 0 } && required.Intersect(actual).Count() == required.Count;

    /// <summary>Passing and landing overlap with everything, because a token can hardly do one without the other.</summary>
    [PublicAPI]
    public static bool MoveTypesOverlap(TileMoveType lhs, TileMoveType rhs) =>
        lhs == rhs || lhs is TileMoveType.Pass or TileMoveType.Land || rhs is TileMoveType.Pass or TileMoveType.Land;

    public bool TileTypeMatches(IReadOnlyList<int>? descriptors) => DescriptorsMatch(m_tileTypeTIDs, descriptors);

    protected override int GetProgressForEventInternal(GoalInstance goal, TileMovementData data) =>
        data.MoveType == m_moveType && TileTypeMatches(data.DescriptorTIDs) ? 1 : 0;

    public sealed class TileMovementData(TileMoveType moveType, IReadOnlyList<int> descriptorTIDs) : EventData
    {
        public TileMoveType MoveType => moveType;
        public IReadOnlyList<int> DescriptorTIDs => descriptorTIDs;
    }
}
