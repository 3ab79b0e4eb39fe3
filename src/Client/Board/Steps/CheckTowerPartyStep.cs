namespace MORV.Client;

/// <summary>Offers to leave the tower when the whole party is dead. The player may also continue with other heroes.</summary>
public sealed class CheckTowerPartyStep : CallbackStep
{
    protected override void Begin(BoardGameInstance game, Action complete)
    {
        // If the stash is full, it opens first, because players who leave the tower can't open it any more.
        if (game.Processor is { } processor && processor.ContainsStep<PresentStashStep>())
        {
            processor.QueueAction(new CheckTowerPartyAction());
            complete();
            return;
        }

        var session = game.GameSession;
        var party = session.GetTeamByType(session.CurrentGameModeTID)?.Select(session.GetCombatantSaveData)
            .OfType<CombatantSaveData>().ToList();
        if (party is { Count: > 0 } && party.TrueForAll(hero => hero.m_remainingHealthPerc == 0))
            MessageBox.IrreversibleOKCancel(
                session.LocSettings.SuggestLeavingTower, () => TowerClimb.EndRun(TowerClimb.OpenTowerViaHomePhase), complete, icon: "skull");
        else
            complete();
    }
}

public sealed class CheckTowerPartyAction : IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps) => steps.AddStep(new CheckTowerPartyStep());
}
