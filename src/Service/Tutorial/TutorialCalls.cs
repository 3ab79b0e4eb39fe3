using static MORV.Shared.TutorialResponseStatus;

namespace MORV.Service;

/// <summary>Records which tutorials a player has completed, and returns the next ones.</summary>
[Api(TUTORIAL_API)]
internal sealed class TutorialCalls(Call call)
{
    private MORVTutorialSaveData Data => call.Session.TutorialSaveData;

    public TutorialInitDataResponse StartTutorial(StartTutorialRequestMessage asked)
    {
        var tutorial = TutorialResults.Find(call.Session, asked.TutorialTID);
        Refusal.Unless(Data.CSRTutorialsEnabled, CantStart);
        var isRepeated = Data.HasCompletedTutorial(tutorial.CompletionID);
        Refusal.Unless(asked.IgnoreComplete || !isRepeated, AlreadyCompleted);

        // Players who only watch a tutorial again, or never finish it, gain nothing: its arranged dice and loot boxes are granted only once.
        if (call.IsDeveloper || !isRepeated && call.Session.GetSaveDataByType<ArrangedTutorialsSaveData>()!.Add(asked.TutorialTID))
            new TutorialResults(call).Run(tutorial, tutorial.ServiceStartResults);
        Data.AddToCompleteTutorial(asked.TutorialTID);
        return Answer();
    }

    public TutorialInitDataResponse CompleteTutorial(CompleteTutorialRequestMessage asked)
    {
        var tutorial = TutorialResults.Find(call.Session, asked.TutorialTID);
        var isRepeated = Data.HasCompletedTutorial(tutorial.CompletionID);
        Data.RemoveToCompleteTutorial(asked.TutorialTID);
        Data.AddCompletedTutorial(tutorial.CompletionID);
        if (!isRepeated || call.IsDeveloper && asked.IgnoreComplete)
            new TutorialResults(call).Run(tutorial, tutorial.ServiceCompleteResults);
        return Answer();
    }

    private TutorialInitDataResponse Answer() => new() { InitData = Data.ToInitData() };
}

/// <summary>Lets a developer repeat tutorials, or skip them.</summary>
[Api(TUTORIAL_API, Developer = true)]
internal sealed class TutorialConsoleCalls(Call call)
{
    private MORVTutorialSaveData Data => call.Session.TutorialSaveData;

    public TutorialInitDataResponse CSRCompleteTutorial(CompleteTutorialRequestMessage asked)
    {
        var tutorial = Complete(asked.TutorialTID);
        if (asked.CSRRunResults)
            new TutorialResults(call).Run(tutorial, tutorial.ServiceCompleteResults);
        return Answer();
    }

    public TutorialInitDataResponse CSRRemoveCompleteTutorial(CompleteTutorialRequestMessage asked)
    {
        Data.RemoveCompletedTutorial(TutorialResults.Find(call.Session, asked.TutorialTID).CompletionID);
        return Answer();
    }

    public TutorialInitDataResponse CSRMassCompleteTutorials(CSRMassCompleteTutorialsRequestMessage asked)
    {
        Refusal.Unless(asked.TutorialTIDs is not null, InvalidRequest);
        asked.TutorialTIDs.ForEach(tutorialTID => Complete(tutorialTID));
        return Answer();
    }

    public TutorialServiceResponse CSREnableTutorials(CSREnableTutorialsRequestMessage asked)
    {
        Data.SetCSRTutorialsEnabled(asked.Enable);
        return new();
    }

    private TutorialNodeGraphTemplate Complete(int tutorialTID)
    {
        var tutorial = TutorialResults.Find(call.Session, tutorialTID);
        Data.RemoveToCompleteTutorial(tutorialTID);
        Data.AddCompletedTutorial(tutorial.CompletionID);
        return tutorial;
    }

    private TutorialInitDataResponse Answer() => new() { InitData = Data.ToInitData() };
}
