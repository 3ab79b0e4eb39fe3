namespace MORV.Client;

/// <summary>
/// On the cover that keeps clicks away while the game waits for the service. On the bare hub it may wait though the player has pressed
/// nothing. Then a click there isn't lost: it counts as soon as the service has answered.
/// </summary>
public sealed class KeepsHubPress : Component
{
    protected override void OnActivated() => Owner.Get<KeepsPress>()!.Enabled = UIManager.Instance.GetUI<HomeUI>() is { IsLive: true }
        && !UIManager.Instance.IsTableBlocked
        && GameManager.Instance.NextGamePhase is null
        && !Scene.All<CoreButton>().Exists(static button => button.IsWaiting);
}
