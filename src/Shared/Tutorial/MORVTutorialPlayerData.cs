namespace MORV.Shared;

/// <summary>How far a player has come with the lessons, for rules.</summary>
public interface ITutorialPlayerData
{
    bool CSRTutorialsEnabled { get; }

    bool HasCompletedTutorial(int completionID);

    void RemoveToCompleteTutorial(int tutorialTID);

    void RemoveCompletedTutorial(int completionID);

    void AddCompletedTutorial(int completionID);

    /// <summary>Null: the player's state has no such container.</summary>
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

/// <summary>In the context of what the service does for a lesson: whose lessons they are.</summary>
public sealed class TutorialPlayerDataEventData(ITutorialPlayerData tutorialPlayerData) : EventData
{
    public ITutorialPlayerData TutorialPlayerData => tutorialPlayerData;

    public override EventData Clone() => new TutorialPlayerDataEventData(tutorialPlayerData);
}

/// <summary>In the same context: the lesson that starts or ends.</summary>
public sealed class TutorialSequenceEventData(TutorialNodeGraphTemplate? tutorial = null) : EventData
{
    public TutorialNodeGraphTemplate? Tutorial => tutorial;

    public override EventData Clone() => new TutorialSequenceEventData(tutorial);
}
