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

    /// <summary>They come off the whole of a figure.</summary>
    private readonly List<Particles> m_meshParticleSystems = [];

    private SceneObject? m_faceTarget;

    /// <summary>The battle's, as its parts were last told; 0: they haven't been.</summary>
    private float m_playSpeed;

    private EffectHelper? Effect => field ??= Owner.Get<EffectHelper>();

    private List<PlaysAnimationEventSounds> EventSoundComponents => field ??= Owner.All<PlaysAnimationEventSounds>(inactiveToo: true);

    /// <param name="anchor">Null: the model.</param>
    /// <param name="startNode">Null: it begins at its anchor.</param>
    /// <param name="endNode">Null: it stays.</param>
    /// <param name="targetMesh">For <see cref="m_meshParticleSystems"/>.</param>
    /// <returns>Null without anchor and model, or without such an effect.</returns>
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
