namespace MORV.Tests;

/// <summary>Screens show the first host in a phase, and rely on every player being in exactly one league.</summary>
public sealed class TournamentsAreValid : IContentRule
{
    public void Check(ContentLibrary content, ContentReport report)
    {
        var settings = content.Get<TournamentSettings>("settings/tournaments");
        List<TournamentHostTemplate> hosts = [.. settings.m_factionHostTIDs.Select(content.Find<TournamentHostTemplate>).OfType<TournamentHostTemplate>()];
        foreach (var (host, next) in hosts.Zip(hosts.Skip(1)))
        {
            if (next.m_previewDuration > host.m_availableDuration || host.m_summaryDuration > next.m_availableDuration)
                report.Error(next, nameof(next.m_previewDuration), "two hosts would be in the same phase");
        }
        var length = hosts[0].m_previewDuration + hosts.Sum(host => host.m_availableDuration) + hosts[^1].m_summaryDuration;
        if (length > settings.m_seasonSchedule.m_startInterval)
            report.Error(settings, nameof(settings.m_seasonSchedule), $"a season must last at least {length} seconds, which its hosts need");

        List<TournamentDivisionTemplate> divisions = [.. settings.m_divisionTIDs.Select(content.Find<TournamentDivisionTemplate>).OfType<TournamentDivisionTemplate>()];
        var leagues = divisions.SelectMany(division => division.m_leagueTIDs).Select(content.Find<TournamentLeagueTemplate>).OfType<TournamentLeagueTemplate>().ToList();
        foreach (var (league, next) in leagues.Zip(leagues.Skip(1)).Where(pair => pair.Second.m_minTrophies < pair.First.m_minTrophies + 2))
            report.Error(next, nameof(next.m_minTrophies), $"leaves no room for {league.name}");
        foreach (var division in divisions.SkipLast(1).Where(division => division.m_topPlayersLeagueTID != tid.NULL))
            report.Error(division, nameof(division.m_topPlayersLeagueTID), "only the top division has one");
        if (divisions[^1].m_leagueTIDs.Count != 1
            || content.Find<TournamentLeagueTemplate>(divisions[^1].m_topPlayersLeagueTID)?.m_minTrophies != leagues[^1].m_minTrophies)
            report.Error(divisions[^1], nameof(TournamentDivisionTemplate.m_leagueTIDs), "must hold exactly one league, with the same m_minTrophies as the top players' league");
    }
}
