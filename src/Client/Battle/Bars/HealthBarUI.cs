namespace MORV.Client;

/// <summary>
/// Shows a fighter's health, shields, initiative, effects and cooldowns. The next turn waits until the bar has stopped moving, so every
/// animation has to end.
/// </summary>
public sealed class HealthBarUI : AttachedToWorldObjectUI
{
    private const float LOW_HEALTH = 0.3f;

    private const float GHOST_SECONDS = 0.4f, GHOST_DRAIN = 1.2f;

    [FromLayout] private readonly Image m_healthFill = null!, m_shieldFill = null!, m_initiativeFill = null!;

    /// <summary>The health that was just lost.</summary>
    [FromLayout] private readonly Image m_ghostFill = null!;

    /// <summary>The shields at the start of the turn, so that their loss is visible.</summary>
    [FromLayout] private readonly Image m_startingShieldFill = null!;

    [FromLayout] private readonly Image m_elementIcon = null!;
    [FromLayout] private readonly Label m_levelText = null!;
    [FromLayout] private readonly Label? m_nameText, m_healthText;
    [FromLayout] private readonly EffectRow m_effects = null!;

    /// <summary>The text of an active effect that has one, below a boss's bar.</summary>
    [FromLayout] private readonly Label? m_warningText;

    [FromLayout] private readonly SceneObject? m_warning;

    [FromLayout] private readonly List<SkillPip> m_skillPips = [];

    /// <summary>Explains all parts of the bar.</summary>
    [FromLayout] private readonly TooltipArea m_tooltip = null!;

    [FromLayout] private readonly Animator m_animator = null!;

    /// <summary>Everything except health and element. Only shown for the active fighter, for targets, and for the one under the mouse.</summary>
    [FromLayout] private readonly SceneObject? m_details;

    private bool m_isAtTurn, m_isTarget, m_isLookedAt;
    private CombatantInstance? m_combatant;
    private Vector3 m_from, m_shown, m_to;
    private float m_seconds, m_secondsLeft, m_ghostWait;
    private bool m_updatePosted, m_augmentsDirty, m_isFaded, m_isAlone;

    public bool IsAnimating => IsShown && (m_updatePosted || m_secondsLeft > 0);

    public CombatantInstance Combatant => m_combatant!;

    private bool IsShown => !m_isFaded && !m_isAlone && IsLive;

    /// <summary>Hovering explains the signs, but a press goes through to the figures.</summary>
    protected override bool TakesClicks => Input.NoneHeld;

    /// <summary>Opens a bar, which is hidden at first. A boss's bar is the wide one at the top of the screen.</summary>
    public static HealthBarUI? Open(CombatantInstance fighter, SceneObject node, Vector3 offset, BattleStage stage)
    {
        var settings = MORVUISettings.Instance;
        var bar = fighter.Template!.PresentsAsBoss()
            ? GameObjectPool.GetFromPool<HealthBarUI>(settings.BossHealthBarTID, stage.BossBars)
            : Open<HealthBarUI>(
                fighter.OriginalTeam == CombatTeamID.Player ? settings.PlayerHealthBarTID : settings.EnemyHealthBarTID, node,
                stage.Backdrop?.Camera, offset);
        bar?.Initialize(fighter);
        return bar;
    }

    /// <summary>Returns green for the player's fighters, unless they have little health left.</summary>
    public static Color ColorOfHealth(CombatantInstance fighter) =>
        fighter.CurrentTeam == CombatTeamID.Player ? ColorOfHealth(fighter.HealthPercentage) : Theme.Color("health");

    /// <param name="left">A hero's remaining health, from 0 to 1.</param>
    public static Color ColorOfHealth(float left) => Theme.Color(left >= LOW_HEALTH ? "heal" : "health");

    public static void ShowHealth(Label? label, CombatantInstance fighter) =>
        label.SetText("BATTLE_HEALTH", MadlibBlock.With("CUR", Math.Max(fighter.CurrentHealth, 0)).AddArg("MAX", fighter.MaxHealth));

    /// <summary>Animates the bar to the current values. A hidden bar is updated at once.</summary>
    public void UpdateBar(float seconds)
    {
        float most = Math.Max(1, Combatant.MaxHealth);
        var values = new Vector3(Combatant.CurrentHealth / most, Combatant.TotalShields / most,
            (float)Combatant.CurrentInitiative / Combatant.Combat!.Settings.m_maxInitiative);
        m_from = m_shown;
        m_to = Vector3.Clamp(values, Vector3.Zero, Vector3.One);
        m_seconds = m_secondsLeft = IsShown && m_from != m_to ? seconds : 0;
        m_updatePosted = false;

        if (m_to.X < m_from.X)
        {
            m_ghostWait = GHOST_SECONDS;
            m_animator.SetTrigger("tDamage");
        }
        else if (m_to.X > m_from.X)
        {
            m_animator.SetTrigger("tHeal");
        }
        m_animator.SetBool("bShields", Combatant.TotalShields > 0);
        m_healthFill.Color = ColorOfHealth(Combatant);
        m_startingShieldFill.Fill = Combatant.StatsContainer!.StartingShields / most;
        if (m_healthText is not null)
            ShowHealth(m_healthText, Combatant);
        UpdateSkills(Combatant.Combat.ExecutingCombatStep.TurnStep);
        ShowFills();
    }

    /// <summary>Requests an update at the end of the frame. Several calls cause only one.</summary>
    public void PostUpdate() => m_updatePosted = true;

    /// <summary>Requests an update of the effects at the end of the frame, because the fighter's list only changes after this call.</summary>
    public void RefreshAugments() => m_augmentsDirty = true;

    /// <summary>Updates the level, and also the health, because its maximum depends on the level.</summary>
    public void RefreshLevel()
    {
        m_levelText.SetNumber(Combatant.ProgressState!.LevelDisplay);
        PostUpdate();
    }

    /// <summary>Sets whether it is this fighter's turn.</summary>
    public void SetActive(bool value)
    {
        m_animator.SetBool("bActive", value);
        m_isAtTurn = value;
        ShowDetails();

        // A trick that only happens once may have happened in this turn.
        RefreshAugments();
    }

    public void SetTarget(bool value)
    {
        m_isTarget = value;
        ShowDetails();
    }

    /// <summary>Sets whether the mouse is over the fighter.</summary>
    public void SetHovered(bool value)
    {
        m_isLookedAt = value;
        ShowDetails();
    }

    /// <summary>Shows a pip for each skill with a cooldown. For a skill that is being used, the cooldown only begins afterwards.</summary>
    public void UpdateSkills(CombatTurnStep step)
    {
        var pip = 0;
        foreach (var skill in SkillsWithPip())
        {
            var isInUse = step is CombatTurnStep.SetupExecuteSkill or CombatTurnStep.ExecuteSkill
                && skill == Combatant.Combat!.ExecutingCombatStep.SelectedSkill && Combatant == Combatant.Combat.ActiveCombatant;
            if (!isInUse)
                m_skillPips[pip].Show(skill.CooldownRemaining);
            m_skillPips[pip++].Owner.IsActive = true;
        }
        for (; pip < m_skillPips.Count; pip++)
            m_skillPips[pip].Owner.IsActive = false;
    }

    public void FadeOut(bool faded)
    {
        m_isFaded = faded;
        m_animator.SetBool("bFade", m_isFaded || m_isAlone);
        m_tooltip.Enabled = !m_isFaded && !m_isAlone;
    }

    /// <summary>Sets whether the figure has left its place to strike. The bar is hidden meanwhile.</summary>
    public void SetStriking(bool value)
    {
        m_isAlone = value;
        FadeOut(m_isFaded);
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (m_updatePosted)
            UpdateBar(Combatant.Combat!.Settings.m_healthBarUpdateTime);
        if (m_augmentsDirty)
        {
            m_effects.Show(Combatant);
            ShowWarning();
        }
        m_augmentsDirty = false;

        var delta = TimeManager.Instance.DeltaTimeScaledPause;
        m_secondsLeft = Math.Max(0, m_secondsLeft - delta);
        if ((m_ghostWait -= delta) <= 0)
            m_ghostFill.Fill -= delta * GHOST_DRAIN;
        ShowFills();
    }

    private void ShowWarning()
    {
        var warning = Combatant.Augments.Find(static augment => augment.Template.Appearance is AugmentAppearance { ActiveDesc: not null });
        m_warning?.IsActive = warning is not null;
        m_warningText?.Text = warning?.Describe() ?? "";
    }

    private IEnumerable<CombatantSkillInstance> SkillsWithPip() =>
        Combatant.ActivatableSkills.Where(static skill => skill is { IsLocked: false } && skill.GetMaxCooldown() > 0).Take(m_skillPips.Count);

    /// <summary>Returns a text that names the skills of the pips, in their order.</summary>
    private string NameSkillsWithPip() => SkillsWithPip().ToList() is not [_, ..] skills ? ""
        : new LocalizationText("BATTLE_BAR_DOTS").GetStringWithFormat(
            MadlibBlock.WithWords("NAMES", () => string.Join(", ", skills.Select(static skill => skill.Template.Appearance?.Name.Text))));

    private void ShowDetails() => m_details?.IsActive = m_isAtTurn || m_isTarget || m_isLookedAt;

    private void Initialize(CombatantInstance fighter)
    {
        m_isAtTurn = m_isTarget = m_isLookedAt = m_isAlone = false;
        ShowDetails();
        m_combatant = fighter;
        m_augmentsDirty = true;
        m_ghostFill.Fill = 0;
        Owner.IsActive = true;
        FadeOut(true);
        m_nameText.SetText(fighter.Template!.Appearance?.Name);
        m_elementIcon.ShowElementOf(fighter);
        m_tooltip.Text = "BATTLE_BAR";
        m_tooltip.Madlibs.AddArg("NAME", fighter.Template.Appearance?.Name)
            .AddWords("LEVEL", () => Session.LocSettings.GetTextForNumber(fighter.ProgressState!.LevelDisplay))
            .AddWords("CUR", () => Session.LocSettings.GetTextForNumber(Math.Max(fighter.CurrentHealth, 0)))
            .AddWords("MAX", () => Session.LocSettings.GetTextForNumber(fighter.MaxHealth))
            .AddWords("SHIELDS", () => Session.LocSettings.GetTextForNumber(fighter.TotalShields))
            .AddWords("DOTS", NameSkillsWithPip);
        RefreshLevel();
        UpdateBar(0);
    }

    private void ShowFills()
    {
        var left = m_seconds > 0 ? m_secondsLeft / m_seconds : 0;
        m_shown = Vector3.Lerp(m_to, m_from, Smooth.Step(0, 1, left));
        m_healthFill.Fill = DisplayNumbers.HealthBar(m_shown.X);
        m_shieldFill.Fill = m_shown.Y;
        m_initiativeFill.Fill = m_shown.Z;
        m_ghostFill.Fill = Math.Max(m_ghostFill.Fill, m_shown.X);
    }
}
