namespace MORV.Client;

/// <summary>One tile of the road, with its mark of lamp light, its effects, and the enemy who holds it if it is a gate.</summary>
public sealed class TileAppearanceVisual : AppearanceVisual
{
    private const float FALL_SECONDS = 0.3f, FALL_HEIGHT = 1.6f, TOPPLE_SECONDS = 0.45f;

    /// <summary>How far token and enemy stand from the middle when they share the tile.</summary>
    private static readonly Vector3 sm_faceOff = new(0.36f, 0, 0.1f);

    /// <summary>One of the theme's tiles.</summary>
    private readonly string m_kind = "path";

    /// <summary>What falls, turns and dips; the tile's own object stays at its place on the grid.</summary>
    private readonly SceneObject m_block = null!;

    private readonly SceneObject m_modificationsRoot = null!;
    private readonly SceneObject m_faceOffNode = null!;
    private readonly List<(int TID, SceneObject Object)> m_spawned = [];

    private Model? m_stepMark, m_goalMark;
    private AppearanceVisual? m_faceOffOpponent;

    public TileInstance Tile { get; private set; } = null!;

    /// <summary>It is marked as the end of the walk.</summary>
    public bool IsGoal => m_goalMark is { Enabled: true };

    public AppearanceVisual? FaceOffOpponent => m_faceOffOpponent;

    public Vector3 TokenPosition => Owner.Position - (m_faceOffOpponent is null ? new(0, 0, 0.04f) : sm_faceOff);

    private BoardSettings Settings => Tile.GameSession.BoardSettings;

    private TileEventBehaviorDisplayType? BlockadeDisplay =>
        Tile.Template.m_behaviors.OfType<BlockadeTileEventBehavior>().FirstOrDefault()?.m_displayType;

    public void Init(TileInstance tile)
    {
        Tile = tile;
        Owner.IsActive = true;
        m_block.ResetPlacement();
        SetHighlighted(false, false);
        tile.Template.m_decorationTIDs.ForEach(SpawnEffect);
        if (!tile.HasActiveBlockade)
            return;

        if (BlockadeDisplay is DefaultTileEventBehaviorDisplayType effects)
            SpawnEffect(effects.m_blockadeVFXTID);
        if (BlockadeDisplay is AnimatedFaceOffDisplayType faceOff)
        {
            (m_faceOffNode.LocalPosition, m_faceOffNode.LocalAngles) = (Vector3.Zero, Vector3.Zero);
            m_faceOffOpponent = GameObjectPool.GetFromPool<AppearanceVisual>(faceOff.m_opponentVisualTID, m_faceOffNode);
            m_faceOffOpponent?.Owner.ResetPlacement();
            m_faceOffOpponent?.Owner.IsActive = true;
            m_faceOffOpponent?.AnimatorWrapper?.SetTrigger(faceOff.m_idleTrigger);
        }
    }

    public override void Deinit()
    {
        CancelRoutines();
        m_spawned.ForEach(spawned => GameObjectPool.ReleaseToPool(spawned.Object));
        m_spawned.Clear();
        m_faceOffOpponent?.Deinit();
        m_faceOffOpponent = null;
        base.Deinit();
    }

    /// <summary>A dot on a tile that the token will pass, a ring on the one where it will end.</summary>
    public void SetHighlighted(bool highlighted, bool finalStep) =>
        (m_stepMark!.Enabled, m_goalMark!.Enabled) = (highlighted && !finalStep, highlighted && finalStep);

    public void LandOnTile()
    {
        SetHighlighted(false, false);
        EffectHelper.CreateEffect(Settings.m_landOnTileVFXTID, m_modificationsRoot);
    }

    /// <summary>An enemy makes room for the token.</summary>
    public void OnPlayerStartMovingToTile(float duration)
    {
        if (m_faceOffOpponent is null)
            return;
        m_faceOffOpponent.AnimatorWrapper?.SetTrigger((BlockadeDisplay as AnimatedFaceOffDisplayType)?.m_faceOffTrigger ?? "");
        var (from, sounds) = (m_faceOffNode.LocalPosition, Settings.m_animatedFaceOffSounds);
        if (duration > 0 && sounds.Count > 0)
            AudioManager.PlaySound(sounds[Looks.Random.Next(sounds.Count)]);
        StartRoutine(Smooth.Over(duration, t =>
            m_faceOffNode.LocalPosition = Vector3.Lerp(from, sm_faceOff, Settings.m_enemyTokenSlideCurve?.At(t) ?? t)));
    }

    /// <summary>The gate is open: its enemy falls over backwards and is gone.</summary>
    public void DisplayTileResolution()
    {
        if (BlockadeDisplay is DefaultTileEventBehaviorDisplayType effects)
        {
            RemoveEffectsByTID(effects.m_blockadeVFXTID);
            EffectHelper.CreateEffect(effects.m_resolvedVFXTID, m_modificationsRoot);
        }

        (var opponent, m_faceOffOpponent) = (m_faceOffOpponent, null);
        if (opponent is not null)
            StartRoutine(Topple(opponent));
    }

    /// <summary>A decoration, or an effect that stays until it is removed. One that is there already isn't added again.</summary>
    public void SpawnEffect(int effectTID)
    {
        if (m_spawned.Exists(spawned => spawned.TID == effectTID)
            || GameObjectPool.GetFromPool(effectTID, m_modificationsRoot) is not { } effect)
            return;
        effect.ResetPlacement();
        effect.IsActive = true;
        m_spawned.Add((effectTID, effect));
    }

    public void RemoveEffectsByTID(int effectTID)
    {
        GameObjectPool.ReleaseToPool(m_spawned.Find(spawned => spawned.TID == effectTID).Object);
        m_spawned.RemoveAll(spawned => spawned.TID == effectTID);
    }

    /// <summary>It drops into its place.</summary>
    public Routine? PlayNewTile() => StartRoutine(Fall());

    /// <summary>Half of a change: the old tile turns away and shrinks, or the new one comes out of the turn.</summary>
    public Routine? PlayChangeTile(bool intro)
    {
        if (!intro)
            EffectHelper.CreateEffect(Settings.m_tileChangeFXTID, m_modificationsRoot);
        return StartRoutine(Smooth.Over(Settings.m_tileChangeDuration / 2, t =>
        {
            m_block.LocalAngles = new(0, Settings.m_tileChangeRotationAmount / 2 * (intro ? t : t - 1), 0);
            m_block.LocalScale = new(MathF.Max(0.01f, intro ? 1 - t : t));
        }));
    }

    protected override void OnCreated()
    {
        var (block, dot, ring) = (new MeshBuilder(), new MeshBuilder(), new MeshBuilder());
        block.Road(Vector3.Zero, Tiles.HEIGHT, m_kind);
        m_block.AddModel("Block", block.ToMesh(), Tiles.Material);

        var light = new Skin(Theme.Color("lamp"));
        dot.At(new(0, 0, -0.3f)).Turned(0.03f, 0.085f, 0.075f, light);
        for (var side = 0; side < 4; side++)
        {
            ring.Place = Matrix4x4.CreateTranslation(0, 0.01f, 0.44f) * Matrix4x4.CreateRotationY(side * MathF.PI / 2);
            ring.Block(new(0.465f, 0.02f, 0.025f), 0.015f, light);
        }

        m_stepMark = m_block.AddModel("Step", dot.ToMesh(), Finishes.Glowing());
        m_goalMark = m_block.AddModel("Goal", ring.ToMesh(), Finishes.Glowing());
    }

    private IEnumerator Fall()
    {
        m_block.LocalPosition = new(0, FALL_HEIGHT, 0);
        yield return Smooth.Over(FALL_SECONDS, t =>
            m_block.LocalPosition = new(0, Settings.m_newTileHeightCurve?.At(t) ?? FALL_HEIGHT * (1 - t * t), 0));
        m_block.LocalPosition = Vector3.Zero;
        AudioManager.PlaySound("hop", volume: 0.5f);
        EffectHelper.CreateEffect(Settings.m_newTileFXTID, m_modificationsRoot);
    }

    private IEnumerator Topple(AppearanceVisual opponent)
    {
        var fade = new FadeMaterialStateHelper();
        fade.Init(opponent);
        try
        {
            AudioManager.PlaySound("gate");
            yield return Smooth.Over(TOPPLE_SECONDS, t => m_faceOffNode.LocalAngles = new(85 * t * t, 0, 0));
            yield return Smooth.Over(Settings.m_playerFadeDuration, t => fade.SetShaderAlpha(1 - t));
        }
        finally
        {
            fade.Deinit();
            opponent.Deinit();
        }
    }
}
