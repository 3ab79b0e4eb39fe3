namespace MORV.Client;

/// <summary>Sounds and music on or off, and the way out of the game.</summary>
public sealed class OptionsUI : Component
{
    private readonly Toggle m_sounds = null!;
    private readonly Toggle m_music = null!;

    public static OptionsUI? OpenUI() => UIManager.OpenTracked<OptionsUI>(MORVUISettings.Instance.m_optionsUITID);

    protected override void OnActivated()
    {
        m_sounds.SetSilently(!AudioManager.Instance.MuteSound);
        m_music.SetSilently(!AudioManager.Instance.MuteMusic);
        AudioManager.PlaySound("panel-open");
    }

    private void OnSoundsChanged(bool on)
    {
        AudioManager.Instance.MuteSound = !on;
        AudioManager.PlaySound("toggle");
    }

    private void OnMusicChanged(bool on)
    {
        AudioManager.Instance.MuteMusic = !on;
        AudioManager.PlaySound("toggle");
    }

    private void OnQuitClicked() => App.Current.Quit();

    private void OnCloseClicked() => UIManager.CloseUI(this);
}
