namespace MORV.Client;

/// <summary>
/// Lets the player select a target. The one under the mouse is highlighted, and a press that begins and ends on the same figure selects it.
/// Figures that can't be selected say why.
/// </summary>
public sealed class FighterPicker : Component
{
    private readonly RayHit[] m_hits = new RayHit[12];
    private CombatantAppearanceVisual? m_hovered, m_pressed;

    /// <summary>The fighters that would be hit together with the one under the mouse, or might be hit instead.</summary>
    private List<CombatantAppearanceVisual> m_struckToo = [];

    private bool m_mayStrikeAll;

    /// <summary>The fighter under the mouse, even if it can't be selected. Its health bar shows all details.</summary>
    private CombatantAppearanceVisual? m_lookedAt;

    public CombatInstance? Combat { get; set; }

    private PlayerInputHandler? Chooser =>
        Combat?.ActiveCombatant is { Waiting: true, InputHandler: PlayerInputHandler input } ? input : null;

    protected override void OnActivated()
    {
        Listen(typeof(InputSystem), nameof(InputSystem.TouchDownEvent), OnTouchDown);
        Listen(typeof(InputSystem), nameof(InputSystem.TouchUpEvent), OnTouchUp);
    }

    protected override void OnDeactivated()
    {
        Combat = null;
        m_hovered = null;
        m_lookedAt = null;
        m_pressed = null;
        m_struckToo = [];
        m_mayStrikeAll = false;
    }

    protected override void OnUpdate()
    {
        var isCovered = Ui.IsOverWidget(InputSystem.STANDARD_TOUCH_ID);
        var lookedAt = isCovered || Combat is null ? null : FigureAt(Input.MousePosition, static fighter => fighter.IsAlive);
        if (lookedAt != m_lookedAt)
        {
            m_lookedAt?.HealthBar?.SetHovered(false);
            (m_lookedAt = lookedAt)?.HealthBar?.SetHovered(true);
        }
        var hovered = isCovered ? null : TargetAt(Input.MousePosition);
        var mayStrikeAll = hovered is not null && Chooser is { IgnoresClickedTarget: true };
        if (hovered == m_hovered && mayStrikeAll == m_mayStrikeAll)
            return;
        m_hovered?.SetHighlighted(false, byPointer: true);
        m_struckToo.ForEach(static figure => figure.SetStruckToo(false));
        m_hovered = hovered;
        m_mayStrikeAll = mayStrikeAll;
        m_struckToo = !mayStrikeAll ? []
            : [.. Chooser!.Combatant.TargetableCombatants.Select(static fighter => fighter.Visual).OfType<CombatantAppearanceVisual>()];
        m_struckToo.ForEach(static figure => figure.SetStruckToo(true));
        m_hovered?.SetHighlighted(true, byPointer: true);
    }

    private void OnTouchDown(int id, Vector2 point) => m_pressed = PickAt(point);

    private void OnTouchUp(int id, Vector2 point)
    {
        // The pause menu may have opened during the press.
        if (Combat is { Paused: true })
            m_pressed = null;
        if (m_pressed?.Combatant is { } fighter && Chooser is { } chooser && PickAt(point) == m_pressed && !chooser.SelectTarget(fighter))
            m_pressed.FloatText(fighter.Combat!.Settings.m_augmentAppliedText, values: MadlibBlock.With("TEXT", WhyOutOfReach(chooser.Combatant, fighter)));
        m_pressed = null;
    }

    private CombatantAppearanceVisual? PickAt(Vector2 point) => TargetAt(point) ?? OutOfReachAt(point);

    /// <summary>Returns null if the nearest living fighter can't be selected, so that a click on it doesn't hit somebody behind it.</summary>
    private CombatantAppearanceVisual? TargetAt(Vector2 point)
    {
        if (Chooser is not { } chooser)
            return null;
        var nearest = FigureAt(point, fighter => fighter.IsAlive || chooser.CanSelectTarget(fighter));
        return nearest?.Combatant is { } fighter && chooser.CanSelectTarget(fighter) ? nearest : null;
    }

    private CombatantAppearanceVisual? OutOfReachAt(Vector2 point) =>
        Chooser?.Combatant.TargetableCombatants is [var target, ..]
            ? FigureAt(point, fighter => fighter.IsAlive || fighter.CurrentTeam == target.CurrentTeam)
            : null;

    private static LocalizationText WhyOutOfReach(CombatantInstance chooser, CombatantInstance fighter) =>
        !fighter.IsAlive ? new("BATTLE_OUT_OF_REACH_FALLEN")
        : chooser.TargetableCombatants.All(target => target.CurrentTeam != fighter.CurrentTeam) ? new("BATTLE_OUT_OF_REACH_NOT_MEANT")
        : TargetingUtils.IsStealthed(fighter) ? new("BATTLE_OUT_OF_REACH_HIDDEN")
        : !fighter.IsProtected ? new("BATTLE_OUT_OF_REACH_NOT_MEANT")
        : fighter.Combat!.HasAllyWithProtector(fighter) ? new("BATTLE_OUT_OF_REACH_GUARDED") : new("BATTLE_OUT_OF_REACH_COVERED");

    /// <summary>Returns the nearest figure that fulfils the condition. All others are ignored, even if they are in front of it.</summary>
    private CombatantAppearanceVisual? FigureAt(Vector2 point, Predicate<CombatantInstance> counts)
    {
        if (Camera.Main is not { } camera)
            return null;
        foreach (var hit in m_hits.AsSpan(0, Raycast.Along(camera.RayThrough(point), m_hits)))
        {
            if (hit.Collider.Owner.GetAbove<CombatantAppearanceVisual>() is { Combatant: { } fighter } figure && counts(fighter))
                return figure;
        }
        return null;
    }
}
