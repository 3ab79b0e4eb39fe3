namespace MORV.Client;

/// <summary>Starts another playlist when one of its own has ended. Each is played once per round, and none twice in a row.</summary>
public sealed class PlaylistShuffler : Component
{
    [FromLayout] private readonly List<string> m_playlists = [];

    /// <summary>The playlists left in this round, the next one last.</summary>
    private readonly List<string> m_shuffled = [];

    private MusicPlayer? m_controller;

    /// <param name="current">The playlist that must not come first.</param>
    public void Reshuffle(string? current = null)
    {
        m_shuffled.Clear();
        m_shuffled.AddRange(m_playlists.OrderBy(_ => VisualRandom.Shared.Next()));
        if (m_shuffled.Count > 1 && m_shuffled[^1] == current)
            (m_shuffled[0], m_shuffled[^1]) = (m_shuffled[^1], m_shuffled[0]);
    }

    public void ShuffleToNextPlaylist()
    {
        if (m_shuffled is not [.., var next])
            return;
        AudioManager.StartMusic(next);
        m_shuffled.RemoveAt(m_shuffled.Count - 1);
        if (m_shuffled is [])
            Reshuffle(next);
    }

    protected override void OnCreated() => Reshuffle();

    protected override void OnStarted()
    {
        AudioManager.VerifyCreate();
        m_controller = Mixer.Music();
        m_controller?.SongEnded += OnSongEnded;
    }

    protected override void OnDestroyed() => m_controller?.SongEnded -= OnSongEnded;

    private void OnSongEnded(string song)
    {
        if (m_controller!.Current is { Songs: [.., var last] } current && m_playlists.Contains(current.Name) && last.Clip.Name == song)
            ShuffleToNextPlaylist();
    }
}
