using static MORV.Client.HomePhase;

namespace MORV.Tests;

/// <summary>A player who has won a few fights at Old Heron's, on the host's second day.</summary>
internal class TournamentShot : IShot
{
    /// <summary>Long enough for the next poll about tournaments, which is sent every two seconds.</summary>
    protected const float SECONDS_TO_POLL = 2.1f;

    public virtual void Show(GameRig game)
    {
        Open(game);
        game.App.Run(2);
    }

    /// <param name="trophies">More trophies mean more teams in a fight.</param>
    internal static Traveller Open(GameRig game, long trophies = 640)
    {
        var heron = TestContent.Id("tournaments/hosts/old-heron");
        var traveller = new Traveller(game, boardsDone: 9);
        game.Arrange(call =>
        {
            List<string> heroes = [.. call.Session.Combatants.Where(hero => hero is { m_unlocked: true, IsMercenary: false }).Select(hero => hero.InventoryID)];
            var (player, host) = TournamentPlayer.Enter(call, heron);
            player.JoinUnlessThere(host);
            player.AddTrophies(player.PlaceAt(host)!, trophies);

            Remember(player, heroes, isDefense: false, trophies: 24);
            Remember(player, heroes, isDefense: true, trophies: -11);
            Remember(player, [.. heroes, .. heroes], isDefense: false, trophies: 31);

            // The player has already seen the rewards of the lower leagues.
            new TournamentCalls(call).GetTournamentDisplayInfo(new(heron));
            call.Changes.Apply(new TeamsModifications
            {
                NewTournamentDefenseTeams = new() { [heron] = heroes }, NewTournamentAttackTeams = new() { [heron] = heroes },
            });
        });
        Visit(game, heron);

        // The names and pictures of the others arrive with the next poll.
        game.App.Run(SECONDS_TO_POLL);
        game.Rest();
        return traveller;
    }

    /// <summary>Opens the host's screen anew.</summary>
    protected static void Visit(GameRig game, int hostTID)
    {
        GoToDestination(Destination.None);
        PvPTournamentsUI.OpenUI(hostTID, openFightCard: false);
        game.Rest();
    }

    private static void Remember(TournamentPlayer player, List<string> heroes, bool isDefense, long trophies) => player.Remember(new()
    {
        m_opponentID = player.Call.Transaction.World.Population.All[trophies > 0 ? 3 : 8].PlayerID,
        m_opponentTrophyCount = 600 + trophies,
        m_opponentTeamPower = 5210,
        m_trophyCountChange = trophies,
        m_isDefense = isDefense,
        m_playerTeam = [.. heroes.Select((id, place) => Record(player.Call.Session.GetCombatantSaveData(id)!, place))],
        m_opponentTeam = [.. heroes.Select((id, place) => Record(player.Call.Session.GetCombatantSaveData(id)!, place + 2))],
    });

    private static TournamentCombatRecord.CombatantData Record(CombatantSaveData hero, int place) => new()
    {
        m_tid = hero.CombatantTID,
        m_level = hero.Progress.m_level,
        m_damageDealt = 9400 - 900 * place,
        m_damageTaken = 700 + 1100 * place,
        m_healGiven = place % 3 * 800,
        m_dead = place % 4 == 1,
    };
}

/// <summary>A screen that some clicks lead to from there.</summary>
internal abstract class TournamentClickShot(params string[] clicks) : TournamentShot
{
    public override void Show(GameRig game)
    {
        Open(game);
        foreach (var click in clicks)
        {
            game.Click(click);
            game.App.Run(1);
        }
    }
}

internal sealed class TournamentCardShot() : TournamentClickShot("ownLeague/m_fightButton");

internal sealed class TournamentAttackShot() : TournamentClickShot("ownLeague/m_fightButton", "opponent2/m_fightButton");

internal sealed class TournamentDefenceShot() : TournamentClickShot("PvPTournamentsUI/m_defenseButton");

/// <summary>The player has never chosen a team for the defence.</summary>
internal sealed class TournamentNoDefenceShot : TournamentShot
{
    public override void Show(GameRig game)
    {
        Open(game, trophies: 0);
        game.Arrange(call => call.Changes.Apply(new TeamsModifications
        {
            NewTournamentDefenseTeams = new()
            {
                [TestContent.Id("tournaments/hosts/old-heron")] = [.. Enumerable.Repeat(InventoryHelpers.BAD_INVENTORY_GUID_STR, 5)],
            },
        }));
        game.Click("PvPTournamentsUI/m_defenseButton");
        game.App.Run(1);
    }
}

internal sealed class TournamentDefendersShot() : TournamentClickShot("PvPTournamentsUI/m_defenseButton", "PvPTournamentsDefenseFormationUI/m_editTeamButtonRoots");

internal sealed class TournamentOtherDefenceShot() : TournamentClickShot("PvPTournamentsUI/season", "PvPTournamentsGlobalLeaderboardUI/BoardRow/teams");

internal sealed class TournamentRulesShot() : TournamentClickShot("ownLeague/m_fightButton", "opponent2/m_fightButton", "PvPTournamentsAttackFormationUI/runes");

internal sealed class TournamentTeamShot() : TournamentClickShot("ownLeague/m_fightButton", "opponent2/m_fightButton", "PvPTournamentsAttackFormationUI/edit1");

internal sealed class TournamentRecordShot() : TournamentClickShot("PvPTournamentsUI/m_recordButton");

internal sealed class TournamentRecapShot() : TournamentClickShot("PvPTournamentsUI/m_recordButton", "PvPTournamentRecordEntry/recap")
{
    public override void Show(GameRig game)
    {
        base.Show(game);
        game.App.Run(1); // until all figures are there, and the way back is enabled
    }
}

internal sealed class TournamentSeasonShot() : TournamentClickShot("PvPTournamentsUI/season");

internal sealed class TournamentHostBoardShot() : TournamentClickShot("PvPTournamentsUI/season", "PvPTournamentsGlobalLeaderboardUI/host");

internal sealed class TournamentPlacesShot() : TournamentClickShot("PvPTournamentsUI/season", "PvPTournamentsGlobalLeaderboardUI/rewards");

internal sealed class TournamentScoresShot() : TournamentClickShot("PvPTournamentsUI/season", "PvPTournamentsGlobalLeaderboardUI/m_playerEntry/m_breakdownButton");

internal sealed class TournamentInfoShot() : TournamentClickShot("PvPTournamentsUI/info");

/// <summary>The next day, when others have trophies, too.</summary>
internal class TournamentCrowdShot : TournamentShot
{
    public override void Show(GameRig game)
    {
        Open(game, trophies: 60);
        game.Advance(TimeSpan.FromHours(30));
        Visit(game, TestContent.Id("tournaments/hosts/old-heron"));
        game.App.Run(SECONDS_TO_POLL);
        game.Rest();
    }
}

/// <summary>The list of all players whose pictures overlap where the player has clicked.</summary>
internal sealed class TournamentFacesShot : TournamentCrowdShot
{
    public override void Show(GameRig game)
    {
        base.Show(game);
        // Click on the lower part of the picture, where another one lies beneath it.
        var face = UiDriver.Find<SceneObject>("OwnTrackFace/frame");
        var middle = Canvas.Above(face, root: true)!.Camera.ToScreen(UICanvas.MiddleOf(face.Box!));
        UiDriver.Click(new VisibleElement("", new(middle.X, middle.Y - 20), "", IsControl: false));
        game.App.Run(1);
    }
}

internal sealed class TournamentPlayersShot : TournamentCrowdShot
{
    public override void Show(GameRig game)
    {
        base.Show(game);
        game.Click("ownLeague/m_leaguePlayersButton");
        game.App.Run(1);
    }
}

/// <summary>The summary of a fight, with its rewards.</summary>
internal sealed class TournamentVictoryShot : TournamentShot
{
    public override void Show(GameRig game)
    {
        var player = Open(game, trophies: 0);
        game.Click("ownLeague/m_fightButton");
        game.Click("opponent1/m_fightButton", "PvPTournamentsAttackFormationUI/fight");
        player.PlayUntil<CombatSummaryUI>();
        game.App.Run(5);
    }
}

/// <summary>The top division, where three teams fight.</summary>
internal abstract class TournamentTopShot(params string[] clicks) : TournamentShot
{
    protected const long TROPHIES = 1500;

    public override void Show(GameRig game)
    {
        Open(game, TROPHIES);
        foreach (var click in clicks)
        {
            game.Click(click);
            game.App.Run(1);
        }
    }
}

internal sealed class TournamentSummitShot : TournamentTopShot;

internal sealed class TournamentThreeDefendShot() : TournamentTopShot("PvPTournamentsUI/m_defenseButton");

internal sealed class TournamentThreeAttackShot() : TournamentTopShot("ownLeague/m_fightButton", "opponent2/m_fightButton");

internal sealed class TournamentThreeTeamsShot()
    : TournamentTopShot("ownLeague/m_fightButton", "opponent2/m_fightButton", "PvPTournamentsAttackFormationUI/edit3");

/// <summary>A defeat against three teams, with only one team of the player's own.</summary>
internal sealed class TournamentDefeatShot : TournamentShot
{
    public override void Show(GameRig game)
    {
        var player = Open(game, trophies: 1500);
        game.Click("ownLeague/m_fightButton");
        game.Click("opponent6/m_fightButton", "PvPTournamentsAttackFormationUI/fight");
        player.PlayUntil<CombatSummaryUI>();
        game.App.Run(5);
    }
}

/// <summary>The host's final rewards, with the player's place.</summary>
internal sealed class TournamentEndShot : TournamentShot
{
    public override void Show(GameRig game)
    {
        Open(game);
        game.Enter(new HomePhase());
        game.Advance(TimeSpan.FromDays(4));
        game.RunUntil(() => game.Session.TournamentSaveData.HasRewardsForAutoCollection);
        game.Enter(new HomePhase());
        game.RunUntil(() => UIManager.Instance.IsOpen<RewardsUI>());
        game.App.Run(3);
    }
}

/// <summary>A player who can't pay the entry gets no opponents.</summary>
internal sealed class TournamentNoCardShot : TournamentShot
{
    public override void Show(GameRig game)
    {
        Open(game);
        game.Arrange(call => call.Changes.Charge([new("ZL-MORV2-BASIC-94", 3)], "test"));
        GoToDestination(new HomePhaseDestinationInfo(Destination.TournamentsFightCard, TestContent.Id("tournaments/hosts/old-heron")));
        game.Rest();
        game.App.Run(1);
    }
}

/// <summary>The host has closed, and the leagues show how everybody finished.</summary>
internal sealed class TournamentOverShot : TournamentShot
{
    public override void Show(GameRig game)
    {
        Open(game);
        game.Advance(TimeSpan.FromHours(48));
        game.RunUntil(UIManager.Instance.IsOpen<MessageBox>);
        game.Click("MessageBox/confirm");
        game.App.Run(1);
    }
}
