using Newtonsoft.Json.Linq;

namespace MORV.Service;

/// <summary>Friends, invitations, blocks, recommendations and gifts.</summary>
[Rest(FRIEND_SERVICE)]
internal sealed class FriendCalls(RestCall call)
{
    private readonly FriendSimulation m_simulation = FriendSimulation.BringUpToDate(call.Transaction, call.Account.PlayerID);

    private string Me => call.Account.PlayerID;
    private string Other => call.Required("playerId");
    private DateTime Now => call.UtcNow;
    private Friendships Friendships => m_simulation.Friendships;
    private Gifts Gifts => m_simulation.Gifts;
    private FriendSettings Settings => m_simulation.Settings;

    /// <summary>The game sends this twice a minute, so it also updates when the player was last active.</summary>
    public JObject GetRelationships()
    {
        Handles.NoteActivity(call.Database, Me, Now);
        var recommended = Friendships.OthersOf(Me, Relation.Recommended).TakeLast(Number("maxRecommendedEveryone") ?? int.MaxValue);
        return new()
        {
            ["invitationSubject"] = Settings.m_invitationSubject,
            ["invitationBody"] = Settings.m_invitationBody,
            ["friendCount"] = Friendships.PlacesTaken(Me),
            ["maxFriendCount"] = Settings.m_maxFriends,
            ["socialGiftCount"] = new JArray(Settings.m_giftTypes.Select(type => Gifts.StatsOf(Me, type, Now).ToJSON(type.m_name))),
            ["hasUndeliveredGifts"] = Gifts.Undelivered(call.Database, Me).Count > 0,
            ["incomingInvitations"] = Records(Flag("includeIncomingInvitations") ? Friendships.InvitersOf(Me) : []),
            ["outgoingInvitations"] = Records(Flag("includeOutgoingInvitations") ? Friendships.OthersOf(Me, Relation.Invited) : []),
            ["blocked"] = Records(Flag("includeBlocked") ? Friendships.OthersOf(Me, Relation.Blocked) : []),
            ["friends"] = new JObject
            {
                ["zlfriends"] = FriendsWithGifts(),
                ["recommendedSocialFriends"] = AccountFriends(),
                ["recommendedStrangers"] = Records(recommended),
            },
        };
    }

    public JObject InviteFriend()
    {
        var result = Friendships.Invite(Me, Other, Now);
        if (Friendships.InvitersOf(Other).Contains(Me))
            new Mailbox(call.Transaction, Other).NotifyFriendInvitation();
        return Answer(result);
    }

    public JObject AcceptInvitation() => Answer(Friendships.Accept(Me, Other, Now));

    public void DeclineInvitation() => Friendships.Decline(Me, Other);

    public void RemoveRelationship() => Friendships.End(Me, Other, Now);

    public JObject BlockRelationship() => Answer(Friendships.Block(Me, Other, Now));

    public JObject AddRecommendedStranger() => Answer(Friendships.Recommend(Me, Other, Now));

    /// <summary>Finds players to recommend, beginning with real players who were active recently. All of them are stored as recommended.</summary>
    public JObject GetRecommendedEveryoneV2()
    {
        var wanted = Math.Min(Number("requiredNumberOfFriends") ?? 0, Settings.m_maxRecommendations);
        var cutoff = new DateTimeOffset(Now).ToUnixTimeMilliseconds() - (Number("cutoffAgeInDays") ?? int.MaxValue) * TimeSpan.MillisecondsPerDay;
        var real = call.Database.QueryScalars<string>(
            "SELECT PlayerID FROM handles WHERE Account IS NOT NULL AND LastActivity >= ? ORDER BY LastActivity DESC", cutoff);
        var population = call.Transaction.World.Population;
        var inhabitants = population.Random.For("recommended").For(Me).For(TimeSlot.At(Now).Number).Shuffle(population.All);

        var known = Friendships.AcquaintancesOf(Me);
        known.UnionWith(Flag("currentFriendsAcceptable") ? [] : Friendships.OthersOf(Me, Relation.Recommended));
        var asked = new LeaderboardCriteria(new(call.Transaction)).FindPlayers(call.Optional("data"));
        var found = real.Where(id => call.Transaction.HasPlayed(id)).Concat(inhabitants.Select(inhabitant => inhabitant.PlayerID))
            .Where(id => asked?.Contains(id) != false).Except(known).Take(wanted).ToList();
        found.ForEach(id => Friendships.Recommend(Me, id, Now));
        return new() { ["recommendedStrangers"] = Records(found) };
    }

    /// <summary>Stores which friends the player has at a provider. The player's account there has to be linked to theirs here.</summary>
    public JObject SetRecommendedSocialFriends()
    {
        var link = AuthenticatorRow.Of(call.Database, call.Account.Number)
            .Find(own => own.Provider.GetDescription() == call.Required("authenticator"))
            ?? throw new RestRefusal(RestStatus.MISSING_REQUIRED, "the authenticator isn't linked");
        var players = call.List("accountIds").Select(id => Handles.FindByAccountID(call, link.Provider, id)?.PlayerID).OfType<string>();
        return new() { ["numRecommendedSocialRelationships"] = Friendships.SetAccountFriends(Me, link.Provider, players, Now) };
    }

    /// <summary>Marks gifts as collected, for <see cref="GiftCalls"/> to deliver. A missing list stands for all.</summary>
    public JObject CollectPendingGifts()
    {
        var names = call.List("giftNames");
        var senders = call.List("playerIds");
        var friends = Friendships.OthersOf(Me, Relation.Friend);
        var collected = Gifts.Collect(
            Me, gift => friends.Contains(gift.SenderID) && IsAmong(gift.Name, names) && IsAmong(gift.SenderID, senders), Now);
        return new() { ["result"] = Records(collected) };
    }

    public JObject SendSocialGift()
    {
        var types = Settings.m_giftTypes.FindAll(type => IsAmong(type.m_name, call.List("giftName")));
        if (types.Count == 0)
            throw new RestRefusal(RestStatus.MISSING_REQUIRED, "there is no such gift");
        var friends = Friendships.OthersOf(Me, Relation.Friend);
        return new() { ["socialGifts"] = Records(types.Select(type => Gifts.SendToAll(Me, friends, type, Now)).OfType<GiftRow>()) };
    }

    /// <summary>Returns a failure as a normal response, because refusing the call would undo the changes that the rules have made.</summary>
    private static JObject Answer(PlayerHandleResult result) => new() { ["status"] = (int)result, ["statusMessage"] = $"{result}" };

    private static bool IsAmong(string value, List<string> wanted) => wanted.Count == 0 || wanted.Contains(value);

    private static JArray Records(IEnumerable<GiftRow> gifts) => new(gifts.Select(gift => gift.ToGift().ToJSON()));

    private bool Flag(string field) => call.Optional(field) == "true";

    private int? Number(string field) => int.TryParse(call.Optional(field), out var number) ? Math.Max(number, 0) : null;

    private JArray Records(IEnumerable<string> playerIDs, Action<string, JObject>? addTo = null)
    {
        var records = new JArray();
        foreach (var handle in playerIDs.Select(id => Handles.Find(call.Database, id)).OfType<HandleRow>())
        {
            var record = Handles.Describe(call, handle);
            addTo?.Invoke(handle.PlayerID, record);
            records.Add(record);
        }
        return records;
    }

    private JArray FriendsWithGifts()
    {
        var sent = Gifts.SentToday(Me, Now).ToLookup(gift => gift.ReceiverID);
        var waiting = Gifts.WaitingFor(Me).ToLookup(gift => gift.SenderID);
        return Records(Friendships.OthersOf(Me, Relation.Friend), (id, record) =>
        {
            record["sentSocialGifts"] = Records(sent[id]);
            record["receivedSocialGifts"] = Records(waiting[id]);
        });
    }

    private JArray AccountFriends()
    {
        var providers = Friendships.Of(Me, Relation.AccountFriend).ToLookup(row => row.OtherID, row => row.Provider);
        return Records(providers.Select(friend => friend.Key), (id, record) =>
            record["recommendedByAuthenticators"] = string.Join(',', providers[id]));
    }
}
