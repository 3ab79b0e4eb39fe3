namespace MORV.Tests;

/// <summary>
/// The level from which the heroes who have joined by then win a story step's fights two times in three: on auto-play,
/// with no gear and no raised skills. A board whose hardest step lies far above its usual one has a wall.
/// </summary>
public sealed class CampaignBalance : IBenchmark
{
    private const int TRIES = 12;
    private const int TOP_LEVEL = 60;

    public void Run()
    {
        var player = TestPlayer.New();
        var session = player.Session;
        foreach (var board in session.BoardSettings.m_campaignBoardTIDs.Select(session.Loader.Require<BoardTemplate>))
        {
            List<int> levels = [];
            foreach (var (index, step) in board.m_boardStorySteps.Index())
            {
                var state = new GameBoardStateSaveData { m_boardTID = board.TID, m_storyStepIndex = index };
                var game = state.CreateBoardGameInstance(session, isSimulated: true)!;
                levels.Add(game.CurrentBoardInstance.Decks
                    .SelectMany(deck => deck.Template.m_cards)
                    .Select(entry => session.Loader.LoadAsset<EncounterCardTemplate>(entry.m_cardTID))
                    .OfType<EncounterCardTemplate>()
                    .Max(card => Enumerable.Range(1, TOP_LEVEL).FirstOrDefault(level => MostlyWins(card, game, level), TOP_LEVEL)));
                step.m_questList[0].AwardRewards(game.CreateBoardParticipant(), player.NextCall(), Roster.SOURCE);
            }

            Figures.Print($"campaign-{board.name}-usual", levels.Order().ElementAt(levels.Count / 2), "levels");
            Figures.Print($"campaign-{board.name}-hardest", levels.Max(), "levels");
        }
    }

    private static bool MostlyWins(EncounterCardTemplate card, BoardGameInstance game, int level)
    {
        var session = game.GameSession;
        var team = session.Combatants.Where(hero => hero.m_unlocked).Take(session.GameSettings.m_maxTeamSize).ToList();
        team.ForEach(hero => hero.Progress.m_level = level - 1);

        // Wardens stand in front.
        int warden = TestContent.Id("descriptors/classes/warrior");
        var ids = team.OrderByDescending(hero => hero.GetTemplate(session.Loader)!.m_descriptorTIDs.Contains(warden))
            .Select(hero => hero.m_inventoryID).ToList();
        return Enumerable.Range(1, TRIES).Count(seed =>
        {
            session.UpdateTeams(new TeamsModifications { Seed = seed });
            var setUp = CombatPhaseInitInfo.CreateBoardInitInfo(card, game, ids);
            return CombatSimulator.StartSimulation(setUp, null, session).Result.IsVictory();
        }) * 3 >= TRIES * 2;
    }
}
