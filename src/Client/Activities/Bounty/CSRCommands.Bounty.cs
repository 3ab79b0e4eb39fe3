using System.Text;
using static MORV.Shared.BountyBoardSaveData;

namespace MORV.Client;

// Commands for the bounty board.
public sealed partial class CSRCommands
{
    private const string BOUNTY = "Bounty";

    private static BountyBoardSettings BountySettings => Session.BountyBoardSettings;

    private static IEnumerable<CSRParameterValue> BountyTileNames() =>
        from place in BountySettings.BlockadeBountyTileTIDs.Index()
        let tile = Loader.LoadAsset<TileTemplate>(place.Item)
        where tile is not null
        select new CSRParameterValue(place.Index, tile.name);

    private static IEnumerable<CSRParameterValue> BountyRewardProductIDs() => Grantable(BountySettings.GetBountyLoot(new(Session)));

    private static IEnumerable<CSRParameterValue> BountySideQuestTitles() =>
        BountySettings.SideQuests.Index().Where(place => place.Item?.Title is not null)
            .Select(place => new CSRParameterValue(place.Index, place.Item.Title!.Text));

    private static IEnumerable<CSRParameterValue> BountySideQuestRewardProductIDs() => Grantable(BountySettings.GetSideQuestLoot(new(Session)));

    private static IEnumerable<CSRParameterValue>? ActiveBountyIDs() => !IsPlayerThere(NO_HEROES_YET) ? null :
        from bounty in Session.BoardSaveData.BountyBoardData.Bounties
        let board = Loader.LoadAsset<BoardTemplate>(bounty.BoardTID)
        let tile = Loader.LoadAsset<TileTemplate>(bounty.BountyTileTID)
        where board is not null && tile is not null
        select new CSRParameterValue(bounty.ID, $"{bounty.ID} {board.name} {tile.name}");

    [CSRCommand(m_category = BOUNTY, m_docsURL = DOC_URL, m_description = "Rerolls the current set of bounties")]
    private void ForceBountyRefresh() =>
        Player.CSRForceBountyRefresh(PrintBountyDataHelper, new CSRNetworkErrorHandler(ForceBountyRefresh));

    [CSRCommand(m_category = BOUNTY, m_docsURL = DOC_URL, m_description = "displays the status of the player's current bounties")]
    private void PrintBountyData() => PrintBountyDataHelper(Session.BoardSaveData.BountyBoardData);

    [CSRCommand(m_category = BOUNTY, m_docsURL = DOC_URL, m_description = "Configures the specified bounty based on the input parameters")]
    private void ConfigureBounty(
        [CSRParameterIntRange(0, 2)] int bountySlotIndex,
        [CSRParameterIntRange(0, 2)] int boardSetIndex,
        [CSRParameterIntRange(0, 9)] int boardIndex,
        [CSRParameterOption(typeof(CSRCommands), nameof(BountyTileNames))] int bountyTileIndex,
        [CSRParameterOption(typeof(CSRCommands), nameof(BountyRewardProductIDs))] int rewardIndex,
        [CSRParameterOption(typeof(CSRCommands), nameof(BountySideQuestTitles))] int sideQuestIndex,
        [CSRParameterOption(typeof(CSRCommands), nameof(BountySideQuestRewardProductIDs))] int sideQuestRewardIndex)
    {
        if (BoardPhase is not null)
        {
            CSR.SubSys.Error("Cannot configure bounties while on the board");
            return;
        }

        (string Name, int Index, int Count)[] choices =
        [
            ("Bounty slot", bountySlotIndex, Session.BoardSaveData.BountyBoardData.Bounties.Count),
            ("Board set", boardSetIndex, BountySettings.BoardSets.Count),
            ("Board", boardIndex, BountySettings.BoardSets.ElementAtOrDefault(boardSetIndex)?.BoardTIDs.Count ?? 0),
            ("Bounty tile", bountyTileIndex, BountySettings.BlockadeBountyTileTIDs.Count),
            ("Reward", rewardIndex, BountySettings.GetBountyLoot(new(Session))?.Count ?? 0),
            ("Side quest", sideQuestIndex, BountySettings.SideQuests.Count),
            ("Side quest reward", sideQuestRewardIndex, BountySettings.GetSideQuestLoot(new(Session))?.Count ?? 0),
        ];
        if (Array.Find(choices, choice => choice.Index < 0 || choice.Index >= choice.Count) is { Name: not null } wrong)
        {
            CSR.SubSys.Error($"{wrong.Name} index out of range.  Index={wrong.Index} Min=0 Max ={wrong.Count}");
            return;
        }

        Player.CSRConfigureBounty(
            bountySlotIndex, boardSetIndex, boardIndex, bountyTileIndex, rewardIndex, sideQuestIndex, sideQuestRewardIndex,
            PrintBountyDataHelper, new CSRNetworkErrorHandler(() => ConfigureBounty(
                bountySlotIndex, boardSetIndex, boardIndex, bountyTileIndex, rewardIndex, sideQuestIndex, sideQuestRewardIndex)));
    }

    [CSRCommand(m_category = BOUNTY, m_docsURL = DOC_URL, m_description = "Enters the specified bounty board")]
    private void EnterBountyBoard([CSRParameterOption(typeof(CSRCommands), nameof(ActiveBountyIDs))] string bountyID)
    {
        if (BoardPhase is not null)
            CSR.SubSys.Error("Cannot enter bounty while on the board");
        else if (Session.BoardSaveData.BountyBoardData.FindBountyByID(bountyID) is null)
            CSR.SubSys.Error($"Cannot enter bounty.  unknown bounty id. : BountyID={bountyID}");
        else
            Player.EnterBountyBoard(bountyID, new CSRNetworkErrorHandler(() => EnterBountyBoard(bountyID)), onSuccess: null);
    }

    [CSRCommand(m_category = BOUNTY, m_docsURL = DOC_URL, m_description = "Sets the bounty tile on the specified board to the specified tile")]
    private void SetBountyTile([CSRParameterOption(typeof(CSRCommands), nameof(ActiveBountyIDs))] string bountyID, int tileTID)
    {
        if (BoardPhase is not null)
            CSR.SubSys.Error("Cannot set bounty tile while in the board phase");
        else if (Loader.LoadAsset<TileTemplate>(tileTID) is null)
            CSR.SubSys.Error($"Cannot set bounty tile. cannot find TileTemplate. : TileTID={tileTID}");
        else if (Session.BoardSaveData.BountyBoardData.FindBountyByID(bountyID) is not { BoardTID: var boardTID })
            CSR.SubSys.Error($"Cannot set bounty tile.  unknown bounty id. : BountyID={bountyID}");
        else if (Loader.LoadAsset<BoardTemplate>(boardTID) is not { } board)
            CSR.SubSys.Error($"Cannot set bounty tile.  cannot find BoardTemplate. : BountyID={bountyID} BoardTID={boardTID}");
        else if (board.GetStoryStep(1) is not { } step)
            CSR.SubSys.Error($"Cannot set bounty tile.  Board does not have a second quest. : BountyID={bountyID} BoardTID={boardTID}");
        else if (step.FindProxyTileIndex(Loader) is var tileIndex and not -1)
            SetProxyTileData(boardTID, tileIndex, tileTID);
        else
            CSR.SubSys.Error($"Cannot set bounty tile.  Board does not have a proxy tile.  BountyID={bountyID}BoardTID={boardTID}");
    }

    private static void PrintBountyDataHelper(BountyBoardSaveData data)
    {
        if (data.Bounties.Count == 0)
        {
            CSR.SubSys.Error("No bounties recieved");
            return;
        }

        var text = new StringBuilder("<======================== BOUNTYDATA BLOCK BEGIN ========================>\n")
            .Append($"Generation: {data.Generation}\nAttemptsRemaining: {data.AttemptsRemaining}\nNextRefreshTime: {data.NextRefreshTime}\n");
        foreach (var (index, bounty) in data.Bounties.Index())
            text.Append($" <======== Bounty {index} ========>\n").Append(Describe(bounty));
        CSR.SubSys.Status(text.ToString());
    }

    private static string Describe(BountySaveData bounty) =>
        $"""
        ID: {bounty.ID}
        State: {bounty.State}
        Generation: {bounty.Generation}
        BoardTID: {bounty.BoardTID}
        BountyTileTID: {bounty.BountyTileTID}
        Reward: [{Describe(bounty.Rewards)}]
        SideQuestIndex: {bounty.SideQuestIndex}
        SideQuestReward: [{Describe(bounty.SideQuestRewards)}]

        """;

    private static string Describe(IEnumerable<SKUAmount> rewards) => string.Join(',', rewards.Select(reward => $" ({reward.ID},{reward.Amount})"));

    /// <summary>Returns the rewards' positions in the list, without those that can't be granted.</summary>
    private static IEnumerable<CSRParameterValue> Grantable(IReadOnlyList<SKUAmount>? loot) =>
        (loot ?? []).Index().Where(place => place.Item.Amount > 0 && place.Item.GetCreator(Session) is not null)
            .Select(place => new CSRParameterValue(place.Index, place.Item.ID));
}
