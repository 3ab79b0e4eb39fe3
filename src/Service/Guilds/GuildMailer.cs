using Platform.Guilds;
using Platform.Mailbox;

namespace MORV.Service;

/// <summary>The letters with which a guild's real members get what all have a share in.</summary>
internal static class GuildMailer
{
    /// <param name="openerID">Who has filled it.</param>
    public static void SendChest(Transaction transaction, Guild guild, string openerID)
    {
        var (settings, levels) = (transaction.Guilds.Settings, transaction.Guilds.Levels);
        if (levels?.GetCostForIndexOrLast(guild.Data.m_progress.m_level)?.m_guildChestReward is not { } reward)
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

    /// <summary>Tells the others of a player who comes or goes.</summary>
    /// <param name="byID">Who has done it, and so knows.</param>
    /// <param name="write">Gets a mailbox and the player's name.</param>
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

    /// <summary>A member has bought a gift for the guild: each of the others gets their share.</summary>
    public static void SendShares(Transaction transaction, string giverID, int amount)
    {
        var others = transaction.Guilds.Of(giverID)?.Members.FindAll(member => member.PlayerID != giverID) ?? [];
        for (var i = 0; i < amount; i++)
            others.ForEach(member => new Mailbox(transaction, member.PlayerID).Send(
                new Message { Sender = giverID, Attachments = [GuildGift.Wrap(GuildGift.MEMBER_REWARDS)] }));
    }
}
