namespace MORV.Client;

/// <summary>Swallows clicks while a screen opens or closes, so that a double click can't answer a question twice.</summary>
public sealed class RaycastBlocker : Image, IHitFilter
{
    public bool IsHit(Vector2 screenPoint, Camera camera) => UIManager.Instance.IsInTransition;
}
