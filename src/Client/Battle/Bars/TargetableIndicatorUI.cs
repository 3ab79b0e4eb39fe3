namespace MORV.Client;

/// <summary>Bobs over a fighter who can be chosen, and says whether the elements favour the blow.</summary>
public sealed class TargetableIndicatorUI : AttachedToWorldObjectUI
{
    private readonly SceneObject m_mark = null!;
    private readonly SceneObject m_ally = null!, m_strong = null!, m_weak = null!, m_neutral = null!;

    /// <summary>The mark stands higher over a fighter whose effects take that room.</summary>
    private readonly float m_height, m_heightOverEffects;

    private CombatantInstance? m_fighter;

    public static TargetableIndicatorUI? Open(CombatantInstance viewer, CombatantInstance fighter, SceneObject node, BaseCamera? camera)
    {
        if (Open<TargetableIndicatorUI>(MORVUISettings.Instance.m_targetableIndicatorTID, node, camera) is not { } it)
            return null;

        var shown = viewer.CurrentTeam == fighter.CurrentTeam ? it.m_ally
            : TargetingUtils.IsElementStrongToCombatant(viewer.GameSession, viewer, fighter) ? it.m_strong
            : TargetingUtils.IsElementWeakToCombatant(viewer.GameSession, viewer, fighter) ? it.m_weak
            : it.m_neutral;
        foreach (var look in it.m_mark.Children)
            look.IsActive = look == shown;
        it.m_fighter = fighter;
        it.Owner.IsActive = true;
        it.OnUpdate();
        return it;
    }

    public void SetSelected(bool selected) => m_mark.LocalScale = new(selected ? 1.25f : 1);

    protected override void OnUpdate() => m_mark.Box!.AnchoredPosition =
        new(0, (m_fighter is { Augments.Count: > 0 } ? m_heightOverEffects : m_height) + 3 * (float)Math.Sin(Clock.Now * 5));
}
