namespace MORV.Client;

/// <summary>Shows and hides a board's scenery as its story advances and as tiles are hit.</summary>
public sealed class BoardStateManager : Component
{
    [FromLayout] private readonly List<StoryState> m_storyStates = [];
    [FromLayout] private readonly List<DynamicState> m_dynamicStates = [];

    /// <summary>Shows the state that applies to a story step, and hides the others.</summary>
    /// <param name="stateIndex">Selects a state directly; -1 lets the step decide.</param>
    /// <returns>The state that is now shown; null if none has begun yet.</returns>
    public StoryState? ShowStoryState(int storyStepIndex, int stateIndex = -1)
    {
        var current = m_storyStates.ElementAtOrDefault(stateIndex)
            ?? m_storyStates.Where(state => state.m_fromStoryStep <= storyStepIndex).MaxBy(state => state.m_fromStoryStep);

        // An object may belong to several states, so everything is hidden first.
        m_storyStates.ForEach(state => state.Show(false));
        current?.Show(true);
        return current;
    }

    /// <summary>Shows each state at its saved level: at the first one if it isn't listed, and never beyond its last.</summary>
    public void ApplyDynamicStates(IReadOnlyList<(int StateTID, int Index)> saved, bool playSounds) => m_dynamicStates.ForEach(
        state => state.Show(saved.FirstOrDefault(one => one.StateTID == state.m_stateTID).Index, playSounds));
}

/// <summary>How a board looks from one story step on, until the next state begins.</summary>
public sealed class StoryState : Component
{
    [FromLayout] public readonly int m_fromStoryStep;

    /// <summary>The limits of the camera in this state, as the id of a file in <c>content/cameras</c>; 0 for the board's own.</summary>
    [FromLayout] public readonly int m_cameraBoundaries;

    /// <summary>The lighting in this state; 0 for the board's own.</summary>
    [FromLayout] public readonly int m_renderStateTID;

    /// <summary>The value of the parameter "nStoryState" of the board's animator.</summary>
    [FromLayout] public readonly int m_animatorState;

    [FromLayout] private readonly List<SceneObject> m_showObjects = [];

    internal void Show(bool isCurrent) => m_showObjects.ForEach(it => it.IsActive = isCurrent);
}

/// <summary>Scenery that changes level by level as tiles are hit.</summary>
public sealed class DynamicState : Component
{
    [FromLayout] public readonly int m_stateTID;
    [FromLayout] private readonly List<DynamicStateLevel> m_levels = [];

    private int m_shown = -1;

    internal void Show(int level, bool playSound)
    {
        level = Math.Min(level, m_levels.Count - 1);
        if (playSound && level != m_shown)
            m_levels.ElementAtOrDefault(level)?.m_sound.Play();
        m_shown = level;
        foreach (var (index, other) in m_levels.Index())
            other.Show(index == level);
    }
}

public sealed class DynamicStateLevel : Component
{
    /// <summary>Played when the level is reached while the player is watching.</summary>
    [FromLayout] public readonly SpecificSoundGroup? m_sound;

    [FromLayout] private readonly List<SceneObject> m_showObjects = [];

    internal void Show(bool isReached) => m_showObjects.ForEach(it => it.IsActive = isReached);
}
