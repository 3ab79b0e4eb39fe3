namespace MORV.Client;

// Loading sound banks. The global bank is kept for good, the others until the scene changes.
public sealed partial class AudioManager
{
    private static readonly SoundBank.Group sm_plainGroup = new();

    /// <summary>The loaded banks by id. Null for an id that isn't that of a bank.</summary>
    private readonly Dictionary<int, SoundBank?> m_soundBanks = [];

    private readonly List<string> m_busesToRemove = [];
    private readonly List<SoundSet> m_groupsToRemove = [];
    private readonly List<Playlist> m_playlistsToRemove = [];
    private SoundBank? m_globalBank;

    /// <summary>Loads a sound, so that it can be played at once.</summary>
    /// <param name="bankID">0 for the global bank, or any other that is loaded.</param>
    public void Preload(string group, int bankID)
    {
        if (group == "" || Mixer.Sets.ContainsKey(group))
            return;
        EnsureSetUp();
        var bank = bankID == tid.NULL || bankID == m_globalBank?.TID ? LoadedBankOf(group) : LoadBank(bankID);
        var settings = bank?.m_groups.GetValueOrDefault(group) ?? (bank == m_globalBank ? sm_plainGroup : null);
        if (Mixer.Sets.ContainsKey(group) || settings?.Create(group) is not { } set)
            return;
        Mixer.Add(set);
        if (bank != m_globalBank)
            m_groupsToRemove.Add(set);
    }

    /// <summary>Loads one bank per frame, with its buses and playlists.</summary>
    [PublicAPI]
    public void PreloadSoundBanks(IReadOnlyList<int> bankIDs, Action? onFinished = null) => StartRoutine(LoadBanks(bankIDs, onFinished));

    /// <summary>Removes everything that came with banks other than the global one, and stops their sounds.</summary>
    public void PurgeSoundBanks()
    {
        m_groupsToRemove.ForEach(Mixer.Remove);
        m_busesToRemove.ForEach(Mixer.RemoveBus);
        m_playlistsToRemove.ForEach(Mixer.Remove);
        m_groupsToRemove.Clear();
        m_busesToRemove.Clear();
        m_playlistsToRemove.Clear();
        m_soundBanks.Clear();
    }

    private IEnumerator LoadBanks(IReadOnlyList<int> bankIDs, Action? onFinished)
    {
        EnsureSetUp();
        foreach (var bankID in bankIDs.Where(id => !m_soundBanks.ContainsKey(id) && id != m_globalBank?.TID))
        {
            yield return Wait.Frame;
            LoadBank(bankID);
        }
        onFinished?.Invoke();
    }

    private void LoadGlobalBank()
    {
        if (m_settings.m_pathGlobalSoundBank != "")
            m_globalBank = AssetFactory.Instance.LoadAsset<SoundBank>(m_settings.m_pathGlobalSoundBank);
        if (m_globalBank is not null)
            Configure(m_globalBank);
        m_busesToRemove.Clear();
        m_playlistsToRemove.Clear();
    }

    private SoundBank? LoadedBankOf(string group) =>
        m_soundBanks.Values.FirstOrDefault(bank => bank?.m_groups.ContainsKey(group) == true) ?? m_globalBank;

    private SoundBank? LoadBank(int bankID)
    {
        if (m_soundBanks.TryGetValue(bankID, out var bank))
            return bank;
        m_soundBanks[bankID] = bank = AssetFactory.Instance.LoadAsset<SoundBank>(bankID);
        if (bank is not null)
            Configure(bank);
        return bank;
    }

    private void Configure(SoundBank bank)
    {
        foreach (var (name, volume) in bank.m_buses.Where(bus => !Mixer.Buses.ContainsKey(bus.Key)))
        {
            Mixer.AddBus(name, volume);
            m_busesToRemove.Add(name);
        }
        foreach (var (name, pieces) in bank.m_playlists)
        {
            var playlist = new Playlist { Name = name };
            foreach (var piece in pieces)
            {
                if (LoadSong(AssetFactory.Instance.FindAssetPath(piece.m_music)) is { } clip)
                    playlist.Songs.Add(new(clip, piece.m_loops));
            }
            Mixer.Add(playlist);
            m_playlistsToRemove.Add(playlist);
        }
    }

    private void OnEventFired(string eventName, SceneObject? origin)
    {
        EnsureSetUp();
        foreach (var bank in m_soundBanks.Values.Append(m_globalBank).ToList())
            bank?.m_events.GetValueOrDefault(eventName)?.Play(origin ?? Owner);
    }
}
