using Platform.Login;
using SQLite;
using static MORV.Shared.PlayerHandleResult;

namespace MORV.Service;

/// <summary>The rules of who may be whose friend, for real players and inhabitants alike.</summary>
/// <remarks>Asking for what is so already succeeds where it can: the first answer may have been lost.</remarks>
internal sealed class Friendships(SQLiteConnection database, FriendSettings settings)
{
    /// <summary>The oldest first.</summary>
    public List<RelationRow> Of(string playerID, Relation kind) =>
        database.Query<RelationRow>("SELECT * FROM relations WHERE PlayerID = ? AND Kind = ? ORDER BY Row", playerID, kind);

    public List<string> OthersOf(string playerID, Relation kind) => Of(playerID, kind).ConvertAll(row => row.OtherID);

    /// <summary>Those whose invitation waits for the player's answer.</summary>
    public List<string> InvitersOf(string playerID) =>
        database.QueryScalars<string>("SELECT PlayerID FROM relations WHERE OtherID = ? AND Kind = ? ORDER BY Row", playerID, Relation.Invited);

    /// <summary>All who are no strangers to the player: neither is to be recommended to the other.</summary>
    public HashSet<string> AcquaintancesOf(string playerID) =>
    [
        playerID,
        .. database.QueryScalars<string>("SELECT OtherID FROM relations WHERE PlayerID = ? AND Kind <> ?", playerID, Relation.Recommended),
        .. database.QueryScalars<string>(
            "SELECT PlayerID FROM relations WHERE OtherID = ? AND Kind IN (?, ?)", playerID, Relation.Invited, Relation.Blocked),
    ];

    /// <summary>An invitation holds its sender's place for a friend.</summary>
    public int PlacesTaken(string playerID) => Of(playerID, Relation.Friend).Count + Of(playerID, Relation.Invited).Count;

    public bool HasRoom(string playerID) => PlacesTaken(playerID) < settings.m_maxFriends;

    /// <summary>Two who invite each other are friends.</summary>
    public PlayerHandleResult Invite(string playerID, string otherID, DateTime now)
    {
        var refusal = CheckOther(playerID, otherID) is not Success and var wrong ? wrong
            : Has(playerID, otherID, Relation.Blocked) ? BlockedTargetFriend
            : Has(otherID, playerID, Relation.Blocked) ? BlockedFriend
            : Has(playerID, otherID, Relation.Friend) ? RelationshipAlreadyExists
            : Success;
        if (refusal != Success || Has(playerID, otherID, Relation.Invited))
            return refusal;
        if (!HasRoom(playerID))
            return MaxFriendSlotsReached;
        if (Has(otherID, playerID, Relation.Invited))
            return Accept(playerID, otherID, now);
        if (InvitersOf(otherID).Count >= settings.m_maxIncomingInvitations)
            return MaxInviteSlotsOnTarget;

        RemoveBothWays(playerID, otherID, Relation.Recommended, Relation.AccountFriend);
        Add(playerID, otherID, Relation.Invited, now);
        return Success;
    }

    /// <summary>An invitation for which there is no room is gone afterwards, as the game expects.</summary>
    public PlayerHandleResult Accept(string playerID, string inviterID, DateTime now)
    {
        if (!Remove(inviterID, playerID, Relation.Invited))
            return Has(playerID, inviterID, Relation.Friend) ? Success : SenderNonExistent;
        if (!HasRoom(playerID))
            return MaxFriendSlotsReached;

        RemoveBothWays(playerID, inviterID, Enum.GetValues<Relation>());
        Add(playerID, inviterID, Relation.Friend, now);
        Add(inviterID, playerID, Relation.Friend, now);
        return Success;
    }

    public void Decline(string playerID, string inviterID) => Remove(inviterID, playerID, Relation.Invited);

    /// <summary>Ends whichever there is of friendship, the player's own invitation, block and recommendation.</summary>
    public void End(string playerID, string otherID, DateTime now)
    {
        RemoveBothWays(playerID, otherID, Relation.Friend);
        Remove(playerID, otherID, Relation.Invited);
        Remove(playerID, otherID, Relation.Blocked);
        if (Remove(playerID, otherID, Relation.Recommended))
            Add(playerID, otherID, Relation.Ignored, now);
    }

    /// <summary>Ends all else between the two, but a block of the other's.</summary>
    public PlayerHandleResult Block(string playerID, string otherID, DateTime now)
    {
        if (CheckOther(playerID, otherID) is not Success and var refusal)
            return refusal;
        RemoveBothWays(playerID, otherID, Relation.Friend, Relation.Invited, Relation.Recommended, Relation.AccountFriend);
        Remove(playerID, otherID, Relation.Blocked);
        Add(playerID, otherID, Relation.Blocked, now);
        return Success;
    }

    /// <summary>The oldest recommendations make room.</summary>
    public PlayerHandleResult Recommend(string playerID, string otherID, DateTime now)
    {
        if (CheckOther(playerID, otherID) is not Success and var refusal)
            return refusal;
        Remove(playerID, otherID, Relation.Ignored);
        if (AcquaintancesOf(playerID).Contains(otherID))
            return RelationshipAlreadyExists;

        Remove(playerID, otherID, Relation.Recommended);
        Add(playerID, otherID, Relation.Recommended, now);
        foreach (var oldest in Of(playerID, Relation.Recommended).SkipLast(settings.m_maxRecommendations))
            database.Delete(oldest);
        return Success;
    }

    /// <summary>In place of those that the provider had.</summary>
    /// <returns>How many of them are neither friends here, nor invited, nor blocked: only those are kept.</returns>
    public int SetAccountFriends(string playerID, AuthenProvider provider, IEnumerable<string> otherIDs, DateTime now)
    {
        database.Execute("DELETE FROM relations WHERE PlayerID = ? AND Kind = ? AND Provider = ?", playerID, Relation.AccountFriend, provider);
        Relation[] closer = [Relation.Friend, Relation.Invited, Relation.Blocked];
        var kept = otherIDs.Distinct().Where(otherID => otherID != playerID
            && !closer.Any(kind => Has(playerID, otherID, kind)) && !Has(otherID, playerID, Relation.Blocked)).ToList();
        kept.ForEach(otherID => Add(playerID, otherID, Relation.AccountFriend, now, provider));
        return kept.Count;
    }

    /// <summary>Bounds what a wrong clock has left, and forgets who was ignored long ago.</summary>
    public void Tidy(string playerID, DateTime now)
    {
        database.Execute("UPDATE relations SET Since = ?1 WHERE PlayerID = ?2 AND Since > ?1", now, playerID);
        database.Execute(
            "DELETE FROM relations WHERE PlayerID = ? AND Kind = ? AND Since < ?", playerID, Relation.Ignored, now.AddDays(-settings.m_daysIgnored));
    }

    private PlayerHandleResult CheckOther(string playerID, string otherID) =>
        otherID == playerID ? CannotFriendSelf : Handles.Find(database, otherID) is null ? SenderNonExistent : Success;

    private bool Has(string playerID, string otherID, Relation kind) =>
        database.ExecuteScalar<int>("SELECT COUNT(*) FROM relations WHERE PlayerID = ? AND OtherID = ? AND Kind = ?", playerID, otherID, kind) > 0;

    private void Add(string playerID, string otherID, Relation kind, DateTime now, AuthenProvider provider = default) =>
        database.Insert(new RelationRow { PlayerID = playerID, OtherID = otherID, Kind = kind, Since = now, Provider = provider });

    private bool Remove(string playerID, string otherID, Relation kind) =>
        database.Execute("DELETE FROM relations WHERE PlayerID = ? AND OtherID = ? AND Kind = ?", playerID, otherID, kind) > 0;

    private void RemoveBothWays(string playerID, string otherID, params Relation[] kinds)
    {
        foreach (var kind in kinds)
        {
            Remove(playerID, otherID, kind);
            Remove(otherID, playerID, kind);
        }
    }
}
