namespace MORV.Tests;

/// <summary>The device's clock was ahead when the game started, and is corrected while it runs.</summary>
public sealed class CorrectedClockTests : IDisposable
{
    /// <summary>Long enough for each poll to be sent twice.</summary>
    private const float SECONDS_TO_POLL = 130;

    private readonly GameRig m_game = new();

    private GameSession Session => m_game.Session;

    private int? OpenHost => Session.TournamentSaveData.GetHostInPhase(TournamentHostPhase.Available)?.HostTID;

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void Nothing_waits_for_a_time_that_was_set_by_the_wrong_clock()
    {
        _ = new Traveller(m_game, boardsDone: 9);
        m_game.RunUntil(() => OpenHost is not null);
        var host = OpenHost;
        var error = TimeSpan.FromDays(17);

        m_game.Advance(error);
        m_game.App.Run(SECONDS_TO_POLL, step: 0.1f);
        AssertUpToDate();
        Assert.NotEqual(host, OpenHost);

        m_game.Advance(-error);
        m_game.App.Run(SECONDS_TO_POLL, step: 0.1f);
        AssertUpToDate();
        Assert.Equal(host, OpenHost);
        m_game.AssertInStep();
    }

    private void AssertUpToDate()
    {
        DateTime[] daily =
            [Session.DungeonsResetTime, Session.BoardSaveData.BountyBoardData.NextRefreshTime, Session.TournamentSaveData.CardRefreshLimitResetTime];
        DateTime[] weekly = [PvPManager.Instance.NextSeasonResetTime, RotatingDungeonRuneManager.Instance.NextRuneSetUpdateTime];
        Assert.All(daily, next => Assert.InRange(next - Session.UtcNow, TimeSpan.Zero, TimeSpan.FromDays(1)));
        Assert.All(weekly, next => Assert.InRange(next - Session.UtcNow, TimeSpan.Zero, TimeSpan.FromDays(7)));
    }
}
