namespace MORV.Tests;

public sealed class SegmentCallsTests : IDisposable
{
    private const string FIRST_EVENING = "first-evening";

    private readonly ServiceRig m_rig = new();

    public void Dispose() => m_rig.Dispose();

    [Fact]
    public void Half_of_all_new_players_are_put_into_the_first_evening_and_stay_there()
    {
        List<WirePlayer> players = [.. Enumerable.Range(0, 40).Select(_ => new WirePlayer(m_rig))];
        var isIn = players.ConvertAll(IsIn);
        Assert.InRange(isIn.Count(it => it), 12, 28);

        foreach (var player in players[..8])
            player.Load();
        m_rig.Restart();
        m_rig.Clock.Advance(TimeSpan.FromDays(400));

        Assert.Equal(isIn, players.ConvertAll(IsIn));
    }

    [Fact]
    public void A_player_who_has_played_before_is_not_assigned_to_the_segment()
    {
        List<WirePlayer> players = [.. Enumerable.Range(0, 8).Select(_ => m_rig.NewPlayer())];

        Assert.DoesNotContain(players, IsIn);
    }

    [Fact]
    public void When_a_segment_ends_all_players_leave_it_and_keep_the_others()
    {
        var player = m_rig.NewPlayer();
        m_rig.Arrange(player.ContactID, call => call.Session.Identity.Segments = [FIRST_EVENING, "owls"]);
        Assert.Equal([FIRST_EVENING, "owls"], Ask(player));

        m_rig.Clock.Advance(new DateTime(2100, 1, 1, 0, 0, 0, DateTimeKind.Utc) - m_rig.Clock.UtcNow);

        Assert.Equal(["owls"], Ask(player));
    }

    private static bool IsIn(WirePlayer player) => Ask(player).Contains(FIRST_EVENING);

    private static List<string> Ask(WirePlayer player) => player.Ask<SegmentResponse>(SEGMENTATION_API, "updateSegments").ActiveSegments;
}
