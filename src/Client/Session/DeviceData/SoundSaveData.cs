namespace MORV.Client;

/// <summary>What the player wants to hear. Without sounds there are no voices either.</summary>
public sealed class SoundSaveData : ClientSaveData
{
    private bool m_muteMusic;
    private bool m_muteSound;
    private bool m_muteVOs;
    private bool m_notificationsOn = true;

    public override string PersistObjectName => "Sound";

    public bool MuteMusic { get => m_muteMusic; set => m_muteMusic = value; }
    public bool MuteSound { get => m_muteSound; set => m_muteSound = value; }
    public bool MuteVOs { get => m_muteVOs || m_muteSound; set => m_muteVOs = value; }
    public bool NotificationsOn { get => m_notificationsOn; set => m_notificationsOn = value; }
}
