namespace MORV.Client;

/// <summary>Asks at the title whether to continue what was interrupted, and leads to the hub if there is nothing to continue.</summary>
public static class SessionRestoreHelpers
{
    /// <summary>Asks with OK and Cancel. The back key doesn't cancel, because that would give up a session or a fight by accident.</summary>
    public static void AskToContinue(LocalizationText question, Action goOn, Action giveUp, string? icon = null)
    {
        var box = MessageBox.Open();
        box?.Initialize(question, null, icon, [new(box.OkText, goOn), new(box.CancelText, giveUp) { IsCostly = true }]);
    }

    public static void GoToHomePhase() => GameManager.Instance.SetNextPhase(new HomePhase());

    /// <summary>Does the same as a callback that receives an activity, which makes no difference.</summary>
    [PublicAPI]
    public static void GoToHomePhase(ActivityInstance? activity) => GoToHomePhase();
}
