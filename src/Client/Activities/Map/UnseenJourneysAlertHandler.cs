namespace MORV.Client;

/// <summary>Journeys are open, and the player hasn't been to their map yet: its lesson still waits there.</summary>
public sealed class UnseenJourneysAlertHandler : AnyUnseenAlertHandler
{
    private static readonly int sm_openingTID = tid.Of("hub/journeys"), sm_lessonTID = tid.Of("tutorials/journeys");

    public override string AlertName => "UnseenJourneys";

    protected override bool IsAnyUnseen => RequirementsHelper.TestRequirement(sm_openingTID, new EventParticipant(Session))
        && CoreManagers.FindManager<ITutorialService>()?.IsTutorialCompleteByTID(sm_lessonTID) == false;

    public override void Initialize()
    {
        HomeUI.OnHomeUIEnabled += UpdateState;
        Session.OnUserDataUpdated += UpdateState;
        base.Initialize();
    }
}
