using System.Globalization;

namespace MORV.Client;

/// <summary>A fighter's figure on the table. It can also be used without a fighter, for example at a board's gate.</summary>
public sealed partial class CombatantAppearanceVisual : AppearanceVisual, IFighterVisual
{
    private const float DROP_HEIGHT = 3.2f, DROP_SECONDS = 0.36f, DROP_STAGGER = 0.1f;
    private const float FALL_SECONDS = 0.45f, LONGEST_REVIVAL = 3;
    private const float TAP_WIDTH = 1.3f;
    /// <summary>The distance from its place at which the figure counts as having left it.</summary>
    private const float STEP_OUT = 0.4f;

    private const float WORDS_OVER_BAR = 24, NUMBER_WIDTH = 46, SECONDS_OF_A_NUMBER = 0.35f;

    private static readonly Curve sm_drop = new((0, 0), (0.45f, 0.3f), (0.75f, 1), (0.87f, 0.95f), (1, 1));

    [FromLayout] private readonly Collider m_tapArea = null!;
    [FromLayout] private readonly int m_shockwaveTID;

    /// <summary>Emitted from the whole figure when it is revived.</summary>
    [FromLayout] private readonly int m_reviveVFXTID;

    [FromLayout] private readonly string m_damageTextAnchorName = "DamageText";
    [FromLayout] private readonly List<NamedShake> m_cameraShakes = [];

    private BattleStage? m_stage;
    private SceneObject? m_home;
    private int m_busy;
    private bool m_isReviving;

    /// <summary>The battle's speed that was last applied to the figure's parts.</summary>
    private float m_playSpeed = 1;

    /// <summary>The time and count of the latest numbers. Those that appear at the same moment are shown side by side.</summary>
    private (double Time, int Count) m_numbers;

    /// <summary>The health bar's position relative to the figure's place.</summary>
    private Vector3 m_barPlace;

    /// <summary>The node for texts above the figure's own place.</summary>
    private SceneObject? m_wordsPlace;

    public CombatantInstance? Combatant { get; private set; }

    /// <summary>Whether the figure is arriving, or is the last of its side to fall: the next wave takes its place at once.</summary>
    public bool IsBusy => m_busy > 0;

    public BaseCamera? BattleCamera => m_stage?.Backdrop?.Camera;

    public override IReadOnlyList<Renderer> Renderers => Figure.Models;

    /// <summary>Whether the figure has left its place to strike.</summary>
    private bool HasLeft => m_home is not null && Vector3.Distance(Owner.Position, m_home.Position) > STEP_OUT;

    /// <summary>Whether the fighter is in the front line: nobody is in front of its feet, but there may be somebody behind its head.</summary>
    private bool IsInFront => Combatant!.PositionIndex < CombatTeam.FRONT_LINE_SIZE;

    private PaperFigure Figure => field ??= Owner.Get<PaperFigure>()!;

    private AnimationPropHelper? PropHelper => field ??= Owner.Get<AnimationPropHelper>();

    /// <summary>Initializes the figure. It stays invisible until <see cref="PlaySpawn"/>.</summary>
    public void Initialize(CombatantInstance combatant, BattleStage stage, SceneObject? node)
    {
        Combatant = combatant;
        m_stage = stage;
        m_home = node;
        Owner.ResetPlacement();
        if (node is not null)
        {
            Owner.Position = node.Position;
            Owner.Rotation = node.Rotation;
        }
        m_homeRotation = Owner.Rotation;
        Owner.IsActive = true;
        SetSpeed(TimeManager.Instance.TimeScale, stage.Combat.CombatSpeed);

        var facesLeft = combatant.OriginalTeam == CombatTeamID.Enemy;
        AnimatorWrapper?.SetBool("bFacesLeft", facesLeft);
        GetNodeNamed("MeleeNode")?.Position =
            stage.GetNode(combatant.OriginalTeam, CombatLocationType.Melee, combatant.PositionIndex)?.Position ?? Owner.Position;

        var top = GetNodeNamed("HealthBar")!;
        var height = top.Position.Y - Owner.Position.Y;
        GetNodeNamed("Chest")?.LocalPosition = new(0, height / 2, -0.1f);
        m_tapArea.Center = new(0, height / 2, 0);
        m_tapArea.Size = new(TAP_WIDTH, height, 0.2f);

        // The bar stays where it is when the figure leaves its place to strike. In the front line it is at the figure's feet, so that it
        // hides nobody's face.
        m_barPlace = IsInFront ? new(0, -0.06f, 0) : top.Position - (node ?? Owner).Position;
        HealthBar = HealthBarUI.Open(combatant, node ?? Owner, m_barPlace, stage);
        m_wordsPlace = new SceneObject("Words", node ?? Owner) { Position = GetDamageTextAnchorNode()!.Position };
        foreach (var it in Owner.All<NamedObject>(inactiveToo: true))
            it.NamePostfix = combatant.CombatantTID.ToString(CultureInfo.InvariantCulture);
        m_materialHelper.Init(this);
        ImmediatelySetAsFadedOut();
    }

    public void Leave() => Deinit();

    public override void Deinit()
    {
        CancelRoutines();
        SetSpeed(1, CombatPlaySpeed.OneX);
        ClearMarks();
        ClearAugmentEffects();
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
    /// Shows a rising text. Numbers start at the chest and words above the health bar, so that they don't have to wait for each other.
    /// Words stay above the figure's own place: after it has moved next to its target, they would seem to be about the target.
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
        if (Combatant!.Combat is { } combat && !CombatHelpers.IsTeamAlive(combat, Combatant.OriginalTeam))
            StartRoutine(KeepBusy(BattleSeconds(FALL_SECONDS)));
    }

    public void PlayRevive(Action? done)
    {
        // The guild boss only falls here, for the animation. By the rules it never dies.
        if (Combatant?.StatsContainer?.Immortal == true)
        {
            AnimatorWrapper?.SetBool("bDead", true);
            AudioManager.PlaySound("fall");
            StartRoutine(Run(Session.GuildSettings.GuildBossHealWaitTime, _ => { }, () => Rise(done)));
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
        StartRoutine(Run(LONGEST_REVIVAL, _ => { }, done, until: () => !m_isReviving));
    }

    /// <summary>Called when the figure is standing again.</summary>
    [AnimatorEvent]
    internal void OnReviveComplete() => m_isReviving = false;

    /// <summary>Prepares the figure for a picture of the token: without animation and particles.</summary>
    public void SetTokenPreiew(bool isPreview)
    {
        AnimatorWrapper?.SetBool("bTokenPreview", isPreview);
        foreach (var particles in ParticleSystems)
            particles.Enabled = !isPreview;
    }

    public void PlayVictory() => AnimatorWrapper?.SetTrigger("tVictory");

    public void PlayDiceHit()
    {
        AnimatorWrapper?.SetTrigger(Combatant?.Combat?.Settings.m_diceHitAnimationTrigger?.VarName ?? "");
        AudioManager.PlaySound("hit-light", 0.7f);
    }

    /// <summary>Hides bars and marks. In the final picture, the surviving winners stand, and all others lie down.</summary>
    public void OnBattleEnded(bool standing)
    {
        ClearMarks();
        ClearAugmentEffects();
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

    /// <summary>Starts a shake by its name. Does nothing if there is no battle or no such shake.</summary>
    [AnimatorEvent]
    public void ShakeCamera(string name) => m_cameraShakes.Find(shake => shake.HasName(name))?.Start(BattleCamera?.Shake);

    protected override void OnUpdate()
    {
        // This doesn't apply to bosses, whose bar is at the top of the screen.
        if (Combatant?.Template?.PresentsAsBoss() == false)
            HealthBar?.SetStriking(HasLeft);
        if (Combatant?.Combat is { } combat && TimeManager.Instance.TimeScale is var speed && speed != m_playSpeed)
            SetSpeed(speed, combat.CombatSpeed);
    }

    /// <summary>Applies the battle's speed to all parts, except for sounds that would only be noise.</summary>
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

    /// <summary>Makes the table shake under a boss's weight, with a shock wave.</summary>
    private void Quake(string shake)
    {
        ShakeCamera(shake);
        CombatVFX.SpawnVFX(m_shockwaveTID, NodeAnchoring.WorldPositionOnly, GetNodeNamed("Chest"));
    }

    /// <summary>Returns the column for the next number: 0, then -1 (left), 1 (right), and again from the start.</summary>
    private int NextNumberColumn()
    {
        var isNew = Clock.Now > m_numbers.Time + SECONDS_OF_A_NUMBER / TimeManager.Instance.TimeScale;
        m_numbers = (Clock.Now, isNew ? 0 : m_numbers.Count + 1);
        return (m_numbers.Count % 3) switch { 0 => 0, 1 => -1, _ => 1 };
    }

    private static IEnumerator BattleSeconds(float seconds) => Run(seconds, _ => { });

    private IEnumerator KeepBusy(IEnumerator act)
    {
        m_busy++;
        try
        {
            yield return act;
        }
        finally
        {
            m_busy--;
        }
    }

    /// <summary>Drops the figure onto the table. The figures of a team arrive one after the other, as if put down by hand.</summary>
    private IEnumerator Drop()
    {
        var place = m_home?.Position ?? Owner.Position;

        // First wait a frame, so that the name of the skill that summoned the figure appears at its final place, not up in the air.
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
            Quake("arrival");
        }
    }
}
