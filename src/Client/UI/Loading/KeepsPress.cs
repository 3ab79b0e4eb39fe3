namespace MORV.Client;

/// <summary>
/// Sits on a transparent cover that goes away by itself. A button that the player presses in the meantime is clicked once the cover is
/// gone.
/// </summary>
public sealed class KeepsPress : Component, ITemporaryCover
{
    bool ITemporaryCover.IsLeaving(SceneObject it) => false;

    bool ITemporaryCover.IsNew(SceneObject? it) => false;
}
