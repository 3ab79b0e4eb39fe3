namespace MORV.Client;

/// <summary>Active if journeys are unlocked, but the player hasn't looked at them and their tutorial yet.</summary>
public sealed class UnseenJourneysAlertHandler : AnyUnseenAlertHandler
{
    private static readonly int sm_openingTID = tid.Of("hub/journeys"), sm_tutorialTID = tid.Of("tutorials/journeys");

    public override string AlertName => "UnseenJourneys";

    protected override bool IsAnyUnseen => RequirementsHelper.TestRequirement(sm_openingTID, new EventParticipant(Session))
        && CoreManagers.FindManager<ITutorialService>()?.IsTutorialCompleteByTID(sm_tutorialTID) == false;

    public override void Initialize()
    {
        HomeUI.OnHomeUIEnabled += UpdateState;
        Session.OnUserDataUpdated += UpdateState;
        base.Initialize();
    }
}
