using Platform.Guilds;
using Platform.Mailbox;

namespace MORV.Service;

/// <summary>Sends messages to a guild's real members, mostly with rewards that everybody gets.</summary>
internal static class GuildMailer
{
    /// <param name="openerID">The member who has filled the chest.</param>
    public static void SendChest(Transaction transaction, Guild guild, string openerID)
    {
        var settings = transaction.Guilds.Settings;
        var levels = transaction.Guilds.Levels;
        if (levels?.GetCostForIndexOrLast(guild.Data.Progress.m_level)?.GuildChestReward is not { } reward)
            return;
        var letter = new Message
        {
            Subject = MessageSubjects.GUILD_CHEST,
            Sender = openerID,
            Icon = "guild",
            Attachments = [GiftAttachmentAdapter.Wrap([reward])],
        };
        foreach (var member in guild.Members)
            new Mailbox(transaction, member.PlayerID).Send(letter, (int)Math.Ceiling(settings.GuildChestMessageLifespan.TotalDays));
    }

    /// <summary>Notifies the officers about a player who wants to join.</summary>
    public static void NotifyRequest(Transaction transaction, Guild guild, string playerID) =>
        Notify(transaction, guild, playerID, playerID, toMembers: false, toOfficers: true, (mailbox, name) => mailbox.NotifyJoinRequest(name));

    /// <summary>Notifies the other members about a player who joins, leaves, or wants to join.</summary>
    /// <param name="byID">The member who has caused this, and so isn't notified.</param>
    /// <param name="write">Writes the message, given a mailbox and the player's name.</param>
    public static void Notify(
        Transaction transaction, Guild guild, string aboutID, string byID, bool toMembers, bool toOfficers, Action<Mailbox, string> write)
    {
        var name = Handles.Find(transaction.Database, aboutID)?.Name ?? "";
        foreach (var member in guild.Members.Where(member => member.PlayerID != aboutID && member.PlayerID != byID))
        {
            if (member.Role == GuildMemberRole.MEMBER ? toMembers : toOfficers)
                write(new(transaction, member.PlayerID), name);
        }
    }

    /// <summary>Called when a member has bought a gift for the guild. Sends each of the others their share.</summary>
    public static void SendShares(Transaction transaction, string giverID, int amount)
    {
        var others = transaction.Guilds.Of(giverID)?.Members.FindAll(member => member.PlayerID != giverID) ?? [];
        for (var i = 0; i < amount; i++)
            others.ForEach(member => new Mailbox(transaction, member.PlayerID).Send(
                new Message { Sender = giverID, Attachments = [GuildGift.Wrap(GuildGift.MEMBER_REWARDS)] }));
    }
}
