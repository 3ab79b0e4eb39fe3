namespace MORV.Client;

/// <summary>The pause menu of a battle. While it's open, no new turn begins, but a skill that has begun plays to its end.</summary>
public sealed class CombatSettingsUI : Component
{
    [FromLayout] private readonly Toggle m_soundToggle = null!, m_musicToggle = null!, m_diceAnimationToggle = null!;

    private CombatInstance? m_combat;

    /// <summary>Opens the menu. Does nothing unless a battle's turns are being played.</summary>
    public static void OpenUI()
    {
        if (GameManager.Instance.CurrentGamePhase is CombatPhase { Combat: { } battle } && battle.CurrentStep == battle.ExecutingCombatStep
            && UIManager.OpenTracked<CombatSettingsUI>(MORVUISettings.Instance.CombatSettingsUITID) is { m_combat: null } menu)
        {
            menu.m_combat = battle;
            battle.Paused = true;
        }
    }

    [FromLayout]
    public void OnSoundToggled(bool on) => Change(sound => sound.MuteSound = !on);

    [FromLayout]
    public void OnMusicToggled(bool on) => Change(sound => sound.MuteMusic = !on);

    [FromLayout]
    public void OnExitClicked()
    {
        var texts = Session.LocSettings;
        var owner = (GameManager.Instance.CurrentGamePhase as CombatPhase)?.InitInfo?.OwnerOnScreen();
        var question = owner?.GetExitPrompt(texts) ?? texts.CombatExitPrompt;
        MessageBox.Custom(question, null, "leave",
            new ButtonConfig(texts.StayButtonLabel), new ButtonConfig(texts.ExitButtonLabel, ExitCombat) { Style = "danger", IsCostly = true })
            ?.CloseWith(this); // the skill that is still playing may end the battle
    }

    public void ExitCombat()
    {
        m_combat?.OnPlayerQuitCombat();
        OnClose();
    }

    [FromLayout]
    public void OnClose() => UIManager.CloseUI(this);

    protected override void OnActivated()
    {
        var sound = SaveDataManager.Instance.GetSound();
        m_soundToggle.SetSilently(!sound.MuteSound);
        m_musicToggle.SetSilently(!sound.MuteMusic);
        m_diceAnimationToggle.SetSilently(SaveDataManager.Instance.DiceRollAnimation);
    }

    protected override void OnDeactivated()
    {
        m_combat?.Paused = false;
        m_combat = null;
    }

    [FromLayout]
    private void OnDiceAnimationToggled(bool on)
    {
        SaveDataManager.Instance.SetDiceRollAnimation(on);
        AudioManager.PlaySound("toggle");
    }

    private static void Change(Action<SoundSaveData> change)
    {
        var sound = SaveDataManager.Instance.GetSound();
        change(sound);
        SaveDataManager.Instance.ApplySound(sound);
        AudioManager.PlaySound("toggle");
    }
}
