using System.Text.RegularExpressions;
using MORV.Client;

namespace Platform.Login;

/// <summary>The order of avatars' keys: by the first category of the <see cref="AvatarSettings"/> that tells two apart, then by text.</summary>
public sealed class AvatarSorter : IComparer<string?>
{
    public int Compare(string? left, string? right)
    {
        if (left is null || right is null)
            return (left is null).CompareTo(right is null);

        var categories = ApplicationSettings.Instance.GetSettingInstance<AvatarSettings>(AvatarSettings.Prefix)?.SortingCategoryRegex ?? [];
        foreach (var pattern in categories)
        {
            if (Regex.IsMatch(right, pattern).CompareTo(Regex.IsMatch(left, pattern)) is not 0 and var order)
                return order;
        }
        return string.CompareOrdinal(left, right);
    }
}
