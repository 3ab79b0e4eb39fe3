namespace MORV.Shared;

// Reports how far players get in the tutorials.
public sealed partial class AnalyticsReporting
{
    public const string TUTORIAL_PROGRESS = "TUTORIAL_PROGRESS";
    public const string FTUE_PROGRESSION = "FTUE_PROGRESSION";
    public const string STEP_SEQUENCE_PROGRESS = "STEPSEQUENCEPROGRESS";
    public const string ACTION_SEQUENCE_ERROR = "ACTIONSEQUENCEERROR";

    public void SubmitTutorialProgress(int tutorialTID, string status, string detail = "") =>
        Log(TUTORIAL_PROGRESS, tutorialTID, status, detail);

    public void SubmitFTUEProgression(
        string tutorial, string node, string sequenceName, string sequenceStepName, bool success, string gameDetails) =>
        Log(FTUE_PROGRESSION, tutorial, node, sequenceName, sequenceStepName, Flag(success), gameDetails);

    public void SubmitStepSequenceProgress(string sequenceName, string stepName, bool success) =>
        Log(STEP_SEQUENCE_PROGRESS, sequenceName, stepName, Flag(success));

    public void SubmitActionSequenceError(string sequence, string action, string error) =>
        Log(ACTION_SEQUENCE_ERROR, sequence, action, error);
}
