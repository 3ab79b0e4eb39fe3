using MORV.Service;

namespace MORV.Tests;

/// <summary>
/// Measures the call with which each game in a guild asks for new messages every few seconds, on a service that holds long chats of many
/// guilds.
/// </summary>
public sealed class ChatBenchmark : IBenchmark
{
    private const int LINES = 50_000, CHANNELS = 40;

    public void Run()
    {
        using var rig = ServiceRig.Unchecked();
        var player = new GuildWire(rig);
        player.Create();
        var channel = player.Guild!.MemberChatChannel;
        var start = rig.Clock.UtcNow.AddDays(-10).ToUnixMS();
        rig.Arrange(player.Player.ContactID, call => call.Database.InsertAll(Enumerable.Range(0, LINES).Select(i => new ChatRow
        {
            Channel = i % CHANNELS == 0 ? channel : $"guild-{i % CHANNELS}",
            AuthorID = player.ID,
            Text = "one more",
            Created = start + i,
        }), runInTransaction: false));

        Figures.Print("chat-poll", Figures.Median(() => player.Player.Rest(
            CHAT_SERVICE, "getMessages", ("chatChannel", channel), ("channelLastSeenTime", $"{rig.Clock.UtcNow.ToUnixMS()}")), rounds: 100), "ms");
    }
}
