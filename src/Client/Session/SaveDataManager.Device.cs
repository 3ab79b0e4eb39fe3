namespace MORV.Client;

// What the device keeps. Before the first load all of it holds its defaults, and nothing is stored.
public sealed partial class SaveDataManager
{
    /// <summary>Asked for before the load; true: to add, false: to remove.</summary>
    private readonly Dictionary<string, bool> m_pendingUnlockCodes = [];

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
    public bool IsLanguageFiltered => m_settings.IsLanguageFiltered;
    public bool MuteVOs => m_sound.MuteVOs;
    public IReadOnlyList<string> ReadMessages => m_mailbox.ReadMessages;
    public IReadOnlyList<string> UnlockCodes => m_unlockCodes.UnlockCodes;

    public bool StorageHowItWorksSeen
    {
        get => m_combat.StorageHowItWorksSeen;
        set => Change(m_combat, combat => combat.StorageHowItWorksSeen = value);
    }

    private ClientSaveData[] DeviceObjects => [m_unlockCodes, m_sound, m_combat, m_mailbox, m_rateTheGame, m_settings, m_chats];

    public void SetPlaySpeed(CombatPlaySpeed speed) => Change(m_combat, combat => combat.PlaySpeed = speed);
    public void SetAutoPlay(bool on) => Change(m_combat, combat => combat.AutoPlay = on);
    public void SetDiceRollAnimation(bool on) => Change(m_combat, combat => combat.DiceRollAnimation = on);
    public void SetShowTowerModeWarning(bool on) => Change(m_combat, combat => combat.ShowTowerModeWarning = on);
    public void SetSkipEquippedItemWarning(bool on) => Change(m_combat, combat => combat.SkipEquippedItemWarning = on);
    public void SetSkipEncounterInProgress(bool on) => Change(m_combat, combat => combat.ZigguratSkipEncounterInProgress = on);
    public void SetSkipZigguratHowItWorksUI(bool on) => Change(m_combat, combat => combat.ZigguratSkipHowItWorksUI = on);

    /// <summary>A copy, to change and hand to <see cref="ApplySound"/>. So are the next two.</summary>
    public SoundSaveData GetSound() => SerializerBridge.Copy(m_sound);

    public SettingSaveData GetSetting() => SerializerBridge.Copy(m_settings);

    public RateTheGameSaveData GetRateTheGameState() => SerializerBridge.Copy(m_rateTheGame);

    public void ApplySound(SoundSaveData options)
    {
        m_sound = Keep(options);
        ReapplySoundOptions();
    }

    public void ApplySetting(SettingSaveData options) => m_settings = Keep(options);

    public void ApplyRateTheGameState(RateTheGameSaveData state) => m_rateTheGame = Keep(state);

    public void ReapplySoundOptions() => (Mixer.MusicMuted, Mixer.SoundMuted) = (m_sound.MuteMusic, m_sound.MuteSound);

    public bool HasMessageBeenRead(string key) => ReadMessages.Contains(key);

    public void FlagMessageAsRead(string key)
    {
        if (key.Length > 0 && !HasMessageBeenRead(key))
            Change(m_mailbox, mailbox => mailbox.ReadMessages.Add(key));
    }

    public void MessageDeleted(string key) =>
        Change(m_mailbox, mailbox => mailbox.ReadMessages.RemoveAll(read => read == key || read == ""));

    public IReadOnlyList<int>? GetSeenChatMessages(string channel) => m_chats.SeenChatMessages.GetValueOrDefault(channel);

    /// <summary>Those that were seen before keep their order.</summary>
    public void SetSeenChatMessages(string channel, IReadOnlyCollection<int> ids)
    {
        var before = GetSeenChatMessages(channel) ?? [];
        if (ids.Count > 0)
            Change(m_chats, chats => chats.SeenChatMessages[channel] = [.. before.Intersect(ids).Union(ids)]);
    }

    public bool HasUnlockCode(string code) => UnlockCodes.Contains(code);

    /// <returns>Whether it was added now. Before the load it is only noted down.</returns>
    public bool AddUnlockCode(string code) => SetUnlockCode(code, true);

    public bool RemoveUnlockCode(string code) => SetUnlockCode(code, false);

    public void ResetCodes() => Change(m_unlockCodes, codes => codes.UnlockCodes.Clear());

    public void SaveLocalData() => Array.ForEach(DeviceObjects, data => data.Save());

    public void CSRDeleteAll()
    {
        Array.ForEach(DeviceObjects, data => data.DeletePersistData());
        LoadLocalData();
    }

    public void LoadLocalData()
    {
        m_unlockCodes = ClientSaveData.Load<UnlockCodesSaveData>();
        m_sound = ClientSaveData.Load<SoundSaveData>();
        m_combat = ClientSaveData.Load<CombatSaveData>();
        m_mailbox = ClientSaveData.Load<MailboxSaveData>();
        m_rateTheGame = ClientSaveData.Load<RateTheGameSaveData>();
        m_settings = ClientSaveData.Load<SettingSaveData>();
        m_chats = ClientSaveData.Load<SaveDataChat>();
        ReapplySoundOptions();
    }

    private bool SetUnlockCode(string code, bool isHeld)
    {
        if (!IsReady)
            m_pendingUnlockCodes[code] = isHeld;
        if (!IsReady || code.Length == 0 || HasUnlockCode(code) == isHeld)
            return false;
        Change(m_unlockCodes, codes => codes.UnlockCodes = isHeld ? [.. UnlockCodes, code] : [.. UnlockCodes.Except([code])]);
        return true;
    }

    private void ApplyPendingUnlockCodes()
    {
        foreach (var (code, isHeld) in m_pendingUnlockCodes)
            SetUnlockCode(code, isHeld);
        m_pendingUnlockCodes.Clear();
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
