namespace MORV.Client;

/// <summary>Makes the rewards that are queued under a reason fly from the token to their counters.</summary>
/// <param name="initialOffset">The offset of the first floating text from the token.</param>
public sealed class CurrencyTravelStep(string travelKey, bool waitForTravelEffects, Vector2 initialOffset = default) : RoutineStep
{
    /// <summary>The maximum number of seconds to wait, so that a missing counter can't block the board.</summary>
    public const float LONGEST_WAIT = 5;

    protected override IEnumerator Play(BoardGameInstance game)
    {
        if (game.Visual?.Token is not { } token)
            yield break;

        SKUTravel.StartTravel(travelKey, token.Top, MORVUISettings.Instance.FloatTextOffset, initialOffset);
        var deadline = Clock.Now + LONGEST_WAIT;
        while (waitForTravelEffects && SKUTravel.GetTotalAmountByReason(travelKey) != 0 && Clock.Now < deadline)
            yield return Wait.Frame;
    }
}

/// <summary>Makes all rewards of the turn fly from the token, and waits until they have arrived.</summary>
public sealed class WaitForBoardTravelsStep : RoutineStep
{
    protected override IEnumerator Play(BoardGameInstance game)
    {
        if (game.Visual?.Token is not { } token)
            yield break;

        foreach (var source in BoardGains.Sources)
            SKUTravel.StartTravel(source, token.Top, MORVUISettings.Instance.FloatTextOffset);
        var deadline = Clock.Now + CurrencyTravelStep.LONGEST_WAIT;
        while (Clock.Now < deadline && Array.Exists(BoardGains.Sources, source => SKUTravel.GetTotalAmountByReason(source) != 0))
            yield return Wait.Frame;
    }
}

internal sealed class PresentCurrencyTravelOnScreen(PresentCurrencyTravelAction rule)
    : OnScreen<PresentCurrencyTravelAction>(rule), IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps) =>
        steps.AddStep(new CurrencyTravelStep(
            Rule.TravelKey, Rule.WaitForTravelEffects, Rule.Offset ?? MORVUISettings.Instance.FloatTextOffset));
}

internal sealed class SpawnTreasureCardCurrencyTravelsOnScreen(SpawnTreasureCardCurrencyTravelsAction rule)
    : OnScreen<SpawnTreasureCardCurrencyTravelsAction>(rule), IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps)
    {
        steps.Do(() => AudioManager.PlaySound(steps.Game.PlayerToken.CurrentTile is { IsHomeTile: true } ? "home" : "coins"));
        return steps.AddStep(
            new CurrencyTravelStep(AccountingHelpers.TREASURE_TILE_COLLECT, false),
            new CurrencyTravelStep(AccountingHelpers.HOME_TILE_COLLECT, false));
    }
}

internal sealed class PresentTreasureCardOnScreen(PresentTreasureCardAction rule) : OnScreen<PresentTreasureCardAction>(rule), IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps) => steps.Await(complete => TreasureCardUI.OpenUI(steps.Game, Rule.Data, complete));
}

internal sealed class PresentJournalCardOnScreen(PresentJournalCardAction rule) : OnScreen<PresentJournalCardAction>(rule), IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps) => steps.Await(complete => JournalCardUI.OpenUI(steps.Game, Rule.Card, complete));
}

internal sealed class PresentAdventureOnScreen(PresentAdventureAction rule) : OnScreen<PresentAdventureAction>(rule), IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps) => steps.Await(complete => AdventureCardUI.OpenUI(steps.Game, Rule.Card, complete));
}

internal sealed class ShowCampTileHealthGainOnScreen(ShowCampTileHealthGainAction rule)
    : OnScreen<ShowCampTileHealthGainAction>(rule), IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps) => steps.Game.Visual?.Token is { } token && steps.Do(() =>
    {
        AudioManager.PlaySound("heal");
        FloatTextUI.OpenUI(steps.Game.GameSession.TowerSettings.CampTileFloatTextTID, token.Top, MadlibBlock.With("AMT", Rule.Percent));
    });
}

internal sealed class SetPendingUIOnScreen(SetPendingUIAction rule) : OnScreen<SetPendingUIAction>(rule), IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps)
    {
        var game = steps.Game;
        var settings = steps.Game.GameSession.BoardSettings;
        if (game.PlayerStandingOnActiveBlockadeTile && settings.EncounterBlockadeZoomFOV > 0)
        {
            steps.AddStep(
                new PanCameraToPlayerStep(),
                new ApproachGateStep(settings.EncounterBlockadeZoomFOV, settings.EncounterBlockadeZoomDuration));
        }

        return steps.AddStep(new OfferEncounterStep(Rule.EncounterCardTID));
    }
}

/// <summary>Makes the roll button start the fight. The turn stays in its state until the fight is over.</summary>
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
