using Platform.Guilds;

namespace MORV.Service;

/// <summary>Announces a guild's news in its members' channel. Each game translates them into its own language.</summary>
internal sealed class GuildNewsAnnouncer : IGuildNewsListener
{
    public void OnGuildNews(Transaction transaction, GuildNews news)
    {
        var line = news switch
        {
            GuildNews.MemberJoined joined => GuildEventLine.WriteNotice(GuildEventLine.MEMBER_JOINED, joined.PlayerID),
            GuildNews.MemberLeft left => GuildEventLine.WriteNotice(GuildEventLine.MEMBER_LEFT, left.PlayerID),
            GuildNews.Renamed => GuildEventLine.WriteNotice(GuildEventLine.NAME_UPDATE),
            GuildNews.RoleChanged change => GuildEventLine.Write(
                change.IsPromotion ? GuildEventTypes.Promotion : GuildEventTypes.Demotion, change.ByID,
                ("MEMBER", NameOf(change.PlayerID)), ("RANK", $"{change.Role}")),
            GuildNews.Donated gift => GuildEventLine.Write(
                GuildEventTypes.Donated, gift.PlayerID, ("MEMBER", NameOf(gift.PlayerID)), ("AMOUNT", $"{gift.Amount}")),
            GuildNews.WeekComplete week => GuildEventLine.WriteWeekComplete(week.Score, week.BestScore, NameOf(week.BestID)),
            GuildNews.ZigguratStarted => GuildEventLine.WriteNotice(GuildEventLine.ZIGGURAT_START),
            GuildNews.ZigguratStageComplete => GuildEventLine.WriteNotice(GuildEventLine.ZIGGURAT_STAGE),
            GuildNews.ZigguratComplete => GuildEventLine.WriteNotice(GuildEventLine.ZIGGURAT_COMPLETE),
            _ => null,
        };
        if (line is not null)
            ChatRoom.OfChannel(transaction, news.Guild.MemberChatChannel).Announce(line, news.Time);

        string NameOf(string playerID) => Handles.Find(transaction.Database, playerID)?.Name ?? "";
    }
}
