namespace MORV.Client;

/// <summary>
/// On a clear cover that goes away by itself. A button that the player presses meanwhile isn't pressed in vain: it is clicked when the
/// cover has gone.
/// </summary>
public sealed class KeepsPress : Component, IPassingCover
{
    bool IPassingCover.IsLeaving(SceneObject it) => false;

    bool IPassingCover.IsNew(SceneObject? it) => false;
}
