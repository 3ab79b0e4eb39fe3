using System.Text.RegularExpressions;
using MORV.Client;

namespace Platform.Login;

/// <summary>
/// Sorts the keys of avatars by the first category of the <see cref="AvatarSettings"/> that matches only one of two keys, then
/// alphabetically.
/// </summary>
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
