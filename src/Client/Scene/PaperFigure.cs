using System.Runtime.CompilerServices;
using Newtonsoft.Json.Linq;

namespace MORV.Client;

/// <summary>A hero or an enemy cut from thick paper, on a turned wooden foot.</summary>
public sealed class PaperFigure : Component
{
    /// <summary>The meshes of each figure. All copies share them, for as long as the figure's outline is loaded.</summary>
    private static readonly ConditionalWeakTable<JObject, Cut> sm_cuts = [];

    /// <summary>The path of its pictures, such as "art/heroes/maud-lanternhand".</summary>
    [FromLayout] private string m_figure = "";

    /// <summary>The height of an ordinary figure. A boss is taller.</summary>
    [FromLayout] private float m_height = 1.85f;

    /// <summary>The part that carries the paper, for animations that tip it over while the foot stays. Null for this object.</summary>
    [FromLayout] private readonly SceneObject? m_body;

    /// <summary>Moved to the highest point of the paper.</summary>
    [FromLayout] private readonly SceneObject? m_top;

    private Model[]? m_models;
    private Cut? m_cut;
    private Model? m_outline;

    /// <summary>The paper, then the foot. Empty for a figure without pictures.</summary>
    public IReadOnlyList<Model> Models => m_models ??= Build();

    /// <summary>Adds a figure that never moves.</summary>
    /// <param name="height">In units of its parent.</param>
    public static void AddStatic(SceneObject parent, string figure, float height = 1)
    {
        var it = new SceneObject(nameof(PaperFigure), parent) { IsActive = false }.Add<PaperFigure>();
        it.m_figure = figure;
        it.m_height = height;
        it.Owner.IsActive = true;
    }

    /// <summary>Shows or hides a glowing rim around the paper.</summary>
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

    /// <summary>The meshes of a figure. An ordinary one is one unit high.</summary>
    private sealed record Cut(Mesh Paper, Mesh Foot, float Top, List<Vector2[]> Lines, float Size)
    {
        private const float SLOT = 0.045f, THICKNESS = 0.044f, OUTLINE_WIDTH = 0.017f;

        /// <summary>Only created once a figure is outlined.</summary>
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

        /// <summary>A point in the white corner that every print has.</summary>
        private static readonly Rect sm_unprinted = new(0.006f, 0.006f, 0, 0);

        public static Cut Along(JObject outline)
        {
            var size = (float)outline["size"]!;
            var stature = (float)outline["stature"]!;
            List<Vector2[]> lines =
                [.. outline["lines"]!.Select(line => line.Values<float>().Chunk(2).Select(xy => new Vector2(xy)).ToArray())];
            var paper = new MeshBuilder();
            var foot = new MeshBuilder();
            paper.At(new(0, SLOT, 0)).Standee(lines, size, THICKNESS, Painted("edge"));
            foot.Cylinder(0.07f, 0.235f * stature, 0.22f * stature, Painted("foot"), 0.01f, 40);
            return new(paper.ToMesh(), foot.ToMesh(), SLOT + size * lines.Max(line => line.Max(point => point.Y)), lines, size);

            Skin Painted(string part) => new(Color.TryParse((string)outline[part]!, out var color) ? color : Skin.White, sm_unprinted);
        }
    }
}
