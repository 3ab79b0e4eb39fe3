namespace MORV.Client;

public sealed partial class AudioManager
{
    /// <summary>Lets the present music fade and begins a playlist of a bank; one that plays already plays on.</summary>
    /// <param name="playlist">Empty: the one that the controller has.</param>
    /// <param name="controller">The name of a <see cref="MusicPlayer"/>'s object; empty: the only one.</param>
    /// <param name="startPlaying">False: a controller that has this playlist and is stopped stays so.</param>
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

    /// <param name="controller">Empty: all.</param>
    public static void StopMusic(string? controller = null)
    {
        foreach (var player in Mixer.MusicPlayers.Where(player => string.IsNullOrEmpty(controller) || player.Owner.Name == controller))
            player.Stop(player.CrossFade);
    }

    /// <summary>Lets a piece follow the one that plays; afterwards the playlist that holds it goes on.</summary>
    /// <param name="path">As "music/boss". A piece that no playlist holds joins the present one.</param>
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

    /// <summary>A song is known by its file's name.</summary>
    private static SoundClip? LoadSong(string? path)
    {
        var clip = path is null ? null : Content.Load<SoundClip>(Path.ChangeExtension(path, null));
        clip?.Name = Path.GetFileNameWithoutExtension(path)!;
        return clip;
    }
}
