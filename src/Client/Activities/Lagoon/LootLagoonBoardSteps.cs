namespace MORV.Client;

/// <summary>Makes the reward of a defeated goblin fly from its label to the bar at the top. Without a label, the step ends at once.</summary>
public sealed class GainGoblinRewardStep(int goblinIndex, SKUAmount? reward, float travelTime) : BoardStep
{
    public const string UI_NAME = "goblinReward_";

    private bool m_travelEffectInflight;

    public override void StartStep(BoardGameInstance game)
    {
        if (NamedObject.GetNamedObject(UI_NAME + goblinIndex) is not { } label || label.Get<LootLagoonGoblinRewardUI>() is null)
            return;

        // The effect starts at the label's position, which has to be read before the label is closed.
        var parent = label.Parent;
        var start = UICanvas.MiddleOf((label.Find("m_attached") ?? label).Box!);
        UIManager.CloseUI(label);
        if (LootLagoonHelpers.GetDisplayInfo(reward) is not { } info)
            return;
        m_travelEffectInflight = true;
        var effect = TravelEffect.CreateEffect(
            MORVUISettings.Instance.GoblinSKUTravelEffectTID, new TravelStyle(), parent, start, SKUTravel.FallbackCurrencyTravelTarget,
            travelTime, _ => m_travelEffectInflight = false);
        if (effect is null)
            m_travelEffectInflight = false;
        (effect as SKUTravelEffect)?.SetIcon(info.SpriteTID);
    }

    public override StepState UpdateStep(BoardGameInstance game)
    {
        if (m_travelEffectInflight)
            return StepState.Processing;
        UpdateGoblinsDefeatedDisplay();
        return StepState.Complete;
    }

    public static void UpdateGoblinsDefeatedDisplay() => UIManager.Instance.GetUI<LootLagoonBoardHUDUI>()?.RefreshGoblinsDisplay();
}

/// <summary>Shows the new reward multiplier above a remaining goblin, while the amount on its label rises.</summary>
public sealed class ShowGoblinRewardChangeStep(int goblinIndex) : BoardStep
{
    private LootLagoonGoblinRewardUI? m_rewardUI;

    public override void StartStep(BoardGameInstance game)
    {
        var session = game.GameSession;
        m_rewardUI = NamedObject.GetNamedObject(GainGoblinRewardStep.UI_NAME + goblinIndex)?.Get<LootLagoonGoblinRewardUI>();
        if (m_rewardUI is null || session.CurrentGameMode is not LootLagoonActivityTemplate lagoon)
            return;
        FloatTextUI.OpenUI(
            MORVUISettings.Instance.LootMultiplierFloatText, NamedObject.GetNamedObject(LootLagoonHelpers.NodeOf(goblinIndex)),
            MadlibBlock.With("AMT", lagoon.GetLootScaler(session.ActivitySaveData.LootLagoonDefeatedGoblinCount)));
        m_rewardUI.UpdateRewardText(session.BoardSettings.LootLagoonGoblinRewardHighlightTime);
    }

    public override StepState UpdateStep(BoardGameInstance game) =>
        m_rewardUI.OrNone()?.IsAnimating == true ? StepState.Processing : StepState.Complete;
}

internal sealed class PanToLootLagoonGoblinOnScreen(PanToLootLagoonGoblinAction rule)
    : OnScreen<PanToLootLagoonGoblinAction>(rule), IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps) => steps.PanToLagoonNode(Rule.NodeName);
}

internal sealed class ShowLootLagoonCompleteUIOnScreen(ShowLootLagoonCompleteUIAction rule)
    : OnScreen<ShowLootLagoonCompleteUIAction>(rule), IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps) => steps.Await(complete =>
    {
        if (UIManager.OpenTracked<LootLagoonCompleteUI>(MORVUISettings.Instance.LootLagoonCompletedUITID) is not { } screen)
        {
            complete();
            return;
        }
        screen.Initialize();
        screen.Owner.Get<UIScreen>()!.OnKill += complete;
    });
}

internal sealed class SpotlightLootLagoonGoblinsOnScreen(SpotlightLootLagoonGoblinsAction rule)
    : OnScreen<SpotlightLootLagoonGoblinsAction>(rule), IBoardActionOnScreen
{
    private const float TRAVEL_TIME = 0.5f;

    public bool GenerateSteps(BoardStepAccumulator steps)
    {
        var session = steps.Game.GameSession;
        var data = session.ActivitySaveData;
        var settings = session.BoardSettings;
        if (session.CurrentGameMode is not LootLagoonActivityTemplate lagoon || data.LootLagoonDefeatedGoblinIndexes is not [.., var last])
            return false;

        steps.AddStep(new GainGoblinRewardStep(last, data.LootLagoonRewards.ElementAtOrDefault(last), TRAVEL_TIME), new WaitStep(TRAVEL_TIME));
        foreach (var goblin in Enumerable.Range(0, lagoon.GoblinEncounters.Count).Except(data.LootLagoonDefeatedGoblinIndexes))
        {
            steps.PanToLagoonNode(LootLagoonHelpers.NodeOf(goblin));
            steps.AddStep(
                new WaitStep(settings.LootLagooonFloatTextSpawnWaitTime), new ShowGoblinRewardChangeStep(goblin),
                new WaitStep(settings.LootLagoonGoblinPauseTime));
        }

        session.ActivityState.LootLagoonGoblinSpotlightNeeded = false;
        return steps.AddStep(new PanCameraToPlayerStep());
    }
}

internal static class LootLagoonCamera
{
    public static bool PanToLagoonNode(this BoardStepAccumulator steps, string nodeName)
    {
        var settings = steps.Game.GameSession.BoardSettings;
        return steps.AddStep(new PanCameraToLocationStep(
            nodeName, settings.LootLagoonCameraSmoothTime, settings.LootLagoonCameraMaxSpeed, snapToIdeal: false));
    }
}
