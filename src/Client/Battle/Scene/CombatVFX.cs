namespace MORV.Client;

/// <summary>How an effect is attached to its node.</summary>
public enum NodeAnchoring { WorldPositionOnly, Attached, WorldPositionAndRotation }

/// <summary>
/// A skill's effect: a hit, or a missile that flies from the attacker to the target. The <see cref="EffectHelper"/> on the same object
/// removes it when it's over.
/// </summary>
public sealed class CombatVFX : Component
{
    [FromLayout] private readonly Curve? m_moveCurve;
    [FromLayout] private readonly float m_arcHeight;

    /// <summary>The effect that is played where a missile hits.</summary>
    [FromLayout] private readonly int m_impactEffectTID;

    /// <summary>Particles that are emitted from a figure's whole surface.</summary>
    [FromLayout] private readonly List<Particles> m_meshParticleSystems = [];

    private SceneObject? m_faceTarget;

    /// <summary>The battle's speed that was last applied; 0 if none was yet.</summary>
    private float m_playSpeed;

    private EffectHelper? Effect => field ??= Owner.Get<EffectHelper>();

    private List<PlaysAnimationEventSounds> EventSoundComponents => field ??= Owner.All<PlaysAnimationEventSounds>(inactiveToo: true);

    /// <param name="anchor">If null, <paramref name="targetMesh"/> is the anchor.</param>
    /// <param name="startNode">If null, the effect starts at its anchor.</param>
    /// <param name="endNode">If null, the effect doesn't move.</param>
    /// <param name="targetMesh">The surface from which <see cref="m_meshParticleSystems"/> are emitted.</param>
    /// <returns>Null if there is no anchor or no such effect.</returns>
    public static CombatVFX? SpawnVFX(
        int vfxTID, NodeAnchoring anchoring, SceneObject? anchor, SceneObject? startNode = null, SceneObject? endNode = null,
        SceneObject? faceTarget = null, Model? targetMesh = null, float moveTime = 0)
    {
        anchor ??= targetMesh?.Owner;
        if (anchor is null || GameObjectPool.GetFromPool(vfxTID, anchoring == NodeAnchoring.Attached ? anchor : null) is not { } effect)
            return null;

        effect.ResetPlacement();
        effect.Position = (startNode ?? anchor).Position;
        if (anchoring == NodeAnchoring.WorldPositionAndRotation)
            effect.Rotation = anchor.Rotation;
        var vfx = effect.Get<CombatVFX>() ?? effect.Add<CombatVFX>();
        vfx.m_faceTarget = faceTarget;
        vfx.m_meshParticleSystems.ForEach(particles => particles.Surface = targetMesh);
        effect.IsActive = true;
        if (endNode is not null)
            vfx.StartRoutine(vfx.Fly(endNode, moveTime));
        return vfx;
    }

    protected override void OnUpdate()
    {
        if (TimeManager.Instance.TimeScale is var speed && speed != m_playSpeed)
        {
            m_playSpeed = speed;
            Effect?.SetSpeed(speed);
            CombatHelpers.UpdatePlaysAnimationEventSounds(EventSoundComponents, FloatTextManager.Battle?.CombatSpeed ?? CombatPlaySpeed.OneX);
        }
        if (m_faceTarget.Alive())
            Owner.LookAt(m_faceTarget.Position);
    }

    protected override void OnDeactivated() => m_playSpeed = 0;

    private IEnumerator Fly(SceneObject endNode, float seconds)
    {
        var start = Owner.Position;
        var end = endNode.Position;
        yield return Smooth.Over(seconds, t =>
        {
            // Follow the target as long as it's in the scene.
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
