namespace MORV.Client;

/// <summary>Sounds and music on or off, and the language.</summary>
public sealed class OptionsSettingsTab : TabPanelContents
{
    private readonly Toggle m_sounds = null!;
    private readonly Toggle m_music = null!;

    public override void Refresh()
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
}
