using Platform.Guilds;

namespace MORV.Service;

/// <summary>A channel of a guild, for its members or for its officers alone.</summary>
internal sealed record GuildChannel(string Name, string GuildID)
{
    /// <summary>Returns the channels that the player can read and write in.</summary>
    public static IEnumerable<GuildChannel> AllOf(Transaction transaction, string playerID)
    {
        if (GuildSimulation.BringUpToDate(transaction).Of(playerID) is not { } guild)
            yield break;
        yield return new(guild.MemberChatChannel, guild.ID);
        if (guild.FindMember(playerID) is { Role: not GuildMemberRole.MEMBER })
            yield return new(guild.OfficerChatChannel, guild.ID);
    }

    /// <summary>Opens the channel, after adding everything that inhabitants have said there until now.</summary>
    /// <param name="talkPath">The lines of the inhabitants, in the language of the visiting player.</param>
    public ChatRoom Visit(Transaction transaction, string talkPath = TalkSettings.PATH)
    {
        var room = ChatRoom.OfChannel(transaction, Name);
        if (transaction.Guilds.Find(GuildID)?.MemberChatChannel == Name)
            transaction.World.BringUpToDate(new GuildChatSimulation(transaction, this, room, talkPath));
        return room;
    }
}
