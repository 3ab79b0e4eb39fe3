namespace MORV.Client;

/// <summary>The pause menu of a battle. While it is open the fighters stand still, and no new turn begins.</summary>
public sealed class CombatSettingsUI : Component
{
    private readonly Toggle m_soundToggle = null!, m_musicToggle = null!, m_diceAnimationToggle = null!;

    private CombatInstance? m_combat;

    public static void OpenUI(CombatInstance battle)
    {
        if (battle.CurrentStep == battle.ExecutingCombatStep
            && UIManager.OpenTracked<CombatSettingsUI>(MORVUISettings.Instance.m_combatSettingsUITID) is { m_combat: null } menu)
        {
            menu.m_combat = battle;
            battle.Paused = true;
        }
    }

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

    private void OnToggled(bool on)
    {
        var sound = SaveDataManager.Instance.GetSound();
        (sound.MuteSound, sound.MuteMusic) = (!m_soundToggle.IsOn, !m_musicToggle.IsOn);
        SaveDataManager.Instance.ApplySound(sound);
        SaveDataManager.Instance.SetDiceRollAnimation(m_diceAnimationToggle.IsOn);
        AudioManager.PlaySound("toggle");
    }

    private void OnExitClicked() => MessageBox.Custom(
        GameManager.Session.CurrentGameMode?.CombatExitPrompt(Session.LocSettings) ?? Session.LocSettings.m_combatExitPrompt, null, "leave",
        new ButtonConfig("BATTLE_EXIT", ExitCombat), new ButtonConfig("BATTLE_STAY"));

    private void ExitCombat()
    {
        m_combat?.OnPlayerQuitCombat();
        OnClose();
    }

    private void OnClose() => UIManager.CloseUI(this);
}
