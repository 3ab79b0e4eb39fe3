public sealed partial class StringTable
{
    /// <summary>The texts of a section by key.</summary>
    public sealed class StringSection(string name)
    {
        private readonly Dictionary<string, string> m_sectionStrings = [];
        private int m_refCount;

        public string Name => name;

        public IReadOnlyDictionary<string, string> Dict => m_sectionStrings;

        /// <summary>Returns the text, or "" if the key doesn't exist. Setting adds a new key, and throws if it already exists.</summary>
        [PublicAPI]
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

        /// <returns>True if there are no references left.</returns>
        public bool RemoveRef() => --m_refCount < 1;

        /// <summary>Adds the texts of a file, whose lines are alternately keys and texts. Existing keys aren't changed.</summary>
        public void AddFile(string file)
        {
            var lines = file.Split('\n');
            for (var i = 0; i + 1 < lines.Length; i += 2)
                m_sectionStrings.TryAdd(lines[i].Trim('\r'), lines[i + 1].Trim('\r').Replace(@"\n", "\n").Replace(@"\r", "\r"));
        }
    }
}
