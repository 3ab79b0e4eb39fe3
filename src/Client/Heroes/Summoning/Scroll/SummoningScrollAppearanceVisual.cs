using static MORV.Client.SceneMaterials;

namespace MORV.Client;

/// <summary>The scroll of a summoning, which looks like a sealed envelope. It flies in, waits, and opens its flap when the seal is broken.</summary>
public sealed class SummoningScrollAppearanceVisual : HasRenderersAppearanceVisual
{
    private const float HALF_WIDTH = 1.45f, HALF_HEIGHT = 1;

    /// <summary>Turns shapes that are built standing on the table so that they lie against the envelope, with their top towards the viewer.</summary>
    private static readonly Matrix4x4 sm_facing = Matrix4x4.CreateRotationX(-MathF.PI / 2);

    [FromLayout] private readonly SceneObject m_paper = null!, m_flap = null!, m_wax = null!;

    /// <summary>The blaze of light, which is only seen for heroes with a high rank.</summary>
    [FromLayout] private readonly SummoningScrollVFXAppearanceVisual m_blaze = null!;

    private SummoningScrollOffscreenRenderer? Rig => OffscreenRenderer as SummoningScrollOffscreenRenderer;

    public override void Initialize(AppearanceVisualOffscreenRenderer? offscreenRenderer)
    {
        base.Initialize(offscreenRenderer);
        m_blaze.Initialize(offscreenRenderer);
    }

    /// <summary>The number of stars also determines the colour of the wax.</summary>
    public override void SetInteger(string integerName, int value)
    {
        base.SetInteger(integerName, value);
        if (integerName == SummoningScrollRenderUI.VFX_INTEGER_NAME)
            Seal(SealingWax.ColorOf(value));
    }

    [AnimatorEvent]
    public void OnScrollArrivalComplete() => Rig?.ScrollArrivalComplete();

    [AnimatorEvent]
    public void OnVFXComplete() => Rig?.VFXComplete();

    [AnimatorEvent]
    public void OnEndComplete() => Rig?.ScrollOpeningComplete();

    [AnimatorEvent]
    public void ActivateSkipButton() => Rig?.ActivateSkipButton();

    [AnimatorEvent]
    public void DeactivateSkipButton() => Rig?.DeactivateSkipButton();

    protected override void OnCreated()
    {
        var paper = new MeshBuilder();
        var flap = new MeshBuilder();
        var light = new MeshBuilder();
        paper.Block(new(HALF_WIDTH, HALF_HEIGHT, 0.03f), 0.028f, new Skin(Paint("linen").Mix(Paint("tan"), 0.25f)));
        paper.At(new(0, -HALF_HEIGHT + 0.02f, -0.04f)).Gable(new(HALF_WIDTH - 0.03f, 0.56f, 0.012f), new(Paint("linen")));
        flap.Place = Matrix4x4.CreateRotationZ(MathF.PI);
        flap.Gable(new(HALF_WIDTH - 0.02f, 0.62f, 0.018f), new(Paint("linen")));

        // The light that shines out of the envelope is below the flap.
        light.Place = Matrix4x4.CreateRotationZ(MathF.PI) * Matrix4x4.CreateTranslation(0, HALF_HEIGHT - 0.08f, -0.035f);
        light.Gable(new(HALF_WIDTH - 0.3f, 0.46f, 0.004f), new(Paint("lampglow")));
        m_paper.AddModel("Envelope", paper.ToMesh(), Glowing(0.2f));
        m_paper.AddModel("Light", light.ToMesh(), Glowing());
        m_flap.AddModel("Flap", flap.ToMesh(), Glowing(0.55f));
    }

    /// <summary>Creates the seal: a blob of wax with a street lamp pressed into it.</summary>
    private void Seal(Color paint)
    {
        const int DROPS = 7;
        var wax = new MeshBuilder { Place = sm_facing };
        var skin = new Skin(paint);
        var sign = new Skin(Paint("linen"));
        wax.Cylinder(0.07f, 0.33f, 0.29f, skin, 0.02f, 32);
        for (var drop = 0; drop < DROPS; drop++)
        {
            var (sin, cos) = MathF.SinCos(drop * MathF.Tau / DROPS + drop % 3 * 0.2f);
            wax.Place = sm_facing * Matrix4x4.CreateTranslation(cos * 0.22f, sin * 0.22f, 0);
            wax.Cylinder(0.04f, 0.15f + drop % 2 * 0.03f, 0.13f, skin);
        }

        wax.At(new(0, -0.04f, -0.07f)).Block(new(0.014f, 0.11f, 0.012f), 0.006f, sign);
        wax.At(new(0, -0.15f, -0.07f)).Block(new(0.065f, 0.014f, 0.012f), 0.006f, sign);
        wax.At(new(0, 0.07f, -0.07f)).Block(new(0.048f, 0.048f, 0.012f), 0.006f, sign);
        wax.At(new(0, 0.118f, -0.07f)).Gable(new(0.08f, 0.035f, 0.012f), sign);
        m_wax.AddModel("Wax", wax.ToMesh(), Glowing(0.15f)).Values.SetFloat("_Shine", 0.5f);
    }
}
