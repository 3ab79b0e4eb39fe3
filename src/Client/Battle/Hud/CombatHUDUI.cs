namespace MORV.Client;

/// <summary>
/// Lies over the battle while turns are played: the order of turns, wave and runes, speed and auto-play, and whose turn it is.
/// </summary>
public sealed class CombatHUDUI : Component
{
    private readonly EntryListElement m_lineAnchor = null!;
    [TemplateIDField] private readonly int m_activeLineEntryTID, m_lineEntryTID;
    private readonly int m_maxLineEntries = 10;

    private readonly EntryListElement m_playerRuneAnchor = null!, m_enemyRuneAnchor = null!;
    [TemplateIDField] private readonly int m_runeEntryTID;

    private readonly SceneObject m_wave = null!, m_bossTurns = null!, m_suddenDeath = null!, m_won = null!;
    private readonly Label m_waveText = null!, m_turnText = null!, m_bossTurnsText = null!, m_suddenDeathText = null!, m_wonText = null!;
    private readonly Animator m_banner = null!;
    private readonly Label m_bannerText = null!;

    private readonly Toggle m_autoPlayButton = null!;
    private readonly Label m_speedText = null!;
    private readonly TurnPanel m_turnPanel = null!;

    private readonly SpecificSoundGroup? m_targetSound, m_playerTurnEvent, m_waveEvent;

    private CombatInstance? m_combat;

    /// <summary>The only enemy that counts; null: all do.</summary>
    private CombatantInstance? m_marked;

    /// <summary>All who stood when the order was last shown. Who falls, comes or gets up since changes it at once.</summary>
    private List<CombatantInstance> m_inLine = [];

    static CombatHUDUI() => AppStatics.OnReset(() => (TutorialSkillButtonsEnabled, TutorialSkillButtonsNonInteractable) = (true, false));

    /// <summary>A lesson can take the skills away: it holds for those that are dealt from then on.</summary>
    public static bool TutorialSkillButtonsEnabled { get; set; } = true;

    /// <summary>A lesson can have clicks on skills do nothing.</summary>
    public static bool TutorialSkillButtonsNonInteractable { get; set; }

    private CombatInstance Combat => m_combat!;

    public static CombatHUDUI? OpenUI(CombatInstance battle)
    {
        var hud = UIManager.OpenTracked<CombatHUDUI>(MORVUISettings.Instance.m_combatHUDUITID);
        hud?.Initialize(battle);
        return hud;
    }

    public void DestroyRuneEntries()
    {
        m_playerRuneAnchor.ClearEntries();
        m_enemyRuneAnchor.ClearEntries();
    }

    /// <summary>One for each rune in force; those of nobody lie with the player's.</summary>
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

    /// <param name="banner">It also crosses the screen.</param>
    public void ShowWave(int waveIndex, bool banner)
    {
        var waves = Combat.WaveManager.EnemyWaveCount;
        m_wave.IsActive = waves > 1;
        m_waveText.SetText("BATTLE_WAVE", MadlibBlock.With("CUR", waveIndex + 1).AddArg("MAX", waves));
        if (banner)
            ShowBanner("BATTLE_WAVE", MadlibBlock.With("CUR", waveIndex + 1).AddArg("MAX", waves));
    }

    protected override void OnUpdate()
    {
        if (m_combat?.AllCombatants.Exists(fighter => fighter.IsAlive != m_inLine.Contains(fighter)) == true)
            ShowLine();

        // The others may still cost heroes, and nothing more is to be had from them.
        if (m_marked is { IsAlive: false } && !m_won.IsActive && CombatHelpers.IsTeamAlive(Combat, CombatTeamID.Enemy))
        {
            m_won.IsActive = true;
            m_wonText.SetText("STAIR_FIGHT_WON", MadlibBlock.With("NAME", Combat.InitInfo.EncounterCard?.Appearance?.Name));
            ShowBanner("STAIR_FIGHT_WON_BANNER", null);
        }
    }

    private void Initialize(CombatInstance battle)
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

    private void ShowBanner(LocalizationText text, MadlibBlock? madlibs)
    {
        m_bannerText.SetText(text, madlibs);
        m_banner.SetTrigger("tWave");
        m_waveEvent.Play(Owner);
    }

    private void OnTurnStart()
    {
        ShowLine();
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
        m_inLine = [.. TurnForecast.Of(Combat)];
        m_lineAnchor.ClearEntries();
        foreach (var (index, fighter) in m_inLine.Take(m_maxLineEntries).Index())
            m_lineAnchor.AddEntry<CombatLineEntry>(index == 0 ? m_activeLineEntryTID : m_lineEntryTID)?.Initialize(fighter, isActive: index == 0);
    }

    private void OnWaveChanged(CombatTeamID side, int index)
    {
        if (side == CombatTeamID.Enemy)
            ShowWave(index, banner: true);
    }

    private void RecreateRuneEntries()
    {
        DestroyRuneEntries();
        CreateRuneEntries();
    }

    private void ShowSwitches()
    {
        m_autoPlayButton.SetSilently(Combat.AutoPlay);

        // A battle that has ended falls back to plain speed while this still fades: nobody has chosen that.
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

    private void OnAutoPlayClicked(bool on)
    {
        AudioManager.PlaySound("toggle");
        Combat.SetAutoPlay(on);
        SaveDataManager.Instance.SetAutoPlay(on);
    }

    private void OnSpeedClicked()
    {
        Combat.PlaySpeedClicked();
        SaveDataManager.Instance.SetPlaySpeed(Combat.CombatSpeed);
    }

    private void OnSettingsClicked() => CombatSettingsUI.OpenUI();
}
