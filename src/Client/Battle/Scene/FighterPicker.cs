namespace MORV.Client;

/// <summary>Lights up the target under the pointer, and chooses the one on which a press both begins and ends.</summary>
public sealed class FighterPicker : Component
{
    private readonly RayHit[] m_hits = new RayHit[12];
    private CombatantAppearanceVisual? m_hovered, m_pressed;

    public CombatInstance? Combat { get; set; }

    private PlayerInputHandler? Chooser =>
        Combat?.ActiveCombatant is { Waiting: true, InputHandler: PlayerInputHandler input } ? input : null;

    protected override void OnActivated()
    {
        Listen(typeof(InputSystem), nameof(InputSystem.TouchDownEvent), OnTouchDown);
        Listen(typeof(InputSystem), nameof(InputSystem.TouchUpEvent), OnTouchUp);
    }

    protected override void OnDeactivated() => (Combat, m_hovered, m_pressed) = (null, null, null);

    protected override void OnUpdate()
    {
        var hovered = Ui.IsOverWidget(InputSystem.STANDARD_TOUCH_ID) ? null : TargetAt(Input.MousePosition);
        if (hovered == m_hovered)
            return;
        m_hovered?.SetHighlighted(false);
        (m_hovered = hovered)?.SetHighlighted(true);
    }

    private void OnTouchDown(int id, Vector2 point) => m_pressed = TargetAt(point);

    private void OnTouchUp(int id, Vector2 point)
    {
        if (m_pressed?.Combatant is { } target && TargetAt(point) == m_pressed)
            Chooser?.SelectTarget(target);
        m_pressed = null;
    }

    /// <summary>The nearest figure that can be chosen: one that can't doesn't stand in the way.</summary>
    private CombatantAppearanceVisual? TargetAt(Vector2 point)
    {
        if (Chooser is not { } chooser || Camera.Main is not { } camera)
            return null;
        foreach (var hit in m_hits.AsSpan(0, Pick.Along(camera.RayThrough(point), m_hits)))
        {
            if (hit.Collider.Owner.GetAbove<CombatantAppearanceVisual>() is { Combatant: { } fighter } figure
                && chooser.CanSelectTarget(fighter))
                return figure;
        }
        return null;
    }
}
