using static MORV.Client.SceneMaterials;

namespace MORV.Client;

/// <summary>The model of the bounty board, made of planks and lit by two lamps. The notices are on the panel in front of it.</summary>
public sealed class BountyBoardMapAppearanceVisual : AppearanceVisual
{
    private const float FRAME = 0.26f, DEPTH = 0.22f;
    private const string PLANKS = "art/prints/planks";

    [FromLayout] private readonly BaseCamera m_camera = null!;
    [FromLayout] private readonly SceneObject m_board = null!;

    /// <summary>The size without the frame.</summary>
    [FromLayout] private readonly Vector2 m_size = Vector2.One;

    private BountyBoardHomeUI? m_bountyBoardHomeUI;

    public BaseCamera Camera => m_camera;

    /// <param name="onCloseMapAndUI">Called on closing, with whether the hub opens again.</param>
    public void Initialize(Action<bool> onCloseMapAndUI)
    {
        m_bountyBoardHomeUI = UIManager.OpenTracked<BountyBoardHomeUI>(MORVUISettings.Instance.BountyBoardHomeUITID);
        m_bountyBoardHomeUI?.Initialize(onCloseMapAndUI);
    }

    public override void Deinit()
    {
        if (GameManager.ShuttingDown)
            return;
        m_bountyBoardHomeUI.OrNone()?.Owner.IsActive = false;
        m_bountyBoardHomeUI = null;
        base.Deinit();
    }

    protected override void OnCreated()
    {
        Content.Load<Texture>(PLANKS)?.Repeats = true;
        var half = m_size / 2;
        var planks = new MeshBuilder();
        var frame = new MeshBuilder();
        planks.Face(new(-half.X, -half.Y, 0), new(half.X, -half.Y, 0), new(half.X, half.Y, 0), new(-half.X, half.Y, 0), -Vector3.UnitZ,
            new(Skin.White, new(0, 0, 1.4f, 0.7f)));
        m_board.AddModel("Planks", planks.ToMesh(), Table(PLANKS));

        var wood = new Skin(Paint("umber").Mix(Theme.Color("walnutDeep"), 0.6f));
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            frame.At(new(0, side * (half.Y + FRAME / 2), 0)).Block(new(half.X + FRAME, FRAME / 2, DEPTH), 0.04f, wood);
            frame.At(new(side * (half.X + FRAME / 2), 0, 0)).Block(new(FRAME / 2, half.Y, DEPTH), 0.04f, wood);
            frame.At(new(side * half.X * 0.8f, -half.Y - 1, 0.05f)).Block(new(FRAME / 2, 1, DEPTH), 0.04f, wood);
        }

        m_board.AddModel("Frame", frame.ToMesh(), Glowing(0));
    }
}
