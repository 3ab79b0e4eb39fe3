namespace MORV.Client;

/// <summary>Journeys are open, and the player hasn't been to their map yet: its lesson still waits there.</summary>
public sealed class UnseenJourneysAlertHandler : BasicAlertHandler
{
    private static readonly int sm_openingTID = tid.Of("hub/journeys"), sm_lessonTID = tid.Of("tutorials/journeys");

    public override string AlertName => "UnseenJourneys";

    public override void Initialize()
    {
        HomeUI.OnHomeUIEnabled += UpdateState;
        Session.OnUserDataUpdated += UpdateState;
        UpdateState();
    }

    public override void Reset() => UpdateState();

    private void UpdateState() => SetAlertActive(null,
        RequirementsHelper.TestRequirement(sm_openingTID, new EventParticipant(Session))
        && CoreManagers.FindManager<ITutorialService>()?.IsTutorialCompleteByTID(sm_lessonTID) == false);
}
