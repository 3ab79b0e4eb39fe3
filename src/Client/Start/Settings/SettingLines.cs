namespace MORV.Client;

/// <summary>Reads the lines "name=value" of a group of settings.</summary>
public static class SettingLines
{
    /// <param name="prefix">Lines may begin with this prefix and a dot. After a blank, it counts as part of the name.</param>
    public static Dictionary<string, string> Read(string? text, string prefix)
    {
        Dictionary<string, string> settings = [];
        foreach (var line in (text ?? "").Split(['\n', '\r'], StringSplitOptions.RemoveEmptyEntries))
        {
            var parts = line.Split('=', 2);
            var name = parts[0].StartsWith($"{prefix}.", StringComparison.Ordinal) ? parts[0][(prefix.Length + 1)..] : parts[0];
            settings[name.Trim()] = parts.ElementAtOrDefault(1)?.Trim() ?? "";
        }
        return settings;
    }
}
