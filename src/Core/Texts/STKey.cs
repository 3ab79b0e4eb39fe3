/// <summary>The address of a text: <c>BOARD_ROLL</c> is the entry <c>ROLL</c> of the section <c>BOARD</c>.</summary>
public sealed record STKey
{
    public const char SECTION_SPLIT = '_';

    /// <summary>Without a section there is no key either.</summary>
    public STKey(string? section, string? key) => (Section, Key) = string.IsNullOrEmpty(section) ? ("", "") : (section, key ?? "");

    /// <summary>Splits at the first underscore; a text without one is a key in no section.</summary>
    public STKey(string? sectionKey = null) =>
        (Section, Key) = (sectionKey ?? "").Split(SECTION_SPLIT, 2) is [var section, var key] ? (section, key) : ("", sectionKey ?? "");

    public string Section { get; }

    public string Key { get; }

    public string Name => GenerateSectionKeyString(Section, Key);

    public static string GenerateSectionKeyString(string section, string key) => section + SECTION_SPLIT + key;

    /// <exception cref="FormatException">There is a text, but no section in it.</exception>
    public static void ParseSectionKey(string? sectionKey, out string section, out string key)
    {
        if (sectionKey is { Length: > 0 } && !sectionKey.Contains(SECTION_SPLIT))
            throw new FormatException("Invalid string key format passed into ParseSectionKey.");

        var parsed = new STKey(sectionKey);
        (section, key) = (parsed.Section, parsed.Key);
    }

    public override string ToString() => Name;
}
