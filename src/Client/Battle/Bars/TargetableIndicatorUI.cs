namespace MORV.Client;

/// <summary>A moving mark beside the bar of a fighter who can be targeted. It shows which of the two elements is stronger.</summary>
public sealed class TargetableIndicatorUI : AttachedToWorldObjectUI
{
    [FromLayout] private readonly SceneObject m_mark = null!;

    /// <summary>Explains the mark while the mouse is over the fighter.</summary>
    [FromLayout] private readonly SceneObject? m_note;

    /// <param name="ownTID">The fighter's own mark, or 0 for the one that fits the two elements.</param>
    public static TargetableIndicatorUI? Open(
        int ownTID, CombatantInstance viewer, CombatantInstance fighter, SceneObject node, BaseCamera? camera, Vector3 offset)
    {
        var it = Open<TargetableIndicatorUI>(ownTID != tid.NULL ? ownTID : ChooseTemplate(viewer, fighter), node, camera, offset);
        it?.Owner.IsActive = true;
        it?.SetSelected(false);
        it?.OnUpdate();
        return it;
    }

    public void SetSelected(bool selected)
    {
        m_mark.LocalScale = new(selected ? 1.25f : 1);
        m_note?.IsActive = selected;
        Owner.Get<Animator>()?.SetBool("bSelected", selected);
    }

    protected override void OnUpdate() => m_mark.Box!.AnchoredPosition = new(0, 3 * (float)Math.Sin(Clock.Now * 5));

    private static int ChooseTemplate(CombatantInstance viewer, CombatantInstance fighter)
    {
        var session = viewer.GameSession;
        var settings = MORVUISettings.Instance;
        return viewer.CurrentTeam == fighter.CurrentTeam ? settings.PlayerTargetableIndicatorTID
            : TargetingUtils.IsElementStrongToCombatant(session, viewer, fighter) ? settings.ElementStrongEnemyTargetableIndicatorTID
            : TargetingUtils.IsElementWeakToCombatant(session, viewer, fighter) ? settings.ElementWeakEnemyTargetableIndicatorTID
            : settings.ElementNeutralEnemyTargetableIndicatorTID;
    }
}
