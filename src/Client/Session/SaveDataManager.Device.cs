namespace MORV.Client;

// What the device keeps. Before the first load all of it holds its defaults, and nothing is stored.
public sealed partial class SaveDataManager
{
    private SoundSaveData m_sound = new();
    private CombatSaveData m_combat = new();
    private MailboxSaveData m_mailbox = new();

    public CombatPlaySpeed PlaySpeed => m_combat.PlaySpeed;
    public bool AutoPlay => m_combat.AutoPlay;
    public bool DiceRollAnimation => m_combat.DiceRollAnimation;
    public bool ShowTowerModeWarning => m_combat.ShowTowerModeWarning;
    public bool SkipEquippedItemWarning => m_combat.SkipEquippedItemWarning;
    public IReadOnlyList<string> ReadMessages => m_mailbox.ReadMessages;

    public void SetPlaySpeed(CombatPlaySpeed speed) => Change(m_combat, combat => combat.PlaySpeed = speed);
    public void SetAutoPlay(bool on) => Change(m_combat, combat => combat.AutoPlay = on);
    public void SetDiceRollAnimation(bool on) => Change(m_combat, combat => combat.DiceRollAnimation = on);
    public void SetShowTowerModeWarning(bool on) => Change(m_combat, combat => combat.ShowTowerModeWarning = on);
    public void SetSkipEquippedItemWarning(bool on) => Change(m_combat, combat => combat.SkipEquippedItemWarning = on);

    /// <summary>A copy, to change and hand to <see cref="ApplySound"/>.</summary>
    public SoundSaveData GetSound() => SerializerBridge.Copy(m_sound);

    public void ApplySound(SoundSaveData options)
    {
        m_sound = Keep(options);
        ReapplySoundOptions();
    }

    public void ReapplySoundOptions()
    {
        var audio = AudioManager.Instance;
        (audio.MuteMusic, audio.MusicVolume) = (m_sound.MuteMusic, m_sound.MuteMusic ? 0 : 1);
        (audio.MuteSound, audio.SoundVolume) = (m_sound.MuteSound, m_sound.MuteSound ? 0 : 1);
    }

    public bool HasMessageBeenRead(string key) => ReadMessages.Contains(key);

    public void FlagMessageAsRead(string key)
    {
        if (key.Length > 0 && !HasMessageBeenRead(key))
            Change(m_mailbox, mailbox => mailbox.ReadMessages.Add(key));
    }

    public void LoadLocalData()
    {
        m_sound = ClientSaveData.Load<SoundSaveData>();
        m_combat = ClientSaveData.Load<CombatSaveData>();
        m_mailbox = ClientSaveData.Load<MailboxSaveData>();
        ReapplySoundOptions();
    }

    /// <summary>Stores it only if it is different afterwards.</summary>
    private void Change<T>(T data, Action<T> change) where T : ClientSaveData
    {
        var before = SerializerBridge.ToJson(data);
        change(data);
        if (IsReady && SerializerBridge.ToJson(data) != before)
            data.Save();
    }

    private T Keep<T>(T data) where T : ClientSaveData
    {
        var copy = SerializerBridge.Copy(data);
        if (IsReady)
            copy.Save();
        return copy;
    }
}
