namespace MORV.Client;

/// <summary>
/// Sits on a cover that appears without the player's doing. It lets presses that began before it appeared be released, because otherwise
/// those clicks would be lost without any feedback. New presses are blocked.
/// </summary>
public sealed class LetsPressesEnd : Component, IHitFilter
{
    private bool m_isPressUnderWay;

    bool IHitFilter.IsHit(Vector2 screenPoint, Camera camera) => !m_isPressUnderWay;

    protected override void OnActivated() => m_isPressUnderWay = IsAnyDown();

    protected override void OnUpdate() => m_isPressUnderWay &= IsAnyDown();

    private static bool IsAnyDown()
    {
        for (var i = 0; i < Input.Pointers.Count; i++)
        {
            if (Input.Pointers[i].Phase < PointerPhase.Ended)
                return true;
        }
        return false;
    }
}
