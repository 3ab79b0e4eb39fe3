using Platform.Login;
using SQLite;
using static MORV.Shared.PlayerHandleResult;

namespace MORV.Service;

/// <summary>The rules for friendships, which are the same for real players and inhabitants.</summary>
/// <remarks>Where possible, a repeated request succeeds, because the first response may have been lost.</remarks>
internal sealed class Friendships(SQLiteConnection database, FriendSettings settings)
{
    /// <summary>Returns a player's relations of one kind, oldest first.</summary>
    public List<RelationRow> Of(string playerID, Relation kind) =>
        database.Query<RelationRow>("SELECT * FROM relations WHERE PlayerID = ? AND Kind = ? ORDER BY Row", playerID, kind);

    public List<string> OthersOf(string playerID, Relation kind) => Of(playerID, kind).ConvertAll(row => row.OtherID);

    /// <summary>Returns the players whose invitations are waiting for this player's answer.</summary>
    public List<string> InvitersOf(string playerID) =>
        database.QueryScalars<string>("SELECT PlayerID FROM relations WHERE OtherID = ? AND Kind = ? ORDER BY Row", playerID, Relation.Invited);

    /// <summary>Returns everybody who isn't a stranger to the player, and so must not be recommended to them.</summary>
    public HashSet<string> AcquaintancesOf(string playerID) =>
    [
        playerID,
        .. database.QueryScalars<string>("SELECT OtherID FROM relations WHERE PlayerID = ? AND Kind <> ?", playerID, Relation.Recommended),
        .. database.QueryScalars<string>(
            "SELECT PlayerID FROM relations WHERE OtherID = ? AND Kind IN (?, ?)", playerID, Relation.Invited, Relation.Blocked),
    ];

    /// <summary>Counts friends and sent invitations, because each invitation reserves a place.</summary>
    public int PlacesTaken(string playerID) => Of(playerID, Relation.Friend).Count + Of(playerID, Relation.Invited).Count;

    public bool HasRoom(string playerID) => PlacesTaken(playerID) < settings.m_maxFriends;

    /// <summary>Sends an invitation. If the other player has already sent one, the two become friends.</summary>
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

    /// <summary>Accepts an invitation. If the player has no room for another friend, the invitation stays.</summary>
    public PlayerHandleResult Accept(string playerID, string inviterID, DateTime now)
    {
        if (!Has(inviterID, playerID, Relation.Invited))
            return Has(playerID, inviterID, Relation.Friend) ? Success : SenderNonExistent;
        if (!HasRoom(playerID))
            return MaxFriendSlotsReached;

        RemoveBothWays(playerID, inviterID, Enum.GetValues<Relation>());
        Add(playerID, inviterID, Relation.Friend, now);
        Add(inviterID, playerID, Relation.Friend, now);
        return Success;
    }

    public void Decline(string playerID, string inviterID) => Remove(inviterID, playerID, Relation.Invited);

    /// <summary>Ends any friendship, invitation, block or recommendation that the player has with the other.</summary>
    public void End(string playerID, string otherID, DateTime now)
    {
        RemoveBothWays(playerID, otherID, Relation.Friend);
        Remove(playerID, otherID, Relation.Invited);
        Remove(playerID, otherID, Relation.Blocked);
        if (Remove(playerID, otherID, Relation.Recommended))
            Add(playerID, otherID, Relation.Ignored, now);
    }

    /// <summary>Blocks a player. This ends all other relations between the two, except for a block by the other player.</summary>
    public PlayerHandleResult Block(string playerID, string otherID, DateTime now)
    {
        if (CheckOther(playerID, otherID) is not Success and var refusal)
            return refusal;
        RemoveBothWays(playerID, otherID, Relation.Friend, Relation.Invited, Relation.Recommended, Relation.AccountFriend);
        Remove(playerID, otherID, Relation.Blocked);
        Add(playerID, otherID, Relation.Blocked, now);
        return Success;
    }

    /// <summary>Recommends a player. If there are too many recommendations, the oldest are removed.</summary>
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

    /// <summary>Replaces the friends that the player has at one provider.</summary>
    /// <returns>How many were stored. Players who are already friends, invited or blocked are left out.</returns>
    public int SetAccountFriends(string playerID, AuthenProvider provider, IEnumerable<string> otherIDs, DateTime now)
    {
        database.Execute("DELETE FROM relations WHERE PlayerID = ? AND Kind = ? AND Provider = ?", playerID, Relation.AccountFriend, provider);
        Relation[] closer = [Relation.Friend, Relation.Invited, Relation.Blocked];
        var kept = otherIDs.Distinct().Where(otherID => otherID != playerID
            && !closer.Any(kind => Has(playerID, otherID, kind)) && !Has(otherID, playerID, Relation.Blocked)).ToList();
        kept.ForEach(otherID => Add(playerID, otherID, Relation.AccountFriend, now, provider));
        return kept.Count;
    }

    /// <summary>Corrects times in the future, which come from a wrong clock, and removes old entries of ignored players.</summary>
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
