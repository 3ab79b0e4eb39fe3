namespace MORV.Shared;

/// <summary>Pays the loot of the goblin that has just been defeated, scaled by the number of goblins defeated before.</summary>
public sealed class LootLagoonScalingRewardsProvider : RewardsProvider
{
    public override IReadOnlyList<SKUAmount> GetRewards(EventParticipant participant)
    {
        if (participant.Session is not { } session || participant.GetDataByType<BoardInstanceEventData>() is not { } board
            || participant.GetDataByType<EncounterCompleteData>() is not { } fight
            || LootLagoonActivityTemplate.GetTemplateForBoard(session, board.CurrentBoardInstance.BoardTemplateTID) is not { } lagoon)
            return [];

        var data = session.ActivitySaveData;
        var goblin = lagoon.GoblinEncounters.IndexOf(fight.EncounterCardTID);
        if (goblin < 0 || goblin >= data.LootLagoonRewards.Count)
            return [];

        List<SKUAmount> parts = [];
        AccountingHelpers.DecomposeSKUWithCombine(data.LootLagoonRewards[goblin], session, parts);
        return parts.ConvertAll(part => new SKUAmount(part.ID, lagoon.GetScaledAmount(part.Amount, data.LootLagoonDefeatedGoblinCount)));
    }
}
