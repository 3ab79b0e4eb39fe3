namespace MORV.Shared;

/// <summary>Actions that make up something whole, as a lesson does.</summary>
public abstract class ActionSequence : TemplateObject;

/// <summary>In the context of all actions of a run: whose run it is, and what it tells whoever started it.</summary>
public sealed class ActionSequenceData(ActionSequence? sequence = null) : EventData
{
    /// <summary>A sequence of steps waits as long as it takes for a step that can't start.</summary>
    public const float WAITS_FOR_EVER = -1;

    /// <summary>A lesson has run to its end and asks to be counted as completed, under this completion id.</summary>
    public event Action<int>? OnMarkTutorialComplete;

    /// <summary>The run has made its copy of a variable.</summary>
    public event Action<NodeGraphVariable>? OnTutorialVariableLoaded;

    /// <summary>An action has set a variable, perhaps to what it was.</summary>
    public event Action<NodeGraphVariable?>? OnTutorialVariableChanged;

    public ActionSequence? Sequence { get; set; } = sequence;

    /// <summary>In seconds of frames: after so long a step that can't start fails its sequence.</summary>
    public float CanStartFailTime { get; set; } = WAITS_FOR_EVER;

    /// <summary>In seconds, since the last time that the run was looked at. Whoever runs it tells.</summary>
    public float DeltaTime { get; set; }

    internal void MarkTutorialComplete(int completionID) => OnMarkTutorialComplete?.Invoke(completionID);

    internal void TutorialVariableLoaded(NodeGraphVariable variable) => OnTutorialVariableLoaded?.Invoke(variable);

    internal void TutorialVariableChanged(NodeGraphVariable? variable) => OnTutorialVariableChanged?.Invoke(variable);
}
