using static MORV.Shared.TutorialResponseStatus;

namespace MORV.Service;

/// <summary>Runs the results that a tutorial has on the service when it starts or ends.</summary>
/// <remarks>
/// The answer can't carry changes. Results that alter items, currencies or boards may therefore only belong to a tutorial after which the
/// game reloads everything, and only developers have one of those.
/// </remarks>
internal sealed class TutorialResults(Call call)
{
    private const string SOURCE = "Tutorial";

    /// <summary>Separate from the call's own changes, because these aren't sent to the game.</summary>
    private readonly PlayerChanges m_changes = new(call.Session);

    private GameSession Session => call.Session;

    public static TutorialNodeGraphTemplate Find(GameSession session, int tutorialTID) =>
        session.Loader.LoadAsset<TutorialNodeGraphTemplate>(tutorialTID) ?? throw new Refusal(NoSuchObject);

    /// <summary>
    /// Whether the player is in a tutorial that arranges the dice or deaths of a battle. Because any tutorial can be started at any time,
    /// each one lets the player win only one battle that way. This records the win.
    /// </summary>
    public static bool TakeArrangedBattle(GameSession session, bool isWon)
    {
        var arranged = session.GetSaveDataByType<ArrangedTutorialsSaveData>()!;
        var lessonTID = session.TutorialSaveData.ToCompleteTutorialTIDs.FirstOrDefault(tutorialTID =>
            !arranged.HasWon(tutorialTID) && session.Loader.LoadAsset<TutorialNodeGraphTemplate>(tutorialTID) is { ArrangesBattles: true });
        if (isWon && lessonTID != tid.NULL)
            arranged.AddWin(lessonTID);
        return lessonTID != tid.NULL;
    }

    public void Run(TutorialNodeGraphTemplate tutorial, ResultList results)
    {
        var participant = new EventParticipant(
            Session, new TutorialPlayerDataEventData(new MORVTutorialPlayerData(Session)), new TutorialSequenceEventData(tutorial));
        foreach (var result in results.Where(result => result?.TestConditions(participant) == true))
        {
            if (result is ServiceResult own)
                Run(own);
            else
                result.RunResult(participant);
        }
    }

    private void Run(ServiceResult result)
    {
        Refusal.Unless(result is not DeveloperServiceResult || call.IsDeveloper, CantStart);
        switch (result)
        {
            case StartReplayableTutorialResult next:
                HandOut(next);
                break;
            case ServiceQueueForcedDieRollResult roll:
                Session.ForcedDieRollSaveData.SetForcedRoll(roll.Name, roll.ForcedRolls);
                break;
            case ServiceQueueLootBoxReplacementResult box:
                Session.GetSaveDataByType<LootBoxSaveData>()!.QueueReplacement(box.OriginalLootBoxSKU, box.ReplacementLootBoxSKU);
                break;
            case ServiceSetUpgradeTutorialActiveResult:
                Session.TutorialSaveData.SetTutorialUpgradeActive(true);
                break;
            case ServiceMarkTutorialsCompleteResult done:
                foreach (var tutorialTID in done.Tutorials)
                {
                    Session.TutorialSaveData.RemoveToCompleteTutorial(tutorialTID);
                    Session.TutorialSaveData.AddCompletedTutorial(Find(Session, tutorialTID).CompletionID);
                }
                break;
            case ServiceAddItemsToInventoryResult items:
                m_changes.Grant([.. items.ItemSKUs.Select(sku => new SKUAmount(sku, 1))], SOURCE);
                break;
            case ServiceSetAllCurrenciesResult all:
                foreach (var creator in Session.ItemFactory.CurrencyCreators)
                    SetBalance(creator.ProductID, all.Amount);
                break;
            case ServiceSetCurrencyBalanceResult one:
                SetBalance(one.SKU, one.Amount);
                break;
            case ServiceCompleteStoryForBoardResult story:
                CompleteStory(story.BoardTID);
                break;
            case ServiceSetCurrentBoardResult board:
                Session.UpdateCurrentCampaignBoard(board.BoardTID);
                break;
        }
    }

    private void HandOut(StartReplayableTutorialResult next)
    {
        var completionID = Find(Session, next.TutorialTID).CompletionID;
        if (next.IgnoreComplete)
            Session.TutorialSaveData.RemoveCompletedTutorial(completionID);
        if (!Session.TutorialSaveData.HasCompletedTutorial(completionID))
            Session.TutorialSaveData.AddToCompleteTutorial(next.TutorialTID);
    }

    private void SetBalance(string sku, int balance) => m_changes.Apply(new CurrencyModification_LoadFromStorage { ID = sku, Balance = balance });

    private void CompleteStory(int boardTID)
    {
        // A board that the player has never entered is set up first. That starts its quests, which needs a goal system that counts.
        var state = Session.GetBoardState(boardTID) ?? BoardSetUp.LayOut(ServiceGoalSystemState.StartCounting(new(Session)), boardTID);
        state.CSRMarkComplete(Session);
        if (Session.CurrentCampaignBoard == boardTID && Session.BoardSettings.GetNextCampaignBoardTID(boardTID) is not 0 and var next)
            Session.UpdateCurrentCampaignBoard(next);
    }
}
