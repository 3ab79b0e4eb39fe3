namespace MORV.Client;

/// <summary>A fighter's figure on the table. Without a fighter, as at a gate of the board, it only stands there.</summary>
public sealed partial class CombatantAppearanceVisual : AppearanceVisual, IFighterVisual
{
    private const float DROP_HEIGHT = 3.2f, DROP_SECONDS = 0.36f, DROP_STAGGER = 0.1f;
    private const float FALL_SECONDS = 0.45f, RISE_SECONDS = 0.5f;
    private const float TAP_WIDTH = 1.3f;

    private static readonly Curve sm_drop = new((0, 0), (0.45f, 0.3f), (0.75f, 1), (0.87f, 0.95f), (1, 1));

    private readonly Collider m_tapArea = null!;
    private readonly int m_shockwaveTID;
    private readonly Curve? m_shakeCurve;

    private BattleStage? m_stage;
    private SceneObject? m_home;
    private int m_busy;

    public CombatantInstance? Combatant { get; private set; }

    /// <summary>It is arriving, falling or getting up.</summary>
    public bool IsBusy => m_busy > 0;

    public BaseCamera? BattleCamera => m_stage?.Backdrop?.Camera;

    public override IReadOnlyList<Renderer> Renderers => Figure.Models;

    private PaperFigure Figure => field ??= Owner.Get<PaperFigure>()!;

    private AnimationPropHelper? PropHelper => field ??= Owner.Get<AnimationPropHelper>();

    /// <summary>It stays unseen until <see cref="PlaySpawn"/>.</summary>
    public void Initialize(CombatantInstance combatant, BattleStage stage, SceneObject? node)
    {
        (Combatant, m_stage, m_home) = (combatant, stage, node);
        Owner.ResetPlacement();
        if (node is not null)
            (Owner.Position, Owner.Rotation) = (node.Position, node.Rotation);
        m_homeRotation = Owner.Rotation;
        Owner.IsActive = true;

        bool facesLeft = combatant.OriginalTeam == CombatTeamID.Enemy;
        AnimatorWrapper?.SetBool("bFacesLeft", facesLeft);
        GetNodeNamed("MeleeNode")?.Position = PlaceFor("Melee")?.Position ?? Owner.Position;

        var top = GetNodeNamed("HealthBar")!;
        float height = top.Position.Y - Owner.Position.Y;
        GetNodeNamed("Chest")?.LocalPosition = new(0, height / 2, -0.1f);
        (m_tapArea.Center, m_tapArea.Size) = (new(0, height / 2, 0), new(TAP_WIDTH, height, 0.2f));
        HealthBar = HealthBarUI.Open(combatant, PlaceFor("Bar") ?? top, stage);
        m_materialHelper.Init(this);
        ImmediatelySetAsFadedOut();

        SceneObject? PlaceFor(string kind) => stage.Backdrop?.GetNode(combatant.OriginalTeam, kind, combatant.PositionIndex + 1);
    }

    public void Leave() => Deinit();

    public override void Deinit()
    {
        CancelRoutines();
        ClearMarks();
        GameObjectPool.ReleaseToPool(HealthBar);
        m_materialHelper.Deinit();
        SetHighlighted(false);
        (Combatant, m_stage, m_home, HealthBar) = (null, null, null, null);
        base.Deinit();
    }

    /// <summary>Numbers rise from its chest and words from over its head, so that neither waits for the other.</summary>
    public void FloatText(int textTID, int amount = 0, int iconTID = 0, MadlibBlock? values = null, bool atOnce = false)
    {
        var settings = Combatant!.Combat!.Settings;
        var block = (values ?? new MadlibBlock()).AddArg("AMT", amount);
        if (amount == 0 && !atOnce)
            FloatTextManager.Instance.CreateFloatText(Combatant, textTID, iconTID, block: block);
        else
            FloatTextManager.Instance.CreateFloatText(
                BattleCamera, textTID, iconTID, GetNodeNamed("Chest"), Vector2.Zero, Combatant.Combat.CombatSpeed, atOnce, block);

        if (textTID == settings.m_criticalStrikeText)
        {
            AudioManager.PlaySound("hit-critical");
            ShakeCamera(0.25f);
        }
        else if (textTID == settings.m_dodgedText)
        {
            AudioManager.PlaySound("miss");
        }
    }

    public void PlaySpawn() => StartRoutine(KeepBusy(Drop()));

    public void PlayDeath()
    {
        ClearMarks();
        HealthBar?.FadeOut(true);
        AnimatorWrapper?.SetBool("bDead", true);
        AudioManager.PlaySound("fall");
        StartRoutine(KeepBusy(BattleSeconds(FALL_SECONDS)));
    }

    public void PlayRevive(Action? done)
    {
        HealthBar?.FadeOut(false);
        AnimatorWrapper?.SetBool("bDead", false);
        AudioManager.PlaySound("revive");
        StartRoutine(KeepBusy(BattleSeconds(RISE_SECONDS), done));
    }

    /// <summary>Only stands there, without sparkle: for a picture of the token.</summary>
    public void SetTokenPreiew(bool isPreview)
    {
        AnimatorWrapper?.SetBool("bTokenPreview", isPreview);
        foreach (var particles in ParticleSystems)
            particles.Enabled = !isPreview;
    }

    public void PlayVictory() => AnimatorWrapper?.SetTrigger("tVictory");

    public void PlayDiceHit()
    {
        AnimatorWrapper?.SetTrigger(Combatant?.Combat?.Settings.m_diceHitAnimationTrigger?.m_varName ?? "");
        AudioManager.PlaySound("hit-light", 0.7f);
    }

    /// <summary>Bars and marks go. Who is on the winning side gets up for the picture; the others lie down.</summary>
    public void OnBattleEnded(bool standing)
    {
        ClearMarks();
        HealthBar?.FadeOut(true);
        SetIncapacitated(false);
        AnimatorWrapper?.SetBool("bDead", !standing);
    }

    public void SetGrowthStage(GuildBossGrowthStage stage, bool immediate)
    {
        float from = Owner.LocalScale.X, seconds = immediate ? 0 : stage.m_growthCurve?.LastTime ?? 0;
        StartRoutine(Run(seconds, t =>
            Owner.LocalScale = new(float.Lerp(from, stage.m_sizeMult, t < 1 ? stage.m_growthCurve!.At(t * seconds) : 1))));
        m_stage?.Backdrop?.SetGrowthStage(stage, immediate);
    }

    protected override void OnUpdate()
    {
        if (Combatant?.Combat is not { } combat)
            return;
        AnimatorWrapper?.SetSpeed(TimeManager.Instance.TimeScale);
        CombatHelpers.UpdatePlaysAnimationEventSounds(EventSoundComponents, combat.CombatSpeed);
        PropHelper?.SetSpeed(TimeManager.Instance.TimeScale);
    }

    [AnimatorEvent]
    private void OnBlow()
    {
        if (Combatant?.Template?.PresentsAsBoss() == true)
            Quake(0.35f);
    }

    /// <summary>Under a boss's weight the table trembles, and the air with it.</summary>
    private void Quake(float seconds)
    {
        ShakeCamera(seconds);
        CombatVFX.SpawnVFX(m_shockwaveTID, NodeAnchoring.WorldPositionOnly, GetNodeNamed("Chest"));
    }

    private void ShakeCamera(float seconds) => m_stage?.Backdrop?.Camera.Shake.AddShake(m_shakeCurve, m_shakeCurve, m_shakeCurve, seconds);

    private static IEnumerator BattleSeconds(float seconds) => Run(seconds, _ => { });

    private IEnumerator KeepBusy(IEnumerator act, Action? done = null)
    {
        m_busy++;
        try
        {
            yield return act;
        }
        finally
        {
            m_busy--;
            done?.Invoke();
        }
    }

    /// <summary>The figures of a side are set down one after the other, as by a hand.</summary>
    private IEnumerator Drop()
    {
        var place = m_home?.Position ?? Owner.Position;
        yield return BattleSeconds(Combatant!.PositionIndex * DROP_STAGGER);
        ImmediatelySetAsFadedIn();
        HealthBar?.FadeOut(true);
        yield return Run(DROP_SECONDS, t => Owner.Position = place + Vector3.UnitY * DROP_HEIGHT * (1 - Math.Min(1, sm_drop.At(t))));

        HealthBar?.FadeOut(!Combatant.IsAlive);
        AnimatorWrapper?.SetTrigger("tSpawn");
        PropHelper?.SpawnProps("CombatSpawnFX");
        AudioManager.PlaySound("land", 0.7f);
        if (Combatant.Template!.PresentsAsBoss())
        {
            AudioManager.PlaySound("boss");
            m_stage!.Backdrop?.OnBossEntered();
            Quake(0.5f);
        }
    }
}
