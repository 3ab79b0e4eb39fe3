namespace MORV.Client;

/// <summary>
/// On a cover that goes away by itself. A button that the player presses meanwhile isn't pressed in vain: it is kept for the moment in
/// which the cover has gone. Whatever else comes up makes it void, since the player then has something new to look at.
/// </summary>
public sealed class KeepsPress : Component, IPointerDown
{
    /// <summary>In pixels; null: nothing was pressed.</summary>
    private Vector2? m_press;

    public bool HasPress => m_press is not null;

    void IPointerDown.OnPointerDown(PointerEvent e) => m_press = e.Position;

    protected override void OnActivated() => m_press = null;

    protected override void OnUpdate()
    {
        if (UIManager.Instance.IsTableCovered)
            m_press = null;
    }

    /// <summary>Takes the cover away and presses what lay under it.</summary>
    public void GoAway()
    {
        Owner.IsActive = false;
        if (m_press is not { } press)
            return;

        m_press = null;
        var hits = new List<UiHit>();
        Ui.HitsAt(press, hits);
        if (hits is [var topmost, ..])
            topmost.Object.GetAbove<CoreButton>()?.Press();
    }
}
