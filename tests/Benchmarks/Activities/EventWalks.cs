using System.Globalization;

namespace MORV.Tests;

/// <summary>
/// How hard are the events that have boards? Players from the campaign play all difficulties of the Twilight Halls, and the lagoon, through
/// real calls. Each difficulty should be harder than the one before, and none impossible or trivial. They also climb the tower, as far as
/// they get. MORV_BOARDS=7 uses only players who have finished seven boards.
/// </summary>
public sealed class EventWalks : IBenchmark
{
    private const int PLAYERS = 12, BOARDS_BEFORE_THE_HALLS = 7, THROWS_FOR_THE_TOWER = 2000;

    /// <summary>
    /// One walk for each set of runes. The halls have another set every week, and with one set a boss is beaten twice as often as with the
    /// next.
    /// </summary>
    private const int WALKS = 4;

    /// <summary>The lagoon opens after the fourth board of the campaign, the tower after the sixth.</summary>
    private static readonly int[] sm_boardsDone = [4, 6, BOARDS_BEFORE_THE_HALLS, 10];

    private static readonly TwilightHallsActivityTemplate sm_halls =
        TestContent.Library.Get<TwilightHallsActivityTemplate>("activities/twilight-halls");

    private static readonly LootLagoonActivityTemplate sm_lagoon =
        TestContent.Library.Get<LootLagoonActivityTemplate>("activities/pincher-lagoon");

    private static ActivitySaveDataContainer Data => GameManager.Session.ActivitySaveData;
    private static MORVActivityManager Activities => MORVActivityManager.Instance;
    private static ActivityNetworkErrorHandler Errors => new CSRActivityNetworkErrorHandler(null);

    public void Run()
    {
        var walks = SideBySide.PlayAlongCampaign(GetType(), PLAYERS, sm_boardsDone, Walk);
        foreach (var place in walks.GroupBy(walk => (walk.Boards, walk.Place)))
        {
            var fights = place.SelectMany(walk => walk.Fights).GroupBy(fight => fight.Key)
                .Select(fight => $"{fight.Key} {fight.Sum(of => of.Value.Won)}/{fight.Sum(of => of.Value.Fought)}");
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
                $"after {place.Key.Boards} boards, heroes of level {place.Average(walk => walk.HeroLevel):0.0}, {place.Key.Place}: "
                + $"{place.Average(walk => walk.Success):0.00}; {string.Join(", ", fights)}"));
        }
    }

    /// <summary>Plays every event that is open to a player who has finished that many boards.</summary>
    private static List<Walks> Walk(int seed, int boards)
    {
        using var player = KeptPlayer.After(seed, boards);
        var team = new EveningBot(player.Game, seed).Team;
        var walker = new Walker(player.Game, team.ConvertAll(hero => hero.InventoryID));
        List<Walks> all = [];
        void Add(string place, Func<int> walk)
        {
            var success = Enumerable.Range(0, WALKS).Sum(_ => walk()) / (double)WALKS;
            all.Add(new(boards, team.Average(hero => hero.Progress.LevelDisplay), place, success, walker.TakeFights()));
            Console.Error.WriteLine($"player {seed} after {boards} boards, {place}: {success}");
        }

        Begin(player.Game, sm_lagoon);
        Activities.GetLootLagoonDetails(
            sm_lagoon.TID, Errors, (_, _) => Activities.CSRSetLootLagoonRequirements(sm_lagoon.TID, [], Errors));
        player.Game.Settle();
        Add($"Pinchers of the lagoon, {sm_lagoon.GoblinEncounters.Count} in all", () => VisitLagoon(player.Game, walker));
        for (var depth = 0; boards >= BOARDS_BEFORE_THE_HALLS && depth < sm_halls.DifficultyLevels.Count; depth++)
        {
            player.Game.Arrange(call => call.Session.ActivitySaveData.m_highestCompletedTwilightHallsDifficulty = depth - 1);
            Add($"share of the walks that come to the end of depth {depth + 1}", () =>
            {
                player.Game.Advance(TimeSpan.FromDays(7));
                Begin(player.Game, sm_halls);
                return WalkHalls(player.Game, walker, depth);
            });
        }
        if (player.Game.Session.TowerSettings.IsTowerUnlocked(player.Game.Session))
            all.Add(new(boards, team.Average(hero => hero.Progress.LevelDisplay), "floors of the tower", ClimbTower(player.Game, seed), []));
        return all;
    }

    /// <returns>How many floors were cleared before the first defeat.</returns>
    private static int ClimbTower(GameRig game, int seed)
    {
        var bot = new EveningBot(game, seed, evening: double.MaxValue);
        while (!game.Session.TowerSettings.IsReachable(game.Session))
            bot.Sleep();
        game.Arrange(call => call.Changes.Give(AccountingHelpers.DICEROLLS_CURRENCY, THROWS_FOR_THE_TOWER));
        var section = game.Session.TowerSettings.NumBoardsPerSection;
        var floors = game.Session.BoardSaveData.TowerState.m_firstClearClaimedFloors.Count * section;
        var cleared = section;
        while (cleared == section)
        {
            cleared = bot.ClimbTower();
            floors += cleared;
        }
        return floors;
    }

    /// <returns>How many Pinchers were beaten.</returns>
    private static int VisitLagoon(GameRig game, Walker walker)
    {
        var isOpen = false;
        Activities.StartLootLagoonSession(sm_lagoon.TID, walker.Party, Errors, _ => isOpen = true);
        game.RunUntil(() => isOpen);
        walker.Play(sm_lagoon.BoardTID, until: () => !Data.LootLagoonSessionOpen);
        return Data.LootLagoonDefeatedGoblinIndexes.Count;
    }

    /// <returns>1 if the walk was completed, otherwise 0.</returns>
    private static int WalkHalls(GameRig game, Walker walker, int depth)
    {
        var isOpen = false;
        Activities.StartTwilightHallsSession(sm_halls.TID, depth, walker.Party, Errors, () => isOpen = true);
        game.RunUntil(() => isOpen);
        walker.Play(sm_halls.GetDifficultyLevel(depth)!.BoardTID, until: () => !Data.TwilightHallsSessionActive);
        return Data.TwilightHallsSuccess ? 1 : 0;
    }

    /// <summary>Starts the event whatever the calendar says, and gives the player enough throws for all walks.</summary>
    private static void Begin(GameRig game, MORVActivityTemplate activity)
    {
        game.Arrange(call => call.Changes.Give(AccountingHelpers.DICEROLLS_CURRENCY, WALKS * 20));
        var hasBegun = false;
        Activities.CSRStartActivity(activity.TID, Errors, _ => hasBegun = true);
        game.RunUntil(() => hasBegun);
    }

    private sealed record Outcome(int Won, int Fought);

    private sealed record Walks(int Boards, double HeroLevel, string Place, double Success, Dictionary<string, Outcome> Fights);

    /// <summary>Uses the same team for each walk, whatever the last one has paid.</summary>
    private sealed class Walker(GameRig rig, List<string> party) : BoardBot(rig)
    {
        private Dictionary<string, Outcome> m_fights = [];
        private string m_card = "";

        public List<string> Party => party;

        public override List<CombatantSaveData> Team => party.ConvertAll(id => Session.GetCombatantSaveData(id)!);

        /// <summary>Returns how often each fight was won since the last call.</summary>
        public Dictionary<string, Outcome> TakeFights()
        {
            var fights = m_fights;
            m_fights = [];
            return fights;
        }

        protected override bool IsTempted(double share) => false;

        protected override void PrepareFor(EncounterCardTemplate card) => Count(m_card = card.name, won: 1, fought: 1);

        protected override void GetOverDefeat() => Count(m_card, won: -1, fought: 0);

        private void Count(string card, int won, int fought)
        {
            var before = m_fights.GetValueOrDefault(card, new(0, 0));
            m_fights[card] = new(before.Won + won, before.Fought + fought);
        }
    }
}
