namespace MORV.Shared;

public sealed partial class PlayerSetUp
{
    /// <summary>Who began before there were lessons isn't sent back to the first evening.</summary>
    [Step(Stage.Currencies)]
    private void SkipFirstTutorials()
    {
        if (Session.ItemsSaveData.StartingInventoryGiven
            && Session.TutorialSaveData is { CompletedTutorialIDS.Count: 0, ToCompleteTutorialTIDs.Count: 0 } lessons)
            lessons.CompleteFirstTutorials();
    }

    /// <summary>Also to whoever began before one of them was written.</summary>
    [Step]
    private void HandOutStartingTutorials() => Session.TutorialSaveData.HandOutStartingTutorials();
}
