namespace MORV.Client;

/// <summary>
/// Lies over the battle while turns are played: the order of turns, wave and runes, speed and auto-play, and whose turn it is.
/// </summary>
public sealed class CombatHUDUI : Component
{
    private readonly EntryListElement m_line = null!;
    private readonly int m_activeLineEntryTID, m_lineEntryTID;
    private readonly int m_maxLineEntries = 8;

    private readonly EntryListElement m_playerRunes = null!, m_enemyRunes = null!;
    private readonly int m_runeEntryTID;

    private readonly SceneObject m_wave = null!, m_bossTurns = null!, m_suddenDeath = null!;
    private readonly Label m_waveText = null!, m_turnText = null!, m_bossTurnsText = null!, m_suddenDeathText = null!;
    private readonly Animator m_banner = null!;
    private readonly Label m_bannerText = null!;

    private readonly Toggle m_autoPlayButton = null!;
    private readonly Label m_speedText = null!;
    private readonly TurnPanel m_turnPanel = null!;

    private CombatInstance? m_combat;
    private List<CombatantInstance> m_inLine = [];

    private CombatInstance Combat => m_combat!;

    public static CombatHUDUI? OpenUI(CombatInstance battle)
    {
        var hud = UIManager.OpenTracked<CombatHUDUI>(MORVUISettings.Instance.m_combatHUDUITID);
        hud?.Initialize(battle);
        return hud;
    }

    protected override void OnUpdate()
    {
        if (m_combat is not null && m_inLine.Exists(static fighter => !fighter.IsAlive))
            ShowLine();
    }

    private void Initialize(CombatInstance battle)
    {
        StopListening();
        m_combat = battle;
        Listen(battle, nameof(battle.OnCombatantTurnStart), OnTurnStart);
        Listen(battle, nameof(battle.OnWaveChanged), OnWaveChanged);
        Listen(battle, nameof(battle.OnRunesChanged), ShowRunes);
        Listen(battle, nameof(battle.OnSuddenDeathChanged), UpdateSuddenDeathPrompt);
        Listen(battle, nameof(battle.OnSpeedChanged), ShowSwitches);
        Listen(battle, nameof(battle.OnAutoPlayChanged), ShowSwitches);
        OnTurnStart();
        ShowRunes();
        ShowSwitches();
        UpdateSuddenDeathPrompt();
    }

    private void OnTurnStart()
    {
        ShowLine();
        m_turnText.SetText("BATTLE_TURN", MadlibBlock.With("AMT", Combat.CurrentTurn + 2));
        m_bossTurns.IsActive = Combat.BossTurnsLeft() >= 0;
        m_bossTurnsText.SetText("BATTLE_BOSS_TURNS", MadlibBlock.With("AMT", Combat.BossTurnsLeft()));
        ShowWave(m_waveText);
        m_turnPanel.Show(Combat.ActiveCombatant);
        if (Combat.ActiveCombatant is { IsUIControlled: true })
            AudioManager.PlaySound("turn");
    }

    private void ShowLine()
    {
        m_inLine = [.. TurnForecast.Of(Combat).Take(m_maxLineEntries)];
        m_line.ClearEntries();
        foreach (var (index, fighter) in m_inLine.Index())
            m_line.AddEntry<CombatLineEntry>(index == 0 ? m_activeLineEntryTID : m_lineEntryTID)?.Initialize(fighter);
    }

    private void OnWaveChanged(CombatTeamID side, int index)
    {
        if (side != CombatTeamID.Enemy)
            return;
        ShowWave(m_waveText);
        ShowWave(m_bannerText);
        m_banner.SetTrigger("tWave");
    }

    private void ShowWave(Label label)
    {
        var waves = Combat.WaveManager;
        m_wave.IsActive = waves.EnemyWaveCount > 1;
        label.SetText("BATTLE_WAVE", MadlibBlock.With("CUR", waves.EnemyWaveNumber).AddArg("MAX", waves.EnemyWaveCount));
    }

    private void ShowRunes()
    {
        m_playerRunes.ClearEntries();
        m_enemyRunes.ClearEntries();
        foreach (var rune in Combat.GetAllRunes(includeCombatantRunes: false))
            (rune.TeamID == CombatTeamID.Enemy ? m_enemyRunes : m_playerRunes)
                .AddEntry<CombatRuneEntry>(m_runeEntryTID)?.Initialize(rune);
    }

    private void UpdateSuddenDeathPrompt()
    {
        m_suddenDeath.IsActive = Combat.SuddenDeathMultiplier != 1;
        m_suddenDeathText.SetText("BATTLE_SUDDEN_DEATH",
            MadlibBlock.WithWords("AMT", () => Combat.SuddenDeathMultiplier.ToString("0.##", Locale.Instance.NumberFormat)));
    }

    private void ShowSwitches()
    {
        m_autoPlayButton.SetSilently(Combat.AutoPlay);
        m_speedText.SetText("BATTLE_SPEED", MadlibBlock.With("AMT", CombatInstance.PlaySpeedToInt(Combat.CombatSpeed)));
    }

    private void OnAutoPlayChanged(bool on)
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

    private void OnSettingsClicked() => CombatSettingsUI.OpenUI(Combat);
}
