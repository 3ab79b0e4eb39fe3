using System.Runtime.CompilerServices;

namespace MORV.Tests;

// How the bot handles cards, the stash and fights.
public partial class BoardBot
{
    public int Fights { get; private set; }
    public int Defeats { get; private set; }

    /// <summary>The heroes who fight for the bot: the strongest five who can.</summary>
    public virtual List<CombatantSaveData> Team =>
    [
        .. Session.Combatants
            .Where(hero => hero.m_unlocked && !hero.IsMercenary && !(Session.IsTowerMode && hero.m_remainingHealthPerc == 0))
            .OrderByDescending(hero => hero.Progress.m_level)
            .Take(Session.GameSettings.MaxTeamSize),
    ];

    /// <summary>Whether the bot spends money on a wager, at a merchant or on the stash.</summary>
    protected virtual bool IsTempted(double share) => Chance(share);

    /// <summary>Called for each action of a turn that has drawn a card.</summary>
    protected virtual void Look(CardTemplate card) => Seen.Add(card.GetType());

    protected virtual void PrepareFor(EncounterCardTemplate card) { }

    /// <summary>Trains the team, as if the player had been away to do so.</summary>
    protected virtual void GetOverDefeat()
    {
        var level = Session.Combatants.Max(hero => hero.Progress.m_level) + 1;
        rig.Arrange(call => Train(call.Session, level));
    }

    protected void Answer(BoardAction action)
    {
        switch (action)
        {
            case PresentAdventureAction meeting:
                Ask(done => Data.ResolveAdventureCard(Board, m_whim.Next(meeting.Card.Choices.Count), (_, _) => done(), Errors));
                break;
            case PresentCasinoAction wager when Session.CanSpendAmount(wager.Card.Ante) && IsTempted(0.7):
                Ask(done => Data.ResolveCasinoCard(Board, answer =>
                {
                    Session.UpdateCurrencies(answer.CurrencyMods, queueCurrencyTravel: false, updateExchange: true,
                        nameof(Data.ResolveCasinoCard));
                    done();
                }, Errors));
                break;
            case PresentCasinoAction:
                Ask(done => Data.SkipCasinoCard(Game.BoardTID, done, Errors));
                break;
            case PresentMerchantAction stall:
                Shop(stall.Card);
                break;
            case PresentSkillCheckAction:
                Ask(done => Data.ResolveSkillCheckCard(Board, Any(Team).InventoryID, _ => done(), Errors));
                break;
            case PresentTwilightHallsSkillCheckAction trial:
                var asked = Team.Find(hero => trial.Card.IsAskedFor(hero, Session)) ?? Any(Team);
                Ask(done => Data.ResolveSkillCheckCard(Board, asked.InventoryID, _ => done(), Errors));
                break;
            case PresentStashAction { Mode: StashMode.Roll }:
                OpenStash();
                break;
            case PresentGreedyGoblinAction when Board.GetCurrentTurnState<LandOnHomeTileState>() is not null:
                Ask(done => Data.CollectStash(Game.BoardTID, _ => done(), Errors));
                break;
            case PresentCombatantResurrectAction when Board.GetCurrentTurnState<ResurrectCombatantState>() is { IsDisplayOnly: false }:
                var fallen = Chance(0.3) ? null : Session.Combatants.First(hero => hero.m_remainingHealthPerc == 0);
                Ask(done => Data.ResurrectCombatant(Game, fallen, done, Errors));
                break;
            case SetPendingUIAction offer:
                Fight(Session.Loader.Require<EncounterCardTemplate>(offer.EncounterCardTID));
                break;
        }
    }

    private void Shop(MerchantCardTemplate card)
    {
        foreach (var (index, ware) in Board.GetCurrentTurnState<PlayCardState>()!.PreRolledItems!.Index().ToList())
        {
            if (ware is not null && Session.CanSpendAmount(card.Wares[index].CalculateCost(Session, ware)) && IsTempted(0.5))
                Ask(done => Data.PurchaseMerchantWare(Game.BoardTID, index, _ => done(), Errors));
        }

        Ask(done => Data.ResolveMerchantCard(Board, done, Errors));
    }

    protected void OpenStash()
    {
        var turn = Board.CurrentTurn!;
        var settings = Session.BoardSettings;
        while (turn.StashRewardRollCount < settings.FreeStashRollCount)
            Ask(done => Data.QueueStashRewardRollOutcome(Board, purchase: false, _ => done(), Errors));
        while (Session.CanSpendAmount(settings.GetCostForStashRollCount(turn.StashRewardRollCount)) && IsTempted(0.2))
            Ask(done => Data.QueueStashRewardRollOutcome(Board, purchase: true, _ => done(), Errors));
        Ask(done => Data.StashRewardRollsComplete(Board, done, Errors));
    }

    protected void Fight(EncounterCardTemplate card)
    {
        PrepareFor(card);
        var setUp = CombatPhaseInitInfo.CreateBoardInitInfo(card, Game, Team.ConvertAll(hero => hero.InventoryID));
        Ask(done => Data.ResolveEncounterCard(Game.BoardTID, setUp, (_, _) => done(), Errors));
        Leave();

        if (!FightOut(setUp, card.TID))
            GetOverDefeat();
    }

    /// <summary>Simulates a battle that the service has started, with the computer on both sides.</summary>
    /// <returns>Whether it was won.</returns>
    protected bool FightOut(CombatPhaseInitInfo setUp, int encounterTID, [CallerMemberName] string caller = "")
    {
        var battle = CombatSimulator.StartSimulation(setUp, null, Session);
        Ask(done => Data.ProcessEncounterResults(encounterTID, battle.Result, setUp.Owner!, battle.Summary, outcome =>
        {
            Assert.True(outcome.ValidationPassed, $"the service replayed {setUp.EncounterCard?.name} differently");
            done();
        }, Errors), caller: caller);

        Fights++;
        Defeats += battle.Result.IsVictory() ? 0 : 1;
        return battle.Result.IsVictory();
    }

    /// <summary>Sets all of the player's heroes to this level, counted from 0.</summary>
    public static void Train(GameSession session, int level)
    {
        foreach (var hero in session.Combatants.Where(hero => hero.m_unlocked))
            hero.Progress.m_level = level;
    }
}
