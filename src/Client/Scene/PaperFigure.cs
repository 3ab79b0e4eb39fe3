using System.Runtime.CompilerServices;
using Newtonsoft.Json.Linq;

namespace MORV.Client;

/// <summary>A hero or an enemy cut from thick paper, on a turned wooden foot.</summary>
public sealed class PaperFigure : Component
{
    /// <summary>All who show the same figure share its meshes, for as long as its outline is loaded.</summary>
    private static readonly ConditionalWeakTable<JObject, Cut> sm_cuts = [];

    /// <summary>Its pictures, as "art/heroes/maud-lanternhand".</summary>
    private string m_figure = "";

    /// <summary>Of an ordinary figure; a boss stands taller.</summary>
    private float m_height = 1.85f;

    /// <summary>What carries the paper, for clips that tip it over while the foot stays. None: this object.</summary>
    private readonly SceneObject? m_body;

    /// <summary>Is moved to the highest point of the paper.</summary>
    private readonly SceneObject? m_top;

    private Model[]? m_models;
    private Cut? m_cut;
    private Model? m_outline;

    /// <summary>The paper, then the foot; none for a figure without pictures.</summary>
    public IReadOnlyList<Model> Models => m_models ??= Build();

    /// <summary>A figure that only stands there.</summary>
    /// <param name="height">In units of its parent.</param>
    public static void AddStatic(SceneObject parent, string figure, float height = 1)
    {
        var it = new SceneObject(nameof(PaperFigure), parent) { IsActive = false }.Add<PaperFigure>();
        it.m_figure = figure;
        it.m_height = height;
        it.Owner.IsActive = true;
    }

    /// <summary>A rim of lamp light around the paper.</summary>
    public void SetOutlined(bool value)
    {
        if (value && m_outline is null && m_cut is not null)
        {
            m_outline = (m_body ?? Owner).AddModel("Outline", m_cut.Outline, SceneMaterials.Glowing(1.6f));
            m_outline.Owner.LocalScale = new(m_height);
        }
        m_outline?.Enabled = value;
    }

    protected override void OnCreated() => m_models ??= Build();

    private Model[] Build()
    {
        if (Content.Load<JObject>($"{m_figure}/outline") is not { } outline)
            return [];

        var cut = m_cut = sm_cuts.GetValue(outline, Cut.Along);
        var material = SceneMaterials.Paper($"{m_figure}/print");
        Model[] models = [(m_body ?? Owner).AddModel("Paper", cut.Paper, material), Owner.AddModel("Foot", cut.Foot, material)];
        foreach (var model in models)
            model.Owner.LocalScale = new(m_height);
        m_top?.LocalPosition = new(0, cut.Top * m_height, 0);
        foreach (var point in Owner.All<EffectAttachPoint>(inactiveToo: true))
            point.MeshTarget ??= models[0];
        return models;
    }

    /// <summary>The meshes of a figure, an ordinary one being one unit high.</summary>
    private sealed record Cut(Mesh Paper, Mesh Foot, float Top, List<Vector2[]> Lines, float Size)
    {
        private const float SLOT = 0.045f, THICKNESS = 0.044f, OUTLINE_WIDTH = 0.017f;

        /// <summary>Made for the first that is outlined.</summary>
        public Mesh Outline
        {
            get
            {
                if (field is null)
                {
                    var rim = new MeshBuilder();
                    rim.At(new(0, SLOT, 0)).Rim(Lines, Size, OUTLINE_WIDTH, new(Theme.Color("lamp")));
                    field = rim.ToMesh();
                }
                return field;
            }
        }

        /// <summary>The white corner of every print.</summary>
        private static readonly Rect sm_unprinted = new(0.006f, 0.006f, 0, 0);

        public static Cut Along(JObject outline)
        {
            var (size, stature) = ((float)outline["size"]!, (float)outline["stature"]!);
            List<Vector2[]> lines =
                [.. outline["lines"]!.Select(line => line.Values<float>().Chunk(2).Select(xy => new Vector2(xy)).ToArray())];
            var (paper, foot) = (new MeshBuilder(), new MeshBuilder());
            paper.At(new(0, SLOT, 0)).Standee(lines, size, THICKNESS, Painted("edge"));
            foot.Cylinder(0.07f, 0.235f * stature, 0.22f * stature, Painted("foot"), 0.01f, 40);
            return new(paper.ToMesh(), foot.ToMesh(), SLOT + size * lines.Max(line => line.Max(point => point.Y)), lines, size);

            Skin Painted(string part) => new(Color.TryParse((string)outline[part]!, out var color) ? color : Skin.White, sm_unprinted);
        }
    }
}
