using MORV.Client;
using Newtonsoft.Json.Linq;
using static MORV.Shared.PlayerHandleResult;

namespace Platform.Login;

// The small gifts that friends send each other.
public sealed partial class LocalPlayerHandle
{
    /// <summary>The names of the gifts that are waiting, by the sender's id. A name may occur twice.</summary>
    private Dictionary<string, List<string>> m_receivedGifts = [];

    /// <summary>The sorted names of the gifts that have been sent to each friend, by the friend's id.</summary>
    private Dictionary<string, List<string>> m_sentGifts = [];

    private Dictionary<string, SocialGiftStats> m_giftStats = [];

    /// <inheritdoc cref="m_receivedGifts"/>
    public IReadOnlyDictionary<string, List<string>> SocialGifts => m_receivedGifts;

    /// <summary>By the gift's name.</summary>
    public IReadOnlyDictionary<string, SocialGiftStats> GiftStats => m_giftStats;

    public void CollectGifts(RequestCallback? onComplete) => CollectGifts(null, null, onComplete);

    public void CollectGifts(IAuthUser? fromFriend, RequestCallback? onComplete) => CollectGifts(fromFriend, null, onComplete);

    [PublicAPI]
    public void CollectGifts(string? giftName, RequestCallback? onComplete) => CollectGifts(null, giftName, onComplete);

    /// <summary>Without a friend, or without a name, collects the gifts of all friends, or of all kinds.</summary>
    public void CollectGifts(IAuthUser? fromFriend, string? giftName, RequestCallback? onComplete) =>
        Runnable.Run(CollectPendingGifts(fromFriend, giftName, onComplete), nameof(CollectPendingGifts));

    public void SendGifts(RequestCallback? onComplete) => SendGifts(null, onComplete);

    /// <summary>Sends gifts to all friends. Without a name, sends gifts of every kind.</summary>
    public void SendGifts(string? giftName, RequestCallback? onComplete) =>
        Runnable.Run(SendSocialGift(giftName, onComplete), nameof(SendSocialGift));

    public bool HasGift(IAuthUser? fromUser) => HandleIDOf(fromUser) is { } id && m_receivedGifts.ContainsKey(id);

    public bool SentGiftToAll(string giftName) => m_friends.All(id => m_sentGifts.GetValueOrDefault(id)?.Contains(giftName) == true);

    [PublicAPI]
    public SocialGiftStats? GetSocialGiftStats(string? giftType) => m_giftStats.TryGetValue(giftType ?? "", out var stats) ? stats : null;

    /// <param name="giftType">Null or empty for every kind.</param>
    public void ModifyGiftStats(string? giftType, int amount, Func<SocialGiftStats, int, SocialGiftStats> modification)
    {
        List<string> types = amount == 0 ? [] : string.IsNullOrEmpty(giftType) ? [.. m_giftStats.Keys] : [giftType];
        foreach (var type in types)
        {
            if (!m_giftStats.TryGetValue(type, out var stats) && amount < 0)
                throw new ArgumentException($"Unknown gift type '{type}'");
            m_giftStats[type] = modification(stats, amount);
        }
        OnGiftStatsUpdated?.Invoke();
    }

    public IEnumerator CollectPendingGifts(IAuthUser? fromFriend, string? giftName, RequestCallback? onComplete)
    {
        const string call = "collectPendingGifts";
        if (fromFriend is { PlayerHandle: null })
        {
            NotifyRequestComplete(onComplete, MissingRequired);
            yield break;
        }

        var senderID = fromFriend?.PlayerHandle?.ID;
        var taken = TakeGifts(senderID, giftName);
        OnFriendListUpdated?.Invoke();
        using var pause = new PauseRelationshipPolling();
        using var request = Post(FRIENDS_SERVICE_URL + call, ("giftNames", giftName), ("playerIds", senderID));
        yield return request;
        var status = ParseResponse(request, call, out var answer);
        if (status == Success)
        {
            ModifyGiftStats(giftName, Receive(answer!, "result").Sum(gift => gift.Quantity), SocialGiftStats.ModifyQuantityReceived);
            status = answer!["result"] is JArray { Count: > 0 } ? Success : MissingRequired;
        }
        else
        {
            foreach (var (id, names) in taken)
                m_receivedGifts[id] = [.. m_receivedGifts.GetValueOrDefault(id, []), .. names];
            OnFriendListUpdated?.Invoke();
        }
        NotifyRequestComplete(onComplete, status);
    }

    public IEnumerator SendSocialGift(string? giftName, RequestCallback? onComplete)
    {
        const string call = "sendSocialGift";
        var before = m_sentGifts;
        List<string> types = string.IsNullOrEmpty(giftName) ? [.. m_giftStats.Keys] : [giftName];
        m_sentGifts = new(before);
        foreach (var id in m_friends)
            m_sentGifts[id] = [.. before.GetValueOrDefault(id, []).Union(types).Order(StringComparer.Ordinal)];
        OnFriendListUpdated?.Invoke();

        using var pause = new PauseRelationshipPolling();
        using var request = Post(FRIENDS_SERVICE_URL + call, ("giftName", giftName));
        yield return request;
        var status = ParseResponse(request, call, out var answer);
        if (status == Success)
        {
            foreach (var gift in Receive(answer!, "socialGifts"))
                ModifyGiftStats(gift.Name, gift.Quantity, SocialGiftStats.ModifyQuantityReceived);
        }
        else
        {
            m_sentGifts = before;
            OnFriendListUpdated?.Invoke();
        }
        NotifyRequestComplete(onComplete, status);
    }

    public void ParseGiftStats(JObject response)
    {
        var before = m_giftStats;
        m_giftStats = [];
        foreach (var record in ObjectsOf(response, "socialGiftCount"))
            m_giftStats[record.Text("giftName")] = SocialGiftStats.CreateFromJSON(record);
        Announce(!before.ToHashSet().SetEquals(m_giftStats), OnGiftStatsUpdated);
    }

    /// <summary>
    /// Adds one friend's gifts to a new map, and sets <paramref name="changedGifts"/> if the current map has different ones for them.
    /// </summary>
    public static void ParseSocialGifts(
        JArray? serverGifts, Dictionary<string, List<string>> currentGifts, string handleID, Dictionary<string, List<string>> updatedGifts,
        ref bool changedGifts)
    {
        List<string> names =
        [
            .. (serverGifts ?? []).Select(gift => gift is JObject record ? record.Text("giftName") : $"{gift}")
                .Where(name => name.Length > 0).Order(StringComparer.Ordinal),
        ];
        if (names.Count == 0)
            return;
        updatedGifts[handleID] = names;
        changedGifts |= !names.SequenceEqual(currentGifts.GetValueOrDefault(handleID, []));
    }

    private static List<SocialGift> Receive(JObject answer, string key)
    {
        List<SocialGift> gifts = [.. ObjectsOf(answer, key).Select(SocialGift.CreateFromJSON).OfType<SocialGift>()];
        if (gifts.Count > 0)
            DeliverGifts();
        return gifts;
    }

    /// <summary>The friend service only sets gifts aside. The game's own service then gives them to the player.</summary>
    private static void DeliverGifts() => PlayerDataManager.Instance.DeliverSocialGifts();

    private Dictionary<string, List<string>> TakeGifts(string? senderID, string? giftName)
    {
        Dictionary<string, List<string>> taken = [];
        foreach (var (id, names) in m_receivedGifts.Where(waiting => senderID is null || waiting.Key == senderID).ToList())
        {
            if (string.IsNullOrEmpty(giftName))
            {
                taken[id] = names;
                m_receivedGifts.Remove(id);
            }
            else
            {
                taken[id] = names.FindAll(name => name == giftName);
                names.RemoveAll(name => name == giftName);
            }
        }
        return taken;
    }
}
