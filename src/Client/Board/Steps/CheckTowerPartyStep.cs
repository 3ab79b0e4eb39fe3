namespace MORV.Client;

/// <summary>When the whole party of a tower run has fallen, the player is offered the way out. Other heroes may still carry on.</summary>
public sealed class CheckTowerPartyStep : CallbackStep
{
    protected override void Begin(BoardGameInstance game, Action complete)
    {
        // Who leaves the tower has no drawer to open any more, so one that is full comes first.
        if (game.Processor is { } processor && processor.ContainsStep<PresentStashStep>())
        {
            processor.Queue(new CheckTowerPartyAction());
            complete();
            return;
        }

        var session = game.GameSession;
        var party = session.GetTeamByType(session.CurrentGameModeTID)?.Select(session.GetCombatantSaveData)
            .OfType<CombatantSaveData>().ToList();
        if (party is { Count: > 0 } && party.TrueForAll(hero => hero.m_remainingHealthPerc == 0))
            MessageBox.Custom(session.LocSettings.m_suggestLeavingTower, null, "skull",
                new("UI_LEAVE", TowerClimb.OnTowerRestoreError) { Style = "secondary" }, new("TABLE_STAY", complete));
        else
            complete();
    }
}

public sealed class CheckTowerPartyAction : IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps) => steps.AddStep(new CheckTowerPartyStep());
}
