namespace MORV.Client;

/// <summary>One tile of the road, with its highlight, its effects, and the enemy who blocks it, if any.</summary>
public sealed partial class TileAppearanceVisual : AppearanceVisual
{
    private const float FALL_HEIGHT = 1.6f;

    /// <summary>The name of one of the theme's tiles.</summary>
    [FromLayout] private readonly string m_kind = "path";

    /// <summary>The part that falls and turns. The tile's own object stays at its place on the grid.</summary>
    [FromLayout] private readonly SceneObject m_block = null!;

    /// <summary>The parent of the decorations and of the marks of side quests.</summary>
    [FromLayout] private readonly SceneObject m_modificationsRoot = null!;

    [FromLayout] private readonly SceneObject m_tokenNode = null!, m_faceOffNode = null!;

    /// <summary>The colour of the marks on tiles that the token will pass or reach.</summary>
    [FromLayout] private readonly Color m_highlightColor = Theme.Color("lamp");

    [FromLayout] private readonly float m_highlightDuration = 0.2f;

    private readonly List<(int TID, SceneObject Object)> m_spawned = [];
    private Model? m_print, m_stepMark, m_goalMark;
    private EffectHelper? m_arrow;
    private bool m_isHighlighted;
    private Routine? m_tint;

    /// <summary>Without the highlight's marks, which are switched on and off separately.</summary>
    public override IReadOnlyList<Renderer> Renderers => field ??= [m_print!];

    public TileInstance Tile { get; private set; } = null!;

    /// <summary>Whether the tile is marked as the end of the move.</summary>
    public bool IsGoal => m_goalMark is { Enabled: true };

    public Vector3 TokenPosition => m_tokenNode.Position;

    private BoardSettings Settings => Tile.GameSession.BoardSettings;

    public void Init(TileInstance tile)
    {
        Tile = tile;
        Owner.IsActive = true;
        m_block.ResetPlacement();
        SetHighlighted(false, false);
        foreach (var decoration in tile.Template.DecorationTIDs)
            SpawnEffect(decoration);
        ShowBlockade();
        if (tile.HasActiveBlockade)
            OnScreen.Of<IBlockadeOnScreen>(BlockadeDisplay)?.OnBlockadeShown(this);
    }

    public override void Deinit()
    {
        CancelRoutines();
        SetHighlighted(false, false);
        m_print!.Values.SetFloat("_Glow", 0);
        m_spawned.ForEach(spawned => GameObjectPool.ReleaseToPool(spawned.Object));
        m_spawned.Clear();
        m_faceOffOpponent?.Deinit();
        m_faceOffOpponent = null;
        base.Deinit();
    }

    /// <summary>Marks a tile that the token will pass with a dot, and the one where it will stop with a ring and an arrow.</summary>
    public void SetHighlighted(bool highlighted, bool finalStep)
    {
        m_stepMark!.Enabled = highlighted && !finalStep;
        m_goalMark!.Enabled = highlighted && finalStep;
        var showsArrow = m_goalMark.Enabled && Tile.GameSession.GameSettings.ShowTileMovementDirection;
        if (showsArrow)
            m_arrow = m_arrow.OrNone() ?? EffectHelper.CreateEffect(Settings.TileArrowTID, m_modificationsRoot);
        else
            GameObjectPool.ReleaseToPool(m_arrow);
        m_arrow = showsArrow ? m_arrow : null;

        if (m_isHighlighted == highlighted)
            return;
        m_isHighlighted = highlighted;
        m_tint?.Cancel();
        var from = m_print!.Values.GetFloat("_Glow");
        var to = highlighted ? 0.45f : 0;
        m_tint = StartRoutine(Smooth.Over(m_highlightDuration, t => m_print.Values.SetFloat("_Glow", float.Lerp(from, to, t))));
    }

    public void LandOnTile()
    {
        SetHighlighted(false, false);
        EffectHelper.CreateEffect(Settings.LandOnTileVFXTID, m_modificationsRoot);
    }

    /// <summary>Called once the whole road has been laid.</summary>
    public void OnLayoutInitComplete() => AnimatorWrapper?.SetTrigger("tReady");

    /// <summary>Adds a decoration, or an effect that stays until it is removed. Does nothing if it is already there.</summary>
    /// <param name="root">Null for the place of the decorations.</param>
    /// <param name="ignoreTileRotation">Whether the effect stays still while the tile turns.</param>
    public void SpawnEffect(int effectTID, SceneObject? root = null, bool ignoreTileRotation = false)
    {
        if (m_spawned.Exists(spawned => spawned.TID == effectTID)
            || GameObjectPool.GetFromPool(effectTID, ignoreTileRotation ? Owner : root ?? m_modificationsRoot) is not { } effect)
            return;
        effect.ResetPlacement();
        effect.IsActive = true;
        m_spawned.Add((effectTID, effect));
    }

    public void RemoveEffectsByTID(int effectTID)
    {
        m_spawned.FindAll(spawned => spawned.TID == effectTID).ForEach(spawned => GameObjectPool.ReleaseToPool(spawned.Object));
        m_spawned.RemoveAll(spawned => spawned.TID == effectTID);
    }

    /// <summary>Drops the tile into its place.</summary>
    public void PlayNewTile(float duration, Action onComplete) => StartRoutine(Fall(duration, onComplete));

    /// <summary>Plays one part of a change: the old tile turns away and shrinks, or the new one appears and finishes the turn.</summary>
    /// <param name="share">The fraction of the whole turn, and of its duration, that this part takes.</param>
    public void PlayChangeTile(float share, bool intro, Action onComplete) => StartRoutine(Change(share, intro, onComplete));

    protected override void OnCreated()
    {
        var block = new MeshBuilder();
        var dot = new MeshBuilder();
        var ring = new MeshBuilder();
        block.Road(Vector3.Zero, Tiles.HEIGHT, m_kind);
        if (m_kind == "gate")
            block.At(new(0, 0, 0.4f)).Gateway(SceneMaterials.Paint("linen"), SceneMaterials.Paint("madder"));
        m_print = m_block.AddModel("Block", block.ToMesh(), Tiles.Material);

        var light = new Skin(m_highlightColor);
        dot.At(new(0, 0, -0.3f)).Cylinder(0.03f, 0.085f, 0.075f, light);
        for (var side = 0; side < 4; side++)
        {
            ring.Place = Matrix4x4.CreateTranslation(0, 0.01f, 0.44f) * Matrix4x4.CreateRotationY(side * MathF.PI / 2);
            ring.Block(new(0.465f, 0.02f, 0.025f), 0.015f, light);
        }

        m_stepMark = m_block.AddModel("Step", dot.ToMesh(), SceneMaterials.Glowing());
        m_goalMark = m_block.AddModel("Goal", ring.ToMesh(), SceneMaterials.Glowing());
    }

    private IEnumerator Fall(float duration, Action onComplete)
    {
        yield return Smooth.Over(duration, t =>
            m_block.LocalPosition = new(0, Settings.NewTileHeightCurve?.At(t) ?? FALL_HEIGHT * (1 - t * t), 0));
        m_block.LocalPosition = Vector3.Zero;
        AudioManager.PlaySound("hop", volume: 0.5f);
        EffectHelper.CreateEffect(Settings.NewTileFXTID, m_modificationsRoot);
        onComplete();
    }

    private IEnumerator Change(float share, bool intro, Action onComplete)
    {
        if (!intro)
            EffectHelper.CreateEffect(Settings.TileChangeFXTID, m_modificationsRoot);
        yield return Smooth.Over(Settings.TileChangeDuration * share, t =>
        {
            m_block.LocalAngles = new(0, Settings.TileChangeRotationAmount * share * (intro ? t : t - 1), 0);
            m_block.LocalScale = new(MathF.Max(0.01f, intro ? 1 - t : t));
        });
        onComplete();
    }
}
