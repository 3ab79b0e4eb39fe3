using static MORV.Client.HomePhase;

namespace MORV.Tests;

/// <summary>A player at the third host of the season, in the midst of it.</summary>
internal class TournamentShot : IShot
{
    private static readonly int sm_host = TestContent.Id("tournaments/hosts/mistress-oven");

    public virtual void Show(GameRig game)
    {
        Sit(game);
        game.App.Run(2);
    }

    /// <param name="division">How many teams fight depends on it.</param>
    internal static void Sit(GameRig game, string division = "silver", long trophies = 640, Destination destination = Destination.Tournaments)
    {
        _ = new Traveller(game, boardsDone: 9);
        game.Arrange(call =>
        {
            var tournaments = call.Session.TournamentSaveData;
            tournaments.UpdateTournamentStatus(new()
            {
                SeasonID = "shot",
                State = TournamentState.ACTIVE,
                ActiveHosts = [new(sm_host, TournamentHostPhase.Available, call.UtcNow.AddHours(26))],
            });
            tournaments.m_hostData[sm_host] = new() { m_trophyCount = trophies, m_divisionTID = TestContent.Id($"tournaments/divisions/{division}") };
            List<string> heroes = [.. call.Session.Combatants.Select(hero => hero.m_inventoryID!)];
            call.Changes.Apply(new TeamsModifications
            {
                NewTournamentDefenseTeams = new() { [sm_host] = heroes },
                NewTournamentAttackTeams = new() { [sm_host] = heroes },
            });
            call.Changes.Give("ZL-MORV2-BASIC-94", 3);
        });
        GoToDestination(new HomePhaseDestinationInfo(destination, sm_host));
        game.Rest();
    }
}

/// <summary>Where a click leads from there.</summary>
internal abstract class TournamentClickShot(params string[] clicks) : TournamentShot
{
    public override void Show(GameRig game)
    {
        Sit(game);
        game.Click(clicks);
        game.App.Run(2);
    }
}

internal sealed class TournamentCardShot() : TournamentClickShot("PvPTournamentsUI/m_fightButton");

internal sealed class TournamentAttackShot() : TournamentClickShot("PvPTournamentsUI/m_fightButton", "opponent2/m_fightButton");

internal sealed class TournamentDefenceShot() : TournamentClickShot("PvPTournamentsUI/m_defenseButton");

internal sealed class TournamentRecordShot() : TournamentClickShot("PvPTournamentsUI/m_recordButton");

internal sealed class TournamentRecapShot() : TournamentClickShot("PvPTournamentsUI/m_recordButton", "PvPTournamentRecordEntry/recap");

internal sealed class TournamentSeasonShot() : TournamentClickShot("PvPTournamentsUI/season");

internal sealed class TournamentHostBoardShot() : TournamentClickShot("PvPTournamentsUI/season", "PvPTournamentsGlobalLeaderboardUI/host");

internal sealed class TournamentPlacesShot() : TournamentClickShot("PvPTournamentsUI/season", "PvPTournamentsGlobalLeaderboardUI/rewards");

internal sealed class TournamentScoresShot() : TournamentClickShot("PvPTournamentsUI/season", "PvPTournamentsGlobalLeaderboardUI/m_playerEntry/breakdown");

internal sealed class TournamentInfoShot() : TournamentClickShot("PvPTournamentsUI/info");
