namespace MORV.Client;

/// <summary>For a fighter's figure whose moving part has an animator of its own: hands on what that tells.</summary>
public sealed class CombatantAppearanceVisualProxy : AppearanceVisualProxy
{
    private CombatantAppearanceVisual? Fighter => Visual as CombatantAppearanceVisual;

    [AnimatorEvent]
    public void OnReviveComplete() => Fighter?.OnReviveComplete();

    [AnimatorEvent]
    public void ShakeCamera(string name) => Fighter?.ShakeCamera(name);
}
