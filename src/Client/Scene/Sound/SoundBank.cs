namespace MORV.Client;

/// <summary>
/// Sounds and music that are loaded together. Defined in <c>content/audio/banks</c>. A sound that isn't listed in any bank belongs to the
/// global one, with default settings.
/// </summary>
[CreateETLObjectType("soundbank")]
public sealed class SoundBank : TemplateObject
{
    /// <summary>The volume of each bus, which all its sounds share.</summary>
    public Dictionary<string, float> m_buses = [];

    /// <summary>The sounds, by their names in <c>content/sounds</c>.</summary>
    public Dictionary<string, Group> m_groups = [];

    /// <summary>The pieces from <c>content/music</c> in each playlist.</summary>
    public Dictionary<string, List<Piece>> m_playlists = [];

    /// <summary>The sound that is played for each event of <see cref="AudioManager.FireEvent"/>.</summary>
    public Dictionary<string, SpecificSoundGroup> m_events = [];

    public sealed class Group : AutoPropertyBase
    {
        public string m_bus = "";

        /// <summary>Leaves room for a loud hit on top of the music. Otherwise each one would make the mixer turn everything down.</summary>
        public float m_volume = 0.7f;

        public float m_pitch = 1;
        public bool m_loops;

        /// <summary>How many may play at the same time. A further one stops the oldest.</summary>
        public int m_mostAtOnce = 4;

        /// <summary>The distance from the listener beyond which it gets quieter, or 0 if it never does.</summary>
        public float m_near;

        /// <summary>The fraction by which it lowers the music.</summary>
        public float m_duckedVolumeCut;

        /// <summary>After which fraction of its length the music returns.</summary>
        public float m_riseVolumeStart = 0.5f;

        /// <summary>How many seconds the music takes to return.</summary>
        public float m_unduckTime = 1;

        /// <returns>Null if there is no such sound.</returns>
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
                MaxAtOnce = m_mostAtOnce,
                Near = m_near,
                Ducks = m_duckedVolumeCut,
                DucksUntil = m_riseVolumeStart,
                UnduckSeconds = m_unduckTime,
            };
        }
    }

    public sealed class Piece : AutoPropertyBase
    {
        [TemplateIDField(Required = true)] public int m_music;
        public bool m_loops;
    }
}
