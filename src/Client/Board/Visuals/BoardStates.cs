namespace MORV.Client;

/// <summary>Scenery of a board that is there from one story step until that of the next such state.</summary>
public sealed class StoryState : Component
{
    public int m_fromStoryStep;

    /// <summary>The light while it is in force; 0: the board's own.</summary>
    public int m_renderStateTID;

    /// <summary>Shows the one that is in force at a step and hides the others.</summary>
    /// <returns>Null: none has begun yet.</returns>
    public static StoryState? Apply(SceneObject board, int storyStepIndex)
    {
        var states = board.All<StoryState>(inactiveToo: true);
        var inForce = states.Where(state => state.m_fromStoryStep <= storyStepIndex).MaxBy(state => state.m_fromStoryStep);
        states.ForEach(state => state.Owner.IsActive = state == inForce);
        return inForce;
    }
}

/// <summary>Scenery of a board that changes level by level as tiles are hit. Each of its children is a level.</summary>
public sealed class DynamicState : Component
{
    public int m_stateTID;

    /// <summary>Played when the level changes before the player's eyes.</summary>
    public SpecificSoundGroup? m_sound;

    /// <summary>A state that isn't listed is at its first level; one beyond its last stays at that.</summary>
    public static void Apply(SceneObject board, IReadOnlyList<(int StateTID, int Index)> saved, bool playSounds)
    {
        foreach (var state in board.All<DynamicState>(inactiveToo: true))
        {
            var levels = state.Owner.Children;
            var shown = Math.Min(saved.FirstOrDefault(one => one.StateTID == state.m_stateTID).Index, levels.Count - 1);
            if (playSounds && levels.ElementAtOrDefault(shown) is { IsActive: false })
                state.m_sound.Play();
            foreach (var (index, level) in levels.Index())
                level.IsActive = index == shown;
        }
    }
}
