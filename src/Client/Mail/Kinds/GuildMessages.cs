using Platform.Guilds;
using Platform.Mailbox;

namespace MORV.Client;

/// <summary>What the mailbox needs to know about the player's guild.</summary>
public interface IPlayerGuild : ICoreManager
{
    /// <summary>Null if the player isn't known to be in a guild.</summary>
    string? LocalGuildID { get; }

    /// <param name="onComplete">Receives null if the player isn't in a guild.</param>
    void GetPlayerGuild(Action<GuildInfo?> onComplete);

    /// <summary>Starts the guild's goals for a new member.</summary>
    void RequestGoalsReset(string guildID, NetworkErrorHandler errorHandler);

    /// <summary>Shows what the player has received from a gift to the guild.</summary>
    void RevealGuildGift(IReadOnlyList<DisplayInfo> received, string? senderID);
}

/// <summary>Says that a guild has accepted the player.</summary>
public sealed class GuildAcceptRequestMessage(Message message) : AutomaticMessage(message)
{
    private readonly string? m_guildID = message.Attachments?.FirstOrDefault()?.JSON?.SelectMany(data => data.Properties())
        .LastOrDefault(property => property.Name == "AcceptRequestAttachment")?.Value.ToString();

    public override void Collect()
    {
        if (CoreManagers.FindManager<IPlayerGuild>() is not { } guilds)
            return;
        if ((string.IsNullOrEmpty(m_guildID) ? guilds.LocalGuildID : m_guildID) is { Length: > 0 } known)
            ResetGoalsRequest(guilds, known);
        else
            guilds.GetPlayerGuild(guild => ResetGoalsRequest(guilds, guild?.GuildID));
    }

    public static void ResetGoalsRequest(IPlayerGuild guilds, string? guildID)
    {
        if (!string.IsNullOrEmpty(guildID))
            guilds.RequestGoalsReset(guildID, new SilentGiftNetworkErrorHandler());
    }
}

/// <summary>Says that the guild's ziggurat event has begun, with gifts for each member.</summary>
public sealed class ZigguratStartedMailMessage(Message message) : AutomaticMessage(message)
{
    private readonly List<MailboxGift> m_gifts = [.. GiftAttachmentAdapter.GetAttachedGifts(message)];

    public IReadOnlyList<MailboxGift> Gifts => m_gifts;

    public override void Collect() => MailboxManager.Instance.CollectFromService(
        this, received => MailboxManager.Instance.NotifyGiftsReceived(Subject, Body, Gifts, received));

    /// <summary>Does nothing, because the service removes the message when it grants the gifts.</summary>
    public override void Purge(Action<bool>? onPurged) => onPurged?.Invoke(true);
}

/// <summary>A gift that another member has bought for the whole guild.</summary>
public sealed class GuildGiftMessage(Message message) : GuildMessage(message)
{
    private readonly List<string> m_rewards = [.. GuildGift.RewardsOf(message)];

    /// <summary>The products that the message names. The service decides what is really granted.</summary>
    public IReadOnlyList<string> Rewards => m_rewards;

    public override void Collect() => MailboxManager.Instance.CollectFromService(
        this, received => CoreManagers.FindManager<IPlayerGuild>()?.RevealGuildGift(received, Sender));

    /// <inheritdoc cref="ZigguratStartedMailMessage.Purge"/>
    public override void Purge(Action<bool>? onPurged) => onPurged?.Invoke(true);
}
