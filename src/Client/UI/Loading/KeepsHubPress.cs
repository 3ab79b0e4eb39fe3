namespace MORV.Client;

/// <summary>
/// Sits on the cover that blocks clicks while the game waits for the service. On the plain hub, the game may wait although the player
/// hasn't pressed anything. A click is then not lost, but takes effect once the service has answered.
/// </summary>
public sealed class KeepsHubPress : Component
{
    protected override void OnActivated() => Owner.Get<KeepsPress>()!.Enabled = UIManager.Instance.GetUI<HomeUI>() is { IsLive: true }
        && !UIManager.Instance.IsTableBlocked
        && GameManager.Instance.NextGamePhase is null
        && !Scene.All<CoreButton>().Exists(static button => button.IsWaiting);
}
