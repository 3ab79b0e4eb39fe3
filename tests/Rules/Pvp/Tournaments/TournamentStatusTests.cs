using static MORV.Shared.TournamentHostPhase;

namespace MORV.Tests;

public sealed class TournamentStatusTests
{
    private static readonly DateTime sm_end = new(2030, 1, 1, 12, 0, 0, DateTimeKind.Utc);

    private readonly TestTemplates m_templates = new(TestContent.Library);
    private readonly GameSession m_session;
    private readonly int m_host;

    public TournamentStatusTests()
    {
        m_session = new(m_templates.Loader, TimeProvider.System);
        m_host = m_templates.Add(new TournamentHostTemplate().With("m_availableDuration", 7200).With("m_summaryDuration", 3600)).TID;
    }

    /// <summary>During the grace period, a host still accepts a fight that was started in time, even if the next phase has begun.</summary>
    [Theory]
    [InlineData(Available, Available, 0, 0, true)]
    [InlineData(Available, Available, 1, 0, false)]
    [InlineData(Available, Available, 600, 600, true)]
    [InlineData(Preview, Preview, 1, 600, false)]
    [InlineData(Preview, Available, -1, 600, false)]
    [InlineData(Summary, Available, -3000, 600, true)]
    [InlineData(Summary, Available, -2999, 600, false)]
    [InlineData(Summary, Available, -3600, 0, false)]
    public void A_host_is_in_a_phase_until_it_ends(TournamentHostPhase phase, TournamentHostPhase asked, int secondsAfterEnd, int grace, bool expected)
    {
        var status = With(new TournamentHostPhaseInfo(m_host, phase, sm_end));

        Assert.Equal(expected, status.IsHostInPhase(m_session, m_host, asked, sm_end.AddSeconds(secondsAfterEnd), TimeSpan.FromSeconds(grace)));
    }

    [Fact]
    public void The_start_of_a_phase_follows_from_its_end()
    {
        var status = With(new TournamentHostPhaseInfo(m_host, Available, sm_end));

        Assert.Equal(sm_end.AddHours(-2), status.GetHostPhaseStartTime(m_session, m_host, Available));
        Assert.Equal(DateTime.UnixEpoch, status.GetHostPhaseStartTime(m_session, m_host, Summary));
    }

    [Fact]
    public void Only_a_new_season_or_state_or_phase_is_reported_as_a_change()
    {
        TournamentHostPhaseInfo first = new(1, Available, sm_end), second = new(2, Preview, sm_end);
        var told = With(first, second);

        Assert.False(TournamentStatus.ShouldNotifyOfHostUpdate(told, With(second, null, first)));
        Assert.True(TournamentStatus.ShouldNotifyOfHostUpdate(told, With(first, second with { CurrentPhase = Summary })));
        Assert.True(TournamentStatus.ShouldNotifyOfHostUpdate(told, With(first)));
        Assert.True(TournamentStatus.ShouldNotifyOfHostUpdate(null, told));

        var paid = With(first, second);
        paid.SeasonIndex = 7;
        paid.AvailableRewards = [new(1, 5, 0, 3)];
        Assert.False(TournamentStatus.ShouldNotifyOfHostUpdate(told, paid));
    }

    private static TournamentStatus With(params TournamentHostPhaseInfo?[] hosts) => new() { ActiveHosts = [.. hosts.Select(host => host!)] };
}
