namespace MORV.Client;

/// <summary>Asks at the title whether to continue what was interrupted, and leads to the hub if there is nothing to continue.</summary>
public static class SessionRestoreHelpers
{
    /// <summary>Asks with OK and Cancel. The back key doesn't cancel, because that would give up a fight by accident.</summary>
    public static void AskToContinueFight(LocalizationText question, Action fight, Action giveUp)
    {
        var box = MessageBox.Open();
        box?.Initialize(question, null, null, [new(box.OkText, fight), new(box.CancelText, giveUp) { IsCostly = true }]);
    }

    public static void GoToHomePhase() => GameManager.Instance.SetNextPhase(new HomePhase());
}
