using System.Globalization;

namespace MORV.Tests;

/// <summary>
/// How hard are the events that have boards? Players who come from the campaign walk the depths of the twilight halls, and the lagoon,
/// through the real calls. Each depth should be harder than the one before, and none a wall or a gift.
/// </summary>
public sealed class EventWalks : IBenchmark
{
    private const int WALKS = 30, BOARDS_BEFORE_THE_HALLS = 7;

    /// <summary>The lagoon opens after the fourth board of the campaign.</summary>
    private static readonly int[] sm_boardsDone = [4, BOARDS_BEFORE_THE_HALLS, 10];

    private static readonly TwilightHallsActivityTemplate sm_halls =
        TestContent.Library.Get<TwilightHallsActivityTemplate>("activities/twilight-halls");

    private static readonly LootLagoonActivityTemplate sm_lagoon =
        TestContent.Library.Get<LootLagoonActivityTemplate>("activities/pincher-lagoon");

    private static ActivitySaveDataContainer Data => GameManager.Session.ActivitySaveData;
    private static MORVActivityManager Activities => MORVActivityManager.Instance;
    private static ActivityNetworkErrorHandler Errors => new CSRActivityNetworkErrorHandler(null);

    public void Run()
    {
        foreach (int boards in sm_boardsDone)
        {
            using var service = ServiceRig.Unchecked(boards);
            using var game = new GameRig(service: service);
            var player = new EveningBot(game, boards) { FirstBoardToRehearse = int.MaxValue };
            player.PlayUntilOver(game.Session.BoardSettings.m_campaignBoardTIDs[boards - 1]);
            Print($"After {boards} boards, with heroes of level {player.Team.Average(hero => hero.Progress.LevelDisplay):0.0}");

            var walker = new Walker(game, player.Team.ConvertAll(hero => hero.InventoryID));
            WalkTheLagoon(game, walker);
            for (int depth = 0; boards >= BOARDS_BEFORE_THE_HALLS && depth < sm_halls.DifficultyLevels.Count; depth++)
                WalkTheHalls(game, walker, depth);
        }
    }

    private static void WalkTheLagoon(GameRig game, Walker walker)
    {
        Begin(game, sm_lagoon);
        Activities.GetLootLagoonDetails(
            sm_lagoon.TID, Errors, (_, _) => Activities.CSRSetLootLagoonRequirements(sm_lagoon.TID, [], Errors));
        game.Settle();
        int goblins = 0;
        for (int walk = 0; walk < WALKS; walk++)
        {
            bool isOpen = false;
            Activities.StartLootLagoonSession(sm_lagoon.TID, walker.Party, Errors, _ => isOpen = true);
            game.RunUntil(() => isOpen);
            walker.Play(sm_lagoon.BoardTID, until: () => !Data.LootLagoonSessionOpen);
            goblins += Data.LootLagoonDefeatedGoblinIndexes.Count;
        }
        Print($"  lagoon: {(double)goblins / WALKS:0.0} of {sm_lagoon.GoblinEncounters.Count} Pinchers a visit; {walker.TakeFights()}");
    }

    private static void WalkTheHalls(GameRig game, Walker walker, int depth)
    {
        Begin(game, sm_halls);
        game.Arrange(call => call.Session.ActivitySaveData.m_highestCompletedTwilightHallsDifficulty = depth - 1);
        int ends = 0;
        for (int walk = 0; walk < WALKS; walk++)
        {
            bool isOpen = false;
            Activities.StartTwilightHallsSession(sm_halls.TID, depth, walker.Party, Errors, () => isOpen = true);
            game.RunUntil(() => isOpen);
            walker.Play(sm_halls.GetDifficultyLevel(depth)!.BoardTID, until: () => !Data.TwilightHallsSessionActive);
            ends += Data.TwilightHallsSuccess ? 1 : 0;
        }
        Print($"  depth {depth + 1}: {100.0 * ends / WALKS:0} of 100 walks come to their end; {walker.TakeFights()}");
    }

    /// <summary>Whatever the calendar says, and with throws enough for all walks.</summary>
    private static void Begin(GameRig game, MORVActivityTemplate activity)
    {
        game.Arrange(call => call.Changes.Give(AccountingHelpers.DICEROLLS_CURRENCY, WALKS * 20));
        bool hasBegun = false;
        Activities.CSRStartActivity(activity.TID, Errors, _ => hasBegun = true);
        game.RunUntil(() => hasBegun);
    }

    private static void Print(FormattableString line) => Console.WriteLine(line.ToString(CultureInfo.InvariantCulture));

    /// <summary>Takes each walk with the same team, whatever the last one has paid.</summary>
    private sealed class Walker(GameRig rig, List<string> party) : BoardBot(rig)
    {
        private readonly Dictionary<string, (int Won, int Lost)> m_fights = [];
        private string m_card = "";

        public List<string> Party => party;

        public override List<CombatantSaveData> Team => party.ConvertAll(id => Session.GetCombatantSaveData(id)!);

        /// <summary>How often each was won since the last time.</summary>
        public string TakeFights()
        {
            string fights = string.Join(", ", m_fights.Select(fight => $"{fight.Key} {fight.Value.Won}/{fight.Value.Won + fight.Value.Lost}"));
            m_fights.Clear();
            return fights;
        }

        protected override bool IsTempted(double share) => false;

        protected override void PrepareFor(EncounterCardTemplate card)
        {
            var (won, lost) = m_fights.GetValueOrDefault(m_card = card.name);
            m_fights[m_card] = (won + 1, lost);
        }

        protected override void GetOverDefeat()
        {
            var (won, lost) = m_fights[m_card];
            m_fights[m_card] = (won - 1, lost + 1);
        }
    }
}
