using System.Globalization;

namespace MORV.Client;

/// <summary>A fighter's figure on the table. Without a fighter, as at a gate of the board, it only stands there.</summary>
public sealed partial class CombatantAppearanceVisual : AppearanceVisual, IFighterVisual
{
    private const float DROP_HEIGHT = 3.2f, DROP_SECONDS = 0.36f, DROP_STAGGER = 0.1f;
    private const float FALL_SECONDS = 0.45f, LONGEST_REVIVAL = 3;
    private const float TAP_WIDTH = 1.3f;
    /// <summary>Farther from its place it has left it.</summary>
    private const float STEP_OUT = 0.4f;

    private const float WORDS_OVER_BAR = 24, NUMBER_WIDTH = 46, SECONDS_OF_A_NUMBER = 0.35f;

    private static readonly Curve sm_drop = new((0, 0), (0.45f, 0.3f), (0.75f, 1), (0.87f, 0.95f), (1, 1));

    private readonly Collider m_tapArea = null!;
    private readonly int m_shockwaveTID;

    /// <summary>Comes off the whole figure as it gets up.</summary>
    private readonly int m_reviveVFXTID;

    private readonly string m_damageTextAnchorName = "DamageText";
    private readonly List<NamedShake> m_cameraShakes = [];

    private BattleStage? m_stage;
    private SceneObject? m_home;
    private int m_busy;
    private bool m_isReviving;

    /// <summary>The battle's, as its parts were last told.</summary>
    private float m_playSpeed = 1;

    /// <summary>Of the numbers that came last: those of one moment stand side by side.</summary>
    private (double Time, int Count) m_numbers;

    /// <summary>Seen from where it stands.</summary>
    private Vector3 m_barPlace;

    /// <summary>Over the head that it has at home.</summary>
    private SceneObject? m_wordsPlace;

    public CombatantInstance? Combatant { get; private set; }

    /// <summary>It is arriving, falling or getting up.</summary>
    public bool IsBusy => m_busy > 0;

    public BaseCamera? BattleCamera => m_stage?.Backdrop?.Camera;

    public override IReadOnlyList<Renderer> Renderers => Figure.Models;

    /// <summary>It has stepped out to strike.</summary>
    private bool HasLeft => m_home is not null && Vector3.Distance(Owner.Position, m_home.Position) > STEP_OUT;

    /// <summary>Nobody stands before its feet, and somebody may behind its head.</summary>
    private bool IsInFront => Combatant!.PositionIndex < CombatTeam.FRONT_LINE_SIZE;

    private PaperFigure Figure => field ??= Owner.Get<PaperFigure>()!;

    private AnimationPropHelper? PropHelper => field ??= Owner.Get<AnimationPropHelper>();

    /// <summary>It stays unseen until <see cref="PlaySpawn"/>.</summary>
    public void Initialize(CombatantInstance combatant, BattleStage stage, SceneObject? node)
    {
        Combatant = combatant;
        m_stage = stage;
        m_home = node;
        Owner.ResetPlacement();
        if (node is not null)
            (Owner.Position, Owner.Rotation) = (node.Position, node.Rotation);
        m_homeRotation = Owner.Rotation;
        Owner.IsActive = true;
        SetSpeed(TimeManager.Instance.TimeScale, stage.Combat.CombatSpeed);

        var facesLeft = combatant.OriginalTeam == CombatTeamID.Enemy;
        AnimatorWrapper?.SetBool("bFacesLeft", facesLeft);
        GetNodeNamed("MeleeNode")?.Position = PlaceFor("Melee")?.Position ?? Owner.Position;

        var top = GetNodeNamed("HealthBar")!;
        var height = top.Position.Y - Owner.Position.Y;
        GetNodeNamed("Chest")?.LocalPosition = new(0, height / 2, -0.1f);
        (m_tapArea.Center, m_tapArea.Size) = (new(0, height / 2, 0), new(TAP_WIDTH, height, 0.2f));

        // The bar keeps its place while the figure steps out to strike. It hides no face: in the front line it lies on the foot.
        m_barPlace = IsInFront ? new(0, -0.06f, 0) : top.Position - (node ?? Owner).Position;
        HealthBar = HealthBarUI.Open(combatant, node ?? Owner, m_barPlace, stage);
        m_wordsPlace = new SceneObject("Words", node ?? Owner) { Position = GetDamageTextAnchorNode()!.Position };
        foreach (var it in Owner.All<NamedObject>(inactiveToo: true))
            it.NamePostfix = combatant.CombatantTID.ToString(CultureInfo.InvariantCulture);
        m_materialHelper.Init(this);
        ImmediatelySetAsFadedOut();

        SceneObject? PlaceFor(string kind) => stage.Backdrop?.GetNode(combatant.OriginalTeam, kind, combatant.PositionIndex + 1);
    }

    public void Leave() => Deinit();

    public override void Deinit()
    {
        CancelRoutines();
        SetSpeed(1, CombatPlaySpeed.OneX);
        ClearMarks();
        GameObjectPool.ReleaseToPool(HealthBar);
        m_materialHelper.Deinit();
        m_isHovered = false;
        SetHighlighted(false);
        DestroyTokenBase();
        m_wordsPlace?.Destroy();
        m_wordsPlace = null;
        Combatant = null;
        m_stage = null;
        m_home = null;
        HealthBar = null;
        base.Deinit();
    }

    public SceneObject? GetDamageTextAnchorNode() => GetNodeNamed(m_damageTextAnchorName);

    /// <summary>
    /// Numbers rise from its chest and words from over its bar, so that neither waits for the other. Words also when it has left its place:
    /// over the foe that it strikes they would seem to be about that one.
    /// </summary>
    public void FloatText(int textTID, int amount = 0, int iconTID = 0, MadlibBlock? values = null, bool atOnce = false)
    {
        var settings = Combatant!.Combat!.Settings;
        var block = (values ?? new MadlibBlock()).AddArg("AMT", amount);
        var isWord = amount == 0 && !atOnce;
        var anchor = !isWord ? GetNodeNamed("Chest") : HasLeft ? m_wordsPlace : GetDamageTextAnchorNode();
        FloatTextManager.Instance.CreateFloatText(
            BattleCamera, textTID, iconTID, anchor,
            isWord ? new(0, IsInFront ? 0 : WORDS_OVER_BAR) : new(amount == 0 ? 0 : NextNumberColumn() * NUMBER_WIDTH, 0),
            Combatant.Combat.CombatSpeed, atOnce, block);

        if (textTID == settings.m_criticalStrikeText)
        {
            AudioManager.PlaySound("hit-critical");
            ShakeCamera("critical");
        }
        else if (textTID == settings.m_dodgedText)
        {
            AudioManager.PlaySound("miss");
            AnimatorWrapper?.SetTrigger("tDodge");
        }
        else if (textTID == settings.m_healthIncreaseText || textTID == settings.m_criticalHealthIncreaseText)
        {
            AnimatorWrapper?.SetTrigger("tHeal");
        }
        else if (textTID == settings.m_shieldIncreaseText)
        {
            AudioManager.PlaySound("shield");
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
        // The guild's boss falls only here: by the rules it never dies.
        if (Combatant?.StatsContainer?.Immortal == true)
        {
            AnimatorWrapper?.SetBool("bDead", true);
            AudioManager.PlaySound("fall");
            StartRoutine(KeepBusy(BattleSeconds(Session.GuildSettings.m_guildBossHealWaitTime), () => Rise(done)));
            return;
        }
        Rise(done);
    }

    private void Rise(Action? done)
    {
        HealthBar?.FadeOut(false);
        AnimatorWrapper?.SetBool("bDead", false);
        AudioManager.PlaySound("revive");
        CombatVFX.SpawnVFX(m_reviveVFXTID, NodeAnchoring.Attached, GetNodeNamed("Chest"), targetMesh: GetSkinnedMeshNamed("Chest"));
        m_isReviving = true;
        StartRoutine(KeepBusy(Revive(), done));
    }

    /// <summary>It stands again.</summary>
    [AnimatorEvent]
    internal void OnReviveComplete() => m_isReviving = false;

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

    /// <summary>Bars and marks go. In the last picture the winners stand, as far as they still do; all others lie.</summary>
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
        // A boss's bar hangs at the top of the screen.
        if (Combatant?.Template?.PresentsAsBoss() == false)
            HealthBar?.SetStriking(HasLeft);
        if (Combatant?.Combat is { } combat && TimeManager.Instance.TimeScale is var speed && speed != m_playSpeed)
            SetSpeed(speed, combat.CombatSpeed);
    }

    /// <summary>All of it moves faster, but for what would only look nervous.</summary>
    private void SetSpeed(float speed, CombatPlaySpeed playSpeed)
    {
        m_playSpeed = speed;
        AnimatorWrapper?.SetSpeed(speed);
        AnimatorWrapper?.SetFloat(AnimationProp.INV_SPEED_FLOAT_NAME, 1 / speed);
        PropHelper?.SetSpeed(speed);
        CombatHelpers.UpdatePlaysAnimationEventSounds(EventSoundComponents, playSpeed);
        foreach (var (effect, _) in m_augmentEffects.Values)
            effect.SetSpeed(speed);
    }

    [AnimatorEvent]
    private void OnBlow()
    {
        if (Combatant?.Template?.PresentsAsBoss() == true)
            Quake("blow");
    }

    /// <summary>Under a boss's weight the table trembles, and the air with it.</summary>
    private void Quake(string shake)
    {
        ShakeCamera(shake);
        CombatVFX.SpawnVFX(m_shockwaveTID, NodeAnchoring.WorldPositionOnly, GetNodeNamed("Chest"));
    }

    /// <summary>Nothing shakes without a battle, or by an unknown name.</summary>
    [AnimatorEvent]
    internal void ShakeCamera(string name) => m_cameraShakes.Find(shake => shake.HasName(name))?.Start(BattleCamera?.Shake);

    /// <summary>0, then one to the left, one to the right, and again.</summary>
    private int NextNumberColumn()
    {
        var isNew = Clock.Now > m_numbers.Time + SECONDS_OF_A_NUMBER / TimeManager.Instance.TimeScale;
        m_numbers = (Clock.Now, isNew ? 0 : m_numbers.Count + 1);
        return (m_numbers.Count % 3) switch { 0 => 0, 1 => -1, _ => 1 };
    }

    private IEnumerator Revive() => Run(LONGEST_REVIVAL, _ => { }, until: () => !m_isReviving);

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

        // The name of what has called it rises from where it will stand, not from where it hangs in the air.
        yield return Wait.Frame;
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
            Quake("arrival");
        }
    }
}
