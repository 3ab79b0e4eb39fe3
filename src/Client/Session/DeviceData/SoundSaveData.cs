namespace MORV.Client;

/// <summary>What the player wants to hear.</summary>
public sealed class SoundSaveData : ClientSaveData
{
    private bool m_muteMusic;
    private bool m_muteSound;

    public override string PersistObjectName => "Sound";

    public bool MuteMusic { get => m_muteMusic; set => m_muteMusic = value; }
    public bool MuteSound { get => m_muteSound; set => m_muteSound = value; }
}
