using System.Diagnostics.CodeAnalysis;

namespace Platform.Login;

/// <summary>Helpers for the accounts of all login providers.</summary>
public static class AccountUtility
{
    public const string NO_ID = "0";

    public static bool IsValidAccountID([NotNullWhen(true)] string? id) => id is not (null or "" or NO_ID);

    /// <summary>Adds friends to the known users. If a friend is already known, the existing profile replaces the new one in the list.</summary>
    public static void AddFriends<T>(List<T>? friends, Dictionary<string, T> users, Action<T> markAsFriend) where T : ISocialProfile
    {
        for (var i = 0; i < friends?.Count; i++)
        {
            users.TryAdd(friends[i].ID, friends[i]);
            markAsFriend(friends[i] = users[friends[i].ID]);
        }
    }
}
