using System.Text;
using static MORV.Shared.BountyBoardSaveData;

namespace MORV.Client;

// Commands for the bounty board.
public sealed partial class CSRCommands
{
    private const string BOUNTY = "Bounty";

    private static BountyBoardSettings BountySettings => Session.BountyBoardSettings;

    private static IEnumerable<CSRParameterValue> BountyTileNames() =>
        from place in BountySettings.m_blockadeBountyTileTIDs.Index()
        let tile = Loader.LoadAsset<TileTemplate>(place.Item)
        where tile is not null
        select new CSRParameterValue(place.Index, tile.name);

    private static IEnumerable<CSRParameterValue> BountyRewardProductIDs() => Grantable(BountySettings.GetBountyLoot(new(Session)));

    private static IEnumerable<CSRParameterValue> BountySideQuestTitles() =>
        BountySettings.m_sideQuests.Index().Where(place => place.Item?.Title is not null)
            .Select(place => new CSRParameterValue(place.Index, place.Item.Title!.Text));

    private static IEnumerable<CSRParameterValue> BountySideQuestRewardProductIDs() => Grantable(BountySettings.GetSideQuestLoot(new(Session)));

    private static IEnumerable<CSRParameterValue>? ActiveBountyIDs() => !IsPlayerThere(NO_HEROES_YET) ? null :
        from bounty in Session.BoardSaveData.BountyBoardData.m_bounties
        let board = Loader.LoadAsset<BoardTemplate>(bounty.m_boardTID)
        let tile = Loader.LoadAsset<TileTemplate>(bounty.m_bountyTileTID)
        where board is not null && tile is not null
        select new CSRParameterValue(bounty.m_id, $"{bounty.m_id} {board.name} {tile.name}");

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
            ("Bounty slot", bountySlotIndex, Session.BoardSaveData.BountyBoardData.m_bounties.Count),
            ("Board set", boardSetIndex, BountySettings.m_boardSets.Count),
            ("Board", boardIndex, BountySettings.m_boardSets.ElementAtOrDefault(boardSetIndex)?.m_boardTIDs.Count ?? 0),
            ("Bounty tile", bountyTileIndex, BountySettings.m_blockadeBountyTileTIDs.Count),
            ("Reward", rewardIndex, BountySettings.GetBountyLoot(new(Session))?.Count ?? 0),
            ("Side quest", sideQuestIndex, BountySettings.m_sideQuests.Count),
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
            Player.EnterBountyBoard(bountyID, new CSRNetworkErrorHandler(() => EnterBountyBoard(bountyID)),
                boardTID => GameManager.Instance.SetNextPhase(new BoardGamePhase(new(boardTID))));
    }

    [CSRCommand(m_category = BOUNTY, m_docsURL = DOC_URL, m_description = "Sets the bounty tile on the specified board to the specified tile")]
    private void SetBountyTile([CSRParameterOption(typeof(CSRCommands), nameof(ActiveBountyIDs))] string bountyID, int tileTID)
    {
        if (BoardPhase is not null)
            CSR.SubSys.Error("Cannot set bounty tile while in the board phase");
        else if (Loader.LoadAsset<TileTemplate>(tileTID) is null)
            CSR.SubSys.Error($"Cannot set bounty tile. cannot find TileTemplate. : TileTID={tileTID}");
        else if (Session.BoardSaveData.BountyBoardData.FindBountyByID(bountyID) is not { m_boardTID: var boardTID })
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
        if (data.m_bounties.Count == 0)
        {
            CSR.SubSys.Error("No bounties recieved");
            return;
        }

        var text = new StringBuilder("<======================== BOUNTYDATA BLOCK BEGIN ========================>\n")
            .Append($"Generation: {data.m_generation}\nAttemptsRemaining: {data.m_attemptsRemaining}\nNextRefreshTime: {data.NextRefreshTime}\n");
        foreach (var (index, bounty) in data.m_bounties.Index())
            text.Append($" <======== Bounty {index} ========>\n").Append(Describe(bounty));
        CSR.SubSys.Status(text.ToString());
    }

    private static string Describe(BountySaveData bounty) =>
        $"""
        ID: {bounty.m_id}
        State: {bounty.m_state}
        Generation: {bounty.m_generation}
        BoardTID: {bounty.m_boardTID}
        BountyTileTID: {bounty.m_bountyTileTID}
        Reward: [{Describe(bounty.m_rewards)}]
        SideQuestIndex: {bounty.m_sideQuestIndex}
        SideQuestReward: [{Describe(bounty.m_sideQuestRewards)}]

        """;

    private static string Describe(IEnumerable<SKUAmount> rewards) => string.Join(',', rewards.Select(reward => $" ({reward.ID},{reward.Amount})"));

    /// <summary>Returns the rewards' positions in the list, without those that can't be granted.</summary>
    private static IEnumerable<CSRParameterValue> Grantable(IReadOnlyList<SKUAmount>? loot) =>
        (loot ?? []).Index().Where(place => place.Item.Amount > 0 && place.Item.GetCreator(Session) is not null)
            .Select(place => new CSRParameterValue(place.Index, place.Item.ID));
}
