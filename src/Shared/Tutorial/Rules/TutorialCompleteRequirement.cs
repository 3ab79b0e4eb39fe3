namespace MORV.Shared;

/// <summary>Met if the player has completed a tutorial.</summary>
public sealed class TutorialCompleteRequirement : Requirement
{
    [TemplateIDField(typeof(TutorialNodeGraphTemplate), Required = true)] private readonly int m_tid;

    public override bool TestRequirement(EventParticipant participant) =>
        participant.LoadAsset<TutorialNodeGraphTemplate>(m_tid) is { } tutorial
            && participant.Session!.TutorialSaveData.HasCompletedTutorial(tutorial.CompletionID);
}
