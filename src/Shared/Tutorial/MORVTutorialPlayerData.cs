namespace MORV.Shared;

/// <summary>A player's progress in the tutorials, as rules see it.</summary>
[PublicAPI]
public interface ITutorialPlayerData
{
    bool CSRTutorialsEnabled { get; }

    bool HasCompletedTutorial(int completionID);

    void RemoveToCompleteTutorial(int tutorialTID);

    void RemoveCompletedTutorial(int completionID);

    void AddCompletedTutorial(int completionID);

    /// <summary>Null if the player has no container for tutorials.</summary>
    TutorialInitData? ToInitData();
}

public sealed class MORVTutorialPlayerData(GameSession session) : ITutorialPlayerData
{
    public GameSession Session => session;

    public bool CSRTutorialsEnabled => session.TutorialSaveData.CSRTutorialsEnabled;

    public bool HasCompletedTutorial(int completionID) => session.TutorialSaveData.HasCompletedTutorial(completionID);

    public void RemoveToCompleteTutorial(int tutorialTID) => session.TutorialSaveData.RemoveToCompleteTutorial(tutorialTID);

    public void RemoveCompletedTutorial(int completionID) => session.TutorialSaveData.RemoveCompletedTutorial(completionID);

    public void AddCompletedTutorial(int completionID) => session.TutorialSaveData.AddCompletedTutorial(completionID);

    public TutorialInitData? ToInitData() => session.GetSaveDataByType<MORVTutorialSaveData>()?.ToInitData();
}

/// <summary>Gives the results that the service runs for a tutorial access to the player's tutorials.</summary>
public sealed class TutorialPlayerDataEventData(ITutorialPlayerData tutorialPlayerData) : EventData
{
    public ITutorialPlayerData TutorialPlayerData => tutorialPlayerData;

    public override EventData Clone() => new TutorialPlayerDataEventData(tutorialPlayerData);
}

/// <summary>Gives the results that the service runs for a tutorial access to that tutorial.</summary>
public sealed class TutorialSequenceEventData(TutorialNodeGraphTemplate? tutorial = null) : EventData
{
    public TutorialNodeGraphTemplate? Tutorial => tutorial;

    public override EventData Clone() => new TutorialSequenceEventData(tutorial);
}
