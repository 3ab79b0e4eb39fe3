using static MORV.Client.Finishes;

namespace MORV.Client;

/// <summary>One place on the map: a small diorama once it is open, and until then a few sheets of grey paper.</summary>
public sealed class AdventureMapTokenApperanceVisual : HasRenderersAppearanceVisual
{
    private const float STEP = 0.42f;

    private readonly Diorama m_place = null!;
    private readonly GrayscaleMaterialStateHelper m_grayscale = new();

    private SceneObject? m_folded, m_path, m_walkedPath;

    /// <summary>Where its tag hangs, seen from its middle: at the front edge of a diorama, and on top of paper.</summary>
    public Vector3 TagOffset => m_place.Owner.IsActive ? new(0, 0.3f, -1.45f) : new(0, 0.2f, 0);

    public void SetFolded(bool isFolded)
    {
        m_folded ??= Fold();
        (m_folded.IsActive, m_place.Owner.IsActive) = (isFolded, !isFolded);
        m_grayscale.Init(this);
        m_grayscale.SetGrayscale(isFolded);
    }

    /// <summary>Its colours come when it stands.</summary>
    public IEnumerator Unfold(float seconds)
    {
        SetFolded(false);
        m_grayscale.SetGrayscale(true);
        yield return Smooth.Over(seconds, t =>
        {
            var wide = Smooth.Step(0.7f, 1, 2 * t);
            m_place.Owner.LocalScale = new(wide, Smooth.Step(0.05f, 1, t) + 0.25f * MathF.Sin(t * t * MathF.PI), wide);
        });
        m_grayscale.SetGrayscale(false);
    }

    /// <summary>Lays the beads that lead to the next place, once in grey and once in gold.</summary>
    public void InitPath(Vector3 to)
    {
        m_path = LayBeads(to - Owner.Position, Pot("ash").Mix(Pot("slate"), 0.5f));
        m_walkedPath = LayBeads(to - Owner.Position, Theme.Color("gold"));
    }

    public void ShowPath(bool isWalked)
    {
        m_path?.IsActive = !isWalked;
        m_walkedPath?.IsActive = isWalked;
    }

    private SceneObject LayBeads(Vector3 way, Color paint)
    {
        var (beads, count) = (new MeshBuilder(), (int)(way.Length() / STEP));
        for (var i = 0; i < count; i++)
        {
            var part = (i + 0.5f) / count;
            beads.At(way * part - new Vector3(0, 0, MathF.Sin(part * MathF.PI) * 0.35f)).Turned(0.06f, 0.1f, 0.08f, new(paint), around: 12);
        }

        return Owner.AddModel("Path", beads.ToMesh(), Glowing(0.12f)).Owner;
    }

    private SceneObject Fold()
    {
        var (paper, grey) = (new MeshBuilder(), Pot("ash").Mix(Pot("slate"), 0.55f));
        var turn = Landscape.Luck((int)Owner.Position.X, (int)Owner.Position.Z) % 21 - 12;
        for (var i = 0; i < 3; i++)
        {
            paper.At(new(i * 0.08f - 0.1f, 0.035f + i * 0.06f, i * 0.05f), turn + i * 3.5f)
                .Block(new(1.45f - i * 0.1f, 0.026f, 0.98f - i * 0.07f), 0.015f, new Skin(grey.Mix(Pot("ash"), i * 0.12f)));
        }

        paper.At(new(0.06f, 0.19f, 0.55f), turn + 7).Block(new(1.27f, 0.012f, 0.07f), 0.008f, new Skin(Pot("madder").Mix(grey, 0.4f)));
        return Owner.AddModel("Folded", paper.ToMesh(), Glowing(0)).Owner;
    }
}
