namespace MORV.Client;

/// <summary>
/// On a clear cover that goes away by itself. A button that the player presses meanwhile isn't pressed in vain: it is clicked when the
/// cover has gone. Whatever else comes up makes that void, since the player then has something new to look at.
/// </summary>
public sealed class KeepsPress : Component, IPointerDown, IPassingCover
{
    public bool HasPress { get; private set; }

    void IPointerDown.OnPointerDown(PointerEvent e) => HasPress = true;

    bool IPassingCover.IsLeaving(SceneObject it) => false;

    bool IPassingCover.IsNew(SceneObject? it) => false;

    protected override void OnActivated() => HasPress = false;

    protected override void OnUpdate() => HasPress &= !UIManager.Instance.IsTableCovered;
}
