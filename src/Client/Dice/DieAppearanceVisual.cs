using Platform.Trails;

namespace MORV.Client;

/// <summary>A die on the table. Each roll assigns the pictures to its sides so that the rolled face ends up on top.</summary>
public sealed class DieAppearanceVisual : HasRenderersAppearanceVisual, IItemPresentation
{
    private const float ABSORB_SECONDS = 0.4f;

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(DieAppearanceVisual));

    /// <summary>A camera that looks down by less than this, in degrees, sees more of the front than of the top.</summary>
    private const float LOW_CAMERA = 30;

    [FromLayout] private readonly int m_rolledEffectTID, m_absorbEffectTID, m_faceTextTID;
    [FromLayout] private readonly Trail? m_trail;

    private readonly FadeMaterialStateHelper m_fade = new();
    private readonly Dictionary<DieSolid, Model[]> m_sides = [];

    private DieRollOutcome? m_rollOutcome;
    private int m_faceEffectTID, m_flights;
    private EffectHelper? m_faceEffect;
    private float m_speed;
    private bool m_isFading;

    public DieRollOutcome? RollOutcome => m_rollOutcome;

    /// <summary>Whether the die has faded out and all its effects have ended.</summary>
    public bool IsGone => m_fade.CurrentAlpha <= 0 && !VFXAreActive();

    /// <summary>The die's shape, which has as many sides as the die has faces.</summary>
    public DieSolid Solid { get; private set; } = DieSolid.Of(0);

    public void Init(DieRollOutcome outcome, BaseCamera? camera, DiceVisualizationType type, float speed)
    {
        m_rollOutcome = outcome;
        m_speed = speed;
        m_isFading = false;
        m_faceEffectTID = tid.NULL;
        var die = outcome.DieInstance;
        var faces = Enumerable.Range(0, die.Die!.GetNumFaces(die)).Select(index => die.Die.LookupFaceType(die, index)).ToList();
        var shown = outcome.FaceTypeTID;
        if (outcome.FaceIndex >= faces.Count)
        {
            sm_log.Warning($"{die.Template.name} has no face {outcome.FaceIndex}; its first face is shown instead.");
            shown = faces[0];
        }

        // As on a real die, the first face is opposite the last.
        var opposite = outcome.FaceIndex < 0 ? -1 : faces.Count - 1 - outcome.FaceIndex;
        var around = faces.Where((_, index) => index != outcome.FaceIndex && index != opposite)
            .DefaultIfEmpty(outcome.FaceTypeTID).ToList();
        var bottom = opposite < 0 ? around[0] : faces[opposite];
        var near = camera?.Camera.Owner.Angles.X < LOW_CAMERA ? shown : around[0];
        Solid = DieSolid.Of(faces.Count);
        foreach (var (index, side) in ShowSides().Index())
        {
            var face = index switch { 0 => shown, 1 => bottom, 2 => near, _ => around[(index - 2) % around.Count] };
            side.Materials[0] =
                SceneMaterials.Bone($"{AssetFactory.Instance.FindAssetPath(Face(face)?.UISpriteTID ?? 0)}/{Solid.PrintName}");
        }

        m_fade.Init(this);
        if (type == DiceVisualizationType.COMBAT)
            die.Presentation = this;
    }

    public override void Deinit()
    {
        if (RollOutcome?.DieInstance.Presentation == this)
            RollOutcome.DieInstance.Presentation = null;
        m_rollOutcome = null;
        m_trail?.Owner.IsActive = false;
        m_fade.Deinit();
        base.Deinit();
    }

    /// <summary>Switches the trail of light on while the die is in the air.</summary>
    public void SetFlying(bool isFlying)
    {
        m_trail?.Owner.IsActive |= isFlying;
        m_trail?.Emit = isFlying;
    }

    /// <summary>Called when a die has come to rest on a board or a screen. In combat, each face has its own effect or none.</summary>
    public void PlayRolledEffect() => Effect(m_rolledEffectTID);

    public void InitRolledFX(int overrideFXTID) => m_faceEffectTID = overrideFXTID;

    public void TriggerFaceFXAndText(DieRollOutcome outcome)
    {
        m_faceEffect = Effect(m_faceEffectTID);
        m_faceEffect?.OnEffectEnd += ended => m_faceEffect = m_faceEffect == ended ? null : m_faceEffect;
        if (Face(outcome.FaceTypeTID)?.m_presentationMode == FacePresentationMode.Value)
            FloatTextUI.OpenUI(m_faceTextTID, Owner, MadlibBlock.With("AMT", CombatEquations.Round(outcome.Value)));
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

    /// <summary>Does nothing: a flight always calls back by itself, however it ends.</summary>
    public void CheckForVFXCallback()
    {
    }

    private static DieFaceDescriptor? Face(int faceTID) => AssetCacher.Instance.CacheAsset<DieFaceDescriptor>(faceTID);

    /// <summary>Shows the sides of the current shape. A pooled die may have had a different one before.</summary>
    private Model[] ShowSides()
    {
        if (!m_sides.TryGetValue(Solid, out var shown))
        {
            var solid = Solid;
            m_sides[solid] = shown =
                [.. solid.Sides.Select((_, side) => Owner.AddModel("Side", solid.SideMesh(side), SceneMaterials.Glowing(0)))];
        }

        foreach (var (solid, sides) in m_sides)
            Array.ForEach(sides, side => side.Owner.IsActive = solid == Solid);
        return shown;
    }

    /// <summary>Creates an effect beside the die instead of as its child, so that it neither turns nor fades with the die.</summary>
    private EffectHelper? Effect(int effectTID)
    {
        var effect = EffectHelper.CreateEffect(effectTID, null);
        effect?.Owner.Position = Owner.Position;
        effect?.Owner.SetLayerBelow(Owner.Layer);
        effect?.SetSpeed(m_speed);
        return effect;
    }

    /// <summary>Calls <paramref name="impact"/> however the flight ends, so that combat never waits for it.</summary>
    private IEnumerator Fly(Vector3 to, Action impact)
    {
        var from = Owner.Position;
        var spark = Effect(m_absorbEffectTID);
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
