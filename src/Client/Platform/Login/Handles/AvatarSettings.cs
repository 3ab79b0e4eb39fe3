using MORV.Client;

namespace Platform.Login;

/// <summary>
/// The settings for avatars, from <c>content/settings/AvatarSettings.txt</c>: a key pattern in each line, the separator, and the prefix of
/// premium keys.
/// </summary>
public sealed class AvatarSettings : IAppSettings
{
    public const string SEPARATOR = "::::";
    public const string PREMIUM_AVATAR_PREFIX = "PremiumAvatarPrefix";

    private List<string> m_sortingCategories = [];
    private string m_premiumAvatarPrefix = "";

    public static string Prefix => "proj.Avatar";

    public string GroupName => "Avatar";

    public bool IsValid => true;

    /// <summary>The patterns by which avatars are sorted. Keys that match an earlier one come first.</summary>
    public IReadOnlyList<string> SortingCategoryRegex => m_sortingCategories;

    public string this[string key] => key == PREMIUM_AVATAR_PREFIX ? m_premiumAvatarPrefix : "";

    public void Load() => Load(Content.Load<string>($"settings/{nameof(AvatarSettings)}"));

    public void Load(string? text)
    {
        if (text?.ReplaceLineEndings("\n").Split('\n') is not { } lines)
            return;
        m_sortingCategories = [.. lines.TakeWhile(line => line != SEPARATOR).Where(line => line.Length > 0)];
        m_premiumAvatarPrefix = lines.SkipWhile(line => line != SEPARATOR).ElementAtOrDefault(1) ?? "";
    }

    public void PopulateDictionary(IDictionary<string, string> table) => table[$"{Prefix}.{PREMIUM_AVATAR_PREFIX}"] = m_premiumAvatarPrefix;
}
