namespace MORV.Service;

/// <summary>One season of tournaments, in which the hosts open one after the other.</summary>
internal sealed class TournamentSeason
{
    private TournamentSeason(TournamentSettings settings, AssetLoader templates, DateTime start)
    {
        Start = start;
        Index = (int)Math.Round((start - settings.SeasonSchedule.StartDate) / settings.SeasonSchedule.StartInterval);
        var opens = start;
        foreach (var hostTID in settings.FactionHostTIDs)
        {
            var host = templates.LoadAsset<TournamentHostTemplate>(hostTID)!;

            // The first host is announced when the season begins, each later one while the host before it is still open.
            if (Hosts.Count == 0)
                opens += host.PreviewDuration;
            Hosts.Add(new(hostTID, opens - host.PreviewDuration, opens, opens + host.AvailableDuration, host.SummaryDuration));
            opens += host.AvailableDuration;
        }
    }

    public DateTime Start { get; }
    public int Index { get; }
    public string ID => $"{Start.ToUnixSeconds()}";
    public List<HostRun> Hosts { get; } = [];

    /// <summary>Returns the latest season that has begun.</summary>
    public static TournamentSeason At(TournamentSettings settings, AssetLoader templates, DateTime utcNow) =>
        new(settings, templates, settings.SeasonSchedule.GetStartTime(utcNow));

    /// <returns>Null if this season has no such host.</returns>
    public HostRun? Find(int hostTID) => Hosts.Find(host => host.HostTID == hostTID);

    /// <returns>Null if no host is open then.</returns>
    public HostRun? OpenAt(DateTime time) => Hosts.Find(host => host.IsOpen(time));

    /// <summary>One host's tournament in this season.</summary>
    public sealed record HostRun(int HostTID, DateTime Announced, DateTime Opens, DateTime Closes, TimeSpan Summary)
    {
        public bool IsOpen(DateTime time) => time >= Opens && time < Closes;

        /// <returns>Null if the host hasn't been announced yet, or is gone.</returns>
        public TournamentHostPhaseInfo? PhaseAt(DateTime time) => time switch
        {
            _ when time < Announced || time >= Closes + Summary => null,
            _ when time < Opens => new(HostTID, TournamentHostPhase.Preview, Opens),
            _ when time < Closes => new(HostTID, TournamentHostPhase.Available, Closes),
            _ => new(HostTID, TournamentHostPhase.Summary, Closes + Summary),
        };
    }
}
