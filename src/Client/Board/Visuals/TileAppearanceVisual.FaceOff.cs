using MovementType = MORV.Shared.BoardTokenInstance.MovementType;

namespace MORV.Client;

// The blockade on a tile: an effect that closes it, or an enemy who stands in the way.
public sealed partial class TileAppearanceVisual
{
    private const float TOPPLE_SECONDS = 0.45f;

    /// <summary>How many degrees a paper figure turns to the side. If it turned further, it would show its edge.</summary>
    private const float TURN = 20;

    /// <summary>How far the token and the enemy stand from the middle if they share the tile, and where the token stands if it is alone.</summary>
    private static readonly Vector3 sm_faceOff = new(0.36f, 0, 0.1f), sm_alone = new(0, 0, -0.04f);

    private AppearanceVisual? m_faceOffOpponent;

    public AppearanceVisual? FaceOffOpponent => m_faceOffOpponent;

    private TileEventBehaviorDisplayType? BlockadeDisplay => Tile.Template.BlockadeDisplay;

    /// <summary>Whether a ray hits the enemy, which is flat and stands upright.</summary>
    public bool ShowsEnemyAlong(Ray ray)
    {
        if (m_faceOffOpponent is not { Renderers: [{ Bounds: var paper }, ..] })
            return false;
        var at = ray.Origin + ray.Direction * ((paper.Min.Z - ray.Origin.Z) / ray.Direction.Z);
        return at.X > paper.Min.X && at.X < paper.Max.X && at.Y > paper.Min.Y && at.Y < paper.Max.Y;
    }

    /// <summary>Turns the enemy, if there is one, towards the tile that the player will come from.</summary>
    /// <param name="previous">The tile that leads here; null if there is none.</param>
    public void TurnEnemyTowards(TileAppearanceVisual? previous)
    {
        if (m_faceOffOpponent is not null && previous is not null)
            m_faceOffNode.LocalAngles = new(0, Math.Clamp(Owner.Position.X - previous.Owner.Position.X, -1, 1) * TURN / 4, 0);
    }

    /// <summary>Moves the enemy, if there is one, aside to make room for the token, and turns it towards the token.</summary>
    public void OnPlayerStartMovingToTile(float duration, MovementType type)
    {
        if (m_faceOffOpponent is null)
            return;

        if (type == MovementType.Teleport)
        {
            m_faceOffNode.LocalPosition = sm_faceOff;
            return;
        }

        m_faceOffOpponent.AnimatorWrapper?.SetTrigger((BlockadeDisplay as AnimatedFaceOffDisplayType)?.m_faceOffTrigger ?? "");
        var place = m_faceOffNode.LocalPosition;
        var turn = MathF.IEEERemainder(m_faceOffNode.LocalAngles.Y, 360);
        var sounds = Settings.AnimatedFaceOffSounds;
        if (sounds.Count > 0)
            AudioManager.PlaySound(sounds[VisualRandom.Shared.Next(sounds.Count)]);
        StartRoutine(Smooth.Over(duration, t =>
        {
            m_faceOffNode.LocalPosition = Vector3.Lerp(place, sm_faceOff, Settings.EnemyTokenSlideCurve?.At(t) ?? t);
            m_faceOffNode.LocalAngles = new(0, float.Lerp(turn, TURN, Settings.EnemyTokenRotationCurve?.At(t) ?? t), 0);
        }));
    }

    /// <summary>Removes the blockade: the enemy falls over backwards and fades out.</summary>
    public void DisplayTileResolution()
    {
        if (BlockadeDisplay is DefaultTileEventBehaviorDisplayType effects)
        {
            RemoveEffectsByTID(effects.m_blockadeVFXTID);
            EffectHelper.CreateEffect(effects.m_resolvedVFXTID, m_modificationsRoot);
        }

        var opponent = m_faceOffOpponent;
        m_faceOffOpponent = null;
        m_tokenNode.LocalPosition = sm_alone;
        if (opponent is null)
            return;
        opponent.AnimatorWrapper?.SetTrigger((BlockadeDisplay as AnimatedFaceOffDisplayType)?.m_defeatTrigger ?? "");
        StartRoutine(Topple(opponent));
    }

    private void ShowBlockade()
    {
        m_tokenNode.LocalPosition = sm_alone;
        if (!Tile.HasActiveBlockade)
            return;

        if (BlockadeDisplay is DefaultTileEventBehaviorDisplayType effects)
            SpawnEffect(effects.m_blockadeVFXTID);
        if (BlockadeDisplay is not AnimatedFaceOffDisplayType faceOff)
            return;
        m_faceOffNode.LocalPosition = Vector3.Zero;
        m_faceOffNode.LocalAngles = Vector3.Zero;
        m_faceOffOpponent = GameObjectPool.GetFromPool<AppearanceVisual>(faceOff.m_opponentVisualTID, m_faceOffNode);
        if (m_faceOffOpponent is null)
            return;
        m_tokenNode.LocalPosition = -sm_faceOff;
        m_faceOffOpponent.Owner.ResetPlacement();
        m_faceOffOpponent.Owner.IsActive = true;
        m_faceOffOpponent.AnimatorWrapper?.SetTrigger(faceOff.m_idleTrigger);
    }

    private IEnumerator Topple(AppearanceVisual opponent)
    {
        var fade = new FadeMaterialStateHelper();
        fade.Init(opponent);
        try
        {
            AudioManager.PlaySound("gate");
            yield return Smooth.Over(TOPPLE_SECONDS, t => m_faceOffNode.LocalAngles = new(85 * t * t, 0, 0));
            yield return Smooth.Over(Settings.PlayerFadeDuration, t => fade.SetShaderAlpha(1 - t));
        }
        finally
        {
            fade.Deinit();
            opponent.Deinit();
        }
    }
}
