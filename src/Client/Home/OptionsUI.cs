namespace MORV.Client;

/// <summary>Sounds and music on or off, and the way out of the game.</summary>
public sealed class OptionsUI : Component
{
    private readonly Toggle m_sounds = null!;
    private readonly Toggle m_music = null!;

    public static OptionsUI? OpenUI() => UIManager.OpenTracked<OptionsUI>(MORVUISettings.Instance.m_optionsUITID);

    protected override void OnActivated()
    {
        var sound = SaveDataManager.Instance.GetSound();
        m_sounds.SetSilently(!sound.MuteSound);
        m_music.SetSilently(!sound.MuteMusic);
    }

    private void OnSoundChanged()
    {
        var sound = SaveDataManager.Instance.GetSound();
        (sound.MuteSound, sound.MuteMusic) = (!m_sounds.IsOn, !m_music.IsOn);
        SaveDataManager.Instance.ApplySound(sound);
        AudioManager.PlaySound("toggle");
    }

    private void OnQuitClicked() => App.Current.Quit();

    private void OnCloseClicked() => UIManager.CloseUI(this);
}
