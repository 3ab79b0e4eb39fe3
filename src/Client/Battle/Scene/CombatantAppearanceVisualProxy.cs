namespace MORV.Client;

/// <summary>Passes animation events on, for a figure whose moving part has its own animator.</summary>
public sealed class CombatantAppearanceVisualProxy : AppearanceVisualProxy
{
    private CombatantAppearanceVisual? Fighter => Visual as CombatantAppearanceVisual;

    [AnimatorEvent]
    public void OnReviveComplete() => Fighter?.OnReviveComplete();

    [AnimatorEvent]
    public void ShakeCamera(string name) => Fighter?.ShakeCamera(name);
}
