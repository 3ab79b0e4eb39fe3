using MORV.Client;

namespace Platform.Login;

public interface IFriendManager : ICoreManager
{
    [PublicAPI] bool CanCollectSocialGifts { get; }
}

/// <summary>Opens the screens for finding and blocking players, and knows whether gifts can be sent or collected now.</summary>
public class FriendManager : MonoSingleton<FriendManager>, IFriendManager
{
    [FromLayout] private readonly int m_addFriendsUI;
    [FromLayout] private readonly int m_blockUsersUI;

    public virtual bool CanCollectSocialGifts
    {
        get
        {
            CalcReceivedGiftStats(out var quantity, out var most);
            return LocalPlayerHandle.Current is { SocialGifts.Count: > 0 } && (most == 0 || quantity < most);
        }
    }

    public bool CanSendSocialGifts
    {
        get
        {
            CalcSentGiftStats(out var quantity, out var most);
            return LocalPlayerHandle.Current is { CurrentFriendCount: > 0 } handle && (most == 0 || quantity < most)
                && !handle.GiftStats.Keys.All(handle.SentGiftToAll);
        }
    }

    private static IEnumerable<SocialGiftStats> GiftStats => LocalPlayerHandle.Current?.GiftStats.Values ?? [];

    [PublicAPI]
    public void AddFriends() => UIManager.OpenTracked<UIScreen>(m_addFriendsUI);

    [PublicAPI]
    public void BlockUsers() => UIManager.OpenTracked<UIScreen>(m_blockUsersUI);

    /// <summary>Adds up all kinds of gifts.</summary>
    public void CalcReceivedGiftStats(out int quantityReceived, out int maxQuantityReceived)
    {
        quantityReceived = GiftStats.Sum(kind => kind.QuantityReceived);
        maxQuantityReceived = GiftStats.Sum(kind => kind.MaxQuantityReceived);
    }

    /// <summary>Adds up all kinds of gifts.</summary>
    public void CalcSentGiftStats(out int quantitySent, out int maxQuantitySent)
    {
        quantitySent = GiftStats.Sum(kind => kind.QuantitySent);
        maxQuantitySent = GiftStats.Sum(kind => kind.MaxQuantitySent);
    }

    [PublicAPI]
    protected static FriendManager? CreateSingleton() =>
        AssetFactory.Instance.InstantiateAsset(AssetFactory.Instance.FindID("screens/Friends/FriendManager"))?.Get<FriendManager>();
}
