namespace MORV.Client;

/// <summary>Where the title leads if no interrupted run is continued.</summary>
public static class SessionRestoreHelpers
{
    public static void GoToHomePhase() => GameManager.Instance.SetNextPhase(new HomePhase());
}
