using static MORV.Shared.BountyBoardSaveData;
using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Service;

/// <summary>Lets the developer's console replace the bounties.</summary>
[Api(BOARD_SERVICE, Developer = true)]
internal sealed class BountyConsoleCalls(Call call)
{
    public UpdateBountyBoardStateResponse CSRForceBountyRefresh(BountyBoardUpdatePollRequest asked) => new BountyUpdater(call).Refresh(asked);

    public UpdateBountyBoardStateResponse CSRConfigureBounty(CSRConfigureBountyRequest asked)
    {
        var settings = call.Session.BountyBoardSettings;
        var data = call.Session.BoardSaveData.BountyBoardData;
        var participant = new EventParticipant(call.Session);
        var old = data.m_bounties.ElementAtOrDefault(asked.BountySlotIndex) ?? throw new Refusal(InvalidBountyID);
        var set = settings.BoardSets.ElementAtOrDefault(asked.BoardSetIndex);
        var loot = settings.GetBountyLoot(participant)?.ElementAtOrDefault(asked.RewardIndex) ?? throw new Refusal(NoBountyLoot);
        var sideLoot = settings.GetSideQuestLoot(participant)?.ElementAtOrDefault(asked.SideQuestRewardIndex) ?? throw new Refusal(NoBountyLoot);
        var boardTID = set?.BoardTIDs.ElementAtOrDefault(asked.BoardIndex) ?? 0;
        var tileTID = settings.BlockadeBountyTileTIDs.ElementAtOrDefault(asked.BountyTileIndex);
        Refusal.Unless(boardTID != 0, InvalidBoard);
        Refusal.Unless(tileTID != 0, NoBountyTiles);
        Refusal.Unless(settings.GetSideQuest(asked.SideQuestIndex) is not null, InvalidRequest);

        data.m_bounties[asked.BountySlotIndex] = new BountySaveData
        {
            m_id = old.ID,
            m_generation = data.Generation,
            m_boardTID = boardTID,
            m_bountyTileTID = tileTID,
            m_rewards = [loot],
            m_sideQuestIndex = asked.SideQuestIndex,
            m_sideQuestRewards = [sideLoot],
        };
        return new() { NewBountyBoardData = data };
    }
}
