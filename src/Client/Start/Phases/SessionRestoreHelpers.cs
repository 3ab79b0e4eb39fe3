namespace MORV.Client;

/// <summary>Where the title leads when no broken-off run is taken up.</summary>
public static class SessionRestoreHelpers
{
    public static void GoToHomePhase() => GameManager.Instance.SetNextPhase(new HomePhase());
}
