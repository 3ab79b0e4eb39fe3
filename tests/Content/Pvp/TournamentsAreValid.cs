namespace MORV.Tests;

/// <summary>Screens show the first host in a phase, and rely on every player being in exactly one league.</summary>
public sealed class TournamentsAreValid : IContentRule
{
    public void Check(ContentLibrary content, ContentReport report)
    {
        var settings = content.Get<TournamentSettings>("settings/tournaments");
        List<TournamentHostTemplate> hosts = [.. settings.FactionHostTIDs.Select(content.Find<TournamentHostTemplate>).OfType<TournamentHostTemplate>()];
        foreach (var (host, next) in hosts.Zip(hosts.Skip(1)))
        {
            if (next.PreviewDuration > host.AvailableDuration || host.SummaryDuration > next.AvailableDuration)
                report.Error(next, "m_previewDuration", "two hosts would be in the same phase");
        }
        var length = (hosts[0].PreviewDuration + hosts[^1].SummaryDuration).TotalSeconds + hosts.Sum(host => host.AvailableDuration.TotalSeconds);
        if (length > settings.SeasonSchedule.m_startInterval)
            report.Error(settings, "m_seasonSchedule", $"a season must last at least {length} seconds, which its hosts need");

        List<TournamentDivisionTemplate> divisions = [.. settings.DivisionTIDs.Select(content.Find<TournamentDivisionTemplate>).OfType<TournamentDivisionTemplate>()];
        var leagues = divisions.SelectMany(division => division.LeagueTIDs).Select(content.Find<TournamentLeagueTemplate>).OfType<TournamentLeagueTemplate>().ToList();
        foreach (var (league, next) in leagues.Zip(leagues.Skip(1)).Where(pair => pair.Second.MinTrophies < pair.First.MinTrophies + 2))
            report.Error(next, "m_minTrophies", $"leaves no room for {league.name}");
        foreach (var division in divisions.SkipLast(1).Where(division => division.TopPlayersLeagueTID != tid.NULL))
            report.Error(division, "m_topPlayersLeagueTID", "only the top division has one");
        if (divisions[^1].LeagueTIDs.Count != 1
            || content.Find<TournamentLeagueTemplate>(divisions[^1].TopPlayersLeagueTID)?.MinTrophies != leagues[^1].MinTrophies)
            report.Error(divisions[^1], "m_leagueTIDs", "must hold exactly one league, with the same m_minTrophies as the top players' league");
    }
}
