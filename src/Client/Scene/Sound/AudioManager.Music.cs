namespace MORV.Client;

public sealed partial class AudioManager
{
    /// <summary>Fades out the current music and starts a playlist from a bank. If the playlist is already playing, it continues.</summary>
    /// <param name="playlist">Empty for the playlist that the controller already has.</param>
    /// <param name="controller">The name of the object with the <see cref="MusicPlayer"/>. Empty for the only one.</param>
    /// <param name="startPlaying">If false, a controller that has this playlist but is stopped stays stopped.</param>
    public static void StartMusic(string? playlist = null, string? controller = null, bool startPlaying = true)
    {
        OrNone?.EnsureSetUp();
        if (FindController(controller) is not { } player)
            return;
        if (!string.IsNullOrEmpty(playlist) && playlist != player.Current?.Name)
        {
            if (Mixer.Playlists.FirstOrDefault(list => list.Name == playlist) is not { } found)
                return;
            player.Choose(found, start: true);
        }
        if (startPlaying && !player.IsPlaying)
            player.Next();
    }

    /// <param name="controller">Empty for all.</param>
    public static void StopMusic(string? controller = null)
    {
        foreach (var player in Mixer.MusicPlayers.Where(player => string.IsNullOrEmpty(controller) || player.Owner.Name == controller))
            player.Stop(player.CrossFade);
    }

    /// <summary>Queues a piece to follow the current one. Afterwards, the playlist that contains it continues.</summary>
    /// <param name="path">The path, such as "music/boss". A piece that isn't in any playlist is added to the current one.</param>
    [PublicAPI]
    public void QueueSong(string path, bool loop)
    {
        EnsureSetUp();
        if (FindController(null) is not { } player)
            return;
        player.GoesOn = true;

        var name = Path.GetFileNameWithoutExtension(path);
        var holder = Mixer.Playlists.FirstOrDefault(list => list.Songs.Any(song => song.Clip.Name == name));
        if (holder is not null)
        {
            var (index, song) = holder.Songs.Index().First(entry => entry.Item.Clip.Name == name);
            holder.Songs[index] = song with { Loops = loop };
            if (holder != player.Current)
                player.Choose(holder, start: false);
            player.Queue(song.Clip, loop);
        }
        else if (LoadSong(path) is { } clip)
        {
            player.Current?.Songs.Add(new(clip, loop));
            player.Queue(clip, loop);
        }
    }

    private static MusicPlayer? FindController(string? name) => Mixer.Music(string.IsNullOrEmpty(name) ? null : name);

    /// <summary>Loads a song and names it after its file, by which it's found later.</summary>
    private static SoundClip? LoadSong(string? path)
    {
        var clip = path is null ? null : Content.Load<SoundClip>(Path.ChangeExtension(path, null));
        clip?.Name = Path.GetFileNameWithoutExtension(path)!;
        return clip;
    }
}
