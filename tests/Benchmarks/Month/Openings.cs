namespace MORV.Tests;

/// <summary>The places and activities that open one after another. It reports which of them are new to the player.</summary>
public sealed class Openings(GameSession session)
{
    private readonly HashSet<string> m_known = [];

    public List<string> FindNew() => [.. Open().Distinct().Where(m_known.Add)];

    private IEnumerable<string> Open()
    {
        var loader = session.Loader;
        var participant = new EventParticipant(session);
        foreach (var node in session.AdventureMapSettings.MapNodes)
        {
            if (node.IsModeUnlocked(session, MapMode.Campaign))
                yield return loader.Require<BoardTemplate>(node.Levels[0].BoardTID).name;
        }
        foreach (var mode in new[] { MapMode.Normal, MapMode.Hard, MapMode.Veteran })
        {
            if (session.AdventureMapSettings.m_mapNodes.Exists(node => node.IsModeUnlocked(session, mode)))
                yield return $"{mode} journeys";
        }
        foreach (var dungeon in session.DungeonSettings.GetAllDungeonsByType<DungeonTypeData>(loader)
            .Where(dungeon => dungeon.IsAvailable(session, session.UtcNow)))
            yield return dungeon.name;
        foreach (var path in TestContent.Library.Index.TemplatePaths.Where(path => path.StartsWith("hub/")))
        {
            if (RequirementsHelper.TestRequirement(TestContent.Id(path), participant))
                yield return path;
        }
        if (RequirementsHelper.TestRequirement(TestContent.Id("rewards/opening"), participant))
            yield return "daily rewards";
        if (session.AreBountyBoardsUnlocked)
            yield return "bounties";
        if (session.HasUnlockedPvP)
            yield return "league";
        if (session.GuildSettings.GuildsUnlocked(session))
            yield return "guild";
        if (session.TowerSettings.IsTowerUnlocked(session))
            yield return "tower";
        if (session.HasUnlockedTournaments)
            yield return "tournaments";
        foreach (var activity in session.ActivityState.Activities.Where(activity => activity.IsActive && activity.TestStartRequirements(session.ActivityState.GetEventParticipant())))
            yield return activity.Template!.name;
    }
}
