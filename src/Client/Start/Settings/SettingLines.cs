namespace MORV.Client;

/// <summary>Reads the lines "name=value" of a group of settings.</summary>
public static class SettingLines
{
    /// <param name="prefix">Names may begin with this prefix and a dot.</param>
    public static Dictionary<string, string> Read(string? text, string prefix)
    {
        Dictionary<string, string> settings = [];
        foreach (var line in (text ?? "").Split(['\n', '\r'], StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            var parts = line.Split('=', 2, StringSplitOptions.TrimEntries);
            var name = parts[0].StartsWith($"{prefix}.", StringComparison.Ordinal) ? parts[0][(prefix.Length + 1)..] : parts[0];
            settings[name] = parts.ElementAtOrDefault(1) ?? "";
        }
        return settings;
    }
}
