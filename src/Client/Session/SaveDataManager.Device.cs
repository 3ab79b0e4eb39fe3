namespace MORV.Client;

// Data that is kept on the device. It has default values before the first load. Changes are only saved while the manager is ready.
public sealed partial class SaveDataManager
{
    private UnlockCodesSaveData m_unlockCodes = new();
    private SoundSaveData m_sound = new();
    private CombatSaveData m_combat = new();
    private MailboxSaveData m_mailbox = new();
    private RateTheGameSaveData m_rateTheGame = new();
    private SettingSaveData m_settings = new();
    private SaveDataChat m_chats = new();

    public CombatPlaySpeed PlaySpeed => m_combat.PlaySpeed;
    public bool AutoPlay => m_combat.AutoPlay;
    public bool DiceRollAnimation => m_combat.DiceRollAnimation;
    public bool ShowTowerModeWarning => m_combat.ShowTowerModeWarning;
    public bool SkipEquippedItemWarning => m_combat.SkipEquippedItemWarning;
    public bool ZigguratSkipEncounterInProgress => m_combat.ZigguratSkipEncounterInProgress;
    public bool ZigguratSkipHowItWorksUI => m_combat.ZigguratSkipHowItWorksUI;
    [PublicAPI] public bool MuteVOs => m_sound.MuteVOs;
    public bool IsLanguageFiltered => m_settings.IsLanguageFiltered;

    public bool StorageHowItWorksSeen
    {
        get => m_combat.StorageHowItWorksSeen;
        set => Change(m_combat, combat => combat.StorageHowItWorksSeen = value);
    }

    /// <summary>Setting them doesn't save them.</summary>
    public IReadOnlyList<string> ReadMessages { get => m_mailbox.ReadMessages; set => m_mailbox.ReadMessages = [.. value]; }

    private ClientSaveData[] LocalData => [m_unlockCodes, m_sound, m_combat, m_mailbox, m_rateTheGame, m_settings, m_chats];

    public void SetPlaySpeed(CombatPlaySpeed speed) => Change(m_combat, combat => combat.PlaySpeed = speed);
    public void SetAutoPlay(bool on) => Change(m_combat, combat => combat.AutoPlay = on);
    public void SetDiceRollAnimation(bool on) => Change(m_combat, combat => combat.DiceRollAnimation = on);
    public void SetShowTowerModeWarning(bool on) => Change(m_combat, combat => combat.ShowTowerModeWarning = on);
    public void SetSkipEquippedItemWarning(bool on) => Change(m_combat, combat => combat.SkipEquippedItemWarning = on);
    public void SetSkipEncounterInProgress(bool on) => Change(m_combat, combat => combat.ZigguratSkipEncounterInProgress = on);
    public void SetSkipZigguratHowItWorksUI(bool on) => Change(m_combat, combat => combat.ZigguratSkipHowItWorksUI = on);

    /// <summary>Returns a copy that can be changed and passed to <see cref="ApplySound"/>.</summary>
    public SoundSaveData GetSound() => SerializerBridge.Copy(m_sound);

    /// <summary>Returns a copy that can be changed and passed to <see cref="ApplySetting"/>.</summary>
    public SettingSaveData GetSetting() => SerializerBridge.Copy(m_settings);

    /// <summary>Returns a copy that can be changed and passed to <see cref="ApplyRateTheGameState"/>.</summary>
    public RateTheGameSaveData GetRateTheGameState() => SerializerBridge.Copy(m_rateTheGame);

    public void ApplySound(SoundSaveData options)
    {
        m_sound = Keep(options);
        ReapplySoundOptions();
    }

    public void ApplySetting(SettingSaveData options) => m_settings = Keep(options);

    public void ApplyRateTheGameState(RateTheGameSaveData state) => m_rateTheGame = Keep(state);

    public void ReapplySoundOptions()
    {
        var audio = AudioManager.Instance;
        audio.MuteMusic = m_sound.MuteMusic;
        audio.MusicVolume = m_sound.MuteMusic ? 0 : 1;
        audio.MuteSound = m_sound.MuteSound;
        audio.SoundVolume = m_sound.MuteSound ? 0 : 1;
    }

    public bool HasMessageBeenRead(string key) => ReadMessages.Contains(key);

    public void FlagMessageAsRead(string key)
    {
        if (key.Length > 0 && !HasMessageBeenRead(key))
            Change(m_mailbox, mailbox => mailbox.ReadMessages.Add(key));
    }

    public void MessageDeleted(string key)
    {
        if (key.Length > 0)
            Change(m_mailbox, mailbox => mailbox.ReadMessages.RemoveAll(read => read == key || string.IsNullOrEmpty(read)));
    }

    /// <returns>Null if nothing was ever seen in that channel.</returns>
    public IReadOnlyList<int>? GetSeenChatMessages(string channel) => m_chats.SeenChatMessages.GetValueOrDefault(channel);

    /// <param name="ids">All messages that have been seen and are still in the channel. If empty, nothing changes.</param>
    public void SetSeenChatMessages(string channel, IReadOnlyCollection<int>? ids)
    {
        if (channel.Length > 0 && ids is { Count: > 0 })
            Change(m_chats, chats => chats.SeenChatMessages[channel] = [.. (GetSeenChatMessages(channel) ?? []).Intersect(ids).Union(ids)]);
    }

    public void LoadLocalData()
    {
        m_unlockCodes = ClientSaveData.Load<UnlockCodesSaveData>();
        m_sound = ClientSaveData.Load<SoundSaveData>();
        ReapplySoundOptions();
        m_combat = ClientSaveData.Load<CombatSaveData>();
        m_mailbox = ClientSaveData.Load<MailboxSaveData>();
        m_rateTheGame = ClientSaveData.Load<RateTheGameSaveData>();
        m_settings = ClientSaveData.Load<SettingSaveData>();
        m_chats = ClientSaveData.Load<SaveDataChat>();
    }

    [PublicAPI]
    public void SaveLocalData()
    {
        foreach (var data in IsReady ? LocalData : [])
            data.Save();
    }

    /// <summary>For developers: deletes everything that the device keeps.</summary>
    [PublicAPI]
    public void CSRDeleteAll()
    {
        foreach (var data in LocalData)
            data.DeletePersistData();
        LoadLocalData();
    }

    /// <summary>Changes the data, and saves it if it's different afterwards.</summary>
    /// <returns>Whether it's different.</returns>
    private bool Change<T>(T data, Action<T> change) where T : ClientSaveData
    {
        if (!IsReady)
            return false;
        var before = SerializerBridge.ToJson(data);
        change(data);
        if (SerializerBridge.ToJson(data) == before)
            return false;
        data.Save();
        return true;
    }

    private T Keep<T>(T data) where T : ClientSaveData
    {
        var copy = SerializerBridge.Copy(data);
        if (IsReady)
            copy.Save();
        return copy;
    }
}
