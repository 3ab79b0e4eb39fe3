namespace MORV.Client;

/// <summary>
/// A fighter's health, shields, initiative, effects and cooldowns. The next turn waits for it, so it always comes to rest.
/// </summary>
public sealed class HealthBarUI : AttachedToWorldObjectUI
{
    private const float LOW_HEALTH = 0.3f;
    private const float GHOST_SECONDS = 0.4f, GHOST_DRAIN = 1.2f;
    private const float FADE_SECONDS = 0.2f;

    private readonly Image m_healthFill = null!, m_shieldFill = null!, m_initiativeFill = null!;

    /// <summary>Health that was just lost.</summary>
    private readonly Image m_ghostFill = null!;

    private readonly Image m_startingShieldFill = null!;
    private readonly Image m_elementIcon = null!;
    private readonly Label m_levelText = null!;
    private readonly Label? m_nameText, m_healthText;
    private readonly EffectRow m_effects = null!;
    private readonly List<Image> m_skillPips = [];

    private CombatantInstance? m_combatant;
    private Vector3 m_from, m_shown, m_to;
    private float m_seconds, m_secondsLeft, m_ghostWait;
    private bool m_updatePosted, m_augmentsDirty, m_isFaded;

    public bool IsAnimating => !m_isFaded && (m_updatePosted || m_secondsLeft > 0);

    private CombatantInstance Combatant => m_combatant!;

    /// <summary>A boss's bar is the wide one at the top of the screen. It begins unseen.</summary>
    public static HealthBarUI? Open(CombatantInstance fighter, SceneObject node, BattleStage stage)
    {
        var bar = fighter.Template!.PresentsAsBoss()
            ? GameObjectPool.GetFromPool<HealthBarUI>(MORVUISettings.Instance.m_bossHealthBarTID, stage.BossBars)
            : Open<HealthBarUI>(MORVUISettings.Instance.m_healthBarTID, node, stage.Backdrop?.Camera);
        bar?.Initialize(fighter);
        return bar;
    }

    /// <summary>Green for the player's own, unless little is left.</summary>
    public static Color ColorOfHealth(CombatantInstance fighter) =>
        Theme.Color(fighter.CurrentTeam == CombatTeamID.Player && fighter.HealthPercentage >= LOW_HEALTH ? "heal" : "health");

    public static void ShowHealth(Label? label, CombatantInstance fighter) =>
        label.SetText("BATTLE_HEALTH", MadlibBlock.With("CUR", fighter.CurrentHealth).AddArg("MAX", fighter.MaxHealth));

    /// <summary>Goes on from what is shown to what is true now.</summary>
    public void UpdateBar(float seconds)
    {
        float most = Math.Max(1, Combatant.MaxHealth);
        var values = new Vector3(Combatant.CurrentHealth / most, Combatant.TotalShields / most,
            (float)Combatant.CurrentInitiative / Combatant.Combat!.Settings.m_maxInitiative);
        (m_from, m_to) = (m_shown, Vector3.Clamp(values, Vector3.Zero, Vector3.One));
        m_seconds = m_secondsLeft = m_isFaded || m_from == m_to ? 0 : seconds;
        m_updatePosted = false;

        if (m_to.X < m_from.X)
            m_ghostWait = GHOST_SECONDS;
        m_healthFill.Color = ColorOfHealth(Combatant);
        m_startingShieldFill.Fill = Combatant.TotalShields > 0 ? Combatant.StatsContainer!.StartingShields / most : 0;
        if (m_healthText is not null)
            ShowHealth(m_healthText, Combatant);
        UpdateSkills();
        ShowFills();
    }

    /// <summary>However often it is called, one update follows at the end of the frame.</summary>
    public void PostUpdate() => m_updatePosted = true;

    /// <summary>At the end of the frame too: the fighter's list changes only after this call.</summary>
    public void RefreshAugments() => m_augmentsDirty = true;

    public void RefreshLevel() => m_levelText.SetNumber(Combatant.ProgressState!.LevelDisplay);

    /// <summary>One pip for each skill that has to rest, lit while it is ready.</summary>
    public void UpdateSkills()
    {
        int pip = 0;
        foreach (var skill in Combatant.ActivatableSkills)
        {
            if (skill is { CanDisable: true, IsLocked: false } && pip < m_skillPips.Count)
                m_skillPips[pip++].Color = Theme.Color(skill.CanActivate ? "lamp" : "walnutLine");
        }
        for (int i = 0; i < m_skillPips.Count; i++)
            m_skillPips[i].Owner.IsActive = i < pip;
    }

    public void FadeOut(bool faded) => m_isFaded = faded;

    protected override void OnFrame()
    {
        base.OnFrame();
        if (m_updatePosted)
            UpdateBar(Combatant.Combat!.Settings.m_healthBarUpdateTime);
        if (m_augmentsDirty)
            m_effects.Show(Combatant);
        m_augmentsDirty = false;

        float delta = TimeManager.Instance.DeltaTimeScaledPause;
        m_secondsLeft = Math.Max(0, m_secondsLeft - delta);
        if ((m_ghostWait -= delta) <= 0)
            m_ghostFill.Fill -= delta * GHOST_DRAIN;
        ShowFills();
        Owner.Box!.Alpha = Math.Clamp(Owner.Box.Alpha + (m_isFaded ? -delta : delta) / FADE_SECONDS, 0, 1);
    }

    private void Initialize(CombatantInstance fighter)
    {
        (m_combatant, m_isFaded, m_augmentsDirty) = (fighter, true, true);
        (Owner.Box!.Alpha, m_ghostFill.Fill, Owner.IsActive) = (0, 0, true);
        m_nameText.SetText(fighter.Template!.m_appearance?.m_name);
        m_elementIcon.ShowElementOf(fighter);
        RefreshLevel();
        UpdateBar(0);
    }

    private void ShowFills()
    {
        float left = m_seconds > 0 ? m_secondsLeft / m_seconds : 0;
        m_shown = Vector3.Lerp(m_to, m_from, left * left);
        (m_healthFill.Fill, m_shieldFill.Fill, m_initiativeFill.Fill) = (m_shown.X, m_shown.Y, m_shown.Z);
        m_ghostFill.Fill = Math.Max(m_ghostFill.Fill, m_shown.X);
    }
}
