namespace MORV.Client;

// Lists for command parameters: boards, and the mercenaries that their merchants offer.
public sealed partial class CSRCommands
{
    private static IEnumerable<CSRParameterValue> ExtraBoardTIDs() =>
        BoardPhase?.BoardGame is { } game ? [new(game.BoardTID, "Current Board")] : [];

    /// <summary>Returns all campaign boards except the first, which is the tutorial.</summary>
    private static IEnumerable<CSRParameterValue> CampaignBoardTIDs() => Session.BoardSettings.CampaignBoardTIDs
        .Select((boardTID, place) => new CSRParameterValue(boardTID, $"Board {place} : {boardTID}")).Skip(1);

    /// <summary>Returns the journeys, sorted by mode.</summary>
    private static IEnumerable<CSRParameterValue> RelicBoardTIDs()
    {
        var places = Session.AdventureMapSettings.MapNodes.Count;
        return Session.AdventureMapSettings.GenerateOrderedListOfRelicBoards().Select((boardTID, index) =>
            new CSRParameterValue(boardTID, $"Relic Board {index % places + 1} ({(MapMode)(index / places + 1)}) : {boardTID}"));
    }

    private static IEnumerable<CSRParameterValue> TowerBoardTIDs() =>
        Numbered(Session.TowerSettings.BoardTIDs, "Tower Board")
            .Concat(Numbered(Session.TowerSettings.TopFloorBoardTIDs, "Tower Top Floor Board"));

    private static IEnumerable<CSRParameterValue> BountyBoardTIDs() =>
        Session.BountyBoardSettings.BoardSets.SelectMany(set => set.BoardTIDs).Where(boardTID => boardTID != tid.NULL)
            .Select(boardTID => new CSRParameterValue(boardTID, $"Bounty Board {boardTID}"));

    private static IEnumerable<CSRParameterValue> AllBoardTIDs() =>
        [.. CampaignBoardTIDs(), .. RelicBoardTIDs(), .. TowerBoardTIDs(), .. BountyBoardTIDs()];

    private static IEnumerable<CSRParameterValue> MercenarySKUs() =>
        from creator in MercenaryLootEntry.MercenaryCreators(Session)
        let hero = creator.GetTemplate(Loader)
        where hero is not null
        select new CSRParameterValue(creator.ProductID, $"{creator.ProductID} ({hero.Appearance?.Name?.Text})");

    private static IEnumerable<CSRParameterValue> Numbered(IEnumerable<int> boardTIDs, string label) =>
        boardTIDs.Select((boardTID, place) => new CSRParameterValue(boardTID, $"{label} {place}")).Where(board => board.Value is not tid.NULL);
}
