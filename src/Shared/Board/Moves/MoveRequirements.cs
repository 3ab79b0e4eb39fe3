namespace MORV.Shared;

/// <summary>Passes if the tile has any, or all, of certain descriptors.</summary>
public sealed class TileDescriptorMatchesRequirement : Requirement
{
    public MatchType m_matchType;
    [TemplateIDField(typeof(DescriptorTemplate))] public List<int> m_descriptorTIDs = [];

    public enum MatchType { Any, All }

    public override bool ValidateRequirement(EventParticipant participant) =>
        m_descriptorTIDs.Count > 0 && participant.GetDataByType<BoardTileEventData>() is not null;

    public override bool TestRequirement(EventParticipant participant) =>
        participant.GetDataByType<BoardTileEventData>()?.Tile is { } tile
        && m_descriptorTIDs.Count(tile.ContainsDescriptor) >= (m_matchType == MatchType.All ? m_descriptorTIDs.Count : 1);
}

/// <summary>Passes if the token hasn't finished its move.</summary>
public sealed class TokenHasMoreMovesRequirement : Requirement
{
    public override bool ValidateRequirement(EventParticipant participant) =>
        participant.GetDataByType<BoardInstanceEventData>()?.GameInstance is not null;

    public override bool TestRequirement(EventParticipant participant) => participant.GetBoardGame().HasPlayerTokenMovesQueued;
}
