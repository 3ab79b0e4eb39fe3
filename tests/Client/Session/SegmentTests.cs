using Platform.Login;

namespace MORV.Tests;

public sealed class SegmentTests : IDisposable
{
    private const string UPDATE = ServiceAuthority.UPDATE_CALL;

    private readonly GameRig m_game = new();
    private readonly List<string> m_heard = [];

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void Two_callers_share_one_request_and_are_answered_before_all_listeners()
    {
        var manager = SegmentationManager.Instance;
        var before = m_game.Web.Count(UPDATE);
        m_game.Service.Arrange(LoginIDs.CID, call => call.Session.Identity.Segments = ["owls"]);
        var oldSettings = MORVUISettings.Instance;
        SegmentationManager.OnSegmentsChanged += () => m_heard.Add($"event, read anew: {MORVUISettings.Instance != oldSettings}");

        manager.CheckForUpdates((changed, _) => m_heard.Add($"first: {changed}, read anew: {MORVUISettings.Instance != oldSettings}"));
        manager.CheckForUpdates((changed, _) => m_heard.Add($"second: {changed}"));
        Assert.True(manager.IsUpdating);
        m_game.RunUntil(() => m_heard.Count > 0);

        Assert.Equal(["first: True, read anew: False", "second: True", "event, read anew: True"], m_heard);
        Assert.Equal(before + 1, m_game.Web.Count(UPDATE));
    }

    [Fact]
    public void Only_new_segments_end_a_board_when_the_title_is_reached()
    {
        new BoardPlayer(m_game).Continue();
        SegmentationManager.Instance.RemoveSegment("owls"); // has no effect, because the player isn't in it
        m_game.App.Run(1);
        Assert.Single(Scene.All<BoardAppearanceVisual>());

        UiDriver.Click("m_rollPanel/m_rollButton");
        m_game.App.Run(3); // by now a foe blocks the road

        SegmentationManager.Instance.AddSegment("owls");
        m_game.RunUntil(() => GameManager.Instance.CurrentGamePhase is LobbyPhase);
        m_game.Rest();

        Assert.Equal(["owls"], m_game.Session.Identity.Segments);
        m_game.AssertInStep();
    }

    [Fact]
    public void An_update_waits_behind_a_change_and_a_second_change_is_refused()
    {
        var service = new ServiceAuthority();

        service.AddSegment("owls", (name, added) => m_heard.Add($"{name} {added}"));
        service.AddSegment("hares", (name, added) => m_heard.Add($"{name} {added}"));
        service.Update((changed, _) => m_heard.Add($"update {changed}"));
        m_game.RunUntil(() => m_heard.Count == 3);

        Assert.Equal(["hares False", "owls True", "update False"], m_heard);
        Assert.Equal(["owls"], service.Segments);
    }

    [Fact]
    public void An_answer_that_arrives_after_a_reset_is_ignored()
    {
        m_game.Service.Arrange(LoginIDs.CID, call => call.Session.Identity.Segments = ["owls"]);
        var service = new ServiceAuthority();
        service.Update((changed, resetting) => m_heard.Add($"{changed} {resetting}"));

        service.Reset();
        m_game.App.Run(1);

        Assert.Equal(("False True", 0, true), (m_heard.Single(), service.Segments.Count, service.CanStartRequest));
    }

    [Theory]
    [InlineData(50, "a-7FFFFFFE", true)]
    [InlineData(50, "a-7FFFFFFF", false)]
    [InlineData(100, "fffffffe", true)]
    [InlineData(100, "ffffffff", false)]
    [InlineData(101, "short", true)]
    [InlineData(-5, "00000000", false)]
    [InlineData(100, "1234567", null)]
    [InlineData(100, "not-a-number", null)]
    public void A_percentage_of_the_players_enters_a_segment_by_their_profile_id(float percent, string pid, bool? enters)
    {
        Assert.Equal(enters == true, new PercentEvaluator { m_percentToAllow = percent }.ShouldEnter(pid));
        Assert.Equal(enters is null ? 1 : 0, m_game.App.Errors.Count);
        m_game.App.Errors.Clear();
    }

    [Fact]
    public void The_client_evaluates_timed_segments_by_the_clock_of_the_service()
    {
        var saved = new Saved { Active = { "over" } };
        var definitions = new SegmentDefinitions
        {
            m_timedSegments =
            [
                Timed("over", -9, -9, -1), Timed("open", -1, 1, 9), Timed("cut off", -9, -1, 9), Timed("no cutoff", -1, 99, 9), null,
                Timed("to come", 1, 5, 9), Timed("unlucky", -1, 1, 9, isLucky: false),
            ],
        };
        var device = new ClientAuthority(() => definitions, saved);
        device.OnAnalyticEvent += (kind, values) => m_heard.Add($"{kind} {string.Join(' ', values.Take(3))}");

        Assert.Equal((true, false), (Update(), Update()));

        Assert.Equal(["open", "no cutoff"], saved.Active);
        Assert.Equal(
            [
                "SEGMENTEXIT over", "SEGMENTEVALUATE open 1", "SEGMENTEVALUATE no cutoff 1", "SEGMENTEVALUATE unlucky 0",
                "SEGMENTLOG open 0 2", "SEGMENTLOG no cutoff 1 2", "SEGMENTLOG open 0 2", "SEGMENTLOG no cutoff 1 2",
            ],
            m_heard);

        bool Update()
        {
            bool? isChanged = null;
            device.Update((changed, _) => isChanged = changed);
            m_game.RunUntil(() => isChanged is not null);
            return isChanged!.Value;
        }
    }

    /// <summary>All dates are given in days from now.</summary>
    private static TimedSegment Timed(string name, int start, int cutoff, int end, bool isLucky = true) => new()
    {
        m_name = name,
        m_startDateInSeconds = TimedSegment.DateTimeToSeconds(ServiceRig.Start.AddDays(start)),
        m_cutoffDateInSeconds = TimedSegment.DateTimeToSeconds(ServiceRig.Start.AddDays(cutoff)),
        m_endDateInSeconds = TimedSegment.DateTimeToSeconds(ServiceRig.Start.AddDays(end)),
        m_segmentEvaluator = isLucky ? new PercentEvaluator { m_percentToAllow = 101 } : null,
    };

    private sealed class Saved : ISegmentSaveData
    {
        private readonly HashSet<string> m_evaluated = [];

        public List<string> Active { get; } = [];

        public void GetActiveSegments(List<string> into) => into.AddRange(Active);

        public void MarkSegmentEvaluated(string segment) => m_evaluated.Add(segment);

        public bool IsSegmentEvaluated(string segment) => m_evaluated.Contains(segment);

        public void AddActiveSegment(string segment) => Active.Add(segment);

        public void RemoveActiveSegment(string segment) => Active.Remove(segment);

        public void Save()
        {
        }
    }
}
