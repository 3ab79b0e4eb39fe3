namespace MORV.Client;

/// <summary>What a board shows from one step of its story to the next, and what changes on it as tiles are hit.</summary>
public sealed class BoardStateManager : Component
{
    private readonly List<StoryState> m_storyStates = [];
    private readonly List<DynamicState> m_dynamicStates = [];

    /// <summary>Shows the state that is in force at a step, and hides the others.</summary>
    /// <param name="stateIndex">Names a state directly; -1: the step decides.</param>
    /// <returns>Null: none has begun yet.</returns>
    public StoryState? ShowStoryState(int storyStepIndex, int stateIndex = -1)
    {
        var inForce = m_storyStates.ElementAtOrDefault(stateIndex)
            ?? m_storyStates.Where(state => state.m_fromStoryStep <= storyStepIndex).MaxBy(state => state.m_fromStoryStep);

        // An object may belong to several states, so those to be seen come last.
        m_storyStates.ForEach(state => state.Show(false));
        inForce?.Show(true);
        return inForce;
    }

    /// <summary>A state that isn't listed is at its first level; one beyond its last stays at that.</summary>
    public void ApplyDynamicStates(IReadOnlyList<(int StateTID, int Index)> saved, bool playSounds) => m_dynamicStates.ForEach(
        state => state.Show(saved.FirstOrDefault(one => one.StateTID == state.m_stateTID).Index, playSounds));
}

/// <summary>How a board looks from one story step until that of the next such state.</summary>
public sealed class StoryState : Component
{
    public readonly int m_fromStoryStep;

    /// <summary>Where the player may look, as a file of <c>content/cameras</c>; 0: as on the rest of the board.</summary>
    public readonly int m_cameraBoundaries;

    /// <summary>The light while it is in force; 0: the board's own.</summary>
    public readonly int m_renderStateTID;

    /// <summary>For the board's animator, as "nStoryState".</summary>
    public readonly int m_animatorState;

    private readonly List<SceneObject> m_showObjects = [];

    internal void Show(bool isInForce) => m_showObjects.ForEach(it => it.IsActive = isInForce);
}

/// <summary>Scenery that changes level by level as tiles are hit.</summary>
public sealed class DynamicState : Component
{
    public readonly int m_stateTID;
    private readonly List<DynamicStateLevel> m_levels = [];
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
    /// <summary>Played when the level is reached before the player's eyes.</summary>
    public readonly SpecificSoundGroup? m_sound;

    private readonly List<SceneObject> m_showObjects = [];

    internal void Show(bool isReached) => m_showObjects.ForEach(it => it.IsActive = isReached);
}
