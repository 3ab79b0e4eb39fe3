namespace MORV.Shared;

/// <summary>A set of actions that belong together, such as a tutorial.</summary>
public abstract class ActionSequence : TemplateObject;

/// <summary>
/// Context data that all actions of a run share: the sequence that is running, and the events that report to the code that started it.
/// </summary>
public sealed class ActionSequenceData(ActionSequence? sequence = null) : EventData
{
    /// <summary>The value of <see cref="CanStartFailTime"/> with which a sequence waits indefinitely for a step that can't start.</summary>
    public const float WAITS_FOR_EVER = -1;

    /// <summary>Raised with the completion id when a tutorial has ended and must be marked as completed.</summary>
    public event Action<int>? OnMarkTutorialComplete;

    /// <summary>Raised when the run has made its own copy of a variable.</summary>
    [PublicAPI] public event Action<NodeGraphVariable>? OnTutorialVariableLoaded;

    /// <summary>Raised when an action has set a variable, even if the value is the same as before.</summary>
    [PublicAPI] public event Action<NodeGraphVariable?>? OnTutorialVariableChanged;

    public ActionSequence? Sequence { get; set; } = sequence;

    /// <summary>After how many seconds a step that can't start fails its sequence.</summary>
    public float CanStartFailTime { get; set; } = WAITS_FOR_EVER;

    /// <summary>How many seconds have passed since the last update. Set by the code that runs the sequence.</summary>
    public float DeltaTime { get; set; }

    internal void MarkTutorialComplete(int completionID) => OnMarkTutorialComplete?.Invoke(completionID);

    internal void TutorialVariableLoaded(NodeGraphVariable variable) => OnTutorialVariableLoaded?.Invoke(variable);

    internal void TutorialVariableChanged(NodeGraphVariable? variable) => OnTutorialVariableChanged?.Invoke(variable);
}
