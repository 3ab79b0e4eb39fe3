namespace MORV.Client;

/// <summary>
/// Sounds and music that are loaded together, as written in <c>content/audio/banks</c>. A sound that no bank lists counts as
/// the global bank's, with all defaults.
/// </summary>
[CreateETLObjectType("soundbank")]
public sealed class SoundBank : TemplateObject
{
    /// <summary>Each has a loudness of its own, which all its sounds share.</summary>
    public Dictionary<string, float> m_buses = [];

    /// <summary>By their names in <c>content/sounds</c>.</summary>
    public Dictionary<string, Group> m_groups = [];

    /// <summary>The pieces of <c>content/music</c> that each list plays.</summary>
    public Dictionary<string, List<Piece>> m_playlists = [];

    /// <summary>The sound that answers to each event of <see cref="AudioManager.FireEvent"/>.</summary>
    public Dictionary<string, SpecificSoundGroup> m_events = [];

    public sealed class Group
    {
        public string m_bus = "";

        /// <summary>Low enough for a blow on top of the music, or all that sounds would be turned down with each.</summary>
        public float m_volume = 0.7f;

        public float m_pitch = 1;
        public bool m_loops;

        /// <summary>One more ends the oldest.</summary>
        public int m_mostAtOnce = 4;

        /// <summary>Beyond this distance from the listener it gets softer; 0: never.</summary>
        public float m_near;

        /// <summary>The part by which it lowers the music.</summary>
        public float m_duckedVolumeCut;

        /// <summary>After which part of its length the music comes back, and in how many seconds.</summary>
        public float m_riseVolumeStart = 0.5f, m_unduckTime = 1;

        /// <returns>Null: there is no such sound.</returns>
        public SoundSet? Create(string name)
        {
            List<SoundClip> takes = [];
            while (Content.Load<SoundClip>($"sounds/{name}/{takes.Count + 1}") is { } take)
                takes.Add(take);
            return takes is [] ? null : new()
            {
                Name = name,
                Clips = takes,
                Bus = m_bus,
                Volume = m_volume,
                Pitch = m_pitch,
                Loops = m_loops,
                MostAtOnce = m_mostAtOnce,
                Near = m_near,
                Ducks = m_duckedVolumeCut,
                DucksUntil = m_riseVolumeStart,
                UnduckSeconds = m_unduckTime,
            };
        }
    }

    public sealed class Piece
    {
        [TemplateIDField(Required = true)] public int m_music;
        public bool m_loops;
    }
}
