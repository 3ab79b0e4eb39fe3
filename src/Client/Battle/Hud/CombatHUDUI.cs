namespace MORV.Client;

/// <summary>
/// The HUD while turns are played: the order of turns, the wave and the runes, speed and auto-play, and the fighter whose turn it is.
/// </summary>
public sealed class CombatHUDUI : Component
{
    [FromLayout] private readonly EntryListElement m_lineAnchor = null!;
    [FromLayout, TemplateIDField] private readonly int m_activeLineEntryTID, m_lineEntryTID;
    [FromLayout] private readonly int m_maxLineEntries = 10;

    [FromLayout] private readonly EntryListElement m_playerRuneAnchor = null!, m_enemyRuneAnchor = null!;
    [FromLayout, TemplateIDField] private readonly int m_runeEntryTID;

    [FromLayout] private readonly SceneObject m_wave = null!, m_bossTurns = null!, m_suddenDeath = null!, m_won = null!;

    /// <summary>Keeps the wave below the bars of bosses, which aren't part of this screen.</summary>
    [FromLayout] private readonly SceneObject m_bossBarSpace = null!;

    [FromLayout] private readonly Label m_waveText = null!, m_turnText = null!, m_bossTurnsText = null!, m_suddenDeathText = null!, m_wonText = null!;
    [FromLayout] private readonly Animator m_banner = null!;
    [FromLayout] private readonly Label m_bannerText = null!;

    [FromLayout] private readonly Toggle m_autoPlayButton = null!;
    [FromLayout] private readonly Label m_speedText = null!;
    [FromLayout] private readonly TurnPanel m_turnPanel = null!;

    [FromLayout] private readonly SpecificSoundGroup? m_targetSound, m_playerTurnEvent, m_waveEvent;

    private CombatInstance? m_combat;

    /// <summary>The only enemy who has to be beaten, or null if all have to.</summary>
    private CombatantInstance? m_marked;

    static CombatHUDUI() => AppStatics.OnReset(() =>
    {
        TutorialSkillButtonsEnabled = true;
        TutorialSkillButtonsNonInteractable = false;
    });

    /// <summary>Whether skills can be used. Tutorials can switch this off, which takes effect when the skills are next created.</summary>
    public static bool TutorialSkillButtonsEnabled { get; set; } = true;

    /// <summary>Whether clicks on skills are ignored. Tutorials can switch this on.</summary>
    public static bool TutorialSkillButtonsNonInteractable { get; set; }

    private CombatInstance Combat => m_combat!;

    public static CombatHUDUI? OpenUI(CombatInstance battle)
    {
        var hud = UIManager.OpenTracked<CombatHUDUI>(MORVUISettings.Instance.CombatHUDUITID);
        hud?.Initialize(battle);
        return hud;
    }

    public void DestroyRuneEntries()
    {
        m_playerRuneAnchor.ClearEntries();
        m_enemyRuneAnchor.ClearEntries();
    }

    /// <summary>Creates an entry for each active rune. Those without a team are listed with the player's.</summary>
    public void CreateRuneEntries()
    {
        foreach (var rune in Combat.GetAllRunes(includeCombatantRunes: false))
            (rune.TeamID == CombatTeamID.Enemy ? m_enemyRuneAnchor : m_playerRuneAnchor)
                .AddEntry<CombatRuneEntry>(m_runeEntryTID)?.Initialize(rune);
    }

    public void UpdateSuddenDeathPrompt()
    {
        m_suddenDeath.IsActive = Combat.SuddenDeathMultiplier != 1;
        m_suddenDeathText.SetText("BATTLE_SUDDEN_DEATH",
            MadlibBlock.WithWords("AMT", () => Combat.SuddenDeathMultiplier.ToString("0.##", Locale.Instance.NumberFormat)));
    }

    /// <param name="banner">Whether to show a large banner, too.</param>
    public void ShowWave(int waveIndex, bool banner)
    {
        var waves = Combat.WaveManager.EnemyWaveCount;
        m_wave.IsActive = waves > 1;
        m_waveText.SetText("BATTLE_WAVE", MadlibBlock.With("CUR", waveIndex + 1).AddArg("MAX", waves));
        if (banner)
            ShowBanner("BATTLE_WAVE", MadlibBlock.With("CUR", waveIndex + 1).AddArg("MAX", waves));
    }

    public void Initialize(CombatInstance battle)
    {
        StopListening();
        m_combat = battle;
        m_marked = ZigguratHelper.GetHighlightedCharacter(battle);
        m_won.IsActive = false;
        Listen(battle, nameof(battle.OnCombatantTurnStart), OnTurnStart);
        Listen(battle, nameof(battle.OnWaveChanged), OnWaveChanged);
        Listen(battle, nameof(battle.OnRunesChanged), RecreateRuneEntries);
        Listen(battle, nameof(battle.OnSuddenDeathChanged), UpdateSuddenDeathPrompt);
        Listen(battle, nameof(battle.OnSpeedChanged), ShowSwitches);
        Listen(battle, nameof(battle.OnAutoPlayChanged), ShowSwitches);
        Listen(battle.ExecutingCombatStep, nameof(battle.ExecutingCombatStep.OnTurnStepUpdated), OnTurnStepUpdated);
        Listen(typeof(PlayerInputHandler), nameof(PlayerInputHandler.OnTargetSelected), OnTargetSelected);
        OnTurnStart();
        RecreateRuneEntries();
        ShowSwitches();
        UpdateSuddenDeathPrompt();
    }

    [FromLayout]
    public void OnAutoPlayClicked(bool on)
    {
        AudioManager.PlaySound("toggle");
        Combat.SetAutoPlay(on);
        SaveDataManager.Instance.SetAutoPlay(on);
    }

    [FromLayout]
    public void OnSpeedClicked()
    {
        Combat.PlaySpeedClicked();
        SaveDataManager.Instance.SetPlaySpeed(Combat.CombatSpeed);
    }

    [FromLayout]
    public void OnSettingsClicked() => CombatSettingsUI.OpenUI();

    protected override void OnUpdate()
    {
        m_bossBarSpace.IsActive = m_combat?.AllCombatants.Exists(static fighter => fighter.Template!.PresentsAsBoss()) == true;

        // Tell the player that the fight is won. The other enemies could still kill heroes, but there is nothing more to gain.
        if (m_marked is { IsAlive: false } && !m_won.IsActive && CombatHelpers.IsTeamAlive(Combat, CombatTeamID.Enemy))
        {
            m_won.IsActive = true;
            m_wonText.SetText("STAIR_FIGHT_WON", MadlibBlock.With("NAME", Combat.InitInfo.EncounterCard?.Appearance?.Name));
            ShowBanner("STAIR_FIGHT_WON_BANNER", null);
        }
    }

    private void ShowBanner(LocalizationText text, MadlibBlock? madlibs)
    {
        m_bannerText.SetText(text, madlibs);
        m_banner.SetTrigger("tWave");
        m_waveEvent.Play(Owner);
    }

    private void OnTurnStart()
    {
        ShowLine();
        // CurrentTurn is still the previous turn here, and counts from 0: it is -1 when turn 1 begins.
        m_turnText.SetText("BATTLE_TURN", MadlibBlock.With("AMT", Combat.CurrentTurn + 2));
        m_bossTurns.IsActive = Combat.BossTurnsLeft() >= 0;
        m_bossTurnsText.SetText("BATTLE_BOSS_TURNS", MadlibBlock.With("AMT", Combat.BossTurnsLeft()));
        ShowWave(Combat.WaveManager.EnemyWaveNumber - 1, banner: false);
        m_turnPanel.Show(Combat.ActiveCombatant);
        if (Combat.ActiveCombatant is { IsUIControlled: true })
            m_playerTurnEvent.Play(Owner);
    }

    private void OnTurnStepUpdated(CombatTurnStep step)
    {
        m_turnPanel.OnTurnStepUpdated(step);
        if (step == CombatTurnStep.DeInit)
            ShowLine();
    }

    private void ShowLine()
    {
        m_lineAnchor.ClearEntries();
        foreach (var (index, fighter) in TurnForecast.Of(Combat).Take(m_maxLineEntries).Index())
            m_lineAnchor.AddEntry<CombatLineEntry>(index == 0 ? m_activeLineEntryTID : m_lineEntryTID)?.Initialize(fighter, isActive: index == 0);
    }

    private void OnWaveChanged(CombatTeamID side, int index)
    {
        if (side == CombatTeamID.Enemy)
            ShowWave(Combat.WaveManager.EnemyWaveNumber - 1, banner: true);
        m_turnPanel.HideFallen();
    }

    private void RecreateRuneEntries()
    {
        DestroyRuneEntries();
        CreateRuneEntries();
    }

    private void ShowSwitches()
    {
        m_autoPlayButton.SetSilently(Combat.AutoPlay);

        // After the battle, the speed is reset while the HUD is still fading out. Don't show that, because the player didn't choose it.
        if (Combat.EndState == CombatEndState.None)
            m_speedText.SetText("BATTLE_SPEED", MadlibBlock.With("AMT", CombatInstance.PlaySpeedToInt(Combat.CombatSpeed)));
    }

    private void OnTargetSelected(SkillInstance? skill, CombatantInstance target)
    {
        if (skill?.Template.OverrideTargetSound is { GroupName: not "" } own)
            own.Play();
        else
            m_targetSound.Play(Owner);
    }
}
