namespace MORV.Tests;

/// <summary>What the inhabitants say in their guilds.</summary>
public sealed class GuildChatSimulationTests
{
    [Fact]
    public void Simulating_a_week_in_one_step_gives_the_same_result_as_in_many_steps()
    {
        var atOnce = ListenForAWeek(steps: 1);
        var bitByBit = ListenForAWeek(steps: 200);
        Assert.Equal(atOnce.Select(line => line.ToString()), bitByBit.Select(line => line.ToString()));
    }

    [Fact]
    public void Inhabitants_talk_in_the_evening_and_never_repeat_themselves()
    {
        var lines = ListenForAWeek(steps: 7);
        var said = lines.FindAll(line => line.Author.Length > 0);

        Assert.InRange(said.Count / 7, 10, 60);
        Assert.DoesNotContain(said, line => line.Time.Hour is < 7 or 0);
        Assert.Distinct(said.FindAll(line => line.Time > said[^1].Time.AddDays(-6.9)).Select(line => line.Text));
        Assert.InRange(said.Select(line => line.Author).Distinct().Count(), 5, 30);
    }

    [Fact]
    public void A_new_member_finds_a_conversation_in_progress_and_is_welcomed_and_answered()
    {
        using var rig = new ServiceRig();
        rig.Clock.Advance(TimeSpan.FromHours((44 - rig.Clock.UtcNow.Hour) % 24));
        var player = new GuildWire(rig);
        var guild = player.List("browseGuilds").MaxBy(guild => guild.Recruiting == 0 ? guild.MemberCount : 0)!;
        player.Join(guild.GuildID);
        Assert.InRange(Listen(rig, player).Count, 5, 80);

        player.Player.Rest(CHAT_SERVICE, "postMessage", ("messageToPost", "hello!"), ("chatChannel", player.Guild!.MemberChatChannel));
        var before = Listen(rig, player).Count;
        rig.Clock.Advance(TimeSpan.FromMinutes(10));
        Assert.InRange(Listen(rig, player).Count, before + 2, before + 8);
    }

    [Fact]
    public void Inhabitants_speak_the_language_of_the_reader()
    {
        using var rig = new ServiceRig();
        rig.Clock.Advance(TimeSpan.FromHours((44 - rig.Clock.UtcNow.Hour) % 24));
        var player = new GuildWire(rig);
        player.Join(player.List("browseGuilds").MaxBy(guild => guild.Recruiting == 0 ? guild.MemberCount : 0)!.GuildID);
        var heard = player.Player.Rest(CHAT_SERVICE, "getMessages", ("chatChannel", player.Guild!.MemberChatChannel), ("locale", "de_DE"))["messages"]!;

        var german = TestContent.Loader.Require<TalkSettings>(TestContent.Id(TalkSettings.PATH + ".de-DE"));
        var said = heard.Select(line => (string?)line["message"]).Intersect(german.m_talks.Select(talk => talk[0]));
        Assert.NotEmpty(said);
    }

    private static List<Line> ListenForAWeek(int steps)
    {
        using var rig = new ServiceRig();
        var player = new GuildWire(rig);
        player.Join(player.List("browseGuilds").MaxBy(guild => guild.Recruiting == 0 ? guild.MemberCount : 0)!.GuildID);
        Listen(rig, player);
        for (var step = 0; step < steps; step++)
        {
            rig.Clock.Advance(TimeSpan.FromDays(7) / steps);
            Listen(rig, player);
        }
        return Listen(rig, player);
    }

    private static List<Line> Listen(ServiceRig rig, GuildWire player)
    {
        List<Line> lines = [];
        var channel = player.Guild!.MemberChatChannel;
        rig.Arrange(player.Player.ContactID, call => lines.AddRange(GuildChannel.AllOf(call.Transaction, call.PlayerID)
            .First(own => own.Name == channel).Visit(call.Transaction).Since(0)
            .Select(row => new Line(row.Time, Handles.Find(call.Database, row.AuthorID)?.Name ?? "", row.Text))));
        return lines;
    }

    private sealed record Line(DateTime Time, string Author, string Text);
}
