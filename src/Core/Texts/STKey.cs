/// <summary>The section and key of a text: <c>BOARD_ROLL</c> is the entry <c>ROLL</c> in the section <c>BOARD</c>.</summary>
public sealed record STKey
{
    public const char SECTION_SPLIT = '_';

    /// <summary>Creates a key. If the section is empty, the key is empty too.</summary>
    public STKey(string? section, string? key) => (Section, Key) = string.IsNullOrEmpty(section) ? ("", "") : (section, key ?? "");

    /// <summary>Splits the text at the first underscore. Without an underscore, it is a key without a section.</summary>
    public STKey(string? sectionKey = null) =>
        (Section, Key) = (sectionKey ?? "").Split(SECTION_SPLIT, 2) is [var section, var key] ? (section, key) : ("", sectionKey ?? "");

    public string Section { get; }

    public string Key { get; }

    public string Name => GenerateSectionKeyString(Section, Key);

    public static int GenHashCode(string section, string key) => unchecked(section.GetHashCode() * 397) ^ key.GetHashCode();

    [PublicAPI]
    public static int GenHashCode(string? sectionKey) => new STKey(sectionKey).GetHashCode();

    public static string GenerateSectionKeyString(string section, string key) => section + SECTION_SPLIT + key;

    /// <exception cref="FormatException">The text isn't empty, but contains no section.</exception>
    [PublicAPI]
    public static void ParseSectionKey(string? sectionKey, out string section, out string key)
    {
        if (sectionKey is { Length: > 0 } && !sectionKey.Contains(SECTION_SPLIT))
            throw new FormatException("Invalid string key format passed into ParseSectionKey.");

        var parsed = new STKey(sectionKey);
        section = parsed.Section;
        key = parsed.Key;
    }

    public override int GetHashCode() => GenHashCode(Section, Key);

    public override string ToString() => Name;
}
