namespace MORV.Client;

/// <summary>
/// On a cover that comes without the player's doing. What was pressed before it came can be let go through it: a click that was on its
/// way would be lost without a sign. A new press is kept away.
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
