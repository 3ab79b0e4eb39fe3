namespace MORV.Shared;

public sealed partial class PlayerSetUp
{
    /// <summary>Skips the introduction for players who began before there were tutorials.</summary>
    [Step(Stage.Currencies)]
    private void SkipFirstTutorials()
    {
        if (Session.ItemsSaveData.StartingInventoryGiven
            && Session.TutorialSaveData is { CompletedTutorialIDS.Count: 0, ToCompleteTutorialTIDs.Count: 0 } tutorials)
            tutorials.CompleteFirstTutorials();
    }

    /// <summary>Gives players the starting tutorials, even those that were written after they began.</summary>
    [Step]
    private void HandOutStartingTutorials() => Session.TutorialSaveData.HandOutStartingTutorials();
}
