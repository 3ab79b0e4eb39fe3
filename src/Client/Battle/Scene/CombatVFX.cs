namespace MORV.Client;

/// <summary>How an effect is put at its node.</summary>
public enum NodeAnchoring { WorldPositionOnly, Attached, WorldPositionAndRotation }

/// <summary>
/// An effect of a skill: a hit, or a missile that flies from caster to target. The <see cref="EffectHelper"/> beside it takes it
/// away.
/// </summary>
public sealed class CombatVFX : Component
{
    private readonly Curve? m_moveCurve;
    private readonly float m_arcHeight;

    /// <summary>Played where a flight ends.</summary>
    private readonly int m_impactEffectTID;

    private SceneObject? m_faceTarget;

    private EffectHelper? Effect => field ??= Owner.Get<EffectHelper>();

    /// <param name="startNode">Null: it begins at its anchor.</param>
    /// <param name="endNode">Null: it stays.</param>
    /// <returns>Null without an anchor or such an effect.</returns>
    public static CombatVFX? SpawnVFX(
        int vfxTID, NodeAnchoring anchoring, SceneObject? anchor, SceneObject? startNode = null, SceneObject? endNode = null,
        SceneObject? faceTarget = null, float moveTime = 0)
    {
        if (anchor is null || GameObjectPool.GetFromPool(vfxTID, anchoring == NodeAnchoring.Attached ? anchor : null) is not { } effect)
            return null;

        effect.ResetPlacement();
        effect.Position = (startNode ?? anchor).Position;
        if (anchoring == NodeAnchoring.WorldPositionAndRotation)
            effect.Rotation = anchor.Rotation;
        var vfx = effect.Get<CombatVFX>() ?? effect.Add<CombatVFX>();
        vfx.m_faceTarget = faceTarget;
        effect.IsActive = true;
        if (endNode is not null)
            vfx.StartRoutine(vfx.Fly(endNode, moveTime));
        return vfx;
    }

    protected override void OnUpdate()
    {
        Effect?.SetSpeed(TimeManager.Instance.TimeScale);
        if (m_faceTarget.Alive())
            Owner.LookAt(m_faceTarget.Position);
    }

    private IEnumerator Fly(SceneObject endNode, float seconds)
    {
        var (start, end) = (Owner.Position, endNode.Position);
        yield return Smooth.Over(seconds, t =>
        {
            // It follows its target for as long as that is there.
            if (endNode.IsActiveInScene)
                end = endNode.Position;
            var point = Vector3.Lerp(start, end, m_moveCurve?.At(t) ?? t) + Vector3.UnitY * (m_arcHeight * 4 * t * (1 - t));
            if (m_faceTarget is null && point != Owner.Position)
                Owner.LookAt(point);
            Owner.Position = point;
        }, () => TimeManager.Instance.DeltaTimeScaledPause);

        Owner.Position = end;
        SpawnVFX(m_impactEffectTID, NodeAnchoring.WorldPositionOnly, Owner);
        Effect?.EnableEmission(false);
    }
}
