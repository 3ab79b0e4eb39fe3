using System.Globalization;
using Platform.Guilds;

namespace MORV.Client;

/// <summary>Sorts by role, then by name. Members without a name come last.</summary>
public sealed class GuildMemberComparer : IComparer<GuildMemberInfo?>
{
    public static GuildMemberComparer Instance { get; } = new();

    public int Compare(GuildMemberInfo? left, GuildMemberInfo? right)
    {
        if (string.IsNullOrEmpty(left?.PlayerHandle) || string.IsNullOrEmpty(right?.PlayerHandle))
            return Missing(left).CompareTo(Missing(right));
        return left.Role.CompareTo(right.Role) is not 0 and var order
            ? order
            : string.Compare(left.PlayerHandle, right.PlayerHandle, CultureInfo.CurrentCulture, CompareOptions.None);
    }

    private static int Missing(GuildMemberInfo? member) => member is null ? 2 : string.IsNullOrEmpty(member.PlayerHandle) ? 1 : 0;
}
