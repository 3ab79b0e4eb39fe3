namespace MORV.Client;

/// <summary>What is queued under a reason flies from the token to its counters.</summary>
/// <param name="initialOffset">Of the first float text, from the token.</param>
public sealed class CurrencyTravelStep(string travelKey, bool waitForTravelEffects, Vector2 initialOffset = default) : RoutineStep
{
    /// <summary>A counter that has gone must not stop the board.</summary>
    public const float LONGEST_WAIT = 5;

    protected override IEnumerator Play(BoardGameInstance game)
    {
        if (game.Visual?.Token is not { } token)
            yield break;

        SKUTravel.StartTravel(travelKey, token.Top, MORVUISettings.Instance.m_floatTextOffset, initialOffset);
        var deadline = Clock.Now + LONGEST_WAIT;
        while (waitForTravelEffects && SKUTravel.GetTotalAmountByReason(travelKey) != 0 && Clock.Now < deadline)
            yield return Wait.Frame;
    }
}

/// <summary>Lets all that a turn has brought fly from the token, and waits until it is there.</summary>
public sealed class WaitForBoardTravelsStep : RoutineStep
{
    protected override IEnumerator Play(BoardGameInstance game)
    {
        if (game.Visual?.Token is not { } token)
            yield break;

        foreach (var source in BoardGains.Sources)
            SKUTravel.StartTravel(source, token.Top, MORVUISettings.Instance.m_floatTextOffset);
        var deadline = Clock.Now + CurrencyTravelStep.LONGEST_WAIT;
        while (Clock.Now < deadline && Array.Exists(BoardGains.Sources, source => SKUTravel.GetTotalAmountByReason(source) != 0))
            yield return Wait.Frame;
    }
}

internal sealed class PresentCurrencyTravelOnScreen(PresentCurrencyTravelAction it) : OnScreen<PresentCurrencyTravelAction>(it), IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps) =>
        steps.AddStep(new CurrencyTravelStep(It.TravelKey, It.WaitForTravelEffects, It.Offset));
}

internal sealed class SpawnTreasureCardCurrencyTravelsOnScreen(SpawnTreasureCardCurrencyTravelsAction it)
    : OnScreen<SpawnTreasureCardCurrencyTravelsAction>(it), IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps)
    {
        steps.Do(() => AudioManager.PlaySound(steps.Game.PlayerToken.CurrentTile is { IsHomeTile: true } ? "home" : "coins"));
        return steps.AddStep(
            new CurrencyTravelStep(AccountingHelpers.TREASURE_TILE_COLLECT, false),
            new CurrencyTravelStep(AccountingHelpers.HOME_TILE_COLLECT, false));
    }
}

internal sealed class PresentTreasureCardOnScreen(PresentTreasureCardAction it) : OnScreen<PresentTreasureCardAction>(it), IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps) => steps.Await(complete => TreasureCardUI.OpenUI(steps.Game, It.Data, complete));
}

internal sealed class PresentJournalCardOnScreen(PresentJournalCardAction it) : OnScreen<PresentJournalCardAction>(it), IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps) => steps.Await(complete => JournalCardUI.OpenUI(steps.Game, It.Card, complete));
}

internal sealed class PresentAdventureOnScreen(PresentAdventureAction it) : OnScreen<PresentAdventureAction>(it), IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps) => steps.Await(complete => AdventureCardUI.OpenUI(steps.Game, It.Card, complete));
}

internal sealed class ShowCampTileHealthGainOnScreen(ShowCampTileHealthGainAction it)
    : OnScreen<ShowCampTileHealthGainAction>(it), IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps) => steps.Game.Visual?.Token is { } token && steps.Do(() =>
    {
        AudioManager.PlaySound("heal");
        FloatTextUI.OpenUI(steps.Game.GameSession.TowerSettings.m_campTileFloatTextTID, token.Top, MadlibBlock.With("AMT", It.Percent));
    });
}

internal sealed class SetPendingUIOnScreen(SetPendingUIAction it) : OnScreen<SetPendingUIAction>(it), IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps)
    {
        var (game, settings) = (steps.Game, steps.Game.GameSession.BoardSettings);
        if (game.PlayerStandingOnActiveBlockadeTile && settings.m_encounterBlockadeZoomFOV > 0)
        {
            steps.AddStep(
                new PanCameraToPlayerStep(),
                new ApproachGateStep(settings.m_encounterBlockadeZoomFOV, settings.m_encounterBlockadeZoomDuration));
        }

        return steps.AddStep(new OfferEncounterStep(It.EncounterCardTID));
    }
}

/// <summary>The throw button turns into the way to the fight. The turn waits in its state until that has been fought.</summary>
public sealed class OfferEncounterStep(int encounterCardTID) : BoardStep
{
    public override void StartStep(BoardGameInstance game)
    {
        if (game.GameSession.Loader.LoadAsset<EncounterCardTemplate>(encounterCardTID) is not { } card)
            return;

        var battle = CombatPhaseInitInfo.CreateBoardInitInfo(card, game);
        battle.WaveBackdropRenderStateTID = game.Visual?.GetCombatRenderStateTID() ?? tid.NULL;
        if (BoardHUDUI.Current is { } hud)
            hud.SetPendingUI(new(battle));
        else
            battle.TryOpenCharacterSelectUI();
    }

    public override StepState UpdateStep(BoardGameInstance game) => StepState.Complete;
}
