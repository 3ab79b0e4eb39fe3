using Platform.Guilds;
using Platform.Mailbox;

namespace MORV.Client;

/// <summary>What mail needs of the player's guild.</summary>
public interface IPlayerGuild : ICoreManager
{
    /// <summary>Null: the player is in none, as far as is known.</summary>
    string? LocalGuildID { get; }

    /// <param name="onComplete">Gets null if the player is in none.</param>
    void GetPlayerGuild(Action<GuildInfo?> onComplete);

    /// <summary>A new member begins the guild's goals.</summary>
    void RequestGoalsReset(string guildID, NetworkErrorHandler errorHandler);

    /// <summary>Shows what a gift to the guild has brought to the player.</summary>
    void RevealGuildGift(IReadOnlyList<DisplayInfo> received, string? senderID);
}

/// <summary>A guild has taken the player in.</summary>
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

    private static void ResetGoalsRequest(IPlayerGuild guilds, string? guildID)
    {
        if (!string.IsNullOrEmpty(guildID))
            guilds.RequestGoalsReset(guildID, new SilentGiftNetworkErrorHandler());
    }
}

/// <summary>The guild's event has begun, and brings something for each member.</summary>
public sealed class ZigguratStartedMailMessage(Message message) : AutomaticMessage(message)
{
    private readonly List<MailboxGift> m_gifts = [.. GiftAttachmentAdapter.GetAttachedGifts(message)];

    public IReadOnlyList<MailboxGift> Gifts => m_gifts;

    public override void Collect() =>
        MailboxManager.Instance.CollectFromService(this, received => MailboxManager.Instance.NotifyGiftsReceived(received));

    /// <summary>The service removes it when it grants the gifts.</summary>
    public override void Purge(Action<bool>? onPurged) => onPurged?.Invoke(true);
}

/// <summary>Another member has bought something for all.</summary>
public sealed class GuildGiftMessage(Message message) : GuildMessage(message)
{
    private readonly List<string> m_rewards = [.. GuildGift.RewardsOf(message)];

    /// <summary>The products that it names. What it really brings is the service's to say.</summary>
    public IReadOnlyList<string> Rewards => m_rewards;

    public override void Collect() => MailboxManager.Instance.CollectFromService(
        this, received => CoreManagers.FindManager<IPlayerGuild>()?.RevealGuildGift(received, Sender));

    /// <inheritdoc cref="ZigguratStartedMailMessage.Purge"/>
    public override void Purge(Action<bool>? onPurged) => onPurged?.Invoke(true);
}
