using MovementType = MORV.Shared.BoardTokenInstance.MovementType;

namespace MORV.Client;

/// <summary>The player's piece: a figure that hops from tile to tile, and leans into its way without ever turning its edge.</summary>
public sealed class BoardTokenAppearanceVisual : HasRenderersAppearanceVisual
{
    private const float LEAN = 9, TURN = 12;

    private readonly SceneObject m_modelNode = null!;
    private readonly SceneObject m_effectNode = null!;
    private readonly Curve m_normalHopCurve = new(), m_finalHopCurve = new(), m_inPlaceHopCurve = new();
    private readonly float m_stepDuration = 0.35f, m_finalStepDuration = 0.5f, m_inPlaceDuration = 0.5f;
    private readonly FadeMaterialStateHelper m_fade = new();

    private SceneObject? m_model;
    private EffectHelper? m_effect;
    private Routine? m_hop;

    /// <summary>Hops since it last stood still: each sounds half a tone higher.</summary>
    private int m_hops;

    public bool IsMoving => m_hop is { IsDone: false };

    /// <summary>Above its head: where texts rise and rewards set off.</summary>
    public SceneObject Top => GetNodeNamed("Top") ?? Owner;

    /// <summary>The figure of the hero who is the token; null when it is anything else.</summary>
    public CombatantAppearanceVisual? DisplayCombatant { get; private set; }

    /// <summary>In the pose that the player chose.</summary>
    public void Init() => Init(GameManager.Session.BoardTokenPose);

    public void Init(int poseID)
    {
        m_hop?.Cancel();
        Owner.IsActive = true;
        m_fade.Init(this);
        DisplayCombatant?.SetInteger("nPose", poseID);
    }

    /// <summary>Stands on it what the ids name, and nothing where one names nothing.</summary>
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
        AttachModel(hero.m_appearance?.VisualTID ?? tid.NULL);
        DisplayCombatant = m_model?.Get<CombatantAppearanceVisual>();
    }

    public void AttachCustomPlayerModel(PlayerCustomizationOptionTemplate option) => AttachModel(option.Appearance?.VisualTID ?? tid.NULL);

    /// <param name="type">Null: none.</param>
    public void AttachCustomTokenEffect(PlayerCustomizationOptionTypeBoardTokenEffect? type)
    {
        GameObjectPool.ReleaseToPool(m_effect);
        m_effect = type is null ? null : EffectHelper.CreateEffect(type.m_effectTID, m_effectNode);
    }

    /// <summary>The figure stands there at once, in its pose, in place of landing first.</summary>
    public void SkipSpawnAnimation() => DisplayCombatant?.AnimatorWrapper?.SetTrigger("tSkipSpawn");

    public void SnapToTile(TileAppearanceVisual tile)
    {
        m_hop?.Cancel();
        (Owner.Position, Owner.LocalAngles) = (tile.TokenPosition, Vector3.Zero);
        tile.OnPlayerStartMovingToTile(0);
    }

    /// <returns>The seconds that it takes.</returns>
    public float MoveToTile(TileAppearanceVisual tile, MovementType type)
    {
        if (type == MovementType.Teleport || !IsLive)
        {
            SnapToTile(tile);
            return 0;
        }

        var (duration, height) = type switch
        {
            MovementType.Normal => (m_stepDuration, m_normalHopCurve),
            MovementType.FinalStep => (m_finalStepDuration, m_finalHopCurve),
            _ => (m_inPlaceDuration, m_inPlaceHopCurve),
        };
        m_hop?.Cancel();
        m_hop = StartRoutine(Hop(tile.TokenPosition, duration, height, isLast: type != MovementType.Normal));
        tile.OnPlayerStartMovingToTile(duration);
        return duration;
    }

    public void FadeOut(Action? callback = null) => m_fade.FadeOut(callback);

    public void FadeIn(Action? callback = null) => m_fade.FadeIn(callback);

    public override void Deinit()
    {
        m_fade.Deinit();
        AttachModel(tid.NULL);
        AttachCustomTokenEffect(null);
        base.Deinit();
    }

    /// <summary>In place of the one before.</summary>
    private void AttachModel(int visualTID)
    {
        GameObjectPool.ReleaseToPool(m_model);
        DisplayCombatant = null;
        m_model = GameObjectPool.GetFromPool(visualTID, m_modelNode);
        m_model?.ResetPlacement();
        m_model?.IsActive = true;
    }

    private IEnumerator Hop(Vector3 to, float duration, Curve height, bool isLast)
    {
        var from = Owner.Position;
        var way = Math.Clamp(to.X - from.X, -1, 1);
        yield return Smooth.Over(duration, t =>
        {
            var swing = MathF.Sin(t * MathF.PI) * way;
            Owner.Position = Vector3.Lerp(from, to, t) + Vector3.UnitY * height.At(t);
            Owner.LocalAngles = new(0, -TURN * swing, -LEAN * swing);
        });
        (Owner.Position, Owner.LocalAngles) = (to, Vector3.Zero);
        AudioManager.PlaySound(isLast ? "land" : "hop", pitch: isLast ? 1 : MathF.Pow(2, m_hops % 12 / 12f));
        m_hops = isLast ? 0 : m_hops + 1;
    }
}
