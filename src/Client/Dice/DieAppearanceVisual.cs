using Platform.Trails;

namespace MORV.Client;

/// <summary>A die on the table: a cube that is printed anew for each roll, so that the rolled face ends on top.</summary>
public sealed class DieAppearanceVisual : HasRenderersAppearanceVisual, IItemPresentation
{
    private const int SIDES = 6;
    private const float ABSORB_SECONDS = 0.28f;

    /// <summary>A camera that looks down by less than this, in degrees, sees more of the front than of the top.</summary>
    private const float LOW_CAMERA = 30;

    private readonly int m_rolledEffectTID, m_absorbEffectTID, m_faceTextTID;
    private readonly Trail? m_trail;
    private readonly FadeMaterialStateHelper m_fade = new();

    private int m_faceEffectTID, m_flights;
    private EffectHelper? m_faceEffect;
    private float m_speed;
    private bool m_isFading;

    public DieRollOutcome? RollOutcome { get; private set; }

    /// <summary>It has faded out, and nothing of it plays any more.</summary>
    public bool IsGone => m_fade.CurrentAlpha <= 0 && !VFXAreActive();

    /// <summary>Right, left, top, bottom, far, near.</summary>
    private Model[] Sides => field ??= [.. Enumerable.Range(0, SIDES).Select(BuildSide)];

    public void Init(DieRollOutcome outcome, BaseCamera? camera, DiceVisualizationType type, float speed)
    {
        (RollOutcome, m_speed, m_isFading, m_faceEffectTID) = (outcome, speed, false, tid.NULL);
        var die = outcome.DieInstance;
        var faces = Enumerable.Range(0, die.Die!.GetNumFaces(die)).Select(index => die.Die.LookupFaceType(die, index)).ToList();

        // As on a real die, the first face lies opposite the last.
        var opposite = outcome.FaceIndex < 0 ? -1 : faces.Count - 1 - outcome.FaceIndex;
        var around = faces.Where((_, index) => index != outcome.FaceIndex && index != opposite)
            .DefaultIfEmpty(outcome.FaceTypeTID).ToList();
        var front = camera?.Camera.Owner.Angles.X < LOW_CAMERA ? outcome.FaceTypeTID : around[1 % around.Count];
        var bottom = opposite < 0 ? around[0] : faces[opposite];
        int[] shown = [around[0], around[^1], outcome.FaceTypeTID, bottom, around[^Math.Min(2, around.Count)], front];
        foreach (var (side, face) in Sides.Zip(shown))
            side.Materials[0] = Finishes.Bone($"{AssetFactory.Instance.FindAssetPath(Face(face)?.UISpriteTID ?? 0)}/print");

        m_fade.Init(this);
        if (type == DiceVisualizationType.COMBAT)
            die.Presentation = this;
    }

    public override void Deinit()
    {
        if (RollOutcome?.DieInstance.Presentation == this)
            RollOutcome.DieInstance.Presentation = null;
        RollOutcome = null;
        m_trail?.Owner.IsActive = false;
        m_fade.Deinit();
        base.Deinit();
    }

    /// <summary>While it flies, a streak of lamp light follows it.</summary>
    public void SetFlying(bool isFlying)
    {
        m_trail?.Owner.IsActive |= isFlying;
        m_trail?.Emit = isFlying;
    }

    public void InitRolledFX(int overrideFXTID) => m_faceEffectTID = overrideFXTID;

    public void TriggerFaceFXAndText(DieRollOutcome outcome)
    {
        m_faceEffect = Effect(m_faceEffectTID != tid.NULL ? m_faceEffectTID : m_rolledEffectTID);
        m_faceEffect?.OnEffectEnd += ended => m_faceEffect = m_faceEffect == ended ? null : m_faceEffect;
        if (Face(outcome.FaceTypeTID)?.m_presentationMode == FacePresentationMode.Value)
            FloatTextUI.OpenUI(m_faceTextTID, Owner, MadlibBlock.With("AMT", (int)MathF.Round(outcome.Value)));
    }

    public void TriggerFadeOut()
    {
        if (!m_isFading)
            m_fade.FadeOut();
        m_isFading = true;
    }

    public void TriggerAbsorbFX(CombatantInstance target, Action impact)
    {
        if (IsLive && target.Visual is AppearanceVisual { IsLive: true } figure)
            StartRoutine(Fly(figure.Owner.Position + Vector3.UnitY, impact));
        else
            impact();
    }

    public bool VFXAreActive() => m_flights > 0 || m_faceEffect is not null;

    /// <summary>A flight calls back however it ends, so none is ever owed.</summary>
    public void CheckForVFXCallback()
    {
    }

    private static DieFaceDescriptor? Face(int faceTID) => AssetCacher.Instance.CacheAsset<DieFaceDescriptor>(faceTID);

    private Model BuildSide(int side) => Owner.AddModel("Side", DieProp.SideMesh(side), Finishes.Glowing(0));

    /// <summary>Beside the die, not beneath it: it neither turns nor fades with it.</summary>
    private EffectHelper? Effect(int effectTID)
    {
        var effect = EffectHelper.CreateEffect(effectTID, null);
        effect?.Owner.Position = Owner.Position;
        effect?.SetSpeed(m_speed);
        return effect;
    }

    /// <summary>The impact comes however the flight ends, so that no battle waits for it.</summary>
    private IEnumerator Fly(Vector3 to, Action impact)
    {
        var (from, spark) = (Owner.Position, Effect(m_absorbEffectTID));
        m_flights++;
        try
        {
            yield return Smooth.Over(ABSORB_SECONDS,
                t => spark?.Owner.Position = Vector3.Lerp(from, to, t) + Vector3.UnitY * (2 * t * (1 - t)),
                () => TimeManager.Instance.DeltaTimePause * m_speed);
        }
        finally
        {
            m_flights--;
            spark?.EnableEmission(false);
            impact();
        }
    }
}
