namespace MORV.Shared;

public sealed partial class PlayerSetUp
{
    /// <summary>Who began before there were lessons isn't sent back to the first one.</summary>
    [Step(Stage.Currencies)]
    private void SpareOldPlayersTheStartingTutorials()
    {
        if (Session.ItemsSaveData.StartingInventoryGiven
            && Session.TutorialSaveData is { CompletedTutorialIDS.Count: 0, ToCompleteTutorialTIDs.Count: 0 } lessons)
            lessons.CompleteStartingTutorials();
    }
}
