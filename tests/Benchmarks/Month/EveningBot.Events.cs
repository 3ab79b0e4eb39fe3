namespace MORV.Tests;

// Plays the events that are open only on some days and have boards of their own.
public sealed partial class EveningBot
{
    /// <summary>Below this share of its health, the team drinks broth.</summary>
    private const double HUNGRY = 0.7;

    /// <summary>A hero whom the halls ask for joins only with at least this share of the power of the team's weakest member.</summary>
    private const double FIT = 0.8;

    /// <summary>Inventory ids of the party for an event, or null for the strongest heroes.</summary>
    private List<string>? m_party;

    /// <summary>The team's power when it was last defeated in the tower.</summary>
    private int m_powerOfLastFall;

    private static MORVActivityManager Activities => MORVActivityManager.Instance;

    private static ActivityNetworkErrorHandler ActivityErrors => new CSRActivityNetworkErrorHandler(null);

    private void GoToEvents()
    {
        VisitLagoon();
        WalkHalls();
        ClimbTower();
        Place = HOME;
    }

    private void VisitLagoon()
    {
        Place = "lagoon";
        if (Find<LootLagoonActivityTemplate>() is not { } lagoon || IsLate || !Session.CanSpendAmount(lagoon.EntranceCost))
            return;
        Ask(done => Activities.GetLootLagoonDetails(lagoon.TID, ActivityErrors, (_, _) => done()));
        var party = PickParty(Session.ActivitySaveData.LootLagoonRequirements, hero => hero.GetTemplate(Session.Loader)!.DescriptorTIDs);
        if (!LootLagoonActivityTemplate.MeetsPartyRequirements(Session, party, Session.ActivitySaveData.LootLagoonRequirements))
            return;
        Ask(done => Activities.StartLootLagoonSession(lagoon.TID, party, ActivityErrors, _ => done()));
        PlayEvent(lagoon.BoardTID, party, () => Session.ActivitySaveData.LootLagoonSessionOpen);
        Ask(done => Activities.EndLootLagoonSession(lagoon.TID, ActivityErrors, _ => done()));
        CollectFromEvents();
    }

    private void WalkHalls()
    {
        Place = "halls";
        if (Find<TwilightHallsActivityTemplate>() is not { } halls || IsLate || !Session.CanSpendAmount(halls.EntranceCost))
            return;
        Ask(done => Activities.GetTwilightHallsDetails(halls.TID, ActivityErrors, _ => done()));
        var weakest = base.Team.Min(PowerOf);
        var called = Session.Combatants.Where(hero => PowerOf(hero) >= weakest * FIT).Select(hero => hero.CombatantTID)
            .Intersect(Session.ActivitySaveData.TwilightHallsHeroes).ToList();
        var party = PickParty(called, hero => [hero.CombatantTID]);
        var depth = Enumerable.Range(0, halls.DifficultyLevels.Count).Last(level => Session.IsTwilightHallsDifficultyLevelUnlocked(halls, level));
        Ask(done => Activities.StartTwilightHallsSession(halls.TID, depth, party, ActivityErrors, done));
        PlayEvent(halls.DifficultyLevels[depth].BoardTID, party, () => Session.ActivitySaveData.TwilightHallsSessionActive);
        Ask(done => Activities.EndTwilightHallsSession(halls.TID, ActivityErrors, done));
        Ask(done => Activities.ClaimRewards(halls.TID, ActivityErrors, (_, _, _) => done()));
    }

    /// <summary>Climbs the first section that hasn't been cleared since the tower opened.</summary>
    /// <returns>How many floors were cleared.</returns>
    public int ClimbTower()
    {
        Place = "tower";
        var settings = Session.TowerSettings;
        var tower = Session.BoardSaveData.TowerState;
        var cleared = 0;
        if (!settings.IsReachable(Session) || IsLate || base.Team.Sum(PowerOf) <= m_powerOfLastFall)
            return 0;
        if (!tower.SessionActive)
        {
            var floor = Enumerable.Range(0, settings.FirstClearRewards.Count).Select(section => section * settings.NumBoardsPerSection)
                .FirstOrDefault(floor => !tower.m_firstClearClaimedFloors.Contains(settings.GetFinalFloorOfSection(floor)), -1);
            if (floor < 0 || !Session.CanSpendAmount(settings.SectionEntranceCost))
                return 0;
            Ask(done => Data.EnterTowerSection(floor, _ => done(), Errors));
        }

        while (Session.BoardSaveData.TowerState.SessionActive && !IsLate)
        {
            Ask(done => Data.RestoreActiveTowerSession(_ => done(), Errors));
            var board = Session.CurrentTowerBoardTID;
            Session.SetCurrentGameMode(Session.GetGameModeOfBoard(board));
            PlayWhile(board, () => Team.Count > 0 && !Session.HasCompletedBoard(board));
            Session.SetCurrentGameMode(Session.GetGameModeOfBoard(board));
            var isBeaten = Team.Count == 0;
            Session.SetCurrentGameMode(null);
            if (!isBeaten)
            {
                cleared++;
                continue;
            }
            m_powerOfLastFall = base.Team.Sum(PowerOf);
            Ask(done => Data.ClearActiveTowerSessionData(Errors, done));
        }

        if (Session.BoardSaveData.TowerState.GetFirstClearUnclaimedFloorIndex() is >= 0 and var top)
            Ask(done => Data.ClaimFirstClearReward(top, _ => done(), Errors));
        return cleared;
    }

    /// <summary>Wounds don't heal by themselves in the tower, so the team drinks broth.</summary>
    protected override void PrepareFor(EncounterCardTemplate card)
    {
        base.PrepareFor(card);
        var broth = TestContent.Id("currencies/warm-broth");
        while (Session.IsTowerMode && Team.Average(hero => hero.m_remainingHealthPerc) < HUNGRY
            && Session.Loader.Require<CurrencyTemplate>(broth).CanConsume(new(Session)) == PlayerDataResponseStatus.None)
            Ask(done => Data.ConsumeCurrency(broth, Game.BoardTID, done, Errors));
    }

    private T? Find<T>() where T : MORVActivityTemplate => Activities.ActivityState.Activities
        .FirstOrDefault(activity => activity is { IsActive: true, Template: T } && activity.TestStartRequirements(Session.ActivityState.GetEventParticipant()))
        ?.Template as T;

    private void PlayEvent(int board, List<string> party, Func<bool> goesOn)
    {
        m_party = party;
        PlayWhile(board, goesOn);
        m_party = null;
    }

    /// <summary>Picks the strongest hero for each demand, and then the strongest of the others.</summary>
    private List<string> PickParty(IReadOnlyList<int> demands, Func<CombatantSaveData, IReadOnlyCollection<int>> offers)
    {
        var heroes = Session.Combatants.Where(hero => hero is { m_unlocked: true, IsMercenary: false }).OrderByDescending(PowerOf).ToList();
        List<CombatantSaveData> party = [];
        var open = demands.ToList();
        while (party.Count < Session.GameSettings.MaxTeamSize && heroes.Except(party).Any())
        {
            var next = heroes.Except(party).MaxBy(hero => open.Intersect(offers(hero)).Count())!;
            party.Add(next);
            foreach (var met in offers(next))
                open.Remove(met);
        }
        return party.ConvertAll(hero => hero.InventoryID);
    }
}
