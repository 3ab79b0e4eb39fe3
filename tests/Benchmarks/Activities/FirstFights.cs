namespace MORV.Tests;

/// <summary>The first fights of each place outside the campaign that is open to a player, with the foes that this player would meet there.</summary>
public sealed class FirstFights(GameRig game, EveningBot bot)
{
    private const int DUNGEON_LEVELS = 2, EQUALS = 5;

    private static readonly LootLagoonActivityTemplate sm_lagoon =
        TestContent.Library.Get<LootLagoonActivityTemplate>("activities/pincher-lagoon");

    private static readonly int[] sm_floors = [1, 5, 10, 15, 20];

    private readonly GameSession m_session = game.Session;
    private readonly List<string> m_team = bot.Team.ConvertAll(hero => hero.InventoryID);

    public IEnumerable<FirstFight> All() =>
        [.. Bounties(), .. Lagoon(), .. Dungeons(), .. League(), .. Tower(), .. Stair(), .. Sow()];

    private IEnumerable<FirstFight> Bounties()
    {
        if (!m_session.AreBountyBoardsUnlocked)
            return [];
        var level = new BountyBoardProgressionState().GetProgression(new(m_session));
        var wanted = m_session.BountyBoardSettings.BlockadeBountyTileTIDs
            .Select(tile => m_session.Loader.Require<TileTemplate>(tile).GetFirstCardTID(m_session.Loader)).ToHashSet();
        return TestContent.Library.All<EncounterCardTemplate>("encounters/bounties")
            .Select(card => new FirstFight(wanted.Contains(card.TID) ? "bounties, the wanted" : "bounties, on the way", SetUp(card, level)));
    }

    private IEnumerable<FirstFight> Lagoon()
    {
        if (!sm_lagoon.TestStartRequirements(new(m_session)))
            return [];
        var level = m_session.Loader.Require<BoardTemplate>(sm_lagoon.BoardTID).GetStoryStep(0)!.CombatantProgression!.GetProgression(new(m_session));
        return sm_lagoon.GoblinEncounters.Select(card => new FirstFight("lagoon", SetUp(m_session.Loader.Require<EncounterCardTemplate>(card), level)));
    }

    private IEnumerable<FirstFight> Dungeons() =>
        from dungeon in m_session.DungeonSettings.GetAllDungeonsByType<DungeonTypeData>(m_session.Loader)
        where dungeon.IsUnlocked(m_session)
        from index in Enumerable.Range(0, DUNGEON_LEVELS)
        let level = dungeon.GetDifficultyLevel(index, m_session.Loader)
        let place = dungeon.ContentPath.Split('/')[1]
        select new FirstFight($"{place}, level {index + 1}", () => CombatPhaseInitInfo.CreateDungeonInitInfo(
            m_session, dungeon, index, level, bot.TeamFor(dungeon), dungeon.CreateEncounterOwner(m_session, index)));

    private List<FirstFight> League()
    {
        if (!m_session.HasUnlockedPvP)
            return [];
        var isAnswered = false;
        PvPManager.Instance.GetNewPvPOpponents(_ => isAnswered = true);
        game.RunUntil(() => isAnswered);
        string[] names = ["league, easy", "league, medium", "league, hard"];
        return
        [
            .. m_session.PvPSaveData.RequestedOpponents.Zip(names, (opponent, name) => Against(name, opponent.Team)),
            .. FindEquals().Select(equal => Against("league, as strong", equal)),
        ];

        FirstFight Against(string name, PvPDefenseTeam? opponent) => new(
            name, () => CombatPhaseInitInfo.CreatePvPInitInfo(m_session, m_session.LoadLeagueTemplate(), opponent, 0, m_team));
    }

    private List<PvPDefenseTeam> FindEquals()
    {
        var power = LocalPlayerTeam.Create(m_session, m_team)!.GetTeamPower(m_session);
        List<PvPDefenseTeam> equals = [];
        game.Arrange(call =>
        {
            var population = call.Transaction.World.Population;
            equals.AddRange(population.All.OrderBy(inhabitant => Math.Abs(population.PowerOf(inhabitant) - power)).Take(EQUALS)
                .Select(inhabitant => population.TeamOf(inhabitant)));
        });
        return equals;
    }

    private IEnumerable<FirstFight> Tower() =>
        from floor in sm_floors
        where m_session.TowerSettings.IsTowerUnlocked(m_session)
        let level = m_session.Loader.Require<TowerEnemyDifficultyList>(m_session.TowerSettings.EnemyDifficultyTID)
        from card in TestContent.Library.All<EncounterCardTemplate>("encounters/tall-candle")
        let isTop = card.name == "top-of-the-candle"
        where !isTop || floor % m_session.TowerSettings.NumBoardsPerSection == 0
        let progression = isTop ? level.GetBossProgression(floor - 1) : level.GetProgression(floor - 1)
        select new FirstFight($"tower, floor {floor}{(isTop ? ", top" : null)}", SetUp(card, progression));

    /// <summary>The ziggurat for a player who is alone in a guild, with all its enemies at full health.</summary>
    private IEnumerable<FirstFight> Stair()
    {
        var stair = m_session.ZigguratSettings;
        var strength = stair.FindProgressionIndex(LocalPlayerTeam.Create(m_session, m_team)!.GetTeamPower(m_session));
        List<(string Name, int Card)> steps =
        [
            .. stair.Stage1Encounters.Select(card => ("stair, stools", card)), .. stair.Stage2Encounters.Select(card => ("stair, chairs", card)),
            ("stair, the table", stair.Stage3Encounter),
        ];
        return
            from step in steps
            where m_session.GuildSettings.GuildsUnlocked(m_session)
            let card = m_session.Loader.Require<ZigguratEncounterTemplate>(step.Card)
            from wave in Enumerable.Range(0, card.Waves.Count)
            let encounter = new ZigguratEncounterSaveData(card, "", wave, strength, metaBuff: null)
            select new FirstFight(step.Name, () => CombatPhaseInitInfo.CreateZigguratFightInitInfo(m_session, encounter, m_team));
    }

    private IEnumerable<FirstFight> Sow()
    {
        if (!m_session.GuildSettings.GuildsUnlocked(m_session))
            return [];
        var card = m_session.Loader.Require<GuildBossFightEncounterTemplate>(m_session.GuildSettings.GuildBossEncounters[0]);
        return [new("the Sow goes down", () => CombatPhaseInitInfo.CreateGuildBossFightInitInfo(m_session, card, m_team))];
    }

    private Func<CombatPhaseInitInfo> SetUp(EncounterCardTemplate card, SerializedProgressionState? level) => () =>
    {
        var setUp = new CombatPhaseInitInfo { Owner = DebugEncounterOwner.Instance };
        setUp.Init(m_session, card, m_team, level);
        return setUp;
    };
}

/// <param name="Name">Fights of the same name share a line of the table.</param>
public sealed record FirstFight(string Name, Func<CombatPhaseInitInfo> SetUp);
