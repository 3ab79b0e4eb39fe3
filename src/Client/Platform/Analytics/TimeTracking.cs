using Newtonsoft.Json.Linq;

namespace Platform.Reporting;

/// <summary>Measures how long named activities take. Time during which the window is hidden doesn't count.</summary>
public sealed class TimeTracking : MonoSingleton<TimeTracking>
{
    public const string TIME_BEGIN_EVENT = "TIMINGBEGIN", TIME_END_EVENT = "TIMINGEND";
    public const string GAME_LOAD_BEGIN_EVENT = "GAMELOADBEGIN", GAME_LOAD_END_EVENT = "GAMELOADEND";
    public const string GAME_LOAD_EVENT_ID = "GameLoad";

    /// <summary>The running activities, in the order in which they began.</summary>
    private readonly List<TrackingInfo> m_trackingInfos = [];

    private bool m_patchingComplete;
    private uint m_nextTrackingInfoIndex;

    /// <summary>From when on the present pause hasn't been counted yet. Null while the window is visible.</summary>
    private double? m_lastPauseTime;

    /// <summary>The id that all measurements of a run share. It is set by the boot screen, or else created by the first measurement.</summary>
    public string SessionID { get; set; } = "";

    public static string EmptyJObjectString { get; } = AnalyticsReporting.Text(null);

    /// <param name="secondaryID">Distinguishes several activities with the same primary id. Null is the same as "".</param>
    /// <param name="eventType">Replaces <see cref="TIME_BEGIN_EVENT"/>.</param>
    public void TriggerBeginEvent(string? primaryID, string? secondaryID, JObject? gameDetails, string eventType = TIME_BEGIN_EVENT)
    {
        if (string.IsNullOrEmpty(primaryID) || Find(primaryID, secondaryID) is not null)
            return;
        if (SessionID.Length == 0)
            SessionID = Guid.NewGuid().ToString();
        var begun = new TrackingInfo(primaryID, secondaryID ?? "", m_nextTrackingInfoIndex++, Clock.RealNow);
        m_trackingInfos.Add(begun);
        LoginAnalytics.LogEvent(
            eventType, SessionID, begun.SequenceIndex, begun.PrimaryID, begun.SecondaryID, AnalyticsReporting.Text(gameDetails));
    }

    /// <inheritdoc cref="TriggerBeginEvent"/>
    /// <param name="eventType">Replaces <see cref="TIME_END_EVENT"/>.</param>
    public void TriggerEndEvent(string? primaryID, string? secondaryID, JObject? gameDetails, string eventType = TIME_END_EVENT)
    {
        if (string.IsNullOrEmpty(primaryID) || Find(primaryID, secondaryID) is not { } ended)
            return;
        CountPause();
        LoginAnalytics.LogEvent(
            eventType, SessionID, ended.SequenceIndex, ended.PrimaryID, ended.SecondaryID, AnalyticsReporting.Text(gameDetails),
            (float)ended.ActiveTime, (float)ended.SecondsPaused);
        m_trackingInfos.Remove(ended);
    }

    /// <summary>Called once for each run, when the boot screen has finished and the game starts to load.</summary>
    public void SendPatchingCompleteEvent(string sessionID, JObject gameDetails)
    {
        if (m_patchingComplete)
            return;
        SessionID = sessionID;
        m_patchingComplete = true;
        TriggerBeginEvent(GAME_LOAD_EVENT_ID, "", gameDetails, GAME_LOAD_BEGIN_EVENT);
    }

    public void SendGameStartedEvent(JObject gameDetails)
    {
        if (m_patchingComplete)
            TriggerEndEvent(GAME_LOAD_EVENT_ID, "", gameDetails, GAME_LOAD_END_EVENT);
    }

    protected override void OnAppPause(bool paused)
    {
        CountPause();
        m_lastPauseTime = paused ? Clock.RealNow : null;
    }

    /// <summary>Adds the present pause to the running activities. The game goes on meanwhile, so they may begin or end during a pause.</summary>
    private void CountPause()
    {
        if (m_lastPauseTime is not { } start)
            return;
        m_trackingInfos.ForEach(open => open.AddPauseTime(Clock.RealNow - Math.Max(start, open.BeginTime)));
        m_lastPauseTime = Clock.RealNow;
    }

    private TrackingInfo? Find(string primaryID, string? secondaryID) =>
        m_trackingInfos.Find(open => open.PrimaryID == primaryID && open.SecondaryID == (secondaryID ?? ""));

    private sealed class TrackingInfo(string primaryID, string secondaryID, uint sequenceIndex, double beginTime)
    {
        public string PrimaryID => primaryID;
        public string SecondaryID => secondaryID;
        public uint SequenceIndex => sequenceIndex;
        public double BeginTime => beginTime;
        public double SecondsPaused { get; private set; }
        public double ActiveTime => Clock.RealNow - BeginTime - SecondsPaused;

        public void AddPauseTime(double seconds) => SecondsPaused += seconds;
    }
}
