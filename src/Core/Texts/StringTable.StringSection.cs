public sealed partial class StringTable
{
    /// <summary>The texts of one section, by their keys.</summary>
    public sealed class StringSection(string name)
    {
        private readonly Dictionary<string, string> m_sectionStrings = [];
        private int m_refCount;

        public string Name => name;

        public IReadOnlyDictionary<string, string> Dict => m_sectionStrings;

        /// <summary>Reads "" for a key that it lacks. Writing adds an entry: a key that it has already is an error.</summary>
        public string this[string key]
        {
            get => GetString(key, out _);
            set => m_sectionStrings.Add(key, value);
        }

        public string GetString(string key, out bool found)
        {
            found = m_sectionStrings.TryGetValue(key, out var text);
            return text ?? "";
        }

        public void AddRef() => m_refCount++;

        /// <returns>True: nobody holds it any more.</returns>
        public bool RemoveRef() => --m_refCount < 1;

        /// <summary>Reads a file: a line with a key, a line with its words, and so on. Keys that it has already keep their words.</summary>
        public void AddFile(string file)
        {
            var lines = file.Split('\n');
            for (var i = 0; i + 1 < lines.Length; i += 2)
                m_sectionStrings.TryAdd(lines[i].Trim('\r'), lines[i + 1].Trim('\r').Replace(@"\n", "\n").Replace(@"\r", "\r"));
        }
    }
}
