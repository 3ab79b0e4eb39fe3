using MovementType = MORV.Shared.BoardTokenInstance.MovementType;

namespace MORV.Client;

/// <summary>
/// The player's token: a figure that hops from tile to tile and leans in the direction it moves, without ever showing its paper edge.
/// </summary>
public sealed class BoardTokenAppearanceVisual : HasRenderersAppearanceVisual
{
    /// <summary>In degrees: how far the token leans in the middle of a sideways hop, and how far it may turn.</summary>
    private const float LEAN = 9, MOST_TURN = 14;

    [FromLayout] private readonly SceneObject m_modelNode = null!;
    [FromLayout] private readonly SceneObject m_effectNode = null!;
    [FromLayout] private readonly Curve m_normalHopCurve = new(), m_finalHopCurve = new(), m_inPlaceHopCurve = new();
    [FromLayout] private readonly float m_stepDuration = 0.35f, m_finalStepDuration = 0.5f, m_inPlaceDuration = 0.5f;

    private readonly FadeMaterialStateHelper m_fade = new();
    private SceneObject? m_model;
    private EffectHelper? m_effect;

    /// <summary>The remaining seconds of the current move, in game time; 0 while the token stands still.</summary>
    private float m_moveDuration;

    private Hop m_hop;

    /// <summary>The rotation about the vertical axis, in degrees.</summary>
    private float m_turn;

    /// <summary>How many hops the token has made since it last stood still. Each one sounds a semitone higher.</summary>
    private int m_hops;

    /// <summary>Raised when the figure has landed on the token.</summary>
    [PublicAPI] public event Action? OnSpawnComplete;

    public bool IsMoving => m_moveDuration > 0;

    /// <summary>The point above the token's head, from which texts rise and rewards fly off.</summary>
    public SceneObject Top => GetNodeNamed("Top") ?? Owner;

    /// <summary>The hero's figure; null if the token isn't a hero.</summary>
    public CombatantAppearanceVisual? DisplayCombatant { get; private set; }

    /// <summary>Null for a figure that doesn't move.</summary>
    private AnimatorWrapper? ModelAnimator => m_model?.Get<AnimatorWrapper>();

    /// <summary>Prepares the token for use, in the pose that the player chose.</summary>
    [PublicAPI]
    public void Init() => Init(GameManager.Session.BoardTokenPose);

    public void Init(int poseID)
    {
        m_moveDuration = 0;
        Owner.IsActive = true;
        m_fade.Init(this);
        ModelAnimator?.SetInteger("nPose", poseID);
    }

    /// <summary>Gives the token the parts that the ids name. A part whose id names nothing is removed.</summary>
    public void Dress(TokenLook look)
    {
        switch (AssetCacher.Instance.CacheAsset<TemplateObject>(look.ModelOptionTID))
        {
            case CombatantTemplate hero:
                AttachDisplayCombatant(hero);
                break;
            case PlayerCustomizationOptionTemplate option:
                AttachCustomPlayerModel(option);
                break;
            default:
                AttachModel(tid.NULL);
                break;
        }
        AttachCustomTokenEffect(AssetCacher.Instance.CacheAsset<PlayerCustomizationOptionTemplate>(look.ModelEffectTID)
            ?.m_type as PlayerCustomizationOptionTypeBoardTokenEffect);
        Init(look.ModelPoseID);
    }

    public void AttachDisplayCombatant(CombatantTemplate hero)
    {
        AttachModel(hero.Appearance?.VisualTID ?? tid.NULL);
        DisplayCombatant = m_model?.Get<CombatantAppearanceVisual>();
        DisplayCombatant?.AnimatorWrapper?.SetAnimatorPlaybackPaused(true);
    }

    public void AttachCustomPlayerModel(PlayerCustomizationOptionTemplate option) => AttachModel(option.Appearance?.VisualTID ?? tid.NULL);

    /// <param name="type">Null removes the effect.</param>
    public void AttachCustomTokenEffect(PlayerCustomizationOptionTypeBoardTokenEffect? type)
    {
        GameObjectPool.ReleaseToPool(m_effect);
        m_effect = type is null ? null : EffectHelper.CreateEffect(type.m_effectTID, m_effectNode);
    }

    /// <summary>Shows the figure in its pose at once, without the animation in which it lands.</summary>
    public void SkipSpawnAnimation() => ModelAnimator?.SetTrigger("tSkipSpawn");

    /// <param name="look">The tile to face; null to keep the current rotation.</param>
    public void SnapToTile(TileAppearanceVisual tile, TileAppearanceVisual? look = null)
    {
        m_moveDuration = 0;
        Owner.Position = tile.TokenPosition;
        Stand(look is null ? m_turn : TurnTo(look.Owner.Position));
        tile.OnPlayerStartMovingToTile(0, MovementType.Teleport);
    }

    /// <param name="look">The tile that the token faces after the move.</param>
    /// <param name="direction">When moving backwards, the token faces the tile it moves to until it has arrived.</param>
    /// <returns>How many seconds the move takes.</returns>
    public float MoveToTile(
        TileAppearanceVisual tile, TileAppearanceVisual? look, TileLocalDirection direction, MovementType type, bool skipAnimation = false)
    {
        if (skipAnimation || type == MovementType.Teleport || !IsLive)
        {
            SnapToTile(tile, look);
            return 0;
        }

        var (duration, height) = type switch
        {
            MovementType.Normal => (m_stepDuration, m_normalHopCurve),
            MovementType.FinalStep => (m_finalStepDuration, m_finalHopCurve),
            _ => (m_inPlaceDuration, m_inPlaceHopCurve),
        };
        var goal = direction == TileLocalDirection.PreviousTile || look is null ? tile : look;
        m_hop = new(Owner.Position, tile, duration, height, m_turn, TurnTo(goal.Owner.Position), look, type);
        m_moveDuration = duration;
        tile.OnPlayerStartMovingToTile(duration, type);
        return duration;
    }

    internal void SpawnComplete() => OnSpawnComplete?.Invoke();

    public void FadeOut(Action? callback = null) => m_fade.FadeOut(callback);

    public void FadeIn(Action? callback = null) => m_fade.FadeIn(callback);

    public override void Deinit()
    {
        m_fade.Deinit();
        AttachModel(tid.NULL);
        AttachCustomTokenEffect(null);
        base.Deinit();
    }

    protected override void OnUpdate()
    {
        if (!IsMoving)
            return;
        m_moveDuration -= Clock.Delta;
        if (m_moveDuration <= 0)
        {
            Land();
            return;
        }

        var share = 1 - m_moveDuration / m_hop.Duration;
        var to = m_hop.To.TokenPosition;
        Owner.Position = Vector3.Lerp(m_hop.From, to, share) + Vector3.UnitY * m_hop.Height.At(share);
        var lean = -LEAN * MathF.Sin(share * MathF.PI) * Math.Clamp(to.X - m_hop.From.X, -1, 1);
        Stand(float.Lerp(m_hop.FromTurn, m_hop.GoalTurn, Math.Min(1, 2 * share)), lean);
    }

    /// <summary>Ends the move, because a deactivated token isn't updated, and a step that waits for it would wait for ever.</summary>
    protected override void OnDeactivated() => m_moveDuration = 0;

    /// <summary>Replaces the current model.</summary>
    private void AttachModel(int visualTID)
    {
        GameObjectPool.ReleaseToPool(m_model);
        DisplayCombatant = null;
        m_model = GameObjectPool.GetFromPool(visualTID, m_modelNode);
        m_model?.ResetPlacement();
        m_model?.IsActive = true;
    }

    private void Stand(float turn, float lean = 0)
    {
        m_turn = turn;
        Owner.LocalAngles = new(0, turn, lean);
    }

    /// <summary>
    /// The rotation that turns the token's front towards a point, in degrees. A paper figure that turned further would show its edge.
    /// </summary>
    private float TurnTo(Vector3 point) => Math.Clamp(Owner.Position.X - point.X, -1, 1) * MOST_TURN;

    private void Land()
    {
        m_moveDuration = 0;
        Owner.Position = m_hop.To.TokenPosition;
        Stand(m_hop.Look is { } look ? TurnTo(look.Owner.Position) : m_hop.GoalTurn);
        var isLast = m_hop.Type != MovementType.Normal;
        AudioManager.PlaySound(isLast ? "land" : "hop", pitch: isLast ? 1 : MathF.Pow(2, m_hops % 12 / 12f));
        m_hops = isLast ? 0 : m_hops + 1;
    }

    /// <summary>One move from tile to tile.</summary>
    /// <param name="FromTurn">The rotation at the start, in degrees. The token reaches that of the goal half way.</param>
    private readonly record struct Hop(Vector3 From, TileAppearanceVisual To, float Duration, Curve Height, float FromTurn, float GoalTurn,
        TileAppearanceVisual? Look, MovementType Type);
}
