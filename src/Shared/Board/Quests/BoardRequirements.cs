namespace MORV.Shared;

/// <summary>Passes if the story of a board is complete.</summary>
public sealed class ReqHasCompletedStoryForBoard : Requirement
{
    [TemplateIDField(typeof(BoardTemplate), Required = true)] public int m_boardTID;

    public override bool ValidateRequirement(EventParticipant participant) => participant.Session?.GetBoardState(m_boardTID) is not null;

    public override bool TestRequirement(EventParticipant participant) => participant.Session?.HasCompletedBoard(m_boardTID) == true;
}

/// <summary>Passes if the battle was started on a board.</summary>
public sealed class BoardOwnerRequirement : Requirement
{
    public override bool ValidateRequirement(EventParticipant participant) => participant.GetDataByType<CombatPhaseInitInfo>() is not null;

    public override bool TestRequirement(EventParticipant participant) =>
        participant.GetDataByType<CombatPhaseInitInfo>()?.Owner is BoardEncounterOwner;
}
