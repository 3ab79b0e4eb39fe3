namespace MORV.Shared;

/// <summary>Allows a goblin's card only until the goblin has been defeated in this session.</summary>
public sealed class LootLagoonGoblinValidator : CardValidator
{
    public override bool IsValid(int cardTID, EventParticipant participant) =>
        participant is { Session: { } session } && participant.GetDataByType<BoardInstanceEventData>() is { } board
        && LootLagoonActivityTemplate.GetTemplateForBoard(session, board.CurrentBoardInstance.BoardTemplateTID) is { } lagoon
        && !session.ActivitySaveData.LootLagoonDefeatedGoblinIndexes.Contains(lagoon.GoblinEncounters.IndexOf(cardTID));
}
