using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Tests;

// Visits the places outside the boards, which have a number of tries for each day, and the bounties.
public sealed partial class EveningBot
{
    /// <summary>The bot enters a fight only if the foes' power is at most this share of its own.</summary>
    private const double DARES = 0.95;

    /// <summary>How many fights belong to an evening's round. The others wait until there are no throws left.</summary>
    private const int FIGHTS_IN_A_ROUND = 6;

    private int m_lastFight;

    private BountyBoardSaveData Bounties => Session.BoardSaveData.BountyBoardData;

    private IEnumerable<DungeonTemplate> OpenDungeons => Session.DungeonSettings.GetAllDungeonsByType<DungeonTypeData>(Session.Loader)
        .Where(dungeon => dungeon.IsAvailable(Session, Session.UtcNow) && PickLevel(dungeon) >= 0);

    /// <summary>Visits the places in a different order each evening.</summary>
    /// <param name="fights">The most fights in all places together.</param>
    private void VisitPlaces(int fights)
    {
        m_lastFight = Math.Min(int.MaxValue - Fights, fights) + Fights;

        // The ziggurat comes first, because it is open for only three days.
        ClimbStair();
        List<Action> places = [FightInLeague, FightInTournament, FightForGuild];
        places.AddRange(OpenDungeons.GroupBy(dungeon => (dungeon.Type!.GetType(), dungeon.GroupID)).ToList()
            .ConvertAll<Action>(kind => () => FightIn(kind.ElementAt(m_whim.Next(kind.Count())))));
        foreach (var visit in places.OrderBy(_ => m_whim.Next()).ToList())
            visit();
        Place = HOME;
    }

    private bool HasEnough => IsLate || Fights >= m_lastFight;

    /// <summary>Returns how many of today's tries are left for fights that the bot would dare to enter.</summary>
    private int TriesLeft() => OpenDungeons.GroupBy(dungeon => (dungeon.Type!.GetType(), dungeon.GroupID)).Sum(kind => Tries(kind.First()))
        + (PvPManager.IsPvPAvailable() ? Session.GetBalance(Session.PvPSettings.EntryCost!.ID) : 0)
        + (Session.HasUnlockedTournaments ? Session.GetBalance(Session.TournamentSettings.EntryCost!.ID) * Session.TournamentSettings.FightCardSize : 0)
        + (Session.AreBountyBoardsUnlocked ? Bounties.AttemptsRemaining : 0);

    private int Tries(DungeonTemplate dungeon) => Math.Max(0, Session.GetStandardOrBonusAttemptsRemainingForDungeon(dungeon));

    private void FightIn(DungeonTemplate dungeon)
    {
        Place = dungeon.Type!.Name;
        while (!HasEnough && (Tries(dungeon) > 0 || BuyTry(dungeon)) && PickLevel(dungeon) is >= 0 and var index)
        {
            var level = dungeon.GetDifficultyLevel(index, Session.Loader)!;
            var setUp = CombatPhaseInitInfo.CreateDungeonInitInfo(
                Session, dungeon, index, level, TeamFor(dungeon), dungeon.CreateEncounterOwner(Session, index));
            Ask(done => Data.EnterDungeonDifficultyLevel(setUp, (_, _) => done(), Errors));
            FightOut(setUp, level.TID);
            Pass();
        }
    }

    private bool BuyTry(DungeonTemplate dungeon)
    {
        if (!dungeon.CanPurchaseBonusAttempts(Session, Session.UtcNow) || !Session.CanSpendAmount(dungeon.BonusAttemptCost))
            return false;
        Ask(done => Data.PurchaseDungeonBonusAttempt(dungeon.TID, _ => done(), Errors));
        return true;
    }

    /// <summary>Returns the hardest open level that looks possible, or -1 if there is none.</summary>
    private int PickLevel(DungeonTemplate dungeon)
    {
        var power = TeamFor(dungeon).Sum(id => PowerOf(Session.GetCombatantSaveData(id)!));
        return Enumerable.Range(0, dungeon.DifficultyLevelCount).LastOrDefault(index => Session.IsDungeonDifficultyLevelUnlocked(dungeon, index)
            && DungeonLevels.EnemyPower(Session, dungeon, index) <= power * DARES, -1);
    }

    public List<string> TeamFor(DungeonTemplate dungeon) =>
    [
        .. Session.Combatants.Where(hero => hero is { m_unlocked: true, IsMercenary: false } && dungeon.IsCombatantValidForTeam(Session, hero) == None)
            .OrderByDescending(PowerOf).Take(Session.GameSettings.MaxTeamSize).Select(hero => hero.InventoryID),
    ];

    private void FightInLeague()
    {
        Place = "league";
        if (!PvPManager.IsPvPAvailable() || PvPManager.Instance.IsSeasonUpdateInProgress)
            return;
        var league = PvPManager.Instance;
        var data = Session.PvPSaveData;

        // If the next season has just begun, the service refuses the call, because it has already sent the rewards by letter.
        if (data.SeasonCompleteInfo is not null)
            Ask(done => league.CollectSeasonCompleteRewards((_, _) => done()), isAnswered: () => data.SeasonCompleteInfo is null);
        while (!HasEnough && Session.CanSpendAmount(Session.PvPSettings.EntryCost))
        {
            if (Session.UtcNow >= Session.GetNextPvPOpponentRefreshTime() || data.RequestedOpponentCount == 0)
                Ask(done => league.GetNewPvPOpponents(_ => done()));
            var team = Team.ConvertAll(hero => hero.InventoryID);
            var power = Team.Sum(PowerOf);
            var opponents = data.RequestedOpponents.Index().Where(opponent => opponent.Item.Team?.IsValid() == true).ToList();
            if (opponents is [])
                return;
            if (opponents.TrueForAll(opponent => opponent.Item.Team!.Power > power * DARES)
                && Session.CanSpendAmount(Session.PvPSettings.OpponentListRefreshCost))
            {
                Ask(done => league.GetNewPvPOpponents(_ => done()));
                continue;
            }
            var (index, opponent) = opponents.Where(opponent => opponent.Item.Team!.Power <= power * DARES)
                .DefaultIfEmpty(opponents.MinBy(opponent => opponent.Item.Team!.Power)).MaxBy(opponent => opponent.Item.Team!.Power);
            var setUp = CombatPhaseInitInfo.CreatePvPInitInfo(Session, Session.LoadLeagueTemplate(), opponent.Team, index, team);
            Ask(done => league.AttackPvPOpponent(setUp, done));
            FightOut(setUp, setUp.EncounterCard!.TID);
            Pass();
        }
    }

    /// <summary>Uses a single team. In the upper divisions the host asks for more teams than the bot has.</summary>
    private void FightInTournament()
    {
        Place = "tournaments";
        var tournaments = Session.TournamentSaveData;
        if (!Session.HasUnlockedTournaments || tournaments.GetHostInPhase(TournamentHostPhase.Available)?.HostTID is not { } hostTID)
            return;
        if (tournaments.HasRewardsForAutoCollection)
            Ask(done => Data.CollectTournamentRewards(_ => done()));
        Ask(done => Data.GetTournamentDisplayInfo(hostTID, _ => done(), Errors));
        while (!HasEnough && tournaments.IsHostInPhase(hostTID, TournamentHostPhase.Available))
        {
            var team = Team.ConvertAll(hero => hero.InventoryID);
            var power = Team.Sum(PowerOf);
            var opponents = (tournaments.GetRequestedOpponents(hostTID) ?? []).Index()
                .Where(opponent => opponent.Item.AttackState == TournamentOpponentData.State.ReadyToAttack && opponent.Item.OpponentTeamPower <= power * DARES)
                .ToList();
            if (opponents is [])
            {
                if (!Session.CanSpendAmount(Session.TournamentSettings.EntryCost))
                    return;
                Ask(done => Data.GetTournamentOpponents(hostTID, useCardRefreshCost: false, _ => done(), Errors));
                continue;
            }
            var (index, opponent) = opponents.MaxBy(opponent => opponent.Item.OpponentTeamPower);
            var division = Session.Loader.Require<TournamentDivisionTemplate>(tournaments.GetDivisionTIDForHost(hostTID));
            var setUp = CombatPhaseInitInfo.CreateTournamentInitInfo(
                Session, Session.Loader.Require<TournamentHostTemplate>(hostTID), opponent.Team, index, team, division.MaxTeamCount);
            Ask(done => Data.AttackTournamentOpponent(hostTID, index, team, done, Errors));
            FightOut(setUp, setUp.EncounterCard!.TID);
            Pass();
        }
    }

    private void HuntBounties()
    {
        if (!Session.AreBountyBoardsUnlocked || IsLate)
            return;
        Place = "bounties";
        Ask(done => Data.CheckForBountyBoardUpdates(_ => done(), Errors));
        foreach (var id in Bounties.m_bounties.ConvertAll(bounty => bounty.ID))
        {
            // The list may have changed while the bot was playing.
            if (IsLate || OpenBounty(id) is not { } bounty || !CanThrow(bounty.BoardTID) || (Bounties.AttemptsRemaining == 0 && !bounty.IsUnderWay))
                continue;
            Ask(done => EnterBounty(id, done));
            PlayWhile(bounty.BoardTID, () => OpenBounty(id) is not null);
        }
        Place = HOME;
    }

    private BountyBoardSaveData.BountySaveData? OpenBounty(string id) =>
        Bounties.FindBountyByID(id) is { State: not BountyBoardSaveData.BountyState.Completed } bounty ? bounty : null;

    /// <summary>Joins an open guild with many members, and then fights the guild's boss.</summary>
    private void FightForGuild()
    {
        Place = "guild";
        var guilds = MORVGuildManager.Instance;
        if (!Session.GuildSettings.GuildsUnlocked(Session) || !guilds.IsInitialized)
            return;
        if (guilds.LocalGuildID is null)
            JoinGuild();
        if (guilds.LocalGuildID is null)
            return;

        var settings = Session.GuildSettings;
        while (!HasEnough && Session.CanSpendAmount(settings.GuildBossFightCost))
        {
            var boss = Session.Loader.Require<GuildBossFightEncounterTemplate>(settings.GuildBossEncounters[0]);
            var setUp = CombatPhaseInitInfo.CreateGuildBossFightInitInfo(Session, boss, Team.ConvertAll(hero => hero.InventoryID));
            Ask(done => guilds.EnterGuildBossFight(setUp, (_, _) => done()));
            FightOut(setUp, boss.TID);
            Pass();
        }
    }

    private void JoinGuild()
    {
        Platform.Guilds.GuildInfo? guild = null;
        Ask(done => MORVGuildManager.Instance.BrowseGuilds(50, 50, includePublicData: true, (_, guilds) =>
        {
            guild = guilds?.Find(guild => guild is { Recruiting: Platform.Guilds.GuildRecruitmentStatus.OPEN, MemberCount: > 10 });
            done();
        }));
        if (guild is not null)
            Ask(done => MORVGuildManager.Instance.RequestMembership(guild.GuildID, handler: _ => done()));
        Ask(done => MORVGuildManager.Instance.GetPlayerGuild((_, _) => done()));
    }

    private void ClimbStair()
    {
        var guilds = MORVGuildManager.Instance;
        if (guilds.LocalGuildInfo is null)
            return;
        Place = "stair";
        Ask(done => guilds.GetZigguratActivityInfo("", _ => done()));
        while (!HasEnough && guilds.ZigguratActivityData is { IsActive: true } run && Session.GetBalance(Session.ZigguratSettings.RefillEntryTicketSKU) > 0
            && FindStep(run) is { } step)
        {
            var team = Team.ConvertAll(hero => hero.InventoryID);
            var isOpen = false;
            Ask(done => guilds.StartZigguratEncounter(step.m_encounterGUID, team, answer =>
            {
                isOpen = answer?.Status == None;
                done();
            }));
            if (!isOpen)
                return;
            var setUp = CombatPhaseInitInfo.CreateZigguratFightInitInfo(
                Session, guilds.ZigguratActivityData!.GetEncounterSaveData(step.m_encounterGUID)!, team);
            FightOut(setUp, setUp.EncounterCard!.TID);
            Pass();
        }
    }

    private static ZigguratEncounterSaveData? FindStep(CollectedZigguratActivityData run) =>
        (run.Stage2Complete ? [run.Stage3Encounter!] : run.Stage1Complete ? run.Stage2Encounters! : run.Stage1Encounters!)
            .FirstOrDefault(step => !step.IsComplete && run.GetFirstAttackingPlayer(step.m_encounterGUID) is null);
}
